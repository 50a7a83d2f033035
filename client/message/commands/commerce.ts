import type { OneFirstRecharge, VipData } from "../game/RechargeMsg";
import type { ShopOneInfo } from "../game/ShopMsg";
import type { InventoryText, Json } from "../json";
import type { userBaseInfo } from "../vq/userInfo";
import type { eCmdType } from "./eCmdType";
import type { Command } from "./layout";

export interface CommerceCommands {
  /** Types 1 and 2 are tiers, 3 is a cumulative reward. */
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
  [eCmdType.dailyShopRefresh]: Command<{
    value: [drc: number];
    numbers: [drc: number];
    texts: [goods: Json<ShopOneInfo[]>];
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
  /** Wheel 1 is the lucky one, 2 that of the vouchers. */
  [eCmdType.turntable]: Command<{
    value: [wheel: number, count: number];
    numbers: [wheel: number];
    texts: [rows: Json<number[]>, inv: InventoryText];
  }>;
  /** Scope 1 is the player, 2 his guild. */
  [eCmdType.unionActivityUserList]: Command<{
    value: [scope: number];
    strvalue: [activity: string];
    numbers: [scope: number];
    texts: [activity: string, counts: Json<{ user: userBaseInfo; count: number }[]>];
  }>;
}
