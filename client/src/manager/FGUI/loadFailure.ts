import { device } from "../../../../engine/host";
import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { game } from "../../game";
import { single } from "../../single";
import { PlusUtils } from "../../utils/PlusUtils";
import type { UIInfo } from "./UIInfo";

/** The views that did not load although the network was there. */
class MissingViews extends WeakSet<UIInfo> {}

export function isNetworkThere(): boolean {
  return device.online && !GameSocketManager.ins.isReconnecting;
}

/**
 * Tells the player that a view did not load. Where it fails again with the network there, no further
 * try helps: an update has taken its files away, or an older browser keeps the failure. A page that
 * is loaded anew has them.
 */
export function tellLoadFailure(uiInfo: UIInfo): void {
  const missing = single(MissingViews);
  if (isNetworkThere()) {
    if (missing.has(uiInfo)) {
      const title = "有些内容没能加载，重新进入游戏就好。\n现在重新进入吗？";
      return LoginErrManager.Ins.showDlg({ title, confirmHandler: PlusUtils.reload });
    }
    missing.add(uiInfo);
  }
  game.FloatEffect?.upItems("没能打开，请检查网络后再试");
}
