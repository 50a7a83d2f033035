import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import type { VQMainView } from "../view/VQMainView";

/** Its first use opens the main screen. */
export class VQMainCtrl {
  static get ins(): VQMainCtrl {
    return single(VQMainCtrl);
  }

  view: VQMainView | undefined = undefined;
  /** Fails when the screen's files do not come. */
  readonly opened = new Promise<void>((resolve, reject) => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainView, {
      completeCallback: (view) => {
        this.view = view as VQMainView;
        resolve();
      },
      openErrorBack: () => reject(new Error("the main screen did not open")),
    });
  });

  /** The view handles the tap itself. */
  onFightClick(): void {}
}
