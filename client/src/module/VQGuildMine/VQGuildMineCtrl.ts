/*
 * Opens the guild mine's main view on page 0, which the constructor ties to VQGuildMineContent1;
 * the view attaches itself to this one shared controller when it is enabled.
 */
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** The guild mine: one page, the mountain. */
export class VQGuildMineCtrl extends PageMainCtrl {
  static get ins(): VQGuildMineCtrl {
    return single(VQGuildMineCtrl);
  }

  override uiInfo = UINameConst.VQGuildMineView;

  constructor() {
    super();
    this.registerCtrl(0, UINameConst.VQGuildMineContent1);
  }

  open(): void {
    this.openOrCloseMainView(true, 0);
  }

  refreshView(index: number): void {
    this.refresh(index);
  }
}
