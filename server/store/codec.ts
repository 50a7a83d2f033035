/** State as JSON text. What JSON has no form for is an object `{ "$": kind, v: content }`. */
import { Chance } from "../../engine/core";
import { classNamed, nameOfClass } from "./classes";

type Fields = Record<string, unknown>;

/** A key of this form is a field; any other is an entry of a dictionary. */
const FIELD_NAME = /^[A-Za-z_]/;
const NEEDS_NO_ESCAPE = /^\w+$/;

/** Throws on what would not come back as it is. */
export function encode(value: unknown): string {
  // Joined: a text that grows by `+=` stays in thousands of pieces until somebody reads it.
  const parts: string[] = [];
  write(value, parts);
  return parts.join("");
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

function write(value: unknown, parts: string[]): void {
  if (typeof value === "object" && value !== null) writeObject(value, parts);
  else parts.push(textOf(value));
}

function textOf(value: unknown): string {
  switch (typeof value) {
    case "string":
      return JSON.stringify(value);
    case "number":
      return Number.isFinite(value) ? String(value) : `{"$":"number","v":"${value}"}`;
    case "undefined":
      return '{"$":"undefined"}';
    case "boolean":
    case "object":
      return String(value);
    default:
      throw new Error(`a ${typeof value} cannot be stored`);
  }
}

function writeObject(value: object, parts: string[]): void {
  if (Array.isArray(value)) return writeList(value, parts);
  const kind: { name: string } = Object.getPrototypeOf(value)?.constructor ?? Object;
  if (kind === Object && !("$" in value)) return writeFields(value, parts);
  const name = nameOfClass(kind);
  parts.push('{"$":"', name ?? builtInName(value, kind), '","v":');
  if (name) writeFields(value, parts);
  else if (value instanceof Chance) write(value.state, parts);
  else writeList(kind === Object ? Object.entries(value) : [...(value as Set<unknown>)], parts);
  parts.push("}");
}

function builtInName(value: object, kind: { name: string }): string {
  if (kind === Object) return "entries";
  if (value instanceof Map) return "Map";
  if (value instanceof Set) return "Set";
  if (value instanceof Chance) return "Chance";
  throw new Error(`a ${kind.name} cannot be stored: keep its id, or call storedClass`);
}

/** An empty place counts as `undefined`. */
function writeList(list: readonly unknown[], parts: string[]): void {
  parts.push("[");
  for (let at = 0; at < list.length; at++) {
    if (at > 0) parts.push(",");
    write(list[at], parts);
  }
  parts.push("]");
}

function writeFields(value: object, parts: string[]): void {
  const keys = Object.keys(value);
  let before = "{";
  for (const key of keys) {
    const name = NEEDS_NO_ESCAPE.test(key) ? `"${key}":` : `${JSON.stringify(key)}:`;
    parts.push(before, name);
    write((value as Fields)[key], parts);
    before = ",";
  }
  parts.push(keys.length > 0 ? "}" : "{}");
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
