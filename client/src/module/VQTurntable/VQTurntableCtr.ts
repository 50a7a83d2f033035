import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { LocalUtil } from "../../utils/LocalUtil";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { TICKET, type Wheel } from "./rules";

const SKIP_KEY = "xyzp_3";

interface Asker {
  readonly isOpening: boolean;
}

/** The lucky wheels: the turns, and whether they are watched. */
export class VQTurntableCtr {
  static get ins(): VQTurntableCtr {
    return single(VQTurntableCtr);
  }

  /** The wheel that has asked last; a result is for it alone. */
  private asker: Asker | undefined;

  constructor() {
    GSMIns.onGranted(eCmdType.turntable, this, this.onTurned);
  }

  /** "1" for all wheels of this device, once it has been ticked on one. */
  get skipAni(): boolean {
    return LocalUtil.getAnyLocal<string>(SKIP_KEY) === "1";
  }

  set skipAni(skips: boolean) {
    LocalUtil.setAnyLocal(SKIP_KEY, skips ? "1" : "0");
  }

  turn(view: Asker, wheel: Wheel): void {
    if (!DC.chkItemCostEnough([[TICKET, 1]])) return this.showTicket();
    const request = { value: [wheel, 1] as [number, number], alone: true, rests: true };
    // One wheel at a time: the answer does not say which has turned.
    if (ask(this, eCmdType.turntable, request)) this.asker = view;
  }

  /** With the ways on which it comes. */
  showTicket(): void {
    FGUITipsManager.ins.showVQTips(TICKET, { isSelf: true });
  }

  isFor(view: Asker): boolean {
    return this.asker === undefined || this.asker === view;
  }

  /** A wheel that has been left meanwhile cannot show its prize: the popup does. */
  private onTurned({ value1: [, positions, inv] }: Granted<eCmdType.turntable>): void {
    const reward = new InventoryAddGS2C().copydata(fromJson(inv));
    DC.addInventoryToC(reward);
    const [position = 1] = fromJson(positions) ?? [];
    // On every other wheel that is open the slot is taken now.
    E.ins.event(EventName.VQ_TURNTABLE, [position, reward]);
    if (!this.asker?.isOpening)
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [reward]]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TURNTABLE]: [position: number, reward?: InventoryAddGS2C];
  }
}
