import { stage, timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { UI_VQSlotExploreAwardShowView } from "../../../res/ui/VQSlotExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { DropSprinkleMgr } from "../fakeWorld/mgr/DropSprinkleMgr";
import { ItemMgr } from "../item/ItemMgr";
import { holdPopups } from "../popup/besidePopups";

/** A burst comes unasked, also in auto exploration, and so goes by itself. */
const BURST_MS = 2400;

interface Show {
  loot: InventoryAddGS2C | undefined;
  isBurst: boolean;
}

export class VQSlotExploreAwardShowView extends FUIBase<UI_VQSlotExploreAwardShowView> {
  static override ui = UI_VQSlotExploreAwardShowView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  /** The one that is seen, and what has come since. */
  private readonly shows: Show[] = [];

  /** The loot of a burst is booked already. */
  override onEnable(_burst?: InventoryAddGS2C): void {
    holdPopups(this, () => this.shows.some(({ isBurst }) => isBurst));
  }

  /** Shows and books a level's big reward; without one, shows the burst that has just come. */
  refresh(inv?: InventoryAddGS2C | null): void {
    DC.addInventoryToC(inv);
    // A view that is open already is not enabled with the next one's loot.
    const burst = this.uiData?.args as InventoryAddGS2C | null | undefined;
    this.shows.push({ loot: inv ?? burst ?? undefined, isBurst: !inv });
    if (this.shows.length === 1) this.present();
    else this.goOnInTime();
  }

  /** The next one's turn comes first. */
  override onClosePanel(): void {
    if (this.shows.length < 2) return super.onClosePanel();
    if (this.shows.shift()?.isBurst) E.ins.event(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END);
    this.present();
    SoundUtils.ins.playFor(this.ui, this.openSoundId);
  }

  private present(): void {
    const [{ loot, isBurst }] = this.shows;
    this.ui.m_banner.title = isBurst ? "聚宝盆大爆" : "升级大奖";
    this.ui.m_rewards.show(loot ? ItemMgr.getItemArr(loot, true) : []);
    this.goOnInTime();
    if (!isBurst) return DropSprinkleMgr.ins.createGlassBeads(stage.width / 2, stage.height / 2);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBigBangView, {
      // Beside the show, above or below the player's pages.
      isActiveOpen: !this.winShell?.isUnasked,
      isAwaited: false,
      destroyOther: false,
    });
  }

  /** A big reward stays until it is tapped, unless something waits behind it. */
  private goOnInTime(): void {
    timer.clear(this, this.onClosePanel);
    const [{ isBurst }, next] = this.shows;
    if (isBurst || next) timer.once(BURST_MS, this, this.onClosePanel);
  }

  /** It shows what has come. */
  protected override redraw(): void {}

  override onDestroy(): void {
    for (const { isBurst } of this.shows)
      if (isBurst) E.ins.event(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END);
  }
}
