import type { HallSeat } from "../../../../res/ui/VQTeamHall";
import { DC } from "../../../manager/DataCenter";
import { StringUtils } from "../../../utils/StringUtils";

interface SeatUser {
  username: string;
  nickname: string;
  headIcon: number;
  sex: number;
  combatPower: number;
  /** Of a room of team play: he still looks at the last run's cards, or his line is cut. */
  isFight?: boolean;
  isOnline?: boolean;
}

/** What keeps him, or else his power. The player himself is there, though his room was noted while he was away. */
export function seatNote({ username, combatPower, isFight, isOnline = true }: SeatUser): string {
  if (!isOnline && username !== DC.selfVo.username) return "掉线了";
  return isFight ? "还在翻牌" : `战力 ${StringUtils.convertNum(combatPower)}`;
}

/** A member below his column, or the free seat. */
export function showSeat(cell: HallSeat, user: SeatUser | undefined, leader = ""): void {
  cell.m_state.selectedIndex = Number(user !== undefined);
  cell.m_chatting.visible = false;
  cell.m_leader.visible = user?.username === leader;
  if (!user) return cell.m_head.clear();
  cell.m_head.setOtherHead(user.headIcon, 0, 0, 0, user.sex);
  cell.m_name.text = user.nickname;
  cell.m_power.text = seatNote(user);
}
