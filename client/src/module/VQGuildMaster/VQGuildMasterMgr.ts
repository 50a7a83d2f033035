/*
 * Sends a request to raise a mastery skill and writes the confirmed level into the player's data.
 * The request changes nothing by itself: onUpgraded stores the level from the server's record and
 * then announces it.
 */
import { GuildMasterLevel, GuildMasterUpgradeMsg } from "../../../message/game/GuildMasterMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

/** Keeps the player's mastery in his record. */
export class VQGuildMasterMgr {
  static get ins(): VQGuildMasterMgr {
    return single(VQGuildMasterMgr);
  }

  constructor() {
    GSMIns.onRecord(GuildMasterUpgradeMsg, this, this.onUpgraded);
  }

  /**
   * Only failure comes back through the callback; success is heard through the refresh event.
   */
  upgrade(owner: object, guildMasterId: number, onFailed: () => void): void {
    const request = GuildMasterUpgradeMsg.with({ guildMasterId });
    askRecord(owner, request, { answer: GuildMasterUpgradeMsg, onFailed });
  }

  private onUpgraded({ guildMasterId, level }: GuildMasterUpgradeMsg): void {
    const { guildMasterLevelList: list } = DC.selfVo.userGuildMasterData;
    // A skill never learned has no entry and counts as level 0, so its first lesson adds one.
    const held = list.find((one) => one.guildMasterId === guildMasterId);
    if (held) held.level = level;
    else list.push(Object.assign(new GuildMasterLevel(), { guildMasterId, level }));
    E.ins.event(EventName.VQ_GUILD_MASTER_REFRESH, guildMasterId);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_MASTER_REFRESH]: [skill: number];
  }
}
