/**
 * One mode at a time. What others bring about, or what he has asked for long ago, opens over no fight and no run:
 * it would end that, or lie under it.
 */
import { timer } from "../../../../engine/core";
import { isBusy } from "../../manager/busy";
import { GSMIns } from "../../manager/DataCenter";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";
import { makeWay } from "./fightFlow";

const LOOK_MS = 300;

/**
 * A fight, a run, a full team or a story has him: from the moment at which it is certain until he has left its
 * result. What the exploration does below his windows does not.
 */
export const isEngaged = (): boolean => isBusy("story", "fight", "run", "hall");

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
