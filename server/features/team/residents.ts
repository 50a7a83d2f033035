/** The townspeople as mates: whom one meets, and how they answer after a human while. */
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { mayPlay } from "./kinds";
import { type Goal, roomOf } from "./rooms";

/** From the strongest likeness on: everybody near his level. */
const NEAREST = 24;

/** Residents who are free and could play that, the nearest to his level first. */
export function freeResidents(player: Player, goal: Goal, count = NEAREST): Player[] {
  const apart = ({ seen }: Player) => Math.abs(seen.shipGrade - player.seen.shipGrade);
  return player.server.residents
    .filter((one) => one !== player && !roomOf(one) && mayPlay(one, goal))
    .sort((a, b) => apart(a) - apart(b))
    .slice(0, count);
}

export const soon = ({ now, chance }: GameServer, least = 3, most = 9): number =>
  now + chance.int(least, most);
