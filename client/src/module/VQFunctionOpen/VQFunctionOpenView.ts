import "./VQEffectScrollEffect";

import { runCallback } from "../../../../engine";
import { SoundEnum, UILayerType } from "../../../message/enums";
import { UI_VQFunctionOpenView } from "../../../res/ui/VQFunctionOpen";
import { FUIBase } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";
import type { VQFunctionOpenData } from "../Tips/records/gains";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { closeAfterFlight } from "../VQFly/closeAfterFlight";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { functionIconUrl } from "./functionIconUrl";
import { OpenRewards } from "./OpenRewards";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

/** Announces a new function. When it is dismissed, the icon flies to the function's entrance. */
export class VQFunctionOpenView extends FUIBase<UI_VQFunctionOpenView> {
  static override ui = UI_VQFunctionOpenView;
  override layerType = UILayerType.PopUp;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;
  declare data: VQFunctionOpenData | undefined;

  override onAwake(): void {
    this.ui.m_btn_operate.onClick(this, this.dismiss);
    this.ui.m_mask.onClick(this, this.dismiss);
  }

  override onEnable(record?: VQFunctionOpenData): void {
    const { ui } = this;
    const row = record && VQFunctionOpenTbl.getCfg(record.id);
    const rewards = (row && OpenRewards.isDue(row.id) && row.reward) || [];
    ui.m_icon.url = functionIconUrl(row);
    ui.m_name.text = row?.title || row?.desc || "";
    ui.m_desc.text = row?.descr ?? "";
    ui.m_reward.visible = rewards.length > 0;
    ui.m_list.show(rewards);
    ui.m_btn_operate.title = rewards.length > 0 ? "收下" : "知道了";
    ui.m_bgEffect.play();
    ui.m_t0.play();
    closeByItself(this, this.dismiss);
  }

  /** However it was closed. */
  override onDisable(): void {
    if (this.data) VQFunctionOpenMgr.ins.endPopup(this.data);
  }

  private dismiss(): void {
    const { data: record, ui } = this;
    const { m_icon: icon, m_t0: entry } = ui;
    // It opens while the player taps away at something else: such a tap must not close it unread.
    if (!record || entry.playing || ui.alpha === 0) return;
    const start = icon.localToGlobal(icon.width / 2, icon.height / 2);
    const { callBack } = record;
    record.callBack = null;
    const fly = (land?: () => void) => {
      runCallback(callBack); // shows the entrance
      return VQFlyMgr.inst.flyFunction(record.id, start, land);
    };
    closeAfterFlight(this, fly, () => this.close());
  }
}
