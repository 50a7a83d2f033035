import { SoundEnum } from "../../../message/enums";
import { UI_VQArenaLevelUpShowView } from "../../../res/ui/VQArena";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQArenaGroupTbl } from "../../tbl";
import { tierIcon } from "./tierIcon";

/** A new tier, by the numbers of the old one and the new. */
export class VQArenaLevelUpShowView extends FUIBase<UI_VQArenaLevelUpShowView> {
  static override ui = UI_VQArenaLevelUpShowView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;
  override closesOnMask = true;

  override onEnable([before, after]: [before: number, after: number]): void {
    const { ui } = this;
    const row = VQArenaGroupTbl.getCfg(after);
    ui.m_icon.icon = tierIcon(after);
    ui.m_before.text = VQArenaGroupTbl.getCfg(before)?.name ?? "";
    ui.m_after.text = row?.name ?? "";
    // Points fall again, at each season's end too: whoever comes back has had his gift.
    const isFirst = !DC.selfVo.arenaData.duanReward.includes(after);
    ui.m_words.text = isFirst ? "初到礼已经备好" : "这盏灯认得你";
    ui.m_rewards.show(isFirst ? row?.frist_reward : []);
  }
}
