import type { OtherDataGS2C } from "../game/OtherDataGS2C";
import type { InventoryText, Json } from "../json";
import type { squareData, waData } from "../vq/playModeData";
import type {
  BoomRouletteData,
  MoJinNoteData,
  OneExploresideTownData,
  OneMaterialData,
} from "../vq/VQExploreProgressMsg";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** The player's way up the main tower of one land. */
export interface MainTowerInfo {
  mapid: number;
  layer: number; // the highest cleared
  extrareward: number[]; // layers whose extra reward is claimed
}

/** The areas' trials that are claimed, and how often each gift has been bought. */
export interface AreaProgress {
  trials: number[];
  gifts: Record<string, number | undefined>;
}

/** A run through a side maze. */
export interface SideMazeRun {
  event: Record<string, { type: number; status: number }>; // by node; status 1 is done
  isOver: boolean;
  isReward: boolean;
}

export interface PlazaPrivilegeData {
  privile: Record<string, [row: number, total: number, decomposeCount: number]>; // by kind
}

/** By boss chapter: the difficulty chosen, then the stars won on each of the three. */
export type BossDifficulties = Record<
  string,
  [difficulty: number, first: boolean, second: boolean, third: boolean]
>;

export interface ExplorationCommands {
  [eCmdType.exploreChapterBox]: Command<{
    value: [box: number];
    numbers: [box: number];
    texts: [inv: InventoryText];
  }>;
  /** Only the whole record comes with the rewards claimed. */
  [eCmdType.exploreDifficulty]: Push<{
    numbers: [isPartial: number];
    texts: [chapters: Json<BossDifficulties>, claimed?: Json<number[]>];
  }>;
  [eCmdType.setExploreDifficulty]: Command<{
    value: [chapter: number, difficulty: number];
    numbers: [chapter: number, difficulty: number];
  }>;
  [eCmdType.exploreDifficultyReward]: Command<{
    value: [row: number];
    numbers: [row: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.encounterEnd]: Command<{ value: [isWin: number]; texts: [inv: InventoryText] }>;
  /** A rival for a treasure. Told again at each login: row 0 when nobody waits. */
  [eCmdType.encounterMet]: Push<{
    numbers: [row: number, isNew: number];
    texts: [rival: Json<OtherDataGS2C> | "", guildName: string];
  }>;
  /** The next report of a contest is this one's. */
  [eCmdType.encounterBegin]: Command<{ value: [] }>;
  /** Action 1 selects an area, 2 claims a trial, 3 buys a gift, 4 moves on (with `VQ_AreaData`). */
  [eCmdType.area_3]: Command<{
    value: [action: number, id: number];
    texts: [progress: Json<AreaProgress>];
  }>;
  [eCmdType.mojinNoteCount]: Push<{ numbers: [kind: number, area: number, count: number] }>;
  /** Action 1 claims a task, 2 an area. */
  [eCmdType.mojinNote]: Command<{
    value: [action: 1, area: number, task: number] | [action: 2, area: number];
    numbers: [action: number, area: number, task: number];
    texts: [note: Json<MoJinNoteData>, inv: InventoryText];
  }>;
  [eCmdType.squareData]: Command<{ value: [room: number]; texts: [square: Json<squareData>] }>;
  [eCmdType.squareEventPoi]: Command<{
    value: [x: number, y: number];
    strvalue: [guid: string];
    numbers: [x: number, y: number];
    texts: [guid: string];
  }>;
  /** The loot comes ahead of the reply. Also pushed, for a boss who is beaten. */
  [eCmdType.squareEventOver]: Command<{
    strvalue: [guid: string, by?: "auto"];
    texts: [guid: string, square: Json<squareData>];
  }>;
  /** Also pushed. */
  [eCmdType.plazaPrivilegeInfo]: Command<{ texts: [privileges: Json<PlazaPrivilegeData>] }>;
  /** Also pushed; after a win on either ladder without the towers. */
  [eCmdType.mainTowerInfo]: Command<{
    numbers: [winsLeft: number];
    texts: [towers: Json<Record<string, MainTowerInfo>> | ""];
  }>;
  [eCmdType.mainTowerExtraReward]: Command<{
    value: [land: number, layer: number];
    numbers: [land: number, layer: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.sideTown_update]: Push<{
    numbers: [kind: number, land: number, floor: number];
    texts: [town: Json<OneExploresideTownData>];
  }>;
  [eCmdType.sideTown_reward]: Command<{
    value: [floor: number];
    numbers: [kind: number, floor: number];
    texts: [town: Json<OneExploresideTownData>, inv: InventoryText];
  }>;
  [eCmdType.sideFB_init]: Command<{
    value: [floor: number];
    numbers: [maze: number];
    texts: [run: Json<SideMazeRun>];
  }>;
  [eCmdType.sideFB_event]: Command<{
    value: [maze: number, x: number, y: number];
    numbers: [maze: number, x: number, y: number];
    texts: [run: Json<SideMazeRun>, inv: InventoryText];
  }>;
  [eCmdType.sideFB_reward]: Command<{
    value: [maze: number];
    texts: [run: Json<SideMazeRun>, inv: InventoryText];
  }>;
  [eCmdType.getWaNew]: Command<{ texts: [caves: Json<Record<string, waData>>] }>;
  /** One hit at the cave's door. */
  [eCmdType.waNew]: Command<{
    value: [land: number];
    numbers: [land: number, isDoorBroken: number, isCritical: number];
    texts: [cave: Json<waData>, inv: InventoryText];
  }>;
  [eCmdType.waEvent]: Command<{
    value: [event: number, option: number];
    numbers: [event: number];
    texts: [inv: InventoryText, cave: Json<waData>];
  }>;
  [eCmdType.waReward]: Command<{
    value: [land: number];
    numbers: [land: number];
    texts: [inv: InventoryText];
  }>;
  /** Starts an upgrade of the treasure pot. */
  [eCmdType.treasurepot_1]: Command<{
    value: [curId: number];
    numbers: [eT: number];
    texts: [uHid: string, inv: InventoryText];
  }>;
  /** Ends the upgrade: 1 because its time is over, 2 with speed-ups. */
  [eCmdType.treasurepot_2]: Command<{
    value: [how: number, curId: number, eT: number, item?: number, count?: number];
    numbers: [curId: number, eT: number];
    texts: [uHid: string, inv: InventoryText];
  }>;
  /** Asks the guild for help. */
  [eCmdType.treasurepot_3]: Command<{
    value: [curId: number];
    numbers: [eT: number];
    texts: [uHid: string];
  }>;
  /** Claims the big reward. */
  [eCmdType.treasurepot_4]: Command<{
    value: [curId: number, bigId: number];
    numbers: [bigId: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.treasurepot_5]: Command<{
    value: [reward: number, kind: number];
    numbers: [reward: number, kind: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.treasurepot_6]: Command<{
    value: [curId: number, sE: number];
    numbers: [curId: number, sE: number];
  }>;
  /** Quick exploration. */
  [eCmdType.boom]: Command<{
    value: [kind: number, dayCount: number, times?: number, group?: number];
    numbers: [dayCount: number, group: number];
    /** `events` is a JSON list of `BoomEvent`. The new `BoomData` comes ahead of the reply. */
    texts: [inv: InventoryText, events: string];
  }>;
  [eCmdType.boomRoulette]: Command<{
    strvalue: [guid: string];
    numbers: [cfgId: number];
    texts: [roulette: Json<BoomRouletteData>, inv: InventoryText];
  }>;
  /** Buys from a passing merchant. */
  [eCmdType.boomBuy]: Command<{ value: [index: number]; strvalue: [guid: string] }>;
  /** Takes what so many spends of the day have earned. */
  [eCmdType.boomDaily]: Command<{ value: [boomDailyRow: number]; texts: [inv: InventoryText] }>;
  [eCmdType.materialGet]: Command<{
    value: [type: number, count: number];
    numbers: [type: number, count: number, isCritical: number];
    texts: [pile: Json<OneMaterialData>, inv: InventoryText];
  }>;
  [eCmdType.campFast]: Command<{ value: [idleExpRow: number]; texts: [inv: InventoryText] }>;
}
