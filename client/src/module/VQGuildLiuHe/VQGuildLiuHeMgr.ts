/*
 * Starts the box and takes in every granted guildTrap answer, also those to keys that
 * VQGuildLiuHeOpenView has sent. onTrap stores the new box in the player's record, books what was
 * paid and won, and then tells the listeners.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import type { Inventory } from "../../manager/DataCenter/Stock";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { TrapAction } from "./rules";
import { VQGuildRuinHuntNet } from "./VQGuildRuinHuntNet";

/** The six-harmony box. The player's record holds its state. */
export class VQGuildLiuHeMgr {
  static get ins(): VQGuildLiuHeMgr {
    return single(VQGuildLiuHeMgr);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.guildTrap, this, this.onTrap);
  }

  start(): void {
    VQGuildRuinHuntNet.ins.sendMsg(eCmdType.guildTrap, [TrapAction.Start]);
  }

  private onTrap({ value1: [, box, paid, reward] }: Granted<eCmdType.guildTrap>): void {
    // Must come before the event below, whose listeners read the box from this record.
    DC.selfVo.z7z8Data.gtArr = fromJson(box);
    DC.addInventoryToC(fromJson(paid));
    // Without a reward this is falsy: nothing is added, and the event goes out with no prize.
    const inv = fromJson(reward);
    if (inv) DC.addInventoryToC(inv);
    E.ins.event(EventName.VQ_GUILD_LIU_HE_DATA_CHANGED, inv);
    // The box shows it once it has burst.
    const isSeen = FGUIManager.ins.getActivePanel(UINameConst.VQGuildLiuHeOpenView.uiName);
    // An open panel raises this same popup itself when it closes, so raising it here too would
    // show the reward twice.
    if (inv && !isSeen) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, inv]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    /** With what the last keyhole has given. */
    [EventName.VQ_GUILD_LIU_HE_DATA_CHANGED]: [reward?: Inventory];
  }
}
