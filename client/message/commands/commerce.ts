import type { ScoreScope } from "../enums";
import type { OneFirstRecharge, VipData } from "../game/RechargeMsg";
import type { ShopOneInfo } from "../game/ShopMsg";
import type { InventoryText, Json } from "../json";
import type { userBaseInfo } from "../vq/userInfo";
import type { eCmdType } from "./eCmdType";
import type { Command, Push } from "./layout";

/** A gift pack that is offered for a while: the rows of `VQDynamicGift` with this `type` and `below`. */
export interface PushOffer {
  key: string;
  type: number;
  below: number;
  /** When it ends. */
  eT: number;
  /** How many of each row have been bought. */
  buyDic: Record<string, number>;
}

export interface CommerceCommands {
  /**
   * The reply's type 1 is a tier bought, which comes unasked; 2 is a tier's reward, asked for by its
   * row; 3 is a cumulative reward.
   */
  [eCmdType.newFirstRecharge]: Command<{
    value: [type: number, id: number];
    numbers: [type: number, id: number];
    texts: [tier: Json<OneFirstRecharge> | "", inv: InventoryText];
  }>;
  [eCmdType.receiveMonthCard]: Command<{
    value: [card: number];
    numbers: [card: number];
    texts: [inv: InventoryText, mcDic: Json<VipData["mcDic"]>];
  }>;
  /** The request tells how often the shelf has been laid out anew today, as the player saw it. */
  [eCmdType.dailyShopRefresh]: Command<{
    value: [drc: number];
    numbers: [drc: number];
    texts: [goods: Json<ShopOneInfo[]>, inv: InventoryText];
  }>;
  [eCmdType.huo_taskGet]: Command<{
    strvalue: [taskIds: Json<number[]>];
    texts: [taskIds: Json<number[]>, inv: InventoryText];
  }>;
  [eCmdType.huo_shopBuy]: Command<{
    value: [goods: number, count: number];
    numbers: [goods: number, count: number];
    texts: [unused1: string, inv: InventoryText];
  }>;
  [eCmdType.endlessGift]: Command<{
    value: [pack: number];
    numbers: [pack: number];
    texts: [inv: InventoryText];
  }>;
  /** The chain's first day, and how many of its packs are taken. */
  [eCmdType.endlessGiftData]: Push<{ numbers: [run: number, taken: number] }>;
  [eCmdType.pushGiftData]: Push<{ texts: [offers: Json<PushOffer[]>] }>;
  /** A gift that a goal unlocks, by its row of `VQPresent`. */
  [eCmdType.presentGift]: Command<{
    value: [gift: number];
    numbers: [gift: number];
    texts: [inv: InventoryText];
  }>;
  [eCmdType.presentGiftData]: Push<{ texts: [claimed: Json<number[]>] }>;
  /**
   * Tells of an advert that was watched, or with `reward` claims a row of `AdDailyreward`. The reply
   * has the rows claimed today, and comes unasked with key 0. `together` counts those of the day's own
   * button.
   */
  [eCmdType.advert]: Command<{
    value: [key: number, reward?: number];
    numbers: [key: number, watchedToday: number, together: number];
    texts: [inv: InventoryText, claimed: Json<number[]>];
  }>;
  /** Goods for the points of opened boxes. Row 0 only asks how many of each he has had. */
  [eCmdType.boxShop]: Command<{
    value: [row: number, count?: number];
    texts: [bought: Json<Record<string, number>>];
  }>;
  /** Wheel 1 is the lucky one, 2 that of the vouchers. */
  [eCmdType.turntable]: Command<{
    value: [wheel: number, count: number];
    numbers: [wheel: number];
    texts: [positions: Json<number[]>, inv: InventoryText];
  }>;
  [eCmdType.unionActivityUserList]: Command<{
    value: [scope: ScoreScope];
    strvalue: [activity: string];
    numbers: [scope: ScoreScope];
    texts: [activity: string, counts: Json<{ user: userBaseInfo; count: number }[]>];
  }>;
}
