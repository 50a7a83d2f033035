/** What the slingshot's screen and the server both judge by. */
import { type ItemPair, VQGachaAddTbl } from "../../tbl";

/** `type` of `VQGachaAdd`. */
export enum AddType {
  Bone = 1,
  Item = 2,
  /** He flies again, with so many thirds of a full shot. */
  Leap = 3,
  /** His way along is multiplied by this. */
  Turn = 4,
  ItemAndPoints = 5,
}

const holdsItem = ({ type }: Pick<VQGachaAddTbl, "type">) =>
  type === Number(AddType.Item) || type === Number(AddType.ItemAndPoints);

/** The item that such an event brings; most bring none. */
export const catchOf = (row: VQGachaAddTbl | undefined): ItemPair | undefined =>
  row && holdsItem(row) ? [row.para1, row.para2 ?? 1] : undefined;

export interface Catch {
  row: VQGachaAddTbl;
  item: ItemPair;
  /** For each draw; 1 is certain. */
  chance: number;
}

export function catches(): Catch[] {
  const rows = VQGachaAddTbl.getAllCfg();
  const sum = rows.reduce((total, { weight }) => total + weight, 0);
  return rows.flatMap((row) => {
    const item = catchOf(row);
    return item ? [{ row, item, chance: row.weight / sum }] : [];
  });
}
