/** The camp site's layers and buildings, and what moves there and at the material piles. */
import { type Quality, qualities } from "../../../art/parts";
import { dog } from "../../../art/people/dog";
import { dogMotions } from "../../../art/people/dogMotions";
import { poses, wave } from "../../../art/people/tracks";
import { flame } from "../../../art/scenes/brush";
import * as buildings from "../../../art/scenes/places/campBuildings";
import * as site from "../../../art/scenes/places/campsite";
import { type Box, glow } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";
import { propNamed, propPicture } from "./props";
import { figurePuppet, numbered } from "./puppets";

/** With the most pixels for a unit: the camp stays in memory under every window. */
const layers: Record<string, [Box, () => string, finest: number] | undefined> = {
  sky: [site.campSkyBox, site.campSky, 0.5],
  hills: [site.campHillsBox, site.campHills, 0.5],
  ground: [site.campGroundBox, site.campGround, 0.55],
  lantern: [site.skyLanternBox, site.skyLantern, 1],
};

/**
 * Plots are tried first, then the three tents, then the layers. A name that fits none of them
 * gives undefined, so the caller has to expect no picture.
 */
export function campPicture({ name }: Address): Drawing | undefined {
  if (buildings.isCampPlot(name))
    return placed(`camp ${name}`, buildings.buildingBox, () => buildings.campBuilding(name));
  // The key takes the prop's name and not the address's, so different names that lead to the same
  // tent share one key.
  const tent = propNamed(name);
  if (tent === "tent" || tent === "roundTent" || tent === "dogTent")
    return placed(`camp ${tent}`, buildings.buildingBox, () => buildings.ownTent(tent));
  const layer = layers[name];
  return layer && { ...placed(`camp ${name}`, layer[0], layer[1]), finest: layer[2] };
}

export function campPuppet({ name }: Address): Puppet {
  if (name === "fire") return fire();
  return name === "cave" ? caveOutput() : discovery();
}

/** The worker dog, or the pile that he digs at. */
export function materialPuppet({ name }: Address): Puppet {
  return name.startsWith("dog") ? digger() : pile(name);
}

const piece = (name: string, picture: Drawing, z = 0, x = 0, y = 0): PuppetPiece => ({
  name,
  picture,
  x,
  y,
  z,
});

/**
 * The box reaches as far as the glow on each side of 0, 0, which centres the light on its piece.
 * Colour and reach both stand in the key to keep different lights apart.
 */
const light = (colour: string, reach: number): Drawing => ({
  ...placed(`camp light ${colour} ${reach}`, [-reach, -reach, 2 * reach, 2 * reach], () =>
    glow(0, 0, reach, reach, colour, 0.9),
  ),
  soft: true,
});

const frame = { width: 300, height: 240, points: {} };

/**
 * A track moves the piece of the same name, so the keys of the tracks and the names of the pieces
 * must agree. The light lies behind the tongues at z 0.
 */
function fire(): Puppet {
  const tongue = (scale: number) =>
    placed(`camp flame ${scale}`, [-50, -130, 100, 146], () => flame(0, 0, scale));
  // Both waves get the 1.2 seconds of the whole motion, so the two lengths must change together.
  // Delays of 0, 0.1 and 0.25 keep the tongues from moving in step.
  const flicker = (late: number) => ({
    scaleY: wave(1.2, 3, 0.88, 1.12, late),
    rotate: wave(1.2, 2, -5, 5, late),
  });
  const tracks = {
    light: { alpha: wave(1.2, 2, 0.4, 0.65) },
    left: flicker(0.1),
    right: flicker(0.25),
    middle: flicker(0),
  };
  const all = [
    piece("light", light("#FFB25A", 190), 0, 0, -60),
    piece("left", tongue(1.2), 1, -24, -26),
    piece("right", tongue(1.1), 2, 25, -26),
    piece("middle", tongue(1.8), 3, 0, -22),
  ];
  const motion = { seconds: 1.2, tracks };
  return { ...frame, views: { all }, animations: [{ name: "idle1_a", view: "all", motion }] };
}

