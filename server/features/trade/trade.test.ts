/*
 * Plays the auction, the exchange and their records through the players' own commands, each test
 * on a fresh server, and compares purses, bags and mail with figures worked out beforehand. Many
 * tests keep the residents idle, so that they do not disturb the sums; the others leave them awake
 * to see how they deal. Time passes by `skip` or `moveClock`: a lot runs for a day, an offer on
 * the exchange for two. Records come newest first, as `tell` puts each at the front, so the
 * expected lists of mail read backwards in time.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType as Cmd, fromJson, toJson } from "../../../client/message/commands";
import { AuctionKind } from "../../../client/message/enums";
import { CollectionItem } from "../../../client/message/game/CollectionMsg";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { type cEmail, splitTradeText } from "../../../client/message/vq/auctionData";
import {
  VQAuctionCompanyTbl,
  VQCollectibleInfoTbl,
  VQMonsterRewardLvTbl,
} from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { Chance } from "../../../engine/core";
import { freshStart } from "../../../testing/bench";
import { connectRival, type Rival, skip } from "../../../testing/commands";
import { stateAtLogin, successorOf } from "../../../testing/server";
import type { GameServer } from "../../GameServer";
import { grant } from "../../players";
import { MOST_OF_ANYTHING } from "../../players/inventory";
import { Refused } from "../../refuse";
import { setUpPlayer } from "../development";
import { roomOf } from "./AuctionRoom";

/** Goes for 12 to 80 玉币; the house pays 6. */
const BOTTLE = 601031;
/** Goes for 30 to 200 玉币 a piece. */
const LOT_ITEM = 110;
/** Traded in groups of 20. The residents deal below 38 and above 41 玉币 only. */
const GOODS = 106;
/**
 * Rows of the mail table. A record carries its row as `modelId`, and by that the tests tell what a
 * player has heard.
 */
const Mail = {
  won: 3400,
  sold: 3401,
  unsold: 3402,
  heart: 3403,
  outbid: 3404,
  house: 3405,
  brought: 3413,
};

// The wanted posters pay some 玉币 each morning, which would blur the accounts.
beforeEach(() => void vi.spyOn(VQMonsterRewardLvTbl, "getAllCfg").mockReturnValue([]));

function trader(server: GameServer, account: string, stock: Record<string, number> = {}): Rival {
  // `stock` is spread last, so a test's own amounts replace these. The five bottles are granted
  // apart, as each is a piece with an id of its own, not an amount.
  const rival = connectRival(server, {
    account,
    cLv: 20,
    stock: { GOLD: 20_000, [LOT_ITEM]: 100, [GOODS]: 2000, ...stock },
  });
  grant(rival.player, [[BOTTLE, 5]]);
  return rival;
}

const gold = ({ player }: Rival) => stockOf(player.data, "GOLD");
const bottles = ({ player }: Rival) =>
  player.data.bagData.collectionArr.filter(({ cfgId }) => cfgId === BOTTLE);
/**
 * `value1` holds the numbers of an answer and then its texts, so after the one number [1] is the
 * list of records. Asking for the list also drops the records that have been kept long enough and
 * have nothing waiting in them.
 */
const recordsOf = (one: Rival) => fromJson(one.ask(Cmd.ac_history, [1]).value1[1]);
const mailsOf = (one: Rival) => recordsOf(one).map(({ modelId }) => modelId);
const lotsOf = (one: Rival) => fromJson(one.ask(Cmd.ac_update, [1]).value1[1]) ?? [];
/**
 * The answer spreads the offers over several texts, which are joined here, so a test sees sales
 * and orders to buy in one list.
 */
const offersOf = (one: Rival) =>
  one
    .ask(Cmd.ex_sellasklist, [3])
    .value1.slice(1)
    .flatMap((list): { guid: string }[] => JSON.parse(list));
/**
 * Names each record that the player has. The result is 0 as soon as one reward was booked, even if
 * others did not fit; it is `BagFull` when none fitted, and `AlreadyClaimed` when nothing was
 * waiting.
 */
const claimAll = (one: Rival) =>
  one.ask(Cmd.ac_history, [3], [toJson(recordsOf(one).map(({ emailGuid }) => emailGuid))]).refusal;

