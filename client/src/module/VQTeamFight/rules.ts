/** What the cards of a team's run hold: the server fills them by this, and the halls promise it. */
import { eTeambattleType } from "../../../message/enums";
import type { cTeamInfo } from "../../../message/vq/teamData";
import {
  type ItemKey,
  type ItemPair,
  VQExploreSideEventTeamFightTbl,
  VQGuildForbiddenLandBossRewardTbl,
  VQGuildForbiddenLandBossTbl,
  VQMapBossTbl,
  type VQTeamTreasureTbl,
  VQTeamTreasureMainTbl,
} from "../../tbl";
import { mergePairs } from "../item/rules";

/** `rate`: how often it lies there, in ten-thousandths. */
export type Prize = [item: ItemKey, count: number, rate: number];

const ALWAYS = 10_000;

/** What a room is formed for. */
export type Goal = Pick<cTeamInfo, "type" | "mainland" | "fightType">;

/** By which it is kept whether a goal has paid today. */
export const goalKey = ({ type, mainland, fightType }: Goal): string =>
  [type, mainland, fightType].join();

/** Of everything but the realm. `isOwn`: the run opens the gate for him, or ends his side line. */
export function prizesOf(
  { type, mainland }: Pick<Goal, "type" | "mainland">,
  isOwn: boolean,
): Prize[] {
  switch (type) {
    case eTeambattleType.mainLevel: {
      const row = VQTeamTreasureMainTbl.getCfg(mainland);
      return withRates(isOwn ? row?.reward1 : row?.reward2, row?.reward_rate);
    }
    case eTeambattleType.subTeam: {
      const row = VQExploreSideEventTeamFightTbl.getCfg(mainland);
      return withRates(isOwn ? row?.captain_reward : row?.help_reward);
    }
    case eTeambattleType.elementLord: {
      const row = VQMapBossTbl.getCfg(mainland);
      return withRates(row?.reward, row?.reward_rate);
    }
    case eTeambattleType.forbiddenLandBoss:
      return prizesOfVisit(mainland);
    default:
      return [];
  }
}

/** What a team has beside its grade: a lucky star, a token that was used, a guild mate for that player. */
export interface TeamLuck {
  isLucky: boolean;
  isDouble: boolean;
  hasMate: boolean;
}

/** In the realm, by the grade that the team has reached. A lucky star adds to what is not certain. */
export function prizesOfGrade(row: VQTeamTreasureTbl, grade: number, isLucky = false): Prize[] {
  const column = `preview_${grade}` as "preview_2";
  const luck = isLucky ? row.lucy_rate : 0;
  return withRates(row[column], row[`${column}_rate`]).map(([item, count, rate]) => [
    item,
    count,
    Math.min(rate + luck, ALWAYS),
  ]);
}

/** All that a card of the realm is worth. */
export function realmCard(row: VQTeamTreasureTbl, grade: number, team: TeamLuck): Prize[] {
  const prizes = prizesOfGrade(row, grade, team.isLucky);
  const isSure = ([, , rate]: Prize) => rate >= ALWAYS;
  const sure = [
    ...prizes.filter(isSure).map(([item, count]): ItemPair => [item, count]),
    ...((team.isDouble && row.show_double) || []),
    ...((team.hasMate && row.show_group_member) || []),
  ];
  return [...withRates(mergePairs(sure)), ...prizes.filter((prize) => !isSure(prize))];
}

/** What somebody brings home from the boss of the forbidden land, with a room or his own team. */
export function prizesOfVisit(boss: number): Prize[] {
  const group = VQGuildForbiddenLandBossTbl.getCfg(boss)?.monster_group;
  const row = VQGuildForbiddenLandBossRewardTbl.getAllCfg().find(
    ({ monster_group }) => monster_group === group,
  );
  return withRates(row?.reward, row?.reward_rate);
}

const withRates = (
  pairs: readonly ItemPair[] | null | undefined,
  rates?: readonly number[] | null,
): Prize[] => (pairs ?? []).map(([item, count], at) => [item, count, rates?.[at] ?? ALWAYS]);
