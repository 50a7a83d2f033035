/*
 * Draws an area's rooms as a row of cells with the boss at its end, and marks how far the player
 * has come by the number of bosses killed in the square. Every event in `CHANGES` leads to
 * `refresh`, which loads the configs through `onInit` when the area has changed, and then redraws
 * the cells and both ends. `squareIdx` is the shared state: cells compare their index with it, and
 * a change of it sets off the scrolling and the animation.
 */
import { releaseOwner } from "../../../../../engine";
import { ProgressRoomType } from "../../../../message/enums";
import { signURL } from "../../../../res/ui/VQCommon";
import {
  type ExploreBarCell,
  ROOM_WIDTH,
  ROOMS_WIDTH,
  UI_ExploreBar,
} from "../../../../res/ui/VQMain";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQExploreProgressTbl } from "../../../tbl";
import { VQSquareDataMgr } from "../../fakeWorld/mgr/VQSquareDataMgr";
import { ItemMgr } from "../../item/ItemMgr";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { ownsArtifact } from "../../VQOldBook/collectibles";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";

/** From so many rooms on, the row grows with them, until it is as long as the screen lets it be: then it scrolls. */
const MANY_ROOMS = { count: 4, most: 5, gap: 8 };

const CHANGES = [
  EventName.VQ_EXPLORE_SQUARE_DATA_GET_SUCCESS,
  EventName.VQ_EXPLORE_SQUARE_EVT_DONE,
  EventName.VQ_EXPLORE_DATA_CHANGE,
  EventName.VQ_EXPLORE_SQUARE_GO_FIGHT_CHAPTER_BOSS,
  EventName.VQ_EXPLORE_SQUARE_BOSS_KILLED,
];

/** The rooms of an area, from its line over the square's regions to its boss. It is seen in the square. */
export class VQExploreProgress extends UI_ExploreBar.Base {
  areaId = 0;
  /** The square's room that the player has reached. */
  squareIdx = -1;
  mainCfg: VQExploreProgressTbl | undefined = undefined;
  squareCfgs: VQExploreProgressTbl[] = [];
  bossCfg: VQExploreProgressTbl | undefined = undefined;

  onEvents(): void {
    this.m_list.itemRenderer = (index, cell) => this.renderRoom(index, cell);
    this.m_boss.onClick(this, this.onClickBoss);
    VQReddotManager.ins.bindReddot(this.m_red, VQReddotConst.chapterObjective);
    for (const event of CHANGES) E.ins.on(event, this, this.refresh);
  }

  /**
   * Needs `areaId` to be set first. An area without configs leaves the row as it was.
   */
  onInit(): void {
    const rooms = VQExploreProgressTbl.getCfgByArea(this.areaId);
    if (!rooms) return;
    // Below any count of killed bosses, so the next refresh in the square sees a change and plays
    // the reached room's animation.
    this.squareIdx = -1;
    this.mainCfg = rooms.get(ProgressRoomType.Main)?.[0];
    this.squareCfgs = rooms.get(ProgressRoomType.Square) ?? [];
    this.bossCfg = rooms.get(ProgressRoomType.Boss)?.[0];
    const { m_list: list } = this;
    const count = (list.numItems = this.squareCfgs.length);
    const isLong = count >= MANY_ROOMS.count;
    // The spare width is shared by the number of rooms, not of gaps: 90 left over by three rooms
    // gives gaps of 30. A single room needs none, and an empty row must not divide by zero.
    const spread = count > 1 ? Math.floor((ROOMS_WIDTH - ROOM_WIDTH * count) / count) : 0;
    list.columnGap = isLong ? MANY_ROOMS.gap : spread;
    const seen = Math.min(count, MANY_ROOMS.most);
    // A long row is as wide as its visible cells and the gaps between them: seven rooms show five,
    // which makes five cells and four gaps of 8.
    list.set({
      width: isLong ? (ROOM_WIDTH + MANY_ROOMS.gap) * seen - MANY_ROOMS.gap : ROOMS_WIDTH,
    });
    this.showNextRoom();
  }

  refresh(): void {
    const square = VQSquareDataMgr.ins;
    const wasSeen = this.visible;
    // Checked before the visibility, so the row follows the area even while it is hidden.
    if (this.areaId !== LevelMgr.getCurExploreAreaId()) {
      this.areaId = LevelMgr.getCurExploreAreaId();
      this.onInit();
    }
    this.visible = square.isInSquare;
    if (!this.visible) return;
    if (!wasSeen) this.m_t0.play();

    const before = this.squareIdx;
    this.squareIdx = square.squareData?.killBossNum ?? 0;
    // The renderer compares each index with `squareIdx`, so the list is filled only after that has
    // been set.
    this.m_list.numItems = this.squareCfgs.length;
    this.showEnds();
    if (before === this.squareIdx) return;
    this.showNextRoom();
    // Once every room is done there is no cell at that index, so the boss plays instead: three
    // killed of three rooms gives index 3, past the last cell.
    (this.m_list.cellAt(this.squareIdx) ?? this.m_boss).m_t0.play();
  }

  onClickBoss(): void {
    const chapter = LevelMgr.getCurChapter();
    if (!chapter) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMapJumpView, {
      args: [chapter.bigmap, VQSquareDataMgr.ins.checkCanFightBigOrTinyBoss(), chapter.id],
      destroyOther: false,
    });
  }

  override dispose(): void {
    releaseOwner(this);
    super.dispose();
  }

  private showNextRoom(): void {
    const { length } = this.squareCfgs;
    // Brings the room after the reached one into view, held to the last: of six rooms, index 2
    // scrolls to 3, and index 5 stays at 5. Shorter rows do not scroll.
    if (length >= MANY_ROOMS.count)
      this.m_list.scrollToView(Math.min(length - 1, this.squareIdx + 1));
  }

  private showEnds(): void {
    const { m_main, m_boss } = this;
    const isDue = VQSquareDataMgr.ins.checkCanFightChapterBoss();
    const isPast = this.squareIdx >= this.squareCfgs.length;
    const finds = this.mainCfg?.artifactShow ?? [];
    const [prize] = this.bossCfg?.artifactShow ?? [];
    this.m_c1.selectedIndex = (isPast ? ProgressRoomType.Boss : ProgressRoomType.Square) - 1;
    this.m_c2.selectedIndex = this.m_arrowState.selectedIndex = Number(isDue);
    this.m_title.text = this.mainCfg?.chapterName ?? "";
    this.m_lab_artifactProg.setVars({
      found: finds.filter(ownsArtifact).length,
      all: finds.length,
    });
    m_main.m_icon.url = signURL("cave");
    m_main.m_state.selectedPage = "done";
    m_boss.m_icon.url = signURL("boss");
    // A boss that can be fought is shown as current even if the rooms are already past, so `isDue`
    // is asked first.
    m_boss.m_state.selectedPage = isDue ? "current" : isPast ? "done" : "ahead";
    m_boss.m_hasArtifact.selectedIndex = Number(prize !== undefined);
    m_boss.m_img_artifactIcon.url = prize ? ItemMgr.getItemIcon(prize) : "";
  }

  /** A room ahead tells after how many steps its boss comes out. */
  private renderRoom(index: number, cell: ExploreBarCell): void {
    const isHere = index === this.squareIdx;
    cell.m_icon.url = signURL("monster");
    cell.m_title.text = String(this.squareCfgs[index].times);
    cell.m_state.selectedPage = isHere ? "current" : index < this.squareIdx ? "done" : "ahead";
    cell.m_setPointState.selectedIndex = Number(isHere);
    cell.m_showPointNum.selectedIndex = Number(index > this.squareIdx);
  }
}
