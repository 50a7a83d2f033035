import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import type { VQLingBaoDevelopMainView } from "./VQLingBaoDevelopMainView";

export enum DevelopPage {
  Level = 0,
  Star = 1,
}

/** What a page is about. */
export interface LingBaoPageArgs {
  /** 0 for a lingbao that is not placed. */
  slot: number;
  cfgId: number;
}

/** The window in which slots rise and lingbao gain stars. Both pages speak of the same lingbao. */
export class VQLingBaoDevelopMainCtrl extends PageMainCtrl {
  static get ins(): VQLingBaoDevelopMainCtrl {
    return single(VQLingBaoDevelopMainCtrl);
  }

  override uiInfo = UINameConst.VQLingBaoDevelopMainView;

  constructor() {
    super();
    this.registerCtrl(DevelopPage.Level, UINameConst.VQLingBaoLvupView);
    this.registerCtrl(DevelopPage.Star, UINameConst.VQLingBaoStarupView);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_LING_BAO_DEVELOP_MAIN_VIEW, this, this.openOrCloseMainView);
  }

  get window(): VQLingBaoDevelopMainView | undefined {
    return this.mainView as VQLingBaoDevelopMainView | undefined;
  }

  /** The other page will open on this lingbao. */
  changeArgs(args: LingBaoPageArgs): void {
    for (const page of this._ctrlDic.keys()) this._argsDic[page] = args;
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_LING_BAO_DEVELOP_MAIN_VIEW]: [
      isOpen: boolean,
      page?: DevelopPage,
      animation?: number,
      onceArgs?: LingBaoPageArgs,
    ];
  }
}
