/*
 * Registers the two pages of the lingbao window and ties the window to its events. One event opens
 * or closes it, the other changes the page. The declaration at the end gives the payloads of both
 * events their types.
 */
import { PresentEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/**
 * The values are the keys under which the pages are registered, and the window compares its
 * current index with them.
 */
export enum LingBaoPage {
  Tree = 0,
  Gifts = 1,
}

/** The tree of the lingbao, and the gifts that go with it. */
export class VQLingBaoMainCtrl extends PageMainCtrl {
  static get ins(): VQLingBaoMainCtrl {
    return single(VQLingBaoMainCtrl);
  }

  override uiInfo = UINameConst.VQLingBaoMainView;

  constructor() {
    super();
    this.registerCtrl(LingBaoPage.Tree, UINameConst.VQLingBaoView);
    // The gift page is a general one; this argument tells it which kind of gifts to show.
    this.registerCtrl(LingBaoPage.Gifts, UINameConst.VQPresentTabView, [PresentEm.LingBao]);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_LING_BAO_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.VQ_LING_BAO_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_LING_BAO_MAIN_VIEW]: [
      isOpen: boolean,
      page?: LingBaoPage,
      animation?: number,
      onceArgs?: unknown,
    ];
    [EventName.VQ_LING_BAO_MAIN_VIEW_PAGE_CHANGED]: [page: LingBaoPage];
  }
}
