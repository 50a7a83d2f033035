/*
 * Holds the sheets of team play: map bosses, team challenges, team chapters and team treasure
 * runs. Most classes only bind a sheet to its key or settings form; the rest add a query by rank,
 * exploration progress or run. These queries scan the rows in sheet order, so where several rows
 * match, that order decides which one is returned.
 */
import { settings, sheet, table } from "./accessor";
import { inRange } from "./ranges";
import { recruitLines } from "./recruitLines";
import * as tbl from "./rows/team";

export class VQMapBossTbl extends table(tbl.VQMapboss, "id") {}

/**
 * The predicate singles out id 0; the other chat sheets here pass none and use the default of
 * `recruitLines`.
 */
export class VQMapBossChatTbl extends recruitLines(tbl.VQMapbossChat, (id) => id === 0) {}

export class VQMapBossSetTbl extends settings(tbl.VQMapbossSet) {}

export class VQTeamChallengeSettingTbl extends settings(tbl.VQTeamChallengSetting) {}

export class VQTeamChallengeTbl extends settings(tbl.VQTeamChallenge) {}

export class VQTeamChallengeChatTbl extends recruitLines(tbl.VQTeamChallengeChat) {}

export class VQTeamChallengeMaTbl extends table(tbl.VQTeamChallengeMa, "id") {}

export class VQTeamChallengeRankTbl extends table(tbl.VQTeamChallengeRank, "id") {
  static getCfgByRank(rank: number): VQTeamChallengeRankTbl | undefined {
    // Each row covers a span of ranks, and the first span that holds `rank` wins. A rank outside
    // them all gives undefined.
    return VQTeamChallengeRankTbl.getAllCfg().find((row) => inRange(row.rank, rank));
  }
}

export class VQTeamChapterTbl extends table(tbl.VQTeamChapter, "id") {
  /**
   * A getter, so each read asks for the rows anew; a static field would be set when the class is
   * defined.
   */
  static get ARRAY(): readonly VQTeamChapterTbl[] {
    return VQTeamChapterTbl.getAllCfg();
  }

  /** The furthest chapter that the exploration has opened. */
  static findCFGByOpenCondition(exploreEventId: number): VQTeamChapterTbl | undefined {
    // Needs rows in rising order of `opencondition`. With conditions 10, 20 and 30, event 25 gives
    // the chapter of 20, and event 5 gives undefined.
    return VQTeamChapterTbl.getAllCfg().findLast((row) => row.opencondition <= exploreEventId);
  }
}

export class VQTeamChapterParaTbl extends settings(tbl.VQTeamChapterPara) {}

export class VQTeamChapterShopTbl extends table(tbl.VQTeamChapterShop, "id") {
  /**
   * Stores the function, not its result, so the rows are read at each call.
   */
  static readonly getShopArr = VQTeamChapterShopTbl.getAllCfg;
}

export class VQTeamChapterTaskTbl extends table(tbl.VQTeamChapterTask, "id") {
  static get ARRAY(): readonly VQTeamChapterTaskTbl[] {
    return VQTeamChapterTaskTbl.getAllCfg();
  }
}

export class VQTeamFettersutesTbl extends table(tbl.VQTeamFettersutes, "id") {}

export class VQTeamFightSettingTbl extends settings(tbl.VQTeamFightSetting) {}

/**
 * Built on `sheet` because its `getCfg` takes a pair of columns instead of the key; the lookup by
 * key is `getCfgById`.
 */
export class VQTeamTreasureTbl extends sheet(tbl.VQTeamTreasure, "id") {
  /** `fightType` is the depth, from 1. For a side line's run, `mainland` is the side line. */
  static getCfg(mainland: number, fightType: number): VQTeamTreasureTbl | undefined {
    return VQTeamTreasureTbl.getAllCfg().find(
      (row) => row.mainland === mainland && row.fightType === fightType,
    );
  }

  static getCfgById(id: number): VQTeamTreasureTbl | undefined {
    return VQTeamTreasureTbl.DIC?.get(id);
  }
}

export class VQTeamTreasureMonTbl extends table(tbl.VQTeamTreasureMon, "id") {}

export class VQTeamTreasureBoxTbl extends table(tbl.VQTreasureBox, "id") {}

export class VQTeamTreasureChatTbl extends recruitLines(tbl.VQTreasureChat) {}

export class VQTeamTreasureMainTbl extends table(tbl.VQTreasureMain, "id") {}

export class VQTreasureMonsterRewardTbl extends table(tbl.VQTreasureMonsterReward, "id") {}

export class VQTreasureMonsterSkillTbl extends table(tbl.VQTreasureMonsterSkill, "id") {}

export class VQTeamTreasureOccasionalTbl extends table(tbl.VQTreasureOccasional, "id") {}

export class VQTeamTreasureSetTbl extends settings(tbl.VQTreasureSet) {}
