import { type AreaProgress, eCmdType, fromJson } from "../../../message/commands";
import { VQ_AreaData } from "../../../message/vq/VQExploreChapterGS2C";
import { ask } from "../../manager/ask";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { VQAreaTbl } from "../../tbl";
import { AreaAction } from "./rules";

/** The area that the area window shows, and what the player has claimed and bought in all of them. */
export class VQAreaCtr {
  static get ins(): VQAreaCtr {
    return single(VQAreaCtr);
  }

  curSelectTbl: VQAreaTbl | undefined;
  progress: AreaProgress | undefined;
  /** The area whose pages have asked for the progress last. */
  private asked = 0;

  constructor() {
    GSMIns.onRecord(VQ_AreaData, this, () => E.ins.event(EventName.VQ_AREA_PROGRESS_CHANGE));
    GSMIns.onGranted(eCmdType.area_3, this, ({ value1: [, progress] }) => {
      this.progress = fromJson(progress);
      E.ins.event(EventName.VQ_AREA_PROGRESS_CHANGE);
    });
    E.ins.on(EventName.STATE_RENEWED, this, this.onStateRenewed);
  }

  /** `id` is an area, or the trial or gift that the action names. */
  getArea3(type: AreaAction, id: number): void {
    if (type === AreaAction.Select) this.asked = id;
    const isQuery = type === AreaAction.Select || type === AreaAction.MoveOn;
    ask(this, eCmdType.area_3, { value: [type, id], parallel: isQuery });
  }

  /** The record does not hold the progress. */
  private onStateRenewed(isComplete: boolean): void {
    if (!isComplete && this.asked) this.getArea3(AreaAction.Select, this.asked);
  }
}
