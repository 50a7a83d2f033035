/*
 * Ties each season command to the types of its request and reply slots, for the skill book, packs,
 * fund, battle pass tasks, trials, medals and scores. Most replies bring the bag change as their
 * first text, at `value1[1]`, with the new state behind it.
 */
import type { SeasonAction } from "../enums";
import type { InventoryText, Json } from "../json";
import type {
  OneMedalData,
  SeasonFundData,
  SeasonScoreData,
  UserSeasonGiftData,
} from "../vq/VQSeasonMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

export interface SeasonCommands {
  /** Raises the season's skill book. */
  [eCmdType.season_vqj]: Command<{
    value: [level: number];
    numbers: [level: number, exp: number];
    texts: [inv: InventoryText, power: string];
  }>;
  /** Opens one of the packs that were bought, by its `collect`. */
  [eCmdType.season_gift]: Command<{
    value: [collect: number];
    texts: [inv: InventoryText, gift: Json<UserSeasonGiftData>];
  }>;
  [eCmdType.season_fund]: Command<{
    value: [row: number];
    texts: [inv: InventoryText, fund: Json<SeasonFundData>];
  }>;
  [eCmdType.season_loginDay]: Command<{
    value: [day: number];
    texts: [inv: InventoryText, days: Json<number[]>];
  }>;
  /**
   * Being a `Push`, it has `never` for its request slots. The text may be empty instead of a list,
   * which has to be tested before parsing.
   */
  [eCmdType.season_bpTask]: Push<{
    texts: [tasks: Json<{ type: number; mission: number; exp: number }[]> | ""];
  }>;
  [eCmdType.season_bpExpUpdate]: Command<{
    /**
     * The second number is a task or a count of levels, depending on the action. The reply keeps
     * them apart, with `task` at `value2[2]` and `level` at `value2[3]`.
     */
    value: [action: SeasonAction, taskOrLevels: number];
    numbers: [action: SeasonAction, task: number, level: number, exp: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.season_bpExpGet]: Command<{
    numbers: [normalLevel: number, advancedLevel: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.season_trialTask]: Command<{
    value: [action: SeasonAction, row: number, heldValue: number];
    numbers: [action: SeasonAction, id: number, score: number];
    texts: [inv: InventoryText, value: string];
  }>;
  [eCmdType.season_medal]: Command<{
    value: [action: SeasonAction.Claim, row: number];
    /**
     * `unused2` keeps `medalType` at `value2[3]`.
     */
    numbers: [action: SeasonAction, unused2: number, medalType: number];
    /**
     * `medals` is one medal record or an empty text, not a list.
     */
    texts: [inv: InventoryText, value: string, medals: Json<OneMedalData> | ""];
  }>;
  /** Claims the goals of the whole score, or the levels of a kind. */
  [eCmdType.season_score]: Command<{
    value: [action: SeasonAction, row: number, rewardId: number];
    numbers: [action: SeasonAction, season: number];
    texts: [inv: InventoryText, score: Json<SeasonScoreData>];
  }>;
}
