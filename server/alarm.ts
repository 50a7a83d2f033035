import type { GameServer } from "./GameServer";

type Job = (server: GameServer, argument: never) => void;

const jobs = new Map<string, Job>();

/**
 * What happens at a time that is set, as often as wanted, by the call that this gives. Declared beside
 * the states; `name` is stored. An alarm rings a second from now at the earliest, and cannot be called off.
 */
export function alarm<T = void>(
  name: string,
  job: (server: GameServer, argument: T) => void,
): (server: GameServer, time: number, argument: T) => void {
  if (jobs.has(name)) throw new Error(`two alarms are named ${name}`);
  jobs.set(name, job);
  return ({ schedule }, time, argument) => schedule.set(name, time, argument);
}

/** Enters every alarm with a new server. */
export function enterAlarms(server: GameServer): void {
  for (const [name, job] of jobs)
    server.schedule.enterAlarm(name, (argument) => job(server, argument as never));
}
