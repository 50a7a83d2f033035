/*
 * Checks by simulation that the stone tables are balanced: what stones cost against what they turn
 * out to be worth. The tests share one path: draw a jade for a stone, cut it, and take the last
 * worth. A chance seeded with 1 makes each run repeat the same draws, so a failure points to
 * changed tables, rules or order of draws rather than to luck.
 */
import { expect, test } from "vitest";
import { isGoodSign } from "../../../client/src/module/VQGambleStone/rules";
import {
  VQGambleAuctionTbl,
  VQGambleJadeTbl,
  VQGambleSmallJadeTbl,
  VQGambleSmallStoneTbl,
  VQGambleStoneAuctionTbl,
  VQGambleStoneSettingTbl,
  VQGambleStoneTbl,
} from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { freshStart } from "../../../testing/bench";
import { purchaseOf } from "./residents";
import { cut, drawJade, guessedWorth, type Jade, type RawStone } from "./stones";

const CUTS = 600;
/** They tell a mean worth to within one in a hundred. */
const MANY_CUTS = 20_000;

test("over the months raw stones neither make a patient buyer rich nor poor", () => {
  freshStart();
  const chance = new Chance().seed(1);
  // Averages the final worth over `cuts` independent draws. `cuts` must be above zero, because
  // `reduce` has no starting value.
  const meanWorth = (stone: RawStone, jades: { getCfg(id: number): unknown }, cuts = CUTS) => {
    const worths = Array.from({ length: cuts }, () => {
      const jade = jades.getCfg(drawJade(chance, stone)) as Jade;
      return cut(chance, jade, 10).jiazhiArr.at(-1) ?? 0;
    });
    return worths.reduce((sum, worth) => sum + worth) / cuts;
  };
  // In the hall a price sinks so far, if nobody else snatches the stone before.
  const shares = VQGambleStoneTbl.getAllCfg().map(
    (row) => row.lowestprice / meanWorth(row, VQGambleJadeTbl, MANY_CUTS),
  );
  // Has to stand before the pushes below, while `shares` holds the hall's rows alone. A lowest
  // price of 110 for a mean worth of 100 gives 1.1 and passes; the other kinds may fall below 1.
  expect(Math.min(...shares), "a stone pays whoever waits to the end").toBeGreaterThan(1);
  for (const row of VQGambleStoneAuctionTbl.getAllCfg())
    shares.push(guessedWorth(row) / meanWorth(row, VQGambleAuctionTbl));
  for (const { buy_smallstone } of VQGambleStoneSettingTbl.getAllCfg())
    for (const row of VQGambleSmallStoneTbl.getAllCfg())
      shares.push(buy_smallstone[0][1] / meanWorth(row, VQGambleSmallJadeTbl));
  // The band covers all three kinds of stone, so together with the check above the hall's shares
  // must lie between 1 and 1.25.
  expect(Math.min(...shares)).toBeGreaterThan(0.75);
  expect(Math.max(...shares)).toBeLessThan(1.25);
});

test("nine stones of ten are worth what the connoisseurs say", () => {
  freshStart();
  const chance = new Chance().seed(1);
  const shareWithin = ([low, high]: number[], stones: RawStone[], jadeOf: (id: number) => Jade) => {
    const worths = stones.flatMap((stone) =>
      Array.from({ length: CUTS }, () =>
        cut(chance, jadeOf(drawJade(chance, stone)), 10).jiazhiArr.at(-1),
      ),
    );
    return worths.filter((worth) => worth! >= low && worth! <= high).length / worths.length;
  };
  // An estimate belongs to a whole setting, so the worths of all its stones are pooled, while an
  // auction row is measured alone. A setting without stones would give 0 / 0, and the NaN fails
  // the test.
  const shares = VQGambleStoneSettingTbl.getAllCfg().map(({ id, estimateprice }) =>
    shareWithin(
      estimateprice,
      VQGambleStoneTbl.getAllCfg().filter(({ setid }) => setid === id),
      (jade) => VQGambleJadeTbl.getCfg(jade)!,
    ),
  );
  for (const row of VQGambleStoneAuctionTbl.getAllCfg())
    shares.push(shareWithin(row.predict_value, [row], (jade) => VQGambleAuctionTbl.getCfg(jade)!));
  expect(Math.min(...shares)).toBeGreaterThan(0.85);
});

test("a resident loses as often as any buyer, and the first signs tell more", () => {
  freshStart();
  const chance = new Chance().seed(1);
  const bought = VQGambleStoneSettingTbl.getAllCfg().flatMap((cfg) => {
    const rows = VQGambleStoneTbl.getAllCfg().filter(({ setid }) => setid === cfg.id);
    return rows.flatMap((row) =>
      Array.from({ length: CUTS }, () => {
        const jade = VQGambleJadeTbl.getCfg(drawJade(chance, row))!;
        const { signs, jiazhiArr } = cut(chance, jade, cfg.hitnumber);
        const worth = jiazhiArr.at(-1) ?? 0;
        // The purchase is told only the row and the start of the sale, so its price cannot depend
        // on the jade drawn above. If nobody buys, the price becomes 0 and the filter drops the
        // stone.
        const purchase = purchaseOf(chance, { gsId: row.id, sT: 0 }, cfg);
        const goodSigns = signs.slice(0, 2).filter(isGoodSign).length;
        return { goodSigns, worth, price: purchase?.price ?? 0 };
      }).filter(({ price }) => price > 0),
    );
  });
  const sum = (of: "worth" | "price") => bought.reduce((total, stone) => total + stone[of], 0);
  expect(sum("worth") / sum("price")).toBeLessThan(1);
  const gaining = (of: typeof bought) =>
    of.filter(({ worth, price }) => worth >= price).length / of.length;
  const first = gaining(bought);
  expect(first).toBeGreaterThan(0.25);
  // Two good signs at the start must raise the share of gainers by more than five points: from
  // 0.30, say, to above 0.35.
  expect(gaining(bought.filter(({ goodSigns }) => goodSigns === 2))).toBeGreaterThan(first + 0.05);
});
