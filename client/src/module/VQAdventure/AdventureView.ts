import type { UIButton, UIComponent } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { holdPopups } from "../popup/besidePopups";
import { VQAdventureMgr } from "./VQAdventureMgr";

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
    holdPopups(this);
  }

  /** A second answer would win nothing. */
  protected override redraw(): void {
    if (VQAdventureMgr.ins.isPlayed) this.close();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_ADVENTURE_CLOSED);
  }
}
