/*
 * Ties the tabs of the equipment screen to their views and lets other modules drive it by events.
 * One event opens or closes the screen; the other goes straight to `refresh`, which hands the page
 * on to the main view. The declaration at the end types the arguments that both events carry.
 */
import { PresentEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl } from "../../manager/FGUI/PageMainCtrl";
import { UINameConst } from "../../manager/FGUI/UINameConst";

export enum EquipTab {
  Equip = 0,
  Present = 1,
  Suit = 2,
  /** Its argument is the number of the slot to begin with. */
  Refine = 3,
}

/** The tabs of the equipment screen. */
export class VQEquipMainCtrl extends PageMainCtrl {
  constructor() {
    super();
    this.uiInfo = UINameConst.VQEquipMainView;
    this.registerCtrl(EquipTab.Equip, UINameConst.VQEquipView);
    this.registerCtrl(EquipTab.Present, UINameConst.VQPresentTabView, [PresentEm.Role]);
    this.registerCtrl(EquipTab.Suit, UINameConst.VQEquipSuitView);
    this.registerCtrl(EquipTab.Refine, UINameConst.VQEquipRefineView);
    E.ins
      .on(EventName.VQ_EQUIP_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView)
      .on(EventName.VQ_EQUIP_MAIN_TAB_CHANGE, this, this.refresh);
  }

  override refresh(index: number): void {
    super.refresh(index);
    // Must follow the base call, since it reads the page held there and not `index`. Without a
    // view, or a `setTab` on it, nothing happens.
    this.mainView?.setTab?.(this.currentPageIndex);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_EQUIP_MAIN_OPEN_CLOSE]: [
      isOpen: boolean,
      index?: EquipTab,
      aniType?: number,
      onceArgs?: unknown,
    ];
    [EventName.VQ_EQUIP_MAIN_TAB_CHANGE]: [index: EquipTab];
  }
}
