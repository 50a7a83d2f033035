/*
 * Plays the land map as a player would, against a game server the tests can call directly. Most
 * tests start a game, walk to a side line by its id, tap the words on screen, and then compare
 * what the client shows with what the server holds. Panels and answers take frames to arrive, so
 * the steps wait with opened, until or play before they look. Where a test is not about the
 * earlier steps, it takes them on the server through act, which returns undefined when it accepts
 * a message and something truthy when it refuses.
 */
import { expect, test } from "vitest";
import {
  canTap,
  clock,
  NodeEvent,
  tap,
  tapText,
  textsOnScreen,
  type UIObject,
  uiRoot,
} from "../../../../engine";
import { towerSpot } from "../../../../art/scenes/places/landLayout";
import { setUpPlayer } from "../../../../server/features/development";
import type { Player } from "../../../../server/Player";
import { grant, sync } from "../../../../server/players";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import {
  battleScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
} from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eTeamtype, ExploreEventType, FightEndCode } from "../../../message/enums";
import {
  ExploreDungeonStepC2GS,
  ExploreGodidleRewardC2GS,
  ExploreIdleSideLvRewardC2GS,
  ExploreMapInfo,
  ExploreRouletteTurnC2GS,
  ExploreSubLine,
  ExploreSubLineFinishC2GS,
} from "../../../message/game/ExploreMapMsg";
import { BoomHintData } from "../../../message/vq/VQExploreProgressMsg";
import { POINT_FOOT } from "../../../res/ui/VQBigWorld";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { releaseFight, reserveFight } from "../combat/fightFlow";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { VQServerCombatMgr } from "../combat/server-combat";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { objects, tricks, world } from "../fakeWorld/scope";
import { FakeBackgroundAutoTBMgr } from "../VQLevel/FakeBackgroundAutoTBMgr";
import { idleBonusOf, landOf, reachedLands, sideLinesOf } from "./rules";
import { VQBigWorldMapMgr } from "./VQBigWorldMapMgr";
import { seenEvents } from "./VQBigWorldSmallMapRedData";

const mgr = () => VQBigWorldMapMgr.ins;
/**
 * Only land 1 is read, and a land without a record counts as having nothing finished.
 */
const finished = () => mgr().getMapDataByMapId(1)?.subLineFinishArr ?? [];
const isOpen = ({ uiName }: { uiName: string }) => Boolean(FGUIManager.ins.getActivePanel(uiName));

/**
 * Fits only lines that open the normal tip. The offering 117 opens another one, so its test calls
 * goMapByEvtId itself.
 */
async function walkTo(subLineId: number) {
  mgr().goMapByEvtId(subLineId);
  return opened(UINameConst.VQBigWorldNormalTip);
}

/**
 * The pause after closing gives whatever was held back by the reward time to appear.
 */
async function closeReward(): Promise<void> {
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
}

/**
 * Popups can follow one another, so six rounds of 400 ms clear them as they come; a single call
 * would miss the later ones.
 */
async function clearPopups(): Promise<void> {
  for (let popups = 0; popups < 6; popups++) {
    await play(400);
    dismissPopups();
  }
}

/**
 * The settlement is looked up again after the pause, with an optional call, because it may have
 * gone by then. The helper returns only when the battle screen is gone too, so callers can go
 * straight on to the map.
 */
async function winFight(): Promise<void> {
  await battleScreen();
  await fightUntil(openSettlement);
  await play(1500);
  openSettlement()?.close();
  await fightUntil(() => !openBattleScreen());
}

