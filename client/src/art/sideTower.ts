/*
 * Draws the rooms and planks of a side tower by name, and builds the puppet of the box at a maze's
 * end. The pictures split a name into a kind and a state, while the puppet chooses between a
 * closed and an open view. Both use the same keyhole drawing, opened for the picture and shut in
 * the puppet's slots.
 */
import { screen } from "../../../art/scenes/places/scenery";
import * as tower from "../../../art/scenes/places/sideTower";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";
import { propPicture } from "./props";

const keyhole = (isOpened: boolean) =>
  placed(`keyhole ${isOpened}`, tower.keyholeBox, () => tower.keyhole(isOpened));

/** The pictures of the package "VQExploreSideFB". */
export function sideTowerPicture({ name }: Address): Drawing {
  // "storey_lit" becomes kind "storey" and state "lit". A name without "_" leaves the state
  // undefined, which counts as unlit or not upright.
  const [kind, state] = name.split("_");
  const key = `side tower ${name}`;
  if (kind === "hall") return { ...placed(key, screen, tower.mazeHall), size: [1080, 2160] };
  if (kind === "storey") return placed(key, tower.storeyBox, () => tower.storey(state === "lit"));
  if (kind === "chamber") return placed(key, tower.chamberBox, () => tower.chamber(state));
  if (kind === "planks")
    return placed(key, tower.plankBox, () => tower.planks(state === "upright"));
  // Any kind not matched above ends here, as an opened keyhole.
  return keyhole(true);
}

/** A maze's final box, with the slots "kong1" to "kong3" before it. */
export function finalBoxPuppet(): Puppet {
  // Both views carry the same slots: kong1 at -50, kong2 at 50, and kong3 in the middle, above the
  // others.
  const view = (box: "chest5" | "chest5Open") => [
    { name: "body", picture: propPicture(box), x: 0, y: 0, z: 0 },
    ...[-50, 50, 0].map((x, i) => ({
      name: `kong${i + 1}`,
      picture: keyhole(false),
      fit: tower.keyholeBox,
      x,
      y: 2,
      z: i + 1,
    })),
  ];
  const motion = { seconds: 1, tracks: {} };
  return {
    width: 180,
    height: 160,
    points: {},
    views: { closed: view("chest5"), open: view("chest5Open") },
    animations: [
      { name: "idle1_a", view: "closed", motion },
      { name: "idle4_a", view: "open", motion },
    ],
  };
}
