import { stage, timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQSlotExploreAwardShowView } from "../../../res/ui/VQSlotExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { DropSprinkleMgr } from "../fakeWorld/mgr/DropSprinkleMgr";
import { ItemMgr } from "../item/ItemMgr";

/** A burst comes unasked, also in auto exploration, and so goes by itself. */
const BURST_MS = 2400;

export class VQSlotExploreAwardShowView extends FUIBase<UI_VQSlotExploreAwardShowView> {
  static override ui = UI_VQSlotExploreAwardShowView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  private isBurst = false;
  private burst: InventoryAddGS2C | undefined = undefined;

  /** The loot of a burst is booked already. */
  override onEnable(burst?: InventoryAddGS2C): void {
    this.burst = burst;
  }

  /** Shows and books a level's big reward; without one, shows the burst that has just come. */
  refresh(inv?: InventoryAddGS2C | null): void {
    const shown = inv ?? this.burst;
    DC.addInventoryToC(inv);
    this.ui.m_banner.title = inv ? "升级大奖" : "聚宝盆大爆";
    this.ui.m_rewards.show(shown ? ItemMgr.getItemArr(shown, true) : []);
    if (inv) return DropSprinkleMgr.ins.createGlassBeads(stage.width / 2, stage.height / 2);
    this.isBurst = true;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBigBangView, {
      isActiveOpen: this.uiData?.isActiveOpen,
      destroyOther: false,
    });
    timer.once(BURST_MS, this, this.onClosePanel);
  }

  /** It shows what has come. */
  protected override redraw(): void {}

  override onDestroy(): void {
    if (this.isBurst) E.ins.event(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END);
  }
}
