/*
 * Checks the sign lookup and the names in the game's tables against each other, reading the sheets
 * afresh in each test.
 */
import { expect, test } from "vitest";
import { readSheets } from "../../../tables/pack";
import { signFor } from "./signs";

test("a play has the sign in the list with which it opens", () => {
  const sheets = readSheets();
  const functions = sheets.get("VQFunctionOpen")!;
  const pairs = sheets.get("VQGamePlay")!.flatMap(({ name, funcOpenId }) => {
    // Id and title must both match; a play without such a row is left out.
    const opening = functions.find(({ id, title }) => id === funcOpenId && title === name);
    return opening ? [[String(name), String(opening.icon).replace(".png", "")]] : [];
  });
  // Without this floor, an empty list of pairs would pass the next check.
  expect(pairs.length).toBeGreaterThan(20);
  expect(pairs.filter(([name, icon]) => signFor(name) !== signFor(icon))).toEqual([]);
});

test("an activity that opens with a function of its own has that function's name", () => {
  const sheets = readSheets();
  const titles = new Map(sheets.get("VQFunctionOpen")!.map(({ id, title }) => [id, title]));
  const names = sheets
    .get("VQActivity1")!
    .map(({ name, module }) => [titles.get(module as number), name])
    .filter(([title]) => title !== undefined && title !== "活动");
  // Guards against a filter that lets nothing through.
  expect(names).not.toEqual([]);
  expect(names.filter(([title, name]) => title !== name)).toEqual([]);
});
