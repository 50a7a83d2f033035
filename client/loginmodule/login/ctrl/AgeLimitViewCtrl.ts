import { single } from "../../../src/single";
import { LoginE, OPEN_AGE_LIMIT } from "../event/LoginE";
import { AgeLimitView } from "../view/AgeLimitView";

/** Tells a minor whom the server has sent away when to come again. */
export class AgeLimitViewCtrl {
  static get ins(): AgeLimitViewCtrl {
    return single(AgeLimitViewCtrl);
  }

  private view: AgeLimitView | undefined;

  init(): void {
    LoginE.ins.on(OPEN_AGE_LIMIT, this, this.open);
  }

  private open(): void {
    (this.view ??= new AgeLimitView()).popup();
  }
}
