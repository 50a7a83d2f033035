/** What the screens of magic weapons draw alike. */
import { type AntiqueSign, AntiqueType } from "../../../message/enums";
import type {
  AttrRow,
  BigIcon,
  FilterCell,
  StarStep,
  SuitHeading,
  VQMagicSuitNameItem,
} from "../../../res/ui/VQMagicWeapon/parts";
import { signURL } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAntiqueSuitTbl, VQAntiqueTbl, VQSkillClientTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import type { SuitData, SuitMember } from "./rules/suits";
import { skillLevel } from "./rules/skills";
import { LOWEST_GRADE, VQMagicWeaponMgr, type WeaponAttr } from "./VQMagicWeaponMgr";

export const STAR_ICON = signURL("star");
export const ELEMENTS = 3;

const SIGNS: Record<AntiqueSign, string> = {
  1: "伤害",
  2: "守护",
  3: "速度",
  4: "控制",
  5: "治疗",
  6: "怒气",
  7: "连击",
};

/**
 * A weapon without an entry has no stars yet, or is not owned at all; both read as 0.
 */
export const starOf = (id: number): number => DC.selfVo.vq_antique.antiquesStar[id] ?? 0;

/** "%" attributes are kept in hundredths. */
export const valueText = ({ unit, value }: Pick<WeaponAttr, "unit" | "value">): string =>
  unit === "%" ? `${value / 100}%` : String(value);

/**
 * Keeps two decimals where `valueText` drops trailing zeros: 250 reads 2.50% here and 2.5% there.
 */
export const exactValueText = ({ unit, value }: WeaponAttr): string =>
  unit === "%" ? `${(value / 100).toFixed(2)}%` : String(value);

/** The skill of a weapon with its name, at a star and in a slot of that level. */
export function skillText(
  id: number,
  star = starOf(id),
  slotLevel = VQMagicWeaponMgr.ins.slotLevelOf(id),
): string {
  const skill = VQAntiqueTbl.getCfg(id)?.trueSkill ?? 0;
  // The level is the higher of what the slot and the stars give, so a caller can tell a skill in
  // advance by passing another star or slot level in place of the player's own.
  const level = skillLevel(id, star, slotLevel);
  return `[b]${VQSkillClientTbl.getCfg(skill)?.name ?? ""}[/b] ${level}级：${PetMgr.parseSkillDesc(skill, level)}`;
}

export function refreshLBBigIcon(ui: BigIcon, id: number): void {
  const row = VQMagicWeaponMgr.getCfg(id);
  if (!row) return;
  const grade = VQMagicWeaponMgr.getQuality(id);
  ui.m_icon.url = VQMagicWeaponMgr.getIcon(id);
  ui.m_name.text = row.name;
  ui.m_list_sign.setData(row.sign, (sign, cell) => (cell.text = SIGNS[sign as AntiqueSign] ?? ""));
  ui.m_element.selectedIndex = row.elementalType;
  // The pages of the controller count from 0, so the lowest grade is page 0. The type below is
  // shifted in the same way, from 1, while the element goes in as it is.
  ui.m_c1.selectedIndex = grade - LOWEST_GRADE;
  ui.m_type.selectedIndex = row.type - 1;
  if (VQAntiqueSuitTbl.getCfg(row.suit))
    ui.m_img_suitIcon.url = VQMagicWeaponMgr.getSuitIcon(row.suit, grade);
}

export function showSuitMember(
  { antiqueId, state, quality, star }: SuitMember,
  cell: VQMagicSuitNameItem,
): void {
  const name = VQMagicWeaponMgr.getCfg(antiqueId)?.name ?? "";
  cell.m_lab_name.text = state ? `${name}(${star}星)` : name;
  cell.m_has.selectedIndex = Number(state);
  cell.m_quality.selectedIndex = quality - LOWEST_GRADE;
}

export function showSuitHeading(suit: SuitData | undefined, cell: SuitHeading): void {
  // Set both ways, so that a heading hidden for one weapon comes back for the next.
  cell.visible = suit !== undefined;
  if (!suit) return;
  const { suitId, minQuality, wearCount, suitAntiqueIdAndStateDatas: members } = suit;
  cell.m_icon.url = VQMagicWeaponMgr.getSuitIcon(suitId, minQuality);
  cell.m_title.text = `${VQAntiqueSuitTbl.getCfg(suitId)?.name} ${wearCount}/${members.length}`;
}

