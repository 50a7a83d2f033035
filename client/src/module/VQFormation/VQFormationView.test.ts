import { expect, test } from "vitest";
import { tap, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import type { StartOptions } from "../../../../testing/startGame";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { FGUIManager, UINameConst } from "../../manager/FGUI";

async function openFormation(options?: StartOptions) {
  const running = await startOnMainScreen(options);
  tap(running.main.ui.m_function.m_btn_power);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQFormationView.uiName),
  );
  await play(400);
  return { ...running, view };
}

test("a new formation with pets in the first and third slot shows places 1, 2 and 4", async () => {
  const { player, view } = await openFormation();
  const { deputyData } = player.data;
  for (const slot of [1, 3]) deputyData.deputyPosArr[slot].deputy = new DeputyGS2C();
  player.send(deputyData);
  await play();
  const { m_pos1, m_pos2, m_pos3, m_pos4, m_pos5 } = view.ui.m_formationPos;
  const shown = [m_pos1, m_pos2, m_pos3, m_pos4, m_pos5].map(({ visible }) => visible);
  expect(shown).toEqual([true, true, false, true, false]);
});

test("a closed feature says why and shows no lamp; an open one opens", async () => {
  const { view } = await openFormation({ player: "created" });
  const told = notices();
  tapText("灵兽");
  await play(400);
  expect([told.length, FGUIManager.ins.topPageName]).toEqual([1, "VQFormationView"]);
  expect(view.ui.m_formationPos.m_hl.visible).toBe(false);
  tapText("法宝");
  await until(() => FGUIManager.ins.topPageName === "VQMagicWeaponMainView");
});
