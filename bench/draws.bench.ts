/** 100,000 seeded draws of each pool: the shown chances are met, and no run outlasts its guarantee. */
import { OneLottery } from "../client/message/game/TreasureHuntMsg";
import { chancesOf, drawsTowards, prizeQuality } from "../client/src/module/VQGacha/rules/chances";
import { VQGachaGeneralTbl, VQGachaSpecialTbl } from "../client/src/tbl";
import { Chance } from "../engine/core";
import { drawLot } from "../server/features/draws/lots";
import { loadTables } from "../tables";
import { extent, report } from "./report";

const DRAWS = extent("DRAWS", 100_000, 100);
const SEED = 20;
/** Rarer prizes come too seldom for a tenth to mean anything. */
const RARE = 0.01;
/**
 * Relative to the shown chance: 0.05 may come out between 0.045 and 0.055.
 */
const LIMIT = 0.1;

loadTables();
for (const pool of VQGachaGeneralTbl.getAllCfg()) {
  // One row for each guarantee of the pool; `longest` and `runs` go by the same index.
  const guarantees = VQGachaSpecialTbl.getArrByType(pool.type);
  // Of all lands together the worst counts.
  const longest = guarantees.map(() => 0);
  let furthest = 0;
  for (let land = 1; land <= pool.pool1.length; land++) {
    // Each land has a seed of its own, so a failing run can be repeated exactly.
    const chance = new Chance().seed(SEED + pool.id + land);
    const lottery = OneLottery.with({ type: pool.type });
    const runs = guarantees.map(() => 0);
    // By the prize's numbers joined with commas, since a Map would tell equal arrays apart.
    const counts = new Map<string, number>();
    let lucky = 0;
    for (let draw = 0; draw < DRAWS; draw++) {
      const { prize, isGuaranteed } = drawLot(chance, pool, land, lottery);
      guarantees.forEach((row, at) => {
        // The run is counted and compared before it is reset, so the draw that brings the prize
        // belongs to it: nine misses and a hit make 10. A prize of higher quality ends the run as
        // well.
        runs[at]++;
        longest[at] = Math.max(longest[at], runs[at]);
        if (prizeQuality(prize[0]) >= row.petQuality) runs[at] = 0;
        if (drawsTowards(lottery, row) !== runs[at]) throw new Error("the counter is wrong");
      });
      // A forced prize says nothing about the odds, so shares are taken of the `lucky` draws
      // alone.
      if (isGuaranteed) continue;
      lucky++;
      counts.set(prize.join(), (counts.get(prize.join()) ?? 0) + 1);
    }
    const shown = chancesOf(pool, land);
    // Prizes as they are listed, and their qualities together.
    const single = shown.map((one) => [one.chance, counts.get(one.prize.join()) ?? 0]);
    const qualities = new Set(shown.map(({ prize }) => prizeQuality(prize[0])));
    // Prizes too rare to be judged singly can count as a group: five of 0.004 make 0.02, which is
    // above `RARE`.
    const together = [...qualities].map((quality) => {
      const ones = shown.filter(({ prize }) => prizeQuality(prize[0]) === quality);
      return [
        ones.reduce((sum, one) => sum + one.chance, 0),
        ones.reduce((sum, one) => sum + (counts.get(one.prize.join()) ?? 0), 0),
      ];
    });
    // With 5,400 hits in 100,000 lucky draws and a shown chance of 0.05, the error is 0.054 / 0.05
    // - 1 = 0.08.
    const errors = [...single, ...together]
      .filter(([expected]) => expected > RARE)
      .map(([expected, came]) => Math.abs(came / lucky / expected - 1));
    furthest = Math.max(furthest, ...errors);
  }
  report(`${pool.name}: furthest from a shown chance`, furthest, "of it", LIMIT);
  guarantees.forEach((row, at) =>
    report(`${pool.name}: longest run to ${row.petQuality}`, longest[at], "draws", row.xb_num),
  );
}
