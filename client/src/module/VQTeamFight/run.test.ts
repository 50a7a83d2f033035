/*
 * Plays whole team runs through the real windows of the client, against a server that lives in the
 * same process and whose clock the tests move. Most runs set out by a match or a created room, go
 * on through playOn until the awaited window stands, and finish with expectNothingHeld, which
 * proves that the main screen is free again. Lines are cut, silenced or kept down on the way. The
 * last tests check statistics, member health and ticket rules on small, handmade data.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { clock, liveCounts, tap, tapText, textsOnScreen } from "../../../../engine";
import { befriend } from "../../../../server/features/friends/ties";
import type { Player } from "../../../../server/Player";
import { grant } from "../../../../server/players";
import { play, reloadPage, until } from "../../../../testing/bench";
import { connectRival, expectSameStock, type Rival } from "../../../../testing/commands";
import { openBattleScreen, openSettlement, skipFight } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import type { MemoryNetwork } from "../../../../testing/MemoryNetwork";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn, type RunningGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { ActorType, eTeambattleType, ExploreEventType } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { ExploreMapInfo, ExploreSubLine } from "../../../message/game/ExploreMapMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { cTeamUser } from "../../../message/vq/teamData";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQExploreSideEventTbl, VQMonsterGroupTbl, VQTeamTreasureMonTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { checkCanFight } from "../combat/fightFlow";
import { tricks, worldMgr } from "../fakeWorld/scope";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { VQTeamGuideStep } from "../VQTeam/TeamQueries";
import { REALM_KEY } from "../VQTeam/rules";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import type { TeamRoom } from "../VQTeam/VQTeamData";
import { memberHp } from "./memberHp";
import { runStatistics } from "./runStatistics";

/**
 * The time limit that vitest gets for a long run: 900,000 ms are 15 minutes.
 */
const LONG_MS = 900_000;
/**
 * Player and rivals start from the same values, so no team is stronger by chance.
 */
const SETUP = { cLv: 12, shipGrade: 60 };
/** The hardest that there is, against a team of beginners. */
const TOO_STRONG = 62_010;
const FRIENDSHIP_COIN = 234;
const LAMP_OIL = 641;
/** A target of jumps. */
const TASKS = 1212;
/**
 * Tells how things stand at this moment, without waiting; opened is what waits for a window.
 */
const isOpen = ({ uiName }: { uiName: string }) =>
  FGUIManager.ins.getActivePanel(uiName) !== undefined;

/** Plays whatever the run brings until that view stands; the leader takes the right road. */
async function playOn<T>(test: () => T | undefined | false): Promise<T> {
  // The fights' world runs twenty times as fast, and stays so after playOn returns.
  worldMgr().setTimeScale(20);
  for (;;) {
    // Waits for the goal or for one of the three things that hold a run up: a battle, a fork or an
    // event.
    const found = await until(
      () =>
        test() ||
        openBattleScreen() ||
        FGUIManager.ins.getActivePanel(UINameConst.VQTeamSelectLineView.uiName) ||
        FGUIManager.ins.getActivePanel(UINameConst.VQTeamEvtTriggerView.uiName),
    );
    // The goal is asked again before anything is tapped, because it may stand together with a
    // battle or a window, which must then be left as it is.
    const aim = test();
    if (aim) return aim;
    if (found === openBattleScreen()) await skipFight();
    else if (isOpen(UINameConst.VQTeamSelectLineView)) {
      // The right road is chosen at each fork, which the test of the restarted server later reads
      // from fightLine.
      const { ui } = await opened(UINameConst.VQTeamSelectLineView);
      tap(ui.m_right);
      tap(ui.m_btn_enter);
      // Without this wait the next round of the loop would find the same window and tap it again
      // while it closes.
      await until(() => !isOpen(UINameConst.VQTeamSelectLineView));
    } else {
      tapText("一人一碗");
      await until(() => !isOpen(UINameConst.VQTeamEvtTriggerView));
    }
  }
}

/**
 * The common end of a run: nothing of it may keep the main screen, the world or the next fight
 * blocked.
 */
