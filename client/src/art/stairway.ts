/*
 * Draws a landing of the stairway, lit only when the name is exactly "landing_lit".
 */
import { landing, landingBox } from "../../../art/scenes/places/stairway";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

export const landingPicture = ({ name }: Address): Drawing =>
  placed(name, landingBox, () => landing(name === "landing_lit"));
