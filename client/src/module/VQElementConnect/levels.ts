import { type ElementGame, readBoard } from "./rules";

export interface ElementLevel {
  game: ElementGame;
  /** The size of its cells in ten-thousandths. */
  zoom: number;
  /** The cells of the first line, as the finger shows it. */
  begin: readonly (readonly [x: number, y: number])[];
}

interface LevelRow {
  id: number;
  map: string;
  zoom: number;
  begin: [x: number, y: number][];
}

/** The level of this id. One whose text is no board is reported, and the next one takes its place. */
export function levelOf(rows: readonly LevelRow[], id: number): ElementLevel | undefined {
  const first = Math.max(
    0,
    rows.findIndex((row) => row.id === id),
  );
  for (const row of [...rows.slice(first), ...rows.slice(0, first)]) {
    const game = readBoard(row.map);
    if (game) return { game, zoom: row.zoom, begin: row.begin };
    console.error(`the lantern level ${row.id} is no board: ${row.map}`);
  }
  return undefined;
}
