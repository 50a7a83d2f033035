import type { UIText } from "../../../engine";

export class UIUtils {
  /** Gives a text of markup the game's font. */
  static initHtmlDiv(
    htxt: UIText | null | undefined,
    color = "#e1a32a",
    fontSize = 18,
    align: UIText["align"] = "left",
  ): void {
    if (htxt) Object.assign(htxt, { font: "SimHei", color, fontSize, align });
  }

  /** One pair a key with the sum of its amounts: item ids in rising order, then the other keys. */
  static mergeReward(arr: readonly (readonly [string | number, number])[]): [string, number][] {
    // An object orders its keys in just that way.
    const totals: Record<string, number> = Object.create(null);
    for (const [key, amount] of arr) totals[key] = (totals[key] ?? 0) + amount;
    return Object.entries(totals);
  }
}
