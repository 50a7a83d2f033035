/*
 * Asks for the area ranking each time the page is enabled, and turns each entry's event id into
 * words for the place reached.
 */
import { eRankType, ExploreType } from "../../../message/enums";
import { UI_VQAreaPeakView } from "../../../res/ui/VQArea";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreChapterTbl } from "../../tbl";
import { getChapterIdAndCount } from "../VQMap/rules";
import { askRanking } from "../VQRanking/askRanking";

const ROWS = 50;

/** Who has come furthest. */
export class VQAreaPeakView extends FUIBase<UI_VQAreaPeakView> {
  static override ui = UI_VQAreaPeakView;

  override onEnable(): void {
    askRanking(this, eRankType.areaPeak, ROWS, (ranking) =>
      this.ui.m_ranks.showRanking(ranking, placeOf),
    );
  }
}

/** An act's boss is beaten after all its points. */
function placeOf(eventId: number): string {
  // Point 4 of an exploring chapter in area 3 reads `3幕4处`; a boss chapter there reads `3幕走完`,
  // whatever the point. An id without a chapter counts as just set out.
  const [chapterId, point] = getChapterIdAndCount(eventId);
  const chapter = VQExploreChapterTbl.getCfg(chapterId);
  if (!chapter) return "刚出发";
  const { areaId, chapterType } = chapter;
  return `${areaId}幕${chapterType === ExploreType.boss ? "走完" : `${point}处`}`;
}
