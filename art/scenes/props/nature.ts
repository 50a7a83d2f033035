/*
 * Draws the outdoor props, from trees and plants to rocks, bones, a well and a bridge, as strings
 * of SVG markup. Each drawing joins fragments from the svg and brush helpers, and later fragments
 * paint over earlier ones, so the order of the sum is the order from back to front. Negative y
 * goes up from a ground line near y 0. Small builders such as the blossom, cane, mushroom and
 * shard are placed several times with their own position and scale. The table at the end pairs
 * each drawing function with its room, three figures typed by hand that have to follow the artwork
 * when it changes.
 */
import { at, circle, ellipse, glow, ink, type Paint, path, rect, vertical } from "../../svg";
import { dots, fine, gold, inked, line, rod, shadow, shine, stone, wood } from "../brush";
import { fern } from "./gate";
import type { PropTable } from "./prop";

/**
 * Shared by the tree, the palm, the bush and the moss on the rock, so a new tint changes all four.
 */
const leaves = vertical("#8FD08A", "#3F8F6A");
/**
 * Used by the tree and the pine. The palm trunk spells out the same colour itself and does not
 * follow a change here.
 */
const bark = "#8A5430";

/**
 * The crown comes after the trunk because it hides the trunk's flat top: the trunk ends at -70,
 * while the crown's lower edge sags to about -58 in the middle.
 */
const tree = (): string =>
  shadow(62) +
  path("M-16 4Q-8-30-12-70H14Q10-30 22 4Q4 10-16 4Z", bark, inked) +
  line("M0-6V-44", "#5E3418", 4) +
  path(
    "M-30-66C-76-64-84-112-52-124C-56-164-10-180 10-156C44-172 76-140 60-112C88-92 66-58 34-66Q4-50-30-66Z",
    leaves,
    inked,
  ) +
  line("M-48-104q8-14 22-10M-6-140q10-12 22-4M22-98q12-12 26-2", "#D6F2B4", 6, { opacity: 0.7 });

/**
 * Tiers are painted from the lowest to the highest, so each one covers the tip of the tier below.
 */
const pine = (): string =>
  shadow(56) +
  rect(-10, -34, 20, 38, 4, bark, inked) +
  [0, 1, 2]
    .map((i) => {
      // y is the hem line and w the half width of a tier. Tier 0 gives -26 and 62, tier 1 gives
      // -72 and 50, tier 2 gives -118 and 38. The tip lies 76 above the hem, so the top one ends
      // at -194, just inside the pine's room of 198.
      const [y, w] = [-26 - i * 46, 62 - i * 12];
      return path(
        `M0 ${y - 76}Q${w * 0.4} ${y - 30} ${w} ${y - 8}Q${w * 0.5} ${y + 6} 0 ${y + 2}T${-w} ${y - 8}Q${-w * 0.4} ${y - 30} 0 ${y - 76}Z`,
        vertical("#5FB39A", "#1F6A66"),
        inked,
      );
    })
    .join("") +
  line("M-14-168Q-20-150-30-142M-18-120Q-26-104-38-98", "#B6EAD0", 5, { opacity: 0.7 });

/**
 * Drawn around 0, 0 and then moved, so scale changes the size of the cloud and not its place.
 */
const blossom = (x: number, y: number, scale: number) =>
  at(
    x,
    y,
    path(
      "M-34 14C-56 10-50-20-28-18C-24-42 16-42 20-20C48-24 54 12 32 16Q0 26-34 14Z",
      vertical("#FFD3DE", "#E985A8"),
      inked,
    ) + dots("-18 -2, 8 -14, 20 4", 5, "#FFF4F6"),
    { scale },
  );

const blossomTree = (): string => {
  // The trunk goes first so that the clouds cover the cut ends of its branches near -42 -110 and
  // 32 -128. The last cloud overlaps both side clouds and closes the crown; the loose dots are
  // petals in the air below it.
  return (
    shadow(62) +
    path(
      "M-14 4C2-30-22-54-4-84L-42-110L-36-118L0-98L20-134L32-128L14-84C4-56 26-30 20 4Q2 10-14 4Z",
      "#7A4A34",
      inked,
    ) +
    blossom(-48, -120, 1) +
    blossom(44, -128, 1.06) +
    blossom(-2, -160, 1.15) +
    dots("-60 -40, 58 -60, 38 -12", 4, "#FFB9CE")
  );
};

/**
 * The ink circle is a hollow in the trunk, and the two yellow dots on top of it make eyes, so they
 * have to follow it.
 */
const deadTree = (): string =>
  shadow(48) +
  path(
    "M-18 4C-4-24-16-50-12-80L-46-110L-40-118L-14-102L-22-146L-12-148L4-104L34-134L42-126L14-84C8-50 18-24 24 4Q2 10-18 4Z",
    vertical("#8F8C90", "#4E4A58"),
    inked,
  ) +
  circle(0, -48, 9, ink) +
  dots("-3 -50, 4 -50", 2.2, "#FFD24A") +
  line("M-6-18Q-4-32-8-42", "#2E2C38", 4);

