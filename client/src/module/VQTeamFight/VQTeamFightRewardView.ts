/*
 * Tells the team that a wave is won, with the grade and the prizes reached so far, and closes
 * itself after a moment. The run waits for this page: `goOn` is kept on opening and called from
 * `onDisable`, whichever way it closes.
 */
import { timer } from "../../../../engine";
import { UI_VQTeamFightRewardView } from "../../../res/ui/VQTeamFight";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQTeamTreasureMonTbl, VQTeamTreasureTbl } from "../../tbl";
import { markOdds } from "../VQTeam/markOdds";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamData } from "../VQTeam/VQTeamData";
import { realmCard, type TeamLuck } from "./rules";

const SHOWN_MS = 2600;

/** A wave has been won: what the team's cards are worth by now. It goes by itself. */
export class VQTeamFightRewardView extends FUIBase<UI_VQTeamFightRewardView> {
  static override ui = UI_VQTeamFightRewardView;
  override closesOnMask = true;

  private goOn: (() => unknown) | undefined;

  override onEnable([wave, goOn]: [wave: number, goOn: () => unknown]): void {
    const { ui } = this;
    this.goOn = goOn;
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    const row = VQTeamTreasureMonTbl.getCfg(cfg?.monster_room_id ?? 0);
    const grade = VQTeamCtrl.getScoreIndex(wave, row?.minScore ?? []);
    // Only a treasure dungeon with a cost is graded; other runs get the plain words and no prizes.
    const isRated = cfg instanceof VQTeamTreasureTbl && cfg.cost.length > 0;
    // `grade` is an index that falls below 0 while no grade is reached, so the card is asked for
    // with one more: index 2 asks for 3.
    const prizes = isRated ? realmCard(cfg, grade + 1, teamLuck()) : [];
    ui.m_title.title = `第${wave}波 过了`;
    ui.m_grade.text =
      isRated && grade >= 0 ? `评级 ${VQTeamData.scoreName[grade]}` : "歇口气，接着走";
    ui.m_words.visible = prizes.length > 0;
    ui.m_rewards.show(
      prizes.map(([item, count]) => [item, count]),
      { each: (cell, at) => markOdds(cell, prizes[at][2]) },
    );
    ui.m_ani_in.play();
    E.ins.on(EventName.VQ_TEAM_ROOM_INVALID, this, () => this.close());
    timer.once(SHOWN_MS, this, () => this.close());
  }

  override onDisable(): void {
    const { goOn } = this;
    // Emptied first, so that the run is told to go on just once.
    this.goOn = undefined;
    goOn?.();
  }
}

/**
 * Without a room, none of the three bonuses counts.
 */
function teamLuck(): TeamLuck {
  const room = VQTeamCtrl.data.getRoom();
  return {
    isLucky: room !== undefined && VQTeamCtrl.hasLuck(room),
    isDouble: Boolean(room?.doubleUser),
    hasMate: room !== undefined && VQTeamCtrl.hasBuffSameFamily(room.GUID),
  };
}
