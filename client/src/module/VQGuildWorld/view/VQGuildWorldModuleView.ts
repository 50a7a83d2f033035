/*
 * Offers the modes of the guild's world as buttons and today's activities as a row of banners that
 * turn by themselves. `redraw` fills the banners from the activity manager, and the functions
 * below the class decide for each what its times say, whether it can be entered and where a tap
 * leads. The turning hangs on `lastScroll`: a timer compares it with the clock, and whatever
 * should delay the next turn sets it to now.
 */
import { clock, ListEvent, timer } from "../../../../../engine";
import { eUnionRankingCompetitionStatus as Stage, slgMonsterType } from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import { colours } from "../../../../res/ui/VQCommon";
import { UI_VQGuildWorldModuleView } from "../../../../res/ui/VQGuildWorld";
import { EventName } from "../../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  offer,
  type UIInfo,
  UINameConst,
} from "../../../manager/FGUI";
import { VQGuildWorldCaveSettingTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { spokenDays } from "../../../utils/spoken";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../../jump/JumpView";
import { stageAt } from "../../VQGuildGVG/rules";
import { VQGuildGVGMgr } from "../../VQGuildGVG/VQGuildGVGMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { closeWithoutGuild } from "../../VQGuild/view/closeWithoutGuild";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { VQGuildWorldBossMgr } from "../../VQGuildWorldBoss/VQGuildWorldBossMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import type { VqGuildActivityData } from "../mgr/VqGuildActivityData";
import { VqGuildActivityManager } from "../mgr/VqGuildActivityManager";
import { activityURL } from "../activityURL";
import { whyNotEnter } from "../mayEnter";
import { GuildActivity } from "../rules/activities";

/** A banner stays this long; the step itself looks more often whether it is time. */
const BANNER_MS = 3000;
/**
 * Looking four times a second, a banner stays between 3 and about 3.25 seconds.
 */
const STEP_MS = 250;
const LONGEST_WAIT_DAYS = 14;

const views = UINameConst;

/** Whoever comes at these hours walks about on the map, which lies under this window. */
const ON_THE_MAP: Partial<Record<number, slgMonsterType>> = {
  [GuildActivity.GoldenPigs]: slgMonsterType.goldenPig,
  [GuildActivity.Clerks]: slgMonsterType.clerk,
};

/** The modes of the guild's world, with what is on today. */
export class VQGuildWorldModuleView extends FUIBase<UI_VQGuildWorldModuleView> {
  static override ui = UI_VQGuildWorldModuleView;

  protected override readonly follows = [
    EventName.HOURLY_TIME_SIGNAL,
    EventName.UI_TOP_PAGE_CHANGED,
    EventName.VQ_GUILD_INFO_CHANGE,
  ];

  private lastScroll = 0;

  override onAwake(): void {
    const { ui } = this;
    const red = VQReddotConst;
    const buttons = [
      [ui.m_btn_info, views.VQGuildWorldInfoView, red.guildFightInfo],
      [ui.m_btn_box, views.VQGuildLiuHeView, red.openBox],
      [ui.m_btn_skill, views.VQGuildWonderView, red.guildWonderSkill],
      [ui.m_btn_ruin, views.VQGuildRuinHuntView, red.guildRuinHunt],
    ] as const;
    // `offer` gets the reason against entering and the action as two functions, so the reason can
    // be asked for anew at any time.
    for (const [button, view, node] of buttons) {
      offer(
        this,
        button,
        () => whyNotEnter(view.uiName),
        () => open(view),
      );
      VQReddotManager.ins.bindReddot(button.m_red, node);
    }
    const { VQGuildWorldCaveView: cave } = views;
    offer(
      this,
      ui.m_btn_cave,
      () => whyNotEnter(cave.uiName),
      () => open(cave),
    );
    const { m_list_banner: banners } = ui;
    banners.on(ListEvent.SCROLL, this, this.onScroll);
    // A banner comes to rest at a full width: at 600 wide, 650 goes back to 600 and 950 goes on to
    // 1200.
    banners.scrollPane.restsAt = (x) => Math.round(x / banners.width) * banners.width;
  }

  /** `first` is the place of the activity whose banner comes first; else it is one that calls. */
  override onEnable(first = this.activities.findIndex(({ calls }) => calls)): void {
    closeWithoutGuild(this);
    const { ui } = this;
    // The banners must be filled before one can be scrolled to, and the dots before `onScroll`
    // marks one of them.
    this.redraw();
    ui.m_list_dot.numItems = this.activities.length;
    this.lastScroll = clock.now;
    timer.loop(STEP_MS, this, this.onAutoScrollBanner);
    // `findIndex` gives -1 if no activity calls; then the list stays where it is.
    if (first >= 0) ui.m_list_banner.scrollToView(first, false, true);
    this.onScroll();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { level_limit: needed = 0 } = VQGuildWorldCaveSettingTbl;
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
    ui.m_lab_cave.text = level < needed ? `漏风洞：团到 ${needed} 级能进` : "漏风洞：带上铲子";
    ui.m_list_banner.setData(this.activities, (activity, cell) => {
      const { name } = activity.tbl;
      cell.m_icon.url = activityURL(activity.tbl);
      cell.m_title.text = name;
      cell.m_lab_time.text = `${todayOf(activity)} · ${hoursOf(activity)}`;
      offer(
        this,
        cell,
        () => whyNotGo(activity),
        () => goTo(activity),
        (reason) => {
          // An activity that cannot be entered is darkened, and its red dot stays away even if it
          // calls.
          cell.m_icon.tint = reason ? colours.inTheDark : "#FFFFFF";
          cell.m_red.visible = activity.calls && !reason;
        },
      );
    });
  }

  private get activities(): readonly VqGuildActivityData[] {
    return VqGuildActivityManager.ins.activities;
  }

  onAutoScrollBanner(): void {
    const { m_list_banner: banners } = this.ui;
    const { scrollPane } = banners;
    if (scrollPane.isDragged) return;
    // A single banner has nowhere to turn, so the timer ends.
    if (banners.numItems === 1) return timer.clear(this, this.onAutoScrollBanner);
    // What calls him waits below a celebration.
    if (FGUIManager.ins.topPageName !== this.ui.name) this.lastScroll = clock.now;
    if (clock.now - this.lastScroll < BANNER_MS) return;
    this.lastScroll = clock.now;
    // After the last one comes the first.
    const next = (banners.firstItemInView + 1) % Math.max(1, banners.numItems);
    // With three banners and the last in view, (2 + 1) % 3 is 0. The `Math.max` keeps an empty
    // list from dividing by zero.
    banners.scrollToView(next, true, true);
  }

  onScroll(): void {
    this.lastScroll = clock.now; // one that he has turned to himself stays as long as any
    const { m_list_banner: banners, m_list_dot: dots } = this.ui;
    dots.selectedIndex = banners.firstItemInView;
    // With one banner the dots and the dragging would serve nothing.
    if (banners.numItems !== 1) return;
    dots.visible = false;
    banners.scrollPane.touchEffect = false;
  }
}

/** Where it walks about on the map now. */
function placeOf({ tbl }: VqGuildActivityData): number | undefined {
  // Activities outside the table have no kind and therefore no place.
  const kind = ON_THE_MAP[tbl.id];
  return kind && SLGArmyMgr.ins.getNearestOfKind(kind);
}

function whyNotGo(activity: VqGuildActivityData): Reason {
  const { id, uiName } = activity.tbl;
  // For those on the map the place counts first: with nobody there, the answer depends on whether
  // the hours are running. All others go by the common rule alone.
  if (!(id in ON_THE_MAP) || placeOf(activity)) return whyNotEnter(uiName);
  return activity.isRunning() ? "它们刚走开，过会儿又来" : "它们还没出门，到点再来";
}

function goTo(activity: VqGuildActivityData): void {
  // The place is looked up again at the tap, as it may have changed since the banner was drawn.
  const place = placeOf(activity);
  if (place) FakePlaySLGMgr.ins.leadTo(place);
  else JumpView.openNamed(activity.tbl.uiName);
}

/** On the days before the competition's first evening a guild has to sign up. */
function todayOf(activity: VqGuildActivityData): string {
  if (activity.tbl.id === GuildActivity.Competition && activity.isOpen()) {
    // The stage for signing up comes before the missed week; if neither applies, the day decides
    // as for the others.
    if (stageAt(ServerTime.serverTime) === Stage.SignUp) return "今天报名";
    if (VQGuildGVGMgr.ins.hasMissedWeek) return "这周没报名";
  }
  return activity.isDayOpen() ? "今天有" : "今天歇着";
}

/** Whoever comes at another hour reads when to come again. */
function hoursOf(activity: VqGuildActivityData): string {
  const { id, opentime, closetime, openweek, rest } = activity.tbl;
  if (!activity.isOpen()) return `开服第${firstDayOf(activity)}天起`;
  // Its guild chooses the hour.
  if (id === GuildActivity.Sandworm) return `每天 ${VQGuildWorldBossMgr.openTime.join(":")} 起`;
  const isDaily = openweek.length === 7;
  const days = isDaily ? "每天" : spokenDays(openweek);
  // Opening and closing times pair up by position, and the seconds are cut off: 19:30:00 becomes
  // 19:30.
  const hours = opentime.map((from, at) => `${from.slice(0, 5)} 到 ${closetime[at].slice(0, 5)}`);
  return `${rest > 0 ? "隔周" : ""}${days} ${hours.join("、")}`;
}

/** Some wait for their weekday or week, whatever the day on which the server has opened. */
function firstDayOf(activity: VqGuildActivityData): number {
  // Counts on from today until a day fits. With `typepara` 7 the search ends at day 21 at the
  // latest, and that day is returned even if none has fitted.
  let day = DateUtil.getKFDay();
  const last = activity.tbl.typepara + LONGEST_WAIT_DAYS;
  while (day < last && !activity.isDayOpen(DateUtil.getKFDaysTime(day))) day++;
  return day;
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}
