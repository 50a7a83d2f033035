/** The selection changes between `beginSelect` and `endSelect` only: edits are told by what is selected. */
import { assert } from "../../src/module/combat/core/utils";
import { checkAndSaveChanges } from "./changes";
import type { EditorObjectRef, EditorObjects } from "./records";
import { takeSnapshot } from "./snapshots";

/** What has been edited so far goes into the history first: a record that is unselected is not compared. */
export function beginSelect(eo: EditorObjects): void {
  assert(!eo.selections.inScope, "a selection scope inside another");
  // While a command is being taken back or applied again, its own changes must not be recorded as
  // new edits.
  if (!eo.history.isMoving) checkAndSaveChanges(eo);
  eo.selections.inScope = true;
}

/**
 * Sets the baseline for the next comparison. It throws if a selected record is no longer
 * registered, so a record has to leave the selection before the scope closes.
 */
export function endSelect(eo: EditorObjects): void {
  assert(eo.selections.inScope, "no selection scope is open");
  eo.selections.inScope = false;
  eo.history.prevSnapshot = takeSnapshot(eo);
}

export function addSelection(eo: EditorObjects, ref: EditorObjectRef): void {
  const { inScope, set, refs } = eo.selections;
  assert(inScope, "the selection changes inside a selection scope only");
  // Selecting twice keeps the first place; `set` and `refs` must hold the same references.
  if (set.has(ref)) return;
  set.add(ref);
  refs.push(ref);
}

export function delSelection(eo: EditorObjects, ref: EditorObjectRef): void {
  const { inScope, set, refs } = eo.selections;
  assert(inScope, "the selection changes inside a selection scope only");
  // Taking out what is not selected does nothing.
  if (!set.delete(ref)) return;
  const at = refs.indexOf(ref);
  assert(at >= 0, "a selected reference is missing from the ordered list");
  refs.splice(at, 1);
}

export function delSelectionBy(eo: EditorObjects, test: (ref: EditorObjectRef) => boolean): void {
  // `filter` makes a new list, so the removals do not shift the one being walked.
  delMultiSelection(eo, eo.selections.refs.filter(test));
}

/**
 * Do not pass the live `selections.refs`: each removal shortens it, and the loop would skip the
 * following reference.
 */
export function delMultiSelection(eo: EditorObjects, refs: readonly EditorObjectRef[]): void {
  for (const ref of refs) delSelection(eo, ref);
}

export function isSelected(eo: EditorObjects, ref: EditorObjectRef): boolean {
  return eo.selections.set.has(ref);
}

/** In the order of selection. */
export function getSelectionsByType(eo: EditorObjects, type: number): EditorObjectRef[] {
  return eo.selections.refs.filter((ref) => ref.type === type);
}

/**
 * `T` is the caller's word; nothing checks it against the kind.
 */
export function getSelectionValuesByType<T extends object>(eo: EditorObjects, type: number): T[] {
  return getSelectionsByType(eo, type).map(({ value }) => value as T);
}