async function expectNothingHeld(): Promise<void> {
  // The chapter's world is loaded again.
  await play(1000);
  const { bar } = await mainScreen();
  // Compared as one object, so that a failure shows all six states together and not just the first
  // wrong one.
  expect({
    bar: bar.ui.visible,
    run: VQTeamCtrl.data.fightComp,
    free: checkCanFight(),
    inTeam: tricks().isInTeam(),
    paused: worldMgr().isPaused,
    special: FGUIManager.isSpecial(),
  }).toEqual({
    bar: true,
    run: undefined,
    free: true,
    inTeam: false,
    paused: false,
    special: false,
  });
}

// Walks the whole way by taps, then breaks the line twice at the cards: once before he has turned
// one, and once before the answer to his turn arrives.
test(
  "from the play hub to the map's boss, his card, and back",
  async () => {
    const { server, player, network } = await startOnMainScreen(SETUP);
    await tapThrough("玩法", "组队", "地图首领", "匹配队伍");
    await moveClock(server, 10);
    tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_agree);
    tap((await opened(UINameConst.VQTeamMapBossHallView)).ui.m_btn_ready);
    await moveClock(server, 60);
    // A tap as the boss falls.
    const refusal = "第2回合起可以跳过";
    // The text is sent in the same event that ends the fight, so that the check after 600 ms shows
    // whether it outlasts the battle screen.
    E.ins.once(EventName.VQ_END_FIGHT, null, () => FloatEffect.upItems(refusal));
    await skipFight();
    const sums = await opened(UINameConst.VQTeamMapBossSettlementView);
    await play(600);
    expect(textsOnScreen()).not.toContain(refusal);
    tap(sums.ui.m_btn_next);
    // At once: the window below would flash between the two.
    expect(isOpen(UINameConst.VQTeamSettlementNPCCardView)).toBe(true);
    const cards = await opened(UINameConst.VQTeamSettlementNPCCardView);
    await play(1500);
    // Nobody leaves without his card, also when the line was cut.
    const asked = vi.spyOn(VQTeamCtrl.data, "updateRoom");
    // The spy marks the moment when the room's state has come again over the new line; only after
    // that does the hidden close button prove anything.
    network.cut();
    await until(() => asked.mock.calls.length > 0);
    await play(600);
    expect(cards.ui.m_btn_close.visible).toBe(false);
    tap(cards.ui.m_btn_get);
    // About one frame: long enough for the tap to go out, too short for its answer, as the next
    // check makes sure.
    await play(16);
    // The answer is lost with the line, and the room has ended: he sees what he has turned.
    expect(cards.isOpened).toBe(false);
    network.cut();
    await until("翻到的都归你");
    expectSameStock(player);

    // Mates who have left the room already keep their faces.
    const { data } = VQTeamCtrl;
    const { m_card0, m_card1, m_card2 } = cards.ui;
    const faces = () => [m_card0, m_card1, m_card2].map(({ m_head }) => m_head.m_icon.icon);
    const before = faces();
    // Empties the list in place, while openedCard still tells who has turned which card. Drawing
    // the mates' cards again must then do without the member list.
    data.getRoom()?.teamMembers.splice(0);
    for (const { pos, username } of data.openedCard.values())
      if (username !== player.username) cards.onCardOpened(pos);
    // Three different faces, and the same ones as before: a set of size 3 rules out that all fell
    // back to one common picture.
    expect([new Set(faces()).size, faces()]).toEqual([3, before]);
    await tapThrough("离开");
    await opened(UINameConst.VQTeamMapBossMainView);
    expect(VQTeamCtrl.data.getRoom()).toBeUndefined();
    await expectNothingHeld();
  },
  LONG_MS,
);

