/*
 * Plays the auction house and the exchange house through client and local server together, and
 * checks slots, lists, money and goods on both sides. The usual path is a DataCenter request, then
 * play() to let the replies arrive, then a look at the client's lists. ask() and rival.ask() are
 * used where the refusal or the raw reply matters. Requests are often made twice on purpose, to
 * show that goods and money move only once. The expected sums follow from the 1000 GOLD and the
 * stock that twoTraders hands out, so changing that setup changes most of the numbers.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { grant } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock, skip } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType as Cmd, fromJson, toJson } from "../../../message/commands";
import { ServerCounter } from "../../../message/enums";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { AuctionData } from "../../../message/vq/auctionData";
import { ExchangeOneSellBuyData, planPurchase } from "../../../message/vq/exchangeData";
import { VQMonsterRewardLvTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { EventName as Ev } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";
import { DataCenter, DC } from ".";
import { admitsTitle, launchCount } from "./rules/trade";

/** Starts at 12 to 80 玉币. */
const SNUFF_BOTTLE = 601031;
/** Traded in groups of 20, around 40 玉币 a group. */
const GOODS = 106;
const gold = () => DC.getItemCostNum("GOLD");

// The wanted posters pay some 玉币 each morning, which would blur the accounts.
beforeEach(() => void vi.spyOn(VQMonsterRewardLvTbl, "getAllCfg").mockReturnValue([]));

/**
 * Both traders start with the same title, money and stacks, but only the player gets the three
 * bottles, so a bottle the rival holds later must have been bought.
 */
async function twoTraders() {
  const setup = { cLv: 12, stock: { GOLD: 1000, [GOODS]: 200, 110: 2 } };
  const game = await startGame({
    ...setup,
    settings: { idleResidents: true },
    prepare: (player) => grant(player, [[SNUFF_BOTTLE, 3]]),
  });
  return { ...game, rival: connectRival(game.server, { ...setup, account: "对手" }) };
}

/**
 * Claims the letters that the client knows at this moment, so replies that bring new ones must
 * have arrived before the call.
 */
async function claimAll(): Promise<void> {
  DataCenter.reqACHistory(
    3,
    DataCenter.acAllEmailDataArr.map(({ emailGuid }) => emailGuid),
  );
  await play();
}

// All rows start from 2 slots with thresholds 10, 30 and 20, and the time is 100. The last row
// adds 3 for levels and 2 for the card, and the 7 is cut to its cap of 6. A card that ends at 100
// is already over, so the third row has two fewer than the second.
test.each([
  { cLv: 25, card: 0, cap: 8, slots: 3 }, // the walk stops at 30
  { cLv: 9, card: 101, cap: 8, slots: 4 },
  { cLv: 9, card: 100, cap: 8, slots: 2 },
  { cLv: 30, card: 101, cap: 6, slots: 6 },
])(
  "title $cLv, a month card until $card and a cap of $cap give $slots slots",
  async ({ cLv, card, cap, slots }) => {
    await startGame();
    const record = UserDataGS2C.with({ cLv });
    record.vipData.mcET = card;
    expect(
      launchCount({ first_launch: 2, second_launch: [10, 30, 20], all_launch: cap }, record, 100),
    ).toBe(slots);
  },
);

test("each house counts its slots by its own settings, and the best goods come first", async () => {
  await startGame({
    cLv: 14,
    // The card must outlast the start of the game, as it counts only while its end lies after the
    // present time.
    prepare: ({ data }, server) => (data.vipData.mcET = server.now + 60),
  });
  // The parts are the first slots, those for the level and those for the card. Only the card's 2
  // is shared by the houses.
  expect([DataCenter.acLaunchCount, DataCenter.exLaunchCount]).toEqual([2 + 1 + 2, 3 + 2 + 2]);
  const qualities = DataCenter.exShowCfgs.map(({ quality }) => quality);
  // Comparing with a sorted copy accepts equal qualities in any order among themselves.
  expect(qualities).toEqual(qualities.toSorted((a, b) => b - a));
});

test("a range of titles admits both of its ends", () => {
  expect([4, 5, 10, 11].map((cLv) => admitsTitle({ cLv: [5, 10] }, cLv))).toEqual([
    false,
    true,
    true,
    false,
  ]);
  expect(admitsTitle({ cLv: [] }, 1)).toBe(true);
});

