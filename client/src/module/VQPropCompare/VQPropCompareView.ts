/*
 * Draws the two players' heads and three tabs of comparison rows. Opening the view fixes both
 * players and clears the record of filled tabs. A tab then asks `getListDataByTab` for its rows
 * when it is first shown, and later visits reuse the list. Folding changes the row object itself
 * and draws its cell again.
 */
import { clamp, type UIObject } from "../../../../engine";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { onPaper } from "../../../res/ui/VQCommon";
import {
  BAR_ROOM,
  type UI_VQCompareLine,
  type UI_VQCompareRow,
  UI_VQPropCompareView,
} from "../../../res/ui/VQPropCompare";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { type CompareRow, CompareTab, type Comparison, getListDataByTab } from "./compareRows";

/** A side that has anything keeps at least this share of the bar. */
const LEAST_SHARE = 0.04;

type Bar = Pick<UI_VQCompareLine, "m_title" | "m_own" | "m_other" | "m_ownBar" | "m_otherBar">;

/** The player beside another one. */
export class VQPropCompareView extends FUIBase<UI_VQPropCompareView> {
  static override ui = UI_VQPropCompareView;

  me!: SharedUserData;
  other!: SharedUserData;

  /** The tabs that have been shown. Their lists keep the rows, and the rows their folds. */
  private readonly filled = new Set<CompareTab>();

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_c1.onChanged(this, this.showTab);
  }

  override onEnable(other: SharedUserData): void {
    this.me = DC.selfVo;
    this.other = other;
    showSide(this.ui.m_me, this.me);
    showSide(this.ui.m_other, other);
    // This must come before `showTab`, or the lists would keep the rows of the player compared
    // before.
    this.filled.clear();
    this.showTab();
  }

  private showTab(): void {
    const { m_c1, m_list0, m_list1, m_list2 } = this.ui;
    const tab: CompareTab = m_c1.selectedIndex;
    if (this.filled.has(tab)) return;
    this.filled.add(tab);
    const rows = getListDataByTab(tab, this.me, this.other);
    // The tab's number picks the list, so the lists stand in the order of `CompareTab`.
    [m_list0, m_list1, m_list2][tab].setData(rows, (row, cell) => renderRow(row, cell, tab));
  }
}

function showSide(side: UI_VQPropCompareView["m_me"], player: SharedUserData): void {
  side.m_head.setOtherHead(player.headIcon, player.cLv, 0, 0, player.sex);
  side.m_name.text = player.nickname;
  side.m_power.text = `战力:${StringUtils.convertNum(player.combatPower)}`;
}

function renderRow(row: CompareRow, cell: UI_VQCompareRow, tab: CompareTab): void {
  const { m_head: head } = cell;
  const folds = tab !== CompareTab.Attributes;
  head.touchable = folds;
  head.m_arrow.set({ visible: folds, flipY: row.isOpen });
  head.m_bar.selectedPage = tab === CompareTab.Lineup ? "hidden" : "shown";
  showComparison(row.titleData, head);
  cell.m_c1.selectedPage = row.isOpen ? "open" : "folded";
  cell.m_list.setData(row.progressData, showComparison);
  // `isOpen` lives on the row, so a cell drawn again from the same row keeps its fold.
  const fold = () => {
    row.isOpen = !row.isOpen;
    renderRow(row, cell, tab);
  };
  head.setClick(folds ? fold : null);
}

/** The side that leads has its number in its own colour. */
function showComparison({ title, own, other }: Comparison, bar: Bar): void {
  bar.m_title.text = title;
  // On a tie both numbers keep the main colour.
  bar.m_own.set({ text: own.text, color: own.value > other.value ? onPaper.gain : onPaper.main });
  bar.m_other.set({
    text: other.text,
    color: other.value > own.value ? onPaper.warning : onPaper.main,
  });
  fill(bar.m_ownBar, own.value, other.value);
  fill(bar.m_otherBar, other.value, own.value);
}

function fill(side: UIObject, value: number, rival: number): void {
  // With 300 against 100 the share is 0.75. With 1 against 99 it is 0.01, raised to 0.04, while
  // the rival's 0.99 is cut to 0.96, so the two still fill the bar. Without a rival the share is
  // whole, and a side with 0 is hidden below.
  const share = rival > 0 ? clamp(value / (value + rival), LEAST_SHARE, 1 - LEAST_SHARE) : 1;
  side.set({ visible: value > 0, width: Math.round(share * BAR_ROOM) });
}
