/*
 * Draws one land with its side lines, trails, tower and passing events, walks the player's head to
 * a point and opens the window that belongs to it. The manager behind `mgr()` holds what outlives
 * the view, such as the selected land, the head's stops, the scroll position and the news of a
 * finish. `refresh` rebuilds the land and hides new points. They are then revealed in one of two
 * ways: after the opening's walk, one by one, or through `redraw`, almost together. A finish holds
 * `redraw` back until its reward has been seen.
 */
import { landing, type MapSpot, sideLineSpots } from "../../../../../art/scenes/places/landLayout";
import {
  ListEvent,
  timer,
  tweenMs,
  tweens,
  type UIObject,
  type UIText,
} from "../../../../../engine";
import { ExploreEventType, FunctionOpenType, PopupType } from "../../../../message/enums";
import {
  EvtPoint,
  lampURL,
  mapPicture,
  POINT_FOOT,
  SHORE,
  UI_VQBigWorldMapMainView,
} from "../../../../res/ui/VQBigWorld";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { keepPageUntil } from "../../../manager/FGUI/keepPageUntil";
import { VQExploreSideEventTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { JumpView } from "../../jump/JumpView";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import {
  openPassingEvent,
  type PassingEvent,
  passingEvents,
  passingSecondsLeft,
  SHOP_HINT,
} from "../passingEvents";
import {
  ExploreEvtStateEm,
  isOffering,
  itemRowOf,
  reachedLands,
  sideLinesOf,
  stateOf,
} from "../rules";
import { kindNameOf, landArt, landName, openingHint, pictureOf } from "../sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorldMapMgr";
import { isReady, crackCalls } from "../VQBigWorldSmallMapRedData";
import { EventDirections } from "./EventDirections";
import { isLampLit, makeTrail, ownHeadURL, showReachedLand } from "./marks";
import { PassingEventSpots } from "./PassingEventSpots";
import { LandTower } from "./LandTower";
import { showLandRanking } from "./showLandRanking";

/**
 * One list for both registering and unregistering; `setOpenState` has a branch for each entry.
 */
const GATES = [FunctionOpenType.HuoShop, FunctionOpenType.WorldIdol];
const IDOLS_JUMP = 1330;
/** Map units a millisecond. */
const HEAD_SPEED = 1.4;
/** The head stands beside a point, so that it hides neither picture nor name. */
const HEAD_ASIDE = { x: -100, y: 0 };
/**
 * `lineMs` and `eventMs` time the reveal that follows the opening's walk; `stepSeconds` is the
 * delay from point to point in `showNewEvtEff`.
 */
const REVEAL = { lineMs: 500, eventMs: 1000, stepSeconds: 0.1 };

/**
 * The text names the goal of the opening's walk: the guid of a passing event or the id of a side
 * line. `isPop` asks for its window to open at the end as well.
 */
type Args = string | [goEvtGuid: string, isPop: boolean];

/** The map of a land, on which the player walks from one side line to the next. */
export class VQBigWorldMapMainView extends FUIBase<UI_VQBigWorldMapMainView> {
  static override ui = UI_VQBigWorldMapMainView;
  override blockOther = true;

  /**
   * By side line id, and only for the land on the screen. It also holds closed lines that are
   * shown in advance, so an entry does not mean that the line is open.
   */
  readonly _evtObjs = new Map<number, EvtPoint>();
  private readonly _boomEvtObjs = new Map<string, { point: EvtPoint; clientStr: string }>();
  /** By the side line to which they lead. */
  private readonly trails = new Map<number, UIObject>();
  private readonly spots = new PassingEventSpots();
  private directions: EventDirections | undefined;
  private _mapIds: number[] = [];
  private _curMapIndex = 0;
  private _goEvtGuid = "";
  private _isPop = false;
  private tower: LandTower | undefined;
  /**
   * Pairs for the clock of each passing event that has a rock; rebuilt by `refreshBoomEvts`, so
   * that no label of a removed point is written to.
   */
  private _cdLabDatas: [event: PassingEvent, label: UIText][] = [];
  /**
   * Each entry is a trail followed by its point, in the order in which they appear.
   */
  private _moveShowBranchEvts: UIObject[][] = [];
  private _moveShowSingleEvts: UIObject[] = [];
  /**
   * Leads the list of lands to its end once; `refreshWorldList` uses it up.
   */
  private _scrollMapListToMax = false;
  /** The side line whose talk is on the screen. */
  private talkId = 0;
  /** From a finish until its reward has been seen; the new points wait so long. */
  private isRewardDue = false;

  private get mapId(): number {
    return this._mapIds[this._curMapIndex];
  }

  setOpenState(id: FunctionOpenType, open: boolean): void {
    if (id === FunctionOpenType.HuoShop) this.ui.m_btn_huoShop.visible = open;
    if (id === FunctionOpenType.WorldIdol) this.ui.m_box_worldIdol.visible = open;
  }

  checkEvtPointState(id: number): ExploreEvtStateEm {
    return stateOf(mgr().getMapDataByMapId(this.mapId), id);
  }

  /** Closes, to come back at the same place. */
  reopenSetting(): void {
    // The position must be stored before the view closes. `positionMap` uses it at the next
    // opening and takes the flag back.
    this.saveScroll();
    mgr().isReopenBigWorldMainView = true;
    this.close();
  }

  override onAwake(): void {
    const { ui } = this;
    // The land is read at the tap and not here, so the buttons follow a later change of land.
    const opens = (name: string) => () => JumpView.openNamed(name, this.mapId);
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_head.m_icon.url = ownHeadURL();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_shop.onClick(this, opens(UINameConst.VQExploreSideEventShopView.uiName));
    ui.m_btn_huoShop.onClick(this, () => JumpView.openNamed(UINameConst.VQHuoShopMainView.uiName));
    ui.m_btn_world.onClick(this, opens(UINameConst.VQExploreLandView.uiName));
    ui.m_lamp.setClick(opens(UINameConst.VQExploreMapView.uiName));
    ui.m_btn_events.onClick(this, () =>
      JumpView.openNamed(UINameConst.VQExploreSideEventListView.uiName),
    );
    ui.m_box_worldIdol.onClick(this, () => JumpView.jump(IDOLS_JUMP));
    ui.m_btn_loong.onClick(this, () => FGUITipsManager.ins.getData(EventName.VQ_LOONG_MAIN).show());
    ui.m_list_maps.onClickItem(this, (_, index) => this.selectLand(index));
    ui.m_map_scrollPanel.on(ListEvent.SCROLL, this, this.refreshEvtDir);
    // A tap on a marker only moves the view; the head stays where it is.
    this.directions = new EventDirections(ui, ui.m_dirs, (point) =>
      this.lookAt(footOf(point), true),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_events.m_red, VQReddotConst.bigWorldSmallMapNew);
    VQReddotManager.ins.bindReddot(ui.m_box_worldIdol.m_red, VQReddotConst.bigWorldSmallMapGod);
    VQReddotManager.ins.bindReddot(ui.m_btn_loong.m_red, VQReddotConst.bigWorldSmallMapLoong);
    VQReddotManager.ins.bindReddot(ui.m_btn_huoShop.m_red, VQReddotConst.bigWorldSmallMapHuoShop);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, GATES);
  }

  /** A jump gives no arguments, and leads to the newest land. */
  override onEnable(args?: Args): void {
    if (typeof args === "string") this._goEvtGuid = args;
    else [this._goEvtGuid, this._isPop] = args ?? ["", false];
    // Without any land there is nothing to draw, so the view closes before it listens to anything.
    const newest = mgr().getCurMaxMapId();
    if (!newest) return this.close();
    // With arguments the land stays as the caller has selected it. This comes before `refresh`,
    // which draws the selected land.
    if (!args) mgr().curSelectMapId = newest;
    this._scrollMapListToMax = mgr().curSelectMapId === newest;

    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onOpenClosePanel);
    E.ins.on(EventName.VQ_BIG_WORLD_MAP_EVT_FINISH, this, this.onBigWorldMapDataChange);
    // Put off with `callLater`, so that a burst of messages leads to one look at the land.
    E.ins.on(EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE, this, () =>
      timer.callLater(this, this.onLandChange),
    );
    E.ins.on(EventName.VQ_BIG_WORLD_SMALL_NEW_EVENT, this, this.refreshWorldList);
    E.ins.on(EventName.VQ_DIFENG_DATA_CHANGE, this, this.refreshWorldList);
    E.ins.on(EventName.VQ_BIG_WORLD_MAP_TALK, this, this.talk);
    for (const event of [EventName.STOCK_CHANGED, EventName.VQ_COMBAT_POWER_CHANGED])
      E.ins.on(event, this, () => timer.callLater(this, this.refreshWorldList));
    E.ins.on(EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW, this, this.refreshBoomEvts);
    timer.loop(1000, this, this.refreshCDLab);

    // The order matters. `refresh` creates the new points and hides them, `takeNewEvtsForMove` can
    // then collect them, and `positionMap` sets the head where the walk begins. The points appear
    // on arrival, or at once if there is no goal.
    this.refresh();
    this.takeNewEvtsForMove();
    this.positionMap();
    this.walkTo(this.goalPoint(), () => this.onPlayerHeadGoGoGoEvtsShow());
    this.inquire();
  }

  protected override inquire(): void {
    showLandRanking(this, this.ui);
  }

  override onDisable(): void {
    // What has been earned is shown, also to one who leaves at once.
    mgr().refreshRewardDataByLastReward();
    mgr().closeBigWorldMapView();
  }

  override onDestroy(): void {
    this.directions?.removeEvtDir();
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, GATES);
  }

  /** A finish has its own order of things. */
  protected override redraw(): void {
    // Drawing now would reveal the new points before the reward. `revealAndTell` clears the flag
    // and draws then.
    if (this.isRewardDue) return;
    this.refresh();
    this.showNewEvtEff();
  }

  /**
   * The lands come first, since all the rest reads `mapId`. The new points are hidden last,
   * because `drawLand` has just made them visible.
   */
  private refresh(): void {
    this.refreshMapIds();
    this.refreshWorldList();
    this.drawLand();
    this.setNewEvtDataObjState();
  }

  private refreshMapIds(): void {
    this._mapIds = reachedLands(DC.selfVo);
    // A selected land that is not among those reached falls back to the first: with lands 1, 2 and
    // 5, a selection of 5 gives index 2, while 9 gives -1, hence index 0, and the manager's
    // selection becomes 1.
    this._curMapIndex = Math.max(0, this._mapIds.indexOf(mgr().curSelectMapId));
    mgr().curSelectMapId = this.mapId;
  }

  private refreshWorldList(): void {
    const { m_list_maps: list } = this.ui;
    list.setData(this._mapIds, showReachedLand);
    list.selectedIndex = this._curMapIndex;
    list.leadTo(this._scrollMapListToMax ? this._mapIds.length - 1 : this._curMapIndex, this.mapId);
    this._scrollMapListToMax = false;
    // The calls on the points depend on the same news as the list, such as a changed stock, so
    // they are renewed with it.
    for (const id of this._evtObjs.keys()) this.showCall(id);
  }

  private selectLand(index: number): void {
    if (index === this._curMapIndex) return;
    mgr().curSelectMapId = this._mapIds[index];
    this._curMapIndex = index;
    this.ui.m_list_maps.leadTo(index, this.mapId);
    // The head's walk has this view as its owner. Left running, it would carry the head on across
    // the new land after `positionMap` had placed it.
    tweens.stop(this);
    this.drawLand();
    this.positionMap();
    keepPageUntil(() => this.destroyed || this.ui.hasPixels);
  }

  private drawLand(): void {
    const { ui, mapId } = this;
    ui.m_land.url = ui.m_sea.url = mapPicture(`land_${landArt(mapId)}_${mapId}`);
    ui.m_lamp.url = lampURL(isLampLit(mapId));
    ui.m_name.title = landName(mapId);
    ui.m_btn_shop.visible = mgr().checkHasEvtByType(ExploreEventType.Shop);
    // Passing events are not among these: they survive a redraw of the newest land, and
    // `refreshBoomEvts` below removes them on any other.
    for (const drawn of [...this._evtObjs.values(), ...this.trails.values()]) drawn.destroy();
    this._evtObjs.clear();
    this.trails.clear();
    for (const line of sideLinesOf(mapId)) this.drawSideLine(line);
    this.tower?.destroy();
    // The old tower is gone by now, and a land without floors leaves this undefined, so users of
    // `tower` must allow for that.
    this.tower = LandTower.of(mapId);
    if (this.tower) this.ui.m_points.addChild(this.tower.look);
    this.refreshBoomEvts();
  }

  private drawSideLine(line: VQExploreSideEventTbl): void {
    const state = this.checkEvtPointState(line.id);
    // A closed line stays off the map unless its row asks to be shown early; then a tap on it
    // tells what it waits for.
    if (state === ExploreEvtStateEm.None && !line.openShow) return;
    const point = this.addPoint(spotOf(line.id), line.name, pictureOf(line));
    // The state's number is used as the page, so the pages of `m_state` must keep the order of
    // `ExploreEvtStateEm`.
    point.m_state.selectedIndex = state;
    point.m_kind.title = kindNameOf(line);
    point.onClick(this, () => this.onClickPoint(point, line.id));
    this._evtObjs.set(line.id, point);
    this.showCall(line.id);
    // Finds the last row with a smaller id in the same chain. If 101, 102 and 104 share a
    // `sideLineId`, the trail to 104 starts at 102. A line whose `sideLineId` is 0 belongs to no
    // chain and gets no trail.
    const before = sideLinesOf(this.mapId).findLast(
      (other) => other.id < line.id && line.sideLineId && other.sideLineId === line.sideLineId,
    );
    if (before)
      this.trails.set(
        line.id,
        this.ui.m_trails.addChild(makeTrail([spotOf(before.id), spotOf(line.id)])),
      );
  }

  /** The land's own call is heard at the point from which it comes. */
  private showCall(id: number): void {
    const line = VQExploreSideEventTbl.getCfg(id);
    const isActive = this.checkEvtPointState(id) === ExploreEvtStateEm.Active;
    if (line)
      this._evtObjs.get(id)?.m_red.callFor(isActive && crackCalls(line), isActive && isReady(line));
  }

  private addPoint({ x, y }: MapSpot, name: string, picture: string): EvtPoint {
    const point = this.ui.m_points.addChild(EvtPoint.create());
    // The spot is where the foot stands, so the box is moved back by `POINT_FOOT`; `footOf`
    // reverses this.
    point.setXY(x - POINT_FOOT.x, y - POINT_FOOT.y);
    point.m_name.title = name;
    point.m_icon.url = picture;
    return point;
  }

  private refreshTowerInfo(): void {
    this.tower?.refreshInfo();
  }

  private refreshTowerCD(): void {
    this.tower?.refreshTime();
  }

  private refreshBoomEvts(): void {
    // Passing events wait only at the newest land, so on any other land the empty list removes
    // their points and gives back the rocks.
    const events = this.mapId === mgr().getCurMaxMapId() ? passingEvents() : [];
    // Removal goes before adding, so that a rock freed here can serve a new event below. Points of
    // events that go on are kept, with their rocks.
    for (const [guid, { clientStr }] of this._boomEvtObjs)
      if (!events.some((event) => event.guid === guid)) this.removeOneBoomEvt(guid, clientStr);
    this._cdLabDatas = [];
    for (const event of events) {
      const label = (this._boomEvtObjs.get(event.guid)?.point ?? this.addBoomEvt(event))?.m_lab_cd;
      // No rock was free. The event stays without a point and gets another chance at the next
      // refresh.
      if (!label) continue;
      label.text = DateUtil.getHMS_countdown(passingSecondsLeft(event));
      this._cdLabDatas.push([event, label]);
    }
    this.refreshEvtDir();
  }

  private addBoomEvt(event: PassingEvent): EvtPoint | undefined {
    const place = this.spots.take();
    if (!place) return undefined;
    const point = this.addPoint(place.spot, event.row.name, event.icon);
    point.m_state.selectedPage = "active";
    point.m_kind.title = "奇遇";
    point.onClick(this, () => this.onClickBoomObjCB(event.guid));
    this._boomEvtObjs.set(event.guid, { point, clientStr: place.clientStr });
    return point;
  }

  private removeOneBoomEvt(guid: string, clientStr: string): void {
    this._boomEvtObjs.get(guid)?.point.destroy();
    this._boomEvtObjs.delete(guid);
    // Without this the rock would count as taken for as long as the view lives.
    this.spots.release(clientStr);
  }

  private onClickBoomObjCB(guid: string): void {
    // Looked up anew, as the event may have ended since its point was drawn. In that case the tap
    // clears the point away.
    const event = passingEvents().find((one) => one.guid === guid);
    if (!event) return this.refreshBoomEvts();
    if (event.row.type !== SHOP_HINT) this.saveScroll();
    openPassingEvent(event);
  }

  private refreshCDLab(): void {
    this.refreshTowerCD();
    // At zero `passingEvents` no longer lists the event, so a full refresh removes its point and
    // writes the other clocks too. On other seconds only the texts change.
    if (this._cdLabDatas.some(([event]) => passingSecondsLeft(event) === 0))
      return this.refreshBoomEvts();
    for (const [event, label] of this._cdLabDatas)
      label.text = DateUtil.getHMS_countdown(passingSecondsLeft(event));
  }

  /** Once for all that an opening changes, and with the layout of its frame. */
  private refreshEvtDir(): void {
    timer.callLater(this, this.showEvtDir);
  }

  private showEvtDir(): void {
    const passing = [...this._boomEvtObjs.values()].map(({ point }) => point);
    // Closed and finished points get no marker, nor do new ones that are still hidden.
    const open = [...this._evtObjs.values(), ...passing].filter(
      (point) => point.visible && point.m_state.selectedPage === "active",
    );
    const { m_side: entrances } = this.ui;
    this.directions?.show(open, this.tower ? [entrances, this.tower.look] : [entrances]);
  }

  /**
   * Passing events are asked first, by their guid; otherwise the text is read as a side line's id.
   * Undefined if the goal is not on this land or has no point.
   */
  private goalPoint(): EvtPoint | undefined {
    return (
      this._boomEvtObjs.get(this._goEvtGuid)?.point ?? this._evtObjs.get(Number(this._goEvtGuid))
    );
  }

  /** Puts the head where it has last stood in this land, and the view on it. */
  private positionMap(): void {
    const { m_head: head, m_map_scrollPanel: panel } = this.ui;
    // A land in which the head has not yet stopped starts at `landing`.
    const last = mgr().headStops.get(this.mapId);
    const { x, y } = last ? beside(spotOf(last)) : landing;
    head.setXY(x, y);
    if (mgr().isReopenBigWorldMainView) {
      // Taken back at once, so that the stored position serves one return only and a later change
      // of land centres on the head again.
      mgr().isReopenBigWorldMainView = false;
      panel.scrollPane.setPosX(mgr().bigWorldMainViewPanelX);
      panel.scrollPane.setPosY(mgr().bigWorldMainViewPanelY);
    } else this.lookAt({ x, y });
    this.refreshEvtDir();
  }

  /** Into the middle of what is free of the entrances. */
  private lookAt({ x, y }: MapSpot, animated = false): void {
    const { scrollPane, width, height } = this.ui.m_map_scrollPanel;
    // With a panel 700 wide, a `SHORE` of 100 and a point at x 1000, the view starts at 1000 - 300
    // = 700, and the point stands 300 from the left, the middle of the free 600.
    scrollPane.scrollTo(() => ({ x: x - (width - SHORE) / 2, y: y - height / 2 }), animated);
  }

  private saveScroll(): void {
    const { posX, posY } = this.ui.m_map_scrollPanel.scrollPane;
    mgr().bigWorldMainViewPanelX = posX;
    mgr().bigWorldMainViewPanelY = posY;
  }

  /** A later walk takes the place of one that is under way. */
  private walkTo(point: EvtPoint | undefined, arrive: () => void): void {
    // No point to walk to counts as having arrived, so that what waits for the arrival still
    // happens.
    if (!point) return arrive();
    const { m_head: head } = this.ui;
    const goal = beside(footOf(point));
    // Only side lines are found here. A walk to a passing event leaves the last stop as it was,
    // since such an event does not last.
    const [id] = [...this._evtObjs].find(([, one]) => one === point) ?? [];
    // Stored at the start of the walk, so one who leaves halfway finds the head at its goal when
    // he returns.
    if (id) mgr().headStops.set(this.mapId, id);
    tweens.stop(head);
    this.lookAt(footOf(point), true);
    // The pace stays the same at any distance: 700 units take 700 / 1.4 = 500 ms.
    const ms = Math.hypot(goal.x - head.x, goal.y - head.y) / HEAD_SPEED;
    tweenMs.to(head, { ...goal }, ms, { owner: this, onComplete: arrive });
  }

  /** The tap calls off the opening's walk and its goal; what that would have revealed comes now. */
  private onClickPoint(point: EvtPoint, id: number): void {
    // Cleared before the reveal, whose end would otherwise open the window of the old goal.
    this._goEvtGuid = "";
    this.onPlayerHeadGoGoGoEvtsShow();
    this.walkTo(point, () => this.openTips(id));
  }

  private openTips(id: number): void {
    const line = VQExploreSideEventTbl.getCfg(id);
    if (!line) return;
    const state = this.checkEvtPointState(id);
    // Only closed lines stop here; a finished one opens its window just as an active one does.
    if (state === ExploreEvtStateEm.None) return FloatEffect.upItems(openingHint(line));
    const tip = isOffering(line)
      ? UINameConst.VQBigWorldSacrificeTip
      : UINameConst.VQBigWorldNormalTip;
    JumpView.openNamed(tip.uiName, `${id},1,0`);
  }

  private talk(id: number): void {
    // Kept until the dialog closes, for only then does `onOpenClosePanel` report the talk as
    // finished.
    this.talkId = id;
    DialogCtrl.ins.showNow(VQExploreSideEventTbl.getCfg(id)?.exploreSideEventId ?? 0);
  }

  private onOpenClosePanel(opens: boolean, uiName: string): void {
    if (opens) return;
    const {
      VQGetRewardView,
      VQDialogView,
      VQHuoShopMainView,
      VQDailyWantedView,
      VQExploreSideYTView,
    } = UINameConst;
    // The reward has been seen, so the new points that were held back may now appear.
    if (uiName === VQGetRewardView.uiName) this.revealAndTell();
    else if (uiName === VQDialogView.uiName && this.talkId) {
      mgr().finishTalk(this.talkId);
      // Reset so that the next dialog to close does not finish the same talk again.
      this.talkId = 0;
    } else if (uiName === VQHuoShopMainView.uiName || uiName === VQDailyWantedView.uiName)
      this.refresh();
    else if (uiName === VQExploreSideYTView.uiName) this.refreshTowerInfo();
    // Compares the manager's selection with the land drawn here; a difference calls for a full
    // redraw and a new place for the head.
    if (mgr().curSelectMapId !== this.mapId) {
      // A window over the map has chosen another land.
      this.refresh();
      this.positionMap();
    }
  }

  /** A finish has its own order of things; this is for what a title or a new day opens. */
  private onLandChange(): void {
    // Compared with the lands last drawn. Messages that bring neither a land nor a side line cause
    // no redraw.
    const hasNewLand = reachedLands(DC.selfVo).length > this._mapIds.length;
    if (hasNewLand || mgr().newSubLineIds?.length) this.redraw();
  }

  /**
   * A finish runs in steps. An offering that raises an idol shows that idol first and goes on
   * through `cb`; other finishes go on at once. `refreshStep` then either reveals right away, if
   * there is no reward, or draws the land with its new points hidden and shows the reward, whose
   * closing window leads to `revealAndTell`.
   */
  private onBigWorldMapDataChange(): void {
    const line = VQExploreSideEventTbl.getCfg(mgr().newFinishEvtId);
    const idol = line && isOffering(line) ? itemRowOf(line)?.idleSideLv : 0;
    const refreshStep = () => {
      // The idol's window can outlast this view. The finish is then passed to the manager, as
      // there is no map left to draw on.
      if (this.destroyed) return mgr().tellFinish();
      if (!mgr().newFinishReward?.length) return this.revealAndTell();
      this.refresh();
      mgr().refreshRewardDataByLastReward();
    };
    // Set before anything that waits, so that a `redraw` in the meantime does not reveal the new
    // points too early.
    this.isRewardDue = true;
    if (!idol) return refreshStep();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGodIdolSmallView, {
      args: [idol],
      destroyOther: false,
      // The failure path leads to the same step. Otherwise `isRewardDue` would stay set and
      // `redraw` would do nothing from then on.
      completeCallback: (view) => (view.cb = refreshStep),
      openErrorBack: refreshStep,
    });
  }

  private revealAndTell(): void {
    // Must be cleared first, or `redraw` would return without drawing.
    this.isRewardDue = false;
    this.redraw();
    this.showDialog();
  }

  private showDialog(): void {
    const line = VQExploreSideEventTbl.getCfg(mgr().newFinishEvtId);
    // The story waits while a reward is still to be shown, and a line that was itself a dialogue
    // is not followed by another.
    if (
      mgr().newFinishReward?.length ||
      !line ||
      line.exploreSideType === ExploreEventType.Dialogue
    )
      return;
    // Used up before the popup starts, so that one finish is told once.
    mgr().newFinishEvtId = 0;
    if (line.dialog) E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, line.dialog]);
  }

  /** The points of the new side lines that lie on this land, each with the trail to it. */
  private newEvts(): { point: EvtPoint; trail: UIObject | undefined }[] {
    // New lines on another land, or without a point on this one, drop out here.
    return (mgr().newSubLineIds ?? []).flatMap(({ subLineId }) => {
      const point = this._evtObjs.get(subLineId);
      return point ? { point, trail: this.trails.get(subLineId) } : [];
    });
  }

  private setNewEvtDataObjState(): void {
    for (const { point, trail } of this.newEvts()) {
      point.visible = false;
      if (trail) trail.visible = false;
    }
  }

  private showNewEvtEff(): void {
    this.newEvts().forEach(({ point, trail }, started) => {
      // The points start a little apart: the first at once, the second after 0.1 seconds, the
      // third after 0.2.
      point.m_t0.play(undefined, 1, started * REVEAL.stepSeconds);
      point.visible = true;
      if (trail) trail.visible = true;
    });
    // The news is used up; if it stayed, the next `refresh` would hide these points again.
    mgr().newSubLineIds = null;
    this.refreshEvtDir();
  }

  private takeNewEvtsForMove(): void {
    const fresh = this.newEvts();
    // New points with a trail are kept apart from those without, as a trail has to appear before
    // the point to which it leads.
    this._moveShowBranchEvts = fresh.flatMap(({ point, trail }) => (trail ? [[trail, point]] : []));
    this._moveShowSingleEvts = fresh.flatMap(({ point, trail }) => (trail ? [] : point));
    // From here on the two lists alone hold the hidden objects, and `onPlayerHeadGoGoGoEvtsShow`
    // has to show them.
    mgr().newSubLineIds = null;
  }

  private onPlayerHeadGoGoGoEvtsShow(): void {
    // Both lists are emptied as they are read, so a second call finds no steps and goes straight
    // to the end. A point with a trail takes 500 + 1000 ms, one without takes 1000 ms.
    const steps = [
      ...this._moveShowBranchEvts
        .splice(0)
        .flatMap((branch) =>
          branch.map((object, at) => ({ object, ms: at === 0 ? REVEAL.lineMs : REVEAL.eventMs })),
        ),
      ...this._moveShowSingleEvts.splice(0).map((object) => ({ object, ms: REVEAL.eventMs })),
    ];
    // By the clock and not by the tween's end: a redrawn map takes its objects away.
    const next = (): void => {
      const step = steps.shift();
      if (!step) return this.playerHeadGoGoGoCB();
      // A redraw since the start has replaced this object, so it is passed over without losing
      // time.
      if (step.object.destroyed) return next();
      step.object.alpha = 0;
      step.object.visible = true;
      tweenMs.to(step.object, { alpha: 1 }, step.ms, { owner: this });
      timer.once(step.ms, this, () => next());
    };
    next();
  }

  private playerHeadGoGoGoCB(): void {
    this.refreshEvtDir();
    // The window opens only if the caller asked for it. After a tap the goal has been cleared, so
    // nothing opens here in place of the tapped point's own window.
    if (!this._isPop) return;
    // Of many passing events the last find no rock to stand on.
    if (passingEvents().some(({ guid }) => guid === this._goEvtGuid))
      this.onClickBoomObjCB(this._goEvtGuid);
    else if (this.goalPoint()) this.openTips(Number(this._goEvtGuid));
  }
}

const mgr = () => VQBigWorldMapMgr.ins;

const spotOf = (subLineId: number): MapSpot => sideLineSpots.at((subLineId % 100) - 1) ?? landing;

const footOf = ({ x, y }: EvtPoint): MapSpot => ({ x: x + POINT_FOOT.x, y: y + POINT_FOOT.y });

const beside = ({ x, y }: MapSpot): MapSpot => ({ x: x + HEAD_ASIDE.x, y: y + HEAD_ASIDE.y });
