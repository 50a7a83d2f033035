/** What the lucky wheels and the server both judge by. */
import { VQTurntableTimeTbl } from "../../tbl";

export enum Wheel {
  Lucky = 1,
  Voucher = 2,
}

/** The voucher wheel has room for the first ten. */
export const WHEEL_SLOTS: Record<Wheel, number> = { [Wheel.Lucky]: 12, [Wheel.Voucher]: 10 };
/** The wheels' ticket; `tCount` of the recharge record follows its stock. */
export const TICKET = 130;

/** The draws that come on top with the `made`th one: those of its own step, else of the steady first. */
export function bonusDraws(made: number): number {
  const step = VQTurntableTimeTbl.rows.find(({ need }) => need === made);
  const steady = VQTurntableTimeTbl.getCfg(1);
  return step?.time ?? (steady && made % steady.need === 0 ? steady.time : 0);
}
