/*
 * Plays the exploration through the real main screen against a server held in memory, by taps and
 * simulated time. `start` opens a game at a chosen point and waits until the hero rests; a test
 * then taps the explore or auto button and polls with `until` for the state it wants. Many disturb
 * the course on the way: a fight's events, a held or cut line, a reloaded page, changed stock. The
 * client's progress is read by `point`, the server's by `lineOf(player)`, and the two may differ
 * while a report is under way. The managers are shared singletons, so the order of tap,
 * disturbance and wait is what each case is about.
 */
import { expect, test, vi } from "vitest";
import { canTap, sound, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import type { GameServer } from "../../../../server/GameServer";
import { lineOf } from "../../../../server/features/explore/steps";
import { grant, refreshPower, sync } from "../../../../server/players";
import { play, reloadPage, until } from "../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import type { MemoryNetwork } from "../../../../testing/MemoryNetwork";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn, type StartOptions } from "../../../../testing/startGame";
import {
  eTeamtype,
  ExploreType,
  FightEndCode,
  GrowthLine,
  MainBottomBtnEm,
  ServerCounter,
  VQModelGuideType,
} from "../../../message/enums";
import { zvCfg } from "../../../cfg/zvCfg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { ExploreBtnPage } from "../../VQDefines";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";
import { setLineProps } from "../VQProp/growthLines";
import { FakeTricksTypeEm } from "./FakeWorldDefines";
import { objects, tricks, world, worldMgr } from "./scope";

/**
 * Fifteen minutes, the time limit of the first test, which walks a whole chapter.
 */
const LONG_MS = 900_000;
const point = () => LevelMgr.getCurExploreData().curExploreEventId;
/**
 * A copy, so that a place kept for comparison does not change when the hero walks on.
 */
const heroPlace = () => ({ ...objects().getFirstHeroObjPos() });
/**
 * The oldest room comes first: `[0]` is the one that `removeOneRoom` would take next, `.at(-1)`
 * the newest.
 */
const roomsPlaced = () => world().vqMapMgr.placedRooms.map(({ roomId }) => roomId);

/**
 * `page` is a function because the button's page changes during a test; a value taken here would
 * stay that of the start.
 */
async function start(options?: StartOptions) {
  const game = await startOnMainScreen(options);
  await untilRest();
  const { m_tanbao: button, m_btn_auto: autoButton } = game.main.ui.m_midBtns;
  const page = () => button.m_c1.selectedIndex;
  return { ...game, button, autoButton, page };
}

/**
 * The hero then stands before the next point: `at(20, 1)` starts at 20_002, and `at(2, 12)` at
 * 2013, so that one success leads to 2014.
 */
const at = (chapter: number, pointsCleared: number): StartOptions => ({ chapter, pointsCleared });

test(
  "a new player walks the first chapter tap by tap, and beats its boss",
  async () => {
    const { button, main, page, player } = await start({ player: "created" });
    const stories: number[] = [];
    const seen = new Set<string>();
    // Handed to `untilRest` to act for the player while he waits. When the scene wants a tap on an
    // object, it goes through the stage's input rather than by a direct call, so the hit test is
    // covered too.
    const asPlayer = () => {
      const chest =
        objects().tapInstead && [...objects().hasSkinObjs].find(({ data }) => data.click?.cb);
      // The world has its own zoom and pivot, so the object's place must be turned into stage
      // coordinates. The tap lands 40 units above the object's origin.
      const onStage = chest && world().root.localToGlobal(chest.x, chest.y - 40);
      if (onStage) stage.input.tap(onStage.x, onStage.y);
      seen.add(chest ? "chest" : FGUIManager.ins.topPageName).add(`room ${roomsPlaced().at(-1)}`);
      const story = dismissPopups();
      // A story is kept once, in the order of its first telling, so the count below is one of
      // different stories.
      if (story && !stories.includes(story)) stories.push(story);
    };
    // Twenty rounds, from 2001 to 2021. The second tap, made where the button still takes one,
    // must not carry him two points on: each round has to end exactly one further.
    for (let next = 2002; next <= 2021; next++) {
      tap(button);
      if (canTap(button)) tap(button);
      await untilRest(asPlayer);
      expect(point()).toBe(next);
    }
    expect(stories.slice(0, 5)).toEqual([102001, 202001, 202002, 102003, 202003]);
    expect(stories).toHaveLength(15);
    expect([...seen]).toEqual(expect.arrayContaining(["chest", "VQTipsLvUpView", "room 120"]));
    // The stamina that the client shows must equal what the server holds after the twenty points.
    expect([DC.getShipGrade(), DC.getItemCostNum("POWER")]).toEqual([
      6,
      player.data.currency.POWER,
    ]);
    // At 2021 he stands before the boss: the button shows the boss's page, and nothing has been
    // fought yet.
    expect([tricks().trickType, page()]).toEqual([FakeTricksTypeEm.Square, ExploreBtnPage.Boss]);

    // The guide would have given him a pet and a sword by now.
    setLineProps(GrowthLine.Fate, player.data, [
      ["ATK", 100],
      ["HP", 1000],
    ]);
    refreshPower(player);
    // He turns back once.
    tap(button);
    // Popups are dismissed at each poll, since words told before the question would otherwise keep
    // it from coming.
    await until(() => (dismissPopups(), textsOnScreen().includes("再准备一下")));
    tapText("再准备一下");
    await untilRest();
    // Having declined, he is offered ordinary exploration again; the boss is then reached by a
    // button of its own.
    expect([tricks().trickType, page()]).toEqual([FakeTricksTypeEm.Square, ExploreBtnPage.Normal]);
    tap(main.ui.m_midBtns.m_btn_boss);
    await until("再准备一下");
    tapText("挑战", FGUIManager.ins.getActivePanel(UINameConst.VQBossAppearView.uiName)?.ui);
    await until(() => textsOnScreen().includes("4/30"));
    tapText("跳过");
    const result = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQFightSettlementView.uiName),
    );
    await play(1500);
    result.onClosePanel();
    await untilRest(asPlayer);
    // The boss's last words close the chapter, and the next point is 4001: chapter numbers do not
    // simply go up by one.
    expect(stories.at(-1)).toBe(203001);
    expect([point(), roomsPlaced()[0], page()]).toEqual([4001, 201, ExploreBtnPage.Normal]);
    expect(DC.selfVo.vq_antique.antiques[3001]).toBeDefined();
  },
  LONG_MS,
);

