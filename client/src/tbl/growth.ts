/*
 * Serves the sheets of character growth: fairies, fates, mythical animals and role talents. Some
 * lookups scan the rows on demand, while the animal sheets also build static indexes in `onLoad`,
 * one row at a time. Those indexes follow load order and are complete once the whole sheet is in.
 * A node of a bloodline is found through a key computed from its type and number, and its
 * experience and level limits both go through that lookup. The activation state of a talent comes
 * from the player's record instead of the sheet.
 */
import { clamp } from "../../../engine/core";
import { settings, table } from "./accessor";
import type { ItemPair } from "./cells";
import { groups, type Groups } from "./groups";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/growth";

export class VQFairyBadgeTbl extends table(tbl.VQFairyBadge, "id") {}

export class VQFairyFettetesEffectTbl extends table(tbl.VQFairyFettetesEffect, "id") {}

export class VQFairyFettetsTbl extends table(tbl.VQFairyFettets, "id") {
  static getFettersByType(type: number): VQFairyFettetsTbl[] {
    return VQFairyFettetsTbl.getAllCfg().filter((row) => row.fairyNamebook_ID === type);
  }
}

export class VQFairyLevelTbl extends table(tbl.VQFairyLevel, "id") {}

export class VQFairySkillTbl extends table(tbl.VQFairySkill, "id") {
  static getCfgBySkill(skillId: number, level: number): VQFairySkillTbl | undefined {
    return VQFairySkillTbl.getAllCfg().find(
      (row) => row.skillId === skillId && row.skillLevel === level,
    );
  }
}

export class VQFairyBadgeShopTbl extends table(tbl.VQFairybadgeShop, "id") {
  static getShopArr(type: number): VQFairyBadgeShopTbl[] {
    return VQFairyBadgeShopTbl.getAllCfg().filter((row) => row.fairyType === type);
  }
}

export class VQFateTbl extends table(tbl.VQFate, "id").of<VQFateTbl>() {
  /** Grades 1 to 4. */
  getBuffByLv(level: number): [buff: number, description: string, fights: number] {
    // The cast lets the compiler check the three column names as those of grade 1, while the real
    // grade is used at run time. Level 3 reads `buff3`, `buff3Des` and `buff3Time`; level 0 is
    // read as 1 and level 9 as 4.
    const buff = `buff${clamp(level, 1, 4)}` as "buff1";
    return [this[buff], this[`${buff}Des`], this[`${buff}Time`]];
  }
}

export class VQFateProbabilityTbl extends table(tbl.VQFateProbability, "id") {
  static readonly getCfgs = VQFateProbabilityTbl.getAllCfg;
}

export class VQFateSettingTbl extends settings(tbl.VQFateSetting) {
  static readonly getCfgs = VQFateSettingTbl.getAllCfg;
}

export class VQLoongTbl extends table(tbl.VQLoong, "id") {
  static readonly getCfgById = VQLoongTbl.getCfg;

  static getCfgByPageAndOrder(page: number, order: number): VQLoongTbl | undefined {
    return VQLoongTbl.getAllCfg().find((row) => row.page === page && row.order === order);
  }
}

export class VQMythicalAnimalsTbl extends table(tbl.VQMythicalAnimals, "stage") {
  /**
   * Holds just the stages whose `skin` is filled in, in load order.
   */
  static readonly skinList: VQMythicalAnimalsTbl[] = [];

  override onLoad(): void {
    if (this.skin) VQMythicalAnimalsTbl.skinList.push(this);
  }
}

export class VQMythicalAnimalsAwakeTbl extends table(tbl.VQMythicalAnimalsAwake, "id") {}

export class VQMythicalAnimalsAwakeAdvencedTbl extends table(
  tbl.VQMythicalAnimalsAwakeAdvenced,
  "id",
) {}

export class VQMythicalAnimalsBloodTbl extends table(tbl.VQMythicalAnimalsBlood, "id") {
  static readonly typeArr: number[] = [];
  /** The number of branches of each bloodline. */
  static readonly maxByType: Record<number, number | undefined> = {};
  /** The nodes of a branch, under "type_subtype". */
  static readonly dataByType = groups<VQMythicalAnimalsBloodTbl>();

