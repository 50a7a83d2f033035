/*
 * Plays seasons on a fresh server by moving its clock, and checks what the players are answered
 * and sent. goTo jumps to a stage, and the tests then look at what should have happened on the
 * way. Requests go through the commands as a client would send them, while storedSeason shows the
 * teams, rounds and pools behind them. Where the outcome of a fight is open, the expectation is
 * derived from the bracket itself.
 */
import { expect, type Mock, test, vi } from "vitest";
import { eCmdType, fromJson, type Json } from "../../../client/message/commands";
import { ChallengeBetState, eTeamChallengeStatus } from "../../../client/message/enums";
import { stockOf } from "../../../client/message/applyInventory";
import { HERO_ID } from "../../../client/message/lineup";
import type { cTeamChallengeInfo } from "../../../client/message/vq/teamData";
import { OneMailBase } from "../../../client/message/game/MailMsg";
import { transMatchData } from "../../../client/src/module/VQTeamChallenge/rules/bracket";
import { farName } from "../../../client/src/module/VQTeamChallenge/rules/people";
import { rankingOf } from "../../../client/src/module/VQTeamChallenge/rules/ranking";
import { seasonBegin, stagesFrom } from "../../../client/src/module/VQTeamChallenge/rules/season";
import { SECONDS_PER_HOUR, SECONDS_PER_WEEK } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { successorOf } from "../../../testing/server";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { setUpPlayer } from "../development";
import { firstColumn, recordOf } from "./fighters";
import { enterTeam, storedSeason } from "./season";

/**
 * The item id of the coins for guessing, and the same mail id that the stakes use for the reward
 * of the season.
 */
const [COIN, SEASON_MAIL] = [244, 4100];
const { Adjust, SignUp, FinalsPreMatch, FinalsPreMatch2, Settle } = eTeamChallengeStatus;

/** A minute into that stage of the season, or of the next one. */
function goTo(server: GameServer, status: eTeamChallengeStatus): void {
  const begun = seasonBegin(server.now);
  // Stages are listed in the order of their statuses, which count from 1.
  const { start } = stagesFrom(begun)[status - 1];
  // A stage that has already begun is looked for a week later. If it starts in 500 seconds the
  // clock moves by 560; if it started 100 seconds ago, by a week less 40 seconds.
  server.moveClock((start > server.now ? start : start + SECONDS_PER_WEEK) + 60 - server.now);
}

