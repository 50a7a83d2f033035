import type { TimeBox } from "../game/BagMsg";
import type { DogVisitEm } from "../enums";
import type { InventoryText, Json } from "../json";
import type { partnerNumData } from "../vq/friendData";
import type { ExplorationTaskData, OneFLData, VQ_PartnerData } from "../vq/VQPartnerMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

type Dog = Json<VQ_PartnerData>;
type ItemCounts = [item: number, count: number][];

/** Who has been to see the dog. */
export interface DogInteraction {
  username: string;
  nickname: string;
  type: DogVisitEm;
  time: number;
}

export interface PartnersCommands {
  /** Action 1 opens the dog's home, 2 renews its record. */
  [eCmdType.piInit]: Command<{ value: [action: number]; texts: [dog: Dog, inv?: InventoryText] }>;
  [eCmdType.piSatiety]: Command<{
    numbers: [
      sNum: number,
      sTime: number,
      giTime: number,
      dieTime: number,
      moodNum: number,
      moodTime: number,
      iNum: number,
      iTime: number,
      t_iNum: number,
    ];
  }>;
  /** Action 1 feeds or cures, 2 revives, 3 claims a feeding reward, 4 collects intimacy. */
  [eCmdType.piSatietyFood]: Command<{
    value: [action: number, feedCount?: number];
    strvalue: [] | [food: Json<ItemCounts>];
    numbers: [action: number];
    texts: [dog: Dog, unused2: string, unused3: string, inv: InventoryText];
  }>;
  [eCmdType.piSatietyLv]: Command<{
    value: [action: number, iLv: number];
    numbers: [action: number];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  /**
   * Action 1 asks for new events, 2 plays one (row x 100 + index), 3 and 5 take furniture, 4 the
   * splendour level.
   */
  [eCmdType.piHomeActive]: Command<{
    value: [action: number, argument?: number];
    numbers: [action: number];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  /** Action 1 asks for entries, 2 takes an entry, 3 takes entry x 100 + index. */
  [eCmdType.piDiary]: Command<{
    value: [action: number, argument?: number];
    numbers: [action: number];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  /** Action 1 turns the wheel, 2 claims a milestone. */
  [eCmdType.piTurntable]: Command<{
    value: [action: 1, draws: number] | [action: 2, ptAddId: number, ptAddNum: number];
    numbers: [action: number, ptAddId: number, ptAddNum: number];
    texts: [inv: InventoryText, hitRows?: Json<number[]>];
  }>;
  /** The delivery box, from a friend of the ledger. */
  [eCmdType.piBox]: Command<{
    numbers: [mrTime: number, ledgerRow: number, isFirst: number];
    texts: [inv: InventoryText];
  }>;
  /** He is stroked. */
  [eCmdType.piPet]: Command<{ texts: [dog: Dog, inv: InventoryText] }>;
  /** Puts an ornament on, or takes it off when it is on. */
  [eCmdType.piOrnament]: Command<{ value: [ornament: number]; texts: [dog: Dog] }>;
  [eCmdType.partnerLike]: Command<{
    strvalue: [user: string];
    numbers: [praisesToday: number, time: number, theirTotal: number];
    texts: [user: string, inv: InventoryText];
  }>;
  /** Somebody has praised the player's dog. */
  [eCmdType.partnerLikeNum]: Push<{
    numbers: [total: number];
    texts: [user: string, nickname: string];
  }>;
  [eCmdType.partnerLikeNumGet]: Command<{ texts: [counters: Json<partnerNumData>] }>;
  [eCmdType.partnerInteract]: Command<{
    value: [uuid: number];
    strvalue: [user: string];
    numbers: [interaction: number, countToday: number, time: number];
    texts: [user: string, inv: InventoryText];
  }>;
  [eCmdType.partnerInteractRecord]: Command<{ texts: [records: Json<DogInteraction[]>] }>;
  /** Channel 1 is the world, 2 the guild. */
  [eCmdType.partnerShare]: Command<{
    value: [channel: number];
    strvalue: [user: string];
    numbers: [channel: number];
    texts: [user: string];
  }>;
  /** Action 1 unlocks a partner, 2 gives presents, 3 claims a story, 4 raises his star. */
  [eCmdType.friendshipLedger]: Command<{
    value: [action: number, id: number];
    strvalue: [] | [gifts: Json<ItemCounts> | ""];
    numbers: [action: number, id: number];
    texts: [partner: Json<OneFLData>, inv: InventoryText];
  }>;
  /** Action 1 starts an errand, 2 refreshes the board, 3 claims an errand; `outcome` 0 has failed. */
  [eCmdType.explorationTask1]: Command<{
    value: [action: number, taskOrDayNum: number];
    strvalue: [] | [partnerIds: Json<number[]>];
    numbers: [action: number, outcome: number];
    texts: [errands: Json<ExplorationTaskData>, inv?: InventoryText];
  }>;
  /** Action 1 places a box, 2 opens it, 3 lets a partner help, 4 pays and opens it now. */
  [eCmdType.timeBox]: Command<{
    value: [action: number, index: number, box: number];
    texts: [slot: Json<TimeBox>, inv: InventoryText];
  }>;
}
