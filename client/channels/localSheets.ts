/** The local channel's till and its advertisement. They come after the page's first script. */
import { timer } from "../../engine/core";
import { LoginLayers } from "../loginmodule/login/view/LoginLayers";
import { LoginPopup } from "../loginmodule/login/view/LoginPopup";
import { UI_AdvertSheet, UI_TillSheet } from "../res/ui/LocalPlatform";
import type { PayVo } from "./records";

const FEN_PER_YUAN = 100;
const ADVERT_SECONDS = 5;

export type TillChoice = "pay" | "cancel" | "fail";

/**
 * The till has three ways out, its buttons. Each disposes the sheet before it calls `chosen`, so
 * the sheet is already gone when the caller acts on the choice.
 */
class TillSheet extends LoginPopup<UI_TillSheet> {
  constructor(order: PayVo, chosen: (choice: TillChoice) => void) {
    super(UI_TillSheet.create(), LoginLayers.ins.top);
    const { ui } = this;
    ui.m_name.text = order.itemName;
    ui.m_order.text = `订单 ${order.payForm.slice(0, 8) || "无"}`;
    // Turns fen into yuan without rounding: 150 shows as 1.5元, and 1 as 0.01元.
    ui.m_price.text = `${order.amount / FEN_PER_YUAN}元`;
    const answer = (choice: TillChoice) => () => {
      ui.dispose();
      chosen(choice);
    };
    ui.m_btn_pay.setClick(answer("pay"));
    ui.m_btn_cancel.setClick(answer("cancel"));
    ui.m_btn_fail.setClick(answer("fail"));
  }

  /** A payment ends with a word: a tap beside the sheet says nothing. */
  override close(): void {}
}

/**
 * Counts down from five and tells `ended` on the button's click, not when time runs out. Closing
 * at 2 left reports false; closing at 0 reports true.
 */
class AdvertSheet extends LoginPopup<UI_AdvertSheet> {
  private secondsLeft = ADVERT_SECONDS;

  constructor(private readonly ended: (isWatched: boolean) => void) {
    super(UI_AdvertSheet.create(), LoginLayers.ins.top);
    this.ui.m_btn_close.setClick(() => {
      // The loop stops before the sheet goes, or a later tick would draw on a disposed button.
      timer.clearAll(this);
      this.ui.dispose();
      this.ended(this.secondsLeft === 0);
    });
    timer.loop(1000, this, this.tick);
    this.draw();
  }

  /**
   * Does nothing, so that the sheet can't vanish without `ended` being told; the button doesn't
   * come through here.
   */
  override close(): void {}

  private tick(): void {
    // Stopping at zero keeps `secondsLeft` there. One more tick would make it -1, and the button's
    // `=== 0` test would call a watched advertisement unwatched.
    if (--this.secondsLeft === 0) timer.clearAll(this);
    this.draw();
  }

  private draw(): void {
    this.ui.m_btn_close.title =
      this.secondsLeft > 0 ? `不看了（还剩${this.secondsLeft}秒）` : "看完了";
  }
}

export function openTill(order: PayVo, chosen: (choice: TillChoice) => void): void {
  new TillSheet(order, chosen).popup();
}

export function playAdvert(ended: (isWatched: boolean) => void): void {
  new AdvertSheet(ended).popup();
}
