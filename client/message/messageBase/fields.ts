import type { Codec } from "./compile";
import type { MessageBase } from "./MessageBase";

// The wire types. Their numbers never travel.
export const UINT8 = 1;
export const INT8 = 2;
export const UINT16 = 3;
export const INT16 = 4;
export const UINT32 = 5;
export const INT32 = 6;
export const FLOAT32 = 7;
export const FLOAT64 = 8;
/** One byte, 0 or 1. */
export const BOOLEAN = 9;
/** A 16-bit byte count, then UTF-8. */
export const STRING = 10;
/** A signed 32-bit count, then the elements. */
export const ARRAY = 11;
/** The nested record's own fields, with nothing ahead of them. */
export const CLASS = 12;
/** An unsigned 32-bit count, then pairs of a `STRING` key and a value. */
export const OBJECT = 13;
/** Plain data of any shape, which travels as the `STRING` of its JSON text. */
export const JSON_TEXT = 14;

export type SimpleType =
  | typeof UINT8
  | typeof INT8
  | typeof UINT16
  | typeof INT16
  | typeof UINT32
  | typeof INT32
  | typeof FLOAT32
  | typeof FLOAT64
  | typeof BOOLEAN
  | typeof STRING
  | typeof JSON_TEXT;
export type WireType = SimpleType | typeof ARRAY | typeof CLASS | typeof OBJECT;

/** A flag in a one-byte number field: true or false when set here, 1 or 0 when read. */
export type Flag = boolean | number;

export type RecordClass<T extends MessageBase = MessageBase> = new () => T;

/** A type with its sub-descriptor; as a whole, the sub-descriptor of an `ARRAY`. */
export type ArrayDes =
  | readonly [SimpleType]
  | readonly [typeof CLASS, RecordClass]
  | readonly [typeof ARRAY, ArrayDes]
  | readonly [typeof OBJECT, ObjectDes];

export type ObjectDes =
  | { type: SimpleType; des?: undefined }
  | { type: typeof CLASS; des: RecordClass }
  | { type: typeof ARRAY; des: ArrayDes }
  | { type: typeof OBJECT; des: ObjectDes };

export type SubDes = RecordClass | ArrayDes | ObjectDes | undefined;

export type Field = readonly [name: string, ...ArrayDes];

/** A record's wire fields in wire order. Spread it to append it to another class's list. */
export class FieldList implements Iterable<Field> {
  /** The list as code, once that pays; null where code cannot be made. */
  codec: Codec | null | undefined;
  /** How often it has been walked without. */
  walks = 0;
  private made: readonly Field[] | undefined;

  constructor(private readonly make: () => readonly Field[]) {}

  get entries(): readonly Field[] {
    return (this.made ??= this.make());
  }

  get length(): number {
    return this.entries.length;
  }

  [Symbol.iterator](): Iterator<Field> {
    return this.entries[Symbol.iterator]();
  }
}

/** A descriptor list, made at its first use, so that it may name classes declared after it. */
export function fields(make: () => readonly Field[]): FieldList {
  return new FieldList(make);
}
