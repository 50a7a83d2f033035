import { expect, test, vi } from "vitest";
import { eCmdType } from "../../../client/message/commands";
import { HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";

loadTables();

const TITLE_RISEN = 1300;

test("no resident rises to the same title twice", () => {
  const { server } = freshStart();
  const send = vi.spyOn(connectRival(server, { account: "阿满" }).player, "send");
  const talk = server.schedule["jobs"].get("smallTalk")!;
  for (let day = 0; day < 2; day++) {
    for (let turn = 0; turn < 500; turn++) talk.run(undefined);
    server.moveClock(SECONDS_PER_DAY);
  }
  const risen = send.mock.calls.flatMap(([record]) =>
    record instanceof HornMessageGS2C && record.noticeid === TITLE_RISEN
      ? record.noticePara[0]
      : [],
  );
  expect(risen.length).toBeGreaterThan(5);
  expect(new Set(risen).size).toBe(risen.length);
});

test("the storyteller has thirty questions before one comes again", () => {
  const { server } = freshStart();
  const push = vi.spyOn(connectRival(server, { account: "阿满" }).player, "push");
  const [, round] = [...server.schedule["jobs"]].find(([name]) => /^chatQuiz\d/.test(name))!;
  for (let turn = 0; turn < 30; turn++) round.run(undefined);
  const asked = push.mock.calls.flatMap(([command, answer]) =>
    command === eCmdType.gjjQuestion ? answer.numbers![0] : [],
  );
  expect([asked.length, new Set(asked).size]).toEqual([30, 30]);
});
