import { eShopType } from "../../../message/enums";
import type { ShopOneInfo } from "../../../message/game/ShopMsg";
import type { GoodsCard } from "../../../res/ui/VQShop";
import type { VQShopDailyTbl } from "../../tbl";
import { single } from "../../single";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { laterUse } from "../item/laterUse";
import { cutWords } from "../kit/cutWords";
import { comeBackWords, type Offer, offerOf, periodWords } from "./rules";

interface Standing {
  left: number;
  /** Why it is not for sale yet. */
  lock?: string;
}

/** The second of two quick taps does not tell that the first has bought the last. */
class BuyTaps extends MsgLock {}

/** Shows goods on a card. */
export class VQShopItem {
  constructor(private readonly ui: GoodsCard) {}

  /** Goods of the daily shelf: what the player has bought of them, and their row. */
  setData(info: ShopOneInfo, config: VQShopDailyTbl): void {
    const offer = offerOf(eShopType.daily, config.id);
    if (offer) this.show(offer, { left: 1 - info.count });
  }

  show({ goods, cost, fullCost, limit, period }: Offer, { left, lock }: Standing): void {
    const { ui } = this;
    const [[key, count]] = goods;
    ui.m_title.text = ItemMgr.getItemName(key);
    ui.m_item.setData(key, count);
    const stock = limit ? `${periodWords[period ?? 0] ?? ""}限购${left}` : "不限";
    const note = lock ?? (laterUse(key) || stock);
    ui.m_limit.text = left > 0 ? note : (comeBackWords[period ?? 0] ?? "");
    ui.m_limit.visible = ui.m_limit.text !== "";
    ui.m_state.selectedPage = left <= 0 ? "sold" : lock ? "locked" : "open";
    ui.m_btn_buy.m_title.visible = false; // the price alone, in the middle
    ui.m_btn_buy.show(cost.at(0));
    ui.m_btn_buy.grayed = lock !== undefined;
    ui.m_cut.visible = Boolean(fullCost) && left > 0;
    if (fullCost) ui.m_cut.text = cutWords(cost[0][1], fullCost[0][1]);
  }

  /** Replaces the tap of the buy button. What is sold out or locked says so. */
  onBuy({ left, lock }: Standing, buy: () => unknown): void {
    const { ui } = this;
    ui.m_btn_buy.setClick(() => {
      if (!single(BuyTaps).take(ui)) return;
      if (left <= 0) FloatEffect.upItems("卖完了，下回早点来");
      else if (lock) FloatEffect.upItems(lock);
      else buy();
    });
  }
}
