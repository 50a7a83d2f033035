import { ByteBuffer } from "../../../engine/core";
import { MessageUtils } from "../messageBase";
import type { MessageBase } from "../messageBase";

/** A record's bytes as an envelope carries them. Throws on a text too long for the wire. */
export function recordToText(msg: MessageBase, scratch = new ByteBuffer()): string {
  scratch.clear();
  MessageUtils.writeMessageToByte(scratch, msg);
  return scratch.toBinaryText();
}

/** Fills `msg` from an envelope's text; false when the bytes are cut or corrupt. */
export function readRecordText(msg: MessageBase, text: string): boolean {
  return msg.read(ByteBuffer.fromBinaryText(text));
}
