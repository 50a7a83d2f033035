/*
 * Answers questions about the dog, the partners and their furniture from their sheets. What the
 * dog meets and says is drawn by weight, so two calls may differ; the other lookups depend on the
 * rows alone. Mood and satiety are matched to intervals, while stories and furniture are grouped
 * by `onLoad` as the rows arrive.
 */
import { chance } from "../../../engine/core";
import { settings, table } from "./accessor";
import { append, groups } from "./groups";
import { inRange } from "./ranges";
import * as tbl from "./rows/partners";

export class VQDogPlaceTbl extends table(tbl.VQDogPlace, "id") {}

export class VQDogPlaceEventTbl extends table(tbl.VQDogPlaceEvent, "id") {
  /** Draws what the dog meets: 1 a find, 2 a monster. */
  static getEvent(): number {
    // Uses `typeweight`, whereas the line he says is drawn separately by `eventweight`. The 0
    // stands for a draw that yields no row.
    return chance.weighted(VQDogPlaceEventTbl.getAllCfg(), (row) => row.typeweight)?.type ?? 0;
  }

  /** Draws a line that suits the place; mostly he says nothing. */
  static getEventDialog(placeId: number): string {
    // A `para1` of 0 suits every place; otherwise the place must lie in the range, as place 4 does
    // in 3 to 6. Filtering comes before the draw, so the weights of unsuitable lines don't count.
    const lines = VQDogPlaceEventTbl.getAllCfg().filter(
      (row) => row.para1 === 0 || inRange([row.para1, row.para2], placeId),
    );
    return chance.weighted(lines, (row) => row.eventweight)?.eventdialog ?? "";
  }
}

export class VQDogPlaceSettingTbl extends settings(tbl.VQDogPlaceSetting) {}

export class VQFriendshipStoryTbl extends table(tbl.VQFriendshipStory, "id") {
  /**
   * Keyed by `npc_id`, whatever the field's name suggests.
   */
  static readonly dataByType = groups<VQFriendshipStoryTbl>();

  override onLoad(): void {
    (VQFriendshipStoryTbl.dataByType[this.npc_id] ??= []).push(this);
  }
}

export class VQPartnerAppearanceTbl extends table(tbl.VQPartnerAppearance, "id") {}

export class VQPartnerInteractTbl extends table(tbl.VQPartnerInteract, "id") {}

export class VQPartnerInteractActiveTbl extends table(tbl.VQPartnerInteractActive, "id") {}

export class VQPartnerInteractDiaryTbl extends table(tbl.VQPartnerInteractDiary, "id") {}

/**
 * Found by the id of the item, not by a row id of its own.
 */
export class VQPartnerInteractFoodTbl extends table(tbl.VQPartnerInteractFood, "item_id") {}

export class VQPartnerInteractFurnitureTbl extends table(tbl.VQPartnerInteractFurniture, "id") {
  /** The pieces of each type; the first stands there until another is chosen. */
  static readonly map = new Map<number, VQPartnerInteractFurnitureTbl[]>();

  static getArrByType(type: number): VQPartnerInteractFurnitureTbl[] {
    // A known type returns the stored list itself, so callers must not sort or change it in place.
    return VQPartnerInteractFurnitureTbl.map.get(type) ?? [];
  }

  override onLoad(): void {
    append(VQPartnerInteractFurnitureTbl.map, this.type, this);
  }
}

export class VQPartnerInteractFurnitureLTbl extends table(tbl.VQPartnerInteractFurnitureL, "id") {}

export class VQPartnerInteractIntimacyTbl extends table(tbl.VQPartnerInteractIntimacy, "id") {
  static get maxLevel(): number {
    // Takes the last row, not the largest id, so the sheet must be in ascending order. An empty
    // sheet gives 0.
    return VQPartnerInteractIntimacyTbl.rows.at(-1)?.id ?? 0;
  }

  /** For leaving the level; 0 at the top. */
  static getNeedExpByLevel(level: number): number {
    // A level that has no row gives 0 too, so 0 must not be taken for a level that costs nothing.
    return VQPartnerInteractIntimacyTbl.getCfg(level)?.level_exp ?? 0;
  }
}

export class VQPartnerInteractMoodTbl extends table(tbl.VQPartnerInteractMood, "id") {
  static getCfgByMood(mood: number): VQPartnerInteractMoodTbl | undefined {
    // Where intervals overlap the earlier row wins, and a mood outside all of them gives
    // undefined.
    return VQPartnerInteractMoodTbl.getAllCfg().find((row) => inRange(row.mood_interval, mood));
  }
}

export class VQPartnerInteractSatietyTbl extends table(tbl.VQPartnerInteractSatiety, "id") {
  static getCfgBySatiety(satiety: number): VQPartnerInteractSatietyTbl | undefined {
    return VQPartnerInteractSatietyTbl.getAllCfg().find((row) =>
      inRange(row.satiety_interval, satiety),
    );
  }
}

export class VQPartnerInteractSettingTbl extends settings(tbl.VQPartnerInteractSetting) {
  /**
   * Read anew at each use, so a caller that asks before the sheet is loaded doesn't hold on to a
   * missing row.
   */
  static get cfg(): VQPartnerInteractSettingTbl | undefined {
    return VQPartnerInteractSettingTbl.getCfg();
  }
}

export class VQPartnerInteractShopTbl extends table(tbl.VQPartnerInteractShop, "id") {}

export class VQPartnerOrnamentTbl extends table(tbl.VQPartnerOrnament, "id") {}

export class VQPartnerSettingTbl extends settings(tbl.VQPartnerSetting) {}

export class VQPartnerTurntableTbl extends table(tbl.VQPartnerTurntable, "id") {}

export class VQPartnerTurntableAddTbl extends table(tbl.VQPartnerTurntableAdd, "id") {
  /** The milestone after the last one claimed. */
  static getNextCfg(ptAddId: number): VQPartnerTurntableAddTbl | undefined {
    // Needs ascending ids but allows gaps: with 1, 2 and 5, the one after 2 is 5, and after 5
    // there is none. A claimed id of 0 gives the first row.
    return VQPartnerTurntableAddTbl.rows.find((row) => row.id > ptAddId);
  }
}

export class VQPartnerTurntableAddWeightTbl extends table(tbl.VQPartnerTurntableAddWeight, "id") {}

export class VQPartnerTurntableSpecialTbl extends table(tbl.VQPartnerTurntableSpecial, "id") {}
