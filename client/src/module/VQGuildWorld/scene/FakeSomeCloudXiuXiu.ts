/*
 * Plays the openings of the fog as one long chain of waits. `initCloud` fills a queue of ids, and
 * `playSomePlay` takes them one by one through the drive, the talk and the windows that follow.
 * The steps that wait for a drive, the mist or a window go through `hold`, which keeps a single
 * pending promise; `goOn` fulfils it, and `clear` rejects it when the map is left. `updateBiBi`
 * runs beside the chain and has to be called steadily, as it moves the bubble along with the cart.
 */
import {
  DisplayNode,
  Picture,
  type PointLike,
  Skeleton,
  tweenSeconds,
  uiRoot,
} from "../../../../../engine";
import {
  CustomIndexEm,
  FakePlaySLGSomeCloudOpenType,
  FakeSLGFixedGridCFGIdEm,
  PopupType,
  unionSLGType,
} from "../../../../message/enums";
import { UI_SkipBtn } from "../../../../res/ui/NoviceGuide";
import { VQGuildWorldPop } from "../../../../res/ui/VQGuildWorld";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import {
  VQGuildWorldActivityTbl,
  VQGuildWorldUnlockFogTbl,
  VQGuildWorldUnlockTbl,
  VQNpcTbl,
} from "../../../tbl";
import { VQResUrlEm } from "../../../VQDefines";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import type { FightReport } from "../mgr/VQGuildFightInfoMgr";
import { VQGuildMapObjInfo } from "../mgr/VQGuildMapObjInfo";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { gridDataOf } from "../rules/grid";
import type { SLGScene } from "./SLGScene";
import { drawArmyLine } from "./Travellers";

/**
 * The first two arguments both for reading and for writing the list of parts seen, kept together
 * so that the two cannot differ.
 */
const OPENED = [CustomIndexEm.VQGuildOpenClouds, String(CustomIndexEm.VQGuildOpenClouds)] as const;
const { Hole, Mirage, Worm } = FakePlaySLGSomeCloudOpenType;
const BUBBLE_SCALE = 0.8;
const CART_HEIGHT = 150;
/** Over every window. */
const SKIP_ORDER = 99999;
const MIST = `${VQResUrlEm.slgResIcon}mist.png`;
/** The badge for what is neither won nor lost. */
const FOUND = 1;
const MIST_LIFTS_SECONDS = 1.2;
const PORTRAITS = "dynamic/icon/VQportait/";

const views = UINameConst;

/**
 * The seconds are what is left until the words are due; `updateBiBi` counts them down in place.
 */
type Line = [seconds: number, npc: number, words: string];
/**
 * The height is carried along for the bubble, which has to float above the cart.
 */
type Cart = Skeleton & { carCarH: number };

/**
 * The fog over the guild's country, which its tasks lift part by part: a cart drives out, those on
 * it talk, and what lies there is shown. The fog is off, so that every part is open from the start.
 */
export class FakeSomeCloudXiuXiu {
  /**
   * In units of the map per second, for a drive to which the table gives no time.
   */
  readonly _defaultSpeed = 500;
  readonly _cloudGray: readonly number[] = [
    ...[0.2, 0.59, 0.09, 0, 0],
    ...[0.2, 0.59, 0.09, 0, 0],
    ...[0.2, 0.59, 0.09, 0, 0],
    ...[0, 0, 0, 1, 0],
  ];
  _unlockGridPoints: number[] = [];
  /**
   * True from the start of a drive until its part is saved. Meanwhile `unlock` refuses a second
   * one, and news from the server is not queued.
   */
  _isUnlockCloudRunning = false;
  /**
   * Ids still to be played, taken from the front.
   */
  _waitCloudIds: number[] = [];
  _isUnlockAll = false;
  _cloudChangeDatas: unknown[] = [];
  /** Unset while the opening is ahead of what the server has told. */
  _cloudIdSvrChange = true;
  _cloudFightInfoGuid: string | null = null;
  /** Nothing covers the sequence. */
  isCoverOpen = true;

  private _openingCar: Cart | null = null;
  private _openingLine: DisplayNode | null = null;
  private _someBg: Picture | null = null;
  private _guildSkipBtn: ReturnType<typeof UI_SkipBtn.create> | null = null;
  private _bbPop: ReturnType<typeof VQGuildWorldPop.create> | null = null;
  private _bbPopWords: Line[] = [];
  /**
   * Both ends of the one wait that is under way; both are null between waits.
   */
  private _reslove: (() => void) | null = null;
  private _reject: (() => void) | null = null;

