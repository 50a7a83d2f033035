/*
 * Guards the balance of prices, rewards and strengths in the sheets. The sheets are read once and
 * shared, and the tests leave them as they are. Most comparisons first bring unlike things to one
 * measure: `jadeIn` counts jade, `WORTH` and `WORTHS` value coins and qualities, `gemWorths`
 * counts first gems and `powerOf` gives fighting power. Many tests then collect the offending rows
 * and expect an empty list, so that a failure names them.
 */
import { expect, test } from "vitest";
import { DEEDS } from "../server/features/fashion/sources";
import { WORTHS } from "../testing/worths";
import { type NamedRow, readSheets } from "./pack";

/**
 * The weight stands in what a box may hold; prices and plain rewards go without it. Cells are cast
 * to this type unchecked.
 */
type Goods = [key: string | number, count: number, weight?: number][];

const sheets = readSheets();
const rowsOf = (sheet: string): NamedRow[] => sheets.get(sheet) ?? [];
/**
 * A Map does not convert its keys, hence the `Number(key)` in lookups. A coin such as "GOLD"
 * becomes NaN there and finds no item.
 */
const items = new Map(rowsOf("VQItem").map((row) => [row.id, row]));
const BOX = 3;
/** Coins in jade: docs/world.md, 3.4. The points of all modes are worth the same. */
const WORTH: Record<string, number> = { GOLD: 1, DRAGON: 2, WBB: 0.5, CAVEGOLD: 0.5 };
/**
 * Stands in for a coin that `WORTH` does not list.
 */
const POINTS = 0.5;
/** Helpers bring a bargain down to this part of its price. */
const LOWEST = 0.4;

const sum = (numbers: number[]) => numbers.reduce((total, one) => total + one, 0);

/** With what boxes hold of it on average. */
function jadeIn(goods: Goods): number {
  // Two boxes that hold 100 GOLD at weight 1 and something else at weight 3 count as 2 * 100 * 1 /
  // 4 = 50 jade. The weights may have any positive total. A box inside a box is not opened and
  // counts as none.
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
      // Shops name their columns differently, and a discount, where there is one, is the price
      // really paid.
      const [goods, cost] = [row.itemid ?? row.bonus, row.discost ?? row.cost];
      if (!Array.isArray(goods) || !Array.isArray(cost)) return [];
      const [[coin, count]] = cost as Goods;
      const price = count * (WORTH[coin] ?? POINTS);
      // What is bought for money is left out: the rule is about jade that breeds jade.
      return coin === "MONEY" ? [] : { at: `${sheet} ${row.id}`, goods: goods as Goods, price };
    }),
  );
  // Without this, a renamed sheet or column would leave nothing to check and the test would pass.
  expect(sold.length).toBeGreaterThan(200);
  // For 100 GOLD at most 40 jade may be sold; for 100 points, worth 50, at most 20.
  expect(sold.filter(({ goods, price }) => jadeIn(goods) > price * LOWEST)).toEqual([]);
});

test("no shop asks much more for its goods than the exchange, which has them every day", () => {
  const MOST = 1.3;
  // The price of one piece: 300 for a lot of 10 gives 30.
  const usual = new Map(
    rowsOf("VQExchangeCompany").map((row) => [
      row.id,
      Number(row.first_price) / Number(row.first_number),
    ]),
  );
  const dear = [...sheets]
    .filter(([sheet]) => /shop|store/i.test(sheet))
    .flatMap(([sheet, rows]) =>
      rows.flatMap(({ id, itemid, cost, discost }) => {
        if (!Array.isArray(itemid) || !Array.isArray(cost)) return [];
        const [[key, count]] = itemid as Goods;
        const [[coin, price]] = (discost ?? cost) as Goods;
        // Goods that the exchange lacks get an infinite limit and are never too dear. At a usual
        // price of 10, five pieces may cost up to 65.
        const most = (usual.get(key) ?? Infinity) * count * MOST;
        return coin !== "MONEY" && price * (WORTH[coin] ?? POINTS) > most ? [`${sheet} ${id}`] : [];
      }),
    );
  expect(dear).toEqual([]);
});

test("a pet of one's choice costs less than a starred one", () => {
  const [OF_CHOICE, STARRED] = [11003, 10151];
  const priceOf = (item: number) => {
    // The row is found by the first of its goods. If there is none, reading its cost throws and
    // the test fails.
    const row = rowsOf("VQPetshop").find(({ itemid }) => (itemid as Goods)[0][0] === item);
    // The bare amount is taken, so the comparison holds as long as both pets are sold for the same
    // coin.
    return (row!.cost as Goods)[0][1];
  };
  expect(priceOf(OF_CHOICE)).toBeLessThan(priceOf(STARRED));
});

