import type { GuildFightInfoActionCode, unionSLGType, UnitType } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { InventoryText, Json } from "../json";
import type { cUnionDataList, cUnionMember } from "../vq/unionData";
import type {
  slgFightReport,
  slgMassInfo,
  unionCampsiteData,
  unionSLGEvent,
  unionSLGUser,
  unionWonderData,
} from "../vq/unionWorld";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** A count that grows back or lapses, with the time from which it counts. */
export type TimedCount = [count: number, time: number];

/** The player's own counts and marks on the guild map. */
export interface GuildMapCounters {
  attacks: TimedCount;
  activityAttacks: TimedCount;
  summons: TimedCount;
  extraRewards: TimedCount;
  clerksBeaten: number;
  radar: [level: number, exp: number, charges: number, chargesTime: number, useCount: number];
  lastMoveTime: number;
  unlockCloudIds: [fog: number, task: number];
  scoreRewardId: number;
}

/** What a member shows: "kind_picture". */
export interface MemberEmotion {
  username: string;
  emotionStr: string;
}

/** The strongest pet of a member. */
export interface MemberPet {
  username: string;
  pet: DeputyGS2C | null;
}

type Camps = Record<string, unionCampsiteData>;
/** By account, then by target. */
type Armies = Record<string, Record<string, unionSLGUser>>;
type Events = Record<string, unionSLGEvent>;

