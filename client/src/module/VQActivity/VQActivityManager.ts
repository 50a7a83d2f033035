/*
 * Indexes the player's activities by id and by position, and opens the windows that show them.
 * _init builds the maps from userActivityData.listArr, and onDataChange then applies additions,
 * removals and changes to them. A node joins a hall only if its row has a clientkey and a
 * position, while _idDic holds the others too. openActivity decides between a hall window with
 * tabs and a single page. The controller of an open hall binds itself here, so that removals and
 * rebuilds can reach it. Reddot counts are not stored but worked out from the nodes on each call.
 */
import {
  ActivityDataKind,
  ActivityHallStyle,
  ActivityPosKind,
  PopupType,
  VQActivityPos,
} from "../../../message/enums";
import {
  type Activity1Data,
  type SvrActivity1BaseGS2C,
  UserActivityData,
} from "../../../message/game/ActivityMsg";
import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import type { OptionsByName } from "../../manager/FGUI/UIData";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { single } from "../../single";
import { VQActivity1Tbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import type { IPopupData, IPopupExecutor } from "../popup/PopupExecutor";
import {
  BoardReddotData,
  CellarReddotData,
  DrawReddotData,
  RelicReddotData,
  RoadReddotData,
  TowerReddotData,
} from "../VQActivityDraws/reminders";
import { DiggingReddotData } from "../digging/reminders";
import { MineCartReddotData } from "../VQMiracleMine/reminders";
import { VQExchangeReddotData, VQRareTreasureNewReddotData } from "../VQOffers/reminders";
import {
  DailyOptimizationReddotData,
  VQCanReceiveReddotData,
  VQCompeteGiftReddotData,
  VQFreeGiftReddotData,
  VQMiniGameReddotData,
} from "./calls";
import { ActivityChange } from "./ActivityChange";
import type { VQActivityNet } from "./VQActivityNet";
import { ActivityPush } from "./ActivityPush";
import { CAREER, getActivityPosType, letsIn } from "./rules";
import { VQActivityHall } from "./VQActivityHall";
import type { VQActivityHallCtrl } from "./VQActivityHallCtrl";
import { type ActivityView, VQActivityNode } from "./VQActivityNode";
import { VQActivityPosExtension } from "./VQActivityPosExtension";

export interface ActivityEntrance {
  setEntranceVisible(pos: number, visible: boolean): void;
}

/** A window with the pages of a position. */
export interface HallView extends FUIBase {
  initPages(pos: number, index?: number): void;
  refreshTabReddot(): void;
}

/** The old party's leftovers give way to the party itself. */
const [PARTY, PARTY_LEFTOVERS] = [261, 263];
/**
 * With this trigger a row passes isWanted only if a listed activity names its id in the numArr of
 * its first child.
 */
const DEPENDENT = "Battle_Pass_Party";
/**
 * These are config ids; onFirstEntry turns them into the ids of running activities before it asks
 * the server.
 */
const OFFERS_AT_FIRST_ENTRY = [120, 121];

type CountRule = { getReddotCount(node: VQActivityNode): number };

/** By page, beside what can be claimed. */
const REDDOT_RULES: Record<string, CountRule | undefined> = {
  DiggingView: DiggingReddotData,
  VQActivityBaoXiangView: CellarReddotData,
  VQActivityBaoZangView: RoadReddotData,
  VQActivityDailyOptimizationView2: DailyOptimizationReddotData,
  VQActivityDuiHuan2View: VQExchangeReddotData,
  VQActivityDuiHuanView: VQExchangeReddotData,
  VQActivityHuanLeShiKe2View: BoardReddotData,
  VQActivityHuanLeShiKeView: BoardReddotData,
  VQActivityLotteryPage: TowerReddotData,
  VQActivityMiniGame3View: VQMiniGameReddotData,
  VQActivityMiniGameSokobanView: VQMiniGameReddotData,
  VQActivityZhuanPanView: DrawReddotData,
  VQCompeteTaskView: VQCompeteGiftReddotData,
  VQMiracleMineView: MineCartReddotData,
  VQRareTreasureLevelView: VQRareTreasureNewReddotData,
  VQYiJiDuoBaoView: RelicReddotData,
};

/** The player's activities by their entrances, and the way into their pages. */
export class VQActivityManager implements IPopupExecutor {
  static get ins(): VQActivityManager {
    return single(VQActivityManager);
  }

  /** The activities of the player, as the server has last told them. */
  userActivityData = new UserActivityData();
  readonly startsTogether = true;
  /** Those of the whole server. */
  readonly svrActivityArr: SvrActivity1BaseGS2C[] = [];

  /** Unset until the server's time is known. */
  private _hallDic: Map<number, VQActivityHall> | undefined;
  /**
   * By position. The controllers enter and remove themselves; _init empties the map, so they have
   * to bind again after it.
   */
  private _hallCtrlDic = new Map<number, VQActivityHallCtrl>();
  /**
   * By activity id, not by cfgId. Nodes without a page are here as well, though no hall lists
   * them.
   */
  private _idDic = new Map<number, VQActivityNode>();
  /**
   * One entrance for each position: a later registration replaces the earlier one.
   */
  private _entranceDic = new Map<number, ActivityEntrance>();
  private readonly push = new ActivityPush();
  /** By the names of the small windows over the pages: the activity of each. */
  private readonly windows = new Map<string, number>();

  constructor() {
    // The first time update builds the maps and later ones do not. Another rebuild comes through
    // ACTIVITY_DATA_CHANGE with the kind Init.
    E.ins
      .once(EventName.SERVER_TIME_UPDATE, this, this._init)
      .on(EventName.ON_EVERY_DAY, this, this.onEveryDay)
      .on(EventName.ENTER_NEW_DAY, this.push, this.push.startDay)
      .on(EventName.ACTIVITY_DATA_CHANGE, this, this.onDataChange)
      .on(EventName.UI_DESTROYED, this, this.onViewDestroyed)
      .on(EventName.VQ_OPEN_ACTIVITY_HALL_PAGE, this, this.onPageAsked)
      .on(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.onFirstEntry);
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [PopupType.ActivityPush, this]);
  }

  /** Of the popup. */
  get uiName(): string | undefined {
    return this.push.uiName;
  }

  /** The run of an activity, or several of them. */
  executePopup(type: PopupType, runs: IPopupData): void {
    // A single run becomes a list: 7 gives [7], while [7, 8] stays as it is.
    if (type === PopupType.ActivityPush) this.push.show([runs].flat() as number[]);
  }

  /** After all that he has done himself has been told. */
  getPriority(): number {
    return PopupType.VQPlayerLevelGift;
  }

  owes(run: IPopupData): readonly [number, number] | undefined {
    // A list made by join is not a number and gives undefined.
    return typeof run === "number" ? [run, run] : undefined;
  }

  isPointless(run: unknown): boolean {
    return this.push.isOver(Number(run));
  }

  join(runs: readonly unknown[]): IPopupData {
    return runs;
  }

  pushActivity(): void {
    this.push.start();
  }

  getHall(pos: number): VQActivityHall | undefined {
    // Before _init has run there is no map, so each position looks empty and closed rather than
    // failing.
    return this._hallDic?.get(pos);
  }

  getHallView(pos: number): HallView | undefined {
    return this._hallCtrlDic.get(pos)?.hallView;
  }

  closeHallView(pos: number): void {
    this.getHallView(pos)?.close();
  }

  bindHallCtrl(pos: number, ctrl: VQActivityHallCtrl): void {
    this._hallCtrlDic.set(pos, ctrl);
  }

  unbindHallCtrl(pos: number, ctrl: VQActivityHallCtrl): void {
    // A controller can remove itself but not a successor: if another one has been bound here
    // meanwhile, its entry stays.
    if (this._hallCtrlDic.get(pos) === ctrl) this._hallCtrlDic.delete(pos);
  }

  getNodeById(id: number): VQActivityNode | undefined {
    return this._idDic.get(id);
  }

  getNodeByCfgId(cfgId: number): VQActivityNode | undefined {
    // Several runs may share a cfgId; the one that stands first in the map is taken.
    return [...this._idDic.values()].find((node) => node.cfgId === cfgId);
  }

  /** With `groupLimit` only the first of each group, which share a page. */
  getNodeArrByPos(pos: number, groupLimit = false): VQActivityNode[] {
    // Without groupLimit this is the hall's own array, so a caller that changed it would change
    // the hall.
    const nodes = this.getHall(pos)?.nodeArr ?? [];
    if (!groupLimit) return nodes;
    const groups = new Set<number>();
    return nodes.filter(({ config: { group } }) => {
      // Nodes without a group all pass: the groups 0, 5, 5, 0 leave the first, second and fourth
      // node.
      if (!group) return true;
      const isFirst = !groups.has(group);
      groups.add(group);
      return isFirst;
    });
  }

  isOpenByActivityPos(pos: number): boolean {
    return this.isOpenAt(pos, ServerTime.serverTime);
  }

  getEntranceVisible(pos: number): boolean {
    return this.isOpenByActivityPos(pos);
  }

  checkOpenById(id: number): boolean {
    // An id that is not held counts as closed.
    return this.getNodeById(id)?.isOpenAt(ServerTime.serverTime) ?? false;
  }

  checkOpenByCfgId(cfgId: number): boolean {
    return this.getNodeByCfgId(cfgId)?.isOpenAt(ServerTime.serverTime) ?? false;
  }

  /** 0 for a position without an end. */
  getET(pos: number): number {
    return this.lastOf(pos, ({ rT }) => rT);
  }

  /** Up to when anything counts there: the last days of a ranking only show its places. */
  getCountEnd(pos: number): number {
    return this.lastOf(pos, ({ eT }) => eT);
  }

  /** `stack` holds the positions that are being counted: a loop among them counts nothing. */
  _getActivityCountInternal(pos: number, stack: Set<number>): number {
    if (stack.has(pos)) return 0;
    const kind = getActivityPosType(pos);
    // These two kinds count the nodes of their own hall. A Multi position has its children summed
    // instead, and any other kind counts 0.
    if (kind === ActivityPosKind.Hall || kind === ActivityPosKind.OnlyOne)
      return this.getHall(pos)?.activityCount ?? 0;
    const row = kind === ActivityPosKind.Multi ? VQActivityPosExtension.getCfg(pos) : undefined;
    if (!row) return 0;
    stack.add(pos);
    const counts = row.posArr.map((child) => this._getActivityCountInternal(child, stack));
    // Taken out again, so that just a position inside itself counts 0. If 1 gathers 2 and 3, and
    // both gather 4, the activities of 4 count twice.
    stack.delete(pos);
    return counts.reduce((sum, count) => sum + count, 0);
  }

  getActivityReddotCount(node: VQActivityNode): number {
    // Without letsIn's consent there is no dot, whatever could be claimed. The callback gives it
    // the allCount of another activity by cfgId, or undefined if the player does not have that
    // one.
    if (!letsIn(node.config, (row) => this.getNodeByCfgId(row)?.activityData.allCount)) return 0;
    const own = REDDOT_RULES[node.config.clientkey]?.getReddotCount(node) ?? 0;
    const shared = [VQCanReceiveReddotData, VQFreeGiftReddotData];
    // The largest count wins, they are not added: 2 from the page's own rule with 3 and 1 from the
    // shared ones gives 3.
    return Math.max(own, ...shared.map((rule) => rule.getReddotCount(node)));
  }

  /** Of everything behind an entrance. */
  getPosReddotCount(pos: number, stack = new Set<number>()): number {
    if (stack.has(pos)) return 0;
    // Unlike in the count of activities, a position stays in the set, so one that is reached by
    // two ways adds its dots once. posArr2 counts here too, though not there.
    stack.add(pos);
    const { posArr = [], posArr2 = [] } = VQActivityPosExtension.getCfg(pos) ?? {};
    const own = this.getNodeArrByPos(pos).map((node) => this.getActivityReddotCount(node));
    const gathered = [...posArr, ...posArr2].map((child) => this.getPosReddotCount(child, stack));
    return [...own, ...gathered].reduce((sum, count) => sum + count, 0);
  }

  /** Opens what an entrance shows: a hall with its tabs, or the one page that it has. */
  openActivity(
    pos: number,
    _hallType: ActivityHallStyle = ActivityHallStyle.General,
    callback?: ((view: FUIBase) => void) | null,
    customUIInfo?: UIInfo | null,
    index = 0,
  ): void {
    // Activities of one group share a tab: two nodes of the same group make one tab and open as a
    // page, while a third outside it makes two tabs and a hall.
    const hasTabs = this.getNodeArrByPos(pos, true).length > 1;
    if (getActivityPosType(pos) === ActivityPosKind.Hall || hasTabs) {
      if (this.getHall(pos))
        this._openHallView(pos, customUIInfo ?? hallViewOf(pos), index, callback);
      return;
    }
    // If nothing is open at this moment no window comes up, and the callback is not called.
    const node = this.getNodeArrByPos(pos).find((one) => one.isOpenAt(ServerTime.serverTime));
    if (node) this.openPage(node, callback);
  }

  /** The open activity with this page. */
  getNodeByPage(clientkey: string): VQActivityNode | undefined {
    const now = ServerTime.serverTime;
    return [...this._idDic.values()].find(
      (node) => node.config.clientkey === clientkey && node.isOpenAt(now),
    );
  }

  /** Opens the entrance of an activity at its page. False for a view that is no activity's. */
  openNamed(clientkey: string): boolean {
    // False tells the caller that the name is no activity's page. A known page that is closed
    // gives true, because the message has already answered the player.
    if (!VQActivity1Tbl.getAllCfg().some((row) => row.clientkey === clientkey)) return false;
    const node = this.getNodeByPage(clientkey);
    if (!node) {
      FloatEffect.upItems("活动未开启");
      return true;
    }
    const tabs = this.getNodeArrByPos(node.pos, true).filter((one) =>
      one.isOpenAt(ServerTime.serverTime),
    );
    // A page that is not among the open tabs gives -1, which becomes the first tab.
    const index = Math.max(
      0,
      tabs.findIndex(({ config }) => config.clientkey === clientkey),
    );
    const hall = this._hallCtrlDic.get(node.pos);
    // An open hall is turned here, because _openHallView skips initPages for a window that already
    // shows the position and the index passed below would be lost on it.
    if (hall) hall.pageController.selectedIndex = index;
    this.openActivity(node.pos, ActivityHallStyle.General, null, null, index);
    return true;
  }

  /** An activity's page as a window of its own. */
  openPage(node: VQActivityNode, callback?: ((view: FUIBase) => void) | null): void {
    // The view is bound before it is refreshed, and the caller's callback comes last, when the
    // page has its activity.
    const opened = (view: FUIBase & ActivityView) => {
      node.bindPage(view);
      view.refresh?.(node);
      callback?.(view);
    };
    const uiInfo = pageOf(node);
    FGUIManager.ins.bringForward(uiInfo.uiName);
    FGUIManager.ins.createOrOpenPanel2(uiInfo, {
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
      completeCallback: opened,
    });
  }

  /** A small window over an activity's page ends with the activity. */
  openOver<V extends FUIBase>(
    { id }: VQActivityNode,
    uiInfo: UIInfo<V>,
    ...options: OptionsByName<NoInfer<V>>
  ): void {
    // Kept by window name: if the same window opens for another activity, the newer id replaces
    // the older and decides when it closes.
    this.windows.set(uiInfo.uiName, id);
    FGUIManager.ins.createOrOpenPanel2(uiInfo, ...options);
  }

  private closeLeftOver(): void {
    // An entry may be deleted while its Map is iterated; the remaining ones are still visited.
    // After _init this also catches windows whose activity is not in the new maps.
    for (const [uiName, id] of this.windows) {
      if (this.getNodeById(id)) continue;
      this.windows.delete(uiName);
      FGUIManager.ins.closePanel(uiName);
    }
  }

  /** One window serves many positions: it keeps its pages only while it shows the same one. */
  _openHallView(
    pos: number,
    uiInfo: UIInfo,
    index = 0,
    callback?: ((view: FUIBase) => void) | null,
  ): void {
    FGUIManager.ins.bringForward(uiInfo.uiName);
    FGUIManager.ins.createOrOpenPanel2(uiInfo, {
      destroyOther: false,
      showAni: uiInfo.openAniType ?? 0,
      completeCallback: (view: FUIBase) => {
        const hall = view as HallView;
        // A window last used for another position is not the one bound under pos, so it gets new
        // pages; one already bound there keeps its pages and its selected tab.
        if (this.getHallView(pos) !== hall) hall.initPages(pos, index);
        callback?.(view);
      },
    });
  }

  /** An entrance is told when it is to be seen. The next `Init` forgets it. */
  registerEntrance(pos: number, entrance: ActivityEntrance): void {
    this._entranceDic.set(pos, entrance);
  }

  unregisterEntrance(pos: number, entrance: ActivityEntrance): void {
    // The same rule as for controllers: an entrance that has been replaced cannot sign off its
    // successor.
    if (this._entranceDic.get(pos) === entrance) this._entranceDic.delete(pos);
  }

  _refreshEntranceVisible(serverTime: number, pos: number): void {
    this._setEntranceVisible(pos, this.isOpenAt(pos, serverTime));
  }

  private lastOf(pos: number, timeOf: (data: Activity1Data) => number): number {
    const gathered = VQActivityPosExtension.getTimeByPos(pos);
    // A time from the extension goes before those of the position's own nodes.
    if (gathered > 0) return gathered;
    const nodes = this.getNodeArrByPos(pos);
    const isEndless = ({ config }: VQActivityNode) =>
      config.openType === CAREER && !config.duration;
    const times = nodes.map(({ activityData }) => timeOf(activityData));
    // Ends of 100 and 250 give 250. A single career activity without a duration makes the whole
    // position endless, so 0, and a position without nodes gives 0 as well.
    return nodes.some(isEndless) ? 0 : Math.max(0, ...times);
  }

  private _setEntranceVisible(pos: number, visible: boolean): void {
    this._entranceDic.get(pos)?.setEntranceVisible(pos, visible);
  }

  private isOpenAt(pos: number, time: number): boolean {
    return this.getNodeArrByPos(pos).some((node) => node.isOpenAt(time));
  }

  private _init(): void {
    // The field and the local name are the same map: hallFor fills it through the field, and the
    // loop below reads it by the local name.
    const halls = (this._hallDic = new Map<number, VQActivityHall>());
    // The open controllers and the known nodes are picked up before the maps are replaced, since
    // both are needed again further down.
    const open = [...this._hallCtrlDic.values()];
    const known = this._idDic;
    this._hallCtrlDic = new Map();
    this._idDic = new Map();
    this._entranceDic = new Map();
    VQActivityPosExtension.init();
    const { listArr } = this.userActivityData;
    for (const activity of listArr) {
      const row = VQActivity1Tbl.getCfg(activity.cfgId);
      if (!row || !isWanted(activity, row, listArr)) continue;
      const pos = row.pos ?? VQActivityPos.None;
      // Only a row with a page creates a hall here, so a position with nothing but pageless
      // activities stays without one.
      if (row.clientkey) this.hallFor(pos);
      this._addNode(halls.get(pos), activity, row, known.get(activity.id));
    }
    // Sorted once all nodes are in, and before the open windows below build their tabs anew.
    for (const hall of halls.values()) hall.sort();
    // After a reconnection an open hall has the activities of now.
    for (const hall of open)
      if (this.isOpenByActivityPos(hall.pos)) hall.hallView.initPages(hall.pos, hall.selectIndex);
      else hall.close();
  }

  private hallFor(pos: number): VQActivityHall | undefined {
    if (pos <= VQActivityPos.None) return undefined;
    // An existing hall is reused, so its nodes stay when another activity arrives at the position.
    const hall = this.getHall(pos) ?? new VQActivityHall(pos, getActivityPosType(pos));
    this._hallDic?.set(pos, hall);
    return hall;
  }

  /** A known one takes the new record: pages and windows that stand open hold on to it. */
  private _addNode(
    hall: VQActivityHall | undefined,
    activityData: Activity1Data,
    config: VQActivity1Tbl,
    known = this.getNodeById(activityData.id),
  ): void {
    const place = config.clientkey ? hall : undefined;
    const node = known ?? new VQActivityNode(activityData, config);
    // In a rebuild a known node still points to its old hall object, so it differs and joins the
    // new one. If the same id is added again later, the hall is the same and the node is not
    // listed twice. The comparison therefore has to come before the assignment.
    if (node.hall !== place) place?.addNode(node);
    Object.assign(node, { hall: place, activityData, config });
    this._idDic.set(node.id, node);
    // Told for each node, also during a rebuild, when the halls are not yet sorted.
    E.ins.event(EventName.ADD_ACTIVITY, node);
  }

  private _addActivity(id: number): void {
    const activity = this.userActivityData.listArr.find((one) => one.id === id);
    const row = activity && VQActivity1Tbl.getCfg(activity.cfgId);
    // Before _init there is nothing to add to; the activity waits in listArr, which _init reads as
    // a whole.
    if (!this._hallDic || !activity || !row) return;
    const pos = row.pos ?? VQActivityPos.None;
    this._addNode(this.hallFor(pos), activity, row);
    if (pos > VQActivityPos.None) this._setEntranceVisible(pos, true);
  }

  private _removeActivity(id: number): void {
    const node = this.getNodeById(id);
    if (!node) return;
    const { hall, pos } = node;
    // Gone from here first: closeLeftOver later closes the small windows whose id it no longer
    // finds.
    this._idDic.delete(id);
    hall?.removeNode(node);
    // The hall's list is already without the node when the open window is told to refresh its
    // tabs.
    this._hallCtrlDic.get(pos)?.removeNode(node);
    const leftovers = this.userActivityData.listArr.find((one) => one.cfgId === PARTY_LEFTOVERS);
    // isWanted held the leftovers back while the party was listed. They are added before the hall
    // is counted, so if they belong to the same position its count is 1 and the entrance stays
    // visible.
    if (node.cfgId === PARTY && leftovers) this._addActivity(leftovers.id);
    // An activity without a page has no hall, and its end leaves the entrance as it was.
    if (!hall || hall.activityCount > 0) return;
    this._setEntranceVisible(pos, false);
    this._hallDic?.delete(pos);
  }

  private onDataChange(kind?: ActivityChange, ids: number | number[] = []): void {
    // A rebuild reads the whole list, so the ids are not looked at.
    if (kind === ActivityChange.Init) this._init();
    else this.changeEach(kind, ids);
    this.closeLeftOver();
  }

  private changeEach(kind: ActivityChange | undefined, ids: number | number[]): void {
    // Takes one id or a list of them. Without a kind no branch matches and nothing changes.
    for (const id of [ids].flat()) {
      if (kind === ActivityChange.DataChanged) this.getNodeById(id)?.refreshPage();
      else if (kind === ActivityChange.Add) this._addActivity(id);
      else if (kind === ActivityChange.Remove) this._removeActivity(id);
    }
  }

  private onViewDestroyed(): void {
    // The handler is not told here which view has gone, so all nodes are asked to look at their
    // own.
    for (const node of this._idDic.values()) node.dropClosedPage();
  }

  /** An open page turns to the new day by itself. */
  private onEveryDay(): void {
    // Covers the positions with a registered entrance; the others have nothing to show or hide.
    for (const pos of this._entranceDic.keys())
      this._refreshEntranceVisible(ServerTime.serverTime, pos);
    for (const node of this._idDic.values()) node.refreshPage();
  }

  private onPageAsked(
    pos: number,
    index = 0,
    hallType = ActivityHallStyle.General,
    customUIInfo?: string,
  ): void {
    const kind = getActivityPosType(pos);
    // These kinds open without the index, the hall type and the custom view, which matter to a
    // hall alone.
    if (kind === ActivityPosKind.OnlyOne || kind === ActivityPosKind.Multi)
      return this.openActivity(pos);
    if (kind !== ActivityPosKind.Hall) return;
    const open = this._hallCtrlDic.get(pos);
    // A hall that stands open merely turns to the page; the custom view counts only when a window
    // has to be opened.
    if (open) open.pageController.selectedIndex = index;
    else
      this.openActivity(
        pos,
        hallType,
        null,
        customUIInfo ? UINameConst.getUIInfoByKey(customUIInfo) : null,
        index,
      );
  }

  private onFirstEntry(): void {
    this.pushActivity();
    for (const cfgId of OFFERS_AT_FIRST_ENTRY) {
      const node = this.getNodeByCfgId(cfgId);
      // Reached through game, with only its type imported, because VQActivityNet itself imports
      // this manager. The entry is unset until that module has run, hence the optional access.
      if (node) game.VQActivityNet?.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, node.id);
    }
  }
}

