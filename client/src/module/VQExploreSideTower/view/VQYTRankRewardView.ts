/*
 * Lists a land's rank rewards tier by tier, as rankTiers derives them from the land's settings
 * row. A land without a row gives an empty list, and a tier of one place reads 第1名 instead of
 * 第1-1名.
 */
import { UI_VQYTRankRewardView } from "../../../../res/ui/VQExploreSideFB";
import { FUIBase } from "../../../manager/FGUI";
import { VQExploreSideTownSettingTbl } from "../../../tbl";
import { rankTiers } from "../rules";

export class VQYTRankRewardView extends FUIBase<UI_VQYTRankRewardView> {
  static override ui = UI_VQYTRankRewardView;

  override onEnable(land = 1): void {
    const row = VQExploreSideTownSettingTbl.getCfg(land);
    this.ui.m_list.setData(row ? rankTiers(row) : [], ({ first, last, reward }, cell) => {
      cell.m_title.text = first === last ? `第${first}名` : `第${first}-${last}名`;
      cell.m_rewards.show(reward);
    });
  }
}