test("packs that come again for money hold nothing of which one is enough", () => {
  const HOME = 25;
  const isOfHome = (item: unknown) => items.get(Number(item))?.type === HOME;
  const packed = rowsOf("VQShopCycle").flatMap(({ bonus }) => bonus as Goods);
  // Looks one step further, into what the packed items hold or turn into, since a box could hide
  // such a thing.
  const held = packed.flatMap(([key]) => (items.get(Number(key))?.effect ?? []) as Goods);
  expect([...packed, ...held].filter(([key]) => isOfHome(key))).toEqual([]);
});

test("the points of every mode can be spent for ever", () => {
  // The ids of the points run from 230 to 243, both included. A row with limit type 4 does not
  // count as a use, because it can be bought out for good.
  const [FIRST, LAST, LIFE] = [230, 243, 4];
  const shops = [...sheets].filter(([sheet]) => /shop|store/i.test(sheet));
  const prices = shops.flatMap(([, rows]) =>
    rows.flatMap(({ cost, limit_type }) =>
      limit_type !== LIFE && Array.isArray(cost) ? (cost as Goods) : [],
    ),
  );
  const taken = new Set(prices.map(([key]) => key));
  const points = [...items.keys()].filter((id) => Number(id) >= FIRST && Number(id) <= LAST);
  expect(points.filter((id) => !taken.has(id as number))).toEqual([]);
});

test("nothing is sold that a deed brings to everybody", () => {
  // Check-in rewards are mostly goods that may well be sold too, so of them just those that unlock
  // a head frame are held against the shops.
  const frames = rowsOf("VQHeadFrame").map(({ unlock }) => unlock);
  const checkIns = rowsOf("VQDailyCheckin").flatMap(({ bonus }) => bonus as Goods);
  const brought = [
    ...DEEDS.map(([item]) => item),
    ...rowsOf("VQHeadTitleAchievenment").map(({ reward }) => reward),
    ...checkIns.map(([item]) => item).filter((item) => frames.includes(item)),
  ];
  // Cells are flattened whatever their column, [[201, 5]] giving 201 and 5, so that goods in a
  // newly added column are covered as well.
  const sold = [...sheets]
    .filter(([sheet]) => /shop|gift|recharge|activity2/i.test(sheet))
    .flatMap(([, rows]) => rows.flatMap((row) => Object.values(row).flat(2)));
  const inBoxes = sold.flatMap((item) => (items.get(Number(item))?.effect ?? []) as Goods);
  const paidFor = new Set<unknown>([...sold, ...inBoxes.map(([item]) => item)]);
  expect(brought.filter((item) => paidFor.has(item))).toEqual([]);
});

test("the lucky wheels give back less than half of their tickets' price", () => {
  const slots = rowsOf("VQTurntable");
  const [[, price]] = items.get(130)!.gold_buy as Goods;
  // Takes the slots as equally likely. With 8 slots and a ticket of 100, they may hold less than
  // 400 jade together, which is less than 50 a turn.
  expect(sum(slots.map(({ item }) => jadeIn(item as Goods)))).toBeLessThan(
    (slots.length * price) / 2,
  );
});

test("whoever bets on every find of a treasure alike loses", () => {
  // The rewards are in ten-thousandths of the stake. One stake on each of the 8 finds costs 8, and
  // the four ranked ones pay back the sum: 30000, 20000, 15000 and 10000 would return 7.5.
  const [FINDS, WHOLE] = [8, 10_000];
  for (const { rankreward1, rankreward2, rankreward3, rankreward4 } of rowsOf("VQNTBetting"))
    expect(
      sum([rankreward1, rankreward2, rankreward3, rankreward4].map(Number)) / WHOLE,
    ).toBeLessThan(FINDS);
});

