/*
 * Holds the codec to the wire format by comparing it, in both directions, with protobufjs, which
 * builds its `Frame` type from envelope.proto. The codec's own table of fields must therefore
 * agree with that schema file. The later tests cover gaps in lists, fields of a newer peer and
 * truncated frames.
 */
import { readFileSync } from "node:fs";
import protobuf from "protobufjs";
import { expect, test } from "vitest";
import { recordWith } from "../../../testing/records";
import { ProtoMessage, changeG2C, cmdC2G, loginC2L2D, loginG2C } from ".";

const schema = readFileSync(new URL("envelope.proto", import.meta.url), "utf8");
const Frame = protobuf.parse(schema, { keepCase: true }).root.lookupType("Frame");
const codec = ProtoMessage.getIns();
/**
 * Codes from 128 up take two bytes each in UTF-8, so these 256 characters become 384 bytes and
 * their length needs a two-byte varint.
 */
const everyByte = String.fromCharCode(...Array(256).keys());

test.each([
  recordWith(cmdC2G, { mType: 300, value: [-1, 0, 2 ** 53, 0.5], strvalue: ["", everyByte] }),
  recordWith(changeG2C, { mType: 1, value1: ["\ufeff探宝🐕"], value2: [-(2 ** 53)] }),
  recordWith(loginC2L2D, { channelID: 2 ** 32 - 1, accName: "{}", version: "1", sign: "s" }),
  recordWith(loginG2C, { res: true, errOrkey: "e", role: "[]" }),
])("$constructor.name has the bytes that a Protocol Buffers library gives it", (envelope) => {
  const theirs = new Uint8Array(Frame.encode({ [envelope.constructor.name]: envelope }).finish());
  expect(codec.encode(envelope)).toEqual(theirs);
  expect(codec.decode(theirs)).toStrictEqual(envelope);
});

test("an empty envelope keeps its type, and gaps in the lists keep their places", () => {
  expect(codec.decode(codec.encode(new loginG2C()))).toStrictEqual(new loginG2C());
  const command = new cmdC2G();
  command.value[1] = 5;
  command.strvalue[1] = "a";
  expect(codec.decode(codec.encode(command))).toMatchObject({ value: [0, 5], strvalue: ["", "a"] });
});

test("unpacked numbers are read, and a newer peer's fields are passed over", () => {
  const newer = schema.replace(
    "value2 = 3;",
    "value2 = 3 [packed = false]; sint64 a = 4; float b = 5; bytes c = 6;",
  );
  const peer = protobuf.parse(newer, { keepCase: true }).root.lookupType("Frame");
  // Here `value2` arrives as one tagged double per element, while `a`, `b` and `c` need skipping
  // as a varint, four bytes and a length-delimited field.
  const bytes = peer.encode({ changeG2C: { value2: [1, 2], a: -9, b: 1, c: [1] } }).finish();
  expect(codec.decode(bytes)).toStrictEqual(recordWith(changeG2C, { value2: [1, 2] }));
});

test("a frame that is cut anywhere throws", () => {
  const frame = codec.encode(recordWith(cmdC2G, { mType: 1, value: [1], strvalue: ["abc"] }));
  // Length 0 fails for want of an envelope, each longer cut because the length or the body is
  // incomplete.
  for (let length = 0; length < frame.length; length++) {
    expect(() => codec.decode(frame.subarray(0, length))).toThrow(RangeError);
  }
});
