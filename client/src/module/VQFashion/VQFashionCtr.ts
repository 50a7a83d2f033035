/*
 * Sends the five requests about looks and takes in their answers. Every request arms the shared
 * lock and goes out through ask; the handlers set up in the constructor store the answer in DC and
 * then announce what kind of change it was. Four of the answers pass through take, while the
 * exchange has its own handler because it brings only an inventory. The handlers belong to the
 * instance, so it must exist before an answer can be taken in.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText, type Json } from "../../../message/commands";
import type { FashionPropType } from "../../../message/enums";
import { DressFashionData } from "../../../message/vq/VQLooksMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { MsgLock } from "../../tools/MsgLock";

/** What `VQ_FASHION_DATA_CHANGED` tells. */
export enum FashionChange {
  Activated = 1,
  Star = 2,
  Exchanged = 3,
  Talents = 4,
  Worn = 5,
  Skill = 6,
}

/** The looks that are activated and raised star by star: clothes, weapons and tents. */
export class VQFashionCtr {
  static get ins(): VQFashionCtr {
    return single(VQFashionCtr);
  }

  /** Armed by every request. Whoever wants no quick repeats asks it first. */
  readonly time = new MsgLock();

  constructor() {
    GSMIns.onGranted(eCmdType.dressFashion1, this, ({ value1: [, looks, inv] }) =>
      this.take(FashionChange.Activated, looks, inv),
    )
      .onGranted(eCmdType.dressFashion2, this, ({ value1: [, looks, inv] }) =>
        this.take(FashionChange.Star, looks, inv),
      )
      .onGranted(eCmdType.dressFashion3, this, this.onfashionStarChange)
      .onGranted(eCmdType.dressFashion4, this, ({ value1: [, looks] }) => {
        this.take(FashionChange.Worn, looks);
        // Comes after the general change event sent by take, so the new looks are already stored
        // when it is heard.
        E.ins.event(EventName.VQ_FASHION_NEW_WEAR_CHANGE, [true]);
      })
      .onGranted(eCmdType.dressFashion5, this, ({ value1: [, looks] }) =>
        this.take(FashionChange.Skill, looks),
      );
  }

  fashionActive(id: number, type: FashionPropType): void {
    this.time.addLock();
    ask(this, eCmdType.dressFashion1, { value: [id, type] });
  }

  /** `itemid`: the item that it costs, the look's own or the common one. */
  fashionStar(id: number, star: number, itemid: number, type: FashionPropType): void {
    this.time.addLock();
    ask(this, eCmdType.dressFashion2, { value: [id, star, itemid, type] });
  }

  fashionStarChange(id: number, type: FashionPropType): void {
    this.time.addLock();
    ask(this, eCmdType.dressFashion3, { value: [id, type] });
  }

  /** Puts the look on, or off again. */
  fashionWear(id: number, type: FashionPropType): void {
    this.time.addLock();
    ask(this, eCmdType.dressFashion4, { value: [id, type] });
  }

  fashionSkill(id: number, type: FashionPropType): void {
    this.time.addLock();
    ask(this, eCmdType.dressFashion5, { value: [id, type] });
  }

  /**
   * This answer brings no looks, so vq_dfData stays as it was. Listeners are told even when no
   * inventory came along.
   */
  onfashionStarChange({ value1: [, inv] }: Granted<eCmdType.dressFashion3>): void {
    if (inv) DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_FASHION_DATA_CHANGED, [FashionChange.Exchanged]);
  }

  private take(change: FashionChange, looks: Json<DressFashionData>, inv?: InventoryText): void {
    // The whole object is replaced and not updated in place, so whoever kept the former one has to
    // read vq_dfData again.
    DC.selfVo.vq_dfData = new DressFashionData().copydata(fromJson(looks));
    // Done before the event, so that its listeners find both the looks and the items up to date.
    // Wearing and skill answers pass no inventory and leave the items alone.
    if (inv) DC.addInventoryToC(fromJson(inv));
    E.ins.event(EventName.VQ_FASHION_DATA_CHANGED, [change]);
  }
}

/**
 * Adds the event's payload to the interface in E, so that the compiler knows it carries one
 * FashionChange.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_FASHION_DATA_CHANGED]: [change: FashionChange];
  }
}
