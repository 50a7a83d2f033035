/** Raw stones with what the saw has laid bare of them, and the jades that were inside. */
import { at, type Box, circle, ellipse, glow, hash, inside, path } from "../svg";
import { disc, glint, line, type Material, material, shade, shape, shine } from "./brush";

/** A stone stands on 0, 0. */
export const stoneBox: Box = [-220, -330, 440, 350];
/**
 * Unlike a stone, a jade is centred on 0, 0 and reaches up to 130 to each side.
 */
export const jadeBox: Box = [-130, -130, 260, 260];

type Row = readonly [RegExp, Material];

/**
 * The first row that matches decides, so order is meaning: a name with both 黑 and 花 gets the dark
 * skin of the first row. The pattern /./ takes whatever is left and has to stay last.
 */
const skins: Row[] = [
  [/黑/, material("#7E8A9C", "#424C60", "#1A2030")],
  [/白/, material("#FFFBEE", "#DAD3C2", "#958D7B")],
  [/红/, material("#F2A07E", "#B4553C", "#64261C")],
  [/花/, material("#EBC7B4", "#B8836C", "#6E4436")],
  [/打呼|胖/, material("#A8C3D6", "#64879F", "#2E4A60")],
  [/歪|瘦/, material("#D8D68E", "#9A9A4C", "#525422")],
  [/老泥/, material("#C49A72", "#835A3C", "#452B1C")],
  [/星/, material("#7C7FC4", "#3D3F86", "#191B48")],
  [/流水/, material("#9CD8DC", "#4B949E", "#1D5260")],
  [/./, material("#F8D890", "#CB9244", "#7C4E1C")],
];

/**
 * Read from the top like the skins: 飘花 together with 阳绿 gives the 飘花 row. The catch-all closes the
 * list here as well.
 */
const jades: Row[] = [
  [/豆青/, material("#E4F2C0", "#A9CC86", "#66914E")],
  [/糯米/, material("#FFFFFF", "#EFEAD8", "#BDB49A")],
  [/蛋清/, material("#F2FFFB", "#BFE6DC", "#74B3A8")],
  [/飘花/, material("#FFFFFF", "#D6EDE4", "#7FB6A6")],
  [/阳绿|满园/, material("#C9FF9C", "#3DC25C", "#0E7A3C")],
  [/紫/, material("#F6DDFF", "#B07AE4", "#6434A4")],
  [/灯火|长明/, material("#FFF6B8", "#FFB92E", "#C8680C")],
  [/春水/, material("#D2FFF0", "#5CCBB0", "#1B8272")],
  [/晴天/, material("#DDF4FF", "#72BDF0", "#2A70B4")],
  [/雨后/, material("#D8F2EE", "#6FA9A6", "#2F6468")],
  [/./, material("#D6F8E6", "#5EC2A0", "#23806A")],
];

/**
 * The name needs at least one character, since even /./ finds nothing in an empty string and the
 * lookup would then throw. The patterns carry no g flag, so test keeps no position between calls.
 */
const found = (rows: Row[], name: string): Material =>
  rows.find(([pattern]) => pattern.test(name))![1];

/**
 * Faces, cheeks, cuts and cracks sit at fixed coordinates, so a new outline has to leave room for
 * them. Changing how many there are also changes which outline a name gets.
 */
const outlines = [
  "M-196-14Q-222-112-168-196Q-120-292-12-300Q104-314 164-222Q222-138 194-22Q150 8 0 8Q-152 8-196-14Z",
  "M-190-18Q-214-96-184-176Q-170-262-74-276Q10-322 94-276Q184-250 196-150Q214-70 184-16Q120 8 0 8Q-130 8-190-18Z",
  "M-184-12Q-226-80-190-164Q-140-236-66-254Q30-318 124-252Q170-226 188-142Q220-60 190-12Q110 8 0 8Q-120 8-184-12Z",
];

/** How it takes being cut: asleep, one eye open, wide awake, delighted. */
const faces = [
  line("M-66-122Q-46-106-26-122M26-122Q46-106 66-122", "#1B1712", 9) +
    line("M-12-84Q0-76 12-84", "#1B1712", 8),
  line("M-66-120Q-46-106-26-120", "#1B1712", 9) +
    circle(46, -122, 12, "#1B1712") +
    circle(50, -127, 4, "#FFF") +
    line("M-14-82H14", "#1B1712", 8),
  circle(-46, -122, 13, "#1B1712") +
    circle(46, -122, 13, "#1B1712") +
    circle(-42, -127, 5, "#FFF") +
    circle(50, -127, 5, "#FFF") +
    ellipse(0, -78, 12, 15, "#4A1F16"),
  line("M-66-112L-46-130L-26-112M26-112L46-130L66-112", "#1B1712", 9) +
    path("M-26-90H26Q20-52 0-52Q-20-52-26-90Z", "#7A2418"),
];

/** Where the skin is off: the inside shines through, more of it with every step. */
const cuts = [
  "",
  "M92-262Q136-258 158-214L120-186Q86-202 78-232Z",
  "M70-276Q142-274 176-196L122-166Q74-188 52-232Z",
  "M30-290Q152-292 190-176L120-140Q52-174 8-236Z",
];
/**
 * Faces, cuts and cracks share one index, so the three lists must keep the same length and order.
 * Entry 0 is empty because nothing is bare yet.
 */
const cracks = [
  "",
  "M118-186L104-162L120-144",
  "M-120-252L-96-214L-118-190L-100-166M120-166L104-142L126-110",
  "M-150-226L-112-196L-134-164L-104-138L-124-104M120-140L98-112L128-84L112-50M-30-296L-18-262L-36-240",
];

