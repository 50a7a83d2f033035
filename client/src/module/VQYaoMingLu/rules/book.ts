/** The rules of bonds and skills, which the server follows too. */
import type { FairyFetter } from "../../../../message/game/FairyMsg";
import type { ItemGS2C } from "../../../../message/game/ItemGS2C";
import {
  type AttrPair,
  type ItemPair,
  VQFairyFettetesEffectTbl,
  VQFairyLevelTbl,
  VQFairySkillTbl,
} from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";

export const TOP_SKILL_LEVEL = 5;

export interface BookSkill {
  skillId: number;
  /** 0 until it is learnt. */
  lv: number;
  /** The book's grade from which it can be learnt. */
  unlockGrade: number;
}

export function starsOf(fetterId: number): VQFairyFettetesEffectTbl[] {
  return VQFairyFettetesEffectTbl.getAllCfg().filter((row) => row.fetterId === fetterId);
}

/** The stars that the book's bonds have reached. Each adds to those below it. */
export function reachedStars(book: FairyFetter | undefined): VQFairyFettetesEffectTbl[] {
  return (book?.effectArr ?? []).flatMap(({ fetterId, starLv }) =>
    starsOf(fetterId).slice(0, starLv),
  );
}

/** A full book stays at its last grade and threshold. */
export function gradeBySoul(type: number, soul: number): [grade: number, threshold: number] {
  const thresholds = VQFairyLevelTbl.getCfg(type)?.grade ?? [0];
  const ahead = thresholds.findIndex((threshold) => threshold > soul);
  const at = ahead < 0 ? thresholds.length - 1 : ahead;
  return [at + 1, thresholds[at]];
}

export function skillsOf(type: number, book: FairyFetter | undefined): BookSkill[] {
  return (VQFairyLevelTbl.getCfg(type)?.onlockSkill ?? []).map(([unlockGrade, skillId]) => ({
    skillId,
    unlockGrade,
    lv: book?.skillArr.find((skill) => skill.skillId === skillId)?.lv ?? 0,
  }));
}

/** Only the first pair of the row counts. */
export function skillCost(skillId: number, level: number): ItemPair[] {
  return VQFairySkillTbl.getCfgBySkill(skillId, level)?.upItme.slice(0, 1) ?? [];
}

export function hasBadges(
  badges: readonly ItemGS2C[],
  costs: readonly Readonly<ItemPair>[],
): boolean {
  return costs.every(([id, count]) =>
    badges.some((badge) => badge.id === Number(id) && badge.num >= count),
  );
}

/** By badge: how many the bonds still take beyond those that are held. One that none takes is not in it. */
export function wantedBadges(
  books: readonly FairyFetter[],
  held: readonly ItemGS2C[],
): Map<number, number> {
  const stars = new Map(
    books.flatMap(({ effectArr }) => effectArr).map(({ fetterId, starLv }) => [fetterId, starLv]),
  );
  const wanted = new Map<number, number>();
  const change = (id: number, by: number) => wanted.set(id, (wanted.get(id) ?? 0) + by);
  for (const { fetterId, starLevel, needBadge } of VQFairyFettetesEffectTbl.getAllCfg())
    if (starLevel > (stars.get(fetterId) ?? 0))
      for (const [id, count] of needBadge) change(Number(id), count);
  for (const { id, num } of held) change(id, -num);
  return new Map([...wanted].filter(([, count]) => count > 0));
}

/** A fairy can be called in the place of the one that waits. */
export const hasOtherFairy = (wanted: ReadonlyMap<number, number>, waiting: number): boolean =>
  [...wanted.keys()].some((id) => id !== waiting);

export function bookProps(book: FairyFetter | undefined, withSkills: boolean): AttrPair[] {
  const skills = withSkills ? (book?.skillArr ?? []) : [];
  return sumProps([
    ...reachedStars(book).map((star) => star.fetterEffecer),
    ...skills.map(({ skillId, lv }) => VQFairySkillTbl.getCfgBySkill(skillId, lv)?.fairySkillprop),
  ]);
}

/** All that has been paid for a skill of this level. */
export function skillRefund(skillId: number, level: number): ItemPair[] {
  return Array.from({ length: level }, (_, at) => skillCost(skillId, at + 1)).flat();
}

/** Skills rest on the spirit of the bonds, so they are given back with them. */
export function bookRefund(book: FairyFetter | undefined): ItemPair[] {
  return [
    ...reachedStars(book).flatMap((star) => star.needBadge),
    ...(book?.skillArr ?? []).flatMap(({ skillId, lv }) => skillRefund(skillId, lv)),
  ];
}
