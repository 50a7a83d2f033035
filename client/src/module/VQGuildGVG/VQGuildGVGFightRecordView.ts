/*
 * Lets the player browse the week's matches by day and see the pairings of one of them. Group data
 * comes first: inquire asks for it, onGroup keeps it and settles on a match, and choose asks for
 * that match's records. The replies gather in recordObj, and redraw draws from there whatever the
 * selected day and guild point to. Day tab, shownGuild and group together decide what is visible,
 * so a change to one of them has to end in redraw.
 */
import { type CompetitionGroup, eCmdType, type Plain } from "../../../message/commands";
import {
  UI_VQGuildGVGFightRecordView,
  UI_VQGuildGVGPlayerRecordItem1 as ReplayRow,
  UI_VQGuildGVGPlayerRecordItem2 as WaitingRow,
} from "../../../res/ui/VQGuildGVG";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildGVGTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { spokenDays, spokenTime } from "../../utils/spoken";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { showLogo } from "../VQGuild/view/showLogo";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { BoutSource, type GVGBout, type GVGGuild, VQGuildGVGMgr } from "./VQGuildGVGMgr";
import {
  getRecordItemUrl,
  onRecordItemRender,
  openBout,
  ownTier,
  showWhyEmpty,
} from "./VQGuildGVGUtils";
import { weekTimes, whenGrouped } from "./weekTimes";

interface MatchRecord {
  bouts: GVGBout[];
  first: GVGGuild;
  second: GVGGuild | undefined;
}

/** Who has met whom on each day, and the pairings of one match. */
export class VQGuildGVGFightRecordView extends FUIBase<UI_VQGuildGVGFightRecordView> {
  static override ui = UI_VQGuildGVGFightRecordView;
  protected override readonly follows = [EventName.VQ_GUILD_GVG_INFO];

  /** By day and guild: "2_1_4". A match stands under both its guilds. */
  recordObj: Record<string, MatchRecord | undefined> = {};
  rank = ownTier();

  private group: Plain<CompetitionGroup> | undefined;
  /** A guild of the match that is shown. */
  private shownGuild = "";

  /**
   * Days count from 1 while tabs count from 0, so the second tab is day 2. The same number filters
   * the matches, goes out with the request and begins the keys of recordObj.
   */
  private get day(): number {
    return this.ui.m_c1.selectedIndex + 1;
  }

