import type { QinLingItemCode } from "../enums";
import type { InventoryText, Json } from "../json";
import type { cQinlingTrialHelpLog, cQinlingTrialTeam, cQinlingTrialUser } from "../vq/teamData";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** The player's way through the guild's vault. */
export interface QinlingTrialInfo {
  level: number; // from 0
  baokuHP: number; // of the door ahead
  rewards: DoorRewards; // of a broken door, not yet taken
  normalChargeCount: number;
  powerChargeCount: number;
  accumDamage: number;
  rewardDamage: number; // stage rewards are paid up to here
  assistCount: number;
}

type DoorRewards = [item: number, count: number][];
type TeamOrNone = Json<cQinlingTrialTeam> | "";

export interface GuildTrialCommands {
  [eCmdType.qinlingTrialInfo]: Command<{
    texts: [info: Json<QinlingTrialInfo>, logs: Json<cQinlingTrialHelpLog[]>];
  }>;
  [eCmdType.qinlingTrialItems]: Push<{ numbers: [item: QinLingItemCode, value: number] }>;
  /** Knocks at the door with a normal (1) or a power charge (2). */
  [eCmdType.qinlingTrialOpenBaoku]: Command<{
    value: [charge: number];
    numbers: [
      charge: number,
      phase: number,
      level: number,
      doorHP: number,
      normalCharges: number,
      powerCharges: number,
    ];
    texts: [rewards: Json<DoorRewards>];
  }>;
  [eCmdType.qinlingTrialGetBaokuReward]: Command<{
    strvalue: [positions: Json<number[]>];
    texts: [positions: Json<number[]>, inv: InventoryText];
  }>;
  [eCmdType.qinlingTrialPreReward]: Command<{
    texts: [damageReached: string, damagePaid: string, inv: InventoryText];
  }>;
  [eCmdType.qinlingTrialLogs]: Command<{ texts: [logs: Json<cQinlingTrialHelpLog[]>] }>;
  [eCmdType.qinlingTrialPushLog]: Push<{ texts: [entry: Json<cQinlingTrialHelpLog>] }>;
  [eCmdType.qinlingTrialCreateTeam]: Command<{
    value: [level: number];
    texts: [team: Json<cQinlingTrialTeam>];
  }>;
  /** An empty error text means success. */
  [eCmdType.qinlingTrialInviteList]: Command<{ texts: [candidates: Json<cQinlingTrialUser[]>] }>;
  /** Also pushed. */
  [eCmdType.qinlingTrialInvite]: Command<{
    strvalue: [user: string];
    texts: [inviter: string, nickname: string, invitee: string, team: Json<cQinlingTrialTeam>];
  }>;
  [eCmdType.qinlingTrialAcceptInvite]: Command<{
    value: [isAccepted: number];
    strvalue: [team: string];
    numbers: [isAccepted: number];
    texts: [team: TeamOrNone];
  }>;
  /** Only the host's reply names the applicant. */
  [eCmdType.qinlingTrialApplyTeam]: Command<{
    strvalue: [team: string];
    texts: [team: string, applicant: Json<cQinlingTrialUser> | ""];
  }>;
  [eCmdType.qinlingTrialAcceptApply]: Command<{
    value: [isAccepted: number];
    strvalue: [applicant: string];
    numbers: [isAccepted: number];
    texts: [team: TeamOrNone];
  }>;
  [eCmdType.qinlingTrialJoinTeam]: Push<{ texts: [team: TeamOrNone] }>;
  /** An empty user is the player himself. */
  [eCmdType.qinlingTrialLeaveTeam]: Command<{
    strvalue: [user: string];
    texts: [user: string, team: TeamOrNone];
  }>;
  /** Answered by `teamFight`. */
  [eCmdType.qinlingTrialFight]: OneWay<{ value: [isInTeam: number]; strvalue: [team: string] }>;
}