test("from the main screen a side line is paid for, rewarded, told, and reveals the next", async () => {
  const game = await startGame({ stock: { 411: 20 } });
  const gold = DC.getItemCostNum("GOLD");
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_btn_map);
  const map = await opened(UINameConst.VQBigWorldMapMainView);
  tap(map.ui.m_list_maps.cells[0]);
  map.ui.m_map_scrollPanel.scrollPane.setPosX(0);
  await play(100);
  tap(map._evtObjs.get(101)!);
  await tapThrough("交给它");
  await opened(UINameConst.VQGetRewardView);
  // While the reward is open, the next line's marker and the dialog must both hold back.
  expect([map._evtObjs.get(116)?.visible, isOpen(UINameConst.VQDialogView)]).toEqual([
    false,
    false,
  ]);
  // Another one opens while he looks at his reward.
  const { player } = game;
  const land = landOf(player.data, 1)!;
  // The line is added to the server's own record and then sent, so the client learns of it while
  // the reward still covers the map.
  land.subLineArr.push(ExploreSubLine.with({ subLineId: 113 }));
  player.send(land.copyOne());
  await play(100);
  await closeReward();
  // Both the line revealed by 101 and the one that came during the reward have to show once it is
  // closed.
  expect([116, 113].map((id) => map._evtObjs.get(id)?.visible)).toEqual([true, true]);
  expect(isOpen(UINameConst.VQDialogView)).toBe(true);
  expect([DC.getItemCostNum("GOLD") - gold, DC.getItemCostNum(411)]).toEqual([18, 0]);
  expectSameStock(game.player);
  // Reading the list again after a restart shows that the finish outlasts the running server.
  await restartServer(game);
  expect(finished()).toEqual([101]);
});

test("a talk is finished when its dialog closes, and raises idling", async () => {
  await startGame();
  await walkTo(102);
  tapText("坐下聊聊");
  const talk = await opened(UINameConst.VQDialogView);
  // Opening the dialog must not finish the line yet; only closing it does.
  expect(finished()).toEqual([]);
  talk.close();
  await until(() => finished().includes(102));
  expect(idleBonusOf(DC.selfVo, "MONEY")).toBe(25);
});

/**
 * One row of the table below: verb is the button on the tip, asks has to match the condition the
 * tip shows, and meet gives the player what is lacking, from the server's side.
 */
interface Demand {
  id: number;
  verb: string;
  asks: RegExp;
  meet: (player: Player) => void;
}

test.each<Demand>([
  {
    id: 108,
    verb: "借给它",
    asks: /^需要古董“迟到的铜钟”$/,
    meet: (player) => player.send(grant(player, [[4011, 1]])),
  },
  {
    id: 112,
    verb: "派它去",
    asks: /^需要灵兽“追尾黄犬”，品质“精”以上$/,
    meet: ({ server, account }) => setUpPlayer(server, { account, pets: [10101] }),
  },
  {
    id: 121,
    verb: "推开",
    asks: /^战力达到78596（当前\[color=#ff4040]/,
    meet: ({ server, account }) => setUpPlayer(server, { account, shipGrade: 90 }),
  },
])(
  "side line $id waits for what it asks, calls once that is there, and raises idling",
  async (demand) => {
    const { id, verb, asks, meet } = demand;
    const game = await startGame({ player: "created", chapter: 18, cLv: 8 });
    const { ui } = await walkTo(id);
    expect(ui.m_comp_lock.m_lab_condition.text).toMatch(asks);
    tapText(verb);
    const finish = ExploreSubLineFinishC2GS.with({ subLineId: id });
    // Truthy means refused: the server checks the demand itself and doesn't rely on the client's
    // lock.
    expect(game.server.act(game.player, finish)).toBeTruthy();
    const map = FGUIManager.ins.getActivePanel(UINameConst.VQBigWorldMapMainView.uiName)!;
    // The dot on the line's own marker and the one on its land in the list have to change
    // together.
    const calls = () => [
      map._evtObjs.get(id)?.m_red.visible,
      map.ui.m_list_maps.cells[0].m_red.visible,
    ];
    expect(calls()).toEqual([false, false]);
    meet(game.player);
    // What meet grants can bring popups, which would lie over the tip that is tapped next.
    await clearPopups();
    expect(calls()).toEqual([true, true]);
    // The tip that stands open takes what has come.
    tapText(verb);
    await until(() => textsOnScreen().some((text) => text.startsWith("永久提高：")));
    await restartServer(game);
    expect(finished()).toEqual([id]);
    // The sum fits each row, whichever of the two gains its line raises.
    expect(idleBonusOf(DC.selfVo, "MONEY") + idleBonusOf(DC.selfVo, 101)).toBe(25);
  },
);

test("a merchant who came meanwhile appears, also when a tap cuts the opening's walk short", async () => {
  const { server, player } = await startGame({ stock: { 411: 20 } });
  // Finishing 101 on the server opens 116 before the map has been shown, so its marker has to be
  // revealed by the map's opening.
  server.act(player, ExploreSubLineFinishC2GS.with({ subLineId: 101 }));
  await clearPopups();
  mgr().goMapByEvtId(121);
  const map = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQBigWorldMapMainView.uiName),
  );
  // The opening is still under way here, so 116 must not be visible yet.
  expect(map._evtObjs.get(116)?.visible).toBe(false);
  // The click is sent to the marker itself while the map is still moving towards 121.
  map._evtObjs.get(102)?.event(NodeEvent.CLICK);
  const tip = await opened(UINameConst.VQBigWorldNormalTip);
  await play(2000);
  expect([tip.ui.m_lab_name.text, map._evtObjs.get(116)?.visible]).toEqual(["卖黑的睡不着", true]);
  // The map has gone along, and shows the event in the middle third.
  const { x } = map._evtObjs.get(102)!.localToGlobal(POINT_FOOT.x, 0);
  // The result is 1 from one third of the width up to two thirds: at a width of 900, x = 400 gives
  // floor(1.33) = 1, while x = 200 gives 0.
  expect(Math.floor((3 * x) / uiRoot.width)).toBe(1);
  tip.close();
  await play(400);
  await walkTo(116);
  tapText("打个招呼");
  await until(() => finished().includes(116));
  // 121 was only the aim of the walk that was cut short, so it isn't among the seen ids; 102 and
  // 116 are, in the order they were opened.
  expect([idleBonusOf(DC.selfVo, "MONEY"), seenEvents()]).toEqual([25, [102, 116]]);
});

