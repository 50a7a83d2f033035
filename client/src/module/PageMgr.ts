import { single } from "../single";
import { VQPetDescMainCtrl } from "./VQPetDesc/VQPetDescMainCtrl";

/** Makes the controllers of the windows with tabs, once, at start-up. A feature adds its own here. */
export class PageMgr {
  static get ins(): PageMgr {
    return single(PageMgr);
  }

  readonly petDescCtrl = new VQPetDescMainCtrl();
}
