import type { PropMap } from "../game/PropGS2C";
import type { InventoryText, Json } from "../json";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** The growth of the player's mythical beast. */
export interface DogzData {
  task: number[]; // unlock tasks finished
  prop: PropMap;
  stagelevel: number;
  awake: Record<string, [energy: number, level: number]>; // by skill group
  talent: Record<string, Record<string, number>>; // levels by type, then group
  /** The break rewards claimed, by type, group and level. */
  talentPropGet: Record<string, Record<string, Record<string, boolean>>>;
  talentResetCount: number;
  talentResetTime: number;
  talentGet: Record<string, number>; // talent points gained, by bloodline row
  skin: Record<string, number>; // levels
  /** By type, subtype, group and row; the first number is the node's experience. */
  blood: Record<string, Record<string, Record<string, Record<string, number[]>>>>;
}

/** A cost for which the reply has no slot comes as a bag change of its own. */
export interface BeastCommands {
  [eCmdType.dogzInfo]: Push<{ texts: [data: Json<DogzData>] }>;
  /** Hands in an unlock task that has been met. */
  [eCmdType.dogzTask]: Command<{
    value: [task: number];
    numbers: [task: number];
    texts: [tasks: Json<number[]>, inv: InventoryText];
  }>;
  /** Unlike all other replies, this one has the skills before the attributes. */
  [eCmdType.dogzActive]: Command<{
    numbers: [stage: number];
    texts: [skill: Json<number[]>, prop: Json<PropMap>];
  }>;
  /** One step on from where the client sees the beast: a level, or from the last one a stage. */
  [eCmdType.dogzLv]: Command<{
    value: [stage: number, stageLevel: number];
    numbers: [stage: number, stageLevel: number];
    texts: [prop: Json<PropMap>, skill: Json<number[]>];
  }>;
  [eCmdType.dogzAwake]: Command<{
    value: [num: number];
    numbers: [cost: number];
    texts: [
      groups: Json<[group: number, energy: number, level: number][]>,
      prop: Json<PropMap>,
      skill: Json<number[]>,
    ];
  }>;
  [eCmdType.dogzBlood]: Command<{
    value: [type: number, subType: number, times: number];
    texts: [blood: Json<DogzData["blood"]>, prop: Json<PropMap>, skill: Json<number[]>];
  }>;
  [eCmdType.dogzTalent]: Command<{
    value: [type: number, group: number];
    numbers: [type: number, group: number, level: number];
    texts: [inv: InventoryText, prop: Json<PropMap>, skill: Json<number[]>];
  }>;
  [eCmdType.dogzTalentPropGet]: Command<{
    value: [type: number, group: number, level: number];
    numbers: [type: number, group: number, level: number];
    texts: [prop: Json<PropMap>];
  }>;
  [eCmdType.dogzTalentReset]: Command<{
    numbers: [resetCount: number, resetTime: number];
    texts: [
      inv: InventoryText,
      talent: Json<DogzData["talent"]>,
      prop: Json<PropMap>,
      skill: Json<number[]>,
      talentPropGet: Json<DogzData["talentPropGet"]>,
    ];
  }>;
  /** Comes when a bloodline node has become full. */
  [eCmdType.dogzTalentPoint]: Push<{
    texts: [inv: InventoryText, talentGet: Json<DogzData["talentGet"]>];
  }>;
  [eCmdType.dogzSkin]: Command<{
    value: [skin: number];
    numbers: [skin: number, level: number, skinInUse: number, itsLevel: number];
    texts: [skill: Json<number[]>];
  }>;
  [eCmdType.dogzSkinUse]: Command<{
    value: [skin: number];
    numbers: [skinInUse: number, itsLevel: number];
    texts: [skill: Json<number[]>];
  }>;
}
