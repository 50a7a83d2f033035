/*
 * Walks through a tutorial of three pages as a player would, from the help button of another
 * screen to the closing tap.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";

test("a tutorial is paged to and fro, and its last page closes it", async () => {
  await startOnMainScreen();
  JumpView.openNamed(UINameConst.VQPetTowerView.uiName);
  tap((await opened(UINameConst.VQPetTowerView)).ui.m_btn_help);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGamePlayTutorialView.uiName),
  );
  await play(400);
  const { m_btn_left, m_btn_right, m_btn_next, m_name } = view.ui;
  // Each entry is the title right after its tap: right to page 2, left to page 1, next to page 2,
  // and the immediate second next stays there.
  const names = [m_btn_right, m_btn_left, m_btn_next, m_btn_next].map(
    (button) => (tap(button), m_name.title),
  );
  // The second half of a double tap turns no page.
  expect(names).toEqual(["伤带着走", "只有灵兽能进", "伤带着走", "伤带着走"]);
  // Without this pause the next tap would still be swallowed like the one before.
  await play(400);
  tap(m_btn_next);
  await play(400);
  expect(textsOnScreen()).toContain("3 / 3");
  tapText("知道了");
  expect(view.destroyed).toBe(true);
});
