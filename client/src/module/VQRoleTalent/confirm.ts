import { DC } from "../../manager/DataCenter";
import { FloatEffect } from "../floatText/FloatEffect";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQRoleTalentMgr } from "./VQRoleTalentMgr";

export const RETURNS = "这将返还全部高级灵液，并清空当前支节点天赋的配置，是否继续？";

export function askFor(
  title: string,
  context: string,
  confirm: string,
  onConfirm: () => void,
): void {
  askToConfirm(context, onConfirm, { title, yes: confirm, no: "再想想" });
}

export function askReset(): void {
  const { subTalentArr } = DC.selfVo.userRoleTalentData;
  if (subTalentArr.length === 0) return FloatEffect.upItems("支节点还没有点过");
  askFor("天赋重置确认", RETURNS, "重置", () => VQRoleTalentMgr.ins.resetBranches());
}
