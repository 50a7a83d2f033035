/*
 * Plays the advice through a started game: the power warning, the order of advice, and the defeat
 * screen with its folders, buttons, bubble and finger. Each test starts on the main screen, then
 * writes the player's data, dots or tasks directly and looks at what is shown. Defeats are brought
 * about by `lose`, which sends the settlement event instead of fighting. Steps within a test build
 * on each other, so their order matters.
 */
import { expect, test } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { CustomIndexEm, CustomKey, enumStatus } from "../../../message/enums";
import { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { VQFightSettlementFailItem2 } from "../../../res/ui/VQFightSettlementFail";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPlayerLevelTbl } from "../../tbl";
import { FightSettlementType } from "../../VQDefines";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showAdvice } from "./adviceCells";
import { VQBeStrongConfig } from "./VQBeStrongConfig";
import { VQBeStrongCtr } from "./VQBeStrongCtr";
import { VQBeStrongDataMgr } from "./VQBeStrongDataMgr";

const isOpen = ({ uiName }: { uiName: string }) => Boolean(FGUIManager.ins.getActivePanel(uiName));

/**
 * Sends a lost result and waits for the defeat screen. `endCallback` is what the screen runs when
 * it ends, which lets tests count endings.
 */
function lose(endCallback?: () => void, type = FightSettlementType.Other) {
  const lost = { type, isWin: false, endCallback };
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, lost]);
  return opened(UINameConst.VQFightSettlementFailView);
}

test("the warning comes from a shortfall of 30 %, until it is muted", async () => {
  await startOnMainScreen();
  // The shortfall is measured against the player's own power: from 1000, a target of 1299 is 29.9
  // % more and goes straight to the fight, while 1300 is 30 % and warns. The rows share one game:
  // the fourth mutes the warning, so the fifth fights at once despite 9000.
  for (const { own, target, taps, outcome } of [
    { own: 1000, target: 1299, taps: [], outcome: "fight" },
    { own: 0, target: 0, taps: [], outcome: "fight" },
    { own: 0, target: 1, taps: ["先不打"], outcome: "give up" },
    { own: 1000, target: 1300, taps: ["今日不再提示", "继续挑战"], outcome: "fight" },
    { own: 1000, target: 9000, taps: [], outcome: "fight" },
  ]) {
    const calls: string[] = [];
    DC.selfVo.combatPower = own;
    VQBeStrongCtr.openBeStrongWarn(
      target,
      () => calls.push("fight"),
      () => calls.push("give up"),
    );
    if (taps.length > 0)
      expect((await opened(UINameConst.VQToStrongPowerView)).ui.m_list.numItems).toBe(2);
    await tapThrough(...taps);
    // Exactly one callback may run, whether the view was shown or skipped.
    expect(calls).toEqual([outcome]);
  }
});

test("the first advice is what brings something now", async () => {
  await startOnMainScreen();
  const { equipBetter, equipRefine, gemInlay, petFormation, petLvUp } = VQReddotConst;
  const firstWhile = (...due: string[]) => {
    // All five dots are set on each call, to 1 or 0, so nothing due in an earlier call lingers.
    for (const dot of [equipBetter, equipRefine, gemInlay, petFormation, petLvUp])
      VQReddotManager.ins.setReddotCount(dot, Number(due.includes(dot)));
    const { fail, power } = VQBeStrongConfig;
    return [fail, power].map((key) => VQBeStrongDataMgr.ins.getData(key)[0].children[0].tbl.note);
  };
  expect(firstWhile(petLvUp)).toEqual(["灵兽还能再吃一点", "灵兽还能再吃一点"]);
  expect(firstWhile(equipBetter)).toEqual(["换件更合身的装备", "换件更合身的装备"]);
  const seats = "坐满座位，克住对面";
  expect(firstWhile(equipBetter, petFormation), "an empty slot costs most").toEqual([seats, seats]);
});

test("after a defeat one folder is open at a time, and advice ends the fight and leads on", async () => {
  await startOnMainScreen();
  // With this dot lit the equipment advice comes first, so the first go button below leads to the
  // equipment screen.
  VQReddotManager.ins.setReddotCount(VQReddotConst.equipBetter, 1);
  let ends = 0;
  const view = await lose(() => ends++);
  expect(view.ui.m_btnFirstRecharge.visible).toBe(true);
  // Index of the first expanded folder, or -1 when all are shut. A result of 1 thus also proves
  // that folder 0 has closed.
  const expanded = () => view.treeNodeArr.map((node) => node.expanded).indexOf(true);
  expect(textsOnScreen().join()).toMatch(/提升头衔可提升 [1-9]\S*战力/);
  expect(textsOnScreen(view.ui), "a price that is another at each piece").not.toContain("/1");
  tap(view.ui.m_tree.cellOf(view.treeNodeArr[1])!);
  await play(500);
  expect(expanded()).toBe(1);
  tap(view.ui.m_tree.cellOf(view.treeNodeArr[1])!);
  await play(500);
  expect(expanded()).toBe(-1);

  tap(view.ui.m_tree.cells[0]);
  await play(500);
  // Folders and advice share the tree's cells; only a cell with a go button is advice.
  tap(view.ui.m_tree.cells.find((cell) => "m_btn_go" in cell)!.m_btn_go);
  await opened(UINameConst.VQEquipMainView);
  expect([ends, view.destroyed]).toEqual([1, true]);
});

