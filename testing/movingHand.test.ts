/** A hand that is already moving needs 0.3 s to stop: its tap is for what it saw. */
import { expect, test } from "vitest";
import { InventoryAddGS2C } from "../client/message/game/Inventory";
import { PopupType } from "../client/message/enums";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import { placeOf, stage } from "../engine";
import { play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";

const gain = new InventoryAddGS2C();
gain.addItem(303, 1);

const { VQDialogView, VQFuyuanGetView, VQGetRewardView, VQChatView } = UINameConst;
const { Settlement, VQDialog, VQGetFuyuan } = PopupType;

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
  for (let taps = 0; taps < 2; taps++) {
    await play(200);
    stage.input.tap(x, y);
    await play(50);
    opens.push(isOpen(VQChatView));
  }
  expect(opens).toEqual([false, true]);
});
