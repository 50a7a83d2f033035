/*
 * Gives the digging sheets their accessor classes and adds the searches that a plain key can't
 * answer, such as by depth, by train or by geology. These scan the rows anew at each call, and
 * where one row is wanted the first match in sheet order wins. The area groups are the exception:
 * `onLoad` files them in `AreaMap` once.
 */
import { table } from "./accessor";
import type { ItemPair } from "./cells";
import { append } from "./groups";
import * as tbl from "./rows/idle";

export class VQActivityMineCarStandardTbl extends table(tbl.VQActivityMineCarStandard, "id") {}

export class DiggingTbl extends table(tbl.VQActivitymine, "id") {
  static getMaxLevel(): number {
    // Counts rows, so it is the top level as long as the levels run from 1 without a gap.
    return DiggingTbl.rows.length;
  }
}

export class DiggingShopTbl extends table(tbl.VQActivitymineShop, "id") {
  /** The gift of this layer or the next that has one; below the last, the last. */
  static getCfgByLayer(layer: number): DiggingShopTbl | undefined {
    // Needs the rows in ascending order of layer. With gifts at 10, 20 and 30, layer 12 gets that
    // of 20 and layer 31 that of 30.
    return DiggingShopTbl.rows.find((row) => row.layer >= layer) ?? DiggingShopTbl.rows.at(-1);
  }
}

/**
 * `getCfg` takes a gem here: the row with id 3 and gem 7 is found under 7.
 */
export class DiggingGemSpotTbl extends table(tbl.VQActivitymineSpot, "id", "gem_id") {}

export class VQActivityMineCarTbl extends table(tbl.VQActivityminecar, "id") {
  static getCfgByLayerAndTrain(layer: number, train: number): VQActivityMineCarTbl | undefined {
    return VQActivityMineCarTbl.getAllCfg().find(
      (row) => row.layer === layer && row.train === train,
    );
  }
}

export class VQActivityminecarEventTbl extends table(tbl.VQActivityminecarEvent, "layer") {}

export class VQActivityminecarShopTbl extends table(tbl.VQActivityminecarShop, "id") {}

export class VQActivityMineCarSpotTbl extends table(tbl.VQActivityminecarSpot, "id") {}

export class VQExploreEventWaBaoTbl extends table(tbl.VQExploreEventWabao, "id") {}

export class VQMiBaoShiTbl extends table(tbl.VQMibaoshi, "id") {
  static readonly AreaMap = new Map<number, VQMiBaoShiTbl[]>();

  /**
   * An area without rows gives undefined, not an empty list.
   */
  static getCfgByArea(area: number): VQMiBaoShiTbl[] | undefined {
    return VQMiBaoShiTbl.AreaMap.get(area);
  }

  override onLoad(): void {
    append(VQMiBaoShiTbl.AreaMap, this.areId, this);
  }
}

export class VQMojinNoteTbl extends table(tbl.VQMojinNote, "id") {
  static getCfgByGeoId(geologyId: number): VQMojinNoteTbl | undefined {
    // The cell is a list, so one note can serve several geologies.
    return VQMojinNoteTbl.rows.find((row) => row.geologyId.includes(geologyId));
  }
}

export class VQMojinNoteAreaTbl extends table(tbl.VQMojinNoteArea, "id") {
  static getCfgsById(geologyId: number): VQMojinNoteAreaTbl[] {
    return VQMojinNoteAreaTbl.getAllCfg().filter((row) => row.geologyId === geologyId);
  }
}

export class VQMojinNoteFunctionTbl extends table(tbl.VQMojinNoteFunction, "id") {}

export class VQMojinNoteGeologyTbl extends table(tbl.VQMojinNoteGeology, "id") {}

export class VQWaBaoSpecialTbl extends table(tbl.VQWabaoSpecial, "id") {}

export class VQWaBaoXuYuanRewardTbl extends table(tbl.VQWabaoXuyuanReward, "id") {
  /** The price of the n-th wish on a map, from 1; empty when there is no such wish. */
  static getCost(mapId: number, n: number): ItemPair[] {
    // Both the map and the count must match. An empty result stands for a wish that can't be made,
    // so don't read it as a free one.
    return (
      VQWaBaoXuYuanRewardTbl.rows.find((row) => row.wabao_id === mapId && row.times === n)
        ?.shopConsume ?? []
    );
  }
}
