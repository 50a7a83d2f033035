/*
 * Plays the questionnaire in a started game, with taps on the texts on screen and a server that
 * can be restarted or cut off. The tests cover the whole course with its branches, a reply lost on
 * the way, and the choice of the first question by the arguments of opening.
 */
import { expect, test, vi } from "vitest";
import { placeOf, stage, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { QuestionProxy } from "./QuestionProxy";

test("the questionnaire follows its turns, sends all answers at once, and is not asked again", async () => {
  const game = await startGame();
  await tapThrough("菜单", "问卷", "下一题");
  expect(textsOnScreen()).toContain("请先选一个答案");
  // Two options are tapped on the first question, and being a single choice it keeps only the
  // later one, the [4] expected below.
  await tapThrough("朋友推了一把", "说来话长", "下一题", "半个时辰", "下一题");
  await tapThrough("古董的来历", "伙伴拌嘴", "下一题", "没有", "下一题", "刚好", "下一题", "会");
  const { ui } = await opened(UINameConst.VQQuestionView);
  const { x, y } = placeOf(ui.m_sure)!;
  // The first tap moves on to the question in his own words. That one needs no choice, so without
  // the lock the second tap would send it empty.
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(x, y);
    await play(150);
  }
  ui.m_input.text = "汪";
  const send = vi.spyOn(GSMIns, "sendLists");
  await tapThrough("提交");

  const [[, value, texts = []]] = send.mock.calls;
  expect(value).toEqual([1]);
  // Each row is id, text and options. Question 5 is missing because the answer to 4 leads on to 6.
  expect(texts.map((text) => Object.values(JSON.parse(String(text))))).toEqual([
    [1, "", [4]],
    [2, "", [2]],
    [3, "", [2, 4]],
    [4, "", [1]],
    [6, "", [1]],
    [7, "", [2]],
    [8, "汪", []],
  ]);
  // After a restart the answered group must come from what the server has stored.
  await restartServer(game);
  await tapThrough("营地");
  expect([QuestionProxy.id, textsOnScreen().includes("问卷")]).toEqual([0, false]);
});

test("whose last answer is lost with the line is not asked again", async () => {
  const { network, player } = await startGame();
  await tapThrough("营地", "问卷");
  const view = await opened(UINameConst.VQQuestionView2);
  // Sends at once, without any answer given: here only the way of the request matters.
  view.reqQuestionOver();
  // Lets the request go out before the line is cut, so that it is the reply which gets lost.
  await play(1);
  network.cut();
  await play();
  await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
  await play(1000);
  expect([QuestionProxy.id, view.destroyed, textsOnScreen().includes("问卷")]).toEqual([
    0,
    true,
    false,
  ]);
});

// "x" is no number, so the first unanswered group is taken. Group 99 has no questions: the page
// closes itself, and no active panel is left to give an id.
test.each([
  { args: ["x"], first: 1 },
  { args: [2], first: 101 },
  { args: [99], first: undefined },
])("opened with $args it starts at question $first", async ({ args, first }) => {
  await startGame();
  const page = UINameConst.VQQuestionView2;
  await FGUIManager.ins.preload(page);
  FGUIManager.ins.createOrOpenPanel2(page, { args });
  await play(500);
  expect(FGUIManager.ins.getActivePanel(page.uiName)?.cfgid).toBe(first);
});
