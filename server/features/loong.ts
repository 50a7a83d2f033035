import { FunctionOpenType, GrowthLine } from "../../client/message/enums";
import { VQ_OpenLoong_Msg } from "../../client/message/vq/VQAntiqueMsg";
import { nextPoint, veinProps } from "../../client/src/module/VQLoong/rules";
import { setLineProps } from "../../client/src/module/VQProp/growthLines";
import type { GameServer } from "../GameServer";
import { pay, refreshPower, requireFunction } from "../players";
import { Refused, refuse } from "../refuse";

/** The dragon veins: point after point, land after land. */
export function loong(server: GameServer): void {
  server.onRecord(VQ_OpenLoong_Msg, (player, { openId }) => {
    const { data } = player;
    requireFunction(player, FunctionOpenType.ExploreLand, server.now);
    const point = nextPoint(data) ?? refuse(Refused.ConditionUnmet);
    // A second tap on the same point must not pay for the next one.
    if (openId !== point.id) refuse(Refused.Outdated);
    player.send(pay(player, point.cost));
    data.vq_antiqueData.loong = point.id;
    setLineProps(GrowthLine.Loong, data, veinProps(point.id));
    player.send(VQ_OpenLoong_Msg.with({ openId: point.id }));
    refreshPower(player);
  });
}
