import { type DisplayNode, textsOnScreen } from "../../../../engine";
import type { ItemKey } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

/** A gain that has been in sight for so long has been read. */
const READ_MS = 1000;

interface News<Gain> {
  gain: Gain;
  seenMs: number;
}

/** The gains that no window tells of. What is covered, by a celebration of something else say, is not read. */
export class UnseenNews<Gain extends readonly [id: ItemKey | null | undefined, ...unknown[]]> {
  private news: News<Gain>[] = [];

  add(gain: Gain): void {
    if (!this.news.some((one) => one.gain === gain)) this.news.push({ gain, seenMs: 0 });
  }

  pass(ms: number): void {
    for (const one of this.news) one.seenMs += ms;
    this.news = this.news.filter(({ seenMs }) => seenMs < READ_MS);
  }

  /** What covers them may tell one of them itself. */
  leaveTo(covers: readonly DisplayNode[]): void {
    if (this.news.length === 0) return;
    const words = covers.flatMap((cover) => textsOnScreen(cover)).join();
    this.news = this.news.filter(({ gain: [id] }) => !words.includes(ItemMgr.getItemName(id ?? 0)));
  }

  /** Takes those out that are not on their way any more. */
  takeLost(isOnItsWay: (gain: Gain) => boolean): Gain[] {
    const lost = this.news.filter(({ gain }) => !isOnItsWay(gain));
    this.news = this.news.filter((one) => !lost.includes(one));
    return lost.map(({ gain }) => gain);
  }
}
