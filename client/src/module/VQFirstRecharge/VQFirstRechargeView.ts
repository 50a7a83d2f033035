import type { OneFirstRecharge } from "../../../message/game/RechargeMsg";
import { type GiftRow, UI_VQFirstRechargeView } from "../../../res/ui/VQFirstRecharge";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import {
  type ItemPair,
  VQFirstRechargeSubTbl,
  VQFirstRechargeTbl,
  VQPlayerLevelTbl,
  VQRechargeTbl,
} from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { PriceUtils } from "../../utils/PriceUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FirstRechargeReply, isCumulativeDue, isTierRewardDue } from "./rules";
import { VQFirstRechargeCtrl } from "./VQFirstRechargeCtrl";
import { showRules } from "../Tips/showRules";

/** `VQDescribe` */
const RULES = 3500;

/** What one tab shows: a tier, or the cumulative rewards, which come last. */
interface Entry {
  isFuLi: boolean;
  one?: OneFirstRecharge;
  cfgArr: VQFirstRechargeTbl[];
  /** The gifts that his title lets him take. */
  receiveArr: number[];
}

const TOP = 260;
const WELFARE = "福利";
const TIER_NAMES = ["第一档", "第二档", "第三档", "第四档"];

export class VQFirstRechargeView extends FUIBase<UI_VQFirstRechargeView> {
  static override ui = UI_VQFirstRechargeView;

  private readonly msgLock = new MsgLock();
  private entries: Entry[] = [];
  private curIndex = 0;

