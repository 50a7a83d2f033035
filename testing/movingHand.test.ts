/** A hand that is already moving needs 0.3 s to stop: its tap is for what it saw. */
import { expect, test } from "vitest";
import { InventoryAddGS2C } from "../client/message/game/Inventory";
import { PopupType } from "../client/message/enums";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { FightSettlementType } from "../client/src/VQDefines";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { placeOf, stage, UIComponent, uiRoot } from "../engine";
import { play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";

/**
 * The contents of the reward popup in the table below: one piece of item 303.
 */
const gain = new InventoryAddGS2C();
gain.addItem(303, 1);

const { VQDialogView, VQFuyuanGetView, VQGetRewardView, VQChatView } = UINameConst;
const { Settlement, VQDialog, VQGetFuyuan } = PopupType;

// Each popup has to open and close without a tap. Then the chat line below is tapped twice, and
// only the second tap may open the chat.
test.each<{ what: string; popup: [PopupType, unknown]; view: UIInfo }>([
  { what: "a story's last line", popup: [VQDialog, 1801], view: VQDialogView },
  { what: "a find", popup: [VQGetFuyuan, 1], view: VQFuyuanGetView },
  { what: "a reward", popup: [Settlement, gain], view: VQGetRewardView },
])("as $what goes by itself it opens nothing below", async ({ popup, view }) => {
  const { bar } = await startOnMainScreen();
  VQAutoExploreMgr.ins.switchButton(true);
  VQAutoExploreMgr.ins.setPause(true, "test");
  const isOpen = ({ uiName }: UIInfo) => FGUIManager.ins.getActivePanel(uiName) !== undefined;
  E.untyped.event(EventName.START_POPUP, popup);
  await until(() => isOpen(view));
  await until(() => !isOpen(view));
  const { x, y } = placeOf(bar.ui.m_chatLine)!;
  const opens: boolean[] = [];
  // The first tap comes 200 ms after the popup was seen to be gone, within the 0.3 s. The second
  // comes at 200 + 50 + 200 = 450 ms and counts.
  for (let taps = 0; taps < 2; taps++) {
    await play(200);
    stage.input.tap(x, y);
    await play(50);
    opens.push(isOpen(VQChatView));
  }
  expect(opens).toEqual([false, true]);
});

test.each([
  { what: "a tap has asked for", taps: 1, byItself: false, isLeft: false },
  { what: "comes by itself between taps on this and that", taps: 3, byItself: true, isLeft: true },
  { what: "comes of the last of many taps on one thing", taps: 3, byItself: false, isLeft: true },
])("a tap 0.4 s after it: what $what is left open? $isLeft", async (how) => {
  await startOnMainScreen();
  const { VQFightSettlementView: end } = UINameConst;
  const show = () =>
    FGUIManager.ins.createOrOpenPanel2(end, {
      args: { type: FightSettlementType.Other, isWin: true },
    });
  let left = how.taps;
  // Two opaque areas, one from 0 to 300 and one from 300 to 600, so that taps at 200 and 500 land
  // on different things.
  const skills = [0, 300].map((y) =>
    new UIComponent().set({ y, width: 1080, height: 300, opaque: true }),
  );
  // With three taps left counts 2, 1, 0, and only the last goes on to show the window, unless it
  // is to come by itself.
  for (const skill of skills)
    uiRoot.addChild(skill).onClick(null, () => --left || how.byItself || show());
  for (let tap = 0; tap < how.taps; tap++) {
    await play(500);
    // When the window comes by itself the taps alternate: 200, 500, 200. Otherwise all fall on the
    // first area.
    stage.input.tap(540, how.byItself && tap % 2 === 1 ? 500 : 200);
  }
  if (how.byItself) await play(300);
  if (how.byItself) show();
  await until(() => FGUIManager.ins.getActivePanel(end.uiName));
  // Taken away before the last tap, which is meant for the window and not for them.
  for (const skill of skills) skill.dispose();
  // Longer than the 0.3 s of a single moving hand, so a window that is left open has been kept for
  // the taps that went before it.
  await play(400);
  stage.input.tap(540, 200);
  await play(50);
  expect(FGUIManager.ins.getActivePanel(end.uiName) !== undefined).toBe(how.isLeft);
});
