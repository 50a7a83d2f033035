/*
 * Fills a scroll component with its background and effect pictures, swaps the background for one
 * made for a given height, and starts the animations.
 */
import { itemURL } from "../../../../engine";
import { UI_VQEffectScrollEffect } from "../../../res/ui/VQEffectScroll";

const SCROLL = "dynamic/ui/uibg/pushgiftpackbg";

/** The unrolling scroll behind what is announced. */
export class VQEffectScrollEffect extends UI_VQEffectScrollEffect.Base {
  override onConstruct(): void {
    this.m_bg.url = `${SCROLL}.png`;
    this.m_effect1.url = itemURL("VQEffectScroll1", "Effect");
    this.m_effect2.url = itemURL("VQEffectScroll2", "Effect");
    this.m_effect3.url = this.m_effect4.url = itemURL("VQEffectScroll3", "Effect");
  }

  /** As high as what stands on it. */
  unrollTo(height: number): void {
    this.height = height;
    // The height is part of the file name: 300 loads the picture ending in _300.png, so a height
    // needs a picture of its own.
    this.m_bg.url = `${SCROLL}_${height}.png`;
  }

  play(): void {
    this.ani_start.play();
    this.ani_loop2.play(null, -1);
  }
}

UI_VQEffectScrollEffect.bind(VQEffectScrollEffect);
