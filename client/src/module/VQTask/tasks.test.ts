import { expect, test, vi } from "vitest";
import { type DisplayNode, tap, textsOnScreen } from "../../../../engine";
import { sound, storage } from "../../../../engine/host";
import { setUpPlayer } from "../../../../server/features/development";
import { deliverMails } from "../../../../server/features/mails";
import { count } from "../../../../server/players";
import { freshStart, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { dismissPopups } from "../../../../testing/exploring";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { enterGuildMap, opened, tapThrough } from "../../../../testing/walking";
import { enumStatus, FunctionOpenType, PlayerAction, ServerCounter } from "../../../message/enums";
import { GetAchievementMSG } from "../../../message/game/AchievementMsg";
import { ActiveMsg } from "../../../message/game/DailyTaskMsg";
import { PlayerMsg } from "../../../message/game/PlayerLevelMsg";
import { OneTaskInfo } from "../../../message/game/TaskMsg";
import type { UI_VQAchievementView, UI_VQMainTaskView } from "../../../res/ui/VQTask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TaskMainCtrl } from "./TaskMainCtrl";
import { TaskUtil } from "./TaskUtil";
import type { VQDailyTaskView } from "./VQDailyTaskView";
import { TaskPage, TaskViewFrom, VQTaskMainCtrl } from "./VQTaskMainCtrl";

const [LEFT_BOXES, LEFT_OF_WEEK] = [1200, 1201];
/** What the exploration log pays for thirty. */
const FOURTH_MARK = 502;

const dot = (name: string) => VQReddotManager.ins.findNode(name)?.count;
const isOpen = () => !!FGUIManager.ins.getActivePanel(UINameConst.VQTaskMainView.uiName);

/** The day's or the week's page, whichever shows. */
function shownPage<UI = VQDailyTaskView["ui"]>(): UI {
  const window = FGUIManager.ins.getActivePanel(UINameConst.VQTaskMainView.uiName)!;
  return window.ui.m_loadPos.children[0] as UI;
}

async function openTasks(options?: StartOptions) {
  const game = await startOnMainScreen(options);
  DataCenter.autoShowSettlementView = false;
  tap(game.main.ui.m_function.m_daily);
  await opened(UINameConst.VQTaskMainView);
  await until("今日活跃");
  return game;
}

test("every page pays until the entrance's dot is dark, and a restart brings nothing back", async () => {
  const game = await openTasks();
  const entrance = game.main.ui.m_function.m_daily;
  const gold = DC.getItemCostNum("GOLD");
  await tapThrough("领取");
  expect(DC.selfVo.currency.STORYEXP).toBe(25);
  tap(shownPage().m_list_reward.cells[0].m_item);
  const { cells: log } = shownPage().m_log.m_list_reward;
  for (const box of log.filter(({ m_c1 }) => m_c1.selectedIndex === 1)) tap(box.m_item);
  await tapThrough("每周");
  tap(shownPage().m_list_reward.cells[0].m_item);
  await tapThrough("主线");
  while (dot(VQReddotConst.taskBranch)) {
    tap(shownPage().m_list_task.cells[0].m_btn);
    await play(200);
  }
  expect(entrance.m_red.visible).toBe(true);
  await tapThrough("成就", "一键领取");

  expect(entrance.m_red.visible).toBe(false);
  expect(DC.selfVo.activeData).toMatchObject({
    idArr: [101, 102, 151, 161, 162, 163, 164],
    weekIdArr: [251],
  });
  expect(DC.selfVo.newTask.zxEndDic[2]).toBe(1);
  expect(DC.getItemCostNum("GOLD")).toBeGreaterThan(gold);
  expectSameStock(game.player);
  const { player } = await restartServer(game);
  await play(300);
  expect(entrance.m_red.visible).toBe(false);
  expectSameStock(player);
});

test("a mark of the exploration log is claimed with all that are due, once; what the day leaves unopened comes by mail", async () => {
  const game = await openTasks({
    prepare: ({ data }) => (data.activeData.numArr[ServerCounter.Explorations] = 25),
  });
  const { m_log } = shownPage();
  const [first, , third, fourth] = m_log.m_list_reward.cells;
  tap(first);
  tap(third);
  await play(200);
  tap(first);
  tap(fourth);
  await play(200);
  expect([first, third, fourth].map((cell) => cell.m_c1.selectedIndex)).toEqual([2, 2, 0]);
  expect(DC.selfVo.activeData.idArr).toEqual([101, 161, 162, 163]);
  expectSameStock(game.player);

  count(game.player, ServerCounter.Explorations, 5);
  const scrolls = DC.getItemCostNum(FOURTH_MARK);
  await moveClock(game.server, SECONDS_PER_DAY);
  const mail = await until(() =>
    DC.selfVo.mailData.mailArr.find(({ mailCfgId }) => mailCfgId === LEFT_BOXES),
  );
  expect(DC.selfVo.activeData.idArr).toEqual([]);
  // It waits for one who comes once a week, and this time a day late.
  await moveClock(game.server, 8 * SECONDS_PER_DAY);
  VQMailMgr.reqGetMail([mail.mailId]);
  await play(300);
  expect(DC.getItemCostNum(FOURTH_MARK)).toBe(scrolls + 3);
});

test("what day and week leave unclaimed comes by mail with the boxes that its points fill, once", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, {
    account: "阿满",
    sample: "seasoned",
    cLv: 20,
    shipGrade: 80,
  });
  const { activeData, currency } = player.data;
  Object.assign(activeData, { idArr: [], weekIdArr: [] });
  // He has come and has beaten what he had to: with his points two boxes are full.
  activeData.numArr = [0, 0, 1, 20];
  activeData.weekNumArr = [0, 0, 0, 0, 5];
  Object.assign(currency, { STORYEXP: 5, WEEKEXP: 10 });
  const jade = currency.GOLD;
  server.beginDay(player, true);
  server.beginDay(player, true);
  for (const mail of [LEFT_BOXES, LEFT_OF_WEEK]) deliverMails(player, mail);
  // On the second day he has only come.
  const gained = 10 + 10 + 40 + 10;
  expect(currency).toMatchObject({ GOLD: jade + gained, STORYEXP: 0, WEEKEXP: 0 });

  // Other goals that end with the day ask for tasks that are done, not for claimed ones.
  count(player, ServerCounter.MonstersBeaten, 20);
  server.settle(player);
  expect(activeData.numArr[ServerCounter.DailyTasksDone]).toBe(2);
});

