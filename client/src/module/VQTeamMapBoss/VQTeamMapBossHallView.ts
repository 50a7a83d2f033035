import { UI_VQTeamMapBossHallView } from "../../../res/ui/VQTeamHall";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMapBossTbl } from "../../tbl";
import { markOdds } from "../VQTeam/markOdds";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { showHallOf } from "../VQTeamHall/showHallOf";
import { TeamHall } from "../VQTeamHall/TeamHall";

/** He stands behind the terrace, farther off than in his clearing. */
const BOSS_SCALE = 0.72;

/** The hall of a room that goes to the map's boss. */
export class VQTeamMapBossHallView extends TeamHall<UI_VQTeamMapBossHallView> {
  static override ui = UI_VQTeamMapBossHallView;

  protected override showFight(): void {
    const row = VQMapBossTbl.getCfg(VQTeamCtrl.data.getRoom()?.mainland ?? 0);
    if (!row) return;
    showHallOf(this.ui, row.name, row.readyroom_bg);
    this.group.refreshMonSpine(row.monster_show, row.monster_size * BOSS_SCALE);
    this.ui.m_list_kill.setData(row.reward, ([item, count], cell, at) => {
      cell.setData(item, count);
      markOdds(cell, row.reward_rate[at]);
    });
    SoundUtils.ins.enter(this, row.main_bgm);
  }
}
