/*
 * Ties the two letter lists of the team challenge, invitations and applications, to one floating
 * button. Changes of either list arrive as events, are passed on as a count update, and the button
 * opens the list window on the tab asked for.
 */
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { LetterBtnCtrl } from "../../VQTeamBtn/LetterBtnCtrl";
import { VQCSTeamCCtrl } from "./VQCSTeamCCtrl";

/**
 * These numbers match the order of the pair from `count`, so the two must be changed together.
 */
const [INVITATIONS, APPLICATIONS] = [0, 1];

/** The floating button for the letters of the challenge. */
export class VQCSTeamCBtnCtrl extends LetterBtnCtrl {
  static get ins(): VQCSTeamCBtnCtrl {
    return single(VQCSTeamCBtnCtrl);
  }

  protected readonly conflictViewNames = [
    UINameConst.VQCSTeamCInviteListView,
    UINameConst.VQFastBoomView,
    UINameConst.VQTeamApplyingView,
    UINameConst.VQCSTeamCIntoTeamConfirmView,
  ].map(({ uiName }) => uiName);
  protected readonly look = 2;
  private applications = 0;

  constructor() {
    super();
    this.onlogin();
  }

  override onlogin(): void {
    super.onlogin();
    E.ins
      .on(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED, this, this.onInviteLetterCountChanged)
      .on(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED, this, this.onApplyCountChanged);
  }

  /** An invitation waits behind the button: it interrupts nothing. */
  onInviteLetterCountChanged(): void {
    this.updateCount(false, INVITATIONS);
  }

  /** An application lives half a minute, so a new one shows itself. */
  onApplyCountChanged(): void {
    const { size } = VQCSTeamCCtrl.data.applyMeUserTime;
    // Growth alone means a new letter. From 2 to 1 nothing calls, but the 1 is remembered, so the
    // next arrival, back to 2, counts as new.
    const isNew = size > this.applications;
    this.applications = size;
    this.updateCount(isNew, APPLICATIONS);
  }

  protected count(): [invitations: number, applications: number] {
    const { inviteMeTeamTime, applyMeUserTime } = VQCSTeamCCtrl.data;
    return [inviteMeTeamTime.size, applyMeUserTime.size];
  }

  protected openList(tab: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCInviteListView, {
      args: [tab],
      destroyOther: false,
    });
  }
}
