/*
 * Drives the team challenge through the real client against a server whose clock the tests move,
 * so a season of a week passes in moments. Most tests jump into a stage worked out by stagesFrom
 * and seasonBegin, act as the player or as a connected rival, and wait with until for what the
 * server tells the client. What they check is the shared state in VQCSTeamCCtrl.data and
 * getMySvrData(), the notices heard, and the panels that open or go. The last tests call the rules
 * for bracket, odds, stakes and order directly, at the values where a result changes.
 */
import { expect, test, vi } from "vitest";
import { findNodes, tap, textsOnScreen } from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import { freshStart, play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { battleScreen, startFighter } from "../../../../testing/fights";
import { moveClock, restartServer } from "../../../../testing/server";
import { type RunningGame, startGame } from "../../../../testing/startGame";
import { notices } from "../../../../testing/heard";
import { opened, tapThrough } from "../../../../testing/walking";
import { type ChallengeMatch, eCmdType, fromJson, toJson } from "../../../message/commands";
import { ChallengeBetState, eTeamChallengeStatus } from "../../../message/enums";
import { cTeamChallengeInfo, cTeamChallengeUser } from "../../../message/vq/teamData";
import { type LinkItem, MatchupTree, type NodeItem } from "../../../res/ui/VQTeamChallenge";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_WEEK } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQCSTeamCCtrl } from "./ctrl/VQCSTeamCCtrl";
import { multiplierOf, shareOf } from "./rules/odds";
import { seasonBegin, stagesFrom } from "./rules/season";
import { openMatch, whyNoStake } from "./rules/stakes";
import { VQCSTeamCMatchupTree } from "./view/comps/VQCSTeamCMatchupTree";
import { nextText } from "./view/pages/VQCSTeamCStopPage";
import { inOrder } from "../VQTeamBtn/MateFinder";
import {
  getFinalStage,
  getMatchNum,
  locationAreaIdx,
  rankingOf,
  transMatchData,
} from "./VQCSTeamCUtils";

/**
 * The item id of the coins that are staked; it serves both as a key of the starting stock and for
 * counting what the client holds.
 */
const COIN = 244;
/**
 * These values count from 1 in the order of the table's stage times, so the stage for a status
 * stands at index status - 1 of stagesFrom.
 */
const { SignUp, Adjust, PreMatch, PostMatch, FinalsPreMatch, FinalsPreMatch2, Settle } =
  eTeamChallengeStatus;
const { VQCSTeamCFreeCoinGetView, VQCSTeamCMainView, VQCSTeamFindMateView } = UINameConst;
/**
 * The nodes are plain display objects, so cards and links are told apart by the fields that they
 * have.
 */
const isCard = (node: object): node is NodeItem => "m_result" in node;
const isLink = (node: object): node is LinkItem => "m_btn_playback" in node && "m_time" in node;