test("a story waits for the window that the player has opened since his tap", async () => {
  const { button, main } = await start(at(2, 2));
  const isTelling = () => FGUIManager.ins.uiDic.has(UINameConst.VQDialogView.uiName);
  tap(button);
  // The window opens after the tap, while the point is still being played, so it is already there
  // when the story falls due.
  tap(main.ui.m_function.m_head);
  const role = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQRoleView.uiName));
  // Twenty seconds are left for the story to come up wrongly; without them the check for its
  // absence would prove nothing.
  await play(20_000);
  expect(isTelling()).toBe(false);
  role.close();
  await until(isTelling);
});

test("a point's last words that the page's end has cut short are told once he is back, and no third time", async () => {
  const { button, server } = await start(at(2, 0));
  const open = () => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName);
  const lastWords = () => open()?.dialogGroupId === 202001;
  tap(button);
  // The wanted words are tested before anything is dismissed, or they would be closed unseen.
  // `void` hides the story number that `dismissPopups` may return, which would end the wait too
  // early.
  await until(() => lastWords() || void dismissPopups());
  // The first reload still owes him the words, the second does not. The point is 2002 both times,
  // so it is the telling and not the progress that was cut short.
  for (const isOwed of [true, false]) {
    reloadPage(server);
    await logIn();
    await mainScreen();
    await play(3000);
    expect([point(), lastWords()]).toEqual([2002, isOwed]);
    await untilRest();
  }
});

