/*
 * Puts a question before an action that cannot simply be taken back. offerReset ties a button to
 * the reason against a reset, and resetBranches runs only once the player has confirmed.
 */
import { DC } from "../../manager/DataCenter";
import { type FUIBase, offer } from "../../manager/FGUI";
import type { UIObject } from "../../../../engine";
import { askToConfirm } from "../Tips/askToConfirm";
import { whyNoReset } from "./rules";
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

export function offerReset(view: FUIBase, button: UIObject): void {
  // A function, so that the talents are read when the reason is asked for, not when the button is
  // set up.
  const whyNot = () => whyNoReset(DC.selfVo.userRoleTalentData);
  offer(view, button, whyNot, askReset);
}

function askReset(): void {
  askFor("天赋重置确认", RETURNS, "重置", () => VQRoleTalentMgr.ins.resetBranches());
}
