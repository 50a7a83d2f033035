/** The guild's mountain at night, with a ledge for everybody who digs, and the sites that stand on them. */
import { at, type Box, ellipse, glow, path, radial, rect, vertical } from "../../svg";
import {
  cinnabar,
  deepStone,
  dots,
  fine,
  gold,
  inked,
  line,
  paleStone,
  rod,
  shadow,
} from "../brush";
import { nature } from "../props/nature";
import { type Ledge, mineGate, otherLedges, ownLedges } from "./mineLedges";
import { backdrop, clouds, grains, lantern, motes, pines, ridge, scatter } from "./scenery";

/**
 * Stars, then moon, then the far ridge, so that each hides what lies behind it. This part and the
 * rock have no parameters and are built once, when the module loads.
 */
const sky =
  backdrop("#071522", "#0E2C42", "#1F5368", "#3F7F86", "#2A5F6C") +
  grains(4, 110, [0, -120, 1080, 760], "#EAF6F2", 5, 0.75) +
  glow(820, 110, 250, 250, "#FFE9B4", 0.6) +
  ellipse(820, 110, 82, 82, vertical("#FFF9E4", "#FFDF98")) +
  ridge("-20 640L140 470L300 610L470 420L700 560L880 430L1100 600", 1000, "#1D5064") +
  clouds(
    [
      [150, 300, 1.1],
      [940, 360, 0.9],
      [330, 180, 0.6],
    ],
    "#A9D4D2",
    0.22,
  );

/** Its planes: the moon stands at the right. */
const rock =
  path(
    "M-20 1080L60 900L150 820L210 620L330 500L390 330L490 250L560 190L640 270L700 400L800 500L850 660L960 780L1010 930L1100 1040V2300H-20Z",
    vertical("#5B8A98", "#3B6678", "#27495C", "#183444", "#0E222F"),
    inked,
  ) +
  path(
    "M560 190L490 250L390 330L330 500L210 620L150 820L60 900L-20 1080V2300H260L330 1700L240 1300L400 1000L370 760L500 520Z",
    "#0A2030",
    { opacity: 0.3 },
  ) +
  path("M560 190L640 270L700 400L800 500L760 560L660 440L600 300Z", "#DCEFEA", { opacity: 0.3 }) +
  path("M850 660L960 780L1010 930L1100 1040V1180L930 990L880 820Z", "#BFE0DC", { opacity: 0.16 }) +
  path("M490 250L560 190L640 270L610 320L570 280L530 330Z", "#F2FAF8", { opacity: 0.85 }) +
  path(
    "M60 900L240 1010L130 1180L-20 1080ZM420 1000L700 1060L620 1300L330 1260ZM930 990L1100 1180V1420L900 1300ZM-20 1330L120 1300L330 1560L120 1760L-20 1640ZM620 1300L900 1300L820 1560L560 1620ZM330 1700L700 1640L760 1900L260 2000Z",
    "#A9D0D8",
    { opacity: 0.09 },
  ) +
  path(
    "M240 1010L420 1000L330 1260L130 1180ZM700 1060L930 990L900 1300L620 1300ZM330 1260L620 1300L560 1620L330 1560ZM820 1560L1100 1420V1800L900 1860Z",
    "#081A26",
    { opacity: 0.16 },
  ) +
  line(
    "M330 500L420 560M700 400L650 480M210 620L250 700M60 900L140 960M960 780L900 850M300 1080L250 1150M700 1060L760 1130M640 1330L560 1370M80 1290L40 1370M1000 1330L1040 1400",
    "#0E2635",
    7,
    { opacity: 0.5 },
  );

const earth = vertical("#DDBB86", "#B08A5A");
/**
 * Shared by ledges of each size. Their outline mixes set distances at both ends with shares of the
 * half width in between, and its points keep their order from left to right while the half width
 * is above about 115. The smallest here, 138, gives -50 before -27.6 and 63.5 before 76.
 */
const cliff = vertical("#8FB0B6", "#557886", "#2C4A5A");

/** A step of trodden earth on its rocks. The middle of the ground is 20 above 0, 0. */
const ledge = (half: number): string =>
  path(
    `M${-half}-24L${20 - half} 26L${56 - half} 20L${88 - half} 56L${-half * 0.2} 48L${half * 0.12} 70L${half * 0.46} 46L${half - 62} 52L${half - 34} 16L${half - 8} 22L${half}-24Z`,
    cliff,
    inked,
  ) +
  path(
    `M${56 - half} 20L${88 - half} 56L${-half * 0.2} 48L${-half * 0.3} 10ZM${half * 0.46} 46L${half - 62} 52L${half - 34} 16L${half * 0.5} 8Z`,
    "#0E2635",
    { opacity: 0.3 },
  ) +
  ellipse(0, -22, half + 6, 38, earth, inked) +
  line(`M${34 - half}-14Q0 16 ${half * 0.5} 4`, "#F6E2B6", 7, { opacity: 0.6 }) +
  dots(`${-half * 0.62} -34, ${half * 0.55} -38, ${half * 0.72} -16`, 6, "#8E6C44");

