import { DC } from "../../manager/DataCenter";
import { VQPartnerTurntableTbl } from "../../tbl";
import { PlusUtils } from "../../utils/PlusUtils";

/** The price of so many turns, and whether the player has it. */
export function turnCost(turns: number): [item: number, count: number] {
  const [[item, count]] = VQPartnerTurntableTbl.rows[0].cost;
  return [Number(item), count * turns];
}

export function costText(turns: number): string {
  const [item, count] = turnCost(turns);
  return PlusUtils.setCostColor(`${DC.getItemCostNum(item)}/${count}`);
}