/** Gives the lot's guid. */
function putUp(seller: Rival, goods: { id: string | number; num?: number }, price: number): string {
  // Goods with a `num` are put up as a stack of items, kind 2; without one they are a single
  // collectible, kind 1, named by the id of the piece.
  const kind = goods.num ? 2 : 1;
  expect(seller.ask(Cmd.ac_items, [1, kind, price], [toJson(goods)]).refusal).toBe(0);
  // Relies on the newest lot standing last in the seller's list.
  return lotsOf(seller).at(-1)?.guid ?? "";
}

test("the top price ends an auction at once, and is all that is taken", () => {
  const { server } = freshStart({ idleResidents: true });
  const [seller, early, buyer] = ["阿甲", "阿乙", "阿丙"].map((name) => trader(server, name));
  const { id } = bottles(seller)[0];
  const guid = putUp(seller, { id }, 20);
  early.ask(Cmd.ac_auction, [20], [guid]);
  buyer.ask(Cmd.ac_auction, [5000], [guid]);
  // The bid of 5000 is cut to the top price of 80 and ends the sale, so even a bid of that same 80
  // comes too late.
  expect(early.ask(Cmd.ac_auction, [80], [guid]).refusal).toBe(Refused.OffSale);
  for (const one of [seller, buyer]) claimAll(one);
  // The seller gets 80 less a fee of 5 in the hundred: 80 - 4 = 76. The early bidder claims
  // nothing, so his 20 must have come back unasked. The buyer is down by 80, not by 5000.
  expect([seller, early, buyer].map(gold)).toEqual([20_076, 20_000, 19_920]);
  expect([seller, early, buyer].map(mailsOf)).toEqual([[Mail.sold], [Mail.outbid], [Mail.won]]);
  expect(bottles(buyer).at(-1)?.id).toBe(id);
});

test.each([
  [50, [40, 50, 60], [[], [Mail.heart], [Mail.heart]]],
  [30, [30, 40, 50], [[Mail.heart], [Mail.heart], [Mail.heart]]],
])(
  "a late bid leaves time to answer, and who watches for %i is told once",
  async (heart, bids, mails) => {
    const { server } = freshStart({ idleResidents: true });
    const [seller, watcher, first, second] = ["阿甲", "阿乙", "阿丙", "阿丁"].map((name) =>
      trader(server, name),
    );
    const guid = putUp(seller, { id: LOT_ITEM, num: 1 }, 30);
    watcher.ask(Cmd.ac_setHeart, [heart], [guid]);
    // Leaves ten seconds on the clock, so that each bid below falls into the last minutes of the
    // lot.
    await skip(SECONDS_PER_DAY - 10);
    // The watcher's mail is read after each bid, which shows at which price he was told. With a
    // heart of 50 the bid of 40 leaves him without mail, 50 brings it, and 60 adds no second one.
    const told = [first, second, first].map((bidder, at) => {
      bidder.ask(Cmd.ac_auction, [bids[at]], [guid]);
      return mailsOf(watcher);
    });
    expect(told).toEqual(mails);
    // With ten seconds left, a late bid moves the end to 300 seconds from now.
    expect(lotsOf(seller)).toMatchObject([{ buyNum: bids[2], eT: server.now + 300 }]);
  },
);

test.each([
  { card: false, incomes: [950, 920, 920, 880], nextMonth: 950 },
  { card: true, incomes: [970, 950, 950, 920], nextMonth: 970 },
])(
  "the fee rises with the month's income (month card: $card)",
  async ({ card, incomes, nextMonth }) => {
    const { server } = freshStart({ idleResidents: true });
    const [seller, buyer] = ["阿甲", "阿乙"].map((name) => trader(server, name));
    // Sixty days, so that the card still holds after the skip of 31 days below, and the new month
    // is measured at the same reduced fee.
    if (card) seller.player.data.vipData.mcET = server.now + 60 * SECONDS_PER_DAY;
    function sell(): number {
      const before = gold(seller);
      // Five pieces may start at 5 * 30 = 150 and go to 5 * 200 = 1000 at most. Bidding that top
      // price ends the sale at once, so each round sells for exactly 1000 and what is missing from
      // it is the fee.
      buyer.ask(Cmd.ac_auction, [1000], [putUp(seller, { id: LOT_ITEM, num: 5 }, 150)]);
      server.tick();
      claimAll(seller);
      return gold(seller) - before;
    }
    // Runs one sale for each expected income, in order, as the fee depends on the sales before.
    // Without a card the fees are 50, 80, 80 and 120 in 1000; with one they are 30, 50, 50 and 80.
    expect(incomes.map(sell)).toEqual(incomes);
    await skip(31 * SECONDS_PER_DAY);
    expect(sell()).toBe(nextMonth);
  },
);

