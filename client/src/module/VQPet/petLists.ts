/** Fills the lists of res/ui/VQPet: a pet's tags, values, skills and passives. */
import { itemURL, type UI, type UIList } from "../../../../engine";
import { type growthLine, signURL } from "../../../res/ui/VQCommon";
import type { PassiveCell, PetPlaque, PetTag, ShortProp, SkillCell } from "../../../res/ui/VQPet";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import {
  type AttrPair,
  VQPetPropPassiveTbl,
  type VQPetTbl,
  VQPropTbl,
  VQQualityTbl,
  VQSkillClientTbl,
  VQSkillTbl,
  z7z8Tbl,
} from "../../tbl";
import { showQualitySign } from "../../utils/VQViewUtils/qualitySign";
import { shownGrade } from "../item/rewardLook";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { SkillTipsStyle } from "../Tips/records/skills";
import { PetCatalogue } from "./PetCatalogue";

/**
 * The default keys of `showShortProps` and `showGrowth`; their order is the order of the cells.
 */
export const SHOWN_PROPS: readonly string[] = ["HP", "ATK", "DEF"];
/**
 * A property that is missing here takes its sign by its own name from the table.
 */
const PROP_SIGNS: Partial<Record<string, string>> = { HP: "life", ATK: "attack", DEF: "defence" };
const LAST_SKILL_TYPE = 3;

/**
 * `lv` is 0 for a skill that is still locked, so a handler must cope with that level.
 */
export type SkillLink = (skillId: number, lv: number, style?: number) => void;

export interface PassiveLists {
  m_listSkills: UIList<PassiveCell>;
  m_listProps: UIList<PassiveCell>;
}

/** `isMe`: of the player's own pet, whose traits show all their levels. */
export function openSkillTip(skillId: number, lv: number, style = 0, isMe = true): void {
  // `Object.assign` returns the record itself, so it is shown with all four fields already set.
  const record = FGUITipsManager.ins.getData(EventName.VQ_SKILL_DESC_TIP);
  Object.assign(record, { skillId, lv, style, isMe }).show();
}

/** Of a skill of the hero: as he does it, or as it begins while he has yet to learn it. */
export function openHeroSkillTip(skillId: number): void {
  openSkillTip(skillId, DC.selfVo.skillArr.find(({ id }) => id === skillId)?.lv ?? 1);
}

/**
 * Without a level, or with level 0, the level text is hidden.
 */
export function showPlaque(plaque: PetPlaque, row: VQPetTbl, name = "", lv = 0): void {
  showQualitySign(plaque.m_quality, row.quality, Boolean(row.if_special));
  plaque.m_title.set({ text: name, color: VQQualityTbl.getColor(row.quality) });
  plaque.m_level.set({ text: `${lv}级`, visible: lv > 0 });
}

/** `groundOf` gives the address of a ground's name. */
export function showTag(
  cell: PetTag,
  tag: string,
  groundOf = (name: string) => itemURL("VQTagBg", name),
): void {
  // A tag without a ground keeps its title, and its icon is emptied, so that a cell used before
  // does not show the ground of another tag.
  const ground = z7z8Tbl.getValueToDic("pettag")?.get(tag);
  if (!ground) console.warn(`The pet tag ${tag} has no ground`);
  cell.set({ title: tag, icon: ground ? groundOf(ground) : "" });
}

export function showTags(list: UIList<PetTag>, row: VQPetTbl): void {
  // A row without tags empties the list. The list hands over the item before the cell, the reverse
  // of the order in `showTag`.
  list.setData(row.tag_names ?? [], (tag, cell) => showTag(cell, tag));
}

/**
 * A property that the pairs lack reads as 0. The first pair with the key counts; several are not
 * added up, so sum them beforehand.
 */
export function propText(props: readonly AttrPair[], key: string): string {
  return VQPropTbl.convertPropValueToText(key, props.find(([held]) => held === key)?.[1] ?? 0);
}

export function showShortProps(
  list: UIList<ShortProp>,
  props: readonly AttrPair[],
  keys = SHOWN_PROPS,
): void {
  list.setData(keys, (key, cell) => {
    const row = VQPropTbl.getCfg(key);
    // An unknown key still takes up a cell, which is left as it was.
    if (!row) return;
    cell.set({ title: row.name, icon: signURL(PROP_SIGNS[key] ?? row.name) });
    cell.m_value.text = propText(props, key);
  });
}

