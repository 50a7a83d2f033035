/*
 * Checks the byte layout of `ByteBuffer` and its conduct at the edges: broken text, reads past the
 * end and oversized text. Node's `Buffer` and the platform's decoder supply the expected bytes and
 * texts.
 */
import { expect, test } from "vitest";
import { ByteBuffer } from ".";

const hex = (buffer: ByteBuffer) => Buffer.from(buffer.toBytes()).toString("hex");

test("numbers are little-endian unless told otherwise", () => {
  const buffer = new ByteBuffer();
  buffer.writeUint16(0x1234);
  buffer.writeInt32(-1);
  buffer.writeFloat32(1.5);
  buffer.littleEndian = false;
  buffer.writeUint16(0x1234);
  expect(hex(buffer)).toBe("3412ffffffff0000c03f1234");
});

test.each(["", "abc", "é摸金校尉", "狗🐕", "\ufeff首", "墓".repeat(20_000)])(
  "text %# is UTF-8 behind its byte count and survives the binary text",
  (text) => {
    const buffer = new ByteBuffer();
    buffer.writeString(text);
    buffer.writeFloat64(0.1);
    // Cuts off four hex digits of the count and sixteen of the float.
    expect(hex(buffer).slice(4, -16)).toBe(Buffer.from(text).toString("hex"));
    const read = ByteBuffer.fromBinaryText(buffer.toBinaryText());
    expect([read.readString(), read.readFloat64(), read.overrun]).toEqual([text, 0.1, false]);
  },
);

test.each(["e4b8", "e441b8", "e08080", "eda080", "ff"])("broken UTF-8 %s is replaced", (bytes) => {
  const broken = Buffer.from(bytes, "hex");
  // The two continuation bytes behind the broken run would complete e4b8 to a character if the
  // decoder read past its count.
  const buffer = new ByteBuffer(Buffer.from(`${bytes}8080`, "hex"));
  expect(buffer.readUtf8(broken.length)).toBe(new TextDecoder().decode(broken));
});

test("a read past the end is flagged, and what lay there before a clear is not read", () => {
  const buffer = new ByteBuffer();
  buffer.writeString("secret");
  buffer.clear();
  // The new count of 6 matches the old text still in memory, but the content now ends after two
  // bytes.
  buffer.writeUint16(6);
  buffer.pos = 0;
  expect([buffer.readString(), buffer.readInt32(), buffer.overrun]).toEqual(["", 0, true]);
});

test("a text too long for its count is refused", () => {
  const buffer = new ByteBuffer();
  // 22,000 characters of three bytes make 66,000, above the 65,535 that the count can hold.
  expect(() => buffer.writeString("墓".repeat(22_000))).toThrow(RangeError);
  expect(buffer.length).toBe(0);
});
