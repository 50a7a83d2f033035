/*
 * Shows the first item of an inventory change, with its name, item cell and animated chest, and
 * closes at once if there is none.
 */
import { SoundEnum } from "../../../../../message/enums";
import { UI_VQFastBoomEventBoxView } from "../../../../../res/ui/VQFastBoomEventType";
import { FUIBase } from "../../../../manager/FGUI";
import { showSK } from "../../../../utils/VQViewUtils";
import { ItemMgr } from "../../../item/ItemMgr";
import type { IVQFastBoomData } from "../VQFastBoomData";
import { boxURL } from "./BoomEventCell";

/** A chest that was dug up. It is in the bag already, and is opened there. */
export class VQFastBoomEventBoxView extends FUIBase<UI_VQFastBoomEventBoxView> {
  static override ui = UI_VQFastBoomEventBoxView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onAwake(): void {
    this.ui.m_btn.onClick(this, this.onClosePanel);
  }

  override onEnable({ info }: { info: Pick<IVQFastBoomData, "inv"> }): void {
    // inv may be unset, and its item list may be empty: both leave pair unset. Further items in
    // the list are not shown.
    const pair = info.inv && ItemMgr.getItemArr(info.inv).at(0);
    if (!pair) return this.close();
    this.ui.m_name.text = ItemMgr.getItemName(pair[0]);
    this.ui.m_item.setData(...pair);
    void showSK(boxURL(pair[0]), this.ui.m_spine, { aniName: "idle2_a", scale: 2.4 });
  }
}
