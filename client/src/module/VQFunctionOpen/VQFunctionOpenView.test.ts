import { expect, onTestFinished, test, vi } from "vitest";
import { findNodes, tapText, textsOnScreen } from "../../../../engine";
import { sync } from "../../../../server/player";
import { play, reloadPage, until } from "../../../../testing/bench";
import { logIn, type RunningGame, startGame } from "../../../../testing/startGame";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { UI_VQFunctionOpenView } from "../../../res/ui/VQFunctionOpen";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

const { PassiveLingBaoPos, RelicsExplore } = FunctionOpenType;
const { uiName } = UINameConst.VQFunctionOpenView;
const shownName = () => FGUIManager.ins.getActivePanel(uiName)?.ui.m_name.text;

async function riseToTitle11({ player }: RunningGame): Promise<void> {
  player.data.cLv = 11;
  sync(player, "cLv");
  await play(200);
}

test("a new title opens its functions: a window for each, the reward once, and all stay open", async () => {
  const running = await startGame({ stock: { GOLD: 0 } });
  await riseToTitle11(running);
  await until(() => shownName() === "遗迹");
  // This one has no window, and has given its reward already.
  expect([VQFunctionOpenMgr.ins.isOpen(PassiveLingBaoPos), DC.getItemCostNum("GOLD")]).toEqual([
    true,
    10,
  ]);
  tapText("收下");
  expect(shownName(), "a tap in the first moment").toBe("遗迹");

  await play(800);
  tapText("收下");
  await play();
  expect(DC.getItemCostNum("GOLD")).toBe(20);
  while (VQFunctionOpenMgr.ins.startExecute) {
    FGUIManager.ins.closePanel(uiName);
    await play();
  }
  const gold = DC.getItemCostNum("GOLD");

  reloadPage(running.server);
  await logIn();
  GSMIns.send(eCmdType.openReward, [RelicsExplore, FunctionOpenType.EliteArena, 77], []);
  await play();
  expect([VQFunctionOpenMgr.ins.isOpen(RelicsExplore), shownName()]).toEqual([true, undefined]);
  expect([DC.getItemCostNum("GOLD"), running.player.data.currency.GOLD]).toEqual([gold, gold]);
});

test("who leaves while the window shows gets the reward at his next login", async () => {
  const running = await startGame();
  await riseToTitle11(running);
  await until("新功能开启");
  expect(running.player.data.openReward[RelicsExplore]).toBeUndefined();
  reloadPage(running.server);
  await logIn();
  expect(DC.selfVo.openReward[RelicsExplore]).toBe(1);
});

test("a window that cannot be made does not hold up the openings", async () => {
  const running = await startGame();
  const spy = vi.spyOn(UI_VQFunctionOpenView, "create").mockImplementation(() => {
    throw new Error("broken package");
  });
  onTestFinished(() => spy.mockRestore());
  await riseToTitle11(running);
  await play(500);
  expect(running.errors.splice(0).join()).toContain("broken package");
  expect([VQFunctionOpenMgr.ins.startExecute, DC.selfVo.openReward[RelicsExplore]]).toEqual([
    false,
    1,
  ]);
});

test("a window without a reward only informs, and its icon flies to the entrance", async () => {
  await startGame();
  VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Mail);
  await until("新功能开启");
  await play(800);
  expect(textsOnScreen()).not.toContain("开启奖励");
  tapText("知道了");
  await play();
  expect(findNodes((node) => node.name === "flyIcon")).toHaveLength(1);
});
