import { EventDispatcher } from "../../../engine/core";
import { single } from "../single";

declare global {
  var Event_E: E | undefined;
}

/** The one bus of the login script and the game; the page's scripts find it as `Event_E`. */
export class E extends EventDispatcher {
  static self: E | undefined;

  static get ins(): E {
    return single(E);
  }

  constructor() {
    super();
    E.self = globalThis.Event_E = this;
  }
}
