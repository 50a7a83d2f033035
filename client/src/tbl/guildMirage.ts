/*
 * Picks rows for the ruin hunt and the mirage by thresholds, by chance or by column. The tier
 * lookups take the first or last row that passes a comparison, so they depend on sheets sorted by
 * rising threshold. The gathering points are collected by `onLoad` and handed out as one shared
 * list.
 */
import { chance } from "../../../engine/core";
import { settings, table } from "./accessor";
import * as tbl from "./rows/guildWorld";

export class VQGuildRuinHuntTbl extends table(tbl.VQGuildRuinHunt, "id") {
  /** A level above every tier falls back to the first. */
  static getStarIdByLv(level: number): number | undefined {
    // With title levels 10, 20 and 30, level 15 gets the tier of 20 and level 30 still its own,
    // but level 31 gets the tier of 10.
    return (
      VQGuildRuinHuntTbl.rows.find((row) => row.title_level >= level) ??
      VQGuildRuinHuntTbl.rows.at(0)
    )?.id;
  }
}

export class VQGuildRuinHuntEventTbl extends table(tbl.VQGuildRuinHuntEvent, "id") {}

export class VQGuildRuinSettingTbl extends settings(tbl.VQGuildRuinSetting) {
  static getValue<C extends keyof VQGuildRuinSettingTbl>(
    column: C,
  ): VQGuildRuinSettingTbl[C] | undefined {
    return VQGuildRuinSettingTbl.getCfg()?.[column];
  }
}

export class VQGuildTrapRewardTbl extends table(tbl.VQGuildTrapReward, "trap_type") {}

export class VQMirageTbl extends settings(tbl.VQMirage) {}

export class VQMirageBoxTbl extends table(tbl.VQMirageBox, "id") {}

export class VQMirageBoxrardTbl extends table(tbl.VQMirageBoxrard, "id") {}

export class VQMirageCarTbl extends table(tbl.VQMirageCar, "id") {
  /** The highest tier that the value reaches, at least the first. */
  static getCfgByValue(value: number): VQMirageCarTbl | undefined {
    // With thresholds 100 and 300, a value of 250 gives the tier of 100, and so does 50.
    return VQMirageCarTbl.rows.findLast((row) => row.pet <= value) ?? VQMirageCarTbl.rows.at(0);
  }
}

export class VQMirageCarGiftTbl extends table(tbl.VQMirageCarGift, "id") {
  /** The tier that the value works towards; past the top, the top. */
  static getCfgByValue(
    value: number,
    column?: "need" | "together_need" | "",
  ): VQMirageCarGiftTbl | undefined {
    return (
      VQMirageCarGiftTbl.rows.find((row) => row[column || "need"] > value) ??
      VQMirageCarGiftTbl.rows.at(-1)
    );
  }
}

export class VQMirageCheinTbl extends table(tbl.VQMirageChekin, "id") {
  /** A random blessing; in place of the previous one, its neighbour. */
  static getCfgByRandom(oldStr = ""): VQMirageCheinTbl | undefined {
    const { rows } = VQMirageCheinTbl;
    const i = Math.floor(chance.random() * rows.length);
    // The last row has no next one, so the row before it steps in. If the sheet has a single row
    // and it is the previous blessing, the result is undefined.
    return oldStr && rows[i]?.redpacket === oldStr ? (rows[i + 1] ?? rows[i - 1]) : rows[i];
  }
}

export class VQMirageGatherTbl extends table(tbl.VQMirageGather, "id") {
  private static readonly _points: VQMirageGatherTbl["gather"][] = [];

  static getPoints(): VQMirageGatherTbl["gather"][] {
    // Hands out the list itself, not a copy, so a caller that changes it changes it for everyone.
    return VQMirageGatherTbl._points;
  }

  override onLoad(): void {
    VQMirageGatherTbl._points.push(this.gather);
  }
}
