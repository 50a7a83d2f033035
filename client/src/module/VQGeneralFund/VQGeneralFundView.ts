/*
 * Keeps a fund's screen in step with the player's record, for subclasses that supply the config
 * and the action of the info button. Opening the screen and the three events it listens to all
 * lead to _refreshList, which reads the record, derives one entry per row from it and the role's
 * grade, and then draws the total, the purchase panel and the list from those entries. Taps only
 * send a claim or an order and leave the entries as they are, so the display changes with the next
 * refresh.
 */
import type { OneFGData } from "../../../message/game/BattlePassMsg";
import { PassRewardKind } from "../../../message/enums";
import { type FundRow, UI_VQGeneralFundView } from "../../../res/ui/VQGeneralFund";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQGrowthFundTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { claimFund } from "./claimFund";
import { showFundCell } from "./fundCell";
import { FundState, fundState, FundTrack, isFundBought, stretchProgress } from "./rules";

export interface FundConfig {
  /** The fund that it shows. */
  startType: number;
  title?: string;
  zi?: string;
  topBg?: string;
  /** The layout before the purchase. */
  style: number;
}

export interface FundEntry {
  cfg: VQGrowthFundTbl;
  /** Of the free and of the paid reward. */
  state1: FundState;
  state2: FundState;
  isPurchased: boolean;
  isLast: boolean;
  progress: number;
}

/** `kind` of a cell. */
const FREE = 1;
const PAID = 2;

/** A fund that is bought once, and pays as the role's grade passes its rows. */
export abstract class VQGeneralFundView extends FUIBase<UI_VQGeneralFundView> {
  static override ui = UI_VQGeneralFundView;

  protected abstract readonly _config: FundConfig;
  protected _one: OneFGData | undefined;
  _val = 0;

