import { eRankType } from "../../../../message/enums";
import { RankDataC2GS, RankDataGS2C } from "../../../../message/game/RankMsg";
import type { UI_TravelRankView } from "../../../../res/ui/VQTravel";
import { askRecord } from "../../../manager/ask";
import { FUIBase } from "../../../manager/FGUI";

const SHOWN_PLACES = 100;

/** How far the dogs have come, today and this week. */
export class TravelRankView extends FUIBase<UI_TravelRankView> {
  private get type(): eRankType {
    return [eRankType.travelDay, eRankType.travelWeek][this.ui.m_c1.selectedIndex];
  }

  override onAwake(): void {
    this.ui.m_ranks.showRanking(new RankDataGS2C().getRanking(this.type));
    this.ui.m_c1.onChanged(this, this.refresh);
  }

  override onEnable(): void {
    this.refresh();
  }

  refresh(): void {
    const { type } = this;
    const request = RankDataC2GS.with({ rankIdArr: [type, 1, SHOWN_PLACES] });
    const when = ({ rankIdArr }: RankDataGS2C) => rankIdArr[0] === type;
    askRecord(this, request, { answer: RankDataGS2C, when, parallel: true }, (reply) => {
      if (type === this.type) this.ui.m_ranks.showRanking(reply.copyOne().getRanking(type));
    });
  }
}
