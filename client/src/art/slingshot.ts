/*
 * Finds the box and the drawing for each part of the slingshot scene. Named pieces have boxes of
 * their own, while the things of the yard share one.
 */
import * as yard from "../../../art/scenes/places/boneYard";
import type { Box } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

const pieces: Record<string, readonly [box: Box, draw: () => string] | undefined> = {
  fork: [yard.forkBox, yard.fork],
  band: [yard.bandBox, yard.band],
  pad: [yard.padBox, yard.pad],
  dash: [yard.dashBox, yard.dash],
  dust: [yard.dustBox, yard.dust],
  clod: [yard.clodBox, yard.clod],
  soil: [yard.soilBox, yard.soilLip],
};

/** The slingshot and what flies about it: `dynamic/slingshot/<piece>.png`. */
export function slingshotPicture({ name }: Address): Drawing {
  const thing = yard.yardThings[name] ?? yard.yardThings.骨头!;
  // A name in `pieces` wins over a thing. A name known to neither table is drawn as "骨头" in the
  // common box.
  const [box, draw] = pieces[name] ?? [yard.thingBox, thing];
  return placed(`slingshot ${name}`, box, draw);
}
