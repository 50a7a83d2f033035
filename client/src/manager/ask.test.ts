/*
 * Sends requests from a running game to a test server and compares what the callbacks have logged,
 * in order, with what should be heard. Many tests go through two helpers, one for a command and
 * one for a record, which write replies and failures into one shared log, while `play` gives the
 * answers time to arrive. They cover what is held back while a request is under way or rests, who
 * hears an answer whose asker has closed or gone, and how refusals, missing answers and cut lines
 * end the wait.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { releaseOwner } from "../../../engine/core";
import { play, until } from "../../../testing/bench";
import { notices } from "../../../testing/heard";
import { type RunningGame, startGame } from "../../../testing/startGame";
import { eCmdType, toJson } from "../../message/commands";
import { ArenaBuyItemC2GS } from "../../message/game/ArenaMsg";
import { ItemDecomposeMSG } from "../../message/game/BagMsg";
import { ItemGS2C } from "../../message/game/ItemGS2C";
import { OneMailData } from "../../message/game/MailMsg";
import {
  afterAnswers,
  ask,
  type AskOptions,
  askRecord,
  isAsking,
  sendCommandOnce,
  sendOnce,
} from "./ask";
import { DC, GSMIns } from "./DataCenter";
import { FUIBase } from "./FGUI";

/**
 * Serves as a layer and as an item id, since the server refuses both.
 */
const NO_SUCH_LAYER = 9999;
const STAMINA_CAKE = 105;
const STAMINA_WINE = 104;

let game: RunningGame;
let log: unknown[];
const owner = {};
const onFailed = (error?: string) => log.push(`failed: ${error}`);
/**
 * `onFailed` stands behind the spread options, so each failure lands in the log whatever a test
 * passes.
 */
const checkText = (asker: object, text: string, options: AskOptions = {}) =>
  ask(
    asker,
    eCmdType.channelTextCheck,
    { value: [1], strvalue: [text], ...options, onFailed },
    (reply) => log.push(reply.value1[1]),
  );
/**
 * Request and answer are of the same class, so only the turn tells one's own answer from that to
 * another's claim.
 */
const useItem = (id: number) =>
  askRecord(
    owner,
    ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(id, 1)] }),
    { answer: ItemDecomposeMSG, onFailed },
    ({ itemArr }) => log.push(itemArr[0].id),
  );

beforeEach(async () => {
  log = [];
  game = await startGame({
    prepare: ({ data }) =>
      data.bagData.itemArr.push(ItemGS2C.of(STAMINA_CAKE, 1), ItemGS2C.of(STAMINA_WINE, 1)),
  });
});

// The second "二" equals one under way and is dropped by default; `alone` also drops the first "二",
// because "一" is still open; `parallel` lets both through. "三" comes after the answers and goes
// out in each case.
test.each([
  { options: {}, heard: ["一", "二", "三"] },
  { options: { alone: true }, heard: ["一", "三"] },
  { options: { parallel: true }, heard: ["一", "二", "二", "三"] },
])("a tap on another row, and one more, with $options: $heard", async ({ options, heard }) => {
  checkText(owner, "一", options);
  checkText(owner, "二", options);
  checkText(owner, "二", options);
  await play();
  checkText(owner, "三", options);
  await play();
  expect(log).toEqual(heard);
});

// It is enough that the open request is `alone`; the next one need not say so.
test("while one that must be alone is under way, no other goes out", async () => {
  checkText(owner, "都要", { alone: true });
  expect(checkText(owner, "一")).toBe(false);
});

// The two commands differ in kind, so only the shared `about` can hold the second back.
test("of two requests about one thing the first holds", async () => {
  const judge = (about: string) =>
    ask(owner, eCmdType.getTombData, { about }, () => log.push(`refused ${about}`));
  ask(owner, eCmdType.channelTextCheck, { value: [1], strvalue: [""], about: "阿满" }, () =>
    log.push("agreed"),
  );
  expect([judge("阿满"), judge("小葵")]).toEqual([false, true]);
  await play();
  expect(log).toEqual(["agreed", "refused 小葵"]);
  expect(judge("阿满")).toBe(true);
});

