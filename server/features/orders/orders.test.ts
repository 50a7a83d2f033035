/*
 * Plays purchases, claims and offers through on a fresh server, with real table rows and a clock
 * moved by hand. Players are made ready by customer or customerOn, act through server.act, and pay
 * by opening an order and settling it. An accepted act gives undefined and a refused one its
 * Refused code as text, which is why many checks map results to Boolean. The later tests open
 * orders first and settle them after the goods have ended.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType } from "../../../client/message/commands";
import { enumAdvKey, enumBPType, eShopType, ServerCounter } from "../../../client/message/enums";
import { GetGiftC2GS } from "../../../client/message/game/BagMsg";
import { OneMonthCard } from "../../../client/message/game/RechargeMsg";
import { ShopBuyMsg } from "../../../client/message/game/ShopMsg";
import type { OneMailData } from "../../../client/message/game/MailMsg";
import { MONTH_CARD } from "../../../client/src/module/VQWelfare/rules/cards";
import { VQMailTbl, VQMonthCardTbl, VQRechargeTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { stateAtLogin } from "../../../testing/server";
import { JADE_PER_YUAN, openOrder, settleOrder } from "../../orders";
import type { Player } from "../../Player";
import { count, grant } from "../../players";
import { Refused } from "../../refuse";
import { setUpPlayer } from "../development";
import { runOf } from "../season/run";
import { noteBossFight } from "./pushGifts";

/** 30元, for 300玉币. */
const TOP_UP = 3503;

/**
 * Each call starts a server of its own, so tests share no state. Without a serverDay the set-up
 * chooses the day.
 */
function customer(stock: Record<string, number> = {}, serverDay?: number) {
  const { server } = freshStart();
  const setup = { account: "阿满", sample: "seasoned", cLv: 20, stock, serverDay } as const;
  const player = setUpPlayer(server, setup);
  return { server, player };
}

test("what was paid for while he was away is his, though he leaves its mail until that runs out", () => {
  const { server, player } = customer();
  const product = VQRechargeTbl.getCfg(TOP_UP)!;
  const before = player.data.currency.GOLD;
  // Amounts are settled in hundredths of the price's unit, so a price of 30 is paid as 3000.
  settleOrder(server, openOrder(player, product.id), product.price * 100);
  stateAtLogin(player);
  // The goods lie in a mail at this point, so logging in alone must not change the balance.
  expect(player.data.currency.GOLD).toBe(before);
  // One day beyond the mail's own term, so that it has surely run out at the next login.
  server.moveClock(((VQMailTbl.getCfg(product.mail_id)?.day ?? 0) + 1) * SECONDS_PER_DAY);
  stateAtLogin(player);
  const gain = player.data.currency.GOLD - before;
  expect(gain).toBeGreaterThanOrEqual(product.price * JADE_PER_YUAN);
  // Another login must not pay the same mail out again.
  stateAtLogin(player);
  expect(player.data.currency.GOLD - before).toBe(gain);
});

test("what a card had not paid is his, though the next one is paid for while he is away", () => {
  const { server, player } = customer();
  const { rechargeid, mailid1 } = VQMonthCardTbl.getCfg(MONTH_CARD)!;
  // The card ends now and was last settled three days ago. That leaves the two days before today
  // unpaid, and buying the next card mails them together as 60 GOLD.
  const held = { eT: server.now, rT: server.now - 3 * SECONDS_PER_DAY };
  player.data.vipData.mcDic[MONTH_CARD] = OneMonthCard.with(held);
  const { price } = VQRechargeTbl.getCfg(rechargeid)!;
  settleOrder(server, openOrder(player, rechargeid), price * 100);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  // Picks the mail by the card's own mail row, since the purchase may bring others.
  const [missed] = mails.filter(({ mailCfgId }) => mailCfgId === mailid1);
  expect(missed?.bonus.currencyArr).toMatchObject([{ key: "GOLD", val: 60 }]);
});

