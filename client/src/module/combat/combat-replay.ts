/** Fights that the server has kept, watched again. */
import type { FightResult } from "../../../message/commands";
import { abortFight, beginFight, getCombatLayers, GMgr, makeWay, reserveFight } from "./fightFlow";
import { WorldFlags } from "./world/BattleWorld";
import type { WorldFightSign } from "./WorldFightSign";

const FLAGS =
  WorldFlags.CantCast |
  WorldFlags.HighLightAutoCast |
  WorldFlags.CanExit |
  WorldFlags.ExitWithoutConfirm;

export interface ReplayHandle {
  /** Its hold on the screen; none for a replay that could not begin. */
  claim?: object;
  hasEnded: boolean;
}

/**
 * `onEnd` runs once: at the last turn, at a skip or an exit, or when the replay cannot be shown. The
 * battle screen stays until `endReplay`.
 */
export function beginReplay(
  fightResult: FightResult,
  fightSign: WorldFightSign,
  bgURL: string,
  onEnd: () => void,
): ReplayHandle {
  const handle: ReplayHandle = { hasEnded: false };
  const finishCallback = () => {
    if (handle.hasEnded) return;
    handle.hasEnded = true;
    onEnd();
  };
  // `onEnd` may use the handle, which the caller does not have yet.
  const giveUp = () => queueMicrotask(finishCallback);
  if (!makeWay()) {
    giveUp();
    return handle;
  }
  const { roundMax } = fightResult;
  const options = { finishCallback, fightSign, bgURL, flags: FLAGS, skipRound: 0, roundMax };
  reserveFight(({ createServerWorld }) => {
    beginFight(createServerWorld(getCombatLayers(), fightResult, undefined, options));
  }, giveUp);
  handle.claim = GMgr.claim;
  return handle;
}

/** Does nothing to a later fight. */
export function endReplay(handle: ReplayHandle): void {
  handle.hasEnded = true;
  if (handle.claim && handle.claim === GMgr.claim) abortFight();
}
