const FIRST_CAPACITY = 64; // most requests fit
const MAX_TEXT_BYTES = 0xffff;
const SHORT_TEXT_BYTES = 48; // up to here a loop of our own beats the call into the platform's codec
const CHARS_PER_CALL = 8192; // stays far below the limit on a call's arguments

let decoder: TextDecoder | undefined;
let encoder: TextEncoder | undefined;

/**
 * A growing run of bytes with one position for reading and writing; little-endian unless told
 * otherwise. A read past the end gives 0 or an empty value and sets `overrun`.
 */
export class ByteBuffer {
  /** From a text with one character (0 to 255) for each byte. */
  static fromBinaryText(text: string): ByteBuffer {
    const bytes = new Uint8Array(text.length);
    for (let i = 0; i < bytes.length; i++) bytes[i] = text.charCodeAt(i);
    return new ByteBuffer(bytes);
  }

  littleEndian = true;
  pos = 0;
  /** Set by a read past the end; stays set until the reader or `clear` resets it. */
  overrun = false;

  private bytes: Uint8Array;
  private view: DataView;
  private end: number;

  /** Given bytes are read in place, not copied. */
  constructor(source?: Uint8Array | ArrayBuffer) {
    const given = source && (ArrayBuffer.isView(source) ? source : new Uint8Array(source));
    this.bytes = given ?? new Uint8Array(FIRST_CAPACITY);
    this.view = new DataView(this.bytes.buffer, this.bytes.byteOffset, this.bytes.byteLength);
    this.end = given?.length ?? 0;
  }

  get length(): number {
    return this.end;
  }

  get bytesAvailable(): number {
    return this.end - this.pos;
  }

  /** Empties the buffer and keeps its memory. */
  clear(): void {
    this.pos = this.end = 0;
    this.overrun = false;
  }

  /** A copy of the whole content. */
  toBytes(): Uint8Array<ArrayBuffer> {
    return new Uint8Array(this.bytes.subarray(0, this.end));
  }

  /** The whole content as a text with one character for each byte. */
  toBinaryText(): string {
    let text = "";
    for (let at = 0; at < this.end; at += CHARS_PER_CALL) {
      const chunk = this.bytes.subarray(at, Math.min(at + CHARS_PER_CALL, this.end));
      text += Reflect.apply(String.fromCharCode, null, chunk);
    }
    return text;
  }

  readUint8(): number {
    const at = this.take(1);
    return at < 0 ? 0 : this.view.getUint8(at);
  }

  readInt8(): number {
    const at = this.take(1);
    return at < 0 ? 0 : this.view.getInt8(at);
  }

  readUint16(): number {
    const at = this.take(2);
    return at < 0 ? 0 : this.view.getUint16(at, this.littleEndian);
  }

  readInt16(): number {
    const at = this.take(2);
    return at < 0 ? 0 : this.view.getInt16(at, this.littleEndian);
  }

  readUint32(): number {
    const at = this.take(4);
    return at < 0 ? 0 : this.view.getUint32(at, this.littleEndian);
  }

  readInt32(): number {
    const at = this.take(4);
    return at < 0 ? 0 : this.view.getInt32(at, this.littleEndian);
  }

  readFloat32(): number {
    const at = this.take(4);
    return at < 0 ? 0 : this.view.getFloat32(at, this.littleEndian);
  }

  readFloat64(): number {
    const at = this.take(8);
    return at < 0 ? 0 : this.view.getFloat64(at, this.littleEndian);
  }

  /** A 16-bit byte count, then UTF-8. */
  readString(): string {
    return this.readUtf8(this.readUint16());
  }

  readUtf8(byteCount: number): string {
    const at = this.take(byteCount);
    return at < 0 || byteCount === 0 ? "" : decodeUtf8(this.bytes, at, at + byteCount);
  }

  /** The next bytes, not copied. */
  readBytes(count: number): Uint8Array {
    const at = this.take(count);
    return at < 0 ? new Uint8Array(0) : this.bytes.subarray(at, at + count);
  }

  writeUint8(value: number): void {
    const at = this.claim(1);
    this.view.setUint8(at, value);
  }

  writeInt8(value: number): void {
    const at = this.claim(1);
    this.view.setInt8(at, value);
  }

  writeUint16(value: number): void {
    const at = this.claim(2);
    this.view.setUint16(at, value, this.littleEndian);
  }

  writeInt16(value: number): void {
    const at = this.claim(2);
    this.view.setInt16(at, value, this.littleEndian);
  }

