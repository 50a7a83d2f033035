import type { UIComponent, UIObject } from "../../../../engine";

/** What a tap closes a view by. */
export interface Closers {
  mask?: UIObject | null;
  button?: UIObject | null;
}

/** A frame enters them for its component, and the view's base wires them. */
export const closers = new WeakMap<UIComponent, Closers>();

/** What is done when a view leaves the screen, while it still stands there. */
export const farewells = new WeakMap<UIComponent, (view: UIComponent) => void>();
