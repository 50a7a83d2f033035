/*
 * Fills a member's cell from the room's data and hides it where the seat has nobody; hp counts in
 * hundredths of a percent, so 10000 is a full bar.
 */
import type { TeamHead } from "../../../res/ui/VQTeamFight";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

const PERCENT = 100;

/** A member below the scene, or nobody. */
export function showTeamHead(cell: TeamHead, seat: number, hp: number): void {
  const user = VQTeamCtrl.data.getRoom()?.teamMembers.at(seat);
  cell.visible = user !== undefined;
  if (!user) return;
  cell.m_head.setOtherHead(user.headIcon, 0, 0, 0, user.sex);
  cell.m_name.text = user.nickname;
  cell.m_hp.max = PERCENT * PERCENT;
  cell.m_hp.value = hp;
  showPercent(cell, hp);
}

/**
 * Rounded up, so a member with any hp left never shows 0%: 1 gives 1%, 5001 gives 51%.
 */
export function showPercent(cell: TeamHead, hp: number): void {
  cell.m_percent.text = `${Math.ceil(hp / PERCENT)}%`;
}
