/*
 * Sorts buffs into four display types by their statusType and builds the path of their icon.
 */
import type { VQBuffTbl } from "../../tbl";

export enum UIBuffType {
  Special = 0,
  Status = 1,
  Negative = 2,
  Positive = 3,
}

const TYPE_OF_STATUS: Partial<Record<number, UIBuffType>> = {
  2: UIBuffType.Status,
  3: UIBuffType.Negative,
  4: UIBuffType.Positive,
  5: UIBuffType.Negative,
  6: UIBuffType.Positive,
};

/**
 * A statusType of 3 or 5 gives Negative; a number outside 2 to 6 has no entry and falls to
 * Special.
 */
export function getUIBuffType({ statusType }: Pick<VQBuffTbl, "statusType">): UIBuffType {
  return TYPE_OF_STATUS[statusType] ?? UIBuffType.Special;
}

export function buffIconUrl({ icon }: VQBuffTbl): string {
  return `dynamic/icon/VQskill/${icon}.png`;
}
