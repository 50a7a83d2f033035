import { FGUIManager } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";

/**
 * Whether he can go where something in the chat leads. A letter's bubble opens it in the middle of anything.
 * Tells him why not.
 */
export function mayFollow(intoScene: boolean): boolean {
  if (!FGUIManager.isSpecial2())
    return !intoScene || (JumpView.mayLeave() && JumpView.mayEnterScene());
  FloatEffect.upItems("需回到营地，探宝团进行处理");
  return false;
}
