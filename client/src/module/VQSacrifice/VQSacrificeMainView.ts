/*
 * Shows the frame around the three sacrifice pages: background, currency bar, tabs and red dots. A
 * tapped tab fires an event to the controller, which changes the page; addView then puts the page
 * in and sets the tab to match. The altar page drives the zoom of the background and the blocking
 * of touches through two events heard here. The currency bar's add button leads back to the
 * controller's offer for what a draw costs.
 */
import { Ease, tweenSeconds, type UIComponent } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQSacrificeMainView } from "../../../res/ui/VQSacrifice";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import type { ItemKey } from "../../tbl";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { SacrificePage, VQSacrificeMainCtrl } from "./VQSacrificeMainCtrl";
import { VQSacrificeHelper } from "./VQSacrificeHelper";

/** The quiet of a fire. */
const MUSIC = 203;
const ZOOM = { scale: 1.2, seconds: 0.5 };

/** The altar below the moon, with its exchange and its gifts. */
export class VQSacrificeMainView extends FUIBase<UI_VQSacrificeMainView> {
  static override ui = UI_VQSacrificeMainView;
  override blockOther = true;

  private readonly ctrl = VQSacrificeMainCtrl.ins;
  private readonly music = new ViewMusic(this, MUSIC);

  override onAwake(): void {
    const { ui } = this;
    // The zoom scales around the pivot, so it has to be the middle, or the altar would drift
    // sideways as it grows.
    ui.m_bg.set({ pivot: 0.5 });
    ui.m_tab.onChanged(this, this._onStateChanged);
    offer(this, ui.m_tab1, () => whyNotOpen(FunctionOpenType.SacrificeExchange));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(ui.m_top, this.module, (key) => this._onClickCurrencyAddBtn(key));
    // Draws and rewards: both wait on the altar's page.
    VQReddotManager.ins.bindReddot(ui.m_tab0.m_red, VQReddotConst.sacrifice);
    VQReddotManager.ins.bindReddot(ui.m_tab2.m_red, VQReddotConst.lingbaoGift);
  }

  override onEnable(tab: number = SacrificePage.Altar): void {
    E.ins.on(EventName.VQ_SACRIFICE_MAIN_VIEW_PLAY_ANI, this, (isReverse) =>
      isReverse ? this._playReverseAni() : this._playLotteryAni(),
    );
    E.ins.on(EventName.VQ_SACRIFICE_MAIN_VIEW_TOUCH_ENABLE, this, this.setTouchable);
    this.music.start();
    VQSacrificeHelper.findNews();
    this.ctrl.attach(this, tab);
  }

  override onDisable(): void {
    this.music.stop();
  }

  setTab(index: number): void {
    // A negative index stands for no page and leaves the tab alone.
    if (index >= 0) this.ui.m_tab.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
    // Setting the tab can call _onStateChanged again, but by now the tab equals currentPageIndex,
    // so its guard ends the round.
    this.setTab(this.ctrl.currentPageIndex);
  }

  setC1(look: number): void {
    this.ui.m_c1.selectedIndex = look;
  }

  _onStateChanged(): void {
    const { currentPageIndex: shown } = this.ctrl;
    const tab = this.ui.m_tab.selectedIndex;
    // A tap from tab 0 to tab 1 finds page 0 shown and fires the event with 1. When the page
    // arrives, setTab(1) finds both equal and fires nothing.
    if (tab === shown) return;
    E.ins.event(EventName.VQ_SACRIFICE_MAIN_VIEW_CLICK_TAB, [tab]);
  }

  _playLotteryAni(): void {
    this.ui.m_t0.play();
    this.zoom(ZOOM.scale);
  }

  _playReverseAni(): void {
    this.ui.m_t0.playReverse();
    // Touches come back when the zoom out has ended, half a second later, so no tap lands in the
    // middle of the movement.
    this.zoom(1, () => this.setTouchable(true));
  }

  /** Only what the draw costs is bought here. */
  _onClickCurrencyAddBtn(key: ItemKey): void {
    const { type } = VQSacrificeHelper;
    const row = VQSacrificeHelper.getCfg(type);
    // Keys may be numbers or names such as GOLD, so they are compared as strings. Without a row
    // the left side becomes "undefined" and matches no item.
    if (String(row?.cost[0][0]) === String(key)) this.ctrl.offerCost(type);
    else if (key === "GOLD") VQCurrencyBar.onClickAddBtn(key);
  }

  private zoom(scale: number, onComplete?: () => void): void {
    tweenSeconds.to(this.ui.m_bg, { scaleX: scale, scaleY: scale }, ZOOM.seconds, {
      owner: this,
      ease: Ease.linear,
      onComplete,
    });
  }

  private setTouchable(isEnabled: boolean): void {
    this.ui.m_top.touchable = this.ui.m_deck.touchable = isEnabled;
  }
}
