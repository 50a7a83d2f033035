import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

const MODULES = "client/src/module";
const COUNTERS = `${MODULES}/VQReddot/reddotDataClasses.ts`;

test("every counter of red dots is in the list by which they are started", () => {
  const sources = readdirSync(MODULES, { recursive: true, encoding: "utf8" })
    .filter((file) => /(?<!\.test)\.ts$/.test(file))
    .map((file) => readFileSync(`${MODULES}/${file}`, "utf8"));
  const classes = sources.flatMap((source) => [...source.matchAll(/\bclass (\w+) extends (\w+)/g)]);
  const parentOf = new Map(classes.map(([, name, parent]) => [name, parent]));
  const counts = (name: string | undefined): boolean =>
    name === "VQReddotData" || (name !== undefined && counts(parentOf.get(name)));

  // One that others extend does part of their work.
  const bases = new Set(parentOf.values());
  const counters = [...parentOf.keys()].filter((name) => counts(name) && !bases.has(name));
  const list = new Set(readFileSync(COUNTERS, "utf8").match(/(?<=^ {2})\w+(?=,$)/gm));
  expect(counters.length).toBeGreaterThan(0);
  expect(counters.filter((name) => !list.has(name))).toEqual([]);
});
