import { type Land, landNames } from "../../../art/scenes/lands";
import { close, type Picture } from "../../../art/scenes/picture";
import { darkRoom, litRoom, night, wayOn } from "../../../art/scenes/restingRoom";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";

/** A room is laid out by one tile, so that it is placed by the far corner of its floor. */
const TILE = [162, 94] as const;

/** By folder: the room with the lamp, those behind it, and the floors in front of it. */
const rooms: Record<string, ((land: Land) => Picture) | undefined> = {
  lit: litRoom,
  dark: darkRoom,
  way: wayOn,
};

/** "<kind>/<land>" is a room; anything else is the night that lies behind them all. */
export function roomPicture({ folders, name }: Address): Drawing {
  const kind = folders.at(-1) ?? "";
  const draw = rooms[kind];
  if (!draw) return drawingOf("night", night());
  const land = landNames.find((known) => known === name) ?? "tomb";
  return { ...drawingOf(`${kind} ${land}`, draw(land)), size: TILE };
}

function drawingOf(key: string, picture: Picture): Drawing {
  return { key: `room ${key}`, box: picture.box, svg: () => close(picture) };
}
