/** What has been done to the records, to be taken back and done again. */
import { Keys } from "../../src/module/combat/core/Keys";
import { G } from "../../src/module/combat/core/global";
import { assert } from "../../src/module/combat/core/utils";
import { checkAndSaveChanges, pushCommand } from "./changes";
import { addEditorObject, delEditorObject, getEditorObject, regEditorObject } from "./registry";
import { CommandType, type EditorObjectRef, type EditorObjects } from "./records";
import { beginSelect, delMultiSelection, endSelect, isSelected } from "./selection";
import { takeSnapshot } from "./snapshots";

/** So much typing comes into one command. */
const CHECK_SECONDS = 1;

export function undo(eo: EditorObjects): void {
  const { history } = eo;
  if (history.top === 0) return;
  const command = history.commands[--history.top];
  move(eo, () => {
    if (command.type === CommandType.Modify)
      for (const { ref, prev, cur } of command.entries) restore(eo, ref, cur, prev);
    else if (command.type === CommandType.Create) delEditorObjectAndSelections(eo, command.refs);
    else addAll(eo, command.refs);
  });
}

export function redo(eo: EditorObjects): void {
  const { history } = eo;
  if (history.top === history.commands.length) return;
  const command = history.commands[history.top++];
  move(eo, () => {
    if (command.type === CommandType.Modify)
      for (const { ref, prev, cur } of command.entries) restore(eo, ref, prev, cur);
    else if (command.type === CommandType.Create) addAll(eo, command.refs);
    else delEditorObjectAndSelections(eo, command.refs);
  });
}

/** An edit that no check has seen yet is the one undone. */
export function processHistoryInputs(eo: EditorObjects): void {
  const { keys } = G;
  if (!keys.isDown(Keys.CONTROL)) return;
  if (keys.hasDownEvent(Keys.Z)) {
    checkAndSaveChanges(eo);
    undo(eo);
  }
  if (keys.hasDownEvent(Keys.Y)) {
    checkAndSaveChanges(eo);
    redo(eo);
  }
}

/** One undo takes all of them back. The list is this frame's. */
export function commandCreateEditorObjects(
  eo: EditorObjects,
  type: number,
  values: readonly object[],
): EditorObjectRef[] {
  checkAndSaveChanges(eo);
  const refs = G.frame.array<EditorObjectRef>();
  for (const value of values) refs.push(regEditorObject(eo, type, value));
  pushCommand(eo, { type: CommandType.Create, refs: [...refs] });
  return refs;
}

export function processDeleteQueue(eo: EditorObjects): void {
  const refs = [...new Set(eo.deleteQueue.splice(0))];
  if (refs.length === 0) return;
  checkAndSaveChanges(eo);
  delEditorObjectAndSelections(eo, refs);
  pushCommand(eo, { type: CommandType.Delete, refs });
}

/** The editor calls it once at the end of every frame; `dt` in seconds. */
export function endFrameEditorObjects(eo: EditorObjects, dt: number): void {
  processDeleteQueue(eo);
  processHistoryInputs(eo);
  eo.history.sinceCheck += dt;
  if (eo.history.sinceCheck >= CHECK_SECONDS) checkAndSaveChanges(eo);
}

export function delEditorObjectAndSelections(
  eo: EditorObjects,
  refs: readonly EditorObjectRef[],
): void {
  const selected = refs.filter((ref) => isSelected(eo, ref));
  if (selected.length > 0) {
    beginSelect(eo);
    delMultiSelection(eo, selected);
    endSelect(eo);
  }
  for (const ref of refs) delEditorObject(eo, ref);
}

function addAll(eo: EditorObjects, refs: readonly EditorObjectRef[]): void {
  for (const ref of refs) addEditorObject(eo, ref);
}

function move(eo: EditorObjects, act: () => void): void {
  const { history } = eo;
  history.isMoving = true;
  try {
    act();
  } finally {
    history.isMoving = false;
  }
  history.prevSnapshot = takeSnapshot(eo);
}

/** A field that only the text `from` has was given by the edit, and goes with it. */
function restore(eo: EditorObjects, ref: EditorObjectRef, from: string, to: string): void {
  const value = getEditorObject<Record<string, unknown>>(eo, ref);
  assert(value, "the record of a command is not registered");
  const fields: Record<string, unknown> = JSON.parse(to);
  for (const key of Object.keys(JSON.parse(from))) if (!(key in fields)) value[key] = undefined;
  Object.assign(value, fields);
}
