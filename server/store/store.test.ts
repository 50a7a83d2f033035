/*
 * Checks that a server's state outlasts it, from the codec's texts up to a file on disk. Most
 * tests change what a player holds, save, and compare it with what a successor server has. Some
 * put a text into a MemoryStore first or make `write` fail. The last ones give DiskStore a folder
 * of its own, with a spoilt file or a second process on it.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readFileSync, truncateSync, writeFileSync } from "node:fs";
import { rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, onTestFinished, test, vi } from "vitest";
import { createGameServer } from "..";
import { eRankType } from "../../client/message/enums";
import { HornMessageGS2C } from "../../client/message/game/ChatMsg";
import { DeputyGS2C } from "../../client/message/game/DeputyGS2C";
import { EquipGS2C } from "../../client/message/game/EquipGS2C";
import { EquipPos } from "../../client/message/game/UserEquipMsg";
import { RankDataC2GS } from "../../client/message/game/RankMsg";
import { cPetTower } from "../../client/message/vq/playModeData";
import { Chance } from "../../engine/core";
import { freshStart } from "../../testing/bench";
import { connectRival } from "../../testing/commands";
import { successorOf } from "../../testing/server";
import { playerState } from "../state";
import { decode, encode } from "./codec";
import { DiskStore } from "./DiskStore";
import { MemoryStore, StoreError } from "./Store";

/**
 * The tests hang whatever they want stored on `anything`. The key in `stock` is a number, so
 * `withDefaults` takes it for an entry and does not put it back, while `added` comes back at both
 * depths.
 */
const sampleOf = playerState("storeTest", () => ({
  old: 1,
  added: 2,
  inner: { added: 3 },
  stock: { 101: 5 } as Record<number, number>,
  tower: new cPetTower(),
  anything: undefined as unknown,
}));

function storeWith(key: string, text: string): MemoryStore {
  const store = new MemoryStore();
  store.write(new Map([[key, text]]));
  return store;
}

function newFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), "store-"));
  // A refused store lets go of its files a moment later, and until then Windows keeps them.
  onTestFinished(() => rm(folder, { recursive: true, maxRetries: 9 }));
  return folder;
}

test("state comes back as it was, with its classes, also where a player chose the keys", () => {
  // `encode` refuses a DeputyGS2C as long as `storedClass` has no name for it, so a server has to
  // be made first, though nothing else is asked of it.
  createGameServer();
  // -Infinity becomes a tagged string, the list with a 1 at place 2 has two gaps that must not
  // come back as `undefined`, and `nothing` must keep its key. `forged` looks like a tagged Set:
  // having a `$` of its own, it is written as entries and comes back as the plain object that it
  // was.
  const state = {
    pets: new Map([[7, new Set([DeputyGS2C.with({ id: 7 })])]]),
    numbers: [-Infinity, 0.1, null, Object.assign([], { 2: 1 })],
    nothing: undefined,
    forged: JSON.parse('{"$":"Set","v":[1]}'),
    hostile: JSON.parse('{"__proto__":{"a":1},"constructor":"\\"x"}'),
  };
  const loaded = decode(encode(state)) as typeof state;
  expect({ ...loaded, hostile: 0 }).toStrictEqual({ ...state, hostile: 0 });
  expect(Object.entries(loaded.hostile)).toEqual(Object.entries(state.hostile));

  const chance = new Chance().seed(5);
  chance.random();
  // The copy is encoded before the original draws again, so both stand after the first number and
  // must give the same second one.
  expect((decode(encode(chance)) as Chance).random()).toBe(chance.random());
});

test("a field that is newer than the state has its default; an entry that was taken out stays out", () => {
  // The key needs the id that the player gets below, or this text would not be his.
  const old = '{"old":9,"inner":{},"stock":{},"tower":{"$":"cPetTower","v":{"layerMax":4}}}';
  const server = createGameServer({}, storeWith("player:100001/storeTest", old));
  expect(sampleOf(server.playerOf("阿满", 1))).toEqual({
    old: 9,
    added: 2,
    inner: { added: 3 },
    stock: {},
    tower: Object.assign(new cPetTower(), { layerMax: 4 }),
  });
});

