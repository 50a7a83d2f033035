/** Costs that name whole pets beside items. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { type ItemKey, type ItemPair, VQPetTbl } from "../../../tbl";

export const isPetKey = (key: ItemKey): key is number =>
  typeof key === "number" && VQPetTbl.getCfg(key) !== undefined;

export const itemsOf = (cost: readonly ItemPair[]): ItemPair[] =>
  cost.filter(([key]) => !isPetKey(key));

/** Whether these are exactly the pets that the cost names. */
export function paysInPets(cost: readonly ItemPair[], pets: readonly DeputyGS2C[]): boolean {
  const wanted = cost.flatMap(([key, count]) =>
    isPetKey(key) ? Array<number>(count).fill(key) : [],
  );
  return (
    wanted.sort().join() ===
    pets
      .map(({ cfgId }) => cfgId)
      .sort()
      .join()
  );
}
