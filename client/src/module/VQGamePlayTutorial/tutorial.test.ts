import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";

test("a tutorial is paged to and fro, and its last page closes it", async () => {
  await startOnMainScreen();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, 18]);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGamePlayTutorialView.uiName),
  );
  await play(400);
  const { m_btn_left, m_btn_right, m_btn_next, m_name } = view.ui;
  const names = [m_btn_right, m_btn_left, m_btn_next, m_btn_next].map(
    (button) => (tap(button), m_name.title),
  );
  expect(names).toEqual(["一格一格走", "选一层", "一格一格走", "见好就收"]);
  expect(textsOnScreen()).toContain("3 / 3");
  tapText("知道了");
  expect(view.destroyed).toBe(true);
});
