/*
 * Plays the exploration square on the client's own screen together with a test server, and checks
 * its monsters, bosses, stories, privileges and auto exploration. Most tests bring a player to the
 * main screen through `start`, tap or switch auto exploration on, and then wait with `until` for a
 * state of the square's data or of the screen. Where popups may come up on the way, the awaited
 * condition dismisses them at each look, or they would hold up the play. The last test needs no
 * game and checks a rule by numbers alone.
 */
import { expect, test, vi } from "vitest";
import { canTap, placeOfText, stage, tap, tapText, textsOnScreen } from "../../../../../../engine";
import { setUpPlayer } from "../../../../../../server/features/development";
import { play, reloadPage, until } from "../../../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../../../testing/exploring";
import { battleScreen, openSettlement, skipFight } from "../../../../../../testing/fights";
import { mainScreen, startOnMainScreen } from "../../../../../../testing/mainScreen";
import { restartServer } from "../../../../../../testing/server";
import { logIn, type StartOptions } from "../../../../../../testing/startGame";
import { enterGuildMap } from "../../../../../../testing/walking";
import { eCmdType } from "../../../../../message/commands";
import { eTeamtype, FakeTricksTypeEm, FightEndCode } from "../../../../../message/enums";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../../../manager/FGUI";
import { VQExploreAFKRoomTbl, VQExploreBossListTbl, VQExploreChapterTbl } from "../../../../tbl";
import { ExploreBtnPage } from "../../../../VQDefines";
import { abortFight, GMgr } from "../../../combat/fightFlow";
import { BGFightSquareBoss } from "../../../combat/manager/FGFightSquareBoss";
import { VQServerCombatMgr2 } from "../../../combat/manager/server-combat-2";
import { VQAutoExploreMgr } from "../../../VQAutoExplore/VQAutoExploreMgr";
import { setAutoFight } from "../../../VQExploreSquare/autoFight";
import { LevelMgr } from "../../../VQLevel/LevelMgr";
import { cellOfPos } from "../../map/grid";
import { privilegeStepsLeft } from "../../rules";
import { objects, tricks, world, worldMgr } from "../../scope";
import { FakePlaySquareMgr } from "../tricks/FakePlaySquareMgr";
import { VQSquareDataMgr } from "../VQSquareDataMgr";

/**
 * Fifteen minutes, for the tests that play through several fights or through all the squares.
 */
const LONG_MS = 900_000;
/** Two bosses, after one exploration and after two; and three, after two, five and more. */
const TWO_BOSSES = { chapter: 6, pointsCleared: 40, shipGrade: 90, cLv: 30 };
const MONSTERS_FIRST = { chapter: 10, pointsCleared: 60 };

const data = () => VQSquareDataMgr.ins;
/**
 * The guid goes with the place, so that new events on the same cells do not pass for the old ones.
 */
const places = () => data().events.map(({ guid, x, y }) => [guid, x, y]);
const monsters = () => [...objects().worldObjects].filter((one) => one.data.fakeBattleCmd).length;

/** How many cells it stands from the hero. */
function nearestMonster(): number {
  // The longer of the two axes counts: a monster 3 cells aside and 4 down is 4 away, and a
  // diagonal neighbour is 1 away. With no monster at all the result is Infinity.
  const { x, y } = cellOfPos(objects().heroPos.x, objects().heroPos.y);
  const fights = [...objects().worldObjects].filter((one) => one.data.fakeBattleCmd);
  const cells = fights.map((one) => cellOfPos(one.x, one.y));
  return Math.min(...cells.map((cell) => Math.max(Math.abs(cell.x - x), Math.abs(cell.y - y))));
}

/** Nobody has touched the screen for long. */
const putPhoneAway = () => (stage.input.lastTouchTime = -Infinity);

/** The groups of the stories that are told to their end from now on. */
function storiesTold(): number[] {
  // The caller gets the very list that the listener fills, and can go on reading it while the game
  // plays. It has to be asked for before the story in question ends.
  const told: number[] = [];
  E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, told, (group) => told.push(group));
  return told;
}

