/*
 * Describes the star mine messages: the day's counters, single mines, the player's whole mine
 * state, running totals and notes. Each class lists its wire fields in a static table and holds
 * instance fields of the same names, so the two must change together. The counters travel alone or
 * as the tail of the whole state.
 */
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT64,
  MessageBase,
  STRING,
  UINT32,
  UINT8,
  fields,
  findLastEntry,
} from "../messageBase";
import type { Found, RecordIds } from "../messageBase";

/** The day's counters. */
export class UpdateDestroyCountGS2C extends MessageBase {
  /**
   * One byte a counter, so 255 is the highest count that can travel.
   */
  static override DES = fields(() => [
    ["dCount", UINT8],
    ["bCountA", UINT8],
    ["caCount", UINT8],
    ["countPB", UINT8],
    ["ufdCount", UINT8],
  ]);

  /** Destructions. */
  dCount = 0;
  /** Explorations bought. */
  bCountA = 0;
  /** Counter-attacks. */
  caCount = 0;
  /** Colony rewards. */
  countPB = 0;
  /** Helps given to the guild. */
  ufdCount = 0;
}

export class OneMineBase extends MessageBase {
  static override DES = fields(() => [
    ["mineId", UINT32],
    ["cfgId", UINT32],
  ]);

  mineId = 0;
  cfgId = 0;
}

/** The player's star mines. */
export class UserMineData extends UpdateDestroyCountGS2C {
  /**
   * The inherited counters come last, so a counter added to the base class changes the layout of
   * both messages.
   */
  static override DES = fields(() => [
    ["mineArrTemp", ARRAY, [CLASS, OneMineBase]],
    ["mineIdArrTemp", ARRAY, [UINT32]],
    ["mineArrA", ARRAY, [UINT32]],
    ["mineArrB", ARRAY, [UINT32]],
    ["cardIdArr", ARRAY, [UINT32]],
    ["noteArr", ARRAY, [STRING]],
    ["wrIdArr", ARRAY, [STRING]],
    ...UpdateDestroyCountGS2C.DES,
  ]);

  /** The mines that the last exploration has found. */
  mineArrTemp: OneMineBase[] = [];
  mineIdArrTemp: number[] = [];
  /** The mines gathered from. */
  mineArrA: number[] = [];
  /** The colonies. */
  mineArrB: number[] = [];
  cardIdArr: number[] = [];
  noteArr: string[] = [];
  wrIdArr: string[] = [];

  /**
   * Looks from the end, so the later of two entries with the same `mineId` wins. Gives the entry
   * with its index, or null without a match: among ids 7, 9, 7 a search for 7 gives index 2.
   */
  getTempOne(mineId: number): Found<OneMineBase> | null {
    return findLastEntry(this.mineArrTemp, (mine) => mine.mineId === mineId);
  }
}

export class MineUpdateRankNumGS2C extends MessageBase {
  /**
   * FLOAT64 lets the two totals pass the UINT32 limit of 4294967295; whole numbers stay exact up
   * to 2 to the 53rd.
   */
  static override DES = fields(() => [
    ["rankNumA", FLOAT64],
    ["rankNumB", FLOAT64],
    ["rankUfdCount", UINT32],
  ]);

  /** Gathered in all. */
  rankNumA = 0;
  /** Plundered in all. */
  rankNumB = 0;
  /** Aids given in all. */
  rankUfdCount = 0;
}

export class MineNoteMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["noteRed", BOOLEAN],
    ["noteArr", ARRAY, [STRING]],
  ]);
  static override RENEWED = ["noteArr"];

  /** A `MineNoteAction`. */
  type = 0;
  noteRed = false;
  noteArr: string[] = [];
}

export const MineMsg: RecordIds = {
  3001: UpdateDestroyCountGS2C,
  3002: OneMineBase,
  3003: UserMineData,
  3004: MineUpdateRankNumGS2C,
  3005: MineNoteMsg,
};
