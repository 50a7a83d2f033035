/*
 * Plays both mini games as a finger would and checks that they close when solved, and not earlier.
 * The first tests put a view alone on the stage with `show`, the later ones reach it through the
 * running client, where progress is read from the player's data. Time moves only by `pass`, `play`
 * and `until`, so the waits are chosen against the durations in the views and the 20 seconds of
 * `playsItself`. Before each test the bench, the tables and the art are set up anew.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, type PointLike, stage, tap, type UIObject, uiRoot } from "../../../../engine";
import type { RoundItem } from "../../../res/ui/VQMiniGame2";
import { sync } from "../../../../server/players";
import { loadTables } from "../../../../tables";
import { freshStart, LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { pointsOf, tapNextKey, trace } from "../../../../testing/wayside";
import { SoundEnum } from "../../../message/enums";
import { installArt } from "../../art";
import { FGUIManager, FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMiniGameConnectTbl, VQMiniGameMosaicTbl } from "../../tbl";
import { objects } from "../fakeWorld/scope";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { ownsArtifact } from "../VQBigWorld/rules";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { takesKey } from "./rules";
import { VQMiniGameConnectView } from "./VQMiniGameConnectView";
import { VQOpenTheDoorView } from "./VQOpenTheDoorView";

const { VQMiniGameConnectView: BOX, VQOpenTheDoorView: DOOR } = UINameConst;
/** The last point shines, and the box closes. */
const CLOSING_MS = 1500;
/** What lies in the first box. */
const FIND = 4021;

/** Lets much time pass in which no module is loaded. */
async function pass(ms: number): Promise<void> {
  await play(50);
  await clock.run(ms);
}

async function openBox(view: VQMiniGameConnectView): Promise<PointLike[]> {
  // The tap opens the box, and the points are read only after 3.5 seconds. The list serves as the
  // stroke that `trace` draws.
  tap(view.ui.m_content.m_box);
  await pass(3500);
  return pointsOf(view);
}

/** The view alone on the stage. `isClosed` tells whether it has closed itself. */
function show<V extends FUIBase>(
  View: (new () => V) & Pick<typeof FUIBase, "ui" | "make">,
  id: number,
) {
  const view = View.make() as V;
  uiRoot.addChild(view.ui.set({ inset: 0 }));
  view.awake();
  // No window manager stands behind this view, so closing is turned into disposing, which
  // `isClosed` can see. It has to be replaced before `enable`, since a view may close itself
  // there, as the door does without a row.
  view.close = () => view.dispose();
  view.enable(id);
  return { view, isClosed: () => view.destroyed };
}

beforeEach(() => {
  freshStart();
  // Needed before any view is enabled, because `onEnable` looks up its row.
  loadTables();
  installArt();
});

test("each figure is traced by one stroke of a finger, and its box closes by itself", async () => {
  const rows = VQMiniGameConnectTbl.getAllCfg();
  // Pins the number of rows; with an empty table the loop below would check nothing and still
  // pass.
  expect(rows).toHaveLength(12);
  for (const { id } of rows) {
    const { view, isClosed } = show(VQMiniGameConnectView, id);
    trace(await openBox(view));
    expect(view.ui.m_content.m_sand.alpha, "the dust has settled").toBe(0);
    // Still open right after the stroke: the closing takes its time, and the next check comes 1500
    // ms later.
    expect(isClosed(), `${id}`).toBe(false);
    await pass(CLOSING_MS);
    expect(isClosed(), `${id}`).toBe(true);
  }
});

test("a figure keeps the points that were reached, and wants the next stroke from there", async () => {
  const { view, isClosed } = show(VQMiniGameConnectView, 1);
  const [first, second, third, last] = await openBox(view);
  const [figure] = view.ui.m_content.m_panel.m_figure.children;
  const secondPoint = figure.children.find(({ name }) => name === "point_2") as RoundItem;
  // Collects the page of the second point at three moments: before the wrong stroke, right after
  // it, and half a second later. The expected 0, 2, 0 says that the hint appears and goes again.
  const pages = [secondPoint.m_c1.selectedIndex];
  trace([second, third]); // not the point that calls
  pages.push(secondPoint.m_c1.selectedIndex);
  await pass(500);
  expect([...pages, secondPoint.m_c1.selectedIndex]).toEqual([0, 2, 0]);
  // This stroke counts and leaves the figure at the second point.
  trace([first, second]);
  // Begins at a point that is already done, so even the whole figure in one stroke does not finish
  // it.
  trace([first, second, third, last]);
  // Begins rightly but ends halfway to the third point, which is therefore not reached.
  trace([second, { x: (second.x + third.x) / 2, y: (second.y + third.y) / 2 }]);
  await pass(CLOSING_MS);
  expect(isClosed()).toBe(false);
  // Takes up the figure where the first good stroke left it, and completes it.
  trace([second, third, last]);
  await pass(CLOSING_MS);
  expect(isClosed()).toBe(true);
});

test("each lock refuses the keys that come too early, takes all in turn, and gives way", async () => {
  const rows = VQMiniGameMosaicTbl.getAllCfg();
  expect(rows).toHaveLength(10);
  for (const row of rows) {
    const { view, isClosed } = show(VQOpenTheDoorView, row.id);
    const keys = [...view.ui.m_keys.children] as UIObject[];
    // The first key refused by an empty lock; -1 for a lock whose keys wait for nothing, which
    // skips this part.
    const early = keys.findIndex((_, index) => !takesKey(row, new Set(), index));
    if (early >= 0) {
      const { x } = keys[early];
      tap(keys[early]);
      tapNextKey(view); // does not help the one that has been refused
      // A refused key needs 320 ms there, four shakes of 70 ms and 320 ms back, 920 ms in all.
      await pass(1200);
      // The key must still exist and lie exactly where it was before.
      expect([keys[early].destroyed, keys[early].x], row.name).toEqual([false, x]);
    }
    // Half a second is more than the 320 ms of a flight, so each key sits before the next one is
    // tapped.
    while (tapNextKey(view)) await pass(500);
    // The lock waits 700 ms after the last key, so the door cannot have closed yet. The 3000 ms
    // that follow cover this wait, the fade of 600 ms and the opening.
    expect(isClosed(), row.name).toBe(false);
    await pass(3000);
    expect(isClosed(), row.name).toBe(true);
  }
});

