import { UI_VQQinLingRewardPreview } from "../../../../res/ui/VQQinLing";
import { FUIBase } from "../../../manager/FGUI";

/** How the examiner counts and pays. */
export class VQQinLingRewardPreview extends FUIBase<UI_VQQinLingRewardPreview> {
  static override ui = UI_VQQinLingRewardPreview;
}
