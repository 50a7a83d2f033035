/**
 * Holds the package name under which the arena's lists, results and venue register their
 * components.
 */
export const PACKAGE = "VQArena";
