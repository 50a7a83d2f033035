/*
 * Supplies the art of three puzzles: flat pictures for the lanterns and the door lock, and a small
 * skeleton for the antique box. The picture functions take the name apart to find the piece, its
 * number and its colour, and the last return serves whatever name no test has caught. The box's
 * pieces and its two animations are tied together by the piece names.
 */
import type { Box } from "../../../art/svg";
import * as box from "../../../art/things/antiqueBox";
import * as lock from "../../../art/things/doorLock";
import * as lanterns from "../../../art/things/lanterns";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/** "dynamic/ui/lantern/": "slab", "lantern1" to "lantern8", and the light between two, "end1", "straight1", "corner1". */
export function lanternPicture({ name }: Address): Drawing {
  const type = numberIn(name);
  const key = `lanterns ${name}`;
  if (name === "slab") return placed(key, lanterns.slabBox, lanterns.slab);
  if (name.startsWith("lantern"))
    return placed(key, lanterns.slabBox, () => lanterns.lantern(type));
  // With the digits cut off, "corner1" leaves the way "corner", and its type is 1. The cast checks
  // nothing, so the name must begin with a real way.
  const way = name.replace(/\d+$/, "") as lanterns.Way;
  return placed(key, lanterns.slabBox, () => lanterns.lightBand(way, type));
}

/**
 * "dynamic/ui/lock/": the door's leaf "门", the "锁", its "挡板", and by number and colour a key or
 * its keyhole: "铜钥匙_1_e9574b", "锁眼_1_e9574b".
 */
export function lockPicture({ name }: Address): Drawing {
  const key = `door lock ${name}`;
  // "铜钥匙_1_e9574b" splits into the thing, "1" and "e9574b", and the colour gets its # only when it
  // is drawn. Leaf, lock and shutter have a single part and return before number and colour are
  // used.
  const [thing, number, colour] = name.split("_");
  if (thing === "门") return placed(key, lock.leafBox, lock.doorLeaf);
  if (thing === "锁") return placed(key, lock.lockBox, lock.lockDisc);
  if (thing === "挡板") return placed(key, lock.holeBox, lock.shutter);
  if (thing === "锁眼")
    return placed(key, lock.holeBox, () => lock.keyhole(Number(number), `#${colour}`));
  return placed(key, lock.keyBox, () => lock.key(Number(number), `#${colour}`));
}

/**
 * The motion's length is also the last key of the lid's height and of the beam, so both come to
 * rest just as it ends.
 */
const OPEN_SECONDS = 0.9;

/** "dynamic/skin/puzzle/box_1" to "box_3": "rest", and "open", after which it stays so. */
export function antiqueBoxPuppet({ name }: Address): Puppet {
  const kind = numberIn(name);
  // The kind is part of the key, or the three boxes would share one another's pictures.
  const picture = (part: string, bounds: Box, draw: () => string) =>
    placed(`antique box ${part} ${kind}`, bounds, draw);
  // A single key at 0 keeps the beam invisible for the whole of "rest".
  const dark: PuppetTrack = { alpha: [[0, 0]] };
  // The beam lies between lid and body, so the body covers its lower end. In "open" the box shakes
  // by 0, 1.6, -1.6, 1.6 and 0 degrees up to 0.24 seconds, and the lid is held still until then.
  return {
    width: box.bodyBox[2],
    height: -box.LID,
    points: {},
    views: {
      all: [
        {
          name: "lid",
          x: 0,
          y: box.LID,
          z: 0,
          picture: picture("lid", box.lidBox, () => box.boxLid(kind)),
        },
        {
          name: "beam",
          x: 0,
          y: box.LID,
          z: 1,
          picture: { ...picture("beam", box.beamBox, box.boxBeam), soft: true },
          glows: true,
        },
        {
          name: "body",
          x: 0,
          y: 0,
          z: 2,
          picture: picture("body", box.bodyBox, () => box.boxBody(kind)),
        },
      ],
    },
    animations: [
      { name: "rest", view: "all", motion: { seconds: 1, tracks: { beam: dark } } },
      {
        name: "open",
        view: "all",
        motion: {
          seconds: OPEN_SECONDS,
          tracks: {
            // Its works rattle before it gives way.
            root: {
              rotate: [0, 0.06, 0.12, 0.18, 0.24].map((at, i) => [
                at,
                i % 4 === 0 ? 0 : i % 2 ? 1.6 : -1.6,
              ]),
            },
            lid: {
              y: [
                [0, 0],
                [0.24, 0, "hold"],
                [0.5, -70, "out"],
                [OPEN_SECONDS, -46, "inOut"],
              ],
              scaleY: [
                [0, 1],
                [0.24, 1, "hold"],
                [0.55, 0.45, "out"],
              ],
            },
            beam: {
              alpha: [
                [0, 0],
                [0.3, 0, "hold"],
                [0.6, 1],
                [OPEN_SECONDS, 0.75],
              ],
            },
          },
        },
      },
    ],
  };
}
