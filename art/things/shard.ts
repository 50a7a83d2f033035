import { at, ink, inside, outline, path } from "../svg";
import { silver } from "./brush";
import { shardShape } from "./lettered";

/** A drawing broken into a fragment. */
export const shard = (drawing: string): string =>
  path(shardShape, silver.fill) +
  inside(path(shardShape, ink), at(2, 0, drawing, { scale: 1.05 })) +
  path(shardShape, "none", outline(ink, 5));
