/*
 * Sends purchases to the server and merges the answers into what the player has bought. Sending
 * changes no count here: the record follows when the server's message comes. Shop messages and the
 * daily refresh both end in handleShop, which updates one shop's list and then raises the refresh
 * events, while inventory news goes to onInventoryData.
 */
import { Handler } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { eShopType } from "../../../message/enums";
import { FamilyCardShopData, OneFamilyCardShopData } from "../../../message/game/FamilyMsg";
import { ShopBuyMsg, type ShopData, ShopOneInfo } from "../../../message/game/ShopMsg";
import { type Found, MsgTool } from "../../../message/messageBase";
import { game } from "../../game";
import { ask, sendOnce } from "../ask";
import { ItemMgr } from "../../module/item/ItemMgr";
import type { ItemPair } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { mergeEntry } from "./mergeEntry";
import { type Inventory, Stock } from "./Stock";

/** The only thing that `z7z8_buy` sells. */
const COINS = 1;

/**
 * Runs with shopData as `this`, so a method of ShopData can be passed as it is. The first element
 * of the result is the held entry.
 */
type ShopLookup = (this: ShopData, cfgId: number) => Found<ShopOneInfo> | null;

/** Purchases, and what has been bought. */
export abstract class Shops extends Stock {
  readonly familyCardShop = new FamilyCardShopData();

  override init(): void {
    super.init();
    GSMIns.onRecord(ShopBuyMsg, this, this.onShopBuyMsg)
      .onRecord(FamilyCardShopData, this, (msg: FamilyCardShopData) =>
        this.familyCardShop.copydata(msg),
      )
      .onRecord(OneFamilyCardShopData, this, this.onOneFamilyCardShopData)
      .onGranted(eCmdType.dailyShopRefresh, this, this.onDailyShopRefresh)
      .onGranted(eCmdType.z7z8_buy, this, this.onshopBuyItem);
  }

  /** Asks the player first. */
  shopBuyMsg(
    type: eShopType,
    cfgId: number,
    uArr: ShopOneInfo[] = [],
    count = 1,
    cost?: ItemPair[] | null,
  ): void {
    const question = game.FGUITipsManager?.ins.getData(EventName.TIPS_SELECT_VIEW);
    if (!question) return;
    const price = cost?.length ? ItemMgr.getDesc(cost) : undefined;
    question.type = 0;
    question.context = price ? `是否花费${price}购买？` : "是否购买？";
    // The request goes out only from this handler, with the arguments given when the question was
    // asked.
    question.btnConfirmHandle = Handler.create(this, () =>
      this._shopBuyMsg(type, cfgId, uArr, count),
    );
    question.show();
  }

  /** False when nothing went out. */
  _shopBuyMsg(type: eShopType, cfgId: number, uArr: ShopOneInfo[] = [], count = 1): boolean {
    // Turns away NaN and Infinity, such as the NaN that Number("abc") gives.
    if (!Number.isFinite(count)) return false;
    return sendOnce(ShopBuyMsg.with({ type, cfgId, uArr: [...uArr], count }));
  }

  /** Buys coins for jade, `count` times. False when nothing went out. */
  shopBuyItem(count: number): boolean {
    // mpCount goes out as last known here, and the granted answer brings its new value.
    return ask(this, eCmdType.z7z8_buy, {
      value: [COINS, this.selfVo.shopData.mpCount, count],
      alone: true,
    });
  }

  onshopBuyItem({ value1, value2: [, kind, mpCount] }: Granted<eCmdType.z7z8_buy>): void {
    // Another kind leaves mpCount alone, but its inventory is still taken in.
    if (kind === COINS) this.selfVo.shopData.mpCount = mpCount;
    this.onInventoryData(MsgTool.getJsonData<Inventory>(value1[1]));
  }

  /** Merges purchases into a shop's list. `lookup` is called on `shopData`. */
  handleShop(
    type: eShopType,
    entries: readonly ShopOneInfo[],
    lookup: ShopLookup = (cfgId) => this.selfVo.shopData.getOne(type, cfgId),
    list = this.selfVo.shopData.listOf(type),
  ): void {
    // With 5 held, entries 5 and 9 overwrite 5 in place and append a copy of 9. Nothing is
    // removed, so a caller that replaces a whole list must empty it first. A custom lookup has to
    // search the same list, or held entries would be appended again.
    for (const entry of entries) {
      const held = lookup.call(this.selfVo.shopData, entry.cfgId)?.[0];
      if (held) held.copydata(entry);
      else list.push(entry.copyOne());
    }
    E.ins.event(EventName.VQ_REFRESH_SHOP, [type]);
    if (type === eShopType.cycle) E.ins.event(EventName.VQ_PERIODIC_GIFT_PACK_SHOP_REFRESH);
    if (type === eShopType.daily || type === eShopType.allDailyGoods)
      E.ins.event(EventName.VQ_DAILY_SHOP_REFRESH);
  }

  onDailyShopRefresh({
    value2: [, drc],
    value1: [, goods, inv],
  }: Granted<eCmdType.dailyShopRefresh>): void {
    const { shopData } = this.selfVo;
    shopData.drc = drc;
    // Emptied by length, so that whoever holds the array sees the change.
    shopData.dailyArr.length = 0;
    this.onInventoryData(fromJson(inv));
    // The parsed goods are plain objects, while handleShop needs records, whose copyOne it calls.
    this.handleShop(
      eShopType.allDailyGoods,
      fromJson(goods).map((one) => ShopOneInfo.with(one)),
    );
  }

  onOneFamilyCardShopData(card: OneFamilyCardShopData): void {
    mergeEntry(this.familyCardShop.arr, card, "cardId");
    E.ins.event(EventName.FAMILY_CARD_SHOP_CHANGE);
  }

  private onShopBuyMsg({ type, uArr }: ShopBuyMsg): void {
    // A numeric enum has its values as keys too, so known shop numbers pass and the cast below
    // holds.
    if (!(type in eShopType)) return;
    // The day's goods are drawn anew, so none of yesterday's may stay.
    if (type === eShopType.allDailyGoods) this.selfVo.shopData.dailyArr.length = 0;
    this.handleShop(type as eShopType, uArr);
  }
}

declare module "../E" {
  interface Payloads {
    [EventName.VQ_REFRESH_SHOP]: [type: number];
  }
}
