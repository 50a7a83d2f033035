import { type Progress, VQAreaTaskTbl, VQAreaGiftTbl } from "../../tbl";

/** What an `area_3` request asks for. */
export enum AreaAction {
  Select = 1,
  ClaimTrial = 2,
  BuyGift = 3,
  MoveOn = 4,
}

/** A trial's measure, by a function that knows the conditions of growth. */
export function trialProgress(
  { sub_type, param1, param2 }: VQAreaTaskTbl,
  measure: (type: number, param1: number, param2: number) => Progress,
): Progress {
  return measure(sub_type, param1, param2 ?? 0);
}

/** Some are paid for from the purse, the others with money. */
export const giftsOf = (areaId: number): readonly VQAreaGiftTbl[] =>
  VQAreaGiftTbl.getAllCfg(areaId);

/** `limit_type` of a gift that can be bought again each week. */
export const WEEKLY = 2;
