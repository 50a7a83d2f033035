/*
 * Offers the treasure pot as a single drawing that needs no address.
 */
import { potBox, treasurePot } from "../../../art/scenes/places/treasurePot";
import type { Drawing } from "../../../engine/res/drawing";
import { placed } from "./drawings";

export const potPicture = (): Drawing => placed("treasure pot", potBox, treasurePot);
