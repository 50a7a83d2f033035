import { type Side, spot } from "./iso";

export interface Cell {
  column: number;
  row: number;
}

interface Lamp extends Cell {
  height: number;
  reach: number;
  strength: number;
}

export const torchHeight = 150;

/** What the letters of lamps give: a brazier on the ground, a torch on the wall, a lantern in a hand. */
const lamps: Record<string, Omit<Lamp, "column" | "row">> = {
  l: { height: 0, reach: 4, strength: 0.96 },
  h: { height: 0, reach: 4.6, strength: 0.9 },
  T: { height: torchHeight, reach: 2.7, strength: 0.62 },
};

/**
 * A room as text, turned by an eighth: the first line is the right wall, the first letters are the
 * left wall, both from the far corner on. A space is the dark.
 */
export class Plan {
  private readonly letters: string[];
  readonly columns: number;
  readonly rows: number;
  /** The ground, far cells first. */
  readonly cells: Cell[];
  readonly lamps: Lamp[];

  constructor(text: string) {
    const lines = text.split("\n").filter((line) => line.trim());
    this.letters = lines;
    this.rows = lines.length - 1;
    this.columns = Math.max(...lines.map((line) => line.length)) - 1;
    const all = lines.flatMap((line, y) =>
      Array.from(line, (_, x): Cell => ({ column: x - 1, row: y - 1 })),
    );
    this.cells = all
      .filter((cell) => this.isGround(cell.column, cell.row))
      .sort((a, b) => a.column + a.row - b.column - b.row);
    this.lamps = all.flatMap((cell) => {
      const lamp = lamps[this.letter(cell.column, cell.row)];
      return lamp ? [{ ...cell, ...lamp }] : [];
    });
  }

  letter(column: number, row: number): string {
    return this.letters[row + 1]?.[column + 1] ?? " ";
  }

  wall(along: number, side: Side): string {
    return side === "right" ? this.letter(along, -1) : this.letter(-1, along);
  }

  isGround(column: number, row: number): boolean {
    return column >= 0 && row >= 0 && this.letter(column, row) !== " ";
  }

  /** From 0 to 1, by nearness to the lamps; 90 units of height count as one tile. */
  light(column: number, row: number, height = 0): number {
    const sum = this.lamps.reduce((light, lamp) => {
      const far = Math.hypot(column - lamp.column, row - lamp.row, (height - lamp.height) / 90);
      return light + lamp.strength * Math.max(0, 1 - far / lamp.reach);
    }, 0);
    return Math.min(1, sum);
  }
}

/** The foot of a wall on the screen, in the middle of its tile. */
export const wallSpot = (along: number, side: Side, height: number): [x: number, y: number] =>
  side === "right" ? spot(along, -0.5, height) : spot(-0.5, along, height);