/**
 * The middle of the foot is at x, y. The top is height above it and moved sideways by lean, to the
 * left when lean is negative.
 */
const ladder = (x: number, y: number, height: number, lean: number): string => {
  // One rung for each full 34 of height, so 190 gives five and 210 gives six. The highest rung
  // stays at least 12 below the top, and a height under 34 gives a ladder without rungs.
  const rungs = Array.from({ length: Math.floor(height / 34) }, (_, i) => {
    const up = 22 + i * 34;
    // Moves the rung sideways by the share of the height it has reached, so it stays between
    // leaning rails. For the ladder at 600, 930 with height 190 and lean -20, the first rung is 22
    // up, its middle is at about 597.7, and the path reads M576 908h44.
    const left = x + (lean * up) / height;
    return `M${Math.round(left - 22)} ${y - up}h44`;
  }).join("");
  // The rungs come after the rails and end on their centre lines, as both use 22 to each side.
  return (
    rod(
      `M${x - 22} ${y}L${x + lean - 22} ${y - height}M${x + 22} ${y}L${x + lean + 22} ${y - height}`,
      "#B97A44",
      9,
    ) + line(rungs, "#E0A868", 8)
  );
};

/**
 * The foot is at 0, 0 and the lantern hangs to the right at 34, -100. The glows in mineMountain
 * repeat that offset by hand.
 */
const post =
  rod("M0 0V-150", "#7A4A2A", 11) + line("M-2-148H34", "#A8703E", 8) + at(34, -100, lantern);

/**
 * The wheels reach 10 below 0, so the cart is placed by a point slightly above the ground it
 * stands on.
 */
const cart =
  path("M-56-62H56L42-10H-42Z", vertical("#6E8792", "#33505E"), inked) +
  dots("-30 -66, 0 -72, 28 -66, -14 -82, 14 -84", 15, gold, fine) +
  line("M-50-44H50", "#1E3644", 6) +
  dots("-26 -4, 26 -4", 14, deepStone, fine) +
  dots("-26 -4, 26 -4", 4, "#DCE6EA");

/** The mouth of the joint site: timber, banners, and light from within. */
const gate =
  glow(0, -150, 420, 330, "#FFB25A", 0.75) +
  path(
    "M-250 0L-236-170L-178-270L-90-330L20-352L120-318L200-250L244-150L256 0Z",
    vertical("#86AFB8", "#42687A", "#23404F"),
    inked,
  ) +
  path("M-178-270L-90-330L20-352L-20-300L-110-262Z", "#fff", { opacity: 0.25 }) +
  path("M-124 0V-150Q-120-236 0-240T124-150V0Z", vertical("#2A1410", "#7A3416"), inked) +
  path("M-92 0V-138Q-88-200 0-204T92-138V0Z", radial("#FFF2B8", "#FFC04A", "#D8691E")) +
  line("M-40 0L-16-120M40 0L16-120M-34-26H34M-26-62H26M-20-92H20", "#7A3416", 8) +
  rod("M-132 0V-214M132 0V-214", "#B0703C", 26) +
  rod("M-176-222H176", "#C98447", 30) +
  line("M-150-226H150", "#F0C080", 6, { opacity: 0.7 }) +
  rect(-104, -292, 208, 84, 10, cinnabar, inked) +
  rect(-92, -280, 184, 60, 6, "none", { stroke: "#FFD978", "stroke-width": 5 }) +
  path("M-226-250h56v150l-28-22l-28 22ZM170-250h56v150l-28-22l-28 22Z", cinnabar, inked) +
  dots("-198 -196, 198 -196", 15, gold, fine);

/**
 * Draws the ledge once for one half width and sets a copy on each place. The map turns the
 * read-only pairs into new plain ones for scatter.
 */
const onLedges = (ledges: readonly Ledge[], half: number) =>
  scatter(
    ledge(half),
    ledges.map(([x, y]) => [x, y]),
  );

/**
 * Runs from the gate down past the ledges and out at the bottom, where the closing shade dims it.
 * The points are written out by hand near those of the ledges, so moving a ledge means redrawing
 * its piece of path.
 */
const way = `M540 690Q300 760 250 880M250 900Q420 960 420 1160M540 690Q760 800 800 910M800 950Q900 1080 880 1190M420 1200Q160 1290 170 1400M420 1200Q560 1320 560 1440M880 1230Q960 1360 900 1470M170 1440L230 1650M560 1480L610 1690M900 1510L930 1720M230 1690L300 2200M610 1725L560 2200M930 1760L800 2200`;

