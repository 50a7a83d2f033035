/*
 * Runs the weapon rules on the real tables, with neither server nor screen. Each case builds a
 * bare AntiqueUserData, mostly through `weapons`, hands it to the functions and compares what they
 * return. The tables are loaded once, ahead of the cases, because the rules look up rows as they
 * are called. The expected numbers come from those tables, so a changed row can fail a case though
 * the rules are the same.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../../tables";
import { AntiqueType } from "../../../../message/enums";
import { AntiqueUserData, VQ_EquipPos } from "../../../../message/vq/VQAntiqueMsg";
import { VQAntiqueLvTbl } from "../../../tbl";
import { VQMagicWeaponMgr } from "../VQMagicWeaponMgr";
import { weaponsProps } from "./props";
import { isSlotOpen, planLevels, slotStep, starCost } from "./slots";
import { suitOfWeapon, wornSuits } from "./suits";
import { fightSkills } from "./skills";

loadTables();

const [MOUNTAIN, MIRROR, TOWER, GOURD] = [3003, 3005, 3011, 3001];
const slot = (antiqueId: number, level = 1) => VQ_EquipPos.with({ antiqueId, level });

/** He owns what he wears, and more. */
function weapons(main: VQ_EquipPos[], stars: Record<number, number> = {}, more: number[] = []) {
  const data = AntiqueUserData.with({ antiquesStar: stars });
  // A slot's place is its index in the array, so `slot(0)` in the middle keeps a place empty and
  // the next weapon lands one further. Only main slots are filled.
  data.equipPos1 = Object.fromEntries(main.entries());
  for (const id of [...main.map(({ antiqueId }) => antiqueId), ...more]) data.antiques[id] = 1;
  return data;
}

test.each([
  { star: 0, shown: [0, 0] },
  { star: 3, shown: [3, 1] },
  { star: 6, shown: [6, 1] },
  { star: 7, shown: [1, 2] },
  { star: 12, shown: [6, 2] },
])("$star stars show $shown", ({ star, shown }) => {
  // Taken from the prototype and called without an instance, which works only as long as the
  // method does not use `this`.
  const { getListStarNumFromStar } = VQMagicWeaponMgr.prototype;
  expect(getListStarNumFromStar(MOUNTAIN, star)).toEqual(shown);
});

test("a star asks for the weapon's own fragments, and the last one has no next", () => {
  expect(starCost(GOURD, 0)).toContainEqual(["3501", 2]);
  // Star 18 has no next step, and 9999 is no weapon: both give undefined, not an empty price.
  expect([starCost(GOURD, 18), starCost(9999, 0)]).toEqual([undefined, undefined]);
});

test("a slot opens and rises by the player's grade; one beyond the list is open", () => {
  const top = Math.max(...VQAntiqueLvTbl.getAllCfg().map(({ id }) => id));
  expect([25, 26].map((grade) => isSlotOpen(AntiqueType.Main, 1, grade))).toEqual([false, true]);
  expect(isSlotOpen(AntiqueType.Main, 99, 1)).toBe(true);
  expect([8, 9].map((grade) => slotStep(1, grade) !== undefined)).toEqual([false, true]);
  expect(slotStep(top, 999)).toBeUndefined();
});

test("one tap raises the lowest slots first, as far as the stock and the grade allow", () => {
  const data = weapons([slot(MOUNTAIN, 3), slot(MIRROR, 1)]);
  // Only item 631 is scarce. With three of it, levels 3 and 1 go 1 to 2, 2 to 3, and then the tie
  // at 3 goes to the first slot, which ends at 4.
  const plan = (drops: number) =>
    planLevels(data, 20, (key) => (String(key) === "631" ? drops : 1e6));
  expect(plan(0)).toEqual({ levels: [], steps: 0 });
  expect(plan(3)).toEqual({
    levels: [
      { type: 1, pos: 0, level: 4 },
      { type: 1, pos: 1, level: 3 },
    ],
    steps: 3,
  });
});

test("a worn weapon gives more than an owned one, and only its own attributes", () => {
  const owned = Object.fromEntries(weaponsProps(weapons([], {}, [MOUNTAIN])));
  const worn = Object.fromEntries(weaponsProps(weapons([slot(MOUNTAIN, 90)])));
  expect(Object.keys(worn).sort()).toEqual(["ATK", "SKILL_DMG", "SPEED"]);
  // Both have star 0, so the 60 between them come from the slot's level 90.
  expect([owned.ATK, worn.ATK]).toEqual([2, 62]);
});

test("two of a suit wake its first effect, which the stars of both make better", () => {
  const pair = (stars: Record<number, number>) =>
    weapons([slot(MOUNTAIN), slot(0), slot(TOWER)], stars);
  const suits = wornSuits(pair({}), true);
  expect(suits).toHaveLength(1);
  expect(suits[0]).toMatchObject({ suitId: 2, wearCount: 2, minQuality: 5, activeEffNum: 1 });
  expect(suits[0].effects[0]).toMatchObject({ skillLv: 2, isShowStarInfo: true, nextStar: 6 });
  const skill = (stars: Record<number, number>) =>
    fightSkills(pair(stars)).find(({ id }) => id === 63522)?.lv;
  // The weakest piece decides. With the mountain at star 0 the pair counts as 0 and the skill
  // stays at 2; stars 6 and 12 count as 6, which passes one step and gives 3.
  expect([skill({ [TOWER]: 6 }), skill({ [TOWER]: 6, [MOUNTAIN]: 12 })]).toEqual([2, 3]);
});

test("a suit's next effect is told before as it is with the weapon, and what is awake as it is", () => {
  const levelsOf = (data: AntiqueUserData, id: number) =>
    suitOfWeapon(data, id)!.effects.map(({ skillLv }) => skillLv);
  const stars = { [MOUNTAIN]: 12, [TOWER]: 12 };
  const alone = weapons([slot(MOUNTAIN)], stars, [MIRROR]);
  const both = weapons([slot(MOUNTAIN), slot(MIRROR)], stars);
  expect(levelsOf(alone, MIRROR)[0]).toBe(levelsOf(both, MIRROR)[0]);
  expect(levelsOf(alone, MIRROR)[0]).toBeLessThan(levelsOf(alone, MOUNTAIN)[0]);
  // Two worn pieces have the first effect awake already, so the mirror with its star 0 no longer
  // pulls down what is told.
  const strong = weapons([slot(MOUNTAIN), slot(TOWER)], stars, [MIRROR]);
  expect(levelsOf(strong, MIRROR)[0]).toBe(levelsOf(strong, MOUNTAIN)[0]);
});
