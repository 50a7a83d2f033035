/** Which lands a player has reached, and which of their side lines are open. */
import { ExploreEventType, ServerCounter } from "../../../client/message/enums";
import {
  ExploreMapInfo,
  ExploreSubLine,
  ExploreSubLineFinishGS2C,
} from "../../../client/message/game/ExploreMapMsg";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  dungeonPoints,
  ExploreEvtStateEm,
  isOffering,
  landOf,
  stateOf,
} from "../../../client/src/module/VQBigWorld/rules";
import {
  conditionProgress,
  isMet,
  VQExploreLimitTbl,
  VQExploreSideEventTbl,
  VQExploreSideOpenTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { count } from "../../players";
import { Refused, refuse } from "../../refuse";

/**
 * The three belong together: the table row, the player's own land and the open entry within it.
 * Land and line are the live objects, so a change to them changes the player's data.
 */
export interface OpenLine {
  row: VQExploreSideEventTbl;
  land: ExploreMapInfo;
  line: ExploreSubLine;
}

/** Opens all that the player has earned, and gives the lands that have changed. */
export function openEarned({ data }: Player): ExploreMapInfo[] {
  // Tests one condition against the player's data as it stands now, with the second parameter
  // fixed at 0.
  const holds = (type: number, param: number) => isMet(conditionProgress(data, type, param, 0));
  // A line must meet its own condition and also each limit set for its kind. Limits for other
  // kinds pass at once, so a kind without limits depends on its own condition alone.
  const shows = (row: VQExploreSideEventTbl) =>
    holds(row.openConditionType, row.openConditionSubType) &&
    VQExploreLimitTbl.rows.every(
      (limit) =>
        limit.nodeType !== row.exploreSideType || holds(limit.nodeParam1, limit.nodeParam2),
    );

  // An empty list drops the opening from the result, so only changed lands come back.
  return VQExploreSideOpenTbl.rows.flatMap((opening) => {
    const known = landOf(data, opening.geologyId);
    // The condition counts only until the land is reached; a known land is not tested again.
    if (!known && !holds(opening.openConditionType, opening.openConditionSubType)) return [];
    const land = known ?? ExploreMapInfo.with({ exploreMapId: opening.geologyId });
    // The land joins the player's data before it has lines. It is the same object that is filled
    // below and returned.
    if (!known) data.exploreMapUserData.exploreMapList.push(land);
    const earned = opening.sideIds
      .filter((id) => stateOf(land, id) === ExploreEvtStateEm.None)
      .flatMap((id) => VQExploreSideEventTbl.getCfg(id) ?? [])
      .filter(shows);
    land.subLineArr.push(...earned.map(newLine));
    // A newly reached land is reported even when none of its lines can open yet.
    return !known || earned.length > 0 ? [land] : [];
  });
}

/**
 * Looks the line up and refuses with the reason that fits: a bad id or kind, a land not reached, a
 * line already finished, or one not yet open.
 */
export function requireOpenLine({ data }: Player, id: number, kind?: ExploreEventType): OpenLine {
  const row = VQExploreSideEventTbl.getCfg(id);
  // Without a kind the row's type is compared with itself, so each kind passes.
  if (!row || row.exploreSideType !== (kind ?? row.exploreSideType)) refuse(Refused.BadRequest);
  const land = landOf(data, row.geologyId) ?? refuse(Refused.NotOpen);
  // Asked before the open list is searched, since a finished line is no longer there and would
  // otherwise be refused as not open.
  if (land.subLineFinishArr.includes(id)) refuse(Refused.AlreadyClaimed);
  const line = land.subLineArr.find((one) => one.subLineId === id) ?? refuse(Refused.NotOpen);
  return { row, land, line };
}

/**
 * The same search for callers that can go on without the line: whatever is missing gives undefined
 * instead of a refusal.
 */
export function findOpenLine({ data }: Player, id: number): OpenLine | undefined {
  const row = VQExploreSideEventTbl.getCfg(id);
  const land = row && landOf(data, row.geologyId);
  const line = land?.subLineArr.find((one) => one.subLineId === id);
  return row && land && line && { row, land, line };
}

/** Sends the land with what the end has opened, and then the end with its booked `reward`. */
export function finishSideLine(
  player: Player,
  { row, land }: OpenLine,
  reward: InventoryAddGS2C[] = [],
): void {
  // The line changes lists and the counters rise before openEarned runs, so conditions that read
  // them see this end at once.
  land.subLineArr = land.subLineArr.filter((line) => line.subLineId !== row.id);
  land.subLineFinishArr.push(row.id);
  count(player, ServerCounter.SideLines);
  if (isOffering(row)) count(player, ServerCounter.Idols);
  // The line's own land has changed in any case, so it is added by hand. The Set keeps it from
  // being sent twice when openEarned returns it too.
  for (const changed of new Set([...openEarned(player), land])) player.send(changed.copyOne());
  player.send(ExploreSubLineFinishGS2C.with({ subLineId: row.id, reward }));
}

function newLine({ id, exploreSideType }: VQExploreSideEventTbl): ExploreSubLine {
  // A room starts at the first of its dungeon points; other kinds, and a room without points,
  // start at stage 0.
  const first = exploreSideType === ExploreEventType.Room ? dungeonPoints(id).at(0) : undefined;
  return ExploreSubLine.with({ subLineId: id, stage: first?.id ?? 0 });
}
