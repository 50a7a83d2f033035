/*
 * Checks whether a goal is met, notes it as claimed and pays its reward, at a tap or, for daily
 * and weekly goals, by mail when the day turns. Both of these paths use collect, which marks what
 * is due; points from tasks open the boxes, and those of the day also count toward longer goals.
 * The tasks done today are counted after answered requests, and a new day empties the daily lists.
 * Claims are written to the player's data before the reward is granted.
 */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  ActiveClaimKind,
  ActivePeriod,
  enumInvZ7Z8Str,
  enumStatus,
  FunctionOpenType,
  ServerCounter,
  TaskLine,
} from "../../client/message/enums";
import { GetAchievementMSG } from "../../client/message/game/AchievementMsg";
import { ActiveMsg } from "../../client/message/game/DailyTaskMsg";
import { GetNewTaskC2GS } from "../../client/message/game/PlayerLevelMsg";
import {
  type ActiveRow,
  activeState,
  claimedOf,
  dailyRow,
  exploreLog,
  GoalState,
  goalState,
  isBox,
  kindOf,
  pointsOf,
} from "../../client/src/module/VQTask/rules";
import {
  conditionProgress,
  type ItemPair,
  VQAchievementTbl,
  VQActivetaskTbl,
  VQItemTbl,
  VQTaskTbl,
  VQWeekTaskTbl,
} from "../../client/src/tbl";
import type { CommandHandler, GameServer } from "../GameServer";
import type { Player } from "../Player";
import {
  count,
  doneAfter,
  giveMainTask,
  grant,
  hasEarnedFunction,
  refreshTasks,
  requireClaimable,
  requireFunction,
  type Rewards,
  standingOf,
  sync,
} from "../players";
import { Refused, refuse } from "../refuse";
import { distinctIn, wholeNumber } from "../requests";
import { broadcast } from "./chat/lines";
import { claimGuildGoal, isGuildGoal, mailGuildGoals } from "./guildTasks";
import { sendMail, sendUnopened } from "./mails";

const [ALL_DONE_NOTICE, ACHIEVED_NOTICE] = [1200, 8200];
const WEEK_MAIL = 1201;
const POINTS = { [ActivePeriod.Day]: "STORYEXP", [ActivePeriod.Week]: "WEEKEXP" };

/** The main line and its branches, the daily and weekly tasks with their boxes, and achievements. */
export function tasks(server: GameServer): void {
  server.onAnswered(countDone);
  server.onAnswered(refreshTasks);

  server.onNewDay((player, isNewWeek) => {
    const { activeData, currency } = player.data;
    // The mails go out first, since they are worked out from the claims, counts and points that
    // are cleared below.
    sendLeft(player, isNewWeek);
    mailGuildGoals(player, isNewWeek);
    // On an ordinary day the last argument is false, which Object.assign skips, so the weekly
    // lists stay.
    Object.assign(
      activeData,
      { idArr: [], numArr: [] },
      isNewWeek && { weekIdArr: [], weekNumArr: [] },
    );
    Object.assign(currency, { STORYEXP: 0 }, isNewWeek && { WEEKEXP: 0 });
    player.data.crossDayResetCount = {};
    sync(player, "activeData", "currency", "crossDayResetCount");
    // Counted after the daily lists were emptied, so the login belongs to the new day.
    count(player, ServerCounter.LoginDays);
  });

  server.onRecord(GetNewTaskC2GS, getNewTask);
  server.onCommand(eCmdType.getZhiXianTask, getZhiXianTask);
  server.onRecord(ActiveMsg, activeMsg);
  server.onRecord(GetAchievementMSG, getAchievementMSG);
}

/** What has been reached and not been claimed comes by mail, before the counts begin anew. */
function sendLeft(player: Player, isNewWeek: boolean): void {
  if (player.isResident || !hasEarnedFunction(player, FunctionOpenType.Daily, player.server.now))
    return;
  // Tasks done since the last count are added first, as they may complete a weekly goal that is
  // about to be collected.
  countDone(player);
  // The day goes before the week: its points count toward longer goals and may still make a weekly
  // one due.
  sendUnopened(player, collectAll(player, ActivePeriod.Day));
  const ofWeek = isNewWeek ? collectAll(player, ActivePeriod.Week) : [];
  if (ofWeek.length > 0) sendMail(player, WEEK_MAIL, { reward: ofWeek, isPaid: false });
}

