import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { VQHead } from "../client/src/module/VQHead/VQHead";
import {
  type DisplayNode,
  findNodes,
  pathOf,
  stage,
  tap,
  textsOnScreen,
  UIButton,
} from "../engine";
import { LONG_FRAME_MS, play, until } from "./bench";
import { growToTheTop } from "./fullyGrown";
import { notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS } from "./tapper";
import { close, isBack, open, openable, HEARING_MS, type Window } from "./windows";

/** Longer than any button waits for the second half of a double tap. */
const ANSWER_MS = 600;
/** At either end of an amount, a strip or a row of pages there is nothing to tell. */
const ENDS = /\/(btn_)?(less|more|left|right|prev|next)(\/button)?$/;
/** A land's stalls say above them what opens their next level. */
const TOLD_ABOVE = /VQExploreSideEventShopView\/.*list_tab/;
/** Its buttons are grey for a second, while the prizes are dealt. */
const DEALT = /VQDogTurntableLotteryView/;
/** Where the player sees himself. */
const OWN = /\/(self|own|hero|chosen|FloorItem)\//;

/** One of each kind. */
function shownIn(
  { uiName }: Window,
  test: (node: DisplayNode) => boolean,
): Map<string, DisplayNode> {
  const ui = FGUIManager.ins.getActivePanel(uiName)?.ui;
  const found = ui ? findNodes(test, ui) : [];
  return new Map(found.map((node) => [pathOf(node).replaceAll(/\d+/g, "#"), node]));
}

const isGrey = (node: DisplayNode): boolean =>
  node instanceof UIButton &&
  node.grayed &&
  node.hears &&
  !ENDS.test(pathOf(node)) &&
  !TOLD_ABOVE.test(pathOf(node)) &&
  !DEALT.test(pathOf(node)) &&
  node.contains(under(node));

const isDeadHead = (node: DisplayNode): boolean =>
  node instanceof VQHead && node.m_icon.icon !== "" && !node.hears && !node.isInControl;

function under(node: DisplayNode): DisplayNode {
  const { x, y } = node.localToGlobal(node.width / 2, node.height / 2);
  return stage.tappedAt(x, y);
}

/** Each has nothing to do as it stands. */
const IDLE: [ViewName, button: RegExp, notice: string][] = [
  ["VQRechargeView", /addBtn$/, "就在这儿挑"],
  ["VQHQHLFormView", /btn_fight$/, "这盏灯已经出战了"],
  ["VQLingBaoLvupView", /btn_passive$/, "被动那边还空着"],
];

test("a button that has nothing to do says so", async () => {
  await startOnMainScreen({ ...PLAYERS.member, soulLamps: [[5201, 8]] });
  const told = notices();
  for (const [name, button, notice] of IDLE) {
    const window: Window = UINameConst[name];
    await open(window, HEARING_MS);
    const { ui } = FGUIManager.ins.getActivePanel(window.uiName)!;
    told.length = 0;
    tap(findNodes((node) => button.test(pathOf(node)), ui)[0]);
    await play(ANSWER_MS, LONG_FRAME_MS);
    expect(told, name).toEqual([notice]);
    close(window);
  }
});

test.each([
  { where: "on his way", grow: () => {} },
  { where: "at the top of everything", grow: growToTheTop },
])(
  "$where a grey button tells what is lacking, and another player's head opens his card",
  async ({ grow }) => {
    const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
    grow(game.player);
    game.network.cut();
    await play(LONG_FRAME_MS);
    await until(() => isBack(game));
    const told = notices();
    const silent: string[] = [];
    for (const window of await openable()) {
      await open(window, HEARING_MS);
      silent.push(...[...shownIn(window, isDeadHead).keys()].filter((kind) => !OWN.test(kind)));
      for (const [kind, button] of shownIn(window, isGrey)) {
        if (!button.isShowing) continue; // an answer before has changed the window
        const before = textsOnScreen().join();
        told.length = 0;
        const { x, y } = button.localToGlobal(button.width / 2, button.height / 2);
        stage.input.tap(x, y);
        await play(ANSWER_MS, LONG_FRAME_MS);
        if (told.length === 0 && textsOnScreen().join() === before) silent.push(kind);
      }
      close(window);
    }
    expect(silent).toEqual([]);
  },
  300_000,
);