test("a season by taps: team, bracket, replay, guess and reward, across a restart", async () => {
  // It is reassigned after the restart, and goTo reads game.server anew at each call; a server
  // kept in a constant would be the one that was shut down.
  let game: RunningGame = await startFighter({ cLv: 15 });
  const goTo = async (status: eTeamChallengeStatus) => {
    const { now } = game.server;
    const { start } = stagesFrom(seasonBegin(now))[status - 1];
    // moveClock takes a distance, not a time. A stage that has already begun is sought a week
    // later, so the first jump to SignUp lands in the next season: its start is never after now.
    // 1200 seconds in is past the 900 that fightEndTime adds to a round's start, so a round that
    // begins with the stage is already decided.
    await moveClock(game.server, (start > now ? start : start + SECONDS_PER_WEEK) + 1200 - now);
    await play(1500);
  };
  await goTo(SignUp);
  await tapThrough("玩法", "组队", "跨服组队挑战");
  await opened(VQCSTeamCMainView);
  await tapThrough("报名", "建队报名");
  expect(VQCSTeamCCtrl.isLeader).toBe(true);

  await tapThrough("找队友");
  const finder = await opened(VQCSTeamFindMateView);
  // The list fills after the panel has opened, so each cell is waited for before its button is
  // tapped.
  for (const row of [0, 1]) tap((await until(() => finder.ui.m_list.cellAt(row))).m_btn_invite);
  await play(15_000);
  // The leader is not counted among teamMembers: two of them make a full team of three.
  expect(VQCSTeamCCtrl.myTeam?.teamMembers).toHaveLength(2);
  await tapThrough("找队友"); // a full team seeks nobody
  // Time for a panel to open, since the next line can prove nothing if it looks too early.
  await play(1500);
  expect(FGUIManager.ins.getActivePanel(VQCSTeamFindMateView.uiName)).toBeUndefined();

  // The draw turns a bracket that he has seen empty to his own team.
  await tapThrough("对阵");
  expect(textsOnScreen()).not.toContain(DC.selfVo.nickname);
  await goTo(Adjust);
  await until(() => textsOnScreen().includes(DC.selfVo.nickname));

  // The team's own first match can be watched, and the player is back where he stood in the bracket.
  await goTo(PostMatch);
  // Kept from before the restart, to show that the new server still knows the team and tells the
  // client so.
  const { myTeamGUID } = VQCSTeamCCtrl.data;
  game = await restartServer(game);
  await play(1500);
  expect(VQCSTeamCCtrl.data.myTeamGUID).toBe(myTeamGUID);
  await tapThrough("初赛", "我的队伍");
  expect(textsOnScreen()).toContain(DC.selfVo.nickname);
  // A link exists before its replay does, so the wait goes on until a playback button is visible.
  // The callback then hands over the links themselves instead of true.
  const [link] = await until(() => {
    const links = findNodes(isLink).filter(isLink);
    return links.some((one) => one.m_btn_playback.visible) && links;
  });
  // A function, as the text has to be read once before the replay and once after it.
  const area = () => textsOnScreen().find((text) => text.endsWith("赛区"));
  const shown = area();
  tap(link.m_btn_playback);
  await battleScreen();
  await tapThrough("退出");
  await opened(VQCSTeamCMainView);
  expect(area()).toBe(shown); // the bracket has gone on to its second stage
  await tapThrough("决赛");
  // Four teams reach the finals only when the second stage is over, so the page shows this text
  // instead of a bracket.
  expect(textsOnScreen()).toContain("复赛打完，四强就排上来");

  await goTo(FinalsPreMatch);
  // No tap leads here: the free coins are offered by themselves once the first match takes stakes.
  await opened(VQCSTeamCFreeCoinGetView);
  await tapThrough("收下");
  // Counted after the gift and before the stake, so that the difference below is the stake alone.
  const coins = DC.getItemCostNum(COIN);
  expect(textsOnScreen()).toContain("觉得哪边会赢？13:00截止");
  // The stake he has chosen is still chosen when he comes back.
  await tapThrough("50枚");
  FGUIManager.ins.getActivePanel(VQCSTeamCMainView.uiName)?.onClosePanel();
  await play(600);
  JumpView.jump(1241);
  await opened(VQCSTeamCMainView);
  // The amount is not tapped again after the return, so the 50 coins that go prove that the choice
  // was kept.
  await tapThrough("猜左边");
  expect(coins - DC.getItemCostNum(COIN)).toBe(50);
  // Index 0 is the first match of the finals. It is read afresh at each call because the server's
  // answer changes it.
  const state = () => VQCSTeamCCtrl.getMySvrData()?.myBetStateArr[0];
  expect(state()).toBe(ChallengeBetState.Left);
  // The odds move until the close.
  expect(textsOnScreen().filter((text) => text.startsWith("现在×"))).toHaveLength(2);
  await goTo(FinalsPreMatch2);
  // Who wins is not fixed by the test, so both outcomes count; what matters is that Left has been
  // replaced by a result.
  expect([ChallengeBetState.Won, ChallengeBetState.Lost]).toContain(state());

  await goTo(Settle);
  await tapThrough("知道了");
  // A bet that was won has been paid.
  FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)?.onClosePanel();
  await play(600);
  await tapThrough("领取");
  await until(() => VQCSTeamCCtrl.getMySvrData()?.rewardIsGet);
  // exchangeOf spends whole multiples of the table's price and leaves the rest, so the check
  // allows a few coins over instead of asking for zero.
  expect(DC.getItemCostNum(COIN)).toBeLessThan(10);
  expectSameStock(game.player);
});

