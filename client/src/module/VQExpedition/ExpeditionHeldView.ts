/*
 * Lists the treasures the player holds, with name and effect, and makes the list as high as its
 * rows need, up to a limit.
 */
import { UI_ExpeditionHeldView } from "../../../res/ui/Expedition";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQExpdTreasureTbl } from "../../tbl";
import { descOf, showTreasure } from "./treasures";
import { autoListHeight } from "./VQExpeditionUtils";

const ROW_HEIGHT = 130;
const MOST_ROWS = 7;

/** What is taken along, and what each piece does. */
export class ExpeditionHeldView extends FUIBase<UI_ExpeditionHeldView> {
  static override ui = UI_ExpeditionHeldView;

  override onEnable(): void {
    // An id without a row becomes an empty array, which `flatMap` drops, so the count below covers
    // drawable rows.
    const rows = DC.expeditionData.held.flatMap((id) => VQExpdTreasureTbl.getCfg(id) ?? []);
    const { m_list } = this.ui;
    m_list.setData(rows, (row, cell) => {
      showTreasure(cell.m_item, row);
      cell.m_name.text = row.name;
      cell.m_desc.text = descOf(row);
    });
    // In one column, 3 pieces give 3 × 130 and the gaps; 9 pieces are measured as 7.
    autoListHeight(m_list, ROW_HEIGHT, Math.min(rows.length, MOST_ROWS));
  }
}
