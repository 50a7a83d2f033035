/*
 * Walks through the hub of plays by tapping texts, and checks which window opens, what the player
 * is told and which page ends on top. The first test compares names from the tables with the
 * windows' designs; the others start on the main screen. Windows and answers arrive late, so steps
 * wait with `opened`, `until` or `play` before they look.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { loadTables } from "../../../../tables";
import { freshStart, play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { allViews } from "../../manager/FGUI/UINameConst";
import { VQGamePanelTbl, VQGamePlayTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

const RIVER = 1267; // the way to the competition
/** The map has no title, and that of the mirage stands on its pages. */
const UNTITLED = ["团地图", "蜃楼"];

test("a play is called in its window as in the list that leads there", async () => {
  freshStart();
  loadTables();
  const unnamed: string[] = [];
  for (const { name } of VQGamePlayTbl.getAllCfg()) {
    // The way from play to window is the one `open` takes in `VQPlayMethodsUtils`: equal names in
    // both tables. A play without a panel row throws here and so fails the test.
    const target = VQGamePanelTbl.getAllCfg().find((panel) => panel.name === name)!.data[0];
    const [, window] = Object.entries<UIInfo>(allViews).find(([key]) => key === target)!;
    // The window class is loaded but not instantiated, so a title that it would set in code does
    // not count, only what its design shows.
    const { ui } = (await window.view!()) as typeof FUIBase;
    const words = textsOnScreen(ui!.create());
    if (!words.some((text) => text.includes(name))) unnamed.push(name);
  }
  // The comparison is exact and ordered: a third unnamed play fails it, and so does one of these
  // two gaining its title.
  expect(unnamed).toEqual(UNTITLED);
});

test("whoever wonders how a play goes is told, and stays in the list", async () => {
  await startOnMainScreen();
  await tapThrough("玩法", "切磋");
  const list = await opened(UINameConst.VQPlayMainList);
  const cell = list.ui.m_list.cells.find(({ m_title }) => m_title.text === "竞技场")!;
  tap(cell.m_btn_info);
  await opened(UINameConst.VQGamePlayTutorialView);
  expect(textsOnScreen()).toContain("挑个对手");
  expect(list.destroyed).toBe(false);
});

test("a run that was broken off waits in the list, where it costs nothing", async () => {
  await startOnMainScreen({ stock: { 210: 2 } });
  expect((await ask(eCmdType.enterTomb, [1, 1])).refusal).toBe(0);
  // With `tombMaxLayer` undefined, the list asks for the tomb's data when it opens and draws again
  // when the answer is granted.
  DC.tombData = DC.tombMaxLayer = undefined; // as after the page was opened anew
  await tapThrough("玩法", "冒险");
  const { m_list } = (await opened(UINameConst.VQPlayMainList)).ui;
  const waiting = () => m_list.cells.filter((cell) => cell.m_go.title === "接着走");
  // The condition yields false while no cell waits and then the cells themselves, so `until` hands
  // back the array from which the tomb is taken.
  const [tomb] = await until(() => waiting().length > 0 && waiting());
  expect([tomb.m_title.text, waiting().length, tomb.m_cost.visible]).toEqual(["古墓", 1, false]);
});

test("whoever leaves the quick exploration explores, and the bar says so", async () => {
  const { bar } = await startOnMainScreen();
  await tapThrough("玩法", "冒险", "快速探宝");
  (await opened(UINameConst.VQFastBoomView)).close();
  await until(() => FGUIManager.ins.topPageName === "VQMainView");
  expect([bar.ui.m_worldBtn.selected, bar.ui.m_playBtn.selected]).toEqual([true, false]);
});

test("whoever is ready for the guilds' competition before his town is hears from when it is held, in the list and from a jump", async () => {
  const { bar } = await startOnMainScreen({ cLv: 12, serverDay: 2, inGuild: true });
  const told = notices();
  // `splice(0)` empties the notices while reading them. The second wait can therefore be met only
  // by a notice that came after the first one was heard.
  const isTold = () => told.splice(0).some((words) => /排位赛\d+月\d+日开始报名/.test(words));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayMainList, { args: [1] });
  await tapThrough("排位赛");
  await until(isTold);
  // The selected tab is noted before the jump, to prove afterwards that the refused jump did not
  // move the bar.
  const page = bar.getSelectIdx();
  JumpView.jump(RIVER);
  await until(isTold);
  // A wrong change of page would need a moment to show, so time passes before the bar is compared.
  await play(600);
  expect(bar.getSelectIdx()).toBe(page);
  await until(() => !FGUIManager.ins.getActivePanel(UINameConst.VQGuildGVGView.uiName));
});

test("the hub leads to a play and back; a closed group says why", async () => {
  await startOnMainScreen();
  await tapThrough("玩法", "冒险");
  await tapThrough("灵兽塔");
  const tower = await opened(UINameConst.VQPetTowerView);
  tower.close();
  await play(400);
  // The tower was opened from the list, so the list has to go as well before the hub can be on
  // top.
  FGUIManager.ins.closePanel(UINameConst.VQPlayMainList.uiName);
  await play(400);
  expect(FGUIManager.ins.topPageName).toBe("VQPlayMain");

  const told = notices();
  // A group of which nothing is open yet.
  VQFunctionOpenMgr.ins.openIdArr = [];
  tapText("组队");
  await play(300);
  // One notice and the hub still on top: the tap ended in the hint and opened no list.
  expect(told).toHaveLength(1);
  expect(FGUIManager.ins.topPageName).toBe("VQPlayMain");
});