test("he hears that he is in a team, and that its leader disbands it, but not that he leaves it himself", async () => {
  const { server, player } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  const { now } = server;
  const { start } = stagesFrom(seasonBegin(now))[SignUp - 1];
  // The season's sign-up began at or before now, so a week later is surely ahead. Three days into
  // a season the clock moves four days and 20 minutes.
  await moveClock(server, start + SECONDS_PER_WEEK + 1200 - now);
  await play(1500);
  const leader = connectRival(server, { account: "柳青", cLv: 15, shipGrade: 60 });
  const { GUID } = fromJson(leader.ask(eCmdType.teamChallengeCreate).value1[1]);
  const told = notices();
  // Used twice, the second time after he has left and been refused. An answer of 1 agrees and 2
  // declines, both for invitations and for applications.
  const join = async () => {
    leader.ask(eCmdType.teamChallengeInvite, [], [player.username]);
    await ask(eCmdType.teamChallengeJoin, [1], [GUID]);
    expect(VQCSTeamCCtrl.data.myTeamGUID).toBe(GUID);
    expect(told.at(-1)).toBe(`已加入${leader.player.data.nickname}的队伍`);
  };
  await join();
  VQCSTeamCCtrl.rQuitTeam();
  await until(() => !VQCSTeamCCtrl.data.myTeamGUID);
  // Leaving and disbanding both clear myTeamGUID on the client; the notice must come with the
  // second only.
  expect(told).not.toContain("队长解散了队伍");
  await ask(eCmdType.teamChallengeApply, [], [GUID]);
  leader.ask(eCmdType.teamChallengeAgreeRefuseApplyJoin, [2], [player.username]);
  await play();
  expect(told.at(-1)).toBe("队长回复[不好意思，不方便下次约。]");
  await join();
  FGUIManager.ins.createOrOpenPanel2(VQCSTeamCMainView);
  await tapThrough("退出队伍");
  const question = await opened(UINameConst.TipsSelectView);
  // The same command that takes a member out of the team disbands it when the leader sends it. It
  // comes while the player is still being asked whether to leave, and that question has to close
  // with the team.
  leader.ask(eCmdType.teamChallengeQuit, [], [GUID]);
  await until(() => !VQCSTeamCCtrl.data.myTeamGUID);
  expect(told.at(-1)).toBe("队长解散了队伍");
  await until(() => question.destroyed);

  // A letter goes with its team.
  const next = fromJson(leader.ask(eCmdType.teamChallengeCreate).value1[1]).GUID;
  leader.ask(eCmdType.teamChallengeInvite, [], [player.username]);
  // The map is held across the steps that follow, so it has to be changed in place; a new map in
  // data would leave this one with its old entry.
  const { inviteMeTeamTime } = VQCSTeamCCtrl.data;
  await until(() => inviteMeTeamTime.has(next));
  leader.ask(eCmdType.teamChallengeQuit, [], [next]);
  await play(600);
  expect(inviteMeTeamTime.size).toBe(0);
});

test("the card of a team that was full leads in once somebody has left it", async () => {
  const { server, player } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  const { start } = stagesFrom(seasonBegin(server.now))[SignUp - 1];
  await moveClock(server, start + SECONDS_PER_WEEK + 1200 - server.now);
  await play(1500);
  const [leader, ...mates] = ["柳青", "石敢", "小满"].map((account) =>
    connectRival(server, { account, cLv: 15, shipGrade: 60 }),
  );
  const { GUID } = fromJson(leader.ask(eCmdType.teamChallengeCreate).value1[1]);
  // Leader and two mates fill all three seats, so the request below meets a full team.
  for (const mate of mates) {
    leader.ask(eCmdType.teamChallengeInvite, [], [mate.player.username]);
    mate.ask(eCmdType.teamChallengeJoin, [1], [GUID]);
  }
  const told = notices();
  VQCSTeamCCtrl.applyJoinTeamForChat(GUID);
  await until(() => told.includes("队伍已满，不能加入"));
  // One seat is free again. The same card must now lead to the confirmation, so the client may not
  // go by what it learned when the team was full.
  mates[0].ask(eCmdType.teamChallengeQuit, [], [GUID]);
  VQCSTeamCCtrl.applyJoinTeamForChat(GUID);
  await opened(UINameConst.VQCSTeamCIntoTeamConfirmView);

  // He agrees to both letters at once, and the first team is no more.
  const next = fromJson(mates[0].ask(eCmdType.teamChallengeCreate).value1[1]).GUID;
  // mates[0] left the first team above, which is why he can lead one of his own and invite here.
  for (const host of [leader, mates[0]])
    host.ask(eCmdType.teamChallengeInvite, [], [player.username]);
  leader.ask(eCmdType.teamChallengeQuit, [], [GUID]);
  // Both answers go out without waiting in between. The first is for a team that is gone, and its
  // failure must not stop the second.
  for (const letter of [GUID, next]) VQCSTeamCCtrl.rIsAgreeInvite(letter, true);
  await until(() => VQCSTeamCCtrl.data.myTeamGUID === next);
});

