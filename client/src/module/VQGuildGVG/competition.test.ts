/*
 * Plays the weekly guild competition through the real client against a test server, whose clock is
 * moved to the hour in question. The tests cover a whole week of one member, overlapping moves and
 * replays, a dissolving opponent, a promoted guild, a missed sign-up and refused requests; the
 * last two check the spread of divisions and the table of stages without screens. Times are
 * offsets from a Monday, turned into a clock shift by subtracting the server's present time. After
 * a shift the tests wait for the screen or the manager to catch up before they check anything.
 */
import { expect, test } from "vitest";
import { tap, tapText } from "../../../../engine";
import { powerOf } from "../../../../server/features/guild/records";
import { hasGuild, membersOf, weekOf } from "../../../../server/features/guildCompetition/week";
import { rankOf, setRank } from "../../../../server/features/guildCompetition/tier";
import { allGuilds, appoint, findGuild, guildOf, leaveGuild } from "../../../../server/guilds";
import { sampleGuild } from "../../../../server/residents";
import { freshStart, play, reloadPage, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { skipFight } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn } from "../../../../testing/startGame";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import {
  BoutWinner,
  eUnionJob,
  eUnionRankingCompetitionStatus as Stage,
  PopupType,
} from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  wallClock,
  weekStart,
} from "../../utils/calendar";
import { checkCanFight } from "../combat/fightFlow";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  BOUT_SECONDS,
  fightersIn,
  groupEnd,
  GROUPING_SECONDS,
  hoursOf,
  lineOf,
  matchDayOf,
  pointsAt,
  stageAt,
  tierOf,
  winnerOf,
} from "./rules";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { levelUpMails } from "../VQGuildWorld/view/levelUpMails";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { type BoutArgs, BoutSource, VQGuildGVGMgr } from "./VQGuildGVGMgr";

/**
 * Waits until the panel is active and returns it. The cast trusts the name to belong to the view
 * type given with it.
 */
