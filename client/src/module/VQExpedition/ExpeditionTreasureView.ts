/*
 * Offers the player up to three treasures and sends the place of the one he takes. The cells are
 * drawn from the offer in the shared expedition data, and the window closes when the choice is
 * granted or when there is no offer.
 */
import { eCmdType } from "../../../message/commands";
import { UI_ExpeditionTreasureView } from "../../../res/ui/Expedition";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQExpdTreasureTbl } from "../../tbl";
import { descOf, showTreasure } from "./treasures";

/** One of three treasures to take along. */
export class ExpeditionTreasureView extends FUIBase<UI_ExpeditionTreasureView> {
  static override ui = UI_ExpeditionTreasureView;
  override closesOnMask = true;

  override onAwake(): void {
    // The server is told the place, counted from 1, and not the treasure's id: the middle cell
    // sends 2.
    for (const [at, cell] of this.cells.entries())
      cell.m_btn_take.onClick(this, () =>
        ask(this, eCmdType.expeditionTreasure, { value: [at + 1], alone: true }, () =>
          this.close(),
        ),
      );
  }

  override onEnable(): void {
    this.redraw();
  }

  /** With the week the offer ends. */
  protected override redraw(): void {
    const { offer } = DC.expeditionData;
    if (offer.length === 0) return this.close();
    for (const [at, cell] of this.cells.entries()) {
      // A shorter offer leaves `offer[at]` undefined, which is looked up as 0. A cell for which no
      // row is found is hidden, so nothing of an earlier offer stays on it.
      const row = VQExpdTreasureTbl.getCfg(offer[at] ?? 0);
      cell.visible = row !== undefined;
      if (!row) continue;
      showTreasure(cell.m_item, row);
      cell.m_name.text = row.name;
      cell.m_desc.text = descOf(row);
    }
  }

  private get cells() {
    const { m_offer0, m_offer1, m_offer2 } = this.ui;
    return [m_offer0, m_offer1, m_offer2] as const;
  }
}
