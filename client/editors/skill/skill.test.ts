/*
 * Works the skill editor through its drawn texts, fields and keys, then reads the rows and
 * selections held in its `eo`, so each test covers the path from a click to the data. An editor is
 * opened anew before each test, on newly loaded tables. Rows are tapped by the label they show,
 * which ties the tests to ids and names in those tables. Files pass through `page`: a spy catches
 * the exported text, and `fileToChoose` hands a text back.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, page } from "../../../engine";
import { loadTables } from "../../../tables";
import { bringIn } from "../../../tables/bringIn";
import { freshStart } from "../../../testing/bench";
import { getSelectionValuesByType } from "../objects";
import { work, type Worked } from "../worked";
import { superSkillEditor } from ".";
import { type BuffEffectRow, type BuffRow, rowsOf } from "./rows";
import { type GEditor, ObjectType } from "./state";

const [FIRST, SECOND, THIRD] = ["22110 看家", "32110 铁壁", "42110 替身"];
/** From a field's label into the field. */
const FIELD = 400;

let at: Worked<GEditor>;

// The tables come before `work`, which opens the editor and runs its first two frames: a tap needs
// the rows' labels to be drawn already.
beforeEach(() => {
  freshStart();
  loadTables();
  at = work(superSkillEditor);
});

/**
 * Ids in the order of selecting, not of the list, so a test can see from which end a range was
 * added.
 */
const selected = (type: ObjectType) =>
  getSelectionValuesByType<{ id: number }>(at.editor.eo, type).map(({ id }) => id);
const effectsOf = (buff: number) =>
  rowsOf<BuffEffectRow>(at.editor.eo, ObjectType.BuffEffect)
    .filter(({ buffID }) => buffID === buff)
    .map(({ id }) => id);
const buff = (id: number) =>
  rowsOf<BuffRow>(at.editor.eo, ObjectType.Buff).find((row) => row.id === id)!;

test("each selected buff gets an effect of its own, and one key press takes them back", () => {
  at.tap(FIRST);
  // The range runs back from the clicked row: with 22110 selected last, it adds 42110 and then
  // 32110. The Ctrl click below takes 42110 out again.
  at.hold("Shift", () => at.tap(THIRD));
  expect(selected(ObjectType.Buff)).toEqual([22110, 42110, 32110]);
  at.hold("Control", () => at.tap(THIRD));
  at.tap("新建效果");
  expect([effectsOf(22110), effectsOf(32110)]).toEqual([
    [221100, 221101, 221102],
    [321100, 321101],
  ]);

  at.tap("221102　策划还没有配置");
  at.hold("Control", () => at.tap("321101　策划还没有配置"));
  // Deselecting a buff also drops its effects from the selection, so 221102 goes and 321101 stays.
  at.hold("Control", () => at.tap(FIRST));
  expect(selected(ObjectType.BuffEffect)).toEqual([321101]);
  at.hold("Control", () => at.press("z"));
  expect([effectsOf(22110), effectsOf(32110)]).toEqual([[221100, 221101], [321100]]);
  at.hold("Control", () => at.press("y"));
  expect(effectsOf(32110)).toEqual([321100, 321101]);
});

test("a field changes all selected rows, and its file opens again; another file changes nothing", async () => {
  const saved = vi.spyOn(page, "download");
  at.tap(FIRST);
  at.hold("Control", () => at.tap(SECOND));
  // Each part between commas becomes a whole number: `x` gives 0, and -2.7 is cut towards zero to
  // -2.
  at.fill("标签", FIELD, "7,x,-2.7");
  at.fill("持续回合", FIELD, "9");
  expect([buff(22110), buff(32110)]).toMatchObject([
    { tags: [7, 0, -2], buffTime: 9, name: "看家" },
    { tags: [7, 0, -2], buffTime: 9, name: "铁壁" },
  ]);
  at.tap("导出");
  const [name, text] = saved.mock.lastCall!;
  // Moves the value away from the exported 9, so that the loop can tell an opened file (9) from a
  // refused one (1).
  at.fill("持续回合", FIELD, "1");

  for (const [chosen, buffTime] of [
    [text.slice(0, -1), 1],
    ['{"VQBuff":[{"name":"没有ID"}],"VQBuffEffect":[]}', 1],
    ['{"VQBuff":[{"id":1,"triggerSkillID":5}],"VQBuffEffect":[]}', 1],
    [text, 9],
  ] as const) {
    // The file has to be set before the tap that asks for it; running the clock then gives the
    // reading time to finish.
    page.fileToChoose = { name, text: chosen };
    at.tap("打开文件");
    await clock.run(50);
    expect(buff(22110).buffTime).toBe(buffTime);
  }
});

test("the designers' files take a new buff with its effect as the editor exports them", () => {
  const saved = vi.spyOn(page, "download");
  at.tap("新建Buff");
  const [id] = selected(ObjectType.Buff);
  at.tap("新建效果");
  at.tap("导出");
  const files = [...bringIn(saved.mock.lastCall![1]).values()].flat();
  expect(files).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ id, name: "未命名" }),
      expect.objectContaining({ id: id * 10, buffID: id }),
    ]),
  );
  at.tap("删除选中的Buff");
  expect([at.sees("选中1个Buff"), effectsOf(id)]).toEqual([false, []]);
  at.tap("撤销");
  expect(effectsOf(id)).toEqual([id * 10]);
});

test("the filter finds ids, names and descriptions, and a range ends at a row that it shows", () => {
  at.tap(FIRST);
  at.fill("过滤", 200, "321");
  expect([at.sees(SECOND), at.sees(FIRST), at.sees(THIRD)]).toEqual([true, false, false]);
  // The last selected row is filtered out, so its index in the list is -1 and the range adds
  // nothing.
  at.hold("Shift", () => at.tap(SECOND));
  expect(selected(ObjectType.Buff)).toEqual([22110]);
});

test("a skill is named beside its id", () => {
  at.tap(FIRST);
  at.fill("技能ID", FIELD, "1001,5");
  expect([at.sees("菜刀"), at.sees(">>>找不到<<<")]).toEqual([true, true]);
});

test("an id counts when it has been typed whole, is nobody else's, and takes a buff's effects along", () => {
  const { history } = at.editor.eo;
  // Holds the row itself, since looking it up by id would fail once the id changes.
  const row = buff(22110);
  at.tap(FIRST);
  at.fill("ID", FIELD, "32110");
  expect([row.id, history.top]).toEqual([22110, 0]);
  // The effects follow through `buffID` and keep their own ids. Buff and effects change in one
  // history step, so a single undo restores both.
  at.fill("ID", FIELD, "22119");
  expect([row.id, effectsOf(22119), history.top]).toEqual([22119, [221100, 221101], 1]);
  at.hold("Control", () => at.press("z"));
  expect([row.id, effectsOf(22110)]).toEqual([22110, [221100, 221101]]);

  at.tap("221101　5 护盾");
  at.fill("所属Buff", FIELD, "3");
  expect(effectsOf(22110)).toHaveLength(2);
  at.tap("所属Buff", FIELD);
  at.dui.textInput.type("3"); // no buff, as long as the rest is missing
  clock.tick(50);
  at.dui.textInput.type("32110");
  at.dui.textInput.submit();
  clock.tick(50);
  expect([effectsOf(22110), effectsOf(32110)]).toEqual([[221100], [221101, 321100]]);
});
