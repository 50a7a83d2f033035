/*
 * Plays the storyteller's quiz against a running server and checks who counts as first, depending
 * on how long the player waits. Each round moves the clock on, runs the scheduled job by hand,
 * reads the question from the spied pushes and sends the right answer.
 */
import { expect, test, vi } from "vitest";
import { eCmdType, fromJson } from "../../../client/message/commands";
import { VQQuestionTbl } from "../../../client/src/tbl";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";

loadTables();

const [FIRST, RIGHT] = [1, 2]; // rows of `VQPlayinghouseReward`

test("whoever answers the storyteller at once is the first, whoever ponders for a minute not always", () => {
  const { server } = freshStart();
  const rival = connectRival(server, { account: "阿满", chapter: 22 });
  const push = vi.spyOn(rival.player, "push");
  const [, round] = [...server.schedule["jobs"]].find(([name]) => /^chatQuiz\d/.test(name))!;
  const answerAfter = (seconds: number) => {
    server.moveClock(600);
    round.run(undefined);
    // Pushes of earlier rounds stay recorded in the spy, so the last question is the one now open.
    const [, question] = push.mock.calls.findLast(([command]) => command === eCmdType.gjjQuestion)!;
    const [id = 0] = question.numbers!;
    server.moveClock(seconds);
    const right = Number(VQQuestionTbl.getCfg(id)?.turn);
    return fromJson(rival.ask(eCmdType.gjjAnswer, [id, right]).value1[1])[0];
  };
  const rounds = [...Array(12).keys()];
  expect(new Set(rounds.map(() => answerAfter(15)))).toEqual(new Set([FIRST]));
  // Sets drop repeats: both results must turn up at least once in twelve rounds, in whatever
  // order.
  expect(new Set(rounds.map(() => answerAfter(70)))).toEqual(new Set([FIRST, RIGHT]));
});
