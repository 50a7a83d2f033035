/*
 * Lays out every layer of the real tables with three fixed seeds and checks the result against the
 * layer's row: the finds, the number of kegs and that no cell is empty.
 */
import { expect, test } from "vitest";
import { findAround, KEG } from "../../../client/src/module/digging/rules/cells";
import { DiggingGemSpotTbl, DiggingTbl } from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { loadTables } from "../../../tables";
import { layOut, storedCell } from "./layer";

test("every layer holds its finds whole, with its kegs and something in every other cell", async () => {
  await loadTables();
  for (const row of DiggingTbl.getAllCfg())
    for (const seed of [1, 2, 3]) {
      const cells = layOut(new Chance().seed(seed), row).map(storedCell);
      const finds = new Map<string, number>();
      for (const [at, cell] of cells.entries()) {
        const spot = DiggingGemSpotTbl.getCfg(cell.content);
        if (!spot) continue;
        const { places } = findAround(at % 5, Math.floor(at / 5), cell);
        expect(places).toContain(at);
        // Keyed by the list of places, so the cells of one find fall together: a find of 2 by 2 is
        // set four times but counted once, to be compared with `gem_num`.
        finds.set(String(places), spot.gem_id);
      }
      const wanted = row.gem_num.flatMap(([gem, count]) => Array<number>(count).fill(gem));
      expect([...finds.values()].toSorted()).toEqual(wanted.toSorted());
      expect(cells.filter(({ content }) => content === KEG)).toHaveLength(row.boom);
      expect(cells.every(({ content }) => content > 0)).toBe(true);
    }
});
