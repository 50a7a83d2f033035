/*
 * Lets the player gather pieces from the bag, shows what they would yield, and sends them off to
 * be broken up. The selection is kept as ids, and taps on cells, quality buttons and the exclusion
 * box all change that set and then call refresh, which derives the drawing from it. A second set
 * remembers the quality buttons that were pressed. Before sending, the player may be asked to
 * confirm, and the selection is read anew once he agrees.
 */
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import { UI_VQEquipDecomposeView } from "../../../res/ui/VQBag";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { TOP_GRADE } from "../item/rewardLook";
import { mergePairs } from "../item/rules";
import { askToConfirm } from "../Tips/askToConfirm";
import { showPiece } from "../VQEquip/equipCells";
import { EquipMgr } from "../VQEquip/EquipMgr";
import { gradeOf } from "../VQEquip/rules/suits";
import { bagPieces } from "./bagEntries";
import { gradeName } from "../item/gradeName";

const QUALITIES = [1, 2, 3, 4, 5, 6, 7, 8] as const;
/** From this quality on the player is asked first. */
const PRECIOUS = 5;

enum FilterState {
  None = 0,
  Some = 1,
  All = 2,
}

/** Breaks up the pieces that the player picks, one by one or a quality at a time. */
export class VQEquipDecomposeView extends FUIBase<UI_VQEquipDecomposeView> {
  static override ui = UI_VQEquipDecomposeView;
  protected override readonly follows = [EventName.STOCK_CHANGED];
  override closesOnMask = false;

  /**
   * In the order of the cells on screen, as a tapped cell is looked up here by its index.
   */
  private pieces: EquipGS2C[] = [];
  private readonly selectedIds = new Set<number>();
  /**
   * Qualities switched on by their button. Needed beside the ids because a button can be on while
   * no piece of its quality is selected.
   */
  private readonly filtersOn = new Set<number>();

  /**
   * Worked out from the pieces at hand, so an id whose piece has left the bag drops out without
   * being removed from the set.
   */
  private get selection(): EquipGS2C[] {
    return this.pieces.filter(({ id }) => this.selectedIds.has(id));
  }

  /**
   * With 3 pieces held, 3 chosen show All even if they were tapped singly, and 2 show Some. With
   * none chosen the button's own memory decides: a quality of which nothing is held still shows
   * All after its button was pressed.
   */
  refreshFilter(): void {
    const [chosen, held] = [countByQuality(this.selection), countByQuality(this.pieces)];
    for (const quality of QUALITIES) {
      const isAll =
        chosen[quality] === 0 ? this.filtersOn.has(quality) : chosen[quality] === held[quality];
      const part = chosen[quality] > 0 ? FilterState.Some : FilterState.None;
      this.ui.m_bottomView[`m_filter${quality}`].m_state.selectedIndex = isAll
        ? FilterState.All
        : part;
    }
  }

  /**
   * Pieces without a configuration add nothing to the preview. Equal items from several pieces are
   * merged into one entry.
   */
  refreshItemsPreview(): void {
    const yields = this.selection.flatMap(
      ({ cfgId }) => EquipMgr.ins.getConfig(cfgId)?.decomposition ?? [],
    );
    this.ui.m_bottomView.m_list_get.show(mergePairs(yields));
  }

  /**
   * Deleting while looping does no harm here: the getter has already built a separate array.
   */
  filterSelectData(): void {
    if (!EquipMgr.ins.excludeHighPower) return;
    for (const piece of this.selection)
      if (EquipMgr.ins.judgeEquipIsBetter(piece)) this.selectedIds.delete(piece.id);
  }

