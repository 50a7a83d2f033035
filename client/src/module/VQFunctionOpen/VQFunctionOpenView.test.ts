import { expect, onTestFinished, test, vi } from "vitest";
import { findNodes, tapText, textsOnScreen } from "../../../../engine";
import { sync } from "../../../../server/player";
import { play, reloadPage, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { logIn, type RunningGame, startGame } from "../../../../testing/startGame";
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType, PopupType } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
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

test("over a cut line the queue plays on; afterwards nothing shows twice and no reward is lost", async () => {
  const running = await startGame();
  const { network, player } = running;
  const events = heard(EventName.FUNCTION_OPEN, EventName.POPUP_ALL_COMPLETE);
  await riseToTitle11(running);
  await until(() => shownName() === "遗迹");
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, 8101]);
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, { itemArr: [{ id: 201, num: 1 }] }]);
  network.isUp = false;
  network.cut();
  const isBusy = () => VQFunctionOpenMgr.ins.startExecute;
  // The notice of the lost line takes all taps; windows close as they do in auto-exploration.
  const seen: string[] = [];
  while (isBusy() && seen.length < 9) {
    await play();
    seen.push(FGUIManager.ins.topPageName);
    FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
    await play();
  }
  expect(seen.slice(0, 4)).toEqual([uiName, "VQGetRewardView", "VQDialogView", uiName]);
  await play();
  expect([isBusy(), player.data.openReward[RelicsExplore]]).toEqual([false, undefined]);
  expect(events.at(-1)).toEqual([EventName.POPUP_ALL_COMPLETE]);

  events.length = 0;
  network.isUp = true;
  await until(() => DC.selfVo.openReward[RelicsExplore]);
  await play(500);
  expect([events, shownName()]).toEqual([[], undefined]);
  expect(DC.getItemCostNum("GOLD")).toBe(player.data.currency.GOLD);
  reloadPage(running.server);
  await logIn();
  expect([VQFunctionOpenMgr.ins.isOpen(RelicsExplore), isBusy()]).toEqual([true, false]);
});
