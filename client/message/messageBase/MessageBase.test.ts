/*
 * Checks the wire format and the record life cycle of `MessageBase` with small classes made for
 * the purpose. Most cases write a one-field record from `only` to bytes, read bytes into a record,
 * or do both and compare. The others cover limits, broken input, copying, clearing and the pool.
 * `isServer`, `ERROR_READ` and the registered ids are shared by all records, so the hook after
 * each test resets `isServer`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { hexOf, readHex, recordWith } from "../../../testing/records";
import { readRecordText, recordToText } from "../envelope";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT32,
  INT32,
  JSON_TEXT,
  MessageBase,
  MessageUtils,
  OBJECT,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
  registerRecords,
} from ".";
import type { ArrayDes } from ".";

class Pair extends MessageBase {
  static override DES = fields(() => [
    ["key", STRING],
    ["val", INT32],
  ]);
  key = "";
  val = 0;
}

/**
 * With its additional byte in front, writing this record by its own `DES` would begin with 09 and
 * shift a reader that expects a `Pair`.
 */
class WidePair extends Pair {
  static override DES = fields(() => [["extra", UINT8], ...Pair.DES]);
  extra = 9;
}

/**
 * `last` stands behind the list and starts at 7, which shows whether a read got past the list, and
 * that a clear gives 0 rather than the default.
 */
class Holder extends MessageBase {
  static override DES = fields(() => [
    ["pairs", ARRAY, [CLASS, Pair]],
    ["last", UINT8],
  ]);
  pairs: Pair[] = [];
  last = 7;
}

/** A record of one field. */
function only(des: ArrayDes, value?: unknown): MessageBase & { value: unknown } {
  // Each call makes a new class, so its `DES` can name another type. The `value` on the right of
  // the initializer is the parameter, not the field.
  return new (class extends MessageBase {
    static override DES = fields(() => [["value", ...des]]);
    value = value;
  })();
}

// `void` matters: the spy is itself a function, and Vitest would call a function returned from
// this hook as its cleanup.
beforeEach(() => void vi.spyOn(console, "warn").mockImplementation(() => {}));
afterEach(() => {
  MessageBase.isServer = false;
  vi.restoreAllMocks();
});

// The length ahead of a text counts bytes, not characters: "ab宝" has 2 + 3 = 5. Lists and
// dictionaries have a count of four bytes, and the key 5 travels as the text "5", "01 00 35".
test.each<[ArrayDes, unknown, string]>([
  [[STRING], "", "00 00"],
  [[STRING], "ab宝", "05 00 61 62 E5 AE 9D"],
  [[UINT16], 0x1234, "34 12"],
  [[INT32], -1, "FF FF FF FF"],
  [[FLOAT32], 1.5, "00 00 C0 3F"],
  [[BOOLEAN], true, "01"],
  [[ARRAY, [UINT32]], [1, 2], "02 00 00 00 01 00 00 00 02 00 00 00"],
  [[ARRAY, [ARRAY, [UINT8]]], [[5]], "01 00 00 00 01 00 00 00 05"],
  [[OBJECT, { type: UINT16 }], { 5: 7 }, "01 00 00 00 01 00 35 07 00"],
  [[JSON_TEXT], [1], "03 00 5B 31 5D"],
])("type %j carries %j as %s", (des, value, hex) => {
  expect(hexOf(only(des, value))).toBe(hex);
  const received = only(des);
  expect(readHex(received, `${hex} EE`)).toBe(true); // bytes left over do no harm
  expect(received.value).toEqual(value);
});

// A 0 in a text field must become "0", byte 30, and not an empty text. A missing float needs its
// own fallback, since `Number(undefined)` is NaN.
test.each<[string, ArrayDes, unknown, string]>([
  ["a flag in a number field", [UINT8], true, "01"],
  ["a number in a text field", [STRING], 0, "01 00 30"],
  ["a missing number", [FLOAT32], undefined, "00 00 00 00"],
  ["a missing text", [STRING], undefined, "00 00"],
  ["a missing list", [ARRAY, [UINT8]], undefined, "00 00 00 00"],
  ["a missing record", [CLASS, Pair], null, "00 00 00 00 00 00"],
  [
    "a subclass in its base's place",
    [CLASS, Pair],
    recordWith(WidePair, { val: 1 }),
    "00 00 01 00 00 00",
  ],
  ["plain data in a record's place", [CLASS, Pair], { val: 1 }, "00 00 01 00 00 00"],
])("the writer makes do with %s", (_, des, value, hex) => {
  expect(hexOf(only(des, value))).toBe(hex);
});

