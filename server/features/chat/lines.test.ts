/*
 * Checks which lines are dropped once a channel holds more than its 50. Both tests store one early
 * line, flood the same store with 60 of another sort, and expect the early one to survive at the
 * front. They call the storing functions directly, so neither the pace nor the rights of speech
 * come into it.
 */
import { expect, test } from "vitest";
import { enumChatType, z7z8ChatType } from "../../../client/message/enums";
import { freshStart } from "../../../testing/bench";
import { foundGuild } from "../../guilds";
import { linesIn, post, postLetter } from "./lines";

test("a friend's letter waits, however many presents another one sends", () => {
  const { server } = freshStart();
  const [player, writer, giver] = ["阿甲", "阿乙", "阿丙"].map((one) => server.playerOf(one, 1));
  postLetter(writer, player, { msg: "八点见" });
  for (let given = 0; given < 60; given++) postLetter(giver, player, { msg: `${given}` });
  const letters = linesIn(player, enumChatType.privateChat).map(({ msg }) => msg);
  // Of 61 letters eleven must go, and all come from the longer conversation: presents 0 to 10
  // vanish, 11 to 59 stay.
  expect([letters.length, letters[0], letters.at(-1)]).toEqual([50, "八点见", "59"]);
});

test("a leader's notice outlasts what is said to it", () => {
  const { server } = freshStart({ idleResidents: true });
  const leader = server.playerOf("阿甲", 1);
  foundGuild(leader, "点灯人");
  const type = enumChatType.GuildNotice;
  const { uuid } = post(server, leader, { type, msg: "八点见" });
  const z7z8Str = `${z7z8ChatType.Comment}|${uuid}`;
  for (let said = 0; said < 60; said++) post(server, leader, { type, msg: `${said}`, z7z8Str });
  const words = linesIn(leader, type).map(({ msg }) => msg);
  expect([words.length, words[0], words.at(-1)]).toEqual([50, "八点见", "59"]);
});
