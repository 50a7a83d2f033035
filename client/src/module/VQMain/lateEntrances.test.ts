/*
 * Taps the entrances of the main screen and its menu one after another while the late managers are
 * held back, and notes those that give no sign. A sign is the loading text on the screen or a
 * notice. Each tap gets a promise that is fulfilled only after the look, and then the opened
 * panels are closed for the next round.
 */
import { expect, test, vi } from "vitest";
import {
  canTap,
  type DisplayNode,
  findNodes,
  NodeEvent,
  pathOf,
  tap,
  textsOnScreen,
} from "../../../../engine";
import { play } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { PLAYERS } from "../../../../testing/tapper";
import { Latecomers } from "../../Latecomers";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { PopupCtrl } from "../popup/PopupCtrl";

/** Longer than a load goes on without a sign. */
const SIGN_MS = 800;
const FRAME_MS = 100;

test("before the late managers are there, each entrance shows that its window is coming", async () => {
  const come = vi.spyOn(Latecomers.prototype, "come").mockResolvedValue();
  const { main } = await startOnMainScreen(PLAYERS.member);
  const goHome = async () => {
    const { VQMainView, VQMainBottomView } = UINameConst;
    FGUIManager.ins.closeAllPanel([VQMainView.uiName, VQMainBottomView.uiName]);
    await play(SIGN_MS, FRAME_MS);
  };
  PopupCtrl.ins.setCanPop(false, "test");
  await goHome();
  const { m_function, m_menuComp, m_btn_menu } = main.ui;
  // Left out of the search, though they listen for taps.
  const beside: DisplayNode[] = [m_function.m_task, m_menuComp.m_content.m_closeBtn];
  const told = notices();
  // Paths, not nodes, so that an entrance that was built anew is not tapped twice.
  const tapped = new Set<string>();
  const dead: string[] = [];
  for (const place of [m_function, m_menuComp.m_content]) {
    for (;;) {
      if (place !== m_function) tap(m_btn_menu);
      await play(SIGN_MS, FRAME_MS);
      const isNext = (node: DisplayNode) =>
        node.listensFor(NodeEvent.CLICK) &&
        !beside.includes(node) &&
        !tapped.has(pathOf(node)) &&
        canTap(node);
      const [entrance] = findNodes(isNext, place);
      if (!entrance) break;
      tapped.add(pathOf(entrance));
      // Emptied before each tap, or an earlier notice would pass for this one's sign.
      told.length = 0;
      let arrive = () => {};
      // Has to be set before the tap, which may ask for the managers at once.
      come.mockReturnValue(new Promise((done) => (arrive = done)));
      tap(entrance);
      await play(SIGN_MS, FRAME_MS);
      if (!textsOnScreen().includes("加载中……") && told.length === 0) dead.push(pathOf(entrance));
      arrive();
      await play(SIGN_MS, FRAME_MS);
      await goHome();
    }
  }
  expect(dead).toEqual([]);
  // A search that finds nothing would leave `dead` empty as well.
  expect(tapped.size).toBeGreaterThan(20);
});
