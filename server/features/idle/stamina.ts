/*
 * Gives stamina in three ways: gathered over time since opData.t1, bought at a price that depends
 * on the purchases so far, or taken as a meal at set hours. The first two compare the client's
 * value with the stored one, so a repeated request is refused as Outdated.
 */
import { FunctionOpenType } from "../../../client/message/enums";
import { timeAfterTaking } from "../../../client/src/module/VQHangUpCave/rules";
import {
  gatheredIn,
  isBetweenHours,
  isMealTaken,
  longestStaminaTime,
  meals,
  privilegesSince,
  quickStaminaCost,
  STAMINA,
  staminaSettings,
} from "../../../client/src/module/VQHangeUp/rules";
import type { Player } from "../../Player";
import { buy, grant, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { privilegesOf } from "../privileges";

/** Stamina grows nowhere else, so this is open from the first day. */
export function collectStamina(player: Player, t1: number, now: number): void {
  const { opData, vipData } = player.data;
  if (t1 !== opData.t1) refuse(Refused.Outdated);
  const { speed } = staminaSettings();
  const privileges = privilegesSince(t1, now, vipData, privilegesOf(player, now));
  // The cap is the amount that the longest time yields at the same speed, so both sides of the
  // minimum below are in units of stamina.
  const maxNum = gatheredIn(longestStaminaTime(privileges), speed);
  const count = Math.min(gatheredIn(now - t1, speed), maxNum);
  if (count <= 0) refuse(Refused.TooEarly);
  opData.t1 = timeAfterTaking(t1, count, { spawnPerHour: speed, maxNum }, now);
  player.send(grant(player, [[STAMINA, count]]));
}

export function buyStamina(player: Player, boughtSoFar: number): void {
  const { opData } = player.data;
  const { speed, fastMaxCount, fastTime } = staminaSettings();
  // The count sent by the client also sets the price, so it must match the stored one before it is
  // used.
  if (boughtSoFar !== opData.powerCount) refuse(Refused.Outdated);
  if (boughtSoFar >= fastMaxCount) refuse(Refused.NoTimesLeft);
  player.send(buy(player, quickStaminaCost(boughtSoFar), [[STAMINA, gatheredIn(fastTime, speed)]]));
  opData.powerCount++;
}

export function takeMeal(player: Player, index: number, now: number): void {
  const { giftData } = player.data;
  const meal = meals()[index] ?? refuse(Refused.BadRequest);
  requireFunction(player, FunctionOpenType.FreePower, now);
  if (isMealTaken(giftData.power_time, index)) refuse(Refused.AlreadyClaimed);
  // The clock counts seconds and this check takes milliseconds. A meal whose hours are over is
  // refused as TooEarly too.
  if (!isBetweenHours(now * 1000, meal.startTime, meal.endTime)) refuse(Refused.TooEarly);
  // Each meal has one bit, by its index: with meal 0 taken the value is 1, and taking meal 1 makes
  // it 1 | 2 = 3.
  giftData.power_time |= 1 << index;
  // The answer to a claim carries opData only, so giftData has to be sent from here.
  sync(player, "giftData");
  player.send(grant(player, [[STAMINA, meal.count]]));
}