/**
 * top is a negative y, and lean is how far the upper end is shifted sideways from the foot at x.
 */
const cane = (x: number, top: number, lean: number, colour: string) => {
  const foot = `M${x} 2L${x + lean} ${top}`;
  // The joints sit at quarter, half and three quarter height and shift with the lean. For x 22,
  // top -170 and lean 12, the middle one starts at 21 -85 and is 14 long, so it is centred on the
  // cane at 28.
  const knots = [0.25, 0.5, 0.75]
    .map((part) => `M${x + lean * part - 7} ${top * part}h14`)
    .join("");
  return rod(foot, colour, 11) + line(knots, "#2F6A34", 4);
};

/**
 * The leaves grow to the right from 0, 0; a flip of -1 mirrors them to the left without changing
 * their height.
 */
const spray = (x: number, y: number, flip: number) =>
  at(
    x,
    y,
    path(
      "M0 0Q18-20 48-16Q30 2 0 0ZM0 0Q24 2 40 22Q12 22 0 0ZM0 0Q0-24 22-40Q22-14 0 0Z",
      "#7CC45A",
      fine,
    ),
    { scale: [flip, 1] },
  );

const bamboo = (): string => {
  // The tallest cane comes last and stands in front of the other two. The sprays use fixed points
  // picked along the canes, for example 32 -152 on the right one, so moving or tilting a cane
  // means moving its sprays too.
  return (
    shadow(50) +
    cane(-26, -152, -8, "#8FBF4A") +
    cane(22, -170, 12, "#79B04A") +
    cane(-2, -206, 2, "#A9D05A") +
    spray(0, -200, 1) +
    spray(0, -168, -1) +
    spray(32, -152, 1) +
    spray(-34, -136, -1) +
    spray(-30, -92, 1)
  );
};

/**
 * All fronds are one path that keeps returning to 24 -154, the middle of the trunk's top. Move
 * that point everywhere together, or the crown comes off the trunk.
 */
const palm = (): string =>
  shadow(44) +
  path("M-14 4Q-6-84 16-158L32-154Q14-76 14 4Z", "#8A5430", inked) +
  line("M-8-24h16M-4-56h15M2-88h14M8-120h14", "#5E3418", 4) +
  path(
    "M24-154C-4-188-44-188-72-154C-36-164-12-158 24-154C6-138-18-118-24-86C2-114 18-130 24-154C42-128 58-118 82-100C78-132 58-148 24-154C58-178 92-178 110-148C96-192 54-202 24-154C22-188 28-206 40-222C8-212 2-184 24-154Z",
    leaves,
    inked,
  ) +
  dots("16 -146, 32 -144", 8, "#C9772A", fine);

const cactus = (): string =>
  shadow(40) +
  path(
    "M-16 4V-34H-30Q-48-34-48-54V-74Q-40-84-32-74V-56Q-32-50-26-50H-16V-98Q-16-118 0-118T16-98V-66H24Q32-66 32-74V-90Q40-100 48-90V-70Q48-50 30-50H16V4Q0 10-16 4Z",
    vertical("#9ED27A", "#3F8F5A"),
    inked,
  ) +
  line("M-5-96V-10M6-90V-14", "#D6F2B4", 4, { "stroke-dasharray": "5 10" }) +
  path("M-14-116Q-16-132 0-126Q16-132 14-116Q0-106-14-116Z", "#FF7A9A", fine);

/**
 * The pad lies at the bottom, then the mirrored side petals, then the middle petal that covers
 * where they meet. There is no shadow call here.
 */
const lotus = (): string =>
  path("M-64 6Q-36-14 0-6Q38-16 64 6Q0 28-64 6Z", "#3F9A7A", inked) +
  path(
    "M-42-30C-16-28-6-12-4 4C-28 4-42-10-42-30ZM42-30C16-28 6-12 4 4C28 4 42-10 42-30Z",
    vertical("#FFD3DE", "#E985A8"),
    inked,
  ) +
  path("M0-52C20-32 18-10 0 6C-18-10-20-32 0-52Z", vertical("#FFF0F5", "#F5A9C8"), inked);

/** Somebody was here with cold paws and time. */
const snowDog = (): string =>
  shadow(44) +
  path("M-40 0C-54-40-30-60 0-60S54-40 40 0Q0 10-40 0Z", vertical("#FFFFFF", "#B9D9EA"), inked) +
  path("M-38-84L-44-124L-14-106ZM38-84L44-124L14-106Z", "#DCEFF8", inked) +
  circle(0, -80, 36, vertical("#FFFFFF", "#CDE6F2"), inked) +
  dots("-13 -86, 13 -86", 5, ink) +
  path("M-8-74H8L0-64Z", "#F0824A", fine) +
  path("M-32-56Q0-36 32-56L36-44Q0-22-36-44Z", "#E24A32", fine);

