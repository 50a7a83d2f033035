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
import type { Command, OneWay, Push } from "./layout";

/** The player's own counts and marks on the guild map. */
export interface GuildMapCounters {
  radarLv: number;
  radarExp: number;
  radarNum: number;
  radarNumLastTime: number;
  radarCount: number;
  lastMoveTime: number;
  unlockCloudIds: [fog: number, task: number];
  taskId: number;
  scoreRewardId: number;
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
    ];
  }>;
  [eCmdType.unionMoveCampsite]: Command<{
    value: [cell: number];
    numbers: [moveTime: number];
    texts: [user: string, cell: string];
  }>;
  [eCmdType.unionSLGEvent]: Push<{
    numbers: [isRemoved: number];
    texts: [guild: string, event: Json<unionSLGEvent>];
  }>;
  /** Answered by `unionSLGEvent`. */
  [eCmdType.unionSLGSummon]: OneWay<{ strvalue: [eventOrMonster: string] }>;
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
    texts: [guild: string, army: Json<unionSLGUser>];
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
  [eCmdType.unionSLGExplore]: Command<{
    strvalue: [radarGuid: string];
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
  /** Answered by `unionMassBroadcast`. */
  [eCmdType.unionSLGMassJoin]: OneWay<{ value: [isJoining: number]; strvalue: [rally: string] }>;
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
  [eCmdType.slgFightInfo]: Push<{ texts: [reports: Json<slgFightReport[]>] }>;
  /** An empty guid stands for all reports. */
  [eCmdType.slgFightInfoReward]: Command<{
    value: [action: GuildFightInfoActionCode];
    strvalue: [guid: string];
    numbers: [action: GuildFightInfoActionCode];
    texts: [guids: Json<string[]>, inv: InventoryText];
  }>;
  [eCmdType.unionMistExplore]: Command<{
    value: [fog: number];
    numbers: [fog: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.unionSLGTask]: Push<{ numbers: [task: number]; texts: [inv: InventoryText] }>;
  [eCmdType.unionExplorerScoreReward]: Command<{
    value: [reward: number];
    numbers: [reward: number];
  }>;
  /** Also pushed. */
  [eCmdType.unionEmotion]: Command<{
    strvalue: [emotion: string];
    texts: [byUser: Json<Record<string, { emotion: string; time: number }>>];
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
    texts: [petsByUser: Json<Record<string, DeputyGS2C[]>>];
  }>;
}
