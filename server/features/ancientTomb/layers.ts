/** What a layer of the tomb hides, and what its cells do once they are opened. */
import { TombCell } from "../../../client/message/enums";
import { type cTomb, cTombEvent } from "../../../client/message/vq/playModeData";
import {
  cellAt,
  cellsAround,
  chestQuality,
  DONE,
  isRestLayer,
  mirrorFactor,
  placeOf,
} from "../../../client/src/module/VQAncientTomb/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  type ItemPair,
  VQAncientTombEventTbl,
  VQAncientTombExplorationTbl as Layers,
  VQAncientTombSettingTbl as Settings,
  VQAncientTombTreasureTbl,
} from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { drawByPairs, times } from "../../players";
import { Refused, refuse } from "../../refuse";

const LAYERS_A_GROUP = 6;
const SMALL_BOX = 0; // in the place of a great chest's quality
/** One inhabitant in so many is the strong one, who stands last in the row. */
const STRONG_ONE_IN = 4;

export const layerOf = ({ curLayer }: Pick<cTomb, "curLayer">): Layers =>
  Layers.getCfg(curLayer) ?? refuse(Refused.Outdated);

/** By cell. There are always enough keys for the great chest, which is seen from the start. */
export function layEvents(chance: Chance, layer: Layers): Record<string, cTombEvent> {
  const [columns, rows] = layer.map_lattice;
  const [start, chest] = layer.pos.map((place) => cellAt(layer, place));
  const free = chance.shuffle(
    Array.from({ length: columns * rows }, (_, at) => at + 1).filter(
      (cell) => cell !== start && cell !== chest,
    ),
  );
  const [fewest, most] = layer.event_number;
  const [fewestBoxes, mostBoxes] = layer.smallbox_event_number;
  const kinds = [
    ...Array.from({ length: chance.int(fewest, most) }, (_, at) =>
      at < layer.open_box ? TombCell.Key : drawByPairs(chance, layer.event_weight),
    ),
    ...Array<number>(chance.int(fewestBoxes, mostBoxes)).fill(TombCell.SmallBox),
  ];
  const events: Record<string, cTombEvent> = {
    [start]: eventAt(layer, start, TombCell.Nothing, { status: DONE }),
    [chest]: eventAt(layer, chest, TombCell.GreatChest, { temp: 1 }),
  };
  kinds.slice(0, free.length).forEach((kind, at) => {
    events[free[at]] = eventAt(layer, free[at], kind);
  });
  return events;
}

/** What the player has not seen yet stays here. */
export function seenPart(run: cTomb): cTomb {
  const seen = Object.entries(run.event).filter(([, { status, temp }]) => status || temp);
  return { ...run, event: Object.fromEntries(seen) };
}

/** A further key would open nothing: something else lies in its place. */
const hasAllKeys = (run: cTomb): boolean => run.keyEventCount >= layerOf(run).open_box;

/** Brings a cell to light. Of an inhabitant `temp` is the row that tells who he is. */
export function unveil(chance: Chance, run: cTomb, cell: number): cTombEvent {
  const layer = layerOf(run);
  const event = (run.event[cell] ??= eventAt(layer, cell, TombCell.Nothing));
  if (event.temp === 0 && event.type === TombCell.Key && hasAllKeys(run)) {
    const others = layer.event_weight.filter(([kind]) => kind !== TombCell.Key);
    event.type = drawByPairs(chance, others);
  }
  if (event.temp === 0) event.temp = event.type === TombCell.Inhabitant ? whoIs(chance, layer) : 1;
  return event;
}

/** The first cells that one opens on a layer are drawn anew by a sheet of their own. Keys stay. */
export function redrawIfDue(chance: Chance, run: cTomb, cell: number): void {
  const layer = layerOf(run);
  const opened = Object.values(run.event).filter(({ status }) => status === DONE).length;
  const row = VQAncientTombEventTbl.getAllCfg().find(
    ({ group, number }) => group === Math.ceil(layer.id / LAYERS_A_GROUP) && number === opened,
  );
  const event = run.event[cell];
  if (!row || event?.temp || event?.type === TombCell.Key) return;
  run.event[cell] = eventAt(layer, cell, drawByPairs(chance, row.type_weight));
}

/** Marks a cell as done, works its wonder on the run, and gives what lay there. */
export function openCell(chance: Chance, run: cTomb, cell: number): ItemPair[] {
  const layer = layerOf(run);
  const event = unveil(chance, run, cell);
  event.status = DONE;
  switch (event.type) {
    case TombCell.Signpost:
      for (const near of cellsAround(layer, cell, true)) unveil(chance, run, near);
      return [];
    case TombCell.Spring:
      rest(run, isRestLayer(layer.id));
      return [];
    case TombCell.SmallBox:
      return openBox(chance, run, event);
    case TombCell.GreatChest:
      run.isOver = true;
      return treasure(
        chance,
        run,
        chestQuality(layer, run),
        (run.rate * mirrorFactor(run)) / WHOLE,
      );
    case TombCell.Nothing:
      return chance.random() * WHOLE < (Settings.empty_reward_weight ?? 0)
        ? times(Settings.empty_reward, run.rate)
        : [];
    default:
      pickUp(run, event.type);
      return [];
  }
}

/** The cell becomes what lay in the box, so that the player is told of it and sees it there. */
function openBox(chance: Chance, run: cTomb, event: cTombEvent): ItemPair[] {
  const kind = drawByPairs(chance, layerOf(run).smallbox_event_weight);
  run.boxCount++;
  const isTreasure = kind === TombCell.SmallBox || (kind === TombCell.Key && hasAllKeys(run));
  if (isTreasure) return treasure(chance, run, SMALL_BOX, run.rate);
  event.type = kind;
  pickUp(run, kind);
  return [];
}

function pickUp(run: cTomb, kind: number): void {
  if (kind === TombCell.Key) run.keyEventCount++;
  if (kind === TombCell.Mirror) run.doubleEventCount++;
  if (kind === TombCell.Cloth) run.upgradeEventCount++;
}

function rest(run: cTomb, isWhole: boolean): void {
  run.hps = run.hps.map((left, at) => {
    if (!run.fightList[at]) return 0;
    if (isWhole) return WHOLE;
    return left > 0 ? Math.min(left + (Settings.hp_recover ?? 0), WHOLE) : 0;
  });
}

function treasure(chance: Chance, run: cTomb, quality: number, factor: number): ItemPair[] {
  const { treasure_reward: group } = layerOf(run);
  const row = VQAncientTombTreasureTbl.groupById[group]?.find(
    ({ treasure_type }) => treasure_type === quality,
  );
  return (row?.treasure_reward ?? []).map(([key, count]) => [key, chance.whole(count * factor)]);
}

function whoIs(chance: Chance, { monster }: Layers): number {
  const others = monster.slice(0, -1);
  return chance.int(1, STRONG_ONE_IN) === 1 || others.length === 0
    ? monster[monster.length - 1]
    : chance.pick(others);
}

function eventAt(layer: Layers, cell: number, type: number, more: Partial<cTombEvent> = {}) {
  const [x, y] = placeOf(layer, cell);
  return Object.assign(new cTombEvent(), { type, x, y }, more);
}
