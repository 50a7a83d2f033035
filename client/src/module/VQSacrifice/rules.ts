/** What the sacrifice's screens and the server both judge by. */
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type {
  AntiqueSacrificeData,
  VQ_AntiqueSacrificeOne,
} from "../../../message/vq/VQAntiqueMsg";
import {
  type VQAntiqueSacrificeExpTbl as ScoreRow,
  VQAntiqueSacrificeExpTbl,
  VQAntiqueSacrificeRewardTbl,
  VQAntiqueSacrificeTbl,
  VQAntiqueSacrificeUpgradeTbl,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
} from "../../tbl";
import { dayNumber } from "../../utils/calendar";

/** A kind of sacrifice is the kind of lingbao that it brings. */
export enum SacrificeKind {
  Active = 1,
  /** The miracle sacrifice. */
  Passive = 2,
}

export const SACRIFICE_KINDS = [SacrificeKind.Active, SacrificeKind.Passive] as const;

/** Draws at once, the most first. */
export const HUNDRED_DRAWS = 100;
export const MANY_DRAWS = 10;

/** The lists of a level, the rarest first, as `drop` has their weights. */
export const YIELDS = ["lingbao_s", "lingbao_a", "lingbao_b", "lingbao_chips"] as const;

export const sacrificeOf = (kind: number): VQAntiqueSacrificeTbl | undefined =>
  VQAntiqueSacrificeTbl.getAllCfg().find(({ type }) => type === kind);

export const levelsOf = (kind: number): VQAntiqueSacrificeUpgradeTbl[] =>
  VQAntiqueSacrificeUpgradeTbl.getAllCfg()
    .filter((row) => row.sacrifice_id === kind)
    .sort((a, b) => a.level - b.level);

/** The level comes by itself, as soon as atlas, grade and the server's age allow it. */
export function levelReached(record: UserDataGS2C, now: number, dayBegin: number): number {
  const day = dayNumber(record.svrOpenTime, now, dayBegin);
  const rows = levelsOf(SacrificeKind.Active);
  const next = rows.findIndex(
    ({ library_lv, role_grade, sever_day }) =>
      record.lingbaobattleData.tujianLv < library_lv ||
      record.shipGrade < role_grade ||
      day < sever_day,
  );
  return next < 0 ? rows.length : next;
}

/** 0 for what is no lingbao. */
export const lingbaoQuality = (id: number): number =>
  VQLingBaoStarLvTbl.getCfg(VQLingBaoTbl.getCfg(id)?.starLv ?? 0)?.quality ?? 0;

/** The lingbao that begins at this star row. */
export const pieceOfStar = (star: number): number =>
  VQLingBaoTbl.getAllCfg().find(({ starLv }) => starLv === star)?.id ?? 0;

const TIERS = ["count2", "count3"] as const;

/** Draws since such a prize came last, for the row's guarantee `tier`. */
export const drawsTowards = (one: VQ_AntiqueSacrificeOne | undefined, tier: number): number =>
  one?.[TIERS[tier]] ?? 0;

export function setDrawsTowards(one: VQ_AntiqueSacrificeOne, tier: number, draws: number): void {
  one[TIERS[tier]] = draws;
}

export interface ScoreTrack {
  /** Points of this round. */
  score: number;
  rows: readonly ScoreRow[];
  /** The next reward's place in `rows`. */
  next: number;
}

/** Every draw brings points. After the last reward the first comes again. */
export function scoreTrackOf({ oneDic, scoreTaken }: AntiqueSacrificeData): ScoreTrack {
  const rows = VQAntiqueSacrificeExpTbl.getAllCfg();
  const total = Object.values(oneDic).reduce(
    (sum, { cfgId, allCount }) => sum + allCount * (sacrificeOf(cfgId)?.exp ?? 0),
    0,
  );
  const round = Math.floor(scoreTaken / rows.length);
  const score = total - round * (VQAntiqueSacrificeExpTbl.maxExp ?? 0);
  return { score, rows, next: scoreTaken % rows.length };
}

export const isScoreDue = ({ score, rows, next }: ScoreTrack): boolean => score >= rows[next].exp;

export type LevelReward = VQAntiqueSacrificeRewardTbl;

export const levelRewards = (): readonly LevelReward[] => VQAntiqueSacrificeRewardTbl.getAllCfg();

export const isLevelRewardReached = (data: AntiqueSacrificeData, row: LevelReward): boolean =>
  data.lv >= row.lv && (data.oneDic[row.type]?.allCount ?? 0) >= row.sacrificeNum;

export const isLevelRewardDue = (data: AntiqueSacrificeData, row: LevelReward): boolean =>
  isLevelRewardReached(data, row) && !data.levelTaken.includes(row.id);
