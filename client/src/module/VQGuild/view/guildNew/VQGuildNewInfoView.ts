/*
 * Draws the player's own guild from VQGuildMgr and lists the entrances that lead on from it. The
 * entrances come from a fixed table, so their count is set on enabling only, while the guild's
 * texts and news are read afresh in each redraw and no copy of them is kept in the view. The gate
 * renderer must be in place before that count is set, hence the one in onAwake and the other in
 * onEnable.
 */
import { type Gate, UI_VQGuildNewInfoView } from "../../../../../res/ui/VQGuild";
import { signURL } from "../../../../../res/ui/VQCommon";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, offer } from "../../../../manager/FGUI";
import { VQGuildLevelTbl } from "../../../../tbl";
import { ServerTime } from "../../../../utils/ServerTime";
import { JumpView } from "../../../jump/JumpView";
import { showWay } from "../../../kit/showWay";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { enter, entrances, type GuildEntrance } from "../../entrances";
import { VQGuildMgr } from "../../VQGuildMgr";
import { deedsOf } from "../deeds";
import { lastOnline } from "./lastOnline";
import { leaderName, memberCount } from "../heads";
import { showLogo } from "../showLogo";

const MOST_NEWS = 20;

/** What the guild is, and where it leads. */
export class VQGuildNewInfoView extends FUIBase<UI_VQGuildNewInfoView> {
  static override ui = UI_VQGuildNewInfoView;

  protected override readonly follows = [
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_LVUP,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_GUILD_LOG_REFRESH,
  ];

  override onAwake(): void {
    this.ui.m_list_gates.itemRenderer = (at, cell) => this.renderGate(entrances[at], cell);
  }

  override onEnable(): void {
    this.ui.m_list_gates.numItems = entrances.length;
    this.redraw();
  }

  override onDestroy(): void {
    E.ins.event(EventName.VQ_SLG_CLEAR_MAP_CLICK_EFFECT);
  }

  protected override redraw(): void {
    const guild = VQGuildMgr.ins.selfGuildInfo;
    // With no guild the texts stay as they were last drawn; the gates do not depend on it.
    if (!guild) return;
    const { ui } = this;
    showLogo(ui.m_logo, guild.fFlagStr);
    ui.m_name.text = guild.fName;
    ui.m_leader.setVars({ name: leaderName() });
    ui.m_members.setVars({ count: memberCount() });
    ui.m_level.title = `${guild.fLv}级`;
    showWay(ui.m_exp, guild.GDEXP, VQGuildLevelTbl.getCfg(guild.fLv)?.upgrade);
    // Read once, so that the ages of all the rows are reckoned from the same moment.
    const now = ServerTime.serverTime;
    const latest = deedsOf(VQGuildMgr.ins.guildLogList).slice(0, MOST_NEWS);
    ui.m_list_news.setData(latest, ({ text, time }, cell) => {
      cell.m_text.text = text;
      // A deed 7500 seconds old reads 2小时前; one of fifteen days reads 10天前, since lastOnline
      // counts no further.
      cell.m_time.text = lastOnline(time, now);
    });
    ui.m_noNews.visible = latest.length === 0;
    // An empty notice counts as none, so the declaration and then the stock sentence take its
    // place.
    ui.m_notice.setVars({ text: guild.notice || guild.declaration || "团长还没想好说什么。" });
  }

  private renderGate(entrance: GuildEntrance, { m_btn }: Gate): void {
    m_btn.title = entrance.title;
    m_btn.icon = signURL(entrance.sign);
    // The reason is a callback and not a value, so it can be worked out anew after the gate is
    // drawn. An entrance without a panel has no reason to refuse.
    offer(
      this,
      m_btn,
      () => (entrance.panel ? JumpView.whyNot(entrance.panel) : undefined),
      () => enter(entrance),
    );
    VQReddotManager.ins.bindReddot(m_btn.m_red, entrance.red);
  }
}
