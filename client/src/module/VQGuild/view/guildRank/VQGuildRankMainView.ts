/*
 * Shows one ranking of the members at a time, picked by two controllers and read from the
 * manager's rankings by kind. A list is asked for when it is first looked at, and whatever the
 * manager already holds is drawn while the answer is on its way. The set of fetched kinds keeps
 * redraws from repeating the request, and clearing it makes each list be asked for again when it
 * is next shown.
 */
import { GuildMemberRank } from "../../../../../message/enums";
import { UI_VQGuildRankMainView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { StringUtils } from "../../../../utils/StringUtils";
import { VQCurrencyBar } from "../../../VQMain/VQCurrencyBar";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";

const { Power, Popularity, DonatedToday, DonatedThisWeek } = GuildMemberRank;
/**
 * Record demands a pair for every kind, so a new kind does not compile until it has its words.
 */
const WORDS: Record<GuildMemberRank, [counted: string, note: string]> = {
  [Power]: ["战力", "拳头硬，心软"],
  [Popularity]: ["好友", "好友越多，人气越高"],
  [DonatedToday]: ["捐献", "添的柴，明天重新数"],
  [DonatedThisWeek]: ["捐献", "添的柴，周一重新数"],
};

/** The members by power, popularity and what they have given. */
export class VQGuildRankMainView extends FUIBase<UI_VQGuildRankMainView> {
  static override ui = UI_VQGuildRankMainView;

  protected override readonly follows = [
    EventName.VQ_GUILD_RANK_REFRESH,
    EventName.VQ_GUILD_MEMBER_REFRESH,
  ];

  /** The lists that have been asked for since the line and the members are as they are. */
  private readonly fetched = new Set<GuildMemberRank>();

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.redraw);
    this.ui.m_c2.onChanged(this, this.redraw);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    E.ins.on(EventName.VQ_GUILD_MEMBER_REFRESH, this, this.inquire); // somebody has risen, or gone
    this.inquire();
    // Setting the indexes may change nothing if they are 0 already, so the redraw after it is
    // needed to draw the first page.
    this.ui.m_c1.selectedIndex = this.ui.m_c2.selectedIndex = 0;
    this.redraw();
  }

  /**
   * The second controller counts only on the third page of the first: indexes 2 and 1 give
   * DonatedThisWeek, while 0 and 1 still give Power.
   */
  private get kind(): GuildMemberRank {
    const { m_c1, m_c2 } = this.ui;
    const donations = m_c2.selectedIndex === 0 ? DonatedToday : DonatedThisWeek;
    return [Power, Popularity, donations][m_c1.selectedIndex];
  }

  protected override inquire(): void {
    this.fetched.clear();
  }

  protected override redraw(): void {
    const { kind, ui } = this;
    const ranking = VQGuildMgr.ins.memberRankings.get(kind);
    // A new day leaves none.
    if (!ranking || !this.fetched.has(kind)) {
      // Noted before the request goes out, so a redraw in the meantime does not ask again for a
      // list that is there.
      this.fetched.add(kind);
      VQGuildMgr.ins.getMemberRank(kind);
    }
    // Without a ranking the page is drawn empty, with the player's own place and value at 0.
    const { rows = [], ownPlace = 0, ownValue = 0 } = ranking ?? {};
    // Donations are counted to the last one.
    const shown = (score: number) => (kind === Power ? StringUtils.convertNum(score) : `${score}`);
    [ui.m_ranks.m_scoreTitle.text, ui.m_note.text] = WORDS[kind];
    ui.m_ranks.show(rows, ({ score }) => ({ score: shown(score) }), {
      own: { rank: ownPlace, score: shown(ownValue) },
      onTap: ({ username }) => OtherPlayerMgr.ins.getOtherInfo(username),
    });
  }
}