/** The points of the tasks are his at once, and open boxes; the rest is the caller's to hand over. */
function collectAll(player: Player, period: ActivePeriod): Readonly<ItemPair>[] {
  const isPoints = ([key]: Readonly<ItemPair>) => key === POINTS[period];
  const tasks = collect(player, period, "task");
  const gained = tasks.flatMap(({ reward }) => reward ?? []);
  const before = pointsOf(player.data, period);
  // The points must be granted before the boxes are looked at: with 80 points and 20 more from
  // tasks, a box at 100 falls due only now.
  grant(player, gained.filter(isPoints));
  if (period === ActivePeriod.Day) countPoints(player, before);
  const opened = [...collect(player, period, "box"), ...collect(player, period, "mark")];
  return [
    ...gained.filter((pair) => !isPoints(pair)),
    ...opened.flatMap(({ reward }) => reward ?? []),
  ];
}

/** Notes all of a kind that are due as claimed. */
function collect(
  player: Player,
  period: ActivePeriod,
  kind: ReturnType<typeof kindOf>,
): ActiveRow[] {
  const { data } = player;
  const rows: readonly ActiveRow[] =
    period === ActivePeriod.Day
      ? [...VQActivetaskTbl.getAllCfg(), ...exploreLog()]
      : VQWeekTaskTbl.getAllCfg();
  const due = rows.filter(
    (one) =>
      kindOf(one) === kind &&
      activeState(data, period, one) === GoalState.CanReceive &&
      isOpen(player, one),
  );
  // Written only when the whole list of due rows is settled. The rewards are not paid here, so a
  // caller that drops the returned rows loses them for the player.
  claimedOf(data, period).push(...due.map(({ id }) => id));
  return due;
}

const isOpen = (player: Player, { openID }: ActiveRow): boolean =>
  !openID || hasEarnedFunction(player, openID, player.server.now);

/** A task of the day counts for other goals once it is done: many of them end with the day, as it does. */
function countDone(player: Player): void {
  const { data, isResident, server } = player;
  if (isResident || !hasEarnedFunction(player, FunctionOpenType.Daily, server.now)) return;
  const done = VQActivetaskTbl.getAllCfg().filter(
    (row) =>
      kindOf(row) === "task" &&
      activeState(data, ActivePeriod.Day, row) !== GoalState.GoTo &&
      isOpen(player, row),
  );
  // Only the difference is added, so the count can be taken again and again: 3 done and 2 already
  // noted give 1.
  const more = done.length - (data.activeData.numArr[ServerCounter.DailyTasksDone] ?? 0);
  if (more > 0) count(player, ServerCounter.DailyTasksDone, more);
}

/** The points that the day's tasks have just brought count for longer goals. */
function countPoints(player: Player, before: number): void {
  const gained = pointsOf(player.data, ActivePeriod.Day) - before;
  if (gained > 0) count(player, ServerCounter.ActivityPoints, gained);
}

/** Goods and currencies; a collectible deserves a window. */
const isPlain = (reward: Rewards): boolean =>
  (reward ?? []).every(
    ([key]) => Number.isNaN(Number(key)) || VQItemTbl.getCfg(Number(key)) !== undefined,
  );

function getNewTask(player: Player, { cfgId }: GetNewTaskC2GS): void {
  const { newTask } = player.data;
  const row = (cfgId === newTask.curId && VQTaskTbl.getCfg(cfgId)) || refuse(Refused.Outdated);
  if (newTask.status === enumStatus.yilingqu) refuse(Refused.AlreadyClaimed);
  if (newTask.status !== enumStatus.kelingqu) refuse(Refused.ConditionUnmet);
  // Whoever is ahead of the line takes all of it with one tap.
  const done = [row, ...doneAfter(player, row)];
  // done begins with row and is never empty. The line moves to the last of these tasks, and what
  // follows is taken from that one's next.
  const { id: curId, next } = done.at(-1)!;
  newTask.copydataBase({ ...newTask, curId, status: enumStatus.yilingqu });
  const reward = done.flatMap((one) => one.reward ?? []);
  // Currencies and known items float by; a single numeric key missing from the item table turns
  // this off for the whole reward.
  player.send(grant(player, reward, isPlain(reward) ? enumInvZ7Z8Str.floatingText : ""));
  if (next && VQTaskTbl.getCfg(next)) giveMainTask(player, next);
  else sync(player, "newTask");
}

