/*
 * Lets the player choose how many general fragments to turn into those of one item. Opening stores
 * the id, redraw fills in both stocks and the limits of the amount, and showBar previews where the
 * chosen amount would lead. Confirming sends the request, and the popup closes when it succeeds.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQAntiqueShardChange } from "../../../res/ui/VQAntique";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQAntiqueShardChangeData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";
import { fragmentsNeeded } from "./fragments";
import { fragmentsOf } from "./rules";
import { StringUtils } from "../../utils/StringUtils";

/** General fragments become those of one artifact, magic weapon or lingbao. */
export class VQAntiqueShardChange extends TipsBase<
  UI_VQAntiqueShardChange,
  VQAntiqueShardChangeData
> {
  static override ui = UI_VQAntiqueShardChange;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private id = 0;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onConfirm);
    this.ui.m_amount.onChanged(this, this.showBar);
  }

  override onEnable(record: VQAntiqueShardChangeData): void {
    super.onEnable(record);
    this.id = record.id;
    this.redraw();
    const { m_amount } = this.ui;
    // Comes after redraw, which has just set max. Without a defaultNum the amount starts at 1, or
    // at 0 when the stock is empty.
    m_amount.value = record.defaultNum || Math.min(1, m_amount.max);
    this.showBar();
  }

  protected override redraw(): void {
    const { ui } = this;
    const fragments = fragmentsOf(this.id);
    if (!fragments) return this.closePanel();
    const { own, general } = fragments;
    const held = DC.getItemCostNum(general);
    ui.m_item0.setData(general);
    ui.m_item1.setData(own);
    ui.m_lab_have0.text = `有${StringUtils.convertNum(held)}片`;
    ui.m_lab_have1.text = `有${StringUtils.convertNum(DC.getItemCostNum(own))}片`;
    // A stock of 5 allows 1 to 5, an empty one only 0.
    ui.m_amount.set({ min: Math.min(1, held), max: held });
    ui.m_btn_ok.grayed = held === 0;
    this.showBar();
  }

  /** Towards the next star, or the whole piece where it is not owned. A finished one needs nothing. */
  private showBar(): void {
    const { m_goal, m_bar, m_amount } = this.ui;
    const needed = fragmentsNeeded(this.id);
    const held = DC.getItemCostNum(fragmentsOf(this.id)?.own ?? 0);
    m_goal.visible = needed > 0;
    // Own fragments and the chosen amount count together: 12 held and 5 chosen, with 30 needed,
    // show 17 of 30.
    if (needed > 0) m_bar.set({ max: needed, value: held + m_amount.value });
  }

  private onConfirm(): void {
    const amount = this.ui.m_amount.value;
    // The amount is below 1 when there is no stock, so no request is sent then.
    if (amount < 1) return FloatEffect.upItems("通用的残片用完了");
    ask(this, eCmdType.artifactShardChange, { value: [this.id, amount], alone: true }, () =>
      this.closePanel(),
    );
  }
}
