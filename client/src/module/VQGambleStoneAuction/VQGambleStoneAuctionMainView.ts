/*
 * Binds the shared tabbed window to the auction's main UI and to its controller singleton;
 * whatever the tabs do comes from the base class.
 */
import { UI_VQGambleStoneAuctionMainView } from "../../../res/ui/VQGambleStoneAuction";
import type { PageMainCtrl } from "../../manager/FGUI";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { VQGambleStoneAuctionMainCtrl } from "./VQGambleStoneAuctionCtrl";

export class VQGambleStoneAuctionMainView extends TabbedWindow<UI_VQGambleStoneAuctionMainView> {
  static override ui = UI_VQGambleStoneAuctionMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQGambleStoneAuctionMainCtrl.ins;
}
