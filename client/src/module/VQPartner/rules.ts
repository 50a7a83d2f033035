/** What client and server both judge timed boxes by. Times are the server's seconds. */
import type { TimeBox } from "../../../message/game/BagMsg";
import type { Plain } from "../../../message/json";
import { type VQOpenBoxTbl, VQTimeBoxTbl } from "../../tbl";

export const BOX_SLOTS = 4;
/** The title levels from which on the slots are open. */
export const SLOT_TITLES = [0, 0, 7, 12] as const;
/** So much waiting costs one jade. */
const SECONDS_A_JADE = 300;

export const boxSlotsOf = (cLv: number): number =>
  SLOT_TITLES.filter((title) => cLv >= title).length;

export const isFree = (slot: Plain<TimeBox> | undefined | null): boolean => !slot?.boxId;

export const helpsLeft = ({ boxId, helpNum }: Plain<TimeBox>): number =>
  Math.max(0, (VQTimeBoxTbl.getCfg(boxId)?.helpcount ?? 0) - helpNum);

/** What the partners would still take off for nothing is not paid for. */
export function openNowPrice(slot: Plain<TimeBox>, now: number): number {
  const helped = helpsLeft(slot) * (VQTimeBoxTbl.getCfg(slot.boxId)?.helptime ?? 0);
  return Math.max(0, Math.ceil((slot.eT - now - helped) / SECONDS_A_JADE));
}

/** How many boxes are opened at once: the first pair that the stock reaches decides. */
export function getOpenNum(held: number, { openall }: Pick<VQOpenBoxTbl, "openall">): number {
  const pair = (openall ?? []).find(
    ([threshold]) => !Number.isNaN(Number(threshold)) && held >= Number(threshold),
  );
  return Number(pair?.[1] ?? 0) || held;
}
