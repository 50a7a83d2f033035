/*
 * Checks that art waiting through an offline spell arrives without being asked for again, and that
 * callers waiting together share the same fetches.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { lazy } from "./lazy";

test("art that fails in a blink of the line comes by itself once the line is back", async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  let isOffline = true;
  const fetch = vi.fn(async () => (isOffline ? Promise.reject(new Error("offline")) : { hero: 1 }));
  const art = lazy(fetch);
  const shown = Promise.all([art(({ hero }) => hero), art(({ hero }) => hero + 1)]);
  await vi.advanceTimersByTimeAsync(3000);
  isOffline = false;
  await vi.runAllTimersAsync();
  expect([await shown, art(({ hero }) => hero)]).toEqual([[1, 2], 1]);
  // Three tries that fail and one that succeeds; neither the second waiting caller nor the later
  // one adds a fetch.
  expect(fetch).toHaveBeenCalledTimes(4);
});
