/*
 * Grants the daily reward of the last boss in the watched list, once a day. The moment of the
 * claim is kept in secretTime and compared by day with the next one.
 */
import {
  EnumVQHangUpSecretPlace,
  FunctionOpenType,
  ServerCounter,
} from "../../../client/message/enums";
import { MsgTool } from "../../../client/message/messageBase/MsgTool";
import { watchedBosses } from "../../../client/src/module/VQHangeUp/rules";
import type { Player } from "../../Player";
import { count, grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";

export function claimSecretPlace(player: Player, type: number, now: number): void {
  const { data } = player;
  if (type !== EnumVQHangUpSecretPlace.BossWanted) refuse(Refused.BadRequest);
  requireFunction(player, FunctionOpenType.hangUpBossWanted, now);
  // An empty list gives undefined and is refused here, before the day's claim is marked as used.
  const boss = watchedBosses(data).at(-1) ?? refuse(Refused.ConditionUnmet);
  if (MsgTool.inSameDay(data.opData.secretTime, now)) refuse(Refused.AlreadyClaimed);
  data.opData.secretTime = now;
  player.send(grant(player, boss.daily_reward));
  count(player, ServerCounter.IdleClaims);
}
