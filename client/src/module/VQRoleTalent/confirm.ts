import { EventName } from "../../manager/EventName";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQRoleTalentMgr } from "./VQRoleTalentMgr";

export const RETURNS = "这将返还全部高级灵液，并清空当前支节点天赋的配置，是否继续？";

export function askFor(
  title: string,
  context: string,
  confirm: string,
  onConfirm: () => void,
): void {
  const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  question.title = title;
  question.context = context;
  question.btnConfirmName = confirm;
  question.btnCancelName = "再想想";
  question.type = 0;
  question.btnConfirmHandle = onConfirm;
  question.show();
}

export const askReset = (): void =>
  askFor("天赋重置确认", RETURNS, "重置", () => VQRoleTalentMgr.ins.resetBranches());
