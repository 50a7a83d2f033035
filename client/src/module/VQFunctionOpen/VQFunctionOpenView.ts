import "./VQEffectScrollEffect";

import type { PointLike } from "../../../../engine";
import { SoundEnum, UILayerType } from "../../../message/enums";
import { UI_VQFunctionOpenView } from "../../../res/ui/VQFunctionOpen";
import { FUIBase } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";
import type { VQFunctionOpenData } from "../Tips/records/gains";
import { closeByItself } from "../VQAutoExplore/closeByItself";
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

  private flightStart: PointLike | undefined = undefined;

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

  /** However it was closed. The callback shows the entrance, so the flight comes after it. */
  override onDisable(): void {
    const { data: record, flightStart } = this;
    this.flightStart = undefined;
    if (!record) return;
    VQFunctionOpenMgr.ins.endPopup(record);
    if (flightStart) VQFlyMgr.inst.flyFunction(record.id, flightStart);
  }

  /** It opens while the player taps away at something else: such a tap must not close it unread. */
  private dismiss(): void {
    const { m_icon: icon, m_t0: entry } = this.ui;
    if (entry.playing) return;
    this.flightStart = icon.localToGlobal(icon.width / 2, icon.height / 2);
    this.close();
  }
}
