import { TaskType } from "../../../message/enums";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { game } from "../../game";
import { type Progress, UpgradeconditionTbl, VQTaskTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";

/** The main line's tasks. */
export class TaskMainCtrl {
  /** What a task has, and what it needs. */
  static getMax({ curId, val }: Pick<NewTaskData, "curId" | "val">): Progress {
    const row = VQTaskTbl.getCfg(curId);
    if (!row) return [0, 0];
    if (row.achieve_type === TaskType.Count || row.achieve_type === TaskType.Count2)
      return [val, row.param2];
    if (row.achieve_type === TaskType.FuncOpen)
      return [Number(isFunctionOpen(row.param1)), row.param1];
    return UpgradeconditionTbl.getDescNum(row.sub_type, row.param1, row.param2);
  }
}

declare module "../../game" {
  interface Game {
    TaskMainCtrl: typeof TaskMainCtrl;
  }
}
game.TaskMainCtrl = TaskMainCtrl;
