/*
 * Binds the sheets of lingbao and antique sacrifice to their keys and adds the lookups that go by
 * other columns. Most of these scan the rows on each call. Two tables group their rows from
 * `onLoad` instead, so their groups follow the sheet's order and are filled only by the load. The
 * highest library level is worked out at the first call that finds rows and then kept.
 */
import { settings, table } from "./accessor";
import { append, groups } from "./groups";
import * as tbl from "./rows/treasures";

export class VQAntiqueSacrificeTbl extends table(tbl.VQAntiqueSacrifice, "id") {}

export class VQAntiqueSacrificeExchangeTbl extends table(tbl.VQAntiqueSacrificeExchange, "id") {
  static getArr(): VQAntiqueSacrificeExchangeTbl[] {
    // `toSorted` returns a copy, so the table keeps its own order, on which lookups by position
    // rely.
    return VQAntiqueSacrificeExchangeTbl.rows.toSorted((a, b) => a.sort - b.sort);
  }
}

export class VQAntiqueSacrificeExpTbl extends table(tbl.VQAntiqueSacrificeExp, "id") {
  /** Looks its argument up as the id. */
  static readonly getCfgByType = VQAntiqueSacrificeExpTbl.getCfg;

  /**
   * This and `maxExp` read the last row, so the sheet must end with its highest level. Without
   * rows both are undefined.
   */
  static get maxId(): number | undefined {
    return VQAntiqueSacrificeExpTbl.rows.at(-1)?.id;
  }

  static get maxExp(): number | undefined {
    return VQAntiqueSacrificeExpTbl.rows.at(-1)?.exp;
  }
}

export class VQAntiqueSacrificeRateshowTbl extends table(tbl.VQAntiqueSacrificeRateshow, "id") {
  static readonly dataByType = groups<VQAntiqueSacrificeRateshowTbl>();

  override onLoad(): void {
    (VQAntiqueSacrificeRateshowTbl.dataByType[this.sacrifice_id] ??= []).push(this);
  }
}

export class VQAntiqueSacrificeRewardTbl extends table(tbl.VQAntiqueSacrificeReward, "id") {}

export class VQAntiqueSacrificeSpecialTbl extends table(tbl.VQAntiqueSacrificeSpecial, "id") {}

export class VQAntiqueSacrificeUpgradeTbl extends table(tbl.VQAntiqueSacrificeUpgrade, "id") {}

export class VQLingBaoTbl extends table(tbl.VQLingbao, "id") {
  static getCfgsByType(type: number): VQLingBaoTbl[] {
    return VQLingBaoTbl.getAllCfg().filter((row) => row.type === type);
  }

  static getCfgByFragId(fragId: number): VQLingBaoTbl | undefined {
    return VQLingBaoTbl.getAllCfg().find((row) => row.fragId === fragId);
  }
}

export class VQLingBaoLibraryTbl extends table(tbl.VQLingbaoLibrary, "libraryLv") {
  private static _maxLv = 0;

  static getMaxLv(): number {
    // `||=` keeps a result only once it is above 0, so a call that finds no rows does not fix the
    // answer. The leading 0 matters for the same reason: `Math.max()` of nothing is -Infinity,
    // which would be kept.
    return (VQLingBaoLibraryTbl._maxLv ||= Math.max(
      0,
      ...VQLingBaoLibraryTbl.rows.map((row) => row.libraryLv),
    ));
  }
}

export class VQLingBaoLvTbl extends table(tbl.VQLingbaoLv, "id") {
  static getCfgByLv(lv: number): VQLingBaoLvTbl | undefined {
    return VQLingBaoLvTbl.getAllCfg().find((row) => row.level === lv);
  }
}

export class VQLingBaoPosTbl extends table(tbl.VQLingbaoPos, "id") {
  /** In the order in which the slots open. */
  static getCfgByType(type: number): VQLingBaoPosTbl[] {
    return VQLingBaoPosTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQLingBaoSettingTbl extends settings(tbl.VQLingbaoSetting) {}

export class VQLingBaoStarLvTbl extends table(tbl.VQLingbaoStarLv, "id") {
  /**
   * Both columns must match; the result is a new list, empty if nothing fits.
   */
  static getCfgByQuality(step: number, quality: number): VQLingBaoStarLvTbl[] {
    return VQLingBaoStarLvTbl.getAllCfg().filter(
      (row) => row.step === step && row.quality === quality,
    );
  }
}

export class VQLingBaoSuggestTbl extends table(tbl.VQLingbaoSuggest, "id") {
  static readonly Steps: number[] = [];
  static readonly CfgsByStep = new Map<number, VQLingBaoSuggestTbl[]>();

  static getCfgsByStep(step: number): VQLingBaoSuggestTbl[] | undefined {
    return VQLingBaoSuggestTbl.CfgsByStep.get(step);
  }

  override onLoad(): void {
    // Must run before `append`, which puts the step into the map; afterwards no step would look
    // new. Rows with steps 2, 1, 2 leave `Steps` as [2, 1], in the order first seen.
    if (!VQLingBaoSuggestTbl.CfgsByStep.has(this.step)) VQLingBaoSuggestTbl.Steps.push(this.step);
    append(VQLingBaoSuggestTbl.CfgsByStep, this.step, this);
  }
}
