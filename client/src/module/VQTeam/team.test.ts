/*
 * Plays the client's team screens and VQTeamCtrl against a running test server. The player acts by
 * taps and controller calls, while rivals send their commands straight to the server; what comes
 * back is read from the controller's data, the open panels, the heard events and the notices. A
 * request needs time to travel, so steps wait with until or play before they check, and moveClock
 * brings on what hangs on seconds or days. The game and its data are set up anew before each test,
 * and a restart or a reload in between shows what outlives the connection.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { sound, tap, tapText, timer } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type FightLine, fromJson } from "../../../message/commands";
import { enumChatType, eTeambattleType, PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { cTeamUserBase2, TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import { setUpPlayer } from "../../../../server/features/development";
import { befriend } from "../../../../server/features/friends/ties";
import { hasApplied } from "../../../../server/features/lobby";
import { allRooms, findRoom } from "../../../../server/features/team/rooms";
import { play, reloadPage, until } from "../../../../testing/bench";
import { connectRival } from "../../../../testing/commands";
import { battleScreen } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn, type RunningGame, startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import type { UI_Ladder } from "../../../res/ui/VQLevelLayerView";
import { FGFightPractice } from "../../debug/fightTrials";
import { ChatManager } from "../../manager/ChatManager";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  VQMapBossTbl,
  VQMonsterGroupTbl,
  VQTeamTreasureSetTbl,
  VQTeamTreasureTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { endFight } from "../combat/fightFlow";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQTeamCtrl } from "./VQTeamCtrl";
import { DoubleTakeState } from "./TeamRewards";
import { type VQTeamData, VQTeamInvitationLetter } from "./VQTeamData";

const { lingjing } = eTeambattleType;
/**
 * The rivals get the same values as the player, so a test that needs somebody unfit has to make
 * him up itself.
 */
const SETUP = { cLv: 12, shipGrade: 40 };
const LONG_LEVEL = 27003;
/**
 * Gives the active panel, or undefined when there is none, so it serves as a condition for until
 * as well as a value to compare.
 */
const open = (name: string) => FGUIManager.ins.getActivePanel(name);

let game: RunningGame;
/**
 * Taken once per test. After reloadPage the tests read VQTeamCtrl.data afresh, while after
 * restartServer they go on with this one.
 */
let data: VQTeamData;

beforeEach(async () => {
  game = await startGame(SETUP);
  data = VQTeamCtrl.data;
});

/**
 * Account and nickname are the same text, so a test can find him on the screen by the name it has
 * passed here.
 */
function rivalOf(nickname: string) {
  const rival = connectRival(game.server, { account: nickname, ...SETUP });
  rival.player.data.nickname = nickname;
  return rival;
}

