import { timer, type UIText } from "../../../../engine";
import { ServerTime } from "../../utils/ServerTime";
import { stageTimeText } from "../../utils/stageTimeText";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

/** Counts down to the end of the stage, as long as the page is open. */
export function runStageTime(page: { ui: { m_txt_time: UIText } }): void {
  const tick = () => {
    const left = VQGongFuCtrl.inst.data.endTime - ServerTime.serverTime;
    page.ui.m_txt_time.text = stageTimeText(left);
  };
  timer.loop(1000, page, tick);
  tick();
}
