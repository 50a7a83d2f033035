/*
 * Plays finds and volumes through the running game and checks which windows open, in what order,
 * and what they say. Most tests start on the main screen, wait for rest, cause a find by a grant,
 * a popup event or exploration, and then poll with `until` for the next window. Where order
 * matters, `heard` must begin recording before the cause, or the first opening would be missed.
 */
import { expect, test, vi } from "vitest";
import { stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { untilRest } from "../../../../testing/exploring";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { enumInvZ7Z8Str, FakeTricksTypeEm, PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { tricks } from "../fakeWorld/scope";
import { noteOwed } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { FakeBackgroundAutoTBMgr } from "../VQLevel/FakeBackgroundAutoTBMgr";
import { bookNumberText } from "./collectibles";

const { VQOldBookView, VQOldArtifactView } = UINameConst;

/**
 * Returns `undefined` so that `closeReward() ?? …` goes on to the panel looked for. Polled by
 * `until`, it closes the reward windows again and again, whenever they come up.
 */
function closeReward(): undefined {
  FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)?.onClosePanel();
  FGUIManager.ins.getActivePanel(UINameConst.VQGetNewArtifactView.uiName)?.closePanel();
}

// Digits are joined by the sign, so 12 becomes 1の2 and 7 has nothing to join. 10 is a case of its
// own: the sign alone, not 1の0.
test.each([
  [7, ".j7"],
  [10, ".jの"],
  [12, ".j1の2"],
])("volume %i is written %s", (bookNum, text) => expect(bookNumberText(bookNum)).toBe(text));

test("the antique that completes a chapter's book is shown with the others, and then the volume", async () => {
  const { player } = await startOnMainScreen({
    player: "created",
    chapter: 4,
    // Two of the volume's antiques are owned before the game starts, so the later grant of 4023 is
    // the one that completes it.
    prepare: (one) =>
      void grant(one, [
        [4021, 1],
        [4022, 1],
      ]),
  });
  await untilRest();
  player.send(grant(player, [[4023, 1]]));
  await until(() => closeReward() ?? FGUIManager.ins.getActivePanel(VQOldArtifactView.uiName));
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["醉虎符", "卷二", "这一卷凑齐了"]));
  await play(1000); // he has a look at it
  tapText("继续探宝");

  const book = await until(
    () => closeReward() ?? FGUIManager.ins.getActivePanel(VQOldBookView.uiName),
  );
  expect(textsOnScreen()).toContain("月亮的坏话");
  // The chapter's weapon is no artifact, and a second check counts anew.
  for (const chapterId of [4, 4]) book.checkCollectAllItem(chapterId);
  // The count is 3 after two more checks, not 6 or 9, since each check assigns it anew. 3002 is
  // last in the chapter's order but not owned, which keeps `_isCollectAll` false and `_showItemId`
  // at 4023.
  expect(book).toMatchObject({
    _collectNum: 3,
    _isCollectAll: false,
    _showItemId: 4023,
    _antiqueId: 3002,
  });
  await play(1000); // he has a look at it
  tapText("继续探宝");
  await until(() => !PopupCtrl.ins.isBusy);
});

test("what is found behind a fight is shown when he is back", async () => {
  const { player } = await startOnMainScreen({ player: "created", chapter: 4 });
  await untilRest();
  // The getter is replaced, so the game takes a fight to be going on without one being played.
  const inFight = vi.spyOn(FakeBackgroundAutoTBMgr.ins, "isAuto", "get").mockReturnValue(true);
  player.send(grant(player, [[4023, 1]], enumInvZ7Z8Str.noPopSettlement));
  await play(1000);
  // During the fight the find must not even be queued; it comes up after the mock is removed and
  // the stage is touched.
  expect(PopupCtrl.ins.isToCome(PopupType.VQOldBook)).toBe(false);
  inFight.mockRestore();
  stage.input.press(5, 5); // he is there
  stage.input.cancel();
  await until(() => closeReward() ?? FGUIManager.ins.getActivePanel(VQOldArtifactView.uiName));
  expect(textsOnScreen()).toContain("醉虎符");
});

test("a find that has gone by below his window is told before the volume that it completes", async () => {
  await startOnMainScreen({ chapter: 4 });
  await untilRest();
  stage.input.press(5, 5); // he is there
  stage.input.cancel();
  // The key names volume 2 and item 4023. The popup started below names the volume alone, so the
  // antique's window can come just from this owed entry.
  noteOwed([PopupType.VQOldBook, "2 4023", { itemId: 4023, bookId: 2 }]);
  const panels = heard(EventName.OPEN_CLOSE_PANEL);
  E.ins.event(EventName.START_POPUP, [PopupType.VQOldBook, { bookId: 2 }]);
  await until(() => FGUIManager.ins.getActivePanel(VQOldArtifactView.uiName));
  await play(1000); // he has a look at it
  tapText("继续探宝");
  await until(() => FGUIManager.ins.getActivePanel(VQOldBookView.uiName));
  // Each record holds at its second place whether the panel opened and at its third the name;
  // closings are dropped.
  const opened = panels.flatMap(([, isOpen, name]) => (isOpen ? [name] : []));
  expect(opened).toEqual([VQOldArtifactView.uiName, VQOldBookView.uiName]);
});

test("at a chapter's end its story and the next scene wait until the last find is celebrated", async () => {
  const { main } = await startOnMainScreen({ chapter: 8, pointsCleared: 59 });
  await untilRest();
  const panels = heard(EventName.OPEN_CLOSE_PANEL);
  tap(main.ui.m_midBtns.m_btn_auto);
  const { uiName } = UINameConst.VQGetNewArtifactView;
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(1000);
  const isAtSquare = () => tricks().checkType(FakeTricksTypeEm.Square);
  // Taken together at one moment: the celebration is still opening, and the next scene has not
  // begun.
  expect([view.isOpening, isAtSquare()]).toEqual([true, false]);
  await until(isAtSquare);
  const { uiName: story } = UINameConst.VQDialogView;
  // Other windows may open on the way; only the celebration and the story are compared, in the
  // order they came.
  const shown = panels.flatMap(([, isOpen, name]) =>
    isOpen && (name === uiName || name === story) ? [name] : [],
  );
  expect(shown).toEqual([uiName, story]);
});

test.each([true, false])(
  "auto button on: %s; the book holds exploration and shuts itself",
  async (isOn) => {
    await startOnMainScreen();
    const auto = VQAutoExploreMgr.ins;
    auto.autoBtnState = isOn;
    // Makes the time since the last touch infinite, so no wait for an idle player is left.
    stage.input.lastTouchTime = -Infinity; // nobody is there
    FGUIManager.ins.createOrOpenPanel2(VQOldBookView, { args: -1 });
    const view = await until(() => FGUIManager.ins.getActivePanel(VQOldBookView.uiName));
    expect(auto._isAutoExplorePaused).toBe(isOn);
    await play(3100);
    // With the button on, the page is gone after 3.1 seconds and the pause is lifted. With it off,
    // the page stays and there was no pause to lift.
    expect([view.destroyed, auto._isAutoExplorePaused]).toEqual([isOn, false]);
  },
);