test("the map leads to its land's crack and tower, and to the events that pass", async () => {
  const { server, player } = await startGame();
  const { boomData } = player.data.z7z8Data;
  // One more than there are rocks off the coast.
  boomData.hintArr = [1, 1, 1, 1, 1, 1, 1, 1, 2].map((cfgId, at) =>
    BoomHintData.with({ guid: `met${at + 1}`, cfgId, eT: server.now + 600 }),
  );
  player.send(boomData.copyOne());
  const leave = async (view: UIInfo) => {
    (await opened(view)).close();
    await play(400);
  };
  await walkTo(105);
  tapText("下去看看");
  await leave(UINameConst.VQBigWorldCaveMainView);
  const { ui } = await opened(UINameConst.VQBigWorldMapMainView);
  // Scrolls until the tower's spot lies 540 right of the view's left edge and 960 below its top,
  // so that the tap can reach it.
  ui.m_map_scrollPanel.scrollPane.setPosX(towerSpot.x - 540);
  ui.m_map_scrollPanel.scrollPane.setPosY(towerSpot.y - 960);
  await play(100);
  // Among the points, the tower is told by its m_floor child.
  tap(ui.m_points.children.find((one) => "m_floor" in one)!);
  await leave(UINameConst.VQExploreSideYTView);
  await leave(UINameConst.VQBigWorldMapMainView);
  await play(400);
  tap(FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_btn_map);
  expect((await opened(UINameConst.VQBigWorldMapMainView)).ui.m_name.title).toBe("萤沼");
  const closed: unknown[] = [];
  // Collects the names of panels that close from here on; the array also serves as the listener's
  // owner.
  E.ins.on(EventName.OPEN_CLOSE_PANEL, closed, (opens, name) => opens || closed.push(name));
  mgr().openBigWorldMapView(0, "met1", true);
  const hint = await opened(UINameConst.VQFastBoomEventHintView);
  expect(closed).toEqual([]); // the main screen would stand there until the map has come again
  hint.close();
  await play(400);
  // The page has been away, and comes back with one long frame.
  clock.step(180_000);
  await play(1000);
  // Of 600 seconds, 180 have been skipped and a few more played, so the countdown reads 07:00 or a
  // little less. A clock that ignored the long frame would still show over nine minutes.
  expect(textsOnScreen().filter((line) => /^(00:)?0[67]:/.test(line))).not.toEqual([]);
  mgr().openBigWorldMapView(0, "met9", true);
  await leave(UINameConst.VQBigWorldShopTip);
  expect(textsOnScreen()).toContain("奇遇");
  // Another 600 lies beyond every end time set above, so the passing events have to leave the
  // screen.
  server.moveClock(600);
  await play(1500);
  expect(textsOnScreen()).not.toContain("奇遇");
});

