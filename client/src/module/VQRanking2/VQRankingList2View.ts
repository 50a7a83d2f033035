/*
 * Shows a day ranking and a week ranking on two pages, each with its reward bands and a countdown
 * to its end. Opening asks for the day only; the week is asked for when its page is first shown
 * without data. Replies are filed by Period in own, and onStateChange draws the chosen page from
 * there, whether a page was turned or a reply came in. The list asked keeps page turns from
 * sending the same request again.
 */
import { eRankType } from "../../../message/enums";
import type { OneRankInfo } from "../../../message/game/OneRankInfo";
import { NUMBERS_A_RANKING, type Ranking, RankDataGS2C } from "../../../message/game/RankMsg";
import { UI_VQRankingList2View } from "../../../res/ui/VQRanking2";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQRankTbl } from "../../tbl";
import {
  dayStart,
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  timeOfDay,
  weekStart,
} from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";
import { showBand } from "../VQRanking/view/showBand";
import { VQRankItem } from "../VQRanking/view/VQRankItem";
import { VQRankingTblMgr } from "./VQRankingTblMgr";

const MOST_ROWS = 100;
const UP = "00:00:00";

enum Period {
  Day,
  Week,
}

/** A ranking of the day beside that of the week, with what each pays. */
export class VQRankingList2View extends FUIBase<UI_VQRankingList2View> {
  static override ui = UI_VQRankingList2View;

  /**
   * Indexed by Period, so the day has to come first.
   */
  ranks: [day: eRankType, week: eRankType] = [0, 0];
  _dayRankArr: OneRankInfo[] | undefined = undefined;
  _weekRankArr: OneRankInfo[] | undefined = undefined;
  _nextDayTime = 0;
  _nextWeekTime = 0;

  /**
   * The last reply for each Period, rows included. A gap means that nothing has come yet, and
   * onStateChange relies on that.
   */
  private readonly own: (Ranking | undefined)[] = [];
  /**
   * The types requested since the window was opened or last redrawn.
   */
  private asked: eRankType[] = [];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.onStateChange);
    this.ui.m_c2.onChanged(this, this.onStateChange);
  }

  override onEnable(ranks: [day: eRankType, week: eRankType]): void {
    this.ranks = ranks;
    this._dayRankArr = this._weekRankArr = undefined;
    // Empties both arrays in place. Otherwise the rows of the rankings shown before would appear
    // under the new ones, and a type asked for then would not be asked for again.
    this.own.length = this.asked.length = 0;
    E.ins.on(EventName.VQ_RANK_DATA_CHANGE, this, this.onRankData);
    this.refreshTimes();
    this.ask(ranks[Period.Day]);
    this.onStateChange();
  }

  protected override redraw(): void {
    // Forgotten first, or ask would skip both types. The old rows stay on screen until the replies
    // replace them.
    this.asked = [];
    this.refreshTimes();
    for (const type of this.ranks) this.ask(type);
  }

  private ask(type: eRankType): void {
    if (this.asked.includes(type)) return;
    this.asked.push(type);
    VQRankCtrl.RankDataC2GS([type, 1, MOST_ROWS]);
  }

  private refreshTimes(): void {
    const now = ServerTime.serverTime;
    const reset = timeOfDay(DateUtil.resetHour);
    // The reset hour moves the start of day and week. Each end is the start of the running period
    // plus its length, and the countdown shows 00:00:00 once it is reached.
    this._nextDayTime = dayStart(now, reset) + SECONDS_PER_DAY;
    this._nextWeekTime = weekStart(now, reset) + SECONDS_PER_WEEK;
    this.ui.m_day.until(this._nextDayTime, { format: DateUtil.getHMS_countdown, ended: UP });
    this.ui.m_week.until(this._nextWeekTime, { format: DateUtil.getDHMS_countdown, ended: UP });
  }

  private onRankData(reply: RankDataGS2C): void {
    // A look at the first places brings one row each, which is not this list.
    if (reply.rankIdArr.length > NUMBERS_A_RANKING) return;
    const [day, week] = this.ranks;
    const copy = new RankDataGS2C().copydata(reply);
    const ranking = copy.getRanking(copy.rankIdArr[0]);
    // wonderDayB and wonderWeekB are filed under day and week even if the window was opened with
    // other types. A reply that fits neither is dropped without drawing.
    if ([day, eRankType.wonderDayB].includes(ranking.rankId)) {
      this._dayRankArr = ranking.rows;
      this.own[Period.Day] = ranking;
    } else if ([week, eRankType.wonderWeekB].includes(ranking.rankId)) {
      this._weekRankArr = ranking.rows;
      this.own[Period.Week] = ranking;
    } else return;
    this.onStateChange();
  }

  private onStateChange(): void {
    const { ui } = this;
    const period: Period = ui.m_c1.selectedIndex;
    const type = this.ranks[period];
    ui.m_bands.setData(VQRankingTblMgr.getAllCfg(type), showBand);
    ui.m_ranks.m_scoreTitle.text = VQRankTbl.getCfg(type)?.valDesc ?? "";
    const ranking = this.own[period];
    if (ranking) ui.m_ranks.showRanking(ranking, Number, { onTap: VQRankItem.onClick });
    else {
      // Without a reply there is no own place to tell, so the own line is left out too.
      ui.m_ranks.show([], () => ({}), { own: false });
      if (period === Period.Week) this.ask(type);
    }
  }
}
