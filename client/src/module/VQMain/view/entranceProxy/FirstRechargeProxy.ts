/*
 * Offers the first recharge on the camp site and now and then hangs a bubble under its icon.
 * Events lead either to `_refreshEntrance`, which sets the visibility and then looks at the
 * bubble, or straight to `_checkShow`. The bubble is tested twice, before and after a short delay,
 * and `VQFirstRechargeCtrl.playBubble` is the shared flag that asks for it and is spent when it
 * shows.
 */
import { timer, type UI } from "../../../../../../engine";
import { VQFirstRechargeBubble } from "../../../../../res/ui/VQMainFunction";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { ServerTime } from "../../../../utils/ServerTime";
import { EntranceFrom } from "../../../../VQDefines";
import { VQFirstRechargeCtrl } from "../../../VQFirstRecharge/VQFirstRechargeCtrl";
import { EntranceProxyBase } from "./EntranceProxyBase";

const BUBBLE_DELAY_MS = 1000;
/**
 * Added to server time, which counts in seconds, unlike the delay above, which the timer takes in
 * milliseconds.
 */
const BUBBLE_SECONDS = 10;

/** On the camp site, until every first recharge is bought and claimed. */
export class FirstRechargeProxy extends EntranceProxyBase {
  private bubble: UI<typeof VQFirstRechargeBubble> | undefined = undefined;
  /** Of the bubble, in server seconds. */
  private _endTime = 0;

  override addEvent(): void {
    for (const event of [
      EventName.VQ_RECEIVE_FIRST_RECHARGE,
      EventName.FUNCTION_OPEN,
      EventName.ON_ORDER_END,
    ])
      E.ins.on(event, this, this._refreshEntrance);
    // A change of top page leaves the icon as it is; it matters to the bubble alone, which needs
    // the camp on top.
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this._checkShow);
    E.ins.on(EventName.VQ_SHOW_FIRST_RECHRAGE_BUBBLE, this, this._checkShow);
  }

  override _refreshEntrance(): void {
    this._setBtnVisible(this.isShown);
    this._checkShow();
  }

  override _onClickEntrance(): void {
    E.ins.event(EventName.VQ_OPEN_FIRST_RECHARGE_VIEW);
  }

  private get isShown(): boolean {
    const isAtCamp = this._params.args === EntranceFrom.MainCampsite;
    return isAtCamp && !VQFirstRechargeCtrl.allPurchased();
  }

  /** The bubble waits until the player stands before the icon. */
  private get isDue(): boolean {
    const isSeen = FGUIManager.ins.topPageName === UINameConst.VQMainCampsiteView.uiName;
    return VQFirstRechargeCtrl.playBubble && this.isShown && isSeen;
  }

  private _checkShow(): void {
    if (this.isDue) timer.once(BUBBLE_DELAY_MS, this, this._showBubble);
  }

  /** By then the offer itself may lie over the camp. */
  private _showBubble(): void {
    if (!this.isDue) return;
    // Spent before the bubble is built, so a second pending call finds `isDue` false and stops.
    VQFirstRechargeCtrl.playBubble = false;
    this._disposeBubble();
    const bubble = VQFirstRechargeBubble.with({ centerX: 0, bottom: -168 }).create();
    this.bubble = this._btn.addChild(bubble);
    bubble.m_appear.play(() => bubble.m_circle.play(null, -1));
    // Shown at server second 5000 it ends at 5010: the ticks before that return early, and the
    // first one at 5010 or later takes it away.
    this._endTime = ServerTime.serverTime + BUBBLE_SECONDS;
    timer.loop(1000, this, this._checkBubbleTime);
  }

  private _checkBubbleTime(): void {
    if (ServerTime.serverTime < this._endTime) return;
    // The loop stops before the farewell plays, or the next tick would start it over.
    timer.clear(this, this._checkBubbleTime);
    this.bubble?.m_disappear.play(() => this._disposeBubble());
  }

  /**
   * May be called with no bubble there; clearing the field keeps a disposed one from being used
   * again.
   */
  private _disposeBubble(): void {
    this.bubble?.dispose();
    this.bubble = undefined;
  }
}
