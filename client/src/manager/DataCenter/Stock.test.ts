/*
 * Runs the client's stock of currencies, items and pets against a started game, or on a bare fresh
 * start where no server record is needed. Deltas are handed straight to `DC` or come as records
 * from the test server. The checks then read the stock back from `DC` and look at the events that
 * `heard` has collected. Since those event lists are live arrays that fill as the code runs, a
 * listener has to be in place before the change that it is to witness. `play` lets waiting
 * messages and timers run, so results of a request are read after it.
 */
import { expect, test } from "vitest";
import { tapText } from "../../../../engine";
import { buy, grant } from "../../../../server/players";
import { freshStart, play, until } from "../../../../testing/bench";
import { heard, notices } from "../../../../testing/heard";
import { recordWith } from "../../../../testing/records";
import { startGame } from "../../../../testing/startGame";
import { eShopType, PopupType } from "../../../message/enums";
import { CollectionItem } from "../../../message/game/CollectionMsg";
import { InventorySetGS2C } from "../../../message/game/CurrencyGS2C";
import { GMAddGS2C, InventoryAddGS2C } from "../../../message/game/Inventory";
import { VQPetshopTbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { DataCenter, DC } from ".";

const { CURRENCY_NUM_CHANGED, CHANGEITEM_COUNT, START_POPUP, ON_INVENTORY_SET_GS2C } = EventName;
/**
 * A round trip through JSON drops prototypes and undefined fields, so that client and server
 * records are compared by their data alone.
 */
const plain = (value: unknown) => JSON.parse(JSON.stringify(value));

test("a cost is tested key by key, and the first thing lacking is named", async () => {
  await startGame({ player: "created", stock: { GOLD: 5, 201: 2 } });
  const told = notices();
  // An item's id counts the same as a number or a text. What is not owned gives 0, and so does
  // "copydata", a name that must not reach a method of the record.
  expect(["201", 202, "GOLD", "NOTHING", "copydata"].map((key) => DC.getItemCostNum(key))).toEqual([
    2, 0, 5, 0, 0,
  ]);
  // Having exactly the amount is enough, and a cost of 0 is met even for item 202, which the
  // player does not hold: 0 < 0 is false.
  expect(
    DC.chkItemCostEnough([
      [202, 0],
      ["GOLD", 5],
      ["201", 2],
    ]),
  ).toBe(true);
  expect(DC.chkItemCostEnough([["GOLD", 6]], false)).toBe(false);
  // GOLD passes with 5 of 5, then 201 fails with 2 of 3. The search ends there, so the lack of 202
  // is never told.
  expect(
    DC.chkItemCostEnough([
      ["GOLD", 5],
      [201, 3],
      [202, 1],
    ]),
  ).toBe(false);
  expect(DC.chkItemCostEnough([["GOLD", 6]])).toBe(false);
  // Three checks failed but two notices came, since the first failing one was called with
  // `showHint` off.
  expect(told).toEqual(["招灵符不足", "玉币不足"]);
});

test("a set amount is a gain only when it has risen", () => {
  freshStart();
  DC.selfVo.currency.GOLD = 100;
  const events = heard(CURRENCY_NUM_CHANGED, ON_INVENTORY_SET_GS2C);
  // From 100 to 80 is a loss and gives no gains message. From 80 to 130 gives one, with the
  // difference of 50 and not the new amount.
  for (const amount of [80, 130]) {
    const msg = new InventorySetGS2C();
    msg.setCurrency("GOLD", amount);
    DC.chgInventorySetGS2C(msg);
  }
  expect(events).toMatchObject([
    [CURRENCY_NUM_CHANGED, "GOLD", 100, 80, ""],
    [CURRENCY_NUM_CHANGED, "GOLD", 80, 130, ""],
    [ON_INVENTORY_SET_GS2C, { currencyArr: [{ key: "GOLD", val: 50 }] }],
  ]);
});

test("a delta of every kind leaves the client's record as the server's", async () => {
  const { player } = await startGame({ stock: { 201: 2 } });
  const events = heard(CHANGEITEM_COUNT, EventName.BAG_ADD_NEW_EQUIP, EventName.VQ_NEW_ANTIQUE);
  const goods = [
    ["MONEY", 7],
    [403130, 2],
    [503330, 1],
    [10301, 1],
    [601031, 1],
    [3004, 1],
    [4021, 1],
    [5001, 1],
    [5002, 1],
  ] as const;
  // `buy` changes the server's record and returns the delta. The client has yet to book it, so the
  // two records differ until the next step.
  const inv = buy(
    player,
    [
      [201, 2],
      ["GOLD", 30],
    ],
    goods,
  );
  // The parsed JSON form has no methods and is no record, which makes `addInventoryToC` build its
  // own full copy before booking.
  DC.addInventoryToC(JSON.parse(inv.getJSON2()));

  for (const field of ["currency", "bagData", "vq_antique", "vq_artifact"] as const) {
    expect(plain(DC.selfVo[field])).toEqual(plain(player.data[field]));
  }
  // He had 2 and paid 2. An item that falls to 0 leaves the bag instead of staying as an empty
  // stack.
  expect(DC.getItemById(201)).toBeUndefined();
  // The lookup by id works on a dictionary that booking has to rebuild whenever a delta brings
  // pets.
  expect(DC.getDeputyById(inv.deputyArr[0].id)?.cfgId).toBe(10301);
  expect(events).toMatchObject([
    [CHANGEITEM_COUNT, { id: 201, num: -2 }],
    [CHANGEITEM_COUNT, { id: 5501, num: 4 }], // he owns that lingbao already
    [EventName.BAG_ADD_NEW_EQUIP],
    [EventName.VQ_NEW_ANTIQUE],
  ]);
});

test("whatever changes in what the player owns, one event tells of it once", async () => {
  await startGame();
  const events = heard(EventName.STOCK_CHANGED);
  // Wraps a delta in a function, so that nothing is booked until the loop below has emptied the
  // event list.
  const gain = (add: (inv: InventoryAddGS2C) => unknown) => () => {
    const inv = new InventoryAddGS2C();
    add(inv);
    DC.addInventoryToC(inv);
  };
  // Two items raise two count events and a bag event, yet the booking flag holds `STOCK_CHANGED`
  // back until the end. `setAmount` books no delta: there the currency event itself is passed on
  // as `STOCK_CHANGED`.
  const changes = {
    currency: gain((inv) => inv.addCurrency("GOLD", 1)),
    items: gain((inv) => inv.addItem(201, 1).addItem(202, 1)),
    collectible: gain((inv) => inv.collectionArr.push(CollectionItem.with({ id: "a" }))),
    setAmount: () => DC.chgCurrency({ key: "GOLD", val: 5 }),
  };
  const told = Object.entries(changes).map(([name, change]) => {
    events.length = 0;
    change();
    return [name, events.length];
  });
  expect(told).toEqual(Object.keys(changes).map((name) => [name, 1]));
});

// The tag decides how a gain is shown, never whether it is booked. A loss shows nothing because
// neither the floats nor the popup take amounts below 0, and with `auto` off a gain still floats.
test.each([
  { tag: "", val: 5, floats: 1, popups: 1 },
  { tag: "MailMsg-", val: 5, floats: 1, popups: 1 },
  { tag: "", val: -5, floats: 0, popups: 0 },
  { tag: "vq_piaozi", val: 5, floats: 1, popups: 0 },
  { tag: "boom_vq_drop", val: 5, floats: 1, popups: 0 },
  { tag: "noPopSettlement", val: 5, floats: 0, popups: 0 },
  { tag: "", val: 5, auto: false, floats: 1, popups: 0 },
])(
  "a delta of $val tagged $tag: $floats floats, $popups popups",
  async ({ tag, val, auto = true, floats, popups }) => {
    await startGame({ stock: { GOLD: 10 } });
    // The game's own listener goes first, so the popup is recorded but not opened. In the other
    // order this call would remove the recorder too.
    E.ins.offAll(START_POPUP);
    const [floated, started] = [heard(EventName.SHOW_FLOAT_PROMPT2), heard(START_POPUP)];
    DataCenter.autoShowSettlementView = auto;
    DC.onInventoryData({ z7z8Str: tag, currencyArr: [{ key: "GOLD", val }] });
    expect([DC.getItemCostNum("GOLD"), floated.length, started.length]).toEqual([
      10 + val,
      floats,
      popups,
    ]);
  },
);

test("the popup's reward outlives the message, and an administrator's grant is always shown", async () => {
  const { player } = await startGame();
  E.ins.offAll(START_POPUP);
  const started = heard(START_POPUP);
  // This tag would normally silence the gain. The handler for an administrator's grant empties it
  // before booking, so the popup comes all the same.
  player.send(recordWith(GMAddGS2C, { inv: grant(player, [[201, 3]], "noPopSettlement") }));
  await play();
  expect(started).toMatchObject([
    [START_POPUP, PopupType.Settlement, { itemArr: [{ id: 201, num: 3 }] }],
  ]);
  // The popup holds a copy with its own lists, which is why the 3 items can still be read after
  // the message has been dealt with.
  expect(started[0][2]).toBeInstanceOf(InventoryAddGS2C);
});

test("a purchase is asked about, sent on confirmation only, and merged into the shop's list", async () => {
  await startGame({ stock: { 235: 100, 502: 0 } });
  const { id, cost } = VQPetshopTbl.getAllCfg()[0];
  DC.shopBuyMsg(eShopType.gacha_petshop, id);
  await until("是否购买？");
  await play(400);
  tapText("取消");
  // This way in asks no question, but a count that is not a number must buy nothing: the stock of
  // 235 is still 100 below.
  DC._shopBuyMsg(eShopType.gacha_petshop, id, [], NaN);
  await play(400);
  expect(DC.getItemCostNum(235)).toBe(100);

  const refreshed = heard(EventName.VQ_REFRESH_SHOP);
  DC.shopBuyMsg(eShopType.gacha_petshop, id, [], 1, cost);
  await play(400);
  tapText("确定");
  await play();
  // The second purchase skips the question. Together the two take 235 from 100 to 20 and bring 502
  // from 0 to 20, and the shop's list keeps one entry with count 2, not two entries.
  DC._shopBuyMsg(eShopType.gacha_petshop, id);
  await play();
  expect([DC.getItemCostNum(235), DC.getItemCostNum(502)]).toEqual([20, 20]);
  expect(DC.selfVo.shopData.petArr).toMatchObject([{ cfgId: id, count: 2 }]);
  expect(refreshed.map(([, type]) => type)).toEqual([
    eShopType.gacha_petshop,
    eShopType.gacha_petshop,
  ]);
});

test("a double tap buys coins once", async () => {
  await startGame({ stock: { GOLD: 100, MONEY: 0 } });
  // No time passes between the two calls, so the second comes while the first is still unanswered.
  // One purchase leaves 100 - 40 = 60 GOLD.
  DC.shopBuyItem(2);
  DC.shopBuyItem(2);
  await play();
  expect([
    DC.getItemCostNum("GOLD"),
    DC.getItemCostNum("MONEY"),
    DC.selfVo.shopData.mpCount,
  ]).toEqual([60, 12_000, 2]);
});

test("the client reckons the power of pets as the server does", async () => {
  await startGame();
  // These pets are the client's copies, whose `combatPower` came from the server, while
  // `getDeputyPower` works the value out anew.
  const pets = DC.selfVo.deputyData.deputyPosArr.map((pos) => pos.deputy);
  expect(pets.map((pet) => DC.getDeputyPower(pet))).toEqual(pets.map((pet) => pet.combatPower));
});
