/*
 * Checks the sheets in two stages and returns the faults as texts. First come the presence of the
 * sheets and the type of their cells; the checks of keys, references and rules run only if that
 * stage finds nothing, since they read cells without testing their form. The single checks are
 * generators whose texts are spread into one list. A wrong column name in a list of references is
 * no fault of the sheets, so it throws instead.
 */
import { sheetRegistry } from "../client/src/tbl/sheetRegistry";
import { tbl } from "../client/src/tbl/tblMax";
import { cellTest, type CellTest, type KeyTests, readColumnTypes } from "./cellTypes";
import { type NamedRow, sheetColumns, type Sheets } from "./pack";
import { REFERENCES } from "./references";
import { PROMISES } from "./promised";
import { type RowsOf, RULES } from "./rules";

/** Whatever a cost or a reward can name by id. */
const GOODS =
  "VQItem VQEquipment VQPet VQPetEquipment VQCollectibleInfo VQArtifact VQAntique VQLingbao";
/** In `sp_cost`: the piece's own fragment. */
const OWN_FRAGMENT = "0";
/** Turn-based opponents have attributes of their own. */
const TURN_BASED_KEYS = ["ATT", "HPC", "HPD"];

/** Everything that is wrong with the sheets, each fault by sheet, row and column. */
export function findFaults(sheets: Sheets): string[] {
  const faults = [...sheetFaults(sheets), ...cellFaults(sheets)];
  // The rest trusts the form of the cells.
  if (faults.length > 0) return faults;
  const rowsOf = ((sheet: string) => sheets.get(sheet) ?? []) as RowsOf;
  return [
    ...keyFaults(sheets),
    ...referenceFaults(sheets),
    ...[...RULES, ...PROMISES].flatMap((rule) => rule(rowsOf)),
  ];
}

function* sheetFaults(sheets: Sheets): Generator<string> {
  const registry = sheetRegistry();
  for (const sheet of sheets.keys()) if (!sheetColumns(sheet)) yield `${sheet}: no row class`;
  for (const sheet of Object.keys(tbl)) {
    if (!sheets.has(sheet)) yield `${sheet}: no file`;
    if (!registry.has(sheet)) yield `${sheet}: no accessor`;
  }
}

function* cellFaults(sheets: Sheets): Generator<string> {
  const goods = valuesOf(sheets, `${GOODS} VQCurrency.define`).add(OWN_FRAGMENT);
  const attributes = new Set([...valuesOf(sheets, "VQProp"), ...TURN_BASED_KEYS]);
  const keys: KeyTests = {
    ItemKey: (key) => goods.has(key),
    AttrKey: (key) => attributes.has(key),
  };
  const tests = new Map<string, CellTest>();

  for (const [sheet, types] of readColumnTypes()) {
    const rows = sheets.get(sheet) ?? [];
    for (const [at, row] of rows.entries()) {
      for (const column in row)
        if (!types.has(column)) yield `${place(sheet, at, column)}: no such column`;
    }
    // A row with `clone` takes the cells it leaves out from the row of that id, while its own
    // cells win, even a null. Only one step is taken: what the source row itself clones is not
    // followed. Unknown columns were looked for in the rows as written, before this merge.
    const whole = rows.map((row) =>
      row.clone ? { ...rows.find(({ id }) => id === row.clone), ...row } : row,
    );
    for (const [column, type] of types) {
      // One test is built for each type and shared by the columns and sheets that use it.
      const test = tests.get(type) ?? cellTest(type, keys);
      tests.set(type, test);
      for (const [at, row] of whole.entries()) {
        // A cell left out is tested as null, so the type alone decides whether it may be empty.
        if (test(row[column] ?? null)) continue;
        yield `${place(sheet, at, column)}: ${JSON.stringify(row[column] ?? null)} is no ${type}`;
      }
    }
  }
}

/** No row may take the key of another; only a second key is shared among the rows of a group. */
function* keyFaults(sheets: Sheets): Generator<string> {
  for (const [sheet, accessor] of sheetRegistry()) {
    const rows = sheets.get(sheet) ?? [];
    const keys = rows.map((row) => accessor.keysOf(row));
    const owners = new Map<unknown, number>();
    for (const [at, [key]] of keys.entries()) {
      if (owners.has(key)) yield `${place(sheet, at)}: the key ${key} stands twice`;
      owners.set(key, at);
    }
    // Needs `owners` complete, since a second key may belong to a row further down. A second key
    // that is nobody's first key may be shared, and a row may repeat its own; 101 in row 2 is a
    // fault only if another row has 101 as its first key.
    for (const [at, [, second]] of keys.entries()) {
      if ((owners.get(second) ?? at) !== at)
        yield `${place(sheet, at)}: its second key ${second} is another row's key`;
    }
    if (accessor.isSettings && !owners.has(1)) yield `${sheet}: settings stand in row 1`;
  }
}

function* referenceFaults(sheets: Sheets): Generator<string> {
  for (const [target, sources] of Object.entries(REFERENCES)) {
    const known = valuesOf(sheets, target);
    for (const { sheet, column, rows } of columnsNamed(sheets, sources)) {
      for (const [at, row] of rows.entries()) {
        // A cell may hold one id or a list; `flat` treats both alike. Zero, negative numbers and
        // empty cells mean no reference and pass. Ids are compared with their type, so "5" is not
        // found among numbers.
        const missing = [row[column]].flat().filter((id) => Number(id) > 0 && !known.has(id));
        if (missing.length > 0)
          yield `${place(sheet, at, column)}: ${missing.join(", ")} not in ${target}`;
      }
    }
  }
}

/** Reads "Sheet.column Sheet ...": a sheet alone is its first column. */
function columnsNamed(
  sheets: Sheets,
  names: string,
): { sheet: string; column: string; rows: NamedRow[] }[] {
  return names
    .trim()
    .split(/\s+/)
    .map((name) => {
      const [sheet, column = sheetColumns(sheet)?.[0] ?? ""] = name.split(".");
      if (!sheetColumns(sheet)?.includes(column)) throw new Error(`no column ${name}`);
      return { sheet, column, rows: sheets.get(sheet) ?? [] };
    });
}

function valuesOf(sheets: Sheets, names: string): Set<unknown> {
  return new Set(
    columnsNamed(sheets, names).flatMap(({ column, rows }) => rows.map((row) => row[column])),
  );
}

function place(sheet: string, at: number, column?: string): string {
  // `at` counts from 0, the text from 1: index 1 gives "VQMonster, row 2, skin".
  return `${sheet}, row ${at + 1}${column ? `, ${column}` : ""}`;
}