// One room from its making to its second wave: the friend takes seat 1 by invitation, the search
// fills the rest, the places are changed, the fight starts, and the server restarts in the middle
// of the run.
test("a friend is asked along, a resident found, and the run goes on after a restart", async () => {
  const friend = rivalOf("柳青");
  befriend(game.player, friend.player);
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => open("VQTeamCreateView"));
  tapText("找队友");
  await until("柳青");
  await play(500);
  const { m_list } = FGUIManager.ins.getActivePanel(UINameConst.VQTeamFindTeammateView.uiName)!.ui;
  const row = m_list.cells.find((cell) => cell.m_name.text === "柳青")!;
  tap(row.m_btn_invite);
  await until("30秒");
  // A refusal of 0 means that the server has agreed; the seat on the client fills a little later,
  // which the next line waits for.
  expect(friend.ask(eCmdType.teamAcceptInvite, [], [data.myRoomId!]).refusal).toBe(0);
  await until(() => data.getRoom()?.teamMembers[1]);

  // The window for finding mates is closed first, because the search is begun from the room's own
  // screen.
  open("VQTeamFindTeammateView")!.close();
  tapText("匹配");
  await until("停止匹配");
  await moveClock(game.server, 20);
  await play(2000);
  await moveClock(game.server, 5);
  await until(() => open("VQTeamHallView"));
  expect(data.matching).toBe(false);

  // Until the answer he sees the old places: a second change of these would spoil the first.
  const room = data.getRoom()!;
  const [first, second, third] = room.pos;
  VQTeamCtrl.rTeamFightPos([second, first, third]);
  VQTeamCtrl.rTeamFightPos([first, third, second]);
  VQTeamCtrl.rTeamPos(room.GUID, 0, 1);
  VQTeamCtrl.rTeamPos(room.GUID, 1, 2);
  await play();
  // Four changes went out before play let an answer in, and only the first has held: [first,
  // second, third] became [second, first, third]. Had the swap of 0 and 1 been carried out as
  // well, the old order would be back.
  expect(data.getRoom()!.pos).toEqual([second, first, third]);
  const own = data.getRoom()!.teamMembers.find((user) => user?.username === game.player.username);
  // The same change seen from the member's side: his own places now carry the hero's mark at index
  // 1.
  expect(own?.pos.indexOf(TEAM_SLOT_HERO)).toBe(1);

  // Listening begins before anybody is ready, or the start could slip by unheard.
  const started = heard(EventName.VQ_TEAM_FIGHT_START);
  friend.ask(eCmdType.teamReady, [1], [data.myRoomId!]);
  tapText("准备");
  await play();
  await moveClock(game.server, 12);
  // Compared as a whole list, so a second start event would fail here too.
  expect(started).toEqual([[EventName.VQ_TEAM_FIGHT_START, 1]]);
  // A second number above 0 marks a wave as done. This is wave 1, which is why the next wave after
  // the restart is 2.
  expect(data.fightLine[0][1]).toBeGreaterThan(0);

  const GUID = data.myRoomId;
  // The restart gives back a new running game, and what follows has to use that one. The room must
  // come back under the same GUID, not as a new room.
  game = await restartServer(game);
  await until(() => data.getRoom()?.GUID === GUID);
  expect(VQTeamCtrl.getNextWave()).toBe(2);
});

test("a gain that shows as the player is let into a room stays above it", async () => {
  const leader = rivalOf("柳青");
  // The answer to teamCreate carries the room as JSON in value1[1]. Other tests take the GUID from
  // there in the same way.
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  const gain = new InventoryAddGS2C();
  gain.addCurrency("GOLD", 5);
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, gain]);
  await opened(UINameConst.VQGetRewardView);
  // The application is made on the server in the player's name, not through VQTeamCtrl.rTeamApply,
  // so being let in meets a client that did not ask for it by its own call.
  game.server.act(game.player, eCmdType.teamApply, [], [GUID]);
  leader.ask(eCmdType.teamApplyJoin, [], [game.player.username]);
  await opened(UINameConst.VQTeamCreateView);
  // The room's screen is open by now; the pause gives it time to push itself to the top, if it
  // were going to.
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGetRewardView.uiName);
});

test("whoever is put out of a room is gone, and his card does not come for it", async () => {
  const friend = rivalOf("柳青");
  befriend(game.player, friend.player);
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  const { ui } = await opened(UINameConst.VQTeamCreateView);
  VQTeamCtrl.rSendTeamInvite(friend.player.username);
  // The invitation may still be on its way to the server when the friend first answers, so he
  // repeats his acceptance until it is no longer refused.
  await until(() => friend.ask(eCmdType.teamAcceptInvite, [], [data.myRoomId!]).refusal === 0);
  await until("柳青");
  // The button lies on the seat, and a click on the seat asks for its player's card. If the click
  // went on to the seat, the card of the man just put out would open.
  tap(ui.m_seat1.m_btn_kick);
  await until(() => !data.getRoom()?.teamMembers[1]);
  // The card would come with a later answer, so its absence counts only after a pause.
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQTeamCreateView.uiName);
  // The counter-check: a tap on a taken seat does put another page on top, so the check above
  // would have noticed one.
  tap(ui.m_seat0);
  await until(() => FGUIManager.ins.topPageName !== UINameConst.VQTeamCreateView.uiName);
});