/**
 * It comes back only when the square has come to rest, so a test about the arrival itself must not
 * use it. `page` is a function because the button's page changes during the test.
 */
async function start(options: StartOptions) {
  const game = await startOnMainScreen(options);
  await untilRest();
  const {
    m_tanbao: button,
    m_btn_auto: auto,
    m_view_squarePriv: privileges,
  } = game.main.ui.m_midBtns;
  return { ...game, button, auto, privileges, page: () => button.m_c1.selectedIndex };
}

/** From the boss's window to the end of the settlement. */
async function beatBoss(): Promise<void> {
  // The boss's window has to be open or on its way when this is called. Its name is read before
  // the tap, to be compared with the one that the fight shows.
  await until("再准备一下");
  await play(500);
  const { ui } = FGUIManager.ins.getActivePanel(UINameConst.VQExploreTriggeredBossView.uiName)!;
  const name = ui.m_name.text;
  tapText("挑战", ui);
  const fight = await battleScreen();
  expect(name).toContain(fight.ui.m_red.m_name.text);
  await skipFight();
  // `until` hands on what its condition returned, here the settlement that has opened.
  const result = await until(openSettlement);
  await play(1500);
  result.onClosePanel();
}

test(
  "the square's bosses are found and beaten region by region, and open the way to the chapter's",
  async () => {
    const { button, page } = await start(TWO_BOSSES);
    // A set, since the same story or none may be seen at many looks. It keeps the order of first
    // appearance, so the comparison at the end checks the order of the stories too.
    const stories = new Set<number | undefined>();
    const asPlayer = () => {
      const story = dismissPopups();
      stories.add(story);
      // He stands there for his first words, and for his last.
      const isBossThere = [...objects().hasSkinObjs].some(({ data }) => data.monsterTitle);
      if (story) expect(isBossThere, `${story}`).toBe(true);
    };
    for (const region of [1, 2]) {
      // The region in play is the number of beaten bosses plus one, and each begins with five
      // monsters.
      expect([data().getCurAreaIndex(), monsters()]).toEqual([region, 5]);
      expect(data().events.every((event) => FakePlaySquareMgr.ins.letMeSeeSee(event))).toBe(true);
      // None of them is half seen, behind a tree or a statue.
      expect([...objects().hasSkinObjs].map((one) => one.alpha)).not.toContain(0.4);
      tap(button);
      // Below the last line of the page's head.
      const search = await until(() => placeOfText("有动静……"));
      expect(search.y - placeOfText(/^古董/)!.y).toBeGreaterThan(40);
      // One step is enough in either region to bring its boss out, after which the button offers
      // him in place of the next step.
      await untilRest(asPlayer);
      expect(page()).toBe(ExploreBtnPage.SquareBoss);
      tap(button);
      await beatBoss();
      await untilRest(asPlayer);
      expect(data().squareData?.killBossNum).toBe(region);
    }
    // Two bosses make three stories here. The looks at which no story was open have left an
    // undefined in the set, which is filtered out.
    expect([...stories].filter(Boolean)).toEqual([1112, 1113, 1114]);
    // With the last of the square's bosses beaten, the same button leads to the chapter's.
    expect(page()).toBe(ExploreBtnPage.Boss);
    tap(button);
    await until(() => (dismissPopups(), textsOnScreen().includes("再准备一下")));
  },
  LONG_MS,
);

