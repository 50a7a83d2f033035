/*
 * Pages through the pictures of one tutorial type. Opening collects and orders the rows of that
 * type, and every move then goes through turnTo, which keeps the index in range and redraws the
 * whole page. The next button also closes the window on the last page.
 */
import { clamp } from "../../../../engine";
import { UI_VQGamePlayTutorialView } from "../../../res/ui/VQGamePlayTutorial";
import { FUIBase } from "../../manager/FGUI";
import { VQGameplayTutorialTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";

/** A play mode explained in a few pictures, a page at a time. */
export class VQGamePlayTutorialView extends FUIBase<UI_VQGamePlayTutorialView> {
  static override ui = UI_VQGamePlayTutorialView;

  private pages: VQGameplayTutorialTbl[] = [];
  private index = 0;
  private readonly lock = new MsgLock();

  override onAwake(): void {
    const { m_btn_left, m_btn_right, m_btn_next } = this.ui;
    m_btn_left.onClick(this, () => this.turnTo(this.index - 1));
    m_btn_right.onClick(this, () => this.turnTo(this.index + 1));
    m_btn_next.onClick(this, this.onNext);
  }

  override onEnable([type]: [type: number]): void {
    const rows = VQGameplayTutorialTbl.objByType[type] ?? [];
    // Group comes first, and step decides within a group. toSorted makes a copy, so the table's
    // own array keeps its order.
    this.pages = rows.toSorted((a, b) => a.group - b.group || a.step - b.step);
    // turnTo reads a page at once, so it may only run with at least one row; an unknown type is
    // logged and closes the window.
    if (rows.length > 0) return this.turnTo(0);
    console.error(`VQGameplayTutorial has no type ${type}`);
    this.close();
  }

  /** Of a double tap the second half would pass over a page unread. */
  private onNext(): void {
    if (this.lock.isLock) return;
    // Taken before the page turns, so the second tap meets it. The left and right buttons do
    // without it.
    this.lock.addLock();
    if (this.index < this.pages.length - 1) this.turnTo(this.index + 1);
    else this.close();
  }

  private turnTo(index: number): void {
    const { ui, pages } = this;
    // Going left from the first page gives -1, which becomes 0; going right from the last stays
    // there.
    this.index = clamp(index, 0, pages.length - 1);
    const { name, desc, picname } = pages[this.index];
    const isLast = this.index === pages.length - 1;
    ui.m_preview.url = `dynamic/tutorial/${picname}.png`;
    ui.m_name.title = name;
    ui.m_desc.text = desc;
    // The index counts from 0 but is shown from 1: index 2 of 3 pages reads 3 and 3.
    ui.m_page.setVars({ page: this.index + 1, pages: pages.length });
    ui.m_btn_left.visible = this.index > 0;
    ui.m_btn_right.visible = !isLast;
    ui.m_btn_next.title = isLast ? "知道了" : "下一页";
    ui.m_t0.play();
  }
}
