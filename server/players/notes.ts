import { eCmdType } from "../../client/message/commands";
import type { ServerCounter } from "../../client/message/enums";
import { noteTaskCount, tasksOf } from "../../client/src/module/VQDigTomb/rules";
import { furthestExploreEvent, VQMojinNoteAreaTbl } from "../../client/src/tbl";
import type { Player } from "../Player";

/** A deed counts in every area that is open: there is no way back into one that lies behind. */
export function countForNotes(player: Player, counter: ServerCounter, amount: number): void {
  const { data } = player;
  const reached = furthestExploreEvent(data);
  const open = VQMojinNoteAreaTbl.rows.filter((area) => area.specialId <= reached);
  for (const task of open.flatMap(tasksOf)) {
    const have = noteTaskCount(data, task);
    if (task.sub_type !== counter || have >= task.param2) continue;
    const count = Math.min(have + amount, task.param2);
    (data.moJinNote.tcDic[counter] ??= {})[task.param1] = count;
    player.push(eCmdType.mojinNoteCount, { numbers: [counter, task.param1, count] });
  }
}
