/*
 * Drives the bottom bar by taps, direct calls and events, and checks which page it settles on,
 * which windows are open and which of its own parts show. Page changes pass a debounce: a click
 * that comes too early is dropped, whereas a request by event waits for its turn. So the cases
 * step the clock by a few milliseconds to stay inside that time, or play some hundred to let a
 * change finish. The later cases feed in hints and background fights and look at the items that
 * the bar makes of them.
 */
import { expect, test, vi } from "vitest";
import { clock, sound, tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { FightEndCode, FunctionOpenType, MainBottomBtnEm } from "../../../message/enums";
import { BoomHintData } from "../../../message/vq/VQExploreProgressMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { ServerTime } from "../../utils/ServerTime";
import { FakeWorldMgr } from "../fakeWorld/mgr/FakeWorldMgr";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";

const { None, TanBao, Campsite, Guild, Play } = MainBottomBtnEm;
/**
 * Leaves out the first panel in the order and the bar itself, so an empty list means that no page
 * or window is open over the main screen.
 */
const open = () =>
  FGUIManager.ins.pageNameOrderList.slice(1).filter((name) => name !== "VQMainBottomView");

// The debounce ends between the two gaps: after 60 ms the second click is dropped and the camp
// stays, after 120 ms it counts and the second page replaces the camp.
test.each([
  { apart: 60, page: Campsite, view: "VQMainCampsiteView" },
  { apart: 120, page: Play, view: "VQPlayMain" },
])("of two changes $apart ms apart, page $page stands", async ({ apart, page, view }) => {
  const { bar } = await startOnMainScreen();
  bar.onClickBtns(Campsite);
  // The scene stays until the page is seen.
  expect(FakeWorldMgr.ins.world.isShown).toBe(true);
  clock.tick(apart);
  bar.onClickBtns(Play);
  await play(500);
  // The index that the bar reports and the tab that it highlights must not drift apart.
  expect([bar.getSelectIdx(), bar.ui.m_selectFunction.selectedIndex]).toEqual([page, page]);
  expect(open()).toEqual([view]);
  expect(FakeWorldMgr.ins.world.isShown).toBe(false);
});

test("a request by event waits out the debounce, and its handler runs on the new page", async () => {
  const { bar } = await startOnMainScreen();
  const pages: number[] = [];
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, Campsite);
  // This comes right behind the first request, where a click would be lost. The payload may be a
  // page alone or a page with a handler, and the handler has to see the new page already selected.
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [None, () => pages.push(bar.getSelectIdx())]);
  await play(500);
  expect([pages, open()]).toEqual([[None], []]);
  // The main screen is not left in the dark.
  expect(FakeWorldMgr.ins.world.isShown).toBe(true);
});

test("the camp has its music; a chapter that begins meanwhile is heard on the way back", async () => {
  const { bar } = await startOnMainScreen();
  const heard: (string | undefined)[] = [];
  for (const page of [Campsite, TanBao]) {
    bar.onClickBtns(page);
    await play(500);
    heard.push(sound.music);
    // In the first round this sets the chapter's music while the camp is up, so the second reading
    // must find it on the way back. In the second round it runs after the last reading and changes
    // nothing in the result.
    SoundUtils.ins.setChapterBgm(212, false);
  }
  expect(heard).toEqual(["camp", "land_fir"].map((name) => `dynamic/sound/music/${name}.mp3`));
});

test("three requests in one frame are served in their order", async () => {
  const { bar } = await startOnMainScreen();
  const pages: number[] = [];
  // No time passes between the three events. Each handler notes the page it finds, so requests
  // that were merged into the last one would show as a shorter or repeated list.
  for (const page of [Campsite, Play, Campsite])
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [page, () => pages.push(bar.getSelectIdx())]);
  await play(500);
  expect([pages, bar.getSelectIdx()]).toEqual([[Campsite, Play, Campsite], Campsite]);
});

