import { UI_VQCSTeamCExchangeCoinView } from "../../../../../res/ui/VQTeamChallenge";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQTeamChallengeSettingTbl } from "../../../../tbl";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { exchangeOf } from "../../rules/rewards";

/** Tells at the end of a season what becomes of the coins that are left. */
export class VQCSTeamCExchangeCoinView extends FUIBase<UI_VQCSTeamCExchangeCoinView> {
  static override ui = UI_VQCSTeamCExchangeCoinView;

  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED,
  ];

  override onAwake(): void {
    this.ui.m_btn_later.onClick(this, this.onClosePanel);
    this.ui.m_btn_get.onClick(this, () => {
      VQCSTeamCCtrl.rGetReward();
      this.close();
    });
  }

  override onEnable(coins = VQCSTeamCCtrl.data.coin): void {
    this.show(coins);
  }

  /** What nobody has fetched by the next season is on its way by mail. */
  protected override redraw(): void {
    const { leftCoins } = VQCSTeamCCtrl;
    if (leftCoins > 0) this.show(leftCoins);
    else this.close();
  }

  private show(coins: number): void {
    const settings = VQTeamChallengeSettingTbl.getCfg();
    if (!settings) return;
    const [spent, reward] = exchangeOf(coins, settings.exchange);
    this.ui.m_from.show([[settings.guess_currency, spent]]);
    this.ui.m_to.show(reward);
  }
}
