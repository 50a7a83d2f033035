/*
 * Fills the menu's banner list from the activity table and keeps page number, tabs and scroll
 * position in step. _refreshDataArr rebuilds the entries; it, the page timer and the end of a
 * scroll all finish in turnTo, which sets _index and scrolls the list there. A press stops the
 * timer until the same finger lifts. The constructor subscribes without filling anything, so the
 * list stays bare until the first refresh.
 */
import {
  clamp,
  ListEvent,
  NodeEvent,
  type Pointer,
  releaseOwner,
  stage,
  timer,
  type UI,
} from "../../../../../../../engine";
import type { VQMenuContent } from "../../../../../../res/ui/VQMain";
import { E } from "../../../../../manager/E";
import { EventName } from "../../../../../manager/EventName";
import { VQActivityFastTbl } from "../../../../../tbl";
import { BannerHandle, BannerKind } from "../../../../VQActivity/banner/BannerHandle";
import { ActivityChange } from "../../../../VQActivity/ActivityChange";
import { SETTLED } from "../../../../VQActivity/timeLeft";
import { VQActivityManager } from "../../../../VQActivity/VQActivityManager";

/** `VQActivityfast.parenttype` */
const MenuHub = 1;
const PAGE_MS = 4000;
const NO_TOUCH = -1;

/** The menu's banner: a page for each entry, which turn by themselves while no finger holds them. */
export class VQActivityBannerProxy {
  _dataArr: { cfg: VQActivityFastTbl; eT: number }[] = [];
  /**
   * Unfiltered rows, hidden ones included, so that an added activity can be matched to a banner
   * that is not in _dataArr yet.
   */
  _cfgArr: VQActivityFastTbl[] = [];
  _index = 0;
  _touchId = NO_TOUCH;

  private _isPressed = false;

  constructor(
    readonly _ui: UI<typeof VQMenuContent>,
    onChosen: () => void,
  ) {
    const { m_list } = _ui;
    m_list.on(NodeEvent.DOWN, this, this._onMouseDown);
    m_list.on(ListEvent.SCROLL_END, this, this.settle);
    // Rest positions are whole pages: with a width of 600, a scroll to 950 gives round(1.58) = 2
    // and rests at 1200.
    m_list.scrollPane.restsAt = (x) => Math.round(x / m_list.width) * m_list.width;
    m_list.onClickItem(this, (_cell, index) => {
      BannerHandle.goTo(this._dataArr[index].cfg);
      onChosen();
    });
    E.ins
      .on(EventName.ACTIVITY_DATA_CHANGE, this, this._onActivityDataChanged)
      .on(EventName.VQ_REFRESH_BANNER_LIST, this, this._refreshDataArr);
  }

  get isPressed(): boolean {
    return this._isPressed;
  }
  set isPressed(isPressed: boolean) {
    this._isPressed = isPressed;
    this._startTimer();
  }

  _refreshDataArr(): void {
    const { m_banner, m_list, m_tabList, m_page } = this._ui;
    this._cfgArr = VQActivityFastTbl.getArrByType(MenuHub);
    this._dataArr = this._cfgArr
      .filter((cfg) => !BannerHandle.isHidden(cfg))
      .map((cfg) => ({ cfg, eT: BannerHandle.getET(cfg) }));
    m_page.clearPages();
    for (const index of this._dataArr.keys()) m_page.addPage(String(index));
    m_list.setData(this._dataArr, ({ cfg, eT }, cell) => {
      cell.m_icon.url = `dynamic/activity/banner/${cfg.imagic}.png`;
      cell.m_title.text = cfg.namedesc;
      cell.m_desc.text = cfg.desc;
      // An end time of 0 or less leaves the label empty; a countdown that runs out rebuilds the
      // list, which filters hidden banners anew.
      if (eT > 0) cell.m_time.until(eT, { ended: SETTLED, onEnd: () => this._refreshDataArr() });
      else cell.m_time.stop("");
    });
    m_banner.visible = this._dataArr.length > 0;
    m_list.scrollPane.touchEffect = m_tabList.visible = this._dataArr.length > 1;
    // The page is kept over a rebuild; if it was 4 and three entries remain, turnTo clamps it to
    // 2.
    this.turnTo(this._index, false);
    this._startTimer();
  }

  _onMouseDown(e: Pointer): void {
    // Further fingers are ignored, as only the first one's lifting may end the press.
    if (this._touchId !== NO_TOUCH) return;
    this._touchId = e.id;
    this.isPressed = true;
    // The finger may lift anywhere.
    stage.on(NodeEvent.UP, this, this._onMouseUp).on(NodeEvent.LEAVE, this, this._onMouseUp);
  }

  _onMouseUp(e: Pointer): void {
    if (!this.isPressed || e.id !== this._touchId) return;
    this._touchId = NO_TOUCH;
    this.isPressed = false;
    stage.offAllCaller(this);
  }

  _onActivityDataChanged(type?: ActivityChange, param: number | number[] = []): void {
    // What is gone has no place any more by which its banner could be told.
    if (type === ActivityChange.Remove) return this._refreshDataArr();
    if (type !== ActivityChange.Add) return;
    const places = [param].flat().map((id) => VQActivityManager.ins.getNodeById(id)?.pos);
    const isShown = (cfg: VQActivityFastTbl) =>
      cfg.subtype === BannerKind.Activity && places.includes(cfg.function);
    if (this._cfgArr.some(isShown)) this._refreshDataArr();
  }

  _startTimer(): void {
    // Cleared first, so that a call starts the full wait again and two loops do not run together.
    timer.clear(this, this.turnOn);
    if (this._dataArr.length > 1 && !this.isPressed) timer.loop(PAGE_MS, this, this.turnOn);
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private turnOn(): void {
    // With three pages, index 2 leads to 0; the loop is only started for more than one entry, so
    // the divisor is not 0.
    if (this._ui.isShowing) this.turnTo((this._index + 1) % this._dataArr.length, true);
  }

  /** The nearest page comes to rest. */
  private settle(): void {
    const { scrollPane, width } = this._ui.m_list;
    this.turnTo(Math.round(scrollPane.posX / width), true);
  }

  private turnTo(index: number, animated: boolean): void {
    const { m_list, m_tabList, m_page } = this._ui;
    // The inner maximum keeps the upper bound at 0 rather than -1 for an empty list.
    this._index = clamp(index, 0, Math.max(0, this._dataArr.length - 1));
    m_tabList.setData(this._dataArr, (_entry, tab, at) => {
      tab.m_c1.selectedIndex = Number(at === this._index);
    });
    if (this._dataArr.length === 0) return;
    m_page.selectedIndex = this._index;
    const goal = this._index * m_list.width;
    // An animated scroll ends in settle, which comes back here; with the goal reached nothing is
    // scrolled and the round ends.
    if (m_list.scrollPane.posX !== goal) m_list.scrollPane.setPosX(goal, animated);
  }
}
