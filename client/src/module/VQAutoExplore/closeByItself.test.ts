/*
 * Checks how windows that only tell something come and go while the game explores by itself. The
 * tests start on the main screen, bring up such windows through server messages or popup events,
 * and let play time pass in measured steps. The touches and the page's visibility are set by hand,
 * since they decide how long a window may stand.
 */
import { expect, test, vi } from "vitest";
import { stage, tapText } from "../../../../engine";
import { grant } from "../../../../server/players";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { enumInvZ7Z8Str, FunctionOpenType, PopupType } from "../../../message/enums";
import { sampleLevelUp } from "../../debug/samples";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";
import { GetNewFrom } from "../VQFly/GetNewFrom";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { VQAutoExploreMgr } from "./VQAutoExploreMgr";

// The same pet is granted twice under different tags. As a drop it must lie below the open mail
// window, raise no float prompt and soon be gone; as mail it must lie on top and stay.
test("a find of the exploration does not cover the window in which he is, nor hold up what he claims there", async () => {
  const { player } = await startOnMainScreen();
  VQAutoExploreMgr.ins.switchButton(true);
  VQAutoExploreMgr.ins.setPause(true, "test");
  const { VQMailView, VQGetNewPetView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQMailView);
  await until(() => FGUIManager.ins.getActivePanel(VQMailView.uiName));
  stage.input.lastTouchTime = -Infinity; // nobody is there
  const pet = () => FGUIManager.ins.getActivePanel(VQGetNewPetView.uiName);
  const fine = VQPetTbl.getAllCfg().find(({ quality }) => quality >= PetMgr.PET_QUALITY_S)!;
  const gains = heard(EventName.SHOW_FLOAT_PROMPT2);
  // The drop has to come first: gains is never emptied, so a prompt from the mail pass would spoil
  // the check that a drop raises none.
  for (const [tag, isOnTop] of [
    [enumInvZ7Z8Str.drop, false],
    [enumInvZ7Z8Str.mail, true],
  ] as const) {
    player.send(grant(player, [[fine.id, 1]], tag));
    const view = await until(pet);
    expect([view.isTopLayer, gains.length > 0], tag).toEqual([isOnTop, isOnTop]);
    // One second is longer than the 500 ms that closeByItself gives a window below the player's
    // own, and much shorter than its usual 6000 ms.
    await play(1000);
    expect(pet() === view, tag).toBe(isOnTop);
  }
});

test("what is found and opened is shown and goes by itself while auto exploration is on", async () => {
  const { player, server } = await startOnMainScreen();
  // Replaces just the getter, so the windows see auto exploration as on although nothing has been
  // switched on here.
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  const panels = heard(EventName.OPEN_CLOSE_PANEL);
  const finds = grant(player, [
    [10301, 1],
    [4013, 1],
    [609043, 1],
    [3009, 1],
  ]);
  finds.z7z8Str = "noPopSettlement";
  player.send(finds);
  server.settle(player); // tells of the weapon
  await play();
  VQFlyMgr.inst.showSpecialItem(finds, GetNewFrom.VQDrop);
  VQFunctionOpenMgr.ins.showOpening(FunctionOpenType.Mail);
  await until(() => PopupCtrl.ins.isBusy);
  // Gives the queue at most 60 steps of a second each and stops as soon as it is idle. A window
  // that waited for a tap would keep it busy and fail the next line.
  for (let waited = 0; waited < 60 && PopupCtrl.ins.isBusy; waited++) await play(1000);
  expect(PopupCtrl.ins.isBusy).toBe(false);
  // Keeps the names from the opening events. The set drops repeats and the sorting makes the order
  // of appearance irrelevant.
  const shown = new Set(panels.flatMap(([, isOpen, name]) => (isOpen ? [name] : [])));
  expect([...shown].toSorted()).toEqual([
    "VQCollectionGetNewView",
    "VQFunctionOpenView",
    "VQGetNewArtifactView",
    "VQGetNewPetView",
    "VQMagicWeaponNewGetView",
    "VQMagicWeaponShowView",
  ]);
});

/**
 * The press is cancelled instead of released, so it leaves a sign of life without being meant as a
 * tap on something.
 */
const touch = () => {
  stage.input.press(5, 5);
  stage.input.cancel();
};

/**
 * Eight seconds pass while the page is hidden. When it is visible again closeByItself counts the
 * reading time from zero, which is why this row may still need up to 12 seconds afterwards.
 */
async function lookAtAnotherApp(): Promise<void> {
  stage.pageVisible = false;
  await play(8000, LONG_FRAME_MS);
  stage.pageVisible = true;
}

// Both numbers count seconds from the end of act: at the first the window must still stand, at the
// second it must be gone. The reader has no act and is told from nobody by the touch alone.
test.each<{ who: string; act?(): unknown; seconds: [stands: number, gone: number] }>([
  { who: "nobody", act: () => (stage.input.lastTouchTime = -Infinity), seconds: [1.5, 3] },
  { who: "a reader", seconds: [4, 12] },
  { who: "one who looks at another app meanwhile", act: lookAtAnotherApp, seconds: [2, 12] },
  { who: "one who has tapped on its words", act: () => tapText("等级提升"), seconds: [25, 40] },
])("a new level waits for $who as long as it takes", async ({ act, seconds: [stands, gone] }) => {
  await startOnMainScreen();
  await play(2500); // the login's own answers have come
  touch();
  VQAutoExploreMgr.ins.autoBtnState = true;
  E.ins.event(EventName.START_POPUP, [PopupType.VQRoleLvUp, sampleLevelUp(30)]);
  const view = await opened(UINameConst.VQTipsLvUpView);
  await play(700);
  touch();
  // Has to follow the touch, because the first row sets lastTouchTime back and a later touch would
  // make somebody present again.
  await act?.();
  await play(stands * 1000, LONG_FRAME_MS);
  expect(view.destroyed).toBe(false);
  // Plays just the remainder: for the row with 25 and 40 that is another 15 seconds.
  await play((gone - stands) * 1000, LONG_FRAME_MS);
  expect(view.destroyed).toBe(true);
});