test("a sacrifice brings no more than twice its candle, once he has the lingbao", () => {
  // What one fragment counts for. A lingbao already owned is valued by its fragments, so a
  // `fragNum` of 10 makes it 400.
  const FRAGMENTS = 40;
  const worthOf = ([key, count]: Goods[number]) => {
    const lingbao = rowsOf("VQLingbao").find(({ id }) => id === key);
    const worth = WORTHS[Number(items.get(Number(key))?.quality)];
    return lingbao ? Number(lingbao.fragNum) * FRAGMENTS : count * worth;
  };
  // Within a list the entries are equally likely.
  const mean = (list: unknown) => sum((list as Goods).map(worthOf)) / (list as Goods).length;
  for (const { type, drop, price } of rowsOf("VQAntiqueSacrifice")) {
    const levels = rowsOf("VQAntiqueSacrificeUpgrade").filter((row) => row.sacrifice_id === type);
    // A sacrifice without levels would otherwise skip the inner loop and pass unchecked.
    expect(levels).not.toEqual([]);
    for (const { lingbao_s, lingbao_a, lingbao_b, lingbao_chips } of levels) {
      // The order must be that of the weights in `drop`, which are matched by position. Means of
      // 400, 100, 50 and 10 with weights 1, 1, 2 and 6 bring 660 / 10 = 66, so the candle must
      // cost more than 33.
      const lists = [lingbao_s, lingbao_a, lingbao_b, lingbao_chips].map(mean);
      const weights = drop as number[];
      const brings = sum(lists.map((worth, at) => worth * weights[at])) / sum(weights);
      expect(brings).toBeLessThan(2 * (price as Goods)[0][1]);
    }
  }
});

test("a guild's box holds what its key or its points are worth", () => {
  // In jade for one piece. Other contents are valued by quality, and another coin or key counts as
  // points.
  const prices: Record<string, number> = {
    GOLD: 1,
    MONEY: 1 / 300,
    201: 60,
    215: 60,
    216: 30,
    218: 30,
  };
  const worthOf = ([key, count]: Goods[number]) =>
    count * (prices[key] ?? WORTHS[Number(items.get(Number(key))?.quality)]);
  const drops = new Map(rowsOf("VQRaterewardRandom").map((row) => [row.id, row]));
  for (const { id, cost, reward_id } of rowsOf("VQGuildBox")) {
    const [[key, count]] = cost as Goods;
    const price = count * (prices[key] ?? POINTS);
    const { reward, rate } = drops.get(reward_id as number)!;
    const weights = rate as number[];
    // `reward` and `rate` run in parallel; dividing by the sum of the rates gives the average
    // content of one box.
    const held = sum((reward as Goods).map((goods, at) => worthOf(goods) * weights[at]));
    // The id is compared along with the result so that a failure tells which box it is.
    expect([id, held / sum(weights) >= price]).toEqual([id, true]);
  }
});

/** What failures cost: three of four stones, for the fourth is smelted anew. */
const LOST = 0.75;
/** Three dust are sifted into a first gem. */
const SIFTED = 3;

/** By level, in first gems, by the cheapest way of synthesis. */
function gemWorths(): number[] {
  // The index is the level: level 0 is a filler, and a gem of level 1 is the unit.
  const worths = [0, 1];
  for (const row of rowsOf("VQGemstone2Upgrade")) {
    // Expected use of stones when `count` are put in at a time. A chance of 1/2 means one failure
    // on average before success, so two stones cost 2 + 2 * 1 * 0.75 = 3.5. A rate of 0 gives
    // Infinity, which the minimum passes over.
    const stones = [1, 2, 3, 4].map((count) => {
      const chance = Number(row[`rate_${count}`]) / 10_000;
      return count + count * (1 / chance - 1) * LOST;
    });
    // The gem being raised, plus the stones at their own worth: 1 + 3.5 * 1 = 4.5 for level 2 in
    // that example. The rows must come in rising order of level, and `deputy_level` must be one
    // already worked out.
    worths.push(worths.at(-1)! + Math.min(...stones) * worths[Number(row.deputy_level)]);
  }
  return worths;
}

test("a gem of the highest level is worth a few thousand first ones, not a life's", () => {
  const worths = gemWorths();
  // The filler and ten levels.
  expect(worths).toHaveLength(11);
  expect(worths.at(-1)).toBeLessThan(5000);

  for (const row of rowsOf("VQGemstone2Upgrade")) {
    const [[, dust]] = row.return as [number, number][];
    // Dust is counted three to a first gem. With a deputy stone worth 4.5, the dust given back
    // must stay below 3 * 4.5 * 0.75 = 10.125.
    expect(dust).toBeLessThan(SIFTED * worths[Number(row.deputy_level)] * LOST);
  }
});

