import { timer, type UIText } from "../../../../../../engine";
import { ServerTime } from "../../../../utils/ServerTime";
import { stageTimeText } from "../../../../utils/stageTimeText";
import { VQCSTeamCCtrl } from "../../ctrl/VQCSTeamCCtrl";
import { getClientStageName } from "../../VQCSTeamCUtils";

interface StageLine {
  m_txt_season: UIText;
  m_txt_stage: UIText;
  m_txt_time: UIText;
}

/** Which season it is, its stage, and how long that still lasts. */
export function showStage({ m_txt_season, m_txt_stage, m_txt_time }: StageLine): void {
  const entry = VQCSTeamCCtrl.getMySvrData();
  const { clientStatus = 0, endTime = 0 } = entry?.timeInfo ?? {};
  m_txt_season.text = `第${entry?.season ?? 1}期`;
  m_txt_stage.text = getClientStageName(clientStatus);
  m_txt_time.text = endTime > 0 ? `还有${stageTimeText(endTime - ServerTime.serverTime)}` : "";
}

/** Runs at once and every second, until the page is closed. */
export function everySecond(page: object, tick: () => void): void {
  timer.loop(1000, page, tick);
  tick();
}
