// The little of the Protocol Buffers wire format that the envelopes use.

export const VARINT = 0;
export const FIXED64 = 1;
export const DELIMITED = 2;
const FIXED32 = 5;

/**
 * Ten bytes of seven bits each are enough for a 64-bit number.
 */
const MAX_VARINT_BYTES = 10;

const encoder = new TextEncoder();
/**
 * Without `ignoreBOM` a leading U+FEFF would vanish from the text.
 */
const decoder = new TextDecoder("utf-8", { ignoreBOM: true });

/**
 * Keeps the pieces by reference and joins them in `finish`, so bytes handed in must not change
 * before then.
 */
export class ProtoWriter {
  private readonly chunks: ArrayLike<number>[] = [];
  private length = 0;

  uint32(field: number, value: number): void {
    // `>>> 0` wraps the value into 32 bits: -1 goes out as 4294967295.
    this.add([...varint(field * 8 + VARINT), ...varint(value >>> 0)]);
  }

  bytes(field: number, bytes: Uint8Array): void {
    this.add([...varint(field * 8 + DELIMITED), ...varint(bytes.length)]);
    this.add(bytes);
  }

  string(field: number, text: string): void {
    this.bytes(field, encoder.encode(text));
  }

  /** A packed list. */
  doubles(field: number, values: readonly number[]): void {
    const view = new DataView(new ArrayBuffer(values.length * 8));
    values.forEach((value, i) => view.setFloat64(i * 8, value, true));
    this.bytes(field, new Uint8Array(view.buffer));
  }

  finish(): Uint8Array<ArrayBuffer> {
    const whole = new Uint8Array(this.length);
    let at = 0;
    for (const chunk of this.chunks) {
      whole.set(chunk, at);
      at += chunk.length;
    }
    return whole;
  }

  private add(chunk: ArrayLike<number>): void {
    this.chunks.push(chunk);
    this.length += chunk.length;
  }
}

/** Throws where the bytes end too early or make no sense. */
export class ProtoReader {
  private at = 0;

  constructor(private readonly source: Uint8Array) {}

  get isDone(): boolean {
    return this.at >= this.source.length;
  }

  tag(): [field: number, wireType: number] {
    const tag = this.varint();
    // The low three bits are the wire type: 18 gives field 2, type 2.
    return [tag >>> 3, tag & 7];
  }

  varint(): number {
    let value = 0;
    for (let i = 0; i < MAX_VARINT_BYTES; i++) {
      const byte = this.take(1)[0];
      // Multiplies instead of shifting, as shifts would cut the value to 32 bits. The lowest seven
      // bits come first: 0xAC, 0x02 is 44 + 2 * 128 = 300.
      value += (byte & 0x7f) * 2 ** (7 * i);
      if (byte < 0x80) return value;
    }
    throw new RangeError("envelope: a number without end");
  }

  double(): number {
    const { buffer, byteOffset } = this.take(8);
    // The taken bytes are a view into the source's buffer, so the offset is needed to read from
    // the right place.
    return new DataView(buffer, byteOffset).getFloat64(0, true);
  }

  bytes(): Uint8Array {
    return this.take(this.varint());
  }

  string(): string {
    return decoder.decode(this.bytes());
  }

  skip(wireType: number): void {
    if (wireType === VARINT) this.varint();
    else if (wireType === FIXED64) this.take(8);
    else if (wireType === DELIMITED) this.bytes();
    else if (wireType === FIXED32) this.take(4);
    else throw new RangeError(`envelope: unknown wire type ${wireType}`);
  }

  private take(count: number): Uint8Array {
    // `subarray` would silently return fewer bytes at the end, so the count is tested first.
    if (count > this.source.length - this.at) throw new RangeError("envelope: cut short");
    return this.source.subarray(this.at, (this.at += count));
  }
}

/**
 * Takes whole numbers from 0 to 2 ** 32 - 1, as `>>>=` works on 32 bits. The high bit marks that
 * more bytes follow.
 */
function varint(value: number): number[] {
  const bytes: number[] = [];
  for (; value > 0x7f; value >>>= 7) bytes.push((value & 0x7f) | 0x80);
  bytes.push(value);
  return bytes;
}