const bush = (): string =>
  shadow(48) +
  path(
    "M-44 2C-66-4-58-34-38-32C-36-56-4-62 6-46C26-58 48-42 44-24C62-16 56 4 40 4Q0 12-44 2Z",
    leaves,
    inked,
  ) +
  dots("-24 -22, 4 -32, 26 -16, -4 -10", 5.5, "#FF7A5C", fine);

/**
 * The cap follows the stem because its rim, at about -25 in the middle, has to hide the stem's top
 * at -34.
 */
const mushroom = (x: number, scale: number, cap: Paint) =>
  at(
    x,
    2,
    path("M-9 0Q-6-20-8-34H10Q8-20 12 0Q2 5-9 0Z", "#FFF0D2", inked) +
      path("M-34-30Q-30-62 0-62T34-30Q0-20-34-30Z", cap, inked) +
      dots("-14 -44, 6 -50, 18 -36", 5, "#FFF6E0"),
    { scale },
  );

const mushrooms = (): string => {
  // The large red one overlaps the purple one behind it, and the small yellow one comes last, in
  // front.
  return (
    shadow(50) +
    mushroom(26, 0.78, vertical("#CFA2FA", "#7A43C6")) +
    mushroom(-12, 1.1, vertical("#FF8B6B", "#C23A24")) +
    mushroom(46, 0.5, vertical("#FFD06A", "#E07C14"))
  );
};

const rockShape = "M-58 2L-62-26L-38-56L-8-50L14-70L44-48L60-12L52 4Q0 12-58 2Z";
/**
 * Adds no shadow, so callers put one underneath first. The light facets reuse corners of the
 * outline, so both have to be edited together.
 */
const rock = (paint: Paint = stone): string =>
  path(rockShape, paint, inked) +
  path("M-38-56L-8-50L-20-22L-62-26ZM14-70L44-48L20-32L-8-50Z", "#fff", { opacity: 0.22 }) +
  line("M-20-22L-8-50L20-32L30 0M-20-22L-26 4", ink, 3.5, { opacity: 0.55 });

/**
 * The upper edge of the moss runs through the same five corners as the top of the rock outline,
 * from -62 -26 to 44 -48; only the dripping lower edge is its own.
 */
const mossyRock = (): string =>
  shadow(68) +
  rock() +
  path(
    "M-62-26L-38-56L-8-50L14-70L44-48Q40-34 28-40Q18-26 6-38Q-4-22-16-34Q-28-16-40-26Q-50-14-62-26Z",
    leaves,
    fine,
  );

const vein = (light: string, dark: string): string => {
  const shard = (x: number, y: number, turn: number, scale: number) =>
    at(
      x,
      y,
      path("M-11 6L-13-26L0-48L13-26L11 6Z", vertical("#FFFFFF", light, dark), inked) +
        line("M0-44V2", dark, 3, { opacity: 0.6 }),
      { rotate: turn, scale },
    );
  // Two shards stand before the rock in the sum and lose their feet behind it; the other two come
  // after and seem to grow out of its front.
  return (
    shadow(68) +
    glow(0, -46, 92, 80, light, 0.55) +
    shard(-6, -52, -8, 1.1) +
    shard(30, -44, 24, 0.86) +
    rock(vertical("#6E8792", "#2E4A5A")) +
    shard(-34, -14, -22, 0.78) +
    shard(16, -8, 12, 0.7)
  );
};

/**
 * The curves between the spokes are pulled towards the centre, which makes the threads sag. Legs,
 * body and eyes follow in that order on top of the web.
 */
const web = (): string =>
  at(
    0,
    -60,
    line("M0-58V58M-58 0H58M-42-42L42 42M42-42L-42 42", "#DCEBEE", 4, { opacity: 0.75 }) +
      line(
        "M0-46Q8-30 33-33Q30-8 46 0Q30 8 33 33Q8 30 0 46Q-8 30-33 33Q-30 8-46 0Q-30-8-33-33Q-8-30 0-46ZM0-26Q5-17 18-18Q17-5 26 0Q17 5 18 18Q5 17 0 26Q-5 17-18 18Q-17 5-26 0Q-17-5-18-18Q-5-17 0-26Z",
        "#DCEBEE",
        3.5,
        { opacity: 0.75 },
      ) +
      line("M12 2L2-8M12 8L0 12M30 2L40-8M30 8L42 12", ink, 4) +
      circle(21, 5, 12, "#7A5A9E", fine) +
      dots("17 3, 25 3", 2.6, "#fff"),
  );