test("a boss has his say before he can be challenged, again if the page has gone meanwhile", async () => {
  const { button, page, server } = await start(TWO_BOSSES);
  const { VQDialogView, VQExploreTriggeredBossView } = UINameConst;
  const greeting = () => FGUIManager.ins.getActivePanel(VQDialogView.uiName);
  tap(button);
  await until(() => page() === ExploreBtnPage.SquareBoss && canTap(button));
  tap(button);
  expect((await until(greeting)).dialogGroupId).toBe(1112);
  // The page goes in the middle of the greeting, before it has been told to its end; so it has to
  // come again, with the same group, after the login.
  reloadPage(server);
  await logIn();
  expect((await until(greeting)).dialogGroupId).toBe(1112);
  // His window must not open before the story is over, or he could be challenged while he speaks.
  expect(FGUIManager.ins.getPanel(VQExploreTriggeredBossView.uiName)).toBeFalsy();
  greeting()?.onClickSkip();
  // The buttons are fetched anew: `button` belongs to the page that was there before the reload.
  const main = (await mainScreen()).main.ui.m_midBtns;
  await until(() => canTap(main.m_tanbao));
  await play(400); // he sees that the story has gone
  tap(main.m_tanbao);
  await until(() => FGUIManager.ins.getActivePanel(VQExploreTriggeredBossView.uiName));
});

test("a tap while he is shown round the new square is his first step there", async () => {
  // Not through `start`, which waits for rest: by then the showing round would be over.
  const { main } = await startOnMainScreen(MONSTERS_FIRST);
  await until(() => data().squareData);
  // This makes sure that the tap falls into the introduction, and that no step has been counted
  // yet.
  expect([objects()._isStepFinish, data().squareData?.count]).toEqual([false, 0]);
  tap(main.ui.m_midBtns.m_tanbao);
  await until(() => data().squareData?.count === 1);
  await untilRest();
  // Looked at again after all has come to rest: the early tap must not count as a second step.
  expect(data().squareData?.count).toBe(1);
});

test("a step pays under its privileges, and all stands as it stood after a restart", async () => {
  const game = await start(MONSTERS_FIRST);
  const { button, privileges } = game;
  const stock = () => ["POWER", "MONEY", 302].map((key) => DC.getItemCostNum(key));
  const before = stock();
  tap(button);
  // A second call while the step of the tap is running. Both together make one step, as the count
  // of 1 after the restart shows.
  tricks().nextStep();
  await untilRest();
  // 320 coins and a half, and the chest of the first step in eighty.
  expect(stock().map((amount, at) => amount - before[at])).toEqual([-5, 480, 1]);

  // The first tap is on the privilege and the second on its words. One step has been taken, and
  // nine are left.
  tap(privileges.m_privSingle.m_priv);
  tap(privileges.m_privSingle.m_words);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["叮当响", "剩9步"]));
  // A tap elsewhere closes the notice.
  tap(game.main.ui.m_exploreBar.m_main);
  expect(privileges.m_showNotice.selectedIndex).toBe(0);

  // Noted before the restart. Afterwards guids and cells must be the same, which shows that the
  // events have not been dealt out anew.
  const stood = places();
  await restartServer(game);
  tricks().enterNormal();
  await untilRest();
  expect([places(), data().squareData?.count]).toEqual([stood, 1]);
});

test("a report that is refused or cut off leaves its monster standing; auto exploration stops at a boss and goes on behind him", async () => {
  const { button, auto, player, network, page } = await start({
    ...MONSTERS_FIRST,
    shipGrade: 90,
    cLv: 30,
  });
  const [{ guid }] = data().events;
  const { POWER } = player.data.currency;
  // The tap comes before the power is taken away: the client starts the step with enough of it,
  // and the server finds none when the report comes.
  tap(button);
  player.data.currency.POWER = 0;
  await untilRest();
  // The same event is still the next one, and none of the five monsters has gone.
  expect([data().getNextEvt()?.guid, monsters()]).toEqual([guid, 5]);

  player.data.currency.POWER = POWER;
  tap(auto);
  // This time the report is lost on the way. Auto exploration has to get over that by itself and
  // reach the boss, who comes out after two steps.
  network.cut();
  await until(() => (dismissPopups(), page() === ExploreBtnPage.SquareBoss));
  await untilRest();
  expect([data().squareData?.count, VQAutoExploreMgr.ins.isOpen]).toEqual([2, false]);

  tap(button);
  await beatBoss();
  await until(() => (dismissPopups(), data().squareData?.count === 3));
  // The fight had switched it off only for the boss: behind him it is open again and has made the
  // third step.
  expect(VQAutoExploreMgr.ins.isOpen).toBe(true);
});

