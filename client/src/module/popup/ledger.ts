/** What the player is still to be told once, and what he has been told. It stays with his custom data. */
import { CustomIndexEm, CustomKey, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { whenSure } from "./attention";
import { keysElsewhere, storiesOnDevice } from "./olderMarks";

const OWED = [CustomIndexEm.popups, CustomKey.popupsOwed] as const;
const TOLD = [CustomIndexEm.popups, CustomKey.popupsTold] as const;
/** More than the chapters have stories. Beyond it the oldest is given up. */
const MOST_OWED = 400;
/** These are due as long as something lasts: whoever starts them asks whether the player has been told. */
const REMEMBERED = [
  PopupType.ActivityPush,
  PopupType.VQHookRewardUp,
  PopupType.VQFirstRecharge,
  PopupType.VQGuildMiragePreView,
  PopupType.VQGuildGVGPreView,
] as const;
/** More than there are activities at a time. */
const MOST_TOLD = 200;

type Remembered = (typeof REMEMBERED)[number];

export type PopupKey = number | string;

/** Its data is plain: it comes back out of a text. What has come before, perhaps to nobody, comes only once more. */
export type OwedPopup = readonly [type: PopupType, key: PopupKey, data?: unknown, hasCome?: 1];

/** What has stood before his eyes, if he was there: that is still to be learned. It counts as told until then. */
class Unsure extends Map<string, readonly [PopupType, PopupKey]> {}

/** In the order in which it has come about. */
export const owedPopups = (): readonly OwedPopup[] =>
  stored().filter(([type, key]) => !single(Unsure).has(nameOf(type, key)));

export const isOwed = (type: PopupType, key: PopupKey): boolean =>
  owedPopups().some((one) => isSame(one, [type, key]));

/** What is owed already keeps its place. */
export function noteOwed([type, key, data]: OwedPopup): void {
  single(Unsure).delete(nameOf(type, key));
  const owed = [...stored()];
  const at = owed.findIndex((one) => isSame(one, [type, key]));
  if (at < 0) owed.push([type, key, data]);
  else owed[at] = owed[at][3] ? [type, key, data, 1] : [type, key, data];
  DC.setCustomData(...OWED, owed.slice(-MOST_OWED));
}

/** It has stood there for as long as it takes to read: it is crossed out if he was there, or when it has come again. */
export function noteShown(type: PopupType, key: PopupKey): void {
  if (hasCome(type, key)) return strike(type, key);
  const unsure = single(Unsure).set(nameOf(type, key), [type, key]);
  whenSure((wasThere) => {
    if (unsure.delete(nameOf(type, key)) && wasThere) strike(type, key);
  });
  if (unsure.has(nameOf(type, key))) noteCome(type, key);
}

/** It comes no third time. */
export function noteCome(type: PopupType, key: PopupKey): void {
  const owed = stored().map((one): OwedPopup => {
    return isSame(one, [type, key]) ? [type, key, one[2], 1] : one;
  });
  DC.setCustomData(...OWED, owed);
}

export const hasCome = (type: PopupType, key: PopupKey): boolean =>
  stored().some((one) => isSame(one, [type, key]) && one[3]);

/** He has seen it, or need not. */
export function crossOut(type: PopupType, ...keys: PopupKey[]): void {
  const owed = stored();
  const left = owed.filter((one) => !keys.some((key) => isSame(one, [type, key])));
  if (left.length < owed.length) DC.setCustomData(...OWED, left);
  if (!isRemembered(type)) return;
  const others = storedTold(type).filter((key) => !keys.includes(key));
  const told = Object.entries(DC.getCustomData<object>(...TOLD) ?? {});
  const kept = Object.fromEntries(told.filter(([other]) => isRemembered(Number(other))));
  DC.setCustomData(...TOLD, { ...kept, [type]: [...others, ...keys].slice(-MOST_TOLD) });
}

/** The latest is the last. */
export const toldKeys = (type: Remembered): readonly PopupKey[] => [
  ...storedTold(type),
  ...[...single(Unsure).values()].flatMap(([other, key]) => (other === type ? key : [])),
];

/** Whether he has been told, or will be. */
export const isKnown = (type: Remembered, key: PopupKey): boolean =>
  toldKeys(type).includes(key) || stored().some((one) => isSame(one, [type, key]));

function strike(type: PopupType, key: PopupKey): void {
  crossOut(type, key);
  // The page may be going for good.
  DC.delaySendCustomData();
}

export const nameOf = (type: PopupType, key: PopupKey): string => `${type} ${key}`;

const isRemembered = (type: PopupType): type is Remembered =>
  REMEMBERED.some((one) => one === type);

const stored = (): readonly OwedPopup[] =>
  DC.getCustomData<OwedPopup[]>(...OWED) ?? storiesOnDevice();

const storedTold = (type: Remembered): readonly PopupKey[] =>
  DC.getCustomData<Record<number, PopupKey[]>>(...TOLD)?.[type] ?? keysElsewhere(type);

const isSame = (one: OwedPopup, [type, key]: OwedPopup): boolean =>
  one[0] === type && one[1] === key;