test.each([
  { what: "the page goes", leave: (server: GameServer) => (reloadPage(server), logIn()) },
  {
    what: "a fight begins",
    // The answer is let through while the fight covers the scene, and only afterwards does the
    // fight end; the words must survive until the scene is back.
    async leave(_server: GameServer, network: MemoryNetwork) {
      E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
      await play(1000);
      network.isHeld = false;
      await play(1000);
      E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
    },
  },
])(
  "a point's last words are not lost when $what before its report is answered",
  async ({ leave }) => {
    const { autoButton, network, player, server } = await start(at(4, 2));
    // The line is held once the server stands at 4004: it has counted point 4003, but the client
    // has not heard so. `||=` never lifts a hold that is already on.
    server.onAnswered(() => (network.isHeld ||= lineOf(player).curExploreEventId === 4004));
    tap(autoButton);
    await until(() => network.isHeld || void dismissPopups());
    await leave(server, network);
    const { uiName } = UINameConst.VQDialogView;
    await until(() => FGUIManager.ins.getActivePanel(uiName)?.dialogGroupId === 204_003);
  },
);

test("after a restart the hero stands where he stood, and nothing that is done is there again", async () => {
  const { button, server } = await start(at(8, 11));
  tap(button);
  await untilRest();
  await play(1000);
  // Counts the fights whose monster is still among the objects; a beaten one is no longer found by
  // its id. As a function it looks into the new world after the reload.
  const fightsLeft = () =>
    [...objects().worldObjects].filter(
      ({ data }) =>
        data.fakeBattleCmd && objects().getOneObjectById(data.fakeBattleCmd.monsterObjId ?? 0),
    ).length;
  const before = [point(), heroPlace(), fightsLeft()];
  reloadPage(server);
  await logIn();
  await mainScreen();
  expect([point(), heroPlace(), fightsLeft()]).toEqual(before);
});

test.each([
  { title: "一倍", times: 1 },
  { title: "二倍", times: 2 },
  { title: "三倍", times: 3 },
])(
  "auto exploration at $title goes on behind a page until the stamina is gone",
  async ({ title, times }) => {
    // Enough for three explorations and a rest too small for a fourth. At three times, 49 less 3 ×
    // 15 leaves 4, and the hero has gone from 20_002 to 20_005.
    const { main, player, page } = await start({
      ...at(20, 1),
      cLv: 20,
      stock: { POWER: 15 * times + 4 },
    });
    tap(main.ui.m_midBtns.m_btn_speed);
    await until(title);
    await play(400);
    tapText(title);
    tapText("自动探宝");
    await until(() => VQAutoExploreMgr.ins.isOpen);
    worldMgr().setTimeScale(5);
    // Although 5 was asked for, the scale must read as the speed configured for auto exploration.
    expect([worldMgr().timeScale, page()]).toEqual([zvCfg.AUTO_EXPLORE_SPEED, ExploreBtnPage.Auto]);
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
    await until(() => point() === 20_005);
    expect([DC.getItemCostNum("POWER"), page()]).toEqual([4, ExploreBtnPage.Tired]);
    // An exploration at a multiple counts as that many: three at three times make nine.
    expect(player.data.activeData.numArr[ServerCounter.AutoExplorations]).toBe(3 * times);

    // With the 4 left over this pays for one more exploration, which must start without a tap.
    player.send(grant(player, [["POWER", 5 * times]], "vq_piaozi"));
    await until(() => point() === 20_006);
  },
);

test("a flag holds the next step until its view closes; a stop leaves the button on", async () => {
  const { button, autoButton } = await start(at(20, 1));
  const auto = VQAutoExploreMgr.ins;
  tap(autoButton);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponShowView, {
    args: [3001, 0, { x: 0, y: 0 }],
  });
  // Two flags are set under different names, and the next step may begin only when both are gone.
  // This one bears the view's own name and is lifted by closing that view.
  auto.setPause(true, UINameConst.VQMagicWeaponShowView.uiName);
  auto.setPause(true, "another");
  expect(worldMgr().timeScale).toBe(1);
  // A flag does not break off the point under way: it is finished and reported, and only what
  // follows is held.
  await until(() => point() === 20_003);
  FGUIManager.ins.closePanel(UINameConst.VQMagicWeaponShowView.uiName);
  await play(3000);
  // The view's flag is gone, but "another" still holds the finished step.
  expect(objects()._isStepFinish).toBe(true);
  auto.setPause(false, "another");
  // No time has passed since the last flag fell, so the next step must begin within that very
  // call.
  expect(objects()._isStepFinish).toBe(false);

  tap(button);
  await untilRest();
  // A tap on the explore button ends the running exploration, yet the auto button keeps its
  // selected look.
  expect([point(), auto.isOpen, autoButton.selected]).toEqual([20_004, false, true]);
});

