/*
 * Builds an effect from nothing but its address: patterns matched against the path choose the kind
 * of effect, its hue and the animation names. Each particle of the effect becomes a piece and a
 * track, joined by the same numbered name. The clip is made out of the finished puppet, so a
 * change to the puppet shows in both.
 */
import {
  type Effect,
  type EffectName,
  effects,
  type HueName,
  hues,
  type Shape,
  shapes,
} from "../../../art/effects";
import type { Movie } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece } from "../../../engine/res/puppet";
import { type Address, matching, numberIn } from "./address";
import { placed } from "./drawings";
import { labelled, numbered } from "./puppets";

const FLOOR = "floor";
/**
 * Flat particles are drawn upright and squashed by their parent: a ring 100 high lies 42 high on
 * the ground.
 */
const FLOOR_SLANT = 0.42;

/**
 * The patterns overlap, so their order matters: "EquipIconBg" also fits "EquipIcon", and
 * "weather/fireflies" also fits the fireflies among the embers. Put the narrower pattern first.
 */
const kinds: [RegExp, EffectName][] = [
  [/EquipIconBg|Scroll1|mrrw_klq/, "halo"],
  [/EquipIcon|frame_|quality_/, "edge"],
  [/tx_m_Xian/, "link"],
  [/LiHua|WaBao/, "burst"],
  [/shield|hudun/i, "shield"],
  [/leaves|snakeskin|落花|uieffect\/fashion/, "leaves"],
  [/snow/, "snow"],
  [/weather\/fireflies/, "fireflies"],
  [/Scroll2|embers|fireflies|foxfire|\/dust$/, "embers"],
  [/coins/, "coins"],
  [/slash/, "slash"],
  [/bolt/, "bolt"],
  [/_ring|shunyi/, "ring"],
  [/_rain/, "rain"],
  [/_wall/, "wall"],
  [/mist|smoke|dust|coil/, "mist"],
  [/_mark|luopan/, "mark"],
  [/aura|portal|taizi|tx_kuang/, "aura"],
  [/_glow|heal|boon/, "glow"],
  [/zaitou/, "embers"],
  [/burst|hit|boom|zhadan|Up\b|ShengJi|ZhuanZhi|combatVFX/i, "burst"],
];

/**
 * The lookahead keeps "fireflies" out of the fire, so that they can take the hue of the wind.
 */
const colours: [RegExp, HueName][] = [
  [/fire(?!flies)|embers|zhadan|zaitou|_huo$|橙/, "fire"],
  [/ice_|_bing$|snow|shield|hudun|portal|shunyi/i, "ice"],
  [/wind|_feng$|leaves|heal|snake|fireflies/, "wind"],
  [/dust|WaBao/, "dust"],
  [/紫|smoke/, "violet"],
  [/红|boss/i, "red"],
  [/落花|彩/, "rose"],
];

/** From quality 4 upwards. */
const qualityHues: HueName[] = ["violet", "gold", "red", "rose", "rose"];

const animationNames: [RegExp, string[]][] = [
  [/shield|hudun/i, ["start_a", "start_b", "idle_a", "idle_b"]],
  [/tx_m_Xian/, ["a"]],
  [/uieffect\/fashion/, ["shuye"]],
  [/luopan/, numbered(2, 8, (n) => `idle${n}`)],
];

function effectOf({ path, name }: Address): { effect: Effect; kind: EffectName; hue: HueName } {
  const kind = matching(path, kinds) ?? "shine";
  // "quality_5" reads the second hue, gold. Below 4 the index is negative and gives undefined, and
  // then the path decides, with gold as the last resort.
  const byQuality = /EquipIcon|quality_/.test(name) ? qualityHues[numberIn(name) - 4] : undefined;
  return { effect: effects[kind](), kind, hue: byQuality ?? matching(path, colours) ?? "gold" };
}

function motionOf({ seconds, particles }: Effect): PuppetMotion {
  const tracks = Object.fromEntries(particles.map(({ track }, i) => [`particle${i}`, track]));
  return labelled({ seconds, tracks: { ...tracks, [FLOOR]: { scaleY: [[0, FLOOR_SLANT]] } } });
}

/**
 * The index is both name and depth, so later particles lie in front. motionOf numbers the same
 * list in the same way, and the two must stay in step.
 */
const jointsOf = ({ particles }: Effect) =>
  particles.map(({ shape, isFlat }, z) => ({
    shape,
    joint: { name: `particle${z}`, parent: isFlat ? FLOOR : undefined, x: 0, y: 0, z },
  }));

/**
 * It has no picture and serves only as the parent that carries the slant.
 */
const floor = { name: FLOOR, x: 0, y: 0, z: -1 };

/** An effect as a skeleton, its kind and colour read from its address. */
export function effectPuppet(address: Address): Puppet {
  const { effect, hue } = effectOf(address);
  const pieces = jointsOf(effect).map(({ shape, joint }): PuppetPiece => {
    const { box, draw, soft }: Shape = shapes[shape];
    // The key holds just shape and hue, so different effects share the pictures of their
    // particles.
    const picture = { ...placed(`effect ${shape} ${hue}`, box, () => draw(hues[hue])), soft };
    return { ...joint, picture, glows: shape === "glow" };
  });
  // One motion serves all the names, so "start_a" and "idle_a" of a shield look the same.
  const motion = motionOf(effect);
  const names = matching(address.path, animationNames) ?? ["a", "b"];
  return {
    width: 2 * effect.reach,
    height: effect.reach,
    points: { hit_a: [0, 0], hit_b: [0, 0] },
    views: { front: [floor, ...pieces] },
    animations: names.map((name) => ({ name, view: "front", motion })),
  };
}

/** The same as a clip. It lies on paper as often as on the dark, so nothing of it adds light. */
export function effectClip(address: Address): Movie {
  const { width, views, animations } = effectPuppet(address);
  // The kind is matched again because the puppet does not carry it. An address without a match
  // stays undefined here and runs at full pace.
  const kind = matching(address.path, kinds);
  return {
    box: [-width / 2, -width / 2, width, width],
    pieces: views.front.map(({ picture, ...piece }) => ({
      ...piece,
      picture: picture && { ...picture, ornament: true },
      glows: false,
    })),
    motion: animations[0].motion,
    // What lies around an item all the time moves at half the pace.
    pace: kind === "edge" || kind === "halo" ? 0.5 : 1,
  };
}
