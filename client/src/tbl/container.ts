/**
 * The file that holds all sheets: one JSON object, with each sheet on a line of its own. It is
 * parsed line by line, so that a sheet's row arrays are garbage before the collector has moved them.
 */
import type { SheetData } from "./loadSheet";

/** Where the page finds the container. */
export const TABLES_URL = "libs2/config/zvjson.json";

const OPEN = "{\n";
const BETWEEN = ",\n";
const CLOSE = "\n}";

/** Every sheet under a name: in the page's file it is that of its accessor. */
export type TableContainer = Record<string, SheetData>;

export function containerText(container: TableContainer): string {
  const lines = Object.entries(container).map(
    ([name, rows]) => `"${name}":${JSON.stringify(rows)}`,
  );
  return OPEN + lines.join(BETWEEN) + CLOSE;
}

/** False for a download that broke off, or a page of error served in its place. */
export function isWholeContainer(text: string): boolean {
  return text.startsWith(`${OPEN}"`) && text.endsWith(`]${CLOSE}`);
}

/** A sheet that does not parse goes to the console and is left out. */
export function* sheetsOf(text: string): Generator<[name: string, rows: SheetData]> {
  for (const line of text.slice(OPEN.length, -CLOSE.length).split(BETWEEN)) {
    const colon = line.indexOf(":");
    const name = line.slice(1, colon - 1);
    try {
      yield [name, JSON.parse(line.slice(colon + 1)) as SheetData];
    } catch (fault) {
      console.error(`sheet ${name}: ${(fault as Error).message}`);
    }
  }
}
