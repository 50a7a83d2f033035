/*
 * Turns the team and the damage of its members into rows for the settlement. The player's own row
 * is read from DC.selfVo, a mate's from his TeamMate record, and the row with the most damage is
 * marked afterwards.
 */
import type { TeamMate } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";

/** What the settlement shows of a member. */
export interface SettlementRow {
  username: string;
  nickname: string;
  power: number;
  headIcon: number;
  cLv: number;
  sex: number;
  /** Nobody has done more. */
  mvp: boolean;
  damage: number;
}

export function makeRemoteTeamChapterPlayerInfo(info: TeamMate, damage = 0): SettlementRow {
  const { username, nickname, power, headIcon, cLv, sex } = info;
  return { username, nickname, power, headIcon, cLv, sex, mvp: false, damage };
}

export function makeLocalTeamChapterPlayerInfo(): SettlementRow {
  const { username, nickname, combatPower: power, headIcon, cLv, sex } = DC.selfVo;
  return { username, nickname, power, headIcon, cLv, sex, mvp: false, damage: 0 };
}

/** The team in fighting order, with its best member marked. */
export function settlementRows(
  players: readonly TeamMate[],
  harm: Record<string, number | undefined>,
): SettlementRow[] {
  // `harm` goes by username. Whoever is missing there counts as 0: here through `??`, for a mate
  // through the default of `damage`.
  const rows = players.map((mate) =>
    mate.username === DC.selfVo.username
      ? { ...makeLocalTeamChapterPlayerInfo(), damage: harm[mate.username] ?? 0 }
      : makeRemoteTeamChapterPlayerInfo(mate, harm[mate.username]),
  );
  const most = Math.max(...rows.map(({ damage }) => damage));
  // Damages of 0, 500 and 500 mark the second row alone, since find stops at the first. If nobody
  // did damage, or the team is empty (Math.max gives -Infinity), no row is marked.
  const best = most > 0 && rows.find(({ damage }) => damage === most);
  if (best) best.mvp = true;
  return rows;
}
