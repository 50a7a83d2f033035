/*
 * Shows the pet pool with its rarest prizes and opens the details of its chances. Most of the
 * drawing is left to `PoolView`; this page adds the dark effect and hides the bars of the window
 * around it while a draw has the stage.
 */
import type { Transition } from "../../../../engine";
import { UI_VQGachaPetView } from "../../../res/ui/VQGachaPet";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { PoolView } from "../VQGacha/PoolView";
import { DrawPool } from "../VQGacha/rules";
import { chancesOf } from "../VQGacha/rules/chances";
import type { VQGachaView } from "../VQGacha/VQGachaView";

const MOST_SHOWN = 8;

/** The pet pool as a page of the gacha window. */
export class VQGachaPetView extends PoolView<UI_VQGachaPetView> {
  static override ui = UI_VQGachaPetView;

  override readonly cfgId = DrawPool.Pet;
  /**
   * Counted from 1, so these are the options 0 and 2 of the pool's arrays.
   */
  protected override readonly drawTypes = [1, 3] as const;
  protected override readonly warnLayer = WarnLayerEm.GachaPetGold;
  protected override readonly figure = "dynamic/skin/gacha/burner";

  override onAwake(): void {
    super.onAwake();
    // `closeEffect` takes a visible effect as the sign that there is darkness to play back, so it
    // starts hidden.
    this.ui.m_effect.visible = false;
    this.ui.m_btn_rate.onClick(this, this.clickRateDetail);
  }

  override refresh(): void {
    super.refresh();
    // The least likely come first, whatever their quality, and the list is cut after eight.
    const finest = chancesOf(this.cfg, 1).toSorted((a, b) => a.chance - b.chance);
    this.ui.m_list_reward.show(finest.slice(0, MOST_SHOWN).map(({ prize }) => prize));
  }

  clickRateDetail(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
      args: { pool: this.cfgId },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  /** The scene grows light again, unless the page is being left. */
  protected override closeEffect(transition: Transition): void {
    if (!this.isOpening || !this.ui.m_effect.visible) return super.closeEffect(transition);
    // Hidden only once the reverse has ended; sooner, the fading would not be seen.
    transition.playReverse(() => (this.ui.m_effect.visible = false));
  }

  protected override showStage(visible: boolean): void {
    this.ui.m_c1.selectedIndex = Number(!visible);
    (this.pageCtrl?.mainView as VQGachaView | undefined)?.showBars(visible);
  }
}
