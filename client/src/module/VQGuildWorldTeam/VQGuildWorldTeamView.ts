/*
 * Lists the rallies and lets those with the right choose the daily times at which the guild
 * gathers by itself. A redraw collects the rallies afresh, turns to the list or to the search
 * page, and then draws the boxes with the times; in between, a timer sorts and draws the collected
 * list every second. A tap on a box sends the whole set of ticked times, not the one change, and
 * the ticks are left alone while such a request is unanswered.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { unionSLGType } from "../../../message/enums";
import { UI_VQGuildWorldTeamView } from "../../../res/ui/VQGuildWorldTeam";
import { isAsking } from "../../manager/ask";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildAssembleTbl } from "../../tbl";
import { dayStart, timeOfDay } from "../../utils/calendar";
import { FloatEffect } from "../floatText/FloatEffect";
import { GuildRight, hasRight } from "../VQGuild/rules/rights";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import { RallyList, SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import type { Rally } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { CALLED_BY_BELL } from "../VQGuildWorld/rules/targets";
import { showNextDrum, showRally, sortRallies } from "./rallyLook";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";

const SECOND = 1000;
const [SEARCH, RALLIES] = [0, 1];
/** What a guild can choose from beside the usual times, in seconds of the day. */
const EVENING = timeOfDay(22);

/** All rallies that gather, and the times at which the guild gathers by itself. */
export class VQGuildWorldTeamView extends FUIBase<UI_VQGuildWorldTeamView> {
  static override ui = UI_VQGuildWorldTeamView;
  protected override readonly follows = [
    EventName.VQ_SLG_MASS_CHANGE,
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    EventName.VQ_SLG_AUTO_MASS_SET_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_GUILD_MEMBER_REFRESH, // his position may be another
  ];

  private readonly massInfoList: Rally[] = [];

  override onAwake(): void {
    this.ui.m_btn_search.onClick(this, this.onSearch);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    timer.loop(SECOND, this, this.refreshListView);
    this.redraw();
  }

  protected override redraw(): void {
    this.refreshList();
    this.showTimes();
  }

  refreshListView(): void {
    const { ui } = this;
    // The timer also ticks on the search page, where there is no list to draw.
    if (ui.m_c1.selectedIndex !== RALLIES) return;
    sortRallies(this.massInfoList);
    ui.m_c2.selectedIndex = Number(this.massInfoList.length === 0);
    ui.m_list.setData(this.massInfoList, (rally, cell) => showRally(this, rally, cell));
  }

  /** To the nearest monster on the map; its tip tells what can be done. */
  onSearch(): void {
    const point = SLGArmyMgr.ins.getNearestMonster(CALLED_BY_BELL, unionSLGType.monster);
    // Without a target the panel stays open under the notice; it closes only when there is
    // somewhere to lead him.
    if (!point) return FloatEffect.upItems("大家伙们还没出门");
    this.close();
    FakePlaySLGMgr.ins.leadTo(point);
  }

  private refreshList(): void {
    // The manager adds to the array it is handed, so without the emptying each redraw would list
    // the rallies once more.
    this.massInfoList.length = 0;
    SLGMassMgr.ins.getMassInfoList(RallyList.All, this.massInfoList);
    // The page has to be set before the list is drawn, because refreshListView returns at once on
    // any page but RALLIES.
    this.ui.m_c1.selectedIndex = this.massInfoList.length > 0 ? RALLIES : SEARCH;
    this.refreshListView();
  }

  private showTimes(): void {
    const { ui } = this;
    const mayChoose = hasRight(VQGuildMgr.ins.selfUserData?.position, GuildRight.Works);
    // Today's and tomorrow's 20:30 both come down to 73800 here and tick one box.
    const chosen = chosenTimes();
    ui.m_rule.text = mayChoose ? "点一下，换个时辰" : "时辰由团长和副团长定";
    // The boxes stand as he has tapped them until the last tap is answered.
    const isAwaited = isAsking(SLGMassMgr.ins, eCmdType.unionMassSet);
    // The set keeps 22:00 from standing twice should it be a usual time as well. The comparison is
    // by number, since a plain sort goes by text and would put 7200 behind 45000.
    const times = [...new Set([...usualTimes(), EVENING])].toSorted(ascending);
    ui.m_times.setData(times, (time, box) => {
      box.title = hourOf(time);
      if (!isAwaited) box.selected = chosen.includes(time);
      box.touchable = mayChoose;
      // Box and time share their index, so the ticks of all boxes are read back at the tap: 12:30
      // off, 20:30 and 22:00 on gives [73800, 79200].
      box.setClick(() => choose(times.filter((_, at) => ui.m_times.cells[at].selected)));
    });
    showNextDrum(ui.m_time);
  }
}

const ascending = (a: number, b: number) => a - b;

/**
 * Without the table row there are no usual times, and the evening one is offered alone.
 */
const usualTimes = (): number[] =>
  (VQGuildAssembleTbl.getCfg(1)?.autoopentime ?? []).map(([hour, minute]) =>
    timeOfDay(hour, minute),
  );

/** The server tells today's and tomorrow's; each stands for a time of every day. */
const chosenTimes = (): number[] => [
  ...new Set(SLGMassMgr.ins._unionMassSets.map((time) => time - dayStart(time))),
];

function choose(times: number[]): void {
  // The notice does not stop the request: an empty set is sent as well and means that the guild no
  // longer gathers by itself.
  if (times.length === 0) FloatEffect.upItems("这下没人击鼓了");
  SLGMassMgr.ins.sendUnionMassSet(times);
}

function hourOf(time: number): string {
  // 32700 seconds are 545 minutes, which reads 9:05; the hour is not padded, and odd seconds are
  // dropped.
  const minutes = Math.floor(time / 60);
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, "0")}`;
}
