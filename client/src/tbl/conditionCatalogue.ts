/**
 * The conditions of growth, on which tasks, achievements and unlocks run. Client and server both
 * judge by this file. A pair of parameters is [what, how many]; a single value stands in `param1`.
 */
import { ExploreEventType, UpgradeConditionType as Type } from "../../message/enums";
import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import type { Seen } from "../../message/seen";
import { VQArenaCrossAchieveRewardTbl, VQArenaGroupTbl } from "./arena";
import { VQArtifactTbl } from "./artifacts";
import { VQDailyWantedTbl } from "./bounties";
import { VQEquipmentTbl } from "./equipment";
import { VQPetTbl } from "./pets";
import { VQExploreSideEventItemTbl, VQExploreSideEventTbl } from "./sideEvents";

/** `ArenaTier` above this asks for a row of the cross-server arena's best places. */
const CROSS_ARENA_OFFSET = 100;

/** Met when current reaches target; [0, 0] has nothing to count and is never met. */
export type Progress = [current: number, target: number];

/** What conditions ask that the player record does not hold. */
export interface Standing {
  inGuild?: boolean;
  towerLayer?: (landId: number) => number;
}

export function isMet([current, target]: Progress): boolean {
  return target > 0 && current >= target;
}

export function conditionProgress(
  ud: UserDataGS2C,
  type: number,
  param1: number,
  param2: number,
  standing: Standing = {},
): Progress {
  if (type >= Type.EquipQuality1 && type <= Type.EquipQuality7) {
    const quality = (type - Type.EquipQuality1 + 1) * 100;
    return [getEquipNumByQuality(ud, quality, param1), param2];
  }
  switch (type) {
    case Type.MainLevel:
      return [ud.playerData.censhu, param1];
    case Type.Bounties:
      return [getMonsterRewardFinishIdArr(ud, param1).length, param2];
    case Type.CollectionPresetPrice:
      return [getMaxCollectionPresetPrice(ud), param1];
    case Type.GodIdol:
      return [finishedSideLines(ud, param1).length, param2];
    case Type.TitleLevel:
      return [ud.cLv, param1];
    case Type.Power:
      return [ud.combatPower, param1];
    case Type.MainTower:
      return [standing.towerLayer?.(param1) ?? 0, param2];
    case Type.Item: {
      // A lingbao lies in no stack.
      const hasLingbao = ud.bagData.getLingbaoIndex(param1) >= 0;
      return [hasLingbao ? 1 : ud.bagData.getItemCount(param1), param2];
    }
    case Type.RefineLevelSum:
      return [ud.equipData.equipPosArr.reduce((sum, pos) => sum + pos.level, 0), param1];
    case Type.Cultivation:
      return [ud.shipLvArr[param1 - 1] ?? 0, param2];
    case Type.PetsOfQuality:
      return [
        ownedPets(ud).filter((pet) => (VQPetTbl.getCfg(pet.cfgId)?.quality ?? 0) >= param1).length,
        param2,
      ];
    case Type.HighestPetLevel:
      return [Math.max(0, ...ownedPets(ud).map((pet) => pet.lv)), param1];
    case Type.SideLine:
      return whether(
        ud.exploreMapUserData.exploreMapList.some((map) => map.subLineFinishArr.includes(param1)),
      );
    case Type.ExploreEvent:
      return whether(furthestExploreEvent(ud) >= param1);
    case Type.Artifacts:
      return [countArtifacts(ud, param1), param2];
    case Type.InGuild:
      return whether(standing.inGuild ?? false);
    case Type.ArenaTier:
      return arenaProgress(ud, param1);
    default:
      return [0, 0];
  }
}

/** Positions whose worn piece has at least this raw quality and this grade. */
export function getEquipNumByQuality(ud: UserDataGS2C, q: number, grade: number): number {
  return ud.equipData.equipPosArr.filter((pos) => {
    const worn = pos.equArr.at(0);
    const row = worn && VQEquipmentTbl.getCfg(worn.cfgId);
    return row && row.quality >= q && row.grade >= grade;
  }).length;
}

/** Every bounty of an earlier group counts as finished. */
export function getMonsterRewardFinishIdArr(ud: UserDataGS2C, geoId: number): number[] {
  const record = ud.monsterRewardData.mapInfos.find((info) => info.geoId === geoId);
  if (!record) return [];
  return VQDailyWantedTbl.getAllCfg()
    .filter((row) => row.geoId === geoId && row.groupId < record.groupId)
    .map((row) => row.id)
    .concat(record.finishIds);
}

export function getMaxCollectionPresetPrice(ud: UserDataGS2C): number {
  const prices = ud.collectionUserData.presetArr.map((group) =>
    group.presetArr.reduce((sum, { id }) => sum + (ud.bagData.getCollection(id)?.price ?? 0), 0),
  );
  return Math.max(0, ...prices);
}

/** The idols of a land (`VQIdleSideLv`) that the player's offerings have woken. */
export function getSideArr(ud: UserDataGS2C, mapId: number): number[] {
  return finishedSideLines(ud, mapId).flatMap((id) => {
    const line = VQExploreSideEventTbl.getCfg(id);
    if (line?.exploreSideType !== ExploreEventType.SpecialItem) return [];
    return VQExploreSideEventItemTbl.getCfg(line.exploreSideEventId)?.idleSideLv || [];
  });
}

/** The highest event cleared, on the line or at a boss. */
export function furthestExploreEvent(ud: Seen<UserDataGS2C>): number {
  const { maxBossId, exploreDic } = ud.vq_exploreChapterData;
  return Math.max(maxBossId, ...Object.values(exploreDic).map((data) => data.maxExploreEventId));
}

function whether(done: boolean): Progress {
  return [Number(done), 1];
}

function finishedSideLines(ud: UserDataGS2C, mapId: number): number[] {
  const maps = ud.exploreMapUserData.exploreMapList;
  return maps.find((map) => map.exploreMapId === mapId)?.subLineFinishArr ?? [];
}

function ownedPets(ud: UserDataGS2C): { cfgId: number; lv: number }[] {
  return [
    ...ud.bagData.deputyBagData.deputyArr,
    ...ud.deputyData.deputyPosArr.map((pos) => pos.deputy),
  ];
}

/** Kind 0 counts all. */
function countArtifacts(ud: UserDataGS2C, kind: number): number {
  const owned = Object.keys(ud.vq_artifact.artifactArr);
  return owned.filter((id) => !kind || VQArtifactTbl.getCfg(Number(id))?.type === kind).length;
}

/** Everybody falls when a season ends. A tier that he has left has paid its first visit. */
function arenaProgress(ud: UserDataGS2C, tier: number): Progress {
  if (tier <= CROSS_ARENA_OFFSET) {
    const { score, duanReward } = ud.arenaData;
    const visited = duanReward.map((id) => VQArenaGroupTbl.getCfg(id)?.group ?? 0);
    return [Math.max(VQArenaGroupTbl.getCfgByScore(score)?.group ?? 0, ...visited), tier];
  }
  const best = ud.jjcData.best_rank; // 0 without a place
  const wanted = VQArenaCrossAchieveRewardTbl.getCfg(tier - CROSS_ARENA_OFFSET)?.rank ?? 0;
  return whether(best > 0 && best <= wanted);
}
