import { clock, releaseOwner, stage, timer } from "../../../../engine";

/** Longer than this, the tap on the tab would seem lost. */
const MOST_MS = 200;

/** The canvas keeps the page that the player turns until the next one is drawn: else he would see bare text. */
export function keepPageUntil(isDrawn: () => boolean): void {
  if (!stage.canvas) return;
  const hold = {};
  const end = () => {
    stage.stillFor.delete(hold);
    releaseOwner(hold);
  };
  stage.stillFor.add(hold);
  clock.on("end", hold, () => isDrawn() && end());
  timer.once(MOST_MS, hold, end);
}
