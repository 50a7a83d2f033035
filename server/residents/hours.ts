/** What the residents do by the hour, also while no player is there. */
import type { GameServer } from "../GameServer";
import { stateOf, transientState } from "../state";

/** Up to when each kind of doing is counted. */
const countedOf = stateOf("residentHours", (_: GameServer) => ({}) as Record<string, number>);
const doingsOf = transientState((_: GameServer) => [] as (() => void)[]);

/**
 * `act` is told how many times `seconds` have passed since it last ran. Gives what a feature calls
 * ahead of a settlement, so that no place hangs on how long somebody has looked in.
 */
export function onResidentHours(
  server: GameServer,
  name: string,
  seconds: number,
  act: (times: number) => void,
): () => void {
  countedOf(server)[name] ??= server.now;
  const catchUp = () => {
    const counted = countedOf(server);
    const times = Math.max(Math.floor((server.now - counted[name]) / seconds), 0);
    counted[name] += times * seconds;
    if (times > 0 && !server.settings.idleResidents) act(times);
  };
  // They are made when somebody first needs them.
  server.schedule.every(name, seconds, () => {
    if (server.online.length > 0) catchUp();
  });
  doingsOf(server).push(catchUp);
  return catchUp;
}

/** For whoever looks at what they have done. */
export const catchUpResidents = (server: GameServer): void =>
  doingsOf(server).forEach((catchUp) => catchUp());
