import type { BoutAction, PavilionAction, StoneTalkAction, TradeRecordAction } from "../enums";
import type { InventoryText, Json } from "../json";
import type { Appraisals } from "../vq/appraisal";
import type { cEmail } from "../vq/auctionData";
import type {
  GambleAuctionChatData,
  GambleAuctionData,
  GambleDay,
  GambleStoneData,
  GambleStoneGuessData,
  GambleStoneGuest,
  GambleStoneResultData,
} from "../vq/gambleStone";
import type { NTBet, NTContest, VQ_UserNTData } from "../vq/VQRareTreasureMsg";
import type { OneRedPacketRainData } from "../vq/VQRedPacketMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

export interface StonesCommands {
  /**
   * The running bout, and the event of the day; also pushed at each change. Only the buyer
   * knocks on his stone. The guests come when their list has changed. What the cutting has not shown
   * yet (`gjId`, further signs) stays on the server.
   */
  [eCmdType.gambleStone1]: Command<{
    value: [action: BoutAction];
    texts: [
      stone: Json<GambleStoneData> | "",
      guests: Json<GambleStoneGuest[]> | "",
      day: Json<GambleDay> | "",
    ];
  }>;
  /** Snatches the stone on sale, at this price or the lower one that it has sunk to. */
  [eCmdType.gambleStone2]: Command<{
    value: [price: number];
    strvalue: [stoneId: string];
    texts: [stone: Json<GambleStoneData>, inv: InventoryText];
  }>;
  /** Guesses: 1 the buyer gains, 2 he loses. */
  [eCmdType.gambleStone3]: Command<{
    value: [guess: number];
    strvalue: [stoneId: string];
    texts: [guess: Json<GambleStoneGuessData>, inv: InventoryText];
  }>;
  /** Also pushed, when the day's stone is laid out in the pavilion. */
  [eCmdType.gambleStone4]: Command<{
    value: [action: PavilionAction];
    strvalue: [guid: string];
    numbers: [hasChanged: number];
    texts: [guid: string, rain: Json<OneRedPacketRainData>, inv: InventoryText | ""];
  }>;
  /** The past bouts, newest first; also pushed when one ends. */
  [eCmdType.gambleStone5]: Command<{ texts: [results: Json<GambleStoneResultData[]>] }>;
  /** Claims what a guess has won. Pushed without a delta: at the login, and when guesses are decided. */
  [eCmdType.gambleStone6]: Command<{
    strvalue: [stoneId: string];
    texts: [guesses: Json<GambleStoneGuessData[]>, inv: InventoryText | ""];
  }>;
  /**
   * Enters the stone auction: its stones, who is there, the event of the day, and when the next stones
   * are put up. Also pushed, with the guests only when somebody has come. What is in a stone stays on the server until it
   * has been cut.
   */
  [eCmdType.ga_update]: Command<{
    numbers: [nextOpening: number];
    texts: [
      stones: Json<GambleAuctionData[]>,
      guests: Json<GambleStoneGuest[]> | "",
      day: Json<GambleDay> | "",
    ];
  }>;
  [eCmdType.ga_auction]: Command<{
    value: [price: number];
    strvalue: [stoneId: string];
    texts: [inv: InventoryText, stone: Json<GambleAuctionData>];
  }>;
  [eCmdType.ga_setHeart]: Command<{
    value: [price: number];
    strvalue: [stoneId: string];
    texts: [inv: InventoryText, stone: Json<GambleAuctionData>];
  }>;
  /** The trade records; a knock is one on a bought stone. Also pushed. */
  [eCmdType.ga_history]: Command<{
    value: [action: TradeRecordAction];
    strvalue: [] | [emailGuids: Json<string[]>] | [emailGuid: string];
    numbers: [action: TradeRecordAction];
    texts: [records: Json<cEmail[]>, inv: InventoryText];
  }>;
  /** What is said about a stone. Also pushed, as `Say`. */
  [eCmdType.ga_chatList]: Command<{
    value: [action: StoneTalkAction];
    strvalue: [stoneId: string, line?: string];
    numbers: [action: StoneTalkAction];
    texts: [stoneId: string, lines: Json<GambleAuctionChatData[]>];
  }>;
  [eCmdType.nt_data]: Push<{ texts: [treasures: Json<VQ_UserNTData>] }>;
  /** `ntId` is the found treasure's. */
  [eCmdType.nt_bet]: Command<{
    value: [stake: number];
    strvalue: [ntId: string];
    texts: [bet: Json<NTBet>, inv: InventoryText];
  }>;
  /** The running contest, as this player sees it; also pushed. */
  [eCmdType.nt_contest]: Command<{ texts: [contest: Json<NTContest>] }>;
  /** Looks for a treasure. */
  [eCmdType.nt_find]: Command<{ texts: [found: Json<NTBet>, inv: InventoryText] }>;
  [eCmdType.nt_betReward]: Command<{
    strvalue: [ntId: string];
    texts: [bet: Json<NTBet>, inv: InventoryText];
  }>;
  /** The appraisal pavilion; also pushed. A guess hands in a thing, 0 only looks. */
  [eCmdType.appraisal]: Command<{ value: [guess: number]; texts: [pavilion: Json<Appraisals>] }>;
}
