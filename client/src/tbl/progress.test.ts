/*
 * Checks how progress is worked out from a player's record, for conditions, achievements, a
 * privilege and tasks. The tables are loaded once, while each test starts with a new record in
 * `ud`, which is also hung into `game.DataCenter`. Tests fill in the fields they need, then either
 * pass `ud` to a lookup or let the lookup find it as the client's own record. The task tests put a
 * few rows of their own in place of the task sheet.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { loadTables } from "../../../tables";
import { privilegeType, TaskType, UpgradeConditionType as Type } from "../../message/enums";
import { UserDataGS2C } from "../../message/game/UserDataGS2C";
import { game } from "../game";
import "../module/VQTask/TaskMainCtrl";
import { useRows } from "./fixture";
import * as T from "./index";

loadTables();

let ud: UserDataGS2C;
beforeEach(() => {
  ud = new UserDataGS2C();
  game.DataCenter = { ins: { selfVo: ud } } as never;
});

/** A record of which only these fields matter. */
const some = <R>(fields: NoInfer<Partial<R>>) => fields as R;
/**
 * Adds one position that wears a single piece. `level` belongs to the position, not to the piece.
 */
const wear = (cfgId: number, level = 0) =>
  ud.equipData.equipPosArr.push(some({ equArr: [some({ cfgId })], level }));

