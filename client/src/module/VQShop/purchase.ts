/** The ways to buy goods of a shop that is paid with the player's own things. */
import { eShopType } from "../../../message/enums";
import { ShopBuyMsg, type ShopOneInfo } from "../../../message/game/ShopMsg";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import type { ItemPair } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ItemMgr } from "../item/ItemMgr";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { lackOfRoom } from "../VQBag/rules";
import { openHowMany } from "./openHowMany";
import { leftOf, type Offer } from "./rules";

const ASKED_FOR = "GOLD";
const MOST_AT_ONCE = 999;
/** A second tap before the answer would buy twice. */
class PurchaseLock extends MsgLock {}

/** False when nothing went out. */
export function sendPurchase(type: eShopType, id: number, count = 1): boolean {
  return single(PurchaseLock).take(`${type} ${id}`) && DC._shopBuyMsg(type, id, [], count);
}

/** Takes a piece from the day's shelf. Until the answer it is `isAsking`. */
export function buyPiece(piece: ShopOneInfo): void {
  const request = ShopBuyMsg.with({ type: eShopType.daily, cfgId: piece.cfgId });
  askRecord(piece, request, { answer: ShopBuyMsg });
}

/** Just these goods of the day's shelf, or none: another may lie there by now. */
export function buyShelf(page: object, uArr: ShopOneInfo[]): void {
  askRecord(page, ShopBuyMsg.with({ type: eShopType.allDailyGoods, uArr }), { answer: ShopBuyMsg });
}

/** Jade is asked for first, until the player has muted the question for today. */
export function spend(cost: ItemPair[], goods: ItemPair[], buy: () => unknown): void {
  if (cost.length > 0 && !DC.chkItemCostEnough(cost)) return;
  const lack = lackOfRoom(DC.getBagData(), goods);
  if (lack) return DC.showErr(lack);
  const costsJade = cost.some(([key]) => key === ASKED_FOR);
  if (!costsJade) return void buy();
  askToConfirm(`是否花费${ItemMgr.getDesc(cost)}购买${ItemMgr.getDesc(goods)}？`, buy, {
    layer: WarnLayerEm.DailyShop,
  });
}

/** One of it at once, several by the dialog that asks how many. */
export function buyOffer(type: eShopType, offer: Offer): void {
  const { id, cost, goods } = offer;
  const left = leftOf(type, offer, DC.selfVo);
  if (left === 1 || cost.length === 0) spend(cost, goods, () => sendPurchase(type, id));
  else askHowMany(type, offer);
}

/** Tells the price, too: for a button that shows none. */
export function askHowMany(type: eShopType, offer: Offer): void {
  const { id, cost, goods } = offer;
  openHowMany(
    {
      get max() {
        return Math.min(leftOf(type, offer, DC.selfVo), MOST_AT_ONCE);
      },
      price: cost[0],
      reward: goods[0],
    },
    (count) => sendPurchase(type, id, count),
    () => leftOf(type, offer, DC.selfVo) > 0 && askHowMany(type, offer),
  );
}
