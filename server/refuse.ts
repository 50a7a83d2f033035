import { Refused } from "../client/message/enums";
import type { Reason } from "../client/message/reason";

export { Refused };

/** Ends a request that the rules do not allow. The frame turns it into the answer. */
export class Refusal extends Error {}

/**
 * Refuses the request at hand with a code, or with a sentence where the table has none. Nothing
 * is rolled back: a handler checks everything before it changes anything.
 */
export function refuse(reason: Refused | string): never {
  throw new Refusal(String(reason));
}

/** With the function of the rules that the player's button asks too. */
export function refuseIf(reason: Reason): void {
  if (reason) refuse(typeof reason === "object" ? reason.closed : reason);
}
