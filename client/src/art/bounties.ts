import { poster, posterBox } from "../../../art/scenes/places/bountyWall";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "poster0" to "poster4". */
export const posterPicture = ({ name }: Address): Drawing =>
  placed(`bounty ${name}`, posterBox, () => poster(numberIn(name)));
