import type { ByteBuffer } from "../../../engine/core";
import type { Field, FieldList, RecordClass } from "./fields";
import type { MessageBase } from "./MessageBase";

export type PoolSlot = [inUse: boolean, msg: MessageBase];

export class MessageUtils {
  /** Message id, then `createguid`, to the slot of a pooled record. */
  static readonly msgpool = new Map<number, Map<number, PoolSlot>>();

  static getDesByObject(obj: MessageBase): readonly Field[] {
    return (obj.constructor as RecordClass & { DES: FieldList }).DES.entries;
  }

  /** Writes the record at the buffer's position. Throws on a text too long for the wire. */
  static writeMessageToByte(byte: ByteBuffer, msg: MessageBase): void {
    msg.write(byte);
  }

  /** A record to read into. It is the caller's until its `clear` gives it back. */
  static take<T extends MessageBase>(kind: RecordClass<T> & { msgId: number }): T {
    let slots = MessageUtils.msgpool.get(kind.msgId);
    if (!slots) MessageUtils.msgpool.set(kind.msgId, (slots = new Map()));
    for (const slot of slots.values()) {
      if (slot[0]) continue;
      slot[0] = true;
      return slot[1] as T;
    }
    const msg = new kind();
    msg.createguid = slots.size + 1;
    slots.set(msg.createguid, [true, msg]);
    return msg;
  }
}
