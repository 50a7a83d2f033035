/*
 * Runs the main screen inside a started game, from the player's finger to the server's state and
 * back. Each test starts its own game with startOnMainScreen, acts by taps or raised events, and
 * lets time pass with play or until before it reads the outcome. Outcomes are read from the top
 * page, from controller pages, from texts on screen and from spies on events. Where the server
 * must change first, the test works on its player record and then waits for the client to follow.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  canTap,
  type DisplayNode,
  drag,
  findNodes,
  pretendDevice,
  stage,
  storage,
  tap,
  tapText,
  textsOnScreen,
  UIButton,
  uiRoot,
} from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import { addEvent } from "../../../../server/features/guildWorld";
import { guildOf } from "../../../../server/guilds";
import { sync } from "../../../../server/players";
import { standAt } from "../../../../server/players/beginner";
import type { Player } from "../../../../server/Player";
import { giveMainTask, refreshTasks } from "../../../../server/players/tasks";
import { play, reloadPage, until } from "../../../../testing/bench";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import {
  CustomIndexEm,
  CustomKey,
  FunctionOpenType,
  MainBottomBtnEm,
  unionSLGType,
} from "../../../message/enums";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQFunctionOpenTbl } from "../../tbl";
import { ExploreBtnPage } from "../../VQDefines";
import { FakeTricksMgr } from "../fakeWorld/mgr/FakeTricksMgr";
import { FakeWorldMgr } from "../fakeWorld/mgr/FakeWorldMgr";
import { squareEvent } from "../../../message/vq/playModeData";
import { FakePlaySquareMgr } from "../fakeWorld/mgr/tricks/FakePlaySquareMgr";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { JumpView } from "../jump/JumpView";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

/** `VQGuildWorldMonster` */
const COPPER_PIG = 61;
/** The main task of a title, with a talk. */
const RISE = 1077;

const topPage = () => FGUIManager.ins.topPageName;
/**
 * Visibility and alpha are not handed down to the children's own fields, so the walk goes up to
 * the root: one hidden or fully transparent ancestor is enough to make the node unseen.
 */
const isSeen = (node: DisplayNode): boolean =>
  node.container.visible && node.alpha > 0 && (!node.parent || isSeen(node.parent));

/**
 * Counts from this call on, so it has to stand before the step whose events are of interest.
 */
function heard(event: EventName) {
  const listener = vi.fn();
  E.ins.on(event, null, listener);
  return listener;
}

test.each(["created", "seasoned"] as const)(
  "every control of a %s player clicks, answers, and leaves him a way back",
  async (player) => {
    // The round has two halves: the controls that are in reach with the menu closed, and the
    // entries that are in reach only while it is open. Each half is collected in the state in
    // which canTap holds for it.
    const { main, bar } = await startOnMainScreen({ player });
    const { m_tanbao, m_btn_auto } = main.ui.m_midBtns;
    const notices = heard(EventName.SHOW_FLOAT_PROMPT);
    const click = vi.spyOn(SoundUtils.ins, "playClick");
    const buttonsIn = (root: typeof main.ui.m_menuComp.parent) =>
      findNodes((node) => node instanceof UIButton && canTap(node), root!);
    // Left out of the round. The menu button is worked by the loop itself as the way to the
    // entries, and m_tanbao and m_btn_auto have tests of their own further down.
    const own = [m_tanbao, m_btn_auto, bar.ui.m_worldBtn, main.ui.m_btn_menu];
    const { m_head, m_btn_power } = main.ui.m_function;
    const controls = [...buttonsIn(main.ui), ...buttonsIn(bar.ui), m_head, m_btn_power];
    tap(main.ui.m_btn_menu);
    await play(300);
    // The close button is no entry: it only shuts the menu, and would neither open a page nor
    // raise a notice.
    const menu = buttonsIn(main.ui.m_menuComp).filter((node) => node.name !== "closeBtn");
    // The relics show once they are open.
    expect(menu).toHaveLength(player === "seasoned" ? 13 : 12);
    tap(main.ui.m_menuComp.m_content.m_closeBtn);

    for (const control of [
      ...controls.filter((node) => !own.some((one) => one === node)),
      ...menu,
    ]) {
      // A menu entry is out of reach while the menu is shut, which it is at the start and may be
      // again after the last entry was tapped. Whatever can be tapped already needs no menu.
      if (!canTap(control)) tap(main.ui.m_btn_menu);
      await play(300);
      // Cleared after the wait and right before the tap, so that a notice or click left over from
      // the previous control cannot pass for this one's answer.
      notices.mockClear();
      click.mockClear();
      tap(control);
      // Checked before any time is played: the sound belongs to the tap itself, not to the page
      // that follows.
      expect(click, control.name).toHaveBeenCalled();
      await play(600);
      // Either kind of answer will do: another page on top, or a floating notice over the main
      // screen. The control's name goes with the assertion, since the loop would not tell
      // otherwise which one failed.
      expect(topPage() !== "VQMainView" || notices.mock.calls.length > 0, control.name).toBe(true);
      // A control may open pages on top of each other. Up to three are closed from the top down,
      // and a way back that is longer than that fails the next check.
      for (let left = 3; left > 0 && topPage() !== "VQMainView"; left--) {
        FGUIManager.ins.getActivePanel(topPage())?.onClosePanel();
        await play(400);
      }
      expect(topPage(), control.name).toBe("VQMainView");
      // Being back means more than the top page: the bar must have its own tab selected again and
      // the world behind must be shown.
      expect(bar.getSelectIdx(), control.name).toBe(MainBottomBtnEm.TanBao);
      expect(FakeWorldMgr.ins.world.isShown).toBe(true);
    }
  },
);

