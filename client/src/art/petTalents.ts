/*
 * Supplies the grounds of the pet pages and the animation that drops a talent's icon into a burst.
 * Grounds are chosen by name, from the exact names to the looser ones; the drop takes an existing
 * burst and adds an empty slot with its own track.
 */
import { type Quality, qualities } from "../../../art/parts";
import { screen } from "../../../art/scenes/places/scenery";
import { talentRing, talentShrine } from "../../../art/scenes/places/talentShrine";
import { glow, svg } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { effectPuppet } from "./effects";
import { background } from "./places";

const ICON_SLOT = "JIneng";

/** The grounds of the pages on which a pet grows. */
export function growthGround(address: Address): Drawing {
  const { name } = address;
  const number = numberIn(name);
  if (name === "petTalentPreBg") return placed(name, [-430, -430, 860, 860], talentRing);
  // This exact name must be tested before the prefix below, which would match it too.
  if (name === "petTalentBg") return background({ ...address, name: "growth" });
  if (name.startsWith("petTalentBg"))
    return {
      key: name,
      box: screen,
      size: [1080, 2160],
      svg: () => svg(talentShrine(number), screen),
    };
  // Only the last digit counts: 13 takes the light of quality 3. A digit without a quality falls
  // back to 1.
  const { light } = qualities[(number % 10) as Quality] ?? qualities[1];
  return {
    ...placed(name, [-450, -450, 900, 900], () => glow(0, 0, 450, 450, light, 0.3)),
    soft: true,
  };
}

/** A burst into which a talent's icon drops, and stays. */
export function iconDrop(address: Address): Puppet {
  // The path is replaced so that the effect is chosen as a burst, whatever the address asked for.
  const burst = effectPuppet({ ...address, path: "burst" });
  const { motion } = burst.animations[0];
  // The icon lands at 60% of the burst and is fully visible at 30%: after 0.6 and 0.3 seconds if
  // the burst lasts one second.
  const landing = motion.seconds * 0.6;
  const tracks = {
    ...motion.tracks,
    [ICON_SLOT]: {
      y: [
        [0, -320],
        [landing, 0, "backOut"],
      ],
      alpha: [
        [0, 0],
        [landing / 2, 1],
      ],
    },
  } as const;
  // The slot has no picture of its own, only the box into which one is fitted. Its name must equal
  // the key of the track, and its high z keeps it above the burst.
  return {
    ...burst,
    views: {
      front: [
        ...burst.views.front,
        { name: ICON_SLOT, x: 0, y: 0, z: 999, fit: [-66, -66, 132, 132] },
      ],
    },
    animations: [{ name: "a", view: "front", motion: { ...motion, tracks } }],
  };
}
