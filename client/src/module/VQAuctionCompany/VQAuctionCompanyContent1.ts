/*
 * Shows one page of the running auctions, with turning, name search and filter. Every such change
 * ends in onTurnPage, which sends page, filter ids and words to the server; refreshList later
 * draws what DataCenter then holds. Page number, page count and lots are shared through
 * DataCenter, while filter and words belong to this page. Ticks in the filter panel have no effect
 * until they are confirmed.
 */
import { NodeEvent, stage } from "../../../../engine";
import { AuctionKind, AuctionList } from "../../../message/enums";
import type { AuctionData } from "../../../message/vq/auctionData";
import {
  type FilterGroup,
  type LotRow,
  UI_VQAuctionCompanyContent1,
} from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanyFilterTbl, VQCollectibleTbl } from "../../tbl";
import { admitsTitle } from "../../manager/DataCenter/rules/trade";
import { FilterCell } from "./FilterCell";
import { pairOf } from "./rules";
import { scoreOf, showLot } from "./lotRow";
import { openBid, openOwn, OwnLotMode } from "./openLot";
import { isWithin, NameSearch } from "./NameSearch";

/** The page of current auctions. */
export class VQAuctionCompanyContent1 extends FUIBase<UI_VQAuctionCompanyContent1> {
  static override ui = UI_VQAuctionCompanyContent1;

  filterTypeArr: number[] = [];
  /**
   * The confirmed rows of all groups together; empty means no filter.
   */
  filterIdArr: number[] = [];
  private search!: NameSearch;
  /**
   * Whether the last draw had lots, so that a page running empty can be told from one that was
   * empty before.
   */
  private hadLots = false;
  /** The page, the filter and the words whose lots are shown. */
  private shown = "";
  /**
   * Keeps one FilterCell per list cell, so that opening the panel again reuses it.
   */
  private readonly groups = new Map<FilterGroup, FilterCell>();

  override onAwake(): void {
    const { ui } = this;
    this.search = new NameSearch(ui, this, {
      names: () => VQCollectibleTbl.getAllCfg().map(({ name }) => name),
      search: (text) => {
        // An emptied field shows the same page of all lots.
        if (text) DataCenter.acCurrPageNum = 1;
        this.onTurnPage(0);
      },
    });
    ui.m_btn_prev.onClick(this, () => this.onTurnPage(-1));
    ui.m_btn_next.onClick(this, () => this.onTurnPage(1));
    ui.m_btn_filter.onClick(this, this.openFilter);
    // Only unticks the rows; the list stays filtered until the player confirms.
    ui.m_btn_clear.onClick(this, () => this.groups.forEach((cell) => cell.clear()));
    ui.m_btn_confirm.onClick(this, this.onConfirmFilter);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_AC_UPDATE, this, this.refreshList);
    // A bid raises no event of its own: its window closes.
    E.ins.on(EventName.UI_DESTROYED, this, this.refreshList);
    this.search.watch(this);
    stage.on(NodeEvent.DOWN, this, this.onStageDown);
    // Draws the lots already held at once, while the request after it fetches the current ones.
    this.refreshList();
    this.onTurnPage(0);
  }

  /** The page's answer draws it. */
  protected override redraw(): void {
    this.onTurnPage(0);
  }

  /**
   * A delta of 0 asks for the same page again.
   */
  onTurnPage(delta: number): void {
    const wanted = DataCenter.acCurrPageNum + delta;
    // The outer Math.max wins, so the page is 1 even while the total is still 0. From page 3 of 3,
    // a delta of 1 stays at 3.
    const page = Math.max(1, Math.min(wanted, DataCenter.acTotalPageNum));
    DataCenter.acCurrPageNum = page;
    const ids = this.filterIdArr.length > 0 ? this.filterIdArr : null;
    DataCenter.reqACUpdate(AuctionList.Page, page, 0, 1, ids, this.search.lastContentStr);
  }

  refreshList(): void {
    const { ui } = this;
    // Highest score first. sort works in place, so the array in DataCenter is reordered as well.
    const lots = DataCenter.acCurrShowACArr.sort((a, b) => scoreOf(b) - scoreOf(a));
    const shown = [
      DataCenter.acCurrPageNum,
      this.search.lastContentStr,
      ...this.filterIdArr,
    ].join();
    // Back to the top only when page, words or filter differ from the last draw; a mere update,
    // such as a new bid, keeps the scroll position.
    if (shown !== this.shown) ui.m_list.scrollPane.scrollTop();
    this.shown = shown;
    ui.m_page.text = `第${DataCenter.acCurrPageNum}页`;
    ui.m_btn_prev.enabled = DataCenter.acCurrPageNum > 1;
    ui.m_btn_next.enabled = DataCenter.acCurrPageNum < DataCenter.acTotalPageNum;
    ui.m_list.setData(lots, (lot, cell) => this.renderLot(lot, cell));
    ui.m_c3.selectedIndex = lots.length > 0 ? 1 : 0;
    // Unlike m_c3, this stays 1 on an empty page beyond the first.
    ui.m_c4.selectedIndex = lots.length > 0 || DataCenter.acCurrPageNum > 1 ? 1 : 0;
    // Once the last lot of a page has ended, those of the others move up.
    const hasEmptied = this.hadLots && lots.length === 0;
    // Updated before the request below. If the answer is empty too, hadLots is already false and
    // no further request follows, which would otherwise go on without end.
    this.hadLots = lots.length > 0;
    if (hasEmptied) this.onTurnPage(0);
  }

  private renderLot(lot: AuctionData, cell: LotRow): void {
    // The player's own lot opens the window for withdrawing it, any other the one for bidding.
    const isOwn = lot.seller === DC.selfVo.username;
    const cfgId = Number(pairOf(lot.ag)[0]);
    showLot(cell, lot, isOwn ? "我的" : "竞价", () =>
      isOwn ? openOwn(OwnLotMode.Withdraw, cfgId, lot.guid) : openBid(lot.ac_type, cfgId, lot.guid),
    );
  }

  private openFilter(): void {
    const { ui } = this;
    const byType = VQAuctionCompanyFilterTbl.dataByType[AuctionKind.Collectible] ?? {};
    // Object keys are strings, and the types are needed as numbers.
    this.filterTypeArr = Object.keys(byType).map(Number);
    ui.m_list_filter.setData(this.filterTypeArr, (type, cell) => {
      let group = this.groups.get(cell);
      if (!group) this.groups.set(cell, (group = new FilterCell(cell)));
      // Rows that the player's level does not admit are not offered.
      const rows = (byType[type] ?? []).filter((row) => admitsTitle(row, DC.selfVo.cLv));
      // Starts from the confirmed ids, so ticks left unconfirmed last time are gone.
      group.refresh(type, rows, this.filterIdArr);
    });
    ui.m_c2.selectedIndex = 1;
  }

  private onConfirmFilter(): void {
    this.filterIdArr = [...this.groups.values()].flatMap((group) => group.getSelected());
    // The new selection may have fewer pages than the old one, so it starts from the first.
    DataCenter.acCurrPageNum = 1;
    this.onTurnPage(0);
    this.ui.m_c2.selectedIndex = 0;
  }

  private onStageDown({ target }: { target?: Parameters<typeof isWithin>[0] }): void {
    // A press outside closes the panel without applying its ticks.
    if (!isWithin(target, this.ui.m_filter)) this.ui.m_c2.selectedIndex = 0;
  }
}
