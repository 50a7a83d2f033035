/*
 * Picks the drawing for a curio room, idol cliff or dragon vein address, reading the variant out
 * of the name. The art is passed on as a callback, so nothing is painted until the drawing's svg
 * is asked for.
 */
import { cabinet, cabinetBox, dust, dustBox } from "../../../art/scenes/places/curioRoom";
import { idol, idolBox, niche, nicheBox } from "../../../art/scenes/places/idolCliff";
import { dragonVein, veinBox } from "../../../art/scenes/places/dragonVein";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "cabinet", "dust". */
export const collectionPicture = ({ name }: Address): Drawing =>
  name === "dust"
    ? placed("collection dust", dustBox, dust)
    : placed("collection cabinet", cabinetBox, cabinet);

/** "niche", "niche_lit", "idol1" to "idol4", and "idol1_asleep". */
export function idolPicture({ name }: Address): Drawing {
  if (name.startsWith("niche"))
    return placed(`idol ${name}`, nicheBox, () => niche(name.endsWith("_lit")));
  // The whole name is in the key, so the sleeping and the waking idol of one number stay two
  // pictures.
  return placed(`idol ${name}`, idolBox, () => idol(numberIn(name), !name.endsWith("_asleep")));
}

/** "vein0" to "vein7": so much of the dragon is found. */
export const veinPicture = ({ name }: Address): Drawing =>
  placed(`dragon ${name}`, veinBox, () => dragonVein(numberIn(name)));
