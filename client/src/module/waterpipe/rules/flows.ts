/** The flows of a whole board, and whether it is solved. */
import { DianluActorsTbl, type DianluLevelTbl } from "../../../tbl";
import { Group } from "./Group";
import { type PipeBoard, type PipeTile, PipeType, readCircuit, STATES } from "./pipes";

/** One flow for each source, merged where they meet. */
export function flowsFrom(sources: readonly PipeTile[]): Group[] {
  const flows = sources.map((source) => new Group(source));
  flows.forEach((flow, at) => {
    for (const later of flows.slice(at + 1)) flow.mergeColor(later);
  });
  return flows;
}

/** A lamp burns when only oil of its own colour reaches it. */
export function isLit(flows: readonly Group[], lamp: PipeTile): boolean {
  const reaching = flows.filter((flow) => flow.includeTile(lamp));
  return reaching.length > 0 && reaching.every((flow) => flow.getColor() === lamp.color);
}

/** A board without a screen. */
export class PlainBoard implements PipeBoard {
  private readonly tiles: PipeTile[][];

  constructor(rows: readonly (readonly number[])[]) {
    this.tiles = rows.map((ids, row) => ids.map((id, col) => plainTile(this, id, row, col)));
  }

  getTile(row: number, col: number): PipeTile | undefined {
    return this.tiles[row]?.[col];
  }

  /** Every lamp burns, and every source feeds one. */
  get isSolved(): boolean {
    const ofType = (type: PipeType) => this.tiles.flat().filter((tile) => tile.type === type);
    const flows = flowsFrom(ofType(PipeType.qiddian));
    return (
      flows.every((flow) => flow.isconnect()) &&
      ofType(PipeType.zhongdian).every((lamp) => isLit(flows, lamp))
    );
  }
}

/** Whether a board is the level's own, turned so that all its lamps burn, within the steps. */
export function solves(
  { circuit, answer, stepslimit }: Pick<DianluLevelTbl, "circuit" | "answer" | "stepslimit">,
  board: readonly (readonly number[])[],
): boolean {
  const start = readCircuit(circuit);
  const turns = start.flatMap((ids, row) => ids.map((id, col) => turnsTo(id, board[row]?.[col])));
  const isSame = board.length === start.length && board.flat().length === turns.length;
  if (!isSame || turns.reduce((sum, one) => sum + one, 0) > stepslimit) return false;
  return String(board) === String(answer) || new PlainBoard(board).isSolved;
}

/** How often a tile is turned until it is the other one; Infinity where no turn leads there. */
function turnsTo(from: number, to: number | undefined): number {
  if (from === to) return 0;
  const [tile, turned] = [DianluActorsTbl.getCfg(from), DianluActorsTbl.getCfg(to ?? 0)];
  const states = STATES[(tile?.type ?? PipeType.kong) as PipeType];
  if (!tile || !states || tile.type !== turned?.type) return Infinity;
  return (turned.state - tile.state + states) % states;
}

function plainTile(board: PipeBoard, tileId: number, row: number, col: number): PipeTile {
  const { type = PipeType.kong, state = 0, yon = "", color } = DianluActorsTbl.getCfg(tileId) ?? {};
  const ports = yon.split(",");
  const colour = color || "0";
  const ignore = () => {};
  return {
    ...{ board, tileId, row, col, type, state, color: colour },
    getPorts: () => ports,
    changeColor: ignore,
    resetColor: ignore,
  };
}
