/*
 * Decides whether the red dot of the guild's cave is lit. The events listed as triggers and the
 * reply to a claimed reward ask for a refresh, which reads the managers afresh and keeps no result
 * of its own here.
 */
import { eCmdType } from "../../../message/commands";
import { FunctionOpenType } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGuildWorldCavePalletTbl, VQGuildWorldCaveSettingTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { findersOf, waitsFor } from "./finders";
import { isLayerDue } from "./levelRewards";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

/** What a layer pays to the whole guild, his share of a gem, or as many digs as he can keep. */
export class VQGuildCaveRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_SLG_CAVE_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED, // digs come back by the clock alone
    EventName.VQ_GUILD_INFO_CHANGE, // it lets in guilds from a level on
    EventName.VQ_QUIT_GUILD,
  ];

  override addEvent(): void {
    super.addEvent();
    // The manager's handler for this reply raises no cave event of its own, so the reply is
    // listened to directly.
    GSMIns.onGranted(eCmdType.unionCaveReward, this, this.refreshReddot);
  }

  override realRefresh(): void {
    const { inGuild, selfGuildInfo } = VQGuildMgr.ins;
    // Without a guild the level counts as 0, which passes a limit of 0 or none; inGuild is
    // therefore still asked at the end.
    const isOpen = (selfGuildInfo?.fLv ?? 0) >= (VQGuildWorldCaveSettingTbl.level_limit ?? 0);
    const layers = Object.entries(VQGuildCaveMgr.ins.caveData?.cave ?? {});
    const hasShare = layers
      .flatMap(([level, layer]) => findersOf(Number(level), layer))
      .some(waitsFor(DC.selfVo.username));
    const isDue = hasShare || VQGuildWorldCavePalletTbl.getAllCfg().some(isLayerDue);
    const { caveData, caveCount, mostDigs } = VQGuildCaveMgr.ins;
    const isUndug = caveData !== undefined && !VQGuildCaveMgr.checkCaveLevelOver(caveData.level);
    // With room for 10 digs, 9 leave the dot dark and 10 light it, but only while the current
    // layer has gems left.
    const calls = isDue || (isUndug && caveCount >= mostDigs);
    this.setCount(VQReddotConst.guildCave, inGuild && isOpen && calls);
  }
}
