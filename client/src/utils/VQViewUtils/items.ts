import { clamp, type UIObject } from "../../../../engine";
import { ResManager } from "../../manager/ResManager";

const BEST_GLOW = 8;
const BOX_WORDS = ["木", "铜铁", "银", "金", "玉"];

/** Quality 4 glows behind the icon, 5 to 8 also over it. */
export function setItemIconEff(
  iconBg: UIObject | null | undefined,
  icon: UIObject | null | undefined,
  quality: number,
): void {
  const glow = (loader: typeof icon, effect: string, least: number): void => {
    if (!loader || loader.isDisposed) return;
    if (quality >= least && quality <= BEST_GLOW) {
      ResManager.getFguiRes(loader, `${effect}${quality}`, `${effect}_${quality}`);
    } else {
      // The glow of the cell's last item may still be on its way.
      loader.tooltips = "";
      loader.icon = "";
    }
  };
  glow(iconBg, "VQEffectEquipIconBg", 4);
  glow(icon, "VQEffectEquipIcon", 5);
}

/** The picture of a reward box, by its rank from 1 to 5 or by a name such as "银宝箱". */
export function getCommonBoxIcon(icon: number | string, opened: boolean): string {
  const named = BOX_WORDS.findIndex((words) => words.includes(String(icon)[0])) + 1;
  const rank = clamp(named || Number(icon) || 1, 1, BOX_WORDS.length);
  return `dynamic/prop/chest${rank}${opened ? "Open" : ""}.png`;
}
