/*
 * Moves the clock under whole servers to show that `Schedule` makes up for missed time in order,
 * and that its diary outlives the server that wrote it. The jobs note their runs in a log or a
 * counter.
 */
import { expect, test } from "vitest";
import { createGameServer } from ".";
import { SECONDS_PER_DAY, timeOfDay, wallClock } from "../client/src/utils/calendar";
import { clock } from "../engine/core";
import { freshStart } from "../testing/bench";
import { successorOf } from "../testing/server";
import type { GameServer } from "./GameServer";

const THREE_DAYS = 3 * SECONDS_PER_DAY;

/** Enters one job of each kind. Each notes the day and hour at which it believes to run. */
function enterJobs(server: GameServer, log: string[]) {
  // While a job runs, `server.now` is held at its due time, not at the time of catching up.
  const note = (what: string) => {
    const { day, hour } = wallClock(server.now);
    log.push(`${what} ${day}.${hour}`);
  };
  server.schedule.daily("test daily", timeOfDay(21), () => note("daily"));
  server.schedule.weekly("test weekly", 5, timeOfDay(5), () => note("friday"));
  server.schedule.every("test every", 3600, () => note("hourly"));
  server.schedule.enterAlarm("test alarm", (what) => note(String(what)));
}

test.each(["moved", "stopped"])(
  "what falls due while the server is %s happens once, in order",
  (how) => {
    const { server } = freshStart(); // Wednesday the 6th, at noon
    const log: string[] = [];
    enterJobs(server, log);
    server.schedule.set("test alarm", server.now + SECONDS_PER_DAY, "alarm");
    // Appoints the recurring jobs at noon and saves the diary, where the second server finds them.
    server.tick();
    if (how === "moved") server.moveClock(THREE_DAYS);
    else clock.now += THREE_DAYS * 1000;

    const next = createGameServer(server.settings, server.archive.store);
    enterJobs(next, log);
    next.tick();
    // The hourly job runs once: its next time is counted from the present, Saturday noon, which
    // gives 9.13.
    expect(log).toEqual([
      "hourly 6.13",
      "daily 6.21",
      "alarm 7.12",
      "daily 7.21",
      "friday 8.5",
      "daily 8.21",
    ]);
    expect([next.now - next.openedAt, successorOf(next).now]).toEqual([THREE_DAYS, next.now]);
  },
);

test("a job that throws, or sets its own alarm, stops neither the others nor the clock", () => {
  const { server, errors } = freshStart();
  let rings = 0;
  // Time 0 is raised to one second after the ringing job's own time: it rings at 1, 2, 3, 4 and 5,
  // and 6 is not yet due.
  const ring = () => server.schedule.set("test alarm", 0);
  server.schedule.enterAlarm("test alarm", () => {
    // Set ahead of the throw, or the first ring would be the last.
    ring();
    if (++rings === 1) throw new Error("broken");
  });
  ring();
  server.moveClock(5);
  expect([rings, errors.splice(0).length, server.now - server.openedAt]).toEqual([5, 1, 5]);
});
