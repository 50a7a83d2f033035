import type { ItemPair } from "../../../client/src/tbl";
import { mineCarts } from "../mines/carts";
import { crystalMine } from "../mines/digging";
import type { Activity, Entry } from "./Activity";
import { drawBoard } from "./board";
import { drawBoxes } from "./cellar";
import { circuit } from "./circuit";
import { drawWheel } from "./draws";
import { counting, days, logins, pass, recharge, rechargeDays, score, tasks } from "./goals";
import { ranking } from "./ranking";
import { miniGames } from "./miniGames";
import { drawRings } from "./relics";
import { bonfire, dailyChest, exchange, openings, shop, tiers } from "./sales";
import { drawTower } from "./tower";

/** A request on an entry. `text` is whatever else the page tells. */
export interface Action {
  type: number;
  text: string;
}

/**
 * How the activities of one `VQActivity1.trigger` work. What a kind leaves out does not happen.
 * Everything is written by `activity.set` and `setAll`; the frame tells the client.
 */
export interface ActivityKind {
  /** Brings the entries up to date by what has been counted: after every request, on every new day. */
  judge?(activity: Activity): void;
  /**
   * The player acts on an entry. Check everything, then change, and send what he gets; the text
   * returned goes back to the page. By default a reached entry pays its reward.
   */
  act?(activity: Activity, entry: Entry, action: Action): string | void;
  /** A draw page has used up its round. */
  nextRound?(activity: Activity): void;
  /** What was reached beside the entries and not claimed: it goes by the same mail at the end. */
  owed?(activity: Activity): ItemPair[];
  /** The last moment, before the record is gone. What was reached and not claimed goes by mail anyway. */
  close?(activity: Activity): void;
}

/** A kind that is not here has entries that nothing reaches, and refuses every action. */
export const kinds: Record<string, ActivityKind | undefined> = {
  Shop: shop,
  Exchange: exchange,
  Recharge_Money2: shop,
  Shop_SubLimit: shop,
  Shop_Day: shop,
  Shop_Days: dailyChest,
  Shop_Open: openings,
  Level: tiers,
  Task: tasks,
  Battle_Pass_Party: tasks,
  Score: score,
  Days: days,
  SevenDay_Party: days,
  Login: logins,
  Recharge: recharge,
  Recharge_Days: rechargeDays,
  Pass: pass,
  Rank: ranking,
  Rank_Family: ranking,
  ReLi: bonfire,
  ReLi_Family: bonfire,
  Circuit: circuit,
  Draw_Board: drawBoard,
  Draw_Box: drawBoxes,
  Draw_Ring: drawRings,
  Draw_Tower: drawTower,
  Draw_Wheel: drawWheel,
  Hub: counting,
  VQ_activitymine: crystalMine,
  VQ_minecar: mineCarts,
  MiniGame: miniGames,
};
