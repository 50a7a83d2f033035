/*
 * Pins down what callers rely on in the table lookups: which give an empty list and which
 * undefined, how keys are put together, which of two rows wins, and how values are derived. Each
 * test puts a few made-up rows into a table with `useRows` and compares the answers; `pretend`
 * stands in for the parts of the game that a lookup asks.
 */
import { expect, test } from "vitest";
import { pretend } from "../../../testing/pretend";
import { useRows } from "./fixture";
import * as T from "./index";

/**
 * Lets undefined through, so a missing group stays distinct from an empty one in the comparisons.
 */
const ids = (rows: readonly { id: number }[] | undefined) => rows?.map((row) => row.id);

test("a group without rows is an empty list for some lookups and no value for others", () => {
  useRows(T.VQItemTbl, [{ id: 1, type: 1 }]);
  // Adds to the list returned for a type without rows. The same lookup below must still be empty,
  // which shows that the list is neither shared nor kept.
  T.VQItemTbl.getCfgArr(9).push(T.VQItemTbl.rows[0]);
  for (const list of [
    T.VQItemTbl.getCfgArr(9),
    T.VQExploreSideTownTbl.getTownIdsByMapId(9),
    T.VQAntiqueLvTbl.getCfgArr(9),
    T.XbExtrarewardTbl.getCfgAll(9),
    T.VQCollectibleTbl.getChapterCollectibleIds(9),
  ])
    expect(list).toEqual([]);
  for (const none of [
    T.VQMiBaoShiTbl.getCfgByArea(9),
    T.VQTaskGuideTbl.getStepCfgs(9),
    T.VQHQ2StoneLevelTbl.getSquareLvArr(9),
    T.VQLingBaoSuggestTbl.getCfgsByStep(9),
    T.VQExtrarewardTbl.getCfgAll(9),
  ])
    expect(none).toBeUndefined();
});

test("some tops are the last row's, others the largest", () => {
  // The larger value comes first on purpose: the last row gives 3 and the maximum would give 5, so
  // the result tells which rule a table follows.
  useRows(T.VQTreasurepotTbl, [{ pot_lv: 5 }, { pot_lv: 3 }]);
  useRows(T.VQAntiqueSacrificeExpTbl, [
    { id: 1, exp: 5 },
    { id: 2, exp: 3 },
  ]);
  useRows(T.VQGuildLevelTbl, [
    { id: 1, car: 5 },
    { id: 2, car: 3 },
  ]);
  // The ids are the indexes 0, 1 and 2. The largest circle, 5, is in the middle, lap 1 must hold
  // ids 0 and 2, and lap 2 has no group.
  useRows(
    T.ExpdFightTbl,
    [1, 5, 1].map((circle, id) => ({ id, circle })),
  );
  expect([
    T.VQTreasurepotTbl.maxLevel,
    T.VQAntiqueSacrificeExpTbl.maxExp,
    T.VQGuildLevelTbl.maxCarNum,
    T.ExpdFightTbl.maxCircle,
  ]).toEqual([3, 3, 3, 5]);
  expect([1, 2].map((lap) => ids(T.ExpdFightTbl.dataByNum[lap]))).toEqual([[0, 2], undefined]);
});

test("a lookup builds the id or the grade that the sheet has", () => {
  useRows(T.VQBigMapNodeInfoTbl, [{ id: 302 }]);
  // Antique 1 has quality 500, so its star 3 must be found under 503.
  useRows(T.VQAntiqueTbl, [{ id: 1, quality: 500 }]);
  useRows(T.VQAntiqueStarLvTbl, [{ id: 503 }]);
  useRows(T.VQChapterMapTbl, [{ id: 7, mainlandId: 1 }]);
  // Asking for 10004 must find the row of grade 4.
  useRows(T.VQBoomRouletteTbl, [{ id: 8, grade: 4 }]);
  useRows(T.DiggingGemSpotTbl, [{ id: 3, gem_id: 7 }]);
  // The key is put together as level, quality and type, not in the order of the sheet's columns as
  // written here.
  useRows(T.VQGuildWorldExploreTbl, [{ id: 9, level: 3, quality: 2, type: 1 }]);
  expect([
    T.VQBigMapNodeInfoTbl.getCfg(3, 2)?.id,
    T.VQAntiqueStarLvTbl.getCfgById(1, 3)?.id,
    T.VQChapterMapTbl.getCfgsByLand("1")[0]?.id,
    T.VQBoomRouletteTbl.getCfgAll(10004)[0]?.id,
    T.DiggingGemSpotTbl.getCfg(7)?.id,
    T.VQGuildWorldExploreTbl.getCfg("3_2_1")?.id,
  ]).toEqual([302, 503, 7, 8, 3, 9]);
});

