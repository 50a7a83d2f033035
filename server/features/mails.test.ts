/*
 * Plays out absences by moving the server's clock: letters are sent to a player who is away, then
 * `stateAtLogin` brings him back. The checks read his box and his stock, so they cover how letters
 * merge, when they run out and when their goods are booked. Each test starts a server of its own.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType } from "../../client/message/commands";
import type { OneMailData } from "../../client/message/game/MailMsg";
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import { loadTables } from "../../tables";
import { freshStart } from "../../testing/bench";
import { stateAtLogin } from "../../testing/server";
import type { Player } from "../Player";
import { setUpPlayer } from "./development";
import { deliverMails, sendMail, sendShare } from "./mails";

loadTables();

/** A mate's thanks, and the word of a feast, which goes after three days. */
const [SHARES, FEAST] = [6502, 3604];
const TICKET = 201;
const FIRST_TICKETS_FROM = 2008;

/** Those of them that lie in the box after a login, the newest first. */
function lettersOf(player: Player): number[] {
  stateAtLogin(player);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  return mails.flatMap(({ mailCfgId: row }) => (row === SHARES || row === FEAST ? row : []));
}

test("what comes while he is away waits for him, letters with the same words in one, and runs out from his return on", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满" });
  sendMail(player, FEAST);
  // The second share comes at the same moment, so `sendShare` adds it to the open letter. The
  // third comes a day later and makes a new letter, which takes in the old one.
  for (const days of [0, 0, 1]) {
    server.moveClock(days * SECONDS_PER_DAY);
    sendShare(player, SHARES, [["MONEY", 5]]);
  }
  const listed = [3, 2, 1].map((days) => {
    server.moveClock(days * SECONDS_PER_DAY);
    return lettersOf(player);
  });
  // The feast's three days count from the first login: two days after it the letter is still
  // there, three days after it has gone.
  expect(listed).toEqual([[SHARES, FEAST], [SHARES, FEAST], [SHARES]]);
  const before = stockOf(player.data, "MONEY");
  deliverMails(player, SHARES);
  expect(stockOf(player.data, "MONEY") - before).toBe(15);
});

test("goods that are handed over while he is away come once, also when another letter of the kind follows", () => {
  const { server } = freshStart({ idleResidents: true });
  const player = setUpPlayer(server, { account: "阿满" });
  const before = stockOf(player.data, "MONEY");
  for (let letter = 0; letter < 2; letter++) {
    // The minute between them keeps `sendShare` from matching the letters by time. The first is
    // already claimed, so taking it into the second would book 5 + 10 instead of 5 + 5.
    server.moveClock(60);
    sendShare(player, SHARES, [["MONEY", 5]]);
    deliverMails(player, SHARES);
  }
  expect(stockOf(player.data, "MONEY") - before).toBe(10);
});

test("who stays away for longer than the first tickets' letter is kept finds them in his bag", () => {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满" });
  player.data.vq_exploreChapterData.exploreDic[1].maxExploreEventId = FIRST_TICKETS_FROM;
  server.act(player, eCmdType.getWaNew);
  const held = [0, 31].map((days) => {
    server.moveClock(days * SECONDS_PER_DAY);
    stateAtLogin(player);
    return stockOf(player.data, TICKET);
  });
  expect(held[1] - held[0]).toBe(10);
});
