/**
 * Brings the sheets of an editor's file into the designers' files:
 *
 *   npx tsx tables/bringIn.ts ~/Downloads/buffs.json
 *
 * A row goes to where its id stands, a new one to the sheet's first file. Nothing is written while
 * `npm run check` would find a fault.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { findFaults } from "./faults";
import { filesOf, type NamedRow, readSheets, rowsText, sheetColumns } from "./pack";

type Files = Map<string, NamedRow[]>;

/** The new content of each file that changes. Fails with what is wrong. */
export function bringIn(text: string): Files {
  const sheets = readSheets();
  const files: Files = new Map();
  const edited = Object.entries(JSON.parse(text) as Record<string, NamedRow[]>);
  if (edited.length === 0) throw new Error("The file holds no sheet.");
  for (const [sheet, rows] of edited) {
    const columns = sheetColumns(sheet);
    if (!columns || !Array.isArray(rows)) throw new Error(`${sheet}: no sheet`);
    const whole = rows.map(withoutEmpty);
    sheets.set(sheet, whole);
    const left = new Map(whole.map((row) => [row[columns[0]], row]));
    const places = filesOf(sheet);
    for (const [path, before] of places) {
      const ids = before.map((row) => row[columns[0]]);
      files.set(
        path,
        ids.map((id) => left.get(id)).filter((row) => row !== undefined),
      );
      for (const id of ids) left.delete(id);
    }
    files.get([...places.keys()][0])?.push(...left.values());
  }
  const faults = findFaults(sheets);
  if (faults.length > 0) throw new Error(faults.join("\n"));
  return files;
}

const withoutEmpty = (row: NamedRow): NamedRow =>
  Object.fromEntries(Object.entries(row).filter(([, cell]) => cell != null));

if (process.argv[1]?.endsWith("bringIn.ts")) {
  try {
    for (const [path, rows] of bringIn(readFileSync(process.argv[2], "utf8"))) {
      writeFileSync(path, rowsText(rows));
      console.log(path);
    }
  } catch (failure) {
    console.error(`Nothing is written.\n${(failure as Error).message}`);
    process.exitCode = 1;
  }
}