test("an element contest needs helpers who are strong enough together", async () => {
  await startGame();
  const tip = await walkTo(109);
  tapText("一起用力");
  await play(200);
  // Without helpers the first push must leave the line open.
  expect(finished()).toEqual([]);
  // Opens the choice of friends; three are invited before the same button is pressed again.
  tap(tip.ui.m_list_friends.cells[0]);
  await tapThrough("柳青", "石敢", "老秦", "邀请", "一起用力");
  expect(finished()).toEqual([109]);
});

test("an offering wakes its idol before the reward, and the idol's gifts are given once", async () => {
  const { server, player } = await startGame({ stock: { 751: 8 } });
  mgr().goMapByEvtId(117);
  const tip = await opened(UINameConst.VQBigWorldSacrificeTip);
  tap(tip.ui.m_comp_btn.m_btn_gogogo);
  await tapThrough("拜一拜");
  await closeReward();
  // The offering has moved the idol on, and exactly one gift is ready to be claimed.
  expect([mgr().getIdolProgress(1), mgr().getCanGetRewardIdNumByMapId(1)]).toEqual([[1, 4], 1]);
  for (const Claim of [ExploreIdleSideLvRewardC2GS, ExploreGodidleRewardC2GS]) {
    const claim = () => Boolean(server.act(player, Claim.with({ rewardId: 1 })));
    // The first claim is accepted, which reads as false, and the second refused, which reads as
    // true.
    expect([claim(), claim()]).toEqual([false, true]);
  }
  await play(100);
  expect([
    mgr().getReceiveRewardIdsByMapId(1),
    mgr().getMapDataByMapId(1)?.godidleRewardProgress,
  ]).toEqual([[1], 1]);
  expectSameStock(player);
});

test("of two side lines that end at once on a slow line, both rewards are shown", async () => {
  await startGame({ stock: { 411: 20, 751: 8 } });
  mgr().openBigWorldMapView(1);
  await opened(UINameConst.VQBigWorldMapMainView);
  // Neither message waits for the other's answer, so the second reward can arrive while the first
  // is on screen.
  for (const subLineId of [117, 101]) mgr().sendExploreSubLineFinishMsg({ subLineId });
  // The rewards must come in the order sent: 117 shows 10, then 101 shows 18, the same gain as in
  // the first test.
  for (const jade of ["10", "18"]) {
    const { ui } = await opened(UINameConst.VQGetRewardView);
    expect(textsOnScreen(ui)).toContain(jade);
    await closeReward();
  }
});

test("a fight on the map ends its side line by the win", async () => {
  const { player } = await startGame();
  await walkTo(110);
  tapText("挑战");
  await winFight();
  await opened(UINameConst.VQDialogView);
  // The player has to end up on the map again, with the line finished by the win alone.
  expect([finished(), isOpen(UINameConst.VQBigWorldMapMainView)]).toEqual([[110], true]);
  expectSameStock(player);
});

test("auto exploration plays a dungeon point by point, whatever else is fought, and it pays at its end", async () => {
  const { server, player } = await startGame();
  // Both lines are finished on the server, without playing them on screen, to get to the dungeon
  // 114.
  for (const subLineId of [102, 111])
    server.act(player, ExploreSubLineFinishC2GS.with({ subLineId }));
  await play(100);
  await walkTo(114);
  tapText("进入");
  await until(() => tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap));
  const { m_btn_auto } = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)!.ui.m_midBtns;
  // The button may be there before it can be tapped, as during the change of scene.
  await until(() => canTap(m_btn_auto));
  tap(m_btn_auto);
  // Gathers the notices shown from now on; the run has to end with none.
  const told = notices();
  // Looks at most 60 times, 1500 ms apart, which is 90 seconds of play. A run that gets stuck
  // therefore fails at the check below instead of looping on.
  for (let looks = 0; looks < 60 && !finished().includes(114); looks++) {
    await play(1500, LONG_FRAME_MS);
    if (openBattleScreen()) {
      // His chapter goes on meanwhile, and its gains do not cover the fighters.
      await until(() => FakeBackgroundAutoTBMgr.ins.isAuto);
      await play(3500);
      expect(textsOnScreen().filter((words) => words.startsWith("阅历  +"))).toEqual([]);
      // Reports the end of a fight of another team type while the dungeon's own is on screen. The
      // dungeon must not take this for its win, so winFight still finds the battle to be played
      // out.
      E.ins.event(EventName.VQ_FIGHT_OVER, [eTeamtype.practice, FightEndCode.Normal, true]);
      await winFight();
    } else if (isOpen(UINameConst.VQBossAppearView)) await tapThrough("挑战");
  }
  // The list also holds 102 and 111, hence arrayContaining.
  expect([finished(), told]).toEqual([expect.arrayContaining([114]), []]);
  await opened(UINameConst.VQGetRewardView);
  expectSameStock(player);
  // The cover of his chapter would lie over it.
  const isThere = () => tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap);
  // Stops at whichever goes first, the reward or the dungeon. If the dungeon is still there, the
  // reward was closed before the scene changed.
  await until(() => !isOpen(UINameConst.VQGetRewardView) || !isThere());
  expect(isThere()).toBe(true);
  // Only then does the hero return to his chapter's scene.
  await until(() => tricks().checkType(FakeTricksTypeEm.HangChook));
});

