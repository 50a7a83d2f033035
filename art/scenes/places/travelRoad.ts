/** The dog's trips: the crossroads where they begin, the five roads, his own map of each, and the door at home. */
import { dog } from "../../people/dog";
import { dogMotions } from "../../people/dogMotions";
import { posed } from "../../people/pose";
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  inside,
  ink,
  outline,
  path,
  rect,
  vertical,
} from "../../svg";
import { letter } from "../../things/letter";
import { cinnabar, darkWood, dots, fine, gold, inked, line, paper, rod, wood } from "../brush";
import type { Land } from "../lands";
import { chance } from "../light";
import { prop, type PropName } from "../props";
import { grounds, standingView } from "./chapters";
import { vistas } from "./vistas";
import { backdrop, clouds, grains, motes, pines, ridge } from "./scenery";

/**
 * Left, top, width and height of the room for each drawing. Card, stage and map count from their
 * upper left corner; title, line of text, tile and medal lie around 0, 0. The drawings keep a
 * small margin for their outlines: the card's plate runs from 4 to 556 of 560, and the medal's
 * radius is 54 of 60.
 */
export const cardBox: Box = [0, 0, 560, 800];
export const stageBox: Box = [0, 0, 820, 380];
export const titleBox: Box = [-220, -55, 440, 110];
export const descBox: Box = [-250, -50, 500, 100];
export const mapBox: Box = [0, 0, 1040, 800];
export const tileBox: Box = [-50, -50, 100, 100];
export const medalBox: Box = [-60, -60, 120, 120];

interface Road {
  land: Land;
  title: string;
  desc: string;
  /** Beside the road, on the dog's map. */
  things: PropName[];
  /** What lies over the land: mist, night. */
  air?: () => string;
}

/**
 * The name is checked against PropName when the code is compiled, so a misspelt prop in a road's
 * list does not build.
 */
const put = (name: PropName, x: number, y: number, scale: number): string =>
  at(x, y, prop(name).drawing, { scale });

/**
 * One pale sheet over the full height, from -120 to 2280, with the clouds on top of it.
 */
const mist = (): string =>
  rect(0, -120, 1080, 2400, 0, "#DCEFEA", { opacity: 0.2 }) +
  clouds(
    [
      [160, 640, 1.7],
      [820, 760, 2],
      [300, 1120, 1.9],
      [900, 1420, 2.1],
      [200, 1760, 2],
    ],
    "#EAF6F2",
    0.32,
  );

/**
 * The dark sheet comes first; lights painted before it would be dimmed as well. Each pair of
 * numbers becomes a wide glow with a small bright dot in it.
 */
const night = (): string =>
  rect(0, -120, 1080, 2400, 0, "#061A2E", { opacity: 0.62 }) +
  [
    [160, 520],
    [860, 470],
    [520, 760],
    [240, 1080],
    [880, 1190],
    [470, 1480],
    [160, 1660],
    [800, 1800],
  ]
    .map(([x, y]) => glow(x, y, 60, 60, "#D8F58A", 0.9) + circle(x, y, 9, "#F6FFC8"))
    .join("");

/**
 * The order is the route's number: route 1 is the first entry. Each road needs at least three
 * things, as `glimpse` takes the first three without a check; with four, each corner of the map
 * gets its own. To put a new entry in the middle changes what the later numbers mean.
 */
export const roads: readonly Road[] = [
  {
    land: "bamboo",
    title: "村口绕一圈",
    desc: "闻一遍，就算到过",
    things: ["bamboo", "well", "mailPost", "kennel"],
  },
  {
    land: "forest",
    title: "去雾里闻蘑菇",
    desc: "看不清，鼻子认得",
    things: ["pine", "mushrooms", "tree", "stoneLantern"],
    air: mist,
  },
  {
    land: "desert",
    title: "退潮时去捡鞋",
    desc: "总是一只一只来",
    things: ["palm", "boat", "rock", "clayJar"],
  },
  {
    land: "forest",
    title: "借萤火走夜路",
    desc: "它们不收钱",
    things: ["deadTree", "lotus", "lanternPost", "fern"],
    air: night,
  },
  {
    land: "river",
    title: "沿着河去吃席",
    desc: "谁家办事都有份",
    things: ["bridge", "boat", "pavilion", "wineJar"],
  },
];

/**
 * Routes count from 1 and start over after the last: route 5 gives index 4, and route 6 gives 5 %
 * 5 = 0, the first road again. Route 0 would give index -1 and no road at all, which the
 * exclamation mark keeps the compiler from reporting.
 */
export const roadOf = (route: number): Road => roads[(route - 1) % roads.length]!;

