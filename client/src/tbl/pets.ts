import { sheet, table } from "./accessor";
import type { AttrPair, ItemPair } from "./cells";
import { VQQualityTbl } from "./globals";
import { append } from "./groups";
import * as tbl from "./rows/pets";

/** Cuts off a ring in the compose links. */
const MAX_CHAIN_STEPS = 99;
/** Every pet learns its active skill at this quality. */
const ACTIVE_SKILL_QUALITY = 400;

/** One slot of a compose. A `materialId` below 10000 is a raw quality, else one pet. */
export interface IDeputyCompoundPreviewData {
  petId: number;
  materialId: number;
  desc: string;
  count: number;
  type: number;
}

/** Rows link into compose chains while they load, each to a predecessor that stands before it. */
export class VQPetTbl extends table(tbl.VQPet, "id").of<VQPetTbl>() {
  static readonly ARRAY: VQPetTbl[] = [];
  static readonly typeMap = new Map<number, VQPetTbl[]>();
  static readonly petPassiveUnlockQuality = new Map<number, number[]>();

  /** The next step; 0 at the top. */
  compoundPetId = 0;
  maxPetId = 0;
  /** 0 when the predecessor stands later in the sheet, as a reborn pet's does. */
  minPetId = 0;

  /** The kind, which a pet's id begins with. */
  static getType(id: number): number {
    return Math.floor(id / 10000);
  }

  /** The row that this pet composes into. */
  static getDeputyCfg(id: number): VQPetTbl | undefined {
    return VQPetTbl.getCfg(VQPetTbl.getCfg(id)?.compoundPetId ?? 0);
  }

  /** Slots: 0 normal attack, 1 active skill, 2 star skill. 0 means no requirement. */
  static getPetSkillUnlockQuality(_petId: number, index: number): number {
    return index === 1 ? ACTIVE_SKILL_QUALITY : 0;
  }

  static getPetPassiveUnlockQuality(petId: number, index: number): number {
    const known = VQPetTbl.petPassiveUnlockQuality;
    if (VQPetTbl.DIC && !known.has(petId))
      known.set(petId, VQPetTbl.findPetPassiveUnlockQuality(petId));
    return known.get(petId)?.[index] ?? 0;
  }

  static findPetSkillUnlockQuality(petId: number): number[] {
    return unlockQualities(petId, (pet) => pet.getSkills(), [0, 0, 0]);
  }

  static findPetPassiveUnlockQuality(petId: number): number[] {
    return unlockQualities(petId, (pet) => pet.getPassiveSkills(), []);
  }

  getMaxDeputy(): VQPetTbl {
    return VQPetTbl.getCfg(this.maxPetId) ?? this;
  }

  /** The top after one rebirth; the old top when there is none. */
  getRebirthMaxPet(): VQPetTbl {
    const top = this.getMaxDeputy();
    const rebirth = VQPetRebirthTbl.getCfgPetId(top.id);
    return (rebirth && VQPetTbl.getCfg(rebirth.rebirth_id)?.getMaxDeputy()) ?? top;
  }

  /** The first row from here upward of grade 3 or more, else the top. */
  getATbl(): VQPetTbl {
    let reached = VQPetTbl.getCfg(this.id) ?? this;
    for (let moves = 0; moves <= 100 && reached.getRealQuatily() < 3; moves++) {
      const next = VQPetTbl.getDeputyCfg(reached.id);
      if (!next) break;
      reached = next;
    }
    return reached;
  }

  /** One slot for each material pet of the compose that gives this row. */
  getCompoundMaterialArr(): IDeputyCompoundPreviewData[] {
    const desc = this.compound_desc?.split(",")[0] ?? "";
    return (this.compound ?? []).flatMap(([material, count]) =>
      Array.from({ length: Number(count) }, () => ({
        petId: this.id,
        materialId: Number(material),
        desc,
        count: 1,
        type: this.type,
      })),
    );
  }

  getDeputyCompoundLen(): number {
    return this.getCompoundMaterialArr().length;
  }

  getRealQuatily(): number {
    return VQQualityTbl.getRealQuality(this.quality);
  }

  /** Normal attack, active skill, star skill; 0 = not learned yet. */
  getSkills(): number[] {
    return [this.attack_id, this.active_id ?? 0, this.star_id ?? 0];
  }

