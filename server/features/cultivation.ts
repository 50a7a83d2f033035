/*
 * Raises one of three cultivated parts by a level for its price. The request names the level it
 * wants, which must be the one right after the present. The levels then decide the suit level, and
 * power is refreshed last, when both are final.
 */
import { FunctionOpenType, RoleChangeKind, ServerCounter } from "../../client/message/enums";
import { ShipOrEC_LvMsg } from "../../client/message/game/RoleMsg";
import { levelRow, suitOf } from "../../client/src/module/VQCultivation/rules";
import type { GameServer } from "../GameServer";
import { count, pay, refreshPower, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";

/** The hero sits down and grows: attack, defence and life, level by level. */
export function cultivation(server: GameServer): void {
  server.onRecord(ShipOrEC_LvMsg, (player, request) => {
    const { type, idx, curLv } = request;
    const { data } = player;
    if (type !== RoleChangeKind.Cultivation) refuse(Refused.BadRequest);
    requireFunction(player, FunctionOpenType.Cultivation, server.now);
    const level = data.shipLvArr[idx] ?? 0;
    // A row for the present level shows that the part exists, so a missing next row can only mean
    // the top.
    const isPart = levelRow(idx + 1, level) !== undefined;
    if (!isPart) refuse(Refused.BadRequest);
    const next = levelRow(idx + 1, level + 1) ?? refuse(Refused.TopLevel);
    // A second tap on the same level must not pay for the next one.
    if (curLv !== next.level) refuse(Refused.Outdated);

    player.send(pay(player, next.cost));
    // Rebuilt with exactly three entries, missing ones becoming 0.
    data.shipLvArr = [0, 1, 2].map((at) => (at === idx ? curLv : (data.shipLvArr[at] ?? 0)));
    count(player, ServerCounter.Cultivation);
    player.send(request);
    const suit = suitOf(data.shipLvArr);
    if (suit !== data.shipLvSuit) {
      data.shipLvSuit = suit;
      player.send(ShipOrEC_LvMsg.with({ type: RoleChangeKind.SuitLevel, curLv: suit }));
    }
    refreshPower(player);
  });
}
