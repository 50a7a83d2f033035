import type { BetKind, eTournamentChatType } from "../enums";
import type { InventoryText, Json } from "../json";
import type {
  cBetData,
  cBetPlayer,
  cTournamentChat,
  cTournamentFightDetail,
  cTournamentUser,
} from "../vq/tournamentData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

export interface TournamentEntrants {
  blueList: cTournamentUser[];
  redList: cTournamentUser[];
}

/** Whether the free coins of one pool are taken. */
export interface FreeBetCoin {
  qu: number;
  type: BetKind;
  isGet: boolean;
}

export interface TournamentCommands {
  /** Also pushed, once the entrants are known. */
  [eCmdType.tournamentInfo2]: Command<{
    numbers: [blueServer: number, redServer: number];
    texts: [byDivision: Json<Record<string, TournamentEntrants>>];
  }>;
  /** Those of the own server who would enter now. */
  [eCmdType.tournamentTempGroup]: Command<{
    value: [division: number];
    numbers: [division: number];
    texts: [entrants: Json<cTournamentUser[]>];
  }>;
  /** Bout 0 asks for all; later ones are pushed. */
  [eCmdType.tournamentFightDetail]: Command<{
    value: [division: number, bout: number];
    numbers: [division: number, bout: number];
    texts: [bouts: Json<cTournamentFightDetail[]>];
  }>;
  /** By division; also pushed. */
  [eCmdType.tournamentIsEnd]: Command<{ texts: [isOver: Json<number[]>, bouts: Json<number[]>] }>;
  /** Also pushed. */
  [eCmdType.tournamentChat]: Command<{
    value: [channel: eTournamentChatType];
    strvalue: [text: string];
    numbers: [channel: eTournamentChatType];
    texts: [line: Json<cTournamentChat>];
  }>;
  [eCmdType.tournamentChatHistory]: Command<{
    value: [channel: eTournamentChatType];
    numbers: [channel: eTournamentChatType];
    texts: [lines: Json<cTournamentChat[]>];
  }>;
  /** Gives an entrant a thumbs-up. */
  [eCmdType.tournamentNuve]: Command<{
    strvalue: [user: string];
    texts: [user: string, praised: Json<string[]>, inv: InventoryText];
  }>;
  [eCmdType.tournamentBetData]: Command<{
    texts: [pools: Json<cBetData[]>, ownBets: Json<cBetPlayer[]>, freeCoins: Json<FreeBetCoin[]>];
  }>;
  [eCmdType.tournamentUpdateBet]: Push<{ texts: [pool: Json<cBetData>] }>;
  [eCmdType.tournamentBet]: Command<{
    value: [kind: BetKind, division: number, option: number, coins: number];
    texts: [ownBets: Json<cBetPlayer[]>];
  }>;
  /** `tournamentBetData` follows. */
  [eCmdType.tournamentBetCoin]: Command<{ value: [row: number]; texts: [inv: InventoryText] }>;
  [eCmdType.tournamentBetSettle]: Push<{ texts: [ownBets: Json<cBetPlayer[]>] }>;
  [eCmdType.tournamentBetReward]: Command<{
    strvalue: [betGuid: string];
    texts: [inv: InventoryText, bet: Json<cBetPlayer>];
  }>;
  [eCmdType.tournamentRewardState]: Command<{
    numbers: [isOwnTaken: number, isServersTaken: number];
    texts: [praised: Json<string[]>, praisesByUser: Json<Record<string, number>>];
  }>;
  /** Claims the reward for taking part, or that of the whole server. */
  [eCmdType.tournamentReward]: Command<{
    value: [isServers: number];
    numbers: [isServers: number, winner: number, division: number];
    texts: [inv: InventoryText];
  }>;
}
