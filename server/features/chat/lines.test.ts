import { expect, test } from "vitest";
import { enumChatType } from "../../../client/message/enums";
import { freshStart } from "../../../testing/bench";
import { linesIn, postLetter } from "./lines";

test("a friend's letter waits, however many presents another one sends", () => {
  const { server } = freshStart();
  const [player, writer, giver] = ["阿甲", "阿乙", "阿丙"].map((one) => server.playerOf(one, 1));
  postLetter(writer, player, { msg: "八点见" });
  for (let given = 0; given < 60; given++) postLetter(giver, player, { msg: `${given}` });
  const letters = linesIn(player, enumChatType.privateChat).map(({ msg }) => msg);
  expect([letters.length, letters[0], letters.at(-1)]).toEqual([50, "八点见", "59"]);
});