test("whatever changes in a large state is there after a restart", () => {
  const { server } = freshStart();
  const player = server.playerOf("阿满", 1);
  const pets = Array.from({ length: 90 }, (_, id) => DeputyGS2C.with({ id, equipArr: [] }));
  const bag = { pets, names: {} as Record<string, string>, "#odd key": pets.slice(), count: 1 };
  const held = { bag: bag as Partial<typeof bag>, log: new Map([[1, "灯".repeat(3000)]]) };
  for (let at = 0; at < 300; at++) bag.names[`friend${at}`] = "阿满";
  sampleOf(player).anything = held;
  // They run in this order, each on top of those before it. The first shows the state as it was
  // put in, and the last brings back a `bag` that had been stored earlier.
  const changes: (() => void)[] = [
    () => {},
    () => (pets[50].lv = 9),
    () => pets.push(pets.shift()!),
    () => (pets[3] = { ...pets[3] } as DeputyGS2C), // of no class any more
    () => held.log.set(2, "笼"),
    () => {
      // The same 300 names with the same values, but friend7 now stands behind friend299: nothing
      // except the order has changed.
      delete bag.names.friend7;
      bag.names.friend7 = "阿满"; // the last now
    },
    () => (bag.pets = pets.slice(0, 1)),
    () => (bag.count = NaN),
    () => delete held.bag.names,
    () => (held.bag = {}),
    () => (held.bag = bag),
  ];
  for (const change of changes) {
    change();
    // Who looks often compares otherwise than at first.
    for (let second = 0; second < 3; second++) {
      expect(sampleOf(player).anything).toBe(held);
      server.save();
    }
    const after = sampleOf(successorOf(server).players[0]).anything as typeof held;
    expect(after).toStrictEqual(held);
    // `toStrictEqual` does not look at the order of keys. `names` is missing after some of the
    // changes, hence the empty object.
    expect(Object.keys(after.bag.names ?? {})).toEqual(Object.keys(held.bag.names ?? {}));
  }
});

test("a deed writes what it has changed, in an old store too, and whatever has grown since", () => {
  const { server } = freshStart();
  const { data } = server.playerOf("阿满", 1);
  const pieces = Array.from({ length: 200 }, (_, id) => EquipGS2C.with({ id }));
  data.bagData.equipArr = pieces;
  const old = new MemoryStore();
  old.write(new Map([["player:100001/record", encode(data)]])); // all in one text
  const write = vi.spyOn(old, "write");
  const next = createGameServer(server.settings, old);
  const player = next.playerOf("阿满", 1);
  // Gives how much of the record one small deed writes: the length of a single save's texts over
  // that of the whole record. `mockClear` drops earlier saves, and a removed key adds nothing,
  // since `join` makes an empty text of `undefined`.
  const share = () => {
    write.mockClear();
    player.data.currency.MONEY++;
    next.save();
    const texts = write.mock.calls.flatMap(([changes]) => [...changes.values()]);
    return texts.join("").length / encode(player.data).length;
  };
  expect(share()).toBeGreaterThan(0.9);
  expect(share()).toBeLessThan(0.5);
  player.data.bagData.depEquArr = pieces.slice();
  player.data.equipData.equipPosArr = [EquipPos.with({ equArr: pieces })];
  // This save has to write the two lists that were just added, so its share is not looked at. The
  // next must leave all three lists of 200 pieces alone.
  share();
  expect(share()).toBeLessThan(0.2);
  expect(successorOf(next).players[0].data).toEqual(player.data);
});

test("a player inside a state is reported, and all else is kept", () => {
  const { server, errors } = freshStart();
  const player = server.playerOf("阿满", 1);
  for (let id = 0; id < 500; id++) sampleOf(player).stock[id] = 1;
  server.save();
  // From here the state cannot be encoded. The successor must find it as it was last saved, with
  // its 500 entries in `stock`, and still have the `shipGrade` that is set afterwards.
  Object.assign(sampleOf(player), { stock: undefined, anything: player });
  player.data.shipGrade = 7;
  const next = successorOf(server).players[0];
  expect([next.data.shipGrade, sampleOf(next).stock[499]]).toEqual([7, 1]);
  expect(errors.splice(0).join()).toContain("a Player cannot be stored");
});

test("what a failed write held is in the next, and a quiet second writes nothing", () => {
  const { server, errors } = freshStart();
  const write = vi.spyOn(server.archive.store, "write").mockImplementationOnce(() => {
    throw new Error("disk full");
  });
  server.playerOf("阿满", 1).data.shipGrade = 7;
  for (let second = 0; second < 3; second++) server.tick();
  // Of three ticks, one has its write fail, one writes the change after all and one finds nothing
  // to write: one error, two calls.
  expect([errors.splice(0).length, write.mock.calls.length]).toEqual([1, 2]);
  expect(successorOf(server).players[0].data.shipGrade).toBe(7);
});

