/** What the bag's tabs list, in their order. */
import { enumItemType } from "../../../message/enums";
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { DC } from "../../manager/DataCenter";
import { VQEquipmentTbl, type VQItemTbl } from "../../tbl";
import { bagItems, type ItemEntry } from "./bagItems";

/** Puts what can be composed before everything else. */
const COMPOSE_BONUS = 10_000_000;

function hasEnoughPieces({ id, effect }: VQItemTbl): boolean {
  return DC.getItemCostNum(id) >= Number(effect?.[0][0]);
}

export function sort(a: ItemEntry, b: ItemEntry): number {
  const [bonusA, bonusB] = [a, b].map(({ cfg }) =>
    cfg.type === enumItemType.tp_17 && hasEnoughPieces(cfg) ? COMPOSE_BONUS : 0,
  );
  if (a.cfg.type === enumItemType.tp_12 && b.cfg.type === enumItemType.tp_12) return a.et - b.et;
  return bonusB - bonusA || b.cfg.sort - a.cfg.sort;
}

export function getEquipChipArr(): ItemEntry[] {
  return bagItems()
    .filter(({ cfg }) => cfg.type === enumItemType.tp_28)
    .sort((a, b) => b.cfg.sort - a.cfg.sort);
}

/** The finest first. Only the rows are sorted, and no score is worked out: a bag holds thousands. */
export function bagPieces(): EquipGS2C[] {
  const byRow = new Map<number, EquipGS2C[]>();
  for (const piece of DC.getBagData().equipArr) {
    const alike = byRow.get(piece.cfgId);
    if (alike) alike.push(piece);
    else byRow.set(piece.cfgId, [piece]);
  }
  const groups = [...byRow].map(([id, pieces]) => ({
    id,
    pieces,
    quality: VQEquipmentTbl.getCfg(id)?.quality ?? 0,
  }));
  return groups
    .sort((a, b) => b.quality - a.quality || b.id - a.id)
    .flatMap(({ pieces }) => pieces);
}
