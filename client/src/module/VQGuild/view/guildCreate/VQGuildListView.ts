/*
 * Lists guilds, narrows them by a searched name and lets a player without a guild apply or join.
 * `inquire` asks the manager for data, and `redraw` builds the rows from whatever the manager
 * holds by then. The searched name steers both: it decides what is asked for and which rows pass.
 * `isOutsider` remembers that the player was seen without a guild, so that joining one leads him
 * to the guild page while a member who only looks around stays here.
 */
import { TextEvent } from "../../../../../../engine";
import type { Plain } from "../../../../../message/commands";
import type { cUnionDataList } from "../../../../../message/vq/unionData";
import { type GuildRow, UI_VQGuildListView } from "../../../../../res/ui/VQGuild";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  UINameConst,
} from "../../../../manager/FGUI";
import { membersAt } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { JoinState, joinStateOf, needsOf, showWayIn } from "../joining";
import { showLogo } from "../showLogo";

/** The guilds, for a player without one to join: then it is the guild page of the main screen. Members look around. */
export class VQGuildListView extends FUIBase<UI_VQGuildListView> {
  static override ui = UI_VQGuildListView;

  protected override readonly follows = [
    EventName.VQ_GUILD_LIST_REFRESH,
    EventName.VQ_GUILD_FIND_RESULT,
    EventName.VQ_QUIT_GUILD,
  ];

  /** The name that was looked for; nothing while all are shown. */
  private searched = "";
  /** He has come without a guild, or has lost it here. */
  private isOutsider = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_search.onClick(this, this.search);
    ui.m_input.m_input.on(TextEvent.SUBMIT, this, this.search);
    ui.m_btn_refresh.onClick(this, this.showAll);
    ui.m_btn_create.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCreateGuildView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    // Worked out from the rows that pass the search, so during a search the quick button applies
    // to those guilds alone.
    const whyNot = () => (this.openGuilds().length > 0 ? undefined : "能敲的门都敲过了");
    offer(this, ui.m_btn_quick, whyNot, () =>
      VQGuildMgr.ins.joinGuild(this.openGuilds().map(({ fId }) => fId)),
    );
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_MEMBER_REFRESH, this, this.onJoined);
    // Has to be reset before `showAll`, whose `redraw` sets it again for a player without a guild.
    this.isOutsider = false;
    VQGuildMgr.ins.checkMyApplyTime();
    this.showAll();
  }

  /**
   * The guild the server found comes first and is left out of the rest by its id, so it never
   * stands there twice. An answer to an earlier search drops out unless its name holds the new
   * words too.
   */
  private guilds(): Plain<cUnionDataList>[] {
    const { guildList, findOneGuild } = VQGuildMgr.ins;
    const { searched } = this;
    if (searched === "") return guildList;
    const found = findOneGuild?.fName.includes(searched) ? [findOneGuild] : [];
    const others = guildList.filter(
      ({ fId, fName }) => fName.includes(searched) && fId !== found[0]?.fId,
    );
    return [...found, ...others];
  }

  protected override redraw(): void {
    const guilds = this.guilds();
    const { inGuild } = VQGuildMgr.ins;
    // Never goes back to false here: after the player has joined, `onJoined` still has to know
    // that he came without a guild.
    this.isOutsider ||= !inGuild;
    this.ui.m_foot.visible = !inGuild;
    this.ui.m_list.setData(guilds, (guild, cell) => this.render(guild, cell));
    this.ui.m_empty.visible = guilds.length === 0;
  }

  protected override inquire(): void {
    // A search gives the one that fits best, also where the list leaves it out.
    if (this.searched !== "") VQGuildMgr.ins.findGuild(this.searched);
    VQGuildMgr.ins.getGuildList();
  }

  /**
   * Draws at once from the list already held, without waiting for the answer.
   */
  private showAll(): void {
    this.searched = this.ui.m_input.text = "";
    this.inquire();
    this.redraw();
  }

  /**
   * Blanks alone count as no search and bring the whole list back.
   */
  private search(): void {
    const name = this.ui.m_input.text.trim();
    if (name === "") return this.showAll();
    this.searched = name;
    this.inquire();
  }

  private render(guild: Plain<cUnionDataList>, cell: GuildRow): void {
    showLogo(cell.m_logo, guild.fFlagStr);
    cell.m_name.text = guild.fName;
    cell.m_info.setVars({ level: guild.fLv, count: guild.count, most: membersAt(guild.fLv) });
    cell.m_needs.text = needsOf(guild);
    showWayIn(cell, guild, () => this.inquire());
    cell.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildPreviewView, {
        args: guild.fId,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  /** Where he can ask to be let in. */
  private openGuilds(): Plain<cUnionDataList>[] {
    // A power equal to the limit is enough.
    const { combatPower } = DC.selfVo;
    return this.guilds().filter(
      (guild) =>
        guild.combatLimit <= combatPower &&
        [JoinState.Free, JoinState.ByApplication].includes(joinStateOf(guild)),
    );
  }

  /** The page then shows what a member sees there. */
  private onJoined(): void {
    // The same event also reaches members who are browsing, and their window must stay.
    if (!this.isOutsider) return;
    this.close();
    E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  }
}
