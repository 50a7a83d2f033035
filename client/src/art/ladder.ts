import { gradeBox, ladderGrade } from "../../../art/scenes/places/ladderTower";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "grade1" to "grade7". */
export const gradePicture = ({ name }: Address): Drawing =>
  placed(`ladder ${name}`, gradeBox, () => ladderGrade(numberIn(name)));
