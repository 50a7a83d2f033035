/*
 * Types the messages for what guild members do together: helping, bargaining in the help shop,
 * learning sciences, working mines and building wonders. A `Command` is asked by the client
 * through `value` and `strvalue` and answered in `numbers` and `texts`, while a `Push` has only
 * the downward half. Structured data sits as JSON inside a text, so it needs parsing after the
 * tuple itself has been read. Several pushes and replies share one payload type, such as
 * `LearningScience`, so a change to it reaches all of them.
 */
import type { eUnionWonderType, GuildDonateType, GuildHelpShopChoice } from "../enums";
import type { InventoryText, Json } from "../json";
import type {
  cUnionHelp,
  helpUser,
  OtherUnionMine,
  unionHelpShopItem,
  unionMine,
  unionMineData,
  unionScienceItem,
  unionWonderBuildBase,
} from "../vq/unionWorks";
import type { unionWonderData } from "../vq/unionWorld";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** A science that the player is learning, until `time`. */
export interface LearningScience {
  id: number;
  time: number;
  /** The hands that have been lent to it, in whatever guild. */
  helps?: number;
}

/**
 * Used singly for the player's own state and the wonder donation reply, but as a list in the
 * mirage donation reply.
 */
type DonationCounts = [wonder: number, mirage: number];

/** What else of the wonders is the player's own. */
export interface OwnWonderState {
  donations: DonationCounts;
  /** When each skill can be used again. */
  cooldowns: Record<string, number>;
}
/** Seconds of rent left, by cart index. */
type OwnCarts = Record<string, number>;

/**
 * `Commands` extends this together with the other groups, so a key declared in two groups with
 * differing layouts is a compile error.
 */
