import { clock, releaseOwner, stage, timer } from "../../../../engine";

/** Longer than this, the tap on the tab would seem lost. */
const MOST_MS = 200;

/**
 * The canvas keeps what the player leaves until the next is drawn: else he would see bare text, or what lies
 * below both.
 */
export function keepPageUntil(isDrawn: () => boolean, mostMs = MOST_MS, onEnd?: () => void): void {
  if (!stage.canvas) return;
  const hold = {};
  const end = () => {
    stage.stillFor.delete(hold);
    releaseOwner(hold);
    onEnd?.();
  };
  stage.stillFor.add(hold);
  clock.on("end", hold, () => isDrawn() && end());
  timer.once(mostMs, hold, end);
}