  override onAwake(): void {
    const bottom = this.ui.m_bottomView;
    this.ui.m_list.onClickItem(this, (_, at) => this.toggle(this.pieces[at]));
    bottom.m_btn_decompose.onClick(this, this.onClickDecompose);
    bottom.m_exclude.selected = EquipMgr.ins.excludeHighPower;
    bottom.m_exclude.onChanged(this, this.onExcludeChanged);
    for (const quality of QUALITIES) {
      const filter = bottom[`m_filter${quality}`];
      // Buttons above TOP_GRADE are hidden, though refreshFilter goes on setting their state.
      filter.visible = quality <= TOP_GRADE;
      filter.title = gradeName(quality);
      filter.m_quality.selectedIndex = quality - 1;
      filter.m_title.m_bg.quality = Math.min(quality, TOP_GRADE);
      filter.setClick(() => this.onClickFilter(quality));
    }
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_DECOMPOSE_EQUIP, this, this.onDecomposed);
    this.redraw();
  }

  private onDecomposed(): void {
    this.selectedIds.clear();
    this.filtersOn.clear();
    this.redraw();
  }

  /** What exploring finds meanwhile comes last: the others stay where the player's finger is. */
  protected override redraw(): void {
    // With a, b on screen and a, b, c, d in the bag, the reversed bag is d, c, b, a. Then a and b
    // keep places 0 and 1, while c and d both get 2. The sort is stable, so the result is a, b, d,
    // c. On the first call no place is known and the reversed order stands.
    const places = new Map(this.pieces.map(({ id }, at) => [id, at]));
    const placeOf = ({ id }: EquipGS2C) => places.get(id) ?? places.size;
    this.pieces = bagPieces()
      .reverse()
      .sort((a, b) => placeOf(a) - placeOf(b));
    this.refresh();
  }

  private refresh(): void {
    const { m_list, m_empty, m_count, m_bottomView } = this.ui;
    const chosen = this.selection.length;
    m_empty.visible = this.pieces.length === 0;
    m_count.setVars({ chosen, count: this.pieces.length });
    m_bottomView.m_btn_decompose.grayed = chosen === 0;
    m_list.setData(this.pieces, (piece, cell) => {
      showPiece(cell.m_equipIcon, piece);
      cell.m_isSelect.selectedIndex = Number(this.selectedIds.has(piece.id));
      cell.m_showArrow.selectedIndex = Number(EquipMgr.ins.judgeEquipIsBetter(piece));
    });
    this.refreshFilter();
    this.refreshItemsPreview();
  }

  /**
   * Taking a piece out also forgets its quality's button. Otherwise the button would show All
   * again as soon as the last piece of that quality was taken out.
   */
  private toggle(piece: EquipGS2C): void {
    if (this.selectedIds.delete(piece.id)) this.filtersOn.delete(gradeOf(piece));
    else this.selectedIds.add(piece.id);
    this.refresh();
  }

  private onClickFilter(quality: (typeof QUALITIES)[number]): void {
    const { m_state } = this.ui.m_bottomView[`m_filter${quality}`];
    // Deleting tells whether the button was on, and in that case the press turns it off. A quality
    // completed by single taps shows All without being remembered, so the state on screen is asked
    // too. From Some the press selects the rest.
    const turnsOn = !this.filtersOn.delete(quality) && m_state.selectedIndex !== FilterState.All;
    if (turnsOn) this.filtersOn.add(quality);
    for (const { id } of this.pieces.filter((piece) => gradeOf(piece) === quality)) {
      if (turnsOn) this.selectedIds.add(id);
      else this.selectedIds.delete(id);
    }
    // Comes after the whole quality was added, to take the better pieces out again if they are
    // excluded.
    this.filterSelectData();
    this.refresh();
  }

  /**
   * Ticking the box drops better pieces from the selection at once. Unticking it brings none back,
   * they have to be picked again.
   */
  private onExcludeChanged(): void {
    EquipMgr.ins.excludeHighPower = this.ui.m_bottomView.m_exclude.selected;
    this.filterSelectData();
    this.refresh();
  }

  private onClickDecompose(): void {
    const { selection } = this;
    // Exploring may put them on while the question stands.
    const send = () => EquipMgr.ins.sendDisassembleEquip(this.selection.map(({ id }) => id));
    // Handed to the question along with send, so that it can tell whether anything is still left
    // to break up.
    const holds = () => this.selection.length > 0;
    if (selection.length === 0) FloatEffect.upItems("先选几件要分解的装备");
    else if (selection.some((piece) => EquipMgr.ins.judgeEquipIsBetter(piece)))
      askToConfirm("其中有比身上更好的装备，确定要分解吗？", send, { holds });
    else if (selection.some((piece) => gradeOf(piece) >= PRECIOUS))
      askToConfirm("其中有高品质的装备，确定要分解吗？", send, { holds });
    else send();
  }
}

/** By quality from 1. */
function countByQuality(pieces: readonly EquipGS2C[]): number[] {
  // The leading 0 lets a quality serve directly as the index, which gives slots 0 to 8. A grade
  // beyond these would have no count to add to.
  const counts = [0, ...QUALITIES.map(() => 0)];
  for (const piece of pieces) counts[gradeOf(piece)]++;
  return counts;
}