test("a change that is refused while the guild world loads restarts the debounce", async () => {
  const { bar, main } = await startOnMainScreen();
  VQGuildMgr.ins.inGuild = true;
  // As long as this says false the guild world counts as loading, and the bar refuses to leave its
  // page.
  const running = vi.spyOn(FakePlaySLGMgr.ins, "running", "get").mockReturnValue(false);
  tap(bar.ui.m_guildBtn);
  await play(500);
  // The chapter does not stand behind the guild's page.
  const covered = ["VQGuildWorldView", "VQExploreLoadingView"];
  expect([open(), main.ui.m_c1.selectedIndex]).toEqual([covered, 2]);
  expect([FakeWorldMgr.ins.world.isShown, FakeWorldMgr.ins.isPaused]).toEqual([true, true]);

  // Refused because of the loading, yet it starts the debounce. The click 50 ms later is dropped
  // by that debounce even though the world runs by then. The third comes 110 ms after the first
  // and goes through, so a click that the debounce drops does not prolong it.
  bar.onClickBtns(TanBao);
  running.mockReturnValue(true);
  clock.tick(50);
  bar.onClickBtns(TanBao);
  // Another member's leaving must not move this player off the guild's page.
  bar.onQuitGuild("somebody else");
  expect(bar.getSelectIdx()).toBe(Guild);
  clock.tick(60);
  bar.onClickBtns(TanBao);
  await play(300);
  expect([bar.getSelectIdx(), open(), main.ui.m_c1.selectedIndex]).toEqual([TanBao, [], 0]);
});

test.each(["quits", "closes"])(
  "a member who %s the guild world is back in his own",
  async (how) => {
    const { bar, main } = await startOnMainScreen();
    VQGuildMgr.ins.inGuild = true;
    tap(bar.ui.m_guildBtn);
    await play(500);
    if (how === "closes") FGUIManager.ins.closePanel("VQGuildWorldView");
    else {
      // The membership ends before the bar is told, and the name must be the player's own, or the
      // bar stays where it is.
      VQGuildMgr.ins.inGuild = false;
      bar.onQuitGuild(DC.selfVo.username);
    }
    await play(500);
    expect([bar.getSelectIdx(), open(), main.ui.m_c1.selectedIndex]).toEqual([TanBao, [], 0]);
  },
);

test("founding a guild opens its window over the list", async () => {
  const { bar } = await startOnMainScreen();
  bar.createGuild();
  await until(() => open().length === 2);
  expect(open()).toEqual(["VQGuildListView", "VQCreateGuildView"]);
  FGUIManager.ins.closePanel("VQCreateGuildView");
  await play(500);
  // The call has to work a second time, now that only the window was closed and not the list below
  // it.
  bar.createGuild();
  await until(() => open().length === 2);
});

test("who may not found a guild yet finds only the list when he may", async () => {
  const { bar } = await startOnMainScreen();
  // The refusal covers just this one call. If the bar kept the wish to found a guild, the window
  // would come up over the list as soon as the tab is opened, and the long wait below gives it
  // time to do so.
  const isOpen = vi.spyOn(VQFunctionOpenMgr.ins, "isOpen").mockReturnValue(false);
  bar.createGuild();
  isOpen.mockRestore();
  tap(bar.ui.m_guildBtn);
  await play(1000);
  expect(open()).toEqual(["VQGuildListView"]);
});

test("the call to find a guild waits until the lock is off its tab", async () => {
  const { bar } = await startOnMainScreen();
  // The same tab is locked first and then opened, so the bubble has to answer to the change and
  // not just to the state at the start.
  const calls = [false, true].map((isOpen) => {
    bar.setOpenState(FunctionOpenType.Guild, isOpen);
    return bar.ui.m_guildBtn.m_ctr_qipao.selectedIndex;
  });
  expect(calls).toEqual([0, 1]);
});

test("what lies over the exploration lies over no other page", async () => {
  const { bar } = await startOnMainScreen({ inGuild: true });
  // An entry in the map is enough to give the rally button something to show; its content plays no
  // part here.
  VQGuildSLGDataMgr.ins.slgMassInfoMap = { rally: {} as Rally };
  const fight = { type: 1, title: "塔", subTitle: "", progress: 0, state: 0 };
  E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
  const seen = () =>
    [bar.ui.m_btn_mass, bar.ui.m_bgFightList, bar.ui.m_btnBack.m_btnBack].map(
      (one) => one.isShowing,
    );
  const over: boolean[][] = [];
  for (const page of [Campsite, Play, TanBao]) {
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, page);
    await play(500);
    bar.ui.m_c1.selectedIndex = 4; // a boss chapter
    over.push(seen());
    bar.ui.m_c1.selectedIndex = 0;
    over.push(seen());
  }
  const none = [false, false, false];
  // Two readings for each page, first in a boss chapter, then outside one. Camp and play page show
  // nothing in either. On the exploration the fights show both times, while the boss chapter swaps
  // the rally button for the way back.
  expect(over).toEqual([none, none, none, none, [false, true, true], [true, true, false]]);
});