test("whoever cannot come along, or has found a team meanwhile, is not offered", async () => {
  const said = notices();
  const friend = rivalOf("柳青");
  befriend(game.player, friend.player);
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1); // tapped while his room is on its way
  await until(() => open("VQTeamCreateView"));
  tapText("找队友");
  const view = await opened(UINameConst.VQTeamFindTeammateView);
  await until("柳青");
  // Looked up anew at each use, since the list may have been filled again and the name may sit in
  // another cell.
  const rowOf = (name: string) =>
    view.ui.m_list.cells.find((cell) => cell.m_name.text === name)!.m_btn_invite;
  // The friend founds his own room while his row still offers an invitation. The row learns of it
  // from the tap that follows.
  const { GUID } = fromJson(friend.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  tap(rowOf("柳青"));
  await until(() => rowOf("柳青").title === "有队了");
  // Now the row is out of date the other way round: it says he has a team when he has none. The
  // click still gets the old reason, and after it the row offers the invitation again.
  friend.ask(eCmdType.teamLeave, [], [GUID]);
  rowOf("柳青").fireClick(); // so soon, a tap would be the second of a double one
  await until(() => rowOf("柳青").title === "邀请");
  friend.ask(eCmdType.teamCreate, [lingjing, 1, 1]);
  // No click this time: the event alone has to bring the row up to date.
  E.ins.event(EventName.VQ_FRIEND_ONLINE_REFRESH);
  await until(() => rowOf("柳青").title === "有队了");

  const novice = { username: "石敢", nickname: "石敢", isOnline: true, isMatch: false };
  // The list is handed to the window directly, with isMatch false, which no rival made from SETUP
  // would give.
  view.onReceiveInviteList([Object.assign(new cTeamUserBase2(), novice)]);
  rowOf("石敢").fireClick(); // so soon, a tap would still be meant for the other
  const inTeam = "他已经有队伍了";
  // Three clicks, three notices in order: two on the friend while his row or the server had him in
  // a team, one on the novice. The search asked for at the top adds none, or the list would be
  // longer.
  expect([rowOf("石敢").grayed, said]).toEqual([true, [inTeam, inTeam, "他还去不了那里"]]);
});

test("an invitation floats up, is accepted by tap, and the leader's going ends the room", async () => {
  const said = notices();
  const leader = rivalOf("柳青");
  // Founds a room for the host, invites the player and waits until the letter has arrived, so the
  // GUID it returns is surely a key of invitationLetter at that moment.
  const invite = async (host = leader): Promise<string> => {
    const { GUID } = fromJson(host.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
    host.ask(eCmdType.teamInvite, [lingjing, 1, 1], [game.player.username]);
    await until(() => data.invitationLetter.has(GUID));
    return GUID;
  };
  const GUID = await invite();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamInviteListView, { args: [0] });
  await until("同意");
  await play(500); // the drawer comes in from the edge
  tapText("同意");
  await until(() => open("VQTeamCreateView"));
  // Accepting uses the letter up: the room is his and no letter is left.
  expect([data.myRoomId, data.invitationLetter.size]).toEqual([GUID, 0]);
  expect(open("VQTeamInviteListView")).toBeUndefined();
  // A function, not a number, so that each call counts the messages present at that moment.
  const words = () => ChatManager.ins.getChatVoArr([enumChatType.team]).length;
  ChatManager.ins.sendChat(enumChatType.team, "带上干粮");
  await until(() => words() === 1);
  // The question whether to leave is left open on purpose, so that the room ends beneath it.
  tap((await opened(UINameConst.VQTeamCreateView)).ui.m_btn_leave);
  await until(() => open("TipsSelectView"));
  leader.ask(eCmdType.teamLeave, [], [GUID]);
  // The question whether he leaves goes with the room.
  await until(() => !open("VQTeamCreateView") && !open("TipsSelectView"));
  // The team's chat is emptied with the room: one message before, none now.
  expect([data.getRoom(), said.at(-1), words()]).toEqual([undefined, "队长解散了队伍", 0]);

  // The argument is worked out first: invite founds the room and waits for the letter, and then
  // the leader leaves it. What the player holds is a letter to a room that is gone.
  leader.ask(eCmdType.teamLeave, [], [await invite()]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamInviteListView, { args: [0] });
  await until("同意");
  await play(500);
  tapText("同意");
  // A letter that leads nowhere is used up by the attempt too, and a notice says why.
  await until(() => data.invitationLetter.size === 0);
  expect(said.at(-1)).toBe("队伍已失效");

  // The three invitations arrive one after another. The first room is then dissolved, and the
  // first two letters are accepted without a pause between: the dead one must not keep the second
  // from being honoured, and the third, untouched, stays in the list.
  const letters = [await invite(), await invite(rivalOf("石敢")), await invite(rivalOf("阿九"))];
  leader.ask(eCmdType.teamLeave, [], [letters[0]]);
  for (const letter of letters.slice(0, 2)) VQTeamCtrl.rTeamAcceptInvite(letter);
  await until(() => data.myRoomId === letters[1]);
  expect([...data.invitationLetter.keys()]).toEqual([letters[2]]);
});

