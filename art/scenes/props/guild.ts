/*
 * Builds the SVG markup for large outdoor props: four monuments, five camps and five lairs. Each
 * drawing is a function without state that joins strings, and the order of joining is the order of
 * painting, so later pieces cover earlier ones. The origin lies on the ground at the middle of the
 * prop, and height is counted in negative y. Small builders for tents, towers, banners, fires and
 * eyes take a position and are reused across the drawings. The table at the end ties each drawing
 * to the room it needs.
 */
import { at, circle, ellipse, glow, ink, type Paint, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  deepStone,
  dots,
  fine,
  flame,
  gold,
  inked,
  jade,
  line,
  paleStone,
  rod,
  roofTiles,
  shadow,
  stone,
  wood,
} from "../brush";
import type { PropTable } from "./prop";

const bronze = vertical("#F0C878", "#B4762E", "#6E3E14");
/**
 * Colours the rock of the cave and the slab under the nest, so both lairs change together.
 */
const night = vertical("#5E6E92", "#232B44");

/**
 * One ellipse is stroked twice, 19 wide in ink and then 8 wide in gold, which leaves a dark edge
 * of 5.5 on either side of the gold. The ellipse is centred on the origin inside the group, so the
 * turn goes round the ring's own middle at y -150. Both have no fill, so a globe painted earlier
 * stays visible through the ring.
 */
const ring = (rx: number, ry: number, turn: number): string =>
  at(
    0,
    -150,
    ellipse(0, 0, rx, ry, "none", { stroke: ink, "stroke-width": 19 }) +
      ellipse(0, 0, rx, ry, "none", { stroke: "#F0BC4E", "stroke-width": 8 }),
    { rotate: turn },
  );

/**
 * Two steps, the upper one inset by 20 on each side and overlapping the lower by 2. A width of 196
 * gives an upper step of 156. Its top lies at y -32, which is where the pieces standing on it have
 * to begin, and the width must stay above 40 or the upper step vanishes.
 */
const terrace = (width: number): string =>
  rect(-width / 2, -14, width, 20, 4, deepStone, inked) +
  rect(-width / 2 + 20, -32, width - 40, 20, 4, paleStone, inked);

/** Rings that turn with the sky, held by four clouds. */
const skyRings = (): string =>
  shadow(108) +
  terrace(196) +
  path(
    "M-52-32Q-70-76-30-84L-18-66Q-36-60-28-32ZM52-32Q70-76 30-84L18-66Q36-60 28-32Z",
    roofTiles,
    inked,
  ) +
  rod("M0-34V-70", "#B4762E", 13) +
  glow(0, -150, 130, 130, "#FFE9A0", 0.5) +
  ring(88, 88, 0) +
  ring(86, 26, 48) +
  circle(0, -150, 36, vertical("#8ECDF4", "#1F4F80"), inked) +
  path("M-24-158Q-8-180 12-168Q8-150-24-158ZM2-136Q18-146 26-134Q10-122 2-136Z", "#8FE0C0") +
  ring(86, 26, -24) +
  dots("0 -238, 88 -150, -88 -150", 10, jade, fine);

/** The guild's cauldron: its smoke tells tomorrow's weather. */
const cauldron = (): string =>
  shadow(108) +
  terrace(200) +
  glow(0, -172, 100, 80, "#7FF5DC", 0.8) +
  path("M-62-70L-70-30H-46L-40-70ZM62-70L70-30H46L40-70ZM-12-70V-28H12V-70Z", bronze, inked) +
  path("M-66-152V-184Q-66-196-54-196H-36V-152ZM66-152V-184Q66-196 54-196H36V-152Z", bronze, inked) +
  path("M-54-156V-180H-48V-156ZM54-156V-180H48V-156Z", ink) +
  path(
    "M-34-148C-46-186-12-180-18-214C8-200 4-178 18-190C36-176 34-160 32-148Z",
    vertical("#E9FFF4", "#43C4A8"),
    inked,
  ) +
  path("M-86-146H86Q92-62 0-62T-86-146Z", bronze, inked) +
  rect(-94, -158, 188, 18, 6, bronze, inked) +
  line("M-74-124H74", "#6E3E14", 5) +
  path("M-34-114L-16-104H16L34-114L28-86Q16-74 0-74T-28-86Z", gold, fine) +
  dots("-13 -94, 13 -94", 5, ink) +
  line("M-10-82H10", ink, 4);

/**
 * The position is the middle of the lantern, not its hook: the cord rises to 30 times the scale
 * above it. At y -142 with scale 0.82 the cord therefore ends near -167, inside the leaves.
 */
