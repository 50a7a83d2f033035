/** The ancient tomb, as often as there are torches. */
import { eCmdType } from "../../client/message/commands";
import { eTeamtype, TombCell } from "../../client/message/enums";
import {
  DONE,
  isGreatChest,
  isReachable,
  isUnderWay,
} from "../../client/src/module/VQAncientTomb/rules";
import { VQAncientTombExplorationTbl as Layers } from "../../client/src/tbl";
import { tombOf } from "../../server/features/ancientTomb";
import { fight } from "./explore";
import type { Phone } from "./Phone";

/** Every cell that he can reach, and the great chest last. A lost fight sends him home. */
export function searchTomb(phone: Phone): void {
  // Ends when enter finds no layer that fits or the request is refused.
  while (enter(phone)) {
    // The body is empty because step does the work in the condition. The next cell is chosen anew
    // after each step, since opening one can change what is reachable.
    for (let cell = nextCell(phone); cell && step(phone, cell); cell = nextCell(phone));
    // A run still under way here had a step fail or no reachable cell left. Cell 0 lies outside
    // the numbering of nextCell, which starts at 1.
    if (isUnderWay(tombOf(phone.player).tombData)) phone.ask(eCmdType.tombEvent, [0]);
  }
}

function enter(phone: Phone): boolean {
  const { maxLayer } = tombOf(phone.player);
  // At most one layer past the furthest: with maxLayer 3, ids up to 4 pass. findLast takes the
  // last fitting row, so it relies on the table's order.
  const layer = Layers.getAllCfg().findLast(
    ({ id, clv }) => id <= maxLayer + 1 && clv <= phone.data.cLv,
  );
  return layer !== undefined && phone.ask(eCmdType.enterTomb, [layer.id, 1]);
}

function nextCell(phone: Phone): number | undefined {
  const { tombData: run } = tombOf(phone.player);
  const layer = Layers.getCfg(run.curLayer);
  if (!layer || !isUnderWay(run)) return undefined;
  const [columns, rows] = layer.map_lattice;
  // Cells count from 1, row lengths multiplied: a lattice of 5 by 4 gives 1 to 20.
  const open = Array.from({ length: columns * rows }, (_, at) => at + 1).filter((cell) =>
    isReachable(layer, run, cell),
  );
  // Falls back to the chest only when nothing else is open, and to undefined when nothing is.
  return open.find((cell) => !isGreatChest(run.event[cell])) ?? open[0];
}

/** Whether the way goes on. */
function step(phone: Phone, cell: number): boolean {
  // A function, so that the check below reads the state after the request and not before it.
  const event = () => tombOf(phone.player).tombData.event[cell];
  if (!phone.ask(eCmdType.tombEvent, [cell])) return false;
  return event()?.type !== TombCell.Inhabitant || event().status === DONE
    ? true
    : fight(phone, eTeamtype.tomb, cell);
}