test("a dungeon's fight waits for the screen, and makes way for another scene", async () => {
  const { server, player } = await startGame();
  for (const subLineId of [102, 111])
    server.act(player, ExploreSubLineFinishC2GS.with({ subLineId }));
  await play(100);
  await walkTo(114);
  tapText("进入");
  const isThere = () => tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap);
  const { m_btn_auto } = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)!.ui.m_midBtns;
  await until(() => isThere() && canTap(m_btn_auto));
  tap(m_btn_auto);
  // Keeps each end of a fight with its arguments, so the checks below see both how many there were
  // and how they ended.
  const over = heard(EventName.VQ_FIGHT_OVER);
  // Holds the place for a fight with two empty callbacks, so the dungeon's fight can't start until
  // releaseFight.
  reserveFight(
    () => {},
    () => {},
  );
  // Thirty seconds pass with the boss accepted whenever his panel shows. The hero must stay in the
  // dungeon, and no fight may be reported as over.
  for (let looks = 0; looks < 20; looks++) {
    await play(1500, LONG_FRAME_MS);
    if (isOpen(UINameConst.VQBossAppearView)) await tapThrough("挑战");
  }
  expect([isThere(), over]).toEqual([true, []]);
  releaseFight();
  // What makes way before it is shown has not been fought.
  await until(() => VQServerCombatMgr2.ins.isFighting(eTeamtype.sideLine));
  // Makes the dungeon's fight give way before its screen is up. It has to end as Cancel with
  // false, and not count as a win.
  VQServerCombatMgr.ins.checkSkipMainBossBattle();
  // splice(0) returns what was heard and empties the array, so the last check counts from zero.
  expect(over.splice(0)).toEqual([
    [EventName.VQ_FIGHT_OVER, eTeamtype.sideLine, FightEndCode.Cancel, false],
  ]);
  // The cancelled fight has to come back by itself and reach the screen.
  await battleScreen();

  // Entering the dungeon anew while the battle is shown has to remove its screen at once. The
  // fight itself is then reported as Skip with true, exactly once.
  tricks().enterBigWorldTinyMap(114);
  expect(openBattleScreen()).toBeUndefined();
  await until(() => over.length > 0);
  await play(3000);
  expect([isThere(), over]).toEqual([
    true,
    [[EventName.VQ_FIGHT_OVER, eTeamtype.sideLine, FightEndCode.Skip, true]],
  ]);
  expectSameStock(player);
});

test("a line that is cut in a dungeon leaves the hero there, at the server's point", async () => {
  const { server, player, network } = await startGame();
  for (const subLineId of [102, 111])
    server.act(player, ExploreSubLineFinishC2GS.with({ subLineId }));
  await play(100);
  await walkTo(114);
  tapText("进入");
  const isThere = () => tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap);
  const { m_tanbao } = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)!.ui.m_midBtns;
  // The dungeon must be loaded and ready for taps before the server moves ahead; otherwise the
  // hero might simply start at the later point.
  await until(() => isThere() && world().isWorldLoaded && canTap(m_tanbao));
  // The step is taken on the server alone, so that the client's place and the server's differ when
  // the line is cut. After reconnecting, the client has to stand at index 1.
  server.act(player, ExploreDungeonStepC2GS.with({ subLineId: 114, stage: 114_001 }));
  network.cut();
  await until(() => objects().curPackageIndex === 1 && world().isWorldLoaded);
  // Three more seconds would show a late jump to another scene or point.
  await play(3000);
  expect([isThere(), objects().curPackageIndex]).toEqual([true, 1]);
});