test("the open menu dims the scene with all that lies over it, also what belongs to the bar", async () => {
  const { main, bar } = await startOnMainScreen();
  const { m_btn_yt } = bar.ui;
  // Shown by hand, for a hidden button could not be tapped either, and the first false would prove
  // nothing about the menu.
  m_btn_yt.visible = true;
  const seen = [];
  for (const button of [main.ui.m_btn_menu, main.ui.m_menuComp.m_content.m_closeBtn]) {
    tap(button);
    await play(300);
    seen.push(canTap(m_btn_yt));
  }
  // First value with the menu open, second after its close button: the cover has to go away again
  // too.
  expect(seen).toEqual([false, true]);
});

test("the guild's mine and caravan lead whoever has no guild from the menu to the list of them", async () => {
  const { main } = await startOnMainScreen({ cLv: 12 });
  const { m_btnMine, m_btnMirage } = main.ui.m_menuComp.m_content;
  for (const button of [m_btnMine, m_btnMirage]) {
    tap(main.ui.m_btn_menu);
    await play(300);
    tap(button);
    await opened(UINameConst.VQGuildListView);
    // Leaves the guild list for the main screen, where the second round needs the menu button
    // again.
    JumpView.openNamed(UINameConst.VQMainView.uiName);
    await play(600);
  }
});

test("the menu leads to what runs in the guild now, over the guild's map, and from there to a golden pig", async () => {
  const { main, player } = await startOnMainScreen({ inGuild: true });
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.guildGuideSteps, { 1: 9, 2: 9, 3: 9 });
  tap(main.ui.m_btn_menu);
  await play(300);
  tap(main.ui.m_menuComp.m_content.m_btnGuildActivity);
  const { ui } = await opened(UINameConst.VQGuildWorldModuleView);
  // The activities lie over the guild's map, so both panels have to be active at the same time.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)).toBeTruthy();

  // Added on the server while the page is already open. The client has to hear of it, hence the
  // wait for its manager to run.
  addEvent(guildOf(player)!, { type: unionSLGType.monster, cfgid: COPPER_PIG, spots: 8 });
  await until(() => FakePlaySLGMgr.ins.running);
  const { m_list_banner: banners } = ui;
  const { scrollPane } = banners;
  const first = scrollPane.posX;
  await until(() => scrollPane.posX !== first && !scrollPane.isScrolling); // they turn by themselves
  await play(2300);
  // Drags left by 0.7 of a banner's width, which is far enough for the list to settle on a
  // neighbouring page.
  drag(banners, banners.width * -0.7, 0);
  await play(700);
  const chosen = scrollPane.posX;
  await play(1500);
  // A remainder of 0 means that the list rests exactly on a page. The equal positions mean that
  // the drag held off the next turn: 2300 + 700 + 1500 = 4500 ms have then been played since it
  // last turned by itself.
  expect([chosen % banners.width, scrollPane.posX]).toEqual([0, chosen]);
  // The index is looked up by activity, so the test does not depend on the order of the banners.
  ui.m_list_banner.scrollToView(VqGuildActivityManager.ins.getIdxByAId(GuildActivity.GoldenPigs));
  await play(600);
  tapText("金猪上门");
  await until("铜肚皮猪");
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldModuleView.uiName)).toBeFalsy();
});

