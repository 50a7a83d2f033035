/** The record codec: a full bag against protobufjs, and the memory of a long run of rewards. */
import protobuf from "protobufjs";
import { registerCatalogue } from "../client/message/catalogue";
import { readRecordText, recordToText } from "../client/message/envelope";
import { BagDataGS2C } from "../client/message/game/BagMsg";
import { DeputyGS2C } from "../client/message/game/DeputyGS2C";
import { EquipGS2C } from "../client/message/game/EquipGS2C";
import { InventoryAddGS2C } from "../client/message/game/Inventory";
import { ItemGS2C } from "../client/message/game/ItemGS2C";
import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT32,
  FLOAT64,
  Game2ClientArray,
  INT16,
  INT32,
  INT8,
  MessageUtils,
  OBJECT,
  STRING,
  UINT16,
  UINT32,
  UINT8,
} from "../client/message/messageBase";
import type {
  ArrayDes,
  MessageClass,
  ObjectDes,
  SubDes,
  WireType,
} from "../client/message/messageBase";
import { ByteBuffer, Chance } from "../engine/core";
import { filledRecord, recordWith } from "../testing/records";
import { heapBytes, race, report } from "./report";

const BAGS_A_ROUND = 50;
const REWARDS = 1_000_000;
const STEADY_KB = 256; // a quarter of a byte a read

/**
 * Signed integers go as sint32, whose zigzag coding keeps small negative numbers short; as int32
 * each would take ten bytes.
 */
const PROTO_TYPES: Partial<Record<WireType, string>> = {
  [UINT8]: "uint32",
  [UINT16]: "uint32",
  [UINT32]: "uint32",
  [INT8]: "sint32",
  [INT16]: "sint32",
  [INT32]: "sint32",
  [FLOAT32]: "float",
  [FLOAT64]: "double",
  [BOOLEAN]: "bool",
  [STRING]: "string",
};

/** The peer's message of the same shape as a record class. */
function protoOf(kind: MessageClass, root: protobuf.Root): protobuf.Type {
  // The type is added to the root before its fields are walked. A record that holds its own kind
  // therefore finds it here, and the recursion ends.
  if (root.get(kind.name)) return root.lookupType(kind.name);
  const message = new protobuf.Type(kind.name);
  root.add(message);
  // A nested class is built on the way and then referred to by its name, which protobufjs looks up
  // from the root. A wire type missing from `PROTO_TYPES` becomes a string.
  const nameOf = (type: WireType, sub: SubDes): string =>
    type === CLASS ? protoOf(sub as MessageClass, root).name : (PROTO_TYPES[type] ?? "string");
  // What `sub` holds depends on the type: the class itself for CLASS, a record of `type` and `des`
  // for OBJECT, a pair for ARRAY. The casts below rest on that. Field numbers are the position
  // plus one, since protobuf has no field 0.
  for (const [i, [name, type, sub]] of kind.DES.entries.entries()) {
    if (type === OBJECT) {
      const { type: valueType, des } = sub as ObjectDes;
      message.add(new protobuf.MapField(name, i + 1, "string", nameOf(valueType, des)));
    } else if (type === ARRAY) {
      const [elementType, des] = sub as ArrayDes;
      message.add(new protobuf.Field(name, i + 1, nameOf(elementType, des), "repeated"));
    } else {
      message.add(new protobuf.Field(name, i + 1, nameOf(type, sub)));
    }
  }
  return message;
}

