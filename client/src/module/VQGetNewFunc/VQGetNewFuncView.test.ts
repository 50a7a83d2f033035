/*
 * Checks how the view runs a skeleton through its list of actions, and how it behaves when auto
 * exploration brings it up while the player has a window of his own open.
 */
import { expect, test, vi } from "vitest";
import { findNodes, Skeleton } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { PopupType } from "../../../message/enums";
import { installArt } from "../../art";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQItemShowTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";

test("a skeleton goes through its actions once, an unknown one as its first animation", async () => {
  await startGame();
  installArt();
  // The middle action has no animation of its name, so the view falls back on animation 0 for it.
  const itemSpineActionOrder = ["run", "unheard", "die"];
  // A timeOverClose of 0 keeps the countdown from closing the view during the test.
  const row = { ...VQItemShowTbl.getCfg(1), timeOverClose: 0, itemSpineActionOrder };
  useRows(VQItemShowTbl, [{ ...row, itemShowSpine: "dog/normal" }]);
  const info = UINameConst.VQGetNewFuncView;
  FGUIManager.ins.createOrOpenPanel2(info, { args: 1 });
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(info.uiName));
  const dog = (await until(
    () => findNodes((node) => node instanceof Skeleton && node.parent === ui.m_icon)[0],
  )) as Skeleton;

  const played = new Set<string | undefined>();
  // add returns the set, which is truthy, so each poll records the current name and then tests
  // whether the skeleton stands still.
  await until(() => played.add(dog.currentAnimation) && !dog.isPlaying);
  await play();
  expect([...played]).toEqual(["run_a", dog.templet!.animationNames[0], "die_a"]);
  expect(dog.isPlaying).toBe(false);
});

test("what auto exploration finds is shown below the player's window, unheard", async () => {
  await startOnMainScreen();
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  // Set after the mail window is open, so that sounds of its opening are not counted.
  const played = vi.spyOn(SoundUtils.ins, "playSoundById");
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetFunc, 1]);
  const { ui } = await opened(UINameConst.VQGetNewFuncView);
  expect(FGUIManager.ins.isBelowHisOwn(ui)).toBe(true);
  expect(played).not.toHaveBeenCalled();
});
