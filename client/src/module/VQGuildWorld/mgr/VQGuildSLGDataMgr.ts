import { single } from "../../../single";

/** @standIn What the guild's map holds. */
export class VQGuildSLGDataMgr {
  static get ins(): VQGuildSLGDataMgr {
    return single(VQGuildSLGDataMgr);
  }

  isHasGuildData = false;

  /** `VQ_SLG_GET_SLGINFO_SUCCESS` tells of the answer. */
  sendSLGInfoRequire(): void {}

  sendGVGInfo(): void {}
}