test("前往 opens a window over the list, and closes the list for the main screen", async () => {
  await openTasks();
  const rowOf = (name: string) =>
    shownPage().m_list_task.cells.find((cell) => cell.m_title.text === name)!;
  tap(rowOf("喂灵兽").m_btn);
  (await opened(UINameConst.VQPetBagView)).close();
  await tapThrough("每周");
  tap(rowOf("登录五天").m_btn);
  await until("每天来一趟就算"); // no place brings the days on
  tap(rowOf("四十件日常").m_btn);
  await until("今日活跃");
  await tapThrough("每周");
  tap(rowOf("二百四十步").m_btn);
  await until(() => !isOpen());
});

test("the second half of a double tap on the main task's reward does not lead away to the next", async () => {
  await openTasks({ prepare: ({ data }) => void (data.newTask.status = enumStatus.kelingqu) });
  const { curId } = DC.selfVo.newTask;
  await tapThrough("主线");
  const { m_main } = shownPage<UI_VQMainTaskView>();
  tap(m_main.m_btn);
  await play(150);
  expect(DC.selfVo.newTask.curId).not.toBe(curId);
  tap(m_main.m_btn);
  await play(600);
  expect(isOpen()).toBe(true);
});

test("the day's quick idling can be done where its 前往 leads", async () => {
  const { player } = await openTasks();
  const { m_list_task: list } = shownPage();
  const row = () => list.cells.find((cell) => cell.m_title.text === "催一催");
  for (let at = 0; !row(); at++) {
    list.scrollToView(at);
    await play(50);
  }
  tap(row()!.m_btn);
  const { ui } = await opened(UINameConst.VQFastIdleView);
  tap(ui.m_receiveBtn);
  await until(() => player.data.activeData.numArr[ServerCounter.QuickIdling] === 1);
});

