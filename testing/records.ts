/*
 * Turns wire records into hex and back, and builds records full of sample values for tests. In
 * filledRecord, fill walks the field descriptions of a record and sample makes a value for each,
 * returning to fill for nested records. They share one running number, which makes neighbouring
 * values differ.
 */
import { recordToText, readRecordText } from "../client/message/envelope";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT32,
  FLOAT64,
  INT16,
  INT32,
  INT8,
  JSON_TEXT,
  MessageUtils,
  OBJECT,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../client/message/messageBase";
import type {
  ArrayDes,
  MessageBase,
  ObjectDes,
  RecordClass,
  SubDes,
  WireType,
} from "../client/message/messageBase";

/**
 * Arrays and objects are filled at depths 0 to 2 and empty from 3 on. A CLASS field is filled at
 * any depth, so a ring ends only if it passes through an array or object.
 */
const DEEPEST = 3; // records nest in rings

/** A new record with the given fields. */
export function recordWith<T extends object>(kind: new () => T, values: Partial<T> = {}): T {
  return Object.assign(new kind(), values);
}

/** A record's bytes, as in "01 FF". */
export function hexOf(msg: MessageBase): string {
  const digits = (char: string): string => char.charCodeAt(0).toString(16).padStart(2, "0");
  return Array.from(recordToText(msg), digits).join(" ").toUpperCase();
}

/**
 * Anything between the pairs is skipped: "01 FF" gives the codes 1 and 255.
 */
export function readHex(msg: MessageBase, hex: string): boolean {
  const codes = (hex.match(/\w\w/g) ?? []).map((pair) => parseInt(pair, 16));
  return readRecordText(msg, String.fromCharCode(...codes));
}

/** A record with every wire field set, to values that differ and need their type's whole width. */
export function filledRecord<T extends MessageBase>(kind: RecordClass<T>): T {
  let serial = 0;

  function fill(record: MessageBase, depth: number): MessageBase {
    for (const [name, type, sub] of MessageUtils.getDesByObject(record)) {
      Reflect.set(record, name, sample(type, sub, depth));
    }
    return record;
  }

  function sample(type: WireType, sub: SubDes, depth: number): unknown {
    // Runs from 1 to 100 and then repeats, which keeps each sum in range: UINT8 gets 129 to 228,
    // INT8 gets -1 to -100.
    const n = 1 + (serial++ % 100);
    const keys = depth < DEEPEST ? ["7", "键"] : [];
    switch (type) {
      case UINT8:
        return 0x80 + n;
      case INT8:
        return -n;
      case UINT16:
        return 0x8000 + n;
      case INT16:
        return -0x100 - n;
      case UINT32:
        return 0x8000_0000 + n;
      case INT32:
        return -0x1_0000 - n;
      case FLOAT32:
        return n + 0.5;
      case FLOAT64:
        return 2 ** 53 - n;
      case BOOLEAN:
        return true;
      case STRING:
        return `宝${n}`;
      case JSON_TEXT:
        return { list: [n] };
      case CLASS:
        return fill(new (sub as RecordClass)(), depth + 1);
      case ARRAY:
        return keys.map(() => sample((sub as ArrayDes)[0], (sub as ArrayDes)[1], depth));
      case OBJECT: {
        const { type: valueType, des } = sub as ObjectDes;
        return Object.fromEntries(keys.map((key) => [key, sample(valueType, des, depth)]));
      }
    }
  }

  return fill(new kind(), 0) as T;
}
