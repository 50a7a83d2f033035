/*
 * Holds the two pages of the expedition and switches between them by the controller `m_c1`. Waking
 * ties the pages to their parts of the view and wires the buttons; opening pauses exploration,
 * brings the scene to the front and then enables the selected page. Closing disables the page that
 * is selected at that time.
 */
import { MainBottomBtnEm } from "../../../message/enums";
import { UI_ExpeditionMainView } from "../../../res/ui/Expedition";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { MainViewState } from "../../VQDefines";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQExpeditionContent1 } from "./VQExpeditionContent1";
import { VQExpeditionContent2 } from "./VQExpeditionContent2";

/** The `type` of its rows in `VQGameplayTutorial`. */
const TUTORIAL = 46;

/** The dice expedition: the board, which is the scene behind this view, and the shop. */
export class ExpeditionMainView extends FUIBase<UI_ExpeditionMainView> {
  static override ui = UI_ExpeditionMainView;
  override blockOther = true;
  override showsWorld = true;

  readonly pages = [new VQExpeditionContent1(), new VQExpeditionContent2()] as const;

  override onAwake(): void {
    const { ui, pages } = this;
    // The pages need their components before `showPage` can enable either of them, so wrapping
    // comes first.
    pages[0].wrap(ui.m_content1);
    pages[1].wrap(ui.m_content2);
    ui.m_c1.onChanged(this, this.showPage);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_help.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, TUTORIAL]),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.playExpeditionDice);
  }

  override onEnable(): void {
    VQAutoExploreMgr.ins.setPause(true, this.ui.name);
    // The scene is drawn on the exploration's page only.
    E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.TanBao);
    E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, MainViewState.Away);
    // Comes last, because the board's page enters its map on the scene when it is first enabled,
    // and by then the main view must have made room for it.
    this.showPage();
  }

  override onDisable(): void {
    // Relies on `m_c1` still naming the page that `showPage` enabled last.
    this.pages[this.ui.m_c1.selectedIndex].disable();
  }

  private showPage(): void {
    FUIBase.enableOnly(this.pages, this.ui.m_c1.selectedIndex);
  }
}
