/** The residents' records follow their lives: each is brought on when he comes to a new place on his road. */
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { refreshPower } from "../players";
import { playerState, transientState } from "../state";
import { grow } from "./grow";
import { standingOf } from "./life";

const hooksOf = transientState((_: GameServer) => [] as ((resident: Player) => void)[]);
/** The place for which his record was made. */
const grownOf = playerState("growth", () => ({ standing: 0 }));
const LOOK_SECONDS = 600;
/** When they are to be looked at next. */
const nextOf = transientState((_: GameServer) => ({ at: 0 }));

/**
 * Runs for each new resident, and whenever one has grown, if by one level or by twenty: what he has of the
 * feature is to be that of his level. One that gives him attributes refreshes his power.
 */
export function onGrowth(server: GameServer, hook: (resident: Player) => void): void {
  hooksOf(server).push(hook);
}

export function followLife(resident: Player): void {
  const grown = grownOf(resident);
  const standing = standingOf(resident);
  if (standing <= grown.standing) return;
  const before = grown.standing || resident.data.shipGrade;
  grown.standing = standing;
  grow(resident, before, standing);
  refreshPower(resident);
  for (const hook of hooksOf(resident.server)) hook(resident);
}

/** Some thirty a day come to a new level, each at his own hour. */
export function followLives(server: GameServer): void {
  const next = nextOf(server);
  if (server.now < next.at) return;
  server.residents.forEach(followLife);
  next.at = server.now + LOOK_SECONDS;
}
