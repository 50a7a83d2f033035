/*
 * Decides whether the guild mine shows a red dot. Replies to mine commands, guild events and the
 * hang-up clock lead to a fresh count from DC, with nothing remembered in between.
 */
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";
import { EventName } from "../../manager/EventName";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { waitsForPets } from "./calls";

/** A site is done or waits for pets, the joint one has paid, or the mountain can be searched. */
export class VQGuildMineRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // the digging ends by the clock alone
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  override addEvent(): void {
    super.addEvent();
    const { unionMineInfo, unionMineSet, unionMineReward, unionMineHelp } = eCmdType;
    for (const command of [unionMineInfo, unionMineSet, unionMineReward, unionMineHelp])
      GSMIns.onGranted(command, this, this.refreshReddot);
  }

  override realRefresh(): void {
    const { reward, unionMineList } = DC.unionMineDataIns;
    const all = Object.values(unionMineList);
    // The joint site has no part in isDone or canSearch: its pay comes through reward, and it does
    // not stand in the way of a search.
    const sites = all.filter(({ type }) => type !== JOINT_SITE);
    const now = ServerTime.serverTime;
    // The check for pets matters, since a site that nobody digs has nothing to claim even when its
    // time has passed.
    const isDone = sites.some(({ petList, time }) => petList.length > 0 && time <= now);
    const hasPaid = reward[0] !== "";
    const canSearch = sites.length === 0 && DataCenter.mineNum > 0;
    // Outside a guild the result is false whatever DC still holds. waitsForPets stands last, so
    // the pets are gone through only when no cheaper reason has been found.
    this.setCount(
      VQReddotConst.guildMine,
      VQGuildMgr.ins.inGuild && (isDone || hasPaid || canSearch || all.some(waitsForPets)),
    );
  }
}
