/*
 * Serves the sheets of the guild boss, the mine, the rankings and the guild wonders. Rank rewards
 * are found by testing a rank against the range in each row, and wonders by their type and level.
 * Apart from these scans, the code computes one figure: the hourly work on a wonder, summed over
 * its builders according to the car each one uses.
 */
import type { unionWonderBuildBase } from "../../message/vq/unionWorks";
import { settings, table } from "./accessor";
import { inRange } from "./ranges";
import * as tbl from "./rows/guild";

export class VQGuildBossTbl extends table(tbl.VQGuildBoss, "guildlevel") {}

export class VQGuildBossHelpTbl extends table(tbl.VQGuildBossHelp, "id") {
  /**
   * Read anew on each access, since a static field would be filled when the class is defined and
   * not when its rows arrive.
   */
  static get ARRAY(): readonly VQGuildBossHelpTbl[] {
    return VQGuildBossHelpTbl.getAllCfg();
  }
}

export class VQGuildBossSettingTbl extends settings(tbl.VQGuildBossSetting) {}

export class VQGuildBossTaskTbl extends table(tbl.VQGuildBosstask, "id") {
  static get ARRAY(): readonly VQGuildBossTaskTbl[] {
    return VQGuildBossTaskTbl.getAllCfg();
  }
}

export class VQGuildChapterTbl extends table(tbl.VQGuildChapter, "id") {}

export class VQGuildMineTbl extends table(tbl.VQGuildMine, "id") {}

export class VQGuildMineLvTbl extends table(tbl.VQGuildMinelv, "lv") {}

export class VQGuildMineteamlvTbl extends table(tbl.VQGuildMineteamlv, "lv") {}

export class VQGuildPersonalRankingRewardTbl extends table(tbl.VQGuildPersonalRankingReward, "id") {
  static findCFG(rank: number): VQGuildPersonalRankingRewardTbl | undefined {
    // The first row whose range holds the rank wins, so ranges should not overlap. A rank outside
    // them all gives undefined, meaning no reward row.
    return VQGuildPersonalRankingRewardTbl.getAllCfg().find((row) => inRange(row.rank, rank));
  }
}

export class VQGuildRankingRewardTbl extends table(tbl.VQGuildRankingReward, "id") {
  static findCFG(rank: number): VQGuildRankingRewardTbl | undefined {
    return VQGuildRankingRewardTbl.getAllCfg().find((row) => inRange(row.rank, rank));
  }
}

export class VQGuildWonderTbl extends table(tbl.VQGuildWonder, "id") {
  static getCfgByTypeAndLv(type: number, level: number): VQGuildWonderTbl | undefined {
    // Expects one row for each pair of type and level; of duplicates, the first is returned.
    return VQGuildWonderTbl.getAllCfg().find(
      (row) => row.type === type && row.wonder_level === level,
    );
  }

  static getCfgArr(type: number): VQGuildWonderTbl[] {
    return VQGuildWonderTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQGuildWonderCarTbl extends table(tbl.VQGuildWonderCar, "id") {}

export class VQGuildWonderDescTbl extends table(tbl.VQGuildWonderDesc, "id") {
  static getCfgArr(type: number): VQGuildWonderDescTbl[] {
    return VQGuildWonderDescTbl.getAllCfg().filter((row) => row.type === type);
  }
}

export class VQGuildWonderDiceRewardTbl extends table(tbl.VQGuildWonderDiceReward, "id") {}

export class VQGuildWonderRankTbl extends table(tbl.VQGuildWonderRank, "id") {}

export class VQGuildWonderSettingTbl extends settings(tbl.VQGuildWonderSetting) {}

export class VQGuildWonderSkillTbl extends table(tbl.VQGuildWonderSkill, "id") {}

export class VQGuildWonderBuildTbl extends table(
  tbl.VQGuildWonderbuild,
  "type",
).of<VQGuildWonderBuildTbl>() {
  /** The work that these builders do in an hour; their cars count from 0. */
  getHourVal(builders: readonly Pick<unionWonderBuildBase, "curCar">[]): number {
    const byCar = [this.build, this.build2, this.build3];
    // Car 1 reads `build2`. A car outside 0 to 2, or one whose column is empty, works at the rate
    // of `build`. With rates of 10, 20 and 30, builders on cars 0, 1 and 5 give 10 + 20 + 10 = 40;
    // without builders the sum is 0.
    return builders.reduce((sum, { curCar }) => sum + (byCar[curCar] ?? this.build), 0);
  }
}
