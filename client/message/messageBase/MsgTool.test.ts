/*
 * Pins down how `MsgTool` copies data between records, reads JSON, clones and compares days. `Pet`
 * is a record with its own `copydata`, while `Seat` holds a nested record, a list and a
 * dictionary. Most cases build a source, copy it into a target and compare strictly, so that class
 * and contents both count.
 */
import { expect, test, vi } from "vitest";
import { recordWith } from "../../../testing/records";
import { MsgTool, deepClone } from "./MsgTool";

class Pet {
  createguid = 0;
  id = 0;
  gems: number[] = [];

  /**
   * Filling a nested or listed `Pet` ends up here. The scalar copy passes over lists, so `gems`
   * needs its own call.
   */
  copydata(source: Pet): void {
    MsgTool.copyDataB2A(this, source);
    MsgTool.copyDataArrB2A(Number, this.gems, source.gems);
  }
}

class Seat {
  isOpen = false;
  pet: Pet | null = new Pet();
  list: number[] = [];
  map: Record<string, number> = {};
}

// `JSON.parse` makes `__proto__` an own key. The subclass matters: the prototype of `Sample`
// inherits from that of `Seat`, so it would count as a nested record and be filled if the key were
// not skipped.
test("a parsed text cannot reach into the class of its target", () => {
  class Sample extends Seat {}
  MsgTool.copyDataB2A(new Sample(), JSON.parse('{"__proto__":{"isStaff":true}}'));
  expect(new Sample()).not.toHaveProperty("isStaff");
});

const pet = (id: number): Pet => recordWith(Pet, { id, gems: [id] });

test.each([
  ["its own", (): Pet | null => new Pet()],
  ["none", () => null],
  ["the source's very own", (source: Seat) => source.pet],
])(
  "the scalar copy brings a nested record, lists and all, to a target that holds %s",
  (_, held) => {
    const source = recordWith(Seat, { isOpen: true, pet: pet(4), list: [1], map: { a: 1 } });
    // The copy must keep its own `createguid`, so 9 may not show up in the result, where `pet(4)`
    // has 0.
    source.pet!.createguid = 9;
    const target = MsgTool.copyDataB2A(recordWith(Seat, { pet: held(source) }), source);
    expect(target).toStrictEqual(recordWith(Seat, { isOpen: true, pet: pet(4) }));
    expect(target.pet).not.toBe(source.pet);
  },
);

// `copydata` is held as a function and `gems` as an object, so neither yields to a number.
test("parsed JSON overwrites no method and no list, and with isA adds no field", () => {
  const source = JSON.parse('{"id":1,"copydata":1,"gems":2,"more":3}');
  expect({ ...MsgTool.copyDataB2A(new Pet(), source) }).toEqual({ ...new Pet(), id: 1, more: 3 });
  expect(MsgTool.copyDataB2A(new Pet(), source, true)).not.toHaveProperty("more");
});

test.each([
  { kind: Pet, source: [pet(1), null, pet(2)], result: [pet(1), pet(2)] },
  { kind: Number, source: [0, 5, 0], result: [0, 5, 0] },
  { kind: Number, source: [], result: [] },
  { kind: Number, source: undefined, result: [9] },
])("a list copy of $source gives $result", ({ kind, source, result }) => {
  const target = [9];
  MsgTool.copyDataArrB2A(kind, target, source);
  expect(target).toStrictEqual(result);
});

// The source has to be gathered before the target is emptied.
test("a list or dictionary copied onto itself loses nothing", () => {
  const list = [pet(1)];
  const map = { 1: pet(1) };
  MsgTool.copyDataArrB2A(Pet, list, list);
  MsgTool.copyDataObj2(Pet, map, map);
  expect([list, map]).toStrictEqual([[pet(1)], { 1: pet(1) }]);
});

test("copyDataObj keeps the target's other keys, copyDataObj2 drops them", () => {
  const target = { 2: pet(2) };
  MsgTool.copyDataObj(Pet, target, { 1: pet(1), 3: null });
  expect(target).toStrictEqual({ 1: pet(1), 2: pet(2) });
  MsgTool.copyDataObj2(Pet, target, { 1: pet(1) });
  expect(target).toStrictEqual({ 1: pet(1) });
});

test("lists inside lists and dictionaries are new lists", () => {
  const inner = [1];
  const rows: number[][] = [];
  const map = {};
  MsgTool.copyDataArrB2A_2(Number, rows, [inner, undefined]);
  MsgTool.copyDataObjArr(Number, map, { a: inner });
  // Shortening the source afterwards shows that the copies hold their own `[1]`; the undefined row
  // became an empty list.
  inner.pop();
  expect([rows, map]).toEqual([[[1], []], { a: [1] }]);
});

test("a target of the wrong kind throws", () => {
  // The sources below are not null, as a null one returns before the check.
  const text = "text" as never;
  expect(() => MsgTool.copyDataB2A(text, {})).toThrow("copyDataB2A 的参数 不是 Object 类型");
  expect(() => MsgTool.copyDataArrB2A(Number, text, [])).toThrow(
    "copyDataArrB2A 的参数 不是 Array 类型",
  );
  expect(() => MsgTool.copyDataObj2(Number, text, {})).toThrow(
    "copyDataObjB2A 的参数 不是 object 类型",
  );
});

test("only a malformed JSON text is logged", () => {
  const error = vi.spyOn(console, "error").mockImplementation(() => {});
  expect(["", "{", "[1]"].map(MsgTool.getJsonData)).toEqual([null, null, [1]]);
  expect(error.mock.calls).toEqual([
    [expect.stringContaining("JSON转换异常，转换原字符串：{ <br> ")],
  ]);
  error.mockRestore();
});

test("deepClone gives plain data that shares nothing", () => {
  const source = { pet: pet(1), at: new Date(5) };
  const clone = deepClone(source);
  source.pet.gems.pop();
  source.at.setTime(6);
  expect(clone).toStrictEqual({ pet: { createguid: 0, id: 1, gems: [1] }, at: new Date(5) });
});

test("a day ends at midnight of UTC+8", () => {
  // 16:00 UTC is 00:00 in UTC+8, and 86,399 seconds later is that day's last second.
  const midnight = Date.UTC(2025, 0, 1, 16) / 1000;
  expect(MsgTool.inSameDay(midnight - 1, midnight)).toBe(false);
  expect(MsgTool.inSameDay(midnight, midnight + 86_399)).toBe(true);
});
