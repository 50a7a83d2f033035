/** What the defeat screen and the power warning both show. */
import type { UIObject } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { signURL } from "../../../res/ui/VQCommon";
import type { VQFightSettlementFailItem2 } from "../../../res/ui/VQFightSettlementFail";
import { DC } from "../../manager/DataCenter";
import { VQPlayerLevelTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { titleLevelPicture } from "./VQBeStrongConfig";
import { VQBeStrongDataMgr } from "./VQBeStrongDataMgr";
import { AdviceState, type VQBeStrongItemBaseData } from "./VQBeStrongItemBaseData";

/** The row of `VQGamePanel` that leads to the title levels. */
export const TITLE_LEVEL_JUMP = 1213;
const MOST_COSTS = 2;

export function showAdvice(
  cell: VQFightSettlementFailItem2,
  advice: VQBeStrongItemBaseData,
  onGo: (jumpId: number) => void,
): void {
  const isForNow = advice.getState() === AdviceState.Recommended;
  cell.m_state.selectedPage = isForNow ? "now" : "listed";
  cell.set({ title: advice.tbl.note, icon: signURL(advice.jump.icon) });
  const text = advice.getDesc(false);
  cell.m_desc.set({ text, visible: text !== "" });
  cell.m_cost.hidesPrice = true;
  // What can be gained there all the same takes nothing of what he is out of.
  const takesNone = isForNow && !advice.checkCostEnough();
  cell.m_cost.show(takesNone ? [] : advice.costs.slice(0, MOST_COSTS));
  cell.m_btn_go.setClick(() => onGo(advice.jump.id));
}

/** He has titles by now, and one is left that would make him stronger. */
export const mayGainTitle = (): boolean =>
  DC.selfVo.cLv < VQPlayerLevelTbl.maxLevel &&
  VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PlayerLv);

export function showTitleLevel(ui: { m_lvName: UIObject; m_lvIcon: UIObject }): void {
  const { tbl } = VQBeStrongDataMgr.ins.getClvData();
  ui.m_lvName.text = tbl?.lv_name ?? "";
  ui.m_lvIcon.icon = tbl ? titleLevelPicture(tbl.player_lv) : "";
}
