/*
 * Hooks the book up to arriving players and to the change of day, then lets each part register its
 * own handlers. Both hooks renew first and send afterwards, so the copy shows the renewed state.
 */
import type { GameServer } from "../../GameServer";
import { abyss, renewAbyss } from "./abyss";
import { bonds } from "./bonds";
import { fairiesOf } from "./state";
import { renewTowers, towers } from "./towers";

/** The name book, with the towers and the abyss that feed it. */
export function fairyBook(server: GameServer): void {
  server.onEnter((player) => {
    if (fairiesOf(player).abyss.badgeId === 0) renewAbyss(player);
    player.send(fairiesOf(player).copyOne());
  });
  server.onNewDay((player, isNewWeek) => {
    renewAbyss(player);
    if (isNewWeek) renewTowers(player);
    player.send(fairiesOf(player).copyOne());
  });
  for (const part of [bonds, towers, abyss]) part(server);
}
