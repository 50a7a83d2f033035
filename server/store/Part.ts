import { decode, encode, isHolder } from "./codec";

/** In letters. What is smaller is put into text whole, and compared by it. */
const LARGE = 2000;
/** So much longer a text grows before its fields are measured again. */
const GROWTH = 4 * LARGE;
/** Between a state's key and the names of its parts. */
const SEPARATOR = "#";
const PART_NAME = /^[A-Za-z]\w{0,40}$/;

export type Texts = Map<string, string>;
export type Changes = Map<string, string | undefined>;

export const isPartKey = (key: string): boolean => key.includes(SEPARATOR);

/**
 * The text of a state, or of a large field of it, which then has a key of its own in the store: a deed
 * writes what it has changed, and not all that its player has.
 */
export class Part {
  private readonly parts = new Map<string, Part>();
  /** What the text was made of. Nothing until somebody has looked twice. */
  private trace: unknown[] | undefined;
  private looks = 0;
  /** Up to this length none of its own fields is large. */
  private measured = LARGE;

  constructor(
    private readonly key: string,
    /** As the store has it; nothing before its first write. */
    private text?: string,
  ) {}

  /** The value of its text, with the parts that have texts of their own. */
  read(texts: Texts): unknown {
    return decode(this.text!, (name) => {
      const key = this.key + SEPARATOR + name;
      const part = new Part(key, texts.get(key));
      if (part.text === undefined) throw new Error(`its part ${name} is missing`);
      this.parts.set(name, part);
      return part.read(texts);
    });
  }

  /** Enters all that is no longer as the store has it. */
  write(value: unknown, changes: Changes): void {
    if (this.trace && follow(value, this.trace) > 0) return;
    this.trace = undefined;
    let text = this.encode(value, changes);
    if (text !== this.text) {
      if (text.length > this.measured) {
        if (this.divide(value)) text = this.encode(value, changes);
        this.measured = text.length + GROWTH;
      }
      changes.set(this.key, text);
      this.text = text;
    }
    if (this.parts.size === 0 && text.length > LARGE && this.looks++ > 0)
      this.trace = traceOf(value);
  }

  erase(changes: Changes): void {
    changes.set(this.key, undefined);
    for (const part of this.parts.values()) part.erase(changes);
  }

  private encode(value: unknown, changes: Changes): string {
    const names = new Set<string>();
    for (const [name, part] of this.parts) {
      const field = isHolder(value) ? value[name] : undefined;
      if (typeof field !== "object" || field === null) continue;
      part.write(field, changes);
      names.add(name);
    }
    // What cannot be put into text leaves the store as it is, and that still names the parts that have gone.
    const text = encode(value, names);
    for (const [name, part] of this.parts) {
      if (names.has(name)) continue;
      part.erase(changes);
      this.parts.delete(name);
    }
    return text;
  }

  /** Whether a field has become large. */
  private divide(value: unknown): boolean {
    if (!isHolder(value)) return false;
    const isLarge = (field: unknown) =>
      typeof field === "object" && field !== null && encode(field).length > LARGE;
    const names = Object.keys(value).filter(
      (name) => PART_NAME.test(name) && !this.parts.has(name) && isLarge(value[name]),
    );
    for (const name of names) this.parts.set(name, new Part(this.key + SEPARATOR + name));
    return names.length > 0;
  }
}

/** What leaves no trace is like nothing, and is compared by its text. */
const UNLIKE = Symbol();

/** All that the value holds, in one row: also its classes, and the order of the fields, which a dictionary keeps. */
function traceOf(value: unknown, trace: unknown[] = []): unknown[] {
  if (typeof value !== "object" || value === null) {
    trace.push(value);
  } else if (Array.isArray(value)) {
    trace.push(Array.prototype, value.length);
    for (const one of value) traceOf(one, trace);
  } else if (value instanceof Map) {
    trace.push(Map.prototype);
    traceOf([...value], trace);
  } else if (isHolder(value)) {
    const names = Object.keys(value);
    trace.push(Object.getPrototypeOf(value), names.length);
    for (const name of names) {
      trace.push(name);
      traceOf(value[name], trace);
    }
  } else {
    trace.push(UNLIKE);
  }
  return trace;
}

/** Where the trace goes on behind the value, or -1 if that is no longer what has left it. */
function follow(value: unknown, trace: readonly unknown[], start = 0): number {
  let at = start;
  if (typeof value !== "object" || value === null) return trace[at] === value ? at + 1 : -1;
  if (trace[at++] !== Object.getPrototypeOf(value)) return -1;
  if (value instanceof Map) return follow([...value], trace, at);
  if (Array.isArray(value)) {
    if (trace[at++] !== value.length) return -1;
    for (let place = 0; place < value.length && at >= 0; place++)
      at = follow(value[place], trace, at);
    return at;
  }
  const names = Object.keys(value);
  if (trace[at++] !== names.length) return -1;
  for (const name of names) {
    if (trace[at++] !== name) return -1;
    at = follow((value as Record<string, unknown>)[name], trace, at);
    if (at < 0) return -1;
  }
  return at;
}
