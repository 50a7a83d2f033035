/*
 * Shows one fund as rows of grades with a free reward and two paid volumes, sells each volume, and
 * claims rewards. The rows come from the table and the claims from the player's fund data, both
 * looked up by the same fund type. A row is reached by comparing its typevalue2 with shipGrade,
 * while claims are recorded by typevalue. Purchases and claims share one lock object.
 */
import type { OneFGData } from "../../../message/game/BattlePassMsg";
import { type FundRow, UI_VQGrowthFund } from "../../../res/ui/VQGeneralFund";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQGrowthFundTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { claimFund } from "../VQGeneralFund/claimFund";
import { showFundCell } from "../VQGeneralFund/fundCell";
import {
  fundClaimed,
  FundState,
  fundState,
  FundTrack,
  isFundBought,
  stretchProgress,
} from "../VQGeneralFund/rules";

/**
 * Selects both the table rows and the player's fund record, so the two lookups must use the same
 * number.
 */
const FUND = 1;
const NONE = -1;

/** The welfare's page of the fund, with its second volume. */
export class VQGrowthFund extends FUIBase<UI_VQGrowthFund> {
  static override ui = UI_VQGrowthFund;
  protected override readonly follows = [
    EventName.VQ_GROWTH_FUND_REFRESH,
    EventName.ON_ORDER_END,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private readonly msgLock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    ui.m_bg.url = "dynamic/VQBattlePassBg/bgTop.png";
    ui.m_discount.url = "dynamic/VQDiscount/2000.png";
    ui.m_btn_buy1.onClick(this, () => this.clickBuy(1));
    ui.m_btn_buy2.onClick(this, () => this.clickBuy(2));
    ui.m_list.itemRenderer = (index, row) => this.renderRow(index, row);
  }

  override onEnable(): void {
    this.redraw();
    // When nothing is reached getCanGet gives -1. As in any findIndex, a miss is -1 too, and
    // neither that nor the first row calls for a scroll.
    const shown = this.rows.findIndex(({ id }) => id === this.getCanGet());
    if (shown > 0) this.ui.m_list.scrollToView(shown, false, true);
  }

  rewardGetted(typevalue: number, track: FundTrack): boolean {
    return fundClaimed(this.fund, track).includes(typevalue);
  }

  /** The highest row that he has reached, or -1. */
  getNow(): number {
    // Taking the last match gives the highest row only while the table rises by typevalue2.
    return this.rows.findLast((row) => row.typevalue2 <= DC.selfVo.shipGrade)?.id ?? NONE;
  }

  /** The first reached row whose free reward waits, else the last reached one, or -1. */
  getCanGet(): number {
    const reached = this.rows.filter((row) => row.typevalue2 <= DC.selfVo.shipGrade);
    // With typevalues 1, 2 and 3 reached and only 1 claimed, this finds the row of 2. Paid rewards
    // have no say in it.
    const waiting = reached.find(({ typevalue }) => !this.rewardGetted(typevalue, FundTrack.Free));
    return (waiting ?? reached.at(-1))?.id ?? NONE;
  }

  isBuy(track: FundTrack): boolean {
    return isFundBought(this.fund, track);
  }

  clickBuy(track: 1 | 2): void {
    const [first] = this.rows;
    const rechargeId = track === 1 ? first?.rechargeid1 : first?.rechargeid2;
    // An owned volume, a missing product or a held lock ends the tap without a message. The lock
    // is taken before the order goes out, so a second tap meets it.
    if (this.isBuy(track) || !rechargeId || this.msgLock.isLock) return;
    this.msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(rechargeId);
  }

  private get fund(): OneFGData | undefined {
    return DC.selfVo.bpData.getFGByType(FUND)?.[0];
  }

  private get rows(): VQGrowthFundTbl[] {
    return VQGrowthFundTbl.getCfgAll(FUND);
  }

  protected override redraw(): void {
    const { ui, rows } = this;
    // Only the first row is asked for the products, so it must carry the prices of both volumes
    // for the whole fund.
    for (const [track, button, rechargeId] of [
      [1, ui.m_btn_buy1, rows[0]?.rechargeid1],
      [2, ui.m_btn_buy2, rows[0]?.rechargeid2],
    ] as const) {
      button.setType(this.isBuy(track) ? PurchaseForm.Purchased : PurchaseForm.Price, rechargeId);
      button.title2 = this.isBuy(track) ? "" : track === 1 ? "上卷" : "下卷";
    }
    const gift = rows[0]?.rechargereward1[0]?.[1] ?? 0;
    ui.m_note.text = `每卷当场送${gift}玉币，升过的级也都补上`;
    ui.m_list.numItems = rows.length;
    ui.m_list.refreshVirtualList();
  }

  private renderRow(index: number, cell: FundRow): void {
    const { rows, fund } = this;
    const row = rows[index];
    const { shipGrade } = DC.selfVo;
    cell.m_title.title = `${row.typevalue2}级`;
    cell.m_tracks.selectedIndex = 1;
    cell.m_last.selectedIndex = Number(index === rows.length - 1);
    // The share lies between this row's grade and the next one's: at grade 9, a row of 8 followed
    // by one of 10 is half filled.
    cell.m_fill.height = cell.m_stretch.height * stretchProgress(rows, index, shipGrade);
    const tracks = [
      [0, cell.m_free, row.rewardNormal],
      [1, cell.m_paid, row.reward1],
      [2, cell.m_paid2, row.reward2],
    ] as const;
    for (const [track, one, reward] of tracks) {
      const state = fundState(fund, row, track, shipGrade);
      showFundCell(one, reward, { state, isLocked: !this.isBuy(track) }, () => {
        // The state is the one from the last draw. The key is the same for all cells, since a
        // claim from any of them is for the whole fund.
        if (state === FundState.CanReceive && this.msgLock.take("all")) claimFund(FUND);
      });
    }
  }
}