test("over the guild's map the week's order turns", async () => {
  await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  await enterGuildMap();
  JumpView.jump(1212);
  await tapThrough("每周");
  const names = textsOnScreen();
  expect(names.indexOf("旅行三趟")).toBeLessThan(names.indexOf("通缉三次"));
});

test("a closed tab springs back", async () => {
  await startOnMainScreen({ player: "created", chapter: 4, pointsCleared: 25 });
  const from = TaskViewFrom.MainView;
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_TASK_MAIN_VIEW, [true, from, TaskPage.Weekly]);
  const { ui } = await opened(UINameConst.VQTaskMainView);
  await tapThrough("成就");
  expect([ui.m_tab.selectedIndex, VQTaskMainCtrl.ins.currentPageIndex]).toEqual([2, 2]);

  // The hero walks on below the window.
  const lock = ui.m_tab_achievement.m_c1;
  expect(lock.selectedIndex).toBe(0);
  VQFunctionOpenMgr.ins.openNow(FunctionOpenType.Achievement);
  await until(() => {
    dismissPopups();
    return lock.selectedIndex === 1;
  });
});

test("the week's list opens at a task that is due, however far down it stands", async () => {
  await openTasks({
    player: "seasoned",
    prepare: ({ data }) => (data.activeData.weekNumArr[21] = 3),
  });
  await tapThrough("每周");
  expect(textsOnScreen(shownPage().m_list_task)).toContain("通缉三次");
});

test("what a task, a box or a branch pays is heard", async () => {
  await openTasks();
  const heardOf = async (deed: () => unknown) => {
    await play(2000);
    const before = sound.history.length;
    await deed();
    await play(600);
    return sound.history.slice(before).filter((url) => url.includes("/gain_")).length;
  };
  const sounds = [
    await heardOf(() => tapThrough("领取")),
    await heardOf(() => tap(shownPage().m_list_reward.cells[0].m_item)),
    await heardOf(() => tapThrough("主线")),
    await heardOf(() => tap(shownPage().m_list_task.cells[0].m_btn)),
  ];
  expect(sounds).toEqual([1, 1, 0, 1]);
});

test("a double tap on a weekly box claims once; one point short, none", async () => {
  await openTasks({ stock: { WEEKEXP: 39 } });
  await tapThrough("每周");
  const sent = vi.spyOn(GSMIns, "sendServer");
  GSMIns.pause();
  const [first, second] = shownPage().m_list_reward.cells;
  tap(first.m_title);
  await play(100);
  tap(first.m_title);
  await play(400);
  tap(second.m_title);
  const claims = sent.mock.calls.filter(([record]) => record instanceof ActiveMsg);
  GSMIns.resume();
  await play(400);
  expect([claims.length, DC.selfVo.activeData.weekIdArr]).toEqual([1, [251]]);
});

test("over a slow line rows are claimed side by side, and all at once only alone", async () => {
  const { player } = await openTasks();
  for (const deed of [ServerCounter.MonstersBeaten, ServerCounter.BossesBeaten])
    count(player, deed, 2000);
  await tapThrough("成就");
  const { m_list_task, m_btn_all } = shownPage<UI_VQAchievementView>();
  const refusals = vi.spyOn(player, "pushRefusal");
  const sent = vi.spyOn(GSMIns, "sendServer");
  const tapWithinOneTrip = async (...buttons: DisplayNode[]) => {
    sent.mockClear();
    GSMIns.pause();
    for (const button of buttons) {
      tap(button);
      await play(400);
    }
    GSMIns.resume();
    await play(400);
    return sent.mock.calls.flatMap(([record]) =>
      record instanceof GetAchievementMSG ? [record.cfgIds.length] : [],
    );
  };
  const [first, second] = m_list_task.cells.map(({ m_btn }) => m_btn);
  expect(await tapWithinOneTrip(first, second, first, m_btn_all)).toEqual([1, 1]);
  const [all, ...more] = await tapWithinOneTrip(m_btn_all, m_list_task.cells[0].m_btn);
  expect(all).toBeGreaterThan(1);
  expect([more, refusals.mock.calls]).toEqual([[], []]);
});