test("who waits for a seat hears that the last is taken; who leads, who has come and gone", async () => {
  const { server } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  const { start } = stagesFrom(seasonBegin(server.now))[SignUp - 1];
  await moveClock(server, start + SECONDS_PER_WEEK + 1200 - server.now);
  await play(1500);
  const [leader, ...mates] = ["柳青", "石敢", "小满"].map((account) =>
    connectRival(server, { account, cLv: 15, shipGrade: 60 }),
  );
  const { GUID } = fromJson(leader.ask(eCmdType.teamChallengeCreate).value1[1]);
  const told = notices();
  // He applies while both seats are free and gets no answer; the two mates then take them by
  // invitation.
  await ask(eCmdType.teamChallengeApply, [], [GUID]);
  for (const mate of mates) {
    leader.ask(eCmdType.teamChallengeInvite, [], [mate.player.username]);
    mate.ask(eCmdType.teamChallengeJoin, [1], [GUID]);
  }
  await until(() => told.at(-1) === "队伍已满，不能加入");

  // Disbanding frees the leader and both mates, who are needed below as applicants to the player's
  // own team.
  leader.ask(eCmdType.teamChallengeQuit, [], [GUID]);
  const own = fromJson((await ask(eCmdType.teamChallengeCreate)).value1[1]).GUID;
  const { data } = VQCSTeamCCtrl;
  // The rival's ask is renamed, as the imported ask speaks for the player himself.
  for (const { ask: say } of mates) say(eCmdType.teamChallengeApply, [], [own]);
  await until(() => data.applyMeUserTime.size === 2);
  const [{ player: mate, ask: say }] = mates;
  VQCSTeamCCtrl.rIsAgreeApply(mate.username, true);
  await until(() => told.at(-1) === `${mate.data.nickname}加入队伍`);
  say(eCmdType.teamChallengeQuit, [], [own]);
  await until(() => told.at(-1) === `${mate.data.nickname}退出了队伍`);
  // One applicant was let in and has left again; the letter of the other must have outlived both.
  expect(data.applyMeUserTime.size).toBe(1);
  // With this mate in, one seat is left, and the rest of the test is about who gets it.
  VQCSTeamCCtrl.rIsAgreeApply(mates[1].player.username, true);
  const invite = async (answer: number) => {
    await ask(eCmdType.teamChallengeInvite, [], [mate.username]);
    say(eCmdType.teamChallengeJoin, [answer], [own]);
    await play();
  };
  await invite(2);
  expect(told.at(-1)).toBe(`玩家${mate.data.nickname}回复[不好意思，不方便下次约。]`);
  await moveClock(server, 60); // he can be asked again
  // He applies for that last seat, so a letter lies open when the invited mate takes it.
  leader.ask(eCmdType.teamChallengeApply, [], [own]);
  await until(() => data.applyMeUserTime.size === 1);
  await invite(1);
  // Nobody has answered this application: it goes because the team is full.
  await until(() => data.applyMeUserTime.size === 0);
});

test("an invitation and an application that are agreed to at the same moment are both good", async () => {
  const { server, player } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  const { start } = stagesFrom(seasonBegin(server.now))[SignUp - 1];
  await moveClock(server, start + SECONDS_PER_WEEK + 1200 - server.now);
  await play(1500);
  const leader = connectRival(server, { account: "柳青", cLv: 15, shipGrade: 60 });
  const { GUID } = fromJson(leader.ask(eCmdType.teamChallengeCreate).value1[1]);
  await ask(eCmdType.teamChallengeApply, [], [GUID]);
  leader.ask(eCmdType.teamChallengeInvite, [], [player.username]);
  const { data } = VQCSTeamCCtrl;
  await until(() => data.inviteMeTeamTime.size === 1);
  const told = notices();
  VQCSTeamCCtrl.rIsAgreeInvite(GUID, true);
  // The leader agrees twice while the player's own yes is under way. Whichever comes late finds
  // him already in the team, and still must not be refused; 0 means no refusal.
  for (let time = 0; time < 2; time++)
    expect(
      leader.ask(eCmdType.teamChallengeAgreeRefuseApplyJoin, [1], [player.username]).refusal,
    ).toBe(0);
  await until(() => data.myTeamGUID === GUID);
  // Leaves time for a second notice to arrive, as the exact list below allows only one.
  await play(600);
  expect(told).toEqual([`已加入${leader.player.data.nickname}的队伍`]);
});

