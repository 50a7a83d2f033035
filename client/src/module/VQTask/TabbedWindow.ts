import type { Controller, UIComponent } from "../../../../engine";
import { FUIBase, type PageMainCtrl } from "../../manager/FGUI";
import type { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

type Frame = UIComponent & { m_tab: Controller; m_loadPos: UIComponent };

/** A window whose `m_tab` chooses among the pages of its controller, which lie in `m_loadPos`. */
export abstract class TabbedWindow<UI extends Frame> extends FUIBase<UI> {
  protected abstract readonly ctrl: PageMainCtrl;
  /** Shows what the page on screen deals in. */
  protected purse: VQCurrencyBar | undefined;

  /** Where its controller sends it, or else its first. */
  protected get askedTab(): number {
    return this.uiData?.tab ?? this.ctrl.firstTab;
  }

  override onAwake(): void {
    this.ui.m_tab.onChanged(this, this.onTabChanged);
  }

  /** A tab that is refused gives way to the first. */
  override onEnable(tab = this.askedTab): void {
    this.ctrl.attach(this, tab);
    if (this.ctrl.currentPageIndex < 0) this.ctrl.attach(this, 0);
  }

  override setUIModule(module: number): void {
    super.setUIModule(module);
    if (this.purse) this.purse.currModule = module;
  }

  setTab(index: number): void {
    if (index >= 0) this.ui.m_tab.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
    this.setTab(this.ctrl.currentPageIndex);
  }

  /** Says why not, if so. */
  protected mayShow(_index: number): boolean {
    return true;
  }

  /** A tab that is refused springs back. */
  private onTabChanged(): void {
    const { ctrl } = this;
    const index = this.ui.m_tab.selectedIndex;
    if (index === ctrl.currentPageIndex) return;
    if (this.mayShow(index)) ctrl.refresh(index);
    this.setTab(ctrl.currentPageIndex);
  }
}
