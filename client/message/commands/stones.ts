import type { InventoryText, Json } from "../json";
import type { cEmail } from "../vq/auctionData";
import type {
  GambleAuctionChatData,
  GambleAuctionData,
  GambleStoneData,
  GambleStoneGuessData,
} from "../vq/gambleStone";
import type { NTBet, NTContest, VQ_UserNTData } from "../vq/VQRareTreasureMsg";
import type { OneRedPacketRainData } from "../vq/VQRedPacketMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

export interface StonesCommands {
  /** The running bout; also pushed. */
  [eCmdType.gambleStone1]: Command<{ texts: [stone: Json<GambleStoneData> | ""] }>;
  /** Buys the stone. */
  [eCmdType.gambleStone2]: Command<{
    value: [price: number];
    strvalue: [stoneId: string];
    texts: [stone: Json<GambleStoneData>, inv: InventoryText];
  }>;
  [eCmdType.gambleStone3]: Command<{
    value: [guess: number];
    strvalue: [stoneId: string];
    texts: [guess: Json<GambleStoneGuessData>, inv: InventoryText];
  }>;
  /** Acts on a stone of the pavilion. */
  [eCmdType.gambleStone4]: Command<{
    value: [action: number];
    strvalue: [guid: string];
    numbers: [action: number];
    texts: [guid: string, rain: Json<OneRedPacketRainData>];
  }>;
  [eCmdType.gambleStone5]: Command<{ texts: [results: Json<GambleStoneData[]>] }>;
  /** Claims a guess. */
  [eCmdType.gambleStone6]: Command<{
    strvalue: [stoneId: string];
    texts: [guess: Json<GambleStoneGuessData>, inv: InventoryText];
  }>;
  /** Also pushed. */
  [eCmdType.ga_update]: Command<{ texts: [stones: Json<GambleAuctionData[]>] }>;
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
  /** Action 1 lists the trade records, 3 claims, 4 deletes, 5 finishes opening one stone. */
  [eCmdType.ga_history]: Command<{
    value: [action: number];
    strvalue: [] | [emailGuids: Json<string[]>] | [emailGuid: string];
    numbers: [action: number];
    texts: [records: Json<cEmail[]>, inv: InventoryText];
  }>;
  /** Action 1 asks for the lines, 2 says one. */
  [eCmdType.ga_chatList]: Command<{
    value: [action: number];
    strvalue: [stoneId: string, line?: string];
    numbers: [action: number];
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
}
