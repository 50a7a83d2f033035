import { ServerTime } from "../../utils/ServerTime";

const WARNING_SECONDS = 3600;

/** A timed box calls in its last hour. */
export function isNearItsEnd(et: number): boolean {
  const left = et - ServerTime.serverTime;
  return left > 0 && left < WARNING_SECONDS;
}

/** When a box that is still to end begins to call, or stops. */
export const nextTurnOf = (et: number): number =>
  isNearItsEnd(et) ? et : et - WARNING_SECONDS + 1;