test("a season with a team of three accounts runs from the sign-up to its rewards", () => {
  const { server } = freshStart();
  const [leader, friend] = ["阿满", "柳青"].map((account) =>
    connectRival(server, { account, cLv: 15 }),
  );
  const name = friend.player.username;
  const svr = String(leader.player.serverId);
  goTo(server, SignUp);
  // During the sign-up no match is open for guesses, so the bet must fail.
  expect(leader.ask(eCmdType.teamChallengeBet, [10], ["1", ""]).refusal).toBeTruthy();
  const [, text] = leader.ask(eCmdType.teamChallengeCreate).value1;
  const { GUID } = fromJson(text);
  expect(friend.ask(eCmdType.teamChallengeApply, [], [GUID]).refusal).toBe(0);
  expect(leader.ask(eCmdType.teamChallengeAgreeRefuseApplyJoin, [1], [name]).refusal).toBe(0);
  const resident = server.residents.at(-1)!;
  expect(leader.ask(eCmdType.teamChallengeInvite, [], [resident.username]).refusal).toBe(0);
  // A line in the chat brings somebody as well, who asks before he comes.
  expect(leader.ask(eCmdType.teamChallengeRecruit, [0, 3], [""]).refusal).toBe(0);
  // The same call straight after the first is refused.
  expect(leader.ask(eCmdType.teamChallengeRecruit, [0, 3], [""]).refusal).toBeTruthy();
  server.moveClock(30);
  const team = storedSeason(server).teams[GUID];
  // The exact list also shows the order of joining, with the leader in front.
  expect(team.members).toEqual([leader.player.username, name, resident.username]);
  const pets = friend.player.data.deputyData.deputyPosArr.map(({ deputy }) => deputy);
  // Makes the last of the lineup the strongest by far. The column is still expected to name it
  // after the first one, so the two chosen keep the order of the lineup.
  pets.at(-1)!.combatPower = 1e6;
  // Whoever joins brings his two strongest.
  expect(firstColumn(friend.player.data)).toEqual([HERO_ID, pets[0].id, pets.at(-1)!.id]);

  // Another order counts once the leader has sent it, and no longer when the fights have begun.
  const order = JSON.stringify([...team.members].reverse());
  // The friend is a member but not the leader, so the order he sends is refused.
  expect(friend.ask(eCmdType.teamChallengeAdjustPosition, [], [order]).refusal).toBeTruthy();
  expect(leader.ask(eCmdType.teamChallengeAdjustPosition, [], [order]).refusal).toBe(0);
  // For a pet that is gone another of his lineup fights.
  team.columns[resident.username][1] = 987_654;
  goTo(server, FinalsPreMatch);
  // Three different ids besides the planted one mean that the gap was filled, and not with
  // somebody who was fighting already.
  const fielded = new Set(team.columns[resident.username].filter((id) => id > 0 && id !== 987_654));
  expect(fielded.size).toBe(3);
  expect(leader.ask(eCmdType.teamChallengeAdjustPosition, [], [order]).refusal).toBeTruthy();

  const { rounds } = storedSeason(server);
  // 64 first matches make 128 teams. The list ends with the round of two matches, the first of
  // which is now open for guesses.
  expect(rounds.map((matches) => matches?.length)).toEqual([64, 32, 16, 8, 4, 2]);
  // The match names both teams, and its fourth entry is the key under which the fight is asked
  // for.
  const own = rounds[0]?.find((match) => match.includes(GUID));
  const record = leader.ask(eCmdType.fightRecord, [1], [own?.[3] ?? ""]);
  const { turns, blueUnits, redUnits } = JSON.parse(record.value1[2]);
  expect(turns[0].length).toBeGreaterThan(5);
  // He leads from whichever place he has taken.
  const leaders = [...blueUnits[0], ...redUnits].filter(({ isLeader }) => isLeader);
  expect(leaders.map(({ username }) => username)).toContain(leader.player.username);

  server.act(leader.player, eCmdType.teamChallengeEnterFinal, [1], []);
  // The second call finds the free coins already given. The stock is read after both, so the bet
  // below is measured from a settled amount.
  server.act(leader.player, eCmdType.teamChallengeEnterFinal, [1], []);
  const coins = () => stockOf(leader.player.data, COIN);
  const before = coins();
  const bet = (side: 0 | 1, stake: number) =>
    leader.ask(eCmdType.teamChallengeBet, [stake], [svr, rounds[5]![0][side]]);
  // The second number of the answer is the stock of coins, which must have fallen by exactly the
  // stake.
  expect(bet(0, 40).value2.slice(1, 2)).toEqual([before - 40]);
  // Having backed the left team, he may not back the right one as well.
  expect(bet(1, 40).refusal).toBeTruthy();

  // The season goes on in a second server that follows the first, so the stake and the bracket
  // have to survive the change.
  const after = successorOf(server);
  goTo(after, FinalsPreMatch2);
  const again = connectRival(after, { account: "阿满", cLv: 15 });
  const entry = fromJson(again.ask(eCmdType.teamChallengeSvrInfo, [], [svr]).value1[1]);
  // Who wins is not fixed in advance, so the expected state is read from the result of the match
  // he bet on.
  const hasWon = entry.matchData[5]![0][2] === rounds[5]![0][0];
  expect(entry.myBetStateArr[0]).toBe(hasWon ? ChallengeBetState.Won : ChallengeBetState.Lost);
  // The two matches of this round are decided one after the other, and the second is still to
  // come.
  expect(entry.matchData[5]![1][2]).toBe("");

  goTo(after, Settle);
  const ranking = rankingOf(transMatchData(storedSeason(after).rounds));
  // Every team of the bracket gets a place, and none appears twice.
  expect(new Set(ranking.map(([team]) => team)).size).toBe(128);
  expect(again.ask(eCmdType.teamChallengeReward, [1]).refusal).toBe(0);
  expect(again.ask(eCmdType.teamChallengeReward, [1]).refusal).toBeTruthy();
  // What has not been fetched comes by mail.
  const mails = ["阿满", "柳青"].map((account) =>
    vi.spyOn(after.playerOf(account, Number(svr)), "send"),
  );
  // The sign-up of this week is over, so this goes into the next one, where the old season is paid
  // by mail. The leader has fetched his reward and gets no such mail; his friend has not and does.
  goTo(after, SignUp);
  const paid = mails.map(({ mock }) =>
    mock.calls.some(([one]) => one instanceof OneMailBase && one.mailCfgId === SEASON_MAIL),
  );
  expect(paid).toEqual([false, true]);
});