describe("conditions", () => {
  test("a new player meets no condition of the sheets, and each has a target", () => {
    // Tasks and achievements hold a condition only when their `achieve_type` says so; its type
    // then stands in `sub_type` and is copied to `type`, to be read like the condition rows.
    const asked = [
      ...T.UpgradeconditionTbl.getAllCfg(),
      ...[...T.VQTaskTbl.rows, ...T.VQAchievementTbl.rows]
        .filter((row) => row.achieve_type === TaskType.Condition)
        .map((row) => ({ ...row, type: row.sub_type })),
    ];
    // Title 0 leaves even a condition that asks for title 1 unmet.
    ud.cLv = 0;
    const odd = asked.filter(({ type, param1, param2 }) => {
      const [current, target] = T.conditionProgress(ud, type, param1, param2);
      // Negated rather than written as `>=`, so that an `undefined` or `NaN` on either side also
      // counts as odd.
      return !(current < target);
    });
    expect(odd).toEqual([]);
  });

  test("equipment counts by quality and grade, refining by its sum", () => {
    const piece = (quality: number, grade: number) =>
      T.VQEquipmentTbl.rows.find((row) => row.quality === quality && row.grade === grade)?.id ?? 0;
    wear(piece(400, 3), 4);
    wear(piece(500, 2), 5);
    wear(piece(300, 3));
    wear(1); // no such piece
    // The piece of quality 300 falls short and id 1 has no row. That leaves grades 3 and 2: two
    // pieces for grade 2 or more, one for grade 3.
    expect(T.conditionProgress(ud, Type.EquipQuality4, 2, 4)).toEqual([2, 4]);
    expect(T.conditionProgress(ud, Type.EquipQuality4, 3, 4)).toEqual([1, 4]);
    // Levels 4 and 5 add up to 9; the other two positions stand at 0.
    expect(T.conditionProgress(ud, Type.RefineLevelSum, 10, 1)).toEqual([9, 10]);
  });

  test("pets count in the bag and in the line-up", () => {
    ud.bagData.deputyBagData.deputyArr.push(some({ cfgId: 10101, lv: 3 }));
    ud.deputyData.deputyPosArr.push(some({ deputy: some({ cfgId: 10102, lv: 8 }) }));
    expect(T.conditionProgress(ud, Type.PetsOfQuality, 300, 3)).toEqual([2, 3]);
    // The 8 comes from the pet in the line-up, against 3 in the bag. Progress is not cut off at
    // its target of 5.
    expect(T.conditionProgress(ud, Type.HighestPetLevel, 5, 1)).toEqual([8, 5]);
  });

  test("bounties of earlier groups count as finished", () => {
    // The record names group 3 and its one finished id; groups 1 and 2 must be filled in from the
    // sheet.
    ud.monsterRewardData.mapInfos.push(some({ geoId: 1, groupId: 3, finishIds: [31] }));
    const earlier = [1, 2].flatMap((group) => T.VQDailyWantedTbl.getIdsByGroup(1, group));
    // Without this the comparison below could pass with no earlier bounties at all.
    expect(earlier).not.toEqual([]);
    expect(T.UpgradeconditionTbl.getMonsterRewardFinishIdArr(ud, 1)).toEqual([...earlier, 31]);
    expect(T.UpgradeconditionTbl.getMonsterRewardFinishIdArr(ud, 2)).toEqual([]);
  });

  test("a tier of the arena counts as reached after the season's end has taken him out of it", () => {
    const silver = T.VQArenaGroupTbl.getCfg(3)!;
    const reached = () => T.isMet(T.conditionProgress(ud, Type.ArenaTier, silver.group, 1));
    ud.arenaData.score = silver.duan_exp;
    expect(reached()).toBe(true);
    ud.arenaData.score = 0;
    expect(reached()).toBe(false);
    // The score is still 0 here; the row's id in `duanReward` is what keeps the tier reached.
    ud.arenaData.duanReward = [1, silver.id];
    expect(reached()).toBe(true);
  });

  test("the side lines of a land wake all its idols", () => {
    const lines = T.VQExploreSideEventTbl.rows.filter((row) => row.geologyId === 1);
    ud.exploreMapUserData.exploreMapList.push(
      some({ exploreMapId: 1, subLineFinishArr: lines.map((row) => row.id) }),
    );
    expect(T.UpgradeconditionTbl.getSideArr(ud, 1)).toEqual(
      T.VQIdleSideLvTbl.getCfgsByGeologyId(1).map((row) => row.id),
    );
  });

  // The text stops at the target, so title 6 reads 5/5, white when met and red when not. An
  // unknown type reads 0 of 1 whatever its parameters, and so is never met.
  test.each([
    { type: Type.TitleLevel, title: 6, text: "[color=#ffffff]5[/color]/5", met: true },
    { type: Type.TitleLevel, title: 2, text: "[color=#ff0000]2[/color]/5", met: false },
    { type: 999, title: 6, text: "[color=#ff0000]0[/color]/1", met: false },
  ])("type $type at title $title reads $text", ({ type, title, text, met }) => {
    ud.cLv = title;
    expect(T.UpgradeconditionTbl.getDesc2(type, 5, 1)).toBe(text);
    expect(T.UpgradeconditionTbl.chkStatusByType(type, 5, 1)).toBe(met);
  });

  test("a row tells its progress; a step that is done shows full; a missing row is not met", () => {
    const log = vi.spyOn(console, "log").mockImplementation(() => {});
    const { getDesc, chkStatus } = T.UpgradeconditionTbl;
    ud.cLv = 2;
    // Title 2 of 4 reads 2/4; the second argument shows the same row as full, and a missing row
    // gives an empty text.
    expect([getDesc(1304), getDesc(1304, true), getDesc(-1)]).toEqual([
      "头衔升到探路人(2/4)",
      "头衔升到探路人(4/4)",
      "",
    ]);
    // Id 0 stands for no condition and passes, unlike an id without a row.
    expect([chkStatus(0), chkStatus(-1)]).toEqual([true, false]);
    log.mockRestore();
  });
});

