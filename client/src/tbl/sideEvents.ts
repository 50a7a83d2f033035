/*
 * Binds the explore side-event sheets to table classes and indexes some of them by land. Those
 * indexes are static objects filled row by row in onLoad, so they are complete only once the whole
 * sheet has loaded. A land without rows has no entry, and readers must allow for undefined at each
 * level. The shop level sheet has no single key column and is looked up by a key joined from two.
 */
import { sheet, table } from "./accessor";
import { groups, type Groups } from "./groups";
import * as tbl from "./rows/explore";

export class VQDifengDialogTbl extends table(tbl.VQDifengDialog, "id") {}

export class VQDifengEventTbl extends table(tbl.VQDifengEvent, "id") {
  /** The event by land, then by layer. */
  static readonly layerMap: Record<
    number,
    Record<number, VQDifengEventTbl | undefined> | undefined
  > = {};
  /** The event ids of each land. */
  static readonly layerArr = groups<number>();

  override onLoad(): void {
    // Rows 11 and 12 of land 3, on layers 1 and 2, give layerMap[3] both rows by layer and
    // layerArr[3] the ids [11, 12]. A second row for the same land and layer would replace the
    // first here, while both ids stay in the list.
    (VQDifengEventTbl.layerMap[this.mapId] ??= {})[this.layer] = this;
    (VQDifengEventTbl.layerArr[this.mapId] ??= []).push(this.id);
  }
}

export class VQDifengRewardTbl extends table(tbl.VQDifengReward, "id") {}

export class VQExploreSideEventTbl extends table(
  tbl.VQExploreSideEvent,
  "id",
).of<VQExploreSideEventTbl>() {
  /** The recommended power; 0 shows none. */
  getPower(): number {
    return this.power ?? 0;
  }
}

export class VQExploreSideEventArtifactTbl extends table(tbl.VQExploreSideEventArtifact, "id") {}

export class VQExploreSideEventDixueTbl extends table(tbl.VQExploreSideEventDixue, "id") {
  /**
   * Returns the first row of the land in table order, or undefined; later rows of the same land
   * are not reached.
   */
  static getCFGByMapId(mapId: number): VQExploreSideEventDixueTbl | undefined {
    return VQExploreSideEventDixueTbl.getAllCfg().find((row) => row.mapId === mapId);
  }
}

export class VQExploreSideEventElePartnerTbl extends table(
  tbl.VQExploreSideEventElePartner,
  "id",
) {}

export class VQExploreSideEventElementTbl extends table(tbl.VQExploreSideEventElement, "id") {}

export class VQExploreSideEventFightTbl extends table(tbl.VQExploreSideEventFight, "id") {}

export class VQExploreSideEventItemTbl extends table(tbl.VQExploreSideEventItem, "id") {}

export class VQExploreSideEventMerchantTbl extends table(tbl.VQExploreSideEventMerchant, "id") {}

export class VQExploreSideEventMinigameTbl extends table(tbl.VQExploreSideEventMinigame, "id") {}

export class VQExploreSideEventNotesTbl extends table(tbl.VQExploreSideEventNotes, "id") {}

export class VQExploreSideEventPetTbl extends table(tbl.VQExploreSideEventPet, "id") {}

export class VQExploreSideEventPowerTbl extends table(tbl.VQExploreSideEventPower, "id") {}

export class VQExploreSideEventRoomTbl extends table(tbl.VQExploreSideEventRoom, "id") {}

export class VQExploreSideEventRouletteTbl extends table(tbl.VQExploreSideEventRoulette, "id") {}

export class VQExploreSideEventShopTbl extends table(tbl.VQExploreSideEventShop, "id") {
  /** The goods by land, then by shop level. */
  static readonly dataByType: Record<number, Groups<VQExploreSideEventShopTbl> | undefined> = {};

  override onLoad(): void {
    // The inner assignment creates the land's groups and the outer one the level's array, each
    // only when absent, so goods of one level share an array in load order.
    ((VQExploreSideEventShopTbl.dataByType[this.geologyId] ??= groups())[this.shopLevel] ??=
      []).push(this);
  }
}

/**
 * The key joins both columns, as neither is unique alone: land 2 at level 3 becomes "2_3". Callers
 * of getCfg must build the same form.
 */
export class VQExploreSideEventShopLevelTbl extends sheet(
  tbl.VQExploreSideEventShopLevel,
  (row) => `${row.geologyId}_${row.shopLevel}`,
) {
  /** The levels of each land. */
  static readonly dataByType = groups<VQExploreSideEventShopLevelTbl>();

  /** The key is "land_level". */
  static getCfg(key: string): VQExploreSideEventShopLevelTbl | undefined {
    // Undefined both for an unknown key and while there is no dictionary to search.
    return VQExploreSideEventShopLevelTbl.DIC?.get(key);
  }

  override onLoad(): void {
    // Levels are pushed in load order, so an array position is not a shop level; read shopLevel
    // from the row.
    (VQExploreSideEventShopLevelTbl.dataByType[this.geologyId] ??= []).push(this);
  }
}

export class VQExploreSideEventTeamFightTbl extends table(tbl.VQExploreSideEventTeamFight, "id") {}

export class VQExploreSideOpenTbl extends table(tbl.VQExploreSideOpen, "id") {}
