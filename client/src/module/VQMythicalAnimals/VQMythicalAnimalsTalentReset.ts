/*
 * Shows what a reset of all talents gives back, what it costs and how many resets have been used.
 * The request is sent only if the cost check passes, and the window closes through the callback
 * handed to ask.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQMythicalAnimalsTalentReset } from "../../../res/ui/VQMythicalAnimals";
import { ask } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQMythicalAnimalsSettingTbl as Settings } from "../../tbl";
import { mergePairs } from "../item/rules";
import { talentRefund } from "./rules/talents";

/** Asks before all talents are given back. */
export class VQMythicalAnimalsTalentReset extends FUIBase<UI_VQMythicalAnimalsTalentReset> {
  static override ui = UI_VQMythicalAnimalsTalentReset;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_btn_reset.onClick(
      this,
      () => ui.m_cost.check() && ask(this, eCmdType.dogzTalentReset, {}, () => this.close()),
    );
  }

  override onEnable(): void {
    this.redraw();
  }

  /** Its price may fall while it is open: with a new week the count begins anew. */
  protected override redraw(): void {
    const { ui } = this;
    const prices = Settings.talent_reset ?? [];
    const count = DataCenter.dogzTalentResetCount;
    // The number of resets used picks the price: after 1 reset the second entry applies. An amount
    // of 0 is filtered out, which hides the cost and adds the note that this reset is free.
    const price = prices.slice(count, count + 1).filter(([, amount]) => amount > 0);
    ui.m_level.setVars({ level: DataCenter.getDogzTalentAllLevel() });
    // mergePairs gathers the refund pairs before they are shown.
    ui.m_rewards.show(mergePairs(talentRefund(DC.dogzData)));
    ui.m_cost.set({ visible: price.length > 0 }).show(price);
    ui.m_count.setVars({ count, most: prices.length, free: price.length > 0 ? "" : "，本次免费" });
  }
}
