import { clock, FRAME_MS } from "../core";
import { isFrameHeld, restAfter } from "./turns";

const HIDDEN_FRAME_MS = 1000; // browsers wake a hidden page no more often
const MAX_DRIFT_MS = 2000; // by more than this the date has been set, or the device has slept
/** No task takes so long. What he was at goes on where he has left it, instead of ending in one frame. */
const STANDSTILL_MS = 5000;

let stop: (() => void) | undefined;

/** Sets the clock to the device's date and drives it from the display. Gives the way to stop. */
export function startFrames(onLeap = () => {}): () => void {
  if (stop) return stop;
  clock.now = Date.now();
  // Not against the frames' own times: one that had to wait for a long task bears an old time.
  const lead = () => Date.now() - performance.now();
  let usualLead = lead();
  let last = { end: 0, ms: 0 };
  let lastTime = Infinity;

  const runFrame = (time: number) => {
    const stood = time - lastTime;
    lastTime = time;
    if (stood > STANDSTILL_MS && !document.hidden) {
      clock.skip(stood - FRAME_MS);
      onLeap();
    }
    const drift = lead() - usualLead;
    if (Math.abs(drift) > MAX_DRIFT_MS) usualLead += drift;
    if (drift > MAX_DRIFT_MS) {
      clock.leap(drift);
      onLeap();
    }
    clock.follow(time);
  };
  let request = requestAnimationFrame(function onDisplayFrame(time) {
    request = requestAnimationFrame(onDisplayFrame);
    const start = performance.now();
    if (isFrameHeld() || start < last.end + restAfter(last.ms)) return;
    runFrame(time);
    const end = performance.now();
    last = { end, ms: end - start };
  });
  // A hidden page gets no display frames, and the heartbeat must go on.
  const interval = setInterval(() => {
    if (document.hidden) runFrame(performance.now());
  }, HIDDEN_FRAME_MS);

  stop = () => {
    cancelAnimationFrame(request);
    clearInterval(interval);
    stop = undefined;
  };
  return stop;
}