export interface GuildWorksCommands {
  [eCmdType.unionHelpList]: Push<{
    numbers: [helpsToday: number, time: number];
    texts: [requests: Json<cUnionHelp[]>, done: Json<cUnionHelp[]>];
  }>;
  /** An empty remark means that all were helped. */
  [eCmdType.unionHelp]: Command<{
    strvalue: [guids: Json<string[]>];
    numbers: [helpsToday: number, time: number];
    texts: [remark: string];
  }>;
  [eCmdType.unionHelpShop]: Push<{
    numbers: [boughtToday: number];
    /**
     * No bargain is an empty object here, not an empty string. It parses well and is truthy, so
     * look for a field of the bargain instead of testing the object itself.
     */
    texts: [bargain: Json<unionHelpShopItem | Record<string, never>>];
  }>;
  [eCmdType.unionHelpShopHelp]: Command<{
    value: [row: number];
    numbers: [boughtToday: number];
    texts: [bargain: Json<unionHelpShopItem>];
  }>;
  [eCmdType.unionHelpShopBuy]: Command<{
    value: [choice: GuildHelpShopChoice];
    numbers: [choice: GuildHelpShopChoice, row: number];
    texts: [bargain: Json<unionHelpShopItem | Record<string, never>>];
  }>;
  [eCmdType.unionHelpShopCut]: Push<{
    numbers: [row: number, price: number];
    texts: [cut: Json<helpUser>, bargainGuid: string];
  }>;
  [eCmdType.unionScienceData]: Command<{
    numbers: [normalDonations: number, diamondDonations: number, ofGuild: number];
    /**
     * `unlocked` and `learned` hold strings, whereas `LearningScience.id` is a number: "12" and 12
     * must be converted before they are compared.
     */
    texts: [
      unlocked: Json<string[]>,
      donating: Json<unionScienceItem[]>,
      learned: Json<string[]>,
      learning: Json<LearningScience[]>,
    ];
  }>;
  [eCmdType.unionScienceDonate]: Command<{
    value: [kind: GuildDonateType];
    numbers: [normalDonations: number, diamondDonations: number, isDouble: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.unionScienceActive]: Command<{
    value: [science: number];
    numbers: [science: number, fund: number];
  }>;
  [eCmdType.unionScienceRecommend]: Command<{
    value: [science: number];
    numbers: [science: number];
  }>;
  [eCmdType.unionScienceStudy]: Command<{
    value: [science: number];
    texts: [learning: Json<LearningScience>];
  }>;
  /** `unionHelpList` follows. */
  [eCmdType.unionScienceHelp]: Command<{ value: [science: number] }>;
  [eCmdType.unionScienceByHelp]: Push<{ texts: [learning: Json<LearningScience>] }>;
  [eCmdType.unionScienceOver]: Push<{ numbers: [science: number] }>;
  /** A number of 0 leaves the old value. */
  [eCmdType.unionMineInfo]: Command<{
    /**
     * For example, [0, 3, 0, 40] sets the own level to 3 and the own experience to 40, and keeps
     * both joint values.
     */
    numbers: [jointLevel: number, ownLevel: number, jointExp: number, ownExp: number];
    texts: [others: Json<OtherUnionMine[]>, own: Json<unionMineData>];
  }>;
  /** Searches for sites; `unionMineInfo` comes ahead of the reply. */
  [eCmdType.unionMineOpen]: Command;
  [eCmdType.unionMineSet]: Command<{
    /**
     * Only the second element is JSON; the guid is plain text, as in ["abc", "[4,7]"].
     */
    strvalue: [siteGuid: string, petIds: Json<number[]>];
    texts: [site: Json<unionMine>];
  }>;
  /** The text only tells the reward, which comes as a bag change of its own. */
  [eCmdType.unionMineReward]: Command<{
    strvalue: [siteGuid: string];
    /**
     * Experience comes before level here, the reverse of `unionMineInfo`, so the two tuples cannot
     * share one reader.
     */
    numbers: [ownExp: number, ownLevel: number];
    texts: [reward: InventoryText, own: Json<unionMineData>];
  }>;
  [eCmdType.unionMineHelp]: Command<{
    strvalue: [siteGuid: string];
    numbers: [endTime: number];
    texts: [siteGuid: string];
  }>;
  /** News of the joint site. */
  [eCmdType.unionMineInform]: Push<{
    numbers: [members: number, endTime: number, level: number, exp: number, startTime: number];
  }>;
  [eCmdType.unionMineUserList]: Command<{ texts: [members: Json<OtherUnionMine[]>] }>;
  [eCmdType.unionWonderInfo]: Command<{
    value: [kind: eUnionWonderType];
    numbers: [kind: eUnionWonderType, donated: number, time: number];
    texts: [wonder: Json<unionWonderData>, increments: Json<number[]>];
  }>;
  [eCmdType.unionWonderInfoNotify]: Push<{ texts: [entry: Json<unionWonderBuildBase>] }>;
  [eCmdType.unionWonderDonate]: Command<{
    value: [kind: eUnionWonderType, donation: GuildDonateType];
    numbers: [
      kind: eUnionWonderType,
      donation: GuildDonateType,
      row: number,
      multiple: number,
      exp: number,
    ];
    texts: [counts: Json<DonationCounts>, inv: InventoryText];
  }>;
  [eCmdType.unionMirageDonate]: Command<{
    value: [donation: GuildDonateType];
    numbers: [time: number];
    /**
     * A list of pairs, so it takes two indexes: in [[2,1]] the mirage count 1 is at [0][1], while
     * in the `unionWonderDonate` reply it would be at [1].
     */
    texts: [counts: Json<DonationCounts[]>];
  }>;
  /**
   * The reply varies in length. The skill is always element 0 and the dice are the rest: [5, 2, 6]
   * is skill 5 with throws 2 and 6, and [5] is a skill without dice.
   */
  [eCmdType.unionWonderSkill]: Command<{
    value: [skill: number];
    /** The dice of a skill that throws them. */
    numbers: [skill: number, ...dice: number[]];
    texts: [inv: InventoryText, cooldowns: Json<Record<string, number>>];
  }>;
  [eCmdType.unionGetHangupInfo]: Command<{
    numbers: [buildValue: number];
    texts: [
      entries: Json<unionWonderBuildBase[]>,
      carts: Json<OwnCarts>,
      own: Json<OwnWonderState>,
    ];
  }>;
  [eCmdType.unionBuyHangupCar]: Command<{
    value: [cart: number];
    /**
     * `secondsLeft` is a duration, like the values of `OwnCarts`, while `startTime` in the next
     * command is a moment.
     */
    numbers: [cart: number, secondsLeft: number];
  }>;
  [eCmdType.unionSelectHangupCar]: Command<{
    value: [cart: number];
    numbers: [cart: number, startTime: number];
    texts: [inv: InventoryText, carts: Json<OwnCarts>];
  }>;
  [eCmdType.unionGetHangupReward]: Command<{ texts: [inv: InventoryText] }>;
  /** Pushes the own cart there, or home. What the last wonder owed comes along. */
  [eCmdType.unionWonderBuild]: Command<{
    /**
     * The reply does not repeat the kind, unlike that of `unionWonderDonate`, so the caller has to
     * remember which wonder it asked for.
     */
    value: [kind: eUnionWonderType];
    texts: [inv: InventoryText];
  }>;
}
