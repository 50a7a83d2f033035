/*
 * Pays the campsite's rewards, either for the time since opData.idleTime or for a fixed span that
 * is bought. The client sends the clock or count it knows, and a mismatch is refused as Outdated,
 * so a request repeated after a claim is not paid again. Both ways use the same rates, but only
 * the timed claim gives boxes and moves idleTime.
 */
import { FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import {
  boxesBetween,
  dogPlaceOf,
  foundBetween,
  idleSettings,
  hasMonthCard,
  idleRatesOf,
  longestIdleTime,
  quickClaimAfter,
} from "../../../client/src/module/VQIdleReward/rules";
import { privilegesSince } from "../../../client/src/module/VQHangeUp/rules";
import type { Player } from "../../Player";
import { buy, count, grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { idleRaisesOf } from "../guildScience";
import { privilegesOf } from "../privileges";

export function claimIdleReward(player: Player, idleTime: number, now: number): void {
  const { data } = player;
  requireFunction(player, FunctionOpenType.Campsite, now);
  if (idleTime !== data.opData.idleTime) refuse(Refused.Outdated);
  if (now - idleTime < idleSettings().afktime) refuse(Refused.TooEarly);
  const privileges = privilegesSince(idleTime, now, data.vipData, privilegesOf(player, now));
  // Time beyond the longest idle time is lost, because idleTime is set to now and not to until.
  // With a limit of 8 hours and 10 hours gone, 8 are paid and 2 are dropped.
  const until = Math.min(now, idleTime + longestIdleTime(privileges));
  const place = dogPlaceOf(data);
  const boxes = boxesBetween(idleTime, until, place);
  const found = foundBetween(idleTime, until, idleRatesOf(data, privileges, idleRaisesOf(player)));
  data.opData.idleTime = now;
  player.send(grant(player, [...found, ...boxes]));
  count(player, ServerCounter.IdleClaims);
}

export function claimQuickIdle(player: Player, usedToday: number, now: number): void {
  const { data } = player;
  requireFunction(player, FunctionOpenType.Campsite, now);
  if (usedToday !== data.opData.count) refuse(Refused.Outdated);
  const privileges = privilegesOf(player, now);
  const row =
    quickClaimAfter(usedToday, hasMonthCard(data, now), privileges) ?? refuse(Refused.NoTimesLeft);
  // Only the length of the span matters here, so it runs from 0 instead of from a real moment.
  const found = foundBetween(0, row.time, idleRatesOf(data, privileges, idleRaisesOf(player)));
  player.send(buy(player, row.cost, found));
  data.opData.count++;
  count(player, ServerCounter.QuickIdling);
}
