import { DC } from "../../manager/DataCenter";
import { VQPartnerTurntableTbl } from "../../tbl";
import { PlusUtils } from "../../utils/PlusUtils";
import { StringUtils } from "../../utils/StringUtils";

/** The price of so many turns, and whether the player has it. */
export function turnCost(turns: number): [item: number, count: number] {
  const [[item, count]] = VQPartnerTurntableTbl.rows[0].cost;
  return [Number(item), count * turns];
}

export function costText(turns: number): string {
  const [item, count] = turnCost(turns);
  return PlusUtils.setCostColor(`${StringUtils.convertNum(DC.getItemCostNum(item))}/${count}`);
}
