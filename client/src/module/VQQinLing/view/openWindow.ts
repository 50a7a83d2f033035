import { enumWindowAniType, FGUIManager, type UIInfo } from "../../../manager/FGUI";

/** One of the trial's windows, over the screen from which it is asked for. */
export function openWindow(view: UIInfo, args?: unknown): void {
  FGUIManager.ins.createOrOpenPanel2(view, { args, showAni: enumWindowAniType.Scale });
}