test("of two rows under one key the later holds, and a group keeps both", () => {
  const Shop = T.VQExploreSideEventShopLevelTbl;
  // Both rows get the key "2_3". The group has to keep both, while `getCfg` returns the second.
  useRows(Shop, [
    { geologyId: 2, shopLevel: 3 },
    { geologyId: 2, shopLevel: 3 },
  ]);
  expect(Shop.dataByType[2]?.map((row) => row === Shop.getCfg("2_3"))).toEqual([false, true]);

  const Fog = T.VQGuildWorldUnlockFogTbl;
  useRows(
    Fog,
    [4, 4, 0].map((unlock_system, id) => ({ id, unlock_system })),
  );
  // The method is handed over bare, so it must work without its class as `this`. Type 4 gives the
  // later id, 1, and type 0 gives nothing although a row has it.
  expect([4, 0].map(Fog.getIdByUnlockType)).toEqual([1, undefined]);
});

test("the sacrifice's exchange sorts a copy", () => {
  const Exchange = T.VQAntiqueSacrificeExchangeTbl;
  // Sorting by 2, 1, 2 puts id 1 first and leaves the equal ids 0 and 2 in their old order; the
  // table's own rows must stay as they were.
  useRows(
    Exchange,
    [2, 1, 2].map((sort, id) => ({ id, sort })),
  );
  expect([ids(Exchange.getArr()), ids(Exchange.rows)]).toEqual([
    [1, 0, 2],
    [0, 1, 2],
  ]);
});

test("active tasks turn round for the guild world", () => {
  useRows(
    T.VQActivetaskTbl,
    [3, 1, 2].map((id) => ({ id, show: id })),
  );
  const from = (origin: number) => {
    pretend({ VQTaskMainCtrl: { from: origin } });
    // `toSorted` makes a copy, so both origins start from the same order 3, 1, 2.
    return ids(T.VQActivetaskTbl.rows.toSorted(T.VQActivetaskTbl._sort));
  };
  expect([1, 2].map(from)).toEqual([
    [1, 2, 3],
    [3, 2, 1],
  ]);
});

test("a super weapon costs both its lists, and its last level shows its own attributes", () => {
  const Level = T.VQPetSuperWeaponLevelTbl;
  // The ids stand for weapon 12 at levels 2 and 3. Level 2 shows the attributes of level 3, and
  // level 3, with nothing after it, shows its own, so both give 3.
  useRows(Level, [
    { id: 12002, cost: [[1, 1]], sp_cost: [[2, 1]] },
    { id: 12003, props: [["ATK", 3]] },
  ]);
  expect(Level.getCfg(12, 2)?.getCost().flat()).toEqual([1, 1, 2, 1]);
  expect([2, 3].flatMap((lv) => Level.getCfg(12, lv)?.getNextProp()[0][1])).toEqual([3, 3]);
});

test("values that are derived from cells", () => {
  // The same cell is read in two ways: type 5 takes 3 out of 30005, and type 4 takes the number
  // whole.
  useRows(
    T.VQMythicalAnimalsUnlockTbl,
    [5, 4].map((type) => ({ id: type, type, para1: 30005 })),
  );
  expect(T.VQMythicalAnimalsUnlockTbl.rows.map((row) => row.taskNum)).toEqual([3, 30005]);

  useRows(T.VQGambleSmallJadeTbl, [{ id: 1, pic: "jade_03.jpg" }]);
  // Id 2 has no row and must give an empty path; for id 1 the extension changes from jpg to png.
  expect([1, 2].map(T.VQGambleSmallJadeTbl.getIcon)).toEqual([
    "dynamic/icon/VQgambleStone/jade_03.png",
    "",
  ]);

  useRows(T.VQGuildWonderBuildTbl, [{ type: 1, build: 10, build2: 20, build3: 40 }]);
  // The car at 0 adds `build` and the car at 2 adds `build3`: 10 + 40 = 50.
  expect(T.VQGuildWonderBuildTbl.getCfg(1)?.getHourVal([{ curCar: 0 }, { curCar: 2 }])).toBe(50);

  const Boss = T.VQGuildWorldActivitySettingTbl;
  // Asked before any rows are there, it must give undefined and not NaN. Afterwards the 6 of row 1
  // becomes 6000, although row 2 comes first.
  expect(Boss.boss_duration_timeMS).toBeUndefined();
  useRows(Boss, [
    { id: 2, boss_duration_time: 9 },
    { id: 1, boss_duration_time: 6 },
  ]);
  expect(Boss.boss_duration_timeMS).toBe(6000);
});
