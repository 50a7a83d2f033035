import { wave } from "../../../art/people/tracks";
import { at, type Box } from "../../../art/svg";
import * as souls from "../../../art/things/souls";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { framed, placed } from "./drawings";
import { drawItem } from "./items";
import { numbered } from "./puppets";

/** Its page shows a lamp twice as large as a fight does. */
const LAMP = 400;

/** "pan/<material>_<colour>", "stone/<shape>_<colour>", "fire_<colour>", "cell". */
export function soulPicture({ folders, name }: Address): Drawing {
  const [kind, colour] = name.split("_").map(Number);
  switch (folders.at(-1)) {
    case "pan":
      return placed(`soul plate ${name}`, souls.plateBox, () => souls.soulPlate(kind, colour));
    case "stone":
      return placed(`soul stone ${name}`, souls.stoneBox(kind), () =>
        souls.soulStone(kind, colour),
      );
    default:
      return name === "cell"
        ? placed("soul cell", souls.cellBox, souls.plateCell)
        : placed(name, souls.fireBox, () => souls.soulFire(numberIn(name)));
  }
}

/** The folder tells how far the lamp has grown. */
export const lampPicture = ({ folders, name }: Address): Drawing => {
  const rank = Number(folders.at(-1));
  return framed(`soul lamp ${name} ${rank}`, LAMP, LAMP, () =>
    drawItem(name, { kind: "soulLamp", rank }),
  );
};

const PLATE_STEPS = [1, 3, 5];
const PLATE_NAMES = ["蓝魂盘", "红魂盘", "绿魂盘"];
const FLAT: Box = [-130, -46, 260, 96];

/** A plate as it lies under its lamp. The folder tells how good it is. */
export function lyingPlate({ folders, name }: Address): Drawing {
  const material = PLATE_STEPS[Number(folders.at(-1)) - 1] ?? 1;
  const colour = PLATE_NAMES.indexOf(name) + 1;
  return placed(`lying plate ${material} ${colour}`, FLAT, () =>
    at(0, 0, souls.soulPlate(material, colour), { scale: [0.28, 0.1] }),
  );
}

/** The vessel of the summon: it breathes, and answers to each of the numbered motions by a leap. */
export function vesselPuppet(): Puppet {
  const [, top, width] = souls.vesselBox;
  const picture = placed("soul vessel", souls.vesselBox, souls.soulVessel);
  const rest = { body: { scaleY: wave(2.4, 1, 1, 1.03) } };
  const leap = { body: { y: wave(0.8, 1, 0, -60), rotate: wave(0.8, 4, -3, 3) } };
  return {
    width,
    height: -top,
    points: {},
    views: { front: [{ name: "body", picture, x: 0, y: 0, z: 0 }] },
    animations: numbered(1, 3, (n) => ({
      name: `idle${n}_a`,
      view: "front",
      motion: n === 1 ? { seconds: 2.4, tracks: rest } : { seconds: 0.8, tracks: leap },
    })),
  };
}