test(
  "where bosses are fought by themselves, auto exploration goes on behind them up to the chapter's",
  async () => {
    const { auto, page } = await start(TWO_BOSSES);
    setAutoFight(true);
    tap(auto);
    const isFighting = () => VQServerCombatMgr2.ins.isFighting(eTeamtype.squareBoss);
    await until(() => (dismissPopups(), isFighting()));
    await until("胜利");
    // The first fight has to be over before the next wait, which would otherwise be met by that
    // same fight.
    await until(() => !isFighting());
    expect([data().squareData?.killBossNum, VQAutoExploreMgr.ins.isOpen]).toEqual([1, true]);
    await until(() => (dismissPopups(), isFighting()));
    await until("胜利");
    // After the second win the chapter's boss is next, and there auto exploration ends even though
    // bosses are fought by themselves.
    expect([page(), VQAutoExploreMgr.ins.isOpen]).toEqual([ExploreBtnPage.Boss, false]);
  },
  LONG_MS,
);

test("a boss with something to say waits for who looks elsewhere, but is fought behind the back of who is away, and not during a guide", async () => {
  const { auto } = await start(TWO_BOSSES);
  setAutoFight(true);
  tap(auto);
  // One window for each of the two bosses, so the rule is tried behind two different pages.
  const places: UIInfo[] = [UINameConst.VQMailView, UINameConst.VQMainCampsiteView];
  for (const [beaten, place] of places.entries()) {
    FGUIManager.ins.createOrOpenPanel2(place);
    await until(() => data().getCanFightBoss());
    // A touch that is taken back again: the player counts as present, yet nothing is tapped.
    stage.input.press(5, 5);
    stage.input.cancel();
    await play(20_000);
    // Twenty seconds with the player present, and still no fight: he would miss what the boss has
    // to say.
    expect(data().bgFightInfo).toBeNull();
    putPhoneAway();
    // The pause is set as soon as the player is away, so that from here on the guide alone holds
    // the fight back.
    VQAutoExploreMgr.ins.setPause(true, "guide");
    await play(15_000);
    expect(data().bgFightInfo).toBeNull();
    VQAutoExploreMgr.ins.setPause(false, "guide");
    // With the pause gone, nothing else is needed to start the fight.
    await until(() => data().bgFightInfo);
    // Neither the fight nor its end, checked again below, may take the player from the page that
    // he left open.
    expect(FGUIManager.ins.topPageName).toBe(place.uiName);
    // `beaten` counts from 0, so the first round waits for 1 and the second for 2.
    await until(() => data().squareData?.killBossNum === beaten + 1);
    expect(FGUIManager.ins.topPageName).toBe(place.uiName);
    FGUIManager.ins.closePanel(place.uiName);
  }
});

test("in the guild's world too auto exploration beats a square's boss, tells his story, and goes on behind him", async () => {
  const { auto } = await start({ ...MONSTERS_FIRST, shipGrade: 90, cLv: 30, inGuild: true });
  // Listening begins before the exploration, as both the boss's stories are told without a tap.
  const stories = storiesTold();
  setAutoFight(true);
  tap(auto);
  await enterGuildMap();
  putPhoneAway();
  await until(() => data().bgFightInfo);
  await until(() => data().squareData?.killBossNum);
  // The boss comes out after two steps, so a third shows that the exploration has gone on behind
  // him.
  await until(() => data().squareData?.count === 3);
  // The last words may end later than the third step; they are waited for by themselves.
  await until(() => stories.length === 2);
  expect(stories).toEqual([1118, 1119]);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGuildWorldView.uiName);
});

