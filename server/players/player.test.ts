/*
 * Checks the player functions and the requests around them by their effect on the record and on
 * the client. The first test calls `pay`, `buy` and `grant` directly; most others start a whole
 * game, send requests through the client's socket manager, let time run with `play`, and then read
 * the client's copy in `DC` or the server's `player.data`. Recorders from `heard` and `notices`
 * are set up ahead of the request whose effects they are to catch.
 */
import { expect, test, vi } from "vitest";
import { GameSocketManager } from "../../client/loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../client/message/commands";
import {
  ActiveClaimKind,
  enumStatus,
  eShopType,
  RenameKind,
  ServerCounter,
  TextCheckKind,
} from "../../client/message/enums";
import { ActiveMsg } from "../../client/message/game/DailyTaskMsg";
import { GuideChgNicknameMSG } from "../../client/message/game/GLoginMsg";
import { GetNewTaskC2GS } from "../../client/message/game/PlayerLevelMsg";
import { ShopBuyMsg } from "../../client/message/game/ShopMsg";
import { TitleNoticeMsg } from "../../client/message/game/TitleMsg";
import { EquipPutonC2GS } from "../../client/message/game/UserEquipMsg";
import type { MessageBase } from "../../client/message/messageBase";
import { DataCenter, DC } from "../../client/src/manager/DataCenter";
import { EventName } from "../../client/src/manager/EventName";
import { clock } from "../../engine";
import { freshStart, play, reloadPage } from "../../testing/bench";
import { heard, notices } from "../../testing/heard";
import { recordWith as make } from "../../testing/records";
import { logIn, startGame } from "../../testing/startGame";
import { setUpPlayer } from "../features/development";
import { Refused } from "../refuse";
import { buy, count, giveMainTask, grant, pay } from ".";

/**
 * A snapshot that later changes to the live record cannot reach. Both sides of a comparison go
 * through it, so classes and undefined fields do not count.
 */
const plain = (value: unknown) => JSON.parse(JSON.stringify(value));

/**
 * All requests go out before time runs on, so two in one call follow each other with nothing
 * between them.
 */
async function ask(...requests: MessageBase[]): Promise<void> {
  for (const request of requests) GameSocketManager.sendServer(request);
  await play();
}

function rename(values: Partial<GuideChgNicknameMSG>): GuideChgNicknameMSG {
  return make(GuideChgNicknameMSG, { nickname: "灯下客", headIcon: 1, chat: 1, sex: 1, ...values });
}

test("a payment is whole or nothing, and only bought goods need room", () => {
  const player = setUpPlayer(freshStart().server, { account: "阿满", stock: { GOLD: 10, 201: 1 } });
  // With no places for equipment, `buy` must refuse the piece that `grant` below still puts in.
  player.data.bagData.equBagCount = 0;
  const before = plain(player.data);
  // Each 6 alone is covered by the 10 in stock, but 12 are not: entries with the same key must be
  // added up before the stock is compared.
  expect(() =>
    pay(player, [
      ["GOLD", 6],
      ["GOLD", 6],
    ]),
  ).toThrow(`${Refused.TooLittleCurrency}`);
  // The gold would suffice and the items do not, so this shows that nothing is taken before all
  // costs are checked.
  expect(() =>
    pay(player, [
      ["GOLD", 6],
      [201, 2],
    ]),
  ).toThrow(`${Refused.TooFewItems}`);
  // A negative cost would otherwise turn into a gain.
  expect(() => pay(player, [["GOLD", -6]])).toThrow(`${Refused.BadRequest}`);
  expect(() => buy(player, [["GOLD", 6]], [[403130, 1]])).toThrow(`${Refused.BagFull}`);
  expect(() => buy(player, [], [[10301, 2 ** 32]])).toThrow("灵兽窝满了"); // none is made
  // One comparison covers all the refusals above.
  expect(plain(player.data)).toEqual(before);

  // `book` cuts the 3e9 to what is missing up to `MOST_OF_ANYTHING`, so the balance ends at 2e9
  // exactly.
  grant(player, [
    [403130, 1],
    ["MONEY", 3e9],
  ]);
  expect([player.data.bagData.equipArr.length, player.data.currency.MONEY]).toEqual([1, 2e9]);
});