test("the house buys what has gone unsold three times under one owner", async () => {
  const { server } = freshStart({ idleResidents: true });
  const [first, second] = ["阿甲", "阿乙"].map((name) => trader(server, name));
  const { id } = bottles(first)[0];
  // Each round must claim the unsold bottle, or it would still wait in the record and could not be
  // put up again. The extra second takes the clock past the end of the lot.
  async function fail(seller: Rival, times: number): Promise<void> {
    for (let left = times; left > 0; left--) {
      putUp(seller, { id }, 20);
      await skip(SECONDS_PER_DAY + 1);
      claimAll(seller);
    }
  }
  // Two failures under the first owner, then a sale. If they still counted under the second owner,
  // the house would buy at his first failure rather than at his third.
  await fail(first, 2);
  second.ask(Cmd.ac_auction, [80], [putUp(first, { id }, 20)]);
  server.tick();
  claimAll(second);
  await fail(second, 3);
  expect(mailsOf(second)).toEqual([Mail.house, Mail.unsold, Mail.unsold, Mail.won]);
  // He paid 80 for the bottle and got 6 from the house. Of his five bottles and the one he won,
  // the house has taken one, so five are left.
  expect([gold(second), bottles(second).length]).toEqual([20_000 - 80 + 6, 5]);
});

test("what a full purse cannot hold stays in the house until there is room", async () => {
  const { server } = freshStart({ idleResidents: true });
  const [rich, other, third] = ["阿甲", "阿乙", "阿丙"].map((name) => trader(server, name));
  const setGold = (GOLD: number) => setUpPlayer(server, { account: "阿甲", stock: { GOLD } });
  const guid = putUp(other, { id: LOT_ITEM, num: 1 }, 30);
  rich.ask(Cmd.ac_auction, [30], [guid]);
  rich.ask(Cmd.ex_sellaskone, [2, GOODS, 38, 1]);
  // Set after the bid and the order have taken their 30 and 38, so that this money is still out
  // while the purse has room for a single coin.
  setGold(MOST_OF_ANYTHING - 1);

  // Being outbid sends 30 back to the rich player. It cannot be booked, so it has to wait in his
  // record.
  third.ask(Cmd.ac_auction, [40], [guid]);
  expect(rich.ask(Cmd.ex_sellaskend, [2], [offersOf(rich)[0].guid]).refusal).toBe(Refused.BagFull);
  expect(rich.ask(Cmd.ex_sellaskone, [1, GOODS, 30, 1]).refusal).toBe(Refused.BagFull);
  // Outlasts the order to buy as well, so its 38 joins the 30 in the records. Neither fits beside
  // the full purse, and the refused claim must leave both where they are.
  await skip(2 * SECONDS_PER_DAY + 1);
  expect([claimAll(rich), gold(rich)]).toEqual([Refused.BagFull, MOST_OF_ANYTHING - 1]);
  setGold(0);
  // With an empty purse the same records pay out in full, 30 from the bid and 38 from the order:
  // nothing was cut or lost by waiting.
  expect([claimAll(rich), gold(rich)]).toEqual([0, 30 + 38]);
});

test("the collectibles that residents put up have their traits", () => {
  const { server } = freshStart();
  const pieces = roomOf(server)
    .running()
    .flatMap(({ goods }) => (goods instanceof CollectionItem ? [goods] : []));
  const traitsOf = ({ cfgId }: CollectionItem) =>
    VQCollectibleInfoTbl.getCfg(cfgId)?.affix?.[0] ?? 0;
  expect(pieces.map(({ affixArr }) => affixArr.length)).toEqual(pieces.map(traitsOf));
  // Without a piece that has traits, the comparison above would hold for empty lists too.
  expect(Math.max(...pieces.map(traitsOf))).toBeGreaterThan(0);
});