/** What attributes add to the power of one unit of this level. */
function powerOf(props: unknown, level: number): number {
  return sum(
    (props as Goods).map(([key, value]) => {
      // An attribute without a row here makes the next line throw, so a misspelt one cannot count
      // as nothing.
      const row = rowsOf("VQPower").find(({ attribute }) => attribute === key)!;
      const rates = row.level_rate as number[];
      // `level_rate` has a step for every ten levels: level 60 takes index 6. Past the end of the
      // list the first rate applies.
      return value * Number(row.power_rate) * (rates[Math.floor(level / 10)] ?? rates[0]);
    }),
  );
}

// `gem` is the gem level checked for a pet of that level, whose power rates are used.
test.each([
  { level: 30, gem: 3 },
  { level: 60, gem: 7 },
  { level: 90, gem: 10 },
])("of the gems that a pet of level $level wears, no kind is a dud", ({ level, gem }) => {
  const worths = rowsOf("VQGemstone2")
    .filter((row) => row.level === gem)
    .map(({ prop }) => powerOf(prop, level));
  // Makes sure that eight kinds are compared; a filter that finds too few could hide a weak one.
  expect(worths).toHaveLength(8);
  expect(Math.min(...worths)).toBeGreaterThan(0.45 * Math.max(...worths));
});

// The level picks the wonders, while their power is reckoned for a unit of level 60 in both runs.
test.each([5, 30])("of a guild's wonders of level %i none is built for nothing", (level) => {
  const worths = rowsOf("VQGuildWonder")
    .filter((row) => row.wonder_level === level)
    .map(({ attribute }) => powerOf(attribute, 60));
  expect(worths).toHaveLength(4);
  expect(Math.min(...worths)).toBeGreaterThan(0.45 * Math.max(...worths));
});

test("the finer the colour of a collectible's trait, the more it is worth", () => {
  // Assumed owner: level 60 with five pets, who take 0.28 of his flat attributes each, and two of
  // whom gain from a trait of an element.
  const [LEVEL, PETS, PETS_SHARE, PETS_OF_ELEMENT] = [60, 5, 0.28, 2];
  const gainOf = (props: unknown) => {
    const [[key]] = props as Goods;
    const isFlat = ["ATK", "DEF", "HP"].includes(String(key));
    const isOfElement = /^(BEAST|PUPPET|GHOST)/.test(String(key));
    // A flat trait thus counts 1 + 5 * 0.28 = 2.4 times, one of an element 3 times and others
    // once. The first attribute decides for the whole trait.
    const ofPets = isFlat ? PETS * PETS_SHARE : isOfElement ? PETS_OF_ELEMENT : 0;
    return Math.round(powerOf(props, LEVEL) * (1 + ofPets));
  };
  const [purple, ...finer] = [4, 5, 6, 7].map((colour) =>
    rowsOf("VQCollectibleAffix").flatMap((row) =>
      row.quality === colour ? gainOf(row.prop_4) : [],
    ),
  );
  // The worst trait of a colour must reach the average of the colour before it, not its best. If
  // purple gains 100 and 200, no trait of the next colour may fall below 150. Then that colour's
  // average becomes the bar.
  let usual = sum(purple) / purple.length;
  for (const gains of finer) {
    expect(Math.min(...gains)).toBeGreaterThanOrEqual(usual);
    usual = sum(gains) / gains.length;
  }
});

test.each([
  ["VQHeadTitle", ({ have_prop }: NamedRow) => powerOf(have_prop, 1)],
  ["VQArtifactSign", ({ mult }: NamedRow) => Number(mult)],
])("no row of %s is worth less than one of a plainer colour", (sheet, worthOf) => {
  const rows = rowsOf(sheet).map((row) => [Number(row.quality), worthOf(row)]);
  // A tie counts as outdone too: quality 3 with a worth of 50 fails beside quality 2 with 50.
  const outdone = rows.filter(([quality, worth]) =>
    rows.some(([plainer, more]) => plainer < quality && more >= worth),
  );
  expect(outdone).toEqual([]);
});

