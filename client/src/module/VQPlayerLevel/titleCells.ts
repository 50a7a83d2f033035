/*
 * Fills the cells of the title pages from table rows and task data. The show functions look up a
 * row by its id and write its texts, icon and state into the cell they are given; they keep
 * nothing themselves, so a page calls them again whenever its data changes. A privilege or
 * function without a row leaves its cell untouched, while a task without one is still drawn, with
 * fallbacks.
 */
import type { UIObject } from "../../../../engine";
import type { NewTaskData } from "../../../message/game/PlayerLevelMsg";
import { signURL } from "../../../res/ui/VQCommon";
import type { FunctionCell, PrivilegeCell, TitleTaskRow } from "../../../res/ui/VQPlayerLevel";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import {
  type AttrPair,
  VQFunctionOpenTbl,
  VQGamePanelTbl,
  type VQPlayerLevelTbl,
  VQPrivilegeTbl,
  VQTaskTbl,
} from "../../tbl";
import { edgesOf, VQAreaFuncItemKey } from "../VQAreaFunc/VQAreaFuncData";
import { progressText } from "../VQTask/goalRow";
import { goTo } from "../VQTask/goTo";
import { GoalState } from "../VQTask/rules";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";
import { isClaimed } from "./levelUpTasks";

const FUNCTION_ICONS = "dynamic/icon/VQfunctionIcon/";

export const backgroundOf = (title: VQPlayerLevelTbl): string =>
  `dynamic/ui/VQArea/bg_id_${title.back_pic}.png`;

/** Each attribute that either title gives, with what it is now and then. */
export function propSteps(
  title: VQPlayerLevelTbl,
  next: VQPlayerLevelTbl,
): [now: AttrPair, then: AttrPair][] {
  // The union of both key sets keeps an attribute that only one title has, with 0 on the other
  // side. ATK 100 followed by ATK 150 and HP 20 gives ATK 100 to 150 and HP 0 to 20.
  const [now, then] = [new Map(title.prop), new Map(next.prop)];
  return [...new Set([...now.keys(), ...then.keys()])].map((key) => [
    [key, now.get(key) ?? 0],
    [key, then.get(key) ?? 0],
  ]);
}

export function showPrivilegeBtnTip(cell: UIObject, name: string): void {
  E.ins.event(EventName.VQ_AREA_FUNC_OPEN_OR_CLOSE_VIEW, {
    ...edgesOf(cell),
    areaTbl: null,
    otherData: { key: VQAreaFuncItemKey.other_desc, gap: 0, col: 1 },
    name,
    icon: "",
    checkShow: null,
  });
}

/** Gives the row that it has shown. */
export function showPrivilege(cell: PrivilegeCell, id: number): VQPrivilegeTbl | undefined {
  const row = VQPrivilegeTbl.getCfg(id);
  if (!row) return undefined;
  cell.m_qualityC.selectedIndex = row.privilegeQuality;
  cell.m_name.text = row.privilegeName;
  cell.m_lv.text = row.privilegeLv ?? "";
  cell.setClick(() => showPrivilegeBtnTip(cell, row.desc));
  return row;
}

/**
 * Undefined means that no row has this id and that the cell still shows what it showed before.
 */
export function showFunction(cell: FunctionCell, id: number): VQFunctionOpenTbl | undefined {
  const row = VQFunctionOpenTbl.getCfg(id);
  if (!row) return undefined;
  cell.m_icon_fun.icon = FUNCTION_ICONS + row.icon;
  cell.m_txt_name.text = row.desc;
  return row;
}

/** `claim` is also the tap on the row, in any state. */
export function showTitleTask(
  cell: TitleTaskRow,
  task: NewTaskData,
  reached: boolean,
  claim: () => void,
): void {
  const row = VQTaskTbl.getCfg(task.curId);
  const claimed = isClaimed(task);
  // Claimed is asked first, since a claimed task is usually reached as well and would otherwise be
  // offered again.
  const state = claimed ? GoalState.Received : reached ? GoalState.CanReceive : GoalState.GoTo;
  cell.m_c1.selectedIndex = state;
  // Without a row the direction falls to 0, and where no panel row gives an icon the sign is that
  // of tasks.
  cell.m_icon.icon = signURL(VQGamePanelTbl.getCfg(row?.direction ?? 0)?.icon ?? "tasks");
  cell.m_txt_desc.text = row?.desc ?? "";
  cell.m_count.text = progressText(TaskMainCtrl.getMax(task), state);
  cell.m_btn.show({ reached, claimed }, claim, {
    onGo: () => goTo(row?.direction ?? null, row?.desc),
    titles: { claimable: "完成", claimed: "已完成" },
  });
  cell.setClick(claim);
}
