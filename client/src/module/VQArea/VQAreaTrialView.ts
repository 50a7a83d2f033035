import { UI_VQAreaTrialView } from "../../../res/ui/VQArea";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { isMet, UpgradeconditionTbl, VQAreaTaskTbl } from "../../tbl";
import { leadTo } from "../jump/leadTo";
import { bossPicture } from "../VQMap/chapters";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { leaveMaps } from "./leaveMaps";
import { AreaAction, trialProgress } from "./rules";
import { isReached, NOT_REACHED, shownArea } from "./shownArea";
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
    const { progress: held } = VQAreaCtr.ins;
    const isClaimed = ({ id }: VQAreaTaskTbl) => held?.trials.includes(id) === true;
    this.ui.m_boss.url = bossPicture(area.showBossId);
    this.ui.m_score.visible = held !== undefined;
    this.ui.m_score.setVars({ score: scoreOf(trials.filter(isClaimed)), total: scoreOf(trials) });
    this.ui.m_list.setData(held ? trials : [], (trial, cell) => {
      const progress = trialProgress(trial, (...asked) => UpgradeconditionTbl.getDescNum(...asked));
      const status = { reached: isReached(area) && isMet(progress), claimed: isClaimed(trial) };
      const onGo = () => {
        leaveMaps();
        leadTo(trial.jump_id, trial.task_desc);
      };
      cell.m_desc.text = trial.task_desc;
      cell.m_bar.max = progress[1];
      cell.m_bar.value = Math.min(...progress);
      cell.m_rewards.show(trial.reward, { claimed: status.claimed });
      const claim = () => VQAreaCtr.ins.getArea3(AreaAction.ClaimTrial, trial.id);
      cell.m_claim.show(status, claim, isReached(area) ? { onGo } : { why: NOT_REACHED });
    });
  }
}
