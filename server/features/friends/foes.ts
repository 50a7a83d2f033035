/** Which residents a player has against him: his friends leave him alone, and whom he has wronged comes back for it. */
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { tieOf } from "./ties";

const GRUDGE_SECONDS = 3 * SECONDS_PER_DAY;

/** By the user names of residents whom he has robbed or beaten: when. */
const grudgesOf = playerState("grudges", () => ({ since: {} as Record<string, number> }));

/** He has robbed or beaten him. */
export function wrong(player: Player, victim: Player): void {
  if (player.isResident || !victim.isResident) return;
  const { now } = player.server;
  const { since } = grudgesOf(player);
  for (const [username, time] of Object.entries(since))
    if (time + GRUDGE_SECONDS <= now) delete since[username];
  since[victim.username] = now;
}

/** Who of these acts against him; with that his grudge is over. */
export function foeOf(player: Player, fitting: readonly Player[]): Player | undefined {
  const { chance, now } = player.server;
  const { since } = grudgesOf(player);
  const others = fitting.filter((one) => !tieOf(player, one));
  const wronged = others.filter(({ username }) => (since[username] ?? 0) + GRUDGE_SECONDS > now);
  const candidates = wronged.length > 0 ? wronged : others;
  if (candidates.length === 0) return undefined;
  const foe = chance.pick(candidates);
  delete since[foe.username];
  return foe;
}
