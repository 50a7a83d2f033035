import type { Cell } from "./room";

export type Value = number | boolean | string | number[] | string[];
export type Properties = Record<string, Value | undefined>;

/** An object of a map, its places in cells of the map. */
export interface MapObject {
  /** The word behind `WorldObject_`, or `light`. */
  kind: string;
  /** What it is, for people. */
  name: string;
  /** The cell in whose middle it stands; of an area the first one. */
  at: Cell;
  /** The cells by which something goes, `at` among them. */
  line?: Cell[];
  /** Columns and rows of an area. */
  size?: [columns: number, rows: number];
  properties?: Properties;
}

/** Collects the objects of a map and numbers them, so that one can name another. */
export class Objects {
  readonly list: MapObject[] = [];

  /** The `Oid` that the next object gets. */
  get next(): number {
    return this.list.length + 1;
  }

  /** Adds an object and returns its `Oid`. */
  add(kind: string, name: string, at: Cell, more: Omit<Partial<MapObject>, "kind"> = {}): number {
    const Oid = this.next;
    this.list.push({ kind, name, at, ...more, properties: { Oid, ...more.properties } });
    return Oid;
  }
}
