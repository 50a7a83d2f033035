/** Before each further try, in ms: a blink of the line passes meanwhile. */
const PAUSES = [500, 1000, 2000, 4000];

/** The line on which the page's files come. */
export const line = {
  /** How many files, or parts of them, have come: whoever waits for one asks whether anything still arrives. */
  arrivals: 0,

  /** Tests let the game's own time pass here. */
  pause: (ms: number) => new Promise<void>((done) => setTimeout(done, ms)),
};

/** The pause before the next try, when so many have failed. Nothing when it is time to give up. */
export const pauseAfter = (failures: number): Promise<void> | undefined =>
  failures <= PAUSES.length ? line.pause(PAUSES[failures - 1]) : undefined;

/** Fetches a script that may be lost on the way: it is asked for again by itself. */
export async function insist<T>(fetch: () => Promise<T>): Promise<T> {
  for (let failures = 1; ; failures++) {
    try {
      return await fetch();
    } catch (failure) {
      const pause = pauseAfter(failures);
      if (!pause) throw failure;
      await pause;
    }
  }
}