test("during another fight auto exploration reports without its scene, which then comes back", async () => {
  const { autoButton, player } = await start(at(20, 1));
  tap(autoButton);
  await play(300);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  await play(9500);
  // The server has moved from 20_002 to 20_005 while the world was not loaded, so these points
  // were reported without being played on the scene.
  expect([lineOf(player).curExploreEventId, world().isWorldLoaded]).toEqual([20_005, false]);
  E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  await until(() => point() === 20_006 && world().isWorldLoaded);
});

test("behind a fight it goes on up to the next story, and past it for who is away: he hears it when he is back", async () => {
  const { autoButton, player } = await start(at(4, 4));
  tap(autoButton);
  await play(300);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  await play(20_000);
  expect(lineOf(player).curExploreEventId).toBe(4006);
  // Makes the player count as long absent at once, instead of letting the idle time pass.
  stage.input.lastTouchTime = -Infinity;
  await until(() => lineOf(player).curExploreEventId > 4006);
  // A press that is cancelled counts as a touch but taps nothing: he is back, and no button has
  // been set off.
  stage.input.press(5, 5);
  stage.input.cancel();
  E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  const { uiName } = UINameConst.VQDialogView;
  await until(() => FGUIManager.ins.getActivePanel(uiName)?.dialogGroupId === 104_006);
});

test("whoever stays elsewhere is waited for once, and not kept from exploring", async () => {
  const { autoButton, player } = await start(at(8, 4));
  tap(autoButton);
  await play(300);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  // Touches the screen every ten seconds, so that he never counts as absent. 4.5 minutes make 27
  // rounds.
  const stay = async (minutes: number) => {
    for (let tens = 0; tens < minutes * 6; tens++) {
      stage.input.press(5, 5);
      stage.input.cancel();
      await play(10_000, 500);
    }
    return lineOf(player).curExploreEventId;
  };
  expect(await stay(4.5)).toBe(8010); // a story
  expect(await stay(2)).toBeGreaterThan(8020); // past three more
});

test("the scene that comes back waits for a report under way, and plays no point twice", async () => {
  const { autoButton, network, player } = await start(at(20, 1));
  tap(autoButton);
  await play(300);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  await until(() => LevelMgr.isReporting());
  // The report has left, but its answer stays out while the fight ends and the scene wants to
  // return.
  network.isHeld = true;
  E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_END);
  await play(1500);
  network.isHeld = false;
  // The server's point is taken after the release. The client must come three points beyond it
  // with auto exploration still on.
  const { curExploreEventId: next } = lineOf(player);
  await until(() => point() === next + 3);
  expect(VQAutoExploreMgr.ins.isOpen).toBe(true);
});

test("the end of a fight in a team's dungeon leaves the scene to the dungeon", async () => {
  const { autoButton, player } = await start(at(20, 1));
  tap(autoButton);
  tricks().enterTeamByTeamInfos({ roomPool: [13_801], soundId: 0 }, []);
  await until(() => roomsPlaced()[0] === 13_801 && world().isWorldLoaded);
  E.ins.event(EventName.VQ_FG_FIGHT_BEGIN, { type: eTeamtype.mainLevel });
  // The main line goes on at the server although the scene belongs to the dungeon.
  await until(() => lineOf(player).curExploreEventId === 20_003);
  E.ins.event(EventName.VQ_FIGHT_OVER, [eTeamtype.mainLevel, FightEndCode.Normal, true]);
  await play(2000);
  expect([tricks().isInTeam(), roomsPlaced()]).toEqual([true, [13_801]]);
});