test("a wish to join a leader's team waits for him though his line was cut as it came", async () => {
  const { server, network } = await startGame({ cLv: 15 });
  const { start } = stagesFrom(seasonBegin(server.now))[SignUp - 1];
  await moveClock(server, start + SECONDS_PER_WEEK + 1200 - server.now);
  await play(1500);
  VQCSTeamCCtrl.rCreateTeam();
  const { data } = VQCSTeamCCtrl;
  const GUID = await until(() => data.myTeamGUID);
  // This player has no connection of his own; the server acts for him, which also works while the
  // line is cut.
  const other = setUpPlayer(server, { account: "柳青", cLv: 15, shipGrade: 60 });
  // Recruiting leaves its mark on the server. The client's record is wiped further down, so the
  // greyed button shows that the time was told anew.
  await ask(eCmdType.teamChallengeRecruit, [0, 1], [""]);
  network.cut();
  server.act(other, eCmdType.teamChallengeApply, [], [GUID]);
  // An application waits 30 seconds, so after 20 it is still good when the line comes back.
  server.moveClock(20);
  // A page that is loaded anew does not know his team yet.
  data.myTeamGUID = undefined;
  data.teamMap.clear();
  data.lastRecruitTime = 0;
  await until(() => data.applyMeUserTime.has(other.username));
  FGUIManager.ins.createOrOpenPanel2(VQCSTeamFindMateView);
  const finder = await opened(VQCSTeamFindMateView);
  expect(finder.ui.m_btn_recruit.grayed).toBe(true);
  // The letter holds for as long as it lies on his screen.
  await moveClock(server, 15);
  VQCSTeamCCtrl.rIsAgreeApply(other.username, true);
  await until(() => VQCSTeamCCtrl.myTeam?.teamMembers.length === 1);
});

test("a letter runs out, and a known team is asked for in the formation stage only", async () => {
  const { player } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  await play(2500); // the season's stage has been told
  const { data } = VQCSTeamCCtrl;
  // Made by hand and pushed as if the server had sent them, so the client knows both teams though
  // the server has neither.
  const teams = ["own", "other"].map((GUID) => {
    const teamLeader = Object.assign(new cTeamChallengeUser(), { username: `${GUID}0` });
    return Object.assign(new cTeamChallengeInfo(), { GUID, teamLeader, teamMembers: [] });
  });
  player.push(eCmdType.teamChallengeInfo, { texts: [toJson(teams)] });
  await play();
  const told = notices();
  VQCSTeamCCtrl.applyJoinTeamForChat("gone");
  // For a team that the client does not know the notice comes later, so it is waited for. The
  // refusal for "other" is there at once, as he is in a team himself.
  await until(() => told.length > 0);
  data.myTeamGUID = "own";
  VQCSTeamCCtrl.applyJoinTeamForChat("other");
  expect(told).toEqual(["这支队伍已经散了", "您已加入队伍，不能重复加入"]);

  const { now } = player.server;
  // What the line has held back for so long has run out.
  player.push(eCmdType.teamChallengeRecInvite, { numbers: [now - 600], texts: [toJson(teams[1])] });
  // An application holds 30 seconds: "late" is used up on arrival, "friend" has his whole time.
  for (const [username, time] of [
    ["late", now - 30],
    ["friend", now],
  ] as const)
    player.push(eCmdType.teamChallengeApply, {
      numbers: [time],
      texts: [toJson(Object.assign(new cTeamChallengeUser(), { username }))],
    });
  // After 27 of 30 seconds the friend's letter is still there; the 4 seconds played below bring it
  // to 31.
  await play(27_000);
  expect([data.inviteMeTeamTime.size, [...data.applyMeUserTime.keys()]]).toEqual([0, ["friend"]]);
  const drawer = await opened(UINameConst.VQCSTeamCInviteListView);
  await play(4000);
  // It goes as it has come: by itself.
  expect([data.applyMeUserTime.size, drawer.destroyed]).toEqual([0, true]);

  const asked = vi.spyOn(VQCSTeamCCtrl, "rTeamInfo");
  // Gives back the GUIDs that were really asked for, or an empty list if rTeamInfo was not called.
  // The status is set by hand, without a message from the server.
  const query = (status: eTeamChallengeStatus, ...teams: string[]) => {
    VQCSTeamCCtrl.getMySvrData()!.status = status;
    asked.mockClear();
    VQCSTeamCCtrl.rQueryTeam(teams);
    return asked.mock.calls[0]?.[0] ?? [];
  };
  expect(query(PreMatch, "other", "new")).toEqual(["new"]);
  expect(query(Adjust, "other", "new")).toEqual(["other", "new"]);
  // Asked again at once, a known team is left out; the pause of 4 seconds below is enough for it
  // to be asked for once more.
  expect(query(Adjust, "other")).toEqual([]);
  await play(4000);
  expect(query(Adjust, "other")).toEqual(["other"]);
});