/** "idle1_a" to "idle4_a": more lies before the cave the longer nobody has come. */
function caveOutput(): Puppet {
  const motion: PuppetMotion = { seconds: 2, tracks: { light: { alpha: wave(2, 1, 0.3, 0.8) } } };
  // The light widens with the heap: its reach is 65 at level 1 and 140 at level 4.
  const view = (level: number): [string, PuppetPiece[]] => [
    `level${level}`,
    [
      piece("light", light("#FFD98A", 40 + 25 * level), 0, 0, -40),
      piece(
        "heap",
        placed(`cave heap ${level}`, [-190, -130, 380, 190], () => buildings.caveHeap(level)),
        1,
      ),
    ],
  ];
  return {
    ...frame,
    views: Object.fromEntries(numbered(1, 4, view)),
    animations: numbered(1, 4, (n) => ({ name: `idle${n}_a`, view: `level${n}`, motion })),
  };
}

/** "idle1_a" to "idle6_a": a chest comes up in the light of its quality. */
function discovery(): Puppet {
  // The chest shoots up to -150 within 0.45 seconds, drifts on to -165 by 1.1 and fades out on the
  // way to -190. The fading is on the root, so it takes the light along with the chest.
  const motion: PuppetMotion = {
    seconds: 1.4,
    tracks: poses([[0], [0.45, "backOut"], [1.1], [1.4]], {
      body: {
        y: [0, -150, -165, -190],
        scaleX: [0.2, 1.3, 1.3, 1.3],
        scaleY: [0.2, 1.3, 1.3, 1.3],
      },
      root: { alpha: [0, 1, 1, 0] },
    }),
  };
  // Being a child of the body, the light rises and grows with the chest and needs no track of its
  // own. A quality without a box of its own shows "chest1".
  const view = (quality: number): [string, PuppetPiece[]] => [
    `quality${quality}`,
    [
      {
        ...piece("light", light(qualities[quality as Quality].light, 190), 0, 0, -50),
        parent: "body",
      },
      piece("body", propPicture(propNamed(`box${quality}`) ?? "chest1"), 1),
    ],
  ];
  return {
    ...frame,
    views: Object.fromEntries(numbered(1, 6, view)),
    animations: numbered(1, 6, (n) => ({ name: `idle${n}_a`, view: `quality${n}`, motion })),
  };
}

/** He rears ("idle2_a1"), pounces with both paws ("idle2_a2") and settles ("idle2_a3"). */
function digger(): Puppet {
  const puppet = figurePuppet("dog normal", dog(), dogMotions);
  // From and to are shares of the full swing: going from 0 to -1 moves the root from 0 to -18 and
  // the near arm from 0 to 50. Each of the three steps begins at the share where the one before
  // ended, so played in order they join without a jump.
  const step = (seconds: number, from: number, to: number): PuppetMotion => {
    const by = (factor: number) => [from * factor, to * factor];
    return {
      seconds,
      tracks: poses([[0], [seconds, "out"]], {
        root: { x: by(18) },
        body: by(16),
        armNear: by(-50),
        armFar: by(-30),
        tail: by(-20),
      }),
    };
  };
  const strikes = [step(0.14, 0, -1), step(0.12, -1, 1), step(0.12, 1, 0)].map((motion, i) => ({
    name: `idle2_a${i + 1}`,
    view: "front",
    motion,
  }));
  return { ...puppet, animations: [...puppet.animations, ...strikes] };
}

function pile(name: string): Puppet {
  // The three keys lie at the start, at 30% of the time and at the end, so each list needs exactly
  // three values.
  const sized = (seconds: number, wide: number[], high: number[], alpha = [1, 1, 1]) => ({
    seconds,
    tracks: poses([[0], [seconds * 0.3, "out"], [seconds, "out"]], {
      body: { scaleX: wide, scaleY: high, alpha },
    }),
  });
  // The ends have to meet: "wakeup_a" starts at the 0.8 by 0.55 at which "idle2_a" rests and ends
  // at full size, where "idle1_a", "hit1_a" and "die_a" begin. "die_a" ends flat and invisible.
  const motions: Record<string, PuppetMotion> = {
    idle1_a: sized(2, [1, 1.01, 1], [1, 0.985, 1]),
    idle2_a: sized(2, [0.8, 0.8, 0.8], [0.55, 0.56, 0.55]),
    hit1_a: sized(0.24, [1, 1.12, 1], [1, 0.84, 1]),
    die_a: sized(0.5, [1, 0.9, 1.4], [1, 1.14, 0.1], [1, 1, 0]),
    wakeup_a: sized(0.4, [0.8, 0.92, 1], [0.55, 1.18, 1]),
  };
  const picture = propPicture(propNamed(name) ?? "goldVein");
  return {
    ...frame,
    views: { all: [piece("body", picture)] },
    animations: Object.entries(motions).map(([key, motion]) => ({
      name: key,
      view: "all",
      motion,
    })),
  };
}
