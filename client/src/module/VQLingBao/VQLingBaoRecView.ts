/*
 * Shows suggested sets of lingbao under one tab for each step, and lets the player apply a set.
 * Opening copies the steps from the table and selects the first; choosing a tab moves the index,
 * and the rows are then read from the table for that step. The manager decides whether a row can
 * be applied and carries it out.
 */
import { type RecIcon, type RecRow, UI_VQLingBaoRecView } from "../../../res/ui/VQLingBao/tips";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQLingBaoStarLvTbl, VQLingBaoSuggestTbl, VQLingBaoTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { openTips } from "./lingbaoLook";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** So many tabs stand side by side. */
const TABS_IN_VIEW = 3;

/** Sets that the designers like, by the steps of the lingbao in them. */
export class VQLingBaoRecView extends FUIBase<UI_VQLingBaoRecView> {
  static override ui = UI_VQLingBaoRecView;
  protected override readonly follows = [
    EventName.VQ_LING_BAO_BATTLE_UPDATE,
    EventName.STOCK_CHANGED,
  ];

  private steps: number[] = [];
  private index = 0;

  /**
   * Only the rows are drawn anew; the steps and the chosen tab stay as they are.
   */
  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    // An empty step list makes the index point at nothing, and a step without rows gives
    // undefined, hence the empty fallback.
    const rows = VQLingBaoSuggestTbl.getCfgsByStep(this.steps[this.index]) ?? [];
    this.ui.m_list.setData(rows, (row, cell) => this.showRow(row, cell));
  }

  override onEnable(): void {
    this.steps = [...VQLingBaoSuggestTbl.Steps];
    this.index = 0;
    const { m_list_tab } = this.ui;
    m_list_tab.setData(this.steps, (step, tab, at) => {
      tab.title = `${step}阶灵宝`;
      tab.selected = at === this.index;
      tab.setClick(() => this.onClickTab(at));
    });
    this.refresh();
  }

  private onClickTab(at: number): void {
    this.index = at;
    this.ui.m_list_tab.cells.forEach((tab, place) => (tab.selected = place === at));
    this.refresh();
    if (this.steps.length > TABS_IN_VIEW) this.keepNeighboursInView(at);
  }

  private keepNeighboursInView(at: number): void {
    const list = this.ui.m_list_tab;
    // The first and the last tab have a neighbour on one side only and are left alone.
    if (at === 0 || at === this.steps.length - 1) return;
    const [left, right] = [list.cellAt(at - 1), list.cellAt(at + 1)];
    const scrolled = list.scrollPane.posX;
    // With a list 300 wide scrolled by 50, a left neighbour at x 0 lies at -50 and is brought into
    // view. A right neighbour at x 300, 100 wide, would end at 350, past the 300, and is scrolled
    // to instead.
    if (left && left.x - scrolled < 0) list.scrollToView(at - 1, true);
    else if (right && right.x - scrolled + right.width > list.width)
      list.scrollToView(at + 1, true);
  }

  private showRow(row: VQLingBaoSuggestTbl, cell: RecRow): void {
    cell.m_title.text = row.name;
    cell.m_desc.text = row.desc;
    cell.m_list1.setData(row.lingbao1, showIcon);
    cell.m_list2.setData(row.lingbao2, showIcon);
    const tell = () => FloatEffect.upItems(`${row.name}，摆好了`);
    offer(
      this,
      cell.m_btn_use,
      () => VQLingBaoMgr.ins.whyNoSuggestion(row),
      () => VQLingBaoMgr.ins.applySuggestion(row, tell),
    );
  }
}

function showIcon(id: number, cell: RecIcon): void {
  const mgr = VQLingBaoMgr.ins;
  const owned = mgr.getLingBaoStarLv(id);
  // A lingbao that is not owned has star row 0 and falls back to the row in its table entry, so it
  // is still drawn with a quality. The same row goes to the tips.
  const starLv = owned || (VQLingBaoTbl.getCfg(id)?.starLv ?? 0);
  const quality = VQLingBaoStarLvTbl.getCfg(starLv)?.quality ?? 1;
  cell.m_icon.url = mgr.getIcon(id);
  cell.m_has.selectedIndex = owned ? 1 : 0;
  cell.m_bg.url = mgr.getQualityBg(quality);
  cell.m_frame.url = mgr.getQualityFrame(quality);
  cell.setClick(() => openTips({ cfgId: id, starLv, showBtns: false }));
}
