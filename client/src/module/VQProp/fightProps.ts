/** The attributes with which the hero and the pets go into a fight. */
import { lerp } from "../../../../engine/core";
import { ActorType } from "../../../message/enums";
import type { DeputyEquipPos, DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { PetTalenData } from "../../../message/game/userPetTalenMsg";
import {
  type AttrMap,
  type AttrPair,
  VQGemStoneTbl,
  VQPetLvTbl,
  VQPetPropPassiveTbl,
  VQPetSuperWeaponLevelTbl,
  VQPetTbl,
  VQQualityTbl,
  VQStdPropTbl,
} from "../../tbl";
import { getReachedTalents } from "../combat/world/petTalents";
import { petEquipment } from "../VQEquip/rules/PieceRules";
import {
  applyBonuses,
  type AttrList,
  type AttrSums,
  fillDefaults,
  MULTI,
  propMapMulti,
  propMapOf,
  sumProps,
} from "./attributes";

/** Of the attack, defence and life of the standard hero of a level, so much is every pet's too. */
const PET_SHARES = [
  { level: 12, share: 0.4 },
  { level: 30, share: 0.3 },
  { level: 60, share: 0.28 },
  { level: 90, share: 0.27 },
];
/** By a pet's `type`, from 1. */
export const ELEMENTS = ["BEAST", "PUPPET", "GHOST"];
/** What raises the damage of other elements: a pet deals none of theirs. */
const USELESS = ELEMENTS.map((own) =>
  ["NORMAL", ...ELEMENTS]
    .filter((element) => element !== own)
    .flatMap((element) => [`${element}_DMG_AMP`, `${element}_DMG_VAL_ADD`]),
);
const TEAM = "_TEAM";
const TEAM_OF = /_TEAM_?/;

type TalentOwner = Pick<SharedUserData, "userPetTaletData">;

/**
 * In place: adds `more`, turns each bonus of the team into the attribute that it raises for this
 * unit, and fills in the defaults. `index` is a pet's type.
 */
export function beforeProp(actor: ActorType, index: number, props: AttrMap, more: AttrList): void {
  const sums = new Map(Object.entries(props));
  prepare(actor, index, sums, more);
  for (const key of Object.keys(props)) if (!sums.has(key)) delete props[key];
  Object.assign(props, Object.fromEntries(sums));
}

function prepare(actor: ActorType, index: number, sums: AttrSums, more: AttrList): void {
  const element = actor === ActorType.Pet ? ELEMENTS[index - 1] : undefined;
  for (const [key, value] of more) sums.set(key, (sums.get(key) ?? 0) + value);
  sums.forEach((value, key) => {
    const [bonus, of] = partsOf(key);
    if (of === undefined) return;
    sums.delete(key);
    const isReduction = bonus === "DMG_REDUCE";
    const raised = isReduction ? `${of}_DMG_RED` : bonus;
    if (isReduction || !of || of === element) sums.set(raised, (sums.get(raised) ?? 0) + value);
  });
  if (element) for (const key of USELESS[index - 1]) sums.delete(key);
  fillDefaults(sums);
}

/** Each text is taken apart once. */
const parts = new Map<string, string[]>();

/** What a bonus of the team raises, and for which units of it. */
function partsOf(key: string): string[] {
  let found = parts.get(key);
  if (!found) parts.set(key, (found = key.split(TEAM_OF)));
  return found;
}

/** A new map. */
export function heroProps(propFight: object): AttrMap {
  const props = propMapOf(propFight);
  beforeProp(ActorType.Hero, 0, props, []);
  return propMapMulti(props);
}

/** All bonuses are applied, and no longer listed. Empty for a pet without a row. */
export function petProps(
  pet: DeputyGS2C,
  ownerProps: Readonly<AttrMap>,
  owner: TalentOwner | undefined,
): AttrPair[] {
  return [...petSumsBy(pet, owner)(inherited(ownerProps))];
}

/**
 * The same for what it has `inherited` of many owners' attributes in turn: what the pet brings itself
 * is counted once.
 */
export function petSumsBy(
  pet: DeputyGS2C,
  owner: TalentOwner | undefined,
): (heritage: AttrList) => AttrSums {
  const row = VQPetTbl.getCfg(pet.cfgId);
  if (!row) return () => new Map();
  const ratios = sumProps([...passiveRatios(row), ...talentRatios(row, owner)]);
  const own = new Map(
    sumProps([
      VQPetLvTbl.getCfg(row.id, pet.lv)?.prop,
      VQPetSuperWeaponLevelTbl.getCfg(row.superWeapon ?? 0, pet.swLv)?.props,
      ...pet.gemIdArr.map((id) => VQGemStoneTbl.getCfg(id)?.prop),
      ...wornByPet(pet.equipArr.at(0)).map((piece) => petEquipment.totalProps(piece)),
      ratios.map(([key, ratio]) => [key + MULTI, ratio]),
    ]),
  );
  return (heritage) => {
    const sums = new Map(own);
    prepare(ActorType.Pet, row.type, sums, heritage);
    applyBonuses(sums).forEach((_, key) => key.includes(MULTI) && sums.delete(key));
    return sums;
  };
}

/** Position by position. */
export function wornByPet(worn: DeputyEquipPos | null | undefined): EquipGS2C[] {
  return worn ? [...worn.pos1, ...worn.pos2, ...worn.pos3, ...worn.pos4] : [];
}

export function petTalentOf(
  owner: Partial<TalentOwner> | null | undefined,
  front: number | null,
  groupA: number | null,
  groupB: number | null,
): PetTalenData | null {
  return (
    owner?.userPetTaletData?.petTalenArr.find(
      (talent) =>
        talent.frontTalentGroup === front &&
        talent.talentGroupA === groupA &&
        talent.talentGroupB === groupB,
    ) ?? null
  );
}

/** A share of the hero's body, and all that is meant for the team or for an element. */
export function inherited(ownerProps: Readonly<AttrMap>): AttrPair[] {
  const heritage: AttrPair[] = [];
  for (const key of Object.keys(ownerProps)) {
    const value = ownerProps[key];
    if (key === "ATK" || key === "DEF" || key === "HP")
      heritage.push([key, petShareOf(key, value)]);
    else if (value && isForPets(key)) heritage.push([key, value]);
  }
  return heritage;
}

const isForPets = (key: string): boolean =>
  key.includes(TEAM) || ELEMENTS.some((element) => key.startsWith(element));

/**
 * Straight lines through the standard hero's shares. They go by his strength, not by his level, so
 * that a falling share never makes a pet weaker when he grows.
 */
function petShareOf(key: "ATK" | "DEF" | "HP", value: number): number {
  let from = { hero: 0, pet: 0 };
  for (const { level, share } of PET_SHARES) {
    const hero = VQStdPropTbl.getCfg(level)?.[key] ?? 0;
    const to = { hero, pet: hero * share };
    if (value < hero)
      return Math.floor(lerp(from.pet, to.pet, (value - from.hero) / (hero - from.hero)));
    from = to;
  }
  return Math.floor(value * PET_SHARES[PET_SHARES.length - 1].share);
}

/** A passive's level is the pet's grade. */
function passiveRatios(row: VQPetTbl): (AttrList | null | undefined)[] {
  const level = VQQualityTbl.getCfg(row.quality)?.ID ?? 1;
  return (row.prop_ids ?? [])
    .filter((id) => id > 0)
    .map((id) => VQPetPropPassiveTbl.getCfgByLv(id, level)?.propRatio);
}

function talentRatios(row: VQPetTbl, owner: TalentOwner | undefined): (AttrList | null)[] {
  const talent = petTalentOf(owner, row.frontTalentgroup, row.talentGroupA, row.talentGroupB);
  return getReachedTalents(talent).map((node) => node.propRatio);
}