  constructor(private readonly scene: SLGScene) {}

  init(mapId: number): void {
    // The queue has to be filled before `playSomePlay` starts, which would otherwise find it empty
    // and end at once.
    this.initCloud(mapId);
    E.ins
      .on(EventName.VQ_SLG_CLOUD_RADAR_CHANGE, this, this.onRadarChangeCB)
      .on(EventName.VQ_GUILD_FIGHT_INFOS_ADD, this, this.onRadarCloudFightInfoAddCB)
      .on(EventName.VQ_GUILD_UNLOCK_CLOUD_FINISH, this, this.onCloudUnlockCB);
    void this.playSomePlay();
    this.refreshGuideButton();
  }

  clear(): void {
    E.ins.offAllCaller(this);
    try {
      // Breaks off the wait under way, so that the chain ends in the catch of `playSomePlay` and
      // does not go on without a map.
      this._reject?.();
    } catch {
      // Whoever waited has ended with the map.
    }
    this._reslove = this._reject = null;
    this.removeCarCar();
    this.changeCoverState(true);
    // An `unlock` that was broken off never reaches its own last line, so the flag is reset here;
    // left true, it would block all later openings.
    this._isUnlockCloudRunning = false;
    this._cloudFightInfoGuid = null;
    this._waitCloudIds = [];
    this._isUnlockAll = false;
    const { ins } = SLGEventMgr;
    // Takes back an opening that the server has not confirmed. If 4 was open and `unlock` has set
    // 5 ahead of time, it is 4 again. This must come before the flag is set to true below.
    if (!this._cloudIdSvrChange) ins.setGuildUnlockCloudId(ins.getGuildUnlockCloudId() - 1);
    this._cloudIdSvrChange = true;
    this.removePopBiBi();
    this._someBg?.destroy();
    this._someBg = null;
    this.removeSkipBtn();
  }

  /**
   * As long as this is true, `initCloud` counts each row as open and leaves the queue empty, no
   * radar changes are gathered, and news of an unlocked part starts no drive.
   */
  checkUnlockAll(): boolean {
    return true;
  }

  /** Which parts are open, and which of them the player has not seen open yet. */
  initCloud(_mapId: number): void {
    this._isUnlockAll = this.checkUnlockAll();
    const rows = VQGuildWorldUnlockFogTbl.getAllCfg();
    const opened = SLGEventMgr.ins.getGuildUnlockCloudId();
    // Ids are stored as text, hence the `String` in the comparison below.
    const seen = DC.getCustomData<string[]>(...OPENED) ?? [];
    const isOpen = ({ id }: VQGuildWorldUnlockFogTbl) => this._isUnlockAll || id <= opened;
    this._unlockGridPoints = rows.filter(isOpen).map(({ center_point }) => center_point);
    // Open but not seen: with 3 parts opened and "1" and "2" seen, only 3 is left to play. With
    // everything open there is nothing to show.
    this._waitCloudIds = this._isUnlockAll
      ? []
      : rows.filter((row) => isOpen(row) && !seen.includes(String(row.id))).map(({ id }) => id);
    this._cloudChangeDatas = [];
  }

  /** One opening after another. */
  async playSomePlay(): Promise<void> {
    try {
      // The queue is asked again after each part, so ids that were added meanwhile are played too.
      // An id of 0 would end the loop like an empty queue.
      for (let id = this._waitCloudIds.shift(); id; id = this._waitCloudIds.shift()) {
        const row = VQGuildWorldUnlockFogTbl.getCfg(id);
        if (row?.unlock_system) await this.onMirageHoleWormOpen(id);
        else {
          await this.unlock(id);
          await this.popDialog(row?.dialog[0]);
        }
        // A missing entry becomes 0, for which the step returns without opening a window or
        // waiting.
        await this.popFunctionOpen(row?.function_on ?? 0);
        await this.openGuildWorldFuncOpenView(row?.activity_id ?? 0);
      }
    } catch {
      // The map was left on the way.
    }
  }

  onRadarChangeCB(change: unknown): void {
    if (!this._isUnlockAll) this._cloudChangeDatas.push(change);
  }

  onCloudUnlockCB(id?: number): void {
    // Noted before anything else, even when no drive follows: from now on `clear` must not take
    // the opening back.
    this._cloudIdSvrChange = true;
    this.refreshGuideButton();
    // An opening that is running already needs no second entry in the queue; the news merely
    // confirms it.
    if (this._isUnlockAll || !id || this._isUnlockCloudRunning) return;
    this._waitCloudIds.push(id);
    void this.playSomePlay();
  }

