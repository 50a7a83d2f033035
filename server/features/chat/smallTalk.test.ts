/*
 * Checks that the residents' talk reaches the right people, suits what they know and does not
 * repeat itself, and that the quiz does not either. Each test starts a world of its own and
 * connects a player to it. Time passes only by hand: a test fetches a scheduled job and runs it,
 * or moves the clock so that lines still being typed come out. What was heard is then read from a
 * spy on the player's `send` or `push`, or from the lines kept in a channel.
 */
import { expect, test, vi } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { enumChatType, eTeambattleType, z7z8ChatType } from "../../../client/message/enums";
import { ChatC2GS, ChatGS2C, HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { VQAreaTbl, VQMonsterTbl } from "../../../client/src/tbl";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { foundGuild, guildOf, joinGuild } from "../../guilds";
import { isOnline } from "../friends/presence";
import { joinRoom, roomOf } from "../team/rooms";
import { wordsFor } from "./answers";
import { linesIn, post } from "./lines";
import { ANSWERS } from "./sayings";

// Stands before the tests because the servers they start read from the tables.
loadTables();

/**
 * The same number as in smallTalk.ts, which does not export it; the two have to change together.
 */
const TITLE_RISEN = 1300;

test("no resident rises to the same title twice", () => {
  const { server } = freshStart();
  const send = vi.spyOn(connectRival(server, { account: "阿满" }).player, "send");
  const talk = server.schedule["jobs"].get("smallTalk")!;
  // A resident has one deed a day at most, so it takes a second day to give anyone the chance to
  // rise again. On the first, with the clock standing still and the talk lively, 500 turns at a
  // share of 0.12 try about 60 deeds.
  for (let day = 0; day < 2; day++) {
    for (let turn = 0; turn < 500; turn++) talk.run(undefined);
    server.moveClock(SECONDS_PER_DAY);
  }
  const risen = send.mock.calls.flatMap(([record]) =>
    record instanceof HornMessageGS2C && record.noticeid === TITLE_RISEN
      ? record.noticePara[0]
      : [],
  );
  // Without this an empty list would pass the next check.
  expect(risen.length).toBeGreaterThan(5);
  expect(new Set(risen).size).toBe(risen.length);
});

test("whoever comes back finds what the town has said meanwhile, and no more after a moment's absence", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满" });
  // Breaks the connection, lets the time pass and comes back. Returns how many seconds ago each
  // line of the world channel was said.
  const leaveFor = (seconds: number) => {
    player.connection?.close();
    server.moveClock(seconds);
    const { now } = server;
    connectRival(server, { account: "阿满" });
    const said = linesIn(player, enumChatType.world).map(({ createTime }) => now - createTime);
    // Ages that fall from first to last mean that the lines made up for the absence stand in the
    // order of their times.
    expect(said).toEqual(said.toSorted((a, b) => b - a));
    return said;
  };
  const said = leaveFor(30 * SECONDS_PER_DAY);
  const late = said.filter((ago) => ago < 8 * SECONDS_PER_HOUR);
  // Talk is made up for the last eight hours only, however long the absence. Even pauses of 5400
  // seconds, the longest, leave room for five talks in 28800.
  expect(late.length).toBeGreaterThan(4);
  // No line may bear a time at or after the player's return.
  expect(late.at(-1)).toBeGreaterThan(0);
  expect(leaveFor(60)).toHaveLength(said.length);
});

test("whom a player calls or quotes answers him, and somebody in his team; nobody repeats himself", () => {
  const { server } = freshStart();
  // Silences the talk that runs by itself, which would otherwise mix with the answers.
  server.schedule["jobs"].get("smallTalk")!.run = () => {};
  const { player } = connectRival(server, { account: "阿满" });
  // Four residents without a guild: one to be called, one to be quoted and two mates. The quoted
  // one stays outside the guild founded below.
  const [called, quoted, ...mates] = server.residents.filter((one) => !guildOf(one)).slice(-4);
  const guild = foundGuild(player, "点灯人");
  for (const one of [called, ...mates]) joinGuild(one, guild);
  server.moveClock(15); // they have said hello
  const { world, allWorld, family, team, privateChat } = enumChatType;
  const { uuid } = post(server, quoted, { type: allWorld, msg: "汤呢" });
  const send = vi.spyOn(player, "send");
  // Says a line as the player and collects what others say in the same channel within 15 seconds,
  // one more than the longest typing time. The spy is cleared first, so each call sees its own
  // answers only.
  const answersTo = (type: enumChatType, z7z8Str = "", username = "") => {
    send.mockClear();
    server.act(player, ChatC2GS.with({ type, msg: "汤在我这儿", username, z7z8Str }));
    server.moveClock(15);
    const heard = send.mock.calls.flatMap(([line]) => (line instanceof ChatGS2C ? line : []));
    return heard.filter((line) => line.type === type && line.username !== player.username);
  };
  // The form that `callTo` in speech.ts gives to a call.
  const call = `${z7z8ChatType.At}|!//call/${called.username}@ //!`;
  const quote = `${z7z8ChatType.Quote}|${uuid}!&!`;
  for (const [type, field, by] of [
    [world, call, called],
    [family, call, called],
    [allWorld, quote, quoted],
  ] as const) {
    // Exactly one resident answers, and it is the one addressed.
    const [answer, ...others] = answersTo(type, field);
    expect([answer.username, others]).toEqual([by.username, []]);
    expect(answer.z7z8Str).toContain(player.username);
  }
  // As many letters as there are sayings for them: every saying has to come once before any comes
  // again.
  const letters = ANSWERS.letter.map(() => answersTo(privateChat, "", called.username)[0].msg);
  expect(new Set(letters).size).toBe(letters.length);

  server.act(player, eCmdType.teamCreate, [eTeambattleType.lingjing, 1, 1]);
  for (const mate of mates) joinRoom(mate, roomOf(player)!);
  expect(answersTo(team).map(({ username }) => username)).toHaveLength(2);
});

