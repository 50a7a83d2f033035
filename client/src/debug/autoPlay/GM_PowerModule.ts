/*
 * Runs a chain of one-second timers: open the kitchen, tap its buttons, leave it, refresh the
 * daily shop while that is allowed, show the guild shop, end. After `onExecute` has started it,
 * each method names the next one itself. A part that is not available is passed over, so the chain
 * still reaches its end.
 */
import { timer } from "../../../../engine";
import { FunctionOpenType, ShopTypeEm } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { VQFunctionOpenMgr } from "../../module/VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../../module/VQGuild/VQGuildMgr";
import { VQBlackMarketCtrl } from "../../module/VQShop/VQBlackMarketCtrl";
import { VQShopDailyRefreshTbl } from "../../tbl";
import { FlowModule, openView } from "./FlowModule";
import { GM_ViewUtil } from "./GM_ViewUtil";

const STEP_MS = 1000;
/** Refreshes beyond these cost more than a day's test is worth. */
const MOST_REFRESHES = 2;

/** Fetches the stamina from the kitchen, and goes round the shops. */
export class GM_PowerModule extends FlowModule {
  readonly moduleName = "GM_PowerModule";

  protected get progress(): unknown {
    // Each refresh and each change of the top page counts as progress.
    return [DC.selfVo.shopData.drc, FGUIManager.ins.topPageName];
  }

  onExecute(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower)) return this.dailyShop();
    FGUIManager.ins.createOrOpenPanel2(views.VQHangUpBunView);
    timer.once(STEP_MS, this, this.fetchStamina);
  }

  override onRemove(): void {
    super.onRemove();
    const { VQGetRewardView, VQPowerLevelView, VQHangUpBunView } = views;
    this.close(VQGetRewardView, VQPowerLevelView, VQHangUpBunView);
    this.close(views.VQBlackMarketView, views.VQRedeemShopView);
  }

  private fetchStamina(): void {
    const kitchen = openView(views.VQHangUpBunView);
    // If the kitchen is not open, the defaults leave no button to tap and the chain simply goes
    // on.
    const { m_btn_award, m_list_reward } = kitchen?.ui ?? {};
    const meals = m_list_reward?.cells.map((meal) => meal.m_btn_award) ?? [];
    for (const button of [m_btn_award, ...meals])
      if (button && !button.grayed) GM_ViewUtil.ins.fireEvent(button);
    timer.once(STEP_MS, this, this.leaveKitchen);
  }

  private leaveKitchen(): void {
    this.close(views.VQHangUpBunView, views.VQPowerLevelView);
    this.dailyShop();
  }

  private dailyShop(): void {
    const { drc } = DC.selfVo.shopData;
    // `drc` is both the number of refreshes made and the index of the next price: 0 reads the
    // first row, 1 the second, and at 2 the limit below stops the round.
    const cost = VQShopDailyRefreshTbl.getCfgs().at(drc)?.cost;
    const mayRefresh =
      drc < MOST_REFRESHES &&
      DC.chkItemCostEnough(cost, false, false) &&
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Shop, true);
    if (!mayRefresh) return this.guildShop();
    // One pass opens the shop and a later one taps refresh, provided the shop is the page on top.
    if (!openView(views.VQBlackMarketView))
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_SHOP_MAIN_VIEW, [true, views.VQDailyShopView.uiName]);
    else if (FGUIManager.ins.topPageName === views.VQBlackMarketView.uiName)
      GM_ViewUtil.ins.fireEvent(VQBlackMarketCtrl.ins.dailyShop?.ui.m_btn_refresh);
    // A refresh that is refused leaves `drc` as it was, so this would repeat until the base
    // class's patience runs out.
    timer.once(STEP_MS, this, this.dailyShop);
  }

  private guildShop(): void {
    if (!VQGuildMgr.ins.inGuild) return this.end();
    FGUIManager.ins.createOrOpenPanel2(views.VQRedeemShopView, {
      args: [ShopTypeEm.GuildShop, true],
      showAni: enumWindowAniType.Scale,
    });
    // The guild shop stays up for a second; `end` then leads to `onRemove`, which closes it.
    timer.once(STEP_MS, this, this.end);
  }
}