test("the development route is shut on any other server", () => {
  const { server } = freshStart({ development: false });
  // Undefined means that no route has taken up the request.
  expect(
    server.answerHttp(new URL("http://localhost/api/dev/player"), '{"account":"阿满"}'),
  ).toBeUndefined();
});

// Each row holds the notice that the player reads and the request that causes it. Several rest on
// the sample player of `seasoned.ts`: 101 is in his `CLAIMED_TODAY`, and 1097 is his running main
// task, not yet met.
test.each([
  ["名字里有不能用的字", rename({ nickname: "卖外挂" })],
  ["名字里有不能用的字", rename({ nickname: "[b]粗" })],
  ["名字里有不能用的字", rename({ nickname: "\u3164\u2800" })], // nothing to be seen
  ["名字太长", rename({ nickname: "长".repeat(13) })],
  ["名字已有人用", rename({ nickname: "探宝人100002" })],
  ["道具数量不足", rename({ nickname: "新名字" })],
  ["条件未达成", rename({ headIcon: 10 })],
  ["请求有误", rename({ headUrl: "javascript:alert(1)" })],
  ["条件未达成", make(TitleNoticeMsg, { type: 2, val: 101 })],
  ["条件未达成", make(GetNewTaskC2GS, { cfgId: 1097 })],
  ["已经领过了", make(ActiveMsg, { type: 1, cfgId: 101 })],
  ["条件未达成", make(ActiveMsg, { type: 1, cfgId: 151 })],
  ["找不到这件装备", make(EquipPutonC2GS, { idx: 1, equipId: 1 })],
  ["请求有误", make(ShopBuyMsg, { type: eShopType.gacha_petshop, cfgId: 1, count: 0 })],
  ["购买次数已满", make(ShopBuyMsg, { type: eShopType.gacha_petshop, cfgId: 1, count: 4 })],
  ["请求有误", make(ShopBuyMsg, { type: eShopType.cycle, cfgId: 5 })], // sold for money
  ["数据有变，请刷新", make(ShopBuyMsg, { type: eShopType.daily, cfgId: 100 })], // not on today's shelf
  ["先赢组队篇章第3章", make(ShopBuyMsg, { type: eShopType.teamChapter, cfgId: 10 })],
])("refusal %#, %s, changes nothing", async (reason, request) => {
  // Without any of item 110 the otherwise valid new name cannot be paid for.
  const { player } = await startGame({
    stock: { 110: 0 },
    // The row about a taken name needs somebody else on the same server.
    prepare: (one, server) => server.playerOf("别人", one.serverId),
  });
  const [before, told] = [plain(player.data), notices()];
  await ask(request);
  // Comparing the whole list also shows that the player is told just once.
  expect(told).toEqual([reason]);
  expect(plain(player.data)).toEqual(before);
});

test("a name is free at the creation and once after it; then it takes a card", async () => {
  const { player, server } = await startGame({ player: "new", stock: { 110: 1 } });
  const checks = heard(EventName.VQ_CHANNEL_TEXT_RESULT);
  DataCenter.channelTextCheck(TextCheckKind.Nickname, "阿满");
  DataCenter.channelTextCheck(TextCheckKind.GuildName, "代充团");
  await ask(rename({ nickname: "阿满", sex: 2, headIcon: 2 }));
  // The first number is the verdict, 1 for a text that may be used and 0 for one that may not; the
  // second is the kind of text.
  expect(checks.map(([, ...args]) => args)).toEqual([
    [1, 1, "阿满"],
    [0, 2, "代充团"],
  ]);
  // This ends the creation. The next rename is the free one, so the card is still there after it.
  GameSocketManager.ins.send(eCmdType.userCreate);
  await ask(rename({ nickname: "阿圆", type: RenameKind.Free }));
  expect([DC.isCreatedPlayer(), DC.getNickname(), DC.getItemCostNum(110)]).toEqual([
    true,
    "阿圆",
    1,
  ]);
  // The request again calls itself free, yet the card goes from 1 to 0: the server decides by what
  // has been used, not by the type sent.
  await ask(rename({ nickname: "阿方", type: RenameKind.Free }));
  expect([player.data.nickname, DC.getItemCostNum(110)]).toEqual(["阿方", 0]);
  expect(server.now - DC.selfVo.createtime).toBeLessThan(2);
});

