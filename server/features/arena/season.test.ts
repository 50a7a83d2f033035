/*
 * Checks the arena's calendar and what its evenings pay. The tests start a game with prepared
 * points and fight counts, move the clock just past 22:00, and then look at the mails that reached
 * the client or at the stock after those mails are delivered. Residents are set to idle so that
 * the evenings do not raise their points.
 */
import { expect, test, vi } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { HornMessageGS2C } from "../../../client/message/game/ChatMsg";
import { seasonAt } from "../../../client/src/module/VQArena/rules";
import { dayStart, SECONDS_PER_DAY, weekStart } from "../../../client/src/utils/calendar";
import { DC } from "../../../client/src/manager/DataCenter";
import { EventName } from "../../../client/src/manager/EventName";
import { FGUITipsManager } from "../../../client/src/module/Tips/FGUITipsManager";
import { freshStart, until } from "../../../testing/bench";
import { moveClock } from "../../../testing/server";
import { startGame } from "../../../testing/startGame";
import { deliverMails } from "../mails";
import { changePoints, deedsOf, raiseResident } from "./standing";

const HOUR = 3600;
/**
 * Day 0 of `at` is a Monday, so `at(2, 3)` is Wednesday at 03:00 and `at(13, 22)` the second
 * Sunday at 22:00.
 */
const monday = weekStart(1_800_000_000);
const at = (day: number, hour: number) => monday + day * SECONDS_PER_DAY + hour * HOUR;

// The first season begins with the world itself, on a Wednesday; later ones run from Monday 10:00
// to the second Sunday 22:00. The end is no longer part of the season: that second already belongs
// to the next one. Day 182 is 13 times 14, where the ids start again at 1.
test.each([
  { case: "the world's first night", now: at(2, 3), id: 1, start: at(2, 2), end: at(13, 22) },
  { case: "the last second", now: at(13, 22) - 1, id: 1, start: at(2, 2), end: at(13, 22) },
  { case: "the night between", now: at(13, 22), id: 2, start: at(14, 10), end: at(27, 22) },
  { case: "the fourteenth", now: at(182, 12), id: 1, start: at(182, 10), end: at(195, 22) },
])("$case lies in season $id", ({ now, id, start, end }) => {
  expect(seasonAt(at(2, 2), now)).toEqual({ id, start, end });
});

test("what was reached and not claimed is mailed: a tier when he falls out of it, targets as their day or season ends", async () => {
  const { server, player } = await startGame({
    settings: { idleResidents: true },
    prepare: (one) =>
      Object.assign(one.data.arenaData, {
        ...{ score: 1310, seasonFights: 25, duanReward: [1] },
        ...{ dayFights: 3, dayTargets: [1] },
      }),
  });
  const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  // From 1310 down to 1290 he leaves a tier whose prize he has not claimed, then climbs back. The
  // mail must come once, and tier 3 must count as claimed from then on.
  changePoints(player, -20);
  changePoints(player, 20);
  await until(() => mails().includes(3003));
  expect([player.data.arenaData.duanReward, mails()]).toEqual([[1, 3], [3003]]);
  const owned = () => [230, 631].map((item) => stockOf(player.data, item));
  const before = owned();
  // The first new day pays the target that three fights reached and that is not yet in
  // `dayTargets`. The second begins with no fights and must add nothing.
  for (let day = 0; day < 2; day++) await moveClock(server, SECONDS_PER_DAY);
  deliverMails(player, 1200);
  // `at` is the index here and hides the helper of that name.
  expect(owned().map((count, at) => count - before[at])).toEqual([2, 1]);
  // One second past the end, so that the season's last evening has run. The targets mail depends
  // on the 25 season fights being read before the season's reset.
  await moveClock(server, seasonAt(server.openedAt, server.now).end + 1 - server.now);
  // He has not fought in the last week.
  expect([3001, 3006].map((kind) => mails().includes(kind))).toEqual([false, true]);
});

test("a resident who grows into the arena during a season stands among his equals", () => {
  const [resident] = freshStart().server.residents;
  const pointsAt = (shipGrade: number) => {
    resident.data.shipGrade = shipGrade;
    raiseResident(resident);
    return resident.data.arenaData.score;
  };
  // A score of 0 stands for a resident who is not in the arena yet. The second call starts from
  // the 0 that the first one leaves.
  resident.data.arenaData.score = 0;
  expect(pointsAt(5)).toBe(0);
  expect(pointsAt(25)).toBeGreaterThan(1000);
});

