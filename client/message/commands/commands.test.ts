/*
 * Checks the command layouts on two levels. The expect calls run as usual, while the expectTypeOf
 * calls do nothing at run time and count only when the types are checked, so a green test run
 * alone does not prove them.
 */
import { expect, expectTypeOf, test } from "vitest";
import { eTeambattleType, eTeamtype } from "../enums";
import { InventoryAddGS2C } from "../game/Inventory";
import { OneFLData } from "../vq/VQPartnerMsg";
import { type Commands, eCmdType, fromJson, type InventoryText, type Json, toJson } from ".";

type Numbers<T extends keyof Commands> = Commands[T]["value"];
type Texts<T extends keyof Commands> = Commands[T]["strvalue"];

test("every command has a layout and a number of its own above 0", () => {
  expectTypeOf<Exclude<eCmdType, keyof Commands>>().toBeNever();
  // A numeric enum also maps numbers back to names. If two commands shared 5, there would be two
  // numbers but one name for them, and the lengths would differ.
  const numbers = Object.values(eCmdType).filter((value) => typeof value === "number");
  const names = Object.values(eCmdType).filter((value) => typeof value === "string");
  expect(names).toHaveLength(numbers.length);
  expect(Math.min(...numbers)).toBeGreaterThan(0);
});

// The compiler is the judge of these: `npm run check` fails when one does not hold.
test("a request that fills a slot wrongly does not compile", () => {
  expectTypeOf<[number, number]>().toExtend<Numbers<eCmdType.dogzTalent>>();
  expectTypeOf<[number]>().not.toExtend<Numbers<eCmdType.dogzTalent>>();
  expectTypeOf<[number, number, number]>().not.toExtend<Numbers<eCmdType.dogzTalent>>();
  expectTypeOf<[number, string]>().not.toExtend<Numbers<eCmdType.dogzTalent>>();
  expectTypeOf<[string]>().not.toExtend<Texts<eCmdType.dogzTalent>>();

  expectTypeOf<[eTeambattleType.lingjing, 1, 1]>().toExtend<Numbers<eCmdType.teamCreate>>();
  // Both enums are numeric, yet a member of one does not fit a slot typed with the other.
  expectTypeOf<[eTeamtype.teamInstance, 1, 1]>().not.toExtend<Numbers<eCmdType.teamCreate>>();

  expectTypeOf<[3, number, number]>().toExtend<Numbers<eCmdType.EquipRefine>>();
  expectTypeOf<[3]>().not.toExtend<Numbers<eCmdType.EquipRefine>>();

  expectTypeOf<[Json<number[]>]>().toExtend<Texts<eCmdType.getZhiXianTask>>();
  // A JSON slot remembers the type of its content, so neither a list of texts nor a plain string
  // fits here.
  expectTypeOf<[Json<string[]>]>().not.toExtend<Texts<eCmdType.getZhiXianTask>>();
  expectTypeOf<[string]>().not.toExtend<Texts<eCmdType.getZhiXianTask>>();

  // A command that takes no numbers has never in this slot, so no value can be passed.
  expectTypeOf<Numbers<eCmdType.kuatian>>().toBeNever();
  expectTypeOf<Commands[eCmdType.shushu_client]["value1"]>().toBeNever();
});

test("a JSON slot gives the data of its record, which may go into such a slot again", () => {
  const slot: Commands[eCmdType.friendshipLedger]["value1"][1] = toJson(new OneFLData());
  const partner = fromJson(slot);
  expect(partner.storyLvArr).toEqual([]);
  // What comes out of a slot is plain data, without the methods of the record class.
  expectTypeOf(partner).not.toHaveProperty("copydata");
  expectTypeOf(toJson(partner)).toExtend<typeof slot>();

  expectTypeOf(toJson(new InventoryAddGS2C())).toExtend<InventoryText>();
  expectTypeOf(slot).not.toExtend<InventoryText>();
  expect(fromJson("")).toBeUndefined();
});
