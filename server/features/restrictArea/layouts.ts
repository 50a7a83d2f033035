/** The layers of this week's maze: the same for everybody, so that a mate's map is of use. */
import { RestrictGridContent } from "../../../client/message/enums";
import {
  MAZE_CELLS,
  neighboursOf,
  START_CELL,
} from "../../../client/src/module/VQRestrictArea/rules";
import type { RestrictAreaTbl } from "../../../client/src/tbl";
import { Chance } from "../../../engine/core";
import { drawByPairs } from "../../players";

const GUARDS: readonly number[] = [RestrictGridContent.Fight, RestrictGridContent.Fight2];
/** Keeps the layers of one seed apart. */
const LAYER_STRIDE = 7919;

/**
 * The content of each cell. No treasure lies behind a guard: a layer can be finished without luck
 * or strength.
 */
export function layoutOfLayer(area: RestrictAreaTbl, seed: number, layer: number): number[] {
  const chance = new Chance().seed(seed + (layer + 1) * LAYER_STRIDE);
  const set = area.map.flatMap(([content, count]) => Array.from({ length: count }, () => content));
  const free = MAZE_CELLS - 1 - set.length;
  const rest = Array.from({ length: free }, () => drawByPairs(chance, area.event_rate));
  let cells: number[];
  do cells = [RestrictGridContent.Nothing, ...chance.shuffle([...set, ...rest])];
  while (!isOpen(cells));
  return cells;
}

function isOpen(cells: readonly number[]): boolean {
  const reached = new Set([START_CELL]);
  for (const cell of reached)
    for (const next of neighboursOf(cell)) if (!GUARDS.includes(cells[next])) reached.add(next);
  return cells.every((content, at) => content !== RestrictGridContent.Treasure || reached.has(at));
}
