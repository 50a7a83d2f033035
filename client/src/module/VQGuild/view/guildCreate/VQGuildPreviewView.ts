/*
 * Shows one guild's card with the way to join it. `onEnable` hides the window and asks for the
 * guild, and `redraw` reveals it once the manager holds data with the same id. The guild may be
 * the player's own or another, so both are looked through.
 */
import { UI_VQGuildPreviewView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { StringUtils } from "../../../../utils/StringUtils";
import { membersAt } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { needsOf, showWayIn } from "../joining";
import { showLogo } from "../showLogo";

/** A guild from outside, by its id: from the list, or from the card of one of its members. */
export class VQGuildPreviewView extends FUIBase<UI_VQGuildPreviewView> {
  static override ui = UI_VQGuildPreviewView;
  protected override readonly follows = [
    EventName.VQ_GET_OTHER_GUILD_INFO,
    EventName.VQ_GET_OWNER_GUILD_INFO,
    EventName.VQ_GUILD_LIST_REFRESH,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  private guildId = "";
  private isOutsider = false;

  override onEnable(guildId: string): void {
    this.guildId = guildId;
    this.isOutsider = false;
    // Hidden until the data is there, or the guild shown before would appear under the new id.
    this.ui.m_window.visible = false;
    this.inquire();
  }

  protected override inquire(): void {
    const { guildId } = this;
    // The answer may come after the window is gone or has turned to another guild; the id kept
    // from the call tells.
    const isShown = () => !this.destroyed && this.guildId === guildId;
    VQGuildMgr.ins.getGuildInfo(guildId, () => isShown() && this.close());
  }

  protected override redraw(): void {
    const { inGuild, selfGuildInfo, otherGuildInfo } = VQGuildMgr.ins;
    // Stays true after he joins, so that the next line can tell a newcomer from a member who looks
    // at his own guild.
    this.isOutsider ||= !inGuild;
    // Whoever has just joined stands in its yard.
    if (this.isOutsider && selfGuildInfo?.fId === this.guildId) return this.close();
    // Matching by id passes over another guild's data left in the manager.
    const guild = [selfGuildInfo, otherGuildInfo].find((one) => one?.fId === this.guildId);
    if (!guild) return;
    const { ui } = this;
    ui.m_window.visible = true;
    showLogo(ui.m_logo, guild.fFlagStr);
    ui.m_name.text = guild.fName;
    ui.m_level.m_value.text = `${guild.fLv}级`;
    ui.m_members.m_value.text = `${guild.count}/${membersAt(guild.fLv)}`;
    ui.m_power.m_value.text = StringUtils.convertNum(guild.power);
    ui.m_leader.text = guild.bNickname;
    ui.m_declaration.setVars({ text: guild.declaration || "这个团还没想好说什么。" });
    ui.m_needs.text = needsOf(guild);
    showWayIn(ui, guild, () => this.inquire());
  }
}
