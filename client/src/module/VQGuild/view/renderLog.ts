/*
 * Fills one row of the guild's log, with the sentence left to logText and the tap on the head to
 * opensCard.
 */
import type { unionLog } from "../../../../message/vq/unionData";
import type { LogRow } from "../../../../res/ui/VQGuild";
import { DateUtil } from "../../../utils/DateUitl";
import { opensCard } from "../../VQOtherPlayer/playerHead";
import { doerOf } from "./deeds";
import { logText } from "./logText";

export function renderLog(line: unionLog, cell: LogRow): void {
  cell.m_head.setOtherHead(line.headIcon, line.cLv, 0, line.tilte);
  opensCard(cell.m_head, doerOf(line));
  // Only the first word of the line is the name. The times below are seconds, multiplied for
  // DateUtil's milliseconds.
  [cell.m_name.text] = line.str.split(" ");
  cell.m_text.text = logText(line);
  cell.m_day.text = DateUtil.getDayTime(line.time * 1000);
  cell.m_hour.text = DateUtil.getHM(line.time * 1000);
}