// Here the mates are rivals with players of their own on the server. They have no windows, so the
// test sends their commands for them.
test(
  "three real players go from the hub to the map's boss; each has his card and coins, the leader more of them",
  async () => {
    const { server, player } = await startOnMainScreen(SETUP);
    // The friendship must stand before the list of teammates is opened, since the test looks for
    // both mates there by name.
    const mates = ["柳青", "石敢"].map((nickname) => {
      const mate = connectRival(server, { account: nickname, ...SETUP });
      mate.player.data.nickname = nickname;
      befriend(player, mate.player);
      return mate;
    });
    await tapThrough("玩法", "组队", "地图首领", "创建队伍", "找队友");
    const GUID = VQTeamCtrl.data.myRoomId!;
    const list = await opened(UINameConst.VQTeamFindTeammateView);
    for (const mate of mates) {
      const { nickname } = mate.player.data;
      const row = await until(() =>
        list.ui.m_list.cells.find(({ m_name }) => m_name.text === nickname),
      );
      tap(row.m_btn_invite);
      // Accepting is refused as long as the invitation has not reached the server, so it is tried
      // until the refusal is 0.
      await until(() => mate.ask(eCmdType.teamAcceptInvite, [], [GUID]).refusal === 0);
    }
    const hall = await opened(UINameConst.VQTeamMapBossHallView);
    for (const mate of mates) mate.ask(eCmdType.teamReady, [1], [GUID]);
    tap(hall.ui.m_btn_ready);
    await skipFight();
    await tapThrough("去翻牌", "领取奖励");
    // Gives each mate a card of his own: if card 2 is open, free is [1, 3], and the mates turn 1
    // and 3.
    const free = [1, 2, 3].filter((card) => !VQTeamCtrl.data.openedCard.has(card));
    const turn = (at: number) => mates[at].ask(eCmdType.teamFanpai, [free[at], 0], [GUID]).refusal;
    expect(turn(0)).toBe(0);
    await until("翻到的都归你");
    await tapThrough("离开");
    // The mates still look at the fight that he has skipped.
    await play(5000);
    expect([openBattleScreen(), VQTeamCtrl.data.fightComp]).toEqual([undefined, undefined]);
    expect([isOpen(UINameConst.VQTeamCreateView), hall.destroyed]).toEqual([true, true]);
    // Nobody watches the fight for the mates, so their reports that wave 1 has been seen are sent
    // by hand.
    for (const mate of mates) server.act(mate.player, eCmdType.teamWaveSeen, [1]);
    // The first mate has turned already, so the room waits for the second alone; after his turn it
    // can set out.
    await until("等石敢翻完牌就出发");
    expect(turn(1)).toBe(0);
    await until("人齐了，这就出发");

    const owedTo = (mate: Rival) => mate.ask(eCmdType.teamFriendshipCoinList).value2[1];
    expect(mates.map(owedTo)).toEqual([6, 6]);
    // Taken before the coins are collected, so that the leader's 11 are measured as a gain. Each
    // mate is owed 6, which is the difference that the title speaks of.
    const before = DC.getItemCostNum(FRIENDSHIP_COIN);
    VQTeamCtrl.rTeamFriendshipCoinGet();
    await until(() => DC.getItemCostNum(FRIENDSHIP_COIN) === before + 11);
    expectSameStock(player);
  },
  LONG_MS,
);

