import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { UI_VQFeedSuccessView } from "../../../../res/ui/VQFriend";
import { FUIBase } from "../../../manager/FGUI";
import { ItemMgr } from "../../item/ItemMgr";
import { FriendMgr } from "../FriendMgr";

const BARK = 41701;

/** A friend's dog has eaten: what it did him, and what he digs up as thanks. */
export class VQFeedSuccessView extends FUIBase<UI_VQFeedSuccessView> {
  static override ui = UI_VQFeedSuccessView;
  override openSoundId = BARK;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable([inv, username, gain]: [
    inv: InventoryAddGS2C,
    username: string,
    gain: number,
  ]): void {
    const { ui } = this;
    const friend = FriendMgr.ins.getFriendData(username);
    ui.m_words.text = `${friend?.nickname ?? "好友"}家的小黄摇了三下尾巴`;
    ui.m_satiety.setVars({ value: friend?.dogData?.sNum ?? 0 });
    ui.m_intimacy.setVars({ gain });
    // The food that he has eaten is in the delta too.
    const gains = ItemMgr.getItemArr(inv, true).filter(([, count]) => count > 0);
    ui.m_rewards.visible = gains.length > 0;
    ui.m_rewards.show(gains);
  }
}
