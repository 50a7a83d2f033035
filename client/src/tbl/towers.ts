/*
 * Holds the sheets of the tower, tomb and trial modes. Several classes build an index in `onLoad`,
 * one row at a time: lists by type, group or land, a name by title, or a monster count on the row
 * itself. Those indexes are empty before loading, and their lists keep the order in which rows
 * came. The remaining queries filter or search the rows on each call.
 */
import { settings, table } from "./accessor";
import { dailyPrices } from "./dailyPrices";
import type { Key } from "./Dictionary";
import { append, groups } from "./groups";
import { inRange } from "./ranges";
import * as tbl from "./rows/modes";

export class DianluActorsTbl extends table(tbl.DianluActors, "id") {
  static readonly maptype = groups<DianluActorsTbl>();

  override onLoad(): void {
    // The first row of a type creates its list and later ones join it, so a type without rows has
    // no list at all.
    (DianluActorsTbl.maptype[this.type] ??= []).push(this);
  }
}

export class DianluLevelTbl extends table(tbl.DianluLevel, "id") {}

export class VQAncientTombBattleTbl extends table(tbl.VQAncientTombBattle, "id") {}

export class VQAncientTombEventTbl extends table(tbl.VQAncientTombEvent, "id") {}

export class VQAncientTombExplorationTbl extends table(tbl.VQAncientTombExploration, "id") {}

export class VQAncientTombSettingTbl extends settings(tbl.VQAncientTombSetting) {}

export class VQAncientTombSpineTbl extends table(tbl.VQAncientTombSpine, "id") {}

export class VQAncientTombTreasureTbl extends table(tbl.VQAncientTombTreasure, "id") {
  /**
   * Several treasures share a `group`, so this holds a list for each group, while the `id` key
   * finds a single row.
   */
  static readonly groupById = groups<VQAncientTombTreasureTbl>();

  override onLoad(): void {
    (VQAncientTombTreasureTbl.groupById[this.group] ??= []).push(this);
  }
}

export class VQBossTowerTbl extends table(tbl.VQBossTower, "id") {}

export class VQBossTowerSettingTbl extends dailyPrices(tbl.VQBossTowerChallenge) {}

export class VQBossWantedCostTbl extends dailyPrices(tbl.VQDailyChallenge) {}

export class VQMainTowerTbl extends table(tbl.VQMainTower, "id") {
  /**
   * Filled by `onLoad` in sheet order. A layer's index is right only if each land's rows stand
   * from layer 1 upwards without gaps.
   */
  private static readonly byLand = new Map<number, VQMainTowerTbl[]>();

  /** The layers of each land: index n is layer n + 1. */
  static getCfgMap(): Map<number, VQMainTowerTbl[]> {
    // Hands out the index itself, so callers must not change the map or its lists.
    return VQMainTowerTbl.byLand;
  }

  static getCfgByLand(landtype: number): VQMainTowerTbl[] {
    // A land without layers gives a new empty list, so callers can loop without a check. For a
    // known land it is the stored list.
    return VQMainTowerTbl.byLand.get(landtype) ?? [];
  }

  override onLoad(): void {
    append(VQMainTowerTbl.byLand, this.landtype, this);
  }
}

export class VQMainTowerExtrarewardTbl extends table(tbl.VQMainTowerExtrareward, "task_id") {}

export class VQMuteAbyssTbl extends settings(tbl.VQMuteAbyss) {}

export class VQMuteTowerTbl extends table(tbl.VQMuteTower, "id") {
  static getCfgsByType(type: number): VQMuteTowerTbl[] {
    return VQMuteTowerTbl.getAllCfg().filter((row) => row.tower_id === type);
  }
}

/**
 * The key column must be spelled as in the row: `ID` here and in some trial sheets, `id` in most
 * others.
 */
export class VQMuteTowerTimeTbl extends table(tbl.VQMutetowerTime, "ID") {}

export class PetTowerTbl extends table(tbl.VQPetTower, "storey").of<PetTowerTbl>() {
  /** A blank row. */
  static readonly TEMP: PetTowerTbl = new PetTowerTbl();

  /** How many monsters the storey shows; none when it shows none. */
  monsterNum: number | undefined;

  override onLoad(): void {
    // The closing 0 is a stop mark: it makes the search below succeed even when all three monsters
    // are set.
    const shown = [this.showmonster1, this.showmonster2, this.showmonster3, 0];
    // The index of the first empty place equals the number of monsters before it: [7, 8, 0, 0]
    // gives 2, and three set ones give 3. An empty first place gives 0, which becomes undefined. A
    // monster after a gap is not counted.
    this.monsterNum = shown.findIndex((id) => !id) || undefined;
  }
}

export class PetTowerRewardTbl extends table(tbl.VQPetTowerReward, "id") {}

export class PetTowerSettingTbl extends settings(tbl.VQPetTowerSetting) {}

export class PetTowerShopTbl extends table(tbl.VQPetTowerShop, "id") {}

export class PetTowerTreasureTbl extends table(tbl.VQPetTowerTreasure, "id") {
  /**
   * Has no prototype, so a title that matches a built-in name such as `toString` finds nothing by
   * accident.
   */
  static readonly nameByType: Record<Key, string | undefined> = Object.create(null);

  override onLoad(): void {
    // Where rows share a `titlename`, the one loaded last gives the name.
    PetTowerTreasureTbl.nameByType[this.titlename] = this.name;
  }
}

export class VQQinLingTbl extends table(tbl.VQQinLing, "id") {}

export class VQQinLingFightTbl extends table(tbl.VQQinLingFight, "id") {}

export class VQQinlingBaokuTbl extends table(tbl.VQQinlingBaoku, "id") {}

export class VQQinlingGiftTbl extends table(tbl.VQQinlingGift, "id") {}

export class VQQinlingRankTbl extends table(tbl.VQQinlingRank, "id") {}

export class VQQinLingSettingTbl extends settings(tbl.VQQinlingSetting) {}

export class RestrictAchieveTbl extends table(tbl.VQRestrictAchieve, "id") {}

export class RestrictAreaTbl extends table(tbl.VQRestrictArea, "id") {}

export class VQTombTbl extends table(tbl.VQTomb, "id") {}

export class VQTombEventTbl extends table(tbl.VQTombEvent, "id") {}

export class VQTombTreasureTbl extends table(tbl.VQTombTreasure, "id") {
  static getCfgByLevel(baozangid: number, playerLevel: number): VQTombTreasureTbl | undefined {
    // One `baozangid` can have several rows for different player levels. With rows covering levels
    // 1 to 19 and 20 to 39, level 25 gives the second; a level outside every span gives undefined.
    return VQTombTreasureTbl.getAllCfg().find(
      (row) => row.baozangid === baozangid && inRange(row.playerlevel, playerLevel),
    );
  }
}

export class VQTrialTbl extends table(tbl.VQTrial, "id") {}

export class VQTrialGift1Tbl extends table(tbl.VQTrialGift1, "trial_id") {}

export class VQTrialGift2Tbl extends table(tbl.VQTrialGift2, "ID") {}

export class VQTrialLevelTbl extends table(tbl.VQTrialLevel, "ID") {
  /**
   * `trial_id` is shared by the levels of a trial, while `ID` is the key of one level. An unknown
   * trial gives an empty list.
   */
  static getArr(trialId: number): VQTrialLevelTbl[] {
    return VQTrialLevelTbl.getAllCfg().filter((row) => row.trial_id === trialId);
  }
}

export class VQTrialRankTbl extends table(tbl.VQTrialRank, "id") {}

export class VQTrialTaskTbl extends table(tbl.VQTrialTask, "ID") {}