test("such a fight, which he has not sent there, keeps him from none of his own, and is told to its end", async () => {
  const { auto } = await start({ ...MONSTERS_FIRST, shipGrade: 90, cLv: 30, stock: { 208: 1 } });
  setAutoFight(true);
  tap(auto);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDailyWantedView);
  putPhoneAway();
  await until(() => data().bgFightInfo);
  const wanted = FGUIManager.ins.getActivePanel(UINameConst.VQDailyWantedView.uiName);
  wanted?.onFightMonster(1, false);
  // Now two fights run at once: his own on the screen and the boss's in the background.
  await until(() => GMgr.world?.player.turnData);
  expect(data().bgFightInfo).toBeTruthy();

  // When his own is over first, the boss still has his last words, after the first that he has missed.
  const stories = storiesTold();
  // His own fight is broken off, and the boss's must go on without it.
  abortFight();
  expect(data().bgFightInfo).toBeTruthy();
  await until(() => data().squareData?.killBossNum);
  wanted?.close();
  // The tap shows that he is back, and the stories that were held for him can be told.
  stage.input.tap(5, 5);
  await until(() => (dismissPopups(), stories.includes(1119)));
  // Other stories may have ended before these, so only the last two are compared, first words
  // before last.
  expect(stories.slice(-2)).toEqual([1118, 1119]);
});

test.each([
  ["by itself", true],
  ["by the player", false],
])(
  "auto exploration outlives a boss's fight, begun %s, that is cut off or goes to the background",
  async (_, byItself) => {
    const { auto, button, network, page } = await start(TWO_BOSSES);
    setAutoFight(byItself);
    tap(auto);
    const isOnScreen = () => GMgr.world?.player.turnData;
    // Brings a boss's fight onto the screen in either way. Begun by itself it only has to be
    // waited for; otherwise the boss is opened and challenged by hand. It is used twice, before
    // and after the cut.
    const fight = async () => {
      if (!byItself) {
        await until(
          () => (dismissPopups(), page() === ExploreBtnPage.SquareBoss && canTap(button)),
        );
        tap(button);
        await until("再准备一下");
        await play(500);
        tapText("挑战");
      }
      await until(() => (dismissPopups(), isOnScreen()));
    };
    await fight();
    network.cut();
    // The lost connection ends the fight without a result, so the same boss has to be met again.
    await until(() => !GMgr.world);
    await fight();
    await until("后台");
    await play(2000);
    tapText("后台");
    await until(() => data().bgFightInfo);
    await until(() => canTap(button));
    // While the boss is fought in the background, the button only tells of it and starts no step.
    tap(button);
    await until("首领挑战中");
    // One win and a second step: auto exploration has gone on by itself, just far enough to bring
    // out the second boss.
    await until(() => data().squareData?.killBossNum === 1 && data().squareData?.count === 2);
    expect(VQAutoExploreMgr.ins.isOpen).toBe(true);
    // The next boss has come out, of whom the last one's result does not tell.
    expect(textsOnScreen()).not.toContain("胜");
  },
);