test("a dungeon is open to one who has no stamina left, and whom a boss bars his chapter's way", async () => {
  const { server, player } = await startGame({ chapter: 10, pointsCleared: 60 });
  for (const subLineId of [102, 111])
    server.act(player, ExploreSubLineFinishC2GS.with({ subLineId }));
  const square = VQSquareDataMgr.ins;
  // Every look reports the chapter's next event as done, until the chapter's boss can be fought
  // and so bars the way.
  await until(() => {
    square.sendSquareEvtDoneMsg(square.getNextEvt()?.guid ?? "");
    return square.getCanFightBoss();
  });
  // The stamina is taken away on the server and then synced, so both sides agree that none is
  // left.
  player.data.currency.POWER = 0;
  sync(player, "currency");
  await clearPopups();
  await walkTo(114);
  tapText("进入");
  await until(() => tricks().checkType(FakeTricksTypeEm.BigWorldTinyMap));
  await untilRest();
  const { m_tanbao } = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName)!.ui.m_midBtns;
  // Taps whenever the button allows it, until the stage has gone past 114001, which shows that a
  // point was explored without stamina.
  await until(() => {
    if (canTap(m_tanbao)) tap(m_tanbao);
    return mgr().getStageOf(114) > 114001;
  });
  // The chapter's boss must not push in while the hero explores the dungeon.
  expect(isOpen(UINameConst.VQExploreTriggeredBossView)).toBe(false);
});

test("the server ends no side line on the player's word alone", async () => {
  const { server, player } = await startGame({ stock: { 411: 0 } });
  const finish = (subLineId: number, friendUsernames: string[] = []) =>
    server.act(player, ExploreSubLineFinishC2GS.with({ subLineId, friendUsernames }));
  const step = (stage: number) =>
    server.act(player, ExploreDungeonStepC2GS.with({ subLineId: 114, stage }));
  // Three undefined results are three acceptances. They come first because the refusals below
  // build on them: 102 is already finished and step 114001 already taken.
  expect([finish(102), finish(111), step(114001)]).toEqual([undefined, undefined, undefined]);
  // The calls run from top to bottom while the object is built. With no 411 in stock, 101 can't be
  // paid, and so 116, which follows it, stays closed.
  const refusals = {
    twice: finish(102),
    unpaid: finish(101),
    notOpen: finish(116),
    unfought: finish(110),
    oneHelperThrice: finish(109, ["npc:3", "npc:3", "npc:3"]),
    anothersHelper: finish(109, ["npc:10"]),
    stepTwice: step(114001),
    stepPastFight: step(114002),
  };
  // Keeps only the messages that were wrongly accepted, so a failure names them.
  expect(Object.entries(refusals).filter(([, refusal]) => !refusal)).toEqual([]);
});

test("a wheel gives each of its prizes once, and ends with the last", async () => {
  const { server, player } = await startGame({ stock: { MONEY: 100_000 } });
  const turn = () => server.act(player, ExploreRouletteTurnC2GS.with({ subLineId: 115 }));
  for (let turns = 0; turns < 21; turns++) turn();
  await play(100);
  const line = mgr()
    .getMapDataByMapId(1)
    ?.subLineArr.find(({ subLineId }) => subLineId === 115);
  // A Set drops repeats, so 21 turns that leave 21 different slots have given no prize twice.
  expect(new Set(line?.roulettes).size).toBe(21);
  // The 22nd turn takes the last prize and is accepted; the 23rd finds nothing left and is
  // refused.
  expect([Boolean(turn()), Boolean(turn())]).toEqual([false, true]);
});

