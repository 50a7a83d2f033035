/*
 * Follows stones from the bid through the hammer and the cutting to the payment, and counts the
 * gold at each stage so that nothing is lost or paid twice. Players act through commands on a test
 * server whose clock is moved past the end of the auction, the week a stone may lie uncut, and the
 * life of a mail. successorOf puts a restarted server in the place of the old one, to show what
 * survives. The last test does the same for stones bought outside the auction.
 */
import { expect, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType as Cmd, fromJson, toJson } from "../../../client/message/commands";
import { splitTradeText } from "../../../client/message/vq/auctionData";
import type { GambleAuctionBase } from "../../../client/message/vq/gambleStone";
import { nextAuction } from "../../../client/src/module/VQGambleStoneAuction/rules/bids";
import { VQGambleStoneAuctionTbl, VQMonsterRewardLvTbl } from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { freshStart } from "../../../testing/bench";
import { connectRival, type Rival } from "../../../testing/commands";
import { stateAtLogin, successorOf } from "../../../testing/server";
import type { GameServer } from "../../GameServer";
import { deliverMails } from "../mails";

const HALF_DAY = 43_200;
const KNOCKS = 10;
const Mail = { stone: 416, cut: 3700, outbid: 3703, heart: 3704 };

/** The stones of the first auction have just been put up. */
function atAuction(...names: string[]): [GameServer, ...Rival[]] {
  const { server } = freshStart({ idleResidents: true });
  const rivals = names.map((account) =>
    connectRival(server, { account, cLv: 20, stock: { GOLD: 20_000 } }),
  );
  // moveClock takes a span, so the present is subtracted: with now at 1000 and the next auction at
  // 4600 it moves 3660 seconds, to a minute after the start.
  server.moveClock(nextAuction(server.openedAt, server.now) + 60 - server.now);
  return [server, ...rivals];
}

const gold = ({ player }: Rival) => stockOf(player.data, "GOLD");
const stonesOf = (one: Rival) => fromJson(one.ask(Cmd.ga_update).value1[1]);
/**
 * The number picks what is done with the records: 1 lists them, 3 takes the worth of cut stones, 4
 * throws records away and 5 knocks once on a stone.
 */
const recordsOf = (one: Rival) => fromJson(one.ask(Cmd.ga_history, [1]).value1[1]);
const mailsOf = (one: Rival) => recordsOf(one).map(({ modelId }) => modelId);
const stoneIn = (one: Rival) =>
  JSON.parse(splitTradeText(recordsOf(one).at(-1)!.str).payload) as GambleAuctionBase;

test("whoever is passed has his stake back at once, and the hammer takes only the last", () => {
  const [server, first, second] = atAuction("阿甲", "阿乙");
  const [{ stoneId, gsaId }] = stonesOf(first);
  const { firstprice, max_price } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
  const bid = (one: Rival, price: number) => one.ask(Cmd.ga_auction, [price], [stoneId]).refusal;
  const before = gold(first);

  // A refusal of 0 means that the bid stands, so neither the one below the first price nor the one
  // above the highest may give it.
  expect([bid(first, firstprice - 1), bid(first, max_price + 1)]).not.toContain(0);
  // The first player's bid reaches this price, which brings the second the heart's mail expected
  // below.
  second.ask(Cmd.ga_setHeart, [firstprice], [stoneId]);
  expect(bid(first, firstprice)).toBe(0);
  expect(bid(first, firstprice + 50)).not.toBe(0); // he leads already
  expect(bid(second, firstprice)).not.toBe(0);
  expect(bid(second, firstprice + 50)).toBe(0);
  // They began with the same gold, so one figure serves for both. The stake is taken with the bid,
  // and the same sums must hold after the hammer.
  expect([gold(first), gold(second)]).toEqual([before, before - firstprice - 50]);
  expect([mailsOf(first), mailsOf(second)]).toEqual([[Mail.outbid], [Mail.heart]]);

  server.moveClock(HALF_DAY + 60);
  expect(bid(first, firstprice + 200)).not.toBe(0);
  expect(mailsOf(second)).toEqual([Mail.stone, Mail.heart]);
  expect([gold(first), gold(second)]).toEqual([before, before - firstprice - 50]);

  // After its week the stone is cut for him, within the minute in which it leaves his list.
  server.moveClock(7 * SECONDS_PER_DAY - 600);
  expect(mailsOf(second)).toContain(Mail.stone);
  // The first move carries the stone past its week, the second leaves a further minute for the
  // cutting. The heart's mail must be gone by then too, as the list has to be empty.
  for (const seconds of [600, 60]) server.moveClock(seconds);
  expect(mailsOf(second)).toEqual([]);
});

test("what is in a stone stays hidden until it is cut, and its worth is paid once, whatever is asked", () => {
  const [, buyer, other] = atAuction("阿甲", "阿乙");
  const [{ stoneId, gsaId }] = stonesOf(buyer);
  const { max_price } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
  buyer.ask(Cmd.ga_auction, [max_price], [stoneId]); // ends it at once
  expect(stonesOf(other)[0]).toMatchObject({ gaId: 0, jiazhi: 0, signs: [], jiazhiArr: [] });

  const [{ emailGuid }] = recordsOf(buyer);
  // Read after the bid, so that the difference at the end is the stone's worth alone, without its
  // price.
  const paid = gold(buyer);
  buyer.ask(Cmd.ga_history, [4], [toJson([emailGuid])]); // an uncut stone cannot be thrown away
  // Each knock must add exactly one sign, and after the tenth there is nothing left to knock on.
  for (let n = 1; n <= KNOCKS; n++) {
    expect(buyer.ask(Cmd.ga_history, [5], [emailGuid]).refusal).toBe(0);
    expect(stoneIn(buyer).signs.length).toBe(n);
  }
  expect(buyer.ask(Cmd.ga_history, [5], [emailGuid]).refusal).not.toBe(0);
  const { jiazhi, signs } = stoneIn(buyer);
  expect(stonesOf(other)[0]).toMatchObject({ jiazhi, signs });

  const all = toJson(recordsOf(buyer).map((record) => record.emailGuid));
  expect(buyer.ask(Cmd.ga_history, [3], [all]).refusal).toBe(0);
  expect(buyer.ask(Cmd.ga_history, [3], [all]).refusal).not.toBe(0);
  expect(gold(buyer) - paid).toBe(jiazhi);
  buyer.ask(Cmd.ga_history, [4], [all]);
  expect(recordsOf(buyer)).toEqual([]);
});

