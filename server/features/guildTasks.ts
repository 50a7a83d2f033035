/** What the members do for their guild in a week, and the activeness that it gives. */
import { eCmdType, toJson } from "../../client/message/commands";
import { enumInvZ7Z8Str } from "../../client/message/enums";
import { ActiveMsg } from "../../client/message/game/DailyTaskMsg";
import {
  ActivenessKind,
  activenessOf,
  guildGoal,
  guildGoalState,
} from "../../client/src/module/VQGuildTask/rules";
import { GoalState } from "../../client/src/module/VQTask/rules";
import { VQGuildActiveRewardTbl, VQGuildWeekTaskTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { guildOf, LEFT_MAIL, onMemberEnter, onMemberLeave, requireGuild } from "../guilds";
import { grant, requireClaimable } from "../players";
import type { Answer, Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { playerState, transientState } from "../state";
import { sendMail } from "./mails";

/**
 * Ids of activeness steps and of weekly tasks share this one list.
 */
const claimedBy = playerState("guildGoals", () => ({ ids: [] as number[] }));
/**
 * The activeness last sent to the player, against which `onAnswered` checks whether there is
 * something new.
 */
const toldTo = transientState((_: Player) => ({ news: "" }));

export const isGuildGoal = (id: number): boolean => guildGoal(id) !== undefined;

/** He claims them as he claims his daily tasks: with one all of its kind that are done. */
export function claimGuildGoal(player: Player, { type, cfgId }: ActiveMsg): void {
  requireGuild(player);
  const { ids } = claimedBy(player);
  const stateOf = (id: number) => guildGoalState(player.data, ids, id);
  // Only the goal he pressed must be claimable; the others of its kind are filtered below and
  // cause no refusal.
  requireClaimable(stateOf(cfgId) ?? refuse(Refused.BadRequest));
  const step = guildGoal(cfgId)?.step;
  // An id with a step stands for the steps of the same type, daily or weekly. Without one it is a
  // weekly task, and all tasks are looked through.
  const rows = step
    ? VQGuildActiveRewardTbl.getCfgByType(step.type)
    : VQGuildWeekTaskTbl.getAllCfg();
  // Worked out in full before `ids` grows, because the state of a goal depends on that list.
  const due = rows.filter(({ id }) => stateOf(id) === GoalState.CanReceive);
  const gained = due.map(({ id }) => id);
  ids.push(...gained);
  player.data.activeData.idArr.push(...gained);
  const reward = due.flatMap((row) => row.reward);
  player.send(grant(player, reward, step ? "" : enumInvZ7Z8Str.floatingText));
  player.push(eCmdType.unionActiveReward, { texts: [toJson(ids)] });
  // The client asked about one goal but may have gained several, so each gets its own message.
  for (const id of gained) player.send(ActiveMsg.with({ type, cfgId: id }));
}

/** What he has reached and not claimed comes by mail, before it is counted anew. */
export function mailGuildGoals(player: Player, isNewWeek: boolean): void {
  if (guildOf(player)) mailDue(player, isNewWeek);
}

/**
 * Does not ask for a guild itself: `mailGuildGoals` does so before calling, while the handler for
 * leaving calls it directly.
 */
function mailDue(player: Player, isNewWeek: boolean): void {
  const { ids } = claimedBy(player);
  // On an ordinary new day the weekly steps and tasks stay open, so only daily steps are mailed. A
  // new week closes them all.
  const kinds = isNewWeek ? [ActivenessKind.Day, ActivenessKind.Week] : [ActivenessKind.Day];
  const steps = VQGuildActiveRewardTbl.getAllCfg().filter(({ type }) => kinds.includes(type));
  const due = [...steps, ...(isNewWeek ? VQGuildWeekTaskTbl.getAllCfg() : [])].filter(
    ({ id }) => guildGoalState(player.data, ids, id) === GoalState.CanReceive,
  );
  if (due.length === 0) return;
  // Marked as claimed like goals he took himself, so that they are not paid twice, for instance
  // when he leaves and joins again within the week.
  ids.push(...due.map(({ id }) => id));
  sendMail(player, LEFT_MAIL, { reward: due.flatMap(({ reward }) => reward), isPaid: false });
}

export function guildTasks(server: GameServer): void {
  // Has to come after `mailGuildGoals`: once ids are removed here, a claimed goal no longer counts
  // as claimed.
  server.onNewDay((player, isNewWeek) => {
    const held = claimedBy(player);
    const isOfDay = (id: number) => VQGuildActiveRewardTbl.getCfg(id)?.type === ActivenessKind.Day;
    // A new week forgets everything. A new day forgets only the daily steps; ids of weekly tasks
    // are not in the step table and so stay.
    held.ids = isNewWeek ? [] : held.ids.filter((id) => !isOfDay(id));
    if (guildOf(player)) tell(player);
  });
  onMemberEnter(server, tell);
  // Leaving is treated like the end of the week, so that weekly goals he reached are mailed as
  // well.
  onMemberLeave(server, (player) => {
    if (!player.isResident) mailDue(player, true);
  });
  // Any command may have raised his activeness, so it is compared after each answer and sent only
  // if it differs.
  server.onAnswered((player) => {
    if (!player.isResident && guildOf(player) && toldTo(player).news !== newsFor(player))
      tell(player);
  });
}

function tell(player: Player): void {
  // Noted with each push, whatever caused it, so that the next answer does not send the same
  // values again.
  toldTo(player).news = newsFor(player);
  player.push(eCmdType.unionActive, stateFor(player));
}

function newsFor(player: Player): string {
  const { day, week } = activenessOf(player.data);
  return `${day} ${week}`;
}

function stateFor(player: Player): Answer<eCmdType.unionActive> {
  const { day, week } = activenessOf(player.data);
  const { now } = player.server;
  return { numbers: [day, now, week, now], texts: [toJson(claimedBy(player).ids)] };
}
