/** The board of a tomb layer. Cells are counted from 1, row by row. */
import { TombCell } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { cTomb, cTombEvent } from "../../../message/vq/playModeData";
import {
  type VQAncientTombExplorationTbl as Layer,
  VQAncientTombSettingTbl as Settings,
  VQAncientTombTreasureTbl as Chest,
} from "../../tbl";

export const DONE = 1;
/** In place of a cell: the run goes home with what it has. */
export const GO_HOME = 0;
const BEST_QUALITY = 6;
/** So many cloths' worth is found on a layer; more is a rare stroke of luck. */
export const USUAL_STEPS = 2;

type Run = Plain<cTomb>;

export const isUnderWay = (run: Pick<Run, "curLayer" | "isOver"> | undefined): boolean =>
  run !== undefined && run.curLayer > 0 && !run.isOver;

export const cellAt = ({ map_lattice: [columns] }: Layer, [x, y]: readonly [number, number]) =>
  (y - 1) * columns + x;

export const placeOf = ({ map_lattice: [columns] }: Layer, cell: number): [number, number] => [
  ((cell - 1) % columns) + 1,
  Math.ceil(cell / columns),
];

/** The cells around one, without the corners unless asked for. */
export function cellsAround(layer: Layer, cell: number, corners = false): number[] {
  const [columns, rows] = layer.map_lattice;
  const [x, y] = placeOf(layer, cell);
  const found: number[] = [];
  for (let dy = -1; dy <= 1; dy++)
    for (let dx = -1; dx <= 1; dx++) {
      const [nextX, nextY] = [x + dx, y + dy];
      const isNear = corners ? dx !== 0 || dy !== 0 : Math.abs(dx) + Math.abs(dy) === 1;
      if (isNear && nextX >= 1 && nextX <= columns && nextY >= 1 && nextY <= rows)
        found.push(cellAt(layer, [nextX, nextY]));
    }
  return found;
}

const isDone = (event: Pick<cTombEvent, "status"> | undefined) => event?.status === DONE;

/** Next to a cell that is done, and not done itself. */
export const isReachable = (layer: Layer, { event }: Pick<Run, "event">, cell: number): boolean =>
  !isDone(event[cell]) && cellsAround(layer, cell).some((next) => isDone(event[next]));

/** Where a run that is taken up again goes on: of the cells that are done, the nearest to the great chest. */
export function farthestCell(layer: Layer, { event }: Pick<Run, "event">): number {
  const [start, [chestX, chestY]] = layer.pos;
  const wayLeft = (cell: number) => {
    const [x, y] = placeOf(layer, cell);
    return Math.abs(chestX - x) + Math.abs(chestY - y);
  };
  const done = Object.keys(event)
    .map(Number)
    .filter((cell) => isDone(event[cell]));
  return done.reduce(
    (best, cell) => (wayLeft(cell) < wayLeft(best) ? cell : best),
    cellAt(layer, start),
  );
}

export const unopenedCells = ({ map_lattice: [columns, rows] }: Layer, { event }: Run): number =>
  columns * rows - Object.values(event).filter(isDone).length;

/** Each cloth counts toward the next quality, which wants one or two of them. */
export function chestQuality({ first_quality }: Layer, { upgradeEventCount }: Run): number {
  let [quality, left] = [first_quality, upgradeEventCount];
  const needs = Settings.quality_event ?? [];
  while (quality < BEST_QUALITY && left >= (needs[quality - 1] ?? Infinity))
    left -= needs[quality++ - 1];
  return quality;
}

/** The great chests that a run comes to open there, one of them each. */
export const usualChests = ({ treasure_reward: group, first_quality: first }: Layer): Chest[] =>
  (Chest.groupById[group] ?? []).filter(
    ({ treasure_type: quality }) => quality >= first && quality <= first + USUAL_STEPS,
  );

/** What the mirrors make of the great chest's content, in ten-thousandths. */
export const mirrorFactor = ({ doubleEventCount }: Run): number =>
  Settings.double_event?.[Math.min(doubleEventCount, Settings.double_event.length - 1)] ?? 10_000;

/** On these layers a spring wakes everybody, wholly rested. */
export const isRestLayer = (layer: number): boolean => Settings.node?.includes(layer) ?? false;

export const isGreatChest = (event: Pick<cTombEvent, "type"> | undefined): boolean =>
  event?.type === TombCell.GreatChest;