/** The land of a route, as a whole screen. */
export const travelPlace = (route: number): string => {
  const { land, air } = roadOf(route);
  // Three of the five roads have no air. Without the empty string the word "undefined" would end
  // up in the drawing.
  return standingView(land) + (air?.() ?? "");
};

/**
 * One moment of his run, `seconds` into the motion. The cards pass 0.1 + route / 11, about 0.19
 * for route 1 and 0.55 for route 5, so that he is not caught in the same step on each of them.
 */
const walker = (scale: number, seconds: number): string =>
  at(0, 0, posed(dog().front, dogMotions.run, seconds), { scale });

/** His bundle on a stick. */
const bundle = (x: number, y: number, scale: number): string =>
  at(
    x,
    y,
    rod("M-52 30L40-58", "#A96A38", 9) +
      path("M-84 34C-92-4-28-14-24 26C-20 62-78 66-84 34Z", cinnabar, inked) +
      dots("-66 22, -46 36, -60 46", 6, "#FFE9A0") +
      path("M-44 4L-34-18L-18-2Z", cinnabar, fine),
    { scale },
  );

/** As much of a land as a small picture needs: its sight, and what stands beside the road. */
function glimpse(route: number): string {
  // Here `air` is compared and not called: the small picture gets a plain tint in place of the
  // full mist or night with its clouds and lights. The test is for the very functions `mist` and
  // `night`, so a road with any other air, even one that wraps them, would show none here, though
  // `travelPlace` would still draw it.
  const { land, things, air } = roadOf(route);
  const { soil, road, rim } = grounds[land];
  // Just three of the things find room here; a fourth appears on the dog's map alone.
  const [first, second, third] = things;
  return (
    vistas[land]() +
    path("M-10 600Q540 572 1090 600V1600H-10Z", vertical(...soil), outline(road[0], 6)) +
    grains(4, 24, [20, 640, 1040, 860], rim, 12, 0.4) +
    put(first!, 170, 860, 2) +
    put(second!, 900, 900, 1.9) +
    put(third!, 130, 1300, 2.2) +
    (air === night ? rect(0, -120, 1080, 1720, 0, "#061A2E", { opacity: 0.55 }) : "") +
    (air === mist ? rect(0, -120, 1080, 1720, 0, "#DCEFEA", { opacity: 0.25 }) : "")
  );
}

/** A route to choose: its land behind a frame, and the dog on the way. */
export function travelCard(route: number): string {
  // The shape that bounds the land, not a white plate to be seen. The land is 1080 * 0.51, about
  // 551 wide, and starts at 8, so it fills the window from 14 to 546; its ground ends at 40 + 816
  // = 856, below the edge at 786. The golden outline repeats the same measures and covers the cut,
  // so change them together.
  const window = rect(14, 14, 532, 772, 34, "#FFFFFF");
  return (
    rect(4, 4, 552, 792, 42, vertical("#5199B4", "#2A6580", "#184259"), inked) +
    inside(window, at(8, 40, glimpse(route), { scale: 0.51 })) +
    rect(14, 14, 532, 772, 34, "none", outline("#F0BC4E", 6)) +
    path("M70 786Q160 640 300 650T540 560V786Z", "#F3D9A2", { opacity: 0.55 }) +
    ellipse(270, 664, 110, 22, ink, { opacity: 0.3 }) +
    at(270, 664, walker(1.5, 0.1 + route / 11)) +
    bundle(206, 500, 0.8)
  );
}

/** The same land as a low stage. */
export const travelStage = (route: number): string =>
  inside(rect(4, 4, 812, 372, 26, "#FFFFFF"), at(-40, -150, glimpse(route), { scale: 0.84 })) +
  ellipse(410, 336, 150, 26, ink, { opacity: 0.35 }) +
  rect(4, 4, 812, 372, 26, "none", outline("#B98F52", 6));

/**
 * The ribbon keeps its width whatever the words are; the longest title has six characters now. The
 * words come through `roadOf`, so a route past the last one shows the title of the road it falls
 * back on.
 */
export const travelTitle = (route: number): string =>
  path("M-214 0L-190-44H190L214 0L190 44H-190Z", vertical("#F2694C", "#CF3D27", "#A62A1A"), inked) +
  line("M-182-32H182M-182 32H182", "#F0BC4E", 5) +
  letter(roadOf(route).title, 0, 52, "#FFFBE0", "#5E130C");

/**
 * The dark plate lets the pale words stand out from whatever land lies behind them.
 */
export const travelDesc = (route: number): string =>
  rect(-244, -42, 488, 84, 40, "#08151E", { opacity: 0.72 }) +
  letter(roadOf(route).desc, 0, 38, "#FFF8E6", ink);

