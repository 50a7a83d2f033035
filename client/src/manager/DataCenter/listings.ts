/** Lists of things on sale: lots of the auction house, offers of the exchange house. */
import { MsgTool } from "../../../message/messageBase";
import { ServerTime } from "../../utils/ServerTime";

interface Listing {
  guid: string;
  eT: number;
}

type Maybe<T> = T | null | undefined;

/** How often the lists are swept: their countdowns show seconds. */
export const SWEEP_MS = 1000;

export function hasEnded({ eT }: Listing): boolean {
  return eT <= ServerTime.serverTime;
}

export function findListing<T extends Listing>(list: Maybe<readonly T[]>, guid: string): T | null {
  return list?.find((one) => one.guid === guid) ?? null;
}

/** A held entry stays the same object, or leaves if the news is that it is over. */
export function mergeListing<T extends Listing>(
  list: Maybe<T[]>,
  news: Maybe<T>,
  isOver: (news: T) => boolean = hasEnded,
): void {
  if (!list || !news) return;
  const held = findListing(list, news.guid);
  if (!held) list.push(news);
  else if (isOver(news)) list.splice(list.indexOf(held), 1);
  else takeOver(held, news);
}

/** Listings are parsed JSON, whose nested goods `copyDataB2A` leaves to its caller. */
function takeOver(held: Listing, news: Listing): void {
  MsgTool.copyDataB2A(held, news);
  for (const key of Object.keys(held)) {
    const nested: unknown = Reflect.get(news, key);
    if (nested && typeof nested === "object") Reflect.set(held, key, nested);
  }
}

/** Whether any had ended. */
export function dropEnded(list: Maybe<Listing[]>): boolean {
  if (!list?.some(hasEnded)) return false;
  refill(
    list,
    list.filter((one) => !hasEnded(one)),
  );
  return true;
}

/** Views keep these lists, so they stay the same objects. */
export function refill<T>(list: T[], entries: readonly T[]): void {
  list.splice(0, list.length, ...entries);
}