/** Old value > new one; without `next`, the old one alone. */
export function showGrowth(
  list: UIList<UI<ReturnType<typeof growthLine>>>,
  props: readonly AttrPair[],
  next?: readonly AttrPair[],
  keys = SHOWN_PROPS,
): void {
  list.setData(keys, (key, line) => {
    line.title = VQPropTbl.getCfg(key)?.name ?? key;
    line.m_value.text = propText(props, key);
    // An empty `next` is still a new state: the arrow shows and the values read as 0. Leaving it
    // out is what hides both.
    line.m_arrow.visible = next !== undefined;
    line.m_next.set({ text: propText(next ?? [], key), visible: next !== undefined });
  });
}

/** `isSpecial` marks the star skill of a starred pet. */
export function showSkill(
  cell: SkillCell,
  skillId: number,
  isSpecial: boolean,
  isLocked = false,
): void {
  const type = VQSkillTbl.getCfg(skillId)?.skillType ?? 0;
  cell.m_icon.icon = PetCatalogue.parseSkillIcon(skillId);
  cell.m_c1.selectedIndex = isLocked ? 1 : 0;
  // Type 3 selects page 3, while type 4 falls back to page 0, as does a skill without a row.
  cell.m_skillType.selectedIndex = type > LAST_SKILL_TYPE ? 0 : type;
  cell.m_special.visible = isSpecial;
}

/** All that its last form has; those that it has yet to learn are locked. */
export function showSkills(list: UIList<SkillCell>, row: VQPetTbl, onLink: SkillLink): void {
  const skills = learned(row, (form) => form.getSkills());
  list.setData(skills, ([skillId, lv], cell, at) => {
    // The star belongs to the last entry of the list as shown, so it depends on the order that
    // `learned` keeps. Level 0 means locked.
    showSkill(cell, skillId, Boolean(row.if_special) && at === skills.length - 1, lv === 0);
    cell.setClick(() => onLink(skillId, lv));
  });
}

export function showPassives(
  { m_listSkills, m_listProps }: PassiveLists,
  row: VQPetTbl,
  onLink: SkillLink,
): void {
  // Both lists have the same cells. `isProp` decides where the ids come from, how a cell looks and
  // which style its tip gets.
  const fill = (list: UIList<PassiveCell>, isProp: boolean) =>
    list.setData(
      learned(row, (form) => (isProp ? (form.prop_ids ?? []) : form.getPassiveSkills())),
      ([skillId, lv], cell) => {
        showPropPassiveCell(cell, isProp, skillId, lv);
        cell.setClick(() => onLink(skillId, lv, isProp ? SkillTipsStyle.Trait : 0));
      },
    );
  fill(m_listSkills, false);
  fill(m_listProps, true);
}

/** Level 0 is locked. */
export function showPropPassiveCell(
  cell: PassiveCell,
  isProp: boolean,
  skillId: number,
  lv: number,
): void {
  const skill = VQSkillClientTbl.getCfg(skillId);
  // Stops before the cell is touched, since name and icon both come from this row.
  if (!skill) return console.error("宠物技能配置不存在", skillId);
  cell.m_kind.selectedIndex = isProp ? 1 : 0;
  cell.set({ title: skill.name, icon: skill.getSkillIcon() });
  cell.m_c1.selectedIndex = lv === 0 ? 1 : 0;
  // Stars are for traits; a passive skill is finished here.
  if (!isProp) return;
  // Where the table has no quality for this level, the stars are drawn with quality 1.
  const quality = VQPetPropPassiveTbl.getCfgByLv(skillId, lv)?.quality;
  PetCatalogue.showSkillStar(cell, lv, quality ? VQQualityTbl.getRealQuality(quality) : 1);
}

/** The skills of its last form, each with its level in this one: the grade, or 0. */
function learned(
  row: VQPetTbl,
  skillsOf: (form: VQPetTbl) => number[],
): [id: number, lv: number][] {
  // Forms are matched by position, not by id, since a skill may have another id in each form. With
  // own skills 11 and 12, a last form of 21, 22 and 23, and grade 4, the result is [11, 4], [12,
  // 4], [23, 0].
  const own = skillsOf(row);
  // `at` counts the places of the last form before empty ones are dropped, so the pairing holds
  // across gaps. An id of 0 in the last form leaves its place out, even if this form has a skill
  // there; an own id of 0 counts as not yet learned.
  return skillsOf(row.getMaxDeputy()).flatMap((id, at): [number, number][] =>
    id > 0 ? [own[at] ? [own[at], shownGrade(row.quality)] : [id, 0]] : [],
  );
}
