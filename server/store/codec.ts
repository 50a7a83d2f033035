/** State as JSON text. What JSON has no form for is an object `{ "$": kind, v: content }`. */
import { Chance } from "../../engine/core";
import { classNamed, nameOfClass } from "./classes";

type Fields = Record<string, unknown>;

const UNDEFINED = '{"$":"undefined"}';
/** A key of this form is a field; any other is an entry of a dictionary. */
const FIELD_NAME = /^[A-Za-z_]/;

/** Throws on what would not come back as it is. */
export function encode(value: unknown): string {
  switch (typeof value) {
    case "string":
      return JSON.stringify(value);
    case "boolean":
      return String(value);
    case "number":
      return Number.isFinite(value) ? String(value) : tagged("number", `"${value}"`);
    case "undefined":
      return UNDEFINED;
    case "object":
      return value === null ? "null" : encodeObject(value);
    default:
      throw new Error(`a ${typeof value} cannot be stored`);
  }
}

export function decode(text: string): unknown {
  return revive(JSON.parse(text));
}

/** Gives `stored` the fields that it was written without. */
export function withDefaults<T>(stored: T, defaults: T): T {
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

function encodeObject(value: object): string {
  if (Array.isArray(value)) return `[${Array.from(value, encode).join()}]`;
  const kind: { name: string } = Object.getPrototypeOf(value)?.constructor ?? Object;
  if (kind === Object)
    return "$" in value ? tagged("entries", encode(Object.entries(value))) : encodeFields(value);
  if (value instanceof Map) return tagged("Map", encode([...value]));
  if (value instanceof Set) return tagged("Set", encode([...value]));
  if (value instanceof Chance) return tagged("Chance", encode(value.state));
  const name = nameOfClass(kind);
  if (!name) throw new Error(`a ${kind.name} cannot be stored: keep its id, or call storedClass`);
  return tagged(name, encodeFields(value));
}

function encodeFields(value: object): string {
  let text = "";
  for (const key of Object.keys(value))
    text += `${text && ","}${JSON.stringify(key)}:${encode((value as Fields)[key])}`;
  return `{${text}}`;
}

function tagged(kind: string, content: string): string {
  return `{"$":"${kind}","v":${content}}`;
}

/** Works in place. An empty place of a list comes back as a gap. */
function revive(parsed: unknown): unknown {
  if (typeof parsed !== "object" || parsed === null) return parsed;
  const fields = parsed as Fields;
  for (const key of Object.keys(fields)) {
    if (typeof fields[key] !== "object") continue;
    fields[key] = revive(fields[key]);
    if (fields[key] === undefined && Array.isArray(parsed)) delete fields[key];
  }
  return typeof fields.$ === "string" ? untag(fields.$, fields.v) : parsed;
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
