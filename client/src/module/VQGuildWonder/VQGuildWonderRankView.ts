/*
 * Shows two rankings as tabs, with a table of prizes beside them, and reads a ranking from the
 * server when its tab is shown without one. showTab is the hub: it draws the ranking that is held,
 * or asks for it. The reply arrives through VQ_RANK_DATA_CHANGE in onRankData, which stores it and
 * calls showTab again. An undefined ranking thus means "not read yet", and redraw puts both back
 * to that.
 */
import { eRankType } from "../../../message/enums";
import { NUMBERS_A_RANKING, type RankDataGS2C, type Ranking } from "../../../message/game/RankMsg";
import { UI_VQGuildWonderRankView } from "../../../res/ui/VQGuildWonder";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildWonderRankTbl, VQGuildWonderSettingTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showRank } from "../kit/VQRankList";
import { VQRankCtrl } from "../VQRanking/VQRankCtrl";

const SHOWN_PLACES = 100;

/**
 * The values are page numbers of m_c1, so their order must stay that of its pages: Day is 0, Week
 * is 1.
 */
enum Tab {
  Day,
  Week,
}

/** Who has laid the most bricks, today and this week, and what the places bring. */
export class VQGuildWonderRankView extends FUIBase<UI_VQGuildWonderRankView> {
  static override ui = UI_VQGuildWonderRankView;

  _dayRankArr: Ranking | undefined = undefined;
  _weekRankArr: Ranking | undefined = undefined;

  private get tab(): Tab {
    return this.ui.m_c1.selectedIndex;
  }

  private get ranking(): Ranking | undefined {
    return this.tab === Tab.Day ? this._dayRankArr : this._weekRankArr;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.makeFullScreen();
    ui.m_c1.onChanged(this, this.onTabChanged);
    ui.m_c2.onChanged(this, this.showTab);
    ui.m_img_day.onClick(this, () => this.onChange(Tab.Day));
    ui.m_img_week.onClick(this, () => this.onChange(Tab.Week));
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_RANK_DATA_CHANGE, this, this.onRankData);
    this.redraw();
  }

  /** What has been read is of another day, perhaps. */
  protected override redraw(): void {
    // Both are dropped, not just the shown one, so that a change of tab asks anew as well.
    this._dayRankArr = this._weekRankArr = undefined;
    this.showTab();
  }

  private onChange(tab: Tab): void {
    this.ui.m_c1.selectedIndex = tab;
  }

  /** Until its own places are read it must not show those of the other tab. */
  private onTabChanged(): void {
    if (!this.ranking) this.ui.m_list_rank.show([], () => ({}), { own: false });
    this.showTab();
  }

  private showTab(): void {
    const { ui, tab, ranking } = this;
    const isDay = tab === Tab.Day;
    const settings = VQGuildWonderSettingTbl.getCfg(1);
    ui.m_lab_least.text = `满${(isDay ? settings?.daily_point : settings?.week_point) ?? 0}点有奖`;
    ui.m_list_reward.setData(VQGuildWonderRankTbl.getAllCfg(), (row, cell) => {
      // A row with rank [4, 10] reads "4-10"; one for a single place, [1, 1], keeps what showRank
      // has drawn.
      const [first, last] = row.rank;
      showRank(cell, first);
      if (last > first) cell.m_rank.text = `${first}-${last}`;
      cell.m_rewards.show(isDay ? row.rank_reward1_show : row.rank_reward2_show);
    });
    if (ranking) ui.m_list_rank.showRanking(ranking, StringUtils.convertNum);
    else
      VQRankCtrl.RankDataC2GS([
        isDay ? eRankType.wonderDayA : eRankType.wonderWeekA,
        1,
        SHOWN_PLACES,
      ]);
  }

  private onRankData(reply: RankDataGS2C): void {
    // A look at the first places brings one row each, which is not this list.
    if (reply.rankIdArr.length > NUMBERS_A_RANKING) return;
    // Takes the first of the given types that the reply holds, so that the A or the B ranking of a
    // period can fill the same tab.
    const read = (...types: eRankType[]) => {
      const type = types.find((one) => reply.rankIdArr.includes(one));
      return type === undefined ? undefined : reply.getRanking(type);
    };
    const [day, week] = [
      read(eRankType.wonderDayA, eRankType.wonderDayB),
      read(eRankType.wonderWeekA, eRankType.wonderWeekB),
    ];
    if (!day && !week) return;
    // A reply about one period leaves what is held of the other.
    this._dayRankArr = day ?? this._dayRankArr;
    this._weekRankArr = week ?? this._weekRankArr;
    // If the reply is for the hidden tab alone, showTab could find the shown one still unread and
    // ask for it a second time.
    if (this.tab === Tab.Day ? day : week) this.showTab();
  }
}