test("a refusal that comes while another mode is being entered does not take the scene back", async () => {
  const { button, player } = await start(at(20, 1));
  // Kept before the spy takes its place, so that the replacement can still send the real report.
  const send = LevelMgr.sendVQBattleMsg;
  // The order matters: the stamina goes and the dungeon is entered before the report is sent, so
  // the refusal can only arrive in the other mode.
  const report = vi.spyOn(LevelMgr, "sendVQBattleMsg").mockImplementationOnce((...args) => {
    player.data.currency.POWER = 0;
    tricks().enterTeamByTeamInfos({ roomPool: [13_801], soundId: 0 }, []);
    send(...args);
  });
  tap(button);
  await until(() => report.mock.calls.length > 0);
  await play(3000);
  expect(roomsPlaced()).toEqual([13_801]);
});

test("a point that is won during the guild's guide is reported when that has ended", async () => {
  const { button } = await start(at(20, 1));
  VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.Guild;
  tap(button);
  await untilRest();
  // He has won and rests, but the point has not moved, because the report is held back by the
  // guide.
  expect(point()).toBe(20_002);
  // The guide's type is reset before the closing event, so that whoever hears the event finds the
  // guide ended.
  VqMouldGuildMgr.ins.curGuideType = VQModelGuideType.NONE;
  E.ins.event(EventName.OPEN_CLOSE_PANEL, [false, UINameConst.VQGuideView.uiName]);
  await until(() => point() === 20_003);
});

test.each([
  { what: "no stamina", field: "currency", told: "体力不足", shown: ExploreBtnPage.Tired },
  { what: "a full bag", field: "bagData", told: "背包满了", shown: ExploreBtnPage.BagFull },
] as const)(
  "with $what a report is refused and told, and the point is played again",
  async ({ field, told, shown }) => {
    const { button, main, player, page } = await start(at(20, 1));
    // Changes the server's data alone. Until `sync` the client believes in the old stock, sets
    // out, and is refused only when it reports.
    const limit = (room: number) => {
      if (field === "currency") player.data.currency.POWER = room;
      else player.data.bagData.equBagCount = room;
    };
    const isTold = () => textsOnScreen().some((text) => text.startsWith(told));
    const place = heroPlace();
    tap(button);
    limit(0);
    await until(isTold);
    await untilRest();
    // The refusal puts him back on the spot from which he set out, with the point still to be won.
    expect([point(), heroPlace()]).toEqual([20_002, place]);

    // Now the client knows of the lack as well: the button shows it beforehand, and a tap is
    // answered with the same words.
    sync(player, field);
    await until(() => page() === shown && !isTold());
    tap(button);
    await until(isTold);
    const { m_function, m_midBtns } = main.ui;
    // The hint points to where help is found: the free stamina entrance, or the button of the
    // equipment.
    const help = field === "currency" ? m_function.m_freePower : m_midBtns.m_btn_equip_detail;
    expect(help.marks.limitHint).toBeDefined();
    await until(() => !help.marks.limitHint);
    if (field === "currency") {
      // A newcomer has no such entrance yet.
      help.visible = false;
      // With that entrance hidden, the hint must fall back to the add button in the top bar.
      tap(button);
      await until(() => main.ui.m_top.cells[0].m_addBtn.marks.limitHint);
    }
    limit(100);
    sync(player, field);
    await until(() => page() === ExploreBtnPage.Normal);
    tap(button);
    await untilRest();
    expect(point()).toBe(20_003);
  },
);

test("a treasure room whose report is refused waits for a tap, and is not walked again and again", async () => {
  const { button, player } = await start(at(2, 12));
  const reports = vi.spyOn(LevelMgr, "sendVQBattleMsg");
  const asPlayer = () => (dismissPopups(), objects().tapInstead?.());
  tap(button);
  player.data.currency.POWER = 0;
  await untilRest(asPlayer);
  // One report only: a room that started over by itself after the refusal would send more.
  expect([roomsPlaced(), reports.mock.calls.length]).toEqual([[120], 1]);
  expect(sound.history.filter((url) => url.includes("way_chest"))).toHaveLength(2);
  player.data.currency.POWER = 100;
  tap(button);
  await untilRest(asPlayer);
  expect(point()).toBe(2014);
});

