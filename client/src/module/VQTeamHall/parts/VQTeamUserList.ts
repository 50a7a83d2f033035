/*
 * Pairs each seat cell with the member of the same index in the room. refresh reads the room anew,
 * and without one each seat is drawn as free.
 */
import { releaseOwner } from "../../../../../engine";
import type { HallSeat } from "../../../../res/ui/VQTeamHall";
import { OtherPlayerMgr } from "../../VQOtherPlayer/OtherPlayerMgr";
import { VQTeamCtrl } from "../../VQTeam/VQTeamCtrl";
import { showSeat } from "./showSeat";

/** The members of the room, each below his column. */
export class VQTeamUserList {
  /** `seats` in the order of the room's. */
  constructor(private readonly seats: readonly HallSeat[]) {
    // The seat's number is bound, not the member, so a press finds whoever sits there by then.
    seats.forEach((cell, seat) => cell.setClick(() => this.onClickSeat(seat)));
  }

  refresh(): void {
    const { data } = VQTeamCtrl;
    const room = data.getRoom();
    this.seats.forEach((cell, seat) => {
      const user = room?.teamMembers[seat];
      showSeat(cell, user, room?.teamLeader.username);
      // Must follow showSeat, which hides the bubble.
      cell.m_chatting.visible = Boolean(user && data.heroChatState.get(user.username));
    });
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private onClickSeat(seat: number): void {
    const user = VQTeamCtrl.data.getRoom()?.teamMembers[seat];
    if (user) OtherPlayerMgr.ins.getOtherInfo(user.username);
  }
}
