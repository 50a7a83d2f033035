import { single } from "../../../single";

/** Scatters rewards tagged "vq_drop" in the exploration world. Without that world they only float. */
export class DropMgr {
  static get ins(): DropMgr {
    return single(DropMgr);
  }
}
