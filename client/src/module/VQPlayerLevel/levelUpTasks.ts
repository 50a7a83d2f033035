/** The tasks that lead to the next title. */
import { enumStatus } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { GetPlayerLevelTaskC2GS, type NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { askRecord, claimOf as claimOfRows } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { isMet, VQPlayerLevelTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";
import { UNLOCK_HOUR } from "./rules";

export type Claim = [cfgId: number[], index: number[]];

export const isClaimed = (task: NewTaskData): boolean => task.status === enumStatus.yilingqu;

export const isFinished = (task: NewTaskData): boolean => isMet(TaskMainCtrl.getMax(task));

export const isDone = (task: NewTaskData): boolean =>
  !isClaimed(task) && (task.status === enumStatus.kelingqu || isFinished(task));

export const isWaiting = (task: NewTaskData): boolean => !isClaimed(task) && !isDone(task);

/** The indexes count over the whole list. */
export function claimOf(
  tasks: readonly NewTaskData[],
  takes: (task: NewTaskData) => boolean,
): Claim {
  const index = [...tasks.keys()].filter((at) => takes(tasks[at]));
  return [index.map((at) => tasks[at].curId), index];
}

/** That of several tasks has none beside it: for one that is claimed by then the server refuses them all. */
export function sendClaim([cfgId, index]: Claim, invZ7Z8Str = ""): void {
  if (cfgId.length === 0) return;
  const request = GetPlayerLevelTaskC2GS.with({ cfgId, index, invZ7Z8Str });
  askRecord(TaskMainCtrl.ins, request, { answer: InventoryAddGS2C, ...claimOfRows(cfgId) });
}

/** The moment for which the next title waits, while that lies ahead. */
export function pendingUnlockTime(): number | undefined {
  const day = VQPlayerLevelTbl.getCfg(DC.selfVo.cLv + 1)?.unlock_time ?? 0;
  const moment = day > 0 ? DateUtil.getKFDaysTime(day, UNLOCK_HOUR) : 0;
  return ServerTime.serverTime < moment ? moment : undefined;
}

/** What keeps him from the next title; nothing when he may rise. */
export function hindrance(): string | undefined {
  const { cLv, playerData } = DC.selfVo;
  if (cLv >= VQPlayerLevelTbl.maxLevel) return "已经是最高的头衔了";
  if (playerData.taskArr.some(isWaiting)) return "先把上面的事做完";
  return pendingUnlockTime() ? "下一个头衔还没到日子" : undefined;
}

export const mayRise = (): boolean => hindrance() === undefined;
