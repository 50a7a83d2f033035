import { device, http, page } from "../../../../engine/host";
import { LoginErrManager } from "../../../loginmodule/login/ctrl/LoginErrManager";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { game } from "../../game";
import { single } from "../../single";
import { PlusUtils } from "../../utils/PlusUtils";
import type { UIInfo } from "./UIInfo";

/** A part that comes by itself, once its files do, is asked for so often. */
export const TRY_AGAIN_MS = 3000;

/** Also of a load that takes too long: it may still come. */
export const NOT_OPENED = "没能打开，请检查网络后再试";

/** What stays away although the network is there. */
class Missing {
  readonly views = new WeakSet<UIInfo>();
  /** An update has taken the page's files away. The player has heard of it, and may have gone on. */
  isOutdated = false;
  /** The page's address is being asked: each try for each script tells that it is missing. */
  isLooking = false;
}

export function isNetworkThere(): boolean {
  return device.online && !GameSocketManager.ins.isReconnecting;
}

/**
 * Tells the player that a view did not load. Where it fails again with the network there, no further
 * try helps: an update has taken its files away, or an older browser keeps the failure. A page that
 * is loaded anew has them.
 */
export function tellLoadFailure(uiInfo: UIInfo, notice = NOT_OPENED): void {
  const missing = single(Missing);
  if (isNetworkThere()) {
    if (missing.isOutdated || missing.views.has(uiInfo)) return offerNewPage();
    missing.views.add(uiInfo);
  }
  game.FloatEffect?.upItems(notice);
}

/** Whoever has asked for it: without their art some screens are dark, and others never come. */
export async function hearMissingScript(): Promise<void> {
  if (await findsUpdate()) offerNewPage();
}

/** Whether the page has become outdated since it was last asked. */
export async function findsUpdate(): Promise<boolean> {
  const missing = single(Missing);
  if (missing.isOutdated || missing.isLooking) return false;
  missing.isLooking = true;
  missing.isOutdated = await isPageOutdated();
  missing.isLooking = false;
  return missing.isOutdated;
}

export function offerNewPage(
  title = "有些内容没能加载，重新进入游戏就好。\n现在重新进入吗？",
): void {
  // What he is being asked leads to a new page, too, and the start may wait for his answer.
  if (LoginErrManager.Ins.isAsking) return;
  LoginErrManager.Ins.showDlg({ title, confirmHandler: PlusUtils.reload });
}

/** Whether another version stands at its address by now. Without an answer nobody knows. */
async function isPageOutdated(): Promise<boolean> {
  const { entry } = page;
  if (!entry) return false;
  const { text } = await http.get(page.freshAddress);
  const found = /<script type="module"[^>]* src="([^"]+)"/.exec(text);
  return found !== null && found[1] !== entry;
}