test("listings merge in place, leave when over, and are swept from every list at once", async () => {
  await startGame();
  const now = ServerTime.serverTime;
  // The price is repeated inside ag, so that a merge which left the nested record alone would be
  // noticed.
  const lot = (guid: string, eT: number, buyNum = 1) => ({
    ...new AuctionData(),
    guid,
    eT,
    buyNum,
    ag: { id: 201, num: buyNum },
  });
  const offer = (num: number) => ({ ...new ExchangeOneSellBuyData(), guid: "x", eT: now + 5, num });
  // These references are held until the end of the test, so the lists have to be changed in place;
  // a replaced array would leave the old one full here.
  const { acCurrShowACArr: page, acMyFollowACArr: followed, exMyShowACArr: sells } = DataCenter;
  const held = lot("a", now + 5);
  // The second "a" updates the first to 9 and keeps its object. The second "b" ends now, which
  // takes the known "b" out.
  for (const news of [held, lot("b", now + 5), lot("a", now + 5, 9), lot("b", now)])
    DataCenter.updateAC(page, news);
  expect([page, DataCenter.getAC(page, "a") === held, held.buyNum]).toEqual([[held], true, 9]);
  expect(held.ag.num).toBe(9);
  // An offer of 2 is added, and the same guid with nothing left removes it.
  for (const num of [2, 0]) DataCenter.updateEx(sells, offer(num));
  expect(sells).toEqual([]);

  const events = heard(Ev.VQ_AC_UPDATE, Ev.VQ_EX_MYSHOW_UPDATE, Ev.VQ_EX_MYPURCHASE_UPDATE);
  DC.refreshACArr();
  // A lot that is over but not yet known here is still added. Its end is then moved by 5 seconds,
  // so that it runs out together with the others.
  DataCenter.updateAC(followed, lot("c", now));
  expect(followed).toHaveLength(1);
  followed[0].eT += 5;
  sells.push(offer(1));
  DataCenter.exMyPurchaseACArr.push(offer(1));
  await skip(5);
  // Lots run out in two auction lists, yet VQ_AC_UPDATE comes once: the sweep tells of each kind
  // of list, not of each listing.
  expect(events.flat()).toEqual([
    Ev.VQ_AC_UPDATE,
    Ev.VQ_EX_MYSHOW_UPDATE,
    Ev.VQ_EX_MYPURCHASE_UPDATE,
  ]);
  expect([page, followed, sells]).toEqual([[], [], []]);
});

test("replies without their texts change no list, and raise and show what they always do", async () => {
  const { player } = await startGame();
  // A function, since the panel is looked for twice: first until it is open, and later until the
  // reply has closed it.
  const isBidding = () => FGUIManager.ins.getActivePanel("VQAuctionCompanyBidView");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyBidView);
  await until(isBidding);
  const [said, events] = [
    notices(),
    heard(Ev.VQ_AC_UPDATE, Ev.VQ_EX_UPDATE, Ev.VQ_EX_ONEDATA_UPDATE),
  ];
  // The list starts out present and empty, so the check below notices both an added row and a list
  // that was replaced by nothing.
  DataCenter.exListByType[1] = [];
  player.push(Cmd.ac_auction, { texts: ["", ""] });
  player.push(Cmd.ac_items, { numbers: [1], texts: [""] });
  player.push(Cmd.ex_list, { numbers: [1], texts: [""] });
  player.push(Cmd.ex_onedata, { numbers: [2, GOODS], texts: ["", ""] });
  // Waits for both effects, because the panel's closing alone does not show that the later replies
  // have been handled.
  await until(() => !isBidding() && events.length >= 3);
  expect([said, DataCenter.acMyFollowACArr, DataCenter.exListByType]).toEqual([
    ["竞价成功"],
    [],
    { 1: [] },
  ]);
  // The two auction replies raise one event between them. The last event still names the goods,
  // with undefined in place of both texts.
  expect(events).toEqual([
    [Ev.VQ_AC_UPDATE],
    [Ev.VQ_EX_UPDATE],
    [Ev.VQ_EX_ONEDATA_UPDATE, GOODS, undefined, undefined],
  ]);
});

/**
 * The default is evaluated at each call, so it reads the current player; the rival's record is
 * passed in explicitly.
 */
const bottles = ({ bagData } = DC.selfVo) =>
  bagData.collectionArr.filter(({ cfgId }) => cfgId === SNUFF_BOTTLE);

