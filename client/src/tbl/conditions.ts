/*
 * Measures how far the player is with conditions and achievements, as pairs of reached and target.
 * Rows of the condition sheet, and goals of the condition kind, all end in `conditionProgress`,
 * which gets the player's own record and a standing built from the guild and tower managers;
 * `isMet` turns the pair into yes or no. Without a record these paths give [0, 0]. Achievements
 * are grouped in `GroupDIC` by `onLoad`, so their lists stay empty until the rows are in.
 */
import { ServerCounter, TaskType } from "../../message/enums";
import type { UserDataGS2C } from "../../message/game/UserDataGS2C";
import { game } from "../game";
import { table } from "./accessor";
import {
  conditionProgress,
  getEquipNumByQuality,
  getMaxCollectionPresetPrice,
  getMonsterRewardFinishIdArr,
  getSideArr,
  isMet,
  type Progress,
  type Standing,
} from "./conditionCatalogue";
import { Dictionary } from "./Dictionary";
import { VQFriendshipLevelTbl } from "./friends";
import { append } from "./groups";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/basics";

const NO_SUCH_CONDITION = "id错误，没有找到对应的升级条件";

/**
 * The kinds that the first number of an unlock pair may name; `isUnlock` treats every other number
 * as locked.
 */
enum UnlockType {
  FromStart = 0,
  MainTask = 2,
}

/**
 * `Claimable` is 0 and therefore falsy, so compare with the members instead of testing for truth.
 */
export enum AchievementStatus {
  Claimable = 0,
  Open = 1,
  Claimed = 3,
}

/** The conditions as they stand for the player at this client; the server asks the catalogue. */
export class UpgradeconditionTbl extends table(tbl.Upgradecondition, "id") {
  static readonly getEquipNumByQuality = getEquipNumByQuality;
  static readonly getMonsterRewardFinishIdArr = getMonsterRewardFinishIdArr;
  static readonly getMaxCollectionPresetPrice = getMaxCollectionPresetPrice;
  static readonly getSideArr = getSideArr;

  static getDescNum(type: number, param1: number, param2: number): Progress {
    const ud = ownRecord();
    return ud ? conditionProgress(ud, type, param1, param2, ownStanding()) : [0, 0];
  }

  static chkStatusByType(type: number, param1: number, param2: number): boolean {
    return isMet(UpgradeconditionTbl.getDescNum(type, param1, param2));
  }

  /** No condition is a met one. */
  static chkStatus(id: number | null | undefined): boolean {
    // Null, undefined and 0 all mean that no condition is set. An id that is set but has no row is
    // logged by `conditionRow` and counts as not met.
    if (!id) return true;
    const row = conditionRow(id);
    return !!row && UpgradeconditionTbl.chkStatusByType(row.type, row.param1, row.param2);
  }

  /** The first pair [unlock type, value] decides. */
  static isUnlock(config: readonly (readonly number[])[], _type = 1): boolean {
    // An empty config leaves `type` undefined, which equals neither kind and so reads as locked.
    // [[0, 0]] is open at once, while [[2, 305]] asks whether task 305 is completed.
    const [type, value] = config.at(0) ?? [];
    if (type === UnlockType.MainTask) return game.DataCenter?.ins.chkCompleteTaskId(value) ?? false;
    return type === UnlockType.FromStart;
  }

  /** `isComp`: the step is done, so what it used up must not show as missing. */
  static getDesc(id: number, isComp = false): string {
    const row = conditionRow(id);
    if (!row) return "";
    const [reached, target] = UpgradeconditionTbl.getDescNum(row.type, row.param1, row.param2);
    const current = isComp ? target : reached;
    // A pair of zeros means there is nothing to count, so the description stands alone. Otherwise
    // the count is capped: 7 reached of 5 is shown as (5/5).
    if (current === 0 && target === 0) return row.des;
    return `${row.des}(${Math.min(current, target)}/${target})`;
  }