test("a boss who is declined, or who wins, lets the player explore on before he bars the way again", async () => {
  const { auto, button, main, page } = await start(TWO_BOSSES);
  const { uiName } = UINameConst.VQExploreTriggeredBossView;
  const count = () => data().squareData?.count;
  // Taps the button at each look at which it is ready and shows a boss, until his window is there,
  // and returns that window.
  const offer = () =>
    until(() => {
      dismissPopups();
      if (page() === ExploreBtnPage.SquareBoss && canTap(button)) tap(button);
      return FGUIManager.ins.getActivePanel(uiName);
    });
  tap(auto);
  // Behind a boss whom he puts off, auto exploration goes on.
  for (const byItself of [false, true]) {
    const { ui } = await offer();
    setAutoFight(byItself);
    await play(500);
    tap(ui.m_close);
    await play(1000);
  }
  await offer();
  // The first offer came after one step, so the 21 leave twenty steps for the two refusals
  // together.
  expect([page(), count()]).toEqual([ExploreBtnPage.SquareBoss, 21]);
  // A lost fight is reported without being played; the false stands for the win. The button goes
  // back to plain steps, and auto exploration, which a refusal had left running, stops.
  E.ins.event(EventName.VQ_FIGHT_OVER, [eTeamtype.squareBoss, FightEndCode.Normal, false]);
  expect([page(), VQAutoExploreMgr.ins.isOpen]).toEqual([ExploreBtnPage.Normal, false]);

  // Whoever is ready sooner finds him beside the button, also in the middle of a step.
  FGUIManager.ins.closePanel(uiName);
  await untilRest();
  // This tap begins a step, and 300 milliseconds later the boss is called in the middle of it.
  tap(button);
  await play(300);
  tap(main.ui.m_midBtns.m_btn_boss);
  const again = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(500);
  tapText("挑战", again.ui);
  await until("胜利");
  expect(data().squareData?.killBossNum).toBe(1);
  // The next one is a step away, of however many these were.
  const { m_bar } = main.ui.m_exploreProgressBar.m_progress_kill;
  await until(() => m_bar.value === m_bar.max - 1);
});

test("a square whose record has stayed away asks again at a tap; another chapter's takes its place, and leaves no boss behind", async () => {
  const { button, main, server, player, page } = await start(MONSTERS_FIRST);
  // The request for the record ends once without an answer: `onEnd` still runs, so the client goes
  // on, but with no data. Later requests go through as usual.
  vi.spyOn(data(), "sendSquareDataGetSendMsg").mockImplementationOnce((_, onEnd) => onEnd?.());
  tricks().enterNormal();
  await untilRest();
  const { m_squareMode: map } = main.ui.m_btn_squareMode;
  expect([monsters(), map.selectedIndex]).toEqual([0, 0]);
  // The tap finds no record and asks for it again, instead of making a step.
  tap(button);
  await until(() => monsters() === 5);
  expect(map.selectedIndex).toBe(1);
  // Sets the mode by hand and sends the event at which the map's button looks at it again.
  const seenIn = (mode: FakeTricksTypeEm) => {
    tricks().trickType = mode;
    E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
    return map.selectedIndex;
  };
  const { GuildChapter, Square } = FakeTricksTypeEm;
  // Square comes last, so that the rest of the test goes on in the square's own mode.
  expect([GuildChapter, Square].map(seenIn)).toEqual([0, 1]);

  // The player is moved to another chapter while the game is running, without a new login.
  setUpPlayer(server, { account: player.account, ...TWO_BOSSES });
  await until(() => data().isInSquare && LevelMgr.getCurExploreChapterId() === TWO_BOSSES.chapter);
  await untilRest();
  tap(button);
  await untilRest();
  expect(page()).toBe(ExploreBtnPage.SquareBoss);
  // A boss is on offer at this moment. The change of chapter has to take him away, and the button
  // must go back to plain steps.
  setUpPlayer(server, { account: player.account, chapter: 14 });
  await until(() => page() === ExploreBtnPage.Normal);
});

test("while a boss is fought in the background no event runs, and he leaves his reward when that ends", async () => {
  const { button, server, player } = await start(TWO_BOSSES);
  tap(button);
  await untilRest();
  const [boss] = data().events;
  // The boss's event is settled on the server directly, so the client learns of it only through
  // the fight that is begun next.
  expect(server.act(player, eCmdType.squareEventOver, [], [boss.guid])).toBeTruthy();
  VQServerCombatMgr2.ins.begin(new BGFightSquareBoss(11_031, boss.guid));
  await until(() => data().bgFightInfo?.type === eTeamtype.squareBoss);
  tap(button);
  await until("首领挑战中");
  await until("金币  +1700");
  expect(data().bgFightInfo).toBe(null);
  await untilRest();
  // Once the reward has been shown the boss is gone, and the play has moved on to the second
  // region.
  expect([data().getCanFightBoss(), data().getCurAreaIndex()]).toEqual([undefined, 2]);
});

