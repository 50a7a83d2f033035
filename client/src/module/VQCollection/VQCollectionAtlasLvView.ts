/*
 * Shows how far a volume has risen, what the next level brings, and a track of all its levels.
 * `redraw` takes everything from the data and moves the track only when the level differs from the
 * one last drawn. The arrows leave `curLv` alone and change just `lvOffset`, the distance from it.
 * `onClickUpLv` reads level and score afresh and checks row, cost, volume and score in that order
 * before it sends; the new level appears with a later `redraw`.
 */
import { ListEvent } from "../../../../engine";
import { type LevelPoint, UI_VQCollectionAtlasLvView } from "../../../res/ui/VQCollection/growth";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  VQCollectibleLibraryTbl,
  VQCollectibleVolumeTbl,
  VQPlayerLevelTbl,
  VQPropTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { showEnds } from "../kit/showEnds";
import { showWay } from "../kit/showWay";
import { isChapterAtlasCanUp } from "./VQCollectionBagRedData";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";

/**
 * The numbers are used as page indexes of `m_state`, so they must keep the order of its pages.
 */
enum PointState {
  Ahead = 0,
  Here = 1,
  Behind = 2,
}

/** The levels of one volume of the atlas. Its score opens them, and is not spent. */
export class VQCollectionAtlasLvView extends FUIBase<UI_VQCollectionAtlasLvView> {
  static override ui = UI_VQCollectionAtlasLvView;
  protected override readonly follows = [EventName.VQ_COLLECTION_LIBRARY_DATA_CHANGE];

