/*
 * Plays the whole way of one idol through the real windows: asleep, offering made, gift taken,
 * light flown, chest opened. The steps build on each other, and the pauses between them give
 * animations and windows time to finish before the next tap.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../../engine";
import { play, until } from "../../../../../testing/bench";
import { expectSameStock } from "../../../../../testing/commands";
import { notices } from "../../../../../testing/heard";
import { startGame } from "../../../../../testing/startGame";
import { opened, tapThrough } from "../../../../../testing/walking";
import { DC } from "../../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { JumpView } from "../../jump/JumpView";

const IDOLS = 1330;

test("a sleeping idol leads to its offering; woken it gives its gift, and the chest opens for the land's share", async () => {
  const { player } = await startGame({ stock: { 751: 8 } });
  JumpView.openNamed(UINameConst.VQGodIdolMainView.uiName, 1);
  const asleep = await opened(UINameConst.VQGodIdolMainView);
  await play(1500);
  tap(asleep.ui.m_idols.cellAt(0)!);
  const tip = await opened(UINameConst.VQBigWorldSacrificeTip);
  tap(tip.ui.m_comp_btn.m_btn_gogogo);
  await tapThrough("拜一拜");
  await play(3000);
  FGUIManager.ins.closeAllPanel();
  await play(600);

  JumpView.jump(IDOLS);
  const { ui } = await opened(UINameConst.VQGodIdolMainView);
  await play(1500);
  const told = notices();
  const idol = () => ui.m_idols.cellAt(0)!;
  // Page 1 of both: the idol has a gift waiting, and the chest can be claimed.
  expect([idol().m_state.selectedIndex, ui.m_rewardBox.m_c1.selectedIndex]).toEqual([1, 1]);
  tap(ui.m_btn_new);
  expect(idol().m_hop.playing).toBe(true);
  const coins = DC.selfVo.currency.GOLD;
  tap(idol());
  await until(() => idol().m_state.selectedIndex === 2);
  await play(1500);
  // The light starts only when the reward view closes, so the wait below depends on this call.
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await until(() => ui.m_gain.playing); // its light has come to the bar, and the gift hid none of it
  await play(600);
  tap(ui.m_rewardBox);
  // The chest goes back to NotYet, not to Claimed, because a further share is still to be reached.
  await until(() => ui.m_rewardBox.m_c1.selectedIndex === 0);
  // Measured from before the idol was tapped, so the gains from idol and chest count together.
  expect(DC.selfVo.currency.GOLD).toBeGreaterThan(coins + 20);
  await play(1500);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);
  tap(ui.m_rewardBox);
  expect(told).toContain("未达到领取条件");
  expectSameStock(player);
});
