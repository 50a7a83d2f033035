import { badgeBox, bloodDisc, discBox, stageBadge } from "../../../art/scenes/places/lionShrine";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

/** The disc of the bloodlines, and the tabs: "img_bloodBtn3_0" is the third, chosen. */
export function beastPicture({ name }: Address): Drawing {
  const [, kind, stage, state] = /(blood|talent)Btn(\d+)_(\d)/.exec(name) ?? [];
  if (kind !== "blood" && kind !== "talent") return placed("blood disc", discBox, bloodDisc);
  return placed(name, badgeBox, () => stageBadge(kind, Number(stage), state === "0"));
}
