import { line, timer } from "../../../../engine";

/** Whoever has waited so long while no file at all has come gets the game back. */
const LONGEST_SILENCE_SECONDS = 15;

/**
 * Ends the wait for a load when nothing arrives any more. The seconds are counted, since a page that has
 * been away finds the files still to be heard. `timer.clearAll(load)` ends the watch.
 */
export function giveUpInSilence(load: object, giveUp: () => void): void {
  let [seconds, { arrivals }] = [0, line];
  timer.loop(1000, load, () => {
    if (arrivals !== line.arrivals) [seconds, { arrivals }] = [0, line];
    else if (++seconds >= LONGEST_SILENCE_SECONDS) giveUp();
  });
}
