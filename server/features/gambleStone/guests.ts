import { FunctionOpenType } from "../../../client/message/enums";
import type { GambleStoneGuest } from "../../../client/message/vq/gambleStone";
import { dayStart } from "../../../client/src/utils/calendar";
import type { Chance } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { stateOf, transientState } from "../../state";

/** A seat once taken stays taken, and who has none is not heard: so many are for players still to come. */
const SEATS_FOR_PLAYERS = 6;

const crowdOf = stateOf("gambleStoneCrowd", (server: GameServer) => ({
  chance: newLuck(server, FunctionOpenType.GambleStone),
  /** The day for which the regulars are chosen, and their user names. */
  day: 0,
  regulars: [] as string[],
}));

/** For what the residents do here: the world's own draws are left alone. */
export const crowdChance = (server: GameServer): Chance => crowdOf(server).chance;

const visitorsOf = transientState((_: GameServer) => new Set<string>());

/** True when he has just come. */
export function welcome({ server, username }: Player): boolean {
  const visitors = visitorsOf(server);
  const isNew = !visitors.has(username);
  visitors.add(username);
  return isNew;
}

/** The players who look on, as far as they are still online. */
export const visitors = (server: GameServer): Player[] =>
  server.online.filter(({ username }) => visitorsOf(server).has(username));

/** The residents who spend the day with the stones; their titles lie between these two. */
export function regulars(server: GameServer, [least, most]: number[], seats: number): Player[] {
  const crowd = crowdOf(server);
  const today = dayStart(server.now);
  if (crowd.day !== today) {
    const keen = server.residents.filter(({ seen: { cLv } }) => cLv >= least && cLv <= most);
    crowd.day = today;
    crowd.regulars = crowd.chance
      .shuffle([...keen])
      .slice(0, seats - SEATS_FOR_PLAYERS)
      .map(({ username }) => username);
  }
  return crowd.regulars.flatMap((username) => server.findPlayer(username) ?? []);
}

/** As many as there are seats, the players first. */
export function guestsIn(
  server: GameServer,
  { participate, playernumber }: { participate: number[]; playernumber: number },
): GambleStoneGuest[] {
  return [...visitors(server), ...regulars(server, participate, playernumber)]
    .slice(0, playernumber)
    .map(({ seen: { username, nickname, cLv, curTitle, headIcon } }) => ({
      username,
      nickname,
      cLv,
      curTitle,
      headIcon,
    }));
}
