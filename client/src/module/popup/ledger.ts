/** What the player is still to be told once, and what he has been told. It stays with his custom data. */
import { CustomIndexEm, CustomKey, type PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { whenSure } from "./attention";
import { keysElsewhere, storiesOnDevice } from "./olderMarks";

const OWED = [CustomIndexEm.popups, CustomKey.popupsOwed] as const;
const TOLD = [CustomIndexEm.popups, CustomKey.popupsTold] as const;
/** More than the chapters have stories. Beyond it the oldest is given up. */
const MOST_OWED = 400;
/** More than there are of any type at a time, as activities or kinds of pets. */
const MOST_TOLD = 200;

export type PopupKey = number | string;

/** Its data is plain: it comes back out of a text. */
export type OwedPopup = readonly [type: PopupType, key: PopupKey, data?: unknown];

/** What has stood before his eyes, if he was there: that is still to be learned. It counts as told until then. */
class Unsure extends Map<string, readonly [PopupType, PopupKey]> {}

/** In the order in which it has come about. */
export const owedPopups = (): readonly OwedPopup[] =>
  stored().filter(([type, key]) => !single(Unsure).has(nameOf(type, key)));

/** What is owed already keeps its place. */
export function noteOwed(popup: OwedPopup): void {
  single(Unsure).delete(nameOf(popup[0], popup[1]));
  const owed = [...stored()];
  const at = owed.findIndex((one) => isSame(one, popup));
  if (at < 0) owed.push(popup);
  else owed[at] = popup;
  DC.setCustomData(...OWED, owed.slice(-MOST_OWED));
}

/** It has stood there for as long as it takes to read: it is crossed out if he was there. */
export function noteShown(type: PopupType, key: PopupKey): void {
  const unsure = single(Unsure).set(nameOf(type, key), [type, key]);
  whenSure((wasThere) => {
    if (!unsure.delete(nameOf(type, key)) || !wasThere) return;
    crossOut(type, key);
    // The page may be going for good.
    DC.delaySendCustomData();
  });
}

/** He has seen it, or need not. */
export function crossOut(type: PopupType, ...keys: PopupKey[]): void {
  const owed = stored();
  const left = owed.filter((one) => !keys.some((key) => isSame(one, [type, key])));
  if (left.length < owed.length) DC.setCustomData(...OWED, left);
  const others = storedTold(type).filter((key) => !keys.includes(key));
  const told = [...others, ...keys].slice(-MOST_TOLD);
  DC.setCustomData(...TOLD, { ...DC.getCustomData<object>(...TOLD), [type]: told });
}

/** The latest is the last. */
export const toldKeys = (type: PopupType): readonly PopupKey[] => [
  ...storedTold(type),
  ...[...single(Unsure).values()].flatMap(([other, key]) => (other === type ? key : [])),
];

/** Whether he has been told, or will be. */
export const isKnown = (type: PopupType, key: PopupKey): boolean =>
  toldKeys(type).includes(key) || stored().some((one) => isSame(one, [type, key]));

export const nameOf = (type: PopupType, key: PopupKey): string => `${type} ${key}`;

const stored = (): readonly OwedPopup[] =>
  DC.getCustomData<OwedPopup[]>(...OWED) ?? storiesOnDevice();

const storedTold = (type: PopupType): readonly PopupKey[] =>
  DC.getCustomData<Record<number, PopupKey[]>>(...TOLD)?.[type] ?? keysElsewhere(type);

const isSame = (one: OwedPopup, [type, key]: OwedPopup): boolean =>
  one[0] === type && one[1] === key;