// The lit dot alone makes the advice "now", whatever the stock. With 0 of the item the cost cannot
// be paid, so `showAdvice` passes an empty list; with 7 the one item stays.
test.each([
  { stock: 0, shown: 0 },
  { stock: 7, shown: 1 },
])(
  "what helps now names its item only while he has some: with $stock",
  async ({ stock, shown }) => {
    await startOnMainScreen({ stock: { 631: stock } });
    VQReddotManager.ins.setReddotCount(VQReddotConst.magicWeapon, 1);
    const advice = VQBeStrongDataMgr.ins
      .getData(VQBeStrongConfig.fail)
      .flatMap(({ children }) => children)
      .find(({ tbl }) => tbl.note === "法宝也饿了")!;
    const cell = VQFightSettlementFailItem2.create();
    showAdvice(cell, advice, () => {});
    expect([cell.m_state.selectedPage, cell.m_cost.m_list.numItems]).toEqual(["now", shown]);
  },
);

test("the first recharge is offered once there is one", async () => {
  await startOnMainScreen({ player: "created", chapter: 2, pointsCleared: 20 });
  expect((await lose()).ui.m_btnFirstRecharge.visible).toBe(false);
});

test("the bubble comes when the player may rise; a second defeat ends the first", async () => {
  await startOnMainScreen();
  const { taskArr } = DC.selfVo.playerData;
  const done = NewTaskData.with({ status: enumStatus.kelingqu });
  const open = NewTaskData.with({ curId: VQPlayerLevelTbl.getCfg(29)!.taskId![0] });
  let ends = 0;
  const bubbles = [];
  for (const tasks of [
    [done, done],
    [done, done, done, open],
    [done, done, done],
  ]) {
    // Replaces the contents in place, so the player's data keeps the same array.
    taskArr.splice(0, Infinity, ...tasks);
    bubbles.push((await lose(() => ends++)).ui.m_com_qipao.visible);
  }
  // Two finished tasks are too few, and an unfinished fourth holds the bubble back; three finished
  // ones alone bring it. Of three defeats the second and third each end the one before, which
  // makes 2; closing the last makes 3.
  expect([bubbles, ends]).toEqual([[false, false, true], 2]);
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [false]);
  await until(() => ends === 3);
});

test("no way leads to a title that waits for the lost fight alone", async () => {
  await startOnMainScreen();
  const { taskArr } = DC.selfVo.playerData;
  const [event, power] = VQPlayerLevelTbl.getCfg(29)!.taskId!.map((curId) =>
    NewTaskData.with({ curId }),
  );
  // Tells whether the button to the title is visible after a defeat of the given type with just
  // these tasks left.
  const leads = async (type: FightSettlementType, ...tasks: NewTaskData[]) => {
    taskArr.splice(0, Infinity, ...tasks);
    return (await lose(undefined, type)).ui.m_btn_goto.visible;
  };
  const { mainLevel, Other } = FightSettlementType;
  // After a main level, the first task alone gives no way on, as it waits for that very fight. A
  // second open task, or a defeat of another type, brings the button back.
  expect(await leads(mainLevel, event)).toBe(false);
  expect(await leads(mainLevel, event, power)).toBe(true);
  expect(await leads(Other, event)).toBe(true);
});

// `mayGainTitle` asks for a level below the highest and for an open function; these players test
// both ends. The patterns accept either wording of the title's call.
test.each<{ who: string; options: StartOptions; closed: RegExp }>([
  { who: "has the highest title", options: { cLv: 30 }, closed: /[提晋]升头衔/ },
  {
    who: "has just begun",
    options: { player: "created", chapter: 2, pointsCleared: 3 },
    closed: /[提晋]升头衔|小黄带路/,
  },
])("whoever $who is not sent where nothing is to be had", async ({ options, closed }) => {
  await startOnMainScreen(options);
  await lose();
  expect(textsOnScreen().join()).not.toMatch(closed);
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [false]);
  // Twice his power is a shortfall of 100 %, well past the 30 % at which the warning opens.
  VQBeStrongCtr.openBeStrongWarn(DC.selfVo.combatPower * 2);
  await opened(UINameConst.VQToStrongPowerView);
  expect(textsOnScreen().join()).not.toMatch(closed);
});

test("only the first defeat has a finger, which goes with the screen or another folder", async () => {
  await startOnMainScreen();
  // Clears the stored mark, so that the next defeat counts as the first again.
  const forget = () =>
    DC.setCustomData(CustomIndexEm.VQFirstLoseGuide, CustomKey.VQFirstLoseGuide, 0);
  forget();
  // The mark is not cleared between the rounds, so the second defeat must come without a finger.
  // The wait before the check gives a finger time to appear, without which its absence would prove
  // little.
  for (const isGuided of [true, false]) {
    const view = await lose();
    await play(500);
    expect(isOpen(UINameConst.VQGuideView)).toBe(isGuided);
    tap(view.ui.m_btn_goto);
    await play(500);
    expect([view.destroyed, isOpen(UINameConst.VQGuideView)]).toEqual([true, false]);
  }
  forget();
  const { ui, treeNodeArr } = await lose();
  await until(() => isOpen(UINameConst.VQGuideView));
  tap(ui.m_tree.cellOf(treeNodeArr[1])!);
  await until(() => !isOpen(UINameConst.VQGuideView));
});
