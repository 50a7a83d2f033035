import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type GuildMapCounters,
  type Plain,
} from "../../../../message/commands";
import {
  type FakeSLGFixedGridCFGIdEm,
  FakeSLGGridTypeEm,
  FakeSLGMsgHandleTypeEm,
  MainBottomBtnEm,
} from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import type { cUnionMember } from "../../../../message/vq/unionData";
import type {
  slgMassInfo,
  unionCampsiteData,
  unionSLGEvent,
  unionSLGUser,
  unionWonderData,
} from "../../../../message/vq/unionWorld";
import { game } from "../../../game";
import { ask } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, tellReason, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQGuildWorldExploreTbl, VQGuildWorldresTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { WorldObjectMgr } from "../../fakeWorld/worldObject/WorldObjectMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VqMouldGuildMgr } from "../../VQNoviceGuide/VqMouldGuildMgr";
import { whyNoMore } from "../rules/armies";
import {
  areaFrom,
  distanceBetween,
  fixedObjects,
  GRID_HEIGHT,
  gridDataOf,
  GuildMap,
  type MapGridData,
} from "../rules/grid";
import { CAMP_RANGE, rangeOf } from "../rules/targets";
import type { GuildWorldPart, MapInfo, MapTarget } from "./GuildWorldPart";

export type Camp = Plain<unionCampsiteData>;
export type MapEvent = Plain<unionSLGEvent>;
export type Army = Plain<unionSLGUser>;
export type Rally = Plain<slgMassInfo>;

/** What stands on a cell. `key` is the guid of an event, a user name, or the id of a fixed object. */
export interface SLGGridData {
  point: number;
  type: FakeSLGGridTypeEm;
  key: string;
}

type ByGuild<T> = Record<string, Record<string, T> | undefined>;

const { None, Camp: CampCell, Event, Radar, Block } = FakeSLGGridTypeEm;
const { Change, Remove } = FakeSLGMsgHandleTypeEm;

/**
 * What stands and marches on the guild maps: the player's own, and those that he looks at. The parts
 * beside it act on it, and the modes keep their own state: see README.md.
 */
export class VQGuildSLGDataMgr {
  static get ins(): VQGuildSLGDataMgr {
    return single(VQGuildSLGDataMgr);
  }

  /** Set while the player founds a guild or asks to join one: its map must not be asked for yet. */
  isNewJoin = false;
  /** The guild whose map is shown. */
  _curGuildId = "";
  /** Each by the guild's id; the inner keys are user names, and guids of targets and events. */
  _unionCampsiteDataMap: ByGuild<Camp> = {};
  _unionSLGUserMap: ByGuild<Record<string, Army>> = {};
  _unionSLGEventMap: ByGuild<MapEvent> = {};
  _unionUserDataMap: Record<string, Plain<cUnionMember>[] | undefined> = {};

  /** Only the player sees these. */
  _radarEventMap: Record<string, MapEvent> = {};
  /** The rallies of the guild, by their guids. */
  slgMassInfoMap: Record<string, Rally | undefined> | undefined = undefined;
  /** By `eUnionWonderType`. */
  wonderData: Record<string, Plain<unionWonderData>> = {};
  /** What stands on the shown map. A cell that nothing has ever stood on is not in it. */
  allGridDatas: Record<number, SLGGridData> = {};

  _carryLastTime = 0;
  _carryExp = 0;
  _ewaijiangliCount = 0;
  _ewaijiangliLastTime = 0;

  readonly gridH = GRID_HEIGHT;
  readonly halfH = GRID_HEIGHT / 2;

  private _isSendGetInfo = false;
  /** Every cell of a larger object leads to the list of all its cells. */
  private areas = new Map<number, number[]>();
  private readonly parts: GuildWorldPart[] = [];

  constructor() {
    GSMIns.onGranted(eCmdType.unionSLGInfo, this, this.onMapInfo)
      .onGranted(eCmdType.unionSLGCamp, this, this.onCamp)
      .onGranted(eCmdType.unionUserData, this, this.onMembership);
    E.ins.on(EventName.ON_EVERY_DAY, this, this.onKuatian);
    GSMIns.on("close", this, () => (this._isSendGetInfo = false));
  }

