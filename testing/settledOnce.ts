/**
 * To settle a world's residents takes longer than most tests, and always ends alike in the same world at the
 * same time. So a run has them settle once for each such world; later ones get what was left then, as a
 * server does that starts from its store.
 */
import { hash } from "node:crypto";
import { readdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { deserialize, serialize } from "node:v8";
import { inject } from "vitest";
import { Population } from "../server/Population";
import type { Archive } from "../server/store/Archive";
import { encode, isHolder } from "../server/store/codec";
import { type Changes, isPartKey, Part, type Texts } from "../server/store/Part";

type Fields = Record<string, unknown>;

interface Settling {
  /** The world: its settings, its first moment and the present one. */
  world: string;
  /** The states that it looked at, as they were; `undefined` for one that was not there yet. */
  found: ReadonlyMap<string, string | undefined>;
  /** The states that it touched, as it left them. */
  left: Texts;
}

/** Each holds some megabytes; what has served last comes first. The others lie in the run's folder. */
const MOST_SETTLINGS = 8;
const settlings: Settling[] = [];
/** The first are those that most tests need. */
const MOST_SHARED = 64;

/** Who was there before the residents does not matter to them. */
const CENSUS = "world/census";
/** Whoever asks for the time or for his purchases touches these. Unless they change, nothing rests on them. */
const LOOKED_AT = ["world/origin", "clock/schedule", "world/orders"];

const settle = Population.prototype["settle"];

Population.prototype["settle"] = function () {
  const { archive, settings, openedAt, now } = this["server"];
  const { hasResidents } = entryOf(archive, CENSUS)!.value as { hasResidents: boolean };
  if (hasResidents) return settle.call(this);
  const world = JSON.stringify([settings, openedAt, now]);
  const suits = (one: Settling) => one.world === world && isAsFound(archive, one);
  const known = settlings.find(suits) ?? sharedOne(world, suits);
  if (!known) return settleAndKeep(this, world);
  remember(known);
  restore(archive, known.left);
  return settle.call(this);
};

function settleAndKeep(population: Population, world: string) {
  const { archive } = population["server"];
  const before = new Map<string, string>();
  for (const { entries } of archive["owners"].values())
    for (const { key, value } of entries.values()) before.set(key, encode(value));
  const touched = archive["touched"];
  const earlier = [...touched];
  touched.clear();
  const residents = settle.call(population);
  const found = new Map<string, string | undefined>();
  const left: Changes = new Map();
  for (const { key, value } of touched) {
    const text = before.get(key);
    const isChanged = encode(value) !== text;
    if (key !== CENSUS && (isChanged || !LOOKED_AT.includes(key))) found.set(key, text);
    if (isChanged) new Part(key).write(value, left);
  }
  for (const entry of earlier) touched.add(entry);
  const settling = { world, found, left: left as Texts };
  remember(settling);
  share(settling);
  return residents;
}

function remember(settling: Settling): void {
  const others = settlings.filter((one) => one !== settling);
  settlings.splice(0, Infinity, settling, ...others.slice(0, MOST_SETTLINGS - 1));
}

/** The files' names begin with it. */
const signOf = (world: string): string => hash("sha1", world);

/** What another process of this run has settled. */
function sharedOne(world: string, suits: (one: Settling) => boolean): Settling | undefined {
  const folder = inject("settlings");
  const sign = signOf(world);
  for (const name of folder ? readdirSync(folder) : []) {
    if (!name.startsWith(sign)) continue;
    const settling = deserialize(readFileSync(join(folder, name))) as Settling;
    if (suits(settling)) return settling;
  }
  return undefined;
}

function share(settling: Settling): void {
  const folder = inject("settlings");
  if (!folder || readdirSync(folder).length >= MOST_SHARED) return;
  const name = `${signOf(settling.world)}-${process.pid}-${performance.now()}`;
  writeFileSync(join(folder, `.${name}`), serialize(settling));
  // Another process must not find half of it.
  renameSync(join(folder, `.${name}`), join(folder, name));
}

const entryOf = (archive: Archive, key: string) => {
  const [owner, name] = key.split("/");
  return archive.statesOf(owner).entries.get(name);
};

const isAsFound = (archive: Archive, { found }: Settling): boolean =>
  [...found].every(([key, text]) => {
    const entry = entryOf(archive, key);
    return text === (entry && encode(entry.value));
  });

/** Whoever holds a part of it, as a test its guild, goes on holding it. */
function renew(held: Fields, stored: Fields): void {
  for (const name of Object.keys(held)) if (!Object.hasOwn(stored, name)) delete held[name];
  for (const [name, value] of Object.entries(stored)) {
    const old = held[name];
    if (isHolder(old) && isHolder(value)) renew(old, value);
    else if (old === undefined || encode(old) !== encode(value)) held[name] = value;
  }
}

/** Most tests look at few of the residents: each state is read when somebody first asks for it. */
class Restored {
  isInUse = true;
  private read: unknown;

  constructor(
    readonly key: string,
    readonly stored: Part,
    private readonly texts: Texts,
  ) {}

  get value(): unknown {
    return (this.read ??= this.stored.read(this.texts));
  }
}

function restore(archive: Archive, texts: Texts): void {
  for (const [key, text] of texts) {
    const stored = new Part(key, text);
    const present = isPartKey(key) ? undefined : entryOf(archive, key);
    if (present) {
      const held = present.value as Fields;
      const fields = stored.read(texts) as Fields;
      if (key === CENSUS) fields.roles = held.roles;
      renew(held, fields);
      archive["touched"].add(present);
      continue;
    }
    archive["changes"].set(key, text);
    if (isPartKey(key)) continue;
    const [owner, name] = key.split("/");
    archive.statesOf(owner).entries.set(name, new Restored(key, stored, texts));
  }
}
