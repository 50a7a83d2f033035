/*
 * Makes the pages of lands, props and places. Each drawing is wrapped by `exhibit`, which fits it
 * to a width and puts it off until the exhibit is declared, so listing a page draws nothing yet.
 */
import { landNames } from "../../art/scenes/lands";
import type { Picture } from "../../art/scenes/picture";
import { place, placeNames } from "../../art/scenes/places";
import { prop, type PropName, shelves as propShelves } from "../../art/scenes/props";
import { room } from "../../art/scenes/room";
import { tile, tileKinds } from "../../art/scenes/tiles";
import { image, type Make } from "../../engine";
import { placed } from "../src/art/drawings";
import { type Exhibit, shelves } from "./shelves";

const LAMPLIGHT = 0.6;

/** At its own size, or smaller where that is wider than `width`. */
const exhibit = (key: string, label: string, width: number, draw: () => Picture): Exhibit => ({
  label,
  width,
  declare() {
    // `box[2]` is the drawing's width: in a slot of 192, one of 300 is shown at 192 and one of 100
    // stays at 100.
    const { box, drawing } = draw();
    return image(
      placed(`${key} ${label}`, box, () => drawing),
      { width: Math.min(width, box[2]) },
    );
  },
});

/**
 * A section for each land: its room first, then a tile of each kind. The land goes into the
 * picture's name, which keeps equal kinds of different lands apart.
 */
export function tilesPage(): Make {
  const lands = landNames.map((land) => [
    land,
    [
      exhibit(land, "room", 1040, () => room(land)),
      ...tileKinds.map((kind) =>
        exhibit(land, kind, 192, () => tile(land, kind, { light: LAMPLIGHT })),
      ),
    ],
  ]);
  return shelves(Object.fromEntries(lands), true);
}

export function propsPage(): Make {
  const sections = Object.entries(propShelves).map(([title, props]) => [
    title,
    Object.keys(props).map((name) => exhibit("prop", name, 248, () => prop(name as PropName))),
  ]);
  return shelves(Object.fromEntries(sections), true);
}

export const placesPage = (): Make =>
  shelves(
    { Places: placeNames.map((name) => exhibit("place", name, 336, () => place(name))) },
    true,
  );
