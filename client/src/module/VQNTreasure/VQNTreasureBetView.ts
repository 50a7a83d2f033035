/*
 * Lets the player choose a stake for one find and sends it through VQNTreasureMgr. The amount on
 * the panel counts steps, not coins, and the terms of the find's treasure turn it into coins. The
 * find is kept as a field and renewed at each redraw, so that limits and totals follow the contest
 * while the panel is open.
 */
import type { NTBet } from "../../../message/vq/VQRareTreasureMsg";
import { UI_VQNTreasureBetView } from "../../../res/ui/VQNTreasureBet";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { dropIconUrl, VQNTDefecftTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { frameUrl } from "../item/rewardLook";
import { payableTimes } from "../VQShop/payableTimes";
import { BET_COIN, FINE, termsOf, treasureOf } from "./rules";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

/** How much to stake on a find, in steps of the smallest stake. */
export class VQNTreasureBetView extends FUIBase<UI_VQNTreasureBetView> {
  static override ui = UI_VQNTreasureBetView;

  protected override readonly follows = [EventName.VQ_NT_CONTEST_CHANGED, EventName.STOCK_CHANGED];

  private find!: NTBet;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // This asks only whether one more coin would fit under the limit. The full stake is held back
    // by the maximum set in redraw.
    offer(this, ui.m_btn_ok, () => VQNTreasureMgr.ins.whyNoBet(this.find), this.confirm);
    ui.m_amount.onChanged(this, this.showTotal);
  }

  override onEnable(find: NTBet): void {
    // Must come before redraw, which reads the id of this find.
    this.find = find;
    this.ui.m_amount.value = 1;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const entries = VQNTreasureMgr.ins.contest?.entries;
    // A new contest brings new objects, so the find is looked up again by its id. If it is gone,
    // the last one known stays.
    const find = entries?.find(({ ntId }) => ntId === this.find.ntId) ?? this.find;
    this.find = find;
    const row = VQNTDefecftTbl.getCfg(find.cfgId);
    const { bettinggold, bettingmaxgold } = this.terms;
    ui.m_name.text = row?.name ?? "";
    ui.m_item.m_icon.url = dropIconUrl(row?.pic ?? "");
    ui.m_item.m_bg.icon = frameUrl(FINE);
    ui.m_terms.text = `完整度${find.score}，已放${find.val}/${bettingmaxgold}`;
    ui.m_amount.min = 1;
    // Whole steps left under the limit: with a limit of 1000, 300 staked and steps of 200, 700 /
    // 200 gives 3.
    const most = Math.floor((bettingmaxgold - find.val) / bettinggold);
    ui.m_amount.max = payableTimes([[BET_COIN, bettinggold]], most);
    this.showTotal();
  }

  private get terms() {
    return termsOf(treasureOf(this.find));
  }

  private get stake(): number {
    // An amount of 3 with steps of 200 makes 600 coins.
    return this.ui.m_amount.value * this.terms.bettinggold;
  }

  private showTotal(): void {
    const held = DC.getItemCostNum(BET_COIN);
    this.ui.m_total.text = `放${this.stake}枚${ItemMgr.getItemName(BET_COIN)}（有${held}枚）`;
  }

  private confirm(): void {
    // If the coins do not suffice, nothing is sent and the panel stays open.
    if (!DC.chkItemCostEnough([[BET_COIN, this.stake]])) return;
    VQNTreasureMgr.ins.bet(this.find, this.stake);
    this.onClosePanel();
  }
}
