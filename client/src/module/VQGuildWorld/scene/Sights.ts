import { type DisplayNode, Rectangle } from "../../../../../engine";

/** What a thing may reach beyond its place, so that it does not pop up at the edge of the screen. */
const REACH = 180;

interface Sight<T> {
  x: number;
  y: number;
  reach: number;
  make: () => T;
  node?: T;
}

/**
 * Things at places of the map. Each is made when it comes near the view, and gone when it has left:
 * what is out of sight costs nothing.
 */
export class Sights<T extends DisplayNode> {
  private readonly sights = new Map<string | number, Sight<T>>();
  private readonly view = new Rectangle();

  /** In place of what has had the key. */
  put(key: string | number, x: number, y: number, make: () => T, reach = REACH): void {
    this.remove(key);
    const sight: Sight<T> = { x, y, reach, make };
    this.sights.set(key, sight);
    this.see(sight);
  }

  remove(key: string | number): void {
    this.sights.get(key)?.node?.dispose();
    this.sights.delete(key);
  }

  has(key: string | number): boolean {
    return this.sights.has(key);
  }

  /** None while it is out of sight. */
  get(key: string | number): T | undefined {
    return this.sights.get(key)?.node;
  }

  /** Those that are near the view. */
  *shown(): IterableIterator<[key: string | number, node: T]> {
    for (const [key, { node }] of this.sights) if (node) yield [key, node];
  }

  /** `view` is the part of the map that can be seen. */
  look(view: Rectangle): void {
    this.view.setTo(view.x, view.y, view.width, view.height);
    for (const sight of this.sights.values()) this.see(sight);
  }

  clear(): void {
    for (const { node } of this.sights.values()) node?.dispose();
    this.sights.clear();
  }

  /** Nothing is in view any more, and nothing is left. */
  close(): void {
    this.clear();
    this.view.setTo(0, 0, 0, 0);
  }

  private see(sight: Sight<T>): void {
    const { view } = this;
    const { x, y, reach } = sight;
    const isNear =
      view.width > 0 &&
      x > view.x - reach &&
      x < view.right + reach &&
      y > view.y - reach &&
      y < view.bottom + reach;
    if (isNear === (sight.node !== undefined)) return;
    sight.node?.dispose();
    sight.node = isNear ? sight.make() : undefined;
  }
}
