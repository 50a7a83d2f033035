import type { LookKind, PrivilegeEm, TalentAction, TrialClaim } from "../enums";
import type { BranchTaskEnds } from "../game/PlayerLevelMsg";
import type { TrialData } from "../game/PlayModeMsg";
import type { InventoryText, Json } from "../json";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** The privileges that the player has switched on (1) or off (0), by `PrivilegeEm`. */
export interface PrivilegeSwitches {
  privilege2: Record<string, number>;
}

export interface ProgressionCommands {
  [eCmdType.playerlevel_1]: Push<{ numbers: [level: number, levelTask: number, progress: number] }>;
  /**
   * Takes a title's spirit (1), collectible (2), task (3), pack (4) or arrival reward (5).
   * `VQ_OnePLData` follows.
   */
  [eCmdType.playerlevel_2]: Command<{
    value: [type: number, level: number, otherId: number];
    numbers: [type: number, level: number, otherId: number];
    texts: [inv: InventoryText];
  }>;
  /** `VQ_OnePLData` follows. */
  [eCmdType.playerlevel_3]: Command<{ value: [type: number, level: number] }>;
  /** Claims branch tasks. */
  [eCmdType.getZhiXianTask]: Command<{
    strvalue: [taskIds: Json<number[]>];
    texts: [inv: InventoryText, zxEndDic: Json<BranchTaskEnds>, claimed: Json<number[]>];
  }>;
  /** The record's `skillArr` goes ahead of the reply. */
  [eCmdType.useRoleSkill]: Command<{ value: [pos: number, skillId: number] }>;
  /** Head and head frame are both answered by frame x 10000 + head. */
  [eCmdType.changeTitle]: Command<{
    value: [kind: LookKind, id: number];
    numbers: [kind: LookKind, id: number];
  }>;
  /** Answered by `updatePrivilege`. */
  [eCmdType.userPrivilege]: OneWay<{ value: [privilege: PrivilegeEm, isOn: number] }>;
  [eCmdType.updatePrivilege]: Push<{ texts: [privileges: Json<PrivilegeSwitches>] }>;
  /** `UserRoleTalentData` follows. */
  [eCmdType.roleTalentType]: Command<{ value: [action: TalentAction, element: number] }>;
  [eCmdType.trial_get]: Command<{
    value: [action: TrialClaim, row: number];
    numbers: [action: TrialClaim, row: number];
    texts: [trial: Json<TrialData>, inv: InventoryText];
  }>;
  [eCmdType.trial_gift1]: Command<{
    value: [action: 1, serverDay: number];
    numbers: [action: number, serverDay: number];
    texts: [trial: Json<TrialData>, inv: InventoryText];
  }>;
}