test("whoever comes late finds as much under the hammer as whoever came first", () => {
  const { server } = freshStart();
  const counts = Array.from({ length: 48 }, () => {
    const { length } = roomOf(server).running();
    server.moveClock(SECONDS_PER_HOUR);
    return length;
  });
  expect(Math.min(...counts)).toBeGreaterThan(10);
});

test("residents buy a bargain, outbid a player on one, and leave dear goods alone", () => {
  const { server } = freshStart();
  const [seller, bidder] = ["阿甲", "阿乙"].map((name) => trader(server, name));
  // The hole skips the lot at 30; `fought` is the one at 31. All three start at or above the least
  // price of 30 for one piece.
  const [, fought] = [30, 31, 46].map((price) => putUp(seller, { id: LOT_ITEM, num: 1 }, price));
  bidder.ask(Cmd.ac_auction, [31], [fought]);
  server.moveClock(SECONDS_PER_DAY);
  expect([mailsOf(bidder), gold(bidder)]).toEqual([[Mail.outbid], 20_000]);
  // Newest first: the lot at 46 found no buyer, while those at 31 and 30 were sold.
  expect(mailsOf(seller)).toEqual([Mail.unsold, Mail.sold, Mail.sold]);
});

test("a stop between the bid and the hammer neither loses nor doubles anything", () => {
  const { server } = freshStart({ idleResidents: true });
  const rivals = ["阿甲", "阿乙"].map((name) => trader(server, name));
  const [seller, buyer] = rivals;
  const guid = putUp(seller, { id: LOT_ITEM, num: 1 }, 30);
  buyer.ask(Cmd.ac_auction, [40], [guid]);
  expect(seller.ask(Cmd.ex_sellaskone, [1, GOODS, 39, 2]).refusal).toBe(0);

  // The successor takes over with a bid standing and an offer open. Both run out in the one jump
  // of its clock that follows.
  const next = successorOf(server);
  next.moveClock(2 * SECONDS_PER_DAY + 1);
  Object.assign(next.settings, { idleResidents: false }); // else `act` refuses everybody
  const [sold, won] = rivals.map(({ player }) => next.findPlayer(player.username)!);
  const { value1 } = stateAtLogin(sold).find(({ mType }) => mType === Cmd.ac_history)!;
  const records: cEmail[] = JSON.parse(value1[1]);
  // `server` is the old one, whose clock has stood still, so the differences count from the stop.
  // The offer comes back after two days and the lot is sold after one: each record bears the time
  // when its end was due, not the time at which the jump arrived.
  const after = records.map(({ timestamp }) => timestamp - server.now);
  expect(after).toEqual([2 * SECONDS_PER_DAY, SECONDS_PER_DAY]);
  for (const player of [sold, won]) {
    // Ids are the player's id and a running number, as `tell` writes them. Three are named though
    // fewer exist; unknown ones are passed over. The claim is sent twice to show that the second
    // gives nothing more.
    const waiting = [1, 2, 3].map((nth) => `${player.id}_${nth}`);
    next.act(player, Cmd.ac_history, [3], [toJson(waiting)]);
    next.act(player, Cmd.ac_history, [3], [toJson(waiting)]);
  }
  // The lot went for 40, less a fee of 2, which makes 20_038. One piece is gone, and the two
  // unsold groups of goods are back.
  expect(["GOLD", LOT_ITEM, GOODS].map((key) => stockOf(sold.data, key))).toEqual([
    20_038, 99, 2000,
  ]);
  expect(["GOLD", LOT_ITEM].map((key) => stockOf(won.data, key))).toEqual([19_960, 101]);
});