test("whoever waits to be let in hears why it will not be", async () => {
  const said = notices();
  const leader = rivalOf("柳青");
  const roomOf = (host: typeof leader): string =>
    fromJson(host.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]).GUID;
  // The array is filled from left to right, but both rooms stand before the first application goes
  // out.
  const [other, GUID] = [roomOf(rivalOf("石敢")), roomOf(leader)];
  // Of two rooms he waits for the latter.
  for (const room of [other, GUID]) VQTeamCtrl.rTeamApply(room);
  await until(() => data.applyGuid === GUID);
  // Lets the requests reach the server, so that the next check reads its state after both
  // applications.
  await play();
  // Asked of the server, not of the client: the earlier application has really been withdrawn, and
  // that leader can no longer let him in.
  expect(hasApplied(game.player, findRoom(game.server, other)!)).toBe(false);
  expect(open("VQTeamApplyingView")).toBeDefined();
  leader.ask(eCmdType.teamLeave, [], [GUID]);
  await until(() => !open("VQTeamApplyingView"));
  expect(said.at(-1)).toBe("这支队伍已经散了");

  const next = roomOf(leader);
  // The search is under way when he applies. The application is accepted, but the leader's consent
  // fails on the search, and the waiting screen closes with that reason.
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  VQTeamCtrl.rTeamApply(next);
  await until(() => open("VQTeamApplyingView"));
  leader.ask(eCmdType.teamApplyJoin, [], [game.player.username]);
  await until(() => !open("VQTeamApplyingView"));
  expect(said.at(-1)).toBe("先停下匹配，才能进别的队伍");
});

test("an invitation that the line has held back counts from when it was written", async () => {
  const { server, network, player } = game;
  const leader = rivalOf("柳青");
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  // Held, not cut: the letter is written now and delivered after the 20 seconds that the server's
  // clock is moved by.
  network.isHeld = true;
  const written = server.now;
  leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [player.username]);
  server.moveClock(20);
  network.isHeld = false;
  const letter = await until(() => data.invitationLetter.get(GUID));
  // Counted from its arrival, the letter would be 20 seconds younger than it is and would stay on
  // the client's list that much too long.
  expect(letter.time).toBe(written);
});

test("who has applied and then comes by a letter stands on the leader's list no longer", async () => {
  const mate = rivalOf("柳青");
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => open("VQTeamCreateView"));
  const GUID = data.myRoomId!;
  mate.ask(eCmdType.teamApply, [], [GUID]);
  await until(() => data.applyList.size === 1);
  // The leader invites the very man whose application he already has. When that man joins by the
  // letter, his application must go too, though nobody has answered it.
  VQTeamCtrl.rSendTeamInvite(mate.player.username);
  await play();
  mate.ask(eCmdType.teamAcceptInvite, [], [GUID]);
  await until(() => data.applyList.size === 0);
});

test("an invitation and an application that are agreed to at the same moment are both good", async () => {
  const leader = rivalOf("柳青");
  const { GUID } = fromJson(leader.ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  const name = game.player.username;
  game.server.act(game.player, eCmdType.teamApply, [], [GUID]);
  leader.ask(eCmdType.teamInvite, [lingjing, 1, 1], [name]);
  await until(() => data.invitationLetter.size === 1);
  // Begun after the letter has come, so that only what the two consents say is counted.
  const said = notices();
  VQTeamCtrl.rTeamAcceptInvite(GUID);
  // No wait stands between the player's acceptance and these answers. At least the second time the
  // leader agrees to something already settled, and that is still neither a refusal nor an error:
  // both numbers are 0.
  for (let time = 0; time < 2; time++) {
    const { refusal, value2 } = leader.ask(eCmdType.teamApplyJoin, [], [name]);
    expect([refusal, value2[1]]).toEqual([0, 0]);
  }
  await until(() => data.myRoomId === GUID);
  // A late complaint would arrive within this pause; without it the empty list would prove little.
  await play(600);
  expect(said).toEqual([]);
});

test("a search from the screen of the map's boss ends with it, also before the server has begun it", async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMapBossMainView);
  const boss = await opened(UINameConst.VQTeamMapBossMainView);
  await play(600);
  const said = notices();
  // While the line is held, the server has not heard of the search when the screen closes. Both
  // requests arrive after the release, and the later one has to win.
  game.network.isHeld = true;
  tapText("匹配队伍");
  boss.close();
  await play(600);
  game.network.isHeld = false;
  await until(() => said.length > 0);
  expect([data.matching, said]).toEqual([false, ["您取消了匹配"]]);
});

