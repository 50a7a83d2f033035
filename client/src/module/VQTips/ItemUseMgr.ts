import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { ItemComposeC2GS, ItemDecomposeMSG } from "../../../message/game/BagMsg";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { sendOnce } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

/** Asks the server to use and to compose items. The gains come as an inventory delta. Each request gives false when nothing went out. */
export class ItemUseMgr {
  static get ins(): ItemUseMgr {
    return single(ItemUseMgr);
  }

  constructor() {
    GameSocketManager.ins.onRecord(ItemDecomposeMSG, this, this.onUsed);
  }

  use(id: number, num: number): boolean {
    const itemArr = [ItemGS2C.of(id, num)];
    return sendOnce(ItemDecomposeMSG.with({ itemArr }));
  }

  /** Opens a box with options: `counts[i]` times for option i. */
  choose(id: number, counts: readonly number[]): boolean {
    const valArr = [...counts.keys()].filter((option) => counts[option] > 0);
    const itemArr = valArr.map((option) => ItemGS2C.of(id, counts[option]));
    return sendOnce(ItemDecomposeMSG.with({ itemArr, valArr }));
  }

  /** `num` counts the fragments. `choice` is the reward's index, where there is one to choose. */
  compose(cfgId: number, num: number, choice?: number): boolean {
    const z7z8Str = String(choice ?? "");
    return sendOnce(ItemComposeC2GS.with({ cfgId, num, z7z8Str }));
  }

  private onUsed(reply: ItemDecomposeMSG): void {
    E.ins.event(EventName.DECOMPOSE_ITEM, reply);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.DECOMPOSE_ITEM]: [used?: ItemDecomposeMSG];
  }
}