const smallLantern = (x: number, y: number, colour: Paint, scale = 1) =>
  at(
    x,
    y,
    glow(0, 4, 44, 44, "#FFC45A", 0.8) +
      line("M0-18V-30", ink, 4) +
      ellipse(0, 2, 17, 19, colour, inked) +
      line("M0-12V16", "#FFF0B8", 5, { opacity: 0.8 }),
    { scale },
  );

const lanternTree = (): string => {
  const red = vertical("#FFB84A", "#E24A32");
  const amber = vertical("#FFF0A8", "#F0A024");
  // The trunk is painted before the crown, which hides the ends of its branches, and the lanterns
  // come last so that they hang in front of the leaves. The lit window in the trunk is made of two
  // half arcs, because SVG draws nothing for a single arc that ends where it starts.
  return (
    shadow(100) +
    terrace(176) +
    path(
      "M-24-30C-4-70-30-110-6-150L-66-176L-60-190L0-170L26-210L40-202L16-154C10-110 8-70 30-30Z",
      "#7A4A34",
      inked,
    ) +
    line("M8-150C0-110 0-76 16-40M-6-120Q-2-90-12-52", "#A86A48", 5) +
    path("M-4-78a9 12 0 0 1 18 0a9 12 0 0 1-18 0Z", "#FFE08A", fine) +
    path(
      "M-92-172C-120-196-90-234-62-222C-56-262 0-272 14-244C44-268 90-242 80-214C112-206 112-166 80-164Q56-148 36-166Q8-150-16-168Q-58-146-92-172Z",
      vertical("#7CC4B0", "#2A7A6C"),
      inked,
    ) +
    line("M-70-206q12-10 26-4M-10-242q14-10 28-2M48-214q12-8 24 2", "#CFF2E0", 6, {
      opacity: 0.6,
    }) +
    smallLantern(-66, -128, red) +
    smallLantern(-24, -142, amber, 0.82) +
    smallLantern(34, -132, red, 1.05) +
    smallLantern(78, -126, amber, 0.9)
  );
};

/**
 * Built from the ground up so that each tier hides the joint below it. The lower roof covers the
 * tops of the posts, the red box stands over that roof's ridge, and the upper roof covers the top
 * of the box.
 */
const bellPavilion = (): string =>
  shadow(110) +
  terrace(204) +
  rod("M-68-32V-150M68-32V-150", "#D2543A", 13) +
  rod("M-70-140H70", "#8A2C1C", 10) +
  line("M0-140V-122", ink, 9) +
  path("M-36-48C-26-70-36-126 0-126S26-70 36-48Q0-38-36-48Z", gold, inked) +
  line("M-27-84Q0-76 27-84M-34-58Q0-48 34-58", "#8A4A08", 5) +
  line("M-14-112Q-18-100-18-94", "#FFF6CF", 5) +
  path(
    "M-112-142Q-70-160-48-188H48Q70-160 112-142Q100-130 86-134H-86Q-100-130-112-142Z",
    roofTiles,
    inked,
  ) +
  rect(-40, -204, 80, 20, 0, cinnabar, inked) +
  path(
    "M-78-200Q-38-218-14-252H14Q38-218 78-200Q68-190 58-193H-58Q-68-190-78-200Z",
    roofTiles,
    inked,
  ) +
  line("M-58-146L-36-182M0-142V-184M58-146L36-182M-34-200L-10-244M34-200L10-244", "#154A4A", 4) +
  path("M-9-252Q-14-266 0-280Q14-266 9-252Z", gold, inked);

/**
 * Stands on its base line, 58 to each side and 92 up to the pole tips before scaling. At scale 1.3
 * that makes about 75 to each side and 120 in height, which the room of the camp has to hold.
 */
const smallTent = (x: number, y: number, scale: number, light: string, dark: string): string =>
  at(
    x,
    y,
    rod("M-7-92L4-74M7-92L-4-74", "#C98447", 4) +
      path("M0-84Q20-40 58 0H-58Q-20-40 0-84Z", vertical(light, dark), inked) +
      path("M0-78Q-14-40-50-3H-30Q-8-40 0-78Z", "#fff", { opacity: 0.25 }) +
      path("M0-48L18 0H-18Z", "#FFD978", fine),
    { scale },
  );