const getZhiXianTask: CommandHandler<eCmdType.getZhiXianTask> = (player, _, [taskIds]) => {
  // Every id is checked before any branch is finished, so one that cannot be claimed refuses the
  // whole list.
  const rows = distinctIn(taskIds).map((id) => claimableBranch(player, wholeNumber(id, 1)));
  if (rows.length === 0) refuse(Refused.BadRequest);
  for (const row of rows) finishBranch(player, row);
  const inv = grant(
    player,
    rows.flatMap(({ reward }) => reward ?? []),
  );
  const claimed = rows.map(({ id }) => id);
  return { texts: [toJson(inv), toJson(player.data.newTask.zxEndDic), toJson(claimed)] };
};

function activeMsg(player: Player, request: ActiveMsg): void {
  const { data, server } = player;
  const isDaily = request.type === ActiveClaimKind.Daily;
  // Guild goals arrive under the daily type too but are settled elsewhere, so they must be sorted
  // out before dailyRow is asked.
  if (isDaily && isGuildGoal(request.cfgId)) return claimGuildGoal(player, request);
  if (!isDaily && request.type !== ActiveClaimKind.Weekly) refuse(Refused.BadRequest);
  const period = isDaily ? ActivePeriod.Day : ActivePeriod.Week;
  const row =
    (isDaily ? dailyRow(request.cfgId) : VQWeekTaskTbl.getCfg(request.cfgId)) ??
    refuse(Refused.BadRequest);
  if (row.openID) requireFunction(player, row.openID, server.now);
  requireClaimable(activeState(data, period, row));

  const kind = kindOf(row);
  const before = pointsOf(data, period);
  // The tapped row had to be claimable, but all due rows of its kind are taken along: a tap on one
  // task also claims the other finished tasks, though no boxes.
  const due = collect(player, period, kind);
  const reward = due.flatMap((one) => one.reward ?? []);
  // A box is a little feast; what tasks bring flies.
  player.send(grant(player, reward, kind === "box" ? "" : enumInvZ7Z8Str.floatingText));
  for (const { id } of due) player.send(ActiveMsg.with({ type: request.type, cfgId: id }));
  if (isDaily && due.some(({ id }) => id === VQActivetaskTbl.getAllCfg().findLast(isBox)?.id))
    broadcast(server, ALL_DONE_NOTICE, data.nickname);
  if (isDaily && kind === "task") countPoints(player, before);
}

function getAchievementMSG(player: Player, request: GetAchievementMSG): void {
  const { server } = player;
  const { data } = player;
  const { cfgIds } = request;
  // An id named twice would pass the checks below both times, as nothing is noted until all are
  // through, and would be paid twice.
  if (cfgIds.length === 0 || new Set(cfgIds).size < cfgIds.length) refuse(Refused.BadRequest);
  const rewards = cfgIds.flatMap((id) => {
    const row = VQAchievementTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    requireFunction(player, row.openID ?? FunctionOpenType.Achievement, server.now);
    const isClaimed = data.achieveData.gettedIdArr.includes(id);
    requireClaimable(goalState(row.getProgress(data, standingOf(player)), isClaimed));
    return row.reward;
  });
  data.achieveData.gettedIdArr.push(...cfgIds);
  player.send(grant(player, rewards));
  player.send(request);
  // The last of a chain is worth a word.
  const last = cfgIds.flatMap((id) => VQAchievementTbl.getCfg(id) ?? []).find(({ next }) => !next);
  if (last) broadcast(server, ACHIEVED_NOTICE, data.nickname, last.title);
}

function claimableBranch(player: Player, id: number): VQTaskTbl {
  const { data } = player;
  const row = VQTaskTbl.getCfg(id);
  if (row?.task_type !== TaskLine.Branch) refuse(Refused.BadRequest);
  // unlock is compared with the id of the current main task; a branch without it is open from the
  // start.
  if (data.newTask.curId < (row.unlock ?? 0)) refuse(Refused.NotOpen);
  const progress = conditionProgress(
    data,
    row.sub_type,
    row.param1,
    row.param2,
    standingOf(player),
  );
  requireClaimable(goalState(progress, row.isBranchTaskCompleted(data.newTask)));
  return row;
}

function finishBranch({ data: { newTask } }: Player, row: VQTaskTbl): void {
  const chapter = row.chapter_id ?? 0;
  const [, branches = []] = VQTaskTbl.getTaskArrByChapter(chapter);
  // row is not yet noted as done, so it is matched by identity; those finished earlier, even in
  // the same request, are found through newTask.
  const done = branches.filter((one) => one === row || one.isBranchTaskCompleted(newTask));
  // The entry is a list of ids until the chapter is complete, then 1: of branches 11, 12 and 13,
  // finishing 12 after 11 leaves [11, 12], and 13 turns it into 1.
  newTask.zxEndDic[chapter] = done.length === branches.length ? 1 : done.map(({ id }) => id);
}
