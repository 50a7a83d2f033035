/*
 * Lays a cell for each chapter row on the world map and lets the player's head glide to the
 * chapter he is exploring. The cells are made once, in onAwake, and their state is fixed at that
 * moment. While adding them, addCell also remembers the current cell and the last finished one.
 * onEnable relies on both: it centres the map on the first and starts the head from the second.
 */
import { worldLands } from "../../../../art/scenes/places/worldLands";
import { type PointLike, tweenMs, type UIObject } from "../../../../engine";
import { ChapterCell, UI_VQMapView, WORLD_ZOOM } from "../../../res/ui/VQMap";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQChapterMapTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { landName } from "../VQBigWorld/sideLineLooks";
import { ownHeadURL } from "../VQBigWorld/view/marks";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { getNowLandId, isOver, treasureIcon } from "./chapters";

/** Between the chapters of a land, which stand in a row on its shore. */
const CELL_STEP = 176;
const MOVE_MS = 700;

/**
 * The values double as page indexes of a cell's m_state controller, so their order has to match
 * its pages.
 */
export enum CrossChapterState {
  Locked,
  Exploring,
  Next,
  Done,
}

/** Every chapter of every land, on the map of the world. */
export class VQMapView extends FUIBase<UI_VQMapView> {
  static override ui = UI_VQMapView;
  override blockOther = true;

  /**
   * Stays undefined when no row lies in the current area; setMe then leaves map and head alone.
   */
  nowCell: ChapterCell | undefined;
  private lastCell: ChapterCell | undefined;

  getNowLandId(): number | null {
    // Calls the imported function of the same name, not itself.
    return getNowLandId(VQChapterMapTbl.getAllCfg());
  }

  getChapterState(chapterMapId: number): CrossChapterState {
    // Counts areas from the current one. With area 5 current, area 4 gives -1 and is Done, 5 gives
    // 0, Exploring, 6 gives 1, Next, and 7 gives 2, past the list, so Locked. A missing row counts
    // as infinitely far and is Locked too.
    const ahead =
      (VQChapterMapTbl.getCfg(chapterMapId)?.areaId ?? Infinity) - LevelMgr.getCurExploreAreaId();
    if (ahead < 0) return CrossChapterState.Done;
    return (
      [CrossChapterState.Exploring, CrossChapterState.Next].at(ahead) ?? CrossChapterState.Locked
    );
  }

  /** The map's position that puts a cell in the middle of the screen. */
  getCenterOffXY({ x, y, width, height }: UIObject): PointLike {
    const { m_map: frame } = this.ui;
    // In a frame 1000 wide, a cell at 700 that is 100 wide gives 500 - 700 - 50 = -250.
    return { x: frame.width / 2 - x - width / 2, y: frame.height / 2 - y - height / 2 };
  }

  /** The scroll pane keeps the map's edges outside the screen. */
  setMapXY(x: number, y: number): void {
    // A scroll position runs against the map's position: a map at -250 is scrolled to 250.
    this.ui.m_map.scrollPane.setPosX(-x);
    this.ui.m_map.scrollPane.setPosY(-y);
  }

  setMe(): void {
    if (!this.nowCell) return;
    const { m_point: head } = this.ui;
    const { x, y } = this.getCenterOffXY(this.nowCell);
    head.visible = true;
    this.setMapXY(x, y);
    // In the first chapter there is no finished cell, so the head starts where it ends.
    this.move(topOf(this.lastCell ?? this.nowCell), topOf(this.nowCell));
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_point.m_icon.url = ownHeadURL();
    for (const row of VQChapterMapTbl.getAllCfg()) this.addCell(row);
  }

  override onEnable(): void {
    this.setMe();
  }

  /** His head has come over once, and the map lies where he has pulled it. */
  protected override redraw(): void {}

  private addCell(row: VQChapterMapTbl): void {
    const state = this.getChapterState(row.id);
    const fellows = VQChapterMapTbl.getCfgsByLand(row.mainlandId);
    const land = worldLands[row.mainlandId - 1];
    // Centres the row of chapters on the land: three stand at -176, 0 and 176, two at -88 and 88.
    // indexOf compares by identity, so the table has to hand out the same row objects in both
    // lookups.
    const aside = (fellows.indexOf(row) - (fellows.length - 1) / 2) * CELL_STEP;
    const cell = this.ui.m_cells.addChild(ChapterCell.create());
    cell.setXY(land.x * WORLD_ZOOM + aside - cell.width / 2, land.y * WORLD_ZOOM + 20);
    // isOver can tick off a chapter whose area is still the current one. `state` stays Exploring
    // then, so the cell is still the one the head goes to.
    cell.m_state.selectedIndex = isOver(row.areaId) ? CrossChapterState.Done : state;
    cell.m_name.text = state === CrossChapterState.Locked ? row.chapter_name : row.name;
    cell.m_antique.url = treasureIcon(row.antique_id);
    cell.onClick(this, () => {
      if (state === CrossChapterState.Locked) FloatEffect.upItems("还没有走到这里");
      else JumpView.openNamed(UINameConst.VQExploreMapView.uiName, row.mainlandId);
    });
    // Each finished row overwrites the one before, so the last in table order remains. That is the
    // chapter before the current one as long as the rows are in order.
    if (state === CrossChapterState.Done) this.lastCell = cell;
    if (state !== CrossChapterState.Exploring) return;
    this.nowCell = cell;
    this.ui.m_words.text = `${landName(row.mainlandId)} · ${row.chapter_name} ${row.name}`;
  }

  /** The head comes over from the chapter before. */
  private move(from: PointLike, to: PointLike): void {
    this.ui.m_point.setXY(from.x, from.y);
    // The wait of half the moving time, 350 ms, lets the player see where the head starts.
    tweenMs.to(this.ui.m_point, { ...to }, MOVE_MS, { owner: this, delay: MOVE_MS / 2 });
  }
}

/**
 * The middle of the cell's upper edge, where the head is set.
 */
const topOf = ({ x, y, width }: ChapterCell): PointLike => ({ x: x + width / 2, y });