test("a free pack is given on its occasion only, and once", () => {
  const { server, player } = customer();
  stateAtLogin(player);
  const season = runOf(player).id;
  expect(season).toBeGreaterThan(0);
  const claim = (cfgId: number) => server.act(player, GetGiftC2GS.with({ cfgId }));
  const packOf = (id: number) => 4900 + id;
  // The order matters: the first claim succeeds and the second meets its count. The next season's
  // pack and the three packs of other occasions are not open now.
  expect([packOf(season), packOf(season), packOf(season + 1), 3600, 3619, 4704].map(claim)).toEqual(
    [undefined, `${Refused.AlreadyClaimed}`, ...Array(4).fill(`${Refused.NotOpen}`)],
  );
});

test("a season's goods can be had again in the next", () => {
  // The stock is far more than two purchases need, so that the limit is what refuses the second.
  const { server, player } = customer({ 235: 9999 });
  stateAtLogin(player);
  const buy = () =>
    server.act(player, ShopBuyMsg.with({ type: eShopType.gacha_petshop, cfgId: 9, count: 1 }));
  expect([buy(), buy()]).toEqual([undefined, `${Refused.PurchaseLimit}`]);
  const season = runOf(player).id;
  // Moves day by day until the season's id changes, so the test does not depend on how long a
  // season lasts.
  while (runOf(player).id === season) server.moveClock(SECONDS_PER_DAY);
  expect([buy(), buy()]).toEqual([undefined, `${Refused.PurchaseLimit}`]);
});

test("the shelf is bought as it was agreed to, or not at all", () => {
  const { server, player } = customer({ GOLD: 99_999, MONEY: 9_999_999 });
  const buy = (uArr = player.data.shopData.dailyArr) =>
    server.act(player, ShopBuyMsg.with({ type: eShopType.allDailyGoods, uArr }));
  // The entries are copied because the shelf is laid out anew on the next day, and the old
  // agreement has to survive that.
  const agreed = player.data.shopData.dailyArr.map((entry) => entry.copyOne());
  server.moveClock(SECONDS_PER_DAY);
  stateAtLogin(player);
  const before = player.data.currency.GOLD;
  // The elements are evaluated in order, so the balance is read after the refused purchase and
  // shows that nothing was charged.
  expect([buy(agreed), player.data.currency.GOLD]).toEqual([`${Refused.Outdated}`, before]);
  expect(buy()).toBeUndefined();
});

test("the day's own adverts end with their number, and the last brings the pack", () => {
  const { server, player } = customer();
  const watch = () => server.act(player, eCmdType.advert, [enumAdvKey.movie_gift], []);
  const food = () => player.data.bagData.itemArr.find(({ id }) => id === 701)?.num ?? 0;
  const before = food();
  // Five are accepted, which gives false, and the sixth is refused, which gives true.
  expect(Array.from({ length: 6 }, watch).map(Boolean)).toEqual([...Array(5).fill(false), true]);
  expect(food() - before).toBe(5);
});

/** By type and `below`. */
const offersTo = (player: Player): string[] =>
  stateAtLogin(player)
    .filter(({ mType }) => mType === eCmdType.pushGiftData)
    .flatMap(({ value1 }) => JSON.parse(value1[1]) as { type: number; below: number }[])
    .map(({ type, below }) => `${type}:${below}`);

test("a title's offer that could not begin beside another begins after it", () => {
  const { server, player } = customer();
  stateAtLogin(player);
  // Each change below is followed by a heartbeat, so that the server gets to see every step by
  // itself.
  const heartbeat = () => server.act(player, eCmdType.heartbeat, [], []);
  player.data.cLv = 3;
  heartbeat();
  player.data.currency.POWER = 3;
  heartbeat();
  player.data.cLv = 4;
  heartbeat();
  // Read as type 2, below 5. The offer 1:4 is missing here and turns up a day later.
  expect(offersTo(player)).toEqual(["2:5"]);
  player.data.currency.POWER = 100;
  server.moveClock(SECONDS_PER_DAY);
  heartbeat();
  // Other offers may stand beside it by now, so the list is not compared as a whole.
  expect(offersTo(player)).toContain("1:4");
});