test("a search for one land shows at its own gate only, and outlasts a look at the map's boss", async () => {
  // Opens the gate of one land, reads the title of its search button after a good second, and
  // closes it again, so that the next call opens it anew for another land.
  const titleAt = async (land: number) => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMainView, { args: land });
    const gate = await opened(UINameConst.VQTeamMainView);
    await play(1100);
    const { title } = gate.ui.m_btn_match;
    gate.close();
    await play(500);
    return title;
  };
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await until(() => data.matching);
  // The two gates are visited one after the other. The search is for land 1, so there the button
  // stops it, while at land 2 it offers a new one.
  expect([await titleAt(1), await titleAt(2)]).toEqual(["取消匹配", "匹配队伍"]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMapBossMainView);
  const boss = await opened(UINameConst.VQTeamMapBossMainView);
  await play(600);
  // Unlike in the test above, this search was not begun on the boss's screen, so closing that
  // screen must leave it alone.
  boss.close();
  await play(600);
  expect(data.matching).toBe(true);
});

test("when a mate leaves the hall, the others are back where its seat is filled", async () => {
  const mates = ["柳青", "石敢"].map(rivalOf);
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => open("VQTeamCreateView"));
  const GUID = data.myRoomId!;
  // Both get their letters before either accepts; play carries the invitations to the server
  // first.
  for (const { player } of mates) VQTeamCtrl.rSendTeamInvite(player.username);
  await play();
  for (const mate of mates) mate.ask(eCmdType.teamAcceptInvite, [], [GUID]);
  await moveClock(game.server, 6);
  await until(() => open("VQTeamHallView"));
  // The room was full and in the hall. With a seat free again, the hall has to give way to the
  // screen where seats are filled.
  mates[0].ask(eCmdType.teamLeave, [], [GUID]);
  await until(() => open("VQTeamCreateView") && !open("VQTeamHallView"));
  // An empty seat stays in teamMembers as a gap, so the members are counted and not the length.
  expect(data.getRoom()?.teamMembers.filter(Boolean)).toHaveLength(2);
});

test("who leaves the question about a match unanswered is matched no longer, and told so", async () => {
  const said = notices();
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await moveClock(game.server, 8);
  await until(() => open("VQTeamMatchView"));
  expect(sound.history.at(-1)).toContain("ui_errand");
  // Nobody answers for 20 seconds. The question closes by itself, and the search does not go on
  // without him.
  await moveClock(game.server, 20);
  await until(() => !open("VQTeamMatchView"));
  expect([data.matching, said]).toEqual([false, ["没等到你，匹配停了"]]);

  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await moveClock(game.server, 8);
  tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_refuse);
  await until(() => !data.matching);
  // Still the one notice from before: whoever refuses himself knows why the search has stopped and
  // is not told.
  expect(said).toHaveLength(1);
});

test("nobody is called out of a fight by a match: others are found for him after it", async () => {
  const said = notices();
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await tapThrough("菜单", "主线关");
  const { ui } = await opened(UINameConst.VQLevelMainView);
  // The ladder is put into m_loadPos some time after the screen opens, so its first child is
  // waited for.
  tap(((await until(() => ui.m_loadPos.children.at(0))) as UI_Ladder).m_btn_challenge);
  await battleScreen();
  await moveClock(game.server, 8);
  await until(() => said.includes("忙完这边，接着匹配"));
  // The match found during the fight is not put to him: no question opens, the search stands
  // still, and the notice promises that it will go on.
  expect([open("VQTeamMatchView"), data.matching]).toEqual([undefined, false]);

  endFight();
  // Nothing asks for the search here; it has to start again by itself once the fight is over.
  await until(() => data.matching);
  // What the exploration fights below his windows is none of his.
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMapBossMainView);
  await opened(UINameConst.VQTeamMapBossMainView);
  // This fight is running too, but with isActiveOpen false and the exploration open, so it must
  // not hold the question back as the fight before did.
  VQServerCombatMgr2.ins.begin(
    Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false }),
  );
  await until(() => open("VQCombat"));
  await moveClock(game.server, 8);
  await until(() => open("VQTeamMatchView"));
});