// One long story in three parts: a run that outlives a lost friend and a restart, the way back
// with its held gains, and a second run whose start the client misses.
test(
  "a friend drops out and the server restarts: the run goes on, and the next one starts clean",
  async () => {
    const game = await startOnMainScreen(SETUP);
    const friend = connectRival(game.server, { account: "柳青", ...SETUP });
    befriend(game.player, friend.player);
    const { data } = VQTeamCtrl;
    VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1);
    await opened(UINameConst.VQTeamCreateView);
    const GUID = data.myRoomId!;
    VQTeamCtrl.rSendTeamInvite(friend.player.username);
    await until(() => friend.ask(eCmdType.teamAcceptInvite, [], [GUID]).refusal === 0);
    VQTeamCtrl.rTeamMatchState(GUID, true, 1);
    await moveClock(game.server, 20);
    await moveClock(game.server, 6);
    const hall = await opened(UINameConst.VQTeamHallView);
    friend.ask(eCmdType.teamReady, [1], [GUID]);
    tap(hall.ui.m_btn_ready);
    await playOn(() => isOpen(UINameConst.VQTeamFightRewardView));
    // The server must see him as offline while he stays a member of the room; dropping the
    // connection as well keeps anything from being sent to him.
    friend.player.connection?.close();
    friend.player.connection = undefined;

    // From here on the new server and player count. The friend's old object belongs to the server
    // before the restart, so he is looked up again by name below.
    const { server, player } = await restartServer(game);
    await playOn(() => isOpen(UINameConst.VQTeamSettlementCardView));
    // One currency and one item, given in the middle of the run: their windows must not come up
    // before he is back.
    for (const gain of ["MONEY", LAMP_OIL]) player.send(grant(player, [[gain, 9]]));
    // One entry for each of the four waves: 2 is the right road that playOn takes at a fork, 0
    // stands where there was none.
    expect(data.fightLine.map(([line]) => line)).toEqual([0, 2, 0, 2]);
    await tapThrough("战况");
    const sums = await opened(UINameConst.VQTeamFightStatView);
    await until(game.player.data.nickname);
    // One group for each of the three members, also for the friend who dropped out, and damage
    // that is more than zero.
    expect([sums.groups.size, sums.dmgTotal > 0]).toEqual([3, true]);
    sums.close();
    await tapThrough("领取奖励");
    await until("翻到的都归你");
    await tapThrough("离开");
    await opened(UINameConst.VQTeamMainView);
    await opened(UINameConst.VQTeamCreateView);
    // What he has won in between waits for them.
    expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGetRewardView.uiName);
    await expectNothingHeld();

    // The room stays together, and sets out again once nobody looks at his card any more. He has to
    // find the new run by himself: the line is cut when it begins.
    const absent = server.findPlayer(friend.player.username)!;
    // He has no connection any more, so his card is settled at the server directly; otherwise the
    // room would go on waiting for him.
    server.act(absent, eCmdType.teamFanpai, [0, 1], [GUID]);
    // When the first wave of the old run began. A later time in the same place proves that the
    // data belongs to the new run.
    const [[, lastBegan]] = data.fightLine;
    await moveClock(server, 20);
    const next = await opened(UINameConst.VQTeamHallView);
    // Both gains stay above the hall, which opens by itself.
    for (const gain of ["金币", "魂灯油"]) {
      await until(gain);
      await tapThrough("点击空白处关闭");
    }
    await play(1000);
    tap(next.ui.m_btn_ready);
    await play(200);
    const { network } = game;
    // Set before the cut, so that the client cannot connect again at once and hear of the new run
    // as it begins.
    network.isUp = false;
    network.cut();
    server.act(absent, eCmdType.teamReady, [1], [GUID]);
    server.moveClock(10);
    network.isUp = true;
    await until(() => data.fightLine[0][1] > lastBegan);
    // Cards and fights of the first run must be gone; left over, they would make the new run look
    // partly played.
    expect([data.openedCard.size, data.waveFights.size]).toEqual([0, 0]);
    await playOn(() => data.waveFights.has(2));
  },
  LONG_MS,
);