test("what happens on the way is heard, but not below a window", async () => {
  const { button, autoButton } = await start({ ...at(20, 1), stock: { POWER: 100 } });
  let before = sound.history.length;
  // Looks at the sounds since the mark `before`. `exec` gives null for other sounds, and the empty
  // list lets `flatMap` drop them.
  const heard = () =>
    sound.history.slice(before).flatMap((url) => /fight_fall|gain_fly/.exec(url) ?? []);
  tap(button);
  await untilRest(() => (dismissPopups(), objects().tapInstead?.()));
  await play(2000);
  expect(heard()).toEqual(["fight_fall", "gain_fly"]);

  const from = point();
  tap(autoButton);
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  await until(() => FGUIManager.ins.topPageName !== UINameConst.VQMainView.uiName);
  // The mark is set anew only once the page lies on top, so sounds from before it do not count.
  before = sound.history.length;
  // Two points further: the first may have begun before the page opened, but the second was played
  // behind it.
  await until(() => point() > from + 1);
  expect(heard()).toEqual([]);
});

test("a lost fight costs nothing, closes its result by itself and ends auto exploration", async () => {
  const { autoButton, player } = await start({ ...at(20, 1), shipGrade: 1 });
  const fight = objects()
    .getNextCMDs()
    ?.find(({ data }) => data.fakeBattleCmd);
  // Turns the next fight into a real one, which can be lost; the player was started with a grade
  // of 1 for that.
  Object.assign(fight!.data.fakeBattleCmd!, { realFight: true });
  vi.spyOn(DC, "getShipGrade").mockReturnValue(200);
  const stamina = DC.getItemCostNum("POWER");
  tap(autoButton);
  await until(() => FGUIManager.ins.topPageName === "VQFightSettlementFailView");
  sync(player, "vq_exploreChapterData"); // news of his progress, while he looks at the result
  // The empty callback dismisses nothing, so the result has to close by itself.
  await untilRest(() => {});
  expect([point(), DC.getItemCostNum("POWER"), VQAutoExploreMgr.ins.isOpen]).toEqual([
    20_002,
    stamina,
    false,
  ]);
  expect(objects().heroAlive).toBe(true);
});

test.each(["on the way", "as the report leaves", "as its answer comes"])(
  "a line cut %s loses no point and takes none twice",
  async (when) => {
    // Stamina for exactly two explorations at 5 each, from 20_002 to 20_004. A point taken twice
    // would use it up too early.
    const { autoButton, network, player, server, page } = await start({
      ...at(20, 1),
      stock: { POWER: 10 },
    });
    const { battleTimes: before } = lineOf(player);
    const cut = () => network.cut();
    let isArmed = when === "as its answer comes";
    const send = LevelMgr.sendVQBattleMsg;
    // The line is cut just before the first report is sent; later reports pass through unchanged.
    if (when === "as the report leaves")
      vi.spyOn(LevelMgr, "sendVQBattleMsg").mockImplementationOnce(
        (...report) => (cut(), send(...report)),
      );
    server.onAnswered(() => {
      // Waits for the first answer after the server has counted a fight, so the report is taken
      // but the client may not learn of it. Disarmed before the cut, it strikes once.
      if (!isArmed || lineOf(player).battleTimes === before) return;
      isArmed = false;
      cut();
    });
    tap(autoButton);
    if (when === "on the way") cut();
    await until(() => page() === ExploreBtnPage.Offline);
    await until(() => point() === 20_004);
    // Nothing left and two fights counted: a lost report would give fewer, a repeated one more.
    expect([DC.getItemCostNum("POWER"), lineOf(player).battleTimes - before]).toEqual([0, 2]);
  },
);

