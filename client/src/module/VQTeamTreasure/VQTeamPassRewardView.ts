/*
 * Lists the first-time rewards of one dungeon depth, a row for each score with its claim button.
 * `onEnable` fixes land and depth; `refresh` reads the state of each row from `VQTeamCtrl`, and
 * `redraw` repeats it so that claimed rewards change their look.
 */
import { eTeambattleType } from "../../../message/enums";
import { UI_VQTeamPassRewardView } from "../../../res/ui/VQTeamTreasure";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { FirstRewardState } from "../VQTeam/TeamRewards";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamTreasure } from "./VQTeamTreasure";

const { lingjing } = eTeambattleType;

/** What each grade of a dungeon pays when it is reached for the first time. */
export class VQTeamPassRewardView extends FUIBase<UI_VQTeamPassRewardView> {
  static override ui = UI_VQTeamPassRewardView;

  protected override readonly follows = [EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED];

  private rules!: VQTeamTreasure;

  override onEnable([land, difficulty]: readonly [land: number, difficulty: number]): void {
    this.rules = new VQTeamTreasure(land, difficulty);
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { rules, ui } = this;
    const { mainLand, fightType, row } = rules;
    // Without a table row the name is blank and the list empty.
    ui.m_name.text = row?.name ?? "";
    ui.m_list.setData(row?.first_reward ?? [], (reward, cell, at) => {
      // Rewards are stored from score 1 on: the third entry, index 2, belongs to score 3.
      const score = at + 1;
      const state = VQTeamCtrl.getFirstRewardState(lingjing, mainLand, fightType, score);
      cell.m_grade.m_c1.selectedIndex = rules.getScoreIndex(score);
      cell.m_title.text = `走过${score}关`;
      cell.m_note.text = rules.getScoreStr(score);
      cell.m_rewards.show(reward, { claimed: state === FirstRewardState.Claimed });
      const status = {
        reached: state !== FirstRewardState.NotAttained,
        claimed: state === FirstRewardState.Claimed,
      };
      // The request names land and depth but no score, whichever row is pressed.
      cell.m_claim.show(status, () => VQTeamCtrl.rTeamFirstReward(lingjing, mainLand, fightType));
    });
  }
}