test("putting a piece on meets the main task, whose claim pays, with what is done after it, and gives the next", async () => {
  // Both rewards start from zero, so the balances at the end are exactly what the claims paid.
  const { player } = await startGame({
    stock: { 401: 0, 502: 0 },
    prepare: (one) => giveMainTask(one, 1003),
  });
  // Slots count from 1 and the array from 0, so index 3 is the slot 4 that is sent below.
  const worn = player.data.equipData.equipPosArr[3].equArr[0];
  const piece = player.data.bagData.equipArr.find(({ cfgId }) => cfgId === 404430);
  DC.EquipPutonC2GS(4, piece?.id ?? 0);
  await play();
  // The two have changed places: the old piece is in the bag and the new one has left it.
  expect(player.data.bagData.equipArr.filter((one) => one === worn || one === piece)).toEqual([
    worn,
  ]);
  expect(DC.selfVo.newTask.status).toBe(enumStatus.kelingqu);

  // The second claim of the same task must pay nothing more. The first moves on past tasks that
  // the record already meets, so 1005 is running afterwards.
  await ask(make(GetNewTaskC2GS, { cfgId: 1003 }), make(GetNewTaskC2GS, { cfgId: 1003 }));
  expect([401, 502].map((item) => DC.getItemCostNum(item))).toEqual([20, 5]);
  expect(DC.selfVo.newTask).toMatchObject({ curId: 1005, status: enumStatus.def0 });
});

test("the day changes at five for one who is online, and the week at the login of one who was not", async () => {
  const { player, server } = await startGame({ stock: { 235: 999 } });
  // Of these two offers, the count of the first starts anew with the day and that of the second
  // with the week, as the states below show.
  const [daily, weekly] = [1, 2].map(
    (cfgId) => () => make(ShopBuyMsg, { type: eShopType.cycle, cfgId }),
  );
  // Counted straight on the server, this raises the day's and the week's totals together, so that
  // both claims below are met.
  count(player, ServerCounter.Explorations, 300);
  await ask(
    make(ActiveMsg, { type: ActiveClaimKind.Daily, cfgId: 102 }),
    make(ActiveMsg, { type: ActiveClaimKind.Weekly, cfgId: 202 }),
  );
  await ask(daily(), weekly());
  const state = () => {
    const { activeData, currency, shopData } = DC.selfVo;
    return [
      activeData.idArr,
      activeData.weekIdArr,
      currency.STORYEXP,
      shopData.cycleArr.map((one) => one.count),
    ];
  };
  const newDays = heard(EventName.ON_EVERY_DAY);
  // Two seconds before the change: after one second the old day must still stand, and the next 2.5
  // seconds lead past five o'clock with time for the server's tick.
  clock.now = Date.parse("2027-01-07T04:59:58+08:00");
  await play(1000);
  expect(state()).toEqual([[101, 102], [202], 25, [1, 1]]);
  await play(2500);
  // The day's claims, STORYEXP and first count are gone, while the weekly claim and count stay.
  expect(state()).toEqual([[], [202], 0, [0, 1]]);
  expect([newDays.length, DC.selfVo.activeData.weekNumArr[ServerCounter.LoginDays]]).toEqual([
    1, 2,
  ]);

  // He is offline when the week turns. 11 January 2027 is a Monday, so his login has to make up
  // for both changes.
  player.connection?.close();
  reloadPage(server, Date.parse("2027-01-11T05:00:00+08:00"));
  await logIn();
  expect(state()).toEqual([[], [], 0, [0, 0]]);
});

test("a request in the first second of a day finds that day begun", async () => {
  const { server } = await startGame();
  const newDays = heard(EventName.ON_EVERY_DAY);
  vi.spyOn(server, "tick").mockReturnValue(); // it comes up to a second later
  clock.now = Date.parse("2027-01-07T05:00:00+08:00");
  // With the tick silenced, only the handling of this request can begin the day.
  GameSocketManager.ins.send(eCmdType.heartbeat);
  await play(100);
  expect(newDays).toHaveLength(1);
});
