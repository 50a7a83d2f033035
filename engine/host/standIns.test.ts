import { expect, test } from "vitest";
import { standIns } from "./standIns";

const ARRAY = Object.freeze([3, 1, 2, 1]);
const BYTES = Uint8Array.of(7, 8);
const isOne = (value: unknown) => value === 1;

test.each<[name: string, self: object | string, ...args: unknown[]]>([
  ["at", ARRAY, -1],
  ["at", ARRAY, 1.5],
  ["at", ARRAY, 9],
  ["at", "abc", -3],
  ["at", BYTES, -1],
  ["findLast", ARRAY, isOne],
  ["findLast", ARRAY, () => false],
  ["findLastIndex", ARRAY, isOne],
  ["findLastIndex", [], isOne],
  ["toSorted", ARRAY],
  ["toSorted", ARRAY, (a: number, b: number) => b - a],
  ["toReversed", ARRAY],
  ["toReversed", BYTES],
  ["toSpliced", ARRAY, 1],
  ["toSpliced", ARRAY, -2, 1, 8, 9],
  ["with", ARRAY, 1, 9],
  ["with", ARRAY, -1, 9],
  ["replaceAll", "a.b.c", ".", "[$&]"],
  ["replaceAll", "a1b2", /\d/g, "$&$&"],
  ["replaceAll", "a.b.", ".", (dot: string) => dot + dot],
  ["hasOwn", Object, { a: undefined }, "a"],
  ["hasOwn", Object, {}, "toString"],
  ["structuredClone", globalThis, { a: [1, { b: null }], c: undefined }],
  ["structuredClone", globalThis, undefined],
])("the stand-in for %s answers as the browser's own does (%#)", (name, self, ...args) => {
  // Several owners have a function called at, so the value decides. Object() wraps a plain text,
  // which has no prototype chain to ask otherwise.
  const isOf = (owner: object) => owner === self || owner.isPrototypeOf(Object(self));
  const [owner, functions] = standIns.find(([one, { [name]: own }]) => own && isOf(one))!;
  const ask = (asked: unknown) => (asked as () => unknown).apply(self, args as []);
  expect(ask(functions[name])).toEqual(ask(Reflect.get(owner, name)));
});