test("a second login stands on the main screen with what was kept, and enters it once", async () => {
  const { server, player } = await startOnMainScreen({ player: "created" });
  // Written to the server's record without a sync, so the 777 on screen can only have come with
  // the second login.
  player.data.currency.GOLD = 777;
  reloadPage(server);
  // The listener is added between the reload and the login, so that it hears the entry that the
  // login causes.
  const entered = heard(EventName.VQ_ENTER_MAIN_VIEW_FIRST);
  await logIn();
  const { main } = await mainScreen();
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["777", "竹下井道 · 井口"]));
  expect(DataCenter.isFirstIntoSlot).toBe(false);

  main.close();
  // Closing and opening the panel again must give a working screen but no second entry: the count
  // of 1 at the end covers both openings.
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQMainView);
  await play(1000);
  expect(canTap((await mainScreen()).main.ui.m_midBtns.m_tanbao)).toBe(true);
  expect(entered).toHaveBeenCalledTimes(1);
});

test("an entrance is locked or hidden until its function is open, also before that is announced", async () => {
  const { main, bar, server, player } = await startOnMainScreen({ player: "created" });
  const { m_btn_mail: mail, m_fastCost: fastCost } = main.ui;
  tap(mail);
  await until(VQFunctionOpenTbl.getCfg(FunctionOpenType.Mail)!.error!);
  // Two ways of being shut: the mail button stays in sight on its lock page 0 and answers a tap
  // with the text of its table row, while the fast cost button is not shown.
  expect([mail.m_ctr_lock.selectedIndex, fastCost.visible]).toEqual([0, false]);

  setUpPlayer(server, { account: player.account, cLv: 4 });
  await until(() => fastCost.visible);
  // The order matters here: the entrance appears first and is already unlocked when the page that
  // announces it comes up.
  expect(topPage()).not.toBe("VQFunctionOpenView");
  await until(() => topPage() === "VQFunctionOpenView");
  expect(fastCost.m_ctr_lock.selectedIndex).toBe(1);
  VQReddotManager.ins.setReddotCount(VQReddotConst.mainFastCost, 1);
  expect(fastCost.m_red.visible).toBe(true);

  setUpPlayer(server, { account: player.account, chapter: 4 });
  // These gates wait for the chapter rather than the level, and one lies in each of three places:
  // the screen, its middle buttons and the bar.
  const gates = [mail, main.ui.m_midBtns.m_btn_auto, bar.ui.m_box_campsite.m_btn];
  await until(() => gates.every(({ grayed }) => !grayed));
});

test("a task that has a talk leads to its function only when the talk has ended", async () => {
  const { VQNewChapterView, VQDialogView, VQPlayerLevelViewNew } = UINameConst;
  const shown = (view: UIInfo) => FGUIManager.ins.getActivePanel(view.uiName);
  // Handed to the start as a preparation, so that the task is there when the main screen comes up.
  const prepare = (player: Player) => giveMainTask(player, RISE);
  const { main } = await startOnMainScreen({ player: "created", chapter: 4, prepare });
  // The title of the chapter would hold the talk back for its whole length.
  await until(() => shown(VQNewChapterView));
  tap(main.ui.m_function.m_task);
  await play(1000);
  // One tap clears the chapter's title away and begins the talk. The task's own page must not be
  // there yet, even after a second.
  expect([shown(VQNewChapterView), shown(VQPlayerLevelViewNew)]).toEqual([undefined, undefined]);
  // Searched within the dialog only, so that the same words elsewhere on screen cannot be hit.
  tapText("跳过", shown(VQDialogView)!.ui);
  await until(() => topPage() === VQPlayerLevelViewNew.uiName);
});

test("the task line claims a finished task over the wire, and shows the next", async () => {
  const { main, player } = await startOnMainScreen({ player: "created" });
  // Moves the player on the server, then sends his progress and has the tasks looked at again;
  // this makes the task claimable without walking there.
  standAt(player, 2, 1);
  sync(player, "vq_exploreChapterData");
  refreshTasks(player);
  await until("领取");
  tap(main.ui.m_function.m_task);
  // No time is played between the two taps, so the second falls while the first claim is still
  // under way. It must not spoil the claim: MONEY stands at 300 and the next task is shown.
  tap(main.ui.m_function.m_task);
  await until("主线 追回半个包子");
  expect(DC.getItemCostNum("MONEY")).toBe(300);
  expect(main.ui.m_exploreProgressBar.m_progress.value).toBe(1);
});

