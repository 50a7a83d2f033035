/*
 * Draws the stands, description grounds and tag grounds of pets, told apart by the start of the
 * name.
 */
import { type Quality, qualities } from "../../../art/parts";
import { petStand } from "../../../art/scenes/places/petGarden";
import { ink, outline, rect, vertical } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** The grounds of tags, by the names of the setting "pettag", in the colours of these qualities. */
const TAG_COLOURS: Partial<Record<string, Quality>> = {
  guard: 3,
  far: 1,
  attack: 6,
  heal: 2,
  control: 4,
  help: 5,
  beast: 5,
  puppet: 3,
  ghost: 7,
};

export function petPicture({ name }: Address): Drawing {
  if (name.startsWith("formationBg")) {
    const grade = numberIn(name);
    // A number without a quality leaves the ring undefined, and the stand is drawn without a
    // grade's colours.
    const ring = grade in qualities ? qualities[grade as Quality] : undefined;
    return placed(name, [-130, -44, 260, 110], () => petStand(ring));
  }
  if (name.startsWith("petDescBg"))
    return placed(name, [0, 0, 140, 520], () =>
      rect(0, 0, 140, 520, 70, "#08151E", { opacity: 0.55 }),
    );
  // All remaining names are taken for tags: "petTag_heal" becomes "heal" and so quality 2, and an
  // unknown tag gets quality 1.
  const quality = TAG_COLOURS[name.replace("petTag_", "")] ?? 1;
  const { dark, edge } = qualities[quality];
  // The key holds the quality, not the name, so "help" and "beast", both 5, share one picture.
  return placed(`pet tag ${quality}`, [0, 0, 112, 50], () =>
    rect(2, 2, 108, 46, 23, vertical(dark, edge), outline(ink, 4)),
  );
}
