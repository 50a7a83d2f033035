import type { FightResult } from "../../../message/commands";
import {
  beginFight,
  checkCanFight,
  endFight,
  getCombatLayers,
  reserveFight,
} from "../combat/fightFlow";
import { VQServerCombatMgr } from "../combat/server-combat";
import { type ServerWorldOptions, WorldFlags } from "../combat/world/BattleWorld";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";

/** The mates are waiting: whoever has seen enough goes on. */
const SKIP_ROUND = 2;

/**
 * Shows a fight that the server has computed. `onEnd` runs once, with the screen free again, and also
 * where the fight cannot be shown.
 */
export function showWave(
  result: FightResult,
  options: ServerWorldOptions,
  onEnd: () => void,
): void {
  VQServerCombatMgr.ins.checkSkipMainBossBattle();
  if (!checkCanFight()) return onEnd();
  const finishCallback = () => {
    endFight();
    // What was said in the fight would stand below its result.
    VQFloatPromptCtrl.ins.forgetTexts();
    onEnd();
  };
  const flags = WorldFlags.CantCast | WorldFlags.HighLightAutoCast;
  reserveFight(({ createServerWorld }) => {
    const all = { ...options, finishCallback, flags, skipRound: SKIP_ROUND };
    beginFight(createServerWorld(getCombatLayers(), result, undefined, all));
  }, onEnd);
}
