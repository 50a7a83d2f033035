/*
 * Opens the windows in batches, cuts the connection under each batch, and takes down the words of
 * every window in it each 50 ms while the client comes back. Only texts that stood there before
 * the cut and stand there again at the end are judged, so one that changes for good is let pass. A
 * text missing from any look between is reported with its window's name.
 */
import { expect, test } from "vitest";
import { LONG_FRAME_MS, play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS } from "./tapper";
import { close, isBack, open, openable, STANDING_MS, TOGETHER, wordsOf } from "./windows";

/** By then all answers to a new login have come. */
const BACK_MS = 2000;

test("what stands in a window goes on standing there while a cut line comes back", async () => {
  const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
  const windows = await openable();
  const blinking: string[] = [];
  for (let at = 0; at < windows.length; at += TOGETHER) {
    const some = windows.slice(at, at + TOGETHER);
    for (const window of some) await open(window, LONG_FRAME_MS);
    await play(STANDING_MS, LONG_FRAME_MS);
    const looks = [some.map(wordsOf)];
    game.network.cut();
    for (let waited = 0; waited < BACK_MS; waited += 50) {
      await play(50);
      looks.push(some.map(wordsOf));
    }
    await until(() => isBack(game));
    await play(STANDING_MS, LONG_FRAME_MS);
    for (const [index, window] of some.entries()) {
      const after = wordsOf(window);
      const lasting = looks[0][index].filter((text) => after.includes(text));
      // The loop adds 2000 / 50 = 40 looks to the one before the cut, and missing from a single
      // one is enough.
      const gone = lasting.filter((text) => looks.some((look) => !look[index].includes(text)));
      if (gone.length > 0) blinking.push(`${window.uiName}: ${gone.join(" | ")}`);
    }
    some.forEach(close);
  }
  expect(blinking).toEqual([]);
}, 600_000);
