import type { UI } from "../../../../engine";
import type { growthLine } from "../../../res/ui/VQCommon";
import { VQLoongTbl, VQPropTbl } from "../../tbl";

/** The dragon, with so many of its seven parts lit. */
export const veinURL = (found: number): string => `dynamic/loong/vein${found}.png`;

/** Without `after` it is what he has. */
type Gain = [key: string, before: number, after?: number];

/** A point's attributes include those of the points before it on its page. */
export function gainsOf({ page, order, prop }: VQLoongTbl): Gain[] {
  const before = new Map(VQLoongTbl.getCfgByPageAndOrder(page, order - 1)?.prop);
  return prop
    .map(([key, value]): Gain => [key, before.get(key) ?? 0, value])
    .filter(([, old, now]) => now !== old);
}

export function showGain([key, before, after]: Gain, line: UI<ReturnType<typeof growthLine>>) {
  line.m_title.text = VQPropTbl.getCfg(key)?.name ?? key;
  line.m_value.text = VQPropTbl.convertPropValueToText(key, before);
  line.m_arrow.visible = line.m_next.visible = after !== undefined;
  if (after !== undefined) line.m_next.text = VQPropTbl.convertPropValueToText(key, after);
}
