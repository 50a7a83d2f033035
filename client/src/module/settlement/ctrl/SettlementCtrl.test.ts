/*
 * Sends gains from the server to a started client and checks how they are shown: as showcases, as
 * the reward list, or as a line of floating text. The source tag decides between these ways. The
 * waits are measured against the 1800 ms of a showcase, so each check falls into a known stage.
 */
import { expect, test } from "vitest";
import { textsOnScreen } from "../../../../../engine";
import { play } from "../../../../../testing/bench";
import { heard } from "../../../../../testing/heard";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { buy, grant } from "../../../../../server/players";
import { enumInvZ7Z8Str } from "../../../../message/enums";
import { EventName } from "../../../manager/EventName";

const [EXPERIENCE, SHOWPIECE, THREAD, WINGS] = [101, 305, 2560, 7203];

test.each([
  { tag: "", showcases: 1, hasList: true },
  { tag: "MailMsg-", showcases: 0, hasList: true },
  { tag: "daily_3in1", showcases: 1, hasList: false },
])("a special find tagged '$tag': $showcases showcases, list $hasList", async (row) => {
  const { player } = await startOnMainScreen();
  const shown = heard(EventName.VQ_SHOW_ITEM);
  const closed = heard(EventName.SETTLEMENT_VIEW_CLOSED2);
  player.send(grant(player, [[SHOWPIECE, 1]], row.tag));
  // Longer than one showcase of 1800 ms, so a list that is due already stands there.
  await play(2500);
  expect([shown.length, textsOnScreen().includes("恭喜获得")]).toEqual([
    row.showcases,
    row.hasList,
  ]);
  // An open list has not closed yet, as nothing closes it by itself here. Without a list the
  // settlement ends right after the showcase and passes its tag on.
  expect(closed.map(([, tag]) => tag)).toEqual(row.hasList ? [] : [row.tag]);
});

test("wings, of which the wardrobe tells too, flare up in their turn ahead of the list", async () => {
  const { player, server } = await startOnMainScreen();
  player.send(
    grant(player, [
      [SHOWPIECE, 1],
      [WINGS, 1],
    ]),
  );
  server.settle(player);
  // The second showcase lasts from 1800 to 3600 ms, so at 2500 the wings are on show and the list
  // is still to come.
  await play(2500);
  expect(textsOnScreen()).toContain("灯蛾翼");
  expect(textsOnScreen()).not.toContain("恭喜获得");
});

test("what only floats up behind the list is told in words, once", async () => {
  const { player } = await startOnMainScreen();
  const told = heard(EventName.SHOW_FLOAT_PROMPT);
  // The gold opens the list first: floating gains are gathered only while a settlement is showing.
  player.send(grant(player, [["GOLD", 5]]));
  for (const thread of [1, 2])
    player.send(grant(player, [[THREAD, thread]], enumInvZ7Z8Str.floatingText));
  await play(600);
  // 1 and 2 arrive together and are summed into one line of 3.
  expect(textsOnScreen()).toContain("另得云锦线x3");
  expect(told).toHaveLength(1);
});

test("a level that rises behind the list is told by the stamina that it brings", async () => {
  const { player } = await startOnMainScreen({ stock: { [EXPERIENCE]: 50 } });
  player.send(grant(player, [["GOLD", 5]]));
  // Takes 50 experience and brings 10 stamina in one delta. The spent experience must not pass for
  // a second piece, or the stamina would be worded as its worth.
  const level = buy(player, [[EXPERIENCE, 50]], [["POWER", 10]]);
  player.send(Object.assign(level, { z7z8Str: enumInvZ7Z8Str.floatingText }));
  await play(600);
  expect(textsOnScreen()).toContain("另得体力x10");
});