test("a player without a team is told of the coins that the season's end exchanges", async () => {
  const { player } = await startGame({ cLv: 15, stock: { [COIN]: 5 } });
  await play(2500); // the season's stage has been told
  const entry = VQCSTeamCCtrl.getMySvrData()!;
  const dots = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playTeamChallengeReward);
  // The default season is read at each call, so tell repeats the current season unless another is
  // named.
  const tell = (status: eTeamChallengeStatus, season = entry.season) => {
    const numbers: [number, number, number] = [status, entry.stateStartTime, season];
    player.push(eCmdType.teamChallengeStatus, { numbers });
    return play();
  };
  await tell(FinalsPreMatch);
  expect(dots()).toBe(1); // his free coins wait at the ring
  await tell(Settle);
  expect(dots()).toBe(0);
  // At the season's end the dot depends on this flag: the same message gave 0 dots before and
  // gives 1 now.
  entry.hasGuessed = true;
  await tell(Settle);
  expect(dots()).toBe(1);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCExchangeCoinView, { args: 5 });
  const offer = await opened(UINameConst.VQCSTeamCExchangeCoinView);
  // The offer belongs to the old season and must not stay open into the next.
  await tell(SignUp, entry.season + 1);
  await until(() => offer.destroyed);
});

test("who looks in first when the signing up is over is told of the whole crowd", async () => {
  const { server } = await startGame({ cLv: 15 });
  const { start } = stagesFrom(seasonBegin(server.now) + SECONDS_PER_WEEK)[Adjust - 1];
  // The clock leaps over the whole sign-up in one move, so the crowd cannot have been counted bit
  // by bit.
  await moveClock(server, start + 60 - server.now);
  expect((await ask(eCmdType.teamChallengeJoinNum)).value2[1]).toBeGreaterThan(380);
});

test("a ring that was out of reach as the season ended shows the next one's bracket", async () => {
  const { server, network } = await startGame({ cLv: 15, settings: { idleResidents: true } });
  FGUIManager.ins.createOrOpenPanel2(VQCSTeamCMainView);
  await opened(VQCSTeamCMainView);
  // A cut alone would be followed by a new connection; with isUp false the line stays down while
  // the clock moves.
  network.isUp = false;
  network.cut();
  const { start } = stagesFrom(seasonBegin(server.now) + SECONDS_PER_WEEK)[PostMatch - 1];
  await moveClock(server, start + 60 - server.now);
  network.isUp = true;
  // The open panel has to take up the new season after the reconnect, first its number and then a
  // bracket that is not empty.
  await until(() => VQCSTeamCCtrl.getMySvrData()?.season === 2);
  await until(() => VQCSTeamCCtrl.getMySvrData()?.matchTree.ranks[0]);
});

test("the player's own team comes into view, however far down its area it stands", async () => {
  const { server } = await startGame({ cLv: 15 });
  const { start } = stagesFrom(seasonBegin(server.now) + SECONDS_PER_WEEK)[PostMatch - 1];
  await moveClock(server, start + 60 - server.now);
  FGUIManager.ins.createOrOpenPanel2(VQCSTeamCMainView);
  await opened(VQCSTeamCMainView);
  const { data } = VQCSTeamCCtrl;
  // Node keys are level and place: "64_15" is the sixteenth place among 64. Until the bracket is
  // there the result is an empty string, for which no team is found, and the wait goes on.
  const last = () => VQCSTeamCCtrl.getMySvrData()?.matchTree.nodes["64_15"]?.teamGUID ?? "";
  const { teamLeader } = await until(() => data.teamMap.get(last()));
  expect(textsOnScreen()).not.toContain(teamLeader.nickname);
  // Changed on the client only, to make this team pass for his own. The check before shows that it
  // was out of view until the tap.
  data.myTeamGUID = last();
  await tapThrough("我的队伍");
  expect(textsOnScreen()).toContain(teamLeader.nickname);
});

