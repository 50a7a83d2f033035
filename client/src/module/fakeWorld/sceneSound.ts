import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";

/** Rows of the table of sounds. He hears them for hours: they are softer than the same in a window. */
export enum SceneSound {
  Beaten = 10181,
  Chest = 10182,
  Loot = 10183,
}

/** Only while the player sees the hero on his way. */
export function playInScene(id: SceneSound): void {
  const { VQMainView, VQRogueBattleView } = UINameConst;
  const { topPageName: top } = FGUIManager.ins;
  if (top === VQMainView.uiName || top === VQRogueBattleView.uiName)
    SoundUtils.ins.playSoundById(id);
}
