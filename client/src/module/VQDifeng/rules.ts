/** The earth cracks, as client and server both judge them. */
import { DifengEventType, ExploreEventType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import type { waData } from "../../../message/vq/playModeData";
import {
  type ItemPair,
  type VQDifengEventTbl,
  VQDifengRewardTbl,
  VQExploreSideEventDixueTbl,
  VQMainLevelTbl,
} from "../../tbl";
import { mergePairs } from "../item/rules";
import { ExploreEvtStateEm, landOf, sideLinesOf, stateOf } from "../VQBigWorld/rules";

/** The state of an event that is over; a higher one is the time from which it rests. */
export const COMPLETED = 1;
const UNKNOWN_DOOR_HP = 99;

export function doorHp(cave: waData, row: VQExploreSideEventDixueTbl): number {
  return row.times[cave.doorQuality - 1] || UNKNOWN_DOOR_HP;
}

export function isDugOut(cave: waData, row: VQExploreSideEventDixueTbl): boolean {
  return doorHp(cave, row) <= cave.doorAttackCount && row.layers <= cave.layer;
}

export function isFight({ type }: VQDifengEventTbl): boolean {
  return type === DifengEventType.Fight || !(type in DifengEventType);
}

/** A land's crack, once the player has found it. */
export function crackOf(ud: UserDataGS2C, land: number): VQExploreSideEventDixueTbl | undefined {
  const line = sideLinesOf(land).find((one) => one.exploreSideType === ExploreEventType.Dixue);
  const isFound = !!line && stateOf(landOf(ud, land), line.id) === ExploreEvtStateEm.Active;
  return isFound ? VQExploreSideEventDixueTbl.getCFGByMapId(land) : undefined;
}

/** It has been found, and has not been dug to its bottom. */
export function canBeDug(ud: UserDataGS2C, land: number, cave: waData | undefined): boolean {
  const row = crackOf(ud, land);
  return !!row && !!cave && !isDugOut(cave, row);
}

/** When an event can be taken up again; 0 for one that has not rested. */
export function restsUntil(cave: waData | null | undefined, event: VQDifengEventTbl): number {
  const state = cave?.event[event.id]?.[0] ?? 0;
  return state > COMPLETED ? state + (event.fightCD ?? 0) : 0;
}

/** The fight that comes next, or the last one of a completed event. */
export function fightIdOf(cave: waData | null | undefined, event: VQDifengEventTbl): number {
  const [state, wins] = cave?.event[event.id] ?? [0, 0];
  return event.fightId?.[state === COMPLETED ? wins - 1 : wins] ?? 0;
}

/** What winning the next fight brings: its level's reward, and with the last one the event's own. */
export function rewardOfFight(
  cave: waData | null | undefined,
  event: VQDifengEventTbl,
): ItemPair[] {
  const level = VQMainLevelTbl.getCfg(fightIdOf(cave, event));
  const isLast = (cave?.event[event.id]?.[1] ?? 0) + 1 >= (event.fightId?.length ?? 0);
  return mergePairs([...(level?.reward ?? []), ...(isLast ? event.reward : [])]);
}

export const totalDigs = (caves: Record<string, waData>): number =>
  Object.values(caves).reduce((sum, cave) => sum + cave.digs, 0);

/** A land's chest is earned by the digs in all cracks, or by digging its own out. */
export function isChestEarned(
  caves: Record<string, waData>,
  row: VQExploreSideEventDixueTbl,
): boolean {
  const chest = VQDifengRewardTbl.getCfg(row.mapId);
  return !!chest && (totalDigs(caves) >= chest.times || isDugOut(caves[row.mapId], row));
}
