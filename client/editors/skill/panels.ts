/*
 * Draws both halves of the buff editor anew on each call: on the left buttons, a filter and the
 * list of buffs, on the right the properties of the selected buffs beside their effects. Widgets
 * report a click or an edit as they are drawn, so the order of calls is also the order in which
 * changes take hold. Fields write straight into the row objects, and a changed id or owner is
 * checked right after that and put back if it can't stand. The selection in the editor objects
 * ties the lists to the properties.
 */
import type { Rect } from "../../src/module/combat/core/rect";
import { FloatEffect } from "../../src/module/floatText/FloatEffect";
import {
  duiAllocRectStyles,
  duiBeginGroup,
  duiButton,
  duiEditStr,
  duiEndGroup,
  duiFold,
  duiLabel,
  duiNextAlloc,
  duiNextLine,
  duiPopID,
  duiPushID,
  duiSelect,
  rect,
} from "../dui";
import { titleLabel } from "../kit/labels";
import {
  type EditorObjectRef,
  type EditorObjects,
  getSelectionValuesByType,
  isSelected,
  redo,
  undo,
  checkAndSaveChanges,
} from "../objects";
import { buffSections, editField, EFFECTS, effectSections, type Section } from "./fields";
import { exportTables, openTables } from "./files";
import {
  type BuffEffectRow,
  type BuffRow,
  createBuff,
  createBuffEffects,
  deleteBuffEffects,
  deleteBuffs,
  deleteInvalidBuffEffectSelections,
  getFilteredBuffEffects,
  getFilteredBuffs,
  renumber,
  rowsOf,
} from "./rows";
import { clickRow } from "./selecting";
import { Filters, type GEditor, ObjectType, Offsets } from "./state";

const HEAD_HEIGHT = 190;

export function editBuffList(editor: GEditor, rc: Rect): void {
  const { eo, filters, offsets } = editor;
  duiBeginGroup("head", rect(rc.x, rc.y, rc.w, HEAD_HEIGHT), { x: 0, y: 0 });
  if (duiButton("撤销")) move(eo, undo);
  if (duiButton("重做")) move(eo, redo);
  if (duiButton("导出")) exportTables(editor);
  // Waits for the chosen file, so the rest of this frame still draws the old rows.
  if (duiButton("打开文件")) void openTables(editor);
  duiNextLine();
  if (duiButton("新建Buff")) createBuff(eo);
  if (duiButton("删除选中的Buff")) deleteBuffs(eo);
  duiNextLine();
  duiLabel("过滤");
  filters[Filters.Buffs] = duiEditStr("过滤", filters[Filters.Buffs]);
  duiEndGroup(false);

  // Taken after the head, so text typed into the filter in this frame already counts.
  const list = getFilteredBuffs(eo, filters[Filters.Buffs]);
  const area = rect(rc.x, rc.y + HEAD_HEIGHT, rc.w, rc.h - HEAD_HEIGHT);
  duiBeginGroup("buffs", area, offsets[Offsets.Buffs]);
  editList(eo, list, area.w, (row: BuffRow) => `${row.id} ${row.name}`);
  duiEndGroup();
}

/** Side by side: the properties of the selected buffs, and their effects. */
export function editBuffPropsAndBuffEffects(editor: GEditor, rc: Rect): void {
  const { eo, offsets } = editor;
  // Has to come before the chosen effects are read below, or fields could be shown for effects
  // whose buff is no longer selected.
  deleteInvalidBuffEffectSelections(eo);
  const buffs = getSelectionValuesByType<BuffRow>(eo, ObjectType.Buff);
  const half = rc.w / 2;
  duiBeginGroup("props", rect(rc.x, rc.y, half, rc.h), offsets[Offsets.Props]);
  titleLabel(
    buffs.length === 0 ? "在左边选择Buff，按住Ctrl或Shift多选" : `选中${buffs.length}个Buff`,
  );
  editRows(editor, ObjectType.Buff, buffs, buffSections);
  duiEndGroup();

  const effects = getFilteredBuffEffects(eo);
  duiBeginGroup("effects", rect(rc.x + half, rc.y, half, rc.h), offsets[Offsets.Effects]);
  titleLabel(`效果${effects.length}条`);
  if (buffs.length > 0) {
    if (duiButton("新建效果")) createBuffEffects(eo);
    if (duiButton("删除选中的效果")) deleteBuffEffects(eo);
    duiNextLine();
  }
  editList(eo, effects, half, titleOfEffect);
  const chosen = getSelectionValuesByType<BuffEffectRow>(eo, ObjectType.BuffEffect);
  // Kept before the fields are drawn, since they write into these same rows.
  const owners = chosen.map(({ buffID }) => buffID);
  editRows(editor, ObjectType.BuffEffect, chosen, effectSections);
  keepOwned(eo, chosen, owners);
  duiEndGroup();
}

/** Effects of a buff that is not there would be seen no more. */
function keepOwned(eo: EditorObjects, effects: BuffEffectRow[], owners: readonly number[]): void {
  // An edit gives all chosen effects the same `buffID`, so the first one that changed stands for
  // them all. With owners 5 and 7 and 99 typed, `stray` is 99; if there is no such buff, they go
  // back to 5 and 7.
  const stray = effects.find(({ buffID }, at) => buffID !== owners[at])?.buffID;
  const isThere = ({ id }: BuffRow) => id === stray;
  if (stray === undefined || rowsOf<BuffRow>(eo, ObjectType.Buff).some(isThere)) return;
  effects.forEach((effect, at) => (effect.buffID = owners[at]));
  FloatEffect.upItems(`没有Buff ${stray}`);
}

function editList<Row>(
  eo: EditorObjects,
  list: readonly EditorObjectRef[],
  width: number,
  title: (row: Row) => string,
): void {
  for (const ref of list) {
    duiNextAlloc(duiAllocRectStyles.FixedWidthAndAlignRight, width);
    // The uuid behind the § keeps rows with the same title apart.
    if (duiSelect(`${title(ref.value as Row)}§${ref.uuid}`, isSelected(eo, ref)))
      clickRow(eo, list, ref);
    duiNextLine();
  }
}

function editRows<Row extends { id: number }>(
  editor: GEditor,
  type: ObjectType,
  rows: readonly Row[],
  sections: readonly Section<Row>[],
): void {
  const before = rows.at(0)?.id;
  editSections(editor, rows, sections);
  const id = rows.at(0)?.id;
  // Only a single row can change its id, so looking at the first is enough. If 12 is changed to 15
  // and 15 is taken, `renumber` has already put 12 back, while `id` still holds 15 for the
  // message.
  if (before !== undefined && id !== before && !renumber(editor.eo, type, before))
    FloatEffect.upItems(`${id}已经有了`);
}

function editSections<Row extends object>(
  { folders }: GEditor,
  rows: readonly Row[],
  sections: readonly Section<Row>[],
): void {
  if (rows.length === 0) return;
  for (const { folder, title, fields } of sections) {
    folders[folder] = duiFold(title, folders[folder]);
    if (!folders[folder]) continue;
    duiPushID(title);
    for (const field of fields) editField(rows, field);
    duiPopID();
  }
}

/** As the keys do it: what no check has seen yet is recorded first. */
function move(eo: EditorObjects, way: typeof undo): void {
  checkAndSaveChanges(eo);
  way(eo);
}

function titleOfEffect({ id, buffType, desc }: BuffEffectRow): string {
  const kind = EFFECTS.find(({ value }) => value === buffType)?.text ?? "";
  // Empty parts are left out, so an effect of unknown type shows no gap.
  return [id, kind, desc].filter(Boolean).join("　");
}
