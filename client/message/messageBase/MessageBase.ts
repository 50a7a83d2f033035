import type { ByteBuffer } from "../../../engine/core";
import { compile } from "./compile";
import type { Codec } from "./compile";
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
  OBJECT,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "./fields";
import type { ArrayDes, FieldList, ObjectDes, RecordClass, SubDes, WireType } from "./fields";
import { MessageUtils } from "./MessageUtils";
import { MsgTool, deepClone } from "./MsgTool";
import { idOfClass, keyOfClass } from "./registry";

const MAX_FIELDS = 500;
/** Making a class's code takes as long as some dozen walks, and most classes come a few times a day. */
const WALKS_WORTH_CODE = 16;
const MAX_SERVER_ARRAY = 8192;
const MAX_TEXT_BYTES = 60_000; // a text's length travels in 16 bits

type Bag = Record<string, unknown>;

/** Fields that a class's `clear` takes in beside the scalars: those named, or all of its `DES`. */
export type Cleared = readonly string[] | "all";

/** A record's fields, without its methods. */
export type FieldsOf<R> = {
  [K in keyof R as R[K] extends (...args: never) => unknown ? never : K]?: R[K];
};

/** A record on the wire: its `DES` fields in order, little-endian, with nothing between them. */
export class MessageBase {
  static readonly UINT8 = UINT8;
  static readonly INT8 = INT8;
  static readonly UINT16 = UINT16;
  static readonly INT16 = INT16;
  static readonly UINT32 = UINT32;
  static readonly INT32 = INT32;
  static readonly FLOAT32 = FLOAT32;
  static readonly FLOAT64 = FLOAT64;
  static readonly BOOLEAN = BOOLEAN;
  static readonly STRING = STRING;
  static readonly ARRAY = ARRAY;
  static readonly CLASS = CLASS;
  static readonly OBJECT = OBJECT;

  /** Switches on the checks that only the game server makes. */
  static isServer = false;
  static ERROR_READ = false;

  static DES: FieldList = fields(() => []);

  /** The lists and dictionaries that `clear` empties in place, and the nested records it clears. */
  static CLEARED: Cleared = [];

  /** The lists that `clear` replaces by new ones, so that whoever holds an old one keeps it whole. */
  static RENEWED: readonly string[] = [];

  /** The event under which the socket raises records of this class, and of no subclass. */
  static get KEY(): string {
    return keyOfClass(this);
  }

  static get msgId(): number {
    return idOfClass(this);
  }

  /** A new record with these fields set. It shares their lists and nested records with the caller. */
  static with<R extends MessageBase>(this: new () => R, values: FieldsOf<NoInfer<R>>): R {
    return Object.assign(new this(), values);
  }

  /** The record's slot in the pool; 0 for one that was made with `new`. */
  declare createguid: number;

  get msgId(): number {
    return idOfClass(this.constructor as typeof MessageBase);
  }

  /** Fills the `DES` fields from the buffer. False at the first that fails: the rest stay as they were. */
  read(byte: ByteBuffer): boolean {
    const { DES } = this.constructor as typeof MessageBase;
    if (DES.length > MAX_FIELDS) throw new Error(`超长数据描述 DES.length : ${DES.length}`);
    MessageBase.ERROR_READ = false;
    const codec = codecOf(DES);
    if (codec) {
      const failedField = codec.read(this, byte);
      if (failedField !== undefined) this.reportFailure(failedField);
      return failedField === undefined;
    }
    for (const [name, type, sub] of DES.entries) {
      (this as unknown as Bag)[name] = this._readObj(byte, type, sub, name);
      if (byte.overrun) return false;
    }
    return true;
  }

  _readObj(byte: ByteBuffer, type: WireType, sub: SubDes, name: string): unknown {
    const value = this.__readObj(byte, type, sub);
    if (byte.overrun) this.reportFailure(name);
    return value;
  }

  __readObj(byte: ByteBuffer, type: WireType, sub?: SubDes): unknown {
    switch (type) {
      case UINT8:
        return byte.readUint8();
      case INT8:
        return byte.readInt8();
      case UINT16:
        return byte.readUint16();
      case INT16:
        return byte.readInt16();
      case UINT32:
        return byte.readUint32();
      case INT32:
        return byte.readInt32();
      case FLOAT32:
        return byte.readFloat32();
      case FLOAT64:
        return byte.readFloat64();
      case BOOLEAN:
        return byte.readUint8() !== 0;
      case STRING:
        return byte.readString();
      case JSON_TEXT:
        return readJson(byte);
      case ARRAY:
        return this.readArray(byte, sub as ArrayDes);
      case OBJECT:
        return this.readObject(byte, sub as ObjectDes);
      case CLASS: {
        const record = new (sub as RecordClass)();
        record.read(byte);
        return record;
      }
    }
  }

