import type { PointLike } from "../../../../engine/core";

/** Where the main view's buttons stand: a window grows out of the button that opens it. */
export class MainViewData {
  static readonly functionPosDic = new Map<string, PointLike>();

  static setFunctionCenterPos(uiName: string, { x, y }: PointLike): void {
    MainViewData.functionPosDic.set(uiName, { x, y });
  }

  static getFunctionCenterPoint(uiName: string): PointLike | undefined {
    return MainViewData.functionPosDic.get(uiName);
  }
}
