/** One field for the values of several objects. It writes only what has been changed in it. */
import { duiCombo, duiEditStr } from "./edits";
import type { ComboOption } from "./records";

/** Stands for values that differ. */
const MIXED_TEXT = "-";
const MIXED_VALUE = -1;

type EditFunc = (id: string, text: string) => string | undefined;

export function isSameValue<T, K extends keyof T>(datas: readonly T[], key: K): boolean {
  return isArraySameValue(stringifyValues(datas, key));
}

export function isArraySameValue(strs: readonly string[]): boolean {
  return strs.every((text) => text === strs[0]);
}

/** A list as its elements with "," between them. */
export function stringifyValues<T, K extends keyof T>(datas: readonly T[], key: K): string[] {
  return datas.map((data) => String(data[key] ?? ""));
}

export function setValues<T, K extends keyof T>(datas: readonly T[], key: K, value: T[K]): void {
  for (const data of datas) data[key] = value;
}

/** The new text; nothing when it is as before. */
export function multiEdit<T, K extends keyof T>(
  id: string,
  datas: readonly T[],
  key: K,
  editFunc: EditFunc,
): string | undefined {
  return editTexts(id, stringifyValues(datas, key), editFunc);
}

export function multiEditArray(id: string, strs: readonly string[]): string | undefined {
  return editTexts(id, strs, duiEditStr);
}

/** What is no number becomes 0. */
export function duiMultiEditNumberArray<T, K extends keyof T>(
  id: string,
  datas: readonly T[],
  key: K,
): void {
  editList(id, datas, key, (piece) => Number(piece) || 0);
}

/** Whole numbers of 32 bits; what follows the point is cut off. */
export function duiMultiEditIntArray<T, K extends keyof T>(
  id: string,
  datas: readonly T[],
  key: K,
): void {
  editList(id, datas, key, (piece) => Number(piece) | 0);
}

export function duiMultiCombo<T, K extends keyof T>(
  id: string,
  datas: readonly T[],
  key: K,
  options: readonly ComboOption<T[K]>[],
): void {
  if (datas.length === 0) return;
  const shown = isSameValue(datas, key) ? datas[0][key] : MIXED_VALUE;
  const value = duiCombo(id, options, shown);
  if (value !== shown) setValues(datas, key, value as T[K]);
}

function editTexts(id: string, strs: readonly string[], editFunc: EditFunc): string | undefined {
  if (strs.length === 0) return undefined;
  const shown = isArraySameValue(strs) ? strs[0] : MIXED_TEXT;
  const text = editFunc(id, shown);
  return text === shown ? undefined : text;
}

/** Each object gets a list of its own. */
function editList<T, K extends keyof T>(
  id: string,
  datas: readonly T[],
  key: K,
  read: (piece: string) => number,
): void {
  const text = multiEdit(id, datas, key, duiEditStr);
  if (text === undefined) return;
  for (const data of datas) data[key] = text.split(",").map(read) as T[K];
}
