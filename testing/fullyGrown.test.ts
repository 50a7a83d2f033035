/** What the windows tell somebody for whom there is no next level. */
import { expect, test } from "vitest";
import { FGUIManager } from "../client/src/manager/FGUI";
import {
  type DisplayNode,
  findNodes,
  NodeEvent,
  stage,
  textsOnScreen,
  UIObject,
  UIProgressBar,
  UIText,
} from "../engine";
import { LONG_FRAME_MS, play, until } from "./bench";
import { growToTheTop } from "./fullyGrown";
import { startOnMainScreen } from "./mainScreen";
import { endsUntold, outOfColumn, wordsTooLong } from "./room";
import { PLAYERS } from "./tapper";
import { close, isBack, open, OPENING_MS, openable } from "./windows";

/** A run that has not begun has no lives to count, and some goals are met at once. */
const PLAIN = ["VQRogueBattleView", "VQAreaTrialView"];
/** Of a bar that goes on past the last level, or has more digits than are read at a glance. */
const ODD_COUNT = /^(\d+\/0|1\/1)$|\d{6}/;
/** No words, or the name that only the code has for them: "HP_TEAM_BEAST". */
const SENSELESS = /NaN|undefined|Infinity|[A-Z]{2}_[A-Z]{2}/;
/** Of the next level, star or step. */
const PROMISE = /下一[级星阶步]|下级：|后可再升|还差\d+/;

/** A scene that a finger moves. */
const SCENES = ["VQGuildMapView"];

/** The most letters that a player's name may have. */
const LONGEST_NAME = 12;

/** Buttons and words whose middle lies beside the screen, but for those that can be scrolled into it. */
function outOfReach(node: DisplayNode): string[] {
  if (!node.visible || node.alpha === 0) return [];
  const isSeen = node instanceof UIText ? node.text !== "" : node.listensFor(NodeEvent.CLICK);
  const { x } = node.localToGlobal(node.width / 2, 0);
  const isOut = isSeen && node.width > 0 && (x < 0 || x > stage.width);
  const inside = node.clipped ? [] : node.children.flatMap(outOfReach);
  return isOut ? [node.name, ...inside] : inside;
}

test("at the last level no bar counts on, nothing is promised, undefined, cut off, out of reach or below an edge that looks like the end", async () => {
  const game = await startOnMainScreen({
    ...PLAYERS.member,
    settings: { idleResidents: true },
  });
  growToTheTop(game.player);
  for (const { data } of game.server.everybody)
    data.nickname = data.nickname.padEnd(LONGEST_NAME, "夜半提灯照古道");
  game.network.cut();
  await play(LONG_FRAME_MS);
  await until(() => isBack(game));
  const odd: string[] = [];
  for (const window of await openable()) {
    await open(window, OPENING_MS);
    const ui = FGUIManager.ins.getActivePanel(window.uiName)?.ui;
    if (ui && !PLAIN.includes(window.uiName)) {
      const bars = findNodes((node) => node instanceof UIProgressBar, ui) as UIProgressBar[];
      const counts = bars.map(({ text }) => text).filter((text) => ODD_COUNT.test(text));
      const senseless = textsOnScreen(ui).filter(
        (text) => SENSELESS.test(text) || PROMISE.test(text),
      );
      UIObject.settleAll();
      const away = SCENES.includes(window.uiName) ? [] : outOfReach(ui);
      const cramped = new Set([...wordsTooLong(ui), ...outOfColumn(ui)]);
      const faults = [...counts, ...senseless, ...cramped, ...away, ...endsUntold(ui)];
      if (faults.length > 0) odd.push(`${window.uiName}: ${faults.join(" | ")}`);
    }
    close(window);
  }
  expect(odd).toEqual([]);
}, 600_000);