describe("the auction house", () => {
  async function putUp(price = 20): Promise<string> {
    // The piece is sent with a false cfgId. The lot must still show the real one, which proves
    // that the server finds the piece by its id in its own bag.
    DataCenter.reqACItems(1, toJson({ ...bottles()[0], cfgId: 601051 }), 1, price);
    await play();
    return DataCenter.acMyShowACArr.at(-1)?.guid ?? "";
  }

  test("shows the sample lots in pages, by filter and by name, once it has opened", async () => {
    const { player } = await startGame();
    // The title is too low at first. It is then raised directly in the server's record, and the
    // same house answers.
    expect((await ask(Cmd.ac_update, [3, 1, 0, 1])).refusal).toBe(Refused.NotOpen);
    player.data.cLv = 12;
    const shown = async (page: number, filters: number[] | null, search = "") => {
      DataCenter.reqACUpdate(3, page, 0, 1, filters, search);
      await play();
      return DataCenter.acCurrShowACArr;
    };
    // Page 9 is past the end, so the last page, 3 of 3, is shown with its 4 lots.
    expect([
      (await shown(9, null)).length,
      DataCenter.acCurrPageNum,
      DataCenter.acTotalPageNum,
    ]).toEqual([4, 3, 3]);
    // Goods without a cfgId would put false into the set and fail the comparison.
    const qualities = (await shown(1, [1, 2])).map(({ ag }) => "cfgId" in ag && ag.cfgId % 100);
    expect(new Set(qualities)).toEqual(new Set([31, 41]));
    expect(await shown(1, null, "没有这件")).toEqual([]);
  });

  test("goods leave the bag when put up, as the server knows them, and come back once", async () => {
    const { player, rival } = await twoTraders();
    const said = notices();
    const guid = await putUp();
    expect(DataCenter.acMyShowACArr).toMatchObject([{ buyNum: 20, ag: { cfgId: SNUFF_BOTTLE } }]);
    // This takes the second and last slot, so the third listing is refused and its bottle stays in
    // the bag.
    DataCenter.reqACItems(1, toJson({ id: 110, num: 2 }), 2, 60);
    const third = toJson(bottles()[0]);
    expect((await ask(Cmd.ac_items, [1, 1, 20], [third])).refusal).toBe("当前上架数量已达上限");
    expect([bottles().length, DC.getItemCostNum(110)]).toEqual([2, 0]);
    expect(rival.ask(Cmd.ac_items, [2], [guid]).refusal).toBe(Refused.NoRight);

    // The first withdrawal brings the bottle back and the second is refused, so there are 3
    // bottles and not 4.
    DataCenter.reqACItems(2, guid);
    expect((await ask(Cmd.ac_items, [2], [guid])).refusal).toBe(Refused.OffSale);
    expect([bottles().length, said]).toEqual([3, expect.arrayContaining(["上架成功", "下架成功"])]);
    // Once the day is over, the unsold stack comes back by letter and is in the bag only after it
    // has been claimed.
    await skip(SECONDS_PER_DAY);
    await claimAll();
    expect([DataCenter.acMyShowACArr, DC.getItemCostNum(110)]).toEqual([[], 2]);
    expectSameStock(player);
  });

  test("a sale pays the seller less the fee, and hands over the goods, each only once", async () => {
    const { player, rival } = await twoTraders();
    const guid = await putUp();
    // The seller may not bid on the lot, and a bid of 19 is below the asked 20. The rival's 60
    // stands, and from then on the lot cannot be withdrawn.
    expect((await ask(Cmd.ac_auction, [30], [guid])).refusal).toBe(Refused.NoRight);
    expect(rival.ask(Cmd.ac_auction, [19], [guid]).refusal).toBe(Refused.PriceChanged);
    rival.ask(Cmd.ac_auction, [60], [guid]);
    expect((await ask(Cmd.ac_items, [2], [guid])).refusal).toBe("无法下架,已被竞拍");
    await skip(SECONDS_PER_DAY);

    const mine = DataCenter.acAllEmailDataArr.map(({ emailGuid }) => emailGuid);
    // The rival sends the ids of the seller's letters and gets nothing for them.
    expect(rival.ask(Cmd.ac_history, [3], [toJson(mine)]).refusal).toBe(Refused.AlreadyClaimed);
    DataCenter.reqACHistory(4, mine);
    await claimAll();
    await claimAll();
    // The sale of 60 pays 57 after a fee of 3, and claiming a second time adds nothing. The income
    // is also counted in gNum.
    expect([gold(), DataCenter.acData.gNum]).toEqual([1057, 57]);
    const [won] = fromJson(rival.ask(Cmd.ac_history, [1]).value1[1]);
    for (let twice = 0; twice < 2; twice++)
      rival.ask(Cmd.ac_history, [3], [toJson([won.emailGuid])]);
    // The buyer has paid 1000 - 60 = 940 and holds one bottle, although the letter was claimed
    // twice.
    expect([stockOf(rival.player.data, "GOLD"), bottles(rival.player.data).length]).toEqual([
      940, 1,
    ]);
    expectSameStock(player);
  });

  test("a stake comes back when it is outbid, and never counted as spent", async () => {
    const { player, rival } = await twoTraders();
    DataCenter.reqACUpdate(3, 1);
    await play();
    // The lot must cost less than 400, so that the rival's doubled bid stays within 1000 GOLD.
    const { guid, buyNum } = DataCenter.acCurrShowACArr.find((one) => one.buyNum < 400)!;
    // Looks the lot up anew at each use, so that it shows what the latest news has made of it.
    const lot = () => DataCenter.getAC(DataCenter.acCurrShowACArr, guid) as AuctionData;
    const [said, bids] = [notices(), heard(Ev.VQ_AC_UPDATE_HISTORY)];
    await ask(Cmd.ac_auction, [buyNum], [guid]);
    expect([gold(), lot().isBid, DataCenter.acMyFollowACArr.length]).toEqual([
      1000 - buyNum,
      true,
      1,
    ]);
    // Once a bid stands, its own price is no longer enough; the next bid has to be higher.
    expect(rival.ask(Cmd.ac_auction, [buyNum], [guid]).refusal).toBe(Refused.PriceChanged);
    rival.ask(Cmd.ac_auction, [2 * buyNum], [guid]);
    await play();
    expect(lot()).toMatchObject({ username: rival.player.username, buyNum: 2 * buyNum });
    await ask(Cmd.ac_setHeart, [999], [guid]);
    await ask(Cmd.ac_oneHistory, [], [guid]);
    // The whole stake is back, and the counter of spent gold has no entry, so a stake must not be
    // counted when it is placed.
    expect([gold(), player.data.achieveData.getType1One(ServerCounter.GoldSpent, 0)]).toEqual([
      1000,
      null,
    ]);
    expect(DataCenter.acMyShowACArr).toMatchObject([{ guid, heartNum: 999 }]);
    expect(said).toEqual(expect.arrayContaining(["竞价成功", "心理价设置成功"]));
    // The history lists the older bid first.
    expect(bids).toMatchObject([
      [Ev.VQ_AC_UPDATE_HISTORY, guid, [{ val: buyNum }, { val: 2 * buyNum }]],
    ]);
    expectSameStock(player);
  });
});

