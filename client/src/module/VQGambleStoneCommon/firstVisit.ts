/*
 * Opens a tutorial unless the player's custom data already holds a mark under the given key.
 */
import { CustomIndexEm, type CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { onceSeen } from "../popup/attention";

/** Explains a screen once to every player: `type` is that of its tutorial. */
export function teachOnce(key: CustomKey, type: number): void {
  if (DC.getCustomData<number>(CustomIndexEm.Tessel, key)) return;
  const { VQGamePlayTutorialView: tutorial } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(tutorial, {
    args: [type],
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
    // The mark is set in the callback handed to onceSeen, not on opening, so a tutorial that fails
    // to open can come again.
    completeCallback: (view) =>
      onceSeen(tutorial, view, () => DC.setCustomData(CustomIndexEm.Tessel, key, 1)),
  });
}