/** Some positions have a hall of their own. */
function hallViewOf(pos: number): UIInfo {
  if (pos === VQActivityPos.Compete) return UINameConst.VQCompeteHallView;
  if (pos === VQActivityPos.ExplorationPass) return UINameConst.VQExplorationBattlePassHallView;
  return pos === VQActivityPos.YiJi ? UINameConst.VQYiJiHallView : UINameConst.VQActivityHallView2;
}

/** The page that an activity's row names; the test of the jumps holds each row to a built view. */
export const pageOf = ({ config }: VQActivityNode): UIInfo =>
  UINameConst.getUIInfoByKey(config.clientkey)!;

function isWanted(
  { id, cfgId }: Activity1Data,
  row: VQActivity1Tbl,
  all: Activity1Data[],
): boolean {
  // The leftovers are wanted just as long as the party is not in the list.
  if (cfgId === PARTY_LEFTOVERS) return !all.some((one) => one.cfgId === PARTY);
  if (row.trigger !== DEPENDENT) return true;
  // An activity without children gives undefined here and so does not vouch for the id.
  if (all.some(({ children }) => children.at(0)?.numArr.includes(id))) return true;
  console.warn("---- 【活动】 cfgId: ", row.id, " 因为找不到主动活动而没有被添加 ----");
  return false;
}

declare module "../../game" {
  interface Game {
    VQActivityManager: typeof VQActivityManager;
    VQActivityNet: typeof VQActivityNet;
  }
}
game.VQActivityManager = VQActivityManager;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.ADD_ACTIVITY]: [node: VQActivityNode];
    [EventName.VQ_OPEN_ACTIVITY_HALL_PAGE]: [
      pos: number,
      index?: number,
      hallType?: ActivityHallStyle,
      customUIInfo?: string,
    ];
  }
}
