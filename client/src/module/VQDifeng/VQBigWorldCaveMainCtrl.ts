/*
 * Sets up the cave window with three tabs: two are registered by their view alone, the event list
 * by a controller of its own, which clears its arguments when it is destroyed.
 */
import { single } from "../../single";
import { UINameConst } from "../../manager/FGUI";
import { PageCtrlBase } from "../../manager/FGUI/PageCtrlBase";
import { PageMainCtrl } from "../../manager/FGUI/PageMainCtrl";

/**
 * The values 0, 1 and 2 are the keys under which the pages are registered.
 */
export enum CaveTab {
  Dig,
  Events,
  Caves,
}

/** The page of the event list. */
export class VQBigWorldDiFengCtrl extends PageCtrlBase {
  constructor(pageIndex: number) {
    super(pageIndex);
    this.uiInfo = UINameConst.VQDifengView;
  }

  override onDestroy(): void {
    super.onDestroy();
    // Arguments belong to one opening, such as the event id that `VQDifengCtr` passes, and must
    // not linger for the next.
    this.mainCtrl.argsDic[this.pageIndex] = null;
  }
}

export class VQBigWorldCaveMainCtrl extends PageMainCtrl {
  static get ins(): VQBigWorldCaveMainCtrl {
    return single(VQBigWorldCaveMainCtrl);
  }

  constructor() {
    super();
    this.uiInfo = UINameConst.VQBigWorldCaveMainView;
    this.registerCtrl(CaveTab.Dig, UINameConst.VQBigWorldCaveView);
    this.registerCtrl(CaveTab.Events, VQBigWorldDiFengCtrl);
    this.registerCtrl(CaveTab.Caves, UINameConst.VQBigWorldCaveListView);
  }
}
