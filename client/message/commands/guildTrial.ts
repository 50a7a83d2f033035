import type { QinLingItemCode, RecruitChannel } from "../enums";
import type { InventoryText, Json } from "../json";
import type { cQinlingTrialHelpLog, cQinlingTrialTeam, cQinlingTrialUser } from "../vq/teamData";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** The player's way through the guild's vault. */
export interface QinlingTrialInfo {
  openTime: number; // the world's first moment, from which the rounds are counted
  serverPhase: number; // whose round it is; 0 before the first
  level: number; // from 0
  baokuHP: number; // of the door ahead
  rewards: DoorRewards; // of a broken door, not yet taken
  normalChargeCount: number;
  powerChargeCount: number;
  accumDamage: number;
  bestDamage: number; // of one talk in the round
  rewardDamage: number; // stage rewards are paid up to here
  assistCount: number;
  fightCount: number; // talks with the examiner today
  helpCount: number; // helps of the round that have brought a charge
  gifts: Record<number, number>; // packs bought in the round, by their row
  team: string; // the room he stands in
}

export type DoorRewards = [item: number | string, count: number][];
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
  /** Also pushed. An empty user plants a flag: somebody of the town comes at once. */
  [eCmdType.qinlingTrialInvite]: Command<{
    strvalue: [user: string];
    texts: [inviter: string, nickname: string, invitee: string, team: Json<cQinlingTrialTeam>];
  }>;
  /** The host hears by name who has refused. */
  [eCmdType.qinlingTrialAcceptInvite]: Command<{
    value: [isAccepted: number];
    strvalue: [team: string];
    numbers: [isAccepted: number];
    texts: [team: TeamOrNone, guest?: string];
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
  /** To both, whenever somebody has come or gone. Without a room it is over. */
  [eCmdType.qinlingTrialJoinTeam]: Push<{
    texts: [user: string, guid: string, team: TeamOrNone];
  }>;
  /** An empty user is the player himself. */
  [eCmdType.qinlingTrialLeaveTeam]: Command<{
    strvalue: [user: string];
    texts: [user: string, team: TeamOrNone];
  }>;
  /** Answered by `teamFight`, which both members of a team get. */
  [eCmdType.qinlingTrialFight]: OneWay<{ value: [isInTeam: number]; strvalue: [team: string] }>;
  /** A normal (1) or a power charge (2). */
  [eCmdType.qinlingTrialBuyCharge]: Command<{
    value: [charge: number];
    texts: [inv: InventoryText];
  }>;
  /** Cries for a second player. */
  [eCmdType.qinlingTrialRecruit]: Command<{
    value: [channel: RecruitChannel];
    strvalue: [typed: string];
    numbers: [time: number];
  }>;
}
