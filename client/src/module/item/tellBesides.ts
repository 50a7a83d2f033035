import { FloatEffect } from "../floatText/FloatEffect";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "./ItemMgr";

/** In words, what comes beside that which a window celebrates: gains that float stay unseen below it. */
export function tellBesides(gains: readonly ItemPair[]): void {
  const paid = gains.filter(([, count]) => count > 0);
  if (paid.length > 0) FloatEffect.upItems(`另得${ItemMgr.getDesc(paid, true)}`);
}
