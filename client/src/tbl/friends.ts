/*
 * Answers questions about friendship and the daily refreshes from their sheets. Most lookups scan
 * the rows for a pair of columns and give undefined when no row fits. The friendship levels are
 * instead gathered by `onLoad` as rows arrive, so their groups are empty until the sheet is
 * loaded.
 */
import { settings, table } from "./accessor";
import { groups } from "./groups";
import * as tbl from "./rows/partners";

export class VQEtaskfreshTbl extends table(tbl.VQEtaskfresh, "id") {
  static get freeNum(): number {
    return VQEtaskfreshTbl.getAllCfg().filter((row) => row.cost === 0).length;
  }

  /** The n-th refresh of the day; beyond the sheet the last price holds. */
  static getCfgMax(n: number): VQEtaskfreshTbl | undefined {
    // Relies on ids that run from 1 without gaps, so that the row count is also the last id: with
    // 10 rows, n = 12 reads id 10.
    return VQEtaskfreshTbl.getCfg(Math.min(n, VQEtaskfreshTbl.getAllCfg().length));
  }
}

export class VQEtasksprewardTbl extends table(tbl.VQEtaskspreward, "id") {}

export class VQFriendshipItemTbl extends table(
  tbl.VQFriendshipItem,
  "item_id",
).of<VQFriendshipItemTbl>() {
  isLove(giftType: number): boolean {
    return this.gift_type === giftType;
  }

  getExp(giftType: number): number {
    return this.isLove(giftType) ? this.item_exp_love : this.item_exp;
  }
}

export class VQFriendshipLedgerTbl extends table(tbl.VQFriendshipLedger, "id") {}

export class VQFriendshipLevelTbl extends table(tbl.VQFriendshipLevel, "id") {
  /**
   * Keyed by `npc_id`, despite the name; a character without rows gives undefined, not an empty
   * list.
   */
  static readonly dataByType = groups<VQFriendshipLevelTbl>();

  override onLoad(): void {
    (VQFriendshipLevelTbl.dataByType[this.npc_id] ??= []).push(this);
  }
}

export class VQFriendshipSignTbl extends table(tbl.VQFriendshipSign, "id") {
  static getName(id: number): string {
    return VQFriendshipSignTbl.getCfg(id)?.name ?? "";
  }
}

export class VQFriendshipStarTbl extends table(tbl.VQFriendshipStar, "id") {
  static getCfgByIdAndStartLevel(id: number, star: number): VQFriendshipStarTbl | undefined {
    return VQFriendshipStarTbl.getAllCfg().find(
      (row) => row.npc_id === id && row.star_level === star,
    );
  }

  static isMaxStarLevel(id: number, star: number): boolean {
    // The top is where no row exists for the next star, so an id that is missing from the sheet
    // also counts as being at its maximum.
    return !VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, star + 1);
  }

  static getCFGBySkillIDAndSkillLV(
    skillId: number,
    level: number,
  ): VQFriendshipStarTbl | undefined {
    return VQFriendshipStarTbl.getAllCfg().find(
      (row) => row.skill === skillId && row.skill_lv === level,
    );
  }
}

export class VQRelationshipFriendTbl extends settings(tbl.VQRelationshipFriend) {}

export class VQRelationshipFriendDogTbl extends table(tbl.VQRelationshipFriendDog, "id") {}

export class VQRelationshipGiftTbl extends table(tbl.VQRelationshipGift, "id") {}
