/*
 * Pairs row classes from `rows/modes` with accessor base classes: `table` gets the row class and
 * the name of its key field, `settings` the row class alone. The classes add no lookups of their
 * own, save for one alias on the store sheet.
 */
import { settings, table } from "./accessor";
import * as tbl from "./rows/modes";

export class VQRogueBoonTbl extends table(tbl.VQRogueBoon, "id") {}

export class VQRogueBoonPoolTbl extends table(tbl.VQRogueBoonPool, "id") {}

export class VQRogueChapterTbl extends table(tbl.VQRogueChapter, "id") {}

export class VQRogueDoorTbl extends table(tbl.VQRogueDoor, "id") {}

export class VQRogueMonsterPoolTbl extends table(tbl.VQRogueMonsterPool, "id") {}

export class VQRogueNewBoonTbl extends table(tbl.VQRogueNewBoon, "id") {}

export class VQRoguePortalTbl extends table(tbl.VQRoguePortal, "id") {}

export class VQRogueRankingRewardTbl extends table(tbl.VQRogueRankingReward, "id") {}

export class VQRogueRecoverTbl extends table(tbl.VQRogueRecover, "id") {}

export class VQRogueRewardTbl extends table(tbl.VQRogueReward, "id") {}

export class VQRogueRoomPoolTbl extends table(tbl.VQRogueRoomPool, "id") {}

/**
 * Keyed by `roomId`, where the other tables here use `id`.
 */
export class VQRogueRoomRecordTbl extends table(tbl.VQRogueRoomRecord, "roomId") {}

export class VQRogueScoreRewardTbl extends table(tbl.VQRogueScoreReward, "id") {}

export class VQRogueSkillTreeTbl extends table(tbl.VQRogueSkillTree, "id") {}

export class VQRogueSkillTreeLayoutTbl extends table(tbl.VQRogueSkillTreeLayout, "id") {}

export class VQRogueStoreTbl extends table(tbl.VQRogueStore, "id") {
  /**
   * A second name for the inherited `getAllCfg`, read once while the class is being defined;
   * replacing `getAllCfg` later would leave this one on the old function.
   */
  static readonly getShopArr = VQRogueStoreTbl.getAllCfg;
}

export class VQRogueSystemSettingTbl extends settings(tbl.VQRogueSystemSetting) {}

export class VQRogueTrapTbl extends table(tbl.VQRogueTrap, "id") {}
