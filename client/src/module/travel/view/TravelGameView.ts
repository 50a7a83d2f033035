/*
 * Runs the page of a trip: it wires the buttons, owns the map, the bars and the auto traveller,
 * and holds the view of the event on show. Choices travel as TRAVEL_CLICK_ITEM events, which the
 * map sends and selectEvent answers by replacing the old view with a new one. Data events renew
 * the counters, and the numbers last shown are kept to work out the change to display. Requests
 * leave through TravelCtr, and their effects come back as data events.
 */
import { type Point } from "../../../../../engine";
import {
  EnumTravelEventStatus,
  EnumTravelEventStatusDetail,
  TravelRequest,
} from "../../../../message/enums";
import type { UI_TravelGameView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../../manager/FGUI";
import { FlyIcon } from "../../../tools/FlyIcon";
import { VQ_Drop_ICON_URL } from "../../../VQDefines";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { isSpent, NO_POWER, whyNoDetour, whyNoStroll } from "../rules";
import { TravelAutoCtr } from "../TravelAutoCtr";
import { TravelClientData } from "../TravelClientData";
import { TravelCtr, TravelTab } from "../TravelCtr";
import { type TravelEventData, TravelOpera } from "../TravelEventData";
import { itemPairs, pointsIn } from "./gains";
import type { TravelEventBase } from "./TravelEventBase";
import { TravelEventMgr } from "./TravelEventMgr";
import { TravelMap } from "./TravelMap";
import { TravelPower } from "./TravelPower";
import { TravelProgress } from "./TravelProgress";
import { TravelProp } from "./TravelProp";

const CANCEL_ICON = `${VQ_Drop_ICON_URL}235.png`;
const FLYING_ICONS = 5;

/** The page on which the trip is played. */
export class TravelGameView extends FUIBase<UI_TravelGameView> {
  /** Where rewards, and points for walking around, fly to. */
  static bagPos: Point | undefined;
  /**
   * These are static, so the points can be read without an instance of the page; placeTargets has
   * to run before they hold anything.
   */
  static delPos: Point | undefined;

  readonly map = new TravelMap();
  readonly prop2 = new TravelProp();
  readonly power = new TravelPower();
  readonly progress = new TravelProgress();
  readonly auto = new TravelAutoCtr(this);
  /** The event on show. */
  show: TravelEventBase | undefined;
  /** As last shown; the first look shows no change. */
  delNum = -1;
  /**
   * The day number last shown, with -1 for not shown yet, as with delNum.
   */
  _score = -1;

  override onAwake(): void {
    const { ui } = this;
    this.map.wrap(ui.m_map);
    this.prop2.wrap(ui.m_prop);
    this.power.wrap(ui.m_power);
    this.progress.wrap(ui.m_progress);
    ui.m_delIcon.url = CANCEL_ICON;
    ui.m_btn_back.onClick(this, () =>
      E.ins.event(EventName.TRAVEL_OPEN_OR_CLOSE_VIEW, [true, TravelTab.Main]),
    );
    ui.m_btn_bag.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelRecordView, {
        args: "bag",
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_stroll.onClick(this, this.onClickStroll);
    // The reason from whyNoCancel governs this button; refreshOpera uses the same method, so the
    // two cannot disagree.
    offer(this, ui.m_btn_cancel, this.whyNoCancel, this.onClickCancel);
    ui.m_btn_auto.onClick(this, () => this.auto.onClickAuto());
    ui.m_btn_home.onClick(this, () => {
      // The auto traveller is stopped first, so that it does not act on a trip that is being
      // ended.
      this.auto._onClickLeave();
      TravelCtr.ins.onTravelEndView();
    });
    ui.m_scoreChange.alpha = 0;
  }

  override onEnable(): void {
    const { ui } = this;
    // The listeners must be on before the map is enabled: the map chooses an event while it
    // begins, and that choice arrives here as TRAVEL_CLICK_ITEM.
    E.ins
      .on(EventName.TRAVEL_RESET, this, this.onReset)
      .on(EventName.TRAVEL_CLICK_ITEM, this, this.selectEvent)
      .on(EventName.TRAVEL_DATA_ADD, this, this.onAdded)
      .on(EventName.TRAVEL_DATA_SUB, this, this.onRemoved)
      .on(EventName.TRAVEL_DATA_MUL, this, this.refresh)
      .on(EventName.TRAVEL_DATA_UPDATE, this, this.updataEvent)
      .on(EventName.TRAVEL_PROP_DATA, this, this.onProps);
    const { portTbl } = TravelClientData.ins;
    ui.m_place.url = `dynamic/ui/VQtravel/${portTbl?.id ?? 1}/place.png`;
    // Forgetting the old numbers keeps the page from showing, as a fresh change, what happened
    // while it was closed.
    this._score = this.delNum = -1;
    this.map.enable();
    for (const part of [this.prop2, this.power, this.progress]) part.enable();
    this.setScore();
    this.refresh();
    this.refreshCancel();
    this.refreshAuto();
    this.placeTargets();
  }

  override onDisable(): void {
    this.auto._onClickLeave();
    for (const part of [this.map, this.prop2, this.power, this.progress]) part.disable();
    this.empty();
  }

  override doShowAniComplete(): void {
    // The opening animation can move or scale the page, so the targets are measured again once it
    // is over.
    this.placeTargets();
  }

  refresh(): void {
    const board = TravelClientData.ins;
    const held = board.getEventDataOpera().length;
    const { m_btn_stroll, m_glow } = this.ui;
    m_btn_stroll.grayed = held >= board.getEventDataMax();
    m_btn_stroll.title = held === 0 ? "溜达" : "继续溜达";
    m_glow.visible = held === 0;
  }

  refreshCancel(): void {
    const { delPower } = DC.selfVo.travelData;
    const { ui } = this;
    // Last shown 4 and now 6 gives +2 and page 1; now 3 gives -1 and page 2. The first look gives
    // 0 and page 0.
    const change = this.delNum < 0 ? 0 : delPower - this.delNum;
    ui.m_delNum.text = String(delPower);
    ui.m_delUp.text = ui.m_delDown.text = change > 0 ? `+${change}` : String(change);
    ui.m_del.selectedIndex = change > 0 ? 1 : change < 0 ? 2 : 0;
    // This may be stored only after the change is worked out, or the change would be 0 each time.
    this.delNum = delPower;
    this.refreshOpera();
  }

  setScore(): void {
    const { dayNum } = DC.selfVo.travelData;
    const { ui } = this;
    // The first look writes the number straight away; later changes play the animation, and its
    // end writes the new number.
    if (this._score < 0) ui.m_score.text = String(dayNum);
    else if (dayNum !== this._score) {
      const change = dayNum - this._score;
      ui.m_scoreChange.text = `${change > 0 ? "+" : ""}${change}`;
      ui.m_t_score.play(() => {
        // The page may be gone by the time the animation ends.
        if (!ui.isDisposed) ui.m_score.text = String(dayNum);
      });
    }
    this._score = dayNum;
    this.progress.refresh();
  }

  /** The auto traveller counts on `show` being there right after the event. */
  selectEvent(event: TravelEventData | null): void {
    const { ui } = this;
    // This disposes of the former view and leaves show undefined, which is also the final state
    // when no event is chosen.
    this.empty();
    ui.m_t_switch.play();
    const view = TravelEventMgr.getEvent(event);
    ui.m_none.visible = !view;
    if (!event || !view) return;
    ui.m_event.addChild(view.getShow().ui);
    view.initShow();
    this.show = view;
    if (event.tbl.must_do > 0) ui.m_t_mustDo.play();
    // empty has already grayed the button for no event; now that show is set, the answer may be
    // another.
    this.refreshOpera();
  }

  updataEvent(event: TravelEventData): void {
    // An update of an event that is not on show is ignored here; the map redraws its own cell.
    if (event.uuid !== this.show?.data.uuid) return;
    if (event.getStatus() >= EnumTravelEventStatus.DONE) this.setScore();
    console.log("updataEvent", event.uuid, event.status_code);
    // It has led to the next, or is over: either way its rewards are taken.
    const hasMovedOn = TravelCtr.ins.isComptEvent && this.show.data !== event;
    if (hasMovedOn) this.flyRewards(this.show.data);
    else if (event.getStatus() === EnumTravelEventStatus.END) this.flyRewards(event);
    // The mark is cleared whether or not anything flew, so it holds for one update and not for a
    // later one.
    TravelCtr.ins.isComptEvent = false;
    this.selectEvent(event);
  }

  refreshAuto(): void {
    this.ui.m_btn_auto.title = this.auto.isAuto ? "停下" : "自动";
    this.ui.m_btn_auto.selected = this.auto.isAuto;
  }

  /** The whole trip has come anew: it may be another, or none. */
  private onReset(): void {
    const { cfgId, saoDang } = DC.selfVo.travelData;
    if (cfgId === 0) {
      // Of a trip that the player has ended himself, the day is marked.
      if (saoDang === 0) FloatEffect.upItems("天亮了，小黄自己回家了");
      return TravelCtr.ins.openMainView();
    }
    // The map goes first, since it chooses the event that the rest of the page shows.
    this.map.begin();
    this.refresh();
    this.refreshCancel();
    this.setScore();
    this.checkSpent();
  }

  /** An empty square counts as soon as it is found. */
  private onAdded(): void {
    this.refresh();
    this.setScore();
  }

  /** What has ended may not be the event on show. */
  private onRemoved(id: number): void {
    if (this.show?.data.uuid === id) this.selectEvent(null);
    this.refresh();
    this.setScore();
    this.checkSpent();
  }

  private onProps(source: "fight" | "step", eventId = 0): void {
    this.refreshCancel();
    this.show?.showHint();
    // A step opens no window, but it may have used up the dog. After a fight the combat window is
    // opened instead, provided the event is still held.
    if (source === "step") return this.checkSpent();
    const event = TravelClientData.ins.getEventDataById(eventId);
    if (!event) return;
    const args = { eCfgId: event.data.eCfgId, val: event.data.val };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTravelCombatView, { args });
  }

  /** Who has lost goes home, or eats first. A fight on screen tells it itself. */
  private checkSpent(): void {
    if (!isSpent(DC.selfVo.travelData)) return;
    const { VQTravelCombatView, TravelEndView } = UINameConst;
    const windows = FGUIManager.ins;
    // A window that is still opening is not active yet, so both states are asked for; otherwise a
    // second message could come on top of it.
    const isTold = [VQTravelCombatView.uiName, TravelEndView.uiName].some(
      (name: string) => windows.getActivePanel(name) || windows.isUIOpening(name),
    );
    if (!isTold) TravelCtr.ins.openGameView();
  }

  private onClickStroll(): void {
    const board = TravelClientData.ins;
    const held = board.getEventDataOpera().length;
    const reason = whyNoStroll(!!board.checkHasMustDo(), held, board.getEventDataMax());
    // A must-do event keeps its own reason. Without one, a worn-out board answers with NO_POWER in
    // place of the general reason.
    if (reason)
      return void FloatEffect.upItems(
        board.isWornOut && !board.checkHasMustDo() ? NO_POWER : reason,
      );
    // With no reason against strolling, a spent dog still sends no request but is led to
    // checkSpent.
    if (isSpent(DC.selfVo.travelData)) return this.checkSpent();
    TravelCtr.ins.TravelMsg(TravelRequest.Stroll);
  }

  private onClickCancel(): void {
    const event = this.show?.data;
    // An event that has ended cannot be walked around, even if its card is still on show.
    if (!event || event.status_code === EnumTravelEventStatusDetail.END) return;
    TravelCtr.ins.TravelMsg(TravelRequest.Cancel, event.uuid);
  }

  private whyNoCancel(): string {
    // With no event on show the comparison is false, so whyNoDetour gets a plain false and not
    // undefined.
    const mayPass = this.show?.data.getOperaShow() === TravelOpera.Open;
    return whyNoDetour(mayPass, DC.selfVo.travelData);
  }

  /** At once, and not with the next second. */
  private refreshOpera(): void {
    this.ui.m_btn_cancel.grayed = this.whyNoCancel() !== "";
  }

  private empty(): void {
    // The argument disposes of the removed children too, so a view that was on show cannot be put
    // back.
    this.ui.m_event.removeChildren(true);
    this.show = undefined;
    this.refreshOpera();
  }

  private flyRewards({ reward }: TravelEventData): void {
    const startPoint = centreOf(this.ui.m_event);
    // Each kind of item sends the same five icons whatever its amount, while the points below send
    // one icon per point.
    for (const [key] of itemPairs(reward))
      FlyIcon.fly({
        iconUrl: ItemMgr.getItemIcon(key),
        quantity: FLYING_ICONS,
        startPoint,
        endPoint: TravelGameView.bagPos,
      });
    const quantity = pointsIn(reward);
    if (quantity > 0)
      FlyIcon.fly({ iconUrl: CANCEL_ICON, quantity, startPoint, endPoint: TravelGameView.delPos });
  }

  private placeTargets(): void {
    TravelGameView.bagPos = centreOf(this.ui.m_btn_bag);
    TravelGameView.delPos = centreOf(this.ui.m_delIcon);
  }
}

/**
 * The centre is taken in the node's own coordinates and then converted: a node of 100 by 40 asks
 * for the global place of (50, 20).
 */
const centreOf = (node: {
  width: number;
  height: number;
  localToGlobal(x: number, y: number): Point;
}): Point => node.localToGlobal(node.width / 2, node.height / 2);
