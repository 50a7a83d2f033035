/** Which looks call for their player. */
import { FashionPropType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { isTopStar, lookRow, looksOfKind, rowsOfKind } from "./rules/looks";

export const starOf = (kind: FashionPropType, id: number): number =>
  looksOfKind(DC.selfVo.vq_dfData, kind)[id]?.star ?? 0;

export const holds = (item: number | null | undefined): boolean => DC.getItemCostNum(item ?? 0) > 0;

export function canActive(kind: FashionPropType, id: number): boolean {
  const row = lookRow(kind, id);
  return row !== undefined && starOf(kind, id) === 0 && holds(row.activate_cost);
}

export function canStarUp(kind: FashionPropType, id: number): boolean {
  const row = lookRow(kind, id);
  const star = starOf(kind, id);
  return (
    row !== undefined &&
    star > 0 &&
    !isTopStar(star) &&
    (holds(row.activate_cost) || holds(row.start_cost))
  );
}

/** Copies that the look itself needs no more turn into thread for the others. */
export function canExchange(kind: FashionPropType, id: number): boolean {
  const row = lookRow(kind, id);
  return row !== undefined && isTopStar(starOf(kind, id)) && holds(row.activate_cost);
}

/** It waits to be activated, raised or relieved of its spare copies. */
export const looksForHand = (kind: FashionPropType, id: number): boolean =>
  canActive(kind, id) || canStarUp(kind, id) || canExchange(kind, id);

export const callsForHand = (kind: FashionPropType): boolean =>
  rowsOfKind(kind).some(({ id }) => looksForHand(kind, id));
