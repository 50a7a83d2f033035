import type { slgMassInfo } from "../../../../message/vq/unionWorld";
import { single } from "../../../single";

/** @standIn What the guild's map holds. */
export class VQGuildSLGDataMgr {
  static get ins(): VQGuildSLGDataMgr {
    return single(VQGuildSLGDataMgr);
  }

  isHasGuildData = false;
  /** The war of the guilds goes on. */
  isGVGOpen = false;

  /** The rallies of the guild, by their guids. */
  slgMassInfoMap: Record<string, slgMassInfo | undefined> | undefined = undefined;

  /** `VQ_SLG_GET_SLGINFO_SUCCESS` tells of the answer. */
  sendSLGInfoRequire(): void {}

  sendGVGInfo(): void {}
}
