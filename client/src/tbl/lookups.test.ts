/*
 * Pins down the lookups that the tables add to plain access by key: what they answer at the edges
 * of a range, for missing rows and for repeated values, and what rows derive while they load. Each
 * test puts small sheets in place with `useRows` and then asks the real accessors. A later
 * `useRows` on the same table replaces its rows, which several tests use to compare two load
 * orders. Calls in a `describe` body run while tests are collected, before the first of them
 * starts.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import type { UILoader } from "../../../engine";
import { chance } from "../../../engine/core";
import { game } from "../game";
import { useRows } from "./fixture";
import * as T from "./index";

const ids = (rows: readonly { id: number }[] | undefined) => rows?.map((row) => row.id);

// Undoes the spies on `console.log` and `chance.random`, so that no later test draws with a fixed
// number.
afterEach(() => vi.restoreAllMocks());

// Qualities from 100 up carry the grade in their hundreds: 503 is grade 5, 1500 is grade 15.
// Smaller ones are the grade itself, so 95 stays 95 and, without a colour row, falls back to
// white. Grade 15 has no row here either, yet takes its orange from row 5.
test.each([
  { quality: 5, grade: 5, color: "orange", sign: 1 },
  { quality: 500, grade: 5, color: "orange", sign: 1 },
  { quality: 503, grade: 5, color: "orange", sign: 2 },
  { quality: 1500, grade: 15, color: "orange", sign: 1 }, // reborn
  { quality: 95, grade: 95, color: "#ffffff", sign: 0 },
])("quality $quality is grade $grade", ({ quality, grade, color, sign }) => {
  useRows(T.VQQualityTbl, [{ ID: 5, color: "orange" }]);
  // The methods are taken off the class, so they have to work without `this`.
  const { getRealQuality, getColor, getQualitySignC1 } = T.VQQualityTbl;
  expect([getRealQuality(quality), getColor(quality), getQualitySignC1(quality)]).toEqual([
    grade,
    color,
    sign,
  ]);
});

describe("attributes", () => {
  const Prop = T.VQPropTbl;
  // SPEED stands after ATK in the sheet but before it in `show_order`, so the tests can tell the
  // two orders apart.
  useRows(Prop, [
    { id: "ATK", name: "攻击", def_num: 100, type: 1, show: 1, show_order: 2 },
    { id: "SPEED", name: "速度", def_num: 50, type: 1, show: 1, show_order: 1 },
    { id: "HP_MULTI", name: "生命百分比", unit: "%", type: 5, show: 1, show_order: 3 },
  ]);

  // ATK is present with 0 and becomes 100, SPEED is absent and is added with 50. HP_MULTI states
  // no default and is not added.
  test("defaults fill a copy", () => {
    const pairs: T.AttrPair[] = [["ATK", 0]];
    expect(Prop.setDefaultProp(pairs)).toEqual([
      ["ATK", 100],
      ["SPEED", 50],
    ]);
    expect(pairs).toEqual([["ATK", 0]]);
  });

  test("joining adds equal keys and leaves its arguments alone", () => {
    const first: T.AttrPair[] = [["ATK", 10]];
    const second: T.AttrPair[] = [
      ["ATK", 5],
      ["HP", 3],
    ];
    // ATK becomes 10 + 5 = 15, and HP, which the first list lacks, goes to the end.
    expect(Prop.pushProp(first, second)).toEqual([
      ["ATK", 15],
      ["HP", 3],
    ]);
    // With false the lists are only put one after the other, so ATK appears twice. Without a first
    // list the result is empty, even though the second has entries.
    expect(Prop.pushProp(first, second, false)).toEqual([["ATK", 10], ...second]);
    expect(Prop.pushProp(undefined, second)).toEqual([]);
  });

  test("a fight record takes only the attributes that it has", () => {
    // Keeps what the call may log out of the test output.
    vi.spyOn(console, "log").mockImplementation(() => {});
    const vo = { propFight: { ATK: 1, HP: 1 } };
    Prop.setProp(
      vo,
      [
        ["ATK", 5],
        ["LUCK", 9],
        ["HP", "2" as never],
      ],
      true,
    );
    // ATK is 1 + 5 = 6. LUCK is not in the record and must not be created; the "2" for HP is text
    // and must not be joined to the number.
    expect(vo.propFight).toEqual({ ATK: 6, HP: 1 });
  });

  test("percentages are hundredths", () => {
    // 1234 shows as 12.34% and 1200 as 12%, without empty decimals. ATK has no unit and is not
    // divided.
    expect(
      Prop.getDesc([
        ["HP_MULTI", 1234],
        ["HP_MULTI", 1200],
        ["ATK", 8],
      ]),
    ).toBe("生命+12.34% 生命+12% 攻击+8");
    // 250 becomes 2.5 here too. SPEED is listed with 0 although it was not passed in, and not with
    // its default of 50.
    const { main, other } = Prop.getPropData({ ATK: 7, HP_MULTI: 250 });
    // Joining both lists checks the order and the values but leaves open which attribute belongs
    // to which list.
    expect([...main, ...other].map(({ uid, value }) => [uid, value])).toEqual([
      ["SPEED", 0],
      ["ATK", 7],
      ["HP_MULTI", 2.5],
    ]);
  });
});

describe("items", () => {
  test('"gold" is "GOLD", and no other key changes its case', () => {
    useRows(T.VQCurrencyTbl, [
      { id: 1, define: "GOLD" },
      { id: 2, define: "MONEY" },
    ]);
    // The number 2 finds its row by id, while "money" must not be taken for "MONEY".
    expect(["gold", "money", 2].map((key) => T.VQCurrencyTbl.getCfgByKey(key)?.id)).toEqual([
      1,
      undefined,
      2,
    ]);
  });

  test("a show that is asked for before the load is found after it", () => {
    // This call runs before the table has rows. If its miss were remembered, the second call would
    // still answer undefined.
    expect(T.VQItemShowTbl.getCfgByItemId(7)).toBeUndefined();
    useRows(T.VQItemShowTbl, [{ id: 1, itemId: 7 }]);
    expect(T.VQItemShowTbl.getCfgByItemId(7)?.id).toBe(1);
  });
});

describe("pets", () => {
  const Pet = T.VQPetTbl;
  // Reads each pet as [own id, lowest, next, highest] of its chain, in sheet order.
  const links = () =>
    Pet.getAllCfg().map((pet) => [pet.id, pet.minPetId, pet.compoundPetId, pet.maxPetId]);
  // `compound_deputy` names the pet before: 1 leads to 2 and 2 to 3. Pet 1 names none and starts
  // the chain.
  const chain = [
    { id: 1, quality: 200, active_id: 0, passive_ids: [0, 0] },
    { id: 2, quality: 300, active_id: 8, passive_ids: [0, 0], compound_deputy: 1 },
    { id: 3, quality: 400, active_id: 8, passive_ids: [0, 9], compound_deputy: 2 },
  ];

  test("a chain links when loaded from the bottom, and not from the top", () => {
    // Loaded from the top, each pet comes before the one it names, finds nothing to link to and
    // ends at itself.
    useRows(Pet, chain.toReversed());
    expect(links()).toEqual([
      [3, 0, 0, 3],
      [2, 0, 0, 2],
      [1, 1, 0, 1],
    ]);
    // Now each predecessor is already there, so all three share lowest 1 and highest 3.
    useRows(Pet, chain);
    expect(links()).toEqual([
      [1, 1, 2, 3],
      [2, 1, 3, 3],
      [3, 1, 0, 3],
    ]);
    // Pet 1 has `active_id` 0, so the answer is pet 2, the first in the chain that has one.
    expect(Pet.getCfg(1)?.getATbl().id).toBe(2);
  });

  test("a ring of predecessors does not stop the load", () => {
    // 1 and 2 name each other, so a walk back without an end would never return. Pet 3 shows that
    // the rows after the ring still load.
    useRows(Pet, [{ id: 1, compound_deputy: 2 }, { id: 2, compound_deputy: 1 }, { id: 3 }]);
    expect(ids(Pet.getAllCfg())).toEqual([1, 2, 3]);
  });

  test("a skill unlocks at the lowest row that has it", () => {
    useRows(Pet, chain);
    // Skill 8 is on pets 2 and 3, and the quality of the lower one, 300, counts. In the passive
    // slots, 9 first appears on pet 3, hence 400, and a slot that stays 0 throughout answers 0.
    expect(Pet.findPetSkillUnlockQuality(1)).toEqual([0, 300, 0]);
    expect([0, 1].map((slot) => Pet.getPetPassiveUnlockQuality(1, slot))).toEqual([0, 400]);
  });

  // Pet 3 is the top of the chain and is reborn into another. Where that pet exists, the end moves
  // on to it; 99 has no row, so the end stays at 3.
  test.each([
    { reborn: 4, top: 4 },
    { reborn: 99, top: 3 },
  ])("rebirth into $reborn ends at $top", ({ reborn, top }) => {
    useRows(Pet, [...chain, { id: 4 }]);
    useRows(T.VQPetRebirthTbl, [{ id: 1, pet_id: 3, rebirth_id: reborn }]);
    expect(Pet.getCfg(1)?.getRebirthMaxPet().id).toBe(top);
  });

  test("each material pet has a slot, also without a description", () => {
    useRows(Pet, [
      {
        id: 1,
        compound: [
          [400, 2],
          [10501, 1],
        ],
      },
    ]);
    // A count of 2 makes two slots for 400, and 10501 gets one. No row describes either material,
    // so the text is empty and not undefined.
    const slots = Pet.getCfg(1)?.getCompoundMaterialArr();
    expect(slots?.map((slot) => [slot.materialId, slot.desc])).toEqual([
      [400, ""],
      [400, ""],
      [10501, ""],
    ]);
  });
});

test("a clone takes its empty cells from an earlier row only; 0 is stated", () => {
  // Row 1 names a row that is loaded after it and stays empty. Row 3 names one loaded before and
  // takes over the name and `costNum`.
  useRows(T.VQSkillTbl, [
    { id: 1, clone: 2 },
    { id: 2, clone: 0, name: "咬", CD: 3, costNum: 5 },
    { id: 3, clone: 2, name: "", CD: 0 },
  ]);
  expect(T.VQSkillTbl.getCfg(1)?.name).toBeNull();
  // The empty name counts as missing and is filled. `CD` 0 is a value of its own and must not turn
  // into 3, and `id` and `clone` stay the row's own.
  expect(T.VQSkillTbl.getCfg(3)).toMatchObject({ id: 3, clone: 2, name: "咬", CD: 0, costNum: 5 });
});

test("recruiting lines are drawn for 0, and for no number except the element lord's", () => {
  const lines = [1, 2, 3, 4, 5].map((id) => ({ id }));
  useRows(T.VQTeamTreasureChatTbl, lines);
  useRows(T.VQMapBossChatTbl, lines);
  // At 0.99 the draw falls on the last of the five lines, so id 5 marks a drawn row, and 3 one
  // that was looked up.
  vi.spyOn(chance, "random").mockReturnValue(0.99);
  expect([0, NaN, 3].map((id) => T.VQTeamTreasureChatTbl.getCfg(id)?.id)).toEqual([5, 5, 3]);
  expect([0, NaN].map((id) => T.VQMapBossChatTbl.getCfg(id)?.id)).toEqual([5, undefined]);
});

test("a blessing that repeats gives way to its neighbour", () => {
  const Blessing = T.VQMirageCheinTbl;
  // The draw falls on the last row, 乙. When that was also the previous text, row 1 is given
  // instead.
  vi.spyOn(chance, "random").mockReturnValue(0.99);
  useRows(Blessing, [
    { id: 1, redpacket: "甲" },
    { id: 2, redpacket: "乙" },
  ]);
  expect(["", "乙"].map((old) => Blessing.getCfgByRandom(old)?.id)).toEqual([2, 1]);
  // With a single row there is no neighbour to give way to, so a repeat yields nothing.
  useRows(Blessing, [{ id: 1, redpacket: "甲" }]);
  expect(Blessing.getCfgByRandom("甲")).toBeUndefined();
});

describe("tiers at their edges", () => {
  // There is no id 2, so a lookup that counted up through the ids would stop at the gap and miss
  // rank 11.
  useRows(T.VQTeamChallengeRankTbl, [
    { id: 1, rank: [1, 10] },
    { id: 3, rank: [11, 50] },
  ]);
  // The bounds run from high to low. A difference of 0 belongs to the first row and -100 still to
  // the second, but 100 itself lies outside.
  useRows(T.VQArenaScoreTbl, [
    { id: 1, differ_score: [100, 0] },
    { id: 2, differ_score: [0, -100] },
  ]);
  // Out of order on purpose: on day 20 all three qualify, and the answer is the last in the sheet,
  // id 3, not the one with the highest `appear`.
  useRows(T.VQHQ2PrayerTbl, [
    { id: 1, appear: 15 },
    { id: 2, appear: 1 },
    { id: 3, appear: 8 },
  ]);
  // The last row reached counts, and below 5 the first row is used all the same.
  useRows(T.VQMirageCarTbl, [
    { id: 1, pet: 5 },
    { id: 2, pet: 10 },
  ]);
  // Here the next goal is wanted: at 5 the row for 10 is given, and at 10, with nothing left to
  // reach, the last row stays.
  useRows(T.VQMirageCarGiftTbl, [
    { id: 1, need: 5 },
    { id: 2, need: 10 },
  ]);
  // The first row whose `title_level` is not below the level counts, so 6 already belongs to row
  // 2. Past the last row the answer is 1.
  useRows(T.VQGuildRuinHuntTbl, [
    { id: 1, title_level: 5 },
    { id: 2, title_level: 10 },
  ]);
  useRows(T.VQGuildWorldMVPRewardTbl, [
    { id: 1, pointInterval: [50, 99] },
    { id: 2, pointInterval: [10, 49] },
  ]);
  useRows(T.ServerNameTbl, [{ id: 1 }, { id: 2 }]);
  // A `rank` with one number stands for that place alone; with two it is a range that includes
  // both ends.
  useRows(T.VQActivityRankTbl, [
    { id: 1, activityId: 9, rank: [1] },
    { id: 2, activityId: 9, rank: [2, 10] },
  ]);
  const none = undefined;

  // Each case holds a name, the lookup, the values to ask for and the ids expected for them, in
  // the same order.
  test.each<[string, (value: number) => { id?: number } | undefined, number[], unknown[]]>([
    [
      "rank titles, over a missing id",
      T.VQTeamChallengeRankTbl.getCfgByRank,
      [10, 11, 51],
      [1, 3, none],
    ],
    [
      "arena scores",
      (mine) => T.VQArenaScoreTbl.getCfgByScore(mine, 0),
      [0, -1, -100, 100],
      [1, 2, 2, none],
    ],
    [
      "soul pools, the last that qualifies",
      T.VQHQ2PrayerTbl.getCfgByKFDay,
      [0, 1, 20],
      [none, 2, 3],
    ],
    ["carts", T.VQMirageCarTbl.getCfgByValue, [0, 9, 10], [1, 1, 2]],
    ["cart gifts", (value) => T.VQMirageCarGiftTbl.getCfgByValue(value), [4, 5, 10], [1, 2, 2]],
    [
      "ruin stars",
      (level) => ({ id: T.VQGuildRuinHuntTbl.getStarIdByLv(level) }),
      [5, 6, 11],
      [1, 2, 1],
    ],
    ["sandworm damage", T.VQGuildWorldMVPRewardTbl.getCFGByDamage, [9, 10, 60], [none, 2, 2]],
    ["server names", T.ServerNameTbl.getCfgBySvrId, [9999, 10000, 20000], [1, 2, none]],
    [
      "activity ranks",
      (rank) => T.VQActivityRankTbl.getCfgByRank(9, rank),
      [1, 2, 11],
      [1, 2, none],
    ],
  ])("%s", (_, lookup, values, expected) => {
    // `?.` turns a missing row into undefined, which is compared with `none`.
    expect(values.map((value) => lookup(value)?.id)).toEqual(expected);
  });
});

test("composite and second keys", () => {
  useRows(T.VQEquipAffixTbl, [
    { id: 701, group: 7 },
    { id: 702, group: 7 },
  ]);
  useRows(T.VQEquipInfoTbl, [{ id: 1, pos: 2, grade: 5 }]);
  useRows(T.VQGemStoneHoleTbl, [{ id: 1, equippart: 3, hole: 2 }]);
  useRows(T.VQEquitmentMarkAffixTbl, [{ id: 1, affix_type: 3, affix_pos: 1, affix_quality: 5 }]);
  useRows(T.VQIdleRewardLvTbl, [{ id: 1, type: 3, lv: 12 }]);
  useRows(T.VQActivityLotteryTbl, [{ ID: 1, lottery_ID: 1, round_ID: 12, layer_ID: 3 }]);
  // The highest level stands in the middle, so `getMaxLv` cannot pass by reading the last row.
  useRows(T.VQMonsterRewardLvTbl, [
    { id: 101, lv: 1 },
    { id: 105, lv: 5 },
    { id: 103, lv: 3 },
  ]);
  useRows(T.VQBoomBoxTbl, [{ id: 1, item_id: 301 }]);

  // Both rows share group 7, and the later one wins.
  expect(T.VQEquipAffixTbl.getCfgGroup(7)?.id).toBe(702);
  expect(T.VQMonsterRewardLvTbl.getMaxLv()).toBe(5);
  // Each entry pairs a key with the row that the lookup by parts returns. Position 2 and grade 5
  // make 20005, part 3 and hole 2 make 302, and 1, 12 and 3 make 1123.
  for (const [accessor, key, found] of [
    [T.VQEquipInfoTbl, 20005, T.VQEquipInfoTbl.getCfg(2, 5)],
    [T.VQGemStoneHoleTbl, 302, T.VQGemStoneHoleTbl.getCfg(3, 2)],
    [T.VQEquitmentMarkAffixTbl, "3_1_5", T.VQEquitmentMarkAffixTbl.getCfgByArgs(3, 1, 5)],
    [T.VQIdleRewardLvTbl, 300012, T.VQIdleRewardLvTbl.getCfgByType2Lv(3, 12)],
    [T.VQActivityLotteryTbl, 1123, T.VQActivityLotteryTbl.getCfg(1, 12, 3)],
    [T.VQMonsterRewardLvTbl, 103, T.VQMonsterRewardLvTbl.getCfgByLv(3)],
    [T.VQBoomBoxTbl, "item_301", T.VQBoomBoxTbl.getCfgByItemId(301)],
  ] as const) {
    // Checked first, because two missing rows would count as equal in the next line.
    expect(found, String(key)).toBeDefined();
    expect(accessor.DIC?.get(key)).toBe(found);
  }
});

test("an artifact awakens by its grade, a magic weapon by its raw quality", () => {
  useRows(T.VQArtifactAwakeningTbl, [{ id: 1, quality: 400 }]);
  useRows(T.VQAntiqueAwakeningTbl, [{ id: 1, quality: 400 }]);
  // 400, 401 and 4 are all grade 4, so they share the row; the other table compares the number
  // itself and finds nothing for 401.
  expect([400, 401, 4].map((q) => T.VQArtifactAwakeningTbl.getCfgByQuality(q)?.id)).toEqual([
    1, 1, 1,
  ]);
  expect([400, 401].map((q) => T.VQAntiqueAwakeningTbl.getCfgByQuality(q)?.id)).toEqual([
    1,
    undefined,
  ]);
});

test("booms past the price list cost the last price; a kind without a row has none", () => {
  useRows(T.VQBoomSettingTbl, [
    {
      id: 1,
      cost: [
        ["POWER", 10],
        ["POWER", 20],
      ],
    },
  ]);
  const { getCost } = T.VQBoomSettingTbl;
  // The first argument is the index of the price, held at the last entry when it is too high; the
  // second is the kind, and 2 has no row.
  expect([getCost(0, 1), getCost(99, 1), getCost(0, 2)]).toEqual([
    ["POWER", 10],
    ["POWER", 20],
    undefined,
  ]);
});

test("rows derive their fields while they load, and rows without a cost are passed over", () => {
  // A `scale` of 0 is read as 1, while a stated `uiscale` is kept.
  useRows(T.VQSkinTbl, [{ id: 1, scale: 0, uiscale: 2 }]);
  expect(T.VQSkinTbl.getCfg(1)).toMatchObject({ scale: 1, uiscale: 2 });

  // The cast lets a number into a text column, as a cell with a single answer may hold one.
  useRows(T.VQQuestionTbl, [{ id: 1, turn: "2,3" }, { id: 2, turn: 4 as never }, { id: 3 }]);
  expect(T.VQQuestionTbl.getAllCfg().map((row) => row.turnList)).toEqual([["2", "3"], ["4"], []]);

  // `monsterNum` is not the number of filled cells: 7, 0, 8 gives 1, and 7, 7, 7 gives 3. A row
  // without monsters leaves it undefined.
  useRows(T.PetTowerTbl, [
    { storey: 1, showmonster1: 7, showmonster2: 0, showmonster3: 8 },
    { storey: 2, showmonster1: 7, showmonster2: 7, showmonster3: 7 },
    { storey: 3 },
  ]);
  expect(T.PetTowerTbl.getAllCfg().map((row) => row.monsterNum)).toEqual([1, 3, undefined]);

  // Row 1 has no cost and must not break the load. Keys enter the set as text, so 9 is found as
  // "9".
  useRows(T.VQArtifactTalentTbl, [{ id: 1 }, { id: 2, learn_cost: [[9, 1]] }]);
  expect([...T.VQArtifactTalentTbl.learnSet]).toEqual(["9"]);

  // Rows 1 and 2 cost 0, so `freeMax` is 2. Row 5 has an empty cost and does not count as free,
  // but it does set `maxId`, although it is not the last row.
  useRows(T.VQBossWantedCostTbl, [
    { id: 1, cost: [["GOLD", 0]] },
    { id: 5, cost: [] },
    { id: 2, cost: [["GOLD", 0]] },
  ]);
  expect([T.VQBossWantedCostTbl.freeMax, T.VQBossWantedCostTbl.maxId]).toEqual([2, 5]);
});

test("volumes keep the order in which they are first seen", () => {
  useRows(
    T.VQCollectibleTbl,
    [2, 1, 2, 3].map((volume, i) => ({ id: i + 1, volume })),
  );
  expect(T.VQCollectibleTbl.getChapterIds()).toEqual([2, 1, 3]);
  expect(T.VQCollectibleTbl.getChapterCollectibleIds(2)).toEqual([1, 3]);
});

test("privileges of a kind add up, or the highest counts", () => {
  useRows(T.VQPrivilegeTbl, [
    { id: 1, privilegeType: 105, sumType: 1, param1: 600 },
    { id: 2, privilegeType: 105, sumType: 1, param1: 100 },
    { id: 3, privilegeType: 2, sumType: 2, param1: 1 },
  ]);
  const held = { privilegeIds: { 1: 2, 2: 1, 3: 4 }, privilege2: { 2: 0 } }; // switches, by kind
  // Kind 105 adds up by the number held: 600 × 2 + 100 × 1 = 1300. Kind 2 takes the highest, so
  // holding four still gives 1, and a kind without rows gives 0.
  expect([105, 2, 7].map((type) => T.VQPrivilegeTbl.getValue(type, held))).toEqual([1300, 1, 0]);
});

describe("titles", () => {
  const Title = T.VQHeadTitleTbl;
  useRows(Title, [
    { id: 101, title_id: "元老.png", frame: 0 },
    { id: 203, title_id: "千钧.png", frame: 4 },
  ]);
  // Collects the effects that are asked for, as "package/item".
  const asked: string[] = [];
  // A plain assignment, which `restoreAllMocks` does not take back. `loadImages` calls back at
  // once, so a film is complete when `loadEffect` returns.
  game.ResManager = {
    getFguiRes: (_: unknown, packageName: string, item: string) =>
      asked.push(`${packageName}/${item}`),
    loadImages: (_: unknown, done: () => void) => done(),
    getRes: (url: string) => ({ key: url }),
  } as never;
  // The icon starts as "old", so a test can see whether it was really cleared.
  const loaderWith = (fields: object) => ({ icon: "old", marks: {}, ...fields }) as UILoader;

  test.each([
    { title: 0, icon: "", effects: [] },
    { title: 101, icon: "dynamic/VQplayer/title/元老.png", effects: [] },
    { title: 203, icon: "", effects: ["VQHeadTitle203/Effect"] },
  ])("title $title replaces what the loader shows or waits for", ({ title, icon, effects }) => {
    // The mark stands for an effect of an earlier title that has not arrived yet.
    const loader = loaderWith({ marks: { requestedIcon: "ui://VQHeadTitle1/Effect" } });
    Title.setTitle(loader, title);
    // `splice(0)` also empties the list, so each case sees only its own requests.
    expect([loader.icon, loader.marks.requestedIcon, asked.splice(0)]).toEqual([
      icon,
      undefined,
      effects,
    ]);
  });

  test("a film slows down frame by frame, and leaves a disposed loader alone", () => {
    const [live, gone] = [loaderWith({}), loaderWith({ isDisposed: true })];
    // `rows[1]` is title 203 with 4 frames, which gives the extra delays 0, 12, 24 and 36.
    for (const loader of [live, gone]) Title.loadEffect(Title.rows[1], loader);
    expect(live.source).toMatchObject({ frames: [0, 12, 24, 36].map((extraMs) => ({ extraMs })) });
    expect(gone.source).toBeUndefined();
  });
});

test("a square room finds its chapter past one that has no square", () => {
  // Chapter 1 has no room group, and the search must pass over it without failing.
  useRows(T.VQExploreChapterTbl, [{ id: 1 }, { id: 2, afkExploreRoomGroup: [70] }]);
  // Room 71 is in no group and gives 0, not undefined. The method is handed to `map` bare, so it
  // must not need `this`.
  expect([70, 71].map(T.VQExploreChapterTbl.getChapterIdByAfkId)).toEqual([2, 0]);
});
