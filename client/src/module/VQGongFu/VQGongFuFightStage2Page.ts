/*
 * Shows the fixed line-up of both towns, one division at a time, and opens the detail and guess
 * windows. The lists are read from the shared data: opening the page draws what is there, requests
 * them anew, and draws again when the event reports them. The selection jumps to the player's
 * division once per opening, as soon as lists exist.
 */
import { UI_VQGongFuFightStage2Page } from "../../../res/ui/VQGongFu";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ownDivision, showEntrant, townName } from "./entrants";
import { DIVISIONS } from "./rules";
import { runStageTime } from "./stageTime";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

/**
 * Must stay equal to Tab.Users in the detail view, whose enum is not exported.
 */
const USERS_TAB = 1;

/** The lists are closed: the two towns and their divisions. */
export class VQGongFuFightStage2Page extends FUIBase<UI_VQGongFuFightStage2Page> {
  static override ui = UI_VQGongFuFightStage2Page;

  /** The page opens on the player's own division. */
  private seeksSelf = true;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
    this.ui.m_btn_users.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuDetailView, {
        args: USERS_TAB,
        showAni: enumWindowAniType.Scale,
      }),
    );
    this.ui.m_btn_guess.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGongFuGuessView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    VQReddotManager.ins.bindReddot(this.ui.m_btn_guess.m_red, VQReddotConst.playGongFuBetReward);
  }

  override onEnable(): void {
    this.seeksSelf = true;
    E.ins.on(EventName.VQ_GONGFU_USER_LIST, this, this.refresh);
    VQGongFuCtrl.inst.requestInfo2();
    runStageTime(this);
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { userListData } = VQGongFuCtrl.inst.data;
    // Returning here also leaves seeksSelf up, so the jump waits for the first refresh that has
    // lists.
    if (!userListData) return;
    if (this.seeksSelf) {
      // Lowered before the index moves, since that change calls refresh again, which should then
      // go straight to drawing.
      this.seeksSelf = false;
      // A player without a division lands on index 0, the one with the highest number.
      ui.m_c1.selectedIndex = DIVISIONS.length - (ownDivision() ?? DIVISIONS.length);
    }
    const { blueSvrId, redSvrId, users } = userListData;
    ui.m_blueName.text = townName(blueSvrId);
    ui.m_redName.text = townName(redSvrId);
    // The index is read after the jump; a division without an entry gives two empty lists.
    const { blueList = [], redList = [] } = users[DIVISIONS.length - ui.m_c1.selectedIndex] ?? {};
    ui.m_blue.setData(blueList, showEntrant);
    ui.m_red.setData(redList, showEntrant);
  }
}
