import type { WorldBossPurchase } from "../enums";
import type { RelicsData, UserWorldBossData } from "../game/PlayModeMsg";
import type { OneTravelEvent, TravelData } from "../game/TravelMsg";
import type { InventoryText, Json } from "../json";
import type { Anabasis, cTomb } from "../vq/playModeData";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** What a roll brings on one cell. The token that it has cost comes first, without a cell. */
export interface ExpeditionReward {
  cell?: number;
  reward?: InventoryText;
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
  [eCmdType.getTombData]: Command<{ numbers: [maxLayer: number]; texts: [run: Json<cTomb> | ""] }>;
  /** Gives up a run that is under way. The tickets go by a bag change of their own. */
  [eCmdType.enterTomb]: Command<{
    value: [layer: number, multiplier: number];
    numbers: [maxLayer: number];
    texts: [run: Json<cTomb> | ""];
  }>;
  [eCmdType.tombEvent]: Command<{
    value: [cell: number];
    texts: [run: Json<cTomb>, inv: InventoryText];
  }>;
  /** The bag change comes ahead of the reply. */
  [eCmdType.tombBuyTicket]: Command<{ value: [count: number] }>;
  /** One step (1), on by itself (2), or through the gate (3). */
  [eCmdType.relicsForward]: Command<{
    value: [how: number];
    texts: [relics: Json<RelicsData>, inv: InventoryText];
  }>;
  /** `VQ_RogueEnd_Msg` follows. */
  [eCmdType.rogueGiveUp]: Command;
  [eCmdType.rogueScoreReward]: Command<{ texts: [claimed: Json<number[]>, inv: InventoryText] }>;
  /** Type 2 strolls on, 4 takes an event's reward, 11 tells that the screen is open. */
  [eCmdType.travelMsg]: Command<{
    value: [type: number, event?: number, option?: number];
    numbers: [type: number];
    texts: [
      travel: Json<TravelData> | "",
      events: Json<OneTravelEvent[]> | "",
      fightValues: Json<number[]> | "",
      inv: InventoryText,
    ];
  }>;
  [eCmdType.adventureOpera]: Command<{
    value: [adventure: number, step: number];
    numbers: [adventure: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.worldBossBuy]: Command<{
    value: [kind: WorldBossPurchase, count: number];
    texts: [state: Json<UserWorldBossData>, inv: InventoryText];
  }>;
  [eCmdType.wabaoData]: Command<{
    texts: [digsByMap: Json<Record<string, number[]>>, wishesByMap: Json<Record<string, number>>];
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
}
