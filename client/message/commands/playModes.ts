import type { RelicsStep, TravelRequest, WorldBossPurchase } from "../enums";
import type { RelicsData, UserWorldBossData } from "../game/PlayModeMsg";
import type { InventoryText, Json } from "../json";
import type { Anabasis, cTomb, DailyLevelRecord } from "../vq/playModeData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** What a roll brings on one cell. The token that it has cost comes first, without a cell. */
export interface ExpeditionReward {
  cell?: number;
  reward?: InventoryText;
  /** A stroke of luck: the find counts so often. */
  times?: number;
}

export interface PlayModesCommands {
  [eCmdType.expeditionData]: Push<{ texts: [expedition: Json<Anabasis>] }>;
  [eCmdType.expeditionDice]: Command<{
    numbers: [count: number];
    texts: [expedition: Json<Anabasis>, rewards: Json<ExpeditionReward[]>];
  }>;
  /** The bag change and `expeditionData` come ahead of these two replies. */
  [eCmdType.expeditionBuyDice]: Command<{ value: [count: number] }>;
  [eCmdType.expeditionQuanReward]: Command<{ numbers: [scoreRewardIdx: number] }>;
  /** Calls others to the fight that is due. `expeditionData` comes ahead of the reply. */
  [eCmdType.expeditionRivals]: Command;
  /** Takes one of the treasures on offer, by its place from 1. `expeditionData` comes ahead of the reply. */
  [eCmdType.expeditionTreasure]: Command<{ value: [choice: number] }>;
  [eCmdType.expeditionShop]: Command<{
    value: [id: number, count?: number];
    texts: [bought: Json<Record<string, number>>];
  }>;
  /** By kind of daily level. */
  [eCmdType.dailyLevelData]: Push<{ texts: [records: Json<Record<string, DailyLevelRecord>>] }>;
  /** The run holds only what has come to light. */
  [eCmdType.getTombData]: Command<{
    numbers: [maxLayer: number, ticketsBought: number];
    texts: [run: Json<cTomb> | ""];
  }>;
  /** Gives up a run that is under way. The tickets go by a bag change of their own. */
  [eCmdType.enterTomb]: Command<{
    value: [layer: number, multiplier: number];
    numbers: [maxLayer: number, ticketsBought: number];
    texts: [run: Json<cTomb> | ""];
  }>;
  /** Cell 0 goes home. Also pushed after a fight, ahead of its end. */
  [eCmdType.tombEvent]: Command<{
    value: [cell: number];
    numbers: [maxLayer: number, cell: number];
    texts: [run: Json<cTomb>, inv: InventoryText];
  }>;
  /** The bag change comes ahead of the reply. */
  [eCmdType.tombBuyTicket]: Command<{ value: [count: number]; numbers: [boughtToday: number] }>;
  /** One step (1), on by itself (2), or through the gate (3). */
  [eCmdType.relicsForward]: Command<{
    value: [how: RelicsStep];
    texts: [relics: Json<RelicsData>, inv: InventoryText];
  }>;
  /** Level 0 only asks. `guest` is the treasure's row where somebody is still there, else 0. */
  [eCmdType.relicsTreasure]: Command<{
    value: [level: number];
    numbers: [level: number, guest: number];
    texts: [found: Json<number[]>, inv: InventoryText];
  }>;
  /** `VQ_RogueEnd_Msg` follows. */
  [eCmdType.rogueGiveUp]: Command;
  [eCmdType.rogueScoreReward]: Command<{ texts: [claimed: Json<number[]>, inv: InventoryText] }>;
  /** What has changed comes ahead of the reply, as records. */
  [eCmdType.travelMsg]: Command<{
    value: [type: TravelRequest, ...details: number[]];
    numbers: [type: TravelRequest];
    texts: [bought: Json<Partial<Record<string, number>>>];
  }>;
  [eCmdType.adventureOpera]: Command<{
    value: [adventure: number, answer: number];
    numbers: [adventure: number, isLucky: number];
    texts: [inv: InventoryText, dice: Json<number[]>];
  }>;
  [eCmdType.worldBossBuy]: Command<{
    value: [kind: WorldBossPurchase, count: number];
    texts: [state: Json<UserWorldBossData>, inv: InventoryText];
  }>;
  /** `shelf`: the goods of the digging shop this week. */
  [eCmdType.wabaoData]: Command<{
    texts: [
      digsByMap: Json<Record<string, number[]>>,
      wishesByMap: Json<Record<string, number>>,
      shelf: Json<number[]>,
    ];
  }>;
  [eCmdType.wabaoWa]: Command<{
    value: [map: number, grid: number];
    numbers: [map: number, grid: number];
    texts: [digs: Json<number[]>, inv: InventoryText];
  }>;
  [eCmdType.wabaoXuyuan]: Command<{
    value: [map: number];
    numbers: [map: number, wishes: number];
    texts: [inv: InventoryText];
  }>;
  /** The day's wins and purchases, and who has been beaten so far. */
  [eCmdType.bossWantedData]: Push<{
    numbers: [today: number, bought: number];
    texts: [beaten: Json<number[]>];
  }>;
  [eCmdType.bossTowerData]: Push<{
    numbers: [today: number, bought: number];
    texts: [beaten: Json<number[]>];
  }>;
}
