/** The art of fights: grounds, tiles, banners, and effects named "<element>_<form>[_<sign>]". */
import { type HueName, hues, type ShapeName, shapes } from "../../../art/effects";
import { band, BAND } from "../../../art/effects/band";
import { combatEffects, FLOOR_SLANT } from "../../../art/effects/combat";
import { type Land, landNames } from "../../../art/scenes/lands";
import { battleGround, middleStrip, tileRow } from "../../../art/scenes/places/battle";
import { at, type Box } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetPiece } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { signPicture } from "./signs";

const SCREEN = [1080, 2160] as const;
/** A ground is laid out this much larger than the screen; what is drawn of the margin is for shakes. */
const LAYOUT_SHARE = 1.15;
/**
 * Together with the layout's share this sets the margin that stays unpainted: 0.12 of each side,
 * half of it at either end.
 */
const DRAWN_SHARE = 1.03;
/** Two pixels to a phone's point. At three, the board took longer to paint than all else together. */
const FINEST = 0.75;
/**
 * The joint that flat particles hang from, so that a single `scaleY` track slants them all.
 */
const FLOOR = "floor";
/**
 * The launch comes at this share of the time until the hit: for 1 second with `hit` at 0.5, the
 * hit falls at 0.5 and the launch at 0.3.
 */
const LAUNCH_SHARE = 0.6;

const hueOf = (element: string): HueName => (element in hues ? (element as HueName) : "gold");

/** "…/battle-snow/ground", "middle", "own1", "enemy2". A place that is no land's is the tomb. */
export function groundPicture({ folders, name }: Address): Drawing {
  // The land is the end of the folder's name: "battle-snow" gives "snow".
  const land: Land = landNames.find((one) => folders.at(-1)?.endsWith(one)) ?? "tomb";
  const key = `battle ${land} ${name}`;
  if (name !== "ground") {
    const camp = name.startsWith("own") ? "own" : "enemy";
    const { box, drawing } =
      name === "middle" ? middleStrip(land) : tileRow(land, camp, numberIn(name));
    return { ...placed(key, box, () => drawing), size: SCREEN, finest: FINEST };
  }
  // Centres the painted part in the larger layout: 1080 × 0.12 / 2 gives 65, 2160 × 0.12 / 2 gives
  // 130. The box starts 120 higher, at 10, and ends at 2470, still within the layout's 2484.
  const [x, y] = SCREEN.map((side) => Math.round((side * (LAYOUT_SHARE - DRAWN_SHARE)) / 2));
  const box: Box = [x, y - 120, Math.round(SCREEN[0] * DRAWN_SHARE), 2460];
  return {
    ...placed(key, box, () => at(x, y, battleGround(land), { scale: DRAWN_SHARE })),
    size: [SCREEN[0] * LAYOUT_SHARE, SCREEN[1] * LAYOUT_SHARE],
    finest: FINEST,
  };
}

/** "shapes/fire_spark", "banner/ice" or "banner/warning". */
export function effectPicture({ folders, name }: Address): Drawing | undefined {
  if (folders.at(-1) === "banner") {
    const isWarning = name === "warning";
    const hue = isWarning ? "red" : name === "plain" ? "violet" : hueOf(name);
    return placed(`band ${name}`, [0, 0, BAND.width, BAND.height], () =>
      band(hues[hue], isWarning),
    );
  }
  // A name without an underscore has no shape and gives undefined, like an unknown shape. An
  // unknown element is still drawn, in gold.
  const [element, shape] = name.split("_");
  return shape in shapes ? shapePicture(shape as ShapeName, hueOf(element)) : undefined;
}

/** No piece adds its light: each that did would cost a fight two draw calls. */
export function combatEffectPuppet({ name }: Address): Puppet | undefined {
  const [element, form, sign] = name.split("_");
  const hue = hueOf(element);
  // An unknown form gives undefined instead of a puppet, whatever the element.
  const effect = combatEffects[form]?.(hue);
  if (!effect) return undefined;
  const { seconds, hit, reach, isGrounded, particles } = effect;
  const pieces = particles.map(({ shape, isFlat }, z): PuppetPiece => {
    // The index serves as name and as depth, so later particles lie in front. The tracks below are
    // keyed by the same names and would move nothing if the two differed.
    const joint = { name: `particle${z}`, parent: isFlat ? FLOOR : undefined, x: 0, y: 0, z };
    return shape === "emblem" && sign
      ? { ...joint, picture: signPicture(sign), fit: shapes.emblem.box }
      : { ...joint, picture: shapePicture(shape, hue) };
  });
  const tracks = Object.fromEntries(particles.map(({ track }, z) => [`particle${z}`, track]));
  const motion = {
    seconds,
    labels: { launch: seconds * hit * LAUNCH_SHARE, hit: seconds * hit },
    tracks: { ...tracks, [FLOOR]: { scaleY: [[0, FLOOR_SLANT]] as const } },
  };
  // The ward's beginning: the particles move as ever while the whole fades in over half a second.
  // It has no labels for launch and hit.
  const rise = {
    seconds: 0.5,
    tracks: {
      ...motion.tracks,
      root: {
        alpha: [
          [0, 0],
          [0.5, 1],
        ] as const,
      },
    },
  };
  // Both sides share one view and one motion; the endings "_a" and "_b" exist because callers ask
  // for them by name.
  const animations =
    form === "ward"
      ? ["start_a", "start_b", "idle_a", "idle_b"].map((one) => ({
          name: one,
          view: "front",
          motion: one.startsWith("start") ? rise : motion,
        }))
      : ["a", "b"].map((one) => ({ name: one, view: "front", motion }));
  return {
    width: 2 * reach,
    height: reach,
    points: isGrounded ? { feet: [0, 0] } : {},
    views: { front: [{ name: FLOOR, x: 0, y: 0, z: -1 }, ...pieces] },
    animations,
  };
}

function shapePicture(name: ShapeName, hue: HueName): Drawing {
  // A shape is soft if its row has the property `soft` at all, whatever its value.
  const shape = shapes[name];
  return {
    ...placed(`effect ${name} ${hue}`, shape.box, () => shape.draw(hues[hue])),
    soft: "soft" in shape,
  };
}