  private readonly _msgLock = new MsgLock();
  private entries: FundEntry[] = [];
  /**
   * Set by the first refresh, so that later ones, such as after a claim, don't move the list under
   * the player's finger.
   */
  private hasScrolled = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_buy.onClick(this, this.onClickBuy);
    ui.m_btn_info.onClick(this, this.showInfo);
    ui.m_btn_all.onClick(this, this.claimAll);
    // The dot can stay on for good, because _refreshList shows the button only while some reward
    // is due.
    ui.m_btn_all.m_red.visible = true;
    ui.m_list.itemRenderer = (index, row) => this._renderItem(index, row);
    this._setRes();
  }

  override onEnable(): void {
    E.ins
      .on(EventName.ON_ORDER_END, this, this._refreshList)
      .on(EventName.VQ_GROWTH_FUND_REFRESH, this, this._refreshList)
      .on(EventName.VQ_ROLE_GRADE_CHANGED, this, this._refreshList);
    // The events tell only of later changes, so the first drawing has to be asked for here.
    this._refreshList();
  }

  _setRes(): void {
    const { ui, _config } = this;
    const images = { title: ui.m_title, zi: ui.m_zi, topBg: ui.m_topBg };
    for (const key of ["title", "zi", "topBg"] as const) {
      if (_config[key]) images[key].url = `dynamic/VQFund/${_config[key]}.png`;
    }
  }

  _refreshList(): void {
    const { ui } = this;
    // This comes first: isPurchased and _buildListData both read _one. Without a record the fund
    // counts as not bought, with nothing claimed.
    this._one = DC.selfVo.bpData.getFGByType(this.fundType)?.[0];
    this.entries = this._buildListData();
    this._val = this._calculateTotalCount();
    ui.m_val.text = StringUtils.convertNum(this._val);
    this._handlePurchaseStatus();
    ui.m_btn_all.visible = this.entries.some(isDue);
    ui.m_list.numItems = this.entries.length;
    ui.m_list.refreshVirtualList();
    if (!this.hasScrolled) this._handleListScroll();
    this.hasScrolled = true;
    if (!this.isPurchased) this._updatePurchaseInfo();
  }

  /** Without the purchase panel the list has its room. */
  _handlePurchaseStatus(): void {
    const { m_style } = this.ui;
    // Page 0 is the layout without the panel. A style beyond the last page falls back to that
    // page: style 5 with 3 pages gives 2.
    m_style.selectedIndex = this.isPurchased
      ? 0
      : Math.min(this._config.style, m_style.pageCount - 1);
  }

  _handleListScroll(): void {
    const { entries } = this;
    const due = entries.findIndex(isDue);
    // One row above the first due one stays in view: due row 5 scrolls to 4, due row 0 to 0. With
    // nothing due it goes to the last finished row, and with none of those it stays put.
    const to = due >= 0 ? Math.max(0, due - 1) : entries.findLastIndex(isFinished);
    if (to >= 0) this.ui.m_list.scrollToView(to, false, true);
  }

  _getReceivedCount(): number {
    return this.entries.filter(isFinished).length;
  }

  /** What a purchase brings in all. */
  _calculateTotalCount(): number {
    // Every entry carries the same isPurchased, so the sum is 0 once the fund is bought. Before
    // that, a row with 10 free and 50 paid adds 60, or 50 if its free part has been received. Only
    // the first pair of each reward counts.
    return this.entries
      .filter(({ isPurchased }) => !isPurchased)
      .reduce((sum, { cfg, state1 }) => {
        const free = state1 === FundState.Received ? 0 : (cfg.rewardNormal[0]?.[1] ?? 0);
        return sum + free + (cfg.reward1[0]?.[1] ?? 0);
      }, 0);
  }

  _onClickItem(kind: number, { cfg, state1, state2, isPurchased }: FundEntry): void {
    const canReceive =
      kind === FREE
        ? state1 === FundState.CanReceive
        : isPurchased && state2 === FundState.CanReceive;
    // The lock is asked only for a claimable reward. Its key joins track and row id, as in "2 7",
    // which keeps the two rewards of one row apart.
    if (canReceive && this._msgLock.take(`${kind} ${cfg.id}`)) this._sendReceive(kind, cfg);
  }

  protected get fundType(): number {
    return this._config.startType;
  }

  protected get isPurchased(): boolean {
    return isFundBought(this._one, FundTrack.First);
  }

  protected _getCfgArr(): VQGrowthFundTbl[] {
    return VQGrowthFundTbl.getCfgAll(this.fundType);
  }

  protected _buildListData(): FundEntry[] {
    const { _one, isPurchased } = this;
    const { shipGrade } = DC.selfVo;
    const rows = this._getCfgArr();
    // Progress looks at the next row's threshold too: with rows at 10 and 20 and a grade of 15,
    // the first is filled to 0.5 and the second to 0.
    return rows.map((cfg, at) => ({
      cfg,
      state1: fundState(_one, cfg, FundTrack.Free, shipGrade),
      state2: fundState(_one, cfg, FundTrack.First, shipGrade),
      isPurchased,
      isLast: at === rows.length - 1,
      progress: stretchProgress(rows, at, shipGrade),
    }));
  }

  protected _updatePurchaseInfo(): void {
    const { ui } = this;
    const [first] = this._getCfgArr();
    if (!first) return;
    ui.m_btn_buy.setType(PurchaseForm.Price, first.rechargeid1);
    // A first row without a paid reward still gets an item to draw, with an amount of 0.
    ui.m_item.setData(...(first.reward1[0] ?? ["GOLD", 0]));
    ui.m_item.m_count.text = "";
    ui.m_price.text = `当场先给${first.rechargereward1[0]?.[1] ?? 0}玉币`;
  }

  protected _sendReceive(kind: number, { type, typevalue: value }: VQGrowthFundTbl): void {
    // The claim names its row by typevalue, the number that fundState looks up among the claimed
    // ones. typevalue2 is the grade the row needs and doesn't identify it.
    claimFund(type, value, kind === FREE ? PassRewardKind.Free : PassRewardKind.Paid);
  }

  protected abstract showInfo(): void;

  private claimAll(): void {
    // Leaving out the value and the kind makes claimFund ask for whatever waits on any row and
    // track.
    if (this._msgLock.take("all")) claimFund(this.fundType);
  }

  private onClickBuy(): void {
    const rechargeId = this._getCfgArr().at(0)?.rechargeid1;
    if (this.isPurchased || !rechargeId || this._msgLock.isLock) return;
    // Locked before the order goes out, so that another tap stops at the check above for as long
    // as the lock holds.
    this._msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(rechargeId);
  }

  private _renderItem(index: number, row: FundRow): void {
    const entry = this.entries[index];
    const { cfg, state1, state2, isPurchased, isLast, progress } = entry;
    row.m_title.title = `${cfg.typevalue2}级`;
    row.m_last.selectedIndex = Number(isLast);
    // The fill is a share of this row's own stretch: progress 0.25 of a height of 80 gives 20.
    row.m_fill.height = row.m_stretch.height * progress;
    showFundCell(row.m_free, cfg.rewardNormal, { state: state1 }, () =>
      this._onClickItem(FREE, entry),
    );
    showFundCell(row.m_paid, cfg.reward1, { state: state2, isLocked: !isPurchased }, () =>
      this._onClickItem(PAID, entry),
    );
    row.m_rowBg.state = isDue(entry) ? "new" : isFinished(entry) ? "done" : "normal";
    // The dot is on the button that takes them all.
    row.m_free.m_red.visible = row.m_paid.m_red.visible = false;
  }
}

/**
 * No check of the purchase is needed, since fundState gives CanReceive on the paid track only to
 * those who have bought it.
 */
const isDue = ({ state1, state2 }: FundEntry): boolean =>
  state1 === FundState.CanReceive || state2 === FundState.CanReceive;

/**
 * Before the purchase the free reward alone finishes a row. The same row can become due again once
 * the fund is bought.
 */
const isFinished = ({ state1, state2, isPurchased }: FundEntry): boolean =>
  state1 === FundState.Received && (state2 === FundState.Received || !isPurchased);
