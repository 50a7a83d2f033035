/** Hours of one week in one world, for all lives: its residents take longer to make than a hundred taps. */
import { SECONDS_PER_HOUR } from "../../client/src/utils/calendar";
import { createGameServer } from "../../server";
import { MemoryStore, type Store } from "../../server/store/Store";
import { START_TIME_MS } from "../../testing/bench";

const WORLDS = 7;
/** So noon, evening and night take turns, each on several days of the week. */
const HOURS_BETWEEN = 32;

const worlds: (readonly [key: string, text: string][])[] = [];

/** It begins as it was at one of the hours, and keeps nothing of a life. */
export function worldOf(seed: number): Store {
  if (worlds.length === 0) live();
  return { isForgetful: true, read: () => worlds[seed % WORLDS], write() {} };
}

function live(): void {
  const store = new MemoryStore();
  const server = createGameServer({ nowMs: () => START_TIME_MS, development: true }, store);
  void server.residents;
  while (worlds.length < WORLDS) {
    server.save();
    worlds.push([...store.read()]);
    server.moveClock(HOURS_BETWEEN * SECONDS_PER_HOUR);
  }
}
