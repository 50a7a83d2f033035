/*
 * Draws treasure chests by rank. A rank picks a row of materials from `looks`, `coffer` paints the
 * chest from it, and `chest` adds finery behind it for the higher ranks. The record at the end
 * binds each rank to a key.
 */
import { at, ink } from "../../svg";
import {
  azure,
  both,
  box,
  cinnabar,
  copper,
  disc,
  gold,
  iron,
  jade,
  shape,
  shine,
  silver,
  wood,
  type Material,
} from "../brush";

/**
 * `trim` colours the two bands and also the crown that `chest` adds.
 */
interface ChestLook {
  body: Material;
  trim: Material;
  lock: Material;
}

/**
 * The order is the rank: row 0 is rank 1, so a row put in between shifts all later ones.
 */
const looks: ChestLook[] = [
  { body: wood, trim: iron, lock: iron },
  { body: iron, trim: copper, lock: copper },
  { body: silver, trim: azure, lock: gold },
  { body: gold, trim: cinnabar, lock: silver },
  { body: jade, trim: gold, lock: cinnabar },
];

/**
 * The lid ends at y -2 and the box starts at -4, so no gap shows between them. The bands run from
 * -39 to 39 and therefore cross both.
 */
const coffer = ({ body, trim, lock }: ChestLook): string =>
  shape("M-44-2V-14C-44-34-32-40-18-40H18C32-40 44-34 44-14V-2Z", body.fill) +
  box(-44, -4, 88, 43, 5, body.fill) +
  shine("M-38-12C-38-28-30-34-20-35H4C-14-30-26-24-28-10Z", 0.35) +
  both(
    box(19, -39, 12, 78, 0, trim.fill, 4) +
      disc(25, -22, 2.6, trim.light, 0) +
      disc(25, 26, 2.6, trim.light, 0),
  ) +
  box(-13, -16, 26, 29, 6, lock.fill) +
  disc(0, -4, 5, ink, 0) +
  box(-2, -3, 4, 10, 1, ink, 0);

const wings = both(shape("M30 2C44 0 50-16 48-31C44-29 42-27 40-24C38-33 33-37 28-37Z", "#FFFFFF"));

/** A chest of rank 1 to 5: wood, iron, silver, gold and jade. The best two wear a crown. */
export function chest(rank: number): string {
  // Ranks above 5 get the last row, so 7 draws jade. Nothing guards the lower end: rank must be a
  // whole number from 1 up.
  const look = looks[Math.min(rank, looks.length) - 1]!;
  if (rank < 4) return coffer(look);
  const crown = shape("M-21-27L-26-46L-12-37L0-47L12-37L26-46L21-27Z", look.trim.fill);
  // Wings and crown go first so that the chest hides their roots. Shrunk and lowered, its lid tops
  // out near y -29, just above the crown's foot at -27.
  return (rank > 4 ? wings : "") + crown + at(0, 6, coffer(look), { scale: 0.88 });
}

export const chests = {
  chestWood: () => chest(1),
  chestIron: () => chest(2),
  chestSilver: () => chest(3),
  chestGold: () => chest(4),
  chestJade: () => chest(5),
};
