/*
 * Decides what can be done on each floor of a land's side tower and keeps the player's tower
 * records in step with the server. Requests go out through the static senders; the answers come
 * back to the handlers registered in the constructor, which write to `DC.selfVo.sideTData` and
 * then announce the change. Rankings are kept per land for a minute, and dropped sooner when a
 * floor is won. Screens and red dots both rest on `getFloorAction`.
 */
import { clock } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { eRankType } from "../../../message/enums";
import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import { fromJson } from "../../../message/json";
import { OneExploresideTownData } from "../../../message/vq/VQExploreProgressMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQExploreSideTownSettingTbl, VQExploreSideTownTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { getRankInfo, type RankInfo } from "../../utils/VQViewUtils/replies";
import { landsWithTower, towerRankType } from "./rules";

const RANK_KEPT_MS = 60_000;
const RANK_ROWS = 100;
/** The marker of a floor that can be climbed; a reward has the red dot. */
export const GREEN_MARKER = 6;

export enum TowerState {
  None,
  Running,
  Ended,
}

/** What a floor's button does. */
export enum FloorAction {
  Pay,
  Claim,
  Enter,
}

/**
 * A missing record can arrive as the literal text "undefined", which would fail to parse.
 */
const isData = (text: string | undefined): boolean => !!text && text !== "undefined";

/** The side towers of the lands: floors reached, timed rewards and rankings. */
export class VQExploreSideYTMgr {
  static get ins(): VQExploreSideYTMgr {
    return single(VQExploreSideYTMgr);
  }

  /**
   * By land id. `time` is when the reply came in, and decides how long it may be shown again.
   */
  private readonly _rankInfos = new Map<number, { info: RankInfo; time: number }>();

  constructor() {
    GSMIns.onGranted(eCmdType.sideTown_reward, this, this.onReward)
      .onGranted(eCmdType.sideTown_update, this, this.onUpdate)
      .onRecord(RankDataGS2C, this, this.onRankData);
  }

  static getLandTowerState(land: number): TowerState {
    const row = VQExploreSideTownSettingTbl.getCfg(land);
    if (!row) return TowerState.None;
    // The closing day itself still counts as running: with a `closeTime` of 7, day 7 is Running
    // and day 8 is Ended.
    return DateUtil.getKFDay() > row.closeTime ? TowerState.Ended : TowerState.Running;
  }

  static getHaveYTLands(): number[] {
    return landsWithTower(DC.selfVo);
  }

