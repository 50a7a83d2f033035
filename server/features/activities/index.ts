import { eCmdType, toJson } from "../../../client/message/commands";
import {
  ActivityDataKind,
  enumStatus,
  ScoreScope,
  ServerCounter,
  VQActivityPos,
} from "../../../client/message/enums";
import {
  Activity1BaseData,
  Activity1Data,
  Activity2Data,
  ActivityMSG,
  AddActivityGS2C,
  DelActivityGS2C,
  GetActivityDataC2GS,
  UserActivityData,
} from "../../../client/message/game/ActivityMsg";
import { HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { mergePairs } from "../../../client/src/module/item/rules";
import { letsIn } from "../../../client/src/module/VQActivity/rules";
import { hangsThere } from "../../../client/src/module/VQFashion/rules/looks";
import { isHadForGood } from "../../../client/src/module/VQHeadTitle/rules/achievements";
import { type ItemPair, VQActivity1Tbl, VQActivity2Tbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { onRecharge, sell } from "../../orders";
import type { Player } from "../../Player";
import { hasEarnedFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { sendMail } from "../mails";
import {
  activitiesOf,
  Activity,
  beginCounting,
  HeldActivity,
  runningOf,
  takeChanges,
} from "./Activity";
import { OpenType, Reset, type Run, runAt } from "./calendar";
import { claim, countMailed, countPayment, earnPoints } from "./goals";
import { kinds } from "./kinds";
import { activitySale, hasPaid } from "./products";
import { keepDeeds, ownScore, payRankings, sendRanking } from "./ranking";
import { isWholeRun } from "./sales";

/** What was reached and not taken. A ranking pays by the mail of its row. */
const UNCLAIMED_MAIL = 3600;
/** The same of yesterday, from an activity that goes on. */
const NEW_DAY_MAIL = 3605;
/** They have points that were just earned, or a layer for each day, though he was away. */
const JUDGED_AT_END = ["Score", "Pass", "Shop_Days"];
const ANNOUNCED_BEFORE = 3 * SECONDS_PER_DAY;
/** Seconds, of an activity that begins before the eyes of whoever is there. */
const JUST_NOW = 60;

/**
 * The activities: they open, count, pay and close by the calendar of the tables. What one of them
 * does is told by its kind; see client/src/module/VQActivity/README.md.
 */
export function activities(server: GameServer): void {
  server.schedule.daily("activityRankings", resetTime(), () => payRankings(server));
  keepDeeds(server);
  sell(server, (player, product) => activitySale(player, product, tell));
  onRecharge(server, (player, { price }) => {
    for (const activity of runningOf(player)) countPayment(activity, price);
    refresh(player);
  });

  server.onEnter((player) => {
    refresh(player, false);
    const listArr = runningOf(player).map(({ data }) => data);
    player.send(UserActivityData.with({ listArr }));
  });
  server.onNewDay((player, isNewWeek) => {
    if (player.isResident) return;
    // What is over is paid as such by `refresh`.
    for (const activity of runningOf(player))
      if (player.server.now < activity.data.rT) beginAnew(activity, isNewWeek);
    refresh(player);
    announce(player);
  });
  server.onAnswered((player) => {
    if (!player.isResident) refresh(player);
  });

  server.onRecord(ActivityMSG, (player, request) => {
    const activity = running(player, request.id);
    const entry =
      activity.entries.find(({ data }) => data.cfgId === request.activity2CfgId) ??
      refuse(Refused.Outdated);
    if (!isLetIn(activity)) refuse(Refused.ConditionUnmet);
    const kind = kinds[activity.row.trigger] ?? refuse(Refused.NotOpen);
    const action = { type: request.type, text: request.valStr };
    const answer = kind.act ? kind.act(activity, entry, action) : claim(activity, entry);
    refresh(player);
    player.send(Object.assign(request, { valStr: answer ?? "" }));
  });

  server.onRecord(GetActivityDataC2GS, (player, request) => {
    const activity = running(player, request.id);
    if (request.type === ActivityDataKind.Ranking) return sendRanking(activity, request);
    if (request.type === ActivityDataKind.NextRound)
      kinds[activity.row.trigger]?.nextRound?.(activity);
    else if (request.type !== ActivityDataKind.FirstEntry) refuse(Refused.BadRequest);
    refresh(player);
    player.send(baseOf(activity));
  });

  server.onCommand(eCmdType.unionActivityUserList, (player, [scope], [id]) => {
    const { data } = running(player, Number(id));
    const members = (scope === ScoreScope.Guild && guildOf(player)?.members) || [player];
    const counts = members.map((one) => ({
      user: Object.assign(new userBaseInfo(), publicFace(one)),
      count: ownScore(one, data.id),
    }));
    return { numbers: [scope], texts: [String(data.id), toJson(counts)] };
  });
}

function isLetIn({ player, row }: Activity): boolean {
  return letsIn(row, (id) => runningOf(player).find((one) => one.row.id === id)?.data.allCount);
}

function running(player: Player, id: number): Activity {
  const activity = runningOf(player).find((one) => one.id === id) ?? refuse(Refused.Ended);
  if (player.server.now >= activity.data.rT) refuse(Refused.Ended);
  return activity;
}

/** Closes what has ended, opens what has begun, and judges the rest. The client hears of what is new. */
function refresh(player: Player, tells = true): void {
  const { held } = activitiesOf(player);
  const due = new Map(dueRuns(player).map((run) => [run.id, run]));
  const ended = runningOf(player).filter(({ id }) => !due.has(id));
  for (const activity of ended) earnUnclaimed(activity);
  const mailed = ended.flatMap(waitingIn).flatMap(({ row }) => row.bonus ?? []);
  for (const activity of ended) countMailed(activity, mailed);
  // Asked before the first of them goes.
  const shut = ended.filter((activity) => !isLetIn(activity));
  const left = new Map<string, Left>();
  for (const activity of ended) {
    const { trigger } = activity.row;
    if (JUDGED_AT_END.includes(trigger)) kinds[trigger]?.judge?.(activity);
    if (!shut.includes(activity)) {
      const { reward, isPaid } = leftIn(activity, kinds[trigger]?.owed?.(activity));
      const page = pageOf(activity.row);
      const others = left.get(page);
      left.set(page, {
        reward: mergePairs([...(others?.reward ?? []), ...reward]),
        isPaid: isPaid || others?.isPaid === true,
      });
    }
    kinds[trigger]?.close?.(activity);
    held.splice(held.indexOf(activity.held), 1);
  }
  for (const [page, all] of left) mailLeft(player, UNCLAIMED_MAIL, page, all);
  const begun = [...due.values()].filter(({ id }) => !held.some(({ data }) => data.id === id));
  for (const run of begun) begin(player, run);
  if (begun.length > 0) link(player);
  for (const activity of runningOf(player)) {
    // Deeds from before its start count for nothing.
    if (player.server.now < activity.data.sT) beginCounting(activity);
    else if (!activity.isOver) kinds[activity.row.trigger]?.judge?.(activity);
  }
  if (!tells) return void takeChanges(player);

  const isNew = ({ id }: Activity) => begun.some((run) => run.id === id);
  const ad1Arr = runningOf(player)
    .filter(isNew)
    .map(({ data }) => data);
  if (ended.length > 0) player.send(DelActivityGS2C.with({ idArr: ended.map(({ id }) => id) }));
  if (ad1Arr.length > 0) player.send(AddActivityGS2C.with({ ad1Arr }));
  // One line for all that begins with a day; what he has just earned is shown by its function.
  const fresh = begun.filter(({ sT }) => Math.abs(player.server.now - sT) < JUST_NOW);
  const news = fresh
    .filter(({ row }) => row.notice)
    .sort(byRenown)
    .at(0)?.row;
  if (news) player.send(HornMessageGS2C.with({ noticeid: news.notice!, noticePara: [news.name] }));
  tell(player, isNew);
}

/** A festival is worth more words than a single stall, and that more than what comes round for each player. */
function byRenown(a: Run, b: Run): number {
  const rank = ({ row }: Run) =>
    row.trigger === "Hub" ? 0 : row.openType === OpenType.Player ? 2 : 1;
  return rank(a) - rank(b);
}

function tell(player: Player, isKnown: (activity: Activity) => boolean = () => false): void {
  const changes = takeChanges(player);
  for (const activity of runningOf(player))
    if (changes.has(activity.id) && !isKnown(activity)) player.send(baseOf(activity));
}

function dueRuns(player: Player): Run[] {
  const { server } = player;
  const { now } = server;
  const { origins } = activitiesOf(player);
  const opened = new Map<number, boolean>();
  const isOpen = (id: number) => {
    if (!opened.has(id)) opened.set(id, hasEarnedFunction(player, id, now));
    return opened.get(id);
  };
  const originOf = ({ id, openType }: VQActivity1Tbl) =>
    openType === OpenType.Player ? origins[id] : player.data.svrOpenTime;
  const rows = VQActivity1Tbl.getAllCfg().filter(({ module }) => isOpen(module));
  const due = rows.flatMap((row) => {
    if (row.openType === OpenType.Player) origins[row.id] ??= now;
    return runAt(row, originOf(row), now) ?? [];
  });
  // What opens later stands locked beside what is there already.
  const later = rows.flatMap((row) => {
    const beside = due.find((one) => streetOf(row) && streetOf(one.row) === streetOf(row));
    return (beside && runAt(row, originOf(row), beside.rT - 1)) ?? [];
  });
  return [...due, ...later.filter(({ id }) => !due.some((run) => run.id === id))];
}

/** Of some activities a mail tells three days before. */
function announce(player: Player): void {
  const { now } = player.server;
  const then = now + ANNOUNCED_BEFORE;
  for (const row of VQActivity1Tbl.getAllCfg()) {
    const { trailerMaillid: mail, module } = row;
    const run = mail && runAt(row, player.data.svrOpenTime, then);
    if (run && then - run.sT < SECONDS_PER_DAY && hasEarnedFunction(player, module, now))
      sendMail(player, mail);
  }
}

/** The stalls of one group stand together, and so do the trial and the advanced one. */
function streetOf({ trigger, group, pos }: VQActivity1Tbl): number | null {
  if (pos === VQActivityPos.TrialTask || pos === VQActivityPos.TrialTaskPlus)
    return VQActivityPos.TrialTask;
  return trigger === "Exchange" ? group : null;
}

function begin(player: Player, { id, row, sT, eT, rT }: Run): void {
  const held = new HeldActivity();
  const children = VQActivity2Tbl.getCfgArrByAId(row.id).map(({ id: cfgId }) =>
    Activity2Data.with({ cfgId }),
  );
  held.data = Activity1Data.with({
    id,
    cfgId: row.id,
    sT,
    eT,
    rT,
    children,
    groups: [player.serverId],
  });
  activitiesOf(player).held.push(held);
  renewGift(player, row);
  const activity = new Activity(player, held, row);
  beginCounting(activity);
  withdrawOwned(activity);
  // All days of a player who was made within the run are days come, also those before its function opened.
  if (player.data.createtime >= sT) held.since[ServerCounter.LoginDays] = 0;
  const order = ({ data }: HeldActivity) => VQActivity1Tbl.getCfg(data.cfgId)?.priority ?? 0;
  activitiesOf(player).held.sort((a, b) => order(a) - order(b));
}

/** A look that he has for good is not offered to him again: its entry stands there as taken. */
function withdrawOwned(activity: Activity): void {
  const { data } = activity.player;
  const isOwned = (item: number) => isHadForGood(data.titleData, item) || hangsThere(data, item);
  for (const entry of activity.entries) {
    const { cost, bonus, value2 } = entry.row;
    if (cost && value2 && bonus?.length === 1 && isOwned(Number(bonus[0][0])))
      activity.set(entry, { count: value2 });
  }
}

/** The free pack of the last run can be had again. */
function renewGift(player: Player, { value }: VQActivity1Tbl): void {
  const { giftData } = player.data;
  const others = giftData.arr.filter(({ cfgId }) => cfgId !== Number(value));
  if (others.length === giftData.arr.length) return;
  giftData.arr = others;
  sync(player, "giftData");
}

/** A main activity names those that belong to it by their ids. */
function link(player: Player): void {
  const all = runningOf(player);
  for (const activity of all) {
    for (const entry of activity.entries) {
      const rows = entry.row.activityChildId;
      if (!rows) continue;
      const numArr = all.filter(({ row }) => rows.includes(row.id)).map(({ id }) => id);
      activity.set(entry, { numArr });
    }
  }
}

/** What counts by the day or the week starts again; what was reached until now is not lost. */
function beginAnew(activity: Activity, isNewWeek: boolean): void {
  const { dailyreset, parameterone, trigger } = activity.row;
  if (dailyreset !== Reset.Day && !(dailyreset === Reset.Week && isNewWeek)) return;
  const keepsEntries = trigger === "Recharge" && parameterone;
  if (!keepsEntries) {
    earnUnclaimed(activity);
    mailLeft(activity.player, NEW_DAY_MAIL, pageOf(activity.row), leftIn(activity));
    for (const entry of activity.entries)
      if (!isWholeRun(activity, entry)) activity.set(entry, { count: 0, status: enumStatus.def0 });
  }
  if (trigger === "Recharge") activity.setAll({ allCount: 0 });
  beginCounting(activity);
}

const waitingIn = ({ entries }: Activity) =>
  entries.filter(({ data }) => data.status === enumStatus.kelingqu);

function earnUnclaimed(activity: Activity): void {
  for (const entry of waitingIn(activity)) earnPoints(activity, entry);
}

/** What nobody has claimed. */
interface Left {
  reward: ItemPair[];
  isPaid: boolean;
}

function leftIn(activity: Activity, owed: readonly ItemPair[] = []): Left {
  const ofEntries = waitingIn(activity).flatMap(({ row }) => row.bonus ?? []);
  const reward = mergePairs([...ofEntries, ...owed]);
  return { reward, isPaid: reward.length > 0 && hasPaid(activity) };
}

function mailLeft(player: Player, mail: number, page: string, { reward, isPaid }: Left): void {
  if (reward.length > 0) sendMail(player, mail, { values: [page], reward, isPaid });
}

/** What players know an activity by: those that share a page go by its title. */
function pageOf({ group, clientkey, name }: VQActivity1Tbl): string {
  const first = VQActivity1Tbl.getCfg(group ?? 0);
  return first?.clientkey === clientkey ? first.name : name;
}

function baseOf({ data }: Activity): Activity1BaseData {
  const { id, children, allCount, numArr, strArr } = data;
  return Activity1BaseData.with({ id, children, allCount, numArr, strArr });
}

function publicFace({ data, serverId }: Player): Partial<userBaseInfo> {
  const { username, nickname, headIcon, headUrl, sex, cLv, curTitle, job, jobW, combatPower } =
    data;
  return {
    username,
    nickname,
    headIcon,
    headUrl,
    sex,
    cLv,
    curTitle,
    job,
    jobW,
    combatPower,
    batch: serverId,
  };
}
