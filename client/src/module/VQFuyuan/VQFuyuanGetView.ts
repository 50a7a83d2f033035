/*
 * Fills the panel of one fortune from its table row and lets the button or a timer close it. The
 * completion event is sent from `onDestroy`, not from the button or the timer, so the popup counts
 * as finished only when the view itself is gone.
 */
import { SoundEnum } from "../../../message/enums";
import { UI_VQFuyuanGetView } from "../../../res/ui/VQFuyuan";
import { UIAniEm } from "../../Enum";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreEventFuYuanTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { closeByItself } from "../VQAutoExplore/closeByItself";

const SCALE = 2.2;
/** In auto exploration nobody may be there to close it. */
const AUTO_CLOSE_MS = 3000;

export class VQFuyuanGetView extends FUIBase<UI_VQFuyuanGetView> {
  static override ui = UI_VQFuyuanGetView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onClosePanel);
  }

  override onEnable(id: number): void {
    const row = VQExploreEventFuYuanTbl.getCfg(id);
    if (!row) {
      console.error(`VQExploreEventFuYuan has no row ${id}`);
      return this.close();
    }
    const { m_name, m_desc, m_btn_confirm, m_spine } = this.ui;
    // Each of the fortune's uses brings its loot once.
    const loot = (row.itemLoot?.[0]?.[1] ?? 0) * row.times;
    m_name.text = row.name;
    // A first loot entry with 20 in its second place and 3 `times` puts 60 in the place of `{0}`;
    // a row without loot puts 0 there.
    m_desc.text = row.fuyuanDescribe.replace("{0}", String(loot));
    m_btn_confirm.title = row.fuYuanButton;
    const options = { scale: SCALE, aniName: UIAniEm.Idle };
    // Not awaited, so the closing timer below is set without waiting for the figure.
    void showSK(VQResUrlEm.skillBaseUrl + row.itemSpine, m_spine, options);
    closeByItself(this, this.onClosePanel, AUTO_CLOSE_MS, "autoBtnState");
  }

  override onDestroy(): void {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}