test("a match that is called off while the line is cut is asked about no longer", async () => {
  const said = notices();
  const { server, network } = game;
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await moveClock(server, 8);
  await until(() => open("VQTeamMatchView"));
  // The line is made unusable before it is cut, so the client cannot be back before the 20 seconds
  // are over on the server.
  network.isUp = false;
  network.cut();
  server.moveClock(20);
  network.isUp = true;
  // The end of the match came while nobody could be told. After the reconnection the client has to
  // find out, and it gives the same notice as if it had been there.
  await until(() => !GameSocketManager.ins.isReconnecting);
  await until(() => !open("VQTeamMatchView"));
  expect([data.matching, said]).toEqual([false, ["没等到你，匹配停了"]]);
});

test("whoever loses sight of the question about a match is asked again", async () => {
  const { server, network } = game;
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await moveClock(server, 8);
  await until(() => open("VQTeamMatchView"));
  network.cut();
  // The reload throws away the client's memory of the question, so what opens after the login can
  // come from the server alone.
  reloadPage(server);
  await logIn();
  const match = await opened(UINameConst.VQTeamMatchView);
  // The search goes on if another refuses, and its screen shows it.
  expect(VQTeamCtrl.data.matching).toBe(true);
  tap(match.ui.m_btn_agree);
  await moveClock(server, 6);
  await until(() => open("VQTeamHallView"));
});

// A room outlasts a restart of the server, as the first test shows; a search and an application do
// not, and the client must drop both instead of waiting on.
test("whoever was matched and had applied when the line was cut waits for neither", async () => {
  const { GUID } = fromJson(rivalOf("柳青").ask(eCmdType.teamCreate, [lingjing, 1, 1]).value1[1]);
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  VQTeamCtrl.rTeamApply(GUID);
  await until(() => data.matching && data.applyGuid === GUID);
  game = await restartServer(game);
  await until(() => !data.matching && data.applyGuid === undefined);
  // Nor is he let in unawares.
  expect(hasApplied(game.player, findRoom(game.server, GUID)!)).toBe(false);
});

test("a wish to join his team waits for him though his line was cut as it came, or he loads the page anew", async () => {
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => open("VQTeamCreateView"));
  const { network, server } = game;
  const other = setUpPlayer(server, { account: "柳青", ...SETUP });
  // Cut before the application is made, so the news of it cannot arrive. The list has to be filled
  // by the reconnection, and after the reload once more by the login.
  network.cut();
  server.act(other, eCmdType.teamApply, [], [data.myRoomId!]);
  await until(() => data.applyList.has(other.username));
  reloadPage(server);
  await logIn();
  await until(() => VQTeamCtrl.data.applyList.has(other.username));
});

test("whoever leads in the place of an absent leader finds who wishes to join", async () => {
  const { server, player } = game;
  // Set up on the server but not connected, so the leader counts as absent after a while.
  const leader = setUpPlayer(server, { account: "柳青", ...SETUP });
  const applicant = setUpPlayer(server, { account: "石敢", ...SETUP });
  // He has gone right after his letter.
  server.act(leader, eCmdType.teamCreate, [lingjing, 1, 1], []);
  server.act(leader, eCmdType.teamInvite, [lingjing, 1, 1], [player.username]);
  // No other room has been founded in this test, so the first is the leader's.
  const { GUID } = allRooms(server)[0];
  VQTeamCtrl.rTeamAcceptInvite(GUID);
  await until(() => data.getRoom());
  await moveClock(server, 15); // his absence is noticed
  await moveClock(server, 50);
  server.act(applicant, eCmdType.teamApply, [], [GUID]);
  // The player does not lead yet, so the application is not shown to him.
  expect(data.applyList.size).toBe(0);
  // The leadership passes in these 20 seconds. The application is then 20 seconds old, short of
  // the 30 after which it would lapse, so the new leader must find it though it was made before
  // his time.
  await moveClock(server, 20);
  expect([data.getRoom()?.teamLeader?.username, [...data.applyList.keys()]]).toEqual([
    player.username,
    [applicant.username],
  ]);
});

