import { poster, posterBox } from "../../../art/scenes/places/bountyWall";
import { notice, noticeBox } from "../../../art/scenes/places/wantedLane";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "poster0" to "poster4". */
export const posterPicture = ({ name }: Address): Drawing =>
  placed(`bounty ${name}`, posterBox, () => poster(numberIn(name)));

/** "notice", and "notice_unknown" for one that cannot be read yet. */
export const noticePicture = ({ name }: Address): Drawing =>
  placed(`wanted ${name}`, noticeBox, () => notice(name === "notice"));
