/** Everybody who can be put on a place of the board. */
import type { Rect } from "../../src/module/combat/core/rect";
import { Positions } from "../../src/module/combat/logic";
import { VQHQ2Tbl, VQMonsterTbl, VQNPCPartnerTbl, VQPetTbl } from "../../src/tbl";
import {
  duiBeginGroup,
  duiButton,
  duiEditStr,
  duiEndGroup,
  duiLabel,
  duiNextLine,
  duiSelect,
  duiXLeftSpace,
} from "../dui";
import { titleLabel } from "../kit/labels";
import { getUnitName, HERO_UNIT } from "../kit/units";
import type { GEditor } from "./state";

const EMPTY = 0;
const COLUMN_WIDTH = 260;

/**
 * `flatMap` drops a pet without a name, because an empty array adds nothing. The index of a row is
 * what `picker.kind` holds.
 */
const KINDS: [title: string, ids: () => number[]][] = [
  ["灵兽", () => VQPetTbl.getAllCfg().flatMap(({ id, name }) => (name ? id : []))],
  ["怪物", () => VQMonsterTbl.getAllCfg().map(({ id }) => id)],
  ["魂灯", () => VQHQ2Tbl.getAllCfg().map(({ id }) => id)],
  ["伙伴", () => VQNPCPartnerTbl.getAllCfg().map(({ id }) => id)],
];

/** Fills the place that is selected. */
export function editPicker({ unitsEditor: editor, picker }: GEditor, rc: Rect): void {
  // The selection counts from 1 through both camps: after taking 1 off, the whole part of the
  // division by `Positions.Num` is the camp and the remainder the place. Selection 0 gives -1, for
  // which there is no unit, and nothing is drawn.
  const at = editor.selection - 1;
  const camp = [editor.blue, editor.red].find((one) => one.camp === Math.floor(at / Positions.Num));
  const unit = camp?.units[at % Positions.Num];
  if (!unit) return;
  // The unit is changed in place. With the selection at 0, the next call returns before it draws
  // the list.
  const choose = (id: number) => {
    unit.id = id;
    editor.selection = 0;
  };
  duiBeginGroup("picker", rc, picker.offset);
  titleLabel(`选择单位（现在是${getUnitName(unit)}）`);
  if (duiButton("清空")) choose(EMPTY);
  if (duiButton("英雄")) choose(HERO_UNIT);
  KINDS.forEach(([title], index) => {
    if (duiSelect(title, picker.kind === index)) picker.kind = index;
  });
  duiNextLine();
  duiLabel("名字或ID");
  picker.filter = duiEditStr("过滤", picker.filter);
  duiNextLine();
  for (const id of KINDS[picker.kind][1]()) {
    const text = `${id} ${getUnitName({ id })}`;
    // The search runs over number and name together, so "12" finds id 312 as well as a name with
    // 12 in it. Upper and lower case differ.
    if (!text.includes(picker.filter)) continue;
    if (duiSelect(text, id === unit.id)) choose(id);
    if (duiXLeftSpace() < COLUMN_WIDTH) duiNextLine();
  }
  duiEndGroup();
}
