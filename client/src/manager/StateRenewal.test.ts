/*
 * Runs the game against a test server and checks that PHONE_WOKEN is told only when the server's
 * time has jumped ahead of the play.
 */
import { expect, test } from "vitest";
import { LONG_FRAME_MS, play } from "../../../testing/bench";
import { heard } from "../../../testing/heard";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { moveClock } from "../../../testing/server";
import { ServerTime } from "../utils/ServerTime";
import { EventName } from "./EventName";

test("what stands open is asked for anew after the phone was put aside, and not while he plays on", async () => {
  const { server } = await startOnMainScreen();
  const woken = heard(EventName.PHONE_WOKEN);
  await play(60_000, LONG_FRAME_MS);
  // A minute of play moves both clocks alike, so a fresh server time finds the lead unchanged.
  ServerTime.sendGetTime();
  await play();
  await moveClock(server, 5); // a busy phone's pause
  expect(woken).toEqual([]);
  await moveClock(server, 20);
  expect(woken).toHaveLength(1);
});
