import { expect, test } from "vitest";
import { type NamedRow, readSheets } from "./pack";

type Goods = [key: string | number, count: number, weight?: number][];

const sheets = readSheets();
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];
const items = new Map(rowsOf("VQItem").map((row) => [row.id, row]));
const BOX = 3;
/** Coins in jade: docs/world.md, 3.4. The points of all modes are worth the same. */
const WORTH: Record<string, number> = { GOLD: 1, DRAGON: 2, WBB: 0.5, CAVEGOLD: 0.5 };
const POINTS = 0.5;
/** Helpers bring a bargain down to this part of its price. */
const LOWEST = 0.4;

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0);

/** With what boxes hold of it on average. */
function jadeIn(goods: Goods): number {
  return sum(
    goods.map(([key, count]) => {
      const { type, effect } = items.get(Number(key)) ?? {};
      if (type !== BOX) return key === "GOLD" ? count : 0;
      const chances = effect as Goods;
      const held = chances.map(([what, many, weight = 0]) => (what === "GOLD" ? many * weight : 0));
      return (count * sum(held)) / sum(chances.map(([, , weight = 0]) => weight));
    }),
  );
}

test("no shop sells jade for less jade", () => {
  const shops = [...sheets].filter(([sheet]) => /shop/i.test(sheet));
  const sold = shops.flatMap(([sheet, rows]) =>
    rows.flatMap((row) => {
      const [goods, cost] = [row.itemid ?? row.bonus, row.discost ?? row.cost];
      if (!Array.isArray(goods) || !Array.isArray(cost)) return [];
      const [[coin, count]] = cost as Goods;
      const price = count * (WORTH[coin] ?? POINTS);
      return coin === "MONEY" ? [] : { at: `${sheet} ${row.id}`, goods: goods as Goods, price };
    }),
  );
  expect(sold.length).toBeGreaterThan(200);
  expect(sold.filter(({ goods, price }) => jadeIn(goods) > price * LOWEST)).toEqual([]);
});

test("the lucky wheels give back less than half of their tickets' price", () => {
  const slots = rowsOf("VQTurntable");
  const [[, price]] = items.get(130)!.gold_buy as Goods;
  expect(sum(slots.map(({ item }) => jadeIn(item as Goods)))).toBeLessThan(
    (slots.length * price) / 2,
  );
});

test("whoever bets on every find of a treasure alike loses", () => {
  const [FINDS, WHOLE] = [8, 10_000];
  for (const { rankreward1, rankreward2, rankreward3, rankreward4 } of rowsOf("VQNTBetting"))
    expect(
      sum([rankreward1, rankreward2, rankreward3, rankreward4].map(Number)) / WHOLE,
    ).toBeLessThan(FINDS);
});