test("the first pet of a fine kind brings an offer, and none to whoever had one before", () => {
  const { server, player: veteran } = customer();
  // Both players live on the same server and differ in their sample: the newcomer starts from a
  // created role, the veteran from a seasoned one.
  const newcomer = setUpPlayer(server, { account: "柳青", sample: "created" });
  const gain = (pet: number, one: Player) => {
    grant(one, [[pet, 1]]);
    server.act(one, eCmdType.heartbeat, [], []);
    return offersTo(one);
  };
  // The first pet brings nothing and does not spoil the offer for the second. The veteran gets the
  // same second pet without an offer.
  expect([gain(10101, newcomer), gain(10104, newcomer)]).toEqual([[], ["5:500"]]);
  expect(gain(10104, veteran)).toEqual([]);
});

test("the points of opened boxes buy so much in a period", () => {
  const { player, server } = customer({ 233: 150 });
  const points = () => player.data.bagData.itemArr.find(({ id }) => id === 233)?.num;
  const buy = () => server.act(player, eCmdType.boxShop, [1], []);
  // Five purchases at 20 points take 150 down to 50. The sixth is refused although 50 would pay
  // for it, so the limit is at work and not the price. A day later one more goes through and
  // leaves 30.
  expect(Array.from({ length: 6 }, buy).map(Boolean)).toEqual([...Array(5).fill(false), true]);
  expect(points()).toBe(50);
  server.moveClock(SECONDS_PER_DAY);
  stateAtLogin(player);
  expect([buy(), points()]).toEqual([undefined, 30]);
});

/**
 * Each entry of goods names the product, the item to look for and the pieces expected. day is the
 * server day of the purchase and days how far the clock then moves. Two tests share these rows.
 */
const LASTING = [
  {
    day: 41,
    days: 2,
    goods: {
      "a pass of thirty days": [3531, 105, 2],
      "the pass of a season": [4901, 201, 2],
      "the fund of a season": [4902, 635, 15],
    },
  },
  { day: 20, days: 2, goods: { "a chest with a layer for each day": [3626, 651, 4] } },
];

/** Far enough with what is sold for a time. */
function customerOn(day: number) {
  const { server, player } = customer({ POWER: 3 }, day);
  const { bpData, seasonData } = player.data;
  stateAtLogin(player);
  server.act(player, eCmdType.heartbeat, [], []);
  count(player, ServerCounter.LoginDays);
  server.act(player, eCmdType.heartbeat, [], []);
  // Free packs of the chain are taken first, because a paid one can be bought only when its turn
  // has come. The results go unchecked, as this set-up serves several server days.
  for (const free of [3500, 3501]) server.act(player, eCmdType.endlessGift, [free], []);
  // This pass is set to end in an hour, so it is over once a test moves the clock by a day.
  Object.assign(bpData.getBPByType(enumBPType.loginDay)![0], { eT: server.now + 3600 });
  // With experience on the season's pass there is something for it to bring; the last test sets it
  // to 0 to get the opposite.
  seasonData.bp.exp = 200;
  seasonData.medal.typeDic[2] = 3;
  return { server, player };
}

test.each([
  {
    day: 7,
    days: 1,
    goods: {
      "an offer for an hour": [3571, 105, 2],
      "a pack of a chain, with the free one behind it": [3581, 411, 50],
      "the gift of a level trial": [4701, 104, 2],
      "a pack of a level trial": [4702, 501, 40],
      "the shop's pack of the day": [3551, 105, 1],
      "an activity's pack of the day": [3622, 104, 1],
    },
  },
  ...LASTING,
])("what ends after day $day while he pays is still his, once", ({ day, days, goods }) => {
  const { server, player } = customerOn(day);
  const orders = Object.entries(goods).map(([what, [product, item, pieces]]) => {
    // Two orders are opened for the same product while it is still on sale. The first to be paid
    // must bring the goods and the second none of them.
    const ids = [openOrder(player, product), openOrder(player, product)];
    return { what, ids, item, pieces, fen: VQRechargeTbl.getCfg(product)!.price * 100 };
  });
  // All orders are open before the clock moves, so each is paid after its goods have ended.
  server.moveClock(days * SECONDS_PER_DAY);
  for (const { what, ids, item, pieces, fen } of orders) {
    const gains = ids.map((id) => {
      const before = stockOf(player.data, item);
      settleOrder(server, id, fen);
      return stockOf(player.data, item) - before;
    });
    expect(gains, what).toEqual([pieces, 0]);
  }
});