  /**
   * Undefined until the records of this day and guild have come, which redraw treats as a match
   * without bouts.
   */
  private get shown(): MatchRecord | undefined {
    return this.recordObj[`${this.day}_${this.shownGuild}`];
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.onDay);
    ui.m_list.itemProvider = (index) => this.onRecordItemProvider(index);
    ui.m_list.onClickItem(this, (cell, index) => {
      // Read at the tap, since this listener is set once while the day and the match change under
      // it.
      const { shown } = this;
      if (shown) this.onRecordItemClick(shown.bouts, shown.first, shown.second, cell, index);
    });
    // The index fits because redraw fills the list from the same filtered matches.
    ui.m_matches.onClickItem(this, (_cell, index) => this.choose(this.matches[index]?.first ?? ""));
    (VQGuildGVGTbl.matchTime ?? []).forEach((weekday, at) => {
      const tab = [ui.m_day0, ui.m_day1, ui.m_day2].at(at);
      if (tab) tab.title = spokenDays([weekday]);
    });
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    E.ins
      .on(EventName.VQ_GUILD_GVG_INFO, this, this.inquire) // the week's groups are made
      .on(EventName.VQ_GUILD_GVG_GROUP_INFO, this, this.onGroup)
      .on(EventName.VQ_GUILD_GVG_FIGHT_RECORD, this, this.onFightRecord);
    // This grant runs the whole chain again, from the group to the records of the match shown, so
    // scores and rows are renewed together.
    GSMIns.onGranted(eCmdType.unionRankingCompetitionFightRecord, this, this.inquire);
    this.recordObj = {};
    this.shownGuild = VQGuildMgr.ins.selfGuildInfo?.fId ?? "";
    // Picks the latest match day already reached. With match days 2, 4 and 6, day 5 gives index 1;
    // day 1 gives -1, which the next line raises to the first tab.
    const today = (VQGuildGVGTbl.matchTime ?? []).findLastIndex((day) => day <= DateUtil.getDay());
    this.ui.m_c1.selectedIndex = Math.max(0, today);
    this.inquire();
    this.redraw();
  }

  /** A new week has no groups yet. */
  protected override inquire(): void {
    // Until grouping is over, the group and its records are dropped. After that the group is asked
    // for only if the own guild has signed up.
    const mgr = VQGuildGVGMgr.ins;
    if (!mgr.isGvgGroupOver) [this.group, this.recordObj] = [undefined, {}];
    else if (mgr.gvgSignUp !== 0) mgr.sendGVGGroupInfo();
  }

  onFightRecord(
    day: number,
    bouts: GVGBout[],
    first: GVGGuild,
    second: GVGGuild | undefined,
  ): void {
    // One object goes under both keys, so the match is found from either guild: guilds A and B on
    // day 2 fill "2_A" and "2_B". A reply that comes after a change of tab lands under its own day
    // and does not displace what is shown.
    const record = { bouts, first, second };
    this.recordObj[`${day}_${first.fId}`] = record;
    if (second) this.recordObj[`${day}_${second.fId}`] = record;
    this.redraw();
  }

  /** Past days are told, later ones wait. */
  onRecordItemProvider(index: number) {
    const selected = VQGuildGVGTbl.matchTime?.[this.ui.m_c1.selectedIndex] ?? 0;
    const today = DateUtil.getDay();
    // On the match day itself the row type depends on the bout. This needs a record to be there,
    // which holds as long as rows exist only for its bouts: redraw sets the count to 0 without
    // one.
    if (today === selected) return getRecordItemUrl(index, this.shown!.bouts[index]);
    return today > selected ? ReplayRow : WaitingRow;
  }

  onRecordItemClick(
    bouts: readonly GVGBout[],
    first: GVGGuild | undefined,
    second: GVGGuild | undefined,
    cell: object,
    index: number,
  ): void {
    if (index !== -1) openBout(bouts[index], first, second, cell, BoutSource.Records);
  }

  private get matches() {
    return this.group?.matches.filter(({ day }) => day === this.day) ?? [];
  }

  private onGroup(group: Plain<CompetitionGroup>): void {
    // Must come before matches is read, since that getter filters this very group.
    this.group = group;
    const { shownGuild, matches } = this;
    // News come while he looks at another match.
    if (matches.some(({ first, second }) => [first, second].includes(shownGuild)))
      this.choose(shownGuild);
    else this.onDay();
  }

  private onDay(): void {
    const own = VQGuildMgr.ins.selfGuildInfo?.fId ?? "";
    const { matches } = this;
    // The own guild's match comes first, then the day's first match. On a day without matches
    // nothing is chosen and no request goes out.
    const hasOwn = matches.some(({ first, second }) => first === own || second === own);
    this.choose(hasOwn ? own : (matches.at(0)?.first ?? ""));
  }

  private choose(guild: string): void {
    // Set ahead of redraw, which reads it for the highlight and for the record. The view first
    // draws what it already holds and is drawn again when the reply comes.
    this.shownGuild = guild;
    if (guild) VQGuildGVGMgr.ins.sendGVGFightRecordGet(this.day, guild);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, group, matches, shown } = this;
    this.rank = ownTier();
    // Page 1 once a group is there, page 0 before that.
    ui.m_c2.selectedIndex = Number(group !== undefined);
    showWhyEmpty(ui.m_none, "这周还没分组", whenGrouped());
    // Matches carry only guild ids; names and flags come from the group's guilds. An id that is
    // not among them leaves its name blank.
    const guildOf = (id: string) => group?.guilds.find(({ fId }) => fId === id);
    ui.m_matches.setData(matches, ({ first, second, firstScore, secondScore }, cell) => {
      const [one, other] = [guildOf(first), guildOf(second)];
      showLogo(cell.m_logo1, one?.fFlagStr ?? "");
      showLogo(cell.m_logo2, other?.fFlagStr ?? "");
      cell.m_name1.text = one?.fName ?? "";
      cell.m_name2.text = other?.fName ?? "";
      cell.m_score.text = `${firstScore} : ${secondScore}`;
      const isShown = [first, second].includes(this.shownGuild);
      cell.m_rowBg.state = isShown ? "selected" : "normal";
    });
    const bouts = shown?.bouts ?? [];
    ui.m_empty.visible = bouts.length === 0;
    ui.m_empty.m_hint.set({ text: `${spokenTime(weekTimes().fight)}来听`, visible: true });
    // The renderer holds the bouts and guilds of this one redraw, so it is replaced each time, and
    // before the count is set, lest rows be drawn from an earlier match.
    ui.m_list.itemRenderer = (index, cell) =>
      onRecordItemRender(
        this.rank,
        VQGuildGVGMgr.ins.gvgCurrData,
        VQGuildGVGMgr.ins.gvgOtherData,
        bouts,
        shown?.first,
        shown?.second,
        index,
        cell,
      );
    ui.m_list.numItems = bouts.length;
  }
}