// The same player comes back twice: in the middle of the run, where he walks on, and after its
// end, where his card still waits.
test(
  "whoever comes back after the run finds his card",
  async () => {
    const game = await startOnMainScreen(SETUP);
    VQTeamCtrl.setPassGuideStep(VQTeamGuideStep.Step5);
    await tapThrough("玩法", "组队", "组队秘境", "竹溪");
    const gate = await opened(UINameConst.VQTeamMainView);
    tap(gate.ui.m_btn_unlock);
    await tapThrough("知道了");
    tap(gate.ui.m_btn_match);
    await moveClock(game.server, 10);
    tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_agree);
    tap((await opened(UINameConst.VQTeamHallView)).ui.m_btn_ready);
    await playOn(() => isOpen(UINameConst.VQTeamFightRewardView));
    // The ways of a found item lead nowhere yet.
    JumpView.jump(TASKS);
    await play(500);
    expect(isOpen(UINameConst.VQTaskMainView)).toBe(false);

    // In the middle of it: he walks on.
    const again = async () => {
      // Like closing the game and opening it again: the client loses all it knew, while the same
      // server keeps the run.
      game.network.cut();
      game.network.server = game.server;
      reloadPage(game.server);
      await logIn();
      await mainScreen();
    };
    await again();
    // The road is open and the second wave is behind the server, but its fight has not been shown:
    // the heads still stand after wave 1.
    await playOn(() => VQTeamCtrl.getNextWave() > 2 && isOpen(UINameConst.VQTeamFightView));
    // Until the next fight has been shown, the heads keep what the event has given back.
    for (const [afterFirst] of VQTeamCtrl.data.fightLineHps) afterFirst.fill(5000);
    // Makes the open view draw again from the changed healths. 5000 ten-thousandths are 50%, so
    // the expected 65% contain 15 points that the event has given back.
    E.ins.event(EventName.VQ_TEAM_ROOM_INFO_UPDATE, VQTeamCtrl.data.myRoomId!);
    const road = FGUIManager.ins.getActivePanel(UINameConst.VQTeamFightView.uiName)!;
    expect([road._wave, road.ui.m_head0.m_percent.text]).toEqual([1, "65%"]);

    game.network.cut();
    // The server plays the run to its end while nobody is connected, so the card window must open
    // from the state that the login brings.
    game.server.moveClock(600);
    await again();
    await opened(UINameConst.VQTeamSettlementCardView);
    await tapThrough("领取奖励");
    await until("翻到的都归你");
    await tapThrough("离开");
    await opened(UINameConst.VQTeamMainView);
    await expectNothingHeld();
  },
  LONG_MS,
);

/** The side line that leads to that fight. */
function openSideLine({ data }: Player, event: number): void {
  // The event must stand in the table, because nothing below copes with a missing line.
  const line = VQExploreSideEventTbl.getAllCfg().find(
    ({ exploreSideType, exploreSideEventId }) =>
      exploreSideType === ExploreEventType.TeamChallenge && exploreSideEventId === event,
  )!;
  const land = ExploreMapInfo.with({
    exploreMapId: line.geologyId,
    subLineArr: [ExploreSubLine.with({ subLineId: line.id })],
  });
  const { exploreMapList } = data.exploreMapUserData;
  // Replaces the content in place: the array stays the same object, and this land is the only one
  // left in it.
  exploreMapList.splice(0, exploreMapList.length, land);
}

/** From a match of strangers into the run. */
async function setOutMatched(kind: eTeambattleType, land: number): Promise<RunningGame> {
  const game = await startOnMainScreen(SETUP);
  const { server, player } = game;
  // A side line's fight needs the line to be open on the player first, so this comes before the
  // match.
  if (kind === eTeambattleType.subTeam) openSideLine(player, land);
  VQTeamCtrl.rTeamAutoMatch(kind, land);
  await moveClock(server, 10);
  tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_agree);
  tap((await opened(UINameConst.VQTeamHallView)).ui.m_btn_ready);
  return game;
}

/** In the frame in which the next fight leaves the screen. */
function atFightEnd(act: () => void): void {
  // A fresh object as the listener's owner, so that taking it off by owner touches no other
  // listener.
  const caller = {};
  E.ins.on(EventName.OPEN_CLOSE_PANEL, caller, (isOpened, name) => {
    // The event also tells of openings and of other windows; the closing of the battle screen is
    // what counts here.
    if (isOpened || name !== UINameConst.VQCombat.uiName) return;
    // Taken off before act runs, so that a window which act closes cannot call it a second time.
    E.ins.offAllCaller(caller);
    act();
  });
}

function goOffline(network: MemoryNetwork): void {
  // The order matters: with the network still up, the cut line could be replaced at once. Whoever
  // calls this sets isUp to true again.
  network.isUp = false;
  network.cut();
}

