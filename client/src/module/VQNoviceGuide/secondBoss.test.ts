/*
 * Plays the guide through the second chapter, from the way to the camp until past the second boss.
 * The tests share one start: equip shapes the server's player, and startChapter starts the game
 * with him. From there they either follow the fingers with followGuide or disturb the guide, by a
 * window, a second guide, a cut line or a skip, and check that the lesson due is neither lost nor
 * replaced. Progress is read from the server's player, the row under way from the guide's
 * executor.
 */
import { expect, test, vi } from "vitest";
import { placeOfText, stage, tapText } from "../../../../engine";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { clearDots } from "../../../../testing/dots";
import { dismissPopups } from "../../../../testing/exploring";
import { followGuide } from "../../../../testing/guided";
import { pointedAt } from "../../../../testing/newcomer";
import { startGame } from "../../../../testing/startGame";
import type { Player } from "../../../../server/Player";
import { grant, newEquip, newPet, refreshPower } from "../../../../server/players";
import { setCustomData } from "../../../../server/players/customData";
import { standInLine } from "../../../../server/players/pets";
import { giveMainTask } from "../../../../server/players/tasks";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DeputyPos } from "../../../message/game/UserDeputyData";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { furthestExploreEvent } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { VQNoviceGuideCtrl } from "./ctrl/VQNoviceGuideCtrl";
import { VQNoviceGuideData } from "./data/VQNoviceGuideData";

const PIECE = 401_020;
const FOX = 10301;
const TASK = 1013;
/**
 * This is a step, as it is stored for the player, whereas TO_CAMP, LETTER_BOX, OUT_OF_CAMP and
 * BACK_TO_EXPLORING are ids of rows. The two must not be mixed.
 */
const STEPS_DONE = 80;
const TO_CAMP = 12;
const LETTER_BOX = 14;
const CAMP_STORY = 8102;
const OUT_OF_CAMP = 87;
const BACK_TO_EXPLORING = 18;

/** As the first chapter leaves who follows the guide, the offers and the task line. */
function equip(player: Player): void {
  const { data } = player;
  // Each slot ends with exactly one piece, in place of whatever it held: the slot with idx 3 gets
  // 401_320.
  for (const slot of data.equipData.equipPosArr)
    slot.equArr = [newEquip(player, PIECE + slot.idx * 100)];
  standInLine(player, [DeputyPos.with({ idx: 2, deputy: newPet(player, FOX, 4) })]);
  grant(player, [
    ["MONEY", 8000],
    [401, 30],
    [501, 150],
  ]);
  giveMainTask(player, TASK);
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.noviceGuideStepId, STEPS_DONE);
  // Comes last, when gear and pet are in place, so that the power is reckoned with both.
  refreshPower(player);
}

/** He stands before the second chapter, and the guide before its way to the camp. */
const startChapter = () =>
  startGame({ player: "created", guided: true, shipGrade: 6, chapter: 4, prepare: equip });

/**
 * Within this module the name hides the browser's global window.
 */
const { VQPlayerLevelViewNew: window } = UINameConst;
const otherGuide = () => vi.spyOn(VQNoviceGuideData, "isTaken", "get");

// `seconds` is the longest the exploration is watched, and `goesOn` tells whether it gets past
// event 4004 in that time. Only another guide holds it back; an open window or an absent player
// does not.
test.each([
  {
    what: "a window is open",
    begin: () => FGUIManager.ins.createOrOpenPanel(window),
    end: () => FGUIManager.ins.closePanel(window.uiName),
    seconds: 400,
    goesOn: true,
  },
  {
    what: "nobody is there",
    begin: () => {},
    end: () => stage.input.press(5, 5),
    seconds: 150,
    goesOn: true,
  },
  {
    what: "another guide leads",
    begin: () => otherGuide().mockReturnValue(true),
    end: () => otherGuide().mockRestore(),
    seconds: 60,
    goesOn: false,
  },
])("a lesson that is due while $what comes after it", async ({ begin, end, seconds, goesOn }) => {
  const { player } = await startChapter();
  const event = () => furthestExploreEvent(player.data);
  const isFar = () => event() > 4004;
  VQAutoExploreMgr.ins.switchButton(true);
  begin();
  // Each round plays one second, after putting away popups that might stand in the way. It ends
  // early once the exploration is far enough, so the case with goesOn false runs its full 60
  // rounds.
  for (let second = 0; second < seconds && !isFar(); second++) {
    dismissPopups();
    await play(1000, LONG_FRAME_MS);
  }
  expect(isFar()).toBe(goesOn);
  end();
  // However far the exploration has come, the lesson is still owed: once the hindrance has gone,
  // the finger begins with the first row due and not with a later one.
  await until(() => (dismissPopups(), pointedAt()));
  expect(VQNoviceGuideCtrl.ins.executor?.guideConfig.id).toBe(TO_CAMP);

  // Behind the last lesson that is due it goes on by itself.
  const reached = event();
  // Has at most 120 seconds to get beyond `reached`. Lessons that still come up are skipped, as
  // nobody follows their fingers here.
  for (let second = 0; second < 120 && event() === reached; second++) {
    dismissPopups();
    if (placeOfText("跳过引导")) tapText("跳过引导");
    await play(1000, LONG_FRAME_MS);
  }
  expect(event()).toBeGreaterThan(reached);
});

test("a line that breaks under the finger on the letter box leaves the lesson as it was", async () => {
  const { network } = await startChapter();
  const rowId = () => VQNoviceGuideCtrl.ins.executor?.guideConfig.id;
  await followGuide(() => !!pointedAt() && rowId() === LETTER_BOX);
  network.cut();
  await play(5000, LONG_FRAME_MS);
  // Five seconds without a line must neither complete the row nor take its finger away.
  expect([rowId(), !!pointedAt()]).toEqual([LETTER_BOX, true]);
});

test("who skips the finger on the camp is still told who lives there", async () => {
  await startChapter();
  await until(() => (dismissPopups(), pointedAt()));
  tapText("跳过引导");
  const story = () => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
  // The skip ends the finger's part only; the story that follows has to open all the same.
  expect((await until(story)).dialogGroupId).toBe(CAMP_STORY);
});

test("who has emptied his letter box is led to the camp and back, and not to the box", async () => {
  const { player } = await startChapter();
  VQMailMgr.reqGetMailByMailDatas(DC.selfVo.mailData.mailArr);
  const rows = await followGuide(() => furthestExploreEvent(player.data) >= 4002);
  // The list is exact, so a finger on the letter box, row 14, would fail the test.
  expect(rows).toEqual([TO_CAMP, OUT_OF_CAMP, BACK_TO_EXPLORING]);
});

test("guide, task line and dots lead from the camp past the second boss, by taps alone", async () => {
  const { player } = await startChapter();
  const pointed = await followGuide(() => furthestExploreEvent(player.data) >= 5001);
  // Only these rows are required, in whatever order; others may come between them.
  expect(pointed).toEqual(expect.arrayContaining([15, 88, 25, 28, 31]));
  // equip has placed a single pet, so a second must have joined on the way.
  expect(player.data.deputyData.deputyPosArr.length).toBeGreaterThan(1);
  expect(player.data.newTask.curId).toBeGreaterThan(1020);
  expect(await clearDots()).toEqual([]);
  expectSameStock(player);
}, 1_200_000);
