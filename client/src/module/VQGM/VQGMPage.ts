/*
 * Shows the server's time, the device's time and the server's day count, renewed by a timer, and
 * sends grants of a currency or an item through `GM_Ctr`. `m_error` holds both the outcome of the
 * input check and later the reply, so an empty text there lets the request go. The other buttons
 * open further panels. `getDateStr` stamps each reply with the device's clock.
 */
import { timer } from "../../../../engine";
import { zvCfg } from "../../../cfg/zvCfg";
import { UI_VQGMPage } from "../../../res/ui/VQGM";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { wallClock } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { GM_Ctr } from "../GM/GM_Ctr";

/** The times of both sides, and what an operator may give. */
export class VQGMPage extends FUIBase<UI_VQGMPage> {
  static override ui = UI_VQGMPage;

  override onAwake(): void {
    const { m_btn_send, m_btn_mail, m_btn_gmg, m_btn_notice } = this.ui;
    m_btn_send.onClick(this, this.onSend);
    m_btn_mail.onClick(this, this.showSendMailPage);
    m_btn_gmg.onClick(this, this.onGMG);
    m_btn_gmg.visible = Boolean(zvCfg.debugLayer); // the automation is for testers
    m_btn_notice.onClick(this, () => FGUIManager.ins.createOrOpenPanel(UINameConst.VQGMNoticePage));
  }

  override onEnable(): void {
    // The direct call below fills the labels at once instead of leaving them to the loop.
    timer.loop(1000, this, this._setTime);
    this._setTime();
  }

  _setTime(): void {
    const { m_svrTime, m_localTime, m_openDay } = this.ui;
    // `serverTime` counts in seconds, while the formatter takes milliseconds, as the line for the
    // device shows.
    m_svrTime.text = `服务器时间：${DateUtil.getYTD_hms(ServerTime.serverTime * 1000)}`;
    m_localTime.text = `本地时间：${DateUtil.getYTD_hms(Date.now())}`;
    m_openDay.text = `开服天数：${DateUtil.getKFDay()}`;
  }

  private onSend(): void {
    const { m_currency, m_id, m_num, m_error } = this.ui;
    const amount = Number(m_num.text);
    const keys = [m_currency.text.trim(), Number(m_id.text)].filter(Boolean);
    m_error.text = keys.length > 0 && amount > 0 ? "" : "填上东西和数量";
    if (m_error.text) return;
    // Both fields may be filled and then share the amount: GOLD, id 5 and 10 give 10 of each.
    const pairs = keys.map((key): ItemPair => [key as ItemPair[0], amount]);
    GM_Ctr.ins.give(this, pairs, (text) => (m_error.text = `${getDateStr(0, false)} ${text}`));
  }

  private showSendMailPage(): void {
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQGMMailPage);
  }

  private onGMG(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGMGView);
  }
}

/** `now` is in seconds; 0 stands for the device's clock. */
export function getDateStr(now = 0, ismill = true): string {
  // A `now` of 1.5 becomes 1500 ms: the clock shows second 1, and the suffix is `:500`.
  const ms = now ? now * 1000 : Date.now();
  const { year, month, day, hour, minute, second } = wallClock(Math.floor(ms / 1000));
  const two = (value: number) => String(value).padStart(2, "0");
  const time = `${year}-${two(month)}-${two(day)} ${[hour, minute, second].map(two).join(":")}`;
  return ismill ? `${time}:${String(Math.floor(ms % 1000)).padStart(3, "0")}` : time;
}
