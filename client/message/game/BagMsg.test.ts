/*
 * Checks how the bag takes in equipment, pets, lingbao and badges, and how it answers whether a
 * cost is covered. The tests build their own bags, so only the console spies need undoing between
 * them.
 */
import { afterEach, expect, test, vi } from "vitest";
import { recordWith } from "../../../testing/records";
import { BagDataGS2C } from "./BagMsg";
import { DeputyGS2C } from "./DeputyGS2C";
import { EquipGS2C } from "./EquipGS2C";
import { ItemGS2C } from "./ItemGS2C";
import { LingBaoItem } from "./LingBaoMsg";

/**
 * floor(7500001 / 100000) = 75, the badge kind.
 */
const BADGE = 7_500_001;

afterEach(() => vi.restoreAllMocks());

test("equipment enters as a copy while there is room, and no id enters twice", () => {
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  const bag = recordWith(BagDataGS2C, { equBagCount: 1, depEquCount: 1 });
  const [first, second] = [1, 2].map((id) => recordWith(EquipGS2C, { id }));
  expect(bag.addEquip(first, 0)).toBe(true);
  // Pet equipment still has room here, so the refusal comes from the id: `getEquip` searches both
  // lists. This path logs nothing, which the single expected error below relies on.
  expect(bag.addDepEquip(first, 0)).toBe(false);
  expect(bag.addEquip(second, 0)).toBe(false);
  expect(bag.addEquip(second, 1)).toBe(true);
  first.clear();
  expect(bag.equipArr.map(({ id }) => id)).toEqual([1, 2]);
  expect(error.mock.calls).toEqual([[expect.stringContaining("增加装备时背包满了。 equ: {")]]);
});

test("a full pet bag takes a pet only when told not to count", () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const bag = new BagDataGS2C();
  const pet = recordWith(DeputyGS2C, { id: 1 });
  // The capacity is 0: the first call finds 0 >= 0 and refuses, the second skips that check, and
  // the third has room for 5 but id 1 is already held.
  expect([bag.addDeputy(pet, 0), bag.addDeputy(pet, 0, false), bag.addDeputy(pet, 5)]).toEqual([
    false,
    true,
    false,
  ]);
});

test("a new lingbao outlives its message, and a known one is updated in place", () => {
  const bag = new BagDataGS2C();
  const message = recordWith(LingBaoItem, { cfgId: 5, starLvId: 1 });
  expect(bag.addLingbao(message)).toBe(-1);
  message.clear();
  expect(bag.addLingbao(recordWith(LingBaoItem, { cfgId: 5, starLvId: 2 }))).toBe(0);
  expect(bag.lingbaoArr).toMatchObject([{ cfgId: 5, starLvId: 2 }]);
});

test.each([
  { id: 10_000_001, count: 2, isHeld: true },
  { id: 10_000_001, count: 3, isHeld: false },
  { id: BADGE, count: 3, isHeld: true },
  { id: 100_001, count: 1, isHeld: false }, // neither item nor badge
  { id: 100_001, count: 0, isHeld: true },
])("$count of $id: $isHeld", ({ id, count, isHeld }) => {
  // With 100_001 in stock, only its kind, floor(100001 / 100000) = 1, can refuse it.
  const bag = recordWith(BagDataGS2C, {
    itemArr: [ItemGS2C.of(10_000_001, 2), ItemGS2C.of(100_001, 2)],
  });
  // Both calls go into one stack, 1 + 2 = 3, which the badge row needs.
  bag.addBadge(BADGE, 1);
  bag.addBadge(BADGE, 2);
  expect(bag.chkItemCount(id, count)).toBe(isHeld);
});
