import { eCmdType } from "../../../message/commands";
import { UI_VQAntiqueShardChange } from "../../../res/ui/VQAntique";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQArtifactTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQAntiqueShardChangeData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";
import { VQAntiqueMgr } from "./VQAntiqueMgr";

/** General fragments become those of one artifact. */
export class VQAntiqueShardChange extends TipsBase<
  UI_VQAntiqueShardChange,
  VQAntiqueShardChangeData
> {
  static override ui = UI_VQAntiqueShardChange;

  private id = 0;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onConfirm);
    this.ui.m_amount.onChanged(this, this.showBar);
  }

  override onEnable(record: VQAntiqueShardChangeData): void {
    super.onEnable(record);
    this.id = record.id;
    const { ui } = this;
    const row = VQArtifactTbl.getCfg(this.id);
    if (!row) return this.closePanel();
    const general = VQAntiqueMgr.getClipByQuality(row.quality);
    const held = DC.getItemCostNum(general);
    ui.m_item0.setData(general);
    ui.m_item1.setData(row.fragId);
    ui.m_lab_have0.text = `有${held}片`;
    ui.m_lab_have1.text = `有${DC.getItemCostNum(row.fragId)}片`;
    ui.m_amount.set({
      min: Math.min(1, held),
      max: held,
      value: record.defaultNum || Math.min(1, held),
    });
    ui.m_btn_ok.grayed = held === 0;
    this.showBar();
  }

  /** Towards the next star, or the whole piece where it is not owned. */
  private showBar(): void {
    const row = VQArtifactTbl.getCfg(this.id);
    if (!row) return;
    const cost = VQAntiqueMgr.getAntiqueUpCost(row.id);
    const need = cost.find(([key]) => String(key) === String(row.fragId))?.[1];
    const { m_bar, m_amount } = this.ui;
    m_bar.set({
      max: need ?? row.synthesizeNum,
      value: DC.getItemCostNum(row.fragId) + m_amount.value,
    });
  }

  private onConfirm(): void {
    const amount = this.ui.m_amount.value;
    if (amount < 1) return FloatEffect.upItems("鼎里没有残片了");
    ask(this, eCmdType.artifactShardChange, { value: [this.id, amount] }, () => this.closePanel());
  }
}