const bones = (): string => {
  // The large arc flag makes the knobs bulge outwards. Their end points must stay within 16 of
  // each other, twice the radius, or SVG enlarges the arc.
  const bone = "M-26-6A8 8 0 1 0-32 4A8 8 0 1 0-24 8L24 8A8 8 0 1 0 32 4A8 8 0 1 0 26-6Z";
  // One bone is turned both ways to make the cross, and the skull then covers the crossing.
  return (
    shadow(46) +
    at(-2, -8, path(bone, "#FFF4DC", inked), { rotate: 18 }) +
    at(2, -10, path(bone, "#F0DDB8", inked), { rotate: -20 }) +
    path("M-22-34C-24-62 24-62 22-34Q20-24 12-24V-14H-12V-24Q-20-24-22-34Z", "#FFF8E8", inked) +
    dots("-8 -38, 9 -38", 5.5, ink) +
    line("M-4-16V-22M4-16V-22", ink, 3)
  );
};

/**
 * Built from the back: posts and rope, dark mouth, water, bucket, and only then the wall, whose
 * curved front rim closes over the mouth. The rope ends at -70, behind the bucket's top at -76,
 * and the posts end at -138 under the roof.
 */
const well = (): string =>
  shadow(70) +
  rod("M-46-50V-138M46-50V-138", "#A9672F", 9) +
  rod("M-42-116H42", "#C98447", 9) +
  line("M0-116V-70", "#F0DDB0", 5) +
  ellipse(0, -54, 58, 17, ink) +
  ellipse(0, -52, 48, 11, "#1D6E8A") +
  path("M-14-76H14L10-52H-10Z", wood, fine) +
  path("M-58-54Q0-24 58-54V-8Q0 16-58-8Z", stone, inked) +
  line("M-58-32Q0-4 58-32M-30-42V-22M14-40V-18M-8-20V4M36-24V-4", "#234C60", 4) +
  path(
    "M-76-128Q-40-142-16-172H16Q40-142 76-128Q68-118 56-120H-56Q-68-118-76-128Z",
    vertical("#5FB0A0", "#1F6A66"),
    inked,
  ) +
  line("M-40-126L-14-164M0-126V-168M40-126L14-164", "#154A4A", 4) +
  rect(-24, -180, 48, 13, 6, gold, fine);

/**
 * The rail passes in front of the posts, and the gold knobs go on last to cap three of them.
 */
const bridge = (): string =>
  shadow(120) +
  path("M-126 0C-90-52 90-52 126 0H96C60-28-60-28-96 0Z", vertical("#B96A34", "#6E3416"), inked) +
  line("M-78-22V-10M-46-32V-20M-14-37V-24M18-37V-24M50-31V-18M80-21V-9", "#4A2410", 4) +
  rod("M-112-12V-56M-58-36V-82M0-42V-90M58-36V-82M112-12V-56", "#D2543A", 7) +
  rod("M-118-54C-80-92 80-92 118-54", "#E8654A", 8) +
  dots("-112 -62, 0 -98, 112 -62", 8, gold, fine) +
  shine(-40, -86, 18);

/**
 * Room roughly follows the drawn extent as width, reach above zero and reach below: the lotus is
 * 128 wide and rises to -52, and has 138, 58 and 22. The satisfies check tests the entries against
 * PropTable while keeping the exact keys.
 */
export const nature = {
  tree: { room: [154, 172, 18], draw: tree },
  pine: { room: [134, 198, 16], draw: pine },
  blossomTree: { room: [200, 208, 18], draw: blossomTree },
  deadTree: { room: [102, 152, 14], draw: deadTree },
  bamboo: { room: [170, 244, 14], draw: bamboo },
  palm: { room: [228, 226, 14], draw: palm },
  cactus: { room: [104, 132, 12], draw: cactus },
  lotus: { room: [138, 58, 22], draw: lotus },
  snowDog: { room: [98, 128, 14], draw: snowDog },
  bush: { room: [124, 60, 14], draw: bush },
  fern: { room: [112, 72, 10], draw: fern },
  mushrooms: { room: [132, 72, 14], draw: mushrooms },
  rock: { room: [138, 74, 20], draw: () => shadow(68) + rock() },
  mossyRock: { room: [138, 74, 20], draw: mossyRock },
  goldVein: { room: [160, 116, 24], draw: () => vein("#FFD24A", "#C9720F") },
  jadeVein: { room: [160, 116, 24], draw: () => vein("#8BE8C4", "#1E7F6D") },
  starVein: { room: [160, 116, 24], draw: () => vein("#B9A6FF", "#4C3AA8") },
  web: { room: [122, 122, 2], draw: web },
  bones: { room: [96, 60, 26], draw: bones },
  well: { room: [162, 184, 20], draw: well },
  bridge: { room: [262, 110, 34], draw: bridge },
} satisfies PropTable;