const fence = (from: number, to: number, y: number, height = 34): string => {
  // Stakes are 17 wide and only whole ones are drawn, so a remainder stays empty at the right end.
  // From -138 to -36 is 102, exactly six stakes. A span below 17, or a reversed one, yields an
  // empty string.
  const posts = Math.floor((to - from) / 17);
  return Array.from({ length: posts }, (_, i) => {
    const x = from + 17 * i;
    return path(
      `M${x} ${y}V${y - height}L${x + 8.5} ${y - height - 12}L${x + 17} ${y - height}V${y}Z`,
      wood,
      fine,
    );
  }).join("");
};

/**
 * The foot of the pole is at the given point and the flag flies to the right of it. The
 * coordinates are written straight into the paths, so there is no scale to pass as there is for
 * the tents.
 */
const banner = (x: number, y: number, colour: Paint): string =>
  line(`M${x} ${y}V${y - 62}`, ink, 7) +
  path(`M${x} ${y - 62}H${x + 34}L${x + 24} ${y - 46}L${x + 34} ${y - 30}H${x}Z`, colour, fine);

/**
 * The light goes down first, then the crossed logs, then the flame over them. The flame's 0.8 is
 * multiplied by the scale, so 1.15 gives 0.92.
 */
const hearth = (x: number, y: number, scale = 1): string =>
  at(
    x,
    y,
    glow(0, -18, 64, 54, "#FFB347", 0.8) +
      rod("M-20 0L18-8M20 0L-18-8", "#8E4E24", 7) +
      flame(0, -8, 0.8),
    { scale },
  );

const camp1 = (): string =>
  shadow(104) +
  rod("M-92 0L-14-94M-6 0L-22-94", "#A9672F", 7) +
  path("M-18-92Q-34-40-96-8L-58 2Q-6-30-6-84Z", vertical("#F9C26C", "#C9772A"), inked) +
  line("M-28-66Q-44-36-78-14", "#FFE6B0", 5, { opacity: 0.7 }) +
  path("M-44 4V-14Q-44-22-34-22H18V4Z", vertical("#8ECDF4", "#2F78B0"), inked) +
  path("M-50-9a12 13 0 0 1 24 0a12 13 0 0 1-24 0Z", "#FFF6DC", fine) +
  hearth(66, 2, 1.15);

const camp2 = (): string =>
  shadow(104) +
  banner(-80, -4, jade) +
  smallTent(-22, 0, 1.3, "#F0785A", "#A82E1C") +
  hearth(70, 4, 1);

const camp3 = (): string =>
  shadow(128) +
  smallTent(-62, -16, 1.2, "#8ECDF4", "#2B6EA8") +
  smallTent(58, -16, 1.2, "#F9C26C", "#C9772A") +
  banner(-4, -30, jade) +
  hearth(0, 6, 1.1) +
  path("M88 4V-18H120V4Z", wood, inked) +
  line("M88-8H120", "#6E3A1A", 4);

/**
 * The roof comes last and covers the tops of its two posts and part of the light in the cabin. Its
 * peak is 158 times the scale above the feet.
 */
const lookout = (x: number, y: number, scale = 1): string =>
  at(
    x,
    y,
    rod("M-22 0L-16-84M22 0L16-84M-20-16L18-56M20-16L-18-56", "#A9672F", 7) +
      line("M-24-106V-124M24-106V-124", ink, 8) +
      path("M-30-84H30V-108H-30Z", wood, inked) +
      glow(0, -118, 34, 26, "#FFC45A", 0.9) +
      path("M-42-120L0-158L42-120Z", cinnabar, inked),
    { scale },
  );

/**
 * The two fences stop at -36 and 36, which leaves an entrance 72 wide with the fire in it. They
 * stand at y 8, lower on the picture than the tents, and are painted after them to look nearer.
 */
const camp4 = (): string =>
  shadow(140) +
  lookout(98, -12, 1.1) +
  banner(-132, -30, gold) +
  smallTent(-92, -14, 1, "#F0785A", "#A82E1C") +
  smallTent(-4, -18, 1.7, "#7CC4A8", "#236A5C") +
  fence(-138, -36, 8) +
  fence(36, 138, 8) +
  hearth(0, 8, 0.9);