  /**
   * Unknown floors are ignored without a notice.
   */
  static enterSideYTFight(floorId: number, x?: number, y?: number): void {
    if (!VQExploreSideTownTbl.getCfg(floorId)) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideFBView, {
      args: [floorId, x, y],
      destroyOther: false,
    });
  }

  /** Seconds until the tower is settled; it stops at 0. */
  static getLessTime(land: number): number {
    const days = VQExploreSideTownSettingTbl.getCfg(land)?.closeTime ?? 0;
    // The end is the time given for the day after `closeTime`, in keeping with
    // `getLandTowerState`.
    const end = DateUtil.getKFDaysTime(days + 1);
    return Math.max(0, end - ServerTime.serverTime);
  }

  /** None for a floor that is locked, or of which nothing is left. */
  static getFloorAction({ id, mapid, layer }: VQExploreSideTownTbl): FloorAction | undefined {
    const { stDic, curMapDic } = DC.selfVo.sideTData;
    // A land without an entry has no floor reached, so layer 1 is its next.
    const reached = curMapDic[mapid] ?? 0;
    // Only the floor right above the reached one can be entered. With 4 reached, layer 5 is Pay
    // until it has a record and Enter from then on; layer 6 gives nothing.
    if (layer === reached + 1) return id in stDic ? FloorAction.Enter : FloorAction.Pay;
    const isRunning = VQExploreSideYTMgr.getLandTowerState(mapid) === TowerState.Running;
    // Reached floors offer their reward while the tower runs and the record's `s` is 0. A floor
    // without a record offers none.
    return layer <= reached && isRunning && stDic[id]?.s === 0 ? FloorAction.Claim : undefined;
  }

  /**
   * A waiting reward comes before a floor to climb and returns kind 0. The second value is the
   * green marker even when nothing is due, so callers must look at the first.
   */
  static checkLandRed(land: number): [isDue: boolean, kind: number] {
    const floors = VQExploreSideTownTbl.rows.filter(({ mapid }) => mapid === land);
    if (floors.some((floor) => VQExploreSideYTMgr.getFloorAction(floor) === FloorAction.Claim))
      return [true, 0];
    const canClimb = floors.some((floor) => {
      const action = VQExploreSideYTMgr.getFloorAction(floor);
      // Every item of the price must be in stock; an empty price counts as payable.
      const canPay = floor.consume.every(([key, count]) => DC.getItemCostNum(key) >= count);
      return action === FloorAction.Enter || (action === FloorAction.Pay && canPay);
    });
    return [canClimb, GREEN_MARKER];
  }

  static sendSideYTInit(floorId: number): void {
    ask(VQExploreSideYTMgr.ins, eCmdType.sideFB_init, { value: [floorId] });
  }

  static sendSideYTReward(floorId: number): void {
    ask(VQExploreSideYTMgr.ins, eCmdType.sideTown_reward, {
      value: [floorId],
    });
  }

  getSideYTRankEm(land: number): eRankType | null {
    return VQExploreSideTownSettingTbl.getCfg(land) ? towerRankType(land) : null;
  }

  reqYTRank(land: number): void {
    const type = this.getSideYTRankEm(land);
    if (type === null) return;
    const kept = this._rankInfos.get(land);
    // A ranking younger than a minute is announced at once from memory. Otherwise a request goes
    // out, and the same event follows from `onRankData`, so callers listen in both cases.
    if (kept && clock.now - kept.time < RANK_KEPT_MS)
      E.ins.event(EventName.VQ_EXPLORE_SIDE_YT_RANK_CHANGED, [kept.info]);
    else GSMIns.sendServer(RankDataC2GS.with({ rankIdArr: [type, 1, RANK_ROWS] }));
  }

  /**
   * Floor record and goods are each optional in the answer. Both are stored before the event, so
   * that listeners read the new state.
   */
  private onReward({
    value1: [, floor, inv],
    value2: [result, , floorId],
  }: Granted<eCmdType.sideTown_reward>): void {
    if (result !== 1) return;
    if (isData(floor))
      DC.selfVo.sideTData.stDic[floorId] = new OneExploresideTownData().copydata(fromJson(floor));
    if (isData(inv)) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_EXPLORE_SIDE_TOWN_DATA_CHANGED, [floorId]);
  }

  private onUpdate({
    value1: [, text],
    value2: [result, , land, reached],
  }: Granted<eCmdType.sideTown_update>): void {
    if (result !== 1) return;
    // Without a record nothing is changed and no event is sent; otherwise the reached floor would
    // move on with no record to match it.
    if (!isData(text))
      return console.warn(`side tower ${land}, floor ${reached}: no record in "${text}"`);
    const record = new OneExploresideTownData().copydata(fromJson(text));
    DC.selfVo.sideTData.curMapDic[land] = reached;
    DC.selfVo.sideTData.stDic[record.tId] = record;
    this._rankInfos.delete(land); // his own score in it has grown
    E.ins.event(EventName.VQ_EXPLORE_SIDE_TOWN_DATA_CHANGED, [record.tId]);
  }

  private onRankData(reply: RankDataGS2C): void {
    const [type] = reply.rankIdArr;
    // Other rankings arrive here too and are left alone. Written as a negation, the test also
    // turns away a reply without a type, since comparisons with undefined are false.
    if (!(type >= eRankType.town_601 && type <= eRankType.town_613)) return;
    const info = getRankInfo(reply.copyOne(), type);
    // The reverse of `towerRankType`: the first type, `town_601`, belongs to land 1, and the type
    // two above it to land 3.
    this._rankInfos.set(type - eRankType.town_601 + 1, { info, time: clock.now });
    E.ins.event(EventName.VQ_EXPLORE_SIDE_YT_RANK_CHANGED, [info]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_EXPLORE_SIDE_TOWN_DATA_CHANGED]: [floorId: number];
    [EventName.VQ_EXPLORE_SIDE_YT_RANK_CHANGED]: [info: RankInfo];
  }
}