test("cheats neither make nor lose goods and money", async () => {
  const { server } = freshStart({ idleResidents: true });
  // A fixed seed, so that a failing run can be repeated move by move.
  const chance = new Chance().seed(1);
  const nearlyFull = MOST_OF_ANYTHING - 50;
  // One trader with plenty, one who soon runs short, and one whose purse and bag are nearly full,
  // so that refusals for want of goods and for want of room both come up.
  const traders = [
    trader(server, "阿甲"),
    trader(server, "阿乙", { GOLD: 300, [LOT_ITEM]: 3, [GOODS]: 70 }),
    trader(server, "阿丙", { GOLD: nearlyFull, [LOT_ITEM]: MOST_OF_ANYTHING, [GOODS]: nearlyFull }),
  ];
  const allBottles = traders.flatMap(bottles).map(({ id }) => id);
  const records = new Map<string, cEmail>();
  const guids: string[] = [];

  /** What they hold and what waits for them, less what the house has paid, with its fees. */
  function totals() {
    const sum = new InventoryAddGS2C();
    const pieces: string[] = [];
    for (const one of traders) {
      // A later listing replaces the copy of a record, so a reward that has been claimed no longer
      // counts as waiting. Records that a player has deleted stay in the map, as their fees and
      // scrapped bottles still belong in the sum.
      for (const record of recordsOf(one)) records.set(record.emailGuid, record);
      pieces.push(...bottles(one).map(({ id }) => id));
      sum.addCurrency("GOLD", gold(one));
      for (const id of [LOT_ITEM, GOODS]) sum.addItem(id, stockOf(one.player.data, id));
    }
    for (const { modelId, modelStr, rewardStr, str } of records.values()) {
      const reward = new InventoryAddGS2C().copydata(fromJson(rewardStr));
      const paid = reward.currencyArr.at(0)?.val ?? 0;
      if (splitTradeText(str).state === 1) sum.addInv(reward);
      // The third part of `modelStr` is the price. A lot sold at 40 that paid 38 adds 2 here, as
      // the fee has left the traders' hands. What the house pays for a bottle came from outside,
      // so it is taken off.
      if (modelId === Mail.sold) sum.addCurrency("GOLD", Number(modelStr.split("|")[2]) - paid);
      if (modelId === Mail.house) sum.addCurrency("GOLD", -paid);
    }
    const scrapped = [...records.values()].filter(({ modelId }) => modelId === Mail.house).length;
    pieces.push(...sum.collectionArr.map(({ id }) => id));
    // A bottle scrapped by the house still counts as one, so the number holds steady. `twins` is
    // above 0 as soon as one id turns up in two places.
    return {
      amounts: [sum.currencyArr[0].val, ...sum.itemArr.map(({ num }) => num)],
      bottles: pieces.length + scrapped,
      twins: pieces.length - new Set(pieces).size,
    };
  }

  // Numbers that a client could send and a careless sum could trip over: negative, zero, broken,
  // or too large. Cut to 32 bits, 2 ** 32 + 39 would turn into 39, a price that passes here.
  const odd = [-1, 0, 0.5, 2 ** 31, 2 ** 32 + 39, 2 ** 53, 1e300];
  const int = (least: number, most: number) =>
    chance.random() < 0.12 ? chance.pick(odd) : chance.int(least, most);
  // The list mixes lots and offers of the three traders, so a guid often reaches the wrong command
  // or the wrong player. The records below are likewise drawn from everybody's.
  const anyGuid = () => chance.pick(guids.slice(-8)) ?? "";
  const anyRecords = () => toJson(chance.shuffle([...records.keys()].slice(-12)).slice(0, 6));
  // Prices on the exchange stay from 39 to 41, where the residents do not deal, so goods and money
  // pass among the three traders and the sum can close.
  const moves: (() => [Cmd, number[], string[]?])[] = [
    () => [Cmd.ac_items, [1, 1, int(12, 80)], [toJson({ id: chance.pick(allBottles) })]],
    () => [Cmd.ac_items, [1, 2, int(60, 200)], [toJson({ id: LOT_ITEM, num: int(1, 2) })]],
    () => [Cmd.ac_items, [2], [anyGuid()]],
    () => [Cmd.ac_auction, [int(20, 300)], [anyGuid()]],
    () => [Cmd.ac_setHeart, [int(20, 300)], [anyGuid()]],
    () => [Cmd.ac_history, [3], [anyRecords()]],
    () => [Cmd.ac_history, [4], [anyRecords()]],
    () => [Cmd.ex_sellaskone, [int(1, 2), GOODS, int(39, 41), int(1, 4)]],
    () => [Cmd.ex_sellaskend, [int(1, 2)], [anyGuid()]],
    () => [Cmd.ex_buyone, [GOODS], [toJson({ [int(39, 41)]: int(1, 2) })]],
  ];

  const before = totals();
  const carriedOut = new Set<number>();
  for (let step = 1; step <= 1500; step++) {
    const [one, move] = [chance.pick(traders), chance.int(0, moves.length - 1)];
    if (!one.ask(...(moves[move]() as [Cmd.ac_items, number[]])).refusal) carriedOut.add(move);
    guids.push(
      ...[...lotsOf(one), ...offersOf(one)]
        .map(({ guid }) => guid)
        .filter((guid) => !guids.includes(guid)),
    );
    // Called for its effect: it takes in the records while they can still be listed. One that was
    // written and deleted between two looks would be missing from the sum.
    totals();
    if (step % 150 === 0) await skip(9 * SECONDS_PER_HOUR);
  }
  // What lies in running lots and open offers is not counted by `totals`, so these must run out
  // before the sums are compared.
  await skip(2 * SECONDS_PER_DAY + 1);
  expect(totals()).toEqual(before);
  // Each kind of move must have succeeded at least once, or the even balance would say nothing
  // about it.
  expect(carriedOut.size).toBe(moves.length);
});

