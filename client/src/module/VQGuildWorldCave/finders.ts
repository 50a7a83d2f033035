/** Who has dug out which gem, and whose share still lies there. */
import { VQGuildWorldCaveMapTbl } from "../../tbl";
import { type CaveLayer, cellKey, gemsOf, isUncovered } from "./rules";

/** A gem of a layer. The three lists go by the members who have dug at it. */
export interface FinderRewardData {
  level: number;
  /** Its place on the map, from 1. */
  gem: number;
  kind: number;
  isFound: boolean;
  usernameArr: string[];
  usernameXYArr: string[][];
  usernameGetArr: boolean[];
}

/** His share of the gem still lies there. */
export const waitsFor =
  (username: string) =>
  ({ isFound, usernameArr, usernameGetArr }: FinderRewardData): boolean =>
    isFound && usernameArr.includes(username) && !usernameGetArr[usernameArr.indexOf(username)];

export function findersOf(level: number, layer: CaveLayer | undefined): FinderRewardData[] {
  const map = layer && VQGuildWorldCaveMapTbl.getCfg(layer.cfgId);
  if (!map) return [];
  return gemsOf(map).map((gem) => {
    const found: FinderRewardData = {
      ...{ level, gem: gem.index, kind: gem.kind, isFound: isUncovered(gem, layer) },
      ...{ usernameArr: [], usernameXYArr: [], usernameGetArr: [] },
    };
    const keys = gem.cells.map(([x, y]) => cellKey(x, y));
    // Whoever has dug its first cell leads.
    keys.sort((a, b) => Number(layer.grids[b]?.[2] ?? 0) - Number(layer.grids[a]?.[2] ?? 0));
    for (const key of keys) {
      const cell = layer.grids[key];
      if (!cell) continue;
      const [username, isTaken] = cell;
      const at = found.usernameArr.indexOf(username);
      if (at < 0) {
        found.usernameArr.push(username);
        found.usernameXYArr.push([key]);
        found.usernameGetArr.push(isTaken);
      } else found.usernameXYArr[at].push(key);
    }
    return found;
  });
}
