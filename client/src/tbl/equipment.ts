/*
 * Gives the sheets of equipment, marks and gems their accessors. Several sheets are found by more
 * than one number, so these are packed into one key, and the lookup beside each key has to build
 * it in exactly the same way. The top values are gathered row by row in `onLoad` and are 0 until
 * then.
 */
import { type Accessor, sheet, table } from "./accessor";
import { append } from "./groups";
import * as tbl from "./rows/equipment";

/**
 * All rows of a group share one key, and a later row replaces an earlier one under it. Group 12 is
 * therefore found under 120000.
 */
export class VQEquipAffixTbl extends table(tbl.VQEquipAffix, "id", (row) => row.group * 10000) {
  /** The last row of the group stands for it. */
  static getCfgGroup(group: number): VQEquipAffixTbl | undefined {
    return VQEquipAffixTbl.getCfg(group * 10000);
  }
}

/**
 * Position 3 with grade 12 becomes 30012, so a grade must stay below 10000.
 */
export class VQEquipInfoTbl extends sheet(tbl.VQEquipInfo, (row) => row.pos * 10000 + row.grade) {
  static getCfg(pos: number, grade: number): VQEquipInfoTbl | undefined {
    return VQEquipInfoTbl.DIC?.get(pos * 10000 + grade);
  }
}

export class VQEquipmentTbl extends table(tbl.VQEquipment, "id").of<VQEquipmentTbl>() {
  /** A piece is made for one position, and its name says which. */
  getName(_pos?: number): string {
    return this.name;
  }
}

export class VQEquipmentMarkGeneralTbl extends table(tbl.VQEquipmentMarkGeneral, "id") {
  static readonly equipMarkCount = 4;
}

export class VQEquipmentMarkLevelTbl extends table(tbl.VQEquipmentMarkLevel, "id") {}

export class VQEquipRefineTbl extends table(tbl.VQEquipmentRefine, "id") {}

export class VQEquipRefineSuitTbl extends table(tbl.VQEquipmentRefineSuit, "id") {}

export class VQEquipsuitTbl extends table(tbl.VQEquipsuit, "id") {}

export class VQEquitmentMarkAffixTbl extends table(
  tbl.VQEquitmentMarkAffix,
  "id",
  (row) => `${row.affix_type}_${row.affix_pos}_${row.affix_quality}`,
) {
  /**
   * The arguments go into the key in the order type, position, quality: 2, 1 and 4 make "2_1_4".
   */
  static getCfgByArgs(
    type: number,
    pos: number,
    quality: number,
  ): VQEquitmentMarkAffixTbl | undefined {
    return VQEquitmentMarkAffixTbl.getCfg(`${type}_${pos}_${quality}`);
  }
}

export class VQEquitmentMarkResonanceTbl extends (sheet(
  tbl.VQEquitmentMarkResonance,
  "id",
) as Accessor<tbl.VQEquitmentMarkResonance>) {
  private static readonly byType = new Map<number, VQEquitmentMarkResonanceTbl[]>();

  /** The stages of each mark type. */
  static getAllCfg(): Map<number, VQEquitmentMarkResonanceTbl[]> {
    // Hands out the stored map by type, not a list of rows as one would expect from the name.
    return VQEquitmentMarkResonanceTbl.byType;
  }

  override onLoad(): void {
    append(VQEquitmentMarkResonanceTbl.byType, this.type, this);
  }
}

export class VQGemstone1Tbl extends table(tbl.VQGemstone, "id") {}

export class VQGemStoneTbl extends table(tbl.VQGemstone2, "id") {
  /** The id of the same gem one level up; 0 at the top. */
  static getNextGrade(id: number): number {
    const gem = VQGemStoneTbl.getCfg(id);
    const next = VQGemStoneTbl.getCfg(id + 1);
    // The next id may already belong to another gem, so the level has to follow on as well. If gem
    // 109 has level 9 and 110 has level 1, the answer for 109 is 0. An unknown id gives 0 too.
    return gem && next?.level === gem.level + 1 ? next.id : 0;
  }
}

/**
 * Part 4 with hole 2 becomes 402, so hole numbers must stay below 100.
 */
export class VQGemStoneHoleTbl extends sheet(
  tbl.VQGemstone2Hole,
  (row) => row.equippart * 100 + row.hole,
) {
  static getCfg(equipIdx: number, holeIdx: number): VQGemStoneHoleTbl | undefined {
    return VQGemStoneHoleTbl.DIC?.get(equipIdx * 100 + holeIdx);
  }

  static readonly getAll = VQGemStoneHoleTbl.getAllCfg;
}

export class VQGemStoneHoleUnlockTbl extends table(tbl.VQGemstone2HoleUnlock, "id") {
  static Max = 0;

  override onLoad(): void {
    // Keeps a running maximum, so the order of the rows doesn't matter.
    VQGemStoneHoleUnlockTbl.Max = Math.max(VQGemStoneHoleUnlockTbl.Max, this.id);
  }
}

export class VQGemStoneUpgradeTbl extends table(tbl.VQGemstone2Upgrade, "main_level") {
  static MaxLevel = 0;

  override onLoad(): void {
    VQGemStoneUpgradeTbl.MaxLevel = Math.max(VQGemStoneUpgradeTbl.MaxLevel, this.main_level);
  }
}

export class VQGemstoneHoleTbl extends table(tbl.VQGemstoneHole, "id") {}

export class VQGemstoneSuitTbl extends table(tbl.VQGemstoneSuit, "id") {}

export class VQGemstone1UpgradeTbl extends table(tbl.VQGemstoneUpgrade, "id") {}

export class VQGemstoneUpgradewishTbl extends table(tbl.VQGemstoneUpgradewish, "id") {}

export class VQPetEquimentAffixTbl extends table(
  tbl.VQPetEquimentAffix,
  "id",
  (row) => row.group * 10000,
) {
  static getCfgGroup(group: number): VQPetEquimentAffixTbl | undefined {
    // Works as in `VQEquipAffixTbl`: the last row loaded for group 3 answers under 30000.
    return VQPetEquimentAffixTbl.getCfg(group * 10000);
  }
}

export class VQSpecialEquipInfoTbl extends table(tbl.VQSpecialEquipInfo, "id") {}