test("from the map a stall sells, and a wheel turns to its last prize", async () => {
  const { player } = await startGame({ stock: { MONEY: 100_000 } });
  const land = landOf(player.data, 1)!;
  // Slots 0 to 20 are marked as won. That leaves one of the 22, so a single turn must end the
  // wheel.
  const wonBefore = Array.from({ length: 21 }, (_, slot) => slot);
  land.subLineArr.find(({ subLineId }) => subLineId === 115)?.roulettes.push(...wonBefore);
  // The client has to hear of the changed record, or the tip would show those prizes as still
  // open.
  player.send(land.copyOne());
  await walkTo(104);
  tapText("逛逛");
  const { ui: stall } = await opened(UINameConst.VQExploreSideEventShopView);
  const coins = DC.getItemCostNum("MONEY");
  tap(stall.m_list.cells[0].m_btn_buy);
  tap((await opened(UINameConst.VQRedeemShopBuyView)).ui.m_btn_ok);
  await play(600);
  expect(DC.getItemCostNum("MONEY")).toBeLessThan(coins);
  await closeReward();
  tap(stall.m_btn_back);
  await play(600);

  await walkTo(115);
  const { m_comp_reward: told } = (await opened(UINameConst.VQBigWorldNormalTip)).ui;
  const states = told.m_list_cost.cells.map(({ m_state }) => m_state.selectedPage);
  // The tip has to show 21 claimed prizes and, after them, the one that can still be won.
  expect(states).toEqual([...wonBefore.map(() => "claimed"), "normal"]);
  tapText("转一转");
  const wheel = await opened(UINameConst.VQTurntable2View);
  tap(wheel.ui.m_btn_reward);
  // The wheel needs time to run out before its prize appears.
  await play(12_000);
  await clearPopups();
  expect([finished(), wheel.ui.m_state.selectedIndex]).toEqual([[115], 1]);
  wheel.onClosePanel();
  await opened(UINameConst.VQBigWorldMapMainView);
  expectSameStock(player);
});

test("a first record adds its land; later ones tell only the side lines that are new", async () => {
  const { player } = await startGame();
  // Sends a record of land 10 with the given lines, and returns the ids the client then counts as
  // new.
  const push = async (...ids: number[]) => {
    const subLineArr = ids.map((subLineId) => ExploreSubLine.with({ subLineId }));
    player.send(ExploreMapInfo.with({ exploreMapId: 10, subLineArr }));
    await play(100);
    return mgr().newSubLineIds?.map((line) => line.subLineId);
  };
  // The pushes are awaited one after another. The first brings the land itself and gives
  // undefined; the second repeats 1001 and gives an empty list; the third gives just 1002.
  expect([await push(1001), await push(1001), await push(1002)]).toEqual([undefined, [], [1002]]);
  expect(reachedLands(DC.selfVo).at(-1)).toBe(10);
});

test("lists of lands that stand open have the next one as soon as it is reached", async () => {
  const { player } = await startGame();
  const { VQGodIdolMainView, VQExploreSideEventListView, VQBigWorldCaveListView } = UINameConst;
  const views: UIInfo[] = [VQGodIdolMainView, VQExploreSideEventListView, VQBigWorldCaveListView];
  // Without isCloseOther: false, opening one list could close the one before, and all three have
  // to be open when the land arrives.
  for (const view of views) FGUIManager.ins.createOrOpenPanel2(view, { isCloseOther: false });
  const lists = [
    (await opened(VQGodIdolMainView)).ui.m_lands,
    (await opened(VQExploreSideEventListView)).ui.m_list_maps,
    (await opened(VQBigWorldCaveListView)).ui.m_list,
  ];
  const before = lists.map(({ numItems }) => numItems);
  // The record carries a crack, since the list of caves has to grow along with the other two.
  const crack = sideLinesOf(10).find((line) => line.exploreSideType === ExploreEventType.Dixue)!;
  const subLineArr = [ExploreSubLine.with({ subLineId: crack.id })];
  player.send(ExploreMapInfo.with({ exploreMapId: 10, subLineArr }));
  await play(100);
  // Each list gains exactly one entry without being opened again.
  expect(lists.map(({ numItems }) => numItems)).toEqual(before.map((count) => count + 1));
});

