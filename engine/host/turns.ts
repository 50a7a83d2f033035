/** Costly work in slices, between which frames and fingers have their turn. Also in a worker. */

const SLICE_MS = 12;
/** Pictures may go on coming for ever. */
const MOST_HURRY_MS = 1500;
const MOST_REST_MS = 100; // a picture that stands still for longer is seen to
const QUICK_FRAME_MS = 16;

/** What is half made goes first; what nobody waits for goes last. */
export type Rank = "first" | "next" | "last";

const queues: Record<Rank, (() => void)[]> = { first: [], next: [], last: [] };
let isDue = false;
let hurries = 0;
let hurriedUntil = 0;
let stepsBeforeFrame = 0;

/** Until `work` has ended somebody waits for a screen, and frames leave more time to the turns. */
export function hurry(work: Promise<unknown>): void {
  hurries++;
  hurriedUntil = performance.now() + MOST_HURRY_MS;
  void work.finally(() => hurries--);
}

/** Whether a turn is waiting that somebody else waits for. */
export const hasTurns = (): boolean => queues.first.length + queues.next.length > 0;

/**
 * How long the display rests after a frame that took `frameMs`, for the screen that somebody waits for:
 * what arrives for it stands behind each frame. Quick frames hold nothing up.
 */
export function restAfter(frameMs: number): number {
  if (hurries === 0 || performance.now() >= hurriedUntil) return 0;
  if (hasTurns()) return MOST_REST_MS;
  return Math.min(2 * Math.max(frameMs - QUICK_FRAME_MS, 0), MOST_REST_MS);
}

/** Runs a step when its turn comes: by its rank, and within that in the order of asking. */
export function inTurn<T>(rank: Rank, step: () => T | Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    queues[rank].push(() => {
      try {
        resolve(step());
      } catch (error) {
        reject(error);
      }
    });
    if (!isDue) askForSlice();
  });
}

/** Ends the task here, so that frames and fingers have their turn. Without a page there are none. */
export const breathe = async (): Promise<void> => {
  if (globalThis.document) await inTurn("first", () => {});
};

/** For the layout of a new screen: in one task with the frame that draws it, it would be too long. */
export function beforeNextFrame(step: () => void): Promise<void> {
  stepsBeforeFrame++;
  return inTurn("first", step).finally(() => stepsBeforeFrame--);
}

export const isFrameHeld = (): boolean => stepsBeforeFrame > 0;

/** Runs a generator to its end, a step in each turn. Others of its rank come between them. */
export function inTurns(rank: Rank, steps: Iterator<unknown>): Promise<void> {
  return new Promise((resolve, reject) => {
    const goOn = () => (steps.next().done ? resolve() : queue());
    const queue = () => void inTurn(rank, goOn).catch(reject);
    queue();
  });
}

/** By a message, which comes at once: a timer is held back, and a frame may be long in coming. */
function askForSlice(): void {
  isDue = true;
  const { port1, port2 } = new MessageChannel();
  port1.addEventListener("message", () => {
    port1.close();
    runSlice();
  });
  port1.start();
  port2.postMessage(null);
}

function runSlice(): void {
  const end = performance.now() + SLICE_MS;
  do {
    const step = queues.first.shift() ?? queues.next.shift() ?? queues.last.shift();
    if (!step) {
      isDue = false;
      return;
    }
    step();
  } while (performance.now() < end);
  askForSlice();
}
