/*
 * Shows the lands as tabs and the steps of the chosen land's pass below them, and sends claims and
 * the purchase. The selected index of the tab list is the one record of the chosen land: `entry`
 * reads it, and drawing, claiming and buying go through `entry`. Opening or tapping a tab runs
 * showLand, which draws and then scrolls; a refresh of the fund has redraw as its handler, which
 * leaves the steps where they are scrolled.
 */
import { type LandTab, UI_VQMainPassView } from "../../../res/ui/VQBattlePassBaseView";
import type { TrackRow } from "../../../res/ui/VQPassTrack";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQExploreChapterTbl, VQStarRankTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { EnumResUrl } from "../../VQDefines";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { wayToNext } from "../VQBattlePass/track/PassTrack";
import { showReward } from "../VQBattlePass/track/showReward";
import { claimFund } from "../VQGeneralFund/claimFund";
import { ALL_REACHED, FundState, FundTrack, isFundBought } from "../VQGeneralFund/rules";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { type MainPassEntry, VQMainPassData } from "./VQMainPassData";

/** `VQStarRank.type` of the lands' names. */
const LAND_NAMES = 1;

/** For each land what its stars bring: a base reward a step, and a high one once its pass is bought. */
export class VQMainPassView extends FUIBase<UI_VQMainPassView> {
  static override ui = UI_VQMainPassView;
  override blockOther = true;

  protected override readonly follows = [EventName.VQ_GROWTH_FUND_REFRESH];

  private readonly msgLock = new MsgLock();
  /**
   * Filled once on awaking. The tabs are numbered by it, so its order must stay that of the list.
   */
  private arr: readonly MainPassEntry[] = [];

  override onAwake(): void {
    const { ui } = this;
    this.arr = VQMainPassData.getArr();
    ui.m_list.itemRenderer = (index, row) => this.itemRender(index, row);
    ui.m_btn_price.onClick(this, this.onClickPrice);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_list_land.itemRenderer = (index, cell) => this.chapterRender(index, cell);
    ui.m_list_land.onClickItem(this, () => this.showLand());
  }

  /** Opens on the land of a chapter, or on that which is being explored. */
  override onEnable(chapterId?: number): void {
    const chapter = VQExploreChapterTbl.getCfg(chapterId ?? LevelMgr.getCurExploreChapterId());
    const at = this.arr.findIndex(({ mainlandId }) => mainlandId === chapter?.mainLandId);
    const { m_list_land } = this.ui;
    m_list_land.numItems = this.arr.length;
    // A land without a pass is not found, and -1 becomes the first tab. The index must be set
    // before showLand, which reads the land from it.
    m_list_land.selectedIndex = Math.max(0, at);
    m_list_land.scrollToView(Math.max(0, at), false, false);
    this.showLand();
  }

  /** Its steps begin where a reward waits, else where the player stands. */
  private showLand(): void {
    this.redraw();
    const { entry } = this;
    if (!entry) return;
    const { rows, dueRows } = entry;
    const stars = entry.data?.val ?? 0;
    // `includes` compares the row objects themselves, so this relies on the table handing out the
    // same rows at both lookups.
    const due = rows.findIndex((row) => dueRows.includes(row));
    // With steps at 10, 20 and 30 stars and nothing waiting, 25 stars lead to index 1; 5 stars
    // find no step, and the -1 is raised to 0 below.
    const at = due >= 0 ? due : rows.findLastIndex(({ typevalue2 }) => typevalue2 <= stars);
    this.ui.m_list.scrollToView(Math.max(0, at), false, true);
  }

  chapterRender(index: number, cell: LandTab): void {
    const entry = this.arr[index];
    // Rounded down, so 100% appears only when the last step is truly reached: 59 of 60 stars show
    // 98%.
    const share = Math.floor(((entry.data?.val ?? 0) / entry.getMaxVal()) * 100);
    cell.m_title.text = VQStarRankTbl.getCfgDesc2(LAND_NAMES, entry.ty300, false);
    cell.m_progress.text = `${share}%`;
    cell.m_icon.url = `${EnumResUrl.VQ_MAIN_PASS}land${entry.ty300}.png`;
    cell.m_red.visible = VQReddotManager.ins.getReddotCount(entry.getRedName()) > 0;
  }

  protected override redraw(): void {
    const { ui, entry } = this;
    // The tabs come before the check, for they are redrawn even when no land is chosen.
    ui.m_list_land.refreshVirtualList();
    if (!entry) return;
    const isBought = isFundBought(entry.fund, FundTrack.First);
    ui.m_c1.selectedIndex = Number(isBought);
    ui.m_list.numItems = entry.rows.length;
    ui.m_list.refreshVirtualList();
    const first = entry.rows.at(0);
    if (isBought) ui.m_btn_price.setType(PurchaseForm.Purchased);
    else ui.m_btn_price.setType(PurchaseForm.Price, first?.rechargeid1);
    // The gift is the amount in the first reward of the first row, or 0 where the table names
    // none; the product to buy is taken from that same row.
    const gift = first?.rechargereward1?.[0]?.[1] ?? 0;
    ui.m_btn_price.title2 = isBought ? "" : `当场送${gift}玉币`;
    // Only the base track decides this, so a player without the pass can finish too. High rewards
    // that still wait show through `dueRows`.
    const isDone = entry.rows.every((row) => entry.stateOf(row, 0) === FundState.Received);
    ui.m_btn_all.show({ reached: entry.dueRows.length > 0, claimed: isDone }, () =>
      this.clickAward(),
    );
  }

  itemRender(index: number, cell: TrackRow): void {
    const { entry } = this;
    if (!entry) return;
    const { rows } = entry;
    const row = rows[index];
    const [base, high] = ([0, 1] as const).map((track) => entry.stateOf(row, track));
    const thresholds = rows.map(({ typevalue2 }) => typevalue2);
    cell.m_level.title = `${row.typevalue2}星`;
    cell.m_last.selectedIndex = Number(index === rows.length - 1);
    cell.m_due.selectedIndex = Number([base, high].includes(FundState.CanReceive));
    const way = wayToNext(thresholds, index, entry.data?.val ?? 0);
    // The bar is pieced together from the cells: each fills its own stretch by the share that
    // wayToNext gives for its index.
    cell.m_fill.height = cell.m_stretch.height * way;
    const isLocked = !isFundBought(entry.fund, FundTrack.First);
    // A claim names the row by `typevalue`, whereas the stars it needs are in `typevalue2`. Both
    // tracks share this one claim.
    const claim = () => this.claim(row.typevalue);
    showReward(cell.m_free, row.rewardNormal, { state: base }, claim);
    showReward(cell.m_paid, row.reward1 ?? [], { state: high, isLocked }, claim);
  }

  /** Takes everything that waits in this land. */
  clickAward(): void {
    this.claim(ALL_REACHED);
  }

  onClickPrice(): void {
    const product = this.entry?.rows.at(0)?.rechargeid1;
    // Without a product, with the pass bought or while the lock holds, a tap does nothing.
    if (!product || isFundBought(this.entry?.fund, FundTrack.First) || this.msgLock.isLock) return;
    this.msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(product);
  }

  private get entry(): MainPassEntry | undefined {
    return this.arr.at(this.ui.m_list_land.selectedIndex);
  }

  private claim(value: number): void {
    const type = this.entry?.type;
    // The key joins fund and value, as in "303 20", so that claims for different rows are told
    // apart; nothing is sent unless the lock grants it.
    if (type !== undefined && this.msgLock.take(`${type} ${value}`)) claimFund(type, value);
  }
}
