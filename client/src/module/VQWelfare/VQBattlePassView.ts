/*
 * Draws the exploring pass as a list of levels with a free and a paid reward each, sells the paid
 * track, and claims what has been reached. Apart from the lock it keeps no state of its own: each
 * draw works out points, purchase and reward states anew from DC.selfVo and the table. A tap on a
 * claimable cell leads to claims for all due levels, while buying goes through a question before
 * the order is placed.
 */
import { enumBPType, PassRewardKind } from "../../../message/enums";
import { GetBPRewardMSG } from "../../../message/game/BattlePassMsg";
import { UI_VQBattlePassView } from "../../../res/ui/VQBattlePass";
import type { FundRow } from "../../../res/ui/VQGeneralFund";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { type ItemPair, VQBattlePassTbl, VQRechargeTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { showWay } from "../kit/showWay";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { askToConfirm } from "../Tips/askToConfirm";
import { claimLevels } from "../VQBattlePass/claimLevels";
import { showFundCell } from "../VQGeneralFund/fundCell";
import { FundState } from "../VQGeneralFund/rules";
import { passPoints, passState, welfarePass } from "./rules/pass";

const { Free, Paid } = PassRewardKind;

/** The welfare's pass, which rises with exploring. */
export class VQBattlePassView extends FUIBase<UI_VQBattlePassView> {
  static override ui = UI_VQBattlePassView;
  protected override readonly follows = [
    EventName.VQ_BATTLE_PASS_REFRESH,
    EventName.VQ_EXPLORE_DATA_CHANGE,
    EventName.VQ_BATTLE_PASS_DATA_CHANGED,
    EventName.REFRESH_ACHIEVE_TASK,
  ];

  private readonly msgLock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_buy.onClick(this, this.clickBuy);
    ui.m_list.itemRenderer = (index, row) => this.renderLevel(index, row);
  }

  override onEnable(): void {
    this.redraw();
    const due = VQBattlePassTbl.getAllCfg().findIndex((row) =>
      [false, true].some((paid) => passState(DC.selfVo, row, paid) === FundState.CanReceive),
    );
    // Both -1, when nothing is due, and 0, the first row, need no scrolling. This has to follow
    // redraw, which gives the list its rows.
    if (due > 0) this.ui.m_list.scrollToView(due, false, true);
  }

  clickBuy(): void {
    const rechargeId = VQBattlePassTbl.getCfg(1)?.rechargeid ?? 0;
    if (this.isBought || !VQRechargeTbl.getCfg(rechargeId)) return;
    askToConfirm("是否购买高级探索令牌？", () => RechargeMgr.ApplyGameOrderIdMSG(rechargeId));
  }

  private get isBought(): boolean {
    // A player without data for the pass counts as not having bought it.
    return welfarePass(DC.selfVo)?.pay === 1;
  }

  protected override redraw(): void {
    const { ui } = this;
    const rows = VQBattlePassTbl.getAllCfg();
    const points = passPoints(DC.selfVo);
    // This relies on rows that rise by exp. With rows at 0, 100 and 300 and 150 points, now is the
    // row at 100 and next the one at 300, so the bar gets 50 of 200. At the top level next is
    // undefined, and so is the span.
    const now = rows.findLast(({ exp }) => exp <= points) ?? rows[0];
    const next = rows.find(({ exp }) => exp > points);
    ui.m_level.title = `${now.level}级`;
    showWay(ui.m_pro, points - now.exp, next && next.exp - now.exp);
    ui.m_state.selectedIndex = Number(this.isBought);
    ui.m_btn_buy.setType(PurchaseForm.Price, now.rechargeid);
    ui.m_btn_buy.title2 = "高级探索令牌";
    ui.m_list.numItems = rows.length;
    ui.m_list.refreshVirtualList();
  }

  private renderLevel(index: number, cell: FundRow): void {
    const rows = VQBattlePassTbl.getAllCfg();
    const row = rows[index];
    const next = rows.at(index + 1);
    const points = passPoints(DC.selfVo);
    // The filled part of the stretch to the next level: 150 points between rows at 100 and 200
    // give 0.5. A level not yet reached comes out below 0 and one long passed above 1, hence the
    // clamp on the height.
    const share = next ? (points - row.exp) / (next.exp - row.exp) : 0;
    cell.m_title.title = `${row.level}级`;
    cell.m_last.selectedIndex = Number(!next);
    cell.m_fill.height = cell.m_stretch.height * Math.min(1, Math.max(0, share));
    this.showReward(cell.m_free, row, row.rewardNormal, false);
    this.showReward(cell.m_paid, row, row.rewardAdv, true);
  }

  private showReward(
    cell: FundRow["m_free"],
    row: VQBattlePassTbl,
    reward: readonly ItemPair[],
    isPaid: boolean,
  ): void {
    const state = passState(DC.selfVo, row, isPaid);
    showFundCell(cell, reward, { state, isLocked: isPaid && !this.isBought }, () => {
      if (state === FundState.CanReceive && this.msgLock.take(isPaid)) this.claim();
    });
  }

  /** One tap takes every level that is reached, on both tracks. */
  private claim(): void {
    const { def: type } = enumBPType;
    // What is due is worked out again at the tap, not taken from the drawn cells. A level with
    // both rewards waiting yields two claims, Free before Paid.
    const due = VQBattlePassTbl.getAllCfg().flatMap((row) =>
      [false, true]
        .filter((isPaid) => passState(DC.selfVo, row, isPaid) === FundState.CanReceive)
        .map((isPaid) => ({ lv: row.level, rType: isPaid ? Paid : Free })),
    );
    claimLevels(due.map((claim) => GetBPRewardMSG.with({ type, ...claim })));
  }
}
