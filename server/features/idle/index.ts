/*
 * Routes every claim of one message to its handler by type. What val means depends on the type:
 * the clock or count the client knows, the index of a meal, or a kind of secret place. After a
 * claim the whole opData goes back, which gives the client the values it must quote next time.
 */
import { OutPutKind } from "../../../client/message/enums";
import { GetOutPutMsg } from "../../../client/message/game/TaskMsg";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { caves } from "./caves";
import { claimIdleReward, claimQuickIdle } from "./idleReward";
import { claimSecretPlace } from "./secretPlace";
import { buyStamina, collectStamina, takeMeal } from "./stamina";

const claims: Record<OutPutKind, (player: Player, val: number, now: number) => void> = {
  [OutPutKind.Stamina]: collectStamina,
  [OutPutKind.QuickIdle]: claimQuickIdle,
  [OutPutKind.Idle]: claimIdleReward,
  [OutPutKind.QuickStamina]: buyStamina,
  [OutPutKind.Meal]: takeMeal,
  [OutPutKind.SecretPlace]: claimSecretPlace,
};

/** All that grows by itself. Nothing ticks: a claim works out its amount from a stored time. */
export function idle(server: GameServer): void {
  function startClocks({ data: { opData } }: Player): void {
    // Only a clock that is still unset starts, so waking keeps the time gathered so far.
    opData.t1 ||= server.now;
    opData.idleTime ||= server.now;
  }

  server.onCreate(startClocks);
  server.onWake(startClocks);
  server.onNewDay((player) => {
    // These three limit the quick claims, the stamina purchases and the camp purchases of a day;
    // power_time below marks the meals taken.
    Object.assign(player.data.opData, { count: 0, powerCount: 0, campCount: 0 });
    player.data.giftData.power_time = 0;
    sync(player, "opData", "giftData");
  });

  server.onRecord(GetOutPutMsg, (player, { type, val }) => {
    const claim = (type !== 0 && claims[type]) || refuse(Refused.BadRequest);
    claim(player, val, server.now);
    player.send(player.data.opData.copyOne());
  });

  caves(server);
}
