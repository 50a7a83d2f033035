/** The guild's cave: its layers, the gems in them, and what digging takes. */
import type { TimedCount } from "../../../message/commands";
import type { caveData } from "../../../message/vq/unionPlaces";
import {
  type ItemPair,
  type Pair,
  VQGuildWorldCaveMapTbl,
  VQGuildWorldCavePalletTbl,
  VQGuildWorldCaveResTbl,
  VQGuildWorldCaveSettingTbl,
  VQGuildWorldCaveShopTbl,
} from "../../tbl";
import { regrown } from "../VQGuildWorld/rules/counts";

/** A price factor without a discount, in ten-thousandths. */
export const FULL_PRICE = 10_000;

/** What a digger has found and keeps for his next dig. */
export enum CaveLuck {
  None = 0,
  /** The reward comes at its highest multiple. */
  Cat = 1,
  /** It bursts, and takes the cells around along. */
  Pig = 2,
}

export type CaveLayer = Pick<caveData, "cfgId" | "grids">;

export interface CaveGem {
  /** Its place on the map, from 1. */
  index: number;
  /** `VQCaveRrs.id`, also its kind in `gems`. */
  kind: number;
  cells: readonly Pair[];
}

export const cellKey = (x: number, y: number): string => `${x}-${y}`;

/** The row of a layer's map. None below the last layer. */
export function mapOfLevel(level: number): VQGuildWorldCaveMapTbl | undefined {
  const mapId = VQGuildWorldCavePalletTbl.getCfg(level)?.map_id;
  return VQGuildWorldCaveMapTbl.getAllCfg().find((row) => row.map_id === mapId);
}

export function gemsOf(map: VQGuildWorldCaveMapTbl): CaveGem[] {
  const shapes = [
    [map.shape1, map.shape1_size, map.shape1_xy],
    [map.shape2, map.shape2_size, map.shape2_xy],
    [map.shape3, map.shape3_size, map.shape3_xy],
    [map.shape4, map.shape4_size, map.shape4_xy],
    [map.shape5, map.shape5_size, map.shape5_xy],
  ] as const;
  return shapes.slice(0, map.sum).map(([kind, size, cells], at) => ({
    index: at + 1,
    kind: kind ?? 0,
    cells: (cells ?? []).slice(0, size ?? 0),
  }));
}

export const isUncovered = ({ cells }: CaveGem, { grids }: CaveLayer): boolean =>
  cells.every(([x, y]) => grids[cellKey(x, y)]);

/** Whether every gem of the layer lies open. */
export function isLayerOver(layer: CaveLayer | undefined): boolean {
  const map = layer && VQGuildWorldCaveMapTbl.getCfg(layer.cfgId);
  return map !== undefined && gemsOf(map).every((gem) => isUncovered(gem, layer!));
}

export function whyNoDig(layer: CaveLayer | undefined, digs: number): string | undefined {
  if (isLayerOver(layer)) return "这一层已经挖完了";
  return digs < 1 ? "铲子还没歇过来" : undefined;
}

/** What each who has dug at the gem gets, once it lies open. */
export function finderReward({ kind }: CaveGem): ItemPair[] {
  const row = VQGuildWorldCaveResTbl.getCfg(kind);
  const goods = VQGuildWorldCaveShopTbl.getCfg(row?.shop_id ?? 0)?.itemid ?? [];
  return goods.map(([key, amount]) => [key, amount * (row?.count ?? 0)]);
}

/** The digs that he has. `more` is what his guild's science lets him keep. */
export function digsLeft(held: TimedCount, now: number, more = 0): number {
  const { item_max = 0, recovery_time = 1 } = VQGuildWorldCaveSettingTbl;
  return regrown(held, item_max + more, recovery_time, now);
}

export function priceOf(goods: number, count: number, factor: number): ItemPair[] {
  const cost = VQGuildWorldCaveShopTbl.getCfg(goods)?.cost ?? [];
  return cost.map(([key, price]) => [key, Math.ceil((price * factor) / FULL_PRICE) * count]);
}