test("the exchange sells nothing far below what it takes to make, or what it turns into", () => {
  const [FAR_BELOW, USED, GEM_DUST] = [0.8, 2, 431];
  const prices = new Map<unknown, number>(
    rowsOf("VQExchangeCompany").map((row) => [
      row.id,
      Number(row.first_price) / Number(row.first_number),
    ]),
  );
  // Money is not a row of the exchange, but goods may turn into it, so it needs a price here.
  prices.set("MONEY", 1 / 300);
  // From first gems to dust to the price of dust: a gem worth 4.5 first ones, with dust at 2,
  // takes 4.5 * 3 * 2 = 27 to make. The index is still the level.
  const gems = gemWorths().map((worth) => worth * SIFTED * prices.get(GEM_DUST)!);
  const turned = [
    ...rowsOf("VQCollectibleDecomposition").map(({ id, decomposition }) => [id, decomposition]),
    ...rowsOf("VQItem").flatMap(({ id, type, effect }) => (type === USED ? [[id, effect]] : [])),
  ] as [id: number, goods?: Goods][];
  // What turns into several goods is left out, and a product without a price counts as 0, so
  // neither can be reported.
  const worths = [
    ...rowsOf("VQGemstone2").map(({ id, level }) => [id, gems[Number(level)]] as const),
    ...turned.flatMap(([id, goods = []]) =>
      goods.length === 1 ? [[id, (prices.get(goods[0][0]) ?? 0) * goods[0][1]] as const] : [],
    ),
  ];
  // Something worth 100 may not be sold below 80. What the exchange does not sell gets Infinity
  // and drops out.
  const cheap = worths.filter(([id, worth]) => (prices.get(id) ?? Infinity) < worth * FAR_BELOW);
  expect(cheap).toEqual([]);
});

test("a road of the dog's trip that costs a ticket brings no less than the free one", () => {
  const [TRIPS, OF_POINTS] = [6, 8];
  const worthOf = ([key, count]: Goods[number]) => {
    const { gold_buy, type, quality } = items.get(Number(key)) ?? {};
    const price = (gold_buy as Goods | undefined)?.[0][1];
    const usual = type === OF_POINTS ? POINTS : WORTHS[Number(quality)];
    // The order matters: a coin's fixed worth comes first, then the price at which the item is
    // sold for jade, and the estimate by type or quality last.
    return count * (WORTH[key] ?? price ?? usual);
  };
  const worth = (goods: unknown) => sum((goods as Goods).map(worthOf));
  // The first row must be the free road, since the others are measured against it.
  const [free, ...others] = rowsOf("VQPortTravel").map(({ id, need }) => {
    const steps = rowsOf("VQTravelWeekreward").filter(({ travel_id }) => travel_id === id);
    // The rewards of all steps of the road, less six times what it needs.
    return sum(steps.map(({ reward }) => worth(reward))) - TRIPS * worth(need);
  });
  expect(Math.min(...others)).toBeGreaterThanOrEqual(free);
});

test("no puzzle of the teahouse costs more to skip than the jade that it brings", () => {
  const [[, note]] = items.get(2705)!.gold_buy as Goods;
  for (const { reward, skipItem2 } of rowsOf("VQActivityMiniGame")) {
    // Skipping must take exactly the jade that the item 2705 costs, so that either way of paying
    // is the same.
    expect(jadeIn(skipItem2 as Goods)).toBe(note);
    // A reward without jade gives 0, which is turned into Infinity and passes: the rule concerns
    // puzzles that pay jade.
    expect(jadeIn(reward as Goods) || Infinity).toBeGreaterThanOrEqual(note);
  }
});

test("whoever rises a tier of the arena from its top is paid no less for his place there", () => {
  const rows = rowsOf("VQArenaRank");
  const honourAt = (kind: number, tier: number, place: number) => {
    // Bands include both ends, so [11, 50] covers place 50 and not 51.
    const band = rows.find(({ rank_type, group, rank }) => {
      const [from, to] = rank as number[];
      return rank_type === kind && group === tier && from <= place && place <= to;
    });
    // The reward's pairs become a lookup by item, of which 230 is compared.
    return Object.fromEntries(band!.reward as Goods)[230];
  };
  for (const kind of [1, 2])
    for (const tier of [1, 2, 3]) {
      // The first and second of a tier are held against places 50 and 51 of the next. Tier 3 looks
      // up tier 4, so four tiers must have bands for both kinds.
      const above = [50, 51].map((place) => honourAt(kind, tier + 1, place));
      expect(above[0]).toBeGreaterThanOrEqual(honourAt(kind, tier, 1));
      expect(above[1]).toBeGreaterThanOrEqual(honourAt(kind, tier, 2));
    }
});

test("whatever the dog answers on his trip, he has points of it", () => {
  // An item id, which hides the file's `POINTS` inside this test.
  const POINTS = 240;
  // An answer with no reward at all is reported as well.
  const without = rowsOf("VQTravelEventResult").filter(
    ({ reward }) => !(reward as Goods | undefined)?.some(([key]) => key === POINTS),
  );
  expect(without.map(({ id }) => id)).toEqual([]);
});
