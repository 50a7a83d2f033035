/*
 * Answers how a daily-paying card stands and how long it still runs, and claims its reward from
 * the server. Both answers are computed at each call from DC.selfVo.vipData and the server's time,
 * so nothing here can go stale. The reply to a claim updates that shared data first and only then
 * fires the event on which the card screens redraw.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { OneMonthCard } from "../../../message/game/RechargeMsg";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { SECONDS_PER_DAY, timeOfDay } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { type CardState, cardState, isForGood } from "./rules/cards";

/** The cards that pay each day. */
export class VQCardMgr {
  static get ins(): VQCardMgr {
    return single(VQCardMgr);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.receiveMonthCard, this, this.onClaimed);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW, this, (opens) => {
      const view = UINameConst.VQMonthCardView;
      if (!opens) return FGUIManager.ins.closePanel(view.uiName);
      FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
    });
  }

  stateOf(card: number): CardState {
    const begin = timeOfDay(DateUtil.resetHour);
    return cardState(DC.selfVo.vipData, card, ServerTime.serverTime, begin);
  }

  /** "剩23天", or nothing for one that does not run. */
  timeLeftOf(card: number): string {
    // A card without an entry counts as ending at 0, so the difference is negative and the text
    // empty. Part days round up: 216000 seconds, two and a half days, read as 3.
    const left = (DC.selfVo.vipData.mcDic[card]?.eT ?? 0) - ServerTime.serverTime;
    if (left <= 0) return "";
    return isForGood(left) ? "一直有效" : `还剩${Math.ceil(left / SECONDS_PER_DAY)}天`;
  }

  claim(card: number): void {
    ask(this, eCmdType.receiveMonthCard, { value: [card] });
  }

  private onClaimed({ value1: [, inv, cards] }: Granted<eCmdType.receiveMonthCard>): void {
    const { mcDic } = DC.selfVo.vipData;
    // The reply maps card ids to card data. Ids it leaves out keep their old entry, and a null
    // reply changes no card.
    for (const [id, card] of Object.entries(fromJson(cards) ?? {}))
      mcDic[id] = new OneMonthCard().copydata(card);
    DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_REFRESH_RECHARGE_INFO);
  }
}
