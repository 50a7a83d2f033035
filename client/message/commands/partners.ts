/*
 * Gives the layout of each partner message: which numbers and texts a request carries and what the
 * reply brings back. It is types alone, so nothing here runs or checks data. The tuples are
 * positional, and their labels are only for the reader. `Command` puts the result and the error
 * text in front, so the first entry of `numbers` is `value2[1]` and the first of `texts` is
 * `value1[1]`.
 */
import type { TimeBox } from "../game/BagMsg";
import type {
  DogDiaryAction,
  DogFoodAction,
  DogHomeAction,
  DogInitAction,
  DogIntimacyAction,
  DogShareChannel,
  DogVisitEm,
  DogWheelAction,
  ErrandAction,
  LedgerAction,
  TimeBoxAction,
} from "../enums";
import type { InventoryText, Json } from "../json";
import type { partnerNumData } from "../vq/friendData";
import type { ExplorationTaskData, OneFLData, VQ_PartnerData } from "../vq/VQPartnerMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

type Dog = Json<VQ_PartnerData>;
/**
 * Pairs, not a record: two of item 5 and one of item 9 are `[[5, 2], [9, 1]]`. The type does not
 * rule out the same item twice.
 */
type ItemCounts = [item: number, count: number][];

/** Who has been to see the dog. */
export interface DogInteraction {
  username: string;
  nickname: string;
  type: DogVisitEm;
  time: number;
}

export interface PartnersCommands {
  [eCmdType.piInit]: Command<{
    value: [action: DogInitAction];
    texts: [dog: Dog, inv?: InventoryText];
  }>;
  /**
   * The request has no slots. After the result, the nine numbers fill `value2[1]` to `value2[9]`,
   * so `moodNum` is at 5 and `t_iNum` at 9; one put in between shifts all behind it.
   */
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
  [eCmdType.piSatietyFood]: Command<{
    value: [action: DogFoodAction, feedCount?: number];
    strvalue: [] | [food: Json<ItemCounts>];
    numbers: [action: DogFoodAction];
    /**
     * The two unused texts hold their places: without them `inv` would move from `value1[4]` to
     * `value1[2]`.
     */
    texts: [dog: Dog, unused2: string, unused3: string, inv: InventoryText];
  }>;
  [eCmdType.piSatietyLv]: Command<{
    value: [action: DogIntimacyAction, iLv: number];
    numbers: [action: DogIntimacyAction];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  [eCmdType.piHomeActive]: Command<{
    value: [action: DogHomeAction, argument?: number];
    numbers: [action: DogHomeAction];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  [eCmdType.piDiary]: Command<{
    value: [action: DogDiaryAction, argument?: number];
    numbers: [action: DogDiaryAction];
    texts: [dog: Dog, inv: InventoryText];
  }>;
  [eCmdType.piTurntable]: Command<{
    /**
     * The action decides what the second number means and whether there is a third, so narrow on
     * `value[0]` first. The reply has one shape for both.
     */
    value:
      | [action: DogWheelAction.Turn, draws: number]
      | [action: DogWheelAction.Claim, ptAddId: number, ptAddNum: number];
    numbers: [action: DogWheelAction, ptAddId: number, ptAddNum: number];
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
    numbers: [interaction: number, countToday: number, time: number, theirMood: number];
    texts: [user: string, inv: InventoryText];
  }>;
  [eCmdType.partnerInteractRecord]: Command<{ texts: [records: Json<DogInteraction[]>] }>;
  [eCmdType.partnerShare]: Command<{
    value: [channel: DogShareChannel];
    strvalue: [user: string];
    numbers: [channel: DogShareChannel, time: number];
    texts: [user: string];
  }>;
  [eCmdType.friendshipLedger]: Command<{
    value: [action: LedgerAction, id: number];
    /**
     * Three forms: no text, an empty text, or a list. An empty text is not valid JSON and must be
     * told apart before parsing.
     */
    strvalue: [] | [gifts: Json<ItemCounts> | ""];
    numbers: [action: LedgerAction, id: number];
    texts: [partner: Json<OneFLData>, inv: InventoryText];
  }>;
  /** `outcome` 0 has failed. */
  [eCmdType.explorationTask1]: Command<{
    value: [action: ErrandAction, taskOrDayNum: number];
    strvalue: [] | [partnerIds: Json<number[]>];
    /**
     * `outcome` is not the result: a refused request has 0 in `value2[0]` and no outcome, while a
     * failed errand was accepted and has 0 in `value2[2]`.
     */
    numbers: [action: ErrandAction, outcome: number];
    texts: [errands: Json<ExplorationTaskData>, inv?: InventoryText];
  }>;
  /**
   * Unlike its neighbours, the reply does not repeat the action: `value2` holds the result alone.
   */
  [eCmdType.timeBox]: Command<{
    value: [action: TimeBoxAction, index: number, box: number];
    texts: [slot: Json<TimeBox>, inv: InventoryText];
  }>;
}
