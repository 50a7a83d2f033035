/*
 * Picks the drawing of a maze piece by its name: the hatch has a box of its own, while the glow
 * shares the slab's, and any other name is passed on to the slab.
 */
import * as maze from "../../../art/scenes/places/forbiddenMaze";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

/** The pictures of the package "VQRestrictArea". */
export function mazePicture({ name }: Address): Drawing {
  const key = `maze ${name}`;
  if (name === "hatch") return placed(key, maze.hatchBox, maze.mazeHatch);
  if (name === "glow") return placed(key, maze.slabBox, maze.mazeGlow);
  return placed(key, maze.slabBox, () => maze.mazeSlab(name));
}
