import { FunctionOpenType } from "../../../client/message/enums";
import { AbyssC2GS, FairyAbyss } from "../../../client/message/game/FairyMsg";
import { hasOtherFairy, wantedBadges } from "../../../client/src/module/VQYaoMingLu/rules/book";
import { abyssReward } from "../../../client/src/module/VQYaoMingLu/rules/climb";
import { abyssPrice } from "../../../client/src/module/VQYaoMingLu/rules/tower";
import { VQFairyBadgeTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, drawRow, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { fairiesOf } from "./state";

/** One fairy waits at a time. Binding it, like a refresh, brings the next; none comes whose badge no bond takes. */
export function abyss(server: GameServer): void {
  server.onRecord(AbyssC2GS, (player, { refresh }) => {
    requireFunction(player, FunctionOpenType.YaoMingLu, server.now);
    const today = fairiesOf(player).abyss;
    const wanted = wantedBadgesOf(player);
    if (wanted.size === 0 || (refresh && !hasOtherFairy(wanted, today.badgeId)))
      refuse(Refused.TopLevel);
    const price = abyssPrice(today, Boolean(refresh)) ?? refuse(Refused.NoTimesLeft);
    player.send(buy(player, price, refresh ? [] : abyssReward(today)));
    today[refresh ? "reFreshCount" : "count"]++;
    today.badgeId = drawBadge(player);
    player.send(today.copyOne());
  });
}

export const wantedBadgesOf = (player: Player): Map<number, number> =>
  wantedBadges(fairiesOf(player).fetterArr, player.data.bagData.badgeArr);

export function renewAbyss(player: Player): void {
  // The first fairy of a day follows from the last, and leaves the player's chance alone.
  const wanted = wantedBadgesOf(player);
  const badges = VQFairyBadgeTbl.getAllCfg();
  const last = badges.findIndex(({ id }) => id === fairiesOf(player).abyss.badgeId);
  const order = [...badges.slice(last + 1), ...badges.slice(0, last + 1)];
  const next = order.find(({ id }) => wanted.has(id)) ?? order[0];
  fairiesOf(player).abyss = FairyAbyss.with({ badgeId: next.id });
}

/** The fairy that waits goes when its badge has come otherwise. */
export function callWanted(player: Player): void {
  const { abyss } = fairiesOf(player);
  if (wantedBadgesOf(player).has(abyss.badgeId)) return;
  abyss.badgeId = drawBadge(player);
  player.send(abyss.copyOne());
}

/** The dearer a badge is, the rarer. */
function drawBadge(player: Player): number {
  const { badgeId } = fairiesOf(player).abyss;
  const wanted = wantedBadgesOf(player);
  const others = VQFairyBadgeTbl.getAllCfg().filter(({ id }) => id !== badgeId && wanted.has(id));
  if (others.length === 0) return badgeId;
  return drawRow(
    player.chance,
    others.map(({ id, storePrice: [[, price]] }) => ({ id, weight: 1 / price })),
  ).id;
}
