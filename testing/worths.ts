/** A material of each quality, from 1, in jade: docs/world.md, 3.4. */
export const WORTHS = [0, 0.2, 0.5, 2, 10, 40, 150, 500];
