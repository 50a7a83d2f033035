import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ExchangeSide } from "../../../message/enums";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { announceRecord, isNews } from "./records";

const PLACED = 1;

/** What the houses tell while their windows may be closed. */
export class VQAuctionCompanyCtrl {
  static get ins(): VQAuctionCompanyCtrl {
    return single(VQAuctionCompanyCtrl);
  }

  /** The lot drawn today, a row of `VQAuctionCompanyFu`; 0 for none yet. */
  fortune = 0;
  /** The records that have been told of. Those of the login are no news: the dot counts them. */
  private known?: ReadonlySet<string>;

  constructor() {
    GSMIns.onGranted(eCmdType.ac_fu, this, this.onFortune);
    E.ins.on(EventName.VQ_EX_ONE_HANDLER_UPDATE, this, this.onOffer);
    E.ins.on(EventName.VQ_AC_UPDATE_HISTORY_ALL, this, this.onRecords);
  }

  /** The result view shows what came with it. */
  private onFortune({ value2: [, today], value1: [, inv] }: Granted<eCmdType.ac_fu>): void {
    this.fortune = today;
    if (inv) DC.addInventoryToC(fromJson(inv));
  }

  /** What others have met at once hangs nowhere; the gain tells of it. */
  private onOffer(change: number, side: number, item: number): void {
    if (change !== PLACED) return;
    const isSale = side === (ExchangeSide.Sell as number);
    const orders = isSale ? DataCenter.exMyShowACArr : DataCenter.exMyPurchaseACArr;
    if (orders.some(({ cfgId }) => cfgId === item))
      FloatEffect.upItems(isSale ? "上架成功" : "求购贴好了");
  }

  private onRecords(): void {
    const { known } = this;
    const records = DataCenter.acAllEmailDataArr;
    // One that is read already is of a deal that the player has just made himself.
    if (known)
      records.filter((one) => !one.isRead && !known.has(one.emailGuid)).forEach(announceRecord);
    this.known = new Set(records.map(({ emailGuid }) => emailGuid));
    VQReddotManager.ins.setReddotCount(
      VQReddotConst.campsiteAuctionLedger,
      records.filter(isNews).length,
    );
  }
}
