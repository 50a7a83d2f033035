/*
 * Works out how a trial stands, for the trial page and for the red dot on its tab.
 */
import { isMet, UpgradeconditionTbl, VQAreaTaskTbl, type VQAreaTbl } from "../../tbl";
import { trialProgress } from "./rules";
import { isReached } from "./shownArea";
import { VQAreaCtr } from "./VQAreaCtr";

export function trialStatus(trial: VQAreaTaskTbl, area: VQAreaTbl) {
  const progress = trialProgress(trial, (...asked) => UpgradeconditionTbl.getDescNum(...asked));
  // False also while the progress is unknown, which is why `hasTrialReward` checks for that
  // separately.
  const claimed = VQAreaCtr.ins.progress?.trials.includes(trial.id) === true;
  // A measure already met does not count before the area itself is reached.
  return { progress, reached: isReached(area) && isMet(progress), claimed };
}

/** False until the server has told what has been claimed. */
export function hasTrialReward(area: VQAreaTbl): boolean {
  const isDue = (trial: VQAreaTaskTbl) => {
    const { reached, claimed } = trialStatus(trial, area);
    return reached && !claimed;
  };
  return VQAreaCtr.ins.progress !== undefined && VQAreaTaskTbl.getAllCfg(area.id).some(isDue);
}
