/*
 * Lists the selected area's trials with their progress, rewards and claim buttons, and adds up the
 * score of those claimed. Opening the page selects the area on the server and draws at once from
 * what `VQAreaCtr` holds; `redraw` takes everything afresh from there and from `trialStatus`.
 */
import { UI_VQAreaTrialView } from "../../../res/ui/VQArea";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAreaTaskTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { JumpView } from "../jump/JumpView";
import { leadTo } from "../jump/leadTo";
import { bossPicture } from "../VQMap/chapters";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { leaveMaps } from "./leaveMaps";
import { AreaAction } from "./rules";
import { isReached, NOT_REACHED, shownArea } from "./shownArea";
import { trialStatus } from "./trials";
import { VQAreaCtr } from "./VQAreaCtr";

const scoreOf = (trials: readonly VQAreaTaskTbl[]) =>
  trials.reduce((sum, { score }) => sum + score, 0);

export class VQAreaTrialView extends FUIBase<UI_VQAreaTrialView> {
  static override ui = UI_VQAreaTrialView;
  protected override readonly follows = [EventName.VQ_AREA_PROGRESS_CHANGE, ...CONDITION_EVENTS];

  override onEnable(): void {
    VQAreaCtr.ins.getArea3(AreaAction.Select, shownArea().id);
    this.redraw();
  }

  protected override redraw(): void {
    const area = shownArea();
    const trials = VQAreaTaskTbl.getAllCfg(area.id);
    // Undefined until the server has told what is claimed. Till then the list stays empty and the
    // score hidden, so no trial is offered as unclaimed by mistake.
    const { progress: held } = VQAreaCtr.ins;
    const isClaimed = (trial: VQAreaTaskTbl) => trialStatus(trial, area).claimed;
    this.ui.m_boss.url = bossPicture(area.showBossId);
    this.ui.m_score.visible = held !== undefined;
    this.ui.m_score.setVars({ score: scoreOf(trials.filter(isClaimed)), total: scoreOf(trials) });
    this.ui.m_list.setData(held ? trials : [], (trial, cell) => {
      const { progress, ...status } = trialStatus(trial, area);
      // The jump is checked before anything closes: if it is refused, the player keeps this
      // window. A trial without a jump id skips the check and leaves `leadTo` its description.
      const onGo = () => {
        if (trial.jump_id && !JumpView.mayJump(trial.jump_id)) return;
        leaveMaps();
        leadTo(trial.jump_id, trial.task_desc);
      };
      cell.m_desc.text = trial.task_desc;
      // What he has is capped at what is needed: 12 of 10 shows as 10/10 and a full bar.
      const [have, need] = [Math.min(...progress), progress[1]];
      cell.m_bar.set({ max: need, value: have });
      cell.m_bar.text = `${StringUtils.convertNum(have)}/${StringUtils.convertNum(need)}`;
      cell.m_rewards.show(trial.reward, { claimed: status.claimed });
      const claim = () => VQAreaCtr.ins.getArea3(AreaAction.ClaimTrial, trial.id);
      // In an area not yet reached, the button gets the reason instead of a way to go.
      cell.m_claim.show(status, claim, isReached(area) ? { onGo } : { why: NOT_REACHED });
    });
  }
}