  onRadarCloudFightInfoAddCB([first]: readonly FightReport[]): void {
    // Only the first of the new reports is looked at; an empty list changes nothing.
    if (first?.type === unionSLGType.mowu) this._cloudFightInfoGuid = first.eventGuid;
  }

  async onMirageHoleWormOpen(id: number): Promise<void> {
    const row = VQGuildWorldUnlockFogTbl.getCfg(id);
    if (!row || ![Hole, Mirage, Worm].includes(row.unlock_system)) return;
    await this.unlock(id);
    await this.popDialog(row.dialog[0]);
  }

  /** The cart drives out and comes back with news. A tap on the skip button ends each way at once. */
  async unlock(id: number): Promise<void> {
    const row = VQGuildWorldUnlockFogTbl.getCfg(id);
    // An unknown id or a drive under way makes this return at once, and the caller goes on with
    // its next step.
    if (!row || this._isUnlockCloudRunning) return;
    this._isUnlockCloudRunning = true;
    const { ins } = SLGEventMgr;
    // Only the very next part moves the count on: with 4 open, 5 raises it, while a part played
    // later than it was opened leaves it alone.
    if (id === ins.getGuildUnlockCloudId() + 1) {
      ins.setGuildUnlockCloudId(id);
      this._cloudIdSvrChange = false;
    }
    const { mapId, halfH } = VQGuildSLGDataMgr.ins;
    const home = gridDataOf(
      VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Castle),
      mapId,
    );
    const place = gridDataOf(row.center_point, mapId);
    // Without a cell for the castle or for the part there is no drive, but the part is still saved
    // as seen below.
    if (home && place) {
      const [from, to] = [home, place].map(({ x, y }) => ({ x, y: y + halfH }));
      // The mist has to lie there before the cart arrives, since `liftMist` has nothing to wait
      // for without it.
      this.layMist(to);
      this.showSkipBtn();
      E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, row.center_point);
      if (row.go_dialog) this.popBiBi(row.interval_time, row.go_npc ?? [], row.go_dialog);
      await this.drive(from, to, row.go_time);
      await this.liftMist();
      // The badge belongs to a window and not to the map, so the place is converted from the layer
      // to the stage.
      const { x, y } = this.scene.ground3.localToGlobal(to.x, to.y);
      await this.showSuccessEff(x, y, FOUND);
      if (row.back_dialog) this.popBiBi(row.interval_time, row.back_npc ?? [], row.back_dialog);
      await this.drive(to, from, row.back_time);
      this.removePopBiBi();
      this.removeCarCar();
      this.removeSkipBtn();
    }
    // Saved only at the end, so a part whose drive was broken off still counts as unseen.
    this.saveOpenCloudState(String(id));
    this._isUnlockCloudRunning = false;
  }

  /** What a step of the guild's world has to tell. */
  async unlockPop(id: number): Promise<void> {
    const row = VQGuildWorldUnlockTbl.getCfg(id);
    if (!row) return;
    await this.popDialog(row.dialog);
    await this.popFunctionOpen(row.unlock_function);
  }

  async popDialog(id: number | undefined): Promise<void> {
    if (!id) return;
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, id]);
    // The wait starts after the request. That does no harm, as only the closing is waited for.
    await this.closeSomeClose(EventName.OPEN_CLOSE_PANEL, views.VQDialogView.uiName, false);
  }

  async popFunctionOpen(id: number): Promise<void> {
    if (!id) return;
    // The cover counts as closed from the request until the window has opened; `closeSomeClosee`
    // then sets it back.
    this.changeCoverState(false);
    const record = FGUITipsManager.ins.getData(EventName.VQ_FUNCTION_OPEN_VIEW);
    record.id = id;
    E.ins.event(EventName.START_POPUP, [PopupType.VQFunctionOpen, record]);
    const { uiName } = views.VQFunctionOpenView;
    // Waits for the opening, then for the closing. The first wait begins after the request was
    // sent, so it relies on the window opening later than that call.
    await this.closeSomeClose(EventName.OPEN_CLOSE_PANEL, uiName, true);
    await this.closeSomeClose(EventName.OPEN_CLOSE_PANEL, uiName, false);
  }

  async openGuildWorldFuncOpenView(id: number): Promise<void> {
    // An id without a row opens nothing, and must not wait either: no closing would ever come to
    // end the wait.
    if (!VQGuildWorldActivityTbl.getCfg(id)) return;
    FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldFuncHotView, {
      args: [id],
      isCloseOther: false,
    });
    await this.waitNextStep();
  }

  /** A badge over a point of the stage, until it has been seen. */
  async showSuccessEff(x: number, y: number, index: number): Promise<void> {
    const view = FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName);
    // Goes on when the view reports the badge as seen. Without the view there is nothing to wait
    // for.
    if (view) await new Promise<void>((seen) => view.onShowFightResultEff(index, x, y, seen));
  }

  saveOpenCloudState(key: string): void {
    const keys = DC.getCustomData<string[]>(...OPENED) ?? [];
    if (!keys.includes(key)) DC.setCustomData(...OPENED, [...keys, key]);
  }

  /** Fails when the map is left meanwhile. */
  onWaitEvt(evtName: EventName): Promise<void> {
    // The name is bound as the first argument, ahead of what the event tells, so that the handler
    // knows which event to leave.
    E.ins.on(evtName, this, this.onWaitEvtCB, [evtName]);
    return this.hold();
  }

  onWaitEvtCB(evtName: EventName, ..._told: unknown[]): void {
    E.ins.off(evtName, this, this.onWaitEvtCB);
    this.goOn();
  }

  /** Until what has been opened is closed again. */
  waitNextStep(): Promise<void> {
    const { uiName } = views.VQGuildWorldFuncHotView;
    return this.closeSomeClose(EventName.OPEN_CLOSE_PANEL, uiName, false);
  }

  closeSomeClose(
    eventName: EventName.OPEN_CLOSE_PANEL,
    uiName: string,
    isOpen: boolean,
  ): Promise<void> {
    // Two handlers hear the same event. The first has the awaited name and direction bound ahead
    // of the event's own arguments and ends the wait; the second gets the bare event and looks
    // after cover and skip button.
    E.ins
      .on(eventName, this, this.closeSomeClosee, [uiName, isOpen])
      .on(eventName, this, this.closeSomeCloseee);
    return this.hold();
  }

  changeCoverState(state: boolean): void {
    this.isCoverOpen = state;
  }

  // The talk above the cart.

  popBiBi(cd: number, npc: readonly number[], word: string): void {
    // The parts are due one after another: "a|b|c" with a `cd` of 2 gives 0, 2 and 4 seconds. The
    // speakers are matched by position; a part without one gets 0.
    this._bbPopWords = word.split("|").map((part, n): Line => [cd * n, npc[n] ?? 0, part]);
    this.removePopBiBi();
    this._bbPop = VQGuildWorldPop.create().set({ x: 0, y: 0 });
    this._bbPop.setScale(BUBBLE_SCALE);
    VQGuildMapObjInfo.ins.container?.addChild(this._bbPop);
  }

  updateBiBi(dt: number): void {
    const { _bbPop: bubble, _openingCar: cart } = this;
    if (!bubble || !cart) return;
    // Centred above the cart. With the cart at 400, 300 and a bubble of 200 by 100 at scale 0.8,
    // it stands at 400 - 80 = 320 and 300 - 80 - 150 = 70. The scale of the cart is taken without
    // its sign, as a cart that drives left is mirrored.
    bubble.x = cart.x - bubble.width * 0.5 * bubble.scaleX;
    bubble.y = cart.y - bubble.height * bubble.scaleY - cart.carCarH * Math.abs(cart.scaleX);
    // From the last on: of two that are due at once the earlier one is read.
    for (let at = this._bbPopWords.length - 1; at >= 0; at--) {
      const line = this._bbPopWords[at];
      line[0] -= dt;
      if (line[0] > 0) continue;
      const npc = VQNpcTbl.getCfg(line[1]);
      if (npc) {
        bubble.m_head.setOtherHead(1, 1);
        bubble.m_head.m_icon.icon = PORTRAITS + npc.icon;
      }
      bubble.m_lab_bibi.text = line[2];
      // Going backwards, a removal shifts only lines that have been visited already.
      this._bbPopWords.splice(at, 1);
    }
  }

  /** What is being said above the cart. */
  get shownWords(): string {
    return this._bbPop?.m_lab_bibi.text ?? "";
  }

  removePopBiBi(): void {
    this._bbPop?.dispose();
    this._bbPop = null;
  }

  /**
   * Cart and line exist only together. It may be called when there are none.
   */
  removeCarCar(): void {
    this._openingCar?.destroy();
    this._openingLine?.dispose();
    this._openingCar = this._openingLine = null;
  }

  removeSkipBtn(): void {
    this._guildSkipBtn?.dispose();
    this._guildSkipBtn = null;
  }

  private refreshGuideButton(): void {
    const view = FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName);
    // The button stays visible until the last part of the fog is done.
    if (view) view.ui.m_btn_guide.visible = !SLGEventMgr.ins.checkGuildCloudEnd();
  }

  /** The handler of a wait for a view. */
  private closeSomeClosee(uiName: string, isOpen: boolean, opens: boolean, name: string): void {
    // Other windows, and the wrong direction for the right window, leave the wait as it is.
    if (name !== uiName || opens !== isOpen) return;
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.closeSomeClosee);
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.closeSomeCloseee);
    if (isOpen) this.changeCoverState(true);
    this.goOn();
  }

  /** What else opens and closes during a sequence. */
  private closeSomeCloseee(isOpen: boolean, uiName: string): void {
    const isGuide = uiName === views.VQGuideView.uiName;
    if (isOpen && (isGuide || uiName === views.VQDialogView.uiName)) this.changeCoverState(true);
    // When the guide closes, the skip button is only taken off the screen. The field keeps it, and
    // `removeSkipBtn` disposes of it later.
    if (!isOpen && isGuide && this._guildSkipBtn && !this._guildSkipBtn.isDisposed)
      this._guildSkipBtn.removeFromParent();
  }

  /**
   * There is room for one wait only. A second call before the first has ended would overwrite its
   * ends, and the first would never settle, so each wait has to be awaited before the next begins.
   */
  private hold(): Promise<void> {
    return new Promise<void>((resolve, reject) => {
      this._reslove = resolve;
      this._reject = () => reject(new Error("the guild's map was left"));
    });
  }

  private goOn(): void {
    // The ends are emptied first, so a further call, such as a second tap, finds nothing and does
    // no harm.
    const done = this._reslove;
    this._reslove = this._reject = null;
    done?.();
  }

  private drive(from: PointLike, to: PointLike, seconds: number): Promise<void> {
    // The cart of the way before is removed here, so that out and home never show two of them.
    this.removeCarCar();
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    const far = Math.hypot(dx, dy);
    const angle = (Math.atan2(dy, dx) * 180) / Math.PI;
    const way = drawArmyLine(true, angle, far, from.x, from.y);
    this._openingLine = this.scene.lineLayer.addChild(way);
    const cart = Object.assign(new Skeleton(VQResUrlEm.slgWheelBarrow), { carCarH: CART_HEIGHT });
    this._openingCar = this.scene.userStyleLayer.addChild(cart);
    // The skeleton is mirrored when the way leads to the left.
    cart.setXY(from.x, from.y).setScale(dx < 0 ? -1 : 1, 1);
    cart.play("run_a", true);
    // A time of 0 in the table means the usual speed: from 0, 0 to 300, 400 it is 500 far and
    // takes 500 / 500 = 1 second.
    tweenSeconds.to(cart, { x: to.x, y: to.y }, seconds || far / this._defaultSpeed, {
      onComplete: () => this.goOn(),
    });
    return this.hold();
  }

  private layMist({ x, y }: PointLike): void {
    this._someBg?.destroy();
    this._someBg = this.scene.ground3.addChild(new Picture(MIST));
    this._someBg.setXY(x, y);
  }

  private liftMist(): Promise<void> {
    // With no mist laid no tween would ever call `goOn`, so it must not wait.
    if (!this._someBg) return Promise.resolve();
    tweenSeconds.to(this._someBg, { alpha: 0 }, MIST_LIFTS_SECONDS, {
      onComplete: () => this.goOn(),
    });
    return this.hold();
  }

  private showSkipBtn(): void {
    this.removeSkipBtn();
    // It belongs to the map, and lies under what the player opens meanwhile.
    const view = FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName);
    const button = (view?.ui ?? uiRoot).addChild(
      UI_SkipBtn.create().set({ sortingOrder: SKIP_ORDER }),
    );
    button.set({ right: 20, top: 20 });
    // A tap ends just the wait under way. Between waits it does nothing.
    button.onClick(this, () => this.goOn());
    this._guildSkipBtn = button;
  }
}

/**
 * The content of the change is left open, as it is only stored here and never read.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_CLOUD_RADAR_CHANGE]: [change: unknown];
  }
}
