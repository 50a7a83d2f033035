/*
 * Ties each partner page to its view and lets two events open, close or switch them. The events
 * are bound in the constructor, so nothing listens until `ins` is first used.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/**
 * The numbers are the keys under which the pages are registered, and what both events carry.
 */
export enum PartnerPage {
  Road = 0,
  OpenBox = 1,
  Bag = 2,
}

/** The dog's road, the opening of boxes, and the boxes that take their time. */
export class PartnerMainCtrl extends PageMainCtrl {
  static get ins(): PartnerMainCtrl {
    return single(PartnerMainCtrl);
  }

  override uiInfo = UINameConst.PartnerMainView;

  constructor() {
    super();
    this.registerCtrl(PartnerPage.Road, UINameConst.VQHookView);
    this.registerCtrl(PartnerPage.OpenBox, UINameConst.VQOpenBoxView);
    this.registerCtrl(PartnerPage.Bag, UINameConst.PartnerBagView);
    E.ins
      .on(EventName.PARTNER_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView)
      .on(EventName.PARTNER_MAIN_TAB_CHANGE, this, this.refresh);
  }

  /**
   * Gives `undefined` for a page without a controller.
   */
  pageAt(page: PartnerPage) {
    return this._ctrlDic.get(page)?.view;
  }
}

/**
 * Merges into the shared `Payloads`, so the arguments of these two events are type-checked.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.PARTNER_MAIN_OPEN_CLOSE]: [
      isOpen: boolean,
      page?: PartnerPage,
      animation?: number,
      onceArgs?: unknown,
    ];
    [EventName.PARTNER_MAIN_TAB_CHANGE]: [page: PartnerPage];
  }
}