// Breaks the line at three ends of a fight, each time in another way: cut and kept down, silent in
// one direction, and down while a window's script is being fetched.
test(
  "a line that breaks as a fight ends neither holds the run up nor begins it again",
  async () => {
    const { server, player, network, errors } = await setOutMatched(eTeambattleType.lingjing, 1);
    const { VQTeamFightRewardView, VQTeamSelectLineView } = UINameConst;
    // The reward window must come without the server; the fork behind it is awaited only after the
    // network is up again.
    atFightEnd(() => goOffline(network));
    await playOn(() => isOpen(VQTeamFightRewardView));
    network.isUp = true;
    await playOn(() => isOpen(VQTeamSelectLineView));

    // His report arrives, but not the server's question which way to go.
    await playOn(() => VQTeamCtrl.data.fightComp?._currWave === 3);
    await playOn(openBattleScreen);
    atFightEnd(() => network.silence());
    await playOn(() => isOpen(VQTeamFightRewardView));
    // Reports wave 3 at the server itself, so that it counts there although nothing comes back to
    // him over the silent line.
    server.act(player, eCmdType.teamWaveSeen, [3]);
    await until("等队友看完这一场");
    // A silent line does not end by itself here. Cutting it makes the client connect anew, and the
    // fork that it missed comes with the room's state.
    network.cut();
    await until(() => isOpen(VQTeamSelectLineView));

    // The cards' script does not come either: they wait until the line is back.
    const { VQTeamSettlementCardView: cards } = UINameConst;
    // Kept before the spy takes its place; otherwise the stand-by below would call itself without
    // end once the network is up.
    const fetch = cards.view!;
    vi.spyOn(cards as Required<typeof cards>, "view").mockImplementation(async () =>
      network.isUp ? fetch.call(cards) : Promise.reject(new Error("offline")),
    );
    // Offline, he is led to the main view, because the cards cannot be loaded; they open as soon
    // as the line is back.
    atFightEnd(() => goOffline(network));
    await playOn(() => isOpen(UINameConst.VQTeamMainView));
    network.isUp = true;
    await opened(UINameConst.VQTeamSettlementCardView);
    // The failed fetch is reported exactly once. splice also empties the list, so that this
    // expected error is not left in it.
    expect(errors.splice(0)).toHaveLength(1);
    await tapThrough("领取奖励");
    await until("翻到的都归你");
    await tapThrough("离开");
    await opened(UINameConst.VQTeamMainView);
    await expectNothingHeld();
  },
  LONG_MS,
);

// Both kinds run through the same steps; the land is the row of the gate in the one case and the
// event of the side line in the other.
test.each([
  { run: "a gate's", kind: eTeambattleType.mainLevel, land: 1 },
  { run: "a side line's", kind: eTeambattleType.subTeam, land: 103 },
])(
  "$run run has no forks and costs no ticket",
  async ({ kind, land }) => {
    await setOutMatched(kind, land);
    // What he looks at as the fight begins does not come up again after the run.
    const road = await opened(UINameConst.VQTeamFightView);
    // Kept now, because data.fightComp is undefined after the run, and the last check still needs
    // the object.
    const run = VQTeamCtrl.data.fightComp!;
    const { VQTeamFightMapView: map, VQTipsPlayerInfoView: card } = UINameConst;
    FGUIManager.ins.createOrOpenPanel2(map);
    await opened(map);
    road._showOtherPlayerInfo(VQTeamCtrl.data.getRoom()!.teamMembers.at(-1)!.username);
    await opened(card);
    // The two kinds of run may end in different card windows, so whichever is open first is taken.
    const cards = await playOn(
      () =>
        FGUIManager.ins.getActivePanel(UINameConst.VQTeamSettlementNPCCardView.uiName) ??
        FGUIManager.ins.getActivePanel(UINameConst.VQTeamSettlementCardView.uiName),
    );
    // Read before the card is turned, so that the comparison below shows whether turning has cost
    // a ticket.
    const tickets = VQTeamCtrl.getTicketsRealNum();
    // A quick thumb does not wait until the cards lie.
    tap(cards.ui.m_btn_get);
    await until("翻到的都归你");
    await tapThrough("离开");
    await until(() => cards.destroyed);
    expect([isOpen(map), isOpen(card)]).toEqual([false, false]);
    expect(VQTeamCtrl.getTicketsRealNum()).toBe(tickets);
    await expectNothingHeld();
    // The finished run must have let go of all its listeners, timers and tweens; one left behind
    // would act on a later run.
    expect(liveCounts(run)).toEqual({ listeners: 0, timers: 0, tweens: 0 });
  },
  LONG_MS,
);

