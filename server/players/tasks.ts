import { eCmdType } from "../../client/message/commands";
import { ActivePeriod, enumStatus, ServerCounter, TaskType } from "../../client/message/enums";
import { OneAchievement } from "../../client/message/game/AchievementMsg";
import { ActiveValUpdateGS2C } from "../../client/message/game/DailyTaskMsg";
import { NewTaskData, TITLE_TASK } from "../../client/message/game/PlayerLevelMsg";
import {
  levelRecord,
  levelTaskProgress,
  runningLevelTasks,
} from "../../client/src/module/VQPlayerLevel/rules";
import { GoalState } from "../../client/src/module/VQTask/rules";
import {
  conditionProgress,
  isMet,
  type Progress,
  type Standing,
  VQPlayerlevelTaskTbl,
  VQPlayerLevelTbl,
  VQTaskTbl,
} from "../../client/src/tbl";
import { guildOf } from "../guilds";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { mainTowersOf } from "./towers";
import { countForNotes } from "./notes";
import { makeUp } from "./undone";

/** Counts a deed for the daily and weekly tasks, the achievements and the running tasks. */
export function count(player: Player, counter: ServerCounter, amount = 1): void {
  const { activeData, achieveData } = player.data;
  countFor(player, ActivePeriod.Day, activeData.numArr, counter, amount);
  countFor(player, ActivePeriod.Week, activeData.weekNumArr, counter, amount);

  let total = achieveData.getType1One(counter, 0)?.[0];
  if (!total) {
    total = OneAchievement.with({ st_param1: OneAchievement.keyOf(counter, 0) });
    achieveData.type1Arr.push(total);
  }
  total.val += amount;
  player.send(total);

  for (const [task, row] of runningTasks(player)) {
    if (row.achieve_type === TaskType.Count && row.sub_type === counter) {
      advance(player, task, [task.val + amount, row.param2]);
    }
  }
  countForLevels(player, counter, amount);
  countForNotes(player, counter, amount);
  makeUp(player, counter, amount);
}

export function requireClaimable(state: GoalState): void {
  if (state === GoalState.Received) refuse(Refused.AlreadyClaimed);
  if (state === GoalState.GoTo) refuse(Refused.ConditionUnmet);
}

/** What conditions ask beyond the record. */
export function standingOf(player: Player): Standing {
  return {
    inGuild: guildOf(player) !== undefined,
    towerLayer: (land) => mainTowersOf(player).get(land)?.layer ?? 0,
  };
}

/** Judges the running tasks by the record, and tells the client of those that have moved. */
export function refreshTasks(player: Player): void {
  for (const [task, row] of runningTasks(player)) {
    const progress = progressByRecord(player, row);
    if (progress) advance(player, task, progress);
  }
}

/** None for a task that only counts what is done while it runs. */
function progressByRecord(player: Player, row: VQTaskTbl): Progress | undefined {
  const { data } = player;
  const { achieve_type, sub_type, param1, param2 } = row;
  if (achieve_type === TaskType.Condition)
    return conditionProgress(data, sub_type, param1, param2, standingOf(player));
  if (achieve_type === TaskType.Count2)
    return [data.achieveData.getType1One(sub_type, param1)?.[0].val ?? 0, param2];
  return undefined;
}

/** The main tasks that follow this one and are done already, up to the first that is not. */
export function doneAfter(player: Player, { next }: VQTaskTbl): VQTaskTbl[] {
  const row = VQTaskTbl.getCfg(next ?? 0);
  const progress = row && progressByRecord(player, row);
  return progress && isMet(progress) ? [row, ...doneAfter(player, row)] : [];
}

export function giveMainTask(player: Player, curId: number): void {
  player.data.newTask.copydataBase({ curId, val: 0, status: enumStatus.def0, type: 0 });
  tell(player, player.data.newTask);
}

/**
 * The tasks that lead from the player's title to the next; the title's own ones begin with what he has done
 * already, where that counts. The caller sends `playerData`.
 */
export function giveTitleTasks({ data }: Player): void {
  const { playerData, achieveData, cLv } = data;
  const ids = VQPlayerLevelTbl.getCfg(cLv)?.taskId ?? [];
  playerData.taskArr = ids.map((curId) => NewTaskData.with({ curId, type: TITLE_TASK }));
  const ownTasks = VQPlayerlevelTaskTbl.getAllCfg(cLv);
  for (const { id, achieve_type, sub_type, param1, param2 } of ownTasks) {
    const done = achieveData.getType1One(sub_type, param1)?.[0]?.val ?? 0;
    if (achieve_type === TaskType.Count2 && done > 0)
      levelRecord(playerData, cLv).taskDic[id] = String(Math.min(done, param2));
  }
}

function countFor(
  player: Player,
  type0: ActivePeriod,
  progress: number[],
  type: number,
  amount: number,
): void {
  while (progress.length <= type) progress.push(0);
  progress[type] += amount;
  player.send(ActiveValUpdateGS2C.with({ type0, type, curVal: progress[type] }));
}

function countForLevels(player: Player, counter: ServerCounter, amount: number): void {
  const { data } = player;
  for (const task of runningLevelTasks(data)) {
    if (task.sub_type !== counter) continue;
    const [have, need] = levelTaskProgress(data, task);
    if (have >= need) continue;
    const progress = Math.min(have + amount, need);
    levelRecord(data.playerData, task.level).taskDic[task.id] = String(progress);
    player.push(eCmdType.playerlevel_1, { numbers: [task.level, task.id, progress] });
  }
}

/** A task that has been met stays so. */
function runningTasks({ data }: Player): [NewTaskData, VQTaskTbl][] {
  return [data.newTask, ...data.playerData.taskArr].flatMap((task) => {
    const row = VQTaskTbl.getCfg(task.curId);
    return row && task.status === enumStatus.def0 ? [[task, row]] : [];
  });
}

function advance(player: Player, task: NewTaskData, progress: Progress): void {
  const val = Math.min(...progress);
  if (val === task.val && !isMet(progress)) return;
  task.val = val;
  if (isMet(progress)) task.status = enumStatus.kelingqu;
  tell(player, task);
}

/** As the plain record: the client does not listen for its subclass. */
function tell(player: Player, task: NewTaskData): void {
  const notice = new NewTaskData();
  notice.copydataBase(task);
  player.send(notice);
}
