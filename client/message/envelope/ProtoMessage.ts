/*
 * Translates between envelope objects and binary frames, driven by one table that gives each
 * envelope class its fields in wire order. A frame is itself a message whose single field holds
 * the envelope's body, and the number of that field tells the type. Encoding writes the body
 * first, because its length must precede it in the frame; decoding finds the type, then fills a
 * new object field by field. Default values are left out on the way and come back from the class's
 * initialisers.
 */
import { changeG2C, cmdC2G, loginC2L2D, loginG2C } from "./envelopes";
import type { Envelope, EnvelopeType } from "./envelopes";
import { DELIMITED, FIXED64, ProtoReader, ProtoWriter, VARINT } from "./protobuf";

type Kind = "uint32" | "bool" | "string" | "doubles" | "strings";
type Bag = Record<string, unknown>;

/**
 * Order is part of the protocol: add types and fields at the end, since moving one renumbers
 * others and peers would misread them.
 */
interface Schema {
  name: string;
  type: EnvelopeType;
  fields: readonly (readonly [name: string, kind: Kind])[];
}

/** As in envelope.proto. A place in these lists, counted from 1, is the field number there. */
const SCHEMAS: readonly Schema[] = [
  {
    name: "cmdC2G",
    type: cmdC2G,
    fields: [
      ["mType", "uint32"],
      ["value", "doubles"],
      ["strvalue", "strings"],
    ],
  },
  {
    name: "changeG2C",
    type: changeG2C,
    fields: [
      ["mType", "uint32"],
      ["value1", "strings"],
      ["value2", "doubles"],
    ],
  },
  {
    name: "loginC2L2D",
    type: loginC2L2D,
    fields: [
      ["channelID", "uint32"],
      ["accName", "string"],
      ["version", "string"],
      ["sign", "string"],
    ],
  },
  {
    name: "loginG2C",
    type: loginG2C,
    fields: [
      ["res", "bool"],
      ["errOrkey", "string"],
      ["role", "string"],
    ],
  },
];

let instance: ProtoMessage | undefined;

/** Turns envelopes into socket frames and back, on either end of the socket. */
export class ProtoMessage {
  static getIns(): ProtoMessage {
    return (instance ??= new ProtoMessage());
  }

  /** The envelope types by name. */
  readonly types: ReadonlyMap<string, EnvelopeType> = new Map(SCHEMAS.map((s) => [s.name, s.type]));

  encode(envelope: Envelope): Uint8Array<ArrayBuffer> {
    const at = SCHEMAS.findIndex(({ type }) => envelope instanceof type);
    if (at < 0) throw new TypeError(`${envelope.constructor.name} is no envelope`);
    const body = new ProtoWriter();
    SCHEMAS[at].fields.forEach(([name, kind], i) => {
      writeField(body, i + 1, kind, (envelope as unknown as Bag)[name]);
    });
    const frame = new ProtoWriter();
    // Written even for an empty body, so the type survives: a default `loginG2C`, fourth in the
    // table, becomes the two bytes 34 (4 * 8 + 2) and 0.
    frame.bytes(at + 1, body.finish());
    return frame.finish();
  }

  /** A new envelope; tell its type with `instanceof`. Throws on a frame that holds none. */
  decode(data: Uint8Array | ArrayBuffer): Envelope {
    const frame = new ProtoReader(data instanceof Uint8Array ? data : new Uint8Array(data));
    while (!frame.isDone) {
      const [number, wireType] = frame.tag();
      const schema: Schema | undefined = SCHEMAS[number - 1];
      // The first known envelope ends the reading; whatever follows it in the frame is ignored.
      if (schema && wireType === DELIMITED) return readBody(new ProtoReader(frame.bytes()), schema);
      frame.skip(wireType);
    }
    throw new RangeError("envelope: none in the frame");
  }
}

/** Senders fill the lists by position, so a gap travels as 0 or as an empty text. */
function writeField(body: ProtoWriter, number: number, kind: Kind, value: unknown): void {
  // Drops 0, false, empty text and null alike; an empty list passes but writes nothing below.
  if (!value) return;
  if (kind === "string") {
    body.string(number, String(value));
  } else if (kind === "strings") {
    for (const text of value as unknown[]) body.string(number, String(text ?? ""));
  } else if (kind === "doubles") {
    // `Array.from` visits holes, which `map` would skip: a list with only element 1 set to 5
    // becomes 0, 5.
    const numbers = Array.from(value as unknown[], (element) => Number(element ?? 0));
    if (numbers.length > 0) body.doubles(number, numbers);
  } else {
    body.uint32(number, Number(value));
  }
}

function readBody(body: ProtoReader, { type, fields }: Schema): Envelope {
  const envelope = new type();
  const values = envelope as unknown as Bag;
  while (!body.isDone) {
    const [number, wireType] = body.tag();
    // An unknown number leaves `kind` undefined, so the field falls through to `skip`, as does a
    // known one with an unexpected wire type.
    const [name, kind] = fields[number - 1] ?? [];
    if (wireType === VARINT && kind === "uint32") values[name] = body.varint();
    else if (wireType === VARINT && kind === "bool") values[name] = body.varint() !== 0;
    else if (wireType === DELIMITED && kind === "string") values[name] = body.string();
    else if (wireType === DELIMITED && kind === "strings")
      (values[name] as string[]).push(body.string());
    else if (wireType === FIXED64 && kind === "doubles")
      (values[name] as number[]).push(body.double());
    else if (wireType === DELIMITED && kind === "doubles") {
      // Packed and single doubles both append, so a list may arrive in either form or in several
      // pieces.
      const packed = new ProtoReader(body.bytes());
      while (!packed.isDone) (values[name] as number[]).push(packed.double());
    } else body.skip(wireType);
  }
  return envelope;
}
