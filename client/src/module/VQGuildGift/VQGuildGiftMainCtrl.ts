/*
 * Registers the two gift pages under their tab numbers and passes two bus events on to inherited
 * handlers.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** The tree with the gifts: souvenirs on one side, spoils on the other. */
export class VQGuildGiftMainCtrl extends PageMainCtrl {
  /**
   * The constructor subscribes to the bus, so a second instance would answer each event twice;
   * take the shared one from here.
   */
  static get ctrl(): VQGuildGiftMainCtrl {
    return single(VQGuildGiftMainCtrl);
  }

  override uiInfo = UINameConst.VQGuildGiftMainView;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildSouvenirView);
    this.registerCtrl(1, UINameConst.VQGuildSpoilView);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_GUILD_GIFT_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.VQ_GUILD_GIFT_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_GIFT_MAIN_VIEW_PAGE_CHANGED]: [page: number];
  }
}
