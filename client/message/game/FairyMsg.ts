import { FairyBookType } from "../enums";
import { ARRAY, CLASS, INT16, INT32, INT8, MessageBase, fields } from "../messageBase";
import type { Flag, RecordIds } from "../messageBase";

/** One active bond. */
export class FairyFetterEffect extends MessageBase {
  static override DES = fields(() => [
    ["fetterId", INT32],
    ["starLv", INT16],
  ]);

  fetterId = 0;
  starLv = 1;
}

export class FairySkill extends MessageBase {
  static override DES = fields(() => [
    ["skillId", INT32],
    ["lv", INT32],
  ]);

  skillId = 0;
  lv = 0;
}

/** The bonds and skills of one book. Sent alone it adds or updates that book. */
export class FairyFetter extends MessageBase {
  static override DES = fields(() => [
    ["fairyBookType", INT8],
    ["effectArr", ARRAY, [CLASS, FairyFetterEffect]],
    ["soul", INT32],
    ["skillArr", ARRAY, [CLASS, FairySkill]],
  ]);

  fairyBookType = FairyBookType.BaiShou;
  effectArr: FairyFetterEffect[] = [];
  /** The spirit power, which sets the book's grade. */
  soul = 0;
  skillArr: FairySkill[] = [];
}

/** The tower of one book. Sent alone it adds or updates that tower. */
export class FairyTower extends MessageBase {
  static override DES = fields(() => [
    ["fairyBookType", INT8],
    ["towerId", INT32],
    ["lastTowerId", INT32],
    ["rewardId", INT32],
  ]);

  fairyBookType = FairyBookType.BaiShou;
  /** The floor to fight next. */
  towerId = 0;
  /** The highest floor of last week. */
  lastTowerId = 0;
  /** The first-clear rewards are claimed up to this floor. */
  rewardId = 0;
}

/** Today's abyss. The first two refreshes and bindings are free. */
export class FairyAbyss extends MessageBase {
  static override DES = fields(() => [
    ["reFreshCount", INT32],
    ["count", INT32],
    ["badgeId", INT32],
  ]);

  reFreshCount = 0;
  /** The bindings made today. */
  count = 0;
  badgeId = 0;
}

export class UserFairyData extends MessageBase {
  static override DES = fields(() => [
    ["fetterArr", ARRAY, [CLASS, FairyFetter]],
    ["towerArr", ARRAY, [CLASS, FairyTower]],
    ["abyss", CLASS, FairyAbyss],
  ]);

  fetterArr: FairyFetter[] = [];
  towerArr: FairyTower[] = [];
  abyss = new FairyAbyss();
}

export class UpgradeFetterC2GS extends MessageBase {
  static override DES = fields(() => [
    ["fetterId", INT32],
    ["starLv", INT8],
  ]);

  fetterId = 0;
  /** The level to reach; 1 activates the bond. */
  starLv = 0;
}

export class UpgradeFetterGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fetterId", INT32],
    ["starLv", INT8],
    ["addSoul", INT32],
    ["fetter", CLASS, FairyFetter],
  ]);

  fetterId = 0;
  starLv = 0;
  addSoul = 0;
  /** The whole book after the change. */
  fetter = new FairyFetter();
}

export class AbyssC2GS extends MessageBase {
  static override DES = fields(() => [["refresh", INT8]]);

  /** Refreshes; otherwise buys. */
  refresh: Flag = true;
}

/** Resets a book's badges, or else one of its skills. */
export class ResetFetterC2GS extends MessageBase {
  static override DES = fields(() => [
    ["fairyBookType", INT8],
    ["resetBadge", INT8],
    ["skillId", INT32],
  ]);

  fairyBookType = FairyBookType.BaiShou;
  resetBadge: Flag = false;
  skillId = 0;
}

export class UpgradeFairySkillC2GS extends MessageBase {
  static override DES = fields(() => [
    ["fairyBookType", INT8],
    ["skillId", INT32],
    ["nextLv", INT32],
  ]);

  fairyBookType = FairyBookType.BaiShou;
  skillId = 0;
  nextLv = 0;
}

export class TakeFairyTowerRewardC2GS extends MessageBase {
  static override DES = fields(() => [["fairyBookType", INT8]]);

  fairyBookType = FairyBookType.BaiShou;
}

export class FairyTowerQuickFightC2GS extends MessageBase {
  static override DES = fields(() => [["fairyBookType", INT8]]);

  fairyBookType = FairyBookType.BaiShou;
}

export const FairyMsg: RecordIds = {
  1801: FairyFetterEffect,
  1802: FairySkill,
  1803: FairyFetter,
  1804: FairyTower,
  1805: FairyAbyss,
  1806: UserFairyData,
  1807: UpgradeFetterC2GS,
  1808: UpgradeFetterGS2C,
  1809: AbyssC2GS,
  1810: ResetFetterC2GS,
  1811: UpgradeFairySkillC2GS,
  1812: TakeFairyTowerRewardC2GS,
  1813: FairyTowerQuickFightC2GS,
};
