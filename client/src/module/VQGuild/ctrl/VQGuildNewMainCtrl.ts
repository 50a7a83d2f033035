/*
 * Ties the guild's window to its pages and lets other modules steer it by events instead of calls.
 * The constructor files the three pages under 0, 1 and 2 and then subscribes to the two events
 * declared below.
 */
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";

/** The guild's window: its page, its members, its settings. */
export class VQGuildNewMainCtrl extends PageMainCtrl {
  static get ctrl(): VQGuildNewMainCtrl {
    return single(VQGuildNewMainCtrl);
  }

  override uiInfo = UINameConst.VQGuildNewMainView;

  /**
   * Nothing listens until the instance exists, so `ctrl` must be read before the first of these
   * events is raised.
   */
  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildNewInfoView);
    this.registerCtrl(1, UINameConst.VQGuildMemberView);
    this.registerCtrl(2, UINameConst.VQGuildSettingView);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.VQ_GUILD_NEW_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW]: [
      opens: boolean,
      page?: number,
      animation?: number,
      onceArgs?: unknown,
    ];
    [EventName.VQ_GUILD_NEW_MAIN_VIEW_PAGE_CHANGED]: [page: number];
  }
}
