import { tableFiles } from "../tables/pack";

/** Every data file that the page may ask for, by its path. */
export function dataFiles(): Map<string, string> {
  return tableFiles();
}
