import type { DisplayNode } from "../../../../engine";

/** The views that show something alone, until a tap: notices keep clear of it. */
export const celebrated = new WeakSet<DisplayNode>();
