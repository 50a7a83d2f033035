/*
 * Taps the same button twice in each window, first while the server refuses everything and then
 * while it answers as usual. The refusal must bring its one notice and nothing else, the second
 * tap the notices listed in DEEDS, where an empty list means silence.
 */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { findNodes, pathOf, tap } from "../engine";
import { LONG_FRAME_MS, play, until } from "./bench";
import { notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import { VETERAN } from "./tapper";

const DEEDS: [ViewName, button: RegExp, done: unknown[]][] = [
  ["VQLingBaoRecView", /btn_use$/, ["先睡为敬，摆好了"]],
  ["VQMagicWeaponTujianView", /btn_lvUp$/, []],
  ["VQEquipMainView", /btn_refine$/, [expect.stringMatching(/^用去/)]],
];

test("a deed that the server refuses is told as refused, and not as done", async () => {
  const { network } = await startOnMainScreen(VETERAN);
  const told = notices();
  for (const [name, button, done] of DEEDS) {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(window);
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    const wordsAfterTap = async () => {
      // Emptied in place, since new notices arrive in this same array; the Set below then lets a
      // repeated notice count once.
      told.length = 0;
      tap(findNodes((node) => button.test(pathOf(node)), ui)[0]);
      await play(600, LONG_FRAME_MS);
      return [...new Set(told)];
    };
    network.refuses = () => true;
    expect(await wordsAfterTap(), name).toEqual(["条件未达成"]);
    network.refuses = undefined;
    expect(await wordsAfterTap(), name).toEqual(done);
    FGUIManager.ins.closePanel(window.uiName);
  }
});