test.each([
  { chapter: 2, hasTravelled: false },
  { chapter: 24, hasTravelled: true },
])(
  "whoever stands in chapter $chapter understands the town's talk",
  ({ chapter, hasTravelled }) => {
    const { server } = freshStart();
    server.moveClock(10 * SECONDS_PER_HOUR); // the evening, when most are awake
    const send = vi.spyOn(connectRival(server, { account: "阿满", chapter }).player, "send");
    const talk = server.schedule["jobs"].get("smallTalk")!;
    // The clock stands still since the player came, so the talk counts as lively and no turn is
    // dropped for quiet.
    for (let turn = 0; turn < 80; turn++) talk.run(undefined);
    server.moveClock(60);
    const said = send.mock.calls.flatMap(([line]) => (line instanceof ChatGS2C ? line.msg : []));
    // The first area is left out, since even the player in chapter 2 may hear its name.
    const farther = [...VQAreaTbl.getAllCfg().slice(1), ...VQMonsterTbl.getAllCfg()];
    const travels = said.filter((text) => farther.some(({ name }) => text.includes(name)));
    expect(said.length).toBeGreaterThan(60);
    // A brace left in a line would be a gap that nobody filled.
    expect(said.filter((text) => text.includes("{"))).toEqual([]);
    expect(travels.length > 0).toBe(hasTravelled);
  },
);

test("the storyteller has thirty questions before one comes again", () => {
  const { server } = freshStart();
  const push = vi.spyOn(connectRival(server, { account: "阿满" }).player, "push");
  // The digit matters: "chatQuizPreview…" begins the same way but only announces the question.
  const [, round] = [...server.schedule["jobs"]].find(([name]) => /^chatQuiz\d/.test(name))!;
  for (let turn = 0; turn < 30; turn++) round.run(undefined);
  const asked = push.mock.calls.flatMap(([command, answer]) =>
    command === eCmdType.gjjQuestion ? answer.numbers![0] : [],
  );
  expect([asked.length, new Set(asked).size]).toEqual([30, 30]);
});

test("residents hear what a player's words call for", () => {
  const { player } = connectRival(freshStart().server, { account: "阿满" });
  // "letter" is the kind asked for, and the words may call for another. The last line contains 上好
  // just as 晚上好 does, yet must not pass for a greeting.
  for (const [said, kind] of [
    ["晚上好", "greeting"],
    ["有人组队吗", "question"],
    ["这个怎么玩", "question"],
    ["谢谢，先下线了", "thanks"],
    ["上好的茶", "letter"],
  ] as const)
    expect([said, ANSWERS[kind].includes(wordsFor(player, "letter", said))]).toEqual([said, true]);
});

test("a resident who leads a guild puts up a notice every few days, and leaves the comments to others", () => {
  const { server } = freshStart();
  server.moveClock(10 * SECONDS_PER_HOUR); // the evening, when most are awake
  // He has to be awake, as no notice is put up for a leader who is offline.
  const leader = server.residents.find(
    (one) => isOnline(one) && guildOf(one)?.data.leader === one.username,
  )!;
  const { player } = connectRival(server, { account: "阿满" });
  joinGuild(player, guildOf(leader)!);
  const talk = server.schedule["jobs"].get("smallTalk")!;
  // Lets the days pass, gives the talk two turns and names the author of every line among the
  // notices, older ones included. The 200 seconds let a notice appear before the second turn,
  // which would show a leader who puts up two.
  const authors = (days: number) => {
    server.moveClock(days * SECONDS_PER_DAY);
    for (let turn = 0; turn < 2; turn++) {
      talk.run(undefined);
      server.moveClock(200);
    }
    return linesIn(player, enumChatType.GuildNotice).map(({ username }) => username);
  };
  const first = authors(0);
  expect(first.length).toBeGreaterThan(1);
  expect(first.filter((name) => name === leader.username)).toHaveLength(1);
  // Two in all: the one from before still hangs, and after three days one more has joined it.
  expect(authors(3).filter((name) => name === leader.username)).toHaveLength(2);
});
