/*
 * Checks which numbered frames an `Outbox` hands to a returning client, and when `hasRetold` may
 * say that nothing is missing. Each case fills an outbox, lets time pass, then takes what is
 * unheard.
 */
import { expect, test } from "vitest";
import { SECONDS_PER_DAY } from "../client/src/utils/calendar";
import { Outbox } from "./Outbox";

const frame = (mark: number, bytes = 1) => new Uint8Array(bytes).fill(mark);

/** Of a state with the numbers 1 and 2, and of four messages behind it. */
function filled(bytes?: number): Outbox {
  const outbox = new Outbox();
  for (const mark of [1, 2]) outbox.add(frame(mark), 0);
  // Until here frames are counted but not kept, so `heard: 1` gets 3 to 6 and never 2.
  outbox.keeps = true;
  for (const mark of [3, 4, 5, 6]) outbox.add(frame(mark, bytes), 0);
  return outbox;
}

// At 100,000 bytes a frame, the fifth and the sixth each bring the sum to 300,000, over the
// 262,144 allowed: 3 and 4 go, and `forgotten` is 4. So `heard: 4` counts as told, `heard: 1` does
// not.
test.each([
  { whoHas: "heard all", heard: 6, gets: [] },
  { whoHas: "lost two", heard: 4, gets: [5, 6] },
  { whoHas: "lost the state too", heard: 1, gets: [3, 4, 5, 6] },
  { whoHas: "lost all that is kept", heard: 4, bytes: 100_000, gets: [5, 6] },
  { whoHas: "lost more than is kept", heard: 1, bytes: 100_000, gets: [5, 6], isTold: false },
  { whoHas: "come back the next day", heard: 4, away: SECONDS_PER_DAY, gets: [], isTold: false },
  { whoHas: "heard all the day before", heard: 6, away: SECONDS_PER_DAY, gets: [] },
  { whoHas: "a new page", heard: Infinity, gets: [], isTold: false },
  { whoHas: "heard another run of this server", heard: 400, gets: [], isTold: false },
])("whoever has $whoHas gets $gets", ({ heard, bytes, away = 0, gets, isTold = true }) => {
  const outbox = filled(bytes);
  outbox.forgetOld(away);
  expect(outbox.takeUnheard(heard).map(([mark]) => mark)).toEqual(gets);
  expect(outbox.hasRetold).toBe(isTold);
  // Comes last, as this call sets `hasRetold` again.
  expect(outbox.takeUnheard(0)).toEqual([]);
});

test("of many short messages the last thousand are kept", () => {
  const outbox = filled();
  for (let count = 0; count < 5000; count++) outbox.add(frame(7), 0);
  expect(outbox.takeUnheard(2)).toHaveLength(1000);
});