  /** The count ahead of a list; one that the remaining bytes cannot hold fails the read. */
  readCount(byte: ByteBuffer): number {
    const count = byte.readInt32();
    if (count > MAX_SERVER_ARRAY && MessageBase.isServer) {
      throw new Error(`收到超长数组，请检查数据是否正常.${count}`);
    }
    return count < 0 || count > byte.bytesAvailable ? failed(byte, 0) : count;
  }

  readArray(byte: ByteBuffer, des: ArrayDes): unknown[] {
    const count = this.readCount(byte);
    const list: unknown[] = [];
    for (let i = 0; i < count && !byte.overrun; i++) {
      list.push(this.__readObj(byte, des[0], des[1]));
    }
    return list;
  }

  readObject(byte: ByteBuffer, des: ObjectDes): Record<string, unknown> {
    const count = byte.readUint32();
    const dictionary: Bag = {};
    for (let i = 0; i < count && !byte.overrun; i++) {
      const key = byte.readString();
      const value = this.__readObj(byte, des.type, des.des);
      if (key !== "__proto__") dictionary[key] = value;
    }
    return dictionary;
  }

  write(byte: ByteBuffer): void {
    const { DES } = this.constructor as typeof MessageBase;
    const codec = codecOf(DES);
    if (codec) return codec.write(this, byte);
    for (const [name, type, sub] of DES.entries)
      this._writeObj((this as unknown as Bag)[name], byte, type, sub);
  }

  /** A missing value travels as the empty one of its type, a flag as 1 or 0, a number in a text field as its digits. */
  _writeObj(value: unknown, byte: ByteBuffer, type: WireType, sub?: SubDes): void {
    switch (type) {
      case UINT8:
        byte.writeUint8(Number(value));
        break;
      case INT8:
        byte.writeInt8(Number(value));
        break;
      case UINT16:
        byte.writeUint16(Number(value));
        break;
      case INT16:
        byte.writeInt16(Number(value));
        break;
      case UINT32:
        byte.writeUint32(Number(value));
        break;
      case INT32:
        byte.writeInt32(Number(value));
        break;
      case FLOAT32:
        byte.writeFloat32(Number(value ?? 0));
        break;
      case FLOAT64:
        byte.writeFloat64(Number(value ?? 0));
        break;
      case BOOLEAN:
        byte.writeUint8(value ? 1 : 0);
        break;
      case STRING:
        byte.writeString(String(value ?? ""), MAX_TEXT_BYTES);
        break;
      case JSON_TEXT:
        byte.writeString(JSON.stringify(value ?? null), MAX_TEXT_BYTES);
        break;
      case OBJECT:
        this.writeObject(value ?? {}, byte, sub as ObjectDes);
        break;
      case ARRAY: {
        const list = (value ?? []) as unknown[];
        const des = sub as ArrayDes;
        byte.writeInt32(list.length);
        for (const element of list) this._writeObj(element, byte, des[0], des[1]);
        break;
      }
      case CLASS: {
        // The reader expects exactly the named class, whatever kind of object stands here.
        const kind = sub as RecordClass;
        const isExact = value instanceof MessageBase && value.constructor === kind;
        (isExact ? value : new kind().copydata(value as object | undefined)).write(byte);
      }
    }
  }

  writeObject(obj: object, byte: ByteBuffer, des: ObjectDes): void {
    const keys = Object.keys(obj);
    byte.writeUint32(keys.length);
    for (const key of keys) {
      byte.writeString(key, MAX_TEXT_BYTES);
      this._writeObj((obj as Bag)[key], byte, des.type, des.des);
    }
  }

  /**
   * Becomes a copy of a record or of its parsed JSON form, sharing nothing with it: all scalars,
   * and the lists, dictionaries and nested records of `DES`. What the source lacks stays.
   */
  copydata(obj: object | null | undefined): this {
    if (obj == null || obj === this) return this;
    MsgTool.copyDataB2A(this, obj);
    for (const [name, type, sub] of MessageUtils.getDesByObject(this)) {
      const value = (obj as Bag)[name];
      const held = (this as unknown as Bag)[name];
      // A nested record that is there has been filled with the scalars.
      if (value == null || type < ARRAY || (type === CLASS && held)) continue;
      (this as unknown as Bag)[name] = copyValue(value, type, sub, held);
    }
    return this;
  }

