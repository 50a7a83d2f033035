/*
 * Shows the ladder's rewards on three tabs: weekly fights, grades and places. The tab controller
 * m_c1 picks which list refresh fills, and the grade and place tabs add a line for the player
 * himself. Rows are drawn by the free functions below, straight from the tables and the player's
 * record. Weekly rewards are the only ones claimed here, and the change of the record brings the
 * page back through refresh.
 */
import {
  type GradeRow,
  type PlaceRow,
  UI_VQLadderBattleRewardView,
  type WeekRow,
} from "../../../res/ui/VQLadderBattle";
import { enumStatus } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQLadderBattleRankRewardTbl, VQLadderBattleTbl, VQLadderBattleWeeklyTbl } from "../../tbl";
import { showRank } from "../kit/VQRankList";
import { tellTogether } from "../popup/tellTogether";
import { LadderMgr } from "./LadderMgr";
import { dueWeekly, stepOf } from "./rules";

/**
 * The values are the page indices of m_c1 and also the positions in WORDS, so all three must keep
 * the same order.
 */
enum Tab {
  Week = 0,
  Grade = 1,
  Place = 2,
}

/**
 * The types under which the reward table keeps its rows for grades and for places.
 */
const [GRADES, PLACES] = [1, 2];
/**
 * Styles 0 to 2 belong to the first three rows or places; everything after them shares this one.
 */
const PLAIN_STYLE = 3;
const UNRANKED_STYLE = 4;
const OPEN_BAND = 100;
const GRADE_NAME_LETTERS = 2;
const WORDS = ["没领的，周一早上寄到信箱", "换梯的时候按段位寄到信箱", "换梯的时候按名次寄到信箱"];
/**
 * Indexed by the state from showWeek: 0 not reached, 1 ready to claim, 2 claimed.
 */
const STATES = [enumStatus.def0, enumStatus.kelingqu, enumStatus.yilingqu];

/** What the ladder pays: for taking part, by grade and by place. */
export class VQLadderRewardView extends FUIBase<UI_VQLadderBattleRewardView> {
  static override ui = UI_VQLadderBattleRewardView;

  override onAwake(): void {
    // Only the chosen tab is filled, so changing tabs has to draw again.
    this.ui.m_c1.onChanged(this, this.refresh);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TIAN_TI_DATA_UPDATE, this, this.refresh)
      .on(EventName.LADDER_BATTLE_DATA_CHANGED, this, this.refresh)
      .on(EventName.LADDER_BATTLE_RANK_CHANGED, this, this.refresh);
    LadderMgr.inst.askRank();
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const tab: Tab = ui.m_c1.selectedIndex;
    ui.m_words.text = WORDS[tab];
    if (tab === Tab.Week) {
      const ids = VQLadderBattleWeeklyTbl.getAllCfg().map(({ id }) => id);
      ui.m_weeks.setData(ids, showWeek);
    } else if (tab === Tab.Grade) {
      ui.m_grades.setData(VQLadderBattleRankRewardTbl.getCfgListByType(GRADES), showGrade);
      this.showOwnGrade();
    } else {
      ui.m_places.setData(VQLadderBattleRankRewardTbl.getCfgListByType(PLACES), showPlace);
      this.showOwnPlace();
    }
  }

  private showOwnGrade(): void {
    const { ui } = this;
    const { duan_exp } = DC.selfVo.tiantiData;
    const group = stepOf(duan_exp)?.group ?? 0;
    ui.m_ownIcon.icon = LadderMgr.inst.getLadderGradeIcon(duan_exp);
    ui.m_ownName.text = LadderMgr.inst.getLadderGradeName(duan_exp);
    ui.m_ownRewards.show(VQLadderBattleRankRewardTbl.getLevelCfgByGroup(group)?.reward);
  }

  private showOwnPlace(): void {
    const { ui } = this;
    const { my_rank } = LadderMgr.inst.rank;
    // Places count from 1 and styles from 0: place 1 gives 0, place 3 gives 2, place 4 and place
    // 50 both give 3. Without a place it is 4.
    const style = my_rank > 0 ? Math.min(my_rank - 1, PLAIN_STYLE) : UNRANKED_STYLE;
    ui.m_rankStyle.selectedIndex = style;
    showRank(ui, my_rank);
    ui.m_rank.set({ text: String(my_rank), visible: my_rank > 0 });
    ui.m_ownName.text = my_rank > 0 ? `第${my_rank}名` : "还没上榜";
    ui.m_ownRewards.show(VQLadderBattleRankRewardTbl.getCfgByRank(my_rank)?.reward);
  }
}

function showWeek(id: number, cell: WeekRow): void {
  const row = VQLadderBattleWeeklyTbl.getCfg(id);
  if (!row) return;
  const { week_count, week_taken_arr } = DC.selfVo.tiantiData;
  // Capped at the target, so 12 fights towards 10 read as 10 of 10, and equality below is enough
  // to tell that the target is reached.
  const now = Math.min(week_count, row.fight_val);
  const isReached = now === row.fight_val;
  const claimed = isReached && week_taken_arr.includes(id);
  // Claimed counts only on top of reached, so the sum runs from 0 to 2 and fits both the
  // controller and STATES.
  const state = Number(isReached) + Number(claimed);
  cell.m_title.setVars({ target: row.fight_val });
  cell.m_progress.setVars({ now, total: row.fight_val });
  cell.m_rewards.show(row.reward, { claimed });
  cell.m_state.selectedIndex = state;
  cell.m_claim.show(STATES[state], claimWeeks);
}

/** One tap takes all that is due. */
const claimWeeks = (): void =>
  tellTogether(() =>
    dueWeekly(DC.selfVo.tiantiData).forEach(({ id }) => LadderMgr.inst.claimWeekly(id)),
  );

function showGrade(
  { group = 0, reward }: VQLadderBattleRankRewardTbl,
  cell: GradeRow,
  at: number,
): void {
  // The default in the parameters covers only undefined; this also turns null into group 0.
  const grade = group ?? 0;
  cell.m_style.selectedIndex = Math.min(at, PLAIN_STYLE);
  cell.m_icon.icon = LadderMgr.inst.getLadderGradeIconByGroup(grade);
  const { name = "" } = VQLadderBattleTbl.getCfgByGroupAndDan(grade, -1) ?? {};
  cell.m_grade.text = name.slice(0, GRADE_NAME_LETTERS);
  cell.m_rewards.show(reward);
}

function showPlace({ paiming, reward }: VQLadderBattleRankRewardTbl, cell: PlaceRow): void {
  const [first, last] = paiming ?? [0, 0];
  // A band of one place shows that place. A wider one passes 4, which is beyond the first three,
  // so it does not pass for one of them.
  showRank(cell, first === last ? first : PLAIN_STYLE + 1);
  cell.m_rank.text = placeText(first, last);
  cell.m_rewards.show(reward);
}

/** "1", "4-10", "100+" */
export function placeText(first: number, last: number): string {
  if (first === last) return String(first);
  // The start of the band alone decides: 50 to 200 reads "50-200", while 100 to 200 reads "100+".
  return first < OPEN_BAND ? `${first}-${last}` : `${OPEN_BAND}+`;
}