function meetTooStrong(): void {
  // The table is shared by all tests of this file, so the spy is taken back when the test
  // finishes, also when it fails.
  const getCfg = vi.spyOn(VQTeamTreasureMonTbl, "getCfg");
  onTestFinished(() => getCfg.mockRestore());
  // The copy inherits every other field from the first row and covers monster_group with its own
  // value, so the row itself stays unchanged.
  getCfg.mockImplementation(() =>
    Object.assign(Object.create(VQTeamTreasureMonTbl.rows[0]), { monster_group: [TOO_STRONG] }),
  );
}

// A loss in the first wave pays no card. Both cases differ in when the client hears that the room
// has ended.
test.each(["holds", "breaks"])(
  "a run that is lost at once shows its end once, and leads back without a card: the line %s",
  async (line) => {
    meetTooStrong();
    const { network } = await setOutMatched(eTeambattleType.lingjing, 1);
    if (line === "breaks") atFightEnd(() => goOffline(network));
    const end = await playOn(openSettlement);
    // With the line up the room is gone by the time the settlement shows; offline the client still
    // holds it. Closing must lead to the main view either way.
    expect(VQTeamCtrl.data.getRoom() === undefined).toBe(line === "holds");
    end.close();
    await opened(UINameConst.VQTeamMainView);
    network.isUp = true;
    // Only the new connection can tell him that the room has ended, so in the broken case this
    // waits for it.
    await until(() => !VQTeamCtrl.data.getRoom() && !worldMgr().isPaused);
    expect(isOpen(UINameConst.VQTeamSettlementCardView)).toBe(false);
    await expectNothingHeld();
  },
  LONG_MS,
);

test(
  "a run that is lost on its way says so, and pays what it has reached",
  async () => {
    await setOutMatched(eTeambattleType.lingjing, 1);
    await playOn(() => isOpen(UINameConst.VQTeamFightRewardView));
    // The old values are noted beside their rows, because the rows themselves are changed and
    // other tests read them too.
    const groups = VQMonsterGroupTbl.rows.map((row) => ({ row, attAdj: row.attAdj }));
    onTestFinished(() => groups.forEach(({ row, attAdj }) => (row.attAdj = attAdj)));
    // Raised after the first wave has been won, so that the team falls in the second and has still
    // reached something to be paid for.
    for (const { row } of groups) row.attAdj = 1_000_000;
    const said = notices();
    await playOn(() => isOpen(UINameConst.VQTeamSettlementCardView));
    expect(said).toEqual(["第2波没打过"]);
    await until("竹溪·半盏 评级 丁等");
  },
  LONG_MS,
);

// He keeps the settlement open while the server's clock passes the start of the next run; closing
// it must bring him into that battle, not back to the hall.
test(
  "whoever lingers at the end of a lost run finds his team in the next",
  async () => {
    const { server } = await startOnMainScreen(SETUP);
    meetTooStrong();
    VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1);
    await opened(UINameConst.VQTeamCreateView);
    VQTeamCtrl.rTeamMatchState(VQTeamCtrl.data.myRoomId!, true, 1);
    await moveClock(server, 20);
    await moveClock(server, 6);
    tap((await opened(UINameConst.VQTeamHallView)).ui.m_btn_ready);
    const end = await playOn(openSettlement);
    await moveClock(server, 90);
    end.close();
    await until(openBattleScreen);
  },
  LONG_MS,
);

