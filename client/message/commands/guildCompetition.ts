/*
 * Types the guild competition's messages by command code, pairing what the client sends in `value`
 * and `strvalue` with what comes down in `numbers` and `texts`. All of it is erased on compiling,
 * so no message is checked against it at run time. Meaning hangs on position in the tuples, the
 * labels being only for the reader, so reordering elements changes what both ends must agree on.
 */
import type { eUnionRankingCompetitionStatus } from "../enums";
import type { Json, Plain } from "../json";
import type {
  cUnionRankingCompetitionFightInfo,
  cUnionRankingCompetitionUserInfo,
} from "../vq/unionCompetition";
import type { cUnionRankData } from "../vq/unionData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

type Members = Json<cUnionRankingCompetitionUserInfo[]>;

/** Who meets whom in a group, and how it has ended. The guilds stand by their ids. */
export interface CompetitionGroup {
  /**
   * `first` and `second` below are looked up in this list by guild id.
   */
  guilds: Plain<cUnionRankData>[];
  matches: {
    day: number;
    first: string;
    second: string;
    firstScore: number;
    secondScore: number;
  }[];
}

export interface GuildCompetitionCommands {
  [eCmdType.unionRankingCompetitionInfo]: Command<{
    numbers: [
      status: eUnionRankingCompetitionStatus,
      isGrouped: number,
      isSignedUp: number,
      place: number,
      score: number,
      stamina: number,
      staminaTime: number,
    ];
    /**
     * Either text can be empty on its own, so test each for "" before parsing: an empty string is
     * not valid JSON.
     */
    texts: [own: Json<cUnionRankData> | "", opponent: Json<cUnionRankData> | ""];
  }>;
  [eCmdType.unionRankingCompetitionSignUp]: Command<{
    strvalue: [guild: string];
    texts: [guild: string, user: string];
  }>;
  [eCmdType.unionRankingCompetitionUserSignUp]: Command<{ texts: [members: Members] }>;
  [eCmdType.unionRankingCompetitionOtherSignUp]: Command<{
    strvalue: [guild: string];
    texts: [guild: string, members: Members];
  }>;
  [eCmdType.unionRankingCompetitionAdjustPosition]: Command<{
    value: [position: number];
    strvalue: [user: string];
    numbers: [adjustTime: number];
    texts: [mover: string, moved: string, members: Members];
  }>;
  [eCmdType.unionRankingCompetitionGroupInfo]: Command<{
    texts: [group: Json<CompetitionGroup> | ""];
  }>;
  [eCmdType.unionRankingCompetitionFightRank]: Push<{ texts: [rows: Json<cUnionRankData[]>] }>;
  [eCmdType.unionRankingCompetitionFightRecord]: Push<{
    numbers: [day: number, match: number, firstScore: number, secondScore: number];
    texts: [
      fights: Json<cUnionRankingCompetitionFightInfo>,
      firstGuild: string,
      secondGuild: string,
    ];
  }>;
  [eCmdType.unionRankingCompetitionFightRecordGet]: Command<{
    value: [day: number];
    strvalue: [guild: string];
    /**
     * Repeats the day asked for: a request with `value` [3] is answered with 3 here, which ties
     * the matches to their day.
     */
    numbers: [day: number];
    texts: [
      matches: Json<cUnionRankingCompetitionFightInfo[]>,
      first: Json<cUnionRankData>,
      second: Json<cUnionRankData> | "", // a guild may have nobody to meet that day
    ];
  }>;
}
