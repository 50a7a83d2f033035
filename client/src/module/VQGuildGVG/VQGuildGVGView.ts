/*
 * Shows the guild's match of the week: its own line-up, the opponent's, or the day's pairings, by
 * the chosen tab, under a countdown to the next step. Opening it registers listeners, asks the
 * manager for the state and draws what is already held; answers arrive as events that redraw it or
 * ask for what depends on them. Line-ups and scores live in VQGuildGVGMgr, while the pairings and
 * their two guilds are kept here. What the player can do follows from the stage, computed from
 * server time, and from the manager's flags.
 */
import { type Pointer, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { eUnionRankingCompetitionStatus as Stage } from "../../../message/enums";
import { type GVGMemberRow, UI_VQGuildGVGView } from "../../../res/ui/VQGuildGVG";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { SECONDS_PER_WEEK, weekStart } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { spokenTime } from "../../utils/spoken";
import { StringUtils } from "../../utils/StringUtils";
import { isClickUI, showPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { showLogo } from "../VQGuild/view/showLogo";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  firstWeek,
  hoursOf,
  isLocked,
  LEAST_ROWS,
  LINE_NAMES,
  lineOf,
  MATCH_DAYS,
  matchDayOf,
  stageAt,
  tierOf,
  whyLocked,
} from "./rules";
import {
  BoutSource,
  type GVGBout,
  type GVGGuild,
  type GVGMember,
  VQGuildGVGMgr,
} from "./VQGuildGVGMgr";
import {
  getRecordItemUrl,
  guildTitle,
  onRecordItemRender,
  openBout,
  ownTier,
  placeText,
  showTier,
  showWhyEmpty,
} from "./VQGuildGVGUtils";
import { weekTimes } from "./weekTimes";

/**
 * Pages of the tab controller m_c1; the numbers must keep the order of its pages, and onEnable
 * accepts one of them from outside.
 */
const [OWN, OTHER, RECORDS] = [0, 1, 2];
/**
 * Pages of the controller m_action, which decides the button the player sees.
 */
const [SIGN, WAIT, JOIN, JOINED] = [0, 1, 2, 3];
const FIGURE_SCALE = 0.66;

/** The river: two guilds on its banks, their line-ups, and what has come of the day's fights. */
export class VQGuildGVGView extends FUIBase<UI_VQGuildGVGView> {
  static override ui = UI_VQGuildGVGView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_GVG_SIGN,
    EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE,
    EventName.VQ_GUILD_GVG_RANK_LIST,
    EventName.VQ_GUILD_INFO_CHANGE, // its division
  ];

  /**
   * What the list shows now, own or opposing side. The tap handler looks members up here, so it
   * must be set together with the rows.
   */
  showUserInfoArr: GVGMember[] = [];
  showGVGRankData: GVGGuild | undefined = undefined;
  /**
   * The pairings of the stage's day with their two guilds, set together by onFightRecord. The
   * three belong to one answer and must not be mixed with another's.
   */
  gvgFightInfoArr: GVGBout[] = [];
  gvgFightInfoRankData1: GVGGuild | undefined = undefined;
  gvgFightInfoRankData2: GVGGuild | undefined = undefined;

  /** Whose heroes stand on the banks. */
  private figures = "";

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, () => this.close());
    ui.m_c1.onChanged(this, this.onTab);
    ui.m_btn_sign.onClick(this, () => VQGuildGVGMgr.ins.sendGVGSignUp());
    ui.m_btn_wait.onClick(this, this.onWait);
    // The reason is a function, so that it is worked out from the server time of the moment and
    // not from that of the view's creation.
    offer(this, ui.m_btn_join, () => whyLocked(stageAt(ServerTime.serverTime)), this.onJoin);
    ui.m_logoOther.onClick(this, this.onCheckOther);
    ui.m_btn_record.onClick(this, () => open(UINameConst.VQGuildGVGFightRecordView));
    ui.m_btn_rank.onClick(this, () => open(UINameConst.VQGuildGVGRankView));
    ui.m_btn_desc.onClick(this, () => open(UINameConst.VQGuildGVGDescView));
    ui.m_btn_reward.onClick(this, () => open(UINameConst.VQGuildGVGPreView));
    ui.m_list.onClickItem(this, this.onMemberItemClick);
    // Reads the field when a row is asked for, so a replaced array needs no new provider. The kind
    // of row and its contents must come from the same array.
    ui.m_records.itemProvider = (index) => getRecordItemUrl(index, this.gvgFightInfoArr[index]);
    ui.m_records.onClickItem(this, (cell, index) => this.onRecordItemClick(cell, index));
    const dots = VQReddotManager.ins;
    // Both buttons carry the same red dot, because signing up and lining up are two steps of one
    // call to the player.
    dots.bindReddot(ui.m_btn_sign.m_red, VQReddotConst.guildGVG);
    dots.bindReddot(ui.m_btn_join.m_red, VQReddotConst.guildGVG);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(tab = OWN): void {
    closeWithoutGuild(this);
    // Some ways here do not ask first.
    if (!VQGuildGVGMgr.ins.mayEnter()) timer.callLater(this, () => this.close());
    // The listeners stand before the inquiry below, so that its answer finds them.
    E.ins.on(EventName.VQ_GUILD_GVG_INFO, this, this.onInfo);
    E.ins.on(EventName.VQ_GUILD_GVG_FIGHT_RECORD, this, this.onFightRecord);
    GSMIns.onGranted(eCmdType.unionRankingCompetitionFightRecord, this, this.onFought);
    this.inquire();
    const { matchDays, fight } = weekTimes();
    this.ui.m_hint.text = `${matchDays}${spokenTime(fight)}开喊`;
    // The tab is set before the drawing, which reads it. onTab is then called outright, so that
    // the tab's data is asked for even if the tab was already the chosen one.
    this.ui.m_c1.selectedIndex = tab;
    this.redraw();
    this.onTab();
  }

  protected override inquire(): void {
    VQGuildGVGMgr.ins.sendGVGInfo();
  }

  /** Whoever stands on the other bank is asked for once he is known, and the day's fights once the day is. */
  private onInfo(): void {
    const { gvgOtherSignUpArr, gvgIsGroup } = VQGuildGVGMgr.ins;
    // An opponent's line-up already held is not asked for again here; onCheckOther itself does
    // nothing until the guild is grouped.
    if (gvgOtherSignUpArr.length === 0) this.onCheckOther();
    if (!gvgIsGroup) this.gvgFightInfoArr = []; // last week's
    if (this.ui.m_c1.selectedIndex === RECORDS) this.reqRecord();
    this.redraw();
  }

  /** A pairing has won somebody points: for himself, his guild and its place. */
  private onFought(): void {
    // Two requests are needed: the first brings the own guild's state, the second that of the
    // other bank.
    this.inquire();
    this.onCheckOther();
  }

  /** Asks for the fights of the stage's day. */
  reqRecord(): void {
    const { gvgCurrData, gvgIsGroup, gvgStatus } = VQGuildGVGMgr.ins;
    // Day 0 means that no evening has begun: after the grouping on Wednesday noon it is still 0,
    // and from half past eight it is 1. It stays 1 through the award stage until the next evening,
    // so the last fights can be looked at meanwhile.
    const day = matchDayOf(gvgStatus);
    if (day === 0 || !gvgCurrData || !gvgIsGroup) return;
    VQGuildGVGMgr.ins.sendGVGFightRecordGet(day, gvgCurrData.fId);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { gvgCurrData, gvgOtherData, gvgCurrScore, gvgRank } = VQGuildGVGMgr.ins;
    showTier(ui.m_tier, ownTier());
    ui.m_btn_record.title = `${gvgCurrScore}分`;
    // The rank counts from 0, with -1 for none known: 0 is shown as first, and -1 as question
    // marks.
    ui.m_btn_rank.title = `${gvgRank === -1 ? "???" : gvgRank + 1}名`;
    ui.m_lab_own.title = guildTitle(gvgCurrData);
    ui.m_lab_other.title = ui.m_lab_other2.text = guildTitle(gvgOtherData);
    ui.m_lab_own.visible = gvgCurrData !== undefined;
    ui.m_lab_other.visible = gvgOtherData !== undefined;
    for (const [logo, guild] of [
      [ui.m_logo, gvgCurrData],
      [ui.m_logoOther, gvgOtherData],
    ] as const) {
      logo.visible = guild !== undefined;
      if (guild) showLogo(logo, guild.fFlagStr);
    }
    this.refreshStage();
    this.refreshOwn();
    this.refreshFigures();
    this.refreshList();
  }

  /** The player's own row, and what he can do now. */
  refreshOwn(): void {
    const { ui } = this;
    const { gvgCurrSignUpArr, gvgCurrTili, gvgSignUp, gvgIsGroup, hasJoined } = VQGuildGVGMgr.ins;
    const { username, headIcon, cLv, sex } = DC.selfVo;
    // Gives -1 for a player who is not in the line-up. Indexing the array with -1 below yields
    // undefined, so his score then falls back to 0.
    const place = gvgCurrSignUpArr.findIndex((one) => one.username === username);
    ui.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
    ui.m_mine.text = place < 0 ? "你还没上场" : placeText(place, ownTier());
    const score = gvgCurrSignUpArr[place]?.score ?? 0;
    ui.m_tili.text = `体力 ${gvgCurrTili}　得分 ${score}`;
    const stage = stageAt(ServerTime.serverTime);
    const isSigning = stage === Stage.SignUp;
    ui.m_btn_wait.title = VQGuildGVGMgr.ins.hasMissedWeek ? "没报名" : "等待匹配";
    // The order of the cases matters. Whoever has joined sees that whatever the stage; an unsigned
    // guild can sign while sign-up runs; the rest depends on the grouping. A guild that has signed
    // on Monday therefore waits, and can be joined once it is grouped.
    if (hasJoined) ui.m_action.selectedIndex = JOINED;
    else if (isSigning && gvgSignUp === 0) ui.m_action.selectedIndex = SIGN;
    else ui.m_action.selectedIndex = gvgIsGroup ? JOIN : WAIT;
  }

  onMemberItemClick(cell: GVGMemberRow, index: number, pointer: Pointer): void {
    // The guard is needed because at(-1) would give the last member and not undefined.
    if (index === -1) return;
    const member = this.showUserInfoArr.at(index);
    // The swap mark takes no touches of its own, so the tap lands on the row and its position
    // tells whether the mark was meant. An empty place can be swapped too: the member is then
    // undefined and the index alone names the place.
    if (cell.m_swap.visible && isClickUI(pointer.stageX, pointer.stageY, cell.m_swap))
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildGVGReplaceView, {
        args: [member, index, VQGuildGVGMgr.ins.gvgStatus],
        showAni: enumWindowAniType.Scale,
        isCloseOther: false,
      });
    else if (member?.username) OtherPlayerMgr.ins.getOtherInfo(member.username);
  }

  onRecordItemClick(cell: object, index: number): void {
    if (index === -1) return;
    const { gvgFightInfoRankData1, gvgFightInfoRankData2 } = this;
    openBout(
      this.gvgFightInfoArr[index],
      gvgFightInfoRankData1,
      gvgFightInfoRankData2,
      cell,
      BoutSource.Main,
    );
  }

  onCheckOther(): void {
    // Without a group there is no opponent to ask about, so callers need not test that themselves.
    const { gvgCurrData, gvgIsGroup } = VQGuildGVGMgr.ins;
    if (gvgCurrData && gvgIsGroup) VQGuildGVGMgr.ins.sendGVGUserSignUpOther();
  }

  onWait(): void {
    const { grouped, matchDays, fight } = weekTimes();
    // Before the grouping, waiting is the normal state and the hours of the fights are told.
    // Afterwards the reason depends on whether the guild has signed up.
    if (ServerTime.serverTime < grouped)
      return FloatEffect.upItems(`${matchDays}${spokenTime(fight)}开喊`);
    FloatEffect.upItems(VQGuildGVGMgr.ins.gvgSignUp === 0 ? "探宝团未报名" : "等待匹配");
  }

  onJoin(): void {
    // The comparison relies on the stages being numbered in the order of the week. It goes by the
    // manager's stage, while the button's own lock goes by the clock.
    if (VQGuildGVGMgr.ins.gvgStatus < Stage.GroupEnd) return FloatEffect.upItems("分组中，请稍后");
    if (VQGuildGVGMgr.ins.gvgSignUp === 1) VQGuildGVGMgr.ins.sendGVGUserSignUp();
  }

  /**
   * Asks for the tab's data and draws at once with what is held; the answer redraws the list
   * later.
   */
  private onTab(): void {
    const tab = this.ui.m_c1.selectedIndex;
    if (tab === OTHER) this.onCheckOther();
    if (tab === RECORDS) this.reqRecord();
    this.refreshList();
  }

  private refreshList(): void {
    const { ui } = this;
    const tab = ui.m_c1.selectedIndex;
    if (tab === RECORDS) return this.refreshRecords();
    const mgr = VQGuildGVGMgr.ins;
    const isOwn = tab === OWN;
    // Kept as fields for the tap handler, which must find the same members under the same indices
    // as the rows.
    this.showUserInfoArr = isOwn ? mgr.gvgCurrSignUpArr : mgr.gvgOtherSignUpArr;
    this.showGVGRankData = isOwn ? mgr.gvgCurrData : mgr.gvgOtherData;
    const { showUserInfoArr, showGVGRankData } = this;
    const tier = tierOf(ownTier())!;
    const isFixed = isLocked(stageAt(ServerTime.serverTime));
    // A known guild gets at least LEAST_ROWS rows, so that free places are visible and can be
    // swapped into. An unknown guild gets none, which brings up the panel with the reason.
    const rows = showGVGRankData ? Math.max(showUserInfoArr.length, LEAST_ROWS) : 0;
    ui.m_empty.visible = rows === 0;
    const hint = mgr.gvgSignUp === 1 ? "名报上了，到时候来" : "报了名，才有人排";
    if (isOwn) showWhyEmpty(ui.m_empty, `${weekTimes().groupDay}中午排队`, hint);
    else showWhyEmpty(ui.m_empty, "还不知道对面是谁", "分了组就知道了");
    // Set before the row count below, so that the rows are filled from this side's members. It
    // holds on to the array of this refresh; a new line-up needs a new refresh.
    ui.m_list.itemRenderer = (index, cell) => {
      const member = showUserInfoArr.at(index);
      cell.m_place.text = String(index + 1);
      cell.m_line.text = LINE_NAMES[lineOf(index, tier)];
      cell.m_state.selectedIndex = Number(member !== undefined);
      // Shown on the own side alone and until the stage locks the line-up. It is left untouchable,
      // because onMemberItemClick finds out by position whether it was hit.
      cell.m_swap.set({ visible: isOwn && !isFixed, touchable: false });
      cell.m_rowBg.state = member?.username === DC.selfVo.username ? "selected" : "normal";
      // A free place keeps its number and the name of its line, but has nobody to fill the rest
      // with.
      if (!member) return;
      cell.m_head.setOtherHead(member.headIcon, member.lv, 0, 0, member.sex);
      cell.m_name.text = member.nickname;
      cell.m_power.setVars({ power: StringUtils.convertNum(member.power) });
      cell.m_score.setVars({ score: member.score });
      cell.m_count.setVars({ count: member.count });
    };
    ui.m_list.numItems = rows;
  }

  private refreshRecords(): void {
    const { ui, gvgFightInfoArr } = this;
    const { gvgCurrData, gvgOtherData } = VQGuildGVGMgr.ins;
    ui.m_empty.visible = gvgFightInfoArr.length === 0;
    const { matchDays, fight } = weekTimes();
    showWhyEmpty(ui.m_empty, "还没开喊", `${matchDays}${spokenTime(fight)}`);
    // The guilds are read when a row is drawn, while the bouts are those of this refresh. The
    // manager's two guilds serve as names where the record brought none.
    ui.m_records.itemRenderer = (index, cell) =>
      onRecordItemRender(
        ownTier(),
        gvgCurrData,
        gvgOtherData,
        gvgFightInfoArr,
        this.gvgFightInfoRankData1,
        this.gvgFightInfoRankData2,
        index,
        cell,
      );
    ui.m_records.numItems = gvgFightInfoArr.length;
  }

  private onFightRecord(
    day: number,
    bouts: GVGBout[],
    first: GVGGuild,
    second: GVGGuild | undefined,
  ): void {
    const ownId = VQGuildGVGMgr.ins.gvgCurrData?.fId;
    // The event may carry a match between other guilds or one of another day. An answer for
    // Wednesday that comes when Thursday's fights have begun is dropped, so that the tab keeps to
    // the stage's day.
    const isOwn = first.fId === ownId || second?.fId === ownId;
    if (!isOwn || day !== matchDayOf(VQGuildGVGMgr.ins.gvgStatus)) return;
    this.gvgFightInfoArr = bouts;
    this.gvgFightInfoRankData1 = first;
    this.gvgFightInfoRankData2 = second;
    if (this.ui.m_c1.selectedIndex === RECORDS) this.refreshRecords();
  }

  /** What comes next, and when. */
  private refreshStage(): void {
    const now = ServerTime.serverTime;
    const { m_stage, m_time } = this.ui;
    // When a countdown runs out the state is asked for again, and the answer draws the next step
    // through redraw.
    const onEnd = () => this.inquire();
    const show = (words: string, until: number) => {
      m_stage.text = words;
      m_time.until(until, { onEnd });
    };
    // The cases run from the most general to the nearest: before the first competition week
    // nothing else applies, and a missed week leaves no date of this week worth telling.
    const first = firstWeek(DC.selfVo.svrOpenTime);
    if (now < first) return show("离第一次开喊还有", first);
    if (VQGuildGVGMgr.ins.hasMissedWeek)
      return show("这周没报名，离下次还有", weekStart(now) + SECONDS_PER_WEEK);
    const { signUpEnd, grouped } = weekTimes();
    // A guild that has signed up skips this deadline and sees the time until the grouping.
    if (now < signUpEnd && VQGuildGVGMgr.ins.gvgSignUp === 0)
      return show("离报名截止还有", signUpEnd);
    if (now < grouped) return show("离分组还有", grouped);
    // Finds the first moment still ahead. On Wednesday at 21:00 the first fight hour, 20:30, is
    // past and the countdown runs to the award at 22:00; on Thursday at 19:00 both are past and it
    // runs to the second evening's fights.
    for (let day = 1; day <= MATCH_DAYS; day++) {
      const { fight, award } = hoursOf(now, day);
      if (now < fight) return show(`离第${day}晚开喊还有`, fight);
      if (now < award) return show(`第${day}晚正在喊`, award);
    }
    // Reached when the last day's award hour is past. The clock is replaced by words, which depend
    // on whether the player lined up.
    m_stage.text = "这周喊完了";
    m_time.stop(VQGuildGVGMgr.ins.hasJoined ? "奖励在信箱里" : "你没排队，这回没你的份");
  }

  /** The first three of each side stand on its bank. */
  private refreshFigures(): void {
    const { m_left0, m_left1, m_left2, m_right0, m_right1, m_right2 } = this.ui;
    const { gvgCurrSignUpArr, gvgOtherSignUpArr } = VQGuildGVGMgr.ins;
    const sides = [
      [gvgCurrSignUpArr, [m_left0, m_left1, m_left2], 1],
      [gvgOtherSignUpArr, [m_right0, m_right1, m_right2], -1],
    ] as const;
    // The first three names of both sides, joined by commas. Even two empty sides give a comma,
    // which differs from the initial empty string, so the first call builds the banks.
    const key = sides.map(([list]) => list.slice(0, 3).map((one) => one.username)).join();
    // Redraws come with each event followed, so unchanged figures are left standing and their
    // heroes are not loaded again.
    if (key === this.figures) return;
    this.figures = key;
    for (const [members, places, side] of sides)
      places.forEach((place, at) => {
        // A scale of -1 mirrors the right bank, so that the two sides face opposite ways.
        place.scaleX = side;
        place.removeChildren(true);
        // The loading is not waited for. A place without a member stays empty after the clearing
        // above.
        if (members[at]) void showPlayer(place, members[at], FIGURE_SCALE);
      });
  }
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, {
    ...{ showAni: enumWindowAniType.Scale, isCloseOther: false },
  });
}
