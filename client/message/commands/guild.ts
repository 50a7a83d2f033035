/*
 * Types what each guild message carries, so that sender and handler agree at compile time; nothing
 * here runs. `Command` entries pair a request (`value`, `strvalue`) with its reply (`numbers`,
 * `texts`), `Push` entries have only the latter and `OneWay` ones only the former. Records travel
 * as JSON inside single texts. The player's own membership arrives through `unionUserData`, which
 * creating, joining and quitting rely on rather than on their own replies.
 */
import type { eRankType, eUnionJob, GuildMemberChange, GuildMemberRank } from "../enums";
import type { InventoryText, Json } from "../json";
import type {
  cUnionData,
  cUnionDataList,
  cUnionGiftBag,
  cUnionMember,
  cUnionRankData,
  unionLog,
  unionUserDataBase,
} from "../vq/unionData";
import type { userBaseInfo } from "../vq/userInfo";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/**
 * What `score` measures is not in the row: it depends on the `kind` that `unionDonateRank` sends
 * beside the list.
 */
export interface MemberRankRow extends userBaseInfo {
  score: number;
}

/** The last two are numbers. */
export type GuildFieldTexts = [
  name: string,
  logo: string,
  declaration: string,
  notice: string,
  namePrefix: string,
  combatLimit: string,
  needReview: string,
];

/**
 * Position is what counts in these tuples. The labels are documentation only, so swapping two
 * elements of the same type still compiles on both sides.
 */