  getPassiveSkills(): number[] {
    return this.passive_ids ?? [];
  }

  override onLoad(): void {
    VQPetTbl.ARRAY.push(this);
    append(VQPetTbl.typeMap, VQPetTbl.getType(this.id), this);
    this.maxPetId = this.id;
    if (!this.compound_deputy) {
      this.minPetId = this.id;
      return;
    }
    const earlier = chainDown(this.compound_deputy);
    if (earlier.length > 0) earlier[0].compoundPetId = this.id;
    for (const row of earlier) {
      row.maxPetId = this.id;
      this.minPetId = row.id;
    }
  }
}

/** A pet's row and those that it is composed from, downward. */
function chainDown(id: number): VQPetTbl[] {
  const chain: VQPetTbl[] = [];
  let row = VQPetTbl.getCfg(id);
  while (row && chain.length < MAX_CHAIN_STEPS) {
    chain.push(row);
    row = VQPetTbl.getCfg(row.compound_deputy ?? 0);
  }
  return chain;
}

/** For each skill of the pet's last form, the quality of the lowest row that has it. */
function unlockQualities(
  petId: number,
  skillsOf: (pet: VQPetTbl) => number[],
  qualities: number[],
): number[] {
  const last = VQPetTbl.getCfg(petId)?.getRebirthMaxPet();
  if (!last) return qualities;
  const wanted = skillsOf(last);
  for (const row of chainDown(last.id)) {
    skillsOf(row).forEach((skill, slot) => {
      if (skill && skill === wanted[slot]) qualities[slot] = row.quality;
    });
  }
  return qualities;
}

export class VQPetBondTbl extends table(tbl.VQPetBond, "id") {
  static getCfgs(type: number): VQPetBondTbl[] {
    return VQPetBondTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQPetEquipmentTbl extends table(tbl.VQPetEquipment, "id") {}

export class VQPetLvTbl extends sheet(tbl.VQPetLv, "id").of<VQPetLvTbl>() {
  static getCfg(petId: number, lv: number): VQPetLvTbl | undefined {
    return VQPetLvTbl.DIC?.get(petId * 1000 + lv);
  }

  /** For reaching this level. */
  getCost(): ItemPair[] {
    return this.cost ?? [];
  }
}

export class VQPetPreviewTbl extends table(tbl.VQPetPreview, "ID") {}

export class VQPetRebirthTbl extends table(tbl.VQPetRebirth, "id") {
  static getCfgPetId(petId: number): VQPetRebirthTbl | undefined {
    return VQPetRebirthTbl.getAllCfg().find((row) => row.pet_id === petId);
  }
}

export class VQPetSkillLvTbl extends table(tbl.VQPetSkillLv, "pet_lv") {}

export class VQPetSkinTbl extends table(tbl.VQPetSkin, "talentGroup") {}

export class VQPetTalentTbl extends table(tbl.VQPetTalent, "id") {
  static getCfgArrByGroup(group: number): VQPetTalentTbl[] {
    return VQPetTalentTbl.getAllCfg().filter((row) => row.talentGroup === group);
  }
}

export class VQPetshopTbl extends table(tbl.VQPetshop, "id") {}

export class VQPetPropPassiveTbl extends table(tbl.VQPropPassive, "id") {
  static getCfgByLv(skillId: number, level: number): VQPetPropPassiveTbl | undefined {
    return VQPetPropPassiveTbl.getAllCfg().find(
      (row) => row.SkillID === skillId && row.passiveLevel === level,
    );
  }
}

export class VQSuperWeaponTbl extends table(tbl.VQSuperWeapon, "id") {}

export class VQPetSuperWeaponLevelTbl extends sheet(
  tbl.VQSuperWeaponLv,
  "id",
).of<VQPetSuperWeaponLevelTbl>() {
  static getCfg(id: number, lv: number): VQPetSuperWeaponLevelTbl | undefined {
    return VQPetSuperWeaponLevelTbl.DIC?.get(id * 1000 + lv);
  }

  getCost(): ItemPair[] {
    return [...this.cost, ...(this.sp_cost ?? [])];
  }

  getProp(): AttrPair[] {
    return this.props;
  }

  /** The last level answers with its own. */
  getNextProp(): AttrPair[] {
    return (VQPetSuperWeaponLevelTbl.DIC?.get(this.id + 1) ?? this).props;
  }
}
