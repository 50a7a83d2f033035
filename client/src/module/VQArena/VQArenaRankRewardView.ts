import { UI_VQArenaRankRewardView } from "../../../res/ui/VQArena";
import { DC } from "../../manager/DataCenter";
import { VQArenaGroupTbl, VQArenaRankTbl } from "../../tbl";
import type { VQArenaRankRewardData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { showBand } from "../VQRanking/view/showBand";

/** What the places bring every evening, and at the season's end. */
export class VQArenaRankRewardView extends TipsBase<
  UI_VQArenaRankRewardView,
  VQArenaRankRewardData
> {
  static override ui = UI_VQArenaRankRewardView;

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
  }

  override onEnable(record: VQArenaRankRewardData): void {
    super.onEnable(record);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const tier = VQArenaGroupTbl.getCfgByScore(DC.selfVo.arenaData.score);
    const isDay = ui.m_c1.selectedIndex === 0;
    ui.m_words.text = `${tier?.name ?? ""}的奖励，${isDay ? "每晚" : "季末周日"}22点寄到信箱`;
    ui.m_list.setData(VQArenaRankTbl.getCfgArr(isDay ? 1 : 2, tier?.group), (band, cell) =>
      showBand(band, cell),
    );
  }
}
