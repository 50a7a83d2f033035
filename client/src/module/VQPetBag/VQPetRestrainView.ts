/*
 * A window without data: it names its layout and closes itself with the scale animation.
 */
import { UI_VQPetRestrainView } from "../../../res/ui/VQPetBag";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";

/** Which type beats which. */
export class VQPetRestrainView extends FUIBase<UI_VQPetRestrainView> {
  static override ui = UI_VQPetRestrainView;
  override drawCallOptimize = true;

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