test("the four running hints that end first are shown, the very first last", async () => {
  const { main, bar } = await startOnMainScreen();
  // Read once, so that the hints and the expected ends are reckoned from the same moment.
  const now = ServerTime.serverTime;
  DC.selfVo.z7z8Data.boomData.hintArr = [30, 60, 10, 0, 50, 20, 40].map((seconds) =>
    BoomHintData.with({ eT: now + seconds }),
  );
  bar.refreshFastBoomBubble();
  const { data, numItems } = bar.ui.m_btnBack.m_list_bubble;
  // The hint that ends at this very moment no longer runs. Of the other six, those with 10, 20, 30
  // and 40 seconds end first, and they are listed backwards, so the most urgent stands last.
  expect(data).toMatchObject([40, 30, 20, 10].map((seconds) => ({ eT: now + seconds })));
  expect(numItems).toBe(4);
  expect(bar.ui.m_btnBack.m_list_bubble.isShowing).toBe(true);

  // Beside them a boss chapter has the way to the camp. They leave the background fights their room.
  bar.ui.m_c1.selectedIndex = 4;
  const fight = { type: 1, title: "塔", subTitle: "", progress: 0, state: 0 };
  const item = bar.getOrCreateBGFightItem(fight).localToGlobalRect();
  expect(bar.ui.m_btnBack.m_list_bubble.localToGlobalRect().x).toBeGreaterThan(item.x + item.width);

  // These leave the square's privilege its own, and its notice all of it.
  const { m_view_squarePriv: privilege } = main.ui.m_midBtns;
  privilege.visible = true;
  // Asking for the same type again gives the item already there, measured this time with the
  // privilege in view.
  const { bottom } = bar.getOrCreateBGFightItem(fight).localToGlobalRect();
  expect(privilege.localToGlobalRect().y).toBeGreaterThan(bottom);
  privilege.m_showNotice.selectedIndex = 1;
  expect(bar.ui.m_bgFightList.isShowing).toBe(false);
});

test.each([
  { kind: "boss", cfgId: 1, view: "VQFastBoomEventHintView" },
  { kind: "merchant", cfgId: 2, view: "VQBigWorldShopTip" },
])("the bubble of a passing $kind leads to him", async ({ cfgId, view }) => {
  const { bar, player } = await startOnMainScreen();
  const { boomData } = player.data.z7z8Data;
  // The end is reckoned from the server's clock and lies far enough ahead that the hint still runs
  // when its bubble is tapped.
  boomData.hintArr.push(BoomHintData.with({ guid: "met", cfgId, eT: player.server.now + 600 }));
  player.send(boomData.copyOne());
  const { m_list_bubble } = bar.ui.m_btnBack;
  await until(() => m_list_bubble.numItems === 1);
  await play(500);
  tap(m_list_bubble.cells[0]);
  await until(() => open().includes(view));
});

test("a kind of background fight has one item, which only a normal end leaves", async () => {
  const { bar } = await startOnMainScreen();
  const fight = { type: 1, title: "塔", subTitle: "", progress: 0, state: 0 };
  const items = () =>
    bar.ui.m_bgFightList.cells.map((item) => [item.m_progress.value, item.m_state.selectedIndex]);
  E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
  E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, { ...fight, type: 2 });
  E.ins.event(EventName.VQ_BG_FIGHT_UPDATE, { ...fight, progress: 0.5 });
  // The end message carries progress 0 again, but the item keeps the 0.5 of the update and changes
  // only its state.
  E.ins.event(EventName.VQ_BG_FIGHT_END, { ...fight, state: 1, endCode: FightEndCode.Normal });
  E.ins.event(EventName.VQ_BG_FIGHT_END, { ...fight, type: 2, endCode: FightEndCode.Cancel });
  // The cancelled fight of type 2 has taken its item along, so a single one is left.
  expect(items()).toEqual([[0.5, 1]]);
  await play();
  tap(bar.ui.m_bgFightList.cells[0]);
  // A new fight of the same type after the tap must not add a second item or inherit the old
  // values: progress and state are back at 0.
  E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
  expect(items()).toEqual([[0, 0]]);
});
