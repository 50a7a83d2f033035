import type { UIButton, UIComponent } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQAdventureMgr } from "./VQAdventureMgr";

const POPUP_KEY = "adventure";

/**
 * An encounter on the whole screen. Whoever goes on his way finds it in his bag. What it has won, also
 * by the page of a diary that told of it, is shown after it.
 */
export abstract class AdventureView<
  UI extends UIComponent & { m_btn_back: UIButton },
> extends FUIBase<UI> {
  override blockOther = true;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    PopupCtrl.ins.setCanPop(false, POPUP_KEY);
  }

  override onDestroy(): void {
    PopupCtrl.ins.setCanPop(true, POPUP_KEY);
  }

  /** A second answer would win nothing. */
  protected override redraw(): void {
    if (VQAdventureMgr.ins.isPlayed) this.close();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_ADVENTURE_CLOSED);
  }
}
