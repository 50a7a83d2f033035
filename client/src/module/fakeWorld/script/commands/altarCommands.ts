import { chance, Handler } from "../../../../../../engine";
import { UI_Hand } from "../../../../../res/ui/VQExploreScene";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { FakeWorldGridWH, FakeWorldLayerTypeEm, WorldObjectTypeEm } from "../../FakeWorldDefines";
import { playInScene, SceneSound } from "../../sceneSound";
import { objects, world } from "../../scope";
import { BaseComp, type Step } from "../../worldObject/BaseComp";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { AltarData, RecordOf } from "../records";
import { unawaited } from "../Waits";
import { showBubble } from "./BubbleFacilCmdComp";
import { act, CommandComp, face, reveal } from "./CommandComp";

/** A chest that opens by itself is seen shut for so long. */
const LOOK_SECONDS = 0.6;
const CHAT_SECONDS = 2;
const FIDGET_SECONDS = [3, 7] as const;

/** A chest or a shrine: now and then it stirs. */
export class AltarComp extends BaseComp<AltarData> {
  private untilFidget = chance.between(...FIDGET_SECONDS);

  override update(dt: number): void {
    if ((this.untilFidget -= dt) > 0) return;
    this.untilFidget = chance.between(...FIDGET_SECONDS);
    const { actionsIdleSkillList: actions, actionDie } = this.data;
    const isShut = this.owner.messages.action !== actionDie;
    if (isShut && actions.length > 0) act(this.owner, chance.pick(actions), false);
  }
}

/** Waits for the player's tap on an altar, and opens it. */
export class PlayActionAndExeAltarCmdComp extends CommandComp<
  RecordOf<"playActionAndExeAltarCmd">
> {
  override getSteps(): Step[] {
    return [this.waitTap, this.reachOut, this.playEndAction].map((step) =>
      this.createOneStep(step),
    );
  }

  /** Auto exploration taps by itself. */
  private async waitTap(): Promise<void> {
    const altar = this.getTarget(this.data.targetOid);
    if (!altar?.data.click) return;
    const { click, skin } = altar.data;
    const hero = this.getHeroObject();
    await this.waits.condition(() => !isUnderBody(altar));
    reveal(altar);
    if (hero) face(hero, altar);
    if (this.data.autoNext || VQAutoExploreMgr.ins.isOpen) return this.waits.seconds(LOOK_SECONDS);

    const y = altar.y - ((skin?.height ?? 0) / 2) * (skin?.scale ?? 1);
    const hand = UI_Hand.create().set({ x: altar.x, y, touchable: false });
    world().getLayer(FakeWorldLayerTypeEm.PopInfo).addChild(hand);
    hand.m_t0.play(null, -1);
    await this.waits.until((done) => {
      const tap = () => done();
      click.cb = Handler.create(this, tap);
      objects().tapInstead = tap;
      return () => {
        hand.dispose();
        click.cb = null;
        objects().tapInstead = undefined;
      };
    });
  }

  private reachOut(): void {
    const { action, actionChat } = this.data;
    const hero = this.getHeroObject();
    if (!hero) return;
    if (action) act(hero, action, false);
    if (actionChat) unawaited(showBubble(this.waits, hero, actionChat, CHAT_SECONDS));
  }

  private playEndAction(): Promise<void> | undefined {
    const altar = this.getTarget(this.data.targetOid);
    if (!altar) return undefined;
    objects().lastBattlePos.setTo(altar.x, altar.y);
    playInScene(SceneSound.Chest);
    return setOff(altar) ? this.playOnce(altar, altar.data.altar?.actionDie ?? "") : undefined;
  }
}

/** Sets several altars off, each after its own time. With `pass` the script goes on meanwhile. */
export class AltarAniExeCmdComp extends CommandComp<RecordOf<"altarAniExeCmd">> {
  protected override run(): Promise<unknown> | undefined {
    const all = Promise.all(
      this.data.controlInfos.map(async ({ targetOid, saintTime }) => {
        await this.waits.seconds(saintTime);
        const altar = this.getTarget(targetOid);
        if (altar && setOff(altar)) await this.playOnce(altar, altar.data.altar?.actionDie ?? "");
      }),
    );
    if (!this.data.pass) return all;
    unawaited(all);
    return undefined;
  }
}

/** Whoever has barred the way to it falls on its place. */
const isUnderBody = ({ x, y }: WorldObject): boolean =>
  [...objects().worldObjects].some(
    ({ data: { skin }, pos }) =>
      skin?.type === WorldObjectTypeEm.Monster &&
      skin.playOnceAutoDestroy &&
      pos.distance(x, y) < FakeWorldGridWH.w,
  );

/** One that stays keeps playing its end action. True for one that is to play it once, and go. */
function setOff(object: WorldObject): boolean {
  const { altar, skin } = object.data;
  if (!altar?.actionDie || !skin) return false;
  if (altar.remove) skin.playOnceAutoDestroy = true;
  else act(object, altar.actionDie, true);
  return altar.remove;
}
