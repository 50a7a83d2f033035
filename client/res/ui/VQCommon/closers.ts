import type { UIComponent, UIObject } from "../../../../engine";

/** Longer than there is between the taps of a double one, and farther than they lie apart. */
export const DOUBLE_TAP = { ms: 300, reach: 100 };

/** What a tap closes a view by. */
export interface Closers {
  mask?: UIObject | null;
  button?: UIObject | null;
}

/** A frame enters them for its component, and the view's base wires them. */
export const closers = new WeakMap<UIComponent, Closers>();

/** What is done when a view leaves the screen, while it still stands there. */
export const farewells = new WeakMap<UIComponent, (view: UIComponent) => void>();
