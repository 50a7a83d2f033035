/*
 * Fills the rules page once per opening with the tournament's times from the settings and the
 * prizes of each group.
 */
import { type GroupPrize, UI_VQGongFuRulePage } from "../../../res/ui/VQGongFu";
import { FUIBase } from "../../manager/FGUI";
import { VQGongFuGroupTbl, VQGongFuTbl } from "../../tbl";

const DAYS = ["", "周一", "周二", "周三", "周四", "周五", "周六", "周日"];
/**
 * Weekdays count from 1 for Monday, so [3, 20] reads 周三20点; the entry at index 0 just shifts the
 * list.
 */
const timeText = ([day, hour]: readonly number[]): string => `${DAYS[day]}${hour}点`;

/** How the week runs, and what the groups bring. */
export class VQGongFuRulePage extends FUIBase<UI_VQGongFuRulePage> {
  static override ui = UI_VQGongFuRulePage;

  override onEnable(): void {
    const { ui } = this;
    const row = VQGongFuTbl.getCfg();
    // Without settings the texts and the prize list stay as they are.
    if (!row) return;
    const { open_time, lock_time, fight_time, result_time, fight_max } = row;
    ui.m_words.text = row.player_describe;
    ui.m_times.text = [
      `${timeText(open_time)}开名单，按战力分区，不用报名`,
      `${timeText(lock_time)}封名单，对阵贴出来`,
      `${timeText(fight_time)}起点灯，三晚三区，${timeText(result_time)}前收灯`,
      `每赢一场累一点，赢满${fight_max}场下台歇着，不算输`,
      "没领的奖励，下周一寄到信箱",
    ].join("\n");
    ui.m_list.setData(VQGongFuGroupTbl.getAllCfg(), ({ name, reward }, cell: GroupPrize) => {
      cell.m_title.text = name;
      cell.m_rewards.show(reward);
    });
  }
}