const opened = async <View>({ uiName }: UIInfo<View>) =>
  (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;
const views = UINameConst;
/**
 * The configuration id by which the mail with the week's result is found among the others.
 */
const RESULT_MAIL = 6700;
/** Of a week, in which the third day is a Wednesday. */
const at = (day: number, hour: number) => (day - 1) * SECONDS_PER_DAY + hour * SECONDS_PER_HOUR;

test("a guild signs up, its member fights in the evening, watches it again, and is paid while he is away", async () => {
  const game = await startOnMainScreen({ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 });
  // The second Monday after the present week's start. A server on its first day takes its first
  // sign-ups then, as the refusals further down confirm.
  const monday = weekStart(game.server.now) + 2 * SECONDS_PER_WEEK;
  // The server is a parameter, because a restart later in the test replaces it. Time is counted
  // from that Monday, and the shift is the difference from now, so the same call works from
  // whatever hour the clock has reached.
  const goTo = async (server: typeof game.server, time: number) => {
    await moveClock(server, monday + time - server.now);
    await play(300);
  };
  const said = notices();
  await goTo(game.server, at(1, 12));
  // What the guild's new levels bring would be told first.
  VQMailMgr.reqGetMail(levelUpMails().map(({ mailId }) => mailId));
  (await opened(views.VQGetRewardView)).close();
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const preview = await opened(views.VQGuildGVGPreView);
  // Starts another popup just before the way to the river is taken, so that both open together and
  // their order can be checked.
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]);
  tap(preview.ui.m_btn_go);
  const river = await opened(views.VQGuildGVGView);
  const next = await opened(views.VQFuyuanGetView);
  // The popup must lie above the river, although the river was asked for later.
  expect(FGUIManager.ins.topPageName).toBe(views.VQFuyuanGetView.uiName);
  next.close();
  await until("探宝团报名");
  await play(600);
  tap(river.ui.m_btn_sign);
  await play(300);
  tap(river.ui.m_btn_wait);
  // The last notice comes from the wait button: the guild has signed up but is not grouped, so the
  // evenings are told.
  expect([said.includes("报名成功"), said.at(-1)]).toEqual([true, "周三、四、五晚上八点半开喊"]);

  // Eleven o'clock is an hour before the guilds are grouped. The records view is opened while it
  // has no matches, and must fill by itself when the clock passes noon.
  await goTo(game.server, at(3, 11));
  tap(river.ui.m_btn_record);
  const records = await opened(views.VQGuildGVGFightRecordView);
  await goTo(game.server, at(3, 13));
  await until(() => records.ui.m_matches.numItems > 0);
  records.close();
  await until("我也上场");
  tap(river.ui.m_btn_join);
  await until("已上场");
  const { username } = DC.selfVo;
  const place = VQGuildGVGMgr.ins.gvgCurrSignUpArr.findIndex((one) => one.username === username);
  // A newcomer gets the last of the places that fight, not one behind them. The places count from
  // 0, hence the subtraction.
  expect(place).toBe(fightersIn(tierOf(1)!) - 1);
  const args: [undefined, number, Stage] = [undefined, 0, Stage.GroupEnd];
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGReplaceView, { args, isCloseOther: false });
  const choice = await opened(views.VQGuildGVGReplaceView);
  // A line-up pushed without a choice made here must leave the view open, since nobody has been
  // chosen yet.
  const members = toJson(membersOf(game.server, guildOf(game.player)!.id));
  game.player.push(Cmd.unionRankingCompetitionUserSignUp, { texts: [members] }); // somebody else's
  await play(300);
  expect(choice.destroyed).toBe(false);
  // He has no right over others, so the list holds him alone and the first row is his own.
  tap(choice.ui.m_list.cells[0].m_btn_move);
  await until(() => choice.destroyed);
  // The manager's line-up must show him on place 0 after the view has closed.
  expect(VQGuildGVGMgr.ins.gvgCurrSignUpArr[0].username).toBe(username);

  // From here on the week must go on from what the server has stored, with the river still open in
  // the client.
  const { server, player } = await restartServer(game);
  // By the third bout somebody has won one.
  await goTo(server, at(3, 21) + 3 * BOUT_SECONDS);
  const { gvgCurrScore } = await until(
    () => VQGuildGVGMgr.ins.gvgCurrScore > 0 && VQGuildGVGMgr.ins,
  );
  // The open view must follow the score without a tap, through the granted fight records.
  await until(() => river.ui.m_btn_record.title === `${gvgCurrScore}分`);
  // Page 2 holds the records; changing to it makes the view ask for the day's fights.
  river.ui.m_c1.selectedIndex = 2;
  const bout = await until(() =>
    river.gvgFightInfoArr.find((one) =>
      [one.firstUser, one.secondUser].some((user) => user.username === username),
    ),
  );
  // The bout must be decided and carry at least two teams, without which there would be nothing to
  // replay.
  expect([winnerOf(bout) > 0, bout.teams.length >= 2]).toEqual([true, true]);
  await play(600);
  tap(river.ui.m_records.cellAt(0)!);
  const one = await opened(views.VQGuildGVGFightRecordOneView);
  await play(600);
  tap(one.ui.m_list.cellAt(0)!.m_btn_replay);
  await skipFight();
  // Leaving the replay must bring back the record view it was started from, and leave the client
  // free to start another fight.
  tap((await opened(views.VQArenaSettlementReplayView)).ui.m_btn_exit);
  await opened(views.VQGuildGVGFightRecordOneView);
  expect(checkCanFight()).toBe(true);

  // The connection is cut before the clock moves, so the end of the third evening passes while he
  // is away. The result must reach him by mail after the reconnection.
  game.network.cut();
  server.moveClock(monday + at(5, 23) - server.now);
  await until(() => player.connection);
  await play(600);
  const mail = await until(() =>
    DC.selfVo.mailData.mailArr.find(({ mailCfgId }) => mailCfgId === RESULT_MAIL),
  );
  expect(mail.isGetBonus).toBeGreaterThan(0);
  // With the week over, nothing may call him to the competition any more.
  expect(VQGuildGVGMgr.ins.isCalled).toBe(false);
  // Fetched anew, to check the view that is active after the reconnection.
  const back = FGUIManager.ins.getActivePanel(views.VQGuildGVGView.uiName)!;
  const { ui } = back;
  expect(ui.m_records.numItems).toBeGreaterThan(0);
  // Two evenings have gone by: the fights are those against the last opponent.
  const sides = [back.gvgFightInfoRankData1?.fId, back.gvgFightInfoRankData2?.fId];
  expect(sides).toContain(VQGuildGVGMgr.ins.gvgOtherData!.fId);
  // The guild may be in its next division, whose rules say nothing of this week's places.
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGRankView, { isCloseOther: false });
  const places = await opened(views.VQGuildGVGRankView);
  expect(places.ui.m_tierLine.text).toMatch(/^这周喊完了，下周在.灯组$/);
  places.close();
  // Six o'clock on the following Monday. A new sign-up calls him again, and the old pairings must
  // be gone because the guild is no longer grouped.
  await goTo(server, at(8, 6));
  await until(() => VQGuildGVGMgr.ins.isCalled);
  expect(ui.m_records.numItems).toBe(0);

  // The line-up of the next Wednesday calls after a login too.
  await goTo(server, at(10, 13));
  // The page starts from nothing here, so the call has to come from what the login brings and not
  // from what the client remembered.
  reloadPage(server);
  await logIn();
  await until(() => VQGuildGVGMgr.ins.gvgIsGroup && VQGuildGVGMgr.ins.isCalled);
});