test.each(LASTING)(
  "what was bought by day $day and never claimed is his, though its mail runs out",
  ({ day, days, goods }) => {
    const { server, player } = customerOn(day);
    for (const [product] of Object.values(goods))
      settleOrder(server, openOrder(player, product), VQRechargeTbl.getCfg(product)!.price * 100);
    server.moveClock(days * SECONDS_PER_DAY);
    stateAtLogin(player);
    const stock = () => Object.values(goods).map(([, item]) => stockOf(player.data, item));
    // Read after the first login that follows the end, so the difference below shows what came
    // once the mail had run out.
    const before = stock();
    server.moveClock(15 * SECONDS_PER_DAY);
    stateAtLogin(player);
    expect(stock().map((amount, at) => amount - before[at])).toEqual(
      Object.values(goods).map(([, , pieces]) => pieces),
    );
  },
);

test("a whole week bought meanwhile leaves no day's pack for an order that is paid late", () => {
  const { server, player } = customerOn(7);
  // Both orders are opened before either is paid, since the day's pack could hardly be ordered
  // once the week is bought.
  const [whole, part] = [3621, 3622].map((product) => ({
    id: openOrder(player, product),
    fen: VQRechargeTbl.getCfg(product)!.price * 100,
  }));
  settleOrder(server, whole.id, whole.fen);
  server.moveClock(SECONDS_PER_DAY);
  const before = stockOf(player.data, 104);
  settleOrder(server, part.id, part.fen);
  // Paid late on its own, product 3622 still brings one piece of item 104, as the table above
  // expects. Here the week has already covered it.
  expect(stockOf(player.data, 104) - before).toBe(0);
});

test("a second order for what an offer had once takes nothing of the next offer", () => {
  const { server, player } = customerOn(7);
  // Product 3572 is ordered twice while the first offer stands, and the second of these orders is
  // kept back unpaid.
  const [rest, road, again] = [3571, 3572, 3572].map((product) => ({
    id: openOrder(player, product),
    fen: VQRechargeTbl.getCfg(product)!.price * 100,
  }));
  for (const { id, fen } of [rest, road]) settleOrder(server, id, fen);
  // Three lost boss fights give cause for a new offer, which the heartbeat after them lets the
  // server begin.
  for (let lost = 0; lost < 3; lost++) noteBossFight(player, 1, false);
  server.moveClock(60);
  server.act(player, eCmdType.heartbeat, [], []);
  settleOrder(server, again.id, again.fen);
  // openOrder throws for what is sold out. That it does not shows that the late payment left the
  // new offer's pack untouched.
  expect(() => openOrder(player, 3572)).not.toThrow();
});

test("a season's pass that is paid for when it can bring nothing any more becomes jade", () => {
  const { server, player } = customer({}, 41);
  stateAtLogin(player);
  // Without experience the pass has no reward to give once its season is over, so the payment
  // turns into GOLD at JADE_PER_YUAN for each unit of the price.
  player.data.seasonData.bp.exp = 0;
  const id = openOrder(player, 4901);
  server.moveClock(SECONDS_PER_DAY);
  const before = stockOf(player.data, "GOLD");
  const { price } = VQRechargeTbl.getCfg(4901)!;
  settleOrder(server, id, price * 100);
  // The pass must not count as bought as well, or he would have both the jade and the pass.
  expect(player.data.seasonData.bp.pay).toBe(0);
  expect(stockOf(player.data, "GOLD") - before).toBe(price * JADE_PER_YUAN);
});
