/** What client and server both judge the cross-server arena by. */
import type { JJCData } from "../../../message/game/JJCMsg";
import { VQArenaCrossTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY } from "../../utils/calendar";

/** The places are read out before the day turns. */
const ROLL_CALL_SECONDS = 300;

type Tickets = Pick<JJCData, "left_count" | "recover_stamp">;

/** The free challenges as they are by now, and since when the next one grows. */
export function ticketsAt({ left_count, recover_stamp }: Tickets, now: number): Tickets {
  const { ticket_max = 0, ticket_time = 1 } = VQArenaCrossTbl.getCfg() ?? {};
  if (left_count >= ticket_max) return { left_count, recover_stamp: now };
  const grown = Math.max(Math.floor((now - recover_stamp) / ticket_time), 0);
  if (left_count + grown >= ticket_max) return { left_count: ticket_max, recover_stamp: now };
  return { left_count: left_count + grown, recover_stamp: recover_stamp + grown * ticket_time };
}

export function whyNoTicket(jjc: Tickets & Pick<JJCData, "day_buy_count">, now: number) {
  const { ticket_buytime = 0, ticket_max2 = 0 } = VQArenaCrossTbl.getCfg() ?? {};
  if (jjc.day_buy_count >= ticket_buytime) return "今日购买次数已用完";
  return ticketsAt(jjc, now).left_count >= ticket_max2 ? "请帖攒满了，先用几张" : undefined;
}

export function isTerraceOpen(now: number, dayBegin: number): boolean {
  return now < dayStart(now, dayBegin) + SECONDS_PER_DAY - ROLL_CALL_SECONDS;
}
