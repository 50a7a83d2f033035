/*
 * Fills a small window with one poster's picture, name, asked level, powers and rewards, all from
 * the row whose id it is opened with.
 */
import { BOSS_POSTER, posterURL, UI_VQDailyWantedTipsView } from "../../../res/ui/VQDailyWanted";
import { FUIBase } from "../../manager/FGUI";
import { VQDailyWantedTbl, VQPlayerLevelTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { monsterPicture, posterPicture } from "./pictures";
import { needFightOf } from "./rules";

/** What one poster asks for and pays. */
export class VQDailyWantedTipsView extends FUIBase<UI_VQDailyWantedTipsView> {
  static override ui = UI_VQDailyWantedTipsView;

  static readonly getUIPicByMonsterId = monsterPicture;

  override onEnable(id: number): void {
    const { ui } = this;
    const row = VQDailyWantedTbl.getCfg(id);
    // An id without a row closes the window before anything is drawn.
    if (!row) return this.close();
    ui.m_paper.url = posterURL(row.ifBoss ? BOSS_POSTER : 0);
    ui.m_icon.url = posterPicture(row);
    ui.m_name.text = row.name;
    ui.m_level.m_value.text = VQPlayerLevelTbl.getCfg(row.playerLevel)?.lv_name ?? "";
    ui.m_power.m_value.text = StringUtils.convertNum(needFightOf(row) ?? 0);
    // A boss cannot be skipped, so a sentence stands here in place of the power from which a
    // monster is caught without a fight.
    ui.m_quick.m_value.text = row.ifBoss
      ? "只能当面较量"
      : `战力 ${StringUtils.convertNum(row.killPower)}`;
    ui.m_rewards.show(row.reward);
  }
}
