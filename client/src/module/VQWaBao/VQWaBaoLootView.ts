/*
 * Lists the rewards a plot can draw from, read from the map's row and the drop table. Plots in
 * special2Point have a single entry for each dig; the others have one for each dig and one for
 * reaching the bottom, which is the chest's for those in special1Point. The words below name the
 * dig totals that bring extra gains and the total reached.
 */
import { UI_VQWaBaoLootView } from "../../../res/ui/VQWaBao";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreEventWaBaoTbl, VQRaterewardRandomTbl } from "../../tbl";
import { totalOf } from "./rules";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

/** What a plot may give. */
export class VQWaBaoLootView extends FUIBase<UI_VQWaBaoLootView> {
  static override ui = UI_VQWaBaoLootView;

  override onEnable([mapId, gridId]: [mapId: number, gridId: number]): void {
    const row = VQExploreEventWaBaoTbl.getCfg(mapId);
    if (!row) return;
    const isBox = row.special1Point.includes(gridId);
    const loot: [title: string, drops: number][] = row.special2Point.includes(gridId)
      ? [["每一铲", row.reward5]]
      : [
          ["每一铲", row.reward1],
          isBox ? ["挖到底，开箱子", row.reward4] : ["挖到底", row.reward2],
        ];
    this.ui.m_list.setData(loot, ([title, drops], cell) => {
      cell.m_title.text = `${title}，得其中一样`;
      cell.m_list.show(VQRaterewardRandomTbl.getCfg(drops)?.reward ?? []);
    });
    const counted = totalOf(VQWaBaoHelp.countsOf(mapId));
    this.ui.m_words.text = `这张图上算到${row.times.join("、")}铲时，另有收获。开了箱的地不算，现在算到${counted}铲。`;
  }
}
