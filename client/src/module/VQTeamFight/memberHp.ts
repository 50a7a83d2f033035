/*
 * Averages the health of a member's fighters, so that one number can stand beside his head.
 */
import { SEATS, TEAM_SLOT_HERO, TEAM_SLOT_SOUL_LAMP } from "../../../message/vq/teamData";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

const WHOLE = 10_000;

/** What is left of a member's fighters after that wave, in ten-thousandths; 0 for one without any. */
export function memberHp(seat: number, wave: number, addHp = 0): number {
  const { data } = VQTeamCtrl;
  const user = data.getRoom()?.teamMembers.at(seat);
  if (!user) return 0;
  const line = VQTeamCtrl.getLineByWave(wave);
  const left = data.fightLineHps.at(line - 1)?.at(wave - 1);
  const rows = user.pos.flatMap((slot, row) => {
    const isTaken =
      slot === TEAM_SLOT_HERO || slot === TEAM_SLOT_SOUL_LAMP || user.pet[slot - 1] !== undefined;
    if (!isTaken) return [];
    // Healths lie flat, SEATS to a row: with 3 seats, seat 1 reads entries 1, 4 and 7. Before the
    // first wave everybody is whole, and relief cannot lift a fighter above WHOLE.
    return wave === 0 ? WHOLE : Math.min((left?.[row * SEATS + seat] ?? 0) + addHp, WHOLE);
  });
  return rows.length === 0 ? 0 : Math.floor(rows.reduce((sum, hp) => sum + hp, 0) / rows.length);
}
