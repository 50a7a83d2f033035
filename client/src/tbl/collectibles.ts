/*
 * Row classes for collectibles, their variants, suits, talents and volumes. Several build an index
 * or a maximum in `onLoad`, and their static getters read only that, so they answer correctly only
 * once the rows have loaded. A variant's id leads through `VQCollectibleInfoTbl` either to its
 * collectible or, by quality and level, to its attributes. What depends on the player, such as the
 * clips in the bag or open volumes, is read afresh from the own record at each call.
 */
import { FunctionConditionType } from "../../message/enums";
import { settings, table } from "./accessor";
import { append } from "./groups";
import { isFunctionOpen, ownRecord } from "./neighbours";
import * as tbl from "./rows/collectibles";

export class VQCollectibleTbl extends table(tbl.VQCollectible, "id") {
  /** The ids of each volume. */
  static readonly collectionMap = new Map<number, number[]>();

  static getChapterIds(): number[] {
    // Volumes come in the order in which their first rows were loaded, since a Map keeps insertion
    // order.
    return [...VQCollectibleTbl.collectionMap.keys()];
  }

  static getChapterCollectibleIds(chapterId: number): number[] {
    // For a known volume this is the list inside the index itself, so a caller that sorts or
    // changes it changes the index too.
    return VQCollectibleTbl.collectionMap.get(chapterId) ?? [];
  }

  override onLoad(): void {
    append(VQCollectibleTbl.collectionMap, this.volume, this.id);
  }
}

export class VQCollectibleAffixTbl extends table(tbl.VQCollectibleAffix, "id") {}

export class VQCollectibleDecompositionTbl extends table(tbl.VQCollectibleDecomposition, "id") {
  static getClipIdsInBag(): number[] {
    const bag = ownRecord()?.bagData;
    // Without a player record the filter rejects each id and the result is empty.
    return VQCollectibleDecompositionTbl.rows
      .map((row) => row.id)
      .filter((id) => bag && bag.getItemCount(id) > 0);
  }
}

export class VQCollectibleInfoTbl extends table(tbl.VQCollectibleInfo, "id") {
  /** The lowest quality among the variants of each collectible. */
  static readonly collectionMinQualityMap = new Map<number, number>();

  static getCollectibleCfg(infoId: number): VQCollectibleTbl | undefined {
    const variant = VQCollectibleInfoTbl.getCfg(infoId);
    return variant && VQCollectibleTbl.getCfg(variant.collectibleId);
  }

  override onLoad(): void {
    const lowest = VQCollectibleInfoTbl.collectionMinQualityMap;
    // The first variant is compared with Infinity and so sets its own quality; qualities 4, 2 and
    // 3 leave 2.
    lowest.set(
      this.collectibleId,
      Math.min(lowest.get(this.collectibleId) || Infinity, this.quality),
    );
  }
}

export class VQCollectibleLibraryTbl extends table(tbl.VQCollectibleLibrary, "id") {
  static getCfgByVolumeAndLv(volume: number, lv: number): VQCollectibleLibraryTbl | undefined {
    return VQCollectibleLibraryTbl.getAllCfg().find(
      (row) => row.volume === volume && row.libraryLv === lv,
    );
  }
}

export class VQCollectiblePropTbl extends table(tbl.VQCollectibleProp, "id") {
  /** By quality, then by level. */
  static readonly diyMap = new Map<number, Map<number, VQCollectiblePropTbl>>();

  static getCfgByInfoId(infoId: number): VQCollectiblePropTbl | undefined {
    const variant = VQCollectibleInfoTbl.getCfg(infoId);
    // Attributes belong to a quality and level, not to one collectible, so variants that agree in
    // both share a row.
    return variant && VQCollectiblePropTbl.diyMap.get(variant.quality)?.get(variant.lv);
  }

  override onLoad(): void {
    const levels =
      VQCollectiblePropTbl.diyMap.get(this.quality) ?? new Map<number, VQCollectiblePropTbl>();
    // `Map.set` returns the map, so this adds the level and stores the inner map in one go. A
    // later row with the same quality and level replaces the earlier one.
    VQCollectiblePropTbl.diyMap.set(this.quality, levels.set(this.lv, this));
  }
}