  override onAwake(): void {
    const { ui } = this;
    // Its pages differ in height: the tabs stay under the finger.
    ui.m_window.set({ centerY: undefined, top: TOP });
    ui.m_list_tab.onClickItem(this, (_, index) => this._onClickRechargeItem(index));
    ui.m_btn_buy.onClick(this, this.buy);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_RECEIVE_FIRST_RECHARGE, this, this.onReceived);
    this.entries = entriesNow();
    this._refreshCurIndex(false);
    this.refresh();
  }

  protected override redraw(): void {
    this.entries = entriesNow();
    this.curIndex = Math.min(this.curIndex, Math.max(0, this.entries.length - 1));
    this.drawTabs();
    this.refresh();
  }

  _refreshCurIndex(isReceive: boolean): void {
    const { entries } = this;
    if (entries.length === 0) this.curIndex = 0;
    else if (!isReceive || !hasClaimable(entries[this.curIndex]))
      this.curIndex = Math.min(entries.length - 1, Math.max(0, targetOf(entries)));
    this.drawTabs();
  }

  _onClickRechargeItem(index: number): void {
    if (index === this.curIndex) return this.drawTabs();
    this.curIndex = index;
    this.drawTabs();
    this.refresh();
  }

  _setPurchaseBtn(product: VQRechargeTbl): void {
    const { ui } = this;
    const fanli = this.entries[this.curIndex].cfgArr[0]?.fanli ?? 0;
    ui.m_btn_buy.title = PriceUtils.getPrice(product.price);
    ui.m_amount.title = `x${product.price}`;
    ui.m_discount.title = `值${fanli}%`;
  }

  private onReceived(type: number): void {
    this.entries = entriesNow();
    this._refreshCurIndex(type !== FirstRechargeReply.TierBought);
    this.refresh();
  }

  private drawTabs(): void {
    const highest = VQFirstRechargeCtrl.getMaxUnlockIndex();
    this.ui.m_list_tab.setData(this.entries, (entry, tab, index) => {
      tab.set({ width: (912 - 8 * (this.entries.length - 1)) / this.entries.length });
      tab.title = entry.isFuLi ? WELFARE : (TIER_NAMES[index] ?? "");
      tab.m_c1.selectedPage = entry.isFuLi || index <= highest ? "open" : "locked";
      tab.m_red.visible = hasClaimable(entry);
      tab.selected = index === this.curIndex;
    });
  }

  private refresh(): void {
    const { ui } = this;
    const entry = this.entries[this.curIndex];
    if (!entry) return;
    ui.m_page.selectedPage = entry.isFuLi ? "welfare" : "tier";
    if (entry.isFuLi) this.showWelfare();
    else this.showTier(entry);
    ui.m_list.scrollToView(0);
  }

  private showTier({ cfgArr, one, receiveArr }: Entry): void {
    const { ui } = this;
    const [first] = cfgArr;
    const isLocked = this.curIndex > VQFirstRechargeCtrl.getMaxUnlockIndex();
    ui.m_name.title = first.name;
    ui.m_prize.icon = ItemMgr.getItemIcon(first.bonus[0][0]);
    const product = VQRechargeTbl.getCfg(first.rechargeId);
    if (product) this._setPurchaseBtn(product);
    ui.m_foot.selectedPage = one ? "hint" : "buy";
    ui.m_btn_buy.grayed = isLocked;
    const isLeft = one && cfgArr.some(({ childId }) => !one.arr.includes(childId));
    ui.m_hint.text = isLeft ? "这一档是你的了，到了头衔就来领" : one ? "这一档都领完了" : "";
    ui.m_list.setData(cfgArr, (row, cell, index) => {
      const claimed = one?.arr.includes(row.childId) ?? false;
      const title = VQPlayerLevelTbl.getCfg(row.lv)?.lv_name ?? "";
      const reached = one !== undefined && receiveArr.includes(row.childId);
      const why = one ? `当上${title}再来` : "先买下这一档";
      this.drawRow(
        cell,
        `第${index + 1}份`,
        `${title}可领`,
        row.bonus,
        { claimed, reached, why },
        () => this.receive(FirstRechargeReply.Reward, row.id),
      );
    });
  }

  private showWelfare(): void {
    const { ui } = this;
    const gift = DC.selfVo.vq_sGift;
    const day = DateUtil.getKFDay();
    ui.m_name.title = "老秦记着的账";
    ui.m_foot.selectedPage = "hint";
    const rows = VQFirstRechargeSubTbl.getAllCfg();
    const isLeft = rows.some(({ id }) => gift.frsDic[id] !== 1);
    ui.m_hint.text = isLeft ? "档位买齐，日子到了，就来领" : "老秦的账都结清了";
    ui.m_list.setData(rows, (row, cell) => {
      const claimed = gift.frsDic[row.id] === 1;
      const bought = row.reachargebonus.filter((type) => gift.frDic[type]).length;
      const why = bought < row.reachargebonus.length ? "档位还没买齐" : `开服第${row.day}天再来`;
      const reached = isCumulativeDue(gift, row, day);
      this.drawRow(
        cell,
        `买齐${row.reachargebonus.length}档`,
        `${bought}/${row.reachargebonus.length}　开服第${row.day}天`,
        row.bonus,
        { claimed, reached, why },
        () => this._onClickBtn(row),
      );
    });
  }

  private drawRow(
    cell: GiftRow,
    title: string,
    words: string,
    bonus: ItemPair[],
    { claimed, reached, why }: { claimed: boolean; reached: boolean; why: string },
    onClaim: () => void,
  ): void {
    cell.m_title.text = title;
    cell.m_note.text = words;
    cell.m_state.selectedPage = claimed ? "claimed" : reached ? "due" : "waiting";
    cell.m_rewards.show(bonus, { claimed });
    cell.m_claim.show({ claimed, reached }, onClaim, { why });
  }

  private _onClickBtn({ id }: VQFirstRechargeSubTbl): void {
    this.receive(FirstRechargeReply.Cumulative, id);
  }

  private receive(type: FirstRechargeReply, id: number): void {
    if (this.msgLock.take(`${type} ${id}`)) VQFirstRechargeCtrl.receiveFirstRecharge(type, id);
  }

  private buy(): void {
    const { cfgArr, one } = this.entries[this.curIndex];
    if (one || this.msgLock.isLock) return;
    if (this.curIndex > VQFirstRechargeCtrl.getMaxUnlockIndex())
      return FloatEffect.upItems("先买上一档");
    this.msgLock.addLock();
    RechargeMgr.ApplyGameOrderIdMSG(cfgArr[0].rechargeId);
  }
}

function entriesNow(): Entry[] {
  const { vq_sGift: gift, cLv } = DC.selfVo;
  const tiers = [...VQFirstRechargeTbl.map].map(([type, cfgArr]) => ({
    isFuLi: false,
    one: gift.frDic[type],
    cfgArr,
    receiveArr: cfgArr
      .filter((row) => row.lv <= cLv && gift.frDic[type])
      .map(({ childId }) => childId),
  }));
  return [...tiers, { isFuLi: true, cfgArr: [], receiveArr: [] }];
}

function hasClaimable({ isFuLi, cfgArr }: Entry): boolean {
  if (isFuLi) return VQFirstRechargeCtrl.checkLeiChongReceive();
  const { vq_sGift: gift, cLv } = DC.selfVo;
  return cfgArr.some((row) => isTierRewardDue(gift, row, cLv));
}

/** Where there is something to claim, else to buy; else the welfare. */
function targetOf(entries: readonly Entry[]): number {
  const claimable = entries.findLastIndex(hasClaimable);
  if (claimable >= 0) return claimable;
  const highest = VQFirstRechargeCtrl.getMaxUnlockIndex();
  const buyable = entries.findLastIndex(
    ({ isFuLi, one }, index) => !isFuLi && !one && index <= highest,
  );
  if (buyable >= 0) return buyable;
  return entries.some(({ one }) => one) ? entries.length - 1 : 0;
}
