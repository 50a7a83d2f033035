/*
 * Spoils one row of the real sheets at a time and expects exactly one fault that holds the given
 * text. The unspoiled sheets must therefore be free of faults themselves, or these cases fail as
 * well. Two more tests cover the joining of split sheets and the shape of a sheet served by
 * itself.
 */
import { expect, test } from "vitest";
import { findFaults } from "./faults";
import { type NamedRow, readSheets, tableFiles } from "./pack";

const sheets = readSheets();

test.each<[sheet: string, change: NamedRow, fault: string]>([
  ["VQMail", { titel: "信" }, "VQMail, row 2, titel: no such column"],
  ["VQMail", { title: 7 }, "VQMail, row 2, title: 7 is no string"],
  ["VQMail", { bonus: [["GOLDD", 1]] }, 'VQMail, row 2, bonus: [["GOLDD",1]] is no ItemPair[]'],
  ["VQRoleGrade", { id: 1 }, "VQRoleGrade, row 2: the key 1 stands twice"],
  ["VQActivitymineSpot", { gem_id: 101 }, "VQActivitymineSpot, row 2: its second key 101"],
  ["VQMonster", { skin: 5 }, "VQMonster, row 2, skin: 5 not in VQSkin"],
  ["VQMirageCar", { pet: -1 }, "VQMirageCar, row 2: pet rises from row to row"],
  ["VQPetTower", { showreward: [["GOLD", 60]] }, "VQPetTower, row 2: showreward is the storey's"],
])("%s with %j is reported", (sheet, change, fault) => {
  const rows = sheets.get(sheet) ?? [];
  // Copies the map and the row array, since the cases share `sheets`. Index 1 is what a fault
  // calls row 2.
  const spoiled = new Map(sheets).set(sheet, rows.with(1, { ...rows[1], ...change }));
  expect(findFaults(spoiled)).toEqual([expect.stringContaining(fault)]);
});

test("a split sheet is joined by rising id", () => {
  const ids = sheets.get("VQItem")?.map((row) => Number(row.id)) ?? [];
  expect(ids).toEqual(ids.toSorted((a, b) => a - b));
});

test("the login's sheets are served alone, as rows by position", () => {
  // Without the file the empty text makes `JSON.parse` throw, so the test fails here.
  const errors: unknown = JSON.parse(tableFiles().get("config/errorcord.json") ?? "");
  expect(errors).toContainEqual([3029, 2, expect.any(String)]);
});
