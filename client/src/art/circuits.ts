import * as pipes from "../../../art/things/pipes";
import * as boxes from "../../../art/things/pushing";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

const TILE = "ground";
const LIGHT = "highlight";

/**
 * The pieces of the pipe circuit: `ui://Dianlu_<colour>/<colour>_<family><number>`, with `_<state>` for
 * what turns (of a lamp 1: it burns), and `_a` or `_b` for a strand of a double pipe.
 */
export function pipePicture({ name }: Address): Drawing {
  const key = `pipe ${name}`;
  if (name === TILE) return placed(key, pipes.tileBox, pipes.slab);
  const [colour, piece, turns = "0", which] = name.split("_");
  const [, family = "", number = "1"] = /^([a-z]+)(\d*)$/.exec(piece) ?? [];
  const state = Number(turns);
  const draw = () => {
    if (colour === LIGHT) return pipes.pipeFlash(family, state);
    if (family === "qi") return pipes.oilTank(Number(number) - 1, colour);
    if (family === "zhong") return pipes.oilLamp(Number(number) - 1, colour, state === 1);
    if (which) return pipes.strand(family, state, which === "a" ? 0 : 1, colour);
    return pipes.pipe(family, state, colour);
  };
  return placed(key, pipes.tileBox, draw);
}

/** The floor of the box puzzle, and its boxes: `ui://VQSokoban/<piece>`. */
export function boxPicture({ name }: Address): Drawing | undefined {
  const number = Number(name.at(-1));
  if (name.startsWith("box"))
    return placed(`puzzle ${name}`, boxes.boxBox, () => boxes.sighingBox(number === 1));
  const floors: Record<string, (() => string) | undefined> = {
    floor0: () => boxes.floorSlab(false),
    floor1: () => boxes.floorSlab(true),
    mark: boxes.markSlab,
    wall: () => boxes.wallBlock(false),
    wallFront: () => boxes.wallBlock(true),
  };
  const draw = floors[name];
  return draw && placed(`puzzle ${name}`, boxes.cellBox, draw);
}
