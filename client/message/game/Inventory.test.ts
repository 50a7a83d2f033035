/*
 * Pins down how an inventory delta merges, spends, empties, serialises and absorbs another delta.
 * The cases build small deltas through the public methods and compare the resulting lists, since
 * the order and number of stacks matter as much as the totals.
 */
import { expect, test } from "vitest";
import { filledRecord } from "../../../testing/records";
import { InventoryAddGS2C } from "./Inventory";
import { ItemGS2C } from "./ItemGS2C";

const stacksOf = (inv: InventoryAddGS2C): number[][] => inv.itemArr.map(({ id, num }) => [id, num]);

test("a loss merges into the currency's entry, which stays even below 0", () => {
  const inv = new InventoryAddGS2C();
  inv.addCurrency("GOLD", 3);
  inv.addCurrency("GOLD", -5);
  // Without combining, the 1 gets an entry of its own instead of raising the -2 that 3 - 5 has
  // left.
  inv.addCurrency("GOLD", 1, false);
  expect(inv.currencyArr.map(({ val }) => val)).toEqual([-2, 1]);
});

test("merged items gather their end times and keep their first source", () => {
  // The second call merges, so its source 7 is dropped while its end time 99 is kept; the third
  // opens a new stack and keeps the 7.
  const inv = new InventoryAddGS2C()
    .addItem(1, 1)
    .addItem(1, 2, true, [99], 7)
    .addItem(1, 4, false, [], 7);
  expect(inv.itemArr).toMatchObject([
    { num: 3, eTArr: [99] },
    { num: 4, from: 7 },
  ]);
  expect(inv.itemArr[0]).not.toHaveProperty("from");
});

test("a cost takes from the later stack alone, and removes it when it is used up", () => {
  const inv = new InventoryAddGS2C().addItem(1, 5).addItem(1, 2, false);
  // The later stack holds 2, so a cost of 3 removes it and the missing 1 is not taken from the
  // first stack. The next cost turns 5 into 4, and item 2 has no stack, so nothing happens.
  inv.costItem(1, 3);
  inv.costItem(1);
  inv.costItem(2);
  expect(stacksOf(inv)).toEqual([[1, 4]]);
});

test("a tag alone is empty, and the check wipes it; one badge is not", () => {
  const inv = new InventoryAddGS2C().copydata({ z7z8Str: "wabao" });
  expect([inv.chkEmpty(), inv.z7z8Str]).toEqual([true, ""]);
  inv.copydata({ z7z8Str: "wabao" }).addBadge(7_500_001, 1);
  expect([inv.chkEmpty(), inv.z7z8Str]).toEqual([false, "wabao"]);
});

test("the JSON form has no empty lists, pool slots or first-gain flags, and reads back", () => {
  const inv = new InventoryAddGS2C().addItem(1, 2);
  inv.itemArr[0].isFirst = true;
  const form = JSON.parse(inv.getJSON2());
  // `eTArr` stays although it is empty, because only the delta's own lists are dropped, not those
  // inside a stack.
  expect(form).toEqual({ itemArr: [{ id: 1, num: 2, eTArr: [] }], z7z8Str: "", reward_send: 0 });
  expect(inv.itemArr[0].isFirst).toBe(true);
  expect(new InventoryAddGS2C().copydata(form).itemArr).toStrictEqual([ItemGS2C.of(1, 2)]);
});

test("a merged delta stands for both, in every list, and outlives the other", () => {
  const sum = new InventoryAddGS2C();
  const other = filledRecord(InventoryAddGS2C);
  sum.addInv(other);
  other.clear();
  expect(sum).toStrictEqual(
    Object.assign(filledRecord(InventoryAddGS2C), { z7z8Str: "", reward_send: 0 }),
  );

  const items = new InventoryAddGS2C().addItem(1, 1);
  items.addInv({
    itemArr: [
      { id: 1, num: 2 },
      { id: 2, num: 1 },
    ],
  });
  expect(stacksOf(items)).toEqual([
    [1, 3],
    [2, 1],
  ]);
});