test("what is offered at a fair price finds buyers while nobody looks; what is dear comes back", () => {
  const { server } = freshStart();
  const seller = trader(server, "阿甲");
  const offer = (price: number) => seller.ask(Cmd.ex_sellaskone, [1, GOODS, price, 5]).refusal;
  expect([offer(40), offer(55)]).toEqual([0, 0]);
  // Stops an hour short of the two days that an offer lasts, so the dear one is still listed and
  // the cheap one can only have gone by being sold.
  for (let hours = 0; hours < 47; hours++) server.moveClock(SECONDS_PER_HOUR);
  expect(offersOf(seller)).toMatchObject([{ price: 55, num: 5 }]);
});

test("residents spend on one player's goods about what he earns otherwise, however much he sells", () => {
  const { server } = freshStart();
  const wares: [item: number, price: number][] = [
    [GOODS, 30],
    [501, 52],
    [401, 40],
  ];
  const seller = trader(server, "阿甲", { 501: 90_000, 401: 90_000 });
  const before = gold(seller);
  const days = 4;
  for (let visit = 0; visit < 6 * days; visit++) {
    // One visit offers goods for 20 * (30 + 52 + 40) = 2440 玉币, far above the bounds below, so it
    // is the residents' spending that sets the income, not the supply.
    for (const [item, price] of wares) seller.ask(Cmd.ex_sellaskone, [1, item, price, 20]);
    claimAll(seller);
    server.moveClock(4 * SECONDS_PER_HOUR);
  }
  const earned = (gold(seller) - before) / days;
  expect(earned).toBeGreaterThan(100);
  expect(earned).toBeLessThan(250);
});

test("of two stalls the cheaper one sells out first, though it came later", () => {
  const { server } = freshStart();
  const [dear, cheap] = [40, 39].map((price, at) => {
    const seller = trader(server, ["阿甲", "阿乙"][at]);
    seller.ask(Cmd.ex_sellaskone, [1, GOODS, price, 3]);
    return seller;
  });
  for (let hours = 0; hours < 47 && offersOf(cheap).length > 0; hours++) {
    // Looked at before each hour passes: as long as the cheaper stall has anything left, the
    // dearer one must still have its three groups.
    expect(offersOf(dear)).toMatchObject([{ num: 3 }]);
    server.moveClock(SECONDS_PER_HOUR);
  }
  expect(offersOf(cheap)).toEqual([]);
});

test("whatever item the auction deals in stays in the bag, so that its owner can put it up", () => {
  const { player } = trader(freshStart({ idleResidents: true }).server, "阿甲");
  const isItem = (row: VQAuctionCompanyTbl) => row.ac_type === (AuctionKind.Item as number);
  const ids = VQAuctionCompanyTbl.getAllCfg().flatMap((row) => (isItem(row) ? row.id : []));
  grant(
    player,
    ids.map((id) => [id, 1]),
  );
  player.server.tick();
  // An item that did not stay in the bag as itself would show here with a stock of 0.
  expect(ids.filter((id) => stockOf(player.data, id) === 0)).toEqual([]);
});

