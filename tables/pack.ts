/** From the designers' files (rows by column name) to what is shipped (rows by position). */
import { readdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { columnsOf, type RowClass } from "../client/src/tbl/Base";
import type { Cell } from "../client/src/tbl/cells";
import { CONFIG_FILES } from "../client/src/tbl/config";
import { containerText, type TableContainer, TABLES_URL } from "../client/src/tbl/container";
import { accessorsByName } from "../client/src/tbl/registry";
import { tbl } from "../client/src/tbl/tblMax";

const ROOT = dirname(fileURLToPath(import.meta.url));

/** Folders whose files are served as they are, and under which path. */
const SERVED_FOLDERS = { "common/config": "config", "trade/maps": "dynamic/VQWaBao/json" };

/** A row as the designers write it; a column left out is an empty cell. */
export type NamedRow = Record<string, Cell | undefined>;

export type Sheets = Map<string, NamedRow[]>;

/** None for a file that has no row class. */
export function sheetColumns(sheet: string): readonly string[] | undefined {
  const rowClass = (tbl as Record<string, RowClass | undefined>)[sheet];
  return rowClass && columnsOf(rowClass);
}

/** Every sheet in its file's order; one that lies in several folders is joined by rising id. */
export function readSheets(): Sheets {
  const sheets: Sheets = new Map();
  for (const folder of readdirSync(ROOT, { withFileTypes: true })) {
    if (!folder.isDirectory()) continue;
    for (const file of jsonFiles(folder.name)) {
      const name = file.slice(0, -".json".length);
      const rows = readRows(join(folder.name, file));
      const earlier = sheets.get(name);
      const id = sheetColumns(name)?.[0] ?? "id";
      const byId = (a: NamedRow, b: NamedRow) => Number(a[id]) - Number(b[id]);
      sheets.set(name, earlier ? earlier.concat(rows).sort(byId) : rows);
    }
  }
  return sheets;
}

/** The files that a sheet lies in, by path, each with its rows. */
export function filesOf(sheet: string): Map<string, NamedRow[]> {
  const files = new Map<string, NamedRow[]>();
  for (const folder of readdirSync(ROOT, { withFileTypes: true }))
    if (folder.isDirectory() && jsonFiles(folder.name).includes(`${sheet}.json`)) {
      const path = join(folder.name, `${sheet}.json`);
      files.set(join(ROOT, path), readRows(path));
    }
  return files;
}

/** A file's text: a row a line. */
export const rowsText = (rows: readonly NamedRow[]): string =>
  `{"rows":[\n${rows.map((row) => JSON.stringify(row)).join(",\n")}\n]}\n`;

export function packSheets(sheets: Sheets): TableContainer {
  const container: TableContainer = {};
  for (const [name, rows] of sheets) {
    const columns = sheetColumns(name);
    if (columns) container[name] = rows.map((row) => columns.map((column) => row[column] ?? null));
    else console.error(`sheet ${name}: no row class`);
  }
  return container;
}

/** The same sheets, each under the name of its accessor. */
export function byAccessor(container: TableContainer): TableContainer {
  const names = new Map<unknown, string>(
    Array.from(accessorsByName(), ([name, { rowClass }]) => [rowClass, name]),
  );
  const rowClasses: Record<string, unknown> = tbl;
  return Object.fromEntries(
    Object.entries(container).map(([sheet, rows]) => [names.get(rowClasses[sheet]) ?? sheet, rows]),
  );
}

/** All that the page fetches of the tables: text by path below the page's root. */
export function tableFiles(): Map<string, string> {
  const container = packSheets(readSheets());
  const files = new Map([[TABLES_URL, containerText(byAccessor(container))]]);
  for (const [sheet, path] of Object.entries(CONFIG_FILES)) {
    files.set(path, JSON.stringify(container[sheet]));
  }
  for (const [folder, served] of Object.entries(SERVED_FOLDERS)) {
    for (const file of jsonFiles(folder)) {
      files.set(`${served}/${file}`, readFileSync(join(ROOT, folder, file), "utf8"));
    }
  }
  return files;
}

/** In the same order on every system: the game's version tells it. */
function jsonFiles(folder: string): string[] {
  return readdirSync(join(ROOT, folder))
    .filter((file) => file.endsWith(".json"))
    .sort();
}

function readRows(path: string): NamedRow[] {
  try {
    return (JSON.parse(readFileSync(join(ROOT, path), "utf8")) as { rows: NamedRow[] }).rows;
  } catch (cause) {
    throw new Error(`tables/${path}: ${(cause as Error).message}`, { cause });
  }
}