test("of two that he moves ahead of the first answer both go, and of two replays the last one plays", async () => {
  const { network, server, player } = await startOnMainScreen({
    ...{ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 },
    // As a vice president he may move others; an ordinary member would see no row but his own.
    prepare: (member) => appoint(guildOf(member)!, member, eUnionJob.VPresident),
  });
  const { ins } = VQGuildGVGMgr;
  const monday = weekStart(server.now) + 2 * SECONDS_PER_WEEK;
  await moveClock(server, monday + at(3, 13) - server.now);
  await ask(Cmd.unionRankingCompetitionUserSignUp);
  const lineup = () => ins.gvgCurrSignUpArr.map(({ username }) => username);
  // The first three are needed by name, and the rest must come out untouched.
  const [first, second, third, ...others] = lineup();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGReplaceView, {
    args: [undefined, 0, Stage.GroupEnd] as [undefined, number, Stage],
  });
  const choice = await opened(views.VQGuildGVGReplaceView);
  await play(600);
  // Place 0 holds the first member, so the two rows are the second and the third. Second to place
  // 0 gives second, first, third; then third to place 0 swaps with second and gives third, first,
  // second, which is the order expected below.
  for (const row of [0, 1]) tap(choice.ui.m_list.cells[row].m_btn_move);
  // He goes on to another place, which is still to be filled when the answer comes.
  network.isHeld = true;
  choice.close();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGReplaceView, {
    args: [undefined, 2, Stage.GroupEnd] as [undefined, number, Stage],
  });
  // This view is open for place 2 before the held answers are let through. It has made no choice,
  // so the answers about place 0 must not close it.
  const next = await opened(views.VQGuildGVGReplaceView);
  network.isHeld = false;
  await until(() => lineup()[0] === third);
  expect(lineup()).toEqual([third, first, second, ...others]);
  expect(next.destroyed).toBe(false);
  next.close();

  // They change sides: his own guild's victory is one also where it has stood on the right.
  await moveClock(server, monday + at(3, 21) - server.now);
  const own = guildOf(player)!.id;
  const match = weekOf(server).matches.findLast((one) => hasGuild(one, own))!;
  // A bout whose first two rounds have the same winner. Whichever of the two is replayed, the
  // victory belongs to the same side.
  const bout = match.bouts.find(({ win }) => win[0] === win[1])!;
  const guilds = [ins.gvgCurrData!, ins.gvgOtherData!];
  // The view takes the guilds in the order of the match, so they are turned round where the own
  // guild stands second.
  const [home, away] = match.first === own ? guilds : guilds.toReversed();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGFightRecordOneView, {
    args: [bout, home, away, BoutSource.Main] as BoutArgs,
  });
  const { ui } = await opened(views.VQGuildGVGFightRecordOneView);
  await play(600);
  const replay = (round: number) => tap(ui.m_list.cellAt(round)!.m_btn_replay);
  // Both replays are asked for without waiting, and the second one counts.
  replay(0);
  replay(1);
  // The battle screen is still being loaded.
  GSMIns.onGranted(Cmd.fightRecord, ui, ({ value1 }) => {
    // Taps the first round once more when the second one's record has come. That tap must not
    // replace the battle being loaded.
    if (value1[1] === bout.fightGUID[1]) replay(0);
  });
  await skipFight();
  const { m_result, m_words } = (await opened(views.VQArenaSettlementReplayView)).ui;
  // The result shown must be the one stored under the second round's id, not that of the round
  // tapped last.
  expect(ins.lastFightResult).toBe(ins.battleResultMap[bout.fightGUID[1]]);
  const ownSide = match.first === own ? BoutWinner.First : BoutWinner.Second;
  // Page 0 is a victory of the own guild, on whichever side of the match it stood.
  expect(m_result.selectedIndex).toBe(bout.win[1] === ownSide ? 0 : 1);
  const { nickname } = bout.win[1] === BoutWinner.First ? bout.firstUser : bout.secondUser;
  expect(m_words.text).toBe(`${nickname}赢了`);

  // Whoever loses his guild meanwhile has nothing there to come back to.
  leaveGuild(player);
  // Waits until the client knows of the loss; leaving the replay earlier would test the ordinary
  // way back.
  await until(() => !VQGuildMgr.ins.inGuild);
  tapText("离开");
  await until(() => !FGUIManager.ins.getActivePanel(views.VQArenaSettlementReplayView.uiName));
  await play(1000);
  const { uiName } = views.VQGuildGVGFightRecordOneView;
  // The pause above gives the record view time to reopen, so that its absence means something.
  expect(FGUIManager.ins.getActivePanel(uiName)).toBeUndefined();
});

