/*
 * Frames the arena's pages with the way back, the currency bar and two red dots. The pages
 * themselves come from the shared `VQArenaMainCtrl`, which `TabbedWindow` receives as `ctrl`.
 * Opening always starts at the venue.
 */
import type { enumArenaType } from "../../../message/enums";
import { UI_VQArenaMainView } from "../../../res/ui/VQArena";
import type { PageMainCtrl } from "../../manager/FGUI";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { ArenaPage, VQArenaMainCtrl } from "./VQArenaMainCtrl";

/** A jump gives a bare number. `isBack`: the player returns from a fight. */
type Args = [type: enumArenaType, isBack?: boolean] | number;

/** The arena: venue, ranking and shop. */
export class VQArenaMainView extends TabbedWindow<UI_VQArenaMainView> {
  static override ui = UI_VQArenaMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQArenaMainCtrl.ins;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    this.purse = VQCurrencyBar.fill(ui.m_top, this.module);
    // The dots are bound once, on awaking; their counts are set elsewhere, for the day's goals in
    // `VQArenaRedData`.
    VQReddotManager.ins.bindReddot(ui.m_tab1.m_red, VQReddotConst.playArenaCommonDay);
    VQReddotManager.ins.bindReddot(ui.m_tab2.m_red, VQReddotConst.playArenaCommonShop);
  }

  /**
   * Neither form of the argument is read: a jump and a return from a fight both begin at the
   * venue.
   */
  override onEnable(_args?: Args): void {
    super.onEnable(ArenaPage.Venue);
  }
}
