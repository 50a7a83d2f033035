/*
 * Ties the shared mate finder to the player's current team room. The overrides read the room, the
 * invitation times and the recruiting lines from VQTeamCtrl, and send invitations and recruiting
 * calls back through it. Opening the view registers the listeners first and then asks for the
 * invite list, so an answer finds them in place. Later room changes either close the view or may
 * ask for the list again.
 */
import type { RecruitChannel } from "../../../../message/enums";
import { UI_VQTeamFindTeammateView } from "../../../../res/ui/VQTeam";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { MateFinder } from "../../VQTeamBtn/MateFinder";
import { whyNotLeader } from "../../VQTeamBtn/rules";
import { VQTeamCtrl } from "../VQTeamCtrl";

/** Friends, guild members and neighbours who could come along. */
export class VQTeamFindTeammateView extends MateFinder {
  static override ui = UI_VQTeamFindTeammateView;

  protected get lastRecruitTime(): number {
    const { data } = VQTeamCtrl;
    // The later of the two times counts: with 100 here and 160 on the room the result is 160.
    // Without a room the second is 0, so the first stands.
    return Math.max(data.lastRecruitTime, data.getRoom()?.publishTime ?? 0);
  }

  /** A member may invite where the leader lets him; to cry out is the leader's. */
  protected override whyNoRecruit(): string | undefined {
    // The leader check comes first; the inherited reasons are looked at only when it yields null
    // or undefined.
    return whyNotLeader(VQTeamCtrl.data.isLeader()) ?? super.whyNoRecruit();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_TEAM_INVITE_LIST_RECEIVE, this, this.onReceiveInviteList)
      .on(EventName.VQ_TEAM_INVITE_SUCCESS, this, this.update)
      .on(EventName.VQ_TEAM_ROOM_INFO_UPDATE, this, this.onRoomChanged)
      .on(EventName.VQ_TEAM_ENTER_HALL, this, this.onRoomChanged);
    super.onEnable();
    this.inquire();
  }

  protected lineOf(id: number): { id: number; recruitment: string } | undefined {
    return VQTeamCtrl.getTeamChatCfg(VQTeamCtrl.getCurrTeamBattleType(), id);
  }

  protected members(): readonly string[] {
    return VQTeamCtrl.data.getRoom()?.pos ?? [];
  }

  protected invitedAt(username: string): number {
    return VQTeamCtrl.data.userInviteTime.get(username) ?? 0;
  }

  protected invite(username: string): void {
    VQTeamCtrl.rSendTeamInvite(username);
  }

  protected publish(channel: RecruitChannel, chatId: number, text: string): void {
    const { myRoomId } = VQTeamCtrl.data;
    // Compared with undefined rather than tested for truth, so a room id of 0 would still be sent.
    if (myRoomId !== undefined) VQTeamCtrl.rTeamPublishRecruit(myRoomId, channel, chatId, text);
  }

  protected override inquire(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (room) VQTeamCtrl.rTeamInviteList(room.type, room.mainland, room.fightType);
  }

  /** Somebody has come along, or nobody is missing any more. */
  private onRoomChanged(): void {
    const room = VQTeamCtrl.data.getRoom();
    // The missing room must be ruled out first, since the other two tests read its fields.
    if (!room || room.isOfficial || !room.pos.includes("")) return this.close();
    if (this.lists(room.pos)) this.inquire();
  }
}