test("the opponent's guild dissolves, before the evening or in it: all that is left is won", async () => {
  const game = await startOnMainScreen({ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 });
  const { server } = game;
  const own = sampleGuild(server).id;
  const monday = weekStart(server.now) + 2 * SECONDS_PER_WEEK;
  const goTo = (time: number) => moveClock(server, monday + time - server.now);
  // Looked up anew at each call, because the latest match of the guild is another one on the
  // second evening.
  const match = () => weekOf(server).matches.findLast((one) => hasGuild(one, own))!;
  const dissolveOther = () => {
    const { first, second } = match();
    // The guild dissolves when its last member has left, so everybody is taken out of it.
    findGuild(server, first === own ? second : first)!.members.forEach(leaveGuild);
  };
  // Own points first, whichever side of the match the guild has.
  const scores = () => {
    const { first, firstScore, secondScore } = match();
    return first === own ? [firstScore, secondScore] : [secondScore, firstScore];
  };
  await goTo(at(3, 13));
  dissolveOther();
  FGUIManager.ins.createOrOpenPanel(views.VQGuildGVGFightRecordView);
  // The match stays in the list at nil to nil: a dissolved opponent gives no points before the
  // evening.
  await until("0 : 0");
  await goTo(at(3, 21));
  const [all, none] = scores();
  // The opponent's side must get nothing at all, while the own one collects from every place it
  // fills.
  expect([all > 10, none]).toEqual([true, 0]);
  await until(`${match().firstScore} : ${match().secondScore}`);
  await until("散了的团");
  await until("没有人来");

  // One minute into the second evening. The fight hour is an absolute time and goTo adds the
  // Monday, so the Monday is taken off first.
  await goTo(hoursOf(monday, 2).fight + 60 - monday);
  dissolveOther();
  await goTo(at(4, 21));
  // The first bout may have been fought and lost by then, so at most the points of place 0 can be
  // missing compared with the first evening.
  expect(scores()[0]).toBeGreaterThanOrEqual(all - pointsAt(0, tierOf(1)!));
});

