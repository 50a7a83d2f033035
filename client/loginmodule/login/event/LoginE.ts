import { EventDispatcher } from "../../../../engine/core";
import { single } from "../../../src/single";

/** On `E`: the register screen is to close. */
export const CLOSE_ZHUCE = "close_zhuce";
/** On `LoginE`: the notices have arrived. */
export const CLOSENOTICE = "CLOSENOTICE";
/** On `LoginE`, like all that follow: a notice has been opened for the first time. */
export const NOTICE_READ = "NOTICE_READ";
/** With whether the agreements are accepted. */
export const PRIVACY_CHANGED = "PRIVACY_CHANGED";
/** With the record of the server that the player has picked. */
export const PRECINCT_CHOSEN = "PRECINCT_CHOSEN";
export const OPEN_NOTICE = "OPEN_NOTICE";
export const OPEN_PRECINCT = "OPEN_PRECINCT";
export const OPEN_AGE_NOTICE = "OPEN_AGE_NOTICE";
export const OPEN_AGE_LIMIT = "OPEN_AGE_LIMIT";

/** The bus that only the login screens hear. */
export class LoginE extends EventDispatcher {
  static get ins(): LoginE {
    return single(LoginE);
  }
}

declare module "../../../src/manager/E" {
  interface Payloads {
    [CLOSE_ZHUCE]: [];
  }
}
