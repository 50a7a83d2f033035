import { CustomIndexEm, type CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";

/** Explains a screen once to every player: `type` is that of its tutorial. */
export function teachOnce(key: CustomKey, type: number): void {
  if (DC.getCustomData<number>(CustomIndexEm.Tessel, key)) return;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGamePlayTutorialView, {
    args: [type],
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
    completeCallback: () => DC.setCustomData(CustomIndexEm.Tessel, key, 1),
  });
}
