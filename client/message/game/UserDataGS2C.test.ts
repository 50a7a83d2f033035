/*
 * Checks the message records from the outside: their bytes on the wire, merging into the player
 * record, the lookups of several data classes and what clearing leaves behind. A test builds its
 * records with recordWith, which sets just the named members, or with filledRecord, and hexOf and
 * readHex turn a record into hex text and back. Expected bytes are written out as literals, so a
 * changed field order, width or default fails a row. The one thing shared between tests is the
 * console, which a spy replaces for a while.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { filledRecord, hexOf, readHex, recordWith } from "../../../testing/records";
import { EquipOwner, enumStatus } from "../enums";
import type { MessageBase } from "../messageBase";
import { AchieveData, OneAchievement } from "./AchievementMsg";
import { ClientSetDataC2GS } from "./ClientSetMsg";
import { DailySignMsg } from "./DailyTaskMsg";
import { EquipGS2C } from "./EquipGS2C";
import { KillVirsuLevelUpGS2C } from "./MiniGameMsg";
import { OneRankInfo } from "./OneRankInfo";
import { OtherDataGS2C } from "./OtherDataGS2C";
import { MainTaskData, NewTaskData } from "./PlayerLevelMsg";
import { RankDataGS2C } from "./RankMsg";
import { OneLimitRecharge, OrderEndGS2C, VipData } from "./RechargeMsg";
import { mazeCellIndex, mazeCellXy, RestrictInform } from "./RestrictMsg";
import { EnergyCoreData, OneEnergyCoreData, ScienceData } from "./RoleMsg";
import { SkillMSG } from "./SkillMSG";
import { GetNoviceGuidanceRewardGS2C, OneTaskInfo, TaskData } from "./TaskMsg";
import { LotteryData, OneLottery } from "./TreasureHuntMsg";
import { changeData, UserDataGS2C } from "./UserDataGS2C";
import { DeputyComposeGS2C, DeputyPos, DeputySkillArrMSG } from "./UserDeputyData";
import { EquipPutonGS2C, OneGemData } from "./UserEquipMsg";

// Puts console.error back after the test that silences it, so that later tests print their errors
// again.
afterEach(() => vi.restoreAllMocks());

// Numbers lie low byte first and no field name travels: id 1001 is 0x3E9 and becomes E9 03 00 00,
// then lv, pos and equip take two bytes each. Members that a row leaves unset still send their
// defaults, such as the FF before the 03 of DailySignMsg.
test.each<[MessageBase, string]>([
  [recordWith(SkillMSG, { id: 1001, lv: 2, pos: 3, equip: 1 }), "E9 03 00 00 02 00 03 00 01 00"],
  [
    recordWith(KillVirsuLevelUpGS2C, { littlegame_type: 2, pixel_exp: 5, pixel_lv: 3 }),
    "02 01 00 00 00 05 00 03 00",
  ],
  [recordWith(DailySignMsg, { cfgId: 3 }), "FF 03"],
  [recordWith(DeputySkillArrMSG, { idx: 2 }), "02 00 00 00 00 00 00 00"],
  [new OneGemData(), "FF 00 00 00 00"],
  [new ScienceData(), ""],
])("%o travels as %s and comes back the same", (msg, hex) => {
  expect(hexOf(msg)).toBe(hex);
  // A fresh instance starts from the defaults, so a set member that the bytes fail to carry shows
  // up in the comparison below.
  const received = new (msg.constructor as typeof MessageBase)();
  expect(readHex(received, hex)).toBe(true);
  expect(received).toEqual(msg);
});

test("custom data that is too long for its length field is refused, not cut", () => {
  // The two lengths differ by one character, which pins the limit exactly. In UTF-8 the character
  // takes three bytes, so the texts are 60,000 and 60,003 bytes long.
  expect(() => hexOf(recordWith(ClientSetDataC2GS, { v1: "宝".repeat(20_000) }))).not.toThrow();
  expect(() => hexOf(recordWith(ClientSetDataC2GS, { v1: "宝".repeat(20_001) }))).toThrow(
    RangeError,
  );
});

describe("the player record", () => {
  test("takes changed fields in place and keeps what they leave out", () => {
    const player = new UserDataGS2C();
    // Held from before the change, so that the identity check below can tell filling in place from
    // replacing.
    const { travelData } = player;
    travelData.curHPC = 40;
    changeData(player, [
      "cLv",
      "3",
      "travelData",
      '{"cfgId":2,"eArr":[{"id":7}]}',
      "vq_partner",
      '{"hoDic":{"1":[4]}}',
    ]);
    expect(player.cLv).toBe(3);
    expect(player.travelData).toBe(travelData);
    expect(travelData).toMatchObject({ cfgId: 2, curHPC: 40 });
    // Calling copyOne shows that the entry parsed from JSON became a real OneTravelEvent; a plain
    // object would have no such method.
    expect(travelData.getOne(7)?.[0].copyOne().id).toBe(7);
    expect(player.vq_partner.hoDic).toEqual({ 1: [4] });
  });

  test("reports an unknown field or a broken text, and takes the rest", () => {
    const errors = vi.spyOn(console, "error").mockImplementation(() => {});
    const player = new UserDataGS2C();
    // Four pairs, three errors: delEquipIns is a method and no field, __proto__ is no field
    // either, and the text of currency is broken JSON. Only sex is written, and currency stays as
    // a new record has it.
    changeData(player, ["delEquipIns", "1", "__proto__", "{}", "currency", "{", "sex", "2"]);
    expect(errors).toHaveBeenCalledTimes(3);
    expect(player).toStrictEqual(recordWith(UserDataGS2C, { sex: 2 }));
  });

  test("deletes a piece only from the list of its kind", () => {
    const player = new UserDataGS2C();
    const { equipArr, depEquArr } = player.bagData;
    equipArr.push(recordWith(EquipGS2C, { id: 1 }));
    depEquArr.push(recordWith(EquipGS2C, { id: 2 }));
    // Id 2 exists only among the pet pieces, so asking for it as a role piece must leave both
    // lists at one entry.
    player.delEquipIns(2, EquipOwner.Role);
    expect([equipArr.length, depEquArr.length]).toEqual([1, 1]);
    player.delEquipIns(2, EquipOwner.Pet);
    expect([equipArr.length, depEquArr.length]).toEqual([1, 0]);
  });

  test("keeps the branch tasks when the main task moves on", () => {
    const main = recordWith(MainTaskData, { curId: 1001, zxEndDic: { 2: 1 } });
    main.copydataBase(recordWith(NewTaskData, { curId: 1002, val: 3 }));
    expect(main).toMatchObject({ curId: 1002, val: 3, zxEndDic: { 2: 1 } });
  });
});

describe("another player", () => {
  test("takes the player record's shape, which keeps its old growth lines", () => {
    const other = filledRecord(OtherDataGS2C);
    other.propArr = { 1: "new", 2: "new" };
    const shown = recordWith(UserDataGS2C, { propArr: { 2: "old", 3: "old" } });
    // Key 2 is in both records and takes the new value, key 1 is added, and key 3 stays because
    // the source does not mention it. The call with null after it must neither throw nor alter the
    // result.
    OtherDataGS2C.copyTo(other, shown);
    OtherDataGS2C.copyTo(other, null);
    expect(shown.propArr).toEqual({ 1: "new", 2: "new", 3: "old" });
    expect(shown.skillArr).toStrictEqual(other.skillArr);
    expect(shown.vq_horcruxData).toStrictEqual(other.vq_horcruxData);
  });

  test("is made from a player record without its private fields", () => {
    const other = new OtherDataGS2C().copydata(filledRecord(UserDataGS2C));
    // Comparing the key lists catches a private member that was copied across as an extra
    // property, which a check of the known members would miss.
    expect(Object.keys(other)).toEqual(Object.keys(new OtherDataGS2C()));
    expect(other.skillArr).not.toEqual([]);
  });
});

describe("lookups", () => {
  test("of two equal entries, cores give the later and draws the earlier", () => {
    const arr = [2, 3].map((ecLv) => recordWith(OneEnergyCoreData, { id: 1, ecLv }));
    const cores = recordWith(EnergyCoreData, { arr });
    // Both cores have id 1, so the later one at index 1 is found, id 2 gives null, and the levels
    // add up to 2 + 3 = 5.
    expect([cores.getOne(1), cores.getOne(2), cores.getAllLv()]).toEqual([[arr[1], 1], null, 5]);
    const draws = recordWith(LotteryData, { arr: [new OneLottery(), new OneLottery()] });
    expect(draws.getOne(0)?.[1]).toBe(0);
  });

  test("achievement counters differ by sub type and by parameter", () => {
    const type1Arr = [
      [3, 0],
      [3, 1],
      [4, 0],
    ].map(([subType, param1]) =>
      recordWith(OneAchievement, { st_param1: OneAchievement.keyOf(subType, param1) }),
    );
    const data = recordWith(AchieveData, { type1Arr });
    expect([data.getType1One(3, 1)?.[1], data.getType1One(4, 0)?.[1]]).toEqual([1, 2]);
  });

  test("the main task is the first of its line that is not claimed", () => {
    const taskArr = [20_101, 1001, 1002, 1003].map((id) => recordWith(OneTaskInfo, { id }));
    const data = recordWith(TaskData, { taskArr });
    // The array is changed after the record was built, which works only because the record holds
    // this same array. With 1001 claimed the answer is 1002, and 20101 is passed over although it
    // comes first. Cut to two entries, only 20101 and the claimed 1001 remain, which gives 0.
    taskArr[1].status = enumStatus.yilingqu;
    expect(TaskData.getMainTaskId(data)).toBe(1002);
    taskArr.length = 2;
    expect(TaskData.getMainTaskId(data)).toBe(0);
  });

  test("purchases of one tier add up in one entry, also behind an empty slot", () => {
    // Array(1) makes a list of length 1 with a hole at index 0. The search must step over it, and
    // the new entry lands at index 1.
    const vip = recordWith(VipData, { limitArr: Array<OneLimitRecharge>(1) });
    vip.addLimitRecharge(3551);
    expect(vip.addLimitRecharge(3551)).toEqual([
      recordWith(OneLimitRecharge, { cfgId: 3551, count: 2 }),
      1,
    ]);
    expect(vip.limitArr).toHaveLength(2);
  });

  test.each([
    { rankId: 7, names: [], place: -1, score: 9 },
    { rankId: 8, names: ["a", "b"], place: 0, score: 50 },
    { rankId: 9, names: ["c"], place: -1, score: 0 },
    { rankId: 1, names: [], place: -1, score: 0 },
  ])(
    "ranking $rankId has the rows $names and the place $place",
    ({ rankId, names, place, score }) => {
      // Five numbers describe one ranking, beginning with its id and its row count. Rows are
      // shared out in that order: 7 takes none, 8 takes a and b, 9 takes c. The 9 and the 1 that
      // also occur inside other groups must not be taken for ids, hence the cases for 9 and 1. A
      // third number of 1 is place 0, while 7 has no rows and gets -1 despite its 4.
      const reply = recordWith(RankDataGS2C, {
        rankIdArr: [7, 0, 4, 9, 0, 8, 2, 1, 50, 0, 9, 1, 0, 0, 0],
        rankDataArr: ["a", "b", "c"].map((username) => recordWith(OneRankInfo, { username })),
      });
      const rows = names.map((username) => ({ username }));
      expect(reply.getRanking(rankId)).toMatchObject({ rows, place, score });
    },
  );

  test("maze cells count row by row, and a notice without a find has no log", () => {
    expect([mazeCellIndex(5, 2), mazeCellXy(9)]).toEqual([9, [5, 2]]);
    expect([new RestrictInform().hasLog(), filledRecord(RestrictInform).hasLog()]).toEqual([
      false,
      true,
    ]);
  });
});

describe("clearing", () => {
  test("leaves a formation slot without its pet and a put-on notice without its slot", () => {
    const [pos, puton] = [filledRecord(DeputyPos), filledRecord(EquipPutonGS2C)];
    pos.clear();
    puton.clear();
    expect([pos.deputy, puton.idx, puton.equPos]).toEqual([null, -1, null]);
  });

  test("empties a guide's reward list in place, and spares the lists of an order and a compose", () => {
    const guide = filledRecord(GetNoviceGuidanceRewardGS2C);
    const order = filledRecord(OrderEndGS2C);
    const compose = filledRecord(DeputyComposeGS2C);
    // Keeps the old arrays, because the records themselves show only what they hold after
    // clearing. The guide's array loses its entries, while the other two records get new empty
    // arrays and the old ones stay filled for whoever still holds them.
    const held = [guide.invArr, order.invArr, compose.newDeputyArr];
    for (const msg of [guide, order, compose]) msg.clear();
    expect(held.map((list) => list.length > 0)).toEqual([false, true, true]);
    expect([order.invArr, compose.newDeputyArr]).toEqual([[], []]);
  });
});
