/*
 * Gathers the fields of a form into one mail and hands it to `GM_Ctr`, whose reply floats up as
 * text. A blank title stops the mail here.
 */
import { UI_VQGMMailPage } from "../../../res/ui/VQGM";
import { FUIBase } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { GM_Ctr } from "../GM/GM_Ctr";

/** A mail to any player, with what may be attached. */
export class VQGMMailPage extends FUIBase<UI_VQGMMailPage> {
  static override ui = UI_VQGMMailPage;
  override closesOnMask = false;

  override onAwake(): void {
    this.ui.m_btn_send.onClick(this, this.onSend);
  }

  private onSend(): void {
    const { m_to, m_mailTitle, m_text, m_equip, m_item, m_currency, m_num } = this.ui;
    if (!m_mailTitle.text.trim()) return FloatEffect.upItems("标题还空着");
    const amount = Number(m_num.text) || 1;
    // A blank, zero or non-numeric entry is falsy and drops out: GOLD without an item id, and 5 as
    // the number, gives the single pair of GOLD and 5.
    const keys = [m_currency.text.trim(), Number(m_item.text)].filter(Boolean);
    const reward = keys.map((key): ItemPair => [key as ItemPair[0], amount]);
    const equip = Number(m_equip.text);
    if (equip) reward.push([equip, 1]);
    const mail = { to: m_to.text.trim(), title: m_mailTitle.text, text: m_text.text, reward };
    GM_Ctr.ins.mail(this, mail, (text) => FloatEffect.upItems(text));
  }
}
