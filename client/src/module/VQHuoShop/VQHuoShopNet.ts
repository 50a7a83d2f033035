import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ask, type AskOptions } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

type Sent = eCmdType.huo_taskGet | eCmdType.huo_shopBuy;
type Reply = Granted<Sent>;

/** The requests of the tower. Its pages hear the answers as `VQ_HUO_SHOP_MSG`. */
export class VQHuoShopNet {
  static get ins(): VQHuoShopNet {
    return single(VQHuoShopNet);
  }

  static send(
    type: Sent,
    value: number[] = [],
    strvalue: string[] = [],
    options: AskOptions = {},
  ): boolean {
    // The lists are the caller's affair: each command has its own.
    const lists = { value: value as [number, number], strvalue: strvalue as [] };
    const { ins } = VQHuoShopNet;
    const owner = type === eCmdType.huo_taskGet ? ins.claims : ins;
    return ask(owner, type as eCmdType.huo_shopBuy, { ...lists, ...options });
  }

  /** The shop's page is open, and shows what was bought. */
  isWatched = false;
  /** Who claims: a purchase does not wait for that. */
  readonly claims = {};

  constructor() {
    GSMIns.onGranted(eCmdType.huo_taskGet, this, this.onTaskGet);
    GSMIns.onGranted(eCmdType.huo_shopBuy, this, this.onShopBuy);
  }

  private onTaskGet(reply: Granted<eCmdType.huo_taskGet>): void {
    const ids = fromJson(reply.value1[1]);
    DC.selfVo.shopData.huoTaskArr.push(...ids);
    DC.onInventoryData(fromJson(reply.value1[2]));
    E.ins.event(EventName.VQ_HUO_SHOP_MSG, [eCmdType.huo_taskGet, reply, ids]);
  }

  /** The page shows the goods, after its effect; left before the answer, the popup does. */
  private onShopBuy(reply: Granted<eCmdType.huo_shopBuy>): void {
    const gain = fromJson(reply.value1[2]);
    if (this.isWatched) DC.addInventoryToC(gain);
    else DC.onInventoryData(gain);
    E.ins.event(EventName.VQ_HUO_SHOP_MSG, [eCmdType.huo_shopBuy, reply, [reply.value2[1]]]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_HUO_SHOP_MSG]: [type: Sent, reply: Reply, parameters: number[]];
    [EventName.VQ_OPEN_OR_CLOSE_HUO_SHOP_MAIN_VIEW]: [opens: boolean, tab?: number, ani?: number];
  }
}
