import type { UIObject } from "../../../../engine";
import type { PointLike } from "../../../../engine/core";

/** Where the main view's buttons stand: a window grows out of the button that opens it. */
export class MainViewData {
  static readonly functionPosDic = new Map<string, PointLike>();
  private static tapped: PointLike | undefined = undefined;

  static setFunctionCenterPos(uiName: string, { x, y }: PointLike): void {
    MainViewData.functionPosDic.set(uiName, { x, y });
  }

  /** For the tap on a button: the window that `open` asks for grows out of it. */
  static growFrom(button: UIObject, open: () => unknown): void {
    MainViewData.tapped = button.localToGlobal(button.width / 2, button.height / 2);
    try {
      open();
    } finally {
      MainViewData.tapped = undefined;
    }
  }

  /** For the window manager. What that window opens at once, as a hint, is opened by others too. */
  static onAsked(uiName: string): void {
    const { tapped } = MainViewData;
    MainViewData.tapped = undefined;
    if (tapped) MainViewData.setFunctionCenterPos(uiName, tapped);
  }

  static getFunctionCenterPoint(uiName: string): PointLike | undefined {
    return MainViewData.functionPosDic.get(uiName);
  }
}