test("his room looks for players also when the answer is lost with the line", async () => {
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => open("VQTeamCreateView"));
  game.network.cut();
  // Set on the server after the cut, as if its answer had been lost. The client can learn of it
  // only by asking again once it is back.
  findRoom(game.server, data.myRoomId!)!.isMatching = true;
  await until("停止匹配");
});

test("a line that breaks keeps from nobody his room, nor what its runs have brought", async () => {
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => data.getRoom());
  game.network.cut();
  // The reload makes a new connection. The one that is cut during the login must be this, not the
  // one of the old page.
  const network = reloadPage(game.server);
  // The login's question about his room is on its way by then.
  E.ins.once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, network, () =>
    timer.once(10, network, () => network.cut()),
  );
  await logIn();
  await until(() => open("VQTeamCreateView"));

  // What a finished run has brought is entered on the server without a word to the client. The
  // next cut makes the client ask anew, and the 4 coins show up.
  const owed = game.player.states.entries.get("friendshipCoins")!.value as { fights: object[] };
  owed.fights.push({ type: lingjing, mates: [], coins: 4, time: 0 });
  network.cut();
  await until(() => VQTeamCtrl.data.friendshipCoinNum === 4);
});

test("on a slow phone, too, his room comes back above the main screen", async () => {
  VQTeamCtrl.rTeamCreate(lingjing, 1);
  await until(() => data.getRoom());
  game.network.cut();
  reloadPage(game.server);
  // Set before the login, which is what calls preload. Just the first call takes two seconds, long
  // enough for the room's answer to overtake the main screen.
  const preload = vi.spyOn(FGUIManager.ins, "preload");
  preload.mockImplementationOnce(
    () => new Promise((done) => timer.once(2000, preload, done, [true])),
  );
  await logIn();
  await until(() => open("VQTeamCreateView"));
  // The last name in the order is the page on top; a main screen that came later would stand here
  // instead.
  expect(FGUIManager.ins.pageNameOrderList.at(-1)).toBe("VQTeamCreateView");
});

test("what the server sends unasked is kept by the rules of the record", async () => {
  const now = ServerTime.serverTime;
  const reset = DateUtil.getZeroToday(now, DateUtil.resetHour);
  const said = heard(
    EventName.VQ_TEAM_TICKETS_NUM_CHANGED,
    EventName.VQ_TEAM_MATCH_STATE_CHANGED,
    EventName.VQ_TEAM_INVITE_LETTER_CHANGED,
    EventName.VQ_TEAM_APPLY_LIST_CHANGED,
  );
  // Empties the list as it reads it, so each check sees just the events since the check before.
  const names = () => said.splice(0).map(([name]) => name);

  // Whoever is being asked about a match is not matched anew.
  data.matchInfo = { type: lingjing, mainland: 1, fightType: 1, users: [], endTime: now + 9 };
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await play();
  expect([data.matching, names()]).toEqual([false, []]);
  data.matchInfo = undefined;
  // No search is running, yet both events are expected: the client is told where it stands even
  // when nothing had to be stopped.
  VQTeamCtrl.rTeamLeaveAutoMatch();
  await play();
  expect(names()).toEqual([
    EventName.VQ_TEAM_TICKETS_NUM_CHANGED,
    EventName.VQ_TEAM_MATCH_STATE_CHANGED,
  ]);

  // Letters and applications die at their full age, several at once in one event.
  const life = VQTeamTreasureSetTbl.pervate_invation_cd!;
  // The letter is given an age by setting its time that many seconds back.
  const letter = (age: number) => Object.assign(new VQTeamInvitationLetter(), { time: now - age });
  data.invitationLetter.set("old", letter(life)).set("young", letter(life - 5));
  const user = new cTeamUserBase2();
  // At 30 seconds an application is over, not first at 31; both go in one update.
  data.applyList.set("a", { user, time: now - 30 }).set("b", { user, time: now - 31 });
  VQTeamCtrl.ins.update();
  // The letter whose age equals its life is gone, and the one five seconds younger stays.
  expect([[...data.invitationLetter.keys()], data.applyList.size]).toEqual([["young"], 0]);
  expect(names()).toEqual([
    EventName.VQ_TEAM_INVITE_LETTER_CHANGED,
    EventName.VQ_TEAM_APPLY_LIST_CHANGED,
  ]);

  // A day's values end with its reset, also for somebody who plays on past midnight.
  Object.assign(data, { tickets: 1, ticketsTime: reset - 1, ticketsBuy: 2, doubleNum: 0 });
  Object.assign(data, { ticketsBuyTime: reset - 1, getDoubleTime: reset });
  // One second before the reset belongs to the day before: the single ticket is filled up to
  // joinCount_max and the 2 bought count as 0. A time equal to the reset belongs to today, so the
  // doubling is still claimed.
  expect([
    VQTeamCtrl.getTicketsRealNum(),
    VQTeamCtrl.getTicketRealBuyNum(),
    VQTeamCtrl.getDoubleTakeState(),
  ]).toEqual([VQTeamTreasureSetTbl.joinCount_max, 0, DoubleTakeState.Claimed]);
  // One second less, and the claim was yesterday's.
  data.getDoubleTime = reset - 1;
  expect(VQTeamCtrl.getDoubleTakeState()).toBe(DoubleTakeState.Claimable);
});