export interface GuildWorldCommands {
  [eCmdType.unionSLGInfo]: Command<{
    texts: [
      camps: Json<Camps>,
      armies: Json<Armies>,
      events: Json<Events>,
      radarEvents: Json<Events>,
      rallies: Json<Record<string, slgMassInfo>>,
      rallyTimes: Json<number[]>,
      wonders: Json<Record<string, unionWonderData>>,
      counters: Json<GuildMapCounters>,
    ];
  }>;
  [eCmdType.unionSLGCount]: Push<{
    numbers: [
      attacks: number,
      attacksTime: number,
      activityAttacks: number,
      activityTime: number,
      summons: number,
      summonsTime: number,
      extraRewards: number,
      extraRewardsTime: number,
      clerksBeaten: number,
    ];
  }>;
  [eCmdType.unionMoveCampsite]: Command<{
    value: [cell: number];
    numbers: [moveTime: number];
    texts: [user: string, cell: string];
  }>;
  /** A member's camp is new on the map, or has gone from it. */
  [eCmdType.unionSLGCamp]: Push<{
    numbers: [isRemoved: number];
    texts: [camp: Json<unionCampsiteData>];
  }>;
  [eCmdType.unionSLGEvent]: Push<{
    numbers: [isRemoved: number];
    texts: [event: Json<unionSLGEvent>];
  }>;
  /** `exploreType` is that of the event to call. It comes as `unionSLGEvent`, ahead of the reply. */
  [eCmdType.unionSLGSummon]: Command<{ value: [exploreType: number]; texts: [event: string] }>;
  [eCmdType.unionExtraEventShare]: Command<{
    strvalue: [eventGuid: string];
    texts: [eventGuid: string];
  }>;
  [eCmdType.unionSLGDispatch]: Command<{
    strvalue: [eventGuid: string];
    texts: [army: Json<unionSLGUser>];
  }>;
  [eCmdType.unionSLGDispatchStop]: Command<{
    strvalue: [targetGuid: string];
    texts: [army: Json<unionSLGUser>];
  }>;
  [eCmdType.unionSLGUserChg]: Push<{
    numbers: [isRemoved: number];
    texts: [army: Json<unionSLGUser>];
  }>;
  [eCmdType.unionSLGRadarInfo]: Push<{
    numbers: [level: number, exp: number, charges: number, chargesTime: number, useCount: number];
  }>;
  [eCmdType.unionSLGRadarEvent]: Push<{
    numbers: [isRemoved: number];
    texts: [event: Json<unionSLGEvent>];
  }>;
  [eCmdType.unionSLGRadarDispatch]: Command<{
    strvalue: [radarGuid: string];
    texts: [army: Json<unionSLGUser>];
  }>;
  /** Searches with the radar. What is found comes as `unionSLGRadarEvent`, ahead of the reply. */
  [eCmdType.unionSLGExplore]: Command<{
    numbers: [unused1: number, kind: unionSLGType, cell: number];
    texts: [eventGuid: string];
  }>;
  [eCmdType.unionSLGMass]: Command<{
    value: [timeIndex: number, element: UnitType, isRally: number];
    strvalue: [eventGuid: string];
    texts: [rally: Json<slgMassInfo> | ""];
  }>;
  [eCmdType.unionMassBroadcast]: Push<{
    numbers: [isRemoved: number];
    texts: [rally: Json<slgMassInfo>];
  }>;
  /** Joins, applies, or refuses an invitation. The rally follows as `unionMassBroadcast`. */
  [eCmdType.unionSLGMassJoin]: Command<{
    value: [isJoining: number];
    strvalue: [rally: string];
    numbers: [hasJoined: number];
    texts: [rally: string];
  }>;
  [eCmdType.unionSLGDisMass]: Command<{
    strvalue: [rally: string, user: string];
    texts: [rally: string, user: string];
  }>;
  [eCmdType.unionSLGMassApplyAgree]: Command<{
    value: [isAgreed: number];
    strvalue: [rally: string, applicant: string];
    numbers: [isAgreed: number];
    texts: [rally: string, applicant: string];
  }>;
  /** Also pushed. */
  [eCmdType.unionMassInvite]: Command<{
    strvalue: [rally: string, user: string];
    texts: [user: string, nickname: string, rally: string];
  }>;
  [eCmdType.unionRemoveSelfFromMassInvite]: Command<{
    strvalue: [rally: string];
    texts: [rally: string];
  }>;
  /** The reply's number is the reverse of the request's. */
  [eCmdType.unionSetNoApplyJoin]: Command<{
    value: [isFree: number];
    strvalue: [rally: string];
    numbers: [needsApplying: number];
    texts: [rally: string];
  }>;
  /** The times of automatic rallies; also pushed. */
  [eCmdType.unionMassSet]: Command<{
    strvalue: [times: Json<number[]>];
    texts: [times: Json<number[]>];
  }>;
  [eCmdType.unionMassTaskReward]: Command<{
    value: [isFinal: number];
    numbers: [type: number];
    texts: [claimed: Json<number[]> | ""];
  }>;
  /** With the player's points of exploration this week: each march may bring some. */
  [eCmdType.slgFightInfo]: Push<{
    numbers: [explored: number];
    texts: [reports: Json<slgFightReport[]>];
  }>;
  /** An empty guid stands for all reports. Also pushed, when old ones make room. */
  [eCmdType.slgFightInfoReward]: Command<{
    value: [action: GuildFightInfoActionCode];
    strvalue: [guid: string];
    numbers: [action: GuildFightInfoActionCode];
    texts: [guids: Json<string[]>, inv: InventoryText];
  }>;
  /** A fog was lifted. */
  [eCmdType.unionMistExplore]: Push<{ numbers: [fog: number]; texts: [inv: InventoryText] }>;
  [eCmdType.unionSLGTask]: Push<{ numbers: [task: number]; texts: [inv: InventoryText] }>;
  [eCmdType.unionExplorerScoreReward]: Command<{
    value: [reward: number];
    numbers: [reward: number];
  }>;
  /** Also pushed. */
  [eCmdType.unionEmotion]: Command<{
    strvalue: [emotion: string];
    texts: [byUser: Json<Record<string, MemberEmotion>>];
  }>;
  [eCmdType.unionChangeSkin]: Push<{
    numbers: [cloth: number, weapon: number, wing: number, weapon2: number, tent: number];
    texts: [user: string];
  }>;
  [eCmdType.unionOtherSLG]: Command<{
    strvalue: [guild: string];
    texts: [
      guild: string,
      members: Json<cUnionMember[]>,
      camps: Json<Camps>,
      armies: Json<Armies>,
      events: Json<Events>,
      summary: Json<cUnionDataList>,
    ];
  }>;
  [eCmdType.unionOtherMember]: Command<{
    strvalue: [users: Json<string[]>];
    texts: [users: Json<string[]>, members: Json<cUnionMember[]>];
  }>;
  [eCmdType.unionOtherPet]: Command<{
    strvalue: [users: Json<string[]>];
    texts: [pets: Json<MemberPet[]>];
  }>;
}
