import { FunctionOpenType } from "../../../client/message/enums";
import { AbyssC2GS, FairyAbyss } from "../../../client/message/game/FairyMsg";
import { abyssPrice, abyssReward } from "../../../client/src/module/VQYaoMingLu/rules/tower";
import { VQFairyBadgeTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, drawRow, requireFunction } from "../../player";
import { Refused, refuse } from "../../refuse";
import { fairiesOf } from "./state";

/** One fairy waits at a time. Binding it, like a refresh, brings the next. */
export function abyss(server: GameServer): void {
  server.onRecord(AbyssC2GS, (player, { refresh }) => {
    requireFunction(player, FunctionOpenType.YaoMingLu, server.now);
    const today = fairiesOf(player).abyss;
    const price = abyssPrice(today, Boolean(refresh)) ?? refuse(Refused.NoTimesLeft);
    player.send(buy(player, price, refresh ? [] : abyssReward(today)));
    today[refresh ? "reFreshCount" : "count"]++;
    today.badgeId = drawBadge(player, today.badgeId);
    player.send(today.copyOne());
  });
}

export function renewAbyss(player: Player): void {
  // The first fairy of a day follows from the last, and leaves the player's chance alone.
  const badges = VQFairyBadgeTbl.getAllCfg();
  const last = badges.findIndex(({ id }) => id === fairiesOf(player).abyss.badgeId);
  fairiesOf(player).abyss = FairyAbyss.with({ badgeId: badges[(last + 1) % badges.length].id });
}

/** The dearer a badge is, the rarer. */
function drawBadge({ chance }: Player, except: number): number {
  const others = VQFairyBadgeTbl.getAllCfg().filter(({ id }) => id !== except);
  return drawRow(
    chance,
    others.map(({ id, storePrice: [[, price]] }) => ({ id, weight: 1 / price })),
  ).id;
}