  static getDesc2(type: number, param1: number, param2: number): string {
    const [current, counted] = UpgradeconditionTbl.getDescNum(type, param1, param2);
    // A pair of zeros is shown as 0/1 in red. The colour is chosen before the cap, so 7 of 5 is
    // white and reads 5/5.
    const target = current === 0 && counted === 0 ? 1 : counted;
    const color = current >= target ? "#ffffff" : "#ff0000";
    return `[color=${color}]${Math.min(current, target)}[/color]/${target}`;
  }
}

export class VQAchievementTbl extends table(tbl.VQAchievement, "id").of<VQAchievementTbl>() {
  static readonly GroupDIC = new Dictionary<number, VQAchievementTbl[]>();

  /** The first unclaimed row of each group, or with `getAll` every row, of these lists. */
  static override getAllCfg(types = [0, 1], getAll = false): VQAchievementTbl[] {
    const unclaimed = (row: VQAchievementTbl) =>
      VQAchievementTbl.checkAchiStatu(row) !== AchievementStatus.Claimed;
    return VQAchievementTbl.GroupDIC.values.flatMap((group) => {
      const wanted = group.filter((row) => types.includes(row.type));
      // Rows are tried in load order. The empty array makes `flatMap` drop a group in which every
      // wanted row is claimed.
      return getAll ? wanted : (wanted.find(unclaimed) ?? []);
    });
  }

  static checkAchiStatu(
    row: VQAchievementTbl,
    ud = ownRecord(),
    standing = ownStanding(),
  ): AchievementStatus {
    // The claimed list is asked before the progress, so a claimed row stays claimed even if its
    // count falls again later.
    if (ud?.achieveData.gettedIdArr.includes(row.id)) return AchievementStatus.Claimed;
    return isMet(row.getProgress(ud, standing))
      ? AchievementStatus.Claimable
      : AchievementStatus.Open;
  }

  getProgress(ud = ownRecord(), standing = ownStanding()): Progress {
    return goalProgress(this, ud, standing);
  }

  override onLoad(): void {
    append(VQAchievementTbl.GroupDIC, this.group, this);
  }
}

type Goal = Pick<tbl.VQAchievement, "achieve_type" | "sub_type" | "param1" | "param2">;

/** How far a player is with a goal that counts from the beginning of his game. */
export function goalProgress(
  { achieve_type, sub_type, param1, param2 }: Goal,
  ud = ownRecord(),
  standing = ownStanding(),
): Progress {
  switch (achieve_type) {
    case TaskType.Count:
    case TaskType.Count2:
      // A partner who takes no more presents can't raise the counter, so the goal is reported as
      // full.
      if (sub_type === ServerCounter.PartnerGifts && isFamily(ud, param1)) return [param2, param2];
      return [ud?.achieveData.getType1One(sub_type, param1)?.[0]?.val ?? 0, param2];
    case TaskType.Condition:
      return ud ? conditionProgress(ud, sub_type, param1, param2, standing) : [0, 0];
    case TaskType.FuncOpen:
      return [0, param1];
    default:
      return [0, 1];
  }
}

/** Such a partner takes no more presents, however few he has had. */
function isFamily(ud: UserDataGS2C | undefined, partner: number): boolean {
  // The level is compared with the number of friendship rows of this partner: with 5 rows, level 5
  // is the top. An unknown partner has level 0 and fails the first test.
  const level = ud?.flData.dic[partner]?.lv ?? 0;
  return level > 0 && level === VQFriendshipLevelTbl.dataByType[partner]?.length;
}

function conditionRow(id: number): UpgradeconditionTbl | undefined {
  const row = UpgradeconditionTbl.getCfg(id);
  if (!row) console.log(NO_SUCH_CONDITION);
  return row;
}

function ownStanding(): Standing {
  return {
    inGuild: game.VQGuildMgr?.ins.inGuild,
    // A function, so that a layer is looked up just for the land a condition asks about; a land
    // without info counts as layer 0.
    towerLayer: (landId) => game.VQLevelLayerCtr?.ins.getInfoByLand(landId)?.layer ?? 0,
  };
}
