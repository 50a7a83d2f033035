import { G } from "../../src/module/combat/core/global";
import { curDUI, duiEditInt, duiLabel, duiPopID, duiPushID } from "../dui";
import { prefixLabel } from "./labels";

type Field = readonly [label: string, value: number | undefined];

/** What stands before the "-" of a row's text is its id: the name behind it may change. */
const NAME_SIGN = "-";

/** A labelled row of two whole numbers. The list that it gives is this frame's. */
export function editPropInt2(text: string, a: Field, b: Field): number[] {
  return editRow(text, [a, b], 2);
}

export function editPropInt3(text: string, a: Field, b: Field, c: Field): number[] {
  return editRow(text, [a, b, c], 3);
}

/** Each field is as wide as one of three. */
export function editPropInt4(text: string, a: Field, b: Field, c: Field, d: Field): number[] {
  return editRow(text, [a, b, c, d], 3);
}

/** The fields that `edit` draws are so wide. */
export function withFieldWidth<T>(width: number, edit: () => T): T {
  const { editor } = curDUI().skin;
  const before = editor.width;
  editor.width = width;
  const value = edit();
  editor.width = before;
  return value;
}

function editRow(text: string, fields: readonly Field[], share: number): number[] {
  const values = G.frame.array<number>();
  prefixLabel(text);
  duiPushID(text.split(NAME_SIGN)[0]);
  withFieldWidth(curDUI().skin.editor.width / share, () => {
    for (const [label, value = 0] of fields) values.push(duiEditInt(duiLabel(label), value));
  });
  duiPopID();
  return values;
}
