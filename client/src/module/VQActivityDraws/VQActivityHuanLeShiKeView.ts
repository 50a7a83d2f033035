/*
 * Two pages share the base CarnivalPage and differ in one hook each. The first adds an effect to a
 * card when its opening is shown; the second sends the info button to a tips window and hands it
 * the base handler as a callback.
 */
import { itemURL, loader } from "../../../../engine";
import {
  type CardCell,
  UI_VQActivityHuanLeShiKe2View,
  UI_VQActivityHuanLeShiKeView,
} from "../../../res/ui/VQActivityDraws";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { CarnivalPage } from "./CarnivalPage";

const EFFECT_SCALE = 2;

/** The carnival. */
export class VQActivityHuanLeShiKeView extends CarnivalPage {
  static override ui = UI_VQActivityHuanLeShiKeView;

  protected override showOpening(cell: CardCell): void {
    this._creatEffectFinish(cell);
  }

  /** Sparks from the middle of a card, once. */
  private _creatEffectFinish(target: CardCell): void {
    if (this.destroyed || target.isDisposed) return;
    const effect = loader(itemURL("VQEffect_xsj", "Effect"), {
      centerX: 0,
      centerY: 0,
      pivot: 0.5,
      scale: EFFECT_SCALE,
      touchable: false,
    }).create();
    target.addChild(effect);
    // The effect disposes of itself when it ends; otherwise each opening would leave another
    // loader on the card.
    ResManager.playGLoaderMoive(effect, () => effect.dispose());
  }
}

/** Its edition in the mist, whose rules tell the prizes of each board. */
export class VQActivityHuanLeShiKe2View extends CarnivalPage {
  static override ui = UI_VQActivityHuanLeShiKe2View;

  protected override _onClickInfoBtn(): void {
    // With no lots left `undefined` goes along, and the tips window then hides its button to the
    // chances.
    this.openWindow(UINameConst.VQActivityHuanLeShiKe2TipsView, {
      args: [this._node, this.lots.length > 0 ? () => super._onClickInfoBtn() : undefined],
      showAni: enumWindowAniType.Scale,
    });
  }
}
