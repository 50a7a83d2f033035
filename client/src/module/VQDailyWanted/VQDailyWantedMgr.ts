/*
 * Keeps the wanted posters of each land in `DC.selfVo.monsterRewardData`, answers questions about
 * them and sends the requests to skip a monster or take a boss reward. Full data replaces the
 * whole record, while single lands and replies are merged into it by `geoId`. Each of these paths
 * ends with `VQ_MONSTER_REWARD_UPDATE`, on which the board and its red dot draw again.
 */
import {
  MonsterRewardExploreMapInfo,
  MonsterRewardQuickFightC2GS,
  MonsterRewardQuickFightGS2C,
  MonsterRewardTakenBossC2GS,
  MonsterRewardTakenBossGS2C,
  UserMonsterRewardData,
} from "../../../message/game/MonsterRewardMsg";
import type { Plain } from "../../../message/json";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

import {
  callsHunter,
  canChallenge,
  canSkip,
  isLastGroup,
  needFightOf,
  openBounties,
} from "./rules";

type Land = Plain<MonsterRewardExploreMapInfo>;
type Reply = MonsterRewardQuickFightGS2C | MonsterRewardTakenBossGS2C;

/** The wanted posters of the lands. The server decides what is done and what is due. */
export class VQDailyWantedMgr {
  static get ins(): VQDailyWantedMgr {
    return single(VQDailyWantedMgr);
  }

  /** A poster that can be done with by hand. */
  static dailyWantedHaveSkip(): boolean {
    return lands().some((land) => openBounties(land).some((row) => canSkip(row, DC.selfVo)));
  }

  static dailyWantedHaveChallenge(): boolean {
    return lands().some((land) => openBounties(land).some((row) => canChallenge(row, DC.selfVo)));
  }

  /** Of what is left to hunt in the land; 0 when nothing is. */
  static dailyWantedMinPower(geoId: number): number {
    const land = VQDailyWantedMgr.ins.getMapDailyDataByMapId(geoId);
    // A poster without a needed power is dropped rather than counted as 0, which would otherwise
    // become the minimum.
    const powers = land ? openBounties(land).flatMap((row) => needFightOf(row) ?? []) : [];
    // The length is checked because `Math.min` of nothing is Infinity.
    return powers.length > 0 ? Math.min(...powers) : 0;
  }

  /**
   * A land without data counts as finished. Otherwise its last group must be up and that group's
   * boss reward taken; a reward taken in an earlier group is not enough.
   */
  static checkDailyFinishedByMapId(mapId: number): boolean {
    const land = VQDailyWantedMgr.ins.getMapDailyDataByMapId(mapId);
    return !land || (isLastGroup(land) && land.takenBossReward);
  }

  /** There is something to fetch or to hunt in the land, and a paper for it. */
  static landCalls(geoId: number): boolean {
    const land = VQDailyWantedMgr.ins.getMapDailyDataByMapId(geoId);
    return !!land && callsHunter(land, DC.selfVo, (key) => DC.getItemCostNum(key));
  }

  /** Whose posters were looked at last: a fight comes back to them. */
  lastLand = 0;

  constructor() {
    GSMIns.onRecord(UserMonsterRewardData, this, this.onUserMonsterRewardData)
      .onRecord(MonsterRewardExploreMapInfo, this, this.onMonsterRewardExploreMapInfo)
      .onRecord(MonsterRewardQuickFightGS2C, this, this.onSkipMonster)
      .onRecord(MonsterRewardTakenBossGS2C, this, this.onGetReward);
  }

  /** Replaces the lands of the same `geoId`, or adds them. */
  refeshCurOneDaliyData(...maps: Land[]): void {
    const { mapInfos } = DC.selfVo.monsterRewardData;
    for (const map of maps) {
      // Searched again for each map, so a land that comes twice in one call is added once and the
      // later data wins.
      let held = mapInfos.find(({ geoId }) => geoId === map.geoId);
      if (!held) mapInfos.push((held = new MonsterRewardExploreMapInfo()));
      held.copydata(map);
    }
  }

  getMapDailyDataByMapId(geoId: number): MonsterRewardExploreMapInfo | undefined {
    return lands().find((land) => land.geoId === geoId);
  }

  /**
   * `id` is the poster's row in `VQDailyWantedTbl`. Nothing changes here until the reply comes to
   * `onSkipMonster`.
   */
  skipMonster(id: number): void {
    const request = MonsterRewardQuickFightC2GS.with({ cfgId: id });
    askRecord(this, request, { answer: MonsterRewardQuickFightGS2C });
  }

  takeBossReward(geoId: number): void {
    const request = MonsterRewardTakenBossC2GS.with({ geoId });
    askRecord(this, request, { answer: MonsterRewardTakenBossGS2C });
  }

  onUserMonsterRewardData(data: UserMonsterRewardData): void {
    DC.selfVo.monsterRewardData = data.copyOne();
    E.ins.event(EventName.VQ_MONSTER_REWARD_UPDATE);
  }

  onMonsterRewardExploreMapInfo(land: MonsterRewardExploreMapInfo): void {
    this.refeshCurOneDaliyData(land);
    E.ins.event(EventName.VQ_MONSTER_REWARD_UPDATE);
  }

  onSkipMonster(reply: MonsterRewardQuickFightGS2C): void {
    this.takeReply(reply);
  }

  onGetReward(reply: MonsterRewardTakenBossGS2C): void {
    this.takeReply(reply);
  }

  /**
   * Both replies carry the changed land and the changed stock. The event comes last, so its
   * listeners find both up to date.
   */
  private takeReply({ invArr, monsterRewardData }: Reply): void {
    this.refeshCurOneDaliyData(monsterRewardData);
    for (const inv of invArr) DC.onInventoryData(inv.copyOne());
    E.ins.event(EventName.VQ_MONSTER_REWARD_UPDATE);
  }
}

/**
 * A function and not a kept array, because `onUserMonsterRewardData` puts a new object in its
 * place.
 */
const lands = (): MonsterRewardExploreMapInfo[] => DC.selfVo.monsterRewardData.mapInfos;
