import { clock, timer } from "../../../../engine";
import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** From when it is seen the result takes so long to lie dark over the scene. */
const DARK_MS = 250;
/** A result that is long in coming gives the scene back all the same. */
const MOST_MS = 2000;

/** A scene comes back under the result of its draw: before it, its light and its buttons would flash. */
export function onceCovered(owner: object, comeBack: () => void): void {
  const end = clock.elapsed + MOST_MS;
  const look = () => {
    const result = FGUIManager.ins.getPanel(UINameConst.VQGachaRewardView.uiName)?.winShell;
    if (result && !result.isVeiled) timer.once(DARK_MS, owner, comeBack);
    else if (clock.elapsed >= end) comeBack.call(owner);
    else timer.frameOnce(1, owner, look);
  };
  timer.frameOnce(1, owner, look);
}
