/** What the gallery's screens show in place of a player's things. */
import { Skeleton, type UIComponent } from "../../engine";
import type { ItemCellLook } from "../res/ui/VQCommon";

export type Goods = readonly [name: string, quality: number, count: string];

export const itemURL = (name: string): string => `dynamic/icon/VQdropIcon/${name}.png`;

export function showGoods(cell: ItemCellLook, [name, quality, count]: Goods): void {
  cell.m_bg.url = `dynamic/icon/VQiconQualityBg/item_quality_bg_${quality}.png`;
  cell.m_icon.url = itemURL(name);
  cell.m_count.text = count;
  cell.shining = quality === 7;
}

/** Stands a figure on the foot of a holder, in place of the one before. */
export function showFigure(holder: UIComponent, skin: string, motion = "idle_a", scale = 1): void {
  holder.removeChildren(true);
  const figure = holder.addChild(new Skeleton(`dynamic/skin/${skin}`));
  figure.setScale(scale).setXY(holder.width / 2, holder.height);
  figure.play(motion, true);
}
