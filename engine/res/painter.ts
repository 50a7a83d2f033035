import type { AnyPicture } from "./drawing";
import type { Puppet } from "./puppet";

type Answer<T> = T | undefined | Promise<T | undefined>;

/**
 * Draws what stands behind an address that the manifest does not list, always the same for the same
 * address. An answer may come at once or later; for none the engine shows a plain stand-in. A
 * painter that throws makes the load fail.
 */
export interface Painter {
  picture(url: string): Answer<AnyPicture>;
  puppet(url: string): Answer<Puppet>;
  /** Fetches what it needs to answer for every figure at once. */
  prepareFigures?(): Promise<unknown>;
}

let current: Painter = { picture: () => undefined, puppet: () => undefined };

export const painter = (): Painter => current;

/** Answers the painter that it replaces. */
export function setPainter(next: Painter): Painter {
  const before = current;
  current = next;
  return before;
}
