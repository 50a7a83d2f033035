/**
 * To settle a world's residents takes longer than most tests, and always ends alike in the same world at the
 * same time. So each process has them settle once for each such world; later ones get what was left then,
 * as a server does that starts from its store.
 */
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

/** Each holds some megabytes; what has served last comes first. */
const MOST_SETTLINGS = 8;
const settlings: Settling[] = [];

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
  const at = settlings.findIndex((one) => one.world === world && isAsFound(archive, one));
  if (at < 0) return settleAndKeep(this, world);
  const [known] = settlings.splice(at, 1);
  settlings.unshift(known);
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
  settlings.unshift({ world, found, left: left as Texts });
  settlings.splice(MOST_SETTLINGS);
  return residents;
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
    let value: unknown;
    const entry = {
      ...{ key, stored, isInUse: true },
      get value() {
        return (value ??= stored.read(texts));
      },
    };
    const [owner, name] = key.split("/");
    archive.statesOf(owner).entries.set(name, entry);
  }
}
