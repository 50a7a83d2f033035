/*
 * Lists the dig's maps with their progress and lets the player choose one. Each cell is filled
 * from its table row and from the counts dug so far; a tap on an open map closes the list and
 * sends its id by event, while a locked one just floats its note.
 */
import { UI_VQWaBaoAreaView } from "../../../res/ui/VQWaBao";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAreaTbl, VQExploreEventWaBaoTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { isDugOut, isMapOpen, shareDug } from "./rules";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

/** The maps; whoever shows one hears which is chosen. The argument is the map that is shown. */
export class VQWaBaoAreaView extends FUIBase<UI_VQWaBaoAreaView> {
  static override ui = UI_VQWaBaoAreaView;
  override beginsAnew = true;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  override onEnable(shown = 0): void {
    this.ui.m_list.setData(VQExploreEventWaBaoTbl.getAllCfg(), (row, cell) => {
      const isOpen = isMapOpen(DC.selfVo, row);
      const counts = VQWaBaoHelp.countsOf(row.id);
      const isDone = isDugOut(row, counts);
      const isHere = row.id === shown;
      const area = VQAreaTbl.getCfg(row.areaId)?.name ?? "";
      cell.m_icon.url = `dynamic/ui/VQLevel/${row.bg}.png`;
      cell.m_title.text = row.name;
      // The map he is on already needs no red dot.
      cell.m_red.visible = !isHere && VQWaBaoHelp.calls(row);
      cell.m_bar.visible = isOpen;
      // The share is stretched to the bar's own measure: 0.25 of a `max` of 100 gives 25.
      cell.m_bar.value = shareDug(row, counts) * cell.m_bar.max;
      cell.m_note.text = isOpen ? area : `走到“${area}”就能挖`;
      // The order decides: locked goes before all else, and the map shown is "here" even when it
      // is dug out.
      cell.m_state.selectedPage = !isOpen ? "locked" : isHere ? "here" : isDone ? "done" : "open";
      const choose = () => {
        if (!isOpen) return FloatEffect.upItems(cell.m_note.text);
        this.close();
        E.ins.event(EventName.VQ_WA_BAO_AREA_CHANGED, [row.id]);
      };
      cell.setClick(choose);
    });
  }
}