  override onLoad(): void {
    const { typeArr, maxByType, dataByType } = VQMythicalAnimalsBloodTbl;
    if (!typeArr.includes(this.type)) typeArr.push(this.type);
    // Keeps the highest subtype met so far, which equals the number of branches as long as
    // subtypes count from 1 without gaps: 1, 2 and 3 give 3.
    maxByType[this.type] = Math.max(maxByType[this.type] ?? 0, this.subtype);
    // Type 2 with subtype 3 goes under "2_3". Readers must build the key in the same way, and rows
    // loaded a second time are appended to the same list.
    (dataByType[`${this.type}_${this.subtype}`] ??= []).push(this);
  }
}

export class VQMythicalAnimalsBloodNodeTbl extends table(tbl.VQMythicalAnimalsBloodNode, "id") {
  static getNode(type: number, node: number): VQMythicalAnimalsBloodNodeTbl | undefined {
    // The key holds the node in its last two digits: type 3 with node 7 gives 307. Node numbers
    // must stay below 100, or they would reach into the next type.
    return VQMythicalAnimalsBloodNodeTbl.getCfg(type * 100 + node);
  }

  /** The experience of one level of a node. */
  static getMaxExp(type: number, node: number): number {
    // A node that is not in the sheet gives 0, so check for that before dividing by the result.
    return VQMythicalAnimalsBloodNodeTbl.getNode(type, node)?.exp ?? 0;
  }

  static getMaxLv(type: number, node: number): number {
    return VQMythicalAnimalsBloodNodeTbl.getNode(type, node)?.level_max ?? 0;
  }
}

export class VQMythicalAnimalsSettingTbl extends settings(tbl.VQMythicalAnimalsSetting) {
  /** The price of each reset of a week. */
  static get talent_reset(): ItemPair[] | undefined {
    return VQMythicalAnimalsSettingTbl.reset;
  }
}

export class VQMythicalAnimalsSkinTbl extends table(tbl.VQMythicalAnimalsSkin, "id") {}

export class VQMythicalAnimalsTalentTbl extends table(tbl.VQMythicalAnimalsTalent, "id") {
  static readonly typeArr: number[] = [];
  /** The levels of a talent, by type and then by group. */
  static readonly dataByType: Record<number, Groups<VQMythicalAnimalsTalentTbl> | undefined> = {};

  override onLoad(): void {
    const { typeArr, dataByType } = VQMythicalAnimalsTalentTbl;
    if (!typeArr.includes(this.type)) typeArr.push(this.type);
    // The inner group is created on the first row of a type and the list on the first row of a
    // group, so a reader must expect undefined at both levels.
    ((dataByType[this.type] ??= groups())[this.group] ??= []).push(this);
  }
}

export class VQMythicalAnimalsTalentLayoutTbl extends table(
  tbl.VQMythicalAnimalsTalentLayout,
  "id",
) {}

export class VQMythicalAnimalsUnlockTbl extends table(
  tbl.VQMythicalAnimalsUnlock,
  "id",
).of<VQMythicalAnimalsUnlockTbl>() {
  /** Type 5 keeps its count above the last four digits. */
  get taskNum(): number {
    // For type 5, a `para1` of 30012 gives 3; the other types use the number as it stands.
    return this.type === 5 ? Math.floor(this.para1 / 10000) : this.para1;
  }
}

export class VQRoleTalentTbl extends table(tbl.VQRoleTalent, "id") {
  static getCfgByNodeId(nodeId: number): VQRoleTalentTbl | undefined {
    return VQRoleTalentTbl.getAllCfg().find((row) => row.nodeId === nodeId);
  }
}

export class VQRoleTalentActivationTbl extends table(
  tbl.VQRoleTalentActivation,
  "id",
).of<VQRoleTalentActivationTbl>() {
  static readonly getCfgAll = VQRoleTalentActivationTbl.getAllCfg;

  /** 1 once the player has activated it. */
  getState(): number {
    // The optional chain stops at a missing record, and the fallback then makes the state 0, the
    // same as for a talent that is not activated.
    return Number(ownRecord()?.userRoleTalentData.talentSkillArr.includes(this.id) ?? false);
  }
}

export class VQRoleTransferTbl extends table(tbl.VQRoleTransfer, "job") {}
