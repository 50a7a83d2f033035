import { expect, test } from "vitest";
import { Outbox } from "./Outbox";

const frame = (mark: number, bytes = 1) => new Uint8Array(bytes).fill(mark);

/** Of a state with the numbers 1 and 2, and of four messages behind it. */
function filled(bytes?: number): Outbox {
  const outbox = new Outbox();
  for (const mark of [1, 2]) outbox.add(frame(mark));
  outbox.keeps = true;
  for (const mark of [3, 4, 5, 6]) outbox.add(frame(mark, bytes));
  return outbox;
}

test.each([
  { whoHas: "heard all", heard: 6, gets: [] },
  { whoHas: "lost two", heard: 4, gets: [5, 6] },
  { whoHas: "lost the state too", heard: 1, gets: [3, 4, 5, 6] },
  { whoHas: "lost more than is kept", heard: 1, bytes: 100_000, gets: [5, 6] },
  { whoHas: "a new page", heard: Infinity, gets: [], isNew: true },
  { whoHas: "heard another run of this server", heard: 400, gets: [], isNew: true },
])("whoever has $whoHas gets $gets", ({ heard, bytes, gets, isNew = false }) => {
  const outbox = filled(bytes);
  expect(outbox.takeUnheard(heard).map(([mark]) => mark)).toEqual(gets);
  expect(outbox.hasRetold).toBe(!isNew);
  expect(outbox.takeUnheard(0)).toEqual([]);
});
