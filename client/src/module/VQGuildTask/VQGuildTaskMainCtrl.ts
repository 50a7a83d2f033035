/*
 * Ties the board's window to its two pages, index 0 for the tasks and index 1 for the points, and
 * hands the events that open, close or turn the window over to methods of the base class.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** The guild's notice board: the week's tasks, and who has explored how far. */
export class VQGuildTaskMainCtrl extends PageMainCtrl {
  static get ctrl(): VQGuildTaskMainCtrl {
    return single(VQGuildTaskMainCtrl);
  }

  override uiInfo = UINameConst.VQGuildTaskMainView;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildTaskView);
    this.registerCtrl(1, UINameConst.VQGuildIntegralView);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_GUILD_TASK_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.VQ_GUILD_TASK_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

/**
 * The open event borrows the parameter list of openOrCloseMainView, so sender and handler can't
 * drift apart.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_GUILD_TASK_MAIN_VIEW]: Parameters<
      PageMainCtrl["openOrCloseMainView"]
    >;
    [EventName.VQ_GUILD_TASK_MAIN_VIEW_PAGE_CHANGED]: [page: number];
  }
}
