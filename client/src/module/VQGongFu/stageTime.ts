import { timer, type UIText } from "../../../../engine";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

export function stageTimeText(left: number): string {
  if (left <= 0) return "00:00";
  if (left > SECONDS_PER_DAY) return DateUtil.getDH_countdown(left, "d天h小时");
  if (left > SECONDS_PER_HOUR) return DateUtil.getHMS_countdown(left, "h小时m分钟");
  return DateUtil.getMS_countdown(left, "m:s");
}

/** Counts down to the end of the stage, as long as the page is open. */
export function runStageTime(page: { ui: { m_txt_time: UIText } }): void {
  const tick = () => {
    const left = VQGongFuCtrl.inst.data.endTime - ServerTime.serverTime;
    page.ui.m_txt_time.text = stageTimeText(left);
    if (left <= 0) timer.clear(page, tick);
  };
  timer.loop(1000, page, tick);
  tick();
}
