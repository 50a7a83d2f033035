import { G } from "../../src/module/combat/core/global";
import { Keys } from "../../src/module/combat/core/Keys";
import {
  addSelection,
  beginSelect,
  delSelection,
  delSelectionBy,
  type EditorObjectRef,
  type EditorObjects,
  endSelect,
  getSelectionsByType,
  isSelected,
} from "../objects";

/** What a click on `endRef` adds to the selection: all from there up to the last selected row. */
export function getMutliAddRefTo(
  eo: EditorObjects,
  list: readonly EditorObjectRef[],
  endRef: EditorObjectRef,
): EditorObjectRef[] {
  const last = getSelectionsByType(eo, endRef.type).at(-1);
  if (!last) return [endRef];
  const [from, to] = [list.indexOf(endRef), list.indexOf(last)];
  if (from < 0 || to < 0 || from === to) return [];
  return from < to ? list.slice(from, to) : list.slice(to + 1, from + 1).reverse();
}

/** Alone; with Ctrl one more or one less; with Shift up to there. */
export function clickRow(
  eo: EditorObjects,
  list: readonly EditorObjectRef[],
  ref: EditorObjectRef,
): void {
  const { keys } = G;
  const added = keys.isDown(Keys.SHIFT) ? getMutliAddRefTo(eo, list, ref) : [ref];
  beginSelect(eo);
  if (keys.isDown(Keys.CONTROL) && isSelected(eo, ref)) delSelection(eo, ref);
  else {
    if (!keys.isDown(Keys.CONTROL) && !keys.isDown(Keys.SHIFT))
      delSelectionBy(eo, ({ type }) => type === ref.type);
    for (const one of added) addSelection(eo, one);
  }
  endSelect(eo);
}
