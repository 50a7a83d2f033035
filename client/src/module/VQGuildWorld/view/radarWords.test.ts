/*
 * Pins the radar's label with the clock and the stored charges fixed, once for the count and twice
 * for the countdown.
 */
import { expect, test, vi } from "vitest";
import { freshStart } from "../../../../../testing/bench";
import { dayStart, timeOfDay } from "../../../utils/calendar";
import { ServerTime } from "../../../utils/ServerTime";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { radarWords } from "./radarWords";

test.each([
  { charges: 3, hour: 13, words: "3/10次" },
  { charges: 0, hour: 13, words: "01:30:00后" },
  { charges: 0, hour: 17, words: "01:00:00后" }, // at six all are there again
])("with $charges charges at $hour the radar says $words", ({ charges, hour, words }) => {
  freshStart();
  const now = dayStart(1_700_000_000) + timeOfDay(hour);
  vi.spyOn(ServerTime, "serverTime", "get").mockReturnValue(now);
  // Half an hour of the recharge has run: 1:30 remains at 13h, while at 17h the refill at six is
  // nearer.
  Object.assign(SLGEventMgr.ins, { _radarNum: charges, _radarNumLastTime: now - 1800 });
  expect(radarWords()).toBe(words);
});
