import { Component } from "../component";
import type { Make } from "../declare";
import { packages, type PackageItem } from "../packages";
import type { UIObject } from "../UIObject";

/** A kind of cell: its declaration, or its address "ui://Package/Component". */
export type CellKind = Make | string;

/** Makes a list's cells, and keeps those that are out of use. */
export class CellPool<Cell extends UIObject> {
  private readonly kinds: PackageItem[];
  private readonly byURL = new Map<string, PackageItem>();
  private readonly madeBy = new WeakMap<UIObject, PackageItem>();
  private readonly spare = new Set<Cell>();

  constructor(kinds: readonly Make[]) {
    this.kinds = [...kinds];
    for (const kind of kinds) {
      if (kind instanceof Component && !this.byURL.has(kind.url)) this.byURL.set(kind.url, kind);
    }
  }

  /** A component that the list declares is made as declared there, however it is named. */
  resolve(kind?: CellKind): PackageItem {
    if (kind === undefined) return this.kinds[0];
    if (typeof kind === "string") {
      return this.known(kind, { create: () => packages.createObjectFromURL(kind) });
    }
    return kind instanceof Component && !this.kinds.includes(kind)
      ? this.known(kind.url, kind)
      : kind;
  }

  /** Nothing for a cell that was made elsewhere. */
  kindOf(cell: UIObject): PackageItem | undefined {
    return this.madeBy.get(cell);
  }

  take(kind: PackageItem): Cell {
    for (const cell of this.spare) {
      // Somebody may have disposed of it, or put it to use elsewhere.
      if (cell.isDisposed || cell.parent) this.spare.delete(cell);
      else if (this.kindOf(cell) === kind && this.spare.delete(cell)) return cell;
    }
    const cell = kind.create() as Cell;
    this.madeBy.set(cell, kind);
    return cell;
  }

  give(cell: Cell): void {
    if (!this.madeBy.has(cell)) return cell.dispose();
    cell.removeFromParent();
    this.spare.add(cell);
  }

  dispose(): void {
    for (const cell of this.spare) if (!cell.parent) cell.dispose();
    this.spare.clear();
  }

  private known(url: string, otherwise: PackageItem): PackageItem {
    if (!this.byURL.has(url)) this.byURL.set(url, otherwise);
    return this.byURL.get(url) ?? otherwise;
  }
}
