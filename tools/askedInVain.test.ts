/*
 * Feeds small scripts to askedInVain: each in the table must yield exactly one fault, and those of
 * the last test together none.
 */
import { expect, test } from "vitest";
import { askedInVain } from "./askedInVain";

test.each([
  ["class A { static { A.b = 1; } }", "static { }"],
  ["class A { #b() {} }", "a private method"],
  ["class A { #b; c = (d) => #b in d; }", "#name in"],
  ["class A { b = [c, (c ?? d).e]; }", "parentheses in a field's value"],
  ["a.b ??= c;", "??="],
  ["await a;", "await outside of a function"],
  ["a.replace(/(?<=b)c/, d);", "a lookbehind"],
  ["/a/d.exec(b);", "the flags d"],
  ["a?.b.c(...d, e);", "?. with a spread list before the last argument"],
  ["a.toSorted();", "toSorted, which has no stand-in"],
  ["crypto.randomUUID();", "randomUUID, which has no stand-in"],
  ["new WeakRef(a);", "WeakRef, which has no stand-in"],
  ["new Intl.Segmenter();", "Segmenter, which has no stand-in"],
  ["reportError(a);", "reportError, which has no stand-in"],
])("the oldest browsers cannot read %s", (code, fault) => {
  const faults = askedInVain(new Map([["a.js", code]]));
  // The list has one entry, so a second complaint about the same code fails too. The cited code
  // after the file's name is left open.
  expect(faults).toEqual([expect.stringContaining(`${fault} (a.js: `)]);
});

test("what they know, and what the scripts bring along, they can read", () => {
  // Names are judged after all scripts are read: toSorted, called in 4.js, passes because 5.js
  // defines it. In 0.js one spread comes before the ?. and the other is the last argument.
  const scripts = [
    "a.b(...c, d)?.e(f, ...c);",
    "class A { #b = 1; static c = 2; d = (e) => (e?.f ?? this.#b).g; }",
    "for (const a of b.matchAll(/\\p{Script=Han}/gu)) a.flat();",
    "crypto.randomUUID?.();",
    "a.toSorted();",
    "define(Array.prototype, { toSorted() {} });",
  ];
  expect(askedInVain(new Map(scripts.map((code, i) => [`${i}.js`, code])))).toEqual([]);
});
