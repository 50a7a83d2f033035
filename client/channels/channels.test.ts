import { afterEach, expect, test, vi } from "vitest";
import { page, tapText, textsOnScreen } from "../../engine";
import { freshStart, play, reloadPage, until } from "../../testing/bench";
import { logIn, startGame } from "../../testing/startGame";
import { local, LOCAL_CHANNEL } from "../cfg/local";
import { publishSettings } from "../cfg/zvCfg";
import { SDKUtils } from "../src/utils/SDKUtils";
import { MsgCheckType } from "./baseSdk";
import { channel } from "./channel";
import { HVZvSDK, ZVSDKDefine } from "./hvzvsdk";
import { PayVo } from "./records";

const { Code, RECEIVER, SHELL } = ZVSDKDefine;
const PUBLISHER = 10024;
const order = Object.assign(new PayVo(), { itemName: "一袋玉币", amount: 600 });

// The channel is set back before publishing, because `publishSettings` copies `local` into
// `zvCfg`. The other way round, the next test would still find the publisher's channel there.
afterEach(() => {
  local.channelType = LOCAL_CHANNEL;
  publishSettings();
  vi.unstubAllGlobals();
});

/** An app that notes the calls, and answers when the test says so. */
function app() {
  const calls: { id: number; operation: string; params: object }[] = [];
  vi.stubGlobal(SHELL, { postMessage: (json: string) => calls.push(JSON.parse(json)) });
  const answer = async (id: number, result: object) => {
    // The receiver is looked up at each answer, as it is the bridge that installs it; without one
    // the answer goes nowhere. The short play afterwards lets the waiting promises run on.
    page.getGlobal<(json: string) => void>(RECEIVER)?.(JSON.stringify({ id, ...result }));
    await play(20);
  };
  return { calls, answer };
}

test("on a publisher's channel a guest enters the game, and is the same one the next time", async () => {
  const { server } = freshStart();
  local.channelType = PUBLISHER;
  // Logs in and returns the account of the player who is connected on the server, not what the
  // page believes.
  const enter = async () => {
    await logIn();
    expect(textsOnScreen()).toContain("进入游戏");
    return server.players.find((player) => player.connection)?.account;
  };
  const account = await enter();
  // The server lives on through the reload, so the second login can be compared with the account
  // of the first.
  reloadPage(server);
  expect(account).toMatch(/^[0-9a-f]{24}$/);
  expect(await enter()).toBe(account);
});

test("the login service takes a platform's token once, on its channel, for its own account", async () => {
  const { server } = freshStart();
  const bridge = new HVZvSDK(PUBLISHER);
  // Sends the request that a login makes, with the account as JSON inside the JSON body. Only a
  // reply with a ticket counts as taken.
  const isTaken = (channelID: number, account: unknown) => {
    const body = JSON.stringify({ version: "1", channelID, accName: JSON.stringify(account) });
    return server.answerHttp(new URL("http://game/api/login"), body)?.text.includes("ticket");
  };
  const [first, second] = [(await bridge.login()).data, (await bridge.login()).data];
  // The order matters, for the checks run from top to bottom against one server. A wrong token and
  // a wrong channel come first and must not use up the right one, which then works once and fails
  // the second time. The other token, still unused, is refused on a foreign channel.
  expect([
    isTaken(PUBLISHER, { ...first, token: "guess" }),
    isTaken(LOCAL_CHANNEL, first),
    isTaken(PUBLISHER, first),
    isTaken(PUBLISHER, first),
    isTaken(10027, second),
  ]).toEqual([false, false, true, false, false]);
});

test("calls to the app wait for its start, and each gets its own answer, once", async () => {
  freshStart();
  const { calls, answer } = app();
  const sdk = new channel.channel_bridge(PUBLISHER);
  const verdicts: string[] = [];
  // The ids follow the order of the calls: init has 1, the payment 2, the advertisements 3 and 4.
  sdk.pay(order, (isPaid) => verdicts.push(`paid ${isPaid}`));
  sdk.showAdvert(3, (isWatched) => verdicts.push(`watched ${isWatched}`));
  sdk.showAdvert(4, (isWatched) => verdicts.push(`junk ${isWatched}`));
  await play(20);
  expect(calls.map(({ operation }) => operation)).toEqual(["init"]);
  await answer(1, { code: Code.Success });
  expect(calls[1]).toMatchObject({ operation: "pay", params: { order: order.JsonStr } });
  // The advertisement is answered before the payment, so answers have to be matched by id and not
  // by order. The second answer to 2 must change nothing, and the one to 4 has no code and counts
  // as a refusal.
  await answer(3, { code: Code.Success });
  await answer(2, { code: Code.Cancelled });
  await answer(2, { code: Code.Success });
  await answer(4, {});
  expect(verdicts).toEqual(["watched true", "paid false", "junk false"]);
});

test("a platform that is out of reach fails the call, and is asked anew by the next", async () => {
  const { network } = freshStart();
  const bridge = new HVZvSDK(PUBLISHER);
  network.isUp = false;
  // Being out of reach comes as a result with a code, not as a rejected promise.
  expect((await bridge.getProductId(7)).code).toBe(Code.Failed);
  network.isUp = true;
  expect((await bridge.getProductId(7)).data).toEqual({ productId: "tanbao.7" });
});

test("the local channel's till and advertisement can be declined; its till asks the platform", async () => {
  await startGame();
  const verdicts: boolean[] = [];
  const note = (verdict: boolean) => void verdicts.push(verdict);
  // Waits for the button, gives the sheet time to settle, then taps. The last wait lets the
  // verdict arrive.
  const answer = async (button: string, waitMs = 400) => {
    await until(button);
    await play(waitMs);
    tapText(button);
    await play(400);
  };
  // The first two choices are turned down on the page; the third goes on to the platform.
  for (const button of ["不买了", "试试付款失败", "付款"]) {
    SDKUtils.pay(order, note);
    await answer(button);
  }
  // An order that the game server does not know is not paid.
  expect(verdicts.splice(0)).toEqual([false, false, false]);
  SDKUtils.showAdvert(1, note);
  await until("老秦汤铺");
  // Outlasts the five seconds that the advertisement counts down.
  await play(5500);
  await answer("看完了");
  SDKUtils.showAdvert(1, note);
  // No wait before the tap, as the button's text holds the countdown and would no longer match a
  // second later.
  await answer("不看了（还剩5秒）", 0);
  expect(verdicts.splice(0)).toEqual([true, false]);
  // Each text goes through both checks, so the verdicts come in pairs. The second text contains
  // one of the local channel's refused words.
  for (const text of ["小黄", "卖外挂"]) {
    SDKUtils.msgCheck(MsgCheckType.other, text, note);
    SDKUtils.chatReceive("阿满", text, note);
  }
  expect(verdicts).toEqual([true, true, false, false]);
});
