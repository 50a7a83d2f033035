/** Holds cells against the types that the row classes declare, read from their source. */
import { readdirSync, readFileSync } from "node:fs";

const ROWS = new URL("../client/src/tbl/rows/", import.meta.url);

/** The names of `cells.ts`, spelled out down to the two kinds of key. */
const ALIASES: Record<string, string> = {
  ItemPair: "[ItemKey, number]",
  Drop: "[ItemKey, number] | [ItemKey, number, number]",
  AttrPair: "[AttrKey, number]",
  AttrMap: "Record<AttrKey, number>",
  Pair: "[number, number]",
};

export type CellTest = (cell: unknown) => boolean;

export interface KeyTests {
  ItemKey: CellTest;
  AttrKey: CellTest;
}

/** The type of each column as it is written, by sheet. */
export function readColumnTypes(): Map<string, Map<string, string>> {
  const sheets = new Map<string, Map<string, string>>();
  for (const file of readdirSync(ROWS)) {
    const source = readFileSync(new URL(file, ROWS), "utf8");
    for (const [, sheet, body] of source.matchAll(/^export class (\w+) [^{]*\{([^]*?)^\}/gm)) {
      const fields = [...body.matchAll(/^ {2}(\w+)!:([^;]+);/gm)];
      sheets.set(sheet, new Map(fields.map(([, column, type]) => [column, type.trim()])));
    }
  }
  return sheets;
}

/** Knows unions, lists, tuples, `Record` and the names of `cells.ts`. */
export function cellTest(type: string, keys: KeyTests): CellTest {
  const tokens = type.match(/\w+|\[\]|\S/g) ?? [];
  const take = (token: string) => tokens[0] === token && Boolean(tokens.shift());

  function union(): CellTest {
    const members = [list()];
    while (take("|")) members.push(list());
    return (cell) => members.some((test) => test(cell));
  }

  function list(): CellTest {
    let test = single();
    while (take("[]")) {
      const element = test;
      test = (cell) => Array.isArray(cell) && cell.every(element);
    }
    return test;
  }

  /** A place of a tuple may have a name: `[level: number, item: ItemKey]`. */
  function member(): CellTest {
    if (tokens[1] === ":") tokens.splice(0, 2);
    return union();
  }

  function upTo(closing: string): CellTest[] {
    const members = [member()];
    while (take(",")) members.push(member());
    if (!take(closing)) throw new Error(`cannot read the column type ${type}`);
    return members;
  }

  function single(): CellTest {
    const name = tokens.shift() ?? "";
    switch (name) {
      case "(":
        return upTo(")")[0];
      case "[": {
        const places = upTo("]");
        return (cell) =>
          Array.isArray(cell) &&
          cell.length === places.length &&
          places.every((test, i) => test(cell[i]));
      }
      case "Record": {
        take("<");
        const [key, value] = upTo(">");
        return (cell) =>
          typeof cell === "object" &&
          cell !== null &&
          !Array.isArray(cell) &&
          Object.entries(cell).every(([k, v]) => key(k) && value(v));
      }
      case "number":
      case "string":
      case "boolean":
        return (cell) => typeof cell === name;
      case "null":
        return (cell) => cell === null;
      case "Cell":
        return () => true;
      case "ItemKey":
      case "AttrKey":
        return keys[name];
      default:
        if (!(name in ALIASES)) throw new Error(`cannot read the column type ${type}`);
        return cellTest(ALIASES[name], keys);
    }
  }

  return union();
}
