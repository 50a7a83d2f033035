/*
 * Fills the shared team hall for a fight against the map's boss: background, name, monster, prizes
 * and music follow from the row that the room's mainland points to. The prizes have a method of
 * their own, so that a change in the first reward redraws them and leaves the monster and the
 * music alone.
 */
import { UI_VQTeamMapBossHallView } from "../../../res/ui/VQTeamHall";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQMapBossTbl } from "../../tbl";
import { ownCard } from "../VQTeam/ownCard";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { showCard } from "./showCard";
import { showHallOf } from "../VQTeamHall/showHallOf";
import { TeamHall } from "../VQTeamHall/TeamHall";

/** He stands behind the terrace, farther off than in his clearing. */
const BOSS_SCALE = 0.72;

/** The hall of a room that goes to the map's boss. */
export class VQTeamMapBossHallView extends TeamHall<UI_VQTeamMapBossHallView> {
  static override ui = UI_VQTeamMapBossHallView;

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED, this, this.showPrizes);
  }

  protected override showFight(): void {
    const row = VQMapBossTbl.getCfg(VQTeamCtrl.data.getRoom()?.mainland ?? 0);
    // Without a room the id is 0; with no row the hall keeps what it shows.
    if (!row) return;
    showHallOf(this.ui, row.name, row.readyroom_bg);
    this.group.refreshMonSpine(row.monster_show, row.monster_size * BOSS_SCALE);
    this.showPrizes();
    SoundUtils.ins.enter(this, row.main_bgm);
  }

  private showPrizes(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (room) showCard(this.ui, this.ui.m_list_kill, ownCard(room));
  }
}