const point = () => LevelMgr.getCurExploreData().curExploreEventId;
/** All of a player's part but the mini games'. */
const asPlayer = () => {
  // Popups are dismissed only while neither game is on top. The result lets `until(asPlayer)` stop
  // as soon as one of them is.
  const open = [BOX.uiName, DOOR.uiName].includes(FGUIManager.ins.topPageName);
  if (!open) dismissPopups();
  objects().tapInstead?.();
  return open;
};

test("on the way a find lies in a box; after a refused report it is booked without tracing again", async () => {
  const { main, player } = await startOnMainScreen({ chapter: 4, pointsCleared: 9 });
  await untilRest();
  tap(main.ui.m_midBtns.m_tanbao);
  await until(asPlayer);
  const box = await opened(BOX);
  expect(box.ui.m_tips.text).toBe("把探路葫芦放进匣子");
  expect([point(), ownsArtifact(player.data, FIND)]).toEqual([4010, false]);
  // Without power the report is refused: the box closes after the stroke, but the point stays at
  // 4010 and the find is not booked.
  player.data.currency.POWER = 0;
  trace(await openBox(box));
  await untilRest();
  expect([point(), box.destroyed]).toEqual([4010, true]);

  player.data.currency.POWER = 100;
  // Brings the power that was set on the server's side to the client before the next attempt.
  sync(player, "currency");
  await play(300);
  tap(main.ui.m_midBtns.m_tanbao);
  // The comma expression asserts on each look that no game has opened again, and then tells
  // whether the point has moved on.
  await until(() => (expect(asPlayer()).toBe(false), point() > 4010));
  expect([point(), ownsArtifact(player.data, FIND)]).toEqual([4011, true]);
  expectSameStock(player);
});

test("while the exploration runs by itself whoever looks at the door plays it; for whoever has gone it opens", async () => {
  const { main } = await startOnMainScreen({ chapter: 4, pointsCleared: 19 });
  await untilRest();
  tap(main.ui.m_midBtns.m_btn_auto);
  await until(asPlayer);
  const door = await opened(DOOR);
  const { length } = door.ui.m_keys.children;
  // Fifteen seconds are less than the 20 that a player has to think. The tap after them starts the
  // count anew, so 30 seconds after the opening just that one key is gone.
  await play(15_000, LONG_FRAME_MS);
  tapNextKey(door);
  await play(15_000, LONG_FRAME_MS);
  expect(door.ui.m_keys.children).toHaveLength(length - 1);
  // Now the last touch is 30 seconds old, and the door goes on by itself.
  await play(15_000, LONG_FRAME_MS);
  await until(() => (asPlayer(), point() > 4020));
  expect([door.destroyed, VQAutoExploreMgr.ins.isOpen]).toEqual([true, true]);
});

test("a box that has begun without him leaves the next stroke to whoever comes back", async () => {
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  const { view, isClosed } = show(VQMiniGameConnectView, 1);
  await pass(20_000);
  const [first, second, third, last] = pointsOf(view);
  const [figure] = view.ui.m_content.m_panel.m_figure.children;
  const secondPoint = figure.children.find(({ name }) => name === "point_2") as RoundItem;
  await until(() => secondPoint.m_c1.selectedIndex === 1);
  // A touch beside the figure is enough to show that somebody is back; it gives him another 20
  // seconds.
  stage.input.tap(5, 5);
  trace([second, third]);
  // Only half of the thinking time, so the figure must not go on without him.
  await pass(10_000);
  expect(isClosed()).toBe(false);
  trace([first, second, third, last]);
  // The third point was kept from the stroke before the pause, so this last piece completes the
  // figure.
  trace([third, last]);
  await pass(CLOSING_MS);
  expect(isClosed()).toBe(true);
});

test("below a window that he has opened both play by themselves, and are not heard", async () => {
  await startOnMainScreen();
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  // Listening begins once the mail window is open, so its own sounds do not count.
  const played = vi.spyOn(SoundUtils.ins, "playSoundById");
  const games: UIInfo[] = [BOX, DOOR];
  for (const game of games) {
    FGUIManager.ins.createOrOpenPanel2(game, { args: 1, isActiveOpen: false });
    await opened(game);
    // Lying below a window that he opened, the game need not wait for the 20 seconds.
    await until(() => !FGUIManager.ins.getActivePanel(game.uiName));
  }
  expect(played).not.toHaveBeenCalled();
});

test("nor is the way through a hidden door heard or told there", async () => {
  const { main } = await startOnMainScreen({ chapter: 4, pointsCleared: 19 });
  await untilRest();
  tap(main.ui.m_midBtns.m_btn_auto);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  await opened(UINameConst.VQMailView);
  // Both recorders start before the point is passed, and after the mail window has opened.
  const [told, played] = [notices(), vi.spyOn(SoundUtils.ins, "playSoundById")];
  await until(() => point() > 4020);
  // The find behind it has its fanfare.
  const { VQ_GET_NEW_PET_ANTIQUE_SOUND_1: fanfare } = SoundEnum;
  expect([told, played.mock.calls.filter(([id]) => id !== fanfare)]).toEqual([[], []]);
});
