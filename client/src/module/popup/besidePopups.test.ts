/*
 * Puts the queue of popups through one scenario for several situations that must hold it back.
 * Each holder brings its situation about and hands back the function that ends it; the shared test
 * starts a popup in between, expects its text to stay away, calls that function and expects the
 * text to come.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { endFight, releaseFight, reserveFight, takeScreen } from "../combat/fightFlow";
import type { BattleWorld } from "../combat/world/BattleWorld";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { afterPopup } from "./afterPopup";

const { VQEquipReplace, VQFuyuanGetView, VQMailView } = UINameConst;
/** Longer than a window's file is waited for. */
const GIVEN_UP_MS = 20_000;

const startPopup = () => E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]);
const isPopupSeen = () => textsOnScreen().includes("福缘降临");

interface Holder {
  who: string;
  /** Gives what ends it. */
  hold(): Promise<() => unknown>;
}

const holders: Holder[] = [
  {
    who: "a view that is kept for its next opening",
    async hold() {
      FGUIManager.ins.show(VQEquipReplace, [[], []]);
      const view = await opened(VQEquipReplace);
      // Closed but kept, the view lives on as an owner, so its hold has to lapse because it is off
      // the stage, not because it is released.
      return () => view.close(false);
    },
  },
  {
    who: "a view that waits behind a popup, and whose script then never comes",
    async hold() {
      // A promise that never settles keeps the view among those still opening, which is what
      // `openFirst` waits on.
      const script = vi.spyOn(VQEquipReplace, "view").mockReturnValue(new Promise(() => {}));
      onTestFinished(() => script.mockRestore());
      startPopup();
      // `afterPopup` would run `open` at once if no popup were showing yet.
      await until(isPopupSeen);
      afterPopup(VQEquipReplace, () => FGUIManager.ins.show(VQEquipReplace, [[], []]));
      FGUIManager.ins.closePanel(VQFuyuanGetView.uiName);
      // Nothing is closed here: the hold ends by time alone, once loading has been given up.
      return () => play(GIVEN_UP_MS);
    },
  },
  {
    who: "a draw whose window is closed without telling of its end",
    async hold() {
      FGUIManager.ins.show(VQMailView);
      const view = await opened(VQMailView);
      HeldPrizes.ins.hold(view, [["GOLD", 1]]);
      return () => view.close();
    },
  },
  {
    who: "a fight that another has begun with its end",
    async hold() {
      const reserve = () => reserveFight(vi.fn(), vi.fn());
      reserve();
      takeScreen({ destroy: vi.fn() } as Partial<BattleWorld> as BattleWorld);
      // Reserves the second fight while the first is still ending, so the hold must outlast
      // `endFight` and go only with `releaseFight`.
      E.ins.once(EventName.HIDE_OR_SHOW_MAIN_VIEW, {}, reserve);
      endFight();
      return releaseFight;
    },
  },
];

test.each(holders)("popups wait for $who, and no longer", async ({ hold }) => {
  await startOnMainScreen();
  const end = await hold();
  startPopup();
  await play(1000);
  expect(isPopupSeen()).toBe(false);
  // Awaited because one holder ends by playing time, while the others end at once.
  await end();
  await play(1000);
  expect(isPopupSeen()).toBe(true);
});
