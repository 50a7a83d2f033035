import { eRankType } from "../../../../message/enums";
import { RankDataGS2C } from "../../../../message/game/RankMsg";
import type { UI_TravelRankView } from "../../../../res/ui/VQTravel";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { askRanking } from "../../VQRanking/askRanking";

const SHOWN_PLACES = 100;
const RANKINGS: [day: eRankType, week: eRankType] = [eRankType.travelDay, eRankType.travelWeek];
const REWARDS = 1;

/** How far the dogs have come, today and this week. */
export class TravelRankView extends FUIBase<UI_TravelRankView> {
  private isFilled = false;

  private get type(): eRankType {
    return RANKINGS[this.ui.m_c1.selectedIndex];
  }

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refresh);
    this.ui.m_btn_reward.onClick(this, this.showRewards);
  }

  override onEnable(): void {
    // Not before somebody looks: the window opens sooner without its rows.
    if (!this.isFilled) this.ui.m_ranks.showRanking(new RankDataGS2C().getRanking(this.type));
    this.isFilled = true;
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { type } = this;
    askRanking(this, type, SHOWN_PLACES, (ranking) => {
      if (type === this.type) this.ui.m_ranks.showRanking(ranking);
    });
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