test("the light of a box stops at what the server has drawn, on a slow phone in the same time", async () => {
  await startOnMainScreen(SETUP);
  const drawn = InventoryAddGS2C.with({ itemArr: [ItemGS2C.with({ id: 241, num: 24 })] });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamTurntableView, { args: [3, drawn] });
  const { ui } = await opened(UINameConst.VQTeamTurntableView);
  await until(() => ui.m_item0.m_c1.selectedPage === "lit");
  // 25 steps of 200 ms make 5000 ms. Such long frames must not stretch the light's run, which has
  // to be over by then.
  for (let ms = 0; ms < 5000; ms += 200) clock.step(200);
  // The drawn prize, 24 of item 241, stands in the fifth cell of box 3, and the light must end
  // there.
  expect(ui.m_item4.m_c1.selectedPage).toBe("won");
  expect(ui.m_item4.m_item.m_count.text).toBe("x24");
});

test("what a hero's treasures do in a run stands beside him, what he summons has done it for him", () => {
  const hero = { type: ActorType.Hero, uid: 7, pos: 0, team: 0 } as ActorInitParams;
  const sumOf = (uid: number, damage: number) =>
    Object.assign({ uid, damage }, { beDamage: 0, heal: 0, lastHP: 1, maxHP: 1 });
  // A summoned unit names its summoner by uid; its 4 damage must be added to hero 7 and give it no
  // row of its own.
  const summon = Object.assign(sumOf(12, 4), { summoner: 7 });
  const statistics = [{ blue: [sumOf(7, 10), sumOf(-7, 5), summon], red: [] }];
  const fight = { turns: [], redUnits: [], blueUnits: [[hero]], statistics };
  // The same fight twice shows that fights are added up: the hero has 2 × (10 + 4) = 28, his
  // treasure under uid -7 has 2 × 5 = 10.
  const { units, statMap } = runStatistics([fight, fight]);
  expect(units.map(({ uid, isLingbao }) => [isLingbao, statMap.get(uid)?.damage])).toEqual([
    [false, 28],
    [true, 10],
  ]);
});

// The first row gives (10,000 + 5000 + 1) / 3, cut down to 5000. In the second, slot 3 points past
// the two pets and is left out instead of counting as 0. In the third, 9800 + 500 stops at 10,000.
test.each([
  { whose: "three fighters", pos: [9, 1, 2], left: [10_000, 5000, 1], relief: 0, hp: 5000 },
  {
    whose: "a hero and a pet that has left",
    pos: [9, 3, 0],
    left: [9800, 0, 0],
    relief: 0,
    hp: 9800,
  },
  { whose: "a hero who needs little", pos: [9, 0, 0], left: [9800, 0, 0], relief: 500, hp: 10_000 },
  { whose: "nobody", pos: [0, 0, 0], left: [0, 0, 0], relief: 500, hp: 0 },
])("the health of $whose is $hp", ({ pos, left, relief, hp }) => {
  const { data } = VQTeamCtrl;
  const user = Object.assign(new cTeamUser(), { pos, pet: ["a", "b"] });
  data.myRoomId = "room";
  data.teamRooms.set("room", { teamMembers: [undefined, user] } as Partial<TeamRoom> as TeamRoom);
  data.run.fightLine = [
    [0, 1],
    [2, 1],
  ];
  data.run.fightLineHps = [[], [[], left.flatMap((own) => [7, own, 7])]];
  expect(memberHp(1, 2, relief)).toBe(hp);
});

test("a key in the bag still turns a card when neither tickets nor purchases are left", async () => {
  await startOnMainScreen({ ...SETUP, stock: { [REALM_KEY]: 1 } });
  const { data } = VQTeamCtrl;
  VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1, 1);
  await until(() => data.getRoom());
  const now = ServerTime.serverTime;
  // No ticket and 99 purchases leave no times, so m_hasTimes shows page 0. The one key from the
  // stock is all that keeps the button from being grey.
  Object.assign(data, { tickets: 0, ticketsTime: now, ticketsBuy: 99, ticketsBuyTime: now });
  FGUIManager.ins.show(UINameConst.VQTeamSettlementCardView);
  const { ui } = await opened(UINameConst.VQTeamSettlementCardView);
  expect([ui.m_hasTimes.selectedIndex, ui.m_btn_get.grayed]).toEqual([0, false]);
  // The key is not spent silently: the tap has to bring up the question whether to use it.
  tap(ui.m_btn_get);
  await until("是否使用背包中的灵境秘钥?");
});
