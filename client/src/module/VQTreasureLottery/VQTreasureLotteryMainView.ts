/*
 * Shows the tabbed pet lottery window and clears its stage while a call is being played.
 * `clearStage` and `recoverEff` work as a pair around one transition, and `isCleared` remembers
 * which of them ran last.
 */
import { UI_VQTreasureLotteryMainView } from "../../../res/ui/VQTreasureLottery";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQTreasureLotteryMainCtrl } from "./VQTreasureLotteryMainCtrl";

export class VQTreasureLotteryMainView extends TabbedWindow<UI_VQTreasureLotteryMainView> {
  static override ui = UI_VQTreasureLotteryMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQTreasureLotteryMainCtrl.ins;
  private isCleared = false;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(this.ui.m_tab0.m_red, VQReddotConst.petLottery);
    VQReddotManager.ins.bindReddot(this.ui.m_tab1.m_red, VQReddotConst.petLotteryGift);
  }

  /** The deck sinks away while something is being called; `onSkip` answers the way past it. */
  clearStage(onSkip: () => void): void {
    const { m_btn_skip, m_t0 } = this.ui;
    m_btn_skip.visible = true;
    m_btn_skip.setClick(onSkip);
    // Several calls in a row play the transition once, while the skip handler above is replaced
    // each time.
    if (!this.isCleared) m_t0.play();
    this.isCleared = true;
  }

  hideSkip(): void {
    this.ui.m_btn_skip.visible = false;
  }

  recoverEff(): void {
    this.hideSkip();
    // Reversed only from the cleared state, so calling this twice, or without a call before it,
    // moves nothing.
    if (this.isCleared) this.ui.m_t0.playReverse();
    this.isCleared = false;
  }
}
