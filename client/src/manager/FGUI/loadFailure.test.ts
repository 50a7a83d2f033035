/*
 * Plays the game from its main screen and checks when the player is offered a new page. Each test
 * replaces `http.transport`, by which the page is asked for anew, and reports a missing script or
 * cuts the line; the texts on the screen then tell the outcome. The running page counts as
 * "./index-1.js", so an answer that names another script means an update.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { http, NodeEvent, page, stage, tapText, textsOnScreen } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { DC, enumBlackboard, GSMIns } from "../DataCenter";
import { UINameConst } from ".";
import { tellLoadFailure } from "./loadFailure";

const OFFER = /重新进入游戏就好/;

const version = (name: string) => ({
  ok: true,
  text: `<script type="module" crossorigin src="./${name}.js"></script>`,
});

/** Whether it makes the offer. */
async function miss(reply: { ok: boolean; text: string }): Promise<boolean> {
  http.transport = async () => reply;
  stage.event(NodeEvent.SCRIPT_MISSING);
  await play();
  return textsOnScreen().some((text) => OFFER.test(text));
}

let game: Awaited<ReturnType<typeof startOnMainScreen>>;

beforeEach(async () => {
  game = await startOnMainScreen();
  vi.spyOn(page, "entry", "get").mockReturnValue("./index-1.js");
});

test("whoever lacks a part of the script is offered a new page once an update has taken it away", async () => {
  // An answer without a script tag proves nothing, and leaves the page to be asked for again.
  expect(await miss({ ok: false, text: "" })).toBe(false);
  expect(await miss(version("index-1"))).toBe(false);
  expect(await miss(version("index-2"))).toBe(true);
  // He may go on without it, and is not asked at every picture.
  tapText("取消");
  // `isOutdated` stays set after the first find, so `findsUpdate` gives false without asking.
  expect(await miss(version("index-2"))).toBe(false);
});

test("an update that comes while he plays is told after the line is back, and after the fight", async () => {
  const { network } = game;
  const { transport } = http;
  // Only the request for the page gets the new version; the others still go to the transport of
  // the bench, or the game could not go on.
  http.transport = async (request) =>
    request.url.includes("at=") ? version("index-2") : transport(request);
  DC.setBoardVal(enumBlackboard.FightState, true);
  network.cut();
  await play(8000);
  expect([GSMIns.isReconnecting, textsOnScreen().join()]).toEqual([
    false,
    expect.not.stringMatching("游戏更新了"),
  ]);
  DC.setBoardVal(enumBlackboard.FightState, false);
  await play(1100);
  tapText("取消");
  network.cut();
  await play(8000);
  expect(textsOnScreen().join()).not.toMatch("游戏更新了");
  expect(page.requests).not.toContain("reload");
});

test("the offer leaves a question that is open: the start waits for its answer", async () => {
  LoginErrManager.Ins.showDlg({ title: "再试一次吗？", confirmHandler() {} });
  // The update is found here, but the open dialog holds back the offer. `tellLoadFailure` then
  // takes the same way, since `isOutdated` is set.
  expect(await miss(version("index-2"))).toBe(false);
  tellLoadFailure(UINameConst.VQMailView);
  expect(textsOnScreen()).toContain("再试一次吗？");
});

test("while its address is being asked, further scripts that are missing ask nothing", () => {
  // A promise that never settles keeps `isLooking` true, so the second and third script return
  // before the request.
  const transport = (http.transport = vi.fn(() => new Promise<never>(() => {})));
  for (let script = 0; script < 3; script++) stage.event(NodeEvent.SCRIPT_MISSING);
  expect(transport).toHaveBeenCalledTimes(1);
});
