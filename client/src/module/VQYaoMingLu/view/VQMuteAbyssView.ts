/*
 * Shows the fairy that waits in the abyss, with her reward, the turns left and the prices of
 * binding her or calling another. Every redraw reads the manager's state afresh, and askAbyss
 * checks the same conditions again before it asks the server. The view does not change the abyss
 * itself: it redraws when one of the followed events comes.
 */
import { AbyssC2GS, FairyAbyss } from "../../../../message/game/FairyMsg";
import type { UI_VQMuteAbyssView } from "../../../../res/ui/VQMuteTower";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { VQFairyBadgeTbl } from "../../../tbl";
import { showMonster } from "../../../utils/VQViewUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { hasOtherFairy } from "../rules/book";
import { abyssReward, abyssTurnsLeft } from "../rules/climb";
import { abyssPrice } from "../rules/tower";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";

const FAIRY_SCALE = 2.4;
const COMPLETE = "四册的名牌都齐了";

/** The fairy that waits in the abyss: bind it for its badge, or call another. */
export class VQMuteAbyssView extends FUIBase<UI_VQMuteAbyssView> {
  protected override readonly follows = [EventName.VQ_YML_DATA_REFRESH, EventName.STOCK_CHANGED];

  /** Who stands there, by her badge. */
  private shown = 0;

  override onAwake(): void {
    this.ui.m_btn_refresh.onClick(this, () => this.askAbyss(true));
    this.ui.m_btn_bind.onClick(this, () => this.askAbyss(false));
  }

  override onEnable(): void {
    // Forgetting who stood there makes the redraw below put up the figure and play the entrance at
    // each opening.
    this.shown = 0;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { abyss } = VQYaoMingLuMgr.ins.getYMLData();
    const badge = VQFairyBadgeTbl.getCfg(abyss.badgeId);
    // Without a row there is neither name nor figure to draw, so everything stays as it was.
    if (!badge) return;
    const [refreshes, bindings] = abyssTurnsLeft(abyss);
    ResManager.setLabWithQuality(ui.m_name.m_title, badge.qality, badge.name);
    const wanted = VQYaoMingLuMgr.ins.getWantedBadges();
    const held = DC.getBagData().getBadge(badge.id)?.num ?? 0;
    ui.m_held.text =
      wanted.size > 0 ? `已有名牌 ${held}，还差 ${wanted.get(badge.id) ?? 0}` : COMPLETE;
    ui.m_rewards.show(abyssReward(abyss));
    ui.m_refreshes.setVars({ count: refreshes });
    ui.m_bindings.setVars({ count: bindings });
    for (const button of [ui.m_btn_refresh, ui.m_btn_bind]) {
      const isRefresh = button === ui.m_btn_refresh;
      const price = abyssPrice(abyss, isRefresh);
      // If only badge 48 is wanted and its fairy waits, calling another would lead nowhere.
      // Binding her is still allowed.
      const isLast = isRefresh && !hasOtherFairy(wanted, abyss.badgeId);
      // A free turn and a used-up day both hand over undefined here. The captions below tell them
      // apart, so they have to be written after this call.
      button.show(price?.at(0));
      button.grayed = !price || wanted.size === 0 || isLast;
      if (wanted.size === 0) button.m_price.text = "都齐了";
      else if (isLast) button.m_price.text = "只差她了";
      else if (!price) button.m_price.text = "明日再来";
    }
    // Texts and prices are renewed on each change of stock, but the figure only when another fairy
    // has come. Otherwise she would appear anew with every find.
    if (this.shown === badge.id) return;
    this.shown = badge.id;
    void showMonster(badge.monsterID, ui.m_figure, badge.monsterScale * FAIRY_SCALE);
    ui.m_t0.play();
  }

  /**
   * The buttons are merely grayed and can still be tapped, so each reason is checked again and
   * told. The order is that of the captions: all complete, only she is left, no turns today, and
   * last whether the price can be paid.
   */
  private askAbyss(refresh: boolean): void {
    const { abyss } = VQYaoMingLuMgr.ins.getYMLData();
    const price = abyssPrice(abyss, refresh);
    const wanted = VQYaoMingLuMgr.ins.getWantedBadges();
    if (wanted.size === 0) FloatEffect.upItems(COMPLETE);
    else if (refresh && !hasOtherFairy(wanted, abyss.badgeId)) FloatEffect.upItems("只差她了");
    else if (!price) FloatEffect.upItems("今日次数已用完");
    else if (DC.chkItemCostEnough(price))
      askRecord(this, AbyssC2GS.with({ refresh }), {
        answer: FairyAbyss,
        alone: true,
        rests: true,
      });
  }
}
