import type { VQExpdTreasureTbl } from "../../tbl";
import { VQ_Drop_ICON_URL } from "../../VQDefines";
import { frameUrl } from "../item/rewardLook";
import type { VQItem } from "../item/VQItem";

/** `subtype2` of what is told in per cent. */
const SHARE = 2;
const PER_CENT = 100;

/** A treasure is no item: it has a picture and a quality only. */
export function showTreasure(cell: VQItem, { skillicon, rarity }: VQExpdTreasureTbl): void {
  cell.m_icon.icon = `${VQ_Drop_ICON_URL}${skillicon}.png`;
  cell.m_bg.icon = frameUrl(rarity);
  cell.m_count.text = "";
}

export function descOf({ desc, subtype2, skillnumber: [value] }: VQExpdTreasureTbl): string {
  return desc.replace("{0}", String(subtype2 === SHARE ? value / PER_CENT : value));
}
