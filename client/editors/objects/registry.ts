/*
 * Keeps three indexes of the registered records in step: object to reference, reference to object,
 * and kind to an ordered list. The order comes from the uuid, which a reference keeps while it is
 * out.
 */
import { assert } from "../../src/module/combat/core/utils";
import type { EditorObjectRef, EditorObjects } from "./records";

export function regEditorObject(eo: EditorObjects, type: number, value: object): EditorObjectRef {
  const ref = { type, value, uuid: eo.uuid };
  addEditorObject(eo, ref);
  // Counted up only after the record was accepted, so a refused one uses no number.
  eo.uuid++;
  return ref;
}

/** Registers a known reference. One that has been taken out comes back to its old place. */
export function addEditorObject(eo: EditorObjects, ref: EditorObjectRef): void {
  assert(!eo.objToRef.has(ref.value), `a record of type ${ref.type} is registered already`);
  eo.objToRef.set(ref.value, ref);
  eo.refToObj.set(ref, ref.value);
  const refs = eo.typeToRefs.get(ref.type) ?? [];
  // With uuids 1 and 3 listed, 2 goes in at index 1; without a lower uuid the search gives -1 and
  // the place is 0.
  refs.splice(refs.findLastIndex(({ uuid }) => uuid < ref.uuid) + 1, 0, ref);
  eo.typeToRefs.set(ref.type, refs);
}

export function delEditorObject(eo: EditorObjects, ref: EditorObjectRef): void {
  eo.objToRef.delete(ref.value);
  eo.refToObj.delete(ref);
  const refs = eo.typeToRefs.get(ref.type) ?? [];
  const at = refs.indexOf(ref);
  // A `splice` at -1 would take out the last reference instead.
  if (at >= 0) refs.splice(at, 1);
}

export function getEditorObject<T extends object>(
  eo: EditorObjects,
  ref: EditorObjectRef,
): T | undefined {
  return eo.refToObj.get(ref) as T | undefined;
}

/** In the order of registration. */
export function getEditorObjectRefs(eo: EditorObjects, type: number): readonly EditorObjectRef[] {
  return eo.typeToRefs.get(type) ?? [];
}
