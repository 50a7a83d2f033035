import { PopupType } from "../../../message/enums";
import { crossOut, type OwedPopup } from "./ledger";
import type { Popup } from "./PopupCtrl";
import type { IPopupExecutor } from "./PopupExecutor";

/** Nobody listens to more stories in a row. */
const STORIES_AT_ONCE = 3;

/** So much is told in one go. All else comes after the last story. */
export function portionOf(missed: OwedPopup[]): OwedPopup[] {
  const stories = missed.filter(([type]) => type === PopupType.VQDialog);
  return stories.length > STORIES_AT_ONCE ? stories.slice(0, STORIES_AT_ONCE) : missed;
}

const popupOf = (one: OwedPopup): Popup => ({ type: one[0], data: one[2], tells: [one] });

/**
 * What the player has missed, as he is told of it: several finds in one list, and nothing that has become
 * pointless. What is alike the queue joins as its turn comes.
 */
export function popupsOf(
  missed: readonly OwedPopup[],
  executors: ReadonlyMap<PopupType, IPopupExecutor>,
): Popup[] {
  const popups: Popup[] = [];
  const finds: OwedPopup[] = [];
  for (const [type, executor] of executors) {
    const due = missed.filter(([other, key, data]) => {
      if (other !== type) return false;
      const isPointless = executor.isPointless?.(data) ?? false;
      if (isPointless) crossOut(type, key);
      return !isPointless;
    });
    if (executor.gainOf) finds.push(...due);
    else if (!executor.recall) popups.push(...due.map(popupOf));
    else if (due.length > 0) executor.recall(due.map(([, , data]) => data));
  }
  if (finds.length < 2) return [...popups, ...finds.map(popupOf)];
  const gains = finds.map(([type, , data]) => executors.get(type)?.gainOf?.(data));
  return [...popups, { type: PopupType.Settlement, data: gains, tells: finds }];
}
