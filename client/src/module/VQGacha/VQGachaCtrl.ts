/*
 * Ties the two pages of the window to their views and lets other code reach it through events: one
 * opens or closes the window, the other refreshes it when the page changes. Both are registered in
 * the constructor, so they are heard only once the instance exists.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

export enum GachaPage {
  Slingshot = 0,
  Pet = 1,
}

/** The window of the slingshot and of the pet pool. */
export class VQGachaCtrl extends PageMainCtrl {
  static get ins(): VQGachaCtrl {
    return single(VQGachaCtrl);
  }

  override uiInfo = UINameConst.VQGachaView;

  constructor() {
    super();
    this.registerCtrl(GachaPage.Slingshot, UINameConst.VQFlipFootballView);
    this.registerCtrl(GachaPage.Pet, UINameConst.VQGachaPetView);
    E.ins.on(EventName.OPEN_OR_CLOSE_GACHA_VIEW, this, this.openOrCloseMainView);
    E.ins.on(EventName.GACHA_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_OR_CLOSE_GACHA_VIEW]: [
      opens: boolean,
      page?: number | null,
      aniType?: number | null,
      onceArgs?: unknown,
    ];
    [EventName.GACHA_MAIN_VIEW_PAGE_CHANGED]: [page: number];
  }
}
