import { signURL } from "../../../../res/ui/VQCommon";
import { game } from "../../../game";
import { ExploreBtnPage } from "../../../VQDefines";
import { WorldObjectDirEm } from "../FakeWorldDefines";
import { objects, world } from "../scope";
import type { WorldObject } from "../worldObject/WorldObject";

/** Who has stood for this long turns round to the player. */
const TURN_SECONDS = 1.4;
/** From then on the dog and the hero take turns at a small gesture. */
const GESTURE_SECONDS = 5;
const GESTURE = "idle2";
const THOUGHT_SECONDS = 2.5;
const WISHES: Partial<Record<ExploreBtnPage, string>> = {
  [ExploreBtnPage.Tired]: "stamina",
  [ExploreBtnPage.BagFull]: "bag",
  [ExploreBtnPage.Boss]: "boss",
  [ExploreBtnPage.SquareBoss]: "boss",
};

/** What hero and dog do while they wait for the next tap. */
export class HeroRest {
  private seconds = 0;

  begin(): void {
    this.seconds = TURN_SECONDS;
    for (const figure of figures()) turnRound(figure);
  }

  update(dt: number): void {
    const before = this.seconds;
    this.seconds = objects()._isStepFinish ? before + dt : 0;
    // Under way the thoughts would hang over his fight.
    if (before > 0 && this.seconds === 0) world().clearIconBubbles();
    if (before < TURN_SECONDS && this.seconds >= TURN_SECONDS) this.begin();
    const turn = Math.floor(this.seconds / GESTURE_SECONDS);
    if (turn <= Math.floor(before / GESTURE_SECONDS)) return;
    const figure = figures().at(turn % 2);
    if (!figure || !isIdle(figure)) return;
    figure.messages.isActionLoop = false;
    figure.messages.action = GESTURE;
    const thought = figure === objects().getFirstHeroObj() ? heroThinksOf() : dogThinksOf();
    if (thought) world().addIconBubble(figure, signURL(thought), THOUGHT_SECONDS);
  }
}

/** Of what keeps him from a plain step. */
const heroThinksOf = (): string | undefined =>
  WISHES[game.LevelMgr?.getStepPage() ?? ExploreBtnPage.Normal];

/** He smells a chest at the next point. */
function dogThinksOf(): string | undefined {
  const next = objects().getNextCMDs() ?? [];
  return next.some(({ data }) => data.playActionAndExeAltarCmd) ? "chest" : undefined;
}

function figures(): WorldObject[] {
  const hero = objects().getFirstHeroObj();
  const dog = objects().getOneObjectById(hero?.petObjId ?? 0);
  return [hero, dog].filter((figure) => figure !== undefined);
}

function turnRound(figure: WorldObject): void {
  if (figure.dir === WorldObjectDirEm.RightUp) figure.setDir(WorldObjectDirEm.RightDown);
  else if (figure.dir === WorldObjectDirEm.LeftUp) figure.setDir(WorldObjectDirEm.LeftDown);
}

const isIdle = ({ data: { skin } }: WorldObject): boolean =>
  skin?.curAction === skin?.defaultAction;
