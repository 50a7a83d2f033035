import type { UIComponent } from "../../../../engine";

/** The views that `celebration` has made: notices keep clear of what they show. */
export const celebrated = new WeakSet<UIComponent>();