test("the evenings pay by mail: the day's place, on Sunday the week, at the season's end all of it", async () => {
  const { server, player } = await startGame({
    settings: { idleResidents: true },
    prepare(one) {
      Object.assign(one.data.arenaData, { score: 1300, seasonFights: 12 });
      deedsOf(one).weekFights = 12;
    },
  });
  const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  const count = (kind: number) => mails().filter((one) => one === kind).length;
  // The last 22:00 plus a day is the next one, and the extra second carries the clock past it:
  // from 15:00 it goes to 22:00:01 on the same day.
  const toEvening = () =>
    moveClock(server, dayStart(server.now, 22 * HOUR) + SECONDS_PER_DAY + 1 - server.now);

  await toEvening();
  expect([count(3000), count(3002)]).toEqual([1, 0]);
  const { end } = seasonAt(server.openedAt, server.now);
  // The Sunday in the middle of the season, a week before its end: the week is paid, the season is
  // not.
  await moveClock(server, end + 1 - 7 * SECONDS_PER_DAY - server.now);
  expect([count(3001), count(3002)]).toEqual([1, 0]);
  await moveClock(server, end + 1 - server.now);
  expect(count(3002)).toBe(1);
  // Half of what he had above the first points stays, and his next fight ranks him anew.
  expect(player.data.arenaData).toMatchObject({ score: 1150, seasonFights: 0, rank: 0 });
  // The client's own copy has to follow, not just the server's.
  expect(DC.selfVo.arenaData.score).toBe(1150);
  const [strongest] = server.residents.slice(-1);
  expect(strongest.data.arenaData.score, "as on the first day").toBeGreaterThan(1800);
  // Counted only now, because the evenings up to the season's end have paid as well.
  const paid = count(3000);
  await toEvening();
  expect(count(3000), "nobody has fought in the new season").toBe(paid);
});

test("behind all of the higher tiers he is the first of his own: the prizes' window says so, and the evening pays it", async () => {
  const { server, player } = await startGame({
    settings: { idleResidents: true },
    prepare: (one) => Object.assign(one.data.arenaData, { score: 1290, seasonFights: 1 }),
  });
  // Five residents stand behind his 1290 and all the others a tier above him. In the whole ranking
  // he is far down, in his own tier he is first.
  server.residents.forEach(({ data }, at) => (data.arenaData.score = at < 5 ? 1200 : 1300));
  FGUITipsManager.ins.getData(EventName.VQ_ARENA_RANK_REWARD).show();
  await until("你是铜灯组第1名，每晚22点寄到信箱");
  await moveClock(server, dayStart(server.now, 22 * HOUR) + SECONDS_PER_DAY + 1 - server.now);
  // Taken after the evening and before the delivery, so the difference is what the mail alone
  // brings.
  const before = stockOf(player.data, 230);
  deliverMails(player, 3000);
  expect(stockOf(player.data, 230) - before).toBe(27);
});

test.each([
  { fights: 1, isChampion: true },
  { fights: 0, isChampion: false },
])("the first of all with $fights fights in the week is its champion: $isChampion", async (one) => {
  const { server, player } = await startGame({
    settings: { idleResidents: true },
    prepare(player) {
      Object.assign(player.data.arenaData, { score: 9000, seasonFights: 5 });
      deedsOf(player).weekFights = one.fights;
    },
  });
  // The spy has to be in place before the clock moves, as the notice goes out during the move.
  const sent = vi.spyOn(player, "send");
  // Without the extra second, `at(6, 22) - monday` is the way from a Monday to its Sunday at
  // 22:00. Added to the start of the server's own week, it leads to that week's closing.
  server.moveClock(at(6, 22) + 1 - monday + weekStart(server.now) - server.now);
  const champions = sent.mock.calls.flatMap(([record]) =>
    record instanceof HornMessageGS2C && record.noticeid === 3000 ? record.noticePara : [],
  );
  // Somebody is named in both cases: when he has not fought, the title passes to the next in the
  // ranking who may hold it.
  expect(champions).toHaveLength(1);
  expect(champions[0] === player.data.nickname).toBe(one.isChampion);
  deliverMails(player, 3001);
  expect(stockOf(player.data, 7801)).toBe(Number(one.isChampion));
});
