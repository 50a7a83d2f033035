/*
 * Plays exploration through the server's own entry points, as a client would, and checks the
 * player's data afterwards. The helper start builds a fresh server and player and wraps the
 * requests so that each yields a refusal code, or undefined when accepted. The tests cover a whole
 * chapter, the notes' chests, reports that must change nothing, speeds, the boss's course, squares
 * and drops. Several use standAt to place the player and so skip the chapters before.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../../client/message/applyInventory";
import { eCmdType } from "../../../client/message/commands";
import {
  eTeamtype,
  ExploreType,
  FightEndCode,
  PrivilegeEm,
  ServerCounter,
} from "../../../client/message/enums";
import {
  VQ_Battle_Msg,
  VQ_ChangeExploreChapterC2GS,
  VQ_OpenExploreChapterC2GS,
} from "../../../client/message/vq/VQExploreChapterGS2C";
import type { PlayerSetup } from "../../../client/message/devService";
import type { MessageBase } from "../../../client/message/messageBase";
import { NoteTaskState, noteTaskState, tasksOf } from "../../../client/src/module/VQDigTomb/rules";
import {
  VQExploreBossListTbl,
  VQExploreChapterTbl,
  VQMojinNoteAreaTbl,
} from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { freshStart } from "../../../testing/bench";
import { standAt } from "../../players";
import { Refused } from "../../refuse";
import { setUpPlayer } from "../development";
import { stayOf } from "./square";
import { drawDrops, lineOf } from "./steps";

function start(setup: Omit<PlayerSetup, "account"> = { sample: "created" }) {
  const { server } = freshStart();
  const player = setUpPlayer(server, { account: "阿满", ...setup });
  // The server gives its reason as text; as a number it can be compared with Refused.
  const refusal = (reason: string | undefined) => (reason ? Number(reason) : undefined);
  const send = (record: MessageBase) => refusal(server.act(player, record));
  const report = (battle: number, isWin = true, param = "") =>
    send(VQ_Battle_Msg.with({ battle, isWin, param }));
  // The end of the fight is sent only if its start was accepted. Otherwise the refusal of the
  // start is the result.
  const fightBoss = (eventId: number, endCode = FightEndCode.Normal) =>
    refusal(
      server.act(player, eCmdType.teamFight, [eTeamtype.mainBoss, eventId, 0, 0, 0, 1], [""]) ??
        server.act(player, eCmdType.teamFightEnd, [eTeamtype.mainBoss, eventId, endCode], []),
    );
  const goTo = (exploreType: ExploreType) =>
    send(VQ_ChangeExploreChapterC2GS.with({ exploreType }));
  return { server, player, data: player.data, send, report, fightBoss, goTo };
}

test("the first chapter pays by the tables, raises the level to the title's limit and wakes its boss", () => {
  const { player, data, report } = start();
  // The points from 2017 to 2020 are reported as automatic, which gives the 4 automatic
  // explorations counted below.
  for (let point = 2001; point <= 2020; point++)
    expect(report(point, true, point > 2016 ? "auto" : "")).toBeUndefined();

  const counted = [
    ServerCounter.Explorations,
    ServerCounter.MonstersBeaten,
    ServerCounter.AutoExplorations,
  ];
  // The levels take 340 of the 440, so 100 must remain at level 6.
  expect(counted.map((counter) => data.activeData.numArr[counter])).toEqual([20, 18, 4]);
  // 20 points of 22, less what the levels 2 to 6 take; each level gives 10 stamina.
  expect([data.shipGrade, stockOf(data, 101)]).toEqual([6, 440 - (24 + 42 + 64 + 90 + 120)]);
  expect([stockOf(data, "POWER"), stockOf(data, "MONEY"), stockOf(data, "GOLD")]).toEqual([
    180, 1800, 10,
  ]);
  expect(Object.keys(data.vq_artifact.artifactArr)).toEqual(["4011", "4012", "4013"]);
  expect(data.bagData.deputyBagData.deputyArr.map(({ cfgId }) => cfgId)).toEqual([10301]);
  expect(lineOf(player)).toMatchObject({ maxExploreEventId: 2020, battleTimes: 20 });
  // No request to open the boss was sent: finishing the last point alone must have woken him.
  expect(data.vq_exploreChapterData.exploreDic[ExploreType.boss].curExploreEventId).toBe(3001);
  expect(report(2021)).toBe(Refused.Outdated);
});

test("whoever walks through an area has opened the chests that its notes ask for", () => {
  const { player, data, report } = start({ sample: "seasoned" });
  // A large bag, and stamina refilled before each point, keep the walk from being refused for
  // reasons this test is not about.
  data.bagData.equBagCount = 99_999;
  for (const area of VQMojinNoteAreaTbl.rows) {
    // The thousands of an event id are its chapter: 4012 belongs to chapter 4.
    const chapter = VQExploreChapterTbl.getCfg(Math.floor(area.specialId / 1000))!;
    // Emptied for each area, so that chests from an earlier one cannot fulfil the next one's task.
    data.moJinNote.tcDic = {};
    standAt(player, chapter.id, 0);
    for (let point = 1; point <= chapter.total; point++) {
      data.currency.POWER = 999;
      expect(report(chapter.id * 1000 + point)).toBeUndefined();
    }
    const chests = tasksOf(area).find(({ sub_type }) => sub_type === ServerCounter.BoxesOpened)!;
    // The name stands on both sides only so that a failure tells which area fell short.
    expect([area.areaName, noteTaskState(data, chests)]).toEqual([
      area.areaName,
      NoteTaskState.Claimable,
    ]);
  }
});

test.each([
  { what: "a point a second time", battle: 2001, refusal: Refused.Outdated },
  { what: "a point out of order", battle: 2003, refusal: Refused.Outdated },
  { what: "a boss by a report", battle: 3001, refusal: Refused.Outdated },
  { what: "a point without stamina", battle: 2002, stamina: 0, refusal: Refused.TooLittleStamina },
  { what: "a point with a full bag", battle: 2002, bag: 1, refusal: Refused.BagFull },
  { what: "a lost point", battle: 2002, isWin: false, refusal: undefined },
])("$what changes nothing", ({ battle, stamina, bag, isWin, refusal }) => {
  const { data, report } = start();
  // After this report 2002 is the point due, so both 2001 and 2003 are out of turn.
  report(2001);
  data.currency.POWER = stamina ?? data.currency.POWER;
  data.bagData.equBagCount = bag ?? data.bagData.equBagCount;
  // Taken after the stamina and bag are set, so that only the report can make a difference. The
  // lost point is accepted, not refused, yet must leave the data as it was.
  const before = JSON.stringify(data);
  expect(report(battle, isWin)).toBe(refusal);
  expect(JSON.stringify(data)).toBe(before);
});

test.each([
  { on: [], point: 12, times: 1 },
  { on: [PrivilegeEm.ExploreSpeed3], point: 12, times: 3 },
  { on: [PrivilegeEm.ExploreSpeed3, PrivilegeEm.ExploreSpeed2], point: 12, times: 2 },
  { on: [PrivilegeEm.ExploreSpeed3], point: 20, times: 1 }, // a find is never multiplied
])("with the speeds $on switched on, point $point counts $times times", ({ on, point, times }) => {
  const { server, player, data, report } = start({ sample: "seasoned", cLv: 20 });
  standAt(player, 20, point - 1);
  for (const privilege of on) server.act(player, eCmdType.userPrivilege, [privilege, 1], []);
  const { POWER, MONEY } = data.currency;
  report(20_000 + point);
  // One count costs 5 stamina and brings 620 money, so a triple point takes 15 and gives 1860.
  expect([POWER - data.currency.POWER, data.currency.MONEY - MONEY]).toEqual([
    5 * times,
    620 * times,
  ]);
  // The speed multiplies cost and gain but not the way: from point 12 the line moves to 20013 even
  // when it counted three times.
  expect(lineOf(player).curExploreEventId).toBe(20_001 + point);
});

test("a boss is fought only when he is due, waits after a defeat, and pays once", () => {
  const { player, data, send, report, fightBoss, goTo } = start({ sample: "seasoned" });
  const open = (exploreChapterId: number) =>
    send(VQ_OpenExploreChapterC2GS.with({ exploreChapterId }));
  // The last point of chapter 2 is still open, so the boss can be neither opened nor visited, and
  // the fight is out of date because the player is still on the line.
  standAt(player, 2, 19);
  expect([open(3), goTo(ExploreType.boss), fightBoss(3001)]).toEqual([
    Refused.ConditionUnmet,
    Refused.ConditionUnmet,
    Refused.Outdated,
  ]);

  report(2020);
  const gold = data.currency.GOLD;
  // Chapter 5 is not the boss that follows chapter 2. The cancelled fight is accepted but brings
  // no win, so the player returns to the line with maxBossId still 0.
  expect([open(5), open(3), fightBoss(3001, FightEndCode.Cancel)]).toEqual([
    Refused.Outdated,
    undefined,
    undefined,
  ]);
  expect(data.vq_exploreChapterData).toMatchObject({
    curExploreType: ExploreType.explore,
    maxBossId: 0,
  });

  // The boss is still awake after the cancelled fight, so going to him works without opening him
  // again.
  expect([goTo(ExploreType.boss), fightBoss(3001)]).toEqual([undefined, undefined]);
  expect(data.vq_exploreChapterData).toMatchObject({
    curExploreType: ExploreType.explore,
    maxBossId: 3001,
  });
  expect(lineOf(player)).toMatchObject({ curExploreChapterId: 4, curExploreEventId: 4001 });
  // The line now stands in chapter 4, whose boss is not due. The second fight against 3001 is a
  // rematch at difficulty 0, whose star he already has, so the 60 gold come from the first win
  // alone.
  expect([goTo(ExploreType.boss), fightBoss(3001)]).toEqual([Refused.ConditionUnmet, undefined]);
  expect(data.currency.GOLD - gold).toBe(60);

  // The line is at its end and 5 is the right boss chapter, so only the unbeaten boss of the
  // square can be the cause.
  standAt(player, 4, 30);
  expect(open(5), "the square's own boss comes first").toBe(Refused.ConditionUnmet);
});

test("in a square the people change behind each boss, and whoever had met all of them has, though more have come", () => {
  const { server, player, data } = start({ sample: "seasoned", cLv: 29 });
  const SQUARE = 2930;
  const bosses = VQExploreBossListTbl.getCfgsByRoomId(SQUARE);
  standAt(player, 58, 60);
  // Empties the square's events and asks for the square again, so that the people returned are
  // those drawn for this number of beaten bosses.
  const peopleAfter = (killBossNum: number) => {
    Object.assign(stayOf(player).record, { killBossNum, event: {} });
    server.act(player, eCmdType.squareData, [SQUARE], []);
    return new Set(Object.values(stayOf(player).record.event).map(({ id }) => id));
  };
  server.act(player, eCmdType.squareData, [SQUARE], []);
  const [first, last] = [peopleAfter(0), peopleAfter(bosses.length - 1)];
  expect([...first].filter((id) => last.has(id))).toEqual([]);

  const { triggerTimes } = bosses.at(-1)!;
  // The count has reached what the last boss asks for while killBossNum is held at 5. After
  // waking, the chapter's boss must open, which needs the beaten bosses to match the square's full
  // number.
  Object.assign(stayOf(player).record, { count: triggerTimes, killBossNum: 5, event: {} });
  server.wake(player);
  server.act(player, VQ_OpenExploreChapterC2GS.with({ exploreChapterId: 59 }));
  expect(data.vq_exploreChapterData.curExploreType).toBe(ExploreType.boss);
});

test("a drop row gives each sure reward once, and the others at their rates", () => {
  freshStart();
  // A fixed seed keeps the draws the same on each run, so the measured rate cannot fail by chance.
  const chance = new Chance().seed(1);
  const draws = (row: number) => Array.from({ length: 2000 }, () => drawDrops(chance, row));
  expect(draws(11010).every((drops) => new Set(drops).size === 3)).toBe(true);
  // The mean number of drops must lie within 0.05 of 0.3, so 2000 draws must give between 500 and
  // 700.
  expect(draws(11012).flat().length / 2000).toBeCloseTo(0.3, 1);
});