test("an achievement is told once, where its toast is seen, and is not paid before or twice", async () => {
  const { player, main } = await startOnMainScreen();
  const told = heard(EventName.VQ_ACHIEVEMENT_REACHED);
  const claim = async (...cfgIds: number[]) => {
    GSMIns.sendServer(GetAchievementMSG.with({ cfgIds }));
    await play();
  };
  const explore = async (steps: number) => {
    count(player, ServerCounter.Explorations, steps);
    await play();
  };
  await claim(8200);
  // In the same moment something opens over it.
  await explore(70);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  const window = await opened(UINameConst.VQMailView);
  await explore(1);
  await play(600);
  expect(told).toEqual([]);
  window.close();
  await play(600);
  await explore(1);
  expect(told).toHaveLength(1);
  expect(main.ui.m_function.m_achievement.m_desc.text).toBe("累计探宝100步");
  // The next two come one after the other: each can be read.
  count(player, ServerCounter.MonstersBeaten, 1000);
  await explore(1000);
  for (const length of [1, 2, 3]) {
    expect(told).toHaveLength(length);
    await play(3000);
  }
  const gold = DC.getItemCostNum("GOLD");
  await claim(8200, 8200);
  await claim(8200);
  await claim(8200);
  expect(DC.getItemCostNum("GOLD")).toBe(gold + 20);
});

test("a branch task that is locked or unmet is refused", async () => {
  await startGame({ player: "created" });
  const said = notices();
  TaskMainCtrl.GetNewTaskZhiXianC2GS(20101);
  await play();
  expect(said).toEqual(["功能尚未开启"]);
  expect(DC.selfVo.newTask.zxEndDic).toEqual({});
});

test("a player message within 500 ms of the last one sent is dropped", async () => {
  await startGame();
  const sent = vi.spyOn(GSMIns, "sendServer").mockReturnValue(true);
  for (const speedCount of [0, 5, 12]) {
    TaskMainCtrl.PlayerMsg(PlayerAction.LevelUp, speedCount);
    await play(300);
  }
  const messages = sent.mock.calls.filter(([record]) => record instanceof PlayerMsg);
  expect(messages).toMatchObject([[{ val: 10, val2: 0 }], [{ val2: 24_020_012 }]]);
});

test.each([
  { isHide: true, finishes: [[20101], []] },
  { isHide: false, finishes: [[20101]] },
])("two super-slot rewards, hidden: $isHide, settle $finishes", async ({ isHide, finishes }) => {
  await startGame();
  DataCenter.autoShowSettlementView = false;
  DC.copyTaskData(OneTaskInfo.with({ id: 20101, uuid: 7 }));
  TaskMainCtrl.ins.svTaskIds.push(7, 8);
  const settled: number[][] = [];
  E.ins.on(EventName.TASK_SETTMENT_FINISH, null, (ids) => settled.push(ids));
  TaskMainCtrl.ins.onSuperSlot([{}, {}], isHide);
  E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED);
  E.ins.event(EventName.SETTLEMENT_VIEW_CLOSED);
  expect(settled).toEqual(finishes);
});

test("a task's place is cleared once, and a malformed store is left alone", async () => {
  await startGame();
  const key = `${DC.selfVo.username}TaskPos3`;
  storage.setItem(key, '{"_keys":[1,2,3],"_values":[9,7,7]}');
  TaskUtil.clearPosByid(3, 7);
  expect(storage.getItem(key)).toBe('{"_keys":[1,3],"_values":[9,7]}');
  storage.setItem(key, '{"_keys":[1],"_values":[7,7]}');
  TaskUtil.clearPosByid(3, 7);
  expect(storage.getItem(key)).toBe('{"_keys":[1],"_values":[7,7]}');
});
