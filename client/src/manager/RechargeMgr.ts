import { gameSdk } from "../../channels/gameSdk";
import { PayVo } from "../../channels/records";
import { zvCfg } from "../../cfg/zvCfg";
import { LoginFiles } from "../../loginmodule/login/vo/LoginFiles";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { FunctionOpenType } from "../../message/enums";
import { GetGiftC2GS, ItemDecomposeMSG, OneGiftData } from "../../message/game/BagMsg";
import { ItemGS2C } from "../../message/game/ItemGS2C";
import { ApplyGameOrderIdMSG, OrderEndGS2C, VipData } from "../../message/game/RechargeMsg";
import { askRecord, isAsking, sendOnce } from "./ask";
import { FloatEffect } from "../module/floatText/FloatEffect";
import { whyNoSeal } from "../module/VQRecharge/rules";
import { VQFunctionOpenMgr } from "../module/VQFunctionOpen/VQFunctionOpenMgr";
import { single } from "../single";
import { GiftTbl, VQItemTbl, VQRechargeTbl } from "../tbl";
import { PriceUtils } from "../utils/PriceUtils";
import { SDKUtils } from "../utils/SDKUtils";
import { DC, GSMIns } from "./DataCenter";
import { E } from "./E";
import { EventName } from "./EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "./FGUI";

const FEN_PER_YUAN = 100;

/**
 * Purchases for money, and the free gift packs. An order goes to the game server, which numbers it;
 * the platform takes the payment and tells the server, and the goods come with `OrderEndGS2C`.
 */
export class RechargeMgr {
  static get ins(): RechargeMgr {
    return single(RechargeMgr);
  }

  /** By product: its last order, until the goods are here. */
  private readonly orders = new Map<number, { isPaid: boolean }>();

  constructor() {
    // Goods that have come while he was away lie in his mail.
    E.ins.on(EventName.STATE_RENEWED, this, () => this.orders.clear());
    GSMIns.onRecord(VipData, this, this.onVipData)
      .onRecord(OneGiftData, this, this.onOneGiftData)
      .onRecord(ApplyGameOrderIdMSG, this, this.onOrderNumber)
      .onRecord(OrderEndGS2C, this, this.onOrderEnd);
  }

