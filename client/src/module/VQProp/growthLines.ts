/** The growth lines of a player record, and the totals that follow from them. */
import { type FuncModuleEnum, GrowthLine, MODULE_GROWTH_LINES } from "../../../message/enums";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { PROP_KEYS } from "../../../message/game/PropGS2C";
import {
  type AttrMap,
  type AttrPair,
  VQPlayerLevelTbl,
  VQPropTbl,
  VQRoleCultivationLevelTbl,
  VQRoleGradeTbl,
} from "../../tbl";
import { suitProps } from "../VQCultivation/rules";
import { roleEquipment } from "../VQEquip/rules/PieceRules";
import { refineRowOf, resonanceProps } from "../VQEquip/rules/refine";
import { getAllHLProp, getFireProp, getHSProp, lightsOf } from "../VQHQ/rules/props";
import * as lingbao from "../VQLingBao/rules";
import { atlasProps, weaponsProps } from "../VQMagicWeapon/rules/props";
import { arr2Prop, type AttrList, type AttrSums, serverPropASubB, sumProps } from "./attributes";
import { lineupPets, petPower, rolePower, unitPower } from "./power";

/**
 * Reading and writing lines needs no more of a record than `propArr`, so a bare object with that
 * field will do.
 */
type Lines = Pick<SharedUserData, "propArr">;

export function getLineProps(type: GrowthLine, { propArr }: Lines): AttrPair[] {
  const text = propArr[type];
  if (!text) return [];
  try {
    const pairs: unknown = JSON.parse(text);
    // Text such as "null" is valid JSON without being a list, and counts as an empty line without
    // a log entry. The pairs inside a list are not checked.
    return Array.isArray(pairs) ? (pairs as AttrPair[]) : [];
  } catch {
    console.error(`growth line ${type} is no JSON: ${text}`);
    return [];
  }
}

/** How a feature of the server gives its attributes. `recalculate` then adds them in. */
export function setLineProps(type: GrowthLine, { propArr }: Lines, props: AttrList): void {
  // Replaces the whole line rather than adding to it, so writing the same attributes twice does
  // not double them.
  propArr[type] = JSON.stringify(props);
}

export function getEnumPropType(module: FuncModuleEnum): { type: GrowthLine }[] {
  return MODULE_GROWTH_LINES[module].map((type) => ({ type }));
}

export function sumLines(types: readonly GrowthLine[], record: Lines): AttrPair[] {
  return sumProps(types.map((type) => getLineProps(type, record)));
}

/** The power that the player would lose without these lines. */
export function linesPower(types: readonly GrowthLine[], record: SharedUserData): number {
  // Works on a new map and leaves `propFight1` as it is. The lines must already be part of those
  // totals, otherwise attributes are taken away that were never added.
  const without = serverPropASubB(record.propFight1, arr2Prop(sumLines(types, record)));
  return rolePower(record, record.propFight1) - rolePower(record, without);
}

/**
 * The server's count. It writes the lines of level, equipment, refining, cultivation, magic weapons,
 * lingbao and souls from the record, adds all lines up into `propFight1` and `propFight`, and sets the
 * power of the lineup's pets and of the player.
 */
export function recalculate(record: SharedUserData): void {
  // Comes first, because the sum below reads the lines back from `propArr`. Lines that `ownLines`
  // does not name, such as the title's, keep their text and are still counted.
  for (const [type, lists] of ownLines(record)) setLineProps(type, record, sumProps(lists));
  const sums: AttrSums = new Map();
  // Defaults are the starting point and lines add to them: a default of 10000 with a line of 500
  // gives 10500.
  for (const { id, def_num } of VQPropTbl.getAllCfg()) if (def_num) sums.set(id, def_num);
  // The keys of `propArr` are texts and are turned back into line types. Every line present is
  // summed, whoever wrote it.
  for (const [key, value] of sumLines(Object.keys(record.propArr).map(Number), record))
    if (value) sums.set(key, (sums.get(key) ?? 0) + value);
  const totals = Object.fromEntries(sums);
  record.propFight1 = totals;
  // `propFight1` is replaced by a new map, whereas `propFight` is filled in place. Each of its
  // keys is written, with 0 for what no longer has a value, so nothing stays from an earlier
  // count.
  for (const key of PROP_KEYS) record.propFight[key] = sums.get(key) ?? 0;
  const pets = lineupPets(record);
  // Has to follow the new totals, since a pet's attributes inherit from `propFight1`.
  for (const pet of pets) pet.combatPower = petPower(pet, record);
  // The sum starts from the player's own power, so an empty lineup leaves exactly that.
  record.combatPower = pets.reduce(
    (sum, { combatPower }) => sum + combatPower,
    unitPower(totals, record.shipGrade),
  );
}

/**
 * Pairs each line type with the lists that make it up. Rows that are not found stay in as null or
 * undefined, which `sumProps` skips, so a line without any source is written as an empty list and
 * clears its former value.
 */
function ownLines(record: SharedUserData): [GrowthLine, (AttrList | null | undefined)[]][] {
  const { shipGrade, cLv, equipData, vq_antique: weapons, lingbaobattleData: battle } = record;
  const { vq_horcruxData: souls } = record;
  const slots = equipData.equipPosArr;
  const worn = slots.flatMap((slot) => slot.equArr);
  return [
    [
      GrowthLine.Level,
      [VQRoleGradeTbl.getCfg(shipGrade)?.prop, VQPlayerLevelTbl.getCfg(cLv)?.prop],
    ],
    [GrowthLine.Equip, worn.map((piece) => roleEquipment.totalProps(piece))],
    [
      GrowthLine.EquipRefine,
      [...slots.map((slot) => refineRowOf(slot)?.props), resonanceProps(equipData.refineSuitId)],
    ],
    [
      GrowthLine.Cultivation,
      [
        ...VQRoleCultivationLevelTbl.getArrByGrade(shipGrade, record).map((row) => row.prop),
        suitProps(record),
      ],
    ],
    [GrowthLine.Antique, [weaponsProps(weapons), atlasProps(weapons)]],
    [
      GrowthLine.LingBao,
      [lingbao.placedProps(battle, shipGrade), lingbao.slotProps(battle, shipGrade)],
    ],
    [GrowthLine.LingBaoAtlas, [lingbao.atlasProps(battle)]],
    [GrowthLine.Horcrux, [listOf((map) => getAllHLProp(souls, map))]],
    [GrowthLine.HorcruxPlate, [listOf((map) => getHSProp(souls, map))]],
    [
      GrowthLine.HorcruxFire,
      [listOf((map) => getFireProp(souls.fire.lv, lightsOf(souls.fire), map))],
    ],
  ];
}

/**
 * Turns a function that fills a map into a list. Each call starts a map of its own, so the three
 * soul lines do not run into one another.
 */
function listOf(fill: (map: AttrMap) => void): AttrPair[] {
  const map: AttrMap = {};
  fill(map);
  return Object.entries(map);
}
