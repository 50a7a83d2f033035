/** The small encounters: their kinds, and what each leaves behind. */
import { type ItemPair, type VQAdventureTbl, VQItemTbl } from "../../tbl";

/** `VQAdventure.type` */
export enum AdventureType {
  Dice = 101,
  Gift = 102,
  Locks = 103,
  Chest = 104,
  Choice = 105,
}

export const CHOICES = 3;

/** A gift and a chest show what they hold. */
export const contentOf = ({ type, Param1 }: VQAdventureTbl): ItemPair[] =>
  type === AdventureType.Gift || type === AdventureType.Chest ? [[Number(Param1), 1]] : [];

/** Without a content to show, an encounter leaves its `prize`, or else the thing in its picture. */
export function prizeOf(row: VQAdventureTbl): ItemPair[] {
  const content = contentOf(row);
  if (content.length > 0) return content;
  const { icon, prize } = row;
  if (prize) return [[prize, 1]];
  const name = icon.replace(/\.png$/, "");
  const item = VQItemTbl.getAllCfg().find((row) => row.icon === name);
  return item ? [[item.id, 1]] : [];
}

/** The least sum of its dice that wins. */
export const winningSum = ({ Param2 }: VQAdventureTbl): number => Number(Param2);
