/*
 * Runs `bringIn` on the real sheet VQBuff, as an editor would give it back. It returns the new
 * rows by path and writes nothing itself, so the designers' files stay as they are.
 */
import { readFileSync } from "node:fs";
import { basename, dirname } from "node:path";
import { expect, test } from "vitest";
import { bringIn } from "./bringIn";
import { type NamedRow, readSheets, rowsText, sheetColumns } from "./pack";

/** As an editor exports a sheet: in one piece, with every column. */
function exported(sheet: string, change: (rows: NamedRow[]) => void = () => {}): string {
  // A cell that a row lacks becomes `null` here, and `bringIn` has to drop it again, or the text
  // would differ from the file.
  const rows = (readSheets().get(sheet) ?? []).map((row) =>
    Object.fromEntries((sheetColumns(sheet) ?? []).map((column) => [column, row[column] ?? null])),
  );
  change(rows as NamedRow[]);
  return JSON.stringify({ [sheet]: rows });
}

test("what has not been edited is written as it stands, letter for letter", () => {
  const files = bringIn(exported("VQBuff"));
  for (const [path, rows] of files) expect(rowsText(rows)).toBe(readFileSync(path, "utf8"));
  expect(files.size).toBeGreaterThan(1);
});

test("a row stays in its file, a new one comes to the first, and a fault writes nothing", () => {
  const files = bringIn(
    exported("VQBuff", (rows) => {
      for (const row of rows) row.buffTime = 7;
      rows.push({ ...rows[0], id: 999_999 });
    }),
  );
  const found = [...files].map(([path, rows]) => [
    basename(dirname(path)),
    rows.every(({ buffTime }) => buffTime === 7),
    rows.at(-1)?.id === 999_999,
  ]);
  expect(found[0]).toEqual(["fight", true, true]);
  expect(found.slice(1).every(([, isChanged, isNew]) => isChanged && !isNew)).toBe(true);
  // The map of rows by id in `bringIn` would silently keep one of the two, so the fault has to be
  // found in the whole sheet.
  expect(() => bringIn(exported("VQBuff", (rows) => rows.push(rows[0])))).toThrow("stands twice");
});
