import { loadingSheets } from "../client/src/tbl/registry";
import { byAccessor, packSheets, readSheets } from "./pack";

export { readSheets, tableFiles } from "./pack";

let loaded = false;

/** Fills every accessor from the designers' files, for the server, tools and tests. Once a run. */
export function loadTables(): void {
  if (loaded) return;
  Array.from(loadingSheets(Object.entries(byAccessor(packSheets(readSheets())))));
  loaded = true;
}