// The character takes 3 bytes, so 20,000 of them make 60,000, and the length ahead adds 2. One
// more letter passes the limit.
test("a text may have 60000 bytes and no more", () => {
  const longest = "宝".repeat(20_000);
  expect(recordToText(only([STRING], longest))).toHaveLength(60_002);
  expect(() => recordToText(only([STRING], `${longest}a`))).toThrow(RangeError);
});

// The last row announces two pairs, and the first claims a text of 255 bytes. The overrun set
// inside the nested record has to stop the outer list too, or `last` would be read from the wrong
// place.
test.each([
  ["a cut count", "01 00"],
  ["a negative count", "FF FF FF FF 01"],
  ["a count that the bytes cannot hold", "FF FF FF 7F 01"],
  ["a first element whose text is cut", "02 00 00 00 FF 00 00 00 00 00 00 00 00 00 00 00 01"],
])("%s fails the read and leaves the later fields", (_, hex) => {
  const holder = new Holder();
  expect(readHex(holder, hex)).toBe(false);
  expect(MessageBase.ERROR_READ).toBe(true);
  expect(holder.last).toBe(7);
  expect(readHex(holder, "00 00 00 00 01")).toBe(true);
  expect(MessageBase.ERROR_READ).toBe(false);
});

// The count is unsigned here, over four billion, yet the loop ends when the second key overruns.
// `JSON.parse` makes "__proto__" an ordinary own key, which a literal would not, so it does reach
// the bytes and the reader must drop it.
test("a dictionary from outside can neither run on nor set a prototype", () => {
  expect(readHex(only([OBJECT, { type: UINT8 }]), "FF FF FF FF 00 00 01")).toBe(false);
  const des: ArrayDes = [OBJECT, { type: CLASS, des: Pair }];
  const received = only(des);
  readRecordText(received, recordToText(only(des, JSON.parse('{"__proto__":{"val":1}}'))));
  expect(received.value).toStrictEqual({});
});

// The held `{}` is no array, so the copy starts a new list instead of refilling it.
test("a copy replaces what was ill-typed, and goes on to the fields behind it", () => {
  const source = recordWith(Holder, { pairs: [recordWith(Pair, { key: "a" })] });
  expect(recordWith(Holder, { pairs: {} as never }).copydata(source)).toEqual(source);
});

test("only the server refuses a list of more than 8192", () => {
  const bytes = recordToText(only([ARRAY, [UINT8]], Array(10_000).fill(1)));
  expect(readRecordText(only([ARRAY, [UINT8]]), bytes)).toBe(true);
  MessageBase.isServer = true;
  expect(() => readRecordText(only([ARRAY, [UINT8]]), bytes)).toThrow(
    "收到超长数组，请检查数据是否正常.10000",
  );
});

// The 501 zero bytes would fill all fields, so nothing but the field limit can fail.
test("a class of more than 500 fields cannot be read", () => {
  class Huge extends MessageBase {
    static override DES = fields(() => Array.from({ length: 501 }, (_, i) => [`f${i}`, UINT8]));
  }
  expect(() => readRecordText(new Huge(), "\0".repeat(501))).toThrow(
    "超长数据描述 DES.length : 501",
  );
});

// `clear(false)` leaves the pool slot taken, and a record made with `new` has `createguid` 0 and
// frees nothing, so the next `take` gives another record. After the full clear the first one is
// handed out again.
test("clear zeroes the scalars, keeps the lists, and gives a pooled record back", () => {
  registerRecords({ 1: Holder });
  const first = MessageUtils.take(Holder);
  first.pairs.push(recordWith(Pair, { val: 3 }));
  first.clear(false);
  expect(first).toMatchObject({ last: 0, pairs: [{ val: 3 }], createguid: 1 });
  new Holder().clear();
  expect(MessageUtils.take(Holder)).not.toBe(first);
  first.clear();
  expect(MessageUtils.take(Holder)).toBe(first);
});
