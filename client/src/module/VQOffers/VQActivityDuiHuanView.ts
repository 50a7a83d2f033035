/*
 * Fills a flat list with the exchanges of the page's own activity and leaves the drawing of a row
 * to `_renderItem`, which `VQActivityDuiHuan2View` uses as well.
 */
import { UI_VQActivityDuiHuanView } from "../../../res/ui/VQOffers";
import { ExchangePage } from "./ExchangePage";

/** The exchanges of one activity. */
export class VQActivityDuiHuanView extends ExchangePage<UI_VQActivityDuiHuanView> {
  static override ui = UI_VQActivityDuiHuanView;

  protected override show(): void {
    super.show();
    this.ui.m_list.setData(this.entriesOf(), (entry, cell) => this._renderItem(entry, cell));
  }
}
