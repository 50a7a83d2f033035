import { eRankType } from "../../../message/enums";
import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import { UI_VQAreaPeakView } from "../../../res/ui/VQArea";
import { askRecord } from "../../manager/ask";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreChapterTbl } from "../../tbl";
import { getChapterIdAndCount } from "../VQMap/rules";

const ROWS = 50;

/** Who has come furthest. */
export class VQAreaPeakView extends FUIBase<UI_VQAreaPeakView> {
  static override ui = UI_VQAreaPeakView;

  override onEnable(): void {
    const request = RankDataC2GS.with({ rankIdArr: [eRankType.areaPeak, 1, ROWS] });
    askRecord(this, request, { answer: RankDataGS2C }, (reply) =>
      this.ui.m_ranks.showRanking(reply.copyOne().getRanking(eRankType.areaPeak), placeOf),
    );
  }
}

function placeOf(eventId: number): string {
  const [chapterId, point] = getChapterIdAndCount(eventId);
  return `${VQExploreChapterTbl.getCfg(chapterId)?.areaId ?? 0}幕${point}处`;
}
