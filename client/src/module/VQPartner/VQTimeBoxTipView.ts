/*
 * Shows one timed box with its countdown and offers to shorten the wait with a partner's help or
 * to end it for jade. The window keeps just the index of the slot and reads the slot itself anew
 * for each redraw, once a second and after TIME_BOX_UPDATE. Both buttons send a request for that
 * index.
 */
import { timer } from "../../../../engine";
import { TimeBoxAction } from "../../../message/enums";
import { UI_VQTimeBoxTipView } from "../../../res/ui/VQPartner";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQItemTbl, VQTimeBoxTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { PartnerMgr } from "./PartnerMgr";
import { helpsLeft, isFree, openNowPrice } from "./rules";

/** A box that is not yet ready: a partner can help, or jade. */
export class VQTimeBoxTipView extends FUIBase<UI_VQTimeBoxTipView> {
  static override ui = UI_VQTimeBoxTipView;

  protected override readonly follows = [EventName.TIME_BOX_UPDATE];

  private index = 0;

  override onAwake(): void {
    this.ui.m_btn_help.onClick(this, () =>
      PartnerMgr.ins.askTimeBox(TimeBoxAction.Help, this.index),
    );
    this.ui.m_btn_now.onClick(this, this.onOpenNow);
  }

  override onEnable(index: number): void {
    this.index = index;
    timer.loop(1000, this, this.redraw);
    this.redraw();
  }

  private get slot() {
    return DC.getBagData().boxData.timeBoxArr[this.index];
  }

  protected override redraw(): void {
    const { ui, slot } = this;
    // An opened box leaves its slot free, and the window closes with it. This comes first, since
    // the lines below need a box in the slot.
    if (isFree(slot)) return this.close();
    const left = slot.eT - ServerTime.serverTime;
    const row = VQTimeBoxTbl.getCfg(slot.boxId);
    const helps = helpsLeft(slot);
    ui.m_icon.url = ItemMgr.getItemIcon(slot.boxId);
    ui.m_name.text = row?.name ?? "";
    ui.m_desc.text = VQItemTbl.getCfg(slot.boxId)?.desc ?? "";
    ui.m_time.text = left > 0 ? `还要 ${DateUtil.getHMS_countdown(left)}` : "好了，可以开了";
    ui.m_help.text = `伙伴搭一次手，快${(row?.helptime ?? 0) / 60}分钟，还能搭${helps}次`;
    ui.m_btn_help.grayed = helps === 0 || left <= 0;
    // Help still to be had lowers the price: with 1500 seconds left and one help of 600, the other
    // 900 cost 3 jade at 300 seconds each. A box that is ready shows no price.
    ui.m_btn_now.show(["GOLD", openNowPrice(slot, ServerTime.serverTime)]);
    ui.m_btn_now.m_bill.visible = left > 0;
  }

  private onOpenNow(): void {
    // The price falls as time passes, so it is worked out again at the press. At 0 the stock is
    // not looked at.
    const price = openNowPrice(this.slot, ServerTime.serverTime);
    if (price > 0 && !DC.chkItemCostEnough([["GOLD", price]])) return;
    PartnerMgr.ins.askTimeBox(TimeBoxAction.OpenNow, this.index);
  }
}
