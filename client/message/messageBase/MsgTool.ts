const DAY_SECONDS = 86_400;
const ZONE_SECONDS = 8 * 3600; // the game's days are those of UTC+8
/** A record's slot and id are its own, and a parsed text must not reach into its class. */
const NEVER_COPIED = ["createguid", "msgId", "__proto__"];

type Bag = Record<string, unknown>;
type Missing = null | undefined;

/** What a list or dictionary holds: plain values, or records of a class. */
export type ElementKind =
  | NumberConstructor
  | StringConstructor
  | BooleanConstructor
  | (new () => object);

/** Copies out of received records, which are cleared after their listeners. Always `b` into `a`. */
export class MsgTool {
  /**
   * Copies numbers, texts and flags, and fills the records nested in `a`; lists and dictionaries
   * are left to the caller. With `isA` only the fields that `a` already has are taken.
   */
  static copyDataB2A<T extends object>(a: T, b: object | Missing, isA = false): T {
    if (b == null) return a;
    if (!isObject(a) || !isObject(b)) throw new Error("copyDataB2A 的参数 不是 Object 类型");
    copydata(a, b, isA);
    return a;
  }

  static copyDataB2A_1<T extends object>(a: T, b: object | Missing): T {
    return MsgTool.copyDataB2A(a, b);
  }

  /** Fills a nested record. */
  static copyDataB2A_2(a: object, b: object | Missing, flag = false): void {
    MsgTool.copyDataB2A(a, b, flag);
  }

  /** Refills the list `a`. Records become new objects of `cla`, and gaps between them close. */
  static copyDataArrB2A(cla: ElementKind, a: unknown[], b: readonly unknown[] | Missing): void {
    if (b == null) return;
    const isPlain = isPlainKind(cla);
    for (const element of emptyFor(a, b)) {
      if (isPlain) a.push(element);
      else if (element != null) a.push(fill(new cla(), element));
    }
  }

  static copyDataArrB2A_2(
    cla: ElementKind,
    a: unknown[][],
    b: readonly (readonly unknown[] | Missing)[] | Missing,
  ): void {
    if (b == null) return;
    for (const inner of emptyFor(a, b)) a.push(listOf(cla, inner));
  }

  /** Copies a dictionary over `a`, which keeps the keys that `b` lacks. */
  static copyDataObj(cla: ElementKind, a: object, b: object | Missing): void {
    if (b == null) return;
    const isPlain = isPlainKind(cla);
    for (const [key, value] of pairsFor(a, b)) {
      if (isPlain) (a as Bag)[key] = value;
      else if (value != null) (a as Bag)[key] = fill(new cla(), value);
    }
  }

  /** Makes the dictionary `a` a copy of `b`. */
  static copyDataObj2(cla: ElementKind, a: object, b: object | Missing): void {
    if (b == null) return;
    const source = Object.fromEntries(pairsFor(a, b));
    for (const key of Object.keys(a)) delete (a as Bag)[key];
    MsgTool.copyDataObj(cla, a, source);
  }

  /** Copies a dictionary of lists over `a`, key by key. */
  static copyDataObjArr(cla: ElementKind, a: object, b: object | Missing): void {
    if (b == null) return;
    for (const [key, list] of pairsFor(a, b)) (a as Bag)[key] = listOf(cla, list as unknown[]);
  }

  /** The value of a JSON text; null for an empty text and, with a console error, a malformed one. */
  static getJsonData<T = unknown>(jsonStr: string | Missing): T | null {
    if (!jsonStr) return null;
    try {
      return JSON.parse(jsonStr) as T;
    } catch (failure) {
      const { message, stack } = failure as Error;
      console.error(`JSON转换异常，转换原字符串：${jsonStr} <br> ${message} <br> ${stack}`);
      return null;
    }
  }

  /** Whether two times in seconds lie on one calendar day. */
  static inSameDay(t1: number, t2: number): boolean {
    const dayOf = (time: number): number => Math.floor((time + ZONE_SECONDS) / DAY_SECONDS);
    return dayOf(t1) === dayOf(t2);
  }
}

/** A deep copy of plain data. Objects come back without their class. */
export function deepClone<T>(obj: T): T {
  if (!isObject(obj)) return obj;
  if (obj instanceof Date) return new Date(obj.getTime()) as T;
  if (Array.isArray(obj)) return obj.map(deepClone) as T;
  return Object.fromEntries(Object.entries(obj).map(([key, v]) => [key, deepClone(v)])) as T;
}

function copydata(a: Bag, b: Bag, isA: boolean): void {
  for (const key of Object.keys(isA ? a : b)) {
    if (NEVER_COPIED.includes(key)) continue;
    const value = b[key];
    const held = a[key];
    if (value == null || typeof held === "function") continue;
    if (!isObject(value)) {
      if (!isObject(held) && typeof value !== "function") a[key] = value;
    } else if (isRecord(held) && held !== value) {
      fill(held, value);
    } else if (isRecord(value) && key in a && (held == null || held === value)) {
      a[key] = fill(new (value.constructor as new () => object)(), value);
    }
  }
}

function fill(target: object, source: object): object {
  if ("copydata" in target && typeof target.copydata === "function") target.copydata(source);
  else MsgTool.copyDataB2A(target, source);
  return target;
}

function listOf(cla: ElementKind, source: readonly unknown[] | Missing): unknown[] {
  const list: unknown[] = [];
  MsgTool.copyDataArrB2A(cla, list, source);
  return list;
}

/** Empties the target and gives the elements to copy, also when both are one list. */
function emptyFor<T>(a: unknown[], b: readonly T[]): readonly T[] {
  if (!Array.isArray(a) || !Array.isArray(b)) {
    throw new Error("copyDataArrB2A 的参数 不是 Array 类型");
  }
  const source: T[] = a === b ? [...b] : b;
  a.length = 0;
  return source;
}

function pairsFor(a: object, b: object): [string, unknown][] {
  if (!isObject(a) || !isObject(b)) throw new Error("copyDataObjB2A 的参数 不是 object 类型");
  return Object.entries(b).filter(([key]) => key !== "__proto__");
}

function isPlainKind(cla: ElementKind): boolean {
  return cla === Number || cla === String || cla === Boolean;
}

function isObject(value: unknown): value is Bag {
  return typeof value === "object" && value !== null;
}

/** An object of one of our classes: no list, dictionary, map or date. */
function isRecord(value: unknown): value is Bag {
  if (Object.prototype.toString.call(value) !== "[object Object]") return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype !== null && prototype !== Object.prototype;
}
