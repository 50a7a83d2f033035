/** Fights on the real battle screen. */
import { expect } from "vitest";
import { CustomIndexEm } from "../client/message/enums";
import { SAMPLE_LINGBAO } from "../client/src/debug/fightTrials";
import { game } from "../client/src/game";
import { DC } from "../client/src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { LayerManager } from "../client/src/manager/LayerManager";
import { checkCanFight } from "../client/src/module/combat/combat-mgr";
import type { CombatView } from "../client/src/module/VQBattle/CombatView";
import { VQFightMgr } from "../client/src/module/VQFight/VQFightMgr";
import { canTap, tapText } from "../engine";
import { play, until } from "./bench";
import { mainScreen, startOnMainScreen } from "./mainScreen";
import type { StartOptions } from "./startGame";

/** A fight of thirty rounds at the first speed is over by then. */
const LONGEST_FIGHT_MS = 400_000;

/** The sample player with three big skills, who has seen the guides to them. */
export async function startFighter(options?: StartOptions) {
  const running = await startOnMainScreen({ lingbao: SAMPLE_LINGBAO, ...options });
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
  DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 0);
  return running;
}

export function openBattleScreen(): CombatView | undefined {
  return FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName);
}

/** The battle screen, once so many turns have begun on it. */
export async function battleScreen(turns = 1): Promise<CombatView> {
  const view = await until(openBattleScreen);
  await fightUntil(() => view._world.player.globalTurnIndex >= turns);
  return view;
}

/** As `until`, with the patience for a whole fight. */
export async function fightUntil(test: () => unknown): Promise<void> {
  for (let waited = 0; waited < LONGEST_FIGHT_MS && !test(); waited += 100) await play(100);
  await until(test);
}

export function openSettlement() {
  const { VQFightSettlementView: plain, VQFightSettlementFailView: advice } = UINameConst;
  return (
    FGUIManager.ins.getActivePanel(plain.uiName) ?? FGUIManager.ins.getActivePanel(advice.uiName)
  );
}

/** Taps the skip button as soon as it lets the player, unless the fight is over by then. */
export async function skipFight(): Promise<void> {
  const view = await battleScreen();
  await fightUntil(() => view.destroyed || openSettlement() || !view.ui.m_btn_skip.grayed);
  if (!view.destroyed && !openSettlement()) tapText("跳过");
  await play();
}

/** Nothing of a fight is left: no screen, no hold, no pause. */
export async function expectBackOnMainScreen(): Promise<void> {
  await until(() => !openBattleScreen() && checkCanFight());
  await play(600);
  const { main, bar } = await mainScreen();
  expect({
    isFighting: VQFightMgr.isFighting,
    isPaused: game.FakeWorldMgr?.ins.isPaused,
    isSpecial: FGUIManager.isSpecial2(),
    showsWorld: LayerManager.fightLayer.visible,
    showsBar: bar.ui.visible,
    takesTaps: canTap(main.ui.m_midBtns.m_tanbao),
  }).toEqual({
    isFighting: false,
    isPaused: false,
    isSpecial: false,
    showsWorld: true,
    showsBar: true,
    takesTaps: true,
  });
}
