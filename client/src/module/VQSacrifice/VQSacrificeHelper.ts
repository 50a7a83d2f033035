/*
 * Keeps the state that the sacrifice's screens share and reads their tables and stock for them. It
 * is static, so it outlives each view and needs `reset` when a player comes in. `findNews`
 * compares the present level with the highest one looked at, and `markNewsSeen` stores the present
 * level, from which the next search starts.
 */
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import type { AntiqueSacrificeData } from "../../../message/vq/VQAntiqueMsg";
import { DC } from "../../manager/DataCenter";
import {
  type ItemKey,
  type ItemPair,
  type VQAntiqueSacrificeTbl,
  type VQAntiqueSacrificeUpgradeTbl,
} from "../../tbl";
import {
  HUNDRED_DRAWS,
  levelsOf,
  MANY_DRAWS,
  SACRIFICE_KINDS,
  SacrificeKind,
  sacrificeOf,
  YIELDS,
} from "./rules";

export interface SacrificeCost {
  id: number;
  key: ItemKey;
  need: number;
  price: ItemPair[];
  has: number;
  /** The draws that the stock reaches for. */
  times: number;
}

/** What the sacrifice's screens share. */
export class VQSacrificeHelper {
  static readonly PURCHASE_LIMIT_1 = MANY_DRAWS;
  static readonly PURCHASE_LIMIT_2 = HUNDRED_DRAWS;

  static type: number = SacrificeKind.Active;
  /** The last draw was asked for below a result. */
  static isInLotteryView = false;
  /** There are lingbao that a level has brought, and nobody has looked at them. */
  static newLingBao = false;
  static newLingBaoIdArr: number[] = [];

  /** For the player who comes in. */
  static reset(): void {
    VQSacrificeHelper.type = SacrificeKind.Active;
    VQSacrificeHelper.isInLotteryView = VQSacrificeHelper.newLingBao = false;
    VQSacrificeHelper.newLingBaoIdArr = [];
  }

  static get data(): AntiqueSacrificeData {
    return DC.selfVo.vq_antique.sacrifice;
  }

  static getCfg(type: number): VQAntiqueSacrificeTbl | undefined {
    return sacrificeOf(type);
  }

  static getCost(type: number): SacrificeCost | undefined {
    const row = VQSacrificeHelper.getCfg(type);
    if (!row) return undefined;
    const [[key, need]] = row.cost;
    const has = DC.getItemCostNum(key);
    // Rounded down: a stock of 25 at 10 a draw gives 2.
    return { id: row.type, key, need, price: row.price, has, times: Math.floor(has / need) };
  }

  static getCurrentLevel(): number {
    // A type may have fewer levels than the player has reached: level 12 with 10 rows gives 10.
    return Math.min(VQSacrificeHelper.data.lv, levelsOf(VQSacrificeHelper.type).length);
  }

  static getUpgradeArr(type: number): VQAntiqueSacrificeUpgradeTbl[] {
    return levelsOf(type);
  }

  static getUpgradeCfg(type: number, lv: number): VQAntiqueSacrificeUpgradeTbl | undefined {
    return levelsOf(type).find(({ level }) => level === lv);
  }

  static get seenLevels(): number[] {
    const { VQSacrifice } = CustomIndexEm;
    return (
      DC.getCustomData<number[]>(VQSacrifice, CustomKey.VQSacrificeProbabilityNewLingBao) ?? []
    );
  }

  /** Looks for what has come since the last level that the player has looked at. */
  static findNews(): void {
    const { lv } = VQSacrificeHelper.data;
    // The 0 covers a player who has looked at nothing yet, for whom `Math.max` would give
    // -Infinity.
    const seen = Math.max(0, ...VQSacrificeHelper.seenLevels);
    const ids = SACRIFICE_KINDS.flatMap((type) => {
      // Only the two end levels are compared. If the seen level has no row, nothing is known and
      // all that the present level brings is new.
      const known = VQSacrificeHelper.lingbaoOf(type, seen);
      return VQSacrificeHelper.lingbaoOf(type, lv).filter((id) => !known.includes(id));
    });
    VQSacrificeHelper.newLingBaoIdArr = lv > seen ? ids : [];
    VQSacrificeHelper.newLingBao = VQSacrificeHelper.newLingBaoIdArr.length > 0;
  }

  static markNewsSeen(): void {
    // The level is added to the stored ones. Repeats do no harm, since `findNews` takes the
    // highest.
    DC.setCustomData(CustomIndexEm.VQSacrifice, CustomKey.VQSacrificeProbabilityNewLingBao, [
      ...VQSacrificeHelper.seenLevels,
      VQSacrificeHelper.data.lv,
    ]);
    VQSacrificeHelper.newLingBao = false;
    VQSacrificeHelper.newLingBaoIdArr = [];
  }

  /** The whole ones that a level can bring. */
  static lingbaoOf(type: number, lv: number): number[] {
    const row = VQSacrificeHelper.getUpgradeCfg(type, lv);
    // The last list in `YIELDS` holds the fragments and is cut off, so this relies on its order. A
    // level without a row brings nothing.
    return row ? YIELDS.slice(0, -1).flatMap((list) => row[list].map(([id]) => Number(id))) : [];
  }
}
