/*
 * Builds on the tabbed window for the guild's yard: once awake, its back button closes it and the
 * bar at the top is filled for its module. Each enabling hands the tab to the base first and then
 * applies the rule of membership, so that runs again whenever the window returns.
 */
import type { Controller, UIComponent, UIObject } from "../../../../engine";
import type { CurrencyList } from "../../../res/ui/VQMain/currency";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { TabbedWindow } from "../VQTask/TabbedWindow";

type Corner = UIComponent & {
  m_tab: Controller;
  m_loadPos: UIComponent;
  m_btn_back: UIObject;
  m_top: CurrencyList;
};

/** A corner of the guild's yard with pages. It goes with the player's membership. */
export abstract class CornerWindow<UI extends Corner> extends TabbedWindow<UI> {
  override blockOther = true;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  override onEnable(tab?: number): void {
    super.onEnable(tab);
    closeWithoutGuild(this);
  }
}
