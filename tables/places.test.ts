/*
 * Compares each `pic` of two sheets with the `back_pic` of the same id in VQArea, adding the
 * prefix "chapter-" where it is left out: 3 and "chapter-3" count alike.
 */
import { expect, test } from "vitest";
import { readSheets } from "./pack";

test.each([
  ["VQMojinNoteArea", "the notes"],
  ["VQDogPlace", "the dog's road"],
])("%s: a chapter looks as it does when one explores it, also in %s", (sheet) => {
  const sheets = readSheets();
  const rows = sheets.get(sheet)!;
  const looks = new Map(sheets.get("VQArea")!.map((row) => [row.id, row.back_pic]));
  expect(rows.length).toBe(looks.size);
  expect(
    rows.filter(({ id, pic }) => `${pic}`.replace(/^(chapter-)?/, "chapter-") !== looks.get(id)),
  ).toEqual([]);
});