const hand = "#8A6A42";
/**
 * One pad with four toes above it, drawn around 0, 0 and then turned in degrees, so it turns on
 * the spot. The defaults give the faint prints on the map; the other callers pass a stronger
 * opacity of their own.
 */
const paw = (x: number, y: number, turn: number, colour = hand, opacity = 0.5): string =>
  at(
    x,
    y,
    ellipse(0, 5, 9, 7, colour, { opacity }) +
      dots("-9 -4, -3 -9, 4 -9, 10 -4", 3.6, colour, { opacity }),
    { rotate: turn },
  );

/** The dog's own map: paper, what he remembers at the edges, and his paws all over it. */
export function travelGround(route: number): string {
  const { things } = roadOf(route);
  // The number depends on nothing but the route: 7919 for route 1, 15838 for route 2. Route 6
  // therefore has the things of route 1 but hands over a number of its own.
  const next = chance(route * 7919);
  // Each print takes three numbers in a fixed order: x, y and turn. Draws of 0.5, 0.5 and 0.5 put
  // it at 520, 400, turned by 180. Another call to `next` in between would change all the prints
  // after it.
  const paws = Array.from({ length: 16 }, () =>
    paw(120 + next() * 800, 110 + next() * 580, next() * 360),
  );
  // Corner i takes thing i % length, so with fewer than four things they repeat, and an empty list
  // would fail. They are painted last, over any paws that reach the edges.
  const corners: [number, number][] = [
    [78, 130],
    [962, 140],
    [74, 690],
    [966, 690],
  ];
  // The first shape is the paper's shadow, nearly the same outline some 12 lower, so a change to
  // the paper's edge belongs in both. River, trail and paws come after the paper, or it would hide
  // them.
  return (
    path(
      "M26 40Q270 18 520 34T1012 28Q1026 400 1014 766Q760 790 520 772T28 776Q12 400 26 40Z",
      ink,
      {
        opacity: 0.32,
      },
    ) +
    path(
      "M22 28Q270 6 520 22T1016 18Q1030 400 1018 754Q760 778 520 760T24 764Q8 400 22 28Z",
      vertical("#FFF6DC", "#F3E0B4", "#E4CA94"),
      inked,
    ) +
    path(
      "M48 54Q270 34 520 48T990 44Q1002 400 992 728Q760 750 520 734T50 738Q36 400 48 54Z",
      "none",
      {
        stroke: "#C9A468",
        "stroke-width": 5,
        "stroke-dasharray": "20 14",
      },
    ) +
    line("M60 560Q260 470 470 560T820 470T984 520", "#8FC4C4", 26, { opacity: 0.35 }) +
    line("M120 700Q220 520 380 500T640 330T940 90", "#D9945A", 10, {
      opacity: 0.4,
      "stroke-dasharray": "4 22",
    }) +
    paws.join("") +
    corners.map(([x, y], i) => put(things[i % things.length]!, x, y, 0.62)).join("")
  );
}

/** A clearing on the map. */
export const travelTile = (): string =>
  ellipse(0, 8, 44, 40, "#7A5A34", { opacity: 0.28 }) +
  circle(0, 2, 42, vertical("#FFFBEF", "#EBD5A0"), outline("#B98F52", 3)) +
  circle(0, 2, 34, "none", { stroke: "#C9A468", "stroke-width": 2, "stroke-dasharray": "6 7" });

/**
 * The ink is 9 wide and the gold 5, both on radius 46, which leaves a dark rim of 2 on each side
 * of the gold.
 */
export const travelRing = (): string =>
  circle(0, 0, 46, "none", outline(ink, 9)) + circle(0, 0, 46, "none", outline("#FFD24A", 5));

/** What waits on a cell: a quarrel is red, a story golden. `drawing` fits 92 across. */
export const travelMedal = (kind: number, drawing: string): string =>
  ellipse(0, 50, 40, 9, ink, { opacity: 0.3 }) +
  circle(0, 0, 54, kind === 1 ? cinnabar : gold, inked) +
  circle(0, 0, 43, kind === 1 ? vertical("#5A2A34", "#8A3A34") : paper, outline(ink, 3)) +
  drawing;

/**
 * Three prints that climb to the upper right, each turned a little further that way: -20, 10, 24.
 */
export const travelPaws = (): string =>
  at(
    0,
    4,
    [paw(-22, 22, -20, hand, 0.9), paw(6, -4, 10, hand, 0.9), paw(26, -32, 24, hand, 0.9)].join(""),
    { scale: 0.8 },
  );

