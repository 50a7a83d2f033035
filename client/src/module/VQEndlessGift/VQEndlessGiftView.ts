/*
 * Draws the pack chain as a list with two packs to a row, and turns taps into claims or payments.
 * Each refresh takes a new snapshot of entries from the manager, and both the row renderer and the
 * click handlers work on that snapshot. A tap redraws nothing itself: the list changes when the
 * manager's data, a received gift, a finished order or a new voucher is announced.
 */
import { Ease, tweenMs } from "../../../../engine";
import { enumItemType, ItemKindEm, PopupType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  type EndlessPack,
  type EndlessRow,
  UI_VQEndlessGiftView,
} from "../../../res/ui/VQEndlessGift";
import { afterAnswers, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { type VQEndlessgiftTbl, VQItemTbl, VQPlayerLevelTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { PopupCtrl } from "../popup/PopupCtrl";
import { EndlessState } from "./rules";
import { type EndlessEntry, VQEndlessGiftMgr } from "./VQEndlessGiftMgr";

const SCROLL_MS = 250;
const HOUR = 3600;

/** The chain, which runs one way on even rows and back on odd ones. */
export class VQEndlessGiftView extends FUIBase<UI_VQEndlessGiftView> {
  static override ui = UI_VQEndlessGiftView;

  readonly _ITEM_H = 374;
  /** When the chain is taken away, in server seconds. */
  _eT = 0;
  private readonly mgr = VQEndlessGiftMgr.ins;
  private readonly msgLock = new MsgLock();
  private entries: EndlessEntry[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (index, row) => this._renderItem(index, row);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.ON_EVERY_DAY, this, this.onClosePanel)
      .on(EventName.VQ_RECEIVE_ENDLESS_GIFT, this, this.onReceived)
      .on(EventName.ON_ORDER_END, this, this.onReceived)
      .on(EventName.VQ_ENDLESS_GIFT_DATA_CHANGED, this, () => this._refresh(0))
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onGained);
    this._eT = this.mgr.endTime;
    this.ui.m_time.until(this._eT, { format: countdownText });
    this._refresh(-1);
  }

  /** -1 goes to the pack whose turn it is, 0 stays where it is. */
  _refresh(target: number, isReceive = false): void {
    this.entries = this.mgr.entries;
    // Five packs make three rows, the last of them half full.
    this.ui.m_list.numItems = Math.ceil(this.entries.length / 2);
    this.ui.m_list.refreshVirtualList();
    if (target !== -1) return;
    // At most one pack can be received, as `endlessState` grants that only to the index equal to
    // `taken`. When all are taken, or the next one asks for a higher level, nothing is found and
    // the list stays where it is.
    const next = this.entries.findIndex(({ state }) => state === EndlessState.CanReceive);
    if (next >= 0) this._scrollToView(Math.floor(next / 2), isReceive);
  }

  _renderItem(r: number, row: EndlessRow): void {
    // With p = 0, row 0 puts entries 0 and 1 into `m_pack0` and `m_pack1`. With p = 1, row 1 puts
    // entry 2 into `m_pack1` and entry 3 into `m_pack0`, which makes the chain turn back.
    const p = r % 2;
    const slots = [row.m_pack0, row.m_pack1];
    const [earlier, later] = [this.entries.at(2 * r), this.entries[2 * r + 1]];
    const isPair = 2 * r + 2 <= this.entries.length;
    // A row that holds one pack says so by its row state, a full one by its slots.
    row.m_row.selectedIndex = isPair ? p : 2;
    row.m_slot.selectedIndex = isPair ? 2 : p;
    // Index 2 is for the last row, which no pack follows. Five packs give 1, 0, 2 for rows 0 to 2.
    row.m_link.selectedIndex = 2 * r + 2 >= this.entries.length ? 2 : 1 - p;
    if (earlier) this.renderPack(earlier, slots[p]);
    if (later) this.renderPack(later, slots[1 - p]);
  }

  _onClickItem({ cfg, state }: EndlessEntry): void {
    // Until the answer to the pack before it, nobody knows. No payment begins by itself.
    if (isAsking(this.mgr)) {
      if (!cfg.rechargeID) afterAnswers(this, () => this.tapAgain(cfg.ID));
      return;
    }
    if (state === EndlessState.Lock) return FloatEffect.upItems("未解锁");
    // A taken pack ends here without a notice, and so does a second tap while the lock is held, so
    // it starts no second order or claim.
    if (state !== EndlessState.CanReceive || this.msgLock.isLock) return;
    this.msgLock.addLock();
    if (cfg.rechargeID) RechargeMgr.ApplyGameOrderIdMSG(cfg.rechargeID);
    else this._sendReceiveMsg(cfg.ID);
  }

  private tapAgain(id: number): void {
    // The tapped entry was drawn before the answer came, so its state may be out of date. Looking
    // the pack up again by id makes the repeated tap go through all checks with the present state.
    const entry = this.mgr.entries.find(({ cfg }) => cfg.ID === id);
    if (entry) this._onClickItem(entry);
  }

  _sendReceiveMsg(id: number): void {
    this.mgr.claim(id);
  }

  _scrollToView(row: number, isAnimated = false): void {
    const { scrollPane, gap } = this.ui.m_list;
    // With a gap of 10, row 3 begins at 3 * (374 + 10) = 1152. `_ITEM_H` has to match the height
    // of a row, or the target drifts further off with each row.
    const posY = row * (this._ITEM_H + gap);
    if (isAnimated) tweenMs.to(scrollPane, { posY }, SCROLL_MS, { ease: Ease.linear, owner: this });
    else scrollPane.posY = posY;
  }

  private renderPack(entry: EndlessEntry, cell: EndlessPack): void {
    const { cfg, state } = entry;
    const isLocked = state === EndlessState.Lock;
    cell.m_name.text = cfg.name;
    cell.m_icon.icon = `dynamic/icon/${cfg.img}.png`;
    // The enum's numbers serve as page indexes here, so `EndlessState` and the pages of `m_state`
    // must keep the same order.
    cell.m_state.selectedIndex = state;
    cell.m_rewards.show(cfg.reward, {
      claimed: state === EndlessState.Taken,
      locked: isLocked,
    });
    const { m_btn_buy: button } = cell;
    const isTaken = state === EndlessState.Taken;
    if (isTaken) button.setType(cfg.rechargeID ? PurchaseForm.Purchased : PurchaseForm.Received);
    else if (cfg.rechargeID) button.setType(PurchaseForm.Price, cfg.rechargeID);
    else button.setType(PurchaseForm.Receive);
    // What costs money shows its price ahead.
    if (isLocked && !cfg.rechargeID) button.m_title.text = whyLocked(cfg);
    button.grayed = isLocked;
    button.setRedVisible(state === EndlessState.CanReceive && !cfg.rechargeID);
    // Locked packs get the handler as well, since `_onClickItem` answers them with a notice.
    button.setClick(() => this._onClickItem(entry));
  }

  /** The reward shows first. */
  private onReceived(): void {
    // While the settlement queue is showing or holding something, the redraw waits for its
    // completion event; otherwise the list would scroll on behind the reward.
    const queue = PopupCtrl.ins.getQueue(PopupType.Settlement);
    const redraw = () => this._refresh(-1, true);
    if (queue?.executor || queue?.executorArr.length)
      E.ins.once(EventName.SETTLEMENT_VIEW_SHOW_COMPLETED, this, redraw);
    else redraw();
  }

  /** A voucher changes what a pack costs. */
  private onGained(inv?: InventoryAddGS2C): void {
    // The kind is checked first, so only ids of kind `Item` are looked up in `VQItemTbl`. An event
    // without a message redraws nothing.
    const isVoucher = inv?.itemArr.some(
      ({ id }) =>
        ItemMgr.getItemType(id) === ItemKindEm.Item &&
        VQItemTbl.getCfg(id)?.type === enumItemType.tp_12,
    );
    if (isVoucher) this._refresh(0);
  }
}

function whyLocked({ level }: VQEndlessgiftTbl): string {
  // The manager locks a pack for a low level or for an untaken pack before it. Once the level is
  // reached, only the second reason is left.
  if (DC.selfVo.cLv >= level) return "先拆上一个";
  return `${VQPlayerLevelTbl.getCfg(level)?.lv_name ?? ""}解锁`;
}

/** From an hour on "1时0分", below "59分59秒". */
export function countdownText(seconds: number): string {
  // 3725 seconds give "1时2分" and drop the odd 5 seconds; 125 seconds give "2分5秒".
  const [hours, minutes] = [Math.floor(seconds / HOUR), Math.floor((seconds % HOUR) / 60)];
  return seconds >= HOUR ? `${hours}时${minutes}分` : `${minutes}分${seconds % 60}秒`;
}
