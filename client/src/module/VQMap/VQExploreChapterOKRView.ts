/*
 * Lists the chapter objectives up to a few beyond the player's progress and claims their rewards
 * one at a time. The data flows from the furthest explored event: redraw stores it, cuts the table
 * by it and finds the row to begin at, and showRow measures each objective against it. Opening
 * draws first and scrolls after, while a later redraw moves nothing.
 */
import { clamp, type Transition } from "../../../../engine";
import { ChapterAction } from "../../../message/enums";
import { VQ_ChapterMsg } from "../../../message/vq/VQExploreChapterGS2C";
import { type OkrItem, UI_VQExploreChapterOKRView } from "../../../res/ui/VQExploreMap";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQChapterObjectiveTbl, VQExploreChapterTbl, VQMonsterTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { ItemMgr } from "../item/ItemMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { bossPicture, chapterPicture } from "./chapters";
import { goalEventOf } from "./rules";

/** So many objectives are told beyond those that are met. */
const LOOK_AHEAD = 6;

/**
 * The ids of claimed objectives are kept in the player's data, so a claim shows once that list
 * holds the new id.
 */
const isClaimed = ({ id }: VQChapterObjectiveTbl) =>
  DC.selfVo.vq_exploreChapterData.coArr.includes(id);

export class VQExploreChapterOKRView extends FUIBase<UI_VQExploreChapterOKRView> {
  static override ui = UI_VQExploreChapterOKRView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_UPDATE_CHAPTER_REWARD_ID,
    EventName.VQ_EXPLORE_DATA_CHANGE,
  ];

  /**
   * Set at the start of each redraw, before the cells are drawn, because showRow reads it.
   */
  private _maxChapterEvtId = 0;
  private _scrollIndex = 0;
  private areaId: number | undefined;

  onClickRewardBox(row: VQChapterObjectiveTbl, canPlay: boolean, transition: Transition): void {
    // A second tap on a claimed row sends nothing.
    if (isClaimed(row)) return;
    if (canPlay) transition.play();
    askRecord(this, VQ_ChapterMsg.with({ type: ChapterAction.Claim, val: row.id }), {
      answer: VQ_ChapterMsg,
    });
  }

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_img_bg.url = `${VQResUrlEm.chapterNameNotice}bg_vqOkr.png`;
  }

  /** With an area it begins at that chapter's objective, whose dot has led here. */
  override onEnable(areaId?: number): void {
    this.areaId = areaId;
    // Must come before the scroll, for it works out the index and fills the list.
    this.redraw();
    this.ui.m_list_okr.scrollToView(this._scrollIndex, false, true);
  }

  protected override redraw(): void {
    this._maxChapterEvtId = LevelMgr.getExploresMaxExploreEventId();
    const all = VQChapterObjectiveTbl.getAllCfg();
    // The number of met objectives serves as a cut through the table, so the rows have to rise
    // with their goal event: 10 met ones give the first 16 rows.
    const met = all.filter((row) => goalEventOf(row) <= this._maxChapterEvtId).length;
    const rows = all.slice(0, met + LOOK_AHEAD);
    // The first unclaimed row that fits the area, be it met or not; if there is none, the list
    // begins at the top.
    this._scrollIndex = Math.max(
      0,
      rows.findIndex((row) => !isClaimed(row) && this.isAskedFor(row)),
    );
    this.ui.m_list_okr.setData(rows, (row, cell) => this.showRow(row, cell));
  }

  private isAskedFor({ chapterID }: VQChapterObjectiveTbl): boolean {
    return !this.areaId || VQExploreChapterTbl.getCfg(chapterID)?.areaId === this.areaId;
  }

  private showRow(row: VQChapterObjectiveTbl, cell: OkrItem): void {
    // Events still to go; 0 or less means reached. With the goal at event 120, the player at 117
    // and a `floorNum` of 5, 3 are lacking and the progress reads 2/5. The clamp keeps it within 0
    // and 5 for objectives far ahead or long passed.
    const lacking = goalEventOf(row) - this._maxChapterEvtId;
    const [reached, claimed] = [lacking <= 0, isClaimed(row)];
    // 0 is not reached, 1 waits to be claimed, 2 is claimed.
    cell.m_bg.selectedIndex = Number(reached) + Number(claimed);
    cell.m_canGet.selectedIndex = Number(reached && !claimed);
    cell.m_img_quality.url = ItemMgr.getQualityFrame(row.item);
    cell.m_img_icon.url = row.boss ? bossPicture(row.boss) : chapterPicture(row.chapterID);
    cell.m_lab_name.text = row.name;
    cell.m_lab_floor.text = row.boss
      ? `击败${VQMonsterTbl.getCfg(row.boss)?.name}`
      : `${VQExploreChapterTbl.getCfg(row.chapterID)?.name} 第${row.floorNum}处`;
    cell.m_lab_progress.text = `${clamp(row.floorNum - lacking, 0, row.floorNum)}/${row.floorNum}`;
    cell.m_rewards.show(row.reword, { claimed });
    cell.m_claim.show({ reached, claimed }, () => this.onClickRewardBox(row, reached, cell.m_t0));
  }
}
