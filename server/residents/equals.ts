import type { Player } from "../Player";

/** So many try their luck with whom nobody equals. */
const BRAVEST = 10;

/**
 * Of these residents the ones whose power is between two parts of his. Where he has outgrown them all,
 * the strongest still come.
 */
export function equalsOf(
  { data }: Player,
  residents: readonly Player[],
  [weakest, strongest]: readonly [number, number],
): Player[] {
  const powerOf = (one: Player) => one.seen.combatPower / data.combatPower;
  const able = residents.filter((one) => powerOf(one) <= strongest);
  const equals = able.filter((one) => powerOf(one) >= weakest);
  if (equals.length > 0) return equals;
  return able.toSorted((a, b) => powerOf(b) - powerOf(a)).slice(0, BRAVEST);
}
