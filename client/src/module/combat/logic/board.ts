/** Rows, columns and distances. Column 1 is the middle lane, 2 the left one, 3 the right one. */
import { Camps, Positions } from "./types";
import type { Unit } from "./Unit";

const ROW_LENGTH = 3;
const X_BY_COLUMN = [0, 0, -1, 1];

/** From 1, the front; 0 for a place beside the board. */
export function getRow(pos: Positions): number {
  return isFightPos(pos) ? Math.floor(pos / ROW_LENGTH) + 1 : 0;
}

/** From 1; 0 for a place beside the board. */
export function getCol(pos: Positions): number {
  return isFightPos(pos) ? (pos % ROW_LENGTH) + 1 : 0;
}

/** The camps face each other across y = 0, where the places beside the board lie. */
export function getTilePos(camp: Camps, pos: Positions): { x: number; y: number } {
  return { x: tileX(pos), y: tileY(camp, pos) };
}

export function getTileDistSq(campA: Camps, a: Positions, campB: Camps, b: Positions): number {
  const dx = tileX(a) - tileX(b);
  const dy = tileY(campA, a) - tileY(campB, b);
  return dx * dx + dy * dy;
}

/** A soul aims from its hero's place. */
export function getUnitDistSq(a: Unit, b: Unit): number {
  return getTileDistSq(a.camp, a.pos, b.camp, b.pos);
}

function isFightPos(pos: Positions): boolean {
  return pos >= Positions.Pos1 && pos <= Positions.Pos12;
}

function tileX(pos: Positions): number {
  return X_BY_COLUMN[getCol(pos)];
}

function tileY(camp: Camps, pos: Positions): number {
  return camp === Camps.Blue ? getRow(pos) : 0 - getRow(pos);
}