export function showAttr(attr: WeaponAttr, cell: AttrRow, next?: WeaponAttr): void {
  cell.m_lab_attrN.text = attr.name;
  cell.m_lab_attrV.text = valueText(attr);
  // The next value appears only when it is higher: 259 and then 262 in "%" gives "> 2.62%".
  // Otherwise the label is emptied, which also clears what an earlier drawing left.
  cell.m_lab_next.text = next && next.value > attr.value ? `> ${valueText(next)}` : "";
}

/** A star that the weapon can reach: 0 is done, 1 is where it stands, 2 is to come. */
export type StarStepData = [star: number, state: number];

export function starSteps(id: number): StarStepData[] {
  const current = starOf(id);
  const { max_star = 0 } = VQMagicWeaponMgr.getCfg(id) ?? {};
  // Star 0 is a step too, hence one more than `max_star`. With three stars at most and one
  // reached, the states are 0, 1, 2, 2.
  return Array.from({ length: max_star + 1 }, (_, star) => [
    star,
    star < current ? 0 : star === current ? 1 : 2,
  ]);
}

export function showStarStep([star, state]: StarStepData, cell: StarStep): void {
  cell.m_img_icon.url = STAR_ICON;
  cell.m_lab_index.text = String(star);
  cell.m_starState.selectedIndex = state;
}

/** Of a row of filters: an element's number or a suit, the grade of its emblem, its place in the row. */
export type Filter = [key: number, minQuality: number, pos: number];

/**
 * The place is 0 for the first, 2 for the last and 1 between them. The test for the first comes
 * before that for the last, so a single entry gets 0.
 */
const placed = (entries: [key: number, minQuality: number][]): Filter[] =>
  entries.map(([key, grade], at) => [key, grade, at === 0 ? 0 : at === entries.length - 1 ? 2 : 1]);

/**
 * Key 0 stands for all elements and 1 to 3 for one each. They have no emblem, so their grade is 0.
 */
export const elementFilters = (): Filter[] =>
  placed(Array.from({ length: ELEMENTS + 1 }, (_, at) => [at, 0]));

/** All, and each suit of the weapons, in the colour of the lowest of them. */
export function suitFilters(ids: readonly number[]): Filter[] {
  const lowest = new Map<number, number>();
  for (const id of ids) {
    const suit = VQMagicWeaponMgr.getCfg(id)?.suit;
    const grade = VQMagicWeaponMgr.getQuality(id);
    // Weapons without a suit add no filter. A suit with weapons of grades 6 and 5 is kept once,
    // with 5.
    if (suit) lowest.set(suit, Math.min(grade, lowest.get(suit) ?? grade));
  }
  // Sorted by the suit's number, so the order of the filters does not depend on the order of the
  // weapons. The entry for all stays in front.
  return placed([[0, 0], ...[...lowest].sort(([a], [b]) => a - b)]);
}

export function showFilter(
  [key, grade, pos]: Filter,
  cell: FilterCell,
  index: number,
  isElement: boolean,
  selected: number,
): void {
  cell.m_isFirst.selectedIndex = Number(index === 0);
  cell.m_isElement.selectedIndex = Number(isElement);
  cell.m_pos.selectedIndex = pos;
  cell.selected = key === selected;
  // The first element filter has no element to show. From the second on the page is one less than
  // the index, so element 1 is page 0.
  if (isElement && index > 0) cell.m_element.selectedIndex = index - 1;
  else if (!isElement) cell.m_icon.url = VQMagicWeaponMgr.getSuitIcon(key, grade);
}

/**
 * Element 0 lets every weapon through, as suit 0 does below; both match the key of the first
 * filter.
 */
export const fitsElement = (id: number, element: number): boolean =>
  element === 0 || VQMagicWeaponMgr.getCfg(id)?.elementalType === element;

export const fitsSuit = (id: number, suit: number): boolean =>
  suit === 0 || VQMagicWeaponMgr.getCfg(id)?.suit === suit;

/**
 * The order of `args` is the one that `VQMagicWeaponNewSuitView.onEnable` takes apart.
 */
export function openSuitPanel(suitId: number, isNew = false): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponNewSuitView, {
    args: [suitId, isNew],
    showAni: enumWindowAniType.Scale,
  });
}

/** What could lie in a slot. */
export function openChooser(type: AntiqueType, index: number): void {
  // The panels take the index before the type, the reverse of this function's own parameters.
  const args: [number, AntiqueType] = [index, type];
  const options = { args, showAni: enumWindowAniType.Scale };
  const { VQMagicWeaponChooseMainView: main, VQMagicWeaponChooseDeputyView: deputy } = UINameConst;
  if (type === AntiqueType.Main) FGUIManager.ins.createOrOpenPanel2(main, options);
  else FGUIManager.ins.createOrOpenPanel2(deputy, options);
}
