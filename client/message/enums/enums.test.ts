/*
 * Checks the enums, and a few records of the game's messages, against the sheets that `readSheets`
 * loads once for all tests. The two tables of cases look in opposite directions: the first wants a
 * row for each nonzero member, the second a member for each cell. Cells are read through
 * `columnOf`, which itself fails on an empty column, and mismatches are collected in a list so
 * that a failure names them.
 */
import { expect, test } from "vitest";
import { readSheets } from "../../../tables";
import { CurrencyData } from "../game/CurrencyData";
import { DailySignMsg } from "../game/DailyTaskMsg";
import { PROP_KEYS } from "../game/PropGS2C";
import { TaskData } from "../game/TaskMsg";
import * as enums from ".";

const sheets = readSheets();
const all = { ...enums };

const rowsOf = (sheet: string) => sheets.get(sheet) ?? [];
/**
 * A numeric enum also maps its numbers back to names, so the values of `eUnionJob` are its four
 * names and then 1 to 4.
 */
const membersOf = (name: keyof typeof enums): unknown[] => Object.values(all[name]);

function columnOf(sheet: string, column: string): unknown[] {
  const cells = rowsOf(sheet)
    .map((row) => row[column])
    .filter((cell) => cell != null);
  // Without this, a misspelt sheet or column would give no cells, and a comparison that looks for
  // strays among them would pass.
  expect(cells, `${sheet}.${column}`).not.toEqual([]);
  return cells;
}

// Rows without a member are allowed here.
test.each<[keyof typeof enums, string, string]>([
  ["FunctionOpenType", "VQFunctionOpen", "id"],
  ["VQModuleEm", "VQModule", "id"],
  ["PlayType", "VQGamePlay", "id"],
  ["eRankType", "VQRankConfig", "id"],
  ["eUnionJob", "VQGuildOrder", "id"],
  ["eUnionRankingCompetition", "VQGuildGVGRank", "rankId"],
  ["enumAdvKey", "Ad", "id"],
  ["VQActivityPos", "VQActivity1", "pos"],
  ["privilegeType", "VQPrivilege", "privilegeType"],
  ["PrivilegeEm", "VQPrivilege", "privilegeType"],
  ["FakeSLGFixedGridCFGIdEm", "VQGuildWorldres", "id"],
  ["Refused", "Errorcord", "id"],
])("each member of %s has a row of %s under its %s", (name, sheet, column) => {
  const cells = columnOf(sheet, column);
  // Drops the names, and 0, which needs no row.
  const numbers = membersOf(name).filter((value) => typeof value === "number" && value !== 0);
  expect(numbers.filter((value) => !cells.includes(value))).toEqual([]);
});

// Members that no row uses are allowed here.
test.each<[string, string, keyof typeof enums]>([
  ["VQItem", "type", "enumItemType"],
  ["VQExploreChapter", "chapterType", "ExploreType"],
  ["VQExploreEventSpecial", "type", "ExploreEventType"],
  ["VQExploreSideEvent", "exploreSideType", "ExploreEventType"],
  ["VQMonster", "subType", "MonsterSubType"],
  ["VQSkill", "skillType", "SkillType"],
  ["VQSkillEffect", "skillType", "SkillEffectType"],
  ["VQSkillEffect", "target", "SkillTargetType"],
  ["VQSkillEffect", "targetOrder", "SkillTargetOrderType"],
  ["VQBuff", "triggerType", "BuffTriggerType"],
  ["VQBuff", "eventSource", "CombatEventSourceType"],
  ["VQBuffEffect", "buffType", "BuffEffectType"],
  ["VQBuffEffect", "auraType", "BuffAuraType"],
  ["Upgradecondition", "type", "UpgradeConditionType"],
  ["VQTask", "achieve_type", "TaskType"],
  ["VQWeekTask", "type", "ServerCounter"],
  ["VQNoviceGuide", "novice_type", "GuideStepType"],
  ["VQGamePanel", "mainv", "MainBottomBtnEm"],
  ["VQGamePlay", "type", "PlayGroupType"],
  ["VQGuildWorldMonster", "type", "slgMonsterType"],
  ["VQGuildWorldres", "type", "FakeSLGGridTypeEm"],
])("%s.%s holds only members of %s", (sheet, column, name) => {
  const cells = new Set(columnOf(sheet, column));
  expect([...cells].filter((cell) => !membersOf(name).includes(cell))).toEqual([]);
});

test("a named sound has the row that bears its name", () => {
  const rows = rowsOf("VQSound");
  // `in` finds the id among the enum's reverse keys.
  const named = rows.filter(({ id }) => Number(id) in enums.SoundEnum);
  // Order counts: the names come out by ascending number, so the rows must too. The name is what
  // stands before the full-width colon.
  expect(named.map(({ common }) => String(common).split("：")[0])).toEqual(
    membersOf("SoundEnum").filter((value) => typeof value === "string"),
  );
});

test("the records that follow a table agree with it", () => {
  // Compares order as well as content, as does the next check.
  expect(PROP_KEYS).toEqual(columnOf("VQProp", "id"));
  expect([...CurrencyData.DES].map(([key]) => key)).toEqual(columnOf("VQCurrency", "define"));
  expect(columnOf("VQDailyCheckin", "id")).not.toContain(DailySignMsg.getAllId);
  const tasks = rowsOf("VQTask");
  expect(tasks.filter((row) => TaskData.GetTaskTypeById(Number(row.id)) !== row.task_type)).toEqual(
    [],
  );
});
