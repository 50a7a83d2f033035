import type { UIComponent, UIObject } from "../../../../engine";

/** What a tap closes a view by. */
export interface Closers {
  mask?: UIObject | null;
  button?: UIObject | null;
}

/** A frame enters them for its component, and the view's base wires them. */
export const closers = new WeakMap<UIComponent, Closers>();
