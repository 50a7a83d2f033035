/*
 * Shows one of two rankings, chosen by the selected index of m_c1. On enabling and on each change
 * of tab, show first draws what the map holds for that type and then asks for it anew; the answer
 * goes into the map and is drawn from there.
 */
import { eRankType } from "../../../../message/enums";
import { RankDataGS2C, type Ranking } from "../../../../message/game/RankMsg";
import type { UI_TravelRankView } from "../../../../res/ui/VQTravel";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { askRanking } from "../../VQRanking/askRanking";

const SHOWN_PLACES = 100;
/**
 * The order must match the pages of m_c1, since type uses its selected index here. The reward
 * window gets the same pair and the same index.
 */
const RANKINGS: [day: eRankType, week: eRankType] = [eRankType.travelDay, eRankType.travelWeek];
const REWARDS = 1;

/** How far the dogs have come, today and this week. */
export class TravelRankView extends FUIBase<UI_TravelRankView> {
  private readonly rankings = new Map<eRankType, Ranking>();

  private get type(): eRankType {
    return RANKINGS[this.ui.m_c1.selectedIndex];
  }

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.show);
    this.ui.m_btn_reward.onClick(this, this.showRewards);
  }

  override onEnable(): void {
    this.show();
  }

  protected override redraw(): void {
    const { type } = this;
    // Until a first answer has come, an empty RankDataGS2C supplies the ranking to draw.
    this.ui.m_ranks.showRanking(this.rankings.get(type) ?? new RankDataGS2C().getRanking(type));
  }

  protected override inquire(): void {
    const { type } = this;
    askRanking(this, type, SHOWN_PLACES, (ranking) => {
      this.rankings.set(type, ranking);
      // The tab may have changed while the answer was on its way: it is kept under the type that
      // was asked for, but drawn only if that type is still selected.
      if (type === this.type) this.redraw();
    });
  }

  private show(): void {
    this.redraw();
    this.inquire();
  }

  /** What the places of the day or week that he looks at will get, and when. */
  private showRewards(): void {
    const period = this.ui.m_c1.selectedIndex;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRankingList2View, {
      args: RANKINGS,
      showAni: enumWindowAniType.Scale,
      completeCallback: ({ ui }) => {
        ui.m_c1.selectedIndex = period;
        ui.m_c2.selectedIndex = REWARDS;
      },
    });
  }
}
