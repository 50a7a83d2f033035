/** Which teams of the town have reached the top of each dungeon. */
import { VQTeamTreasureTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { stateOf } from "../../state";
import { broadcast } from "../chat/lines";

const RANKED = 50;
const FIRST_NOTICE = 3800;

interface Clear {
  usernames: string[];
  time: number;
}

/** By dungeon: who has reached its highest grade, the first ones first. */
export const clearsOf = stateOf("teamClears", ({ openedAt }: GameServer) => ({
  /** Up to when those of the residents are counted. */
  countedAt: openedAt,
  rows: new Map<number, { count: number; first: Clear[] }>(),
}));

/** A team that has reached the top for the first time. */
export function noteClear(
  server: GameServer,
  row: number,
  usernames: string[],
  time = server.now,
): void {
  const { rows } = clearsOf(server);
  const clears = rows.get(row) ?? { count: 0, first: [] };
  rows.set(row, clears);
  if (++clears.count === 1) {
    const leader = server.findPlayer(usernames[0]);
    const { name = "" } = VQTeamTreasureTbl.getCfgById(row) ?? {};
    if (leader) broadcast(server, FIRST_NOTICE, leader.data.nickname, name);
  }
  // What the residents have done in the last hour is counted at its end.
  clears.first.push({ usernames, time: Math.max(time, clears.first.at(-1)?.time ?? 0) });
  if (clears.first.length <= RANKED) return;
  // The last team of residents makes room.
  const last = clears.first.findLastIndex((team) =>
    team.usernames.every((username) => server.findPlayer(username)?.isResident),
  );
  clears.first.splice(last, 1);
}
