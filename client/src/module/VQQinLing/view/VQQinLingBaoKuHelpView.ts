/*
 * Binds the vault's help page to the panel base and adds no behaviour.
 */
import { UI_VQQinLingBaoKuHelpView } from "../../../../res/ui/VQQinLing";
import { FUIBase } from "../../../manager/FGUI";

/** How the vault works. */
export class VQQinLingBaoKuHelpView extends FUIBase<UI_VQQinLingBaoKuHelpView> {
  static override ui = UI_VQQinLingBaoKuHelpView;
}
