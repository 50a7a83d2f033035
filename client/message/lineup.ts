import type { FormationOne } from "./game/FormationMsg";
import type { Seen } from "./seen";

/** In a formation, the pet id that stands for the hero. No pet has it. */
export const HERO_ID = 1;
/** The only formation type there is. */
export const DEFAULT_FORMATION = 1;
/** Two rows of three, numbered from 1. */
export const LINEUP_SLOTS = 6;
/** Slot to position in a fight, both from 1. Slots count from the left, positions from the middle. */
export const FIGHT_POSITION_OF_SLOT: ReadonlyMap<number, number> = new Map([
  [1, 2],
  [2, 1],
  [3, 3],
  [4, 5],
  [5, 4],
  [6, 6],
]);

export function formationOf<One extends Seen<FormationOne>>(
  data: { readonly formationArr: readonly One[] },
  type = DEFAULT_FORMATION,
): One | undefined {
  if (type !== DEFAULT_FORMATION) return undefined;
  return data.formationArr.find((formation) => formation.formation_type === type);
}
