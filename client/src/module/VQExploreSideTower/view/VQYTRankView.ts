/*
 * Shows the ranking of the selected land with the time left until it is settled. An empty ranking
 * is drawn by showLand first, and showRanking fills the same list when the real ranks are passed
 * to it.
 */
import { UI_VQYTRankView } from "../../../../res/ui/VQExploreSideFB";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQRankTbl } from "../../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../utils/calendar";
import type { RankInfo } from "../../../utils/VQViewUtils";
import { towerRankType } from "../rules";
import { VQExploreSideYTMgr } from "../VQExploreSideYTMgr";
import { TowerScreen } from "./TowerScreen";

/**
 * Days and hours are given while at least one whole day is left, otherwise hours and minutes, each
 * rounded down. So 90000 seconds read 1天01时后结算 and 3725 read 01时02分后结算; the last minute reads
 * 00时00分后结算.
 */
export function settlementText(seconds: number): string {
  if (seconds <= 0) return "已结算";
  const two = (value: number) => String(Math.floor(value)).padStart(2, "0");
  const days = Math.floor(seconds / SECONDS_PER_DAY);
  const hours = two((seconds / SECONDS_PER_HOUR) % 24);
  return days > 0 ? `${days}天${hours}时后结算` : `${hours}时${two((seconds / 60) % 60)}分后结算`;
}

export class VQYTRankView extends TowerScreen<UI_VQYTRankView> {
  static override ui = UI_VQYTRankView;

  refreshTime(): boolean {
    const seconds = VQExploreSideYTMgr.getLessTime(this.selectLand);
    this.ui.m_time_left.title = settlementText(seconds);
    return seconds > 0;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_reward_preview.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYTRankRewardView, {
        args: this.selectLand,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  protected showLand(): void {
    this.ui.m_rankName.text = VQRankTbl.getCfg(towerRankType(this.selectLand))?.name ?? "";
    // Clears the rows of the land shown before. The own rank is -1 because 0 would stand for the
    // first place.
    this.showRanking({ type: 0, ranks: [], selfRank: -1, selfScore: 0 });
  }

  protected showRanking({ type, ranks, selfRank, selfScore }: RankInfo): void {
    this.ui.m_list.showRanking({
      rankId: Number(type),
      rows: ranks,
      place: selfRank,
      score: selfScore,
    });
  }
}
