import { UI_SceneBubble } from "../../../../../res/ui/VQExploreScene";
import { VQBubbleFacilTbl } from "../../../../tbl";
import { FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { objects, world } from "../../scope";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { RecordOf } from "../records";
import { unawaited, type Waits } from "../Waits";
import { CommandComp } from "./CommandComp";

/** Room for the name over a hero's head. */
const GAP = 70;
/** The last part of a bubble's time, in which it fades. */
const FADING = 0.12;
/** 汪: that is the dog's. */
const BARK = 17;

/** What the hero thinks on passing. */
export class BubbleFacilCmdComp extends CommandComp<RecordOf<"bubbleFacilCmd">> {
  protected override run(): Promise<void> | undefined {
    const { id, time, holds } = this.data;
    const hero = this.getHeroObject();
    const speaker = id === BARK ? objects().getOneObjectById(hero?.petObjId ?? 0) : hero;
    const words = VQBubbleFacilTbl.getCfg(id)?.text;
    if (!speaker || !words) return undefined;
    const shown = showBubble(this.waits, speaker, words, time);
    if (holds) return shown;
    unawaited(shown);
    return undefined;
  }
}

/** The bubble goes along with its speaker. */
export async function showBubble(
  waits: Waits,
  speaker: WorldObject,
  words: string,
  seconds: number,
): Promise<void> {
  const bubble = UI_SceneBubble.create().set({ title: words });
  const above = (speaker.data.skin?.height ?? 0) * speaker.scale + GAP;
  const follow = (part: number) =>
    bubble.set({ x: speaker.x, y: speaker.y - above, alpha: Math.min(1, (1 - part) / FADING) });
  world().getLayer(FakeWorldLayerTypeEm.PopInfo).addChild(follow(0));
  await waits.seconds(seconds, follow).finally(() => bubble.dispose());
}
