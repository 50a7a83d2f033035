/** What the windows tell somebody for whom there is no next level. */
import { expect, test } from "vitest";
import { FGUIManager } from "../client/src/manager/FGUI";
import { findNodes, textsOnScreen, UIProgressBar } from "../engine";
import { LONG_FRAME_MS, play, until } from "./bench";
import { growToTheTop } from "./fullyGrown";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS } from "./tapper";
import { close, isBack, open, OPENING_MS, openable } from "./windows";

/** A run that has not begun has no lives to count, and some goals are met at once. */
const PLAIN = ["VQRogueBattleView", "VQAreaTrialView"];
const SENSELESS = /NaN|undefined|Infinity/;
/** Of the next level, star or step. */
const PROMISE = /下一[级星阶步]|下级：|后可再升|还差\d+/;

test("at the last level no bar counts on, nothing is promised and nothing undefined", async () => {
  const game = await startOnMainScreen({
    ...PLAYERS.member,
    settings: { idleResidents: true },
  });
  growToTheTop(game.player);
  game.network.cut();
  await play(LONG_FRAME_MS);
  await until(() => isBack(game));
  const odd: string[] = [];
  for (const window of await openable()) {
    await open(window, OPENING_MS);
    const ui = FGUIManager.ins.getActivePanel(window.uiName)?.ui;
    if (ui && !PLAIN.includes(window.uiName)) {
      const bars = findNodes((node) => node instanceof UIProgressBar, ui) as UIProgressBar[];
      const counts = bars.map(({ text }) => text).filter((text) => /^(\d+\/0|1\/1)$/.test(text));
      const senseless = textsOnScreen(ui).filter(
        (text) => SENSELESS.test(text) || PROMISE.test(text),
      );
      if (counts.length + senseless.length > 0)
        odd.push(`${window.uiName}: ${[...counts, ...senseless].join(" | ")}`);
    }
    close(window);
  }
  expect(odd).toEqual([]);
}, 600_000);
