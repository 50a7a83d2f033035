/*
 * Sells both kinds of charge and shows how many the player holds and what damage a knock with each
 * does. The prices are read once on awake, the counts at every redraw.
 */
import { UI_VQQinLingBuyView } from "../../../../res/ui/VQQinLing";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQQinLingSettingTbl as Settings } from "../../../tbl";
import { Charge, knockDamage } from "../rules";
import { VQQinLingMgr } from "../VQQinLingMgr";

/** Strength for knocking, by the piece. */
export class VQQinLingBuyView extends FUIBase<UI_VQQinLingBuyView> {
  static override ui = UI_VQQinLingBuyView;
  protected override readonly follows = [EventName.VQ_QIN_LING_BAO_KU_REFRESH_CHARGE];

  override onAwake(): void {
    const { ui } = this;
    // The normal price comes first and the powerful one second; a missing entry becomes null.
    const [normal = null, power = null] = Settings.charge_price ?? [];
    ui.m_btn_normal.show(normal);
    ui.m_btn_power.show(power);
    ui.m_btn_normal.onClick(this, () => {
      // Nothing is bought unless the button's own check passes.
      if (ui.m_btn_normal.check()) VQQinLingMgr.ins.buyCharge(Charge.Normal);
    });
    ui.m_btn_power.onClick(this, () => {
      if (ui.m_btn_power.check()) VQQinLingMgr.ins.buyCharge(Charge.Power);
    });
  }

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    // Before info has arrived both counts read 0, so the window can be drawn at once.
    const { normalChargeCount = 0, powerChargeCount = 0 } = VQQinLingMgr.ins.info ?? {};
    this.ui.m_normal.setVars({ value: knockDamage(Charge.Normal), count: normalChargeCount });
    this.ui.m_power.setVars({ value: knockDamage(Charge.Power), count: powerChargeCount });
  }
}
