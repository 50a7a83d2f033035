/*
 * Hands out the rewards for daily check-ins, sells make-ups for missed days and mails what was
 * missed when a cycle ends. The state of the running cycle lies in `dailyData`, while `runningOf`
 * remembers which cycle it was made for. Several hooks call `turnCycle`, which closes the old
 * cycle and starts an empty record once the number changes. The handler of `DailySignMsg` then
 * works on that record alone, taking the rows of its group and the days already claimed.
 */
import { FunctionOpenType, ServerCounter } from "../../client/message/enums";
import { DailySignData, DailySignMsg } from "../../client/message/game/DailyTaskMsg";
import { mergePairs } from "../../client/src/module/item/rules";
import {
  cycleOf,
  groupOf,
  missedDays,
  openDays,
  rowsOf,
} from "../../client/src/module/VQDaily/rules";
import { VQDailyCheckinSetTbl } from "../../client/src/tbl";
import { dayNumber } from "../../client/src/utils/calendar";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { count, grant, pay, requireFunction, sync } from "../players";
import { Refused, refuse } from "../refuse";
import { resetTime } from "../resetTime";
import { playerState } from "../state";
import { sendMail } from "./mails";

const MISSED_MAIL = 1203;

/**
 * -1 stands for no cycle yet, so the first call of `turnCycle` sets up a record.
 */
const runningOf = playerState("checkIn", () => ({ cycle: -1 }));

/** A reward a day, in cycles of seven. Each cycle has its make-ups anew. */
export function checkIn(server: GameServer): void {
  // Without a `createtime` the player counts as being on his first day.
  const placeOf = ({ data: { createtime } }: Player) =>
    cycleOf(createtime ? dayNumber(createtime, server.now, resetTime()) : 1);

  function turnCycle(player: Player): void {
    const { cycle } = placeOf(player);
    // Makes the repeated calls from the hooks harmless: a second one in the same cycle would wipe
    // the check-ins.
    if (runningOf(player).cycle === cycle) return;
    runningOf(player).cycle = cycle;
    // Must come before the new record, because it reads the missed days from the old one.
    mailMissed(player);
    player.data.dailyData = DailySignData.with({ group: groupOf(cycle) });
    sync(player, "dailyData");
  }

  server.onNewDay(turnCycle);
  // A sample player's first day is set back after his day has begun.
  server.onEnter(turnCycle);
  server.onAnswered(turnCycle);

  server.onRecord(DailySignMsg, (player, { cfgId, repairNum }) => {
    requireFunction(player, FunctionOpenType.DailyCheckIn, server.now);
    const { dailyData } = player.data;
    const { today } = placeOf(player);
    const rows = rowsOf(dailyData.group);
    const isMakeUp = repairNum >= 0;
    // A make-up covers all missed days at once, for one price; a negative `repairNum` means
    // today's check-in.
    const days = isMakeUp ? missedDays(dailyData, today) : [today];
    const asked =
      rows.find((row) =>
        cfgId === DailySignMsg.getAllId ? row.day === today : row.id === cfgId,
      ) ?? refuse(Refused.Outdated);
    if (dailyData.rdArr.includes(asked.day)) refuse(Refused.AlreadyClaimed);
    if (!days.includes(asked.day)) refuse(Refused.ConditionUnmet);

    if (isMakeUp) {
      // Only the next number is accepted, so the same request sent twice is not paid for twice.
      if (repairNum !== dailyData.getRepairNum() + 1) refuse(Refused.Outdated);
      const price = VQDailyCheckinSetTbl.getCfg(repairNum) ?? refuse("这一轮补签的次数用完了");
      player.send(pay(player, price.cost));
      dailyData.repairNum = repairNum;
      dailyData.repairDArr.push(...days);
    }
    dailyData.rdArr.push(...days);
    // With days 2 and 4 missed, the bonuses of both rows go out in one list.
    const rewards = rows.filter(({ day }) => days.includes(day)).flatMap(({ bonus }) => bonus);
    player.send(grant(player, rewards));
    sync(player, "dailyData");
    player.send(DailySignMsg.with({ cfgId: asked.id, repairNum }));
    // Counts days, not requests: a make-up of three days adds three.
    count(player, ServerCounter.CheckIns, days.length);
  });
}

/**
 * Whoever comes on the first days of each cycle only never meets a missed one. The make-up that is free
 * serves him too, once the cycle is over.
 */
function mailMissed(player: Player): void {
  const { dailyData } = player.data;
  const price = VQDailyCheckinSetTbl.getCfg(dailyData.getRepairNum() + 1);
  // Stays undefined when no further make-up exists, and then no mail goes out either.
  const isFree = price?.cost.every(([, amount]) => amount === 0);
  const days = openDays(dailyData);
  // Whoever did not check in at all during the cycle gets nothing by mail.
  if (!isFree || dailyData.rdArr.length === 0 || days.length === 0) return;
  const missed = rowsOf(dailyData.group).filter(({ day }) => days.includes(day));
  const reward = mergePairs(missed.flatMap(({ bonus }) => bonus));
  sendMail(player, MISSED_MAIL, { reward, isPaid: false });
  count(player, ServerCounter.CheckIns, days.length);
}
