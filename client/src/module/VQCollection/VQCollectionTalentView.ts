/*
 * Draws the talent tree page by page and lets nodes be raised directly or opened in a detail view.
 * The current page decides the floors, which are kept top first, so the floor below a given one
 * has the next index. Tabs and floors are drawn by renderers that read this state, so refresh sets
 * the floors before the list is told its length. A talent-up event redraws tabs and floors before
 * looking up the raised node for its animation.
 */
import { FunctionOpenType } from "../../../message/enums";
import {
  type PageTab,
  type TalentFloor,
  type TalentNode,
  UI_VQCollectionTalentView,
} from "../../../res/ui/VQCollection/growth";
import { DataCenter } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQCollectibleTalentTreeTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { showTalentNode } from "./talentLook";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

enum TabStyle {
  First = 0,
  Middle = 1,
  Last = 2,
}

/**
 * Joins the floors of a page into one list of ids, for checks where the floor does not matter.
 */
const pointsOf = (page: number): number[] =>
  VQCollectibleTalentTreeTbl.getPageAllPoints(page).flat();

const canRaiseOn = (page: number): boolean =>
  pointsOf(page).some((id) => VQCollectionMgr.ins.isTalentUpgradable(id, false));

/** The talents of the collection: a tree on pages, whose root is at the foot. */
export class VQCollectionTalentView extends FUIBase<UI_VQCollectionTalentView> {
  static override ui = UI_VQCollectionTalentView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private page = 1;
  /** The top floor first. */
  private floors: number[][] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_floors.itemRenderer = (index, floor) => this.renderFloor(index, floor);
    ui.m_pages.itemRenderer = (index, cell) => this.onTabRender(index, cell);
    // The switch is kept in the manager, from where redraw sets it again.
    ui.m_quick.onChanged(this, () => (VQCollectionMgr.ins.quickUp = ui.m_quick.selected));
    E.ins.on(EventName.VQ_COLLECTION_TALENT_UP, this, this.onTalentUp);
  }

  override onEnable(): void {
    // On coming back the page and floors are kept, so the player is not scrolled away from where
    // he was.
    if (this.isBack) return this.redraw();
    this.page = this.firstPage();
    this.redraw();
    this.refresh(true);
    DataCenter.ShuShuClient("养成行为", "藏品", "天赋界面打开", "");
  }

  private get pages(): number[] {
    return [...VQCollectibleTalentTreeTbl.pageFirstPointId.keys()];
  }

  /** Where something can be raised, else where he has got to. */
  private firstPage(): number {
    const hasLevel = (id: number) => VQCollectionDataMgr.ins.getTalentData(id) !== undefined;
    const reached = this.pages.findLast((page) => pointsOf(page).some(hasLevel));
    // With levels on pages 1 and 2 and nothing to raise, it opens 2; if page 1 has something to
    // raise, it opens 1. Without either it falls back to 1.
    return this.pages.find(canRaiseOn) ?? reached ?? 1;
  }

  protected override redraw(): void {
    const { ui } = this;
    const hasQuick = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.CollectionTalentQuick, false);
    ui.m_quick.visible = hasQuick;
    // While the function is closed the switch is off, so a click on a node opens the detail view.
    ui.m_quick.selected = hasQuick && VQCollectionMgr.ins.quickUp;
    ui.m_pages.numItems = this.pages.length;
    ui.m_floors.refreshVirtualList();
  }

  refresh(scroll: boolean): void {
    const { m_floors } = this.ui;
    // The table lists the root floor first. toReversed makes a new array, so the table's own order
    // stays as it is.
    this.floors = VQCollectibleTalentTreeTbl.getPageAllPoints(this.page).toReversed();
    m_floors.numItems = this.floors.length;
    m_floors.refreshVirtualList();
    if (scroll) m_floors.scrollToView(this.floors.length - 1);
    const row = this.findRow();
    // Aims one floor above the highest lit one, where the next nodes are: row 3 scrolls to 2. The
    // limit keeps row 0 from becoming -1.
    m_floors.scrollToView(Math.max(0, row - 1), true, true);
  }

  /** The highest floor that is lit throughout. */
  private findRow(): number {
    const hasLevel = (id: number) => VQCollectionDataMgr.ins.getTalentData(id) !== undefined;
    // The search runs from the top, so the first match is the highest; one node without data rules
    // its floor out.
    const lit = this.floors.findIndex((floor) => floor.every(hasLevel));
    if (lit >= 0) return lit;
    const root = this.floors.at(-1)?.at(0);
    return root !== undefined && hasLevel(root) ? 0 : this.floors.length - 1;
  }

  /** The last page waits for the end of the one before it. */
  onTabRender(index: number, cell: PageTab): void {
    const { pages } = this;
    const page = pages[index];
    const isLast = index === pages.length - 1;
    const first = VQCollectibleTalentTreeTbl.pageFirstPointId.get(page) ?? 0;
    cell.m_title.text = `第${page}页`;
    cell.selected = page === this.page;
    cell.m_style.selectedIndex =
      index === 0 ? TabStyle.First : isLast ? TabStyle.Last : TabStyle.Middle;
    // Pages before the last are open at once. The last one depends on what precedes its first
    // node.
    const isOpen = !isLast || VQCollectionMgr.ins.isTalentPreAllMax(first);
    cell.grayed = !isOpen;
    cell.m_red.improves = canRaiseOn(page);
    cell.setClick(() => {
      if (!isOpen) return FloatEffect.upItems("先把前面的点满");
      this.page = page;
      // Setting the count again draws the tabs anew, so that the selected mark moves to this page.
      this.ui.m_pages.numItems = pages.length;
      this.refresh(true);
    });
  }

  private renderFloor(index: number, floor: TalentFloor): void {
    const ids = this.floors[index];
    const cells = [floor.m_node0, floor.m_node1, floor.m_node2];
    // The page index of this control is the number of nodes, so a floor holds at most the three
    // cells listed above.
    floor.m_count.selectedIndex = ids.length;
    ids.forEach((id, at) => {
      const cell = cells[at];
      showTalentNode(cell, id);
      cell.setClick(() => this.onPointClcik(id, cell));
    });
    const below = this.floors.at(index + 1);
    floor.m_hasLine.selectedIndex = Number(below !== undefined);
    // The lowest floor has nothing to join, so its line controls are left alone.
    if (!below) return;
    // A talent without data counts as level 0, and one without a table row has no reachable
    // maximum, so neither lights a line.
    const isFull = (id: number) =>
      (VQCollectionDataMgr.ins.getTalentData(id)?.level ?? 0) >=
      (VQCollectibleTalentTreeTbl.getCfg(id)?.maxLv ?? Infinity);
    floor.m_wide.selectedIndex = Number(Math.max(ids.length, below.length) > 1);
    // "up" means several nodes here over one below; otherwise the fork, if there is one, opens
    // downwards.
    floor.m_forks.selectedPage = ids.length > 1 ? "up" : "down";
    const isPair = Math.max(ids.length, below.length) === 2;
    // Two over one gives "below", one over two gives "above"; one over one and any floor of three
    // give "whole".
    floor.m_stem.selectedPage = !isPair ? "whole" : ids.length > 1 ? "below" : "above";
    this.setPreLineState(floor, ids.length, below.map(isFull));
  }

  /** One floor meets the other one to many, or many to one. */
  setPreLineState(
    line: Pick<TalentFloor, "m_left" | "m_middle" | "m_right">,
    aboveCount: number,
    below: readonly boolean[],
  ): void {
    // Several nodes above share the single one below, so its state lights all three parts.
    // Otherwise the outer nodes below light their own sides.
    const [left, right] = aboveCount > 1 ? [below[0], below[0]] : [below[0], below.at(-1)];
    // The middle lights as soon as one branch is full: with three below, [false, true, false]
    // lights the middle alone, [true, false, false] the left and the middle.
    const middle = aboveCount > 1 ? left : left || right || (below.length === 3 && below[1]);
    line.m_left.selectedIndex = Number(left);
    line.m_middle.selectedIndex = Number(middle);
    line.m_right.selectedIndex = Number(right);
  }

  onPointClcik(talentId: number, _icon: TalentNode): void {
    // In quick mode a click never opens the detail view, even when the node cannot be raised.
    if (this.ui.m_quick.selected) {
      if (VQCollectionMgr.ins.isTalentUpgradable(talentId, true))
        VQCollectionDataMgr.sendUpTalent(talentId, true);
      return;
    }
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCollectionTalentUpView, {
      args: talentId,
      showAni: enumWindowAniType.Scale,
    });
  }

  private onTalentUp(talentId: number): void {
    // A rise can change the dots and open the last page, so the tabs are drawn again too.
    this.ui.m_pages.numItems = this.pages.length;
    this.refresh(false);
    const row = this.floors.findIndex((floor) => floor.includes(talentId));
    const floor = this.ui.m_floors.cellAt(row);
    const at = this.floors[row]?.indexOf(talentId) ?? -1;
    // No cell may exist for the row, and a talent of another page gives -1; both skip the
    // animation.
    if (floor && at >= 0) [floor.m_node0, floor.m_node1, floor.m_node2][at].m_up.play();
  }
}
