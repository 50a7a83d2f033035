import { UINameConst } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "./JumpView";

/**
 * To where a task is done. On the main screen itself nothing shows him that, so there its aim is told, with
 * `goal` in the place of its "{0}".
 */
export function leadTo(panel: number | null | undefined, aim = "", goal = 0): void {
  const view = JumpView.viewOf(panel ?? 0);
  if (!view || view === UINameConst.VQMainView)
    FloatEffect.upItems(aim.replace("{0}", String(goal)));
  if (view) JumpView.jump(panel!);
}
