/** The rows of both sheets: finding, making and taking them out. */
import { BuffStatusType } from "../../message/enums";
import { VQBuffEffectTbl, VQBuffTbl } from "../../src/tbl";
import type { VQBuff, VQBuffEffect } from "../../src/tbl/rows/combat";
import {
  addSelection,
  beginSelect,
  checkAndSaveChanges,
  commandCreateEditorObjects,
  delSelectionBy,
  type EditorObjectRef,
  type EditorObjects,
  endSelect,
  getEditorObjectRefs,
  getSelectionsByType,
  getSelectionValuesByType,
  regEditorObject,
  saveChanges,
  takeSnapshot,
} from "../objects";
import { ObjectType } from "./state";

const NO_NAME = "未命名";
const NO_DESC = "策划还没有配置";
/** An effect's id is that of its buff, and its number of one digit. */
const EFFECTS_A_BUFF = 10;

/** A row without what it has from its class. */
export type BuffRow = Omit<VQBuff, "init" | "enterInto" | "onLoad">;
export type BuffEffectRow = Omit<VQBuffEffect, "init" | "enterInto" | "onLoad">;

/** Copies of the loaded rows: what is edited comes into fights by its file. */
export function loadGameTables(eo: EditorObjects): void {
  registerRows(eo, VQBuffTbl.getAllCfg().map(copy), VQBuffEffectTbl.getAllCfg().map(copy));
}

const copy = (row: object): object => structuredClone({ ...row });

export function registerRows(
  eo: EditorObjects,
  buffs: readonly object[],
  effects: readonly object[],
): void {
  for (const row of buffs) regEditorObject(eo, ObjectType.Buff, row);
  for (const row of effects) regEditorObject(eo, ObjectType.BuffEffect, row);
}

export function createDefaultVQBuffTbl(): Partial<BuffRow> {
  return {
    id: 0,
    name: NO_NAME,
    desc: NO_DESC,
    tags: [],
    isPositive: false,
    icon: "",
    buffVFX: "",
    buffVFXFirst: 0,
    buffVFXEndTime: 0,
    buffVFXYRatio: 0,
    buffVFXScale: 1,
    stackMax: 0,
    isRefresh: false,
    buffTime: 0,
    triggerType: 0,
    triggerSubType: 0,
    triggerChance: [],
    triggerSkillTag: [],
    triggerSkillID: [],
    triggerCD: 0,
    param1: 0,
    param2: 0,
    param3: 0,
    param4: [],
  };
}

export function createDefaultVQBuffEffectTbl(buffID: number): Partial<BuffEffectRow> {
  return {
    id: 0,
    effectID: 0,
    buffID,
    index: 0,
    desc: NO_DESC,
    buffType: 0,
    auraType: 0,
    period: 0,
    basePoint: [],
    param1: [0],
    param2: 0,
    param3: 0,
    param4: [],
    disable: false,
  };
}

export function rowsOf<T extends object>(eo: EditorObjects, type: ObjectType): T[] {
  return getEditorObjectRefs(eo, type).map(({ value }) => value as T);
}

/** By a part of the id, the name or the description. */
export function getFilteredBuffs(eo: EditorObjects, filter: string): readonly EditorObjectRef[] {
  const refs = getEditorObjectRefs(eo, ObjectType.Buff);
  if (filter === "") return refs;
  return refs.filter(({ value }) => {
    const { id, name, desc } = value as BuffRow;
    return [String(id), name, desc].some((text) => text?.includes(filter));
  });
}

/** The effects of the selected buffs. */
export function getFilteredBuffEffects(eo: EditorObjects): EditorObjectRef[] {
  const effects = getEditorObjectRefs(eo, ObjectType.BuffEffect);
  return getSelectionValuesByType<BuffRow>(eo, ObjectType.Buff).flatMap(({ id }) =>
    effects.filter(({ value }) => (value as BuffEffectRow).buffID === id),
  );
}

/** An effect stays selected with its buff only. */
export function deleteInvalidBuffEffectSelections(eo: EditorObjects): void {
  const valid = new Set(getFilteredBuffEffects(eo));
  const isStray = (ref: EditorObjectRef) => ref.type === ObjectType.BuffEffect && !valid.has(ref);
  if (!eo.selections.refs.some(isStray)) return;
  beginSelect(eo);
  delSelectionBy(eo, isStray);
  endSelect(eo);
}

/** One for each selected buff, with its next free number. The eleventh comes behind all others. */
export function createBuffEffects(eo: EditorObjects): void {
  const buffs = getSelectionValuesByType<BuffRow>(eo, ObjectType.Buff);
  if (buffs.length === 0) return;
  const held = rowsOf<BuffEffectRow>(eo, ObjectType.BuffEffect);
  const taken = new Set(held.map(({ id }) => id));
  const effects = buffs.map(({ id: buffID }) => {
    const first = buffID * EFFECTS_A_BUFF;
    const numbers = Array.from({ length: EFFECTS_A_BUFF }, (_, at) => first + at);
    const id = numbers.find((one) => !taken.has(one)) ?? Math.max(...taken) + EFFECTS_A_BUFF;
    taken.add(id);
    const index = held.filter((row) => row.buffID === buffID).length;
    return { ...createDefaultVQBuffEffectTbl(buffID), id, effectID: id, index };
  });
  commandCreateEditorObjects(eo, ObjectType.BuffEffect, effects);
}

/** Behind all others, and selected. It has all cells that the game asks for. */
export function createBuff(eo: EditorObjects): void {
  const id = 1 + Math.max(0, ...rowsOf<BuffRow>(eo, ObjectType.Buff).map((row) => row.id));
  const row = {
    ...createDefaultVQBuffTbl(),
    id,
    isDispel: false,
    statusType: BuffStatusType.State,
  };
  const [ref] = commandCreateEditorObjects(eo, ObjectType.Buff, [row]);
  beginSelect(eo);
  delSelectionBy(eo, () => true);
  addSelection(eo, ref);
  endSelect(eo);
}

/** The selected buffs go with their effects. */
export function deleteBuffs(eo: EditorObjects): void {
  eo.deleteQueue.push(...getSelectionsByType(eo, ObjectType.Buff), ...getFilteredBuffEffects(eo));
}

export function deleteBuffEffects(eo: EditorObjects): void {
  eo.deleteQueue.push(...getSelectionsByType(eo, ObjectType.BuffEffect));
}

/**
 * The one selected row of `type` has been given another id than `before`: a buff's effects go with it,
 * in one command. False for an id that another row has; the row then keeps its own.
 */
export function renumber(eo: EditorObjects, type: ObjectType, before: number): boolean {
  const [ref] = getSelectionsByType(eo, type);
  const row = ref.value as { id: number };
  const { id } = row;
  row.id = before;
  if (rowsOf<{ id: number }>(eo, type).some((other) => other.id === id)) return false;
  checkAndSaveChanges(eo);
  const effects = type === ObjectType.Buff ? getFilteredBuffEffects(eo) : [];
  const texts = () =>
    [ref, ...effects].map((one) => ({ ref: one, cur: JSON.stringify(one.value) }));
  const old = texts();
  row.id = id;
  for (const { value } of effects) (value as BuffEffectRow).buffID = id;
  saveChanges(eo, old, texts());
  eo.history.prevSnapshot = takeSnapshot(eo);
  return true;
}

export function isValueTheSame<T, K extends keyof T>(values: readonly T[], key: K): boolean {
  return values.length > 0 && values.every((value) => value[key] === values[0][key]);
}
