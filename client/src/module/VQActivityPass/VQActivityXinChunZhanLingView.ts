/*
 * Adds an effect on the purchase button and a short remaining time to the festival pass page. The
 * effect is requested once on awake, and each show afterwards decides whether it is visible.
 */
import { UI_VQActivityXinChunZhanLingView } from "../../../res/ui/VQActivityPass";
import { ResManager } from "../../manager/ResManager";
import { remainTime } from "../VQActivity/page/remainTime";
import { FestivalPassPage } from "./FestivalPassPage";

/** The pass of the lantern fair. */
export class VQActivityXinChunZhanLingView extends FestivalPassPage {
  static override ui = UI_VQActivityXinChunZhanLingView;
  protected override remainText = remainTime.short;

  override onAwake(): void {
    super.onAwake();
    this._loadEffect();
  }

  protected override show(): void {
    super.show();
    // Read anew at each show, so the first redraw after a purchase hides it.
    this.ui.m_effect.visible = !this.isBought;
  }

  /** The light on the purchase button. */
  private _loadEffect(): void {
    ResManager.getFguiRes(this.ui.m_effect, "VQEffect_btn1", "Effect");
  }
}
