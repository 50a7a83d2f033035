import { inputElement, timer } from "../../../../engine";
import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { isBusy } from "../../manager/busy";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { findsUpdate, offerNewPage } from "../../manager/FGUI/loadFailure";
import { single } from "../../single";
import { PopupCtrl } from "./PopupCtrl";

const LOOK_MS = 1000;
const OFFER = "游戏更新了，价格和奖励可能变了。\n现在重新进入吗？";

/**
 * An update ends every connection. Whoever plays on has the old tables, and would pay another price than he
 * reads: he is offered the new page as soon as that disturbs nothing.
 */
export class UpdateCtrl {
  static get ins(): UpdateCtrl {
    return single(UpdateCtrl);
  }

  constructor() {
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, async () => {
      if (await findsUpdate()) timer.loop(LOOK_MS, this, this.offer);
    });
  }

  private offer(): void {
    const isAsked = PopupCtrl.ins.isShowing || LoginErrManager.Ins.isAsking;
    if (isBusy() || isAsked || inputElement.owner) return;
    timer.clear(this, this.offer);
    offerNewPage(OFFER);
  }
}
