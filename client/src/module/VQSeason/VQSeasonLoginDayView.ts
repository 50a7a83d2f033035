/*
 * Lists the season's login gifts, one row per day, and claims those that are ready. A refresh
 * counts the days on which the player came, derives the state of each row from that count and the
 * record of claimed days, and gives each cell the same list of due days, so one tap claims them
 * all.
 */
import { UI_VQSeasonLoginDayView } from "../../../res/ui/VQSeason";
import { eCmdType } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { VQSeasonLogindayTbl } from "../../tbl";
import { showPack } from "./packCell";
import { daysCome, loginDayState, PassState } from "./rules";
import { SeasonView } from "./SeasonView";
import { VQSeasonNet } from "./VQSeasonNet";
import { RulePage } from "./VQSeasonRuleAllData";

/** A gift for each day on which the player has come. */
export class VQSeasonLoginDayView extends SeasonView<UI_VQSeasonLoginDayView> {
  static override ui = UI_VQSeasonLoginDayView;
  override blockOther = true;
  protected override readonly rulePage = RulePage.LoginDay;
  protected override readonly title = "登录礼";

  _refresh(): void {
    const { logindayArr, medal } = DC.selfVo.seasonData;
    const days = daysCome(medal);
    const rows = VQSeasonLogindayTbl.getAllCfg().filter((row) => row.season_id === this.seasonId);
    this.ui.m_days.text = `这一季来了${days}天`;
    // Used for the due list and again for the cells, so that what a cell shows and what a tap
    // claims follow from the same data.
    const stateOf = (row: VQSeasonLogindayTbl) => loginDayState(logindayArr, days, row);
    // The days themselves are sent here, not the ids of the rows.
    const due = rows.filter((row) => stateOf(row) === PassState.CanReceive).map(({ day }) => day);
    this.ui.m_list.setData(rows, (row, cell) =>
      showPack(cell, `第${row.day}天`, row.reward, stateOf(row), () => this.claim(due)),
    );
  }

  private claim(due: readonly number[]): void {
    // While the lock is held further taps do nothing, so the same days are not asked for twice.
    if (this._msgLock.isLock) return;
    this._msgLock.addLock();
    VQSeasonNet.claimAll(eCmdType.season_loginDay, due);
  }
}
