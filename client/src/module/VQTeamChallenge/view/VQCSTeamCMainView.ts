import type { UIComponent } from "../../../../../engine";
import { UI_VQCSTeamCMainView } from "../../../../res/ui/VQTeamChallenge";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { VQCSTeamCCtrl } from "../ctrl/VQCSTeamCCtrl";
import { openRanking } from "./openers";
import { ChallengePage, pageOf, VQCSTeamCMainCtrl } from "../ctrl/VQCSTeamCMainCtrl";

enum Tab {
  Ring = 0,
  Bracket = 1,
  Ranking = 2,
}

/** The ring between the three peaks. Its first tab shows the page of the season's stage. */
export class VQCSTeamCMainView extends FUIBase<UI_VQCSTeamCMainView> {
  static override ui = UI_VQCSTeamCMainView;
  override blockOther = true;

  private tab = Tab.Ring;

  private get page(): ChallengePage {
    if (this.ui.m_tab.selectedIndex === Tab.Bracket) return ChallengePage.Match;
    return pageOf(VQCSTeamCCtrl.getMySvrData()?.timeInfo.clientStatus ?? 0);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.onTabChanged);
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.playTeamChallengeReward);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED, this, this.showPage);
    this.inquire();
    VQCSTeamCMainCtrl.ins.attach(this, this.uiData?.tab ?? this.page);
  }

  /** A season is fought out once somebody looks in, and the next may begin under his eyes. */
  protected override inquire(): void {
    VQCSTeamCCtrl.rActiveJoinNum();
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
  }

  /** The pages have no tab each; whoever opens one of them finds its tab lit. */
  setTab(index: number): void {
    const isBracket = index === ChallengePage.Match && this.page !== ChallengePage.Match;
    this.ui.m_tab.selectedIndex = isBracket ? Tab.Bracket : this.ui.m_tab.selectedIndex;
  }

  showBracket(): void {
    this.ui.m_tab.selectedIndex = Tab.Bracket;
  }

  /** The ranking has a screen of its own, from which the player comes back to the tab before. */
  private onTabChanged(): void {
    const { m_tab } = this.ui;
    if (m_tab.selectedIndex === Tab.Ranking) {
      m_tab.selectedIndex = this.tab;
      return openRanking();
    }
    this.tab = m_tab.selectedIndex;
    this.showPage();
  }

  private showPage(): void {
    const { page } = this;
    if (page !== VQCSTeamCMainCtrl.ins.currentPageIndex) VQCSTeamCMainCtrl.ins.refresh(page);
  }
}
