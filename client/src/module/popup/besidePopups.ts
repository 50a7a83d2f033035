/** What comes beside the queue of popups holds them back: each is to be seen alone, and to its end. */
import { EventDispatcher, releaseOwner, timer } from "../../../../engine";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { single } from "../../single";

const HELD = "held";

/** Whoever holds the popups listens here: what ends his other listeners ends that, too. */
class Holders extends EventDispatcher {}

/**
 * No popup starts while `isNeeded`, for as long as the owner lives: it ends with him, as his timers do. A view holds
 * them while it stands there, for one over it would hide what it plays or tells; below the player's own windows it
 * holds nobody up.
 */
export function holdPopups(view: FUIBase, isNeeded?: () => boolean): void;
export function holdPopups(owner: object, isNeeded: () => boolean): void;
export function holdPopups(owner: object, isNeeded = () => true): void {
  single(Holders).on(HELD, owner, tellNeed, [owner, isNeeded]);
}

export function arePopupsHeld(): boolean {
  const answer = { isHeld: false };
  single(Holders).event(HELD, [answer]);
  return answer.isHeld;
}

/** The next popup comes above what `open` brings up, also where that is still to load. */
export function openFirst<T>(open: () => T): T {
  const way = {};
  const { openingUIArr: before } = FGUIManager.ins;
  const isComing = () => FGUIManager.ins.openingUIArr.some((name) => !before.includes(name));
  holdPopups(way, () => true);
  timer.frameLoop(1, way, () => isComing() || releaseOwner(way));
  return open();
}

function tellNeed(owner: object, isNeeded: () => boolean, answer: { isHeld: boolean }): void {
  answer.isHeld ||= isNeeded() && !(owner instanceof FUIBase && isAside(owner));
}

const isAside = ({ destroyed, ui }: FUIBase): boolean =>
  destroyed || !ui.onStage || FGUIManager.ins.isBelowHisOwn(ui);
