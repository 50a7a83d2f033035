import { enumStatus, FunctionOpenType, ServerCounter } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { isMet, VQActivetaskTbl, VQPlayerLevelTbl, VQWeekTaskTbl } from "../../../tbl";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { TaskMainCtrl } from "../../VQTask/TaskMainCtrl";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** The daily and the weekly tasks and boxes that are earned and not claimed. */
export class VQDailyTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Daily;
  protected override readonly triggers = [
    EventName.ACTIVE_TASK_DATA_CHANGE,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.FUNCTION_OPEN,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { idArr, numArr, weekIdArr, weekNumArr } = DC.selfVo.activeData;
    const { STORYEXP, WEEKEXP } = DC.selfVo.currency;
    const [daily, weekly] = [VQActivetaskTbl.getAllCfg(), VQWeekTaskTbl.getAllCfg()];
    this.setCount(VQReddotConst.taskDaily, countDue(daily, idArr, numArr, STORYEXP));
    this.setCount(VQReddotConst.taskWeekly, countDue(weekly, weekIdArr, weekNumArr, WEEKEXP));
  }
}

/** A task of the title is done, or all are claimed and the next title can be taken. */
export class VQPlayerLvRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PlayerLv;
  protected override readonly triggers = [
    EventName.PLAYER_DATA_TASK_CHANGE,
    EventName.VQ_REFRESH_PLAYER_DATA,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
  ];

  override realRefresh(): void {
    const { cLv, playerData } = DC.selfVo;
    const left = playerData.taskArr.filter(({ status }) => status !== enumStatus.yilingqu);
    const mayRise = left.length === 0 && cLv < VQPlayerLevelTbl.maxLevel;
    const done = left.filter((task) => isMet(TaskMainCtrl.getMax(task)));
    this.setCount(VQReddotConst.playerLv, mayRise || done.length);
  }
}

/** A box goes by the period's points, a task by its counter. */
function countDue(
  rows: readonly Pick<VQWeekTaskTbl, "id" | "type" | "max" | "openID">[],
  claimed: readonly number[],
  progress: readonly number[],
  points: number,
): number {
  return rows.filter(({ id, type, max, openID }) => {
    const reached = type === ServerCounter.WeeklyBox ? points : (progress[type] ?? 0);
    return reached >= max && !claimed.includes(id) && VQFunctionOpenMgr.ins.isOpen(openID ?? 0);
  }).length;
}
