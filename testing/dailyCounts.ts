import type { Player } from "../server/Player";
import { successorOf } from "./server";

/** Beyond this a number is an id or a time. */
const MOST = 1000;
/** How deep a count lies at most, and how much of a long list is looked at. */
const [DEEPEST, LONGEST] = [6, 300];

/** More than anybody may do of anything in a week. */
const SPENT = 99;

type Fields = Record<string, unknown>;

/** A number in one of the player's states: what he has done, bought or claimed. */
interface Place {
  state: string;
  path: string[];
}

/**
 * Adds one to whatever a new day or week sets back, in all of the player's states. Which numbers these
 * are follows from the server's own `onNewDay`, tried on a copy of the world. His client hears nothing.
 */
export function useUpDay(player: Player): void {
  const copy = successorOf(player.server).playerOf(player.account, player.serverId);
  for (const place of dailyCounts(copy)) add(player, place, 1);
}

/** All that a new day or week gives is spent: what is counted from 0 up is at `SPENT`, any other count at 0. */
export function spendDay(player: Player): void {
  const copy = successorOf(player.server).playerOf(player.account, player.serverId);
  for (const place of dailyCounts(copy)) {
    const fresh = Number(valueAt(copy, place));
    add(player, place, (fresh === 0 ? SPENT : 0) - Number(valueAt(player, place)));
  }
}

function dailyCounts(player: Player): Place[] {
  const begin = () => player.server.beginDay(player, true);
  begin();
  return placesIn(player).filter((place) => {
    const before = valueAt(player, place);
    if (!add(player, place, 1)) return false;
    begin();
    const isSetBack = valueAt(player, place) === before;
    if (valueAt(player, place) === Number(before) + 1) add(player, place, -1);
    return isSetBack;
  });
}

const placesIn = ({ states }: Player): Place[] =>
  [...states.entries].flatMap(([state, { value }]) =>
    Array.from(numbersIn(value), (path) => ({ state, path })),
  );

function* numbersIn(value: unknown, path: string[] = []): Generator<string[]> {
  if (typeof value === "number" && value < MOST && !/time$/i.test(path.at(-1) ?? "")) yield path;
  if (typeof value !== "object" || value === null || path.length > DEEPEST) return;
  for (const key of Object.keys(value).slice(0, LONGEST))
    yield* numbersIn((value as Fields)[key], [...path, key]);
}

function holderOf({ states }: Player, { state, path }: Place): Fields | undefined {
  const held = states.entries.get(state)?.value as Fields | undefined;
  return path.slice(0, -1).reduce((fields, key) => fields?.[key] as Fields | undefined, held);
}

const valueAt = (player: Player, place: Place): unknown =>
  holderOf(player, place)?.[place.path.at(-1)!];

function add(player: Player, place: Place, amount: number): boolean {
  const holder = holderOf(player, place);
  const value = valueAt(player, place);
  if (!holder || typeof value !== "number") return false;
  holder[place.path.at(-1)!] = value + amount;
  return true;
}
