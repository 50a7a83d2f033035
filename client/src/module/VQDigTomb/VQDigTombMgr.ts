/*
 * Sends the claims for tasks and areas, writes the server's answers into DC.selfVo.moJinNote and
 * then announces them to the windows. The constructor registers the listeners, so they exist only
 * once an instance has been made.
 */
import { eCmdType, fromJson } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { NoteAction } from "./rules";

/** Keeps the notes' counters and claims current. */
export class VQDigTombMgr {
  static get ins(): VQDigTombMgr {
    return single(VQDigTombMgr);
  }

  constructor() {
    GSMIns.onGranted(eCmdType.mojinNoteCount, this, ({ value2: [, kind, area, count] }) => {
      // The first count of a kind creates its dictionary; a later one replaces the area's number
      // and is not added to it.
      (DC.selfVo.moJinNote.tcDic[kind] ??= {})[area] = count;
      E.ins.event(EventName.VQ_MO_JIN_NOTE_REFRESH);
    }).onGranted(eCmdType.mojinNote, this, ({ value1: [, note, inv] }) => {
      DC.selfVo.moJinNote.copydata(fromJson(note));
      // Note and bag are both updated before the event goes out, so listeners see them in step.
      DC.onInventoryData(fromJson(inv));
      E.ins.event(EventName.VQ_MO_JIN_NOTE_REFRESH);
    });
  }

  claimTask(areaId: number, taskId: number): void {
    ask(this, eCmdType.mojinNote, { value: [NoteAction.Task, areaId, taskId] });
  }

  claimArea(areaId: number): void {
    ask(this, eCmdType.mojinNote, { value: [NoteAction.Area, areaId] });
  }
}
