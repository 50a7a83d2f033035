/**
 * One mode at a time. What others bring about, or what he has asked for long ago, opens over no fight and no run:
 * it would end that, or lie under it.
 */
import { timer } from "../../../../engine/core";
import { game } from "../../game";
import { GSMIns } from "../../manager/DataCenter";
import { FGUIManager } from "../../manager/FGUI";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";
import { GMgr, isInFight, makeWay } from "./fightFlow";

const LOOK_MS = 300;

/** Each mode has a window of its own for what a fight has ended with. */
const isResult = (uiName: string): boolean => uiName.includes("Settlement");

/** One that is about to open, or that he sees. */
function hasResult(): boolean {
  const { ins } = FGUIManager;
  const isSeen = (uiName: string) => {
    const view = ins.getActivePanel(uiName);
    return !view || !ins.isBelowHisOwn(view.ui);
  };
  return [...ins.openingUIArr, ...ins.pageNameOrderList].some(
    (uiName) => isResult(uiName) && isSeen(uiName),
  );
}

/**
 * A fight, the labyrinth or a full team has him: from the moment at which it is certain until he has left its
 * result. What the exploration fights below his windows does not.
 */
export const isEngaged = (): boolean =>
  isInFight() ||
  GMgr.claim?.isActiveOpen === true ||
  game.VQFightMgr?.ins.isDueling === true ||
  game.VQTeamCtrl?.data.isSettingOut === true ||
  hasResult();

class Calls {
  readonly waiting = new Set<() => void>();
}

/** Something waits until he is free: no fight follows the last one by itself. */
export const isCalled = (): boolean => single(Calls).waiting.size > 0;

interface Call {
  /** What he is told if he has to finish something first. */
  told?: string;
  /** The server forgets with the connection what it is about. */
  endsWithLine?: boolean;
}

/**
 * Runs it at once, or when he is free again; what the exploration fights below his windows makes way. Asked for
 * twice, it runs once.
 */
export function onceFree(then: () => void, { told, endsWithLine = false }: Call): void {
  const { waiting } = single(Calls);
  const stop = () => {
    waiting.delete(then);
    timer.clearAll(then);
    GSMIns.offAllCaller(then);
  };
  const look = () => {
    // Only the exploration's fights that he doesn't see make way.
    if (isEngaged()) return;
    makeWay();
    stop();
    then();
  };
  stop();
  waiting.add(then);
  timer.loop(LOOK_MS, then, look);
  if (endsWithLine) GSMIns.on("close", then, stop);
  look();
  if (told && waiting.has(then)) FloatEffect.upItems(told);
}