test("who looks in first at the season's end sees no places before the final is fought", async () => {
  const { server } = await startGame({ cLv: 15 });
  const { start } = stagesFrom(seasonBegin(server.now) + SECONDS_PER_WEEK)[Settle - 1];
  await moveClock(server, start + 60 - server.now);
  await ask(eCmdType.teamChallengeJoinNum);
  await until(() => VQCSTeamCCtrl.getMySvrData()?.matchTree.ranks[0]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCRankView);
  const { ui, rankInfo } = await opened(UINameConst.VQCSTeamCRankView);
  expect([ui.m_state.selectedIndex, rankInfo]).toEqual([0, []]);
  // The panel stays open and has to change by itself when the places are known.
  await until(() => ui.m_state.selectedIndex === 1);
});

/** A bracket of so many teams in which the first of each pair wins, up to `rounds`. */
function bracketOf(teams: number, rounds: number): ChallengeMatch[][] {
  let level = Array.from({ length: teams }, (_, at) => `t${at}`);
  // One more round is built than is decided, so the last has pairs but no winners: bracketOf(128,
  // 1) ends with t0 against t2 and an empty winner. After 7 rounds only t0 remains, without an
  // opponent, and the filter drops that round.
  return Array.from({ length: rounds + 1 }, (_, round) => {
    const winners = level.filter((_team, at) => at % 2 === 0);
    const matches = winners.map((left, at): ChallengeMatch => [
      left,
      level[at * 2 + 1],
      round < rounds ? left : "",
      "",
      3,
      0,
    ]);
    // Only now, since the matches above still look up their right-hand teams in the old level.
    level = winners;
    return matches;
  }).filter((matches) => matches.length > 0 && matches[0][1]);
}

// The second rank is 128 halved once per round: 5 rounds give 4. t2 beats t3 and then loses to t0,
// so he has a place in the second stage from round 1 on and none in the finals, which -1 stands
// for.
test.each([
  { rounds: 0, ranks: [128, 128], areas: [1, -1, -1] },
  { rounds: 1, ranks: [128, 64], areas: [1, 0, -1] },
  { rounds: 5, ranks: [128, 4], areas: [1, 0, -1] },
  { rounds: 7, ranks: [128, 1], areas: [1, 0, -1] },
])("after $rounds rounds the bracket reaches $ranks", ({ rounds, ranks, areas }) => {
  const tree = transMatchData(bracketOf(128, rounds));
  expect(tree.ranks).toEqual(ranks);
  expect([0, 1, 2].map((stage) => locationAreaIdx("t2", stage, tree))).toEqual(areas);
  // Every rank from 1 to 128 occurs once, however far the bracket has got: a winner stands on
  // several levels but is placed only at his best.
  expect(rankingOf(tree).map(([, rank]) => rank)).toEqual(
    Array.from({ length: 128 }, (_, at) => at + 1),
  );
});

test("the final has no replay without both its teams, and an area's winner is no loser there", async () => {
  await startGame({ cLv: 15 });
  await play(2500); // the season's stage has been told
  const fought = (left: string, right: string): ChallengeMatch => [left, right, left, "seen", 3, 0];
  // One of the two matches is decided and the other is not, so the final has just one of its
  // teams.
  const matchData: ChallengeMatch[][] = [[fought("a", "b"), ["c", "d", "", "", 0, 0]]];
  VQCSTeamCCtrl.getMySvrData()!.matchData = matchData;
  const diagram = MatchupTree.create();
  if (!(diagram instanceof VQCSTeamCMatchupTree)) throw new Error("its class is not bound");
  diagram.setData(2, 0, transMatchData(matchData));
  const links = diagram.children.filter(isLink);
  // Only the match of a and b, which has been fought, gets the state 2; the other three links stay
  // at 0.
  expect(links.map((link) => link.m_status.selectedIndex)).toEqual([2, 0, 0, 0]);

  // The next stage has beaten him.
  diagram.setData(0, 1, transMatchData(bracketOf(128, 2)));
  const cards = diagram.children.filter(isCard);
  expect(cards.map((card) => card.m_result.selectedIndex)).toEqual([0, 2, 0]);
});

