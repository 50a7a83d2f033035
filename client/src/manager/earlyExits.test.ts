/*
 * Taps a button on each of ten screens, closes the screen at once and checks that the player still
 * learns what he has won. A deed with a `result` must leave that window open; for the others, one
 * of the events in `TOLD` must have been heard. All deeds share one game, so each turn cleans up
 * for the next, and the silent screens are gathered by name so that one run reports them all.
 */
import { expect, test } from "vitest";
import { type DisplayNode, findNodes, tap } from "../../../engine";
import { play, until } from "../../../testing/bench";
import { heard } from "../../../testing/heard";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { opened } from "../../../testing/walking";
import { BoomRouletteData } from "../../message/vq/VQExploreProgressMsg";
import { JumpView } from "../module/jump/JumpView";
import { EventName } from "./EventName";
import { FGUIManager, UINameConst } from "./FGUI";
import type { UIInfo } from "./FGUI/UIInfo";

const TOLD = [EventName.SHOW_FLOAT_PROMPT2, EventName.START_POPUP];

interface Deed {
  screen: UIInfo;
  args?: unknown;
  /** The name of what is tapped. */
  button: string;
  /** What opens instead of a notice. */
  result?: UIInfo;
}

const DEEDS: Deed[] = [
  { screen: UINameConst.VQOpenTreasureBoxView, button: "btn_open" },
  { screen: UINameConst.VQFastBoomView, button: "btn_opera" },
  {
    screen: UINameConst.VQFastBoomEventRouletteView,
    args: { info: { rouletteGuid: "kept" } },
    button: "btn_opera",
  },
  { screen: UINameConst.VQBigWorldCaveMainView, button: "btn_dig" },
  { screen: UINameConst.VQHuoShopMainView, button: "btn_buy" },
  { screen: UINameConst.VQDogTurntableView, button: "btn_one" },
  { screen: UINameConst.VQDogHouseView, button: "box_reward" },
  {
    screen: UINameConst.VQAuctionCompanyFuView,
    button: "btn_draw",
    result: UINameConst.VQAuctionCompanyFuResultView,
  },
  {
    screen: UINameConst.VQPetConflateView,
    button: "right",
    result: UINameConst.PetConflateShow,
  },
  // Another draw's screen lies below.
  {
    screen: UINameConst.VQGachaAntiqueView,
    button: "btn_one",
    result: UINameConst.VQGachaRewardView,
  },
];

/**
 * Other open windows can hold a node of the same name, as "btn_one" is the button of two deeds
 * here. Of those that are showing, the last one found is taken.
 */
const shown = (name: string): DisplayNode | undefined =>
  findNodes((node) => node.name === name && node.isShowing).at(-1);

test("whoever leaves a screen before the answer to his tap is told what he has won", async () => {
  await startOnMainScreen({
    ...{ cLv: 20, shipGrade: 80, chapter: 50, inGuild: true },
    stock: { 130: 5, 202: 5, 238: 400, 214: 20, GOLD: 1000, DRAGON: 100, POWER: 100 },
    // The guid "kept" is the one that the roulette's deed names in its `args`; without this entry
    // that screen would be opened for a roulette the player doesn't have.
    prepare({ data }) {
      const roulette = BoomRouletteData.with({ guid: "kept", cLv: 30_007 });
      data.z7z8Data.boomData.rouletteArr.push(roulette);
    },
  });
  JumpView.openNamed("VQTreasureLotteryMainView");
  await opened(UINameConst.VQTreasureLotteryMainView);
  const silent: string[] = [];
  for (const { screen, args, button, result } of DEEDS) {
    JumpView.openNamed(screen.uiName, args);
    await opened(screen);
    await play(1000);
    // Listening starts only when the screen has been open for a second, so events from its opening
    // or from the deed before don't count for this one.
    const told = heard(...TOLD);
    tap(await until(() => shown(button)));
    // There is no `play` between the tap and this, so the answer finds the screen already closed.
    FGUIManager.ins.closePanel(screen.uiName);
    await play(1000);
    const isTold = result ? FGUIManager.ins.getActivePanel(result.uiName) : told.length > 0;
    if (!isTold) silent.push(screen.uiName);
    // A window left open could cover the next button. Deeds without a `result` may have opened the
    // reward window, so that one is closed for them.
    for (const { uiName } of [result ?? UINameConst.VQGetRewardView])
      FGUIManager.ins.closePanel(uiName);
    await play(600);
  }
  expect(silent).toEqual([]);
});
