/** Draws on the open board of lanterns with a finger. */
import { findNodes, stage } from "../engine";
import { CELL } from "../client/res/ui/VQMiniGame3";
import type { Spot } from "./joinLanterns";

/** Presses the first cell, moves over the others, and lets go unless told otherwise. */
export function drawLine(line: readonly Spot[], letsGo = true): void {
  const [grids] = findNodes(({ name }) => name === "grids");
  if (!grids) throw new Error("no board of lanterns is open");
  const spots = line.map(([x, y]) => grids.localToGlobal((x + 0.5) * CELL, (y + 0.5) * CELL));
  const [first, last] = [spots[0], spots.at(-1)!];
  stage.input.press(first.x, first.y);
  for (const { x, y } of spots.slice(1)) stage.input.move(x, y);
  if (letsGo) stage.input.release(last.x, last.y);
}
