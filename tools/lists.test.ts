/*
 * Both tests read the sources as text, relative to the working directory, and hold what their
 * patterns find against a list.
 */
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
  // Climbs from parent to parent; a class whose parent was not found ends at undefined, which does
  // not count.
  const counts = (name: string | undefined): boolean =>
    name === "VQReddotData" || (name !== undefined && counts(parentOf.get(name)));

  // One that others extend does part of their work.
  const bases = new Set(parentOf.values());
  const counters = [...parentOf.keys()].filter((name) => counts(name) && !bases.has(name));
  // Sees only a line of two spaces, one word and a comma: another layout of the list would hide
  // its names.
  const list = new Set(readFileSync(COUNTERS, "utf8").match(/(?<=^ {2})\w+(?=,$)/gm));
  // With no counter found, the next check would pass on nothing.
  expect(counters.length).toBeGreaterThan(0);
  expect(counters.filter((name) => !list.has(name))).toEqual([]);
});

/** Labels of one side, and a rule of two different things. */
const SAID_FOR_THEMSELVES = ["已通关", "已是好友", "队伍已失效"];

test("a sentence that refuses is in one place, by which both sides judge", () => {
  const read = (folder: string) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" })
      .filter((file) => /(?<!\.test)\.ts$/.test(file))
      .map((file) => readFileSync(`${folder}/${file}`, "utf8"))
      .join("\n");
  // The quotes are captured too, so a longer client text that merely contains the sentence does
  // not match.
  const sentences = read("server").matchAll(/\brefuse\(\s*("[^"]*[一-鿿][^"]*")/g);
  const client = read("client/src");
  const twice = [...sentences].filter(([, sentence]) => client.includes(sentence));
  // Equal both ways: an entry no longer found on both sides fails as well.
  expect(new Set(twice.map(([, sentence]) => JSON.parse(sentence)))).toEqual(
    new Set(SAID_FOR_THEMSELVES),
  );
});