test("a tip's mask closes it only over the map; that of a passing event ends with its time", async () => {
  const { server } = await startGame();
  const open = (args: string | number) => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBigWorldNormalTip, { args });
    return opened(UINameConst.VQBigWorldNormalTip);
  };
  // The same line is opened by its plain id and by a string of arguments. A click on the mask
  // leaves the first tip open and closes the second.
  for (const [args, stays] of [
    [113, true],
    ["113,1,0", false],
  ] as const) {
    const tip = await open(args);
    tip.ui.m_mask.event(NodeEvent.CLICK);
    await play(400);
    expect(isOpen(UINameConst.VQBigWorldNormalTip)).toBe(stays);
    // The tip that stayed is closed by hand, so the next round opens a fresh one.
    if (stays) tip.close();
    await play(400);
  }
  DC.selfVo.z7z8Data.boomData.copydata({ hintArr: [{ guid: "ab", cfgId: 1, eT: server.now + 8 }] });
  expect((await open("ab,1,1")).ui.m_lab_name.text).toBe("偷剑的笋鼠");
  // The event ends 8 seconds after it was set, so 8.5 seconds are enough for the tip to close by
  // itself.
  await play(8500);
  expect(isOpen(UINameConst.VQBigWorldNormalTip)).toBe(false);
});

test("a seat that waits for a teammate leads to the room, where he is invited", async () => {
  await startGame();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBigWorldNormalTip, { args: "103,1,0" });
  tap((await opened(UINameConst.VQBigWorldNormalTip)).ui.m_list_team.cells[1]);
  await opened(UINameConst.VQTeamCreateView);
});

test("no marker at the map's edge lies on an event in view, nor on its name or kind", async () => {
  await startGame();
  mgr().openBigWorldMapView(1);
  const { ui, _evtObjs } = await opened(UINameConst.VQBigWorldMapMainView);
  // Only points in the active state are compared; a marker may lie over the others.
  const open = [..._evtObjs].filter(([, { m_state }]) => m_state.selectedPage === "active");
  const met: string[] = [];
  let markers = 0;
  // Tries 20 scroll positions, from 0 to 1140, because the markers move as the map is scrolled.
  for (let x = 0; x < 1200; x += 60) {
    ui.m_map_scrollPanel.scrollPane.setPosX(x);
    await play(50);
    for (const marker of ui.m_dirs.children as UIObject[]) {
      markers++;
      const at = marker.localToGlobal(marker.width / 2, marker.height / 2);
      for (const [id, point] of open) {
        const { x: left, y: top } = point.localToGlobal(0, 0);
        // The guarded box is centred 110 right of and 100 below the point's corner, and reaches
        // 110 sideways and 120 up and down. With the corner at (300, 400), a marker centred at
        // (450, 450) is 40 and 50 away from that centre, and so counts as lying on the event.
        const isOver = Math.abs(at.x - left - 110) < 110 && Math.abs(at.y - top - 100) < 120;
        if (isOver) met.push(`${id} at ${x}`);
      }
    }
  }
  // Without the count of markers the test would pass even if none had been drawn.
  expect([markers > 0, met]).toEqual([true, []]);
});

test("the list marks a land's events as seen, once", async () => {
  await startGame();
  let saves = 0;
  E.ins.on(EventName.VQ_BIG_WORLD_SMALL_NEW_EVENT, {}, () => saves++);
  // The second visit finds the events already seen, so it must not raise the event again.
  for (let visit = 0; visit < 2; visit++) {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideEventListView, {});
    (await opened(UINameConst.VQExploreSideEventListView)).close();
    await play(400);
  }
  expect(saves).toBe(1);
});

test("the main screen's list counts a passing event down, and leads to the others", async () => {
  const { server } = await startGame();
  const { boomData } = DC.selfVo.z7z8Data;
  boomData.copydata({ hintArr: [{ guid: "ab", cfgId: 1, eT: server.now + 4 }] });
  await tapThrough("见闻");
  expect(textsOnScreen()).toContain("偷剑的笋鼠");
  // Four seconds use up the time the passing event had, so its row has to go while the list stays
  // open.
  await play(4000);
  expect(textsOnScreen()).not.toContain("偷剑的笋鼠");
  // With that row gone, the first cell belongs to another event, which has to open its tip.
  tap((await opened(UINameConst.VQBigWorldMiniMapEvtListView)).ui.m_list_evts.cells[0]);
  await opened(UINameConst.VQBigWorldNormalTip);
});