/**
 * Paths come before the ledges, which cover their ends. The gate stands 40 above the point of its
 * ledge, towards the back of the ground. Each post has a matching entry in the list of glows: the
 * post at 620, 1180 has its light at 654, 1080, and one scaled by 1.1 at 370, 1720 has it at 407,
 * 1610. Move both together. The shade at the bottom comes last and darkens the lower ledges too.
 */
export const mineMountain = (): string =>
  sky +
  pines([
    [30, 1010, 0.9],
    [110, 960, 0.65],
    [1050, 1040, 1],
    [985, 985, 0.6],
  ]) +
  rock +
  line(way, "#0E2635", 74, { opacity: 0.4 }) +
  line(way, "#8C7050", 50) +
  line(way, "#C09C6C", 30, { "stroke-dasharray": "2 40", opacity: 0.8 }) +
  at(...mineGate, ledge(330)) +
  at(mineGate[0], mineGate[1] - 40, gate) +
  at(800, 664, cart, { scale: 0.9 }) +
  at(270, 650, post) +
  ladder(600, 930, 190, -20) +
  onLedges(ownLedges, 164) +
  onLedges(otherLedges, 138) +
  ladder(640, 1225, 210, 24) +
  ladder(380, 1500, 200, 16) +
  ladder(740, 1560, 230, -10) +
  scatter(post, [
    [60, 1130, 1],
    [1010, 900, 0.9],
    [620, 1180, 1],
    [370, 1720, 1.1],
    [1010, 1560, 1],
    [60, 1620, 1],
  ]) +
  [
    [94, 1020, 190],
    [1040, 800, 180],
    [654, 1080, 190],
    [407, 1610, 200],
    [1044, 1460, 190],
    [94, 1520, 190],
    [304, 550, 190],
  ]
    .map(([x, y, reach]) => glow(x!, y!, reach!, reach!, "#FFB25A", 0.42))
    .join("") +
  scatter(nature.bush.draw(), [
    [40, 1240, 1.2],
    [1040, 1130, 1],
    [700, 1010, 0.9],
    [390, 1950, 1.5],
    [760, 1960, 1.3],
    [60, 1900, 1.6],
  ]) +
  scatter(nature.rock.draw(), [
    [560, 1000, 0.8],
    [1030, 1640, 0.9],
    [420, 1360, 0.8],
  ]) +
  motes(7, [80, 500, 920, 1300]) +
  rect(0, 1700, 1080, 580, 0, vertical([0, "#06111A", 0], [1, "#06111A", 0.8]));

/**
 * Shares its index with the lights below: the first vein glows in the first colour, so both lists
 * need the same length and order.
 */
const veins = [nature.goldVein, nature.jadeVein, nature.starVein] as const;
const lights = ["#FFD24A", "#8BE8C4", "#B9A6FF"] as const;

/** A tunnel's mouth with what is dug there. Its doorstep is at 0, 0. */
export const mineSiteBox: Box = [-130, -210, 260, 230];
export const mineSite = (kind: number): string => {
  // Turns a kind that counts from 1 into an index and holds it within the list: 0 and 1 give index
  // 0, 3 and 9 give index 2. The kind must be a whole number, as 1.5 would give 0.5, which has no
  // vein.
  const at0 = Math.min(Math.max(kind, 1), veins.length) - 1;
  // The light comes after the dark opening and before the timber, so the beams stand out against
  // it. The vein is set to the right of the mouth, and the loose stone and the tool to the left,
  // which keeps the entrance clear.
  return (
    shadow(112) +
    path(
      "M-112 0L-104-74L-72-128L-16-162L46-150L92-104L112-40L116 0Q0 16-112 0Z",
      vertical("#9CBEC4", "#587E8C", "#2E4E5E"),
      inked,
    ) +
    path("M-72-128L-16-162L46-150L8-124L-44-108Z", "#fff", { opacity: 0.3 }) +
    path("M-62 4V-58Q-60-104-6-106T50-58V4Z", "#14202A", inked) +
    glow(-6, -30, 74, 74, lights[at0]!, 0.9) +
    rod("M-66 2V-92M54 2V-92", "#B0703C", 13) +
    rod("M-84-98H72", "#C98447", 15) +
    line("M-26 4L-16-44M14 4L4-44M-24-8H12", "#8E6A44", 6) +
    at(74, 8, veins[at0]!.draw(), { scale: 0.82 }) +
    at(-88, 6, path("M-22 0L-14-22L8-26L22-8L20 4Z", paleStone, fine)) +
    rod("M-104 2L-76-60", "#D9A066", 7) +
    path("M-100-70Q-74-84-50-56Q-74-66-92-56Z", vertical("#E6EEF0", "#7E98A2"), fine)
  );
};