describe("the exchange house", () => {
  test("a purchase walks over several prices, and is all or nothing", async () => {
    const { player } = await twoTraders();
    const events = heard(Ev.VQ_EX_UPDATE, Ev.VQ_EX_ONEDATA_UPDATE);
    // Buying nothing raises neither event; the two expected below belong to the list and the price
    // query.
    DataCenter.reqEXBuyOne(GOODS, {});
    DataCenter.reqEXlist(1);
    const market = fromJson((await ask(Cmd.ex_onedata, [2, GOODS])).value1[1]);
    const onSale = DataCenter.getExOneSellCountByData(market);
    expect(DataCenter.exListByType[1]).toContainEqual(
      expect.objectContaining({ cfgId: GOODS, sellNum: onSale }),
    );
    expect(events).toMatchObject([[Ev.VQ_EX_UPDATE], [Ev.VQ_EX_ONEDATA_UPDATE, GOODS, market, {}]]);

    // The plan takes everything on sale, so its counts span all the prices offered.
    const { countsByPrice, total } = planPurchase(market?.sellPriceList ?? [], onSale, 0);
    // One more group at price 1 finds no seller and the whole purchase fails. Had a part gone
    // through, the same counts could not be bought in the next step.
    DataCenter.reqEXBuyOne(GOODS, { ...countsByPrice, 1: 1 });
    await play();
    DataCenter.reqEXBuyOne(GOODS, countsByPrice);
    expect((await ask(Cmd.ex_buyone, [GOODS], [toJson(countsByPrice)])).refusal).toBe(
      Refused.BoughtByAnother,
    );
    // Counts are in groups of 20, so each one bought adds 20 pieces to the 200.
    expect([gold(), DC.getItemCostNum(GOODS)]).toEqual([1000 - total, 200 + 20 * onSale]);
    expectSameStock(player);
  });

  test("orders meet at the older price; what is left comes back when withdrawn or run out", async () => {
    const { player, rival } = await twoTraders();
    const events = heard(Ev.VQ_EX_ONE_HANDLER_UPDATE);
    DataCenter.reqEXSellaskone(1, GOODS, 39, 5);
    await play();
    const [{ guid }] = DataCenter.exMyShowACArr;
    // The player's own offer stands at 39 but cannot be bought by the player.
    expect((await ask(Cmd.ex_buyone, [GOODS], ['{"39":1}'])).refusal).toBe(Refused.BoughtByAnother);
    expect(rival.ask(Cmd.ex_sellaskend, [1], [guid]).refusal).toBe(Refused.OffSale);
    rival.ask(Cmd.ex_sellaskone, [2, GOODS, 41, 2]);
    await play();
    expect(DataCenter.exMyShowACArr).toMatchObject([{ num: 3, allNum: 5 }]);
    // The rival offers 41 but pays the older 39: 1000 - 2 × 39 = 922, and two groups make 240.
    expect([GOODS, "GOLD"].map((key) => stockOf(rival.player.data, key))).toEqual([240, 922]);
    for (let twice = 0; twice < 2; twice++) DataCenter.reqEXSellaskend(1, guid);
    await claimAll();
    // Five groups left the bag and three come back: 200 - 100 + 60 = 160. The two sold bring in
    // the full 78.
    expect([DC.getItemCostNum(GOODS), gold(), DataCenter.exMyShowACArr]).toEqual([160, 1078, []]);

    for (let twice = 0; twice < 2; twice++) DataCenter.reqEXSellaskone(2, GOODS, 30, 2);
    await play();
    // Only one of the two equal orders is taken, and its 2 × 30 is held back at once: 1078 - 60 =
    // 1018.
    expect([gold(), DataCenter.exMyPurchaseACArr.length]).toEqual([1018, 1]);
    await skip(2 * SECONDS_PER_DAY);
    expect([gold(), DataCenter.exMyPurchaseACArr]).toEqual([1078, []]);
    // The first number is 1 for an order that comes and 0 for one that goes; the second is 1 for a
    // sale and 2 for a purchase. Neither the partial sale nor the repeated requests add an entry.
    expect(events.map(([, change, side]) => `${change}/${side}`)).toEqual([
      "1/1",
      "0/1",
      "1/2",
      "0/2",
    ]);
    expectSameStock(player);
  });
});

