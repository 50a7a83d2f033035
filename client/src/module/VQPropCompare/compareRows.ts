/** What the tabs of the compare screen set side by side. */
import { FuncModuleEnum, GrowthLine, MODULE_GROWTH_LINES } from "../../../message/enums";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import type { EquipPos } from "../../../message/game/UserEquipMsg";
import { type AttrPair, VQEquipRefineTbl, VQPropTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { refineRowId } from "../VQEquip/rules/refine";
import { scoreBy } from "../VQEquip/rules/score";
import { PetMgr } from "../VQPet/PetMgr";
import { arr2Prop, type AttrList, sumProps } from "../VQProp/attributes";
import { heroProps, petProps } from "../VQProp/fightProps";
import { linesPower, sumLines } from "../VQProp/growthLines";
import { lineupPets, lineupPower, petPower, unitPower } from "../VQProp/power";

/**
 * The numbers serve as indexes: into the row builders in `getListDataByTab`, and into the view's
 * lists. Reordering the members means reordering both.
 */
export enum CompareTab {
  Growth,
  Attributes,
  Lineup,
}

/**
 * `value` decides leads, bar widths and sorting, while `text` is merely shown.
 */
export interface Amount {
  value: number;
  text: string;
}

export interface Comparison {
  title: string;
  own: Amount;
  other: Amount;
}

/**
 * `isOpen` is the starting fold, and the view changes it in place when the head is tapped.
 */
export interface CompareRow {
  isOpen: boolean;
  titleData: Comparison;
  progressData: Comparison[];
}

type Player = SharedUserData;
type Both = readonly [me: Player, other: Player];

/**
 * Each entry becomes one row of the growth tab, with its lines summed together. A growth line that
 * is missing here would strengthen a player without showing up in the comparison.
 */
const MODULES: [title: string, lines: readonly GrowthLine[]][] = [
  ["等级", [GrowthLine.Level]],
  ["装备", MODULE_GROWTH_LINES[FuncModuleEnum.Equip]],
  ["修炼", [GrowthLine.Cultivation]],
  ["法宝", [GrowthLine.Antique]],
  ["古董", [GrowthLine.Artifact]],
  ["藏品", MODULE_GROWTH_LINES[FuncModuleEnum.Collection]],
  ["灵宝", MODULE_GROWTH_LINES[FuncModuleEnum.LingBao]],
  ["魂灯", MODULE_GROWTH_LINES[FuncModuleEnum.Soul]],
  ["外观", [GrowthLine.Fashion, GrowthLine.Title]],
  ["命格天赋", [GrowthLine.Fate, GrowthLine.Talent]],
  ["龙脉", [GrowthLine.Loong]],
  ["仙名录", [GrowthLine.FairyBook]],
  ["灵兽共鸣", [GrowthLine.PetBond]],
  ["同伴", [GrowthLine.Dog, GrowthLine.Partner, GrowthLine.MythicalAnimal]],
  ["探宝团", [GrowthLine.Guild]],
  ["赛季", [GrowthLine.Season]],
];

const NOTHING: Amount = { value: 0, text: "无" };

/** Whatever neither player has is left out. */
export function getListDataByTab(tab: CompareTab, me: Player, other: Player): CompareRow[] {
  // All three builders take the same pair, with the local side first, so the tab can pick one by
  // index.
  const rows = [growthRows, attributeRows, lineupRows][tab]([me, other]);
  return rows.filter((row) => row.progressData.length > 0);
}

/** Each key once, where it first appears. */
export function getAllKeys(a: AttrList, b: AttrList): string[] {
  return [...new Set([...a, ...b].map(([key]) => key))];
}

/** The power that each module adds to all the others, and the attributes behind it. */
function growthRows(both: Both): CompareRow[] {
  // The title line compares power and the lines below compare attributes. The two are measured
  // separately from the same player.
  const module = (
    title: string,
    power: (player: Player) => number,
    props: (player: Player) => AttrPair[],
  ) => ({
    isOpen: false,
    titleData: compare(title, both, (player) => amount(power(player))),
    progressData: compareProps(props(both[0]), props(both[1])),
  });
  // The pets come last and are measured with empty hero attributes in both power and attributes.
  // What they draw from the hero is thus kept out of their own row.
  return [
    ...MODULES.map(([title, lines]) =>
      module(
        title,
        (player) => linesPower(lines, player),
        (player) => sumLines(lines, player),
      ),
    ),
    module(
      "灵兽",
      (player) => lineupPower(player, {}),
      (player) => sumProps(lineupPets(player).map((pet) => petProps(pet, {}, player))),
    ),
  ];
}

/** The two heroes as they go into a fight, group by group. */
function attributeRows(both: Both): CompareRow[] {
  // The empty input is there for the grouping alone: the groups and their keys come from the
  // table, and the values are read from each player's `propFight` below.
  return VQPropTbl.getPropData({}).groups.map(({ type, propDatas }) => {
    const inGroup = (player: Player) => {
      const props = heroProps(player.propFight);
      // An attribute that the hero lacks counts as 0, and `compareProps` drops it if the other
      // player lacks it too.
      return propDatas.map(({ uid }): AttrPair => [uid, props[uid] ?? 0]);
    };
    // The group's power counts just the attributes in this group, at that player's own role grade.
    const power = (player: Player) =>
      amount(unitPower(arr2Prop(inGroup(player)), player.shipGrade));
    return {
      isOpen: true,
      titleData: compare(`${type}属性`, both, power),
      progressData: compareProps(inGroup(both[0]), inGroup(both[1])),
    };
  });
}

function lineupRows(both: Both): CompareRow[] {
  // These titles carry no amounts of their own. Lines where both sides are 0 are removed here, and
  // a row left without lines is dropped by `getListDataByTab`.
  const row = (title: string, lines: Comparison[]) => ({
    isOpen: true,
    titleData: { title, own: NOTHING, other: NOTHING },
    progressData: lines.filter(counts),
  });
  // The local player's slots set the rows and their order. The other player's slot is matched by
  // `idx`, not by its place in the array, and a slot he lacks reads as nothing.
  const bySlot = (measure: (slot: EquipPos, player: Player) => Amount) =>
    both[0].equipData.equipPosArr.map(({ idx }) =>
      compare(VQEquipRefineTbl.getCfg(refineRowId(idx, 1))?.tag ?? "", both, (player) => {
        const slot = player.equipData.equipPosArr.find((one) => one.idx === idx);
        return slot ? measure(slot, player) : NOTHING;
      }),
    );
  // Pets are paired by strength, not by lineup position. With 3 pets against 5 there are 5 lines,
  // and the last two show nothing on the side with 3.
  const [own, others] = both.map(rankedPets);
  const pets = Array.from({ length: Math.max(own.length, others.length) }, (_, at) => ({
    title: `第${StringUtils.getChineseNum(at + 1)}`,
    own: own.at(at) ?? NOTHING,
    other: others.at(at) ?? NOTHING,
  }));
  return [
    row("上阵灵兽", pets),
    row(
      "装备评分",
      bySlot(({ idx, equArr: [piece] }, player) =>
        piece ? amount(scoreBy(player, idx)(piece)) : NOTHING,
      ),
    ),
    row(
      "精炼等级",
      bySlot(({ level }) => ({ value: level, text: `${level}级` })),
    ),
  ];
}

/** The strongest first. */
function rankedPets(player: Player): Amount[] {
  return lineupPets(player)
    .map((pet) => {
      // Without given attributes `petPower` uses the owner's `propFight1`, so this number includes
      // the hero's share, unlike the pet row of the growth tab.
      const { value, text } = amount(petPower(pet, player));
      return {
        value,
        text: `${PetMgr.getPetName(pet.cfgId, player.userPetTaletData) ?? ""} ${text}`,
      };
    })
    .sort((a, b) => b.value - a.value);
}

function compareProps(own: AttrList, other: AttrList): Comparison[] {
  // The lists give the order of keys, the maps give the values by key.
  const [owns, others] = [own, other].map(arr2Prop);
  const showOrder = (key: string) => VQPropTbl.getCfg(key)?.show_order ?? 0;
  // Keys without a table row, or not marked `if_vs`, are filtered out below, so the fallback 0
  // does not decide the place of a shown line.
  return getAllKeys(own, other)
    .filter((key) => VQPropTbl.getCfg(key)?.if_vs)
    .sort((a, b) => showOrder(a) - showOrder(b))
    .map((key) => {
      // The default covers a key that just one player has: the other side shows a formatted 0.
      const shown = (value = 0) => ({ value, text: VQPropTbl.convertPropValueToText(key, value) });
      return { title: VQPropTbl.getName(key), own: shown(owns[key]), other: shown(others[key]) };
    })
    .filter(counts);
}

function compare(
  title: string,
  [me, other]: Both,
  measure: (player: Player) => Amount,
): Comparison {
  return { title, own: measure(me), other: measure(other) };
}

function amount(value: number): Amount {
  return { value, text: StringUtils.convertNum(value) };
}

function counts({ own, other }: Comparison): boolean {
  // Tested against 0 rather than for being positive, so a negative amount keeps its line.
  return own.value !== 0 || other.value !== 0;
}
