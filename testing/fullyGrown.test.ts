/** What the windows tell somebody for whom there is no next level. */
import { expect, test } from "vitest";
import { FGUIManager } from "../client/src/manager/FGUI";
import {
  type DisplayNode,
  findNodes,
  NodeEvent,
  stage,
  textsOnScreen,
  UIComponent,
  UIObject,
  UIProgressBar,
  UIText,
} from "../engine";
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

/** A scene that a finger moves. */
const SCENES = ["VQGuildMapView"];

/** Between a row's words and what stands beside them. */
const MARGIN = 8;

/** The most letters that a player's name may have. */
const LONGEST_NAME = 12;
/** They show the beginning of what stands elsewhere in full. */
const PREVIEWS = ["chatLine", "list_news"];

/** Buttons and words whose middle lies beside the screen, but for those that can be scrolled into it. */
function outOfReach(node: DisplayNode): string[] {
  if (!node.visible || node.alpha === 0) return [];
  const isSeen = node instanceof UIText ? node.text !== "" : node.listensFor(NodeEvent.CLICK);
  const { x } = node.localToGlobal(node.width / 2, 0);
  const isOut = isSeen && node.width > 0 && (x < 0 || x > stage.width);
  const inside = node.clipped ? [] : node.children.flatMap(outOfReach);
  return isOut ? [node.name, ...inside] : inside;
}

/** Words that end in "…", or run out of their row over what stands beside it. */
function isTooLong(text: UIText): boolean {
  const { parent, x, width, wrap, overflow, fontSize, minFontSize } = text;
  if (text.text === "") return false;
  const least = overflow === "shrink" ? Math.min(1, minFontSize / fontSize) : 1;
  // Smaller letters also need fewer lines.
  const isCut = wrap
    ? text.textHeight * least ** 2 > text.height + 1
    : text.textWidth * least > width + 1;
  const isInRow = parent instanceof UIComponent && parent.layout !== "free" && !parent.clipped;
  const isOver = isInRow && !wrap && x >= 0 && x + width > parent.width + MARGIN;
  return isOver || (isCut && overflow !== "visible");
}

/** Also further down in a list. */
function wordsTooLong(node: DisplayNode): string[] {
  if (!node.container.visible || PREVIEWS.includes(node.name)) return [];
  if (node instanceof UIText) return isTooLong(node) ? [node.plainText] : [];
  return node.children.flatMap(wordsTooLong);
}

test("at the last level no bar counts on, nothing is promised, undefined, cut off or out of reach", async () => {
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
      const counts = bars.map(({ text }) => text).filter((text) => /^(\d+\/0|1\/1)$/.test(text));
      const senseless = textsOnScreen(ui).filter(
        (text) => SENSELESS.test(text) || PROMISE.test(text),
      );
      UIObject.settleAll();
      const away = SCENES.includes(window.uiName) ? [] : outOfReach(ui);
      const faults = [...counts, ...senseless, ...new Set(wordsTooLong(ui)), ...away];
      if (faults.length > 0) odd.push(`${window.uiName}: ${faults.join(" | ")}`);
    }
    close(window);
  }
  expect(odd).toEqual([]);
}, 600_000);
