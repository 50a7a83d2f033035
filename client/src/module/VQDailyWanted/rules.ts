/** What client and server both judge the wanted posters by. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { MonsterRewardExploreMapInfo } from "../../../message/game/MonsterRewardMsg";
import { type ItemPair, VQDailyWantedTbl, VQMainLevelTbl } from "../../tbl";

/** A target may be so much stronger than the player for his challenge to have a chance. */
const BOLDEST = 1.3;

type Land = Pick<MonsterRewardExploreMapInfo, "geoId" | "groupId" | "finishIds">;
type Hunter = Pick<UserDataGS2C, "cLv" | "combatPower">;

export const bountiesOf = ({ geoId, groupId }: Land): VQDailyWantedTbl[] =>
  VQDailyWantedTbl.getIdsByGroup(geoId, groupId).map((id) => VQDailyWantedTbl.getCfg(id)!);

export const openBounties = (land: Land): VQDailyWantedTbl[] =>
  bountiesOf(land).filter(({ id }) => !land.finishIds.includes(id));

/** The boss comes out once his followers are gone. */
export const isBossHidden = (land: Land): boolean => openBounties(land).some((row) => !row.ifBoss);

export const isWholeGroupDone = (land: Land): boolean => openBounties(land).length === 0;

export const isLastGroup = ({ geoId, groupId }: Pick<Land, "geoId" | "groupId">): boolean =>
  groupId >= VQDailyWantedTbl.getMaxGroupIdByGeoId(geoId);

export const needFightOf = (row: VQDailyWantedTbl): number | undefined =>
  VQMainLevelTbl.getCfg(row.bossFightId)?.needFight;

/** A boss always wants a fight. */
export const canSkip = (row: VQDailyWantedTbl, { cLv, combatPower }: Hunter): boolean =>
  !row.ifBoss && cLv >= row.playerLevel && combatPower >= row.killPower;

export function canChallenge(row: VQDailyWantedTbl, { cLv, combatPower }: Hunter): boolean {
  const need = needFightOf(row);
  return need !== undefined && cLv >= row.playerLevel && need / combatPower <= BOLDEST;
}

/** Only the first cost counts. */
export const costOf = ({ consume }: VQDailyWantedTbl): ItemPair[] => (consume ?? []).slice(0, 1);

export const isRewardDue = (land: Land & { takenBossReward: boolean }): boolean =>
  !land.takenBossReward && isWholeGroupDone(land);

/** A boss's reward waits, or a target is within reach for which there is a paper in the bag. */
export const callsHunter = (
  land: Land & { takenBossReward: boolean },
  hunter: Hunter,
  stockOf: (key: string | number) => number,
): boolean =>
  isRewardDue(land) ||
  openBounties(land).some(
    (row) =>
      (canSkip(row, hunter) || canChallenge(row, hunter)) &&
      costOf(row).every(([key, need]) => stockOf(key) >= need),
  );
