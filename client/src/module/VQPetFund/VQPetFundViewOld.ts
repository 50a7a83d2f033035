/*
 * Draws the rows of one fund with a free and a paid reward each, a bar for the player's grade, and
 * the button that buys the paid track. redraw derives everything anew from the fund record, the
 * table and the ship grade, so no state is kept between calls. Claims and purchases only send
 * requests and share one lock; they change nothing on the screen themselves.
 */
import { PassRewardKind } from "../../../message/enums";
import { GetFundGrowthMsg } from "../../../message/game/BattlePassMsg";
import { type OldRow, UI_VQPetFundViewOld } from "../../../res/ui/VQGeneralFund";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQGrowthFundTbl, VQRechargeTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { PriceUtils } from "../../utils/PriceUtils";
import { showFundCell } from "../VQGeneralFund/fundCell";
import { FundState, fundState, FundTrack, isFundBought } from "../VQGeneralFund/rules";

const PET_FUND = 1;
const ROW_HEIGHT = 182;

interface Entry {
  cfg: VQGrowthFundTbl;
  state1: FundState;
  state2: FundState;
  buy: boolean;
}

/** The older form of the pet fund: one claim takes all that a row has. */
export class VQPetFundViewOld extends FUIBase<UI_VQPetFundViewOld> {
  static override ui = UI_VQPetFundViewOld;

  protected override readonly follows = [
    EventName.ON_ORDER_END,
    EventName.VQ_GROWTH_FUND_REFRESH,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private readonly msgLock = new MsgLock();

  override onAwake(): void {
    this.ui.m_btn_buy.onClick(this, this.buy);
  }

  override onEnable(): void {
    this.redraw();
  }

  /** How far he is between the first and the last threshold. */
  progressOf(rows: readonly VQGrowthFundTbl[], shipGrade = DC.selfVo.shipGrade): number {
    // The rows must ascend. Thresholds from 10 to 50 give a span of 40, so grade 20 yields 10 / 40
    // = 0.25. Below 10 the inner max gives 0, and above 50 the outer min gives 1.
    const from = rows.at(0)?.typevalue2 ?? 0;
    const span = (rows.at(-1)?.typevalue2 ?? 0) - from;
    // A single row, or equal thresholds, would divide by zero; the bar is then full from the
    // threshold on and empty below it. No rows give 0.
    if (span <= 0) return Number(rows.length > 0 && shipGrade >= from);
    return Math.min(1, Math.max(0, shipGrade - from) / span);
  }

  private get isBought(): boolean {
    return isFundBought(DC.selfVo.bpData.getFGByType(PET_FUND)?.[0], FundTrack.First);
  }

  protected override redraw(): void {
    const { ui } = this;
    const fund = DC.selfVo.bpData.getFGByType(PET_FUND)?.[0];
    const { shipGrade } = DC.selfVo;
    const rows = VQGrowthFundTbl.getCfgAll(PET_FUND);
    const buy = this.isBought;
    this._setItem();
    const { m_pro, m_bar, m_list } = ui.m_panel.m_content;
    // There is one gap fewer than rows: three rows with a gap of 10 make 3 * 182 + 2 * 10 = 566.
    const length = rows.length * ROW_HEIGHT + (rows.length - 1) * m_list.gap;
    m_pro.height = length;
    m_bar.height = length * this.progressOf(rows);
    ui.m_list_gain.setData(rows.at(0)?.rechargereward1 ?? [], (pair, cell) =>
      cell.setData(...pair),
    );
    const entries = rows.map((cfg) => ({
      cfg,
      state1: fundState(fund, cfg, FundTrack.Free, shipGrade),
      state2: fundState(fund, cfg, FundTrack.First, shipGrade),
      buy,
    }));
    m_list.setData(entries, (entry, cell) => this.renderRow(entry, cell));
  }

  private _setItem(): void {
    const { ui } = this;
    const first = VQGrowthFundTbl.getFirstCfg(PET_FUND);
    if (first) ui.m_item.setData(first.rewardNormal[0][0]);
    ui.m_btn_buy.visible = ui.m_amount.visible = !this.isBought;
    const product = VQRechargeTbl.getCfg(first?.rechargeid1 ?? 0);
    ui.m_btn_buy.title = product ? PriceUtils.getPrice(product.price) : "-";
    ui.m_amount.setVars({ amount: product?.price ?? 0 });
  }

  private renderRow(entry: Entry, cell: OldRow): void {
    const { cfg, state1, state2, buy } = entry;
    cell.m_title.text = `${cfg.typevalue2}级`;
    showFundCell(cell.m_free, cfg.rewardNormal, { state: state1 }, () => this.claim(cfg, state1));
    showFundCell(cell.m_paid, cfg.reward1, { state: state2, isLocked: !buy }, () => {
      if (buy) this.claim(cfg, state2);
    });
  }

  private claim({ typevalue: value }: VQGrowthFundTbl, state: FundState): void {
    // The state is tested first, so that a tap on a row that cannot be claimed never touches the
    // lock.
    if (state !== FundState.CanReceive || !this.msgLock.take(value)) return;
    // The request names the row but no track, so both cells of a row send the same one.
    sendOnce(GetFundGrowthMsg.with({ type: PET_FUND, rType: PassRewardKind.Fund, value }));
  }

  private buy(): void {
    const rechargeId = VQGrowthFundTbl.getFirstCfg(PET_FUND)?.rechargeid1;
    // No order is started when the track is owned, the table names no product or the lock is held.
    if (this.isBought || !rechargeId || this.msgLock.isLock) return;
    this.msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(rechargeId);
  }
}
