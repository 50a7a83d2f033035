import type { unionMine } from "../../../../message/vq/unionWorks";
import { VQGuildMineTbl } from "../../../tbl";
import { countMeeting, type Pet, requirementsOf, suffice } from "./needs";

/** The smallest team that suffices, so that others are left for other sites; nobody where none does. The first pets go first. */
export function smallestTeam<P extends Pet>(pets: readonly P[], site: unionMine): P[] {
  const most = VQGuildMineTbl.getCfg(site.id)?.petnum ?? 0;
  // More of those that meet the same needs would only be more of the same.
  const alike = new Map<string, P[]>();
  for (const pet of pets) {
    const meets = requirementsOf(site)
      .map((need) => countMeeting(need, [pet]))
      .join();
    alike.set(meets, [...(alike.get(meets) ?? []), pet].slice(0, most));
  }
  const few = pets.filter((pet) => [...alike.values()].some((some) => some.includes(pet)));
  for (let size = 1; size <= most; size++)
    for (const team of teamsOf(few, size)) if (suffice(team, site)) return team;
  return [];
}

function* teamsOf<P>(pets: readonly P[], size: number): Generator<P[]> {
  if (size === 0) return yield [];
  for (const [at, pet] of pets.entries())
    for (const others of teamsOf(pets.slice(at + 1), size - 1)) yield [pet, ...others];
}