test("a window that is opened anew on a slow line gets the answer to what it has asked for before", async () => {
  // A named class is needed: a new window takes over an open request only from an owner with the
  // same constructor.
  class Shop {}
  const [first, second] = [new Shop(), new Shop()];
  const held = DC.getItemCostNum("GOLD");
  const buy = (shop: Shop) =>
    ask(shop, eCmdType.tombBuyTicket, { value: [1] }, () => log.push(shop === second));
  buy(first);
  afterAnswers(owner, () => log.push("all answered"));
  releaseOwner(first);
  // Nothing is sent here. The new question takes the place of the released one and passes its end
  // on, so "all answered" is still logged.
  buy(second);
  await play();
  const price = held - DC.getItemCostNum("GOLD");
  // What has cost jade rests for 400 ms, so an equal purchase goes out only after that.
  await play(500);
  buy(second);
  await play();
  expect([log, held - DC.getItemCostNum("GOLD")]).toEqual([
    [true, "all answered", true],
    2 * price,
  ]);
});

test("what an answer brings can be seen before the next request that is about it", async () => {
  const roll = () => checkText(owner, "刻印", { about: "印", rests: true });
  const keep = () => ask(owner, eCmdType.getTombData, { about: "印" });
  roll();
  await until(() => log.length);
  await play(200);
  // 200 of the 400 ms have passed: `roll` is of the resting kind and `keep` is about the same,
  // while the item is neither.
  expect([roll(), keep(), useItem(STAMINA_CAKE)]).toEqual([false, false, true]);
  await play(400);
  expect(keep()).toBe(true);
});

test.each([
  ["a command", () => ask(owner, eCmdType.tombBuyTicket, { value: [1] })],
  ["a record", () => sendOnce(ArenaBuyItemC2GS.with({ count: 1 }))],
])("what %s buys for jade is paid once by a double tap", async (_, buy) => {
  const held = () => DC.getItemCostNum("GOLD");
  const before = held();
  buy();
  const look = () => checkText(owner, "一", { parallel: true });
  look(); // its answer comes after the price has been paid
  // The later answer shows that the purchase has ended too, as the server answers in order.
  // Otherwise the refusal below could come from a request still open instead of from the rest.
  await until(() => held() < before && log.length);
  await play(150);
  const [isBought, other] = [buy(), ask(owner, eCmdType.tombBuyTicket, { value: [2] })];
  // Without `rests`, paid jade holds back only the equal request: another value goes out at once.
  expect([isBought, other, look()]).toEqual([false, true, true]);
  await play(400);
  expect(buy()).toBe(true);
});

test("the managers have taken the reply when the asker hears it", async () => {
  ask(owner, eCmdType.getTombData, {}, () => log.push(DC.tombMaxLayer));
  await play();
  expect(log).toEqual([0]);
});

test.each([
  { quiet: false, shown: 1 },
  { quiet: true, shown: 0 },
])("a refusal, quiet $quiet, frees the asker and shows $shown notice", async ({ quiet, shown }) => {
  const texts = notices();
  ask(owner, eCmdType.petTowerReward, { value: [NO_SUCH_LAYER], quiet, onFailed }, () =>
    log.push("granted"),
  );
  await play();
  expect(log).toEqual([expect.stringMatching(/^failed: \d+$/)]);
  expect(texts).toHaveLength(shown);
  expect(isAsking(owner, eCmdType.petTowerReward)).toBe(false);
});

test("a refusal is shown also where another's deed has come under the same command before it", async () => {
  const texts = notices();
  const request = { value: [NO_SUCH_LAYER] as [number], onFailed };
  ask(owner, eCmdType.petTowerReward, request, () => log.push("granted"));
  // This push is taken for the answer, so the asker hears "granted" and is done. The real refusal
  // then finds no open question and is shown as a late one, without `onFailed`.
  game.player.push(eCmdType.petTowerReward, { numbers: [1], texts: [""] } as never);
  await play();
  expect([log, texts.length]).toEqual([["granted"], 1]);
});

test.each([
  {
    deed: "a gift bag",
    tap: () => sendCommandOnce(eCmdType.unionSnatchGiftBag, { strvalue: [toJson([]), ""] }),
  },
  {
    deed: "a trial",
    tap: () => sendCommandOnce(eCmdType.qinlingTrialFight, { value: [1], strvalue: [""] }),
  },
])("$deed has no reply but a refusal, which is shown once", async ({ tap }) => {
  const texts = notices();
  expect([tap(), tap()]).toEqual([true, false]);
  await play();
  expect(texts).toHaveLength(1);
  expect(tap()).toBe(true);
});

