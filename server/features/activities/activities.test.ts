/*
 * Plays activities through a started game and checks what the player gets, owes or is refused.
 * Where a player is needed, a test starts a game on a chosen day of the server, does deeds with
 * `count` or requests, and lets time pass with `moveClock`, which also brings the mails and
 * endings that fall due. Results are read from the stored records through `runningOf`, or from the
 * messages caught by a spy on `player.send`. The row numbers are those of the loaded tables, so a
 * change in the tables can change what is expected here.
 */
import { beforeAll, expect, onTestFinished, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { ActivityDataKind, enumStatus, ServerCounter } from "../../../client/message/enums";
import {
  ActivityMSG,
  ActivityRankGS2C,
  GetActivityDataC2GS,
} from "../../../client/message/game/ActivityMsg";
import { GetGiftC2GS } from "../../../client/message/game/BagMsg";
import { HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import { OneMailBase, OneMailData } from "../../../client/message/game/MailMsg";
import {
  DeputyDelAndUpgradeC2GS,
  DeputyLevelUpC2GS,
} from "../../../client/message/game/UserDeputyData";
import { VQActivity1Tbl, VQActivity2Tbl } from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { loadTables } from "../../../tables";
import { stateAtLogin } from "../../../testing/server";
import { startGame } from "../../../testing/startGame";
import { deliverMails } from "../mails";
import { allGuilds, guildOf, joinGuild, leaveGuild } from "../../guilds";
import { openOrder, settleOrder } from "../../orders";
import type { Player } from "../../Player";
import { count, grant } from "../../players";
import { resetTime } from "../../resetTime";
import { allPets } from "../pets/herd";
import { activitiesOf, runningOf } from "./Activity";
import { runAt } from "./calendar";

const DAY = SECONDS_PER_DAY;
const openedAt = 1_700_000_000;

/**
 * Gives nothing when the row is not running on that day; the `!` only quiets the type checker, and
 * the caller's next access throws. The activity is a new object at each call, but its `data` and
 * `held` are the stored ones, so writing to them changes the player's state.
 */
const part = (player: Player, row: number) => runningOf(player).find((one) => one.row.id === row)!;
/**
 * An entry's own row names its activity, so the id of the entry is enough to find both.
 */
const entry = (player: Player, id: number) =>
  part(player, VQActivity2Tbl.getCfg(id)!.activityId).entries.find(({ row }) => row.id === id)!;
/** As the page asks: gives the refusal. */
const act = (player: Player, id: number, text = "", type = 1) => {
  // `undefined` means that the request was accepted, a string such as "3018" that it was refused.
  // An activity that does not run at all makes this throw instead.
  const activity = part(player, VQActivity2Tbl.getCfg(id)!.activityId);
  const request = ActivityMSG.with({ id: activity.id, activity2CfgId: id, type, valStr: text });
  return player.server.act(player, request);
};
/**
 * Asks for an activity's page, after which the entries show what has been counted. The default row
 * 120 no longer runs on day 8, so a game that starts later must name a row that is running.
 */
const refresh = (player: Player, row = 120) =>
  player.server.act(
    player,
    GetActivityDataC2GS.with({ type: ActivityDataKind.FirstEntry, id: part(player, row).id }),
  );

// The calendar test looks up rows without starting a game, so the tables have to be in place
// first.
beforeAll(() => loadTables());

// Day 99 is 8 + 91, the first day of the second run of row 3602.
test.each([
  { row: 120, day: 1, runs: true },
  { row: 120, day: 8, runs: false },
  { row: 3602, day: 7, runs: false },
  { row: 3602, day: 8, runs: true },
  { row: 3602, day: 99, runs: true }, // again after 91 days
  { row: 3694, day: 1, runs: true }, // its `startday` is a tab
])("activity $row on day $day of the server: $runs", ({ row, day, runs }) => {
  // Day 1 is the opening itself; day 8 lies 7 × 86,400 = 604,800 seconds after it.
  const now = openedAt + (day - 1) * DAY;
  expect(Boolean(runAt(VQActivity1Tbl.getCfg(row)!, openedAt, now))).toBe(runs);
});

// The fair begins on day 43. The clock goes from day 39 to 40, 41 and 42, and only the first of
// these steps may bring the mail.
test("the lantern fair is announced three days before, once, and named on the day that it begins", async () => {
  const { player, server } = await startGame({ serverDay: 39 });
  const sent = vi.spyOn(player, "send");
  const told = [1, 1, 1].map((days) => {
    // Cleared before each step, so that the mail of the first day is not found again on the next
    // two.
    sent.mockClear();
    server.moveClock(days * DAY);
    return sent.mock.calls.some(
      ([record]) => record instanceof OneMailBase && record.mailCfgId === 3604,
    );
  });
  expect(told).toEqual([true, false, false]);

  sent.mockClear();
  // Goes just to the start of the next day rather than a whole day on, so the notice has to come
  // with the beginning itself.
  server.moveClock(dayStart(server.now + DAY, resetTime()) - server.now);
  const begun = sent.mock.calls.flatMap(([record]) =>
    record instanceof HornMessageGS2C && record.noticeid === 10012 ? [record.noticePara] : [],
  );
  // One notice with one parameter, the fair's name; a second notice would make the list longer.
  expect(begun).toEqual([["灯会"]]);
});

test("a deed counts from the start of its activity, pays once, and feeds the track beside it", async () => {
  const { player } = await startGame({ serverDay: 1 });
  // Refused, since nothing has been done yet.
  expect(act(player, 3633102)).toBeDefined();
  count(player, ServerCounter.Explorations, 60);
  refresh(player);
  expect(entry(player, 3633102).data).toMatchObject({ count: 60, status: enumStatus.kelingqu });
  // A task of the second day waits for it.
  expect(entry(player, 3633202).data.status).toBe(enumStatus.def0);

  // The first claim is accepted, and the second is refused because the entry is already claimed.
  expect([act(player, 3633102), act(player, 3633102)]).toEqual([undefined, "3018"]);
  // The one claim has added 10 to the track of row 3632; the refused one added nothing.
  expect(part(player, 3632).data.allCount).toBe(10);

  // A task that another deed has been given since its activity began.
  count(player, ServerCounter.DogFed, 9);
  // Without a baseline, `counted` takes the present total as one. The nine feedings before the
  // refresh therefore give 0, and the one after it gives 1, which is enough for this task.
  delete part(player, 3633).held.since[ServerCounter.DogFed];
  refresh(player);
  expect(entry(player, 3633105).data.count).toBe(0);
  count(player, ServerCounter.DogFed);
  refresh(player);
  expect(entry(player, 3633105).data.status).toBe(enumStatus.kelingqu);
});

test("whoever stops before his activities open has come on that day all the same", async () => {
  const { player, server } = await startGame({ serverDay: 1 });
  player.data.createtime = server.now;
  server.moveClock(DAY);
  // The records are made anew on the second day. Login days begun by `beginCounting` would start
  // at 1 there, so the expected 2 needs the first day as well.
  activitiesOf(player).held = []; // as if the function had only opened now
  server.settle(player);
  expect(part(player, 3630).data.allCount).toBe(2);
});

test("what was not taken comes the next day, without a word of an end while its activity goes on", async () => {
  const { player, server } = await startGame({ serverDay: 1 });
  count(player, ServerCounter.Explorations, 60);
  refresh(player);
  const sent = vi.spyOn(player, "send");
  server.moveClock(DAY);
  const mails = sent.mock.calls.flatMap(([record]) =>
    record instanceof OneMailBase ? [record.mailCfgId] : [],
  );
  // Mail 3605 brings what was reached but not taken that day; 3600 is the mail for the end of an
  // activity, which would be too early here.
  expect([mails.includes(3605), mails.includes(3600)]).toEqual([true, false]);
});

test("the advanced trial pays nobody who has not earned his way in", async () => {
  const { player } = await startGame({ serverDay: 50 });
  count(player, ServerCounter.Explorations, 80);
  refresh(player, 3648);
  // The task is reached, yet the claim below is refused: a claimable status alone does not pay in
  // this activity.
  expect(entry(player, 3648101).data.status).toBe(enumStatus.kelingqu);
  expect(act(player, 3648101)).toBeDefined();
  // Written straight into the stored record of row 3643, whose total opens the way to the claim.
  part(player, 3643).data.allCount = 250;
  expect(act(player, 3648101)).toBeUndefined();
});

test("lanterns that come by mail when the fair ends count for its pass", async () => {
  const { player, server } = await startGame({ serverDay: 49 });
  // Leaves a reward of the fair unclaimed, so that the end of row 3649 has something to send by
  // mail.
  part(player, 3649).entries[0].data.status = enumStatus.kelingqu;
  const pass = part(player, 3651);
  pass.data.allCount = 2;
  server.moveClock(DAY);
  // `pass` was made before the clock moved, but it reads the stored record and so shows the later
  // status. Starting from 2, the total must have been raised by the mailed lanterns.
  expect(pass.entries[0].data.status).toBe(enumStatus.kelingqu);
});

test("one tap on a pass takes every level that is reached, and none of the track that is not bought", async () => {
  const { player } = await startGame({ serverDay: 43 });
  const pass = part(player, 3651);
  pass.data.allCount = 6;
  refresh(player, 3651);
  // Taken before the tap, since only the difference shows what the pass paid.
  const had = [stockOf(player.data, "GOLD"), stockOf(player.data, 502)];
  expect(act(player, 3651102)).toBeUndefined();
  const has = [stockOf(player.data, "GOLD"), stockOf(player.data, 502)];
  // `count` is the stock afterwards here, and hides the imported function of that name.
  expect(has.map((count, at) => count - had[at])).toEqual([5, 3]);
  expect(act(player, 3651101)).toBeDefined();
  const claimed = pass.entries.filter(({ data }) => data.status === enumStatus.yilingqu);
  // Counted over both tracks: two entries are claimed by the one tap, and the refused one has
  // added none.
  expect(claimed).toHaveLength(2);
});

test("goods sell out, an order delivers once and counts as money paid", async () => {
  const { player, server } = await startGame({ serverDay: 1, stock: { GOLD: 5000 } });
  // Two are sold and the third is refused as sold out; there is GOLD enough, so the limit is what
  // stops it.
  const buys = [1, 2, 3].map(() => act(player, 120101));
  expect(buys).toEqual([undefined, undefined, "3032"]);
  expect(act(player, 120104)).toBe("3017");

  const order = openOrder(player, 3622);
  settleOrder(server, order, 300);
  // The same order is settled a second time on purpose. The count stays at 1 and the 300 paid give
  // 3 points, not 6.
  settleOrder(server, order, 300);
  expect(entry(player, 3601102).data.count).toBe(1);
  expect(part(player, 3639).data.allCount).toBe(3);
  // `openOrder` is called directly and not by way of `server.act`, so the refusal is thrown
  // instead of given back as a string.
  expect(() => openOrder(player, 3622)).toThrow("3031");

  settleOrder(server, openOrder(player, 3621), 1800);
  server.moveClock(DAY);
  // Overnight the count of 3601102 returns to 0, while 3601101 keeps its 1. Order 3622 is still
  // refused, so a count of 0 is not enough to open it again.
  expect([3601101, 3601102].map((id) => entry(player, id).data.count)).toEqual([1, 0]);
  expect(() => openOrder(player, 3622)).toThrow("3031");
});

test("whoever pays on later days misses none of the days' rewards", async () => {
  const { player, server } = await startGame({ serverDay: 11 });
  const statuses = () => part(player, 3640).entries.map(({ data }) => data.status);
  const { def0, kelingqu } = enumStatus;
  settleOrder(server, openOrder(player, 3625), 600);
  settleOrder(server, openOrder(player, 3624), 300);
  refresh(player, 3640);
  // Two orders on one day open one reward: days with a payment count, not orders or sums.
  expect(statuses()).toEqual([kelingqu, def0, def0]);
  server.moveClock(DAY);
  settleOrder(server, openOrder(player, 3625), 600);
  refresh(player, 3640);
  expect(statuses()).toEqual([kelingqu, kelingqu, def0]);
  // With these two there are four days of payment, one more than the gift counts.
  for (let further = 0; further < 2; further++) {
    server.moveClock(DAY);
    settleOrder(server, openOrder(player, 3625), 600);
  }
  refresh(player, 3640);
  expect(entry(player, 3641101).data.count).toBe(3); // of the three that the great gift asks for
});

test("a stall that opens later stands beside its street, and sells from its day on", async () => {
  const { player, server } = await startGame({ serverDay: 43, stock: { 903: 1 } });
  // Kept to show that the stall joins the running activity: after its day has come the id is still
  // the same.
  const { id } = part(player, 3650);
  expect(act(player, 3650104)).toBe("3017");
  server.moveClock(DAY);
  expect([part(player, 3650).id, act(player, 3650104)]).toEqual([id, undefined]);
});

test("the second day's stall sells nothing on the first", async () => {
  const { player, server } = await startGame({ serverDay: 1, stock: { GOLD: 100 } });
  // Both stalls already run as activities, or `act` would throw; only the sale of the second one
  // waits for its day.
  expect([act(player, 3692102), act(player, 3693102)]).toEqual([undefined, "3017"]);
  server.moveClock(DAY);
  expect(act(player, 3693102)).toBeUndefined();
});

test("a look that he has for good is not sold to him at the next fair, and a second one is unpicked", async () => {
  const { player, server } = await startGame({ serverDay: 49, stock: { 901: 30 } });
  expect(act(player, 3652101)).toBeUndefined();
  server.moveClock(91 * DAY);
  // Gives him the price again, so that the refusal below cannot come from a lack of item 901.
  player.send(grant(player, [[901, 30]]));
  expect(act(player, 3652101)).toBe("3032");

  const [CHAT_FRAME, THREAD] = [7526, 2560];
  player.send(grant(player, [[CHAT_FRAME, 1]]));
  server.settle(player);
  // The frame granted here leaves the stock and one thread takes its place.
  expect([CHAT_FRAME, THREAD].map((item) => stockOf(player.data, item))).toEqual([0, 1]);
  // Two in one tap on the mails.
  const FRAME = 7511;
  player.send(grant(player, [[FRAME, 2]]));
  server.settle(player);
  // Of two frames granted at once only one becomes thread, which takes the total from 1 to 2.
  expect([FRAME, THREAD].map((item) => stockOf(player.data, item))).toEqual([0, 2]);
});

test("the free pack of an activity can be had again in its next run", async () => {
  const { player, server } = await startGame({ serverDay: 15 });
  const takeGift = () => server.act(player, GetGiftC2GS.with({ cfgId: 3604 }));
  // Within one run the pack is given once; the move of 91 days below reaches the next run, where
  // the taking must have been forgotten.
  expect([takeGift(), takeGift()]).toEqual([undefined, "3018"]);
  server.moveClock(91 * DAY);
  expect([takeGift(), takeGift()]).toEqual([undefined, "3018"]);
});

test("the end pays by mail what was reached, page by page, and a ranking its places", async () => {
  const { player, server } = await startGame({ serverDay: 1 });
  const { id } = part(player, 3653);
  count(player, ServerCounter.PetLevels, 5000);
  count(player, ServerCounter.Explorations, 60);
  // Lets the entries reach their goals before the end, which pays what stands as reached.
  refresh(player);
  // The spy sits on the class and not on a player of this game, so it would outlast the test if it
  // were not restored.
  const written = vi.spyOn(OneMailData, "with");
  onTestFinished(() => written.mockRestore());
  server.moveClock(7 * DAY);
  expect(runningOf(player).some((one) => one.id === id)).toBe(false);
  const mails = written.mock.results.map(({ value }) => value as OneMailData);
  expect(mails.filter(({ mailCfgId }) => mailCfgId === 3602)).toHaveLength(1);
  // Tasks and points stand on one page, and are known by its name.
  const pages = mails.filter(({ mailCfgId }) => mailCfgId === 3600);
  // Takes the name between the first pair of quotation marks in each mail. The list fixes both the
  // order and the number of the mails, so a page that is mailed twice fails.
  expect(pages.map(({ content }) => /“(.+?)”/.exec(content)?.[1])).toEqual([
    "七日登录",
    "庆典任务",
    "冲榜小事",
  ]);
});

test("what a reverted pet gives back counts once in the rankings, however often it is raised", async () => {
  const stock = { MONEY: 100_000, 501: 2000 };
  const { player, server } = await startGame({ serverDay: 1, pets: [10101], stock });
  const { id: depId } = allPets(player).findLast(({ cfgId }) => cfgId === 10101)!;
  const raise = (curLv: number, steps: number) =>
    server.act(player, DeputyLevelUpC2GS.with({ depId, curLv, count: steps }));
  const scores = () => [3653, 3614].map((row) => part(player, row).held.notes.score);
  raise(1, 10);
  const before = scores();
  // Each round raises the same ten levels again. In all 40 levels are gained and 30 of them are
  // redone, so the score stays at 10.
  for (let round = 0; round < 3; round++) {
    server.act(player, DeputyDelAndUpgradeC2GS.with({ depIdArr: [depId] }));
    raise(1, 10);
  }
  expect(scores()).toEqual(before);
  raise(11, 1);
  // Level 11 is new to this pet: 41 gained less 30 redone gives 11.
  expect(scores()[0]).toBe(11);
});

test("a bought chest has a layer for each day, though its buyer stays away to the end", async () => {
  const { player, server, network } = await startGame({ serverDay: 20 });
  settleOrder(server, openOrder(player, 3626), 3000);
  // Measured after the purchase, so what the order itself gave is not among the 4 expected below.
  const held = stockOf(player.data, 651);
  // He is cut off before the clock moves, so both days pass without him.
  network.isUp = false;
  network.cut();
  server.moveClock(2 * DAY);
  stateAtLogin(player);
  deliverMails(player, 3600);
  expect(stockOf(player.data, 651) - held).toBe(4);
});

test("an exchange that never comes again changes the pieces that nobody else takes", async () => {
  const stock = { 902: 3, 906: 2, 908: 4, 904: 5 };
  const { player, server } = await startGame({ serverDay: 7, stock });
  const sent = vi.spyOn(player, "send");
  server.moveClock(DAY);
  // Items 902 and 906 are changed, while 908 and 904 stay as they were.
  expect([902, 906, 908, 904].map((item) => stockOf(player.data, item))).toEqual([0, 0, 4, 5]);
  const mails = sent.mock.calls.flatMap(([record]) =>
    record instanceof OneMailBase ? record : [],
  );
  expect(mails.filter(({ mailCfgId }) => mailCfgId === 3601)).toHaveLength(1);
  const { MONEY: before } = player.data.currency;
  deliverMails(player, 3601);
  // Three of 902 and two of 906 make five pieces, and 5 × 450 = 2250.
  expect(player.data.currency.MONEY - before).toBe(2250); // 450 each
});

test("what is given to the bonfire is the player's score, and that of his guild", async () => {
  const { player } = await startGame({ serverDay: 50, inGuild: true, stock: { GOLD: 100 } });
  // The text is the amount: two for the player's own fire, one for the guild's by default, and 99
  // is more than can be had.
  expect([act(player, 3616102, "2"), act(player, 3617102), act(player, 3617102, "99")]).toEqual([
    undefined,
    undefined,
    "3032",
  ]);
  // Each firework is worth 30, so two give 60 here and the single one gives the guild's entry 30.
  expect(part(player, 3616).data.allCount).toBe(60);
  expect(part(player, 3617).held.notes.score).toBe(30);

  const sent = vi.spyOn(player, "send");
  const { id } = part(player, 3617);
  player.server.act(player, GetActivityDataC2GS.with({ type: ActivityDataKind.Ranking, id }));
  const ranked = sent.mock.calls.flatMap(([record]) =>
    record instanceof ActivityRankGS2C ? record.rankArr : [],
  );
  const { name, logo } = guildOf(player)!.data;
  // The guild stands in the ranking under its own name, with its logo as a string.
  expect(ranked.find(({ fName }) => fName === name)?.fFlagStr).toBe(String(logo));
  leaveGuild(player);
  expect(act(player, 3617102)).toBe("3035"); // he has none
});

test.each([
  { who: "who has given nothing gets nothing", fireworks: 0, letters: 0 },
  { who: "who has given a firework gets a prize", fireworks: 1, letters: 1 },
])("of a guild with a place at the bonfire, $who", async (one) => {
  const { player, server } = await startGame({
    serverDay: 50,
    inGuild: true,
    stock: { GOLD: 100 },
  });
  // The only difference between the two cases: the guild is the same, but he has or has not given
  // to it.
  if (one.fireworks > 0) act(player, 3617102);
  const sent = vi.spyOn(player, "send");
  server.moveClock(8 * DAY);
  // Looks for the words anywhere in the record, so the mail is found whichever field holds them.
  const letters = sent.mock.calls.filter(
    ([record]) => record instanceof OneMailBase && JSON.stringify(record).includes("团篝火"),
  );
  expect(letters).toHaveLength(one.letters);
});

test("what was given to a guild's bonfire stays with it: whoever is sent away has its prize, not his next guild's", async () => {
  const { player, server } = await startGame({
    serverDay: 50,
    inGuild: true,
    stock: { GOLD: 9e4 },
  });
  const guilds = allGuilds(server).slice(0, 2);
  const sent = vi.spyOn(player, "send");
  // Asks for the ranking and reads the totals of both guilds, with 0 for one that is not listed.
  // The spy is cleared first, so an earlier ranking is not read again.
  const totals = () => {
    sent.mockClear();
    const { id } = part(player, 3617);
    server.act(player, GetActivityDataC2GS.with({ type: ActivityDataKind.Ranking, id }));
    const ranked = sent.mock.calls.flatMap(([record]) =>
      record instanceof ActivityRankGS2C ? record.rankArr : [],
    );
    return guilds.map(({ id: guild }) => ranked.find(({ fId }) => fId === guild)?.value1 ?? 0);
  };
  const [first, second] = totals();
  act(player, 3617102, "50");
  joinGuild(player, guilds[1]);
  // 50 × 30 = 1500 stay with the first guild after he has moved, and the second gains nothing by
  // his coming.
  expect(totals()).toEqual([first + 1500, second]);

  // At the end he belongs to no guild at all, yet one letter with the prize must still reach him.
  leaveGuild(player);
  sent.mockClear();
  server.moveClock(8 * DAY);
  const letters = sent.mock.calls.filter(
    ([record]) => record instanceof OneMailBase && JSON.stringify(record).includes("团篝火"),
  );
  expect(letters).toHaveLength(1);
});

test("whoever is ranked behind the first hundred finds himself in the list; well beyond the first place's mark he is not alone", async () => {
  const { player, server } = await startGame({ serverDay: 6 });
  const { id } = part(player, 3653);
  const sent = vi.spyOn(player, "send");
  const placeWith = (levels: number) => {
    // The levels add up over the calls: 1 at first, then 1 + 119 = 120.
    count(player, ServerCounter.PetLevels, levels);
    refresh(player);
    sent.mockClear();
    server.act(player, GetActivityDataC2GS.with({ type: ActivityDataKind.Ranking, id }));
    const ranked = sent.mock.calls.flatMap(([record]) =>
      record instanceof ActivityRankGS2C ? record.rankArr : [],
    );
    const titles = ranked.slice(0, 10).map(({ cLv }) => cLv);
    expect(Math.min(...titles), "no beginner leads").toBeGreaterThan(3);
    // Counted from 0, and -1 if he is missing, which both expectations below reject. Above 100
    // means behind the first hundred; above 0 means that somebody stands before him.
    return ranked.findIndex(({ username }) => username === player.username);
  };
  expect(placeWith(1)).toBeGreaterThan(100);
  expect(placeWith(119)).toBeGreaterThan(0);
});
