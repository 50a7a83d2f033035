import type { UIButton, UIComponent } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAdventureMgr } from "./VQAdventureMgr";

/** An encounter on the whole screen. Whoever goes on his way finds it in his bag. */
export abstract class AdventureView<
  UI extends UIComponent & { m_btn_back: UIButton },
> extends FUIBase<UI> {
  override blockOther = true;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  /** A second answer would win nothing. */
  protected override redraw(): void {
    if (VQAdventureMgr.ins.isPlayed) this.close();
  }

  override onDisable(): void {
    E.ins.event(EventName.VQ_ADVENTURE_CLOSED);
  }
}
