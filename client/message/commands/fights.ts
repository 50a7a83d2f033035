import type { eTeamtype, FightEndCode, FightRecordType, FightStep, TurnInput } from "../enums";
import type { ActorInitParams } from "../fight/actorParams";
import type { TurnRecord } from "../fight/turnRecords";
import type { UserMonsterRewardData } from "../game/MonsterRewardMsg";
import type { InventoryText, Json } from "../json";
import type { eCmdType } from "./eCmdType";
import type { Command, OneWay, Push } from "./layout";

/** A fight that the server has computed, in the records of the combat simulation. */
export interface FightResult {
  turns: TurnRecord[][]; // one list for each fight, in playing order
  blueUnits: ActorInitParams[][];
  redUnits: (ActorInitParams | null)[];
  statistics?: FightSums[]; // one for each fight, where the mode shows them
  roundMax?: number; // of a kept fight with a limit of its own
}

/** What a unit has done in one fight. */
export interface UnitSum {
  uid: number;
  lastHP: number;
  maxHP: number;
  damage: number;
  beDamage: number;
  heal: number;
  /** Dealt, with what went beyond the last breath. A kept report has none. */
  unclampDamage?: number;
  /** Whom a summon has fought for. */
  summoner?: number;
}

export type FightSums = Record<"blue" | "red", UnitSum[]>;

/**
 * The player's inputs so far. `frame` counts the turns before the one that an input is for, over all
 * fights of a result. `AutoCast` holds from its frame on, until a `None`.
 */
export type FightInputs = { frame: number; input: TurnInput }[];

/** The texts of a fight reply in most modes; `guid` is the square boss's. */
export type FightTexts = [fight: Json<FightResult> | "", reward: InventoryText, guid?: string];

/** The texts that end a main-boss or daily-wanted fight. */
export type RewardFirstFightTexts = [reward: InventoryText, bounties?: Json<UserMonsterRewardData>];

type FightNumbers = [
  kind: eTeamtype,
  row: number,
  endCode: FightEndCode | 0,
  isWin: number,
  fightId?: number,
];

export interface FightsCommands {
  /**
   * Ahead of the duel that the client computes from it. Such a one counts from its first blow on, whatever
   * becomes of the line or the page.
   */
  [eCmdType.duelSeed]: Push<{ numbers: [seed: number] }>;
  /** Starts a fight, and has it computed anew with each input. An end code of 0 opens it. */
  [eCmdType.teamFight]: Command<{
    value: [
      kind: eTeamtype,
      row: number,
      arg1?: number,
      arg2?: number,
      step?: FightStep,
      fightId?: number,
    ];
    strvalue: [inputs?: Json<FightInputs> | "", guid?: string];
    numbers: FightNumbers;
    texts: FightTexts | RewardFirstFightTexts;
  }>;
  /**
   * Answered by the closing reply of `teamFight`. `isVoid`: nobody has lost it, for it did not come to
   * the screen, or goes on in the background.
   */
  [eCmdType.teamFightEnd]: OneWay<{
    value: [kind: eTeamtype, row: number, endCode: FightEndCode, isVoid?: number];
  }>;
  [eCmdType.fightRecord]: Command<{
    value: [kind: FightRecordType];
    strvalue: [recordId: string];
    numbers: [kind: FightRecordType];
    texts: [recordId: string, fight: Json<FightResult>];
  }>;
}
