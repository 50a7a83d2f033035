import type { UIObject } from "../../../../engine";
import type { PointLike } from "../../../../engine/core";
import type { UIInfo } from "./UIInfo";

/** Where the main view's buttons stand: a window grows out of the button that opens it. */
export class MainViewData {
  static readonly functionPosDic = new Map<string, PointLike>();

  static setFunctionCenterPos(uiName: string, { x, y }: PointLike): void {
    MainViewData.functionPosDic.set(uiName, { x, y });
  }

  /** For the tap on a button, before it opens the view. */
  static growFrom(button: UIObject, view: UIInfo | null): void {
    const centre = button.localToGlobal(button.width / 2, button.height / 2);
    if (view) MainViewData.setFunctionCenterPos(view.uiName, centre);
  }

  static getFunctionCenterPoint(uiName: string): PointLike | undefined {
    return MainViewData.functionPosDic.get(uiName);
  }
}
