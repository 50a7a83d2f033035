/*
 * Gives the antique and magic weapon sheets their accessors, with lookups by quality, level and
 * star. VQAntiqueLvTbl groups its rows by level as they load, the highest library level is worked
 * out on demand, and the system settings bypass the dictionary altogether.
 */
import { sheet, table } from "./accessor";
import { groups } from "./groups";
import * as tbl from "./rows/treasures";

export class VQAntiqueTbl extends table(tbl.VQAntique, "id") {}

export class VQAntiqueAuraTbl extends table(tbl.VQAntiqueAura, "id") {}

export class VQAntiqueAwakeningTbl extends table(tbl.VQAntiqueAwakening, "id") {
  /** The raw quality must match: 401 does not find 400. */
  static getCfgByQuality(quality: number): VQAntiqueAwakeningTbl | undefined {
    return VQAntiqueAwakeningTbl.getAllCfg().find((row) => row.quality === quality);
  }
}

export class VQAntiqueLibraryTbl extends table(tbl.VQAntiqueLibrary, "libraryLv") {
  private static _maxLv = 0;

  static getMaxLv(): number {
    // While the result is 0 it is worked out again, so a call before the load does no harm; after
    // that it is kept. The leading 0 keeps an empty sheet from giving -Infinity.
    return (VQAntiqueLibraryTbl._maxLv ||= Math.max(
      0,
      ...VQAntiqueLibraryTbl.rows.map((row) => row.libraryLv),
    ));
  }
}

export class VQAntiqueLvTbl extends table(tbl.VQAntiqueLv, "id") {
  static readonly lvDic = groups<VQAntiqueLvTbl>();

  /** The rows of a level that are plain level-ups. */
  static getCfgArr(lv: number): VQAntiqueLvTbl[] {
    return VQAntiqueLvTbl.lvDic[lv]?.filter((row) => row.btnType === 1) ?? [];
  }

  override onLoad(): void {
    (VQAntiqueLvTbl.lvDic[this.level] ??= []).push(this);
  }
}

export class VQAntiqueStarLvTbl extends table(tbl.VQAntiqueStarLv, "id") {
  /** A row's id is the weapon's raw quality plus the star. */
  static getCfgById(id: number, star: number): VQAntiqueStarLvTbl | undefined {
    const weapon = VQAntiqueTbl.getCfg(id);
    // Quality 400 with star 3 leads to id 403. An unknown weapon gives undefined.
    return weapon && VQAntiqueStarLvTbl.getCfg(weapon.quality + star);
  }
}

export class VQAntiqueSuitTbl extends table(tbl.VQAntiqueSuit, "id") {}

export class VQAntiqueSuitSkillTbl extends table(tbl.VQAntiqueSuitSkill, "skillId") {}

/** Its one row lives in `cfg` and in no dictionary. */
export class VQAntiqueSysSettingTbl extends sheet(tbl.VQAntiqueSysSetting, "id") {
  static cfg: VQAntiqueSysSettingTbl | undefined;

  static getCfg(): VQAntiqueSysSettingTbl | undefined {
    return VQAntiqueSysSettingTbl.cfg;
  }

  /**
   * Replaces the base's filing without calling it, so DIC and rows stay empty, onLoad does not
   * run, and a later row would take the place of an earlier one.
   */
  override enterInto(): void {
    VQAntiqueSysSettingTbl.cfg = this;
  }
}

export class VQMagicWeaponTbl extends table(tbl.VQMagicweapon, "id") {}

export class VQMagicWeaponLvTbl extends table(tbl.VQMagicweaponLevel, "id") {}
