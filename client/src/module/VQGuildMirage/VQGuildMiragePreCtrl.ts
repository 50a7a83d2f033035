import { PopupType } from "../../../message/enums";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";
import { gameDay, VQGuildMirageMgr } from "./VQGuildMirageMgr";

/** Tells whoever has not signed up that the mirage is here. */
export class VQGuildMiragePreCtrl extends PopupExecutor<undefined> {
  static get ins(): VQGuildMiragePreCtrl {
    return single(VQGuildMiragePreCtrl);
  }

  constructor() {
    super(PopupType.VQGuildMiragePreView);
  }

  /** The day on which it has come. */
  owes(): [number, number] {
    const day = gameDay();
    return [day, day];
  }

  isPointless(day: number): boolean {
    return day !== gameDay() || !VQGuildMirageMgr.ins.isInvited;
  }

  /** While it has waited for its turn, he may have signed up, or left his guild. */
  protected show(): void {
    if (!VQGuildMirageMgr.ins.isInvited) return this.finish();
    this.openView(UINameConst.VQGuildMiragePreView, { isCloseOther: false });
  }
}