test("residents ask whoever has no team, each pair once and in their own name; who signs up alone has mates", () => {
  const { server } = freshStart();
  const [lone, leader] = ["阿满", "柳青"].map((account) =>
    connectRival(server, { account, cLv: 15 }),
  );
  goTo(server, SignUp);
  leader.ask(eCmdType.teamChallengeCreate);
  leader.ask(eCmdType.teamChallengeInvite, [], [lone.player.username]);
  const push = vi.spyOn(lone.player, "push");
  // Read anew at each call, because the spy goes on collecting invitations while the clock moves.
  const letters = () =>
    push.mock.calls
      .filter(([command]) => command === eCmdType.teamChallengeRecInvite)
      .map(([, answer]) => fromJson(answer!.texts![0] as Json<cTeamChallengeInfo>));
  for (let time = 0; time < 3; time++) {
    server.moveClock(6 * SECONDS_PER_HOUR);
    server.moveClock(301);
    // Accepts the latest invitation in each round of the loop, so the residents' teams he joins
    // are tried one after another.
    const { GUID } = letters().at(-1)!;
    expect(lone.ask(eCmdType.teamChallengeJoin, [2], [GUID]).refusal).toBe(0);
  }
  const asking = letters();
  // As many different teams as letters: no team has asked him twice.
  expect(new Set(asking.map(({ GUID }) => GUID)).size).toBe(asking.length);
  expect(asking.every((team) => server.findPlayer(team.teamLeader.username)?.isResident)).toBe(
    true,
  );
  goTo(server, Adjust);
  const teams = Object.values(storedSeason(server).teams).map(({ members }) => members);
  // She was alone in her team during the sign-up. When it ends, the teams are completed to three.
  expect(teams.find(([first]) => first === leader.player.username)).toHaveLength(3);
});

test("who leaves a team is told of by mail to those who are away: a mate may look for another one", () => {
  const { server } = freshStart();
  const [leader, mate] = ["柳青", "石敢"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 15 }),
  );
  goTo(server, SignUp);
  // Collects the ids above the season mail, so that other mail does not disturb the comparison.
  const mailsTo = ({ send }: { send: Mock<Player["send"]> }) =>
    send.mock.calls
      .flatMap(([one]) => (one instanceof OneMailBase ? one.mailCfgId : []))
      .filter((id) => id > SEASON_MAIL);
  const [toLeader, toMate] = [leader, mate].map((one) => ({ send: vi.spyOn(one, "send") }));
  server.act(leader, eCmdType.teamChallengeCreate, [], []);
  const [GUID] = Object.keys(storedSeason(server).teams);
  // Enters the team directly, which leaves out the asking and agreeing that this test is not
  // about.
  const join = () => enterTeam(server, storedSeason(server).teams[GUID], mate.username);
  join();
  server.act(mate, eCmdType.teamChallengeQuit, [], [GUID]);
  // He has to be back before the leader quits, or nobody would be left to be told.
  join();
  server.act(leader, eCmdType.teamChallengeQuit, [], [GUID]);
  // The two directions use different mails: one id tells the leader that a mate has gone, the
  // other tells the mate about the leader.
  expect([mailsTo(toLeader), mailsTo(toMate)]).toEqual([[4105], [4104]]);
});

test("who looks in first when the finals have begun finds guesses on their teams", () => {
  const { server } = freshStart();
  const { ask } = connectRival(server, { account: "阿满", cLv: 15 });
  goTo(server, FinalsPreMatch);
  // This request marks the season as held, which sets off the drawing and the fights that are
  // overdue.
  ask(eCmdType.teamChallengeJoinNum);
  // The five rounds before the finals have 64, 32, 16, 8 and 4 matches. At 16 a second that takes
  // 4 + 2 + 1 + 1 + 1 = 9 turns, so 20 seconds leave room to spare.
  server.moveClock(20);
  // Nobody here has placed a bet, so whatever is in the pool comes from the residents.
  expect(storedSeason(server).pools[0].bets).not.toEqual([0, 0]);
  // The strangers of one team have not all grown like the same resident.
  const powers = [388, 389, 390].map((row) => recordOf(server, farName(row))?.combatPower);
  expect(new Set(powers).size).toBe(3);
});
