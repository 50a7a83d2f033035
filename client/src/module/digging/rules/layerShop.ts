/** The shops of the mines: their rows open by the layers reached, and are bought once. */
import type { ItemPair } from "../../../tbl";

/** `VQActivity1.trigger` of the mine. */
export const TRIGGER = "VQ_activitymine";

/** `type` of `VQActivitymineShop` and `VQActivityminecarShop`. */
export enum LayerShopKind {
  Free = 1,
  Cost = 2,
  Product = 3,
}

export enum LayerShopState {
  Locked = 0,
  Open = 1,
  Bought = 2,
}

export interface LayerShopRow {
  id: number;
  type: number;
  layer: number;
  cost: ItemPair[] | null;
  recharge_id: number | null;
  reward: ItemPair[];
  show: number;
  name: string;
}

/** What the player has reached and bought. */
export interface LayerShopRecord {
  layer: number;
  shopIdArr: readonly number[];
}

export function layerShopState(
  row: Pick<LayerShopRow, "id" | "layer">,
  record: LayerShopRecord | undefined,
): LayerShopState {
  if (!record || row.layer > record.layer) return LayerShopState.Locked;
  return record.shopIdArr.includes(row.id) ? LayerShopState.Bought : LayerShopState.Open;
}
