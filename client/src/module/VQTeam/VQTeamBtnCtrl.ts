/*
 * Adds up the waiting letters of two sources, `VQTeamCtrl.data` and `VQQinLingMgr`, for one
 * button. Nothing is listened to until the main view is first entered; from then on a change in
 * either source leads to `updateCount` with the index of its kind. The totals are read afresh from
 * both sources, so no tally is kept here.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { LetterBtnCtrl } from "../VQTeamBtn/LetterBtnCtrl";
import { VQQinLingMgr } from "../VQQinLing/VQQinLingMgr";
import { VQTeamCtrl } from "./VQTeamCtrl";

/**
 * The same order as the pair from `count()`; change both together.
 */
const [INVITATIONS, APPLICATIONS] = [0, 1];

/** The floating button for the letters of team play and of the vault trial. */
export class VQTeamBtnCtrl extends LetterBtnCtrl {
  static get ins(): VQTeamBtnCtrl {
    return single(VQTeamBtnCtrl);
  }

  protected readonly conflictViewNames = [
    UINameConst.VQTeamInviteListView.uiName,
    UINameConst.VQFastBoomView.uiName,
    UINameConst.VQTeamApplyingView.uiName,
  ];
  protected readonly look = 0;

  constructor() {
    super();
    E.ins.once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.onlogin);
  }

  override onlogin(): void {
    super.onlogin();
    // The last event may come without a flag, which then counts as no new arrival.
    E.ins
      .on(EventName.VQ_TEAM_INVITE_LETTER_CHANGED, this, this.onInvitations)
      .on(EventName.VQ_QIN_LING_ON_INVITE_UPDATE, this, this.onInvitations)
      .on(EventName.VQ_TEAM_APPLY_LIST_CHANGED, this, this.onApplications)
      .on(EventName.VQ_QIN_LING_ON_JOIN_TEAM_REQ_UPDATE, this, (isNew = false) =>
        this.onApplications(isNew),
      );
  }

  protected count(): [invitations: number, applications: number] {
    const { applyList, invitationLetter } = VQTeamCtrl.data;
    const { inviteLetters, joinTeamRequests } = VQQinLingMgr.ins;
    // Two invitations in the map and one in `inviteLetters` give 3 in the first place.
    return [invitationLetter.size + inviteLetters.length, applyList.size + joinTeamRequests.length];
  }

  protected openList(tab: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamInviteListView, { args: [tab] });
  }

  private onInvitations(): void {
    this.updateCount(false, INVITATIONS);
  }

  /** Whoever waits for an answer has half a minute: the leader sees him at once. */
  private onApplications(hasArrived: boolean): void {
    this.updateCount(hasArrived, APPLICATIONS);
  }
}
