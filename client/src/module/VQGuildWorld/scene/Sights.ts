import { type DisplayNode, Rectangle } from "../../../../../engine";

/** What a thing may reach beyond its place, so that it does not pop up at the edge of the screen. */
const REACH = 180;

/** So many that have just left the view are kept: a finger that drags the map soon turns back. */
const MOST_RESTING = 100;

interface Sight<T> {
  x: number;
  y: number;
  reach: number;
  make: () => T;
  node?: T;
  /** Where the node was and goes back to. While it rests it is on no layer. */
  resting?: { node: T; layer: DisplayNode; at: number };
}

/**
 * Things at places of the map. Each is made when it comes near the view, and taken away when it has
 * left: what is out of sight costs nothing.
 */
export class Sights<T extends DisplayNode> {
  private readonly sights = new Map<string | number, Sight<T>>();
  private readonly view = new Rectangle();
  /** The longest out of view first. */
  private readonly resting = new Set<Sight<T>>();

  /** In place of what has had the key. */
  put(key: string | number, x: number, y: number, make: () => T, reach = REACH): void {
    this.remove(key);
    const sight: Sight<T> = { x, y, reach, make };
    this.sights.set(key, sight);
    this.see(sight);
  }

  remove(key: string | number): void {
    const sight = this.sights.get(key);
    if (!sight) return;
    sight.node?.dispose();
    this.forget(sight);
    this.sights.delete(key);
  }

  has(key: string | number): boolean {
    return this.sights.has(key);
  }

  /** None while it is out of sight: it will be made anew, since whoever asks for it has news for it. */
  get(key: string | number): T | undefined {
    const sight = this.sights.get(key);
    if (sight) this.forget(sight);
    return sight?.node;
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
    for (const sight of this.resting) this.forget(sight);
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
    if (isNear) sight.node = this.wake(sight) ?? sight.make();
    else this.rest(sight);
  }

  private rest(sight: Sight<T>): void {
    const { node } = sight;
    const layer = node?.parent;
    sight.node = undefined;
    if (!node || !layer) return node?.dispose();
    sight.resting = { node, layer, at: layer.getChildIndex(node) };
    node.removeFromParent();
    this.resting.add(sight);
    const [oldest] = this.resting;
    if (this.resting.size > MOST_RESTING) this.forget(oldest);
  }

  private wake(sight: Sight<T>): T | undefined {
    const { resting } = sight;
    if (!resting) return undefined;
    const { node, layer, at } = resting;
    sight.resting = undefined;
    this.resting.delete(sight);
    return layer.addChildAt(node, Math.min(at, layer.numChildren));
  }

  private forget(sight: Sight<T>): void {
    sight.resting?.node.dispose();
    sight.resting = undefined;
    this.resting.delete(sight);
  }
}