// Both owners are plain objects, so only the different text keeps the second from taking over the
// first request. The released one stays in the queue and uses up its own reply.
test("the reply to an owner that has gone reaches neither him nor the next asker", async () => {
  const gone = {};
  checkText(gone, "旧");
  releaseOwner(gone);
  checkText(owner, "新");
  await play();
  expect(log).toEqual(["新"]);
});

test("a kept view that closes is free to ask again, and hears only the new reply", async () => {
  const view = new FUIBase();
  view.awake();
  view.enable();
  checkText(view, "旧");
  view.disable();
  view.enable();
  checkText(view, "新");
  await play();
  expect(log).toEqual(["新"]);
});

// The view is drawn a single time, behind all three answers, though only the last is its own.
test("a view that opens before an answer is drawn once more with it, whoever has asked", async () => {
  class Drawn extends FUIBase {
    protected override redraw(): void {
      log.push("drawn");
    }
  }
  checkText(owner, "一");
  checkText(owner, "二");
  const view = new Drawn();
  view.enable();
  checkText(view, "三");
  await play();
  expect(log).toEqual(["一", "二", "三", "drawn"]);
});

test("what the server has answered into a dead line comes with the line, and what it never heard fails", async () => {
  useItem(STAMINA_CAKE);
  await play(1);
  checkText(owner, "一");
  game.network.cut();
  await play();
  // This one cannot be sent and fails on the spot, which is the first failure in the log. That of
  // "一" comes last, once the line has caught up.
  expect(checkText(owner, "二")).toBe(false);
  await until(() => !GSMIns.isReconnecting);
  await play();
  expect(log).toEqual(["failed: undefined", STAMINA_CAKE, "failed: undefined"]);
});

test("an answer that is lost again on its second way comes on the third, and once", async () => {
  const { network, server } = game;
  let cuts = 1;
  // The first return finds 1 and cuts again, the second finds 0 and leaves -1, which ends the wait
  // below.
  server.onEnter(() => void (cuts-- > 0 && network.cut()));
  useItem(STAMINA_CAKE);
  await play(1);
  network.cut();
  await until(() => cuts < 0);
  await play();
  expect(log).toEqual([STAMINA_CAKE]);
});

test("the answer to an earlier claim is not taken for one's own", async () => {
  // Its own question waits only for the heartbeat, so the wine's answer finds no taker: the cake's
  // question belongs to the next turn.
  sendOnce(ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(STAMINA_WINE, 1)] }));
  useItem(STAMINA_CAKE);
  await play();
  expect(log).toEqual([STAMINA_CAKE]);
});

test("who waits for an answer that never comes is free at the end of his turn", async () => {
  const request = ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(STAMINA_CAKE, 1)] });
  // No mail comes, so the heartbeat sent behind the record ends the wait, without a reason to
  // give.
  askRecord(owner, request, { answer: OneMailData, onFailed });
  await play();
  expect(log).toEqual(["failed: undefined"]);
});

// The code names no record; it is matched to the one whose turn is running, here the first.
test("of two records under way the bare error code ends the refused one", async () => {
  useItem(NO_SUCH_LAYER);
  useItem(STAMINA_CAKE);
  await play();
  expect(log).toEqual([expect.stringMatching(/^failed: \d+$/), STAMINA_CAKE]);
});

test.each([
  { end: "its answer", id: STAMINA_CAKE },
  { end: "a refusal", id: NO_SUCH_LAYER },
  { end: "a cut line", id: STAMINA_CAKE, isCut: true },
])("a deed goes out once until $end", async ({ id, isCut }) => {
  const refused = vi.spyOn(game.player, "pushRefusal");
  const use = () => sendOnce(ItemDecomposeMSG.with({ itemArr: [ItemGS2C.of(id, 1)] }));
  expect([use(), use()]).toEqual([true, false]);
  // Another's question behind it is not the one that is refused.
  useItem(STAMINA_CAKE);
  if (isCut) game.network.cut();
  await play();
  if (isCut) await until(() => !GSMIns.isReconnecting);
  expect(refused).toHaveBeenCalledTimes(id === STAMINA_CAKE ? 0 : 1);
  // Answer and refusal free the deed with the end of its turn, a cut line once it has caught up.
  expect(use()).toBe(true);
});