test("a restart between bid, hammer and cutting neither loses nor doubles anything", () => {
  const [server, buyer] = atAuction("阿甲");
  // The first stone gets a bid and the second none, so the second can no longer be had once the
  // auction is over.
  const [{ stoneId, gsaId }, { stoneId: lost }] = stonesOf(buyer);
  const { firstprice } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
  const before = gold(buyer);
  buyer.ask(Cmd.ga_auction, [firstprice], [stoneId]);

  const next = successorOf(server);
  next.moveClock(HALF_DAY);
  const after = successorOf(next);
  Object.assign(after.settings, { idleResidents: false }); // else `act` refuses everybody
  const player = after.findPlayer(buyer.player.username)!;
  expect(stockOf(player.data, "GOLD")).toBe(before - firstprice);
  // Put together by hand, as nobody is connected to ask for the list: the player's id, and 1 for
  // his first record.
  const guid = `${player.id}_1`;
  // Three knocks of ten leave the stone partly cut when the server is replaced again.
  for (let n = 0; n < 3; n++) expect(after.act(player, Cmd.ga_history, [5], [guid])).toBeFalsy();
  expect(after.act(player, Cmd.ga_auction, [firstprice], [lost])).toBeTruthy();

  // Nobody goes on: a week later the stone is cut for him, and its worth is in his mails, once.
  const last = successorOf(after);
  last.moveClock(8 * SECONDS_PER_DAY);
  const owner = last.findPlayer(player.username)!;
  stateAtLogin(owner);
  // The purse is read anew before each delivery, so a mail that paid twice would show as a second
  // gain.
  const gains = [1, 2].map(() => {
    const purse = stockOf(owner.data, "GOLD");
    deliverMails(owner, Mail.cut);
    return stockOf(owner.data, "GOLD") - purse;
  });
  expect(gains).toEqual([expect.any(Number), 0]);
  expect(gains[0]).toBeGreaterThan(0);
});

test("the table's bidders drive the price up, answer a player, and stop where it is too dear", () => {
  const { server } = freshStart();
  const rival = connectRival(server, { account: "阿甲", cLv: 20, stock: { GOLD: 20_000 } });
  server.moveClock(nextAuction(server.openedAt, server.now) + 7200 - server.now);
  const [{ stoneId, gsaId }] = stonesOf(rival);
  const { max_price, firstprice } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
  rival.ask(Cmd.ga_auction, [firstprice + 60], [stoneId]);
  server.moveClock(3600);
  const [stone] = stonesOf(rival);
  expect(stone.buyNum).toBeLessThan(max_price);
  // More than three stones must have a leader's name. The player bid on one only, so at least
  // three are led by somebody else.
  expect(stonesOf(rival).filter(({ nickname }) => nickname !== "").length).toBeGreaterThan(3);
});

test.each([
  {
    place: "hall",
    mail: 3700,
    buy(one: Rival) {
      const { stoneId } = fromJson(one.ask(Cmd.gambleStone1, [1]).value1[1])!;
      return one.ask(Cmd.gambleStone2, [999], [stoneId]);
    },
  },
  {
    place: "pavilion",
    mail: 3701,
    buy(one: Rival) {
      one.ask(Cmd.gambleStone1, [1]);
      return one.ask(Cmd.gambleStone4, [2], ["taoBaoGe"]);
    },
  },
])("a stone from the $place pays whoever comes back when its mail has run out", ({ mail, buy }) => {
  vi.spyOn(VQMonsterRewardLvTbl, "getAllCfg").mockReturnValue([]); // they pay 玉币 each morning
  const { server } = freshStart({ idleResidents: true });
  const buyer = connectRival(server, { account: "阿甲", cLv: 13, stock: { GOLD: 5000 } });
  // Goes to one second past noon on the day after tomorrow, whatever the hour at the start: from
  // Monday 10:00 to Wednesday 12:00:01.
  server.moveClock(dayStart(server.now) + 2 * SECONDS_PER_DAY + HALF_DAY + 1 - server.now);
  expect(buy(buyer).refusal).toBe(0);
  // Two successors start from the same stopped server, and isLate is the index, 0 or 1. One owner
  // comes back after an hour, the other after 16 days, and both must gain the same.
  const gains = [successorOf(server), successorOf(server)].map((next, isLate) => {
    const owner = next.findPlayer(buyer.player.username)!;
    // Read before the clock moves, so that gold paid on the way counts as well as gold from the
    // mail.
    const purse = stockOf(owner.data, "GOLD");
    next.moveClock(isLate ? 16 * SECONDS_PER_DAY : SECONDS_PER_HOUR);
    stateAtLogin(owner);
    deliverMails(owner, mail);
    return stockOf(owner.data, "GOLD") - purse;
  });
  expect(gains[0]).toBeGreaterThan(0);
  expect(gains[1]).toBe(gains[0]);
});
