import type { Unit } from "../Unit";

/** Units that share all damage among them. */
export interface DamageShareBook {
  caster: Unit; // the host: when it leaves, the book ends for all
  units: Set<Unit>;
}

/** Takes the unit out of its book, and answers whether the book ended with that. */
export function unrefDamageShareBook(unit: Unit): boolean {
  const book = unit.damageShareBook;
  if (!book) return false;
  const hadMembers = book.units.size > 0;
  book.units.delete(unit);
  unit.damageShareBook = undefined;
  if (unit === book.caster) book.units.clear();
  return hadMembers && book.units.size === 0;
}