test("behind another mode's fight auto exploration goes on in the square, up to its boss", async () => {
  const { auto, page } = await start(MONSTERS_FIRST);
  tap(auto);
  // Long enough for auto exploration to start, and short enough to leave the square during its
  // first step.
  await play(100);
  tricks().enterTeamByTeamInfos({ roomPool: [13_801], soundId: 0 }, []);
  await until(() => !data().isInSquare);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  // The boss is found in the data alone, while the square is not on the screen.
  await until(() => data().getCanFightBoss());
  tricks().enterNormal();
  E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  await untilRest();
  // Back in the square, the picture has to catch up with the data: two steps counted, five
  // monsters standing, and the boss on the button.
  expect([data().squareData?.count, monsters(), page()]).toEqual([2, 5, ExploreBtnPage.SquareBoss]);
  const { heroPos, worldObjects } = objects();
  const boss = [...worldObjects].find((one) => one.data.monsterTitle)!;
  // He has to stand near the hero, although nobody saw him come.
  expect(Math.abs(boss.x - heroPos.x)).toBeLessThan(200);
});

test(
  "every square has a region for each boss, in which events stand and to which a road leads",
  async () => {
    const { server, player } = await start(MONSTERS_FIRST);
    // Ten times the speed, since each region of each square is walked through.
    worldMgr().setTimeScale(10);
    for (const room of VQExploreAFKRoomTbl.rows) {
      const { id: chapter, total } = VQExploreChapterTbl.getCfg(room.chapterId)!;
      setUpPlayer(server, { account: player.account, chapter, pointsCleared: total });
      await until(() => LevelMgr.getCurExploreChapterId() === chapter);
      tricks().enterNormal();
      await untilRest();
      const record = data().squareData!;
      for (const { id, regionId } of VQExploreBossListTbl.getCfgsByRoomId(room.id)) {
        // The region is set by hand instead of by beating bosses, and the open boss event, if
        // there is one, is given the boss of that region. The event below then sets the hero on
        // his way there.
        record.quyu = regionId;
        Object.assign(data().getBossEvt() ?? {}, { id });
        E.ins.event(EventName.VQ_EXPLORE_SQUARE_EVT_DONE);
        await until(() => {
          const { x, y } = cellOfPos(objects().heroPos.x, objects().heroPos.y);
          // Checked at each look of the wait, and so along the whole way: the hero must be on the
          // road during the walk and not just at its end.
          expect(world().vqMapMgr.getGridDataByTPos(x, y)?.gridType, room.name).toBeTruthy();
          return objects()._isStepFinish;
        });
        // The events themselves are kept and not just a yes or no, so a failure shows which of
        // them stand outside the region.
        const astray = data().events.filter((event) => !FakePlaySquareMgr.ins.letMeSeeSee(event));
        expect([astray, monsters()], room.name).toEqual([[], room.eventNum]);
        // He stands at the region's entrance, and in nobody's figure.
        expect(nearestMonster(), room.name).toBeGreaterThan(1);
      }
    }
  },
  LONG_MS,
);

test("a privilege works during the first steps of each cycle", () => {
  // The totals from 0 to 13 reach past the start of a second cycle of ten.
  const totals = Array.from({ length: 14 }, (_, total) => total);
  const working = (triggerNum: number) =>
    totals.filter((total) => privilegeStepsLeft({ triggerNum, durationTimes: 3 }, total) > 0);
  // With cycles of 10 and a duration of 3, the totals 0 to 2 and 10 to 12 have steps left, while 3
  // and 13 have none. With a `triggerNum` of 0 the privilege works at no total.
  expect([working(10), working(0)]).toEqual([[0, 1, 2, 10, 11, 12], []]);
});
