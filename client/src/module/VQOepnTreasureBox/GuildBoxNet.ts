import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Takes the opened boxes of the guild: the day's counts, and what was in them. */
export class GuildBoxNet {
  static get ins(): GuildBoxNet {
    return single(GuildBoxNet);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.guildBox, this, this.onOpened);
  }

  private onOpened({
    value2: [, box, countToday],
    value1: [, inv],
  }: Granted<eCmdType.guildBox>): void {
    if (countToday > 0) DC.selfVo.crossDayResetCount[box] = countToday;
    const delta = new InventoryAddGS2C().copydata(fromJson(inv));
    DC.addInventoryToC(delta);
    // The boxes' screen shows what was in one; whoever has left it hears of it in passing.
    if (!FGUIManager.ins.getActivePanel(UINameConst.VQOpenTreasureBoxView.uiName))
      DC.floatInv2(delta);
    E.ins.event(EventName.VQ_OPEN_GUILD_BOX, [box, delta]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_GUILD_BOX]: [box: number, inv: InventoryAddGS2C];
  }
}
