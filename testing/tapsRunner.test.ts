/*
 * Follows relative imports from `bench/taps/lives.ts` through `testing` and `bench`, collects what
 * each file takes from Vitest, by import or as a member of `vi`, and checks that the bench's own
 * test runner has it.
 */
import { existsSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path/posix";
import { expect, test } from "vitest";
import * as standIn from "../bench/taps/testRunner";

const IMPORT = /^(?:import|export) (?!type )[^;"]*"(\.[^"]+)"/gm;

/** With all that it loads of this folder: nobody else knows Vitest. */
function reached(file: string, texts = new Map<string, string>()): Map<string, string> {
  // The map shared by the recursion also ends circular imports.
  if (texts.has(file) || !existsSync(file)) return texts;
  const text = readFileSync(file, "utf8");
  texts.set(file, text);
  for (const [, path] of text.matchAll(IMPORT)) {
    const next = `${join(dirname(file), path)}.ts`;
    // Client, server and engine files are not followed.
    if (/^(testing|bench)\//.test(next)) reached(next, texts);
  }
  return texts;
}

test("whoever taps at random without Vitest has all that is asked of it", () => {
  const asked = [...reached("bench/taps/lives.ts")].flatMap(([file, text]) => {
    const names = /^import \{([^}]+)\} from "vitest"/m.exec(text)?.[1].split(",") ?? [];
    const members = [...text.matchAll(/\bvi\.(\w+)/g)].map(([, name]) => name);
    return [
      ...names.map((name) => ({ file, name: name.trim(), isThere: name.trim() in standIn })),
      ...members.map((name) => ({ file, name: `vi.${name}`, isThere: name in standIn.vi })),
    ];
  });
  // An empty search would let the next check pass without testing anything.
  expect(asked.length).toBeGreaterThan(5);
  expect(asked.filter(({ isThere }) => !isThere)).toEqual([]);
});
