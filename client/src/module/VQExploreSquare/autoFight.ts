/** Whether a square's boss is fought without a tap. */
import { CustomIndexEm } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";

/** How long the player is in another window before he counts as away. Celebrations go by themselves sooner. */
export const AWAY_MS = 8000;

const INDEX = CustomIndexEm.VQSquareBossAutoFight;

export const isAutoFightOn = (): boolean => DC.getCustomData(INDEX, String(INDEX)) === 1;

export function setAutoFight(isOn: boolean): void {
  DC.setCustomData(INDEX, String(INDEX), Number(isOn));
}
