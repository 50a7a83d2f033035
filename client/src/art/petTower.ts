/*
 * Draws the gate, storeys, treasure cards and lettered titles of the pet tower, choosing by the
 * first piece of the name between underscores.
 */
import { type Quality, qualities } from "../../../art/parts";
import * as pagoda from "../../../art/scenes/places/pagoda";
import { element, outline } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** Rarity 1 has the colours of quality 3. */
const RARITY_TO_QUALITY = 2;

/** The items of "PetTowerRes". */
export function towerPicture({ name }: Address): Drawing {
  const [kind, detail, title = ""] = name.split("_");
  if (kind === "gate") return placed("pagoda gate", pagoda.storeyBox, pagoda.pagodaGate);
  if (kind === "storey") {
    // Any detail other than "lit" or "boss" gives a dark storey.
    const mood = detail === "lit" || detail === "boss" ? detail : "dark";
    return placed(`pagoda ${mood}`, pagoda.storeyBox, () => pagoda.pagodaStorey(mood));
  }
  // From here on the number in the name is a rarity, which colours both cards and titles.
  const colours = qualities[(numberIn(name) + RARITY_TO_QUALITY) as Quality];
  if (kind !== "zi") return placed(name, pagoda.cardBox, () => pagoda.treasureCard(colours));
  // Titles of up to three letters have size 60, four get 45. An empty one divides to Infinity,
  // which the minimum also turns into 60. The outline is painted before the fill, so its 12 units
  // do not eat into the letters.
  const style = {
    fill: "#FFFBE0",
    "font-family": "Noto Sans CJK SC, sans-serif",
    "font-size": Math.min(60, Math.floor(180 / title.length)),
    "font-weight": 700,
    "text-anchor": "middle",
    "paint-order": "stroke",
    ...outline(colours.edge, 12),
  };
  return placed(name, [-100, -64, 200, 84], () => element("text", style, title));
}
