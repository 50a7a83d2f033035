import { type PlayerLevelData, VQ_OnePLData } from "../../../message/game/PlayerLevelMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  type Progress,
  type VQPlayerlevelGiftTbl,
  VQPlayerlevelTaskTbl,
  type VQPlayerLevelTbl,
} from "../../tbl";
import { GoalState, goalState } from "../VQTask/rules";

/** A title that waits for a day of the server comes at this hour, not with the daily reset. */
export const UNLOCK_HOUR = 8;

/** `value[0]` of `playerlevel_2`. */
export enum LevelClaim {
  Spirit = 1,
  Collectible = 2,
  Task = 3,
  Gift = 4,
  Arrival = 5,
}

export enum GiftBuyState {
  Locked = 0,
  CanBuy = 1,
  SoldOut = 2,
}

/** An entry of a level's `rewardArr` is kind x this + id. A pack stands there once a purchase. */
const CLAIM_FACTOR = 100_000;

type Titled = Pick<UserDataGS2C, "cLv" | "playerData">;

/** The level's record, which is added where there is none. */
export function levelRecord(playerData: PlayerLevelData, cLv: number): VQ_OnePLData {
  const held = playerData.getPLOne(cLv)?.[0];
  if (held) return held;
  const record = VQ_OnePLData.with({ cLv });
  playerData.plArr.push(record);
  return record;
}

export function noteTaken({ playerData }: Titled, level: number, kind: LevelClaim, id = 0): void {
  levelRecord(playerData, level).rewardArr.push(kind * CLAIM_FACTOR + id);
}

export function timesTaken(record: Titled, level: number, kind: LevelClaim, id = 0): number {
  const taken = record.playerData.getPLOne(level)?.[0].rewardArr ?? [];
  return taken.filter((key) => key === kind * CLAIM_FACTOR + id).length;
}

export function giftState(record: Titled, gift: VQPlayerlevelGiftTbl): GiftBuyState {
  if (record.cLv < gift.unlock_level) return GiftBuyState.Locked;
  const bought = timesTaken(record, gift.unlock_level, LevelClaim.Gift, gift.id);
  return bought < gift.limitcount ? GiftBuyState.CanBuy : GiftBuyState.SoldOut;
}

export const isFree = (gift: VQPlayerlevelGiftTbl): boolean =>
  !gift.recharge_id && !gift.cost?.length;

/** A level-up pays it. It is left to claim only for a title that came another way. */
export function arrivalState(record: Titled, row: VQPlayerLevelTbl): GoalState {
  if (record.cLv < row.player_lv) return GoalState.GoTo;
  const isTaken = !row.reward || timesTaken(record, row.player_lv, LevelClaim.Arrival) > 0;
  return isTaken ? GoalState.Received : GoalState.CanReceive;
}

/** A level's own tasks count from when it is reached, and go on counting after the next. */
export function runningLevelTasks({ cLv, playerData }: Titled): VQPlayerlevelTaskTbl[] {
  return VQPlayerlevelTaskTbl.getAllCfg().filter(
    ({ level }) => level === cLv || (level < cLv && playerData.getPLOne(level)),
  );
}

export function levelTaskProgress({ playerData }: Titled, task: VQPlayerlevelTaskTbl): Progress {
  return [Number(playerData.getPLOne(task.level)?.[0].taskDic[task.id] ?? 0), task.param2];
}

export function levelTaskState(record: Titled, task: VQPlayerlevelTaskTbl): GoalState {
  const isTaken = timesTaken(record, task.level, LevelClaim.Task, task.id) > 0;
  return goalState(levelTaskProgress(record, task), isTaken);
}
