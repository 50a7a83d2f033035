/*
 * Adds lookups to the sheets of looks, skins and wings. `table` keys a sheet by one column,
 * `settings` serves a sheet of general values, and the methods here answer what a plain lookup by
 * key cannot. A hero's star bonus goes from its row to `VQFashionPropTbl`, which joins type and id
 * into one key. Ownership and sex come from the player's record at call time, so answers can
 * change while the rows stay the same.
 */
import { FashionPartType, FashionPropType } from "../../message/enums";
import { settings, table } from "./accessor";
import type { AttrPair } from "./cells";
import { ownRecord } from "./neighbours";
import { dropIconUrl } from "./pictures";
import * as tbl from "./rows/equipment";

/** Clothes, weapons and tents rise to this many stars. */
const MAX_STAR = 5;

export class VQDressFashionSuitTbl extends table(
  tbl.VQDressFashionSuit,
  "id",
).of<VQDressFashionSuitTbl>() {
  static readonly getCfgs = VQDressFashionSuitTbl.getAllCfg;

  /**
   * Counts a piece as owned when its id has a truthy entry in the record: clothes in `dic`,
   * weapons in `dicW`. Without a record both lookups give undefined and the result is [0, 2].
   */
  checkSuitIsProgress(): [owned: number, needed: number] {
    const owned = ownRecord()?.vq_dfData;
    const pieces = [owned?.dic[this.hero_id], owned?.dicW[this.weapon_id]];
    return [pieces.filter(Boolean).length, pieces.length];
  }
}

export class VQFashionClothesTbl extends table(
  tbl.VQFashionClothes,
  "id",
).of<VQFashionClothesTbl>() {
  /** The first piece of a part that suits the sex, by default the player's; 0 when there is none. */
  static getInitClothesId(part: FashionPartType, sex = ownRecord()?.sex): number {
    // Gender 0 suits both sexes. When the sex is 0 or not known yet, the first piece of the part
    // wins whatever its gender.
    const suits = (row: VQFashionClothesTbl) => !sex || row.gender === 0 || row.gender === sex;
    return (
      VQFashionClothesTbl.getAllCfg().find((row) => row.part_type === part && suits(row))?.id ?? 0
    );
  }

  isInitial(): boolean {
    return this.id === VQFashionClothesTbl.getInitClothesId(this.part_type);
  }

  getIcon(): string {
    return dropIconUrl(this.icon);
  }
}

export class VQFashionGiftpackTbl extends table(tbl.VQFashionGiftpack, "id") {}

export class VQFashionLevelTbl extends table(tbl.VQFashionLevel, "id") {}

export class VQFashionQualityTbl extends table(tbl.VQFashionQuality, "quality") {}

export class VQFashionSetTbl extends settings(tbl.VQFashionSet) {
  /** One texture for every slot that shows the weapon. */
  static getSlotTexAndSlotName(resName: string | number): {
    slotRes: string[];
    slotsName: string[];
  } {
    const slotsName = VQFashionSetTbl.slotsName ?? [];
    return { slotRes: slotsName.map(() => String(resName)), slotsName };
  }
}

export class VQFashionTentTbl extends table(tbl.VQFashionTent, "id") {}

export class VQFashionWeaponChangeTbl extends table(tbl.VQFashionWeaponChange, "iconName") {
  static getAppearanceID(iconName: string): number {
    return VQFashionWeaponChangeTbl.getCfg(iconName)?.weaponAppearanceID ?? 0;
  }
}

export class VQFashionPropTbl extends table(tbl.VQFashionprop, "id") {
  static getCfgByFashion(type: FashionPropType, fashionId: number): VQFashionPropTbl | undefined {
    // The key holds the type above the last four digits: type 2 with fashion 15 gives 20015.
    // Fashion ids must stay below 10000, or they would run into the keys of the next type.
    return VQFashionPropTbl.getCfg(type * 10000 + fashionId);
  }

  /** What the look gives at this star; nothing at star 0, and without stars. */
  static getProp(type: FashionPropType, fashionId: number, star: number): AttrPair[] {
    const row = VQFashionPropTbl.getCfgByFashion(type, fashionId);
    if (!row) return [];
    const { star_prop, star_prop2, star_prop3, star_prop4, star_prop5 } = row;
    // Star 1 reads index 0. Star 0 reads index -1 and star 6 index 5, both undefined, hence the
    // empty list. A higher `MAX_STAR` would need a further column here.
    return [star_prop, star_prop2, star_prop3, star_prop4, star_prop5][star - 1] ?? [];
  }
}

export class VQHeroTbl extends table(tbl.VQHero, "id").of<VQHeroTbl>() {
  /** The highest star; 0 for clothes that have no stars. */
  getHeroStar(): number {
    // The mere presence of a bonus row decides; its star columns are not looked at.
    return VQFashionPropTbl.getCfgByFashion(FashionPropType.Hero, this.id) ? MAX_STAR : 0;
  }

  getProp(star: number): AttrPair[] {
    return VQFashionPropTbl.getProp(FashionPropType.Hero, this.id, star);
  }
}

export class VQSkinTbl extends table(tbl.VQSkin, "id") {
  override onLoad(): void {
    // An empty or zero scale becomes 1, so a row cannot use 0 to hide a skin.
    this.scale ||= 1;
    this.uiscale ||= 1;
  }
}

export class VQSkinPartTbl extends table(tbl.VQSkinPart, "id") {}

export class VQTentTbl extends table(tbl.VQTent, "id") {}

export class VQWeaponAppearanceTbl extends table(tbl.VQWeaponAppearance, "id") {
  static readonly maxStar = MAX_STAR;
}

export class VQWeaponChangeTbl extends table(tbl.VQWeaponChange, "iconName") {
  static getAppearanceID(iconName: string): number {
    return VQWeaponChangeTbl.getCfg(iconName)?.weaponAppearanceID ?? 0;
  }
}

export class VQWingActSetTbl extends table(tbl.VQWingActSet, "id") {
  static readonly actionMap = new Map<string, string>();

  static getWingActionByHeroAction(action: string): string | undefined {
    return VQWingActSetTbl.actionMap.get(action);
  }

  override onLoad(): void {
    // A later row with the same `charaAction` replaces the earlier one.
    VQWingActSetTbl.actionMap.set(this.charaAction, this.wingAction);
  }
}
