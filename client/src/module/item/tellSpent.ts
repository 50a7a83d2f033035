import { FloatEffect } from "../floatText/FloatEffect";
import type { ItemPair } from "../../tbl";
import { ItemMgr } from "./ItemMgr";

/** After one tap for as many steps as the stock pays for: no button has told their price. */
export function tellSpent(costs: readonly ItemPair[]): void {
  if (costs.length > 0) FloatEffect.upItems(`用去${ItemMgr.getDesc(costs, true)}`);
}

/** What it costs to leave each level on the way from one to another. */
export function costOfWay(
  from: number,
  to: number,
  costOf: (level: number) => readonly ItemPair[] | undefined,
): ItemPair[] {
  const steps = Array.from({ length: Math.max(0, to - from) }, (_, at) => costOf(from + at) ?? []);
  return steps.flat();
}