// The last value is added to the season's number: SignUp comes with the next season, PreMatch
// within the same one.
test.each([
  ["its season", SignUp, 1],
  ["the first fight", PreMatch, 0],
])(
  "the formation's window goes with %s, and the choice of a pet with that",
  async (_, stage, later) => {
    const { player } = await startGame({ cLv: 15, settings: { idleResidents: true } });
    await play(2500); // the season's stage has been told
    const teamLeader = Object.assign(new cTeamChallengeUser(), { username: player.username });
    const pos = [player.username];
    const team = Object.assign(new cTeamChallengeInfo(), { GUID: "own", teamLeader, pos });
    VQCSTeamCCtrl.data.myTeamGUID = team.GUID;
    VQCSTeamCCtrl.data.teamMap.set(team.GUID, team);
    const { stateStartTime, season } = VQCSTeamCCtrl.getMySvrData()!;
    FGUIManager.ins.show(UINameConst.VQCSTeamCFormEditView);
    const form = await opened(UINameConst.VQCSTeamCFormEditView);
    form.onSwitchPet({ groupIdx: 0, rowIdx: 1, pos: 0, petSwitch: true }, undefined);
    const choice = await opened(UINameConst.VQTipsPetSelectView);
    // A line that was cut has the form begin anew; the choice still counts.
    E.ins.event(EventName.STATE_RENEWED, [true]);
    await play();
    // Without this listener the pet that is chosen in the window still open would reach nobody.
    expect(E.ins.hasListener(EventName.PET_SELECT_MSG)).toBe(true);
    const numbers: [number, number, number] = [stage, stateStartTime, season + later];
    player.push(eCmdType.teamChallengeStatus, { numbers });
    await until(() => form.destroyed && choice.destroyed);
  },
);

test("levels, finals, odds and the next season by their borders", () => {
  // From 64 to 4 are four halvings: 32, 16, 8, 4. The negative pair counts as one round, and going
  // up from 2 to 8 gives 0.
  expect([getMatchNum(64, 4), getMatchNum(-2, -1), getMatchNum(2, 8)]).toEqual([4, 1, 0]);
  // Settle still yields 3, the last match, so openMatch has to check the stage itself before it
  // trusts this index.
  expect([Adjust, PreMatch, FinalsPreMatch, FinalsPreMatch2, Settle].map(getFinalStage)).toEqual([
    -1, -1, 0, 1, 3,
  ]);
  expect([shareOf([0, 0], 0), shareOf([30, 10], 1)]).toEqual([50, 25]);
  // A share of 10 still brings 5 while 10.5 brings 4, and 101 lies in no band, which gives 0.
  expect([10, 10.5, 100, 101].map(multiplierOf)).toEqual([5, 4, 1.1, 0]);
  // Exactly a day still reads as 24 hours and exactly an hour as 60 minutes; the larger unit
  // begins only beyond the border.
  expect([90_000, 86_400, 3600, 59, 0].map(nextText)).toEqual([
    "1天1小时后开始报名",
    "24小时00分钟后开始报名",
    "60分00秒后开始报名",
    "00分59秒后开始报名",
    "报名开始",
  ]);
});

test("a match of the finals takes stakes up to the last second before its fight, and none after all", () => {
  const stages = stagesFrom(seasonBegin(freshStart().server.now));
  const [{ start, end }, settled] = [FinalsPreMatch2, Settle].map((status) => stages[status - 1]);
  // stageAt counts a stage from its start up to, but not including, its end. So the second match,
  // index 1, is open at start and at end - 1, and closed one second before and at end itself.
  expect([start - 1, start, end - 1, end, settled.start].map(openMatch)).toEqual([
    -1, 1, 1, -1, -1,
  ]);
  // 490 coins leave room for 10 more: 500 is allowed and 501 is not. On the other side even a
  // single coin is refused, because the choice is checked before the amount.
  const own = { coins: 490, choice: ChallengeBetState.Left };
  expect([whyNoStake(own, 0, 10), whyNoStake(own, 0, 11), whyNoStake(own, 1)]).toEqual([
    undefined,
    "每场最多放500枚",
    "已经猜了另一边，不能反悔",
  ]);
});

test("whoever can come at once stands first, then the closest, then the strongest", () => {
  // The defaults make a candidate who is online, so each line below names only what sets him
  // apart.
  const one = (username: string, combatPower: number, friendOrUnion: number, isOnline = true) => ({
    ...{ username, combatPower, friendOrUnion, isOnline, isMatch: true },
  });
  const candidates = [
    one("offline friend", 900, 3, false),
    one("weak", 100, 0),
    one("strong", 500, 0),
    one("mate", 50, 1),
    one("member", 999, 3),
  ];
  // The second argument leaves out who is already in the team, here the strongest of all. The
  // offline friend comes last in spite of 900 power, and "mate" with 50 stands before "strong"
  // because he is closer.
  expect(inOrder(candidates, ["member"]).map(({ username }) => username)).toEqual([
    "mate",
    "strong",
    "weak",
    "offline friend",
  ]);
});