test("a boss's last words are told also where the line is cut over his result", async () => {
  const { button, network } = await start({
    ...at(2, 19),
    player: "created",
    shipGrade: 8,
    prepare(player) {
      setLineProps(GrowthLine.Fate, player.data, [
        ["ATK", 1000],
        ["HP", 10_000],
      ]);
      refreshPower(player);
    },
  });
  tap(button);
  await untilRest(() => (dismissPopups(), objects().tapInstead?.()));
  tap(button);
  await until(() => (dismissPopups(), textsOnScreen().includes("再准备一下")));
  tapText("挑战", FGUIManager.ins.getActivePanel(UINameConst.VQBossAppearView.uiName)?.ui);
  const result = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQFightSettlementView.uiName),
  );
  // Cut while the result is still open, so that closing it happens without a line.
  network.cut();
  result.onClosePanel();
  await until(() => dismissPopups() === 203001);
});

test("a boss's first words and his question outlast a line that blinks", async () => {
  const { button, network } = await start({ ...at(2, 19), player: "created", shipGrade: 8 });
  tap(button);
  await untilRest(() => (dismissPopups(), objects().tapInstead?.()));
  tap(button);
  // In the order in which they appear: the words must be dismissed before the question can follow.
  for (const { uiName } of [UINameConst.VQDialogView, UINameConst.VQBossAppearView] as UIInfo[]) {
    const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
    network.cut();
    await play(5000);
    // The same view must have lived through the cut; one closed and opened anew would not pass.
    expect(view.destroyed).toBe(false);
    dismissPopups();
  }
});

test.each(["lost", "cut off"])("a boss fight that is %s can be fought again", async (end) => {
  const { button, network, page, server } = await start({
    ...at(2, 19),
    player: "created",
    shipGrade: 8,
  });
  tap(button);
  await untilRest(() => (dismissPopups(), objects().tapInstead?.()));
  tap(button);
  await until(() => (dismissPopups(), textsOnScreen().includes("再准备一下")));
  tapText("挑战", FGUIManager.ins.getActivePanel(UINameConst.VQBossAppearView.uiName)?.ui);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName));
  // A cut needs no result: the question comes back by itself, and the case ends here.
  if (end === "cut off") {
    network.cut();
    await until("再准备一下");
    return;
  }
  await until(() => textsOnScreen().includes("4/30"));
  tapText("跳过");
  // The prefix fits the result of a victory and that of a defeat.
  await until(() => FGUIManager.ins.topPageName.startsWith("VQFightSettlement"));
  await play(1500);
  FGUIManager.ins.getActivePanel(FGUIManager.ins.topPageName)?.onClosePanel();
  await untilRest();
  expect([LevelMgr.getLastExploreType(), point(), page()]).toEqual([
    ExploreType.boss,
    2021,
    ExploreBtnPage.Normal,
  ]);

  // He may look for better pieces first, as the result has advised.
  const stamina = DC.getItemCostNum("POWER");
  // Exploring on after the defeat costs 1 and leaves nine steps until the boss may be met again.
  tap(button);
  await untilRest();
  expect([DC.getItemCostNum("POWER"), textsOnScreen()]).toEqual([
    stamina - 1,
    expect.arrayContaining(["首领", "等9步"]),
  ]);
  reloadPage(server);
  await logIn();
  // The buttons are taken afresh, since the old ones belong to the page that is gone.
  const { m_tanbao, m_btn_auto, m_btn_boss } = (await mainScreen()).main.ui.m_midBtns;
  await untilRest();
  tap(m_btn_auto);
  await until(() => (dismissPopups(), m_tanbao.m_c1.selectedIndex === ExploreBtnPage.Boss));
  await untilRest();
  const { isOpen } = VQAutoExploreMgr.ins;
  // Auto exploration has walked the remaining nine steps, ten in all with the one before the
  // reload, and has stopped by itself at the boss.
  expect([DC.getItemCostNum("POWER"), isOpen, m_btn_boss.visible]).toEqual([
    stamina - 10,
    false,
    false,
  ]);
  tap(m_tanbao);
  await until("再准备一下");
});
