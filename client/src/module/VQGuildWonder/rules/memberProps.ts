/** What a member has of his guild's wonders. The server counts it; it goes by what he has himself. */
import { GrowthLine } from "../../../../message/enums";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { type AttrPair, VQEquipmentTbl, VQGemStoneTbl, VQPetTbl } from "../../../tbl";
import { pieceProps } from "../../VQCollection/rules";
import { treasureBonuses, treasureCounts } from "../../VQTreasure/rules";
import { type AttrList, sumProps, WHOLE } from "../../VQProp/attributes";
import { ELEMENTS } from "../../VQProp/fightProps";
import { getLineProps } from "../../VQProp/growthLines";
import { lineupPets } from "../../VQProp/power";
import { PET_WONDER_KEY } from "./petRaise";
import { steppedEffect } from "./steppedEffect";
import { levelProps, skillsOf, WonderEffect, type Wonders } from "./wonders";
import { wonderKinds } from "./places";

/**
 * Gathers what the wonders give by their levels, by skills with attributes of their own, and by
 * skills that raise something the member has. A wonder without an entry counts as level 0. The
 * raising parts are worked out from the record's own equipment, pieces and gems, not from a total
 * that already holds wonder attributes, so no raise is raised again.
 */
export function wonderProps(wonders: Wonders, record: UserDataGS2C): AttrPair[] {
  const props = sumProps([
    ...wonderKinds.map((kind) => levelProps(kind, wonders[kind]?.level ?? 0)),
    ...skillsOf(wonders, WonderEffect.Elements, WonderEffect.Attributes).map(({ prop }) => prop),
    share(getLineProps(GrowthLine.Equip, record), equipmentRaise(wonders, record)),
    share(piecesProps(record), collectiblesRaise(wonders)),
    treasuresProps(wonders, record),
    gemsProps(wonders, record),
    petsProps(wonders),
  ]);
  // A raise of 0 still yields pairs, as from `share` and `treasuresProps`; they are dropped here.
  return props.filter(([, value]) => value !== 0);
}

/**
 * Added up before `share` rounds up. Three pieces with 1 point each at one per cent give 1
 * together; rounded singly they would give 3.
 */
const piecesProps = ({ collectionDeckData }: UserDataGS2C): AttrPair[] =>
  sumProps(collectionDeckData.collectionArr.map(({ collection }) => pieceProps(collection)));

/** A part of a point counts as a whole one: pieces and gems have but few points each. */
const share = (props: AttrList, raise: number, among = 1): AttrPair[] =>
  props.map(([key, value]) => [key, Math.ceil((value * raise) / (WHOLE * among))]);

const sum = (values: number[]): number => values.reduce((all, value) => all + value, 0);

/**
 * The first piece at each position counts as worn, and an empty position adds nothing. The stepped
 * skills go by the sum of the pieces' `title`: with 57 in all, a step of 10 and 20 for each step,
 * the raise is 5 * 20 = 100, or one per cent.
 */
function equipmentRaise(wonders: Wonders, { equipData }: UserDataGS2C): number {
  const worn = equipData.equipPosArr.flatMap(({ equArr }) => equArr.slice(0, 1));
  const levels = sum(worn.map(({ cfgId }) => VQEquipmentTbl.getCfg(cfgId)?.title ?? 0));
  const flat = skillsOf(wonders, WonderEffect.Equipment).map(({ effect_para }) => effect_para[0]);
  const stepped = skillsOf(wonders, WonderEffect.EquipmentByLevels).map((skill) =>
    steppedEffect(skill, levels),
  );
  return sum([...flat, ...stepped]);
}

const collectiblesRaise = (wonders: Wonders): number =>
  sum(skillsOf(wonders, WonderEffect.Collectibles).map(({ effect_para2 }) => effect_para2[0]));

/** The gems of the pets in the lineup: what they gain goes to the pets of the same type, shared out evenly. */
function gemsProps(wonders: Wonders, record: UserDataGS2C): AttrPair[] {
  const raise = sum(
    skillsOf(wonders, WonderEffect.Gems).map(({ effect_para2 }) => effect_para2[0]),
  );
  if (raise === 0) return [];
  return ELEMENTS.flatMap((element, at) => {
    // Pet types count from 1, the places in `ELEMENTS` from 0.
    const pets = lineupPets(record).filter(({ cfgId }) => VQPetTbl.getCfg(cfgId)?.type === at + 1);
    const gems = pets.flatMap(({ gemIdArr }) =>
      gemIdArr.map((id) => VQGemStoneTbl.getCfg(id)?.prop),
    );
    // Each pet's part is rounded up by itself: 300 points raised by 1000 ten-thousandths give 30,
    // so 15 for each of two pets, but 8 for each of four.
    return share(sumProps(gems), raise, pets.length).map(([key, value]): AttrPair => [
      `${key}_TEAM_${element}`,
      value,
    ]);
  });
}

/** Each pet reads it by his own level: see `raiseByLevel`. */
const petsProps = (wonders: Wonders): AttrPair[] =>
  skillsOf(wonders, WonderEffect.Pets).map(({ id }) => [PET_WONDER_KEY, id]);

/**
 * One sum serves attack, defence and health alike.
 */
function treasuresProps(wonders: Wonders, record: UserDataGS2C): AttrPair[] {
  const owned = treasureCounts(record);
  const raise = sum(
    skillsOf(wonders, WonderEffect.Treasures).flatMap((skill) => treasureBonuses(skill, owned)),
  );
  return ["ATK_MULTI", "DEF_MULTI", "HP_MULTI"].map((key) => [key, raise]);
}