/**
 * The sign of `to` is worked into the numbers of the board, from -40 to a tip at 236, or from 40
 * to a tip at -236. A scale of -1 around the whole would turn the words back to front as well.
 */
const arm = (y: number, to: 1 | -1, words: string, fill: string): string =>
  at(
    0,
    y,
    path(`M${-40 * to}-34H${190 * to}L${236 * to} 0L${190 * to} 34H${-40 * to}Z`, fill, inked) +
      at(80 * to, 0, letter(words, 0, 40, "#FFF8E6", "#5E341A")),
  );

/** The crossroads behind the village, as the lamps are lit. */
export const travelRoad = (): string =>
  backdrop("#123246", "#2F6478", "#C98A5A", "#F4C47A", "#2E6B5C", "#173F4E", "#0B2433") +
  glow(540, 620, 620, 300, "#FFD98A", 0.8) +
  circle(540, 560, 92, "#FFF2C4") +
  clouds(
    [
      [170, 260, 1.2],
      [860, 330, 1.5],
      [520, 180, 0.9],
    ],
    "#FFE3B4",
    0.45,
  ) +
  ridge("-20 640L130 520L280 620L450 500L600 610L790 470L960 600L1100 540", 780, "#3F7F86") +
  ridge("-20 720L180 640L360 720L560 650L760 730L940 650L1100 720", 860, "#2C6668") +
  pines([
    [40, 840, 0.8],
    [150, 850, 0.65],
    [940, 846, 0.75],
    [1040, 850, 0.9],
  ]) +
  path(
    "M-20 800Q300 730 540 770T1100 790V2300H-20Z",
    vertical("#5FA08A", "#2F7468", "#174A50"),
    inked,
  ) +
  path(
    "M440 2300C380 1800 700 1560 560 1240C500 1100 330 1000 300 800L380 790C430 960 640 1060 720 1240C860 1560 700 1900 800 2300Z",
    vertical("#F0CE92", "#C99A62", "#8E6A46"),
    inked,
  ) +
  path("M640 1110C760 1000 900 960 1100 950V1010C930 1020 800 1060 700 1180Z", "#E0B57A", inked) +
  grains(7, 46, [20, 860, 1040, 1300], "#A6E6C8", 9, 0.35) +
  put("tree", 130, 1080, 1.5) +
  put("lanternPost", 890, 1180, 1.6) +
  put("bush", 950, 1330, 1.2) +
  put("rock", 800, 1450, 1.1) +
  put("kennel", 170, 1692, 1.6) +
  put("mailPost", 900, 1700, 1.5) +
  rod("M290 1560V1290", "#A96A38", 26) +
  at(290, 1330, arm(0, 1, "出门", wood)) +
  at(290, 1412, arm(0, -1, "回家", darkWood)) +
  motes(5, [60, 500, 960, 900]);

/** Home, at night: the door is open, and somebody has kept the soup warm. */
export const travelHome = (): string =>
  backdrop("#071522", "#0F3046", "#1B4055", "#12303E", "#0B1C28") +
  grains(3, 60, [0, -100, 1080, 620], "#EAF6F2", 5, 0.7) +
  circle(860, 210, 70, "#FFF2C4") +
  path("M-20 620L230 430L470 600L720 420L1100 640V2300H-20Z", "#153E50") +
  path("M-20 900Q540 840 1100 900V2300H-20Z", vertical("#2F6B66", "#174450", "#0E2A38"), inked) +
  glow(540, 760, 470, 400, "#FFB25A", 0.9) +
  rect(250, 470, 580, 440, 10, vertical("#D9A066", "#8E5A30"), inked) +
  line("M250 560H830M250 650H830M250 740H830M250 830H830", "#6E4222", 4, { opacity: 0.5 }) +
  rect(410, 560, 260, 350, 12, vertical("#FFF2C4", "#FFC35A"), inked) +
  path("M170 480L540 300L910 480L870 520H210Z", vertical("#5FB0A0", "#1F6A66"), inked) +
  path("M440 910L300 1300H780L640 910Z", "#FFE0A0", { opacity: 0.35 }) +
  put("lanternPost", 150, 980, 1.5) +
  put("kennel", 900, 1000, 1.6) +
  put("dogBowl", 740, 1040, 1.2) +
  motes(9, [100, 400, 880, 700]);

/** A way around: what it takes to leave an event alone. */
export const travelDetour = (): string =>
  circle(0, 0, 54, vertical("#A6E6C8", "#4DB394", "#2A8270"), inked) +
  circle(0, 0, 43, "none", outline("#E9FBF2", 4)) +
  at(0, 6, paw(0, 0, 0, "#FFFDF0", 1), { scale: 2.3 });