  writeUint32(value: number): void {
    const at = this.claim(4);
    this.view.setUint32(at, value, this.littleEndian);
  }

  writeInt32(value: number): void {
    const at = this.claim(4);
    this.view.setInt32(at, value, this.littleEndian);
  }

  writeFloat32(value: number): void {
    const at = this.claim(4);
    this.view.setFloat32(at, value, this.littleEndian);
  }

  writeFloat64(value: number): void {
    const at = this.claim(8);
    this.view.setFloat64(at, value, this.littleEndian);
  }

  /** A 16-bit byte count, then UTF-8. A longer text throws, and the length stays as it was. */
  writeString(text: string, maxBytes = MAX_TEXT_BYTES): void {
    const at = this.pos;
    this.reserve(at + 2 + text.length * 3);
    const byteCount = encodeUtf8(text, this.bytes, at + 2);
    if (byteCount > maxBytes) {
      throw new RangeError(`A text of ${byteCount} bytes is longer than ${maxBytes}`);
    }
    this.view.setUint16(at, byteCount, this.littleEndian);
    this.claim(2 + byteCount);
  }

  writeBytes(bytes: Uint8Array): void {
    const at = this.claim(bytes.length);
    this.bytes.set(bytes, at);
  }

  /** Passes `count` bytes and gives their place, or -1 when they are not there. */
  private take(count: number): number {
    const at = this.pos;
    if (count >= 0 && at + count <= this.end) {
      this.pos = at + count;
      return at;
    }
    this.overrun = true;
    this.pos = this.end;
    return -1;
  }

  /** Makes room for `count` bytes and gives their place. It may replace `bytes` and `view`. */
  private claim(count: number): number {
    const at = this.pos;
    const next = at + count;
    if (next > this.end) {
      this.reserve(next);
      this.end = next;
    }
    this.pos = next;
    return at;
  }

  private reserve(capacity: number): void {
    if (capacity > this.bytes.length) this.grow(capacity);
  }

  private grow(capacity: number): void {
    const bytes = new Uint8Array(Math.max(capacity, this.bytes.length * 4));
    bytes.set(this.bytes);
    this.bytes = bytes;
    this.view = new DataView(bytes.buffer);
  }
}

/** Writes `text` at `start`, where three bytes a character are free; gives the byte count. */
function encodeUtf8(text: string, bytes: Uint8Array, start: number): number {
  if (text.length > SHORT_TEXT_BYTES) return encodeByPlatform(text, bytes, start);
  let at = start;
  for (let i = 0; i < text.length; i++) {
    const code = text.charCodeAt(i);
    if (code < 0x80) {
      bytes[at++] = code;
    } else if (code < 0x800) {
      bytes[at++] = 0xc0 | (code >> 6);
      bytes[at++] = 0x80 | (code & 0x3f);
    } else if (isSurrogate(code)) {
      return encodeByPlatform(text, bytes, start);
    } else {
      bytes[at++] = 0xe0 | (code >> 12);
      bytes[at++] = 0x80 | ((code >> 6) & 0x3f);
      bytes[at++] = 0x80 | (code & 0x3f);
    }
  }
  return at - start;
}

function encodeByPlatform(text: string, bytes: Uint8Array, start: number): number {
  encoder ??= new TextEncoder();
  return encoder.encodeInto(text, bytes.subarray(start)).written;
}

/** Reads short runs of ASCII and Chinese itself; all else, broken bytes too, goes to the platform. */
function decodeUtf8(bytes: Uint8Array, start: number, end: number): string {
  if (end - start > SHORT_TEXT_BYTES) return decodeByPlatform(bytes, start, end);
  const codes: number[] = [];
  for (let at = start; at < end;) {
    const lead = bytes[at++];
    if (lead < 0x80) {
      codes.push(lead);
      continue;
    }
    const second = bytes[at++] ^ 0x80;
    const third = bytes[at++] ^ 0x80;
    const code = ((lead & 0x0f) << 12) | (second << 6) | third;
    const wellFormed = at <= end && lead >> 4 === 0xe && (second | third) < 0x40 && code >= 0x800;
    if (!wellFormed || isSurrogate(code)) return decodeByPlatform(bytes, start, end);
    codes.push(code);
  }
  return String.fromCharCode(...codes);
}

function decodeByPlatform(bytes: Uint8Array, start: number, end: number): string {
  decoder ??= new TextDecoder("utf-8", { ignoreBOM: true });
  return decoder.decode(bytes.subarray(start, end));
}

function isSurrogate(code: number): boolean {
  return (code & 0xf800) === 0xd800;
}
