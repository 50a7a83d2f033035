/*
 * Registers the four role pages under their tab numbers and ties two events to them: one opens the
 * view on a page or closes it, the other refreshes this controller after the tab has changed. The
 * page asked for travels as the panel's argument, so the view has the last word on what is shown.
 */
import { PresentEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager } from "../../manager/FGUI/FGUIManager";
import { PageMainCtrl } from "../../manager/FGUI/PageMainCtrl";
import { UINameConst } from "../../manager/FGUI/UINameConst";

/**
 * The values double as pages of the view's tab controller and as indexes into its tab list, so all
 * three must keep the same order.
 */
export enum RoleTabEnum {
  CLv = 0,
  Role = 1,
  Talent = 2,
  Gift = 3,
}

/** The pages of the role view. */
export class VQRoleCtrl extends PageMainCtrl {
  constructor() {
    super();
    this.uiInfo = UINameConst.VQRoleView;
    this.registerCtrl(RoleTabEnum.CLv, UINameConst.VQPlayerLevel3View, "头衔");
    this.registerCtrl(RoleTabEnum.Role, UINameConst.VQRoleTabView);
    this.registerCtrl(RoleTabEnum.Talent, UINameConst.VQRoleTalentView);
    this.registerCtrl(RoleTabEnum.Gift, UINameConst.VQPresentTabView, [PresentEm.Role]);
    E.ins
      .on(EventName.OPEN_OR_CLOSE_ROLE_VIEW, this, this.onOpenOrClose)
      .on(EventName.ROLE_MAIN_VIEW_PAGE_CHANGED, this, this.refresh);
  }

  override get firstTab(): number {
    return RoleTabEnum.Role;
  }

  /** The view chooses the page: it knows which tabs are locked. */
  private onOpenOrClose(opens: boolean, page = RoleTabEnum.Role): void {
    if (opens) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRoleView, { args: page });
    else this.openOrCloseMainView(false);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.ROLE_MAIN_VIEW_PAGE_CHANGED]: [tab: RoleTabEnum];
  }
}
