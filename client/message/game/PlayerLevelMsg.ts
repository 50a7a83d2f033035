import { enumStatus, type PlayerAction } from "../enums";
import {
  ARRAY,
  CLASS,
  fields,
  findEntry,
  FLOAT64,
  type Found,
  JSON_TEXT,
  MessageBase,
  OBJECT,
  type RecordIds,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../messageBase";

/** `NewTaskData.type` of the tasks that a title asks for. */
export const TITLE_TASK = 2;

/** Progress of the main-line task or of a title task. */
export class NewTaskData extends MessageBase {
  static override DES = fields(() => [
    ["curId", UINT32],
    ["val", FLOAT64],
    ["status", UINT8],
    ["type", UINT8],
  ]);

  curId = 0;
  val = 0;
  status = enumStatus.def0;
  type = 0;

  /** Takes over the progress of another task record, and nothing that a subclass adds. */
  copydataBase({
    curId,
    val,
    status,
    type,
  }: Pick<NewTaskData, "curId" | "val" | "status" | "type">): void {
    Object.assign(this, { curId, val, status, type });
  }
}

/** The main-line task with the state of the branch tasks. */
export class MainTaskData extends NewTaskData {
  static override DES = fields(() => [["zxEndDic", JSON_TEXT], ...NewTaskData.DES]);

  zxEndDic: BranchTaskEnds = {};
}

/** By chapter: the finished branch tasks, or 1 once all of them are. */
export type BranchTaskEnds = Record<string, number[] | 1>;

/** One title level. Sent alone, it adds or updates. */
export class VQ_OnePLData extends MessageBase {
  static override DES = fields(() => [
    ["cLv", UINT16],
    ["taskDic", OBJECT, { type: STRING }],
    ["rewardArr", ARRAY, [UINT32]],
  ]);

  cLv = 0;
  taskDic: Record<string, string> = {}; // progress by level task
  rewardArr: number[] = []; // the level's rewards and packs already taken
}

/** Progress along the titles and the main levels. */
export class PlayerLevelData extends MessageBase {
  static override DES = fields(() => [
    ["cLvET", UINT32],
    ["rrIdArr", ARRAY, [UINT32]],
    ["taskArr", ARRAY, [CLASS, NewTaskData]],
    ["plArr", ARRAY, [CLASS, VQ_OnePLData]],
    ["mainLevelId", UINT32],
    ["mainLevelOverId", UINT32],
    ["censhu", UINT32],
    ["mainLevelExtrareward", ARRAY, [UINT32]],
  ]);

  cLvET = 0; // end of the running level-up
  rrIdArr: number[] = []; // ranking rewards claimed
  taskArr: NewTaskData[] = []; // tasks of the current title
  plArr: VQ_OnePLData[] = [];
  mainLevelId = 0;
  mainLevelOverId = 0; // the last main level cleared
  censhu = 0; // how many main levels are cleared
  mainLevelExtrareward: number[] = []; // main levels whose extra reward is claimed

  getPLOne(cLv: number): Found<VQ_OnePLData> | null {
    return findEntry(this.plArr, (one) => one.cLv === cLv);
  }
}

/** Claims the reward of the main-line task. */
export class GetNewTaskC2GS extends MessageBase {
  static override DES = fields(() => [["cfgId", UINT16]]);

  cfgId = 0;
}

/** Completes title tasks and claims their rewards. */
export class GetPlayerLevelTaskC2GS extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", ARRAY, [UINT16]],
    ["index", ARRAY, [UINT16]],
    ["invZ7Z8Str", STRING],
  ]);

  cfgId: number[] = [];
  index: number[] = []; // position of each in the title's task list
  invZ7Z8Str = ""; // comes back as the tag of the reward
}

/** Acts on the player's title level. */
export class PlayerMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT16],
    ["val2", UINT32],
  ]);

  type: PlayerAction | 0 = 0;
  val = 0; // the title level held now
  val2 = 0; // with a speed-up: its item x 10000 + how many
}

export class VQ_MainLevelExtrareward_Msg extends MessageBase {
  static override DES = fields(() => [["mainLevelId", UINT32]]);

  mainLevelId = 0;
}

export const PlayerLevelMsg: RecordIds = {
  5801: NewTaskData,
  5802: MainTaskData,
  5803: VQ_OnePLData,
  5804: PlayerLevelData,
  5805: GetNewTaskC2GS,
  5806: GetPlayerLevelTaskC2GS,
  5807: PlayerMsg,
  5808: VQ_MainLevelExtrareward_Msg,
};
