/*
 * Turns the selected records into JSON texts and writes such texts back, so that edits made
 * directly on the objects show up as differing texts.
 */
import { assert } from "../../src/module/combat/core/utils";
import { getEditorObject } from "./registry";
import type { EditorObjects, Snapshot } from "./records";

export function takeSnapshot(eo: EditorObjects): Snapshot {
  return eo.selections.refs.map((ref) => {
    const value = getEditorObject(eo, ref);
    assert(value, "a selected record is not registered");
    return { ref, cur: JSON.stringify(value) };
  });
}

export function isSnapshotEquals(a: Snapshot, b: Snapshot): boolean {
  // The lengths come first, or `b[at]` could be missing. The same records in another order count
  // as different.
  return (
    a.length === b.length && a.every(({ ref, cur }, at) => ref === b[at].ref && cur === b[at].cur)
  );
}

/** Fields that a text lacks stay as they are. */
export function applySnapshot(eo: EditorObjects, snapshot: Snapshot): void {
  for (const { ref, cur } of snapshot) {
    const value = getEditorObject(eo, ref);
    assert(value, "the record of a snapshot is not registered");
    // Written into the same object, because the registry finds records by identity.
    Object.assign(value, JSON.parse(cur));
  }
}
