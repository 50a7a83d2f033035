import { ServerTime } from "../../utils/ServerTime";

const WARNING_SECONDS = 3600;

/** A timed box calls in its last hour. */
export function isNearItsEnd(et: number): boolean {
  const left = et - ServerTime.serverTime;
  return left > 0 && left < WARNING_SECONDS;
}
