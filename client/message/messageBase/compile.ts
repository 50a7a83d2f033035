import type { ByteBuffer } from "../../../engine/core";
import {
  ARRAY,
  CLASS,
  FLOAT32,
  FLOAT64,
  INT16,
  INT32,
  INT8,
  UINT16,
  UINT32,
  UINT8,
} from "./fields";
import type { ArrayDes, Field, FieldList, WireType } from "./fields";
import type { MessageBase } from "./MessageBase";

/** One class's walk over its fields. */
export interface Codec {
  /** Stops after the first field that fails, and gives its name. */
  read(record: MessageBase, byte: ByteBuffer): string | undefined;
  write(record: MessageBase, byte: ByteBuffer): void;
}

/** The buffer's name for each integer and float. */
const NUMBER_NAMES: Partial<Record<WireType, string>> = {
  [UINT8]: "Uint8",
  [INT8]: "Int8",
  [UINT16]: "Uint16",
  [INT16]: "Int16",
  [UINT32]: "Uint32",
  [INT32]: "Int32",
  [FLOAT32]: "Float32",
  [FLOAT64]: "Float64",
};

/**
 * Spells a descriptor list out as code, which runs several times as fast as a loop over it: the
 * script engine then sees one class at each field. Only the lists in our own source go into that
 * code. Numbers and lists are spelt out; all else is left to the record's own methods. Gives null
 * on a page that may not make code.
 */
export function compile({ entries }: FieldList): Codec | null {
  const subs = entries.map((field, i) => `const sub${i} = subs[${i}];`);
  const source = `"use strict"; ${subs.join("")}
    return {
      read(record, byte) { ${entries.map(readField).join("\n")} },
      write(record, byte) { ${entries.map(writeField).join("\n")} },
    };`;
  try {
    return new Function("subs", source)(entries.map(subOf));
  } catch (failure) {
    if (failure instanceof SyntaxError) throw failure;
    return null;
  }
}

/** A field's type and sub-descriptor; for a list, those of its elements. */
function valueOf([, ...des]: Field): ArrayDes {
  return des[0] === ARRAY ? des[1] : des;
}

function subOf(field: Field): unknown {
  return valueOf(field)[1];
}

function readField(field: Field, i: number): string {
  const name = JSON.stringify(field[0]);
  const [type] = valueOf(field);
  let value = `value = record.__readObj(byte, ${type}, sub${i});`;
  if (type in NUMBER_NAMES) value = `value = byte.read${NUMBER_NAMES[type]}();`;
  if (type === CLASS) value = `value = new sub${i}(); value.read(byte);`;
  const fill =
    field[1] === ARRAY
      ? `const list = record[${name}] = [];
         for (let left = record.readCount(byte); left > 0 && !byte.overrun; left--) {
           ${value} list.push(value);
         }`
      : `${value} record[${name}] = value;`;
  return `{ let value; ${fill} if (byte.overrun) return ${name}; }`;
}

function writeField(field: Field, i: number): string {
  const held = `record[${JSON.stringify(field[0])}]`;
  const [type] = valueOf(field);
  let value = `record._writeObj(value, byte, ${type}, sub${i});`;
  if (type in NUMBER_NAMES) value = `byte.write${NUMBER_NAMES[type]}(+(value ?? 0));`;
  if (type === CLASS)
    value = `if (value?.constructor === sub${i}) value.write(byte); else ${value}`;
  if (field[1] !== ARRAY) return `{ const value = ${held}; ${value} }`;
  return `{
    const list = ${held} ?? [];
    byte.writeInt32(list.length);
    for (let at = 0; at < list.length; at++) { const value = list[at]; ${value} }
  }`;
}