// The limits follow from the setup: 3 of item 110 exceed the 2 in stock, 11 groups need 220 of 200
// pieces, and 99 groups at 30 cost 2970 of 1000 GOLD.
test.each([
  [Cmd.ac_items, [1, 2, 30], ['{"id":110,"num":-1}'], Refused.BadRequest],
  [Cmd.ac_items, [1, 2, 90], ['{"id":110,"num":3}'], Refused.TooFewItems],
  [Cmd.ac_items, [1, 2, 1], ['{"id":110,"num":1}'], Refused.BadRequest],
  [Cmd.ac_items, [1, 1, 20], ['{"id":"forged","cfgId":601031}'], Refused.Outdated],
  [Cmd.ac_items, [1, 1, 20], ["{"], Refused.BadRequest],
  [Cmd.ex_sellaskone, [1, GOODS, 40, 11], [], Refused.TooFewItems],
  [Cmd.ex_sellaskone, [1, GOODS, 40, 0.5], [], Refused.BadRequest],
  [Cmd.ex_sellaskone, [1, GOODS, 900, 1], [], Refused.PriceChanged],
  [Cmd.ex_sellaskone, [2, GOODS, 30, 99], [], Refused.TooLittleCurrency],
  [Cmd.ex_sellaskone, [3, GOODS, 40, 1], [], Refused.BadRequest],
  [Cmd.ex_buyone, [GOODS], ['{"42":-1}'], Refused.BadRequest],
  [Cmd.ex_buyone, [GOODS], ['{"42":1,"42.0":1}'], Refused.BoughtByAnother],
] as const)(
  "command %i %j %j is refused with %i and changes nothing",
  async (command, value, texts, code) => {
    const { player } = await twoTraders();
    // The whole record is compared as text, so a refusal that had already moved a counter would
    // fail as well as one that took goods.
    const before = JSON.stringify(player.data);
    expect((await ask(command, [...value], [...texts])).refusal).toBe(code);
    expect(JSON.stringify(player.data)).toBe(before);
    expectSameStock(player);
  },
);
