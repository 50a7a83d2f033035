import {
  type ItemPair,
  VQBossTowerTbl,
  VQBossWantedTbl,
  VQMainLevelTbl,
  VQMainTowerTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FightSettlementType } from "../../VQDefines";
import type { RewardEntry } from "../item/RewardEntry";

/** A finished fight, as the settlement screens get it. */
export interface FightSettlementData {
  type: FightSettlementType;
  isWin: boolean;
  /** The level's id, or what the mode's own screen is opened with afterwards. */
  params?: number;
  /** Runs once, when the player leaves the settlement. */
  endCallback?: () => void;
  reward?: readonly (Readonly<ItemPair> | RewardEntry)[];
  /** In place of the level's name. */
  title?: string;
  /** The level's `mainLevelType`: 0 is an ordinary one, any other a chief's. */
  style?: number;
}

/** Of a fight that only counts harm. Nothing where it came too late to count. */
export function harmTitle(harm: number, best = Infinity): string | undefined {
  if (harm <= 0) return undefined;
  return `本场伤害 ${StringUtils.convertNum(harm)}${harm > best ? "，新的最高" : ""}`;
}

export function makeLevelFightSettlementData(
  levelID: number,
  win: boolean,
  endCallback?: () => void,
): FightSettlementData {
  const row = VQMainLevelTbl.getCfg(levelID);
  const data = outcomeOf(FightSettlementType.mainLevel, row, win);
  return { ...data, params: levelID, endCallback, style: row?.mainLevelType ?? 0 };
}

export function makeTowerFightSettlementData(
  levelID: number,
  win: boolean,
  endCallback?: () => void,
): FightSettlementData {
  const row = VQMainTowerTbl.getCfg(levelID);
  const data = outcomeOf(FightSettlementType.mainTower, row, win);
  return { ...data, params: levelID, endCallback, style: row?.mainLevelType ?? 0 };
}

export function makeBossFightSettlementData(cfgID: number, win: boolean): FightSettlementData {
  return outcomeOf(FightSettlementType.BossWanted, VQBossWantedTbl.getCfg(cfgID), win);
}

export function makeBossTowerFightSettlementData(cfgID: number, win: boolean): FightSettlementData {
  return outcomeOf(FightSettlementType.BossTower, VQBossTowerTbl.getCfg(cfgID), win);
}

function outcomeOf(
  type: FightSettlementType,
  row: { reward: ItemPair[] | null } | undefined,
  isWin: boolean,
): FightSettlementData {
  return { type, isWin, reward: (isWin && row?.reward) || [] };
}