const camp5 = (): string => {
  // Only the left half of the wall is written out; it is used once as it is and once mirrored. It
  // has to end at x -40, where the gate begins.
  const wall =
    path("M-166 8V-40H-40V8Z", stone, inked) +
    line("M-160-16H-46M-126-38V-18M-86-38V-18M-106-14V4M-66-14V4", "#234C60", 4) +
    path("M-172-38V-56H-148V-46H-124V-56H-100V-46H-76V-56H-52V-38Z", paleStone, inked);
  // Painted from back to front: towers, hall and roofs, then both halves of the wall, which hide
  // the feet of the towers, and at last the gate, which fills the gap from -40 to 40.
  return (
    shadow(164) +
    lookout(-124, -30, 1.25) +
    lookout(124, -30, 1.25) +
    path("M-66-10V-96H66V-10Z", vertical("#E8543A", "#8E1F12"), inked) +
    line("M-48-92V-12M48-92V-12", "#FFD978", 7) +
    path("M-96-90Q-64-106-50-134H50Q64-106 96-90Q86-80 74-84H-74Q-86-80-96-90Z", roofTiles, inked) +
    rect(-36, -154, 72, 22, 0, cinnabar, inked) +
    path(
      "M-72-150Q-40-166-20-196H20Q40-166 72-150Q62-142 54-144H-54Q-62-142-72-150Z",
      roofTiles,
      inked,
    ) +
    circle(0, -208, 13, gold, inked) +
    wall +
    at(0, 0, wall, { scale: [-1, 1] }) +
    path("M-40 8V-34Q0-74 40-34V8Z", vertical("#FFB54A", "#FFF0B8"), inked) +
    circle(0, -72, 15, gold, inked)
  );
};

/**
 * The point lies midway between the eyes, 13 from each. Call it after the dark opening has been
 * painted, or the opening will cover the eyes.
 */
const eyesInTheDark = (x: number, y: number, colour = "#FFD24A"): string =>
  ellipse(x - 13, y, 9, 7, colour) +
  ellipse(x + 13, y, 9, 7, colour) +
  line(`M${x - 13} ${y - 4}v8M${x + 13} ${y - 4}v8`, ink, 4);

const caveLair = (): string =>
  shadow(112) +
  path(
    "M-112 4L-104-46L-72-62L-64-106L-24-136L14-126L44-140L70-100L98-76L112 4Q0 16-112 4Z",
    night,
    inked,
  ) +
  path("M-64-106L-24-136L14-126L-6-104ZM44-140L70-100L40-106Z", "#fff", { opacity: 0.18 }) +
  path("M-58 6C-66-70-28-96 2-96S66-66 58 6Q0 14-58 6Z", "#0A0F1C", inked) +
  path(
    "M-46-60L-34-40L-26-80ZM-4-95L6-66L18-94ZM40-78L44-46L54-56ZM-40 6L-30-18L-18 8ZM18 8L28-16L40 6Z",
    "#DCE6EA",
    fine,
  ) +
  eyesInTheDark(2, -42) +
  path("M-100 4Q-96-22-86-8Q-82-30-74 2ZM84 4Q88-24 96-4Q104-18 106 6Z", "#4E8A6A", fine);

/**
 * The nest is painted last because it hides the straight lower edge of the broken shell. That edge
 * lies at y -50, while the nest's rim passes the middle at about -57.
 */
const nestLair = (): string =>
  shadow(104) +
  path("M-74-4L-60-46H60L74-4Q0 14-74-4Z", night, inked) +
  path("M58-62C66-104 96-118 112-112C108-92 98-70 74-54Z", vertical("#BFE0FF", "#4C7FD0"), inked) +
  path(
    "M-50-66C-56-112-10-112-12-66ZM26-66C24-106 64-106 60-64Z",
    vertical("#FFF6DC", "#D9B07A"),
    inked,
  ) +
  dots("-36 -90, -26 -80, 42 -86, 50 -76", 4.5, "#B4602E") +
  path("M-22-60C-24-136 38-136 36-60Z", "#2A1C30", inked) +
  path("M-22-74L-10-62L2-76L14-62L26-76L36-64V-50H-22Z", "#FFF6DC", fine) +
  path("M-18-104L-8-96L2-108L14-96L24-106L33-96C28-126-14-126-18-104Z", "#FFF6DC", fine) +
  eyesInTheDark(8, -86) +
  path(
    "M-94-40Q-100-72-64-62Q0-52 64-62Q100-72 94-40Q60-20 0-22T-94-40Z",
    vertical("#C98A4E", "#6E4020"),
    inked,
  ) +
  line(
    "M-86-50L-40-32M-60-58L-6-30M-20-54L34-32M22-54L72-36M-44-34L-76-36M10-28L60-54M-30-54L-62-40",
    "#4A2A16",
    5,
  );

/**
 * The spirit's lowest point is at about y -88 and the stone's top at -84, so it seems to rise from
 * the stone. The writing is two dashed lines: 8 on and 13 off over a length of 44 starts marks at
 * 0, 21 and 42, the last one cut short.
 */
