/*
 * Shows the tower's storeys with the chances left, and a tip with the reward of a first win.
 * redraw() takes its state from VQBossTowerMgr and the table, and each cell gets this view so that
 * its buttons can belong to it. onAwake builds the tip, which openOrCloseTips and onDestroy then
 * use without a check.
 */
import type { PointLike } from "../../../../engine";
import { UI_VQBossTowerView } from "../../../res/ui/VQBossWanted";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQBossTowerTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { BossTip } from "../VQBossWanted/BossTip";
import { showChances } from "../VQBossWanted/showChances";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import "./BossTowerListItem";
import { VQBossTowerMgr } from "./VQBossTowerMgr";

const MODULE = 127;

/** The storeys of the boss tower, the first at the foot. */
export class VQBossTowerView extends FUIBase<UI_VQBossTowerView> {
  static override ui = UI_VQBossTowerView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_BOSS_TOWER_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];
  private tip!: BossTip;

  protected override redraw(): void {
    showChances(this.ui, VQBossTowerMgr.ins);
    // toReversed() copies, so the shared table keeps its order while the first storey lands at the
    // bottom.
    this.ui.m_list.setData(VQBossTowerTbl.rows.toReversed(), (row, cell) => cell.show(this, row));
  }

  /** What his first defeat brings. */
  openOrCloseTips(pos: PointLike, { reward1 }: VQBossTowerTbl): void {
    this.tip.toggle(pos, (tips) => {
      tips.m_title.text = "首次胜利";
      tips.m_list.setData(reward1, ([key, amount], line) => {
        line.m_name.text = ItemMgr.getItemName(key);
        line.m_title.text = `×${amount}`;
      });
      tips.m_text.text = "头一回赢它，另外给这些。";
    });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    this.tip = new BossTip(ui.m_tipLayer);
    VQCurrencyBar.fill(ui.m_top, MODULE);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_buy.onClick(this, () => ui.m_btn_buy.check() && VQBossTowerMgr.ins.buy());
  }

  override onEnable(): void {
    // The list needs its rows before it can be scrolled to one of them.
    this.redraw();
    this.showNext();
  }

  override onDestroy(): void {
    this.tip.remove();
    // The manager outlives the window: a flag left standing would refuse every sweep in the next
    // one.
    VQBossTowerMgr.ins.isSweeping = false;
  }

  /** The tower is climbed from below: whoever waits next is in view. */
  private showNext(): void {
    const rows = VQBossTowerTbl.rows.toReversed();
    // With five storeys and the first two beaten, the reversed rows are 5, 4, 3, 2, 1 and the last
    // unbeaten one is storey 3 at index 2. When all are beaten the result is -1, which becomes 0,
    // the top storey.
    const next = rows.findLastIndex((row) => !VQBossTowerMgr.ins.isBeaten(row));
    this.ui.m_list.scrollToView(Math.max(0, next));
  }
}
