/*
 * Keeps the player's marching counters and carries out his orders for camp and armies on the guild
 * map. The counters come either with the map, through `take`, or by a count message, and both
 * overwrite the same fields. The records of camps and armies are not held here but in
 * `VQGuildSLGDataMgr`, which this class joins on construction. Messages about them are written
 * there first, and an event tells the screens afterwards. Several requests look for a local reason
 * against them and float it instead of asking the server.
 */
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Json, type TimedCount } from "../../../../message/commands";
import {
  FakeSLGMsgHandleTypeEm,
  slgMonsterType,
  unionSLGState,
  unionSLGType,
} from "../../../../message/enums";
import type { unionSLGUser } from "../../../../message/vq/unionWorld";
import { game } from "../../../game";
import { ask } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { standingHere } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQGuildWorldMonsterTbl, VQGuildWorldSettingTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { ScienceEffect } from "../../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../../VQGuildTechnology/VQGuildScienceMgr";
import { whyNoClerk, whyNoHand, whyNoRecall, whyTentStays } from "../rules/armies";
import { attackLimit, attackSeconds, regrown, whyNoCall } from "../rules/counts";
import { gridDataOf, kilometresBetween } from "../rules/grid";
import { marchCost, TIRED } from "../rules/targets";
import type { GuildWorldPart, MapInfo, MapTarget } from "./GuildWorldPart";
import { type Army, VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

const { Change, Remove, Move } = FakeSLGMsgHandleTypeEm;
const { gohome } = unionSLGState;

/** The player's camp on the guild map, his armies on their way, and the strength that he has left. */
export class SLGArmyMgr implements GuildWorldPart {
  static get ins(): SLGArmyMgr {
    return single(SLGArmyMgr);
  }

  /**
   * The attacks as they stood at `_fightLastTime`, which go stale as time passes. Read
   * `fightCount` for what he has now, and write both fields together, since the count means
   * nothing without its time.
   */
  _fightCount = 0;
  _fightLastTime = 0;
  /** Attacks left on the golden pigs. */
  _jinzhuCount = 0;
  _jinzhuLastTime = 0;
  /** Monsters that he can still call today. */
  _zhaohuanCount = 0;
  _zhaohuanLastTime = 0;
  /** Today. */
  clerksBeaten = 0;
  lastMoveTime = 0;
  /** One of his armies is after a monster of the mist. */
  isMowuFighting = false;

  /**
   * Set before the constructor's body runs, which is why `join` can already use it there.
   */
  private readonly map = VQGuildSLGDataMgr.ins;

  constructor() {
    this.map.join(this);
    // All four army messages carry the army as text in the second slot, so they share `onArmy`.
    // Only `unionSLGUserChg` also has a removal flag, the second number; with the others
    // `isRemoved` keeps its default of false.
    GSMIns.onGranted(eCmdType.unionMoveCampsite, this, this.onUnionMoveCampsiteCBHandler)
      .onGranted(eCmdType.unionSLGDispatch, this, ({ value1 }) => this.onArmy(value1[1]))
      .onGranted(eCmdType.unionSLGDispatchStop, this, ({ value1 }) => this.onArmy(value1[1]))
      .onGranted(eCmdType.unionSLGRadarDispatch, this, ({ value1 }) => this.onArmy(value1[1]))
      .onGranted(eCmdType.unionSLGUserChg, this, ({ value2, value1 }) =>
        this.onArmy(value1[1], Boolean(value2[1])),
      )
      .onGranted(eCmdType.unionSLGCount, this, this.onSlgCount);
  }

  /** Attacks that he has left. */
  get fightCount(): number {
    // Worked out on every read from the last told pair, the limit that the guild's science allows
    // and the server's time, so nothing has to tick and a change of science counts at once.
    const held: TimedCount = [this._fightCount, this._fightLastTime];
    const limit = attackLimit(VQGuildScienceMgr.ins.getEffect(ScienceEffect.MarchesKept));
    return regrown(held, limit, attackSeconds(), ServerTime.serverTime);
  }

  /**
   * Reasons of the target itself come before tiredness, and a target without a cost needs no
   * strength at all. For a cost of 2 attacks with 1 left the answer is `TIRED.attacks`; with 2
   * left it is undefined and he may march. Attacks are counted with what has grown back, pigs as
   * the server last told them.
   */
  whyNoArmy(target: MapTarget): string | undefined {
    const reason =
      whyNoHand(target, DC.selfVo.username) ??
      whyNoClerk(target, this.clerksBeaten, this.map.ownArmies);
    const cost = marchCost(target, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    if (reason || !cost) return reason;
    const left = cost.of === "attacks" ? this.fightCount : this._jinzhuCount;
    return left < cost.count ? TIRED[cost.of] : undefined;
  }

  checkMowuFighting(): boolean {
    return this.isMowuFighting;
  }

  checkHasMirageCar(userName: string): boolean {
    return Object.values(DC.mirageData.carData).some(({ username }) => username === userName);
  }

  // Requests.

  sendUnionMoveCampsiteRequire(campIndex: number): void {
    // With another guild's map on the screen this ends silently. After that an empty reason means
    // that he may move, so the test is for truth and not for undefined.
    if (!this.map.checkCurGuildIsSelfGuild()) return;
    const reason = this.whyNoMove();
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionMoveCampsite, { value: [campIndex] });
  }

  sendUnionSLGDispatchRequire(guid: string): void {
    ask(this, eCmdType.unionSLGDispatch, { strvalue: [guid] });
  }

  /** False when nothing went out: he is told why, or has asked already. */
  sendUnionSLGRadarDispatchRequire(guid: string): boolean {
    if (this.map.getUnionSLGRadarData(guid))
      return ask(this, eCmdType.unionSLGRadarDispatch, { strvalue: [guid] });
    FloatEffect.upItems("当前位置没有事件");
    return false;
  }

  sendUnionSLGDispatchStopRequire(guid: string): void {
    const army = this.map.getSelfUnionSLGUserData(guid);
    const reason = whyNoRecall(army);
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionSLGDispatchStop, { strvalue: [guid] });
  }

  /**
   * Leads to the nearest monster of that explore type, or calls one if the player can pay for it.
   * False if he cannot.
   */
  unionSLGCallDead(aid: number): boolean {
    // A monster that is already there is used first, so that he doesn't pay for a second one. The
    // cost is checked before asking, and that is the one case that gives false.
    if (this.leadToMonster(aid)) return true;
    if (!DC.chkItemCostEnough(VQGuildWorldSettingTbl.callcost, false)) return false;
    const request = { value: [aid] as [number], rests: true };
    // Over a window that he has opened meanwhile nothing comes.
    const isHere = standingHere(`${aid}`);
    // The new monster can't be found before the server has answered, so leading to it waits for
    // the callback. The true below is returned earlier and doesn't promise that the map will move.
    ask(this, eCmdType.unionSLGSummon, request, () => isHere(`${aid}`) && this.leadToMonster(aid));
    return true;
  }

  /** The cell of the nearest event of an explore type, or also of a kind. */
  getNearestMonster(exploreType: number, kind?: unionSLGType): number | undefined {
    const { monster } = unionSLGType;
    // Monsters are kept out of the explore lookup because their `cfgid` belongs to
    // `VQGuildWorldMonsterTbl`; the same number in the explore table would be a chance match.
    // Without `kind` the first test fails for every event and the explore type alone decides.
    return this.map.nearestEvent(
      ({ type, cfgid }) =>
        type === kind ||
        (type !== monster && this.map.getGuildWorldExploreCFG(cfgid)?.type === exploreType),
    );
  }

  /** The cell of the nearest monster of a kind. */
  getNearestOfKind(kind: slgMonsterType): number | undefined {
    return this.map.nearestEvent(
      ({ type, cfgid }) =>
        type === unionSLGType.monster && VQGuildWorldMonsterTbl.getCfg(cfgid)?.type === kind,
    );
  }

  /** Why he cannot pitch his tent elsewhere now; empty if he can. */
  whyNoMove(): string {
    // The tent's own reason goes first, then a mirage car under his name. Unlike the other
    // `whyNo…` methods here this one answers with an empty string when nothing hinders him.
    const { username } = DC.selfVo;
    const reason = whyTentStays(this.map.checkHasSLGUserData(username));
    return reason ?? (this.checkHasMirageCar(username) ? "蜃楼在进行中" : "");
  }

  // The map.

  hideOrShowSelf(ishide: boolean): void {
    game.FakePlaySLGMgr?.ins.setSelfCampVisible(!ishide, false);
  }

  getTwoPointKilometer(indexA: number, indexB: number): number {
    return kilometresBetween(indexA, indexB);
  }

  /** The upper corner of a cell on the stage. None off the grid, and while no map stands. */
  getGridStagePosByIndex(index: number): [x: number, y: number] | null {
    const cell = gridDataOf(index, this.map.mapId);
    return (cell && game.FakePlaySLGMgr?.ins.stagePosOf(cell.x, cell.y)) ?? null;
  }

  setMowuState(): void {
    // Counted afresh over all his armies instead of being switched on and off: when one of two
    // armies after such monsters goes home and is removed, the other still keeps the flag true.
    // Without any army the result is false.
    const own = this.map._unionSLGUserMap[this.map.getSelfGuildId()]?.[DC.selfVo.username];
    this.isMowuFighting = Object.values(own ?? {}).some(
      ({ type, cfgID }) =>
        type === unionSLGType.monster &&
        VQGuildWorldMonsterTbl.getCfg(cfgID)?.type === slgMonsterType.mowu,
    );
  }

  take({ counters }: MapInfo): void {
    [this._fightCount, this._fightLastTime] = counters.attacks;
    [this._jinzhuCount, this._jinzhuLastTime] = counters.activityAttacks;
    [this._zhaohuanCount, this._zhaohuanLastTime] = counters.summons;
    this.clerksBeaten = counters.clerksBeaten;
    this.lastMoveTime = counters.lastMoveTime;
    // Reads the armies out of the data manager, so they have to be filled in before the parts are
    // given the map.
    this.setMowuState();
  }

  /**
   * The counters stay as they are until the next `take` or count message overwrites them.
   */
  clear(): void {
    this.isMowuFighting = false;
  }

  /** One that is there already he is led to. */
  whyNoCall(aid: number): string | undefined {
    // The bare name is the imported rule, not this method, so it doesn't call itself.
    return this.getNearestMonster(aid) ? undefined : whyNoCall(this._zhaohuanCount);
  }

  /**
   * Does nothing unless the map scene is running and has such a monster. The call to centre the
   * map goes out before the click on the cell.
   */
  private leadToMonster(aid: number): boolean {
    const scene = game.FakePlaySLGMgr?.ins;
    const point = scene?.running ? this.getNearestMonster(aid) : undefined;
    if (!scene || !point) return false;
    E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, point);
    scene.onClickMap(point);
    return true;
  }

  /** The push tells of the own guild, whichever is shown. */
  private onUnionMoveCampsiteCBHandler({
    value2: [, moveTime],
    value1: [, username, cell],
  }: Granted<eCmdType.unionMoveCampsite>): void {
    const camp = this.map._unionCampsiteDataMap[this.map.getSelfGuildId()]?.[username];
    if (!VQGuildMgr.ins.inGuild || !camp) return;
    if (username === DC.selfVo.username) this.lastMoveTime = moveTime;
    // The old cell has to be saved before the record changes, as both `freeArea` and the event
    // need it. For a move from 120 to 340, cell 120 is freed, the camp is placed at 340 and the
    // screens get 120 beside the camp.
    const before = camp.point;
    camp.point = Number(cell);
    // The record is kept up to date in any case, but the occupied cells are those of the shown map
    // and mustn't be touched while it is another guild's.
    if (!this.map.checkCurGuildIsSelfGuild()) return;
    this.map.freeArea(before, username);
    this.map.placeCamp(camp);
    E.ins.event(EventName.VQ_SLG_CAMP_STATE_CHANGE, [Move, before, camp]);
  }

  private onArmy(text: Json<unionSLGUser>, isRemoved = false): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const army = fromJson(text);
    // Must run before `setArmy`, because it compares the new state with the one still held.
    // `setMowuState` in turn must run after it, to count the change.
    this.tellIfTooLate(army);
    this.map.setArmy(army, isRemoved);
    if (army.username === DC.selfVo.username) this.setMowuState();
    if (this.map.checkCurGuildIsSelfGuild())
      E.ins.event(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, [isRemoved ? Remove : Change, army]);
  }

  /** Somebody else was faster: the player's army turns with nothing done. */
  private tellIfTooLate({ username, tagGuid, state, isWin }: Army): void {
    const before = this.map.getSelfUnionSLGUserData(tagGuid);
    // True just at the moment of turning: an army already on its way home, or one not known
    // before, gives no message again.
    const hasTurned = state === gohome && before !== undefined && before.state !== gohome;
    if (username !== DC.selfVo.username || !hasTurned) return;
    // If the target still stands, nobody was faster; he may, for instance, have called the army
    // back himself.
    if (isWin || this.map.isThere(tagGuid)) return;
    FloatEffect.upItems("来晚一步，那儿已经空了");
  }

  private onSlgCount({ value2 }: Granted<eCmdType.unionSLGCount>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // A flat list: after the skipped first slot each count is followed by its time, and the beaten
    // clerks come last. The pair for extra rewards is kept by the data manager.
    const [, attacks, attacksAt, pigs, pigsAt, summons, summonsAt, extra, extraAt, clerks] = value2;
    this.clerksBeaten = clerks;
    [this._fightCount, this._fightLastTime] = [attacks, attacksAt];
    [this._jinzhuCount, this._jinzhuLastTime] = [pigs, pigsAt];
    [this._zhaohuanCount, this._zhaohuanLastTime] = [summons, summonsAt];
    [this.map._ewaijiangliCount, this.map._ewaijiangliLastTime] = [extra, extraAt];
    E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
  }
}

/**
 * Adds to the event bus's type of payloads, and has no effect at run time.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE]: [change: FakeSLGMsgHandleTypeEm, army: Army];
    /** Centres the guild map on a cell. */
    [EventName.VQ_SLG_SET_MAP_POS_BY_POINT]: [point: number];
  }
}
