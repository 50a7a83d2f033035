import { DC } from "../../manager/DataCenter";
import { type ItemPair, VQItemTbl, VQPetTbl } from "../../tbl";

/** The items of the bag that give pets and nothing else. */
export function petEggs(): ItemPair[] {
  return DC.selfVo.bagData.itemArr
    .filter(({ id }) => givesPets(id))
    .map(({ id, num }) => [id, num]);
}

function givesPets(itemId: number): boolean {
  const effect: unknown = VQItemTbl.getCfg(itemId)?.effect;
  const isPet = (pair: unknown) => Array.isArray(pair) && VQPetTbl.getCfg(Number(pair[0]));
  return Array.isArray(effect) && effect.length > 0 && effect.every(isPet);
}
