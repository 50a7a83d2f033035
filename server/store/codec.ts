/** State as JSON text. What JSON has no form for is an object `{ "$": kind, v: content }`. */
import { Chance } from "../../engine/core";
import { classNamed, nameOfClass } from "./classes";

type Fields = Record<string, unknown>;
/** What stands in the place of a field whose text is elsewhere. */
interface Place {
  $: "part";
  v: string;
}

/** A key of this form is a field; any other is an entry of a dictionary. */
const FIELD_NAME = /^[A-Za-z_]/;

/** Throws on what would not come back as it is. The fields in `elsewhere` leave their places to their names. */
export function encode(value: unknown, elsewhere?: ReadonlySet<string>): string {
  if (!elsewhere?.size || !isHolder(value)) return JSON.stringify(tagged(value));
  const rest: Fields = { ...value };
  for (const name of elsewhere) rest[name] = null;
  const fields: Fields = { ...taggedFields(rest) };
  for (const name of elsewhere) fields[name] = { $: "part", v: name } satisfies Place;
  const kind = nameOfClass(Object.getPrototypeOf(value)?.constructor);
  return JSON.stringify(kind ? { $: kind, v: fields } : fields);
}

/** `partNamed` gives the fields whose texts are elsewhere. */
export function decode(text: string, partNamed?: (name: string) => unknown): unknown {
  return revive(JSON.parse(text), partNamed);
}

/** Whether its text is that of its fields, so that they may have texts of their own. */
export function isHolder(value: unknown): value is Fields {
  if (!hasFields(value)) return false;
  const kind = Object.getPrototypeOf(value)?.constructor;
  return kind === Object ? !("$" in value) : nameOfClass(kind) !== undefined;
}

/** Gives `stored` the fields that it was written without. */
export function withDefaults<T>(stored: T, defaults: T): T {
  // A seed that has been kept is worth nothing where the world draws without one.
  if (stored instanceof Chance && defaults instanceof Chance && !defaults.isSeeded) {
    stored.source = defaults.source;
    return stored;
  }
  if (!hasFields(stored) || !hasFields(defaults)) return stored;
  const fields: Fields = stored;
  for (const [name, value] of Object.entries(defaults)) {
    if (Object.hasOwn(fields, name)) withDefaults(fields[name], value);
    else if (FIELD_NAME.test(name)) fields[name] = value;
  }
  return stored;
}

function hasFields(value: unknown): value is Fields {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

/** The same with a form for JSON. What has one stays the object that it is: only what holds others is copied. */
function tagged(value: unknown): unknown {
  switch (typeof value) {
    case "string":
    case "boolean":
      return value;
    case "number":
      return Number.isFinite(value) ? value : { $: "number", v: String(value) };
    case "undefined":
      return { $: "undefined" };
    case "object":
      return value && taggedObject(value);
    default:
      throw new Error(`a ${typeof value} cannot be stored`);
  }
}

function taggedObject(value: object): object {
  if (Array.isArray(value)) return taggedList(value);
  const kind: { name: string } = Object.getPrototypeOf(value)?.constructor ?? Object;
  if (kind === Object && !("$" in value)) return taggedFields(value);
  const name = nameOfClass(kind);
  if (name) return { $: name, v: taggedFields(value) };
  const builtIn = builtInName(value, kind);
  if (value instanceof Chance) return { $: builtIn, v: value.state };
  const content = kind === Object ? Object.entries(value) : [...(value as Set<unknown>)];
  return { $: builtIn, v: taggedList(content) };
}

function builtInName(value: object, kind: { name: string }): string {
  if (kind === Object) return "entries";
  if (value instanceof Map) return "Map";
  if (value instanceof Set) return "Set";
  if (value instanceof Chance) return "Chance";
  throw new Error(`a ${kind.name} cannot be stored: keep its id, or call storedClass`);
}

/** An empty place counts as `undefined`. */
function taggedList(list: readonly unknown[]): readonly unknown[] {
  let copy: unknown[] | undefined;
  for (let at = 0; at < list.length; at++) {
    const one = tagged(list[at]);
    if (one !== list[at]) (copy ??= [...list])[at] = one;
  }
  return copy ?? list;
}

function taggedFields(value: object): object {
  const fields = value as Fields;
  let copy: Fields | undefined;
  for (const key of Object.keys(fields)) {
    const one = tagged(fields[key]);
    if (one !== fields[key]) (copy ??= { ...fields })[key] = one;
  }
  return copy ?? fields;
}

/** Works in place. An empty place of a list comes back as a gap. */
function revive(parsed: unknown, partNamed?: (name: string) => unknown): unknown {
  if (typeof parsed !== "object" || parsed === null) return parsed;
  const fields = parsed as Fields;
  for (const key of Object.keys(fields)) {
    if (typeof fields[key] !== "object") continue;
    fields[key] = revive(fields[key], partNamed);
    if (fields[key] === undefined && Array.isArray(parsed)) delete fields[key];
  }
  if (typeof fields.$ !== "string") return parsed;
  if (fields.$ === "part" && partNamed) return partNamed(fields.v as string);
  return untag(fields.$, fields.v);
}

function untag(name: string, content: unknown): unknown {
  switch (name) {
    case "undefined":
      return undefined;
    case "number":
      return Number(content);
    case "entries":
      return Object.fromEntries(content as [string, unknown][]);
    case "Map":
      return new Map(content as [unknown, unknown][]);
    case "Set":
      return new Set(content as unknown[]);
    case "Chance":
      return new Chance().seed(content as number);
  }
  const kind = classNamed(name);
  if (!kind) throw new Error(`this server has no class ${name}`);
  return Object.assign(new kind(), content);
}
