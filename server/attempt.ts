import { faults } from "../engine/core";
import { Refusal, Refused } from "./refuse";

/** Runs a feature's code. Gives the reason if it refuses; a fault of its own is reported too. */
export function attempt(what: string, work: () => void): string | undefined {
  try {
    work();
    return undefined;
  } catch (failure) {
    if (failure instanceof Refusal) return failure.message;
    faults.report(failure, `server: ${what}`);
    return String(Refused.ServerFault);
  }
}