// Each entry is one wave, and the first whose second number is 0 is the next to fight. In the
// third row waves 1 and 2 have 9 and wave 3 has 0, so wave 3 is next; its first number is 0, and
// the 2 chosen in wave 1 still holds, giving [2, 3]. In the last row both are done and no third
// entry exists: he stays at [2, 2] until he chooses, though the next wave is 3. An empty line
// counts as [1, 1].
test.each<{ fightLine: FightLine; at: [number, number]; next: number }>([
  { fightLine: [], at: [1, 1], next: 1 },
  { fightLine: [[0, 0]], at: [1, 1], next: 1 },
  {
    fightLine: [
      [2, 9],
      [0, 9],
      [0, 0],
    ],
    at: [2, 3],
    next: 3,
  },
  {
    fightLine: [
      [1, 9],
      [2, 9],
    ],
    at: [2, 2],
    next: 3,
  }, // at a fork
])("the run stands at $at after $fightLine", ({ fightLine, at, next }) => {
  data.run.fightLine = fightLine;
  expect([VQTeamCtrl.getCurrFightPos(), VQTeamCtrl.getNextWave()]).toEqual([at, next]);
});

test("the first monster of a group stands in the middle of the first row", () => {
  const row = VQTeamTreasureTbl.getCfg(1, 1)!;
  const { monster } = VQMonsterGroupTbl.getCfg(row.monster_group[1])!;
  const at = (col: number, line: number) => VQTeamCtrl.getMonByPos(row, 1, col, line);
  expect([at(1, 0), at(0, 0), at(0, 2), at(3, 0)]).toEqual([monster[0], monster[1], monster[7], 0]);
});

test("who stays over the day on which the map's next boss comes has no record against him", async () => {
  data.eleLord.ownPlace = 1;
  // Reads the record at the moment of the event. A look after the wait would also pass if the
  // record were cleared only after the listeners had been told.
  const told = vi.fn(() => data.eleLord.ownPlace);
  E.ins.once(EventName.VQ_TEAM_ELEMENT_LORD_RANK_UPDATED, told, told);
  await moveClock(game.server, SECONDS_PER_DAY);
  await until(() => told.mock.results.length > 0);
  expect(told.mock.results[0].value).toBe(0);
});

test("who looked for mates as the map's next boss came can stop it on his screen", async () => {
  const { elementLord } = eTeambattleType;
  VQTeamCtrl.rTeamAutoMatch(elementLord, data.eleLord.currCfgId);
  await until(() => data.matching);
  // The search was begun for the former boss, and the screen now shows another. Its button must
  // still offer to stop the search, though the ids no longer agree.
  data.eleLord.currCfgId = VQMapBossTbl.getAllCfg().at(-1)!.id;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMapBossMainView);
  await tapThrough("取消匹配");
  expect(data.matching).toBe(false);
});

// elementLord is among the FREE types of ownCard.ts and still brings a mate something, so that
// list cannot stand in for this rule.
test.each([
  { type: eTeambattleType.lingjing, brings: true },
  { type: eTeambattleType.elementLord, brings: true },
  { type: eTeambattleType.mainLevel, brings: false },
  { type: eTeambattleType.subTeam, brings: false },
])(
  "company from the guild is told of where it brings something: type $type",
  ({ type, brings }) => {
    expect(VQTeamCtrl.hasMateShare({ type, mainland: 1, fightType: 1 })).toBe(brings);
  },
);