  /** Enters a part or a mode. They are asked in the order in which they have come. */
  join(part: GuildWorldPart): void {
    this.parts.push(part);
    // By the bus, from which those that come later than the map hear what they have missed.
    E.ins
      .on(EventName.VQ_SLG_INFO_ASKED, part, () => part.request?.())
      .on(EventName.VQ_SLG_INFO_COME, part, (info) => part.take?.(info));
  }

  // The guild shown.

  get curGuildId(): string {
    return this._curGuildId;
  }

  /** Empty outside a guild. */
  getSelfGuildId(): string {
    return VQGuildMgr.ins.selfGuildInfo?.fId ?? "";
  }

  checkCurGuildIsSelfGuild(): boolean {
    return this._curGuildId === this.getSelfGuildId();
  }

  /** The row of `VQGuildWorldMap` that is shown. */
  get mapId(): GuildMap {
    return this.checkCurGuildIsSelfGuild() ? GuildMap.Own : GuildMap.Neighbour;
  }

  get isHasGuildData(): boolean {
    return this._unionCampsiteDataMap[this.getSelfGuildId()] !== undefined;
  }

  /** Shows the map of a guild whose state is held. */
  changeGuildById(id: string): void {
    if (id === this._curGuildId) return;
    this._curGuildId = id;
    this.initAllGridDatas();
    game.JumpView?.clearTheView();
    if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)) {
      game.VQGuildMapObjInfo?.ins.reopen();
      game.FakeTricksMgr?.ins.enterGuildTinyWorld();
      return;
    }
    game.FakeWorldMgr?.ins.pause();
    WorldObjectMgr.ins.clear();
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Guild);
  }

  /** A visit ends with the map's page: whoever opens it later comes to his own guild. */
  endVisit(): void {
    if (!this._curGuildId || this.checkCurGuildIsSelfGuild()) return;
    this._curGuildId = this.getSelfGuildId();
    this.initAllGridDatas();
  }

  // Requests.

  /** Asks for the map, once until `clear` or a cut line, and for what the modes hold. */
  sendSlgInfo(force = false): void {
    if (force) this._isSendGetInfo = false;
    this.sendSLGInfoRequire();
    E.ins.event(EventName.VQ_SLG_INFO_ASKED);
  }

  /** `VQ_SLG_GET_SLGINFO_SUCCESS` tells of the answer. */
  sendSLGInfoRequire(): void {
    if (this.isNewJoin || this._isSendGetInfo || !VQGuildMgr.ins.inGuild) return;
    const onFailed = () => (this._isSendGetInfo = false);
    const options = { quiet: true, parallel: true, onFailed };
    this._isSendGetInfo = ask(this, eCmdType.unionSLGInfo, options);
  }

  /** What the player has not seen of the modes, when he comes into the guild's world. */
  openPreview(): void {
    if (!ServerTime.isInited) return;
    const isShown = FGUIManager.ins.getPanel(UINameConst.VQGuildWorldView.uiName);
    if (isShown && VqMouldGuildMgr.ins.isGuide) return;
    for (const part of this.parts) part.openPreview?.();
  }

  /** What was held of a guild that the player has left. */
  clear(): void {
    this._isSendGetInfo = this.isNewJoin = false;
    this._unionSLGUserMap = {};
    this._unionCampsiteDataMap = {};
    this._unionSLGEventMap = {};
    this._unionUserDataMap = {};
    this._radarEventMap = {};
    this.slgMassInfoMap = undefined;
    this.wonderData = {};
    this._curGuildId = "";
    this.initAllGridDatas();
    Object.assign(DC.mirageData, { boxs: {}, signUser: {} });
    Object.assign(DC, {
      mirageRewardList: [],
      mirageRewardListExtra: [],
      unionMineTeamUserList: [],
    });
    for (const part of this.parts) part.clear?.();
  }

  // Camps, members and armies of the shown guild.

  get selfCampData(): Camp | null {
    return this._unionCampsiteDataMap[this.getSelfGuildId()]?.[DC.selfVo.username] ?? null;
  }

  getUnionCampsiteData(userName: string): Camp | null {
    return this._unionCampsiteDataMap[this._curGuildId]?.[userName] ?? null;
  }

  getCurGuildUnionUserDatas(): Plain<cUnionMember>[] {
    const own = this.checkCurGuildIsSelfGuild() && VQGuildMgr.ins.guildAllMemberInfo;
    return own || (this._unionUserDataMap[this._curGuildId] ?? []);
  }

  getGuildUnionUserData(userName: string): Plain<cUnionMember> | null {
    return this.getCurGuildUnionUserDatas().find((one) => one.username === userName) ?? null;
  }

  getUnionSLGUserData(userName: string, tagGuid: string): Army | undefined {
    return this._unionSLGUserMap[this._curGuildId]?.[userName]?.[tagGuid];
  }

  getUnionSLGUserDataList(userName = DC.selfVo.username): Army[] {
    return Object.values(this._unionSLGUserMap[this._curGuildId]?.[userName] ?? {});
  }

  checkHasSLGUserData(userName: string): boolean {
    return this.getUnionSLGUserDataList(userName).length > 0;
  }

  /** The player's own army on that target, whatever map is shown. */
  getSelfUnionSLGUserData(guid: string): Army | undefined {
    return this.armyOfMember(DC.selfVo.username, guid);
  }

  get ownArmies(): Army[] {
    const { username } = DC.selfVo;
    return Object.values(this._unionSLGUserMap[this.getSelfGuildId()]?.[username] ?? {});
  }

  /** The same of another member: rallies are the own guild's also while he visits another. */
  armyOfMember(username: string, guid: string): Army | undefined {
    return this._unionSLGUserMap[this.getSelfGuildId()]?.[username]?.[guid];
  }

  /** Stores an army of the own guild, or takes it off the map. */
  setArmy(army: Army, isRemoved = false): void {
    const byUser = (this._unionSLGUserMap[this.getSelfGuildId()] ??= {});
    const armies = (byUser[army.username] ??= {});
    if (isRemoved) delete armies[army.tagGuid];
    else armies[army.tagGuid] = army;
  }

  // Events.

  get events(): MapEvent[] {
    return Object.values(this._unionSLGEventMap[this._curGuildId] ?? {});
  }

  getUnionSLGEventData(guid: string): MapEvent | undefined {
    return this._unionSLGEventMap[this._curGuildId]?.[guid];
  }

  getUnionSLGRadarData(guid: string): MapEvent | undefined {
    return this._radarEventMap[guid];
  }

  /** Whether what the player's armies march to is still there, whatever map is shown. */
  isThere(guid: string): boolean {
    const ofGuild = this._unionSLGEventMap[this.getSelfGuildId()]?.[guid];
    return (ofGuild ?? this._radarEventMap[guid]) !== undefined;
  }

  /** Stores an event of the own guild or of the player's radar, or takes it off the map. */
  setEvent(event: MapEvent, { isRemoved = false, isRadar = false } = {}): void {
    const held = isRadar
      ? this._radarEventMap
      : (this._unionSLGEventMap[this.getSelfGuildId()] ??= {});
    // The server's news know nothing of his own pause between two shares.
    event.isShare ||= held[event.guid]?.isShare ?? 0;
    if (isRemoved) delete held[event.guid];
    else held[event.guid] = event;
    if (!this.checkCurGuildIsSelfGuild()) return;
    if (isRemoved) this.freeArea(event.point, event.guid);
    else this.placeEvent(event, isRadar);
    E.ins.event(EventName.VQ_SLG_EVT_STATE_CHANGE, [isRemoved ? Remove : Change, event]);
  }

  /** The row of a radar event, and of every event that is no monster of the guild. */
  getGuildWorldExploreCFG(cfgId: number): VQGuildWorldExploreTbl | undefined {
    return VQGuildWorldExploreTbl.getCfg(cfgId);
  }

  // Cells.

  /** Lays out the shown map anew: what stands for good, then camps, events and radar events. */
  initAllGridDatas(): void {
    this.allGridDatas = {};
    this.areas = new Map();
    if (!this._curGuildId) return;
    for (const { id, type, range, position } of fixedObjects())
      if (type >= Block)
        for (const point of position)
          this.setGridData(type as FakeSLGGridTypeEm, point, String(id), range);
    const camps = this._unionCampsiteDataMap[this._curGuildId] ?? {};
    for (const camp of Object.values(camps)) this.placeCamp(camp);
    for (const event of this.events) this.placeEvent(event, false);
    if (!this.checkCurGuildIsSelfGuild()) return;
    for (const event of Object.values(this._radarEventMap)) this.placeEvent(event, true);
  }

  /** Puts an object on a square of cells. `None` frees the cells of whatever stands at the point. */
  setGridData(type: FakeSLGGridTypeEm, point: number, key: string, range = 1): void {
    const area = type === None ? this.getAreaByPoint(point) : areaFrom(point, range);
    for (const cell of area ?? []) {
      this.allGridDatas[cell] = { point: cell, type, key };
      if (type === None || range === 1) this.areas.delete(cell);
      else this.areas.set(cell, area!);
    }
  }

  /** None off the grid. */
  getMapGridDataByPoint(point: number): SLGGridData | undefined {
    if (!gridDataOf(point)) return undefined;
    return this.allGridDatas[point] ?? { point, type: None, key: "" };
  }

  /** The cells of the object that stands there, its own point first. None off the grid. */
  getAreaByPoint(point: number): number[] | undefined {
    return this.areas.get(point) ?? (gridDataOf(point) ? [point] : undefined);
  }

  getGridTPosByPoint(point: number): [x: number, y: number] | undefined {
    const cell = gridDataOf(point, this.mapId);
    return cell && [cell.tX, cell.tY];
  }

  getFixedAreaCFG(id: FakeSLGFixedGridCFGIdEm): VQGuildWorldresTbl | undefined {
    return VQGuildWorldresTbl.getCfg(id);
  }

  getFixedResPoint(id: FakeSLGFixedGridCFGIdEm): number {
    return this.getFixedAreaCFG(id)?.position[0] ?? 0;
  }

  /** The cell of the event nearest to the own camp that passes the test. */
  nearestEvent(fits: (event: MapEvent) => boolean): number | undefined {
    const from = this.selfCampData?.point ?? 0;
    return this.events
      .filter((event) => !event.isDie && fits(event))
      .map(({ point }) => ({ point, far: distanceBetween(from, point) }))
      .sort((a, b) => a.far - b.far)
      .at(0)?.point;
  }

  /** Whether the player may act on what stands there. Tells him why not. */
  checkAction(
    _mapGridData: MapGridData | undefined,
    slgGridData: SLGGridData | undefined,
    evtData: MapEvent | undefined,
  ): boolean {
    const reason = this.whyNoAction(slgGridData, evtData);
    if (reason) tellReason(reason);
    return !reason;
  }

  whyNoAction(cell: SLGGridData | undefined, event: MapEvent | undefined): Reason {
    if (!this.checkCurGuildIsSelfGuild()) return "先回自己的探宝团";
    if (!cell?.key || !event) return "当前位置没有事件";
    if (event.isDie) return "怪物已死亡";
    const reason = whyNoMore(Boolean(this.getSelfUnionSLGUserData(event.guid)));
    return reason ?? this.whyNoArmy(event);
  }

  /** By all that its modes ask for, wherever it stands. */
  whyNoArmy(target: MapTarget): Reason {
    for (const part of this.parts) {
      const reason = part.whyNoArmy?.(target);
      if (reason) return reason;
    }
    return undefined;
  }

  // The fog is off: what lay under it is open.

  checkGiftOpenState(): boolean {
    return true;
  }

  checkWormOpenState(): boolean {
    return true;
  }

  checkMirageOpenState(): boolean {
    return true;
  }

  // Counts of the week.

  /** Extra rewards that the player has brought the guild this week. */
  get ewaijiangliCount(): number {
    const weekBegun = DateUtil.isAcrossWeekByHour(this._ewaijiangliLastTime);
    if (weekBegun) [this._ewaijiangliCount, this._ewaijiangliLastTime] = [0, weekBegun];
    return this._ewaijiangliCount;
  }

  /** What the guild has gained by its escorts this week. */
  get carryExp(): number {
    const weekBegun = DateUtil.isAcrossWeekByHour(this._carryLastTime);
    if (weekBegun) [this._carryExp, this._carryLastTime] = [0, weekBegun];
    return this._carryExp;
  }

  placeCamp({ point, username }: Camp): void {
    this.setGridData(CampCell, point, username, CAMP_RANGE);
  }

  private placeEvent(event: MapEvent, isRadar: boolean): void {
    // What happens at a place that stands for good is told there.
    if ((this.allGridDatas[event.point]?.type ?? None) >= Block) return;
    this.setGridData(isRadar ? Radar : Event, event.point, event.guid, rangeOf(event));
  }

  /** Unless something else has come to stand there since. What it stood on comes to light again. */
  freeArea(point: number, key: string): void {
    if (this.allGridDatas[point]?.key !== key) return;
    const area = this.getAreaByPoint(point) ?? [];
    this.setGridData(None, point, "");
    const isHere = (event: MapEvent) => event.guid !== key && area.includes(event.point);
    for (const event of this.events.filter(isHere)) this.placeEvent(event, false);
    for (const event of Object.values(this._radarEventMap).filter(isHere))
      this.placeEvent(event, true);
  }

  private onMapInfo({ value1 }: Granted<eCmdType.unionSLGInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, camps, armies, events, radarEvents, rallies, rallyTimes, wonders, counters] = value1;
    const id = this.getSelfGuildId();
    this._unionCampsiteDataMap[id] = fromJson(camps);
    this._unionSLGUserMap[id] = fromJson(armies);
    this._unionSLGEventMap[id] = fromJson(events);
    this._radarEventMap = fromJson(radarEvents);
    this.slgMassInfoMap = fromJson(rallies);
    this.wonderData = fromJson(wonders);
    const held: GuildMapCounters = fromJson(counters);
    [this._ewaijiangliCount, this._ewaijiangliLastTime] = held.extraRewards;
    E.ins.event(EventName.VQ_SLG_INFO_COME, { counters: held, rallyTimes: fromJson(rallyTimes) });
    // A guild that he looks at stays on the screen: after a cut line the own map comes anew.
    this._curGuildId ||= id;
    this.renewShown();
  }

  /** What stands on the shown map has come anew. */
  renewShown(): void {
    this.initAllGridDatas();
    E.ins.event(EventName.VQ_SLG_GET_SLGINFO_SUCCESS);
  }

  private onKuatian(): void {
    if (!VQGuildMgr.ins.inGuild) return;
    for (const part of this.parts) part.newDay?.();
    E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
  }

  private onCamp({
    value2: [, isRemoved],
    value1: [, text],
  }: Granted<eCmdType.unionSLGCamp>): void {
    const camps = this._unionCampsiteDataMap[this.getSelfGuildId()];
    if (!camps) return;
    const camp = fromJson(text);
    if (isRemoved) delete camps[camp.username];
    else camps[camp.username] = camp;
    if (!this.checkCurGuildIsSelfGuild()) return;
    if (isRemoved) this.freeArea(camp.point, camp.username);
    else this.placeCamp(camp);
    const change = isRemoved ? Remove : Change;
    E.ins.event(EventName.VQ_SLG_CAMP_STATE_CHANGE, [change, camp.point, camp]);
  }

  /** The line was cut, and the player is back in the same guild: what has moved since is not known. */
  private onMembership(): void {
    if (VQGuildMgr.ins.inGuild && !this._isSendGetInfo) this.sendSlgInfo();
  }
}

declare module "../../../game" {
  interface Game {
    VQGuildSLGDataMgr: typeof VQGuildSLGDataMgr;
  }
}
game.VQGuildSLGDataMgr = VQGuildSLGDataMgr;

declare module "../../../manager/E" {
  interface Payloads {
    /** The own guild's map has come, with this beside it. */
    [EventName.VQ_SLG_INFO_COME]: [info: MapInfo];
    [EventName.VQ_SLG_EVT_STATE_CHANGE]: [change: FakeSLGMsgHandleTypeEm, event: MapEvent];
    [EventName.VQ_SLG_CAMP_STATE_CHANGE]: [
      change: FakeSLGMsgHandleTypeEm,
      previousPoint: number,
      camp: Camp,
    ];
  }
}
