/*
 * Hands out whatever `single` returns for the class, which declares no state.
 */
import { single } from "../../single";

export class AttributeMgr {
  static get ins(): AttributeMgr {
    return single(AttributeMgr);
  }
}
