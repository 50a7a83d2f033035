/*
 * Finds the stone pavilion's packet among those in the player's record, decides whether it is
 * still to be shown, and sends the request that buys a stone. The reply is not returned to the
 * caller: it is parsed and sent out as an event, so a view learns of the purchase by listening.
 */
import { eCmdType, fromJson } from "../../../message/commands";
import { PavilionAction } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { OneRedPacketRainData } from "../../../message/vq/VQRedPacketMsg";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQRedEnvelopeTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { RedEnvelopeType } from "../VQGambleStone/rules";
import { VQGambleStoneData } from "../VQGambleStone/VQGambleStoneData";

export interface TaoBaoGe {
  /** The day's stone is bought. */
  receive: boolean;
  one: OneRedPacketRainData;
}

/** The packets that wait for the player. The stone pavilion keeps its day's stone in one. */
export class VQRedPacketRainMgr {
  static get ins(): VQRedPacketRainMgr {
    return single(VQRedPacketRainMgr);
  }

  /** Nothing while the pavilion is closed. A bought stone is shown for the rest of its day. */
  getTaoBaoGeData(): TaoBaoGe | undefined {
    const one = Object.values(DC.selfVo.rprData.rpDic).find(
      ({ cfgId }) => VQRedEnvelopeTbl.getCfg(cfgId)?.type === RedEnvelopeType.TaBaoGe,
    );
    if (!one) return undefined;
    const receive = one.str !== "";
    const isOpen = receive && VQGambleStoneData.ins.setting !== undefined;
    // A bought stone outlasts `eT` while the pavilion has its setting. In every other case the
    // server's clock must still be short of `eT`; at `eT` itself the packet is gone.
    return isOpen || ServerTime.serverTime < one.eT ? { receive, one } : undefined;
  }

  receive(guid: string): void {
    const request = {
      value: [PavilionAction.Buy] as [PavilionAction],
      strvalue: [guid] as [string],
    };
    // The first two entries of `value1` are skipped. The inventory entry may be absent, and the
    // event then carries undefined in its place.
    ask(this, eCmdType.gambleStone4, request, ({ value1: [, , packet, inv] }) =>
      E.ins.event(EventName.VQ_RED_PACKET_RECEIVED, [
        fromJson(packet),
        inv ? (fromJson(inv) as InventoryAddGS2C) : undefined,
      ]),
    );
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_RED_PACKET_RECEIVED]: [packet: OneRedPacketRainData, inv?: InventoryAddGS2C];
  }
}