test("who opens a ranking puts nobody's record into text", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满" });
  const { tiantiData } = server.residents.at(-1)!.data;
  server.save();
  // `encode` reads each field that it puts into text, so this getter tells when the record is
  // encoded. It must be enumerable, or `Object.keys` would pass it over.
  const written = vi.fn(() => 0);
  Object.defineProperty(tiantiData, "week_count", { get: written, enumerable: true });
  const wish = RankDataC2GS.with({ rankIdArr: [eRankType.power, 1, 100] });
  expect(server.act(player, wish)).toBeUndefined();
  server.save();
  expect(written).not.toHaveBeenCalled();
});

test("who plays while nothing can be stored hears of it once, and once that it is over", () => {
  const { server, errors } = freshStart();
  const { player } = connectRival(server, { account: "阿满" });
  const send = vi.spyOn(player, "send");
  const write = vi.spyOn(server.archive.store, "write").mockImplementation(() => {
    throw new Error("disk full");
  });
  const play = (seconds: number) => {
    for (let second = 0; second < seconds; second++) {
      player.data.currency.MONEY++;
      server.tick();
    }
  };
  play(9);
  write.mockRestore();
  play(9);
  const notices = send.mock.calls.filter(([record]) => record instanceof HornMessageGS2C);
  // Nine failing seconds and nine good ones: a notice when it begins, another when it is over, and
  // a single error for the whole time.
  expect([notices.length, errors.splice(0).length]).toEqual([2, 1]);
});

// The first text is not JSON; the second is, but `untag` finds no class of that name. Both must
// stop the server while it is being made, not when somebody first asks for the entry.
test.each(["{", '{"$":"Gone","v":{}}'])("no server starts on the entry %s", (text) => {
  expect(() => createGameServer({}, storeWith("world/x", text))).toThrow(StoreError);
});

test.each([
  { harm: "cut short", spoil: (file: string) => truncateSync(file, 100_000) },
  { harm: "emptied", spoil: (file: string) => truncateSync(file, 0) },
  { harm: "overwritten", spoil: (file: string) => writeFileSync(file, "探宝".repeat(9000)) },
])("a file that was $harm is refused and left alone", async ({ spoil }) => {
  const folder = newFolder();
  const file = join(folder, "world.mdb");
  const store = new DiskStore(folder);
  store.write(new Map(Array.from({ length: 200 }, (_, at) => [`a/${at}`, "x".repeat(5000)])));
  await store.close();
  spoil(file);
  // Taken after the harm and before the attempt, so the comparison shows whether the refusal has
  // touched the file.
  const spoilt = readFileSync(file);
  expect(() => new DiskStore(folder)).toThrow(/^world.mdb (cannot be read|is empty)/);
  expect(readFileSync(file).equals(spoilt)).toBe(true);
});

test("a store is its server's alone, until that is killed in mid-write: then it is whole", async () => {
  const folder = newFolder();
  // Each round gives all 500 keys its own number, so two different numbers in the store would
  // betray half a write. The word "writing" comes after the second round, when there is something
  // to find. With `-e`, the folder is `process.argv[1]`, and the import starts from the working
  // directory.
  const writer = `
    import { DiskStore } from "./server/store/DiskStore";
    const store = new DiskStore(process.argv[1]);
    for (let round = 0; ; round++) {
      store.write(new Map(Array.from({ length: 500 }, (_, at) => ["a/" + at, String(round)])));
      if (round === 1) console.log("writing");
    }`;
  const child = spawn(process.execPath, [
    "--import=tsx",
    "--input-type=module",
    "-e",
    writer,
    folder,
  ]);
  onTestFinished(() => void child.kill("SIGKILL"));
  await once(child.stdout, "data");
  expect(() => new DiskStore(folder)).toThrow(`another server holds it (process ${child.pid})`);
  child.kill("SIGKILL");
  // `kill` does not wait: until the process is gone, it may still hold the store.
  await once(child, "exit");

  const store = new DiskStore(folder);
  const texts = [...store.read()].map(([, text]) => text);
  await store.close();
  expect([texts.length, new Set(texts).size]).toEqual([500, 1]);
});
