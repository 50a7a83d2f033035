/*
 * Checks the bar that shows how far a chapter is explored, in its different layouts, and the finds
 * and rooms that go with it. The tests start the screen at a chosen chapter and number of cleared
 * points, then read the bar's page and value or measure places on the screen. Two of them play on
 * from there, with the fight button or a tap. `untilRest` lets what is still moving come to an end
 * before anything is read.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { VQAchievementTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { noteTravel } from "../VQMap/travelled";

// With 5 points cleared the bar stands at 4, one behind; with none it stays at 0 and does not go
// below.
test.each([
  { pointsCleared: 5, value: 4 },
  { pointsCleared: 0, value: 0 }, // the furthest event is still the last chapter's
])("$pointsCleared points cleared fill the bar to $value", async ({ pointsCleared, value }) => {
  const { main } = await startOnMainScreen({ chapter: 6, pointsCleared });
  const { m_c1, m_mainAntiqueProgress: way } = main.ui.m_exploreProgressBar;
  expect([m_c1.selectedIndex, way.m_progress_antique.value]).toEqual([0, value]);
  expect(main.ui.m_exploreBar.visible).toBe(false);
});

test.each([2, 4])("in chapter %i the bar reaches each slot with its find", async (chapter) => {
  const { main } = await startOnMainScreen({ chapter });
  const {
    m_c1,
    m_list_antique,
    m_mainAntiqueProgress: way,
    m_progress,
  } = main.ui.m_exploreProgressBar;
  // Page 1 has a list of slots with its own bar, the others three fixed slots along another bar.
  const [bar, slots] =
    m_c1.selectedIndex === 1
      ? [m_progress, m_list_antique.cells]
      : [way.m_progress_antique, [way.m_artifact_0, way.m_artifact_1, way.m_artifact_2]];
  const { x: start, width } = bar.localToGlobalRect();
  const finds = LevelMgr.getCurChapter()?.chapterNavigation?.slice(0, 3) ?? [];
  // Turns the middle of a slot into a value of the bar. A slot from 90 to 110 on a bar that starts
  // at 0, is 200 wide and has a maximum of 10 gives 100 / 200 * 10 = 5, which has to be the find's
  // point.
  const points = finds.map((_, at) => {
    const { x, right } = slots[at].localToGlobalRect();
    return Math.round((((x + right) / 2 - start) / width) * bar.max);
  });
  expect(points).toEqual(finds.map(([point]) => point));
});

test.each([
  { chapter: 2, pointsCleared: 6, flies: true },
  { chapter: 4, pointsCleared: 9, flies: false },
])("a find of chapter $chapter lights its slot", async ({ flies, ...place }) => {
  const { main } = await startOnMainScreen({ player: "created", stock: { POWER: 50 }, ...place });
  const { m_list_antique, m_mainAntiqueProgress } = main.ui.m_exploreProgressBar;
  const slot = flies ? m_list_antique.cells[0] : m_mainAntiqueProgress.m_artifact_0;
  let [hasFlown, isCovered] = [false, false];
  await untilRest();
  expect(slot.m_c1.selectedIndex).toBe(0);
  // It lures whoever has no stamina left for a step.
  const { m_findBig } = main.ui.m_midBtns.m_tanbao;
  // One below the cost of a step lures, 50 does not. This order also leaves him the stamina for
  // the steps below.
  const lures = [Math.max(0, LevelMgr.getStepCost() - 1), 50].map((val) => {
    DC.chgCurrency({ key: "POWER", val });
    return m_findBig.selectedIndex;
  });
  expect(lures).toEqual([1, 0]);
  await until(() => {
    // Asked before the popups are dismissed, or a flight hidden behind one would go unnoticed.
    // Only the first sight of the picture counts.
    if (!hasFlown && main.progressBar._flyPic) [hasFlown, isCovered] = [true, PopupCtrl.ins.isBusy];
    dismissPopups();
    main.onFightClick();
    return slot.m_c1.selectedIndex === 1;
  });
  expect([hasFlown, isCovered, main.progressBar._flyPic]).toEqual([flies, false, undefined]);
  await untilRest();
});

test("a square shows its rooms, clear of toasts, and the way to its boss, and leads to the map", async () => {
  const { main } = await startOnMainScreen({ chapter: 8, pointsCleared: 60 });
  const { m_exploreBar: rooms, m_exploreProgressBar: bar } = main.ui;
  await untilRest();
  expect([rooms.m_list.numItems, rooms.m_list.columnGap, rooms.squareIdx]).toEqual([3, 24, 0]);
  expect(bar.m_c1.selectedIndex).toBe(2);
  const { mainFunction } = main;
  mainFunction.popAchievement(VQAchievementTbl.getAllCfg()[0].id);
  // The gains of the same deed come after it.
  for (const id of [201, 202, 203]) FloatEffect.upItems2(id, 1);
  FloatEffect.upItems("背包满了");
  await play(500);
  const toast = mainFunction.ui.m_achievement.m_plate.localToGlobalRect();
  const floating = VQFloatPromptCtrl.ins.places;
  expect(floating).toHaveLength(2);
  // Each strip lies wholly below the toast or wholly above it. With a toast from 100 to 160, a
  // strip from 160 to 200 passes and one from 150 to 200 does not.
  for (const [from, to] of [...floating, [rooms.y, rooms.y + rooms.height]])
    expect(from >= toast.bottom || to <= toast.y).toBe(true);
  tap(main.ui.m_midBtns.m_tanbao);
  await untilRest();
  await play(600);
  const { m_bar, m_101 } = bar.m_progress_kill;
  expect([bar.m_c1.selectedIndex, m_bar.text, m_101.playing]).toEqual([5, "", true]);
  noteTravel(1312);
  tap(rooms.m_boss);
  expect((await opened(UINameConst.VQMapJumpView)).data).toEqual([2, true, 8]);
});
