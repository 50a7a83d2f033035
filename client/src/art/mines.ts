/** The mines of the activities: the face with its cells and finds, the pickaxe, the carts. */
import * as art from "../../../art/scenes/places/mines";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

/**
 * The pieces whose names carry no number, each with the box it is drawn in. Both states of the
 * lamp share one box, so switching between them does not shift it.
 */
const pieces: Record<string, readonly [box: typeof art.faceBox, draw: () => string] | undefined> = {
  face: [art.faceBox, art.mineFace],
  keg: [art.cellBox, art.keg],
  rail: [art.railBox, art.rail],
  tub: [art.tubBox, art.tub],
  wheel: [art.wheelBox, art.wheel],
  lampOn: [art.mineLampBox, () => art.rowLamp(true)],
  lampOff: [art.mineLampBox, () => art.rowLamp(false)],
};

/** "dynamic/mine/<piece, vein1-9, find2-7>". */
export function minePiece({ name }: Address): Drawing | undefined {
  if (name.startsWith("vein"))
    return placed(`mine ${name}`, art.cellBox, () => art.vein(numberIn(name)));
  // The box of a find depends on its number, unlike that of a vein, which fills a cell.
  if (name.startsWith("find"))
    return placed(`mine ${name}`, art.findBox(numberIn(name)), () => art.find(numberIn(name)));
  const piece = pieces[name];
  // A name that is not in the table gives undefined instead of a picture.
  return piece && placed(`mine ${name}`, ...piece);
}

/** "ui://DiggingRes/<tizi, block3, Effect_Boom2, shard1-3>", and the same of the lantern festival. */
export function diggingPicture({ name, folders, path }: Address): Drawing | undefined {
  // The festival's mark may stand in a folder or anywhere in the path, so both are searched.
  const isFestive = [...folders, path].some((one) => one.includes("YuanXiao"));
  const look = isFestive ? art.mineLooks.festive : art.mineLooks.stone;
  const key = `digging ${isFestive ? "festive " : ""}${name}`;
  if (name === "tizi") return placed(key, art.cellBox, art.ladder);
  if (name === "Effect_Boom2") return placed(key, art.blastBox, art.blast);
  if (name.startsWith("shard"))
    return placed(key, art.shardBox, () => art.shard(numberIn(name), look));
  // "block3" ends here, as does any name not matched above: all get the cover of the chosen look.
  return placed(key, art.cellBox, () => art.cover(look));
}

/**
 * The length of the stroke and the time of the last keys of the swing. It must stay above 0.3,
 * where the pickaxe begins to fade.
 */
const SECONDS = 0.42;
/**
 * The swing's lowest angle, the spark's appearance and the label "hit" all hang on this moment. It
 * must stay between 0.06 and 0.2, or the keys of the rotation fall out of order.
 */
const STRIKE = 0.13;
/**
 * The pickaxe draws back from 30 to 52 degrees, strikes through to -34, recoils to -22 and swings
 * out to 10 while it fades.
 */
const swing: PuppetTrack = {
  rotate: [
    [0, 30],
    [0.06, 52, "out"],
    [STRIKE, -34, "in"],
    [0.2, -22, "out"],
    [SECONDS, 10, "inOut"],
  ],
  alpha: [
    [0, 1],
    [0.3, 1, "hold"],
    [SECONDS, 0],
  ],
};
/**
 * Unseen until 0.12, fully there at 0.13, then growing from 0.3 to 0.85 of its size as it fades
 * out by 0.26.
 */
const spark: PuppetTrack = {
  alpha: [
    [0, 0],
    [STRIKE - 0.01, 0, "hold"],
    [STRIKE, 1],
    [0.26, 0],
  ],
  scaleX: [
    [0, 0.3],
    [STRIKE, 0.3, "hold"],
    [0.26, 0.85, "out"],
  ],
  scaleY: [
    [0, 0.3],
    [STRIKE, 0.3, "hold"],
    [0.26, 0.85, "out"],
  ],
};

/** One stroke from the right, whose point lands in the middle of a cell that stands on the origin. */
export function pickPuppet(): Puppet {
  // The tracks find their pieces by name, so "pick" and "spark" must be the same in both places.
  // The higher z keeps the pickaxe in front of the spark.
  return {
    width: 220,
    height: 250,
    points: {},
    views: {
      all: [
        {
          name: "spark",
          picture: placed("digging blast", art.blastBox, art.blast),
          x: 0,
          y: -88,
          z: 0,
        },
        { name: "pick", picture: placed("mine pick", art.pickBox, art.pick), x: 160, y: -20, z: 1 },
      ],
    },
    animations: [
      {
        name: "hit",
        view: "all",
        motion: { seconds: SECONDS, labels: { hit: STRIKE }, tracks: { pick: swing, spark } },
      },
    ],
  };
}
