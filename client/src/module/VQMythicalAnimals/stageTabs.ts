/*
 * Labels a stage tab and picks its two pictures by kind, type and state: "Blood", 2 and state 1
 * give img_bloodBtn2_1.
 */
import { itemURL } from "../../../../engine";
import type { StageTab } from "../../../res/ui/VQMythicalAnimals";

/** A tab of the bloodlines or the talents. */
export function showStageTab(tab: StageTab, kind: "Blood" | "Talent", type: number): void {
  const art = (state: number) =>
    itemURL(`VQMythicalAnimals${kind}Res`, `img_${kind.toLowerCase()}Btn${type}_${state}`);
  tab.title = `${type}阶`;
  tab.icon = art(1);
  tab.selectedIcon = art(0);
}