  /** What every buy button calls, with the id of a row of `VQRecharge`. */
  static ApplyGameOrderIdMSG(rechargeId: number): void {
    const product = VQRechargeTbl.getCfg(rechargeId);
    if (zvCfg.disenabledRecharge) return FloatEffect.upItems("充值暂未开放");
    if (!product) return FloatEffect.upItems("商品已下架");
    // Whoever does not see it yet must not pay for it twice.
    if (RechargeMgr.ins.orders.get(rechargeId)?.isPaid)
      return FloatEffect.upItems("钱收到了，东西这就送来");
    const voucher = voucherFor(product);
    if (!voucher) return RechargeMgr._ApplyGameOrderIdMSG(rechargeId);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQVoucherView, {
      args: {
        question: `“${product.name}”可以用券换，怎么付？`,
        item: voucher,
        otherTitle: `付${PriceUtils.getPrice(product.price)}`,
        onUse: () => {
          const end = Math.min(...voucher.eTArr);
          const endTime = Number.isFinite(end) ? end : 0;
          RechargeMgr._ApplyGameOrderIdMSG(rechargeId, voucher.id, endTime);
        },
        onOther: () => RechargeMgr._ApplyGameOrderIdMSG(rechargeId),
      },
      showAni: enumWindowAniType.Scale,
    });
  }

  /** `itemId` is the voucher that pays for the order, `itemEt` its end. */
  static _ApplyGameOrderIdMSG(
    cfgId: number,
    itemId?: number,
    itemEt?: number,
    isUserCoupon = true,
  ): void {
    const order = ApplyGameOrderIdMSG.with({ cfgId, isUserCoupon });
    if (typeof itemId === "number") Object.assign(order, { itemId, itemET: itemEt ?? 0 });
    const voucher = DC.selfVo.bagData.itemArr.find(({ id }) => id === itemId);
    if (voucher) askRecord(voucher, order, { answer: ApplyGameOrderIdMSG });
    else sendOnce(order);
  }

  /** Claims a free gift pack. */
  static GetGiftC2GS(cfgId: number): void {
    sendOnce(GetGiftC2GS.with({ cfgId }));
  }

  /** The pack is used up. So is one that does not exist. */
  static checkGiftIsReward(cfgid: number): boolean {
    const row = GiftTbl.getCfg(cfgid);
    if (!row) return true;
    const taken = DC.selfVo.giftData.getOne(cfgid)?.[0];
    return taken !== undefined && taken.count >= row.count;
  }

  /** The double reward of this kind has not been used since it was last opened. */
  static checkIsDoubleAward(kind: number): boolean {
    return whyNoSeal(kind, DC.selfVo.vipData) !== undefined;
  }

  /** Uses an item that opens a double reward anew. */
  static decompose(item: ItemGS2C): void {
    const stack = new ItemGS2C().copydata(item);
    const effect = VQItemTbl.getCfg(item.id)?.effect?.[0] as [number, number] | undefined;
    const reason = whyNoSeal(effect?.[0], DC.selfVo.vipData);
    if (!effect || reason) return FloatEffect.upItems(reason);
    if (effect[1] > item.num) return FloatEffect.upItems("道具不足");
    stack.num = effect[1];
    sendOnce(ItemDecomposeMSG.with({ itemArr: [stack] }));
  }

  openDailyShopView(): void {
    openShop(UINameConst.VQDailyShopView.uiName);
  }

  openCycleShopView(): void {
    openShop(UINameConst.VQCycleShopView.uiName);
  }

  openMonthPView(): void {
    E.ins.event(EventName.OPEN_BATTLE_PASSCAREER_VIEW, 1);
  }

  onVipData(msg: VipData): void {
    DC.selfVo.vipData.copydata(msg);
  }

  onOneGiftData(msg: OneGiftData): void {
    const { giftData } = DC.selfVo;
    const held = giftData.getOne(msg.cfgId)?.[0];
    if (held) held.copydata(msg);
    else giftData.arr.push(msg.copyOne());
    E.ins.event(EventName.REFRESH_GIFT_DATA);
  }

  /** The order has its number: now the platform asks for the money. */
  private onOrderNumber({ cfgId, itemId, gameOrderID }: ApplyGameOrderIdMSG): void {
    const product = VQRechargeTbl.getCfg(cfgId);
    // What a voucher has paid for is on its way already.
    if (!product || itemId > 0) return;
    const { username, nickname, shipGrade } = DC.selfVo;
    const svrID = GameSocketManager.selectServerID;
    const order = Object.assign(new PayVo(), {
      itemID: cfgId,
      itemName: product.name,
      amount: product.price * FEN_PER_YUAN,
      areaID: svrID,
      svrID,
      svrName: LoginFiles.ins.serverName(svrID),
      channelId: gameSdk.Ins.sdk?.channelId ?? 0,
      userId: username,
      userName: nickname,
      userLvl: shipGrade,
      payForm: gameOrderID,
    });
    const state = { isPaid: false };
    this.orders.set(cfgId, state);
    SDKUtils.pay(order, (isPaid) => {
      state.isPaid = isPaid;
      if (!isPaid) FloatEffect.upItems("没有付款，东西给你留着");
    });
  }

  private onOrderEnd({ invArr, cfgId }: OrderEndGS2C): void {
    this.orders.delete(cfgId);
    for (const inv of invArr) DC.onInventoryData(inv);
    if (invArr.length === 0)
      FloatEffect.upItems(`“${VQRechargeTbl.getCfg(cfgId)?.name ?? ""}”已经到手`);
    E.ins.event(EventName.ON_ORDER_END);
    E.ins.event(EventName.VQ_REFRESH_RECHARGE_INFO);
  }
}

/** The vouchers in the bag that pay for this product, while one is left of them. */
function voucherFor({ quan }: VQRechargeTbl): ItemGS2C | undefined {
  // One of them may be on its way to the server.
  return DC.selfVo.bagData.itemArr.find(
    (one) => one.id === quan && one.num > Number(isAsking(one)),
  );
}

function openShop(page: string): void {
  if (VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Shop, true))
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_SHOP_MAIN_VIEW, [true, page]);
}

declare module "./E" {
  interface Payloads {
    [EventName.OPEN_BATTLE_PASSCAREER_VIEW]: [page: number];
    [EventName.VQ_OPEN_OR_CLOSE_SHOP_MAIN_VIEW]: [opens: boolean, page?: string, args?: unknown];
  }
}
