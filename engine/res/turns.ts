import { clamp } from "../core";

const LEAST_BUDGET_MS = 10; // leaves the rest of a frame to the game
const MOST_BUDGET_MS = 50; // still answers a finger in time

const steps: (() => void)[] = [];
let spentMs = 0;
let budgetMs = LEAST_BUDGET_MS;
let isWorking = false;
let nextFrame: Promise<void> | undefined;

/** Runs a costly step when a frame has time for it, so that many at once do not stall the screen. */
export function inTurn<T>(place: "first" | "last", step: () => T | Promise<T>): Promise<T> {
  return new Promise((resolve) => {
    const run = () => resolve((async () => step())());
    if (place === "first") steps.unshift(run);
    else steps.push(run);
    if (!isWorking) void work();
  });
}

async function work(): Promise<void> {
  isWorking = true;
  while (steps.length > 0) {
    nextFrame ??= renewAfterFrame();
    const start = performance.now();
    steps.shift()!();
    // The browser reads a picture's text right after the step that gave it: that counts too.
    await undefined;
    spentMs += performance.now() - start;
    if (spentMs >= budgetMs) await nextFrame;
  }
  isWorking = false;
}

async function renewAfterFrame(): Promise<void> {
  const start = performance.now();
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  // Where frames are slow anyway, the steps get as much time as the rest, or they would never end.
  const restMs = performance.now() - start - spentMs;
  budgetMs = clamp(restMs, LEAST_BUDGET_MS, MOST_BUDGET_MS);
  spentMs = 0;
  nextFrame = undefined;
}