export interface GuildCommands {
  /** The player's own membership; empty texts when he has none. */
  [eCmdType.unionUserData]: Push<{
    /**
     * Test for "" before parsing, since an empty string is not valid JSON and `JSON.parse` throws
     * on it.
     */
    texts: [membership: Json<unionUserDataBase> | "", guild: Json<cUnionData> | ""];
  }>;
  /** `unionUserData` follows. */
  [eCmdType.unionCreate]: Command<{
    value: [combatLimit: number, needReview: number];
    strvalue: [name: string, logo: string, declaration: string, namePrefix: string];
  }>;
  [eCmdType.unionInfo]: Command<{ strvalue: [guild: string]; texts: [guild: Json<cUnionData>] }>;
  /** An empty text keeps its field, "$" clears it. */
  [eCmdType.unionSet]: Command<{
    /**
     * All seven places must be filled. To change the notice alone, send ["", "", "", "new text",
     * "", "", ""]. The two numbers go as texts here, unlike in `unionCreate`, so that "" can mean
     * unchanged while "0" stays a value.
     */
    strvalue: GuildFieldTexts;
    numbers: [kind: number];
    texts: [guild: Json<cUnionData> | ""];
  }>;
  [eCmdType.unionList]: Command<{ texts: [guilds: Json<cUnionDataList[]>] }>;
  /** Page 0 lists the guilds with ruins. */
  [eCmdType.unionAllList]: Command<{
    value: [page: number];
    numbers: [page: number, pages: number, total: number];
    texts: [guilds: Json<cUnionDataList[]>];
  }>;
  [eCmdType.unionFind]: Command<{
    strvalue: [name: string];
    texts: [guild: Json<cUnionDataList> | ""];
  }>;
  /** Where he is let in at once, `unionUserData` comes instead. */
  [eCmdType.unionJoin]: Command<{
    /**
     * A single guild still goes as a list of one. Code that waits for the reply must also accept
     * the push that may take its place.
     */
    strvalue: [guilds: Json<string[]>];
    texts: [appliedTo: Json<string[]>];
  }>;
  /**
   * Two separate lists rather than one of pairs; the type does not tie their lengths together.
   */
  [eCmdType.unionMyApplyList]: Push<{ texts: [guilds: Json<string[]>, times: Json<number[]>] }>;
  [eCmdType.unionApplyList]: Command<{ texts: [applicants: Json<cUnionMember[]>] }>;
  [eCmdType.unionAgree]: Command<{
    value: [isAgreed: number];
    /**
     * One `isAgreed` covers the whole list, so accepting some applicants and refusing others takes
     * two requests.
     */
    strvalue: [users: Json<string[]>];
    numbers: [isAgreed: number];
    texts: [users: Json<string[]>];
  }>;
  [eCmdType.unionMembers]: Command<{ texts: [members: Json<cUnionMember[]>] }>;
  [eCmdType.unionMemberChg]: Push<{
    numbers: [kind: GuildMemberChange];
    texts: [member: Json<cUnionMember>];
  }>;
  [eCmdType.unionNickNameChange]: Push<{ texts: [user: string, nickname: string] }>;
  /** `unionUserData` comes ahead of the reply. Only the leader dissolves his guild. */
  [eCmdType.unionQuit]: Command<{ value: [isDissolving: number] }>;
  [eCmdType.unionKick]: Command<{ strvalue: [user: string]; texts: [user: string] }>;
  [eCmdType.unionPosition]: Command<{
    value: [job: eUnionJob];
    strvalue: [user: string];
    numbers: [job: eUnionJob];
    texts: [user: string];
  }>;
  [eCmdType.unionImpeach]: Command<{
    numbers: [isDone: number];
    texts: [impeacher: string, leader: string];
  }>;
  [eCmdType.unionShutUp]: Command<{
    value: [seconds: number];
    strvalue: [user: string];
    /**
     * The request gives a duration, the reply an end time; the two are not interchangeable.
     */
    numbers: [endTime: number];
    texts: [user: string];
  }>;
  [eCmdType.unionLog]: Command<{ numbers: [isWhole: number]; texts: [lines: Json<unionLog[]>] }>;
  [eCmdType.unionLvUp]: Push<{
    /**
     * Six plain numbers, read by position: the compiler cannot notice if `dayExp` and `dayExpTime`
     * change places.
     */
    numbers: [
      level: number,
      exp: number,
      dayExp: number,
      dayExpTime: number,
      escortTime: number,
      escortExp: number,
    ];
  }>;
  [eCmdType.unionResetData]: Push;
  [eCmdType.unionSign]: Command<{
    value: [isPaid: number];
    numbers: [count: number, time: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.unionSameNameReward]: Command<{ value: [tier: number]; numbers: [tier: number] }>;
  [eCmdType.unionActive]: Push<{
    numbers: [day: number, dayTime: number, week: number, weekTime: number];
    texts: [claimed: Json<number[]>];
  }>;
  /** Follows an `ActiveMsg`. */
  [eCmdType.unionActiveReward]: Push<{ texts: [claimed: Json<number[]>] }>;
  /** The last three are what the player has taken today. */
  [eCmdType.unionGiftBagList]: Command<{
    numbers: [giftLevel: number, chips: number, souvenirs: number, spoils: number, gold: number];
    texts: [bags: Json<cUnionGiftBag[]>];
  }>;
  [eCmdType.unionGiftBag]: Push<{
    /**
     * The same five numbers in the same order as in `unionGiftBagList`; keep both in step.
     */
    numbers: [giftLevel: number, chips: number, souvenirs: number, spoils: number, gold: number];
    texts: [bag: Json<cUnionGiftBag>];
  }>;
  /** At most 100 at once; each comes back as `unionGiftBag`. */
  [eCmdType.unionSnatchGiftBag]: OneWay<{ strvalue: [guids: Json<string[]>, tag: string] }>;
  [eCmdType.unionAnonymous]: Command<{
    value: [isAnonymous: number];
    numbers: [isAnonymous: number];
  }>;
  [eCmdType.guildBox]: Command<{
    value: [box: number];
    numbers: [box: number, countToday: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.guildRank]: Command<{
    value: [ranking: eRankType];
    numbers: [ranking: eRankType, ownPlace: number];
    /**
     * The score is a text, though the place is a number. Convert it before adding: "90" + 10 gives
     * "9010".
     */
    texts: [rows: Json<cUnionRankData[]> | "", ownScore: string];
  }>;
  [eCmdType.unionSLGRank]: Command<{
    value: [onlyTop: number];
    numbers: [ownPlace: number];
    texts: [rows: Json<cUnionRankData[]> | ""];
  }>;
  /** The guild's members by power, popularity or donations. */
  [eCmdType.unionDonateRank]: Command<{
    value: [kind: GuildMemberRank];
    /**
     * `ownValue` is in the measure that `kind` names, as are the scores of the rows.
     */
    numbers: [kind: GuildMemberRank, ownPlace: number, ownValue: number];
    texts: [rows: Json<MemberRankRow[]>];
  }>;
}