export class VQCollectibleRarityTbl extends table(tbl.VQCollectibleRarity, "lv") {}

export class VQCollectibleSettingTbl extends settings(tbl.VQCollectibleSetting) {
  /** The cells that the gates of stages 2 and 3 open; later stages are the deck's own affair. */
  static getOpenGridCount(): number {
    const cfg = VQCollectibleSettingTbl.getCfg();
    if (!cfg) return 0;
    // The highest stage is asked first, so its count applies even when the gate of stage 2 is
    // closed. The slot numbers are totals and are not added up.
    if (isFunctionOpen(cfg.slot3function)) return cfg.slot3;
    return isFunctionOpen(cfg.slot2function) ? cfg.slot2 : cfg.slot1;
  }
}

export class VQCollectibleSlotTbl extends table(tbl.VQCollectibleSlot, "slotNum") {
  /** The deck counts its cells from 0, the sheet from 1. */
  static getSlotByPos(x: number, y: number): VQCollectibleSlotTbl | undefined {
    // The cell at x 0, y 2 is the row whose `pos` is [1, 3].
    return VQCollectibleSlotTbl.rows.find(({ pos }) => pos[0] === x + 1 && pos[1] === y + 1);
  }
}

export class VQCollectibleSuitTbl extends table(tbl.VQCollectibleSuit, "id") {
  static getCfgByCollectibleId(infoId: number): VQCollectibleSuitTbl | undefined {
    // The argument is compared with the entries of `collectibleId`; if several suits list it, the
    // first row wins.
    return VQCollectibleSuitTbl.rows.find((row) => row.collectibleId.includes(infoId));
  }
}

export class VQCollectibleSuitEffectTbl extends table(tbl.VQCollectibleSuitEffect, "id") {}

export class VQCollectibleTalentTbl extends table(tbl.VQCollectibleTalent, "id") {
  static getLevelCfg(id: number, lv: number): VQCollectibleTalentTbl | undefined {
    return VQCollectibleTalentTbl.getAllCfg().find(
      (row) => row.talentGroup === id && row.talentLv === lv,
    );
  }
}

export class VQCollectibleTalentTreeTbl extends table(tbl.VQCollectibleTalentTree, "id") {
  static readonly pageFirstPointId = new Map<number, number>();

  /** The node ids of each floor of a page, from the first floor up. */
  static getPageAllPoints(page: number): number[][] {
    const floors = new Map<number, number[]>();
    // `filter` makes a new array, so sorting leaves the table's own rows in place. The sort must
    // come before the grouping, because the Map returns floors in insertion order: nodes 7, 8 and
    // 9 on floors 2, 1 and 2 give [[8], [7, 9]].
    const nodes = VQCollectibleTalentTreeTbl.rows
      .filter((row) => row.page === page)
      .sort((a, b) => a.floor - b.floor);
    for (const node of nodes) append(floors, node.floor, node.id);
    return [...floors.values()];
  }

  override onLoad(): void {
    // The first row loaded for a page stays; without the check the last would win.
    if (!VQCollectibleTalentTreeTbl.pageFirstPointId.has(this.page))
      VQCollectibleTalentTreeTbl.pageFirstPointId.set(this.page, this.id);
  }
}

export class VQCollectibleVolumeTbl extends table(
  tbl.VQCollectibleVolume,
  "id",
).of<VQCollectibleVolumeTbl>() {
  /** Volumes open with the player's title. */
  isChapterOpen(): boolean {
    const title = ownRecord()?.cLv ?? 0;
    // A condition of another type keeps the volume closed whatever its value, and an empty list
    // leaves it open.
    return this.open.every(
      ([type, value]) => type === FunctionConditionType.PlayerLevel && title >= value,
    );
  }
}

export class VQCollectionLvTbl extends table(tbl.VQCollectionLv, "lv") {
  static readonly getCfgById = VQCollectionLvTbl.getCfg;
  static maxLv = 0;

  static getMaxLv(): number {
    return VQCollectionLvTbl.maxLv;
  }

  override onLoad(): void {
    VQCollectionLvTbl.maxLv = Math.max(VQCollectionLvTbl.maxLv, this.lv);
  }
}
