/*
 * Polls the main view every two seconds while `isAutoExplore` is set: it taps the explore button
 * when its page shows a boss, and otherwise switches exploration back on if it has gone off.
 */
import { timer } from "../../../../engine";
import { UINameConst } from "../../manager/FGUI";
import { FGUIManager } from "../../manager/FGUI/FGUIManager";
import { GM_Ctr } from "../../module/GM/GM_Ctr";
import { VQAutoExploreMgr } from "../../module/VQAutoExplore/VQAutoExploreMgr";
import { single } from "../../single";
import { ExploreBtnPage } from "../../VQDefines";
import { openView } from "./FlowModule";
import { GM_ViewUtil } from "./GM_ViewUtil";

const LOOK_MS = 2000;

/** Auto exploration stops before each boss: this fights him, and sets it going again. */
export class GM_Explorer {
  static get ins(): GM_Explorer {
    return single(GM_Explorer);
  }

  start(): void {
    GM_Ctr.ins.isAutoExplore = true;
    timer.loop(LOOK_MS, this, this.look);
  }

  private look(): void {
    // Others stop the loop by clearing the flag, so it ends at the next look, up to two seconds
    // later.
    if (!GM_Ctr.ins.isAutoExplore) return timer.clearAll(this);
    const main = openView(UINameConst.VQMainView);
    // With another page on top nothing is tapped; the loop looks again two seconds later.
    if (!main || FGUIManager.ins.topPageName !== UINameConst.VQMainView.uiName) return;
    const { m_tanbao } = main.ui.m_midBtns;
    const page = m_tanbao.m_c1.selectedIndex;
    if (page === ExploreBtnPage.Boss || page === ExploreBtnPage.SquareBoss)
      GM_ViewUtil.ins.fireEvent(m_tanbao);
    else if (!VQAutoExploreMgr.ins.isOpen) VQAutoExploreMgr.ins.switchButton(true);
  }
}
