import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  INT32,
  MessageBase,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";
import { BaseUserData1 } from "./BaseUserData";
import { InventoryAddGS2C } from "./Inventory";
import { OtherDataGS2C } from "./OtherDataGS2C";

/** The player's ladder state. */
export class TianTiData extends MessageBase {
  static override DES = fields(() => [
    ["duan_exp", UINT32],
    ["free_count", UINT16],
    ["last_recover_time", UINT32],
    ["week_count", UINT16],
    ["week_taken_arr", ARRAY, [UINT32]],
    ["first_taken_arr", ARRAY, [UINT32]],
    ["day_buy_count", UINT8],
    ["best_exp", UINT32],
    ["win_count", UINT16],
    ["total_count", UINT16],
    ["season_end", UINT32],
  ]);

  duan_exp = 0; // points
  free_count = 0; // fights left today
  last_recover_time = 0;
  week_count = 0; // fights this week
  week_taken_arr: number[] = []; // weekly rewards taken
  first_taken_arr: number[] = []; // first-reach rewards taken
  day_buy_count = 0; // fights bought today
  best_exp = 0; // the most points of the season
  win_count = 0; // of the season, as is the next
  total_count = 0;
  season_end = 0;
}

export class TianTiRankUserData extends BaseUserData1 {
  static override DES = fields(() => [
    ["rank", UINT8],
    ["duan_exp", UINT16],
    ["win_count", UINT16],
    ["total_count", UINT16],
    ["shipGrade", UINT16],
    ...BaseUserData1.DES,
  ]);

  rank = 0;
  duan_exp = 0;
  win_count = 0;
  total_count = 0;
  shipGrade = 0;
}

export class GetTianTiOpenStateGS2C extends MessageBase {
  static override DES = fields(() => [
    ["tianti", CLASS, TianTiData],
    ["isOpen", BOOLEAN],
  ]);

  tianti!: TianTiData;
  isOpen = false; // the ladder shows only while its cross-server is open
}

/** Extra fights were bought. */
export class BuyTianTiCountGS2C extends MessageBase {
  static override DES = fields(() => [
    ["tianti", CLASS, TianTiData],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);
  static override CLEARED = ["invArr"];

  tianti!: TianTiData;
  invArr: InventoryAddGS2C[] = []; // what was spent
}

export class GetTianTiRankGS2C extends MessageBase {
  static override DES = fields(() => [
    ["my_rank", UINT32],
    ["top_user_list", ARRAY, [CLASS, TianTiRankUserData]],
    ["kf_username", STRING],
  ]);
  static override RENEWED = ["top_user_list"];

  my_rank = 0; // 0 when not on the board
  top_user_list: TianTiRankUserData[] = [];
  kf_username = "";
}

/** Asks for an opponent. */
export class TianTiMatchC2GS extends MessageBase {}

/** Buys an extra fight. */
export class BuyTianTiCountC2GS extends MessageBase {}

export class GetTianTiRankC2GS extends MessageBase {}

/** The opponent that was found. */
export class TianTiMatchGS2C extends MessageBase {
  static override DES = fields(() => [
    ["tar_user", CLASS, OtherDataGS2C],
    ["duan_exp", UINT32],
    ["win_count", UINT16],
    ["total_count", UINT16],
    ["tianti_id", INT32],
    ["tianti", CLASS, TianTiData],
    ["kf_username", STRING],
  ]);

  tar_user = new OtherDataGS2C();
  duan_exp = 0;
  win_count = 0;
  total_count = 0;
  tianti_id = 0;
  tianti = new TianTiData();
  kf_username = "";
}

export class TakeTianTiWeekRankC2GS extends MessageBase {
  static override DES = fields(() => [["tainti_weekly_id", UINT32]]);

  tainti_weekly_id = 0;
}

/** Claims a first-reach reward. */
export class TakeTianTiRewardC2GS extends MessageBase {
  static override DES = fields(() => [["tainti_id", UINT32]]);

  tainti_id = 0;
}

/** Travels between the game server and the cross-server only. */
export class TianTiFightEndG2W extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["tar_username", STRING],
    ["win", BOOLEAN],
    ["tianti_id", INT32],
    ["kf_username", STRING],
  ]);

  username = "";
  tar_username = "";
  win = false;
  tianti_id = 0;
  kf_username = "";
}

/** The points of both sides after a fight, and their changes. */
export class TianTiFightEnd extends MessageBase {
  static override DES = fields(() => [
    ["duan_exp", UINT32],
    ["add_duan_exp", INT32],
    ["tar_duan_exp", INT32],
    ["tar_add_duan_exp", INT32],
    ["kf_username", STRING],
  ]);

  duan_exp = 0;
  add_duan_exp = 0;
  tar_duan_exp = 0;
  tar_add_duan_exp = 0;
  kf_username = "";
}

export const TianTiMsg: RecordIds = {
  6801: TianTiData,
  6802: TianTiRankUserData,
  6803: GetTianTiOpenStateGS2C,
  6804: BuyTianTiCountGS2C,
  6805: GetTianTiRankGS2C,
  6806: TianTiMatchGS2C,
  6807: TakeTianTiWeekRankC2GS,
  6808: TakeTianTiRewardC2GS,
  6809: TianTiFightEndG2W,
  6810: TianTiFightEnd,
  6811: TianTiMatchC2GS,
  6812: BuyTianTiCountC2GS,
  6813: GetTianTiRankC2GS,
};
