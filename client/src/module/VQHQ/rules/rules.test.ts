/*
 * Checks the rules of plates, lamps and the fire against the loaded tables. Many expected numbers
 * come from table rows, so a change to those rows can fail a test while the code stays the same.
 * Small helpers build stones and plates, and each test makes its own, so none depends on another.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../../tables";
import {
  HorcruxPlateData,
  HorcruxUserData,
  VQ_oneHorcruxData,
  VQ_oneHSData,
} from "../../../../message/vq/VQHorcruxMsg";
import { VQHQ2PanMapTbl } from "../../../tbl";
import { flamesOf, getHLStageStartLv, getHQSkills, lightsToLight, raisedFire } from "./lamps";
import { getFireProp, getOneHSProp, setProp } from "./props";
import { VQHPData } from "./VQHPData";

// The rules look up their rows while they run, so the tables load before the first test.
loadTables();

/**
 * Ids run from 1. Each stone has one colour entry whatever its shape, which the layout does not
 * read.
 */
const stones = (count: number, cfgId: (at: number) => number) =>
  Array.from({ length: count }, (_, at) =>
    VQ_oneHSData.with({ id: at + 1, cfgId: cfgId(at), colorArr: [1] }),
  );

function panOf(map: number): VQHPData {
  const pan = new VQHPData();
  pan.resetBottom(map);
  return pan;
}

test("a grid that was never set is not full; one of 4 rows and 3 columns has its borders", () => {
  expect(new VQHPData().isFull()).toBe(false);
  const pan = panOf(1);
  // Map 99 is not in the table, so the sizes of map 1 stay. The borders are floor((7 - 4) / 2) = 1
  // and floor((7 - 3) / 2) = 2.
  pan.resetBottom(99);
  expect([pan.row, pan.col, pan.rBorder, pan.cBorder, pan.arr2[1][1]]).toEqual([4, 3, 1, 2, -1]);
});

test("a stone fits where all its cells are free, and covers them until it goes", () => {
  const pan = panOf(1);
  const [row, column] = stones(2, (at) => 105 + at);
  expect(pan.findBestPlaceForStone(pan.arr2, row)).toEqual({ row: 1, col: 1 });
  // Row 0 lies above the plate, and the test row + y > 1 refuses it.
  expect(pan.tryStoneInGrid(row, pan.arr2, 0, 1)).toBe(false);
  pan.setStonePlace(row.cfgId, 1, 1, row.cfgId);
  expect(pan.findBestPlaceForStone(pan.arr2, column)).toEqual({ row: 2, col: 1 });
  pan.setStonePlace(column.cfgId, 2, 1, column.cfgId);
  expect([pan.isFull(), pan.getFillCellNum()]).toEqual([true, 6]);
  pan.clearAllStone();
  expect(pan.getFillCellNum()).toBe(0);
});

test("with stones of all shapes every plate is laid out whole, without an overlap, and stays as it was", () => {
  for (const { id, number } of VQHQ2PanMapTbl.getAllCfg()) {
    const pan = panOf(id);
    // Fifty stones of each cfgId from 101 to 106.
    const layout = pan.tryLayoutStones(stones(300, (at) => 101 + (at % 6)));
    expect(pan.getFillCellNum()).toBe(0);
    for (const { stone, row, col } of layout) {
      // Tried on the plate as filled so far, so two placements that overlap fail here.
      expect(pan.tryStoneInGrid(stone, pan.arr2, row, col)).toBe(true);
      pan.setStonePlace(stone.cfgId, row, col, stone.cfgId);
    }
    expect([id, pan.isFull(), pan.getFillCellNum()]).toEqual([id, true, number]);
  }
});

test("the plates below count whole, and on the record's own only its own stones", () => {
  const souls = new HorcruxUserData();
  souls.hsfDic[1] = HorcruxPlateData.with({
    lv: 2,
    storeArr: [VQ_oneHSData.with({ colorArr: [1, 1] })],
  });
  // Level 1 counts whole: 6 cells at 3 HP, and 10 for being full. Level 2 counts just the two
  // cells that its stone covers.
  expect(getOneHSProp(souls, 1)).toEqual({ HP: 6 * 3 + 10 + 2 * 3, DEF: 1 });
  expect(getOneHSProp(souls, 2)).toEqual({});
  const map = { HP: 5 };
  setProp(map, [["ATK", 3]], { multiple: 0 });
  setProp(map, [["HP", 2]], { isAdd: false });
  expect(map).toEqual({ HP: 3 });
});

test("each light of the fire gives something, and a whole level what its weights promise", () => {
  const total = (lv: number, lights: number) => {
    const map = {};
    getFireProp(lv, lights, map);
    return map;
  };
  expect(total(1, 20)).toEqual({ HP_TEAM: 24, ATK_TEAM: 6, DEF_TEAM: 2, SHIELD_TEAM: 16 });
  // The 5 HP_TEAM and 1 ATK_TEAM above the line before are the stage bonus, which level 1 gives
  // once the fire stands on level 2.
  expect(total(2, 0)).toEqual({ HP_TEAM: 29, ATK_TEAM: 7, DEF_TEAM: 2, SHIELD_TEAM: 16 });
  // One sum for each count from 0 to 20 lights; each must exceed the one before.
  const sums = Array.from({ length: 21 }, (_, lights) =>
    Object.values<number>(total(1, lights)).reduce((sum, value) => sum + value, 0),
  );
  expect(sums.every((sum, at) => at === 0 || sum > sums[at - 1])).toBe(true);
});

test("levels, flames and lights", () => {
  // Level 6 begins a new stage: (6 - 1) % 5 + 1 = 1.
  expect([0, 1, 5, 6, 10].map(flamesOf)).toEqual([0, 1, 5, 1, 5]);
  expect([1, 2, 3, 4].map(getHLStageStartLv)).toEqual([1, 6, 11, 16]);
  const fire = (lv: number, layer: number, num: number) => ({ lv, layer, num }) as never;
  expect([lightsToLight(fire(1, 1, 7), 10), lightsToLight(fire(1, 1, 10), 1)]).toEqual([3, 0]);
  // Level 1 has two layers, so layer 2 leads on to level 2.
  expect([raisedFire(fire(1, 1, 10)), raisedFire(fire(1, 2, 10))]).toEqual([
    { lv: 1, layer: 2 },
    { lv: 2, layer: 1 },
  ]);
  // At level 1 just one skill is learned; one whose level is 0 is left out.
  expect(getHQSkills([], VQ_oneHorcruxData.with({ id: 5201, lv: 1 }))).toEqual([
    { id: 62310, lv: 1 },
  ]);
  expect(getHQSkills([], undefined)).toEqual([]);
});
