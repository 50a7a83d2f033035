/*
 * Shows one idol's picture, name and two gains, with the amounts filled into their texts.
 */
import { UI_VQGodIdolSmallView } from "../../../../res/ui/VQBigWorld";
import { FUIBase } from "../../../manager/FGUI";
import { VQIdleSideLvTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { idolURL } from "../sideLineLooks";

/** An idol wakes to an offering, and tells what it will do. */
export class VQGodIdolSmallView extends FUIBase<UI_VQGodIdolSmallView> {
  static override ui = UI_VQGodIdolSmallView;

  /** Runs once when the view closes. */
  cb: (() => void) | undefined;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  /**
   * The arguments come as one array; without it idol 1 is shown. An id without a row leaves the
   * view as it was.
   */
  override onEnable([idleSideLv]: [idleSideLv: number] = [1]): void {
    const idol = VQIdleSideLvTbl.getCfg(idleSideLv);
    if (!idol) return;
    const gain = (text: string, pairs: typeof idol.rewardUp2) =>
      FloatEffect.replace(text, (pairs?.at(0)?.[1] ?? 0) / 100);
    this.ui.m_figure.url = idolURL(idol);
    this.ui.m_lab_name.text = idol.godname;
    this.ui.m_lab_desc.text = `${gain(idol.text, idol.rewardUp)}\n${gain(idol.text2, idol.rewardUp2)}`;
    this.ui.m_t0.play();
  }

  override onDisable(): void {
    const { cb } = this;
    // Cleared before the call, so a callback that sets a new cb does not have it wiped afterwards.
    this.cb = undefined;
    cb?.();
  }
}
