/*
 * Finds the monsters of a vault room through the level and group tables, and puts them on their
 * places on screen. The two functions share no state: a caller takes the list from the first and
 * may hand it to the second.
 */
import type { Crew } from "../../../../res/ui/VQQinLing";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../../tbl";
import { showMonster } from "../../../utils/VQViewUtils";
import { fightAt } from "../rules";

const FRONT_SCALE = 1.5;
const BEHIND_SCALE = 1.15;

interface RoomBoss {
  name: string;
  /** Of `VQMonsterGroup`. */
  group: number;
  monsters: number[];
}

/** Who stands in a room of the vault. */
export function roomBoss(phase: number, level: number): RoomBoss | undefined {
  const row = VQMainLevelTbl.getCfg(fightAt(phase, level));
  const group = VQMonsterGroupTbl.getCfg(row?.monsterGroup ?? 0);
  // Undefined if either row is missing, so callers must bear a room without a boss.
  return row && group && { name: row.name, group: group.group_id, monsters: group.monster };
}

/** An empty list clears the place. */
export function showCrew(crew: Crew, monsters: readonly number[]): void {
  // Empty places are dropped before the rest are dealt out: [0, 5, 7] puts 5 in front, 7 on the
  // left and nobody on the right. A fourth monster would find no place.
  const [front, ...behind] = monsters.filter((id) => id > 0);
  const places = [crew.m_front, crew.m_left, crew.m_right];
  for (const [at, place] of places.entries()) {
    place.removeChildren(true);
    const monster = [front, ...behind].at(at);
    if (at < monsters.length && monster)
      void showMonster(monster, place, at === 0 ? FRONT_SCALE : BEHIND_SCALE);
  }
}
