/*
 * Once `init` has run, OPEN_PRECINCT on the login bus shows the server choice; its view is built
 * at the first opening and reused.
 */
import { single } from "../../../src/single";
import { LoginE, OPEN_PRECINCT } from "../event/LoginE";
import { PrecinctView } from "../view/PrecinctView";

/** The server choice. */
export class PrecinctViewCtrl {
  static get ins(): PrecinctViewCtrl {
    return single(PrecinctViewCtrl);
  }

  private view: PrecinctView | undefined;

  init(): void {
    LoginE.ins.on(OPEN_PRECINCT, this, this.open);
  }

  private open(): void {
    (this.view ??= new PrecinctView()).showView();
  }
}
