import { timer } from "../../../../engine/core";
import { VQModelGuideGuildType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";
import { VQGuideCreatGuild } from "./VQGuideCreatGuild";
import { noteVictory, VQGuideRadarGuild } from "./VQGuideRadarGuild";
import { VQGuideStarGuild } from "./VQGuideStarGuild";

const { Start, Creat, Radar } = VQModelGuideGuildType;

/**
 * Gives the manager its guides, and wakes them when the player comes to the guild's map. They come
 * with the map's controls, which make this.
 */
export class GuildGuides {
  static get ins(): GuildGuides {
    return single(GuildGuides);
  }

  constructor() {
    const { ins } = VqMouldGuildMgr;
    ins.make = (type) => {
      if (type === Start) return new VQGuideStarGuild();
      if (type === Creat) return new VQGuideCreatGuild();
      return type === Radar ? new VQGuideRadarGuild() : undefined;
    };
    ins.isAtHome = () => VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild();
    E.ins
      .on(EventName.VQ_GUILD_WORLD_VIEW_OPENED, this, this.onMap)
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, noteVictory);
  }

  /** The map may be there before the window over it has been asked for. */
  private onMap(): void {
    timer.callLater(this, this.waitForFreeMap);
  }

  /** A jump brings the map beneath the window that it leads to: that one is seen to first. */
  private waitForFreeMap(): void {
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.beginOnFreeMap);
    this.beginOnFreeMap();
  }

  private beginOnFreeMap(): void {
    const isThere = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName);
    if (!isThere) E.ins.off(EventName.UI_TOP_PAGE_CHANGED, this, this.beginOnFreeMap);
    else if (!VqMouldGuildMgr.ins.isCovered && VqMouldGuildMgr.ins.isAtHome()) this.begin();
  }

  private begin(): void {
    E.ins.off(EventName.UI_TOP_PAGE_CHANGED, this, this.beginOnFreeMap);
    VqMouldGuildMgr.ins.begin();
  }
}
