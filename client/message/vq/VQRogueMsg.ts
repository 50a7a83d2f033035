import type { RogueTargetKind } from "../enums";
import { InventoryAddGS2C } from "../game/Inventory";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  INT8,
  MessageBase,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

export class RogueRoomData extends MessageBase {
  static override DES = fields(() => [
    ["roomId", UINT32],
    ["boons", ARRAY, [UINT32]],
    ["isBoonRecord", ARRAY, [BOOLEAN]],
  ]);

  roomId = 0;
  /** Three for each boon point, in reading order; one that offers no choice grants the first. */
  boons: number[] = [];
  isBoonRecord: boolean[] = []; // by boon point: taken
}

/** The player's run through the labyrinth. */
export class RogueUserData extends MessageBase {
  static override DES = fields(() => [
    ["isEnd", BOOLEAN],
    ["canFightCount", UINT8],
    ["curRogueChapterId", UINT32],
    ["boss", BOOLEAN],
    ["rogueRoom", ARRAY, [CLASS, RogueRoomData]],
    ["rewardsRecord", CLASS, InventoryAddGS2C],
    ["skillTree", OBJECT, { type: UINT16 }],
    ["score", UINT32],
    ["scoreRewards", ARRAY, [UINT8]],
  ]);

  isEnd = true; // no run is going
  canFightCount = 0; // runs left today
  curRogueChapterId = 0;
  boss = false; // the floor's boss is beaten
  rogueRoom: RogueRoomData[] = [];
  rewardsRecord = new InventoryAddGS2C(); // what the run has gathered
  skillTree: Record<string, number> = {}; // levels by node
  score = 0; // of the week
  scoreRewards: number[] = []; // rows of `VQRogueScoreReward` that are claimed
}

export class VQ_RogueEnter_Msg extends MessageBase {
  static override DES = fields(() => [["chapterId", UINT32]]);

  chapterId = 0;
}

export class VQ_RogueEnd_Msg extends MessageBase {
  static override DES = fields(() => [["isWin", INT8]]);

  isWin = 0;
}

/** Goes down to the next floor. */
export class VQ_RogueNext_Msg extends MessageBase {}

/** An object of a room was cleared. */
export class VQ_RogueKillMonster_Msg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["roomIndex", UINT8],
    ["pos", UINT8],
  ]);

  type: RogueTargetKind | 0 = 0;
  roomIndex = 0; // the room's position in the run
  pos = 0; // which object of the room
}

/** Chooses a boon. */
export class VQ_RogueBoon_Msg extends MessageBase {
  static override DES = fields(() => [
    ["roomIndex", UINT8],
    ["pos", UINT8],
    ["selectIndex", UINT8],
  ]);

  roomIndex = 0;
  pos = 0;
  selectIndex = 0; // 0 to 2
}

export const VQRogueMsg: RecordIds = {
  7701: RogueRoomData,
  7702: RogueUserData,
  7703: VQ_RogueEnter_Msg,
  7704: VQ_RogueEnd_Msg,
  7705: VQ_RogueNext_Msg,
  7706: VQ_RogueKillMonster_Msg,
  7707: VQ_RogueBoon_Msg,
};