const graveLair = (): string =>
  shadow(108) +
  path("M-108 2C-92-60-50-84 0-84S92-60 108 2Q0 14-108 2Z", vertical("#5E8A72", "#24483E"), inked) +
  glow(0, -106, 90, 90, "#8FE8FF", 0.7) +
  at(
    0,
    -96,
    path(
      "M0-62C26-30 28-12 18 2Q0 14-18 2C-30-18-8-28 0-62Z",
      vertical("#E4FBFF", "#4FB4E0"),
      inked,
    ) +
      dots("-7 -8, 8 -8", 4, ink) +
      ellipse(0, 2, 4, 5, ink),
  ) +
  path("M-30 6V-60Q-30-84 0-84T30-60V6Z", paleStone, inked) +
  line("M-12-60V-16M12-60V-16", "#3A6C80", 7, { "stroke-dasharray": "8 13" }) +
  path("M-82 6V-24Q-82-38-68-38T-54-24V6ZM60 8L56-30Q66-44 80-34L86 6Z", stone, inked) +
  line("M-92-18q-8-14 0-24M94-14q10-12 4-24", "#8FCB6A", 6);

const thornLair = (): string => {
  // Both vines share one path, which is stroked first 29 wide in ink and then 17 wide in purple,
  // leaving 6 of ink on each side. With all the ink under all the purple, no outline cuts across a
  // vine where they come close.
  const thorns = "M-96 2C-110-70-50-128 0-120S108-66 96 2M-70 4C-84-52-36-96 8-88S84-44 70 4";
  return (
    shadow(104) +
    path("M-64 6C-70-50-30-78 4-76S70-44 62 6Z", "#160F22", inked) +
    eyesInTheDark(0, -34, "#FF8B6B") +
    line(thorns, ink, 29) +
    line(thorns, "#8A4E9E", 17) +
    path(
      "M-100-40L-126-52L-104-62ZM-78-88L-96-110L-66-104ZM-18-120L-14-146L4-122ZM56-108L76-128L76-98ZM98-52L126-62L104-34ZM-40-80L-38-56L-24-84ZM50-70L42-46L64-58Z",
      "#F5A9C8",
      fine,
    ) +
    circle(-52, -106, 15, cinnabar, inked) +
    circle(-52, -106, 5, "#FFD978") +
    circle(78, -78, 13, cinnabar, inked) +
    circle(78, -78, 4.5, "#FFD978")
  );
};

const iceLair = (): string =>
  shadow(106) +
  path(
    "M-104 4L-96-58L-74-34L-58-112L-34-70L-8-146L22-82L44-124L62-50L84-76L104 4Q0 16-104 4Z",
    vertical("#F0FBFF", "#8ECDF4", "#3A7CB0"),
    inked,
  ) +
  path("M-58-112L-34-70L-44-30ZM-8-146L22-82L4-60ZM44-124L62-50L50-30Z", "#2F78B0", {
    opacity: 0.35,
  }) +
  path("M-46 6C-50-44-22-64 0-64S50-44 46 6Z", "#12304E", inked) +
  eyesInTheDark(0, -28, "#BFF6FF") +
  path("M-36-44L-28-22L-20-58ZM22-58L28-24L36-44Z", "#E8F8FF", fine);

/**
 * A room gives width, height above the ground line and depth below it. The width is centred on x
 * 0, so the farther side decides it. In camp3 the left tent reaches 62 + 58 × 1.2 = 131.6 and the
 * right one only 127.6, and 274 allows 137 on both sides. In camp5 the tower roofs peak at 30 +
 * 158 × 1.25 = 227.5, under a height of 234.
 */
export const guild = {
  skyRings: { room: [220, 260, 30], draw: skyRings },
  cauldron: { room: [218, 246, 30], draw: cauldron },
  lanternTree: { room: [230, 264, 28], draw: lanternTree },
  bellPavilion: { room: [234, 286, 30], draw: bellPavilion },
  camp1: { room: [266, 104, 38], draw: camp1 },
  camp2: { room: [258, 132, 36], draw: camp2 },
  camp3: { room: [274, 138, 42], draw: camp3 },
  camp4: { room: [308, 192, 38], draw: camp4 },
  camp5: { room: [364, 234, 44], draw: camp5 },
  caveLair: { room: [232, 144, 30], draw: caveLair },
  nestLair: { room: [232, 124, 28], draw: nestLair },
  graveLair: { room: [224, 188, 30], draw: graveLair },
  thornLair: { room: [258, 150, 28], draw: thornLair },
  iceLair: { room: [216, 150, 30], draw: iceLair },
} satisfies PropTable;