test("in a promoted guild he lines up where he meets the smaller guilds too", async () => {
  const game = await startOnMainScreen({ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 });
  const { server, player } = game;
  const monday = weekStart(server.now) + 2 * SECONDS_PER_WEEK;
  // Puts the guild into a higher division before the grouping, where the first test plays in
  // division 1.
  setRank(sampleGuild(server), 5);
  // One minute before the grouping ends, when the guild must already have been signed up without
  // the player doing anything.
  await moveClock(server, groupEnd(monday) - 60 - server.now);
  await until(() => VQGuildGVGMgr.ins.gvgSignUp === 1); // a resident leads it
  await moveClock(server, monday + at(3, 13) - server.now);
  expect((await ask(Cmd.unionRankingCompetitionUserSignUp)).refusal).toBe(0);
  await moveClock(server, monday + at(3, 21) - server.now);
  // Looks through both sides of every bout of the week, since lining up alone does not prove that
  // he was paired.
  const users = weekOf(server).matches.flatMap(({ bouts }) =>
    bouts.flatMap(({ firstUser, secondUser }) => [firstUser.username, secondUser.username]),
  );
  expect(users).toContain(player.username);
});

test("a guild that has let the sign-up pass is called no more, and reads all week that it has", async () => {
  const leader = { guildLevel: 5, cLv: 12, shipGrade: 40, serverDay: 1 };
  const { server } = await startOnMainScreen(leader);
  const monday = weekStart(server.now) + 2 * SECONDS_PER_WEEK;
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildGVG);
  await moveClock(server, monday + at(1, 12) - server.now);
  // The banner is closed and opened again at each call, so that its text is made for the present
  // hour.
  const showBanner = () => {
    const args = VqGuildActivityManager.ins.getIdxByAId(GuildActivity.Competition);
    FGUIManager.ins.closePanel(views.VQGuildWorldModuleView.uiName);
    FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldModuleView, { args });
  };
  showBanner();
  await until("今天报名 · 周三、四、五 20:30 到 22:00");
  // Fifteen seconds before sign-up ends, so that the deadline passes while the view is open and
  // the countdown itself must bring the next words.
  await moveClock(server, groupEnd(monday) - GROUPING_SECONDS - 15 - server.now);
  await until(() => calls() === 1);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGVGView);
  await until("离报名截止还有");
  await until("这周没报名，离下次还有");
  await play(61_000, 1000);
  // The red dot has to go out after the deadline, although the guild never signed up.
  expect(calls()).toBe(0);
  showBanner();
  await until("这周没报名 · 周三、四、五 20:30 到 22:00");
  // The message must hold both after the grouping on Wednesday and after the last evening on
  // Friday.
  for (const time of [at(3, 13), at(5, 23)]) {
    await moveClock(server, monday + time - server.now);
    await until("这周没报名，离下次还有");
    await until("下周一起，谁都能去报");
  }
});

