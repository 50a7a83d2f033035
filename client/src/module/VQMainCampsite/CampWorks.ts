/*
 * Runs the camp's three yielding buildings: taps take their output or open a window, and dots,
 * bubbles and animations are redrawn from the cave controller and the dot counts. createWorks adds
 * the skeletons; startWorks then listens for data and has refreshWorks called once a second.
 * Collecting experience runs from collectExp through the flight of the books and the answer to
 * endCollecting, with isCollecting holding off refreshes in between. A dig is requested in
 * onClickDifeng, and its result arrives later in onDug.
 */
import { Skeleton, timer, tweenSeconds, UIObject } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { afterAnswers, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { type ItemPair, VQDifengEventTbl, VQDifengRewardTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { playSk } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { reachedLands } from "../VQBigWorld/rules";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { VQDifengCtr } from "../VQDifeng/VQDifengCtr";
import { VQHangUpCaveCtr } from "../VQHangUpCave/VQHangUpCaveCtr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CampEntrances } from "./CampEntrances";

const HOUR = 3600;
/** The cave's output shows in four levels; these are the ages of the last three, in seconds. */
const CAVE_AGES = [300, 6 * HOUR, 12 * HOUR];
/**
 * This and ALL_LINES are both 0, but this one goes into the queries and the other into the request
 * to take.
 */
const CAVE_LINES = 0;
const ALL_LINES = 0;
const BEST_FIND = 6;
const COLLECT_SECONDS = 0.25;
/** The output grows with the time, and no event tells of that. */
const REFRESH_MS = 1000;

const dotOf = (name: string): number => VQReddotManager.ins.getReddotCount(name);

/** The buildings that yield something on the spot: cave, experience camp and earth crack. */
export abstract class CampWorks extends CampEntrances {
  spine_cave: Skeleton | undefined = undefined;
  spine_difeng_event: Skeleton | undefined = undefined;

  private readonly lock = MsgLock.getOne();
  /**
   * True from the tap until endCollecting; it blocks a second collection and keeps refreshExpRed
   * from changing the pile in mid-flight.
   */
  private isCollecting = false;

  /** The row of the selected land. */
  get difengTbl(): VQDifengRewardTbl {
    const own = VQDifengRewardTbl.getCfg(VQBigWorldMapMgr.ins.curSelectMapId);
    return own ?? VQDifengRewardTbl.getAllCfg()[0];
  }

  private get books(): UIObject[] {
    return this.panel.m_comp_exp.m_pile.children.filter((child) => child instanceof UIObject);
  }

  onClickCave(): void {
    // admits runs before the message lock is looked at, so a locked building still explains itself
    // while that lock holds.
    if (!this.admits(this.panel.m_comp_cave, FunctionOpenType.Cave) || this.lock.isLock) return;
    this.lock.addLock(); // Once it is empty, a tap means its window.
    if (dotOf(VQReddotConst.campsiteCaveAward) > 0)
      VQHangUpCaveCtr.ins.IdleRewardTakenC2GS(ALL_LINES);
    else JumpView.openNamed(UINameConst.VQHangUpCaveView.uiName);
  }

  refreshCaveRed(): void {
    const cave = this.panel.m_comp_cave;
    const hasOutput = dotOf(VQReddotConst.campsiteCaveAward) > 0;
    cave.m_comp_qipao.m_ctr_qipao.selectedIndex = Number(hasOutput);
    cave.m_comp_qipao.m_bubble.visible = cave.m_effect.visible = hasOutput;
    cave.m_img_jt.visible = dotOf(VQReddotConst.campsiteCaveUp) > 0;
    cave.m_ctr_red_state.selectedIndex = Number(cave.m_img_jt.visible);
    // createWorks has made this dot visible, so here alpha alone shows or hides it; CampBubbles
    // therefore checks both.
    cave.m_comp_red.alpha = Number(VQHangUpCaveCtr.ins.canIdleRewardTaken(CAVE_LINES, 12 * HOUR));
  }

  _playCaveAni(): void {
    const spine = this.spine_cave;
    if (!spine?.templet || spine.destroyed) return;
    // Picks the highest age reached: with 300 and 21600 passed but not 43200 the index is 1 and
    // idle3_a plays; with none it is -1, which gives idle1_a.
    const reached = CAVE_AGES.findLastIndex((age) =>
      VQHangUpCaveCtr.ins.canIdleRewardTaken(CAVE_LINES, age),
    );
    spine.play(`idle${reached + 2}_a`, true);
  }

  onClickExp(): void {
    if (!this.admits(this.panel.m_comp_exp, FunctionOpenType.HangUpExp)) return;
    const line = VQHangUpCaveCtr.ins.data.getArrIdle().at(0);
    if (!line?.idelExpTbl) return;
    const { id } = line.idelExpTbl;
    // An inactive line is activated with the same tap, which then goes on to collect or to open
    // the window.
    if (line.info && !line.info.isActive) VQHangUpCaveCtr.ins.IdleActivateC2GS(id);
    if (dotOf(VQReddotConst.campsiteExpAward) !== 0) this.collectExp(id);
    else JumpView.openNamed(UINameConst.VQHangUpExpView.uiName);
  }

  refreshExpRed(): void {
    if (this.isCollecting) return;
    const { m_comp_red, m_pile } = this.panel.m_comp_exp;
    m_comp_red.visible = m_pile.visible = dotOf(VQReddotConst.campsiteExpAward) !== 0;
  }

  collectExp(id: number): void {
    if (this.isCollecting) return;
    this.isCollecting = true;
    const { m_img_pos: goal, m_img_icon9: last, m_t1 } = this.panel.m_comp_exp;
    for (const book of this.books) {
      // Books move by offset and keep their x and y, so endCollecting can put them back with 0:
      // from x 120 to a goal at 300 the offset is 180.
      const way = { offsetX: goal.x - book.x, offsetY: goal.y - book.y };
      const onComplete = () => {
        book.alpha = 0;
        // The books share one duration, but only this one starts the closing animation and sends
        // the request, so one request goes out per collection.
        if (book !== last) return;
        m_t1.play(() => this.awaitTaken());
        VQHangUpCaveCtr.ins.IdleRewardTakenC2GS(id);
      };
      tweenSeconds.to(book, way, COLLECT_SECONDS, { owner: this, onComplete });
    }
  }

  onClickDifeng(): void {
    if (!this.admits(this.panel.m_comp_difeng, FunctionOpenType.WaBao)) return;
    if (!VQDifengCtr.ins.waDatas) return;
    const map = VQBigWorldMapMgr.ins;
    // The selected land comes first and is kept if it can be dug; otherwise the first diggable
    // land among the reached ones is taken.
    const lands = [map.curSelectMapId, ...reachedLands(DC.selfVo)];
    const land = lands.find((one) => VQDifengCtr.ins.canDig(one));
    if (!land) return FloatEffect.upItems("眼下没有能挖的地裂，去大世界找找");
    // Must come before difengTbl is read, since that getter looks up the row of the selected land.
    map.curSelectMapId = land;
    const { limit, consume } = this.difengTbl;
    if (LevelMgr.getCurExploreChapterId() < limit)
      FloatEffect.upItems("前方深处被神秘力量所笼罩，开启新的故事章节后继续挖掘。");
    else if (DC.chkItemCostEnough(consume, false)) VQDifengCtr.ins.waNew();
    else FloatEffect.upItems(`${ItemMgr.getItemName(consume[0][0])}不足，无法挖掘！`);
  }

  async _playWaEventAni(layer: number): Promise<void> {
    const event = VQDifengEventTbl.layerMap[VQBigWorldMapMgr.ins.curSelectMapId]?.[layer];
    const spine = this.spine_difeng_event;
    if (spine && !spine.destroyed && event) {
      const mask = this.ui.m_effect_mask;
      mask.visible = spine.visible = true;
      // A failed animation is only logged, so the mask is still removed and the finish event below
      // still goes out.
      await playSk(`idle${Math.min(event.quality, BEST_FIND)}_a`, spine).catch(console.warn);
      // The view may have been destroyed during the wait.
      if (!this.destroyed) mask.visible = spine.visible = false;
    }
    E.ins.event(EventName.VQ_DIFENG_EVENT_ANI_FINISH);
  }

  protected createWorks(): void {
    const { m_comp_cave: cave, m_comp_difeng: crack } = this.panel;
    this.spine_cave = cave.m_spine.addChild(new Skeleton("dynamic/camp/cave"));
    this.spine_difeng_event = crack.m_spine.addChild(new Skeleton("dynamic/camp/discovery"));
    this.spine_difeng_event.visible = false;
    cave.m_comp_red.visible = true;
    ResManager.getFguiRes(cave.m_effect, "VQEffectCaveAward", "Effect");
  }

  protected startWorks(): void {
    E.ins.on(EventName.VQ_DIG_DOOR_ONCE_DATA_CHANGE, this, this.onDug);
    E.ins.on(EventName.VQ_HANGUP_CAVE_DATA_CHANGE, this, () =>
      timer.callLater(this, this.refreshWorks),
    );
    timer.loop(REFRESH_MS, this, this.refreshWorks);
    // Comes before refreshWorks: a flight cut short by closing could leave isCollecting set, and
    // refreshExpRed would then do nothing.
    this.endCollecting();
    this.refreshWorks();
  }

  protected refreshWorks(): void {
    this.refreshCaveRed();
    this._playCaveAni();
    this.refreshExpRed();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  /** On a slow line the books would lie there again until the answer. */
  private awaitTaken(): void {
    // With nothing pending the answer has arrived already, and the books can return at once.
    if (!isAsking(VQHangUpCaveCtr.ins)) return this.endCollecting();
    afterAnswers(this, () => timer.callLater(this, this.endCollecting));
  }

  private endCollecting(): void {
    this.isCollecting = false;
    for (const book of this.books) book.set({ alpha: 1, offsetX: 0, offsetY: 0 });
    this.refreshExpRed();
  }

  /** A dig on the crack's own screen is shown there. */
  private async onDug(
    _isBroken: boolean,
    isCrit: boolean,
    items: ItemPair[] | undefined,
    followUp: (() => void) | undefined,
  ): Promise<void> {
    if (FGUIManager.ins.topPageName !== this.ui.name) return;
    const pos = this.panel.m_comp_difeng.m_spine.localToGlobal();
    for (const [id, count] of items ?? []) FloatEffect.upItems3(id, count, 0, 1, { pos, isCrit });
    if (!followUp) return;
    // followUp runs only after the animation; without dig data layer 0 is used, and if that has no
    // event the wait ends at once.
    await this._playWaEventAni(VQDifengCtr.ins.getCurSelectWaData()?.layer ?? 0);
    followUp();
  }
}