// The page is that of the change label: 1 for a gain, 2 for a loss, 0 for none. From 5 to 8 gives
// page 1 with "+3", from 5 to 2 page 2 with "-3".
test.each([
  { from: 5, to: 8, page: 1, shown: "+3", findBig: 1 },
  { from: 5, to: 2, page: 2, shown: "-3", findBig: 1 },
  { from: 5, to: 5, page: 0, shown: undefined, findBig: 1 },
  { from: 0, to: 4, page: 1, shown: "+4", findBig: 0 },
])("stamina going from $from to $to shows $shown", async ({ from, to, page, shown, findBig }) => {
  const { main } = await startOnMainScreen({ stock: { POWER: from } });
  const { m_cost: label, m_findBig, m_c1 } = main.ui.m_midBtns.m_tanbao;
  // Asked for in each row, yet it holds only where the stamina began at 5. In the row that begins
  // at 0 the page is 0 in the end.
  main.setFindBigState(1);
  DC.chgCurrency({ key: "POWER", val: to });
  expect([label.m_c2.selectedIndex, label.m_cost.text]).toEqual([page, String(to)]);
  // The page picks the text to compare: nothing for 0, the rising label for 1, the falling one for
  // 2.
  expect([undefined, label.m_up.text, label.m_down.text][page]).toBe(shown);
  expect(m_findBig.selectedIndex).toBe(findBig);
  // The border is 5: with 4 or 2 left the button is tired, with exactly 5 it is still normal.
  expect(m_c1.selectedIndex).toBe(to < 5 ? ExploreBtnPage.Tired : ExploreBtnPage.Normal);
  await play(1000);
  // The label of the change is passing: within a second it is back on its empty page.
  expect(label.m_c2.selectedIndex).toBe(0);
});

// The lists are ordered: the event comes before the action, and a square boss is offered before
// the step is taken. Tired and Auto do none of these.
test.each([
  { state: "Normal", does: ["event", "step"] },
  { state: "Tired", does: [] },
  { state: "Boss", does: ["event", "boss"] },
  { state: "SquareBoss", does: ["event", "squareBoss", "step"] },
  { state: "Auto", does: [] },
] as const)("a tap on the explore button's page $state does $does", async ({ state, does }) => {
  const { main } = await startOnMainScreen({ stock: { POWER: state === "Tired" ? 0 : 50 } });
  const { m_tanbao: button, m_btn_auto } = main.ui.m_midBtns;
  const boss = vi.spyOn(LevelMgr, "isBossDue").mockReturnValue(state === "Boss");
  const squareBoss = state === "SquareBoss" ? new squareEvent() : undefined;
  vi.spyOn(VQSquareDataMgr.ins, "getCanFightBoss").mockReturnValue(squareBoss);
  if (state === "Auto") tap(m_btn_auto);
  // Stubbing the two boss queries notifies nobody, so the button has to be told to work out its
  // page anew.
  LevelMgr.setAndCheckTanBtnState();
  expect(button.m_c1.selectedIndex).toBe(ExploreBtnPage[state]);
  await play();
  expect(button.m_eyel.url !== "").toBe(state === "SquareBoss");

  // Recording begins only now, when the page is settled, so that a step taken by the automatic
  // exploration that was just switched on is not counted as the tap's doing.
  const done: string[] = [];
  const note = (what: string) => () => void done.push(what);
  E.ins.on(EventName.VQ_CLICK_EXPLORE_BTN, null, note("event"));
  vi.spyOn(FakeTricksMgr.ins, "nextStep").mockImplementation(note("step"));
  vi.spyOn(VQSquareDataMgr.ins, "goFightSquareBoss").mockImplementation(note("squareBoss"));
  vi.spyOn(main, "onClickBossAppear").mockImplementation(note("boss"));
  tap(button);
  boss.mockRestore();
  expect(done).toEqual(does);
  // On the Auto page the tap stops the run but leaves the auto button selected; on the other pages
  // both are off.
  expect([VQAutoExploreMgr.ins.isOpen, m_btn_auto.selected]).toEqual([false, state === "Auto"]);
  expect(button.m_c1.selectedIndex).not.toBe(ExploreBtnPage.Auto);
});

test("after a stop by the explore button the auto button is still on, and says so", async () => {
  const { m_tanbao, m_btn_auto } = (await startOnMainScreen()).main.ui.m_midBtns;
  const auto = VQAutoExploreMgr.ins;
  // isOpen says that exploration runs, autoBtnState that the button is on. The explore button
  // clears only the first, so the next tap on the auto button switches it off instead of resuming,
  // and it takes one more to run again.
  const states = [m_btn_auto, m_tanbao, m_btn_auto, m_btn_auto].map((button) => {
    tap(button);
    return [auto.isOpen, auto.autoBtnState, ...textsOnScreen(m_btn_auto)];
  });
  expect(states).toEqual([
    [true, true, "自动中"],
    [false, true, "待命中"],
    [false, false, "自动"],
    [true, true, "自动中"],
  ]);
});

