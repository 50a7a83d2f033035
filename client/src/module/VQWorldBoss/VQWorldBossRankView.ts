/*
 * Shows the damage rankings of the day and the week, or the rewards their places bring, as two tab
 * controllers choose. Opening asks for both rankings in one request; the replies come in through
 * VQ_RANK_DATA_CHANGE and are kept by type, so that a tab change only redraws. On the rewards page
 * a timer counts down to the end of the chosen period.
 */
import { timer, type UIObject } from "../../../../engine";
import { eRankType } from "../../../message/enums";
import type { OneRankInfo } from "../../../message/game/OneRankInfo";
import { NUMBERS_A_RANKING, type RankDataGS2C } from "../../../message/game/RankMsg";
import { type HarmRow, UI_VQWorldBossRankView } from "../../../res/ui/VQWorldBoss";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQWorldBossRewardDailyTbl, VQWorldBossRewardWeekTbl } from "../../tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  timeOfDay,
  weekStart,
} from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showRank } from "../kit/VQRankList";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { type RankData, VQRankCtrl } from "../VQRanking/VQRankCtrl";

/**
 * Day first, then week: m_days, ends and the pair of reward tables in redraw use the same index,
 * so the order must change in all of them together.
 */
const TYPES = [eRankType.userWorldBossDayRank, eRankType.userWorldBossWeekRank];
const SHOWN_PLACES = 100;
/**
 * The style from fourth place on: places 1 to 3 have 0 to 2 for themselves.
 */
const PLAIN_STYLE = 3;
const UNRANKED_STYLE = 4;
enum Style {
  Ranking = 0,
  Rewards = 1,
}

/** The damage of the day and of the week, and what the places bring. */
export class VQWorldBossRankView extends FUIBase<UI_VQWorldBossRankView> {
  static override ui = UI_VQWorldBossRankView;

  /** By ranking: what was read last, so that a change of tabs asks for nothing. */
  _tmpData: Partial<Record<eRankType, RankData>> = {};
  /** When day and week end. */
  private ends = [0, 0];

  private get day(): number {
    return this.ui.m_days.selectedIndex;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_style.onChanged(this, this.redraw);
    ui.m_days.onChanged(this, this.redraw);
    [ui.m_day0, ui.m_day1].forEach((button, at) =>
      button.onClick(this, () => (ui.m_days.selectedIndex = at)),
    );
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_RANK_DATA_CHANGE, this, this.onRankData);
    this.inquire();
    this.redraw();
  }

  /** A new day has new places, and on Monday so has the week. */
  protected override inquire(): void {
    this._tmpData = {};
    this.findEnds();
    // Both rankings travel in one flat list, each as its type followed by 1 and 100.
    VQRankCtrl.RankDataC2GS(TYPES.flatMap((type) => [type, 1, SHOWN_PLACES]));
  }

  /** Other screens ask for rankings too, or for a first place alone: what is whole stays as it is. */
  private onRankData(reply: RankDataGS2C): void {
    const copy = reply.copyOne();
    for (const type of TYPES) {
      // rankIdArr is flat, with the type at the head of each group. Testing the position keeps
      // another number in a group, such as a place, from being mistaken for a type.
      const isThere = copy.rankIdArr.some((id, at) => at % NUMBERS_A_RANKING === 0 && id === type);
      const data = VQRankCtrl.getRankData(copy, type);
      const held = this._tmpData[type]?.userArr.length ?? 0;
      // A reply of exactly one row does not replace a held list of two or more. With 100 rows held
      // and one arriving, the 100 stay; an empty or a longer list is taken.
      if (isThere && (data.userArr.length !== 1 || held <= 1)) this._tmpData[type] = data;
    }
    this.redraw();
  }

  private findEnds(): void {
    const begin = timeOfDay(DateUtil.resetHour);
    const now = ServerTime.serverTime;
    this.ends = [dayStart(now, begin) + SECONDS_PER_DAY, weekStart(now, begin) + SECONDS_PER_WEEK];
  }

  protected override redraw(): void {
    const { ui, day } = this;
    // Stops the countdown before the page is chosen, since only the rewards page starts it again.
    timer.clearAll(this);
    if (ui.m_style.selectedIndex === Style.Ranking) return this.showRanking();
    const rows = [VQWorldBossRewardDailyTbl, VQWorldBossRewardWeekTbl][day].getCfgs();
    ui.m_rewardList.setData(rows, ({ rank: [first, last], reward }, cell) => {
      // A range such as 4 to 10 is passed as 4, the first place that showHarm draws in the plain
      // style.
      showRank(cell, first === last ? first : PLAIN_STYLE + 1);
      cell.m_rank.text = first === last ? String(first) : `${first}-${last}`;
      cell.m_rewards.show(reward);
    });
    timer.loop(1000, this, this.refreshTime);
    this.refreshTime();
  }

  private showRanking(): void {
    const data = this._tmpData[TYPES[this.day]];
    // Until the first reply for this tab there is nothing to draw; onRankData redraws once it has
    // come.
    if (!data) return;
    const { m_rankList, m_myRank } = this.ui;
    m_myRank.visible = true;
    m_rankList.setData(data.userArr, (row, cell, at) => {
      cell.m_style.selectedIndex = 1;
      showHarm(cell, row, at + 1);
    });
    // selfRank counts from 0, so a value of -1 becomes place 0, which is drawn as unranked.
    showHarm(m_myRank, data.myInfo, data.selfRank + 1);
    m_myRank.m_style.selectedIndex = 1;
    // Must follow showHarm, which has just written the name from myInfo.
    m_myRank.m_name.text = DC.selfVo.nickname;
  }

  private refreshTime(): void {
    const { day } = this;
    // The ends are worked out only in inquire, so this can fall to zero or below while the panel
    // stays open; the text then rests at 00:00:00.
    const left = this.ends[day] - ServerTime.serverTime;
    const text = day === 0 ? DateUtil.getHMS_countdown(left) : DateUtil.getDHMS_countdown(left);
    this.ui.m_endTime.text = left > 0 ? text : "00:00:00";
  }
}

type Line = UIObject &
  Pick<HarmRow, "m_place" | "m_rank" | "m_rankStyle" | "m_head" | "m_name" | "m_score">;

/** `place` from 1; 0 for one who is not ranked. */
function showHarm(cell: Line, row: OneRankInfo, place: number): void {
  // Place 1 gives style 0, place 7 gives min(6, 3) = 3, and place 0 gives 4.
  cell.m_rankStyle.selectedIndex = place > 0 ? Math.min(place - 1, PLAIN_STYLE) : UNRANKED_STYLE;
  showRank(cell, place);
  cell.m_name.text = row.nickname;
  cell.m_score.text = StringUtils.convertNum(row.value1);
  cell.m_head.setOtherHead(row.headIcon, row.cLv, 0, 0, row.sex);
  opensCard(cell, row.username, row.fName);
}
