import { RestrictGridContent, RestrictShareKind } from "../enums";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  INT16,
  INT8,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT32,
  UINT8,
} from "../messageBase";
import { InventoryAddGS2C } from "./Inventory";

const MAZE_SIDE = 5;

/** The index of a maze cell; columns and rows count from 1 at the top left. */
export function mazeCellIndex(x: number, y: number): number {
  return x - 1 + (y - 1) * MAZE_SIDE;
}

export function mazeCellXy(index: number): [x: number, y: number] {
  return [(index % MAZE_SIDE) + 1, Math.floor(index / MAZE_SIDE) + 1];
}

/** A treasure find, as the guild sees it. */
export class RestrictLogData extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["createTime", UINT32],
    ["nickname", STRING],
    ["headIcon", UINT32],
    ["cLv", UINT32],
  ]);

  username = "";
  createTime = 0;
  nickname = "";
  headIcon = 0;
  cLv = 0;
}

/** One layer of the player's maze. */
export class RestrictLayerMsg extends MessageBase {
  static override DES = fields(() => [
    ["currPosIndex", UINT8],
    ["openedGrid", OBJECT, { type: UINT8 }],
  ]);

  currPosIndex = 0; // the dog's cell
  /** The `RestrictGridContent` of each opened cell, by its index. */
  openedGrid: Record<string, number> = {};
}

/** The player's whole maze. */
export class RestrictUserData extends MessageBase {
  static override DES = fields(() => [
    ["createTime", UINT32],
    ["area", UINT8],
    ["myLayer", UINT8],
    ["layerArr", ARRAY, [CLASS, RestrictLayerMsg]],
    ["luckyUsername", ARRAY, [ARRAY, [STRING]]],
    ["actionPointTime", UINT32],
    ["takenRewardIdx", ARRAY, [UINT8]],
    ["logArr", ARRAY, [CLASS, RestrictLogData]],
    ["restricPoint", UINT32],
  ]);

  createTime = 0; // when the map was made
  area = 0; // the row of `VQRestrictArea` that the player walks
  myLayer = 0; // from 0
  layerArr: RestrictLayerMsg[] = [];
  luckyUsername: string[][] = []; // by layer
  actionPointTime = 0; // the last recovery of an action point
  takenRewardIdx: number[] = []; // achievements claimed
  logArr: RestrictLogData[] = [];
  restricPoint = 0; // the guild's treasure points
}

/** A change that the client enters into its maze itself. */
export class RestrictInform extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT16],
    ["name", STRING],
    ["log", CLASS, RestrictLogData],
    ["restricPoint", UINT32],
  ]);

  idx = -1; // the layer that gains `name` as a lucky player, -1 for none
  name = "";
  log = new RestrictLogData();
  restricPoint = 0; // the new total

  /** `log` is always there; without a find it is empty. */
  hasLog(): boolean {
    return this.log.username !== "";
  }
}

export class OpenRestrictGridC2GS extends MessageBase {
  static override DES = fields(() => [
    ["layer", INT8],
    ["x", INT8],
    ["y", INT8],
  ]);

  layer = 0; // from 0
  x = 0; // from 1
  y = 0; // from 1
}

export class OpenRestrictGridGS2C extends MessageBase {
  static override DES = fields(() => [
    ["layer", INT8],
    ["x", INT8],
    ["y", INT8],
    ["content", UINT8],
    ["isWin", BOOLEAN],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);

  layer = 0;
  x = 0;
  y = 0;
  content = RestrictGridContent.Nothing;
  isWin = false; // for a fight
  invArr: InventoryAddGS2C[] = [];
}

export class TakeRestrictRewardC2GS extends MessageBase {
  static override DES = fields(() => [["idx", INT8]]);

  idx = 0; // the achievement's row
}

export class TakeRestrictRewardGS2C extends MessageBase {
  static override DES = fields(() => [
    ["idx", INT8],
    ["actionPoint", UINT32],
    ["actionPointTime", UINT32],
  ]);

  idx = 0;
  actionPoint = 0;
  actionPointTime = 0;
}

/** Shares a layer's map in the guild chat, or asks for one. */
export class ShareRestrictOnFamilyChatC2GS extends MessageBase {
  static override DES = fields(() => [
    ["shareType", UINT8],
    ["layer", INT8],
    ["parentChatId", STRING],
  ]);

  shareType = RestrictShareKind.Share;
  layer = 0;
  parentChatId = ""; // the request that a share answers
}

export const RestrictMsg: RecordIds = {
  6901: RestrictLogData,
  6902: RestrictLayerMsg,
  6903: RestrictUserData,
  6904: RestrictInform,
  6905: OpenRestrictGridC2GS,
  6906: OpenRestrictGridGS2C,
  6907: TakeRestrictRewardC2GS,
  6908: TakeRestrictRewardGS2C,
  6909: ShareRestrictOnFamilyChatC2GS,
};