  /** A copy to keep: a received record is cleared once its listeners have run. */
  copyOne(): this {
    return new (this.constructor as RecordClass<this>)().copydata(this);
  }

  /** Zeroes the scalars (not to their defaults) and the `CLEARED` fields, and frees the pool slot. */
  clear(isResetDic = true): void {
    this.clearSNB();
    const { CLEARED, RENEWED, DES } = this.constructor as typeof MessageBase;
    if (CLEARED === "all") for (const [name] of DES.entries) this.clearField(name, isResetDic);
    else for (const name of CLEARED) this.clearField(name, isResetDic);
    for (const name of RENEWED) (this as unknown as Bag)[name] = [];
    if (!isResetDic || !this.createguid) return;
    const slot = MessageUtils.msgpool.get(this.msgId)?.get(this.createguid);
    if (slot) slot[0] = false;
  }

  clearSNB(): void {
    const own = this as unknown as Bag;
    for (const name in own) {
      const kind = typeof own[name];
      if (kind === "string") own[name] = "";
      else if (kind === "boolean") own[name] = false;
      else if (kind === "number" && name !== "createguid") own[name] = 0;
    }
  }

  /** Clears the records of a list and empties it. */
  clearArrObj(arr: unknown[], isResetDic = true): void {
    for (const element of arr) if (element instanceof MessageBase) element.clear(isResetDic);
    arr.length = 0;
  }

  /** Takes the records out of a list's places, and gives the empty list that succeeds it. */
  protected voidList<T>(list: (T | null)[]): T[] {
    list.fill(null);
    return [];
  }

  private reportFailure(field: string): void {
    MessageBase.ERROR_READ = true;
    console.warn(`cannot read ${this.constructor.name}.${field}`);
  }

  private clearField(name: string, isResetDic: boolean): void {
    const value = (this as unknown as Bag)[name];
    if (Array.isArray(value)) this.clearArrObj(value, isResetDic);
    else if (value instanceof MessageBase) value.clear(isResetDic);
    else if (value && typeof value === "object")
      for (const key in value) delete (value as Bag)[key];
  }
}

// Set in the constructor, which all classes share, it would double the cost of making a record.
MessageBase.prototype.createguid = 0;

function codecOf(des: FieldList): Codec | null {
  if (des.codec === undefined) {
    if (++des.walks < WALKS_WORTH_CODE) return null;
    des.codec = compile(des);
  }
  return des.codec;
}

/** The buffer remembers a failure, so that no later element or nested record can hide it. */
function failed<T>(byte: ByteBuffer, value: T): T {
  byte.overrun = true;
  return value;
}

function readJson(byte: ByteBuffer): unknown {
  try {
    return JSON.parse(byte.readString());
  } catch {
    return failed(byte, null);
  }
}

/** A deep copy of a field's value. A list or dictionary that is `held` is refilled in place, if it is one. */
function copyValue(value: unknown, type: WireType, sub: SubDes, held?: unknown): unknown {
  if (type === CLASS) return new (sub as RecordClass)().copydata(value as object);
  if (type === ARRAY) {
    const [elementType, elementSub] = sub as ArrayDes;
    const list: unknown[] = Array.isArray(held) ? held : [];
    if (elementType === CLASS) {
      MsgTool.copyDataArrB2A(elementSub, list, value as unknown[]);
    } else {
      MsgTool.copyDataArrB2A(Number, list, value as unknown[]);
      if (elementType >= ARRAY) {
        for (let i = 0; i < list.length; i++) list[i] = copyValue(list[i], elementType, elementSub);
      }
    }
    return list;
  }
  if (type === OBJECT) {
    const { type: valueType, des } = sub as ObjectDes;
    const isDictionary = typeof held === "object" && held !== null && !Array.isArray(held);
    const dictionary = (isDictionary ? held : {}) as Bag;
    if (valueType === CLASS) {
      MsgTool.copyDataObj2(des, dictionary, value as object);
    } else {
      MsgTool.copyDataObj2(Number, dictionary, value as object);
      if (valueType >= ARRAY) {
        for (const key in dictionary) dictionary[key] = copyValue(dictionary[key], valueType, des);
      }
    }
    return dictionary;
  }
  return type === JSON_TEXT ? deepClone(value) : value;
}