  _chapter = 1;
  /** How many points there are. */
  maxLv = 0;
  curLv = 0;
  /** So far the view has been stepped away from the current level. */
  lvOffset = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_left.onClick(this, () => this.onClickLvArrow(-1));
    ui.m_btn_right.onClick(this, () => this.onClickLvArrow(1));
    ui.m_btn_up.onClick(this, this.onClickUpLv);
    ui.m_levels.on(ListEvent.SCROLL, this, this.showArrows);
    ui.m_levels.itemRenderer = (index, cell) => this.renderPoint(index, cell);
  }

  override onEnable(volume = 1): void {
    this._chapter = volume;
    // NaN equals nothing, so `redraw` finds the level changed and sets the track on every opening,
    // even at the same level as before.
    this.curLv = NaN;
    this.redraw();
  }

  /**
   * A step past an end is taken back, so the offset never runs ahead of the track: at level 5 of
   * 20 with offset 15, a step right aims at 21, shows 20 and leaves 15. Going back from the right
   * end, the offset first drops to the first level in view: if that is 16, it becomes 11, and the
   * step then aims at 15.
   */
  onClickLvArrow(dir: number): void {
    const { m_levels } = this.ui;
    // The last levels never come first: the way back begins at the one that does.
    if (dir < 0 && m_levels.scrollPane.isRightMost)
      this.lvOffset = Math.min(this.lvOffset, m_levels.firstItemInView + 1 - this.curLv);
    this.lvOffset += dir;
    let target = this.curLv + this.lvOffset;
    if (target < 1) {
      target = 1;
      this.lvOffset++;
    } else if (target > this.maxLv) {
      target = this.maxLv;
      this.lvOffset--;
    }
    this.showLevel(target, true);
  }

  onClickUpLv(): void {
    const { _chapter: volume } = this;
    const { ins } = VQCollectionDataMgr;
    const level = ins.getAtlasLv(volume);
    const row = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, level);
    if (!row) return console.error(`图鉴等级表获取异常 chapter:${volume} lv:${level}`);
    // The price of rising stands in the row of the current level, so a row without a cost is the
    // top one.
    const need = row.cost?.at(0)?.[1];
    if (need === undefined) return FloatEffect.upItems("这一册已经翻到头了");
    const book = VQCollectibleVolumeTbl.getAllCfg().find((one) => one.volume === volume);
    if (book && !book.isChapterOpen()) {
      // The title to reach is looked up through the second number of the volume's first opening
      // condition.
      const title = VQPlayerLevelTbl.getCfg(book.open[0][1])?.lv_name ?? "";
      return FloatEffect.upItems(`头衔达到${title}后可以升`);
    }
    if (ins.getAtlasScore(volume) < need)
      return FloatEffect.upItems("获取更多这个篇章的藏品再来吧~");
    VQCollectionDataMgr.sendAtlasLvUp(volume);
  }

  private showLevel(level: number, animated: boolean): void {
    // Level n is point n - 1; level 0 is held at the first point.
    this.ui.m_levels.scrollToView(Math.max(0, level - 1), animated, true);
    this.showArrows();
  }

  private showArrows(): void {
    const { m_levels, m_btn_left, m_btn_right } = this.ui;
    showEnds(m_levels, m_btn_left, m_btn_right);
  }

  protected override redraw(): void {
    const { ui, _chapter: volume } = this;
    const { ins } = VQCollectionDataMgr;
    // Counts points, not rows: a row for level 0 is left out because the track begins at level 1.
    this.maxLv = VQCollectibleLibraryTbl.getAllCfg().filter(
      (row) => row.volume === volume && row.libraryLv > 0,
    ).length;
    const before = this.curLv;
    this.curLv = ins.getAtlasLv(volume);
    const row = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, this.curLv);
    const next = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(volume, this.curLv + 1);
    const need = row?.cost?.at(0)?.[1];
    const score = ins.getAtlasScore(volume);
    const name = VQCollectibleVolumeTbl.getAllCfg().find((one) => one.volume === volume)?.name;
    ui.m_name.text = `${name ?? ""} ${this.curLv}级`;
    // The bar stops at full while the text keeps the real score: 120 of 100 fills the bar and
    // reads 120/100.
    showWay(ui.m_bar, Math.min(score, need ?? 0), need, "");
    ui.m_score.text = need === undefined ? `图鉴分 ${score}` : `图鉴分 ${score}/${need}`;
    ui.m_isTop.selectedIndex = Number(need === undefined);
    // Hidden means that there is no further level; gray, below, means that the next one can't be
    // reached yet.
    ui.m_btn_up.visible = need !== undefined;
    const canRise = isChapterAtlasCanUp(volume);
    ui.m_btn_up.grayed = !canRise;
    ui.m_btn_up.m_red.improves = canRise;
    // What the current level gives, by property. One that first comes with the next level counts
    // as 0 now. Held 50 and next 80 reads +50 and +80; an unchanged 50 shows no second value. At
    // the top the list falls back to the current row, so nothing rises.
    const held = new Map(row?.libraryProp);
    ui.m_props.setData(next?.libraryProp ?? row?.libraryProp ?? [], ([key, value], cell) => {
      const now = held.get(key) ?? 0;
      const rises = value > now;
      cell.m_line.title = VQPropTbl.getName(key);
      cell.m_line.m_value.text = `+${StringUtils.convertNum(now)}`;
      cell.m_line.m_next.text = rises ? `+${StringUtils.convertNum(value)}` : "";
      // It keeps its place: the values stay in one column.
      cell.m_line.m_arrow.set({ visible: next !== undefined, alpha: Number(rises) });
    });
    ui.m_levels.numItems = this.maxLv;
    ui.m_levels.refreshVirtualList();
    // With the level unchanged, the track stays where the player has scrolled it.
    if (this.curLv === before) return;
    // Level 0 has no point: the track stands at the first one.
    this.lvOffset = this.curLv === 0 ? 1 : 0;
    // At level 0 the offset is already 1, so a first step to the right aims at level 2.
    this.showLevel(this.curLv, false);
  }

  private renderPoint(index: number, cell: LevelPoint): void {
    const lv = index + 1;
    const row = VQCollectibleLibraryTbl.getCfgByVolumeAndLv(this._chapter, lv);
    cell.m_title.text = `${lv}级`;
    // The last point has no successor to be joined to.
    cell.m_tail.visible = index < this.maxLv - 1;
    cell.m_special.visible = Boolean(row?.if_special);
    cell.m_state.selectedIndex =
      this.curLv > lv ? PointState.Behind : this.curLv === lv ? PointState.Here : PointState.Ahead;
  }
}
