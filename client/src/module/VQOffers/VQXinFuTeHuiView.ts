/*
 * Draws the offers of its activity in one list with the shared cell renderer, adding no rules of
 * its own.
 */
import { UI_VQXinFuTeHuiView } from "../../../res/ui/VQOffers";
import { OfferPage } from "./OfferPage";

/** The stall of the first week. */
export class VQXinFuTeHuiView extends OfferPage<UI_VQXinFuTeHuiView> {
  static override ui = UI_VQXinFuTeHuiView;

  protected show(): void {
    this.ui.m_list.setData(this.offers(), (offer, cell) => this._renderItem(offer, cell));
  }
}
