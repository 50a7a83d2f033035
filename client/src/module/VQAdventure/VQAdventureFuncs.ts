import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { ask } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQAdventureTbl } from "../../tbl";

/** @standIn The small encounters on the way. Each is told in its own words, and counts as played. */
export class VQAdventureFuncs {
  static play(id: number): void {
    const { dialogGroupId } = VQAdventureTbl.getCfg(id) ?? {};
    if (dialogGroupId) E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, dialogGroupId]);
    ask(VQAdventureFuncs, eCmdType.adventureOpera, { value: [id, 1] });
  }
}