test("what the rules do not allow is refused, and changes no line-up", async () => {
  const game = await startOnMainScreen({ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 });
  const { server } = game;
  const own = sampleGuild(server).id;
  const monday = weekStart(server.now) + 2 * SECONDS_PER_WEEK;
  // Tries a sign-up for the guild and then one for the player. The second changes the line-up
  // where it is granted, which the steps below rely on.
  const refusals = async () => [
    (await ask(Cmd.unionRankingCompetitionSignUp, [], [own])).refusal,
    (await ask(Cmd.unionRankingCompetitionUserSignUp)).refusal,
  ];
  const { month, day } = wallClock(monday);
  const isNotYet = `这里的排位赛${month}月${day}日开始报名`;
  // The refusal names the Monday reached by the two weeks' shift as the first day of sign-up.
  expect(await refusals()).toEqual([isNotYet, isNotYet]);
  await moveClock(server, monday + at(3, 13) - server.now);
  // On Wednesday the guild comes too late, while its member can still line up; 0 means granted.
  expect(await refusals()).toEqual(["这周的报名截止了", 0]);
  const members = () => VQGuildGVGMgr.ins.gvgCurrSignUpArr.map(({ username }) => username);
  const [first, second] = members();
  const move = async (name: string, place: number) =>
    (await ask(Cmd.unionRankingCompetitionAdjustPosition, [place], [name])).refusal;
  // An ordinary member moves somebody else, then a name that is not in the line-up, then a member
  // to a place far beyond its end. Each case has its own code.
  expect([await move(first, 1), await move("nobody", 1), await move(first, 99)]).toEqual([
    3039, 3024, 3014,
  ]);
  expect(members().slice(0, 2)).toEqual([first, second]);
  // He may move himself without any right over the others.
  expect(await move(DC.selfVo.username, 0)).toBe(0);
  expect(members()[0]).toBe(DC.selfVo.username);
  // From 13:00 this is 7 hours 42 minutes, so 20:42, twelve minutes after the first evening's
  // fights begin.
  await moveClock(server, 7.7 * SECONDS_PER_HOUR);
  expect(await move(DC.selfVo.username, 1)).toBe("正喊着呢，等今天喊完再说");
  // There is a whole day to look at how it has ended.
  await moveClock(server, monday + at(6, 23) - server.now);
  // On Saturday the competition can still be opened, but its line-up can no longer be changed.
  expect(VQGuildGVGMgr.ins.isGVGOpen2).toBe(true);
  expect(await move(DC.selfVo.username, 1)).toBe("这周喊完了，下周再上场");
});

test.each([1, 5])(
  "from division %i the guilds come apart within weeks, by what they win",
  (rank) => {
    const { server } = freshStart();
    for (const guild of allGuilds(server)) setRank(guild, rank);
    // Starts four weeks on, so that the competition is under way before the four weeks that are
    // measured.
    server.moveClock(weekStart(server.now) + 4 * SECONDS_PER_WEEK - server.now);
    // Guilds of nearly the same power change places each week.
    const weeks = Array.from({ length: 4 }, () => {
      server.moveClock(SECONDS_PER_WEEK);
      // Sorted from the strongest to the weakest, so that a place in the row stands for power and
      // the number there for the division.
      return allGuilds(server)
        .toSorted((a, b) => powerOf(b) - powerOf(a))
        .map(rankOf);
    });
    const told = weeks.join(" | ");
    const half = weeks[0].length / 2;
    const sum = (ranks: number[]) => ranks.reduce((total, one) => total + one, 0);
    const stronger = sum(weeks.flatMap((ranks) => ranks.slice(0, half)));
    const weaker = sum(weeks.flatMap((ranks) => ranks.slice(half)));
    // At least three different divisions must be occupied in each measured week, from either
    // start.
    expect(
      weeks.every((ranks) => new Set(ranks).size > 2),
      told,
    ).toBe(true);
    // The mean lead in divisions of the stronger half. With four guilds at 5, 4, 2, 1 in all four
    // weeks the halves sum to 36 and 12, and 24 over 4 times 2 gives 3.
    expect((stronger - weaker) / (weeks.length * half), told).toBeGreaterThan(1);
  },
);

// The rows sit on or next to the borders: one second before Wednesday noon is still grouping, noon
// itself is its end. An award stage keeps the day of its evening, so Thursday at 19:00 still
// belongs to day 1.
test.each([
  [at(3, 11), Stage.SignUp, 0],
  [at(3, 12) - 1, Stage.Grouping, 0],
  [at(3, 12), Stage.GroupEnd, 0],
  [at(3, 20), Stage.GroupEnd, 0], // who comes at eight may still line up
  [at(3, 20.5), Stage.Fight1_1, 1],
  [at(4, 19), Stage.Award1, 1],
  [at(5, 22), Stage.Award3, 3],
])("second %i of the week is stage %i, match day %i", (second, stage, day) => {
  // Some fixed instant, brought to the start of its week so that the offsets fall on the intended
  // days.
  const time = weekStart(1_800_000_000) + second;
  expect([stageAt(time), matchDayOf(stageAt(time))]).toEqual([stage, day]);
  expect([0, 5, 10].map((place) => lineOf(place, tierOf(1)!))).toEqual([1, 2, 3]);
});
