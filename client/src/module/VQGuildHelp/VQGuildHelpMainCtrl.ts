/*
 * Ties the two pages of the guild help window to their indexes, 0 for the requests and 1 for the
 * log, and lets events open, close or turn it. All of this is wired in the constructor, so the
 * events have no effect before an instance exists.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** The bell pavilion: who wants help, and who has helped. */
export class VQGuildHelpMainCtrl extends PageMainCtrl {
  static get ctrl(): VQGuildHelpMainCtrl {
    return single(VQGuildHelpMainCtrl);
  }

  override uiInfo = UINameConst.VQGuildHelpMainView;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildHelpView);
    this.registerCtrl(1, UINameConst.VQGuildHelpLogView);
    E.ins
      .on(EventName.VQ_OPEN_OR_CLOSE_GUILD_HELP_MAIN_VIEW, this, this.openOrCloseMainView)
      .on(EventName.VQ_GUILD_HELP_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }
}

/**
 * Adds to the payload types of E, so the arguments of the first event follow the signature of
 * openOrCloseMainView.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_GUILD_HELP_MAIN_VIEW]: Parameters<
      PageMainCtrl["openOrCloseMainView"]
    >;
    [EventName.VQ_GUILD_HELP_MAIN_VIEW_PAGE_CHANGED]: [page: number];
  }
}
