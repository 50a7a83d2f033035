const MOST_KEPT = 10;

/** A whole fight is large. Of those that were watched the latest stay for a second look; the others' ids. */
export const oldReplays = (ids: Iterable<string>): string[] => [...ids].slice(0, -MOST_KEPT);