test("a buyer's order is served by what the residents bring the next day", () => {
  const { server } = freshStart({ idleResidents: true });
  const buyer = trader(server, "阿甲");
  buyer.ask(Cmd.ex_onedata, [1, GOODS]);
  const { sellPriceList } = JSON.parse(buyer.ask(Cmd.ex_onedata, [1, GOODS]).value1[1]!);
  const all = sellPriceList.reduce((sum: number, { num }: { num: number }) => sum + num, 0);
  // Asks for one group more than is on sale, at a price above the residents' own. The order takes
  // what there is and stays open for the last group.
  expect(buyer.ask(Cmd.ex_sellaskone, [2, GOODS, 50, all + 1]).refusal).toBe(0);
  expect(offersOf(buyer)).toHaveLength(1);
  server.moveClock(SECONDS_PER_DAY);
  buyer.ask(Cmd.ex_onedata, [1, GOODS]);
  expect(offersOf(buyer)).toEqual([]);
});

test("however dear two trade between themselves, a third can still sell at the usual price", () => {
  const { server } = freshStart({ idleResidents: true });
  const [seller, buyer, third] = ["阿甲", "阿乙", "阿丙"].map((name) => trader(server, name));
  for (let deals = 0; deals < 25; deals++) {
    // Read anew for each deal, so if dear deals lifted the usual price, the next would be asked at
    // twice the lifted one.
    const { acerage } = JSON.parse(seller.ask(Cmd.ex_onedata, [1, GOODS]).value1[2]!);
    expect(seller.ask(Cmd.ex_sellaskone, [1, GOODS, 2 * acerage, 1]).refusal).toBe(0);
    buyer.ask(Cmd.ex_buyone, [GOODS], [toJson({ [2 * acerage]: 1 })]);
  }
  // Shows that the buyer did take the goods each time; otherwise no dear deal would have been made
  // to influence the price.
  expect(offersOf(seller)).toEqual([]);
  expect(third.ask(Cmd.ex_sellaskone, [1, GOODS, 40, 1]).refusal).toBe(0);
});

test("what a buyer asks for at the usual price is brought while he is away, at one time and another", () => {
  const { server } = freshStart();
  const buyer = trader(server, "阿甲");
  const { acerage } = JSON.parse(buyer.ask(Cmd.ex_onedata, [1, GOODS]).value1[2]!);
  expect(buyer.ask(Cmd.ex_sellaskone, [2, GOODS, acerage, 5]).refusal).toBe(0);
  server.moveClock(3 * SECONDS_PER_DAY);
  const brought = recordsOf(buyer).map(({ modelId, timestamp }) => [modelId, timestamp]);
  // An order that ran out unfilled would leave another kind of mail, so the groups were really
  // brought. Their times must differ although the clock moves in a single jump.
  expect(brought.filter(([modelId]) => modelId !== Mail.brought)).toEqual([]);
  expect(new Set(brought.map(([, timestamp]) => timestamp)).size).toBeGreaterThan(1);
  expect(offersOf(buyer)).toEqual([]);
});

test("residents deal and bid among themselves, each at a time of his own", () => {
  const { server } = freshStart();
  const visitor = trader(server, "阿甲");
  const { priceHistoryList } = JSON.parse(visitor.ask(Cmd.ex_onedata, [1, GOODS]).value1[1]!);
  const bids = roomOf(server)
    .running()
    .flatMap((lot) => lot.bids.map(({ t }) => ({ t })));
  for (const deals of [priceHistoryList as { t: number }[], bids]) {
    // Enough deals and bids must exist for the next check to mean something: a list with one entry
    // cannot repeat a time.
    expect(deals.length).toBeGreaterThan(5);
    expect(new Set(deals.map(({ t }) => t)).size).toBe(deals.length);
    expect(Math.max(...deals.map(({ t }) => t))).toBeLessThanOrEqual(server.now);
  }
});