test("without stamina the auto button shows on, and nothing runs", async () => {
  const { main } = await startOnMainScreen({ stock: { POWER: 0 } });
  const switched = heard(EventName.VQ_CLICK_AUTO_EXPLORE_BTN);
  tap(main.ui.m_midBtns.m_btn_auto);
  // The button takes the player's choice although there is no stamina to run on, and the event is
  // still raised once.
  expect([main.ui.m_midBtns.m_btn_auto.selected, VQAutoExploreMgr.ins.isOpen]).toEqual([
    true,
    false,
  ]);
  expect(switched).toHaveBeenCalledTimes(1);
});

// Page 0 is no mode to switch from: it stays and nothing is stored. Pages 1 and 2 change places,
// and the new one is kept as text.
test.each([
  { page: 0, next: 0, stored: null },
  { page: 1, next: 2, stored: "2" },
  { page: 2, next: 1, stored: "1" },
])("the square mode goes from $page to $next", async ({ page, next, stored }) => {
  const { main } = await startOnMainScreen();
  const { m_squareMode: mode } = main.ui.m_btn_squareMode;
  mode.selectedIndex = page;
  const showsMap = vi.spyOn(FakePlaySquareMgr.ins, "setTinyMapVis");
  main.onSquareModeClick();
  // Without a call the map counts as not shown. Otherwise the last call must have asked for it on
  // page 2 only.
  expect([mode.selectedIndex, showsMap.mock.lastCall?.[0] ?? false]).toEqual([next, next === 2]);
  // The key holds the user name, so each account on a device keeps its own mode.
  expect(storage.getItem(`VQSquareModeIndex${DC.selfVo.username}`) ?? null).toBe(stored);
});

test("when a scene has the screen to itself, nothing but the bar is left over it", async () => {
  const { main, bar } = await startOnMainScreen();
  const { m_tanbao } = main.ui.m_midBtns;
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  E.ins.event(EventName.VQ_MAIN_VIEW_ASKED, { hasBottomBar: true });
  await play(400);
  // The third part sits in the bar and still has to go; of the four only the world button stays.
  const parts = [m_tanbao, main.ui.m_exploreProgressBar, bar.ui.m_btn_yt, bar.ui.m_worldBtn];
  expect(parts.map(isSeen)).toEqual([false, false, false, true]);
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, true);
  await play(400);
  expect(parts.map(isSeen)).toEqual([true, true, true, true]);
});

test("sliding keeps the guild world's page, and an overtaken slide still calls back", async () => {
  const { main } = await startOnMainScreen();
  const { m_c1: state, m_midBtns } = main.ui;
  const pages: number[] = [];
  main.setSomeUIVisible(true, () => pages.push(state.selectedIndex));
  // True slides the parts away. The button is dead at once, not only when the slide has ended.
  expect(canTap(m_midBtns.m_tanbao)).toBe(false);
  main.setSomeUIVisible(false, () => pages.push(state.selectedIndex));
  await play(400);
  // The second call overtakes the first, and still both callbacks run. Each reads page 1, so they
  // come before the page returns to 0.
  expect([...pages, state.selectedIndex]).toEqual([1, 1, 0]);

  // Page 2 is set from outside. Neither hiding nor showing may replace it, and the loop ends
  // hidden on purpose, so that the return to page 0 has something to restore.
  E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, [2]);
  for (const hide of [true, false, true]) {
    main.setSomeUIVisible(hide);
    await play(400);
    expect(state.selectedIndex).toBe(2);
  }
  E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, [0]);
  await play(400);
  expect([m_midBtns.alpha, canTap(m_midBtns.m_tanbao)]).toEqual([1, true]);
});

test("a notice makes way for the menu that comes out where it stands", async () => {
  const { main } = await startOnMainScreen({ player: "created" });
  // Registered before the device is changed, so that the change is undone even if a check below
  // fails.
  onTestFinished(() => pretendDevice({}));
  pretendDevice({ clientHeight: uiRoot.height * stage.screenScale });
  FloatEffect.upItems("次数不足");
  await play(400);
  tap(main.ui.m_btn_menu);
  await play(400);
  const notice = VQFloatPromptCtrl.ins.itemArr[0].item.localToGlobalRect();
  const menu = main.ui.m_menuComp.m_content.localToGlobalRect();
  // y grows downwards: the top edge of the notice has to lie at or below the lower edge of the
  // menu.
  expect(notice.y).toBeGreaterThanOrEqual(menu.bottom);
});
