import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { RallyList, SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { LetterBtnCtrl } from "../VQTeamBtn/LetterBtnCtrl";

const [INVITATIONS] = [0];

/** The floating button for invitations to a rally, and for wishes to join the player's own. */
export class RallyBtnCtrl extends LetterBtnCtrl {
  static get ins(): RallyBtnCtrl {
    return single(RallyBtnCtrl);
  }

  protected readonly conflictViewNames = [
    UINameConst.VQGuildWorldMassInviteListView.uiName,
    // These have a dotted button for the same letters.
    UINameConst.VQGuildWorldTeamView2.uiName,
    UINameConst.VQGuildWorldTeamInfo.uiName,
    UINameConst.VQFastBoomView.uiName,
    UINameConst.VQTeamApplyingView.uiName,
  ];
  protected readonly look = 3;

  constructor() {
    super();
    E.ins.once(EventName.VQ_ENTER_MAIN_VIEW_FIRST, this, this.onlogin);
  }

  override onlogin(): void {
    super.onlogin();
    // A rally that sets off or ends takes its letters with it.
    for (const event of [
      EventName.VQ_SLG_MASS_INVITE_CHANGE,
      EventName.VQ_SLG_MASS_APPLY_CHANGE,
      EventName.VQ_SLG_MASS_CHANGE,
      EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
      EventName.VQ_QUIT_GUILD,
    ])
      E.ins.on(event, this, () => this.updateCount(false, INVITATIONS));
  }

  protected count(): [invitations: number, applications: number] {
    const { ins } = SLGMassMgr;
    return [ins.getMassInfoList(RallyList.Invitations).length, ins.getMassApplyList().length];
  }

  protected openList(tab: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldMassInviteListView, {
      args: [tab],
      isCloseOther: false,
    });
  }
}