test("each group of achievements shows its first unclaimed row", () => {
  const Achievement = T.VQAchievementTbl;
  const [first, second] = Achievement.GroupDIC.values.filter((group) => group[0].type === 1);
  // One row of the first group is claimed, and the whole of the second.
  ud.achieveData.gettedIdArr.push(first[0].id, ...second.map((row) => row.id));
  const shown = Achievement.getAllCfg().filter(
    (row) => first.includes(row) || second.includes(row),
  );
  // The first group moves on to its second row, while the finished group shows nothing. With
  // `true` as second argument the finished group's first row is listed again.
  expect(shown).toEqual([first[1]]);
  expect(Achievement.getAllCfg([1], true)).toContain(second[0]);
});

test("the third battle speed comes with a title", () => {
  // The new record has no running card at time 0, so the title alone decides.
  const activeAt = (title: number) =>
    T.VQPrivilegeTbl.isActive(privilegeType.type2, ud.vipData, 0, title);
  expect([activeAt(5), activeAt(6)]).toEqual([false, true]);
});

describe("tasks", () => {
  const Task = T.VQTaskTbl;
  // Met at title 1, which the player has here; 3103 raises the demand to 9 and stays unmet.
  const byTitle = { task_type: 2, sub_type: Type.TitleLevel, param1: 1, param2: 1 };
  beforeEach(() => {
    useRows(Task, [
      { id: 1004, task_type: 1, chapter_id: 2, sub_type: 7 },
      {
        id: 1005,
        task_type: 1,
        chapter_id: 3,
        sub_type: 7,
        achieve_type: TaskType.Count,
        param2: 2,
      },
      { id: 1006, task_type: 1, chapter_id: 999, next: -1 },
      { id: 3101, chapter_id: 3, ...byTitle },
      { id: 3102, chapter_id: 3, ...byTitle },
      { id: 3103, chapter_id: 3, ...byTitle, param1: 9 },
      { id: 3104, chapter_id: 3, ...byTitle, unlock: 1006 },
      { id: 4101, chapter_id: 4, ...byTitle },
    ]);
    ud.cLv = 1;
  });

  // Tasks before the current one are 3 and those after it 0. The current one is 1 at 1 of 2 and 2
  // at 2 of 2, but 1006, whose `next` is -1, is 3 while still current.
  test.each([
    { curId: 1005, val: 1, status: 2, states: [3, 1, 0] },
    { curId: 1005, val: 2, status: 4, states: [3, 2, 0] },
    { curId: 1006, val: 0, status: 4, states: [3, 3, 3] },
  ])("main tasks at $curId with $val of 2", ({ states, ...record }) => {
    Object.assign(ud.newTask, record);
    expect(Task.rows.slice(0, 3).map((task) => task.getMainTaskState())).toEqual(states);
  });

  // 3102 is met but not done (2), and 3103 is unmet (1). 3104 waits for main task 1006 and 4101
  // for chapter 4, so both are 0. A plain 1 in place of the list marks the chapter as done, 3103
  // included, yet 3104 stays locked.
  test.each([
    { done: [3101], states: [3, 2, 1, 0, 0] },
    { done: 1, states: [3, 3, 3, 0, 0] },
  ])("branch tasks with $done done in their chapter", ({ done, states }) => {
    Object.assign(ud.newTask, { curId: 1005, zxEndDic: { 3: done } });
    expect(Task.rows.slice(3).map((task) => task.getBranchTaskState())).toEqual(states);
  });

  test("the last task of a kind is looked for in the chapter alone", () => {
    const last = (id: number, kind: number) => Task.getLastCfgBySubType(id, kind)?.id;
    // From 3104 the search yields 3103, not the row itself. 1004 shares kind 7 with 1005 but
    // belongs to chapter 2, so nothing is found.
    expect([last(3104, Type.TitleLevel), last(1005, 7)]).toEqual([3103, undefined]);
  });

  test("a chapter without a row is left out", () => {
    const [chapters, lands] = Task.getAllChapter();
    // 999 drops out for want of a row, and chapter 4, which has a branch task alone, is not listed
    // either.
    expect([chapters.map((chapter) => chapter.id), lands]).toEqual([[2, 3], [1]]);
  });
});
