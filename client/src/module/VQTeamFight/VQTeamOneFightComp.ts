/*
 * Leads a one-battle run from its first wave back to where the player came from. The wave is
 * played at once or when its event arrives, the settlement window follows it, and closing that
 * window decides the way back. If the team goes on, that is its hall; otherwise it is the entrance
 * for the room's kind.
 */
import { eTeambattleType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { TeamFight } from "./TeamFight";

/** A run of one battle, which begins where the hall ends. */
export class VQTeamOneFightComp extends TeamFight {
  override onSettlementClose(): void {
    if (!this.close()) return;
    // Read before onFightEnd, so that the way back still knows kind and land whatever that call
    // does to the room.
    const room = VQTeamCtrl.data.getRoom();
    const goesOn = VQTeamCtrl.onFightEnd();
    if (!room) return;
    if (goesOn) this.backTeamHallView();
    else this.backTeamMainView(room.type, room.mainland);
  }

  backTeamMainView(kind: eTeambattleType, land: number): void {
    if (kind === eTeambattleType.lingjing)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMainView, { args: land });
    else if (kind === eTeambattleType.elementLord)
      E.ins.event(EventName.VQ_TEAM_MAP_BOSS_MAIN_OPEN_CLOSE, true);
  }

  backTeamHallView(): void {
    this.openRoom();
  }

  protected override begin(): void {
    // Fetched ahead, they follow each other without a glimpse of the boss's window below.
    const { VQTeamMapBossSettlementView, VQTeamSettlementNPCCardView } = UINameConst;
    void FGUIManager.ins.preload(VQTeamMapBossSettlementView, VQTeamSettlementNPCCardView);
    // A false result means the wave could not be played yet; the next wave event then tries once
    // more.
    if (!this.playWave()) E.ins.once(EventName.VQ_TEAM_FIGHT_WAVE, this, this.playWave);
  }

  protected override onWaveShown(): void {
    this.popSettlementView();
  }
}
