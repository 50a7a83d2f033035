import type { TeamMate } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { mateRecord } from "./rules";

/**
 * The team chapters, whose teams have the same records as those against the guild boss.
 * @standIn only the player's own record is there.
 */
export class VQTeamChapterMgr {
  static makeTeamUserInfoForLocalPlayer(): TeamMate {
    return mateRecord(DC.selfVo);
  }
}