/** 2000 entries: 1400 stacks, 400 pieces of equipment, 200 pets. */
function fullBag(): BagDataGS2C {
  // The fixed seed is there to give the same bag in each run, so that figures of different runs
  // can be compared.
  const dice = new Chance().seed(1);
  const some = (count: number): number[] => Array.from({ length: count }, () => dice.int(1, 9000));
  const bag = new BagDataGS2C();
  for (let i = 1; i <= 1400; i++) bag.itemArr.push(ItemGS2C.of(10_000 + i, dice.int(1, 5000)));
  for (let id = 1; id <= 400; id++) {
    const cfgId = dice.int(100_000, 199_999);
    bag.equipArr.push(
      recordWith(EquipGS2C, { id, cfgId, affixArr: some(3), affixMutilArr: some(3) }),
    );
  }
  for (let id = 1; id <= 200; id++) {
    const pet = { id, cfgId: dice.int(300_000, 399_999), lv: dice.int(1, 200), gemIdArr: some(2) };
    bag.deputyBagData.deputyArr.push(recordWith(DeputyGS2C, pet));
  }
  return bag;
}

/**
 * Writes and reads the same bag with both codecs, and races them only after both have brought it
 * back.
 */
function raceBags(): void {
  const bag = fullBag();
  const peer = protoOf(BagDataGS2C, new protobuf.Root());
  // The peer gets the bag as objects of its own classes, as its users would hold it.
  const peerBag = peer.fromObject(JSON.parse(JSON.stringify(bag)));
  const scratch = new ByteBuffer();
  // One scratch buffer serves all rounds and is cleared first, so that a round does not write
  // behind the last one. The record read into is new each time, as the peer's decoder also makes
  // new objects.
  const ours = (): BagDataGS2C => {
    scratch.clear();
    MessageUtils.writeMessageToByte(scratch, bag);
    const received = new BagDataGS2C();
    received.read(new ByteBuffer(scratch.toBytes()));
    return received;
  };
  const theirs = (): protobuf.Message => peer.decode(peer.encode(peerBag).finish());
  // Checked before the race, so that a codec cannot win by dropping data. Ours is compared whole,
  // as JSON; of the peer's bag only the number of items is compared.
  if (JSON.stringify(ours()) !== JSON.stringify(bag)) throw new Error("the bag came back changed");
  if (peer.toObject(theirs()).itemArr.length !== bag.itemArr.length)
    throw new Error("the peer lost items");

  // Fifty bags a call make a stretch long enough to time. The report divides by fifty for one bag;
  // the ratio needs no division, as both sides do the same number.
  const often = (work: () => unknown) => (): void => {
    for (let i = 0; i < BAGS_A_ROUND; i++) work();
  };
  const ms = race({ ours: often(ours), theirs: often(theirs) }, 15);
  report("a bag of 2000 entries, written and read", ms.ours / BAGS_A_ROUND, "ms");
  report("against protobufjs", ms.ours / ms.theirs, "times its time", 1);
}

/**
 * Reads one reward text a million times and compares the heap before and after. The text is made
 * once, outside the loop, so writing adds nothing to the growth.
 */
function readRewards(): void {
  const reward = new InventoryAddGS2C().addItem(10_001, 3).addItem(10_002, 1);
  reward.addCurrency("GOLD", 500);
  reward.equipArr.push(new EquipGS2C());
  const bytes = recordToText(reward);
  const receive = (count: number): void => {
    for (let i = 0; i < count; i++) {
      // The record comes from `MessageUtils.take` and is cleared after reading, and the loop keeps
      // no reference to it. Growth of the heap is thus what the codec itself holds on to.
      const record = MessageUtils.take(InventoryAddGS2C);
      if (!readRecordText(record, bytes)) throw new Error("the reward cannot be read");
      record.clear();
    }
  };
  // Ten thousand reads first, so that what the codec sets up once is there before the baseline is
  // taken.
  receive(REWARDS / 100);
  const before = heapBytes();
  receive(REWARDS);
  report(
    "growth of the heap over a million rewards",
    (heapBytes() - before) / 1024,
    "kB",
    STEADY_KB,
  );
}

registerCatalogue();
// In the game the codec has met all kinds of records, and cannot be tuned to the bag's alone.
for (const kind of Game2ClientArray) {
  kind.DES.walks = Infinity; // its code is made at once
  readRecordText(new kind(), recordToText(filledRecord(kind)));
}
raceBags();
readRewards();