/** `step` 0 is the stone as it came; 1 to 4 are the steps of its cutting. */
export function rawStone(name: string, step = 0): string {
  const skin = found(skins, name);
  // The step plays no part in the choice, so a stone keeps its outline while it is being cut. The
  // hash has to be a whole number from 0 up to be usable as an index.
  const whole = outlines[hash(name) % outlines.length]!;
  // Steps 0 and 1 both give 0, 2 gives 1, 3 gives 2, and 4 or more gives 3. A fraction would miss
  // the lists, so steps must be whole.
  const bare = Math.max(0, Math.min(step, 4) - 1);
  const moss = circle(-128, -212, 13, skin.dark, { opacity: 0.35 });
  const stars = /星/.test(name)
    ? glint(-120, -190, 22, "#FFF3B0") +
      glint(130, -70, 16, "#FFF3B0") +
      glint(-20, -250, 14, "#FFF")
    : "";
  // Five petals, 72 degrees apart. Each is drawn above its own 0, 0 and turned around that point,
  // and the yellow disc then covers the place where they meet.
  const flower = /花/.test(name)
    ? [0, 72, 144, 216, 288]
        .map((turn) => at(-118, -206, ellipse(0, -17, 11, 16, "#FFF0F4"), { rotate: turn }))
        .join("") + circle(-118, -206, 9, "#FFC53D")
    : "";
  const water = /流水/.test(name)
    ? line("M-170-170Q-120-200-80-168T10-170M-180-60Q-140-86-110-58", "#E6FFFF", 8)
    : "";
  const outer = path(whole, skin.main);
  // The outline is filled first and drawn again as a bare line after everything inside it, so that
  // lights and cuts do not eat into the edge. Of the ornaments the first that is not empty is
  // shown, with moss as the fallback: 星 and 花 together give only stars. The glow widens with the
  // cut, from 86 by 76 at bare 1 to 138 by 120 at bare 3.
  return (
    path(whole, skin.fill) +
    inside(
      outer,
      shine("M-160-196Q-112-278-14-286Q-96-250-132-170Q-150-140-160-196Z", 0.34) +
        shade("M-230-20Q-100-34 0-30Q130-30 230-76V30H-230Z", 0.24) +
        circle(150, -46, 12, skin.dark, { opacity: 0.35 }) +
        circle(-150, -64, 9, skin.dark, { opacity: 0.35 }) +
        (stars || flower || water || moss) +
        (bare
          ? shape(cuts[bare]!, material("#F6FFE8", "#A6E6C8", "#4DB394").fill, 7) +
            glow(124, -214, 60 + 26 * bare, 54 + 22 * bare, "#E8FFC8", 0.8) +
            line(cracks[bare]!, "#16100C", 7)
          : ""),
    ) +
    shape(whole, "none", 9) +
    circle(-84, -92, 15, "#F59A7E", { opacity: 0.5 }) +
    circle(84, -92, 15, "#F59A7E", { opacity: 0.5 }) +
    faces[bare]!
  );
}

/**
 * The stone with the face is painted last because it overlaps the two behind it.
 */
const rubble = (): string =>
  shape(
    "M-104 74L-86 14L-34 0L6 44L-8 84H-84Z",
    material("#C9C6BA", "#8F8B80", "#56534C").fill,
    7,
  ) +
  shape("M0 84L12 20L66 6L106 50L96 84Z", material("#DAD6C8", "#A09B8C", "#625E54").fill, 7) +
  shape(
    "M-48 14L-30-58L26-72L58-22L30 24L-18 30Z",
    material("#EAE6D9", "#B3AE9F", "#77725F").fill,
    7,
  ) +
  line("M-20-30Q-12-38-4-30M14-30Q22-38 30-30M-4-6Q6-14 16-6", "#2A2620", 6);

/** Polished, as it comes out of the stone. */
export function jadePiece(name: string): string {
  // Offcuts leave before the lookup; otherwise the catch-all row would turn them into a polished
  // jade.
  if (/碎石|边角/.test(name)) return rubble();
  const { light, main, dark, fill } = found(jades, name);
  const wisps = /飘花/.test(name)
    ? line("M-58 20Q-20-30 10 6T66-14M-30 60Q4 30 44 52", "#2F9A82", 9)
    : "";
  // Tested apart from the colour, so a name with both 紫 and 灯火 is a violet jade with a flame in
  // it.
  const flame = /灯火|长明/.test(name)
    ? path("M0-48C34-8 30 22 18 36Q0 52-18 36C-34 10-14-4 0-48Z", "#FFF8D2", { opacity: 0.9 })
    : "";
  return (
    shape("M-6-98Q54-102 88-44Q114 10 76 62Q38 102-22 92Q-88 78-98 14Q-96-78-6-98Z", fill, 8) +
    path("M-12-70Q38-72 62-28Q78 12 50 46Q22 70-16 62Q-62 50-68 8Q-66-58-12-70Z", light, {
      opacity: 0.34,
    }) +
    wisps +
    flame +
    path("M84 24Q66 84 4 92Q62 62 84 24Z", dark, { opacity: 0.45 }) +
    shine("M-72-24Q-56-72-12-80Q-46-54-54-16Q-64-4-72-24Z", 0.85) +
    disc(-64, 12, 5, "#FFF", 0) +
    glint(52, -56, 24) +
    circle(0, 0, 0.1, main)
  );
}
