/*
 * Draws the furnishings of a tomb, such as lights, pillars, statues, coffins, doors, levers and
 * traps, as SVG strings painted from back to front. The altar, torch and brazier take the function
 * that draws their fire and fall back on the standard flame. Things with several states share
 * their parts: both coffins use one box, both doors one frame, both levers one builder, and the
 * four traps one plate. The floor traps are drawn on a flat square tile and laid into the floor's
 * perspective, while their spikes are projected by hand so that they stand upright. The closing
 * table binds each name to its room and drawing.
 */
import {
  at,
  circle,
  ellipse,
  glow,
  horizontal,
  ink,
  outline,
  path,
  rect,
  vertical,
} from "../../svg";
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
  shadow,
  shine,
  stone,
  wood,
} from "../brush";
import { lionStatue, plinth } from "./gate";
import { lay } from "../iso";
import type { Fire, PropTable } from "./prop";

const clay = vertical("#D9A27A", "#8A5238");
const bronze = vertical("#E9B65E", "#A86A26", "#6E3E14");
const lacquer = horizontal("#7A2A1A", "#D2583A", "#8A2F1E");

/**
 * x is the middle of the candle and y its foot. The fire starts 28 above the foot, 2 over the top
 * of the wax.
 */
const candle = (x: number, y: number, fire: Fire): string =>
  rect(x - 5, y - 26, 10, 26, 3, "#FFF6DC", fine) + fire(x, y - 28, 0.42);

/**
 * An S curve that starts at the given point and ends 42 higher. The altar starts it at -106, so it
 * reaches -148 and still fits the altar's room of 154.
 */
const smoke = (x: number, y: number): string =>
  line(`M${x} ${y}C${x - 16} ${y - 14} ${x + 14} ${y - 24} ${x - 2} ${y - 42}`, "#E6F2F2", 6, {
    opacity: 0.5,
  });

/**
 * The bronze bowl is painted after its feet and the smoke, so only the feet's tips, down to -76,
 * show under its bottom at -80. In the bowl's path the T command mirrors the previous control
 * point, which makes the left half match the right.
 */
const altar = (fire: Fire = flame): string =>
  shadow(82) +
  rect(-74, -14, 148, 18, 4, deepStone, inked) +
  path("M-60-62H60L54-14H-54Z", stone, inked) +
  line("M-42-50V-26H-30M42-50V-26H30", "#234C60", 5) +
  rect(-70, -78, 140, 19, 5, paleStone, inked) +
  path("M-28-80H28V-34L14-26L0-34L-14-26L-28-34Z", cinnabar, fine) +
  line("M-20-44L-14-40L0-48L14-40L20-44", "#FFD978", 4) +
  smoke(0, -106) +
  path("M-24-104H24Q24-82 12-80L16-76M-12-80L-16-76", "none", inked) +
  path("M-24-104H24Q24-80 0-80T-24-104Z", bronze, inked) +
  candle(-52, -80, fire) +
  candle(52, -80, fire);

/**
 * Zero lies at the holder, not on the ground: the handle runs down to 50, which is why the torch
 * has far more room below zero than the standing lights.
 */
const torch = (fire: Fire = flame): string =>
  glow(0, -24, 120, 120, "#FFB347", 0.7) +
  path("M-9 0H9L5 50H-5Z", wood, inked) +
  rect(-16, -9, 32, 14, 4, "#E08A12", fine) +
  fire(0, -14);

/**
 * The flames start at -70 and are painted before the bowl, whose rim covers -74 to -60 and hides
 * their feet. The full-size middle flame follows the two smaller ones so that it stands in front.
 */
const brazier = (fire: Fire = flame): string =>
  shadow(46) +
  glow(0, -84, 120, 110, "#FFB347", 0.7) +
  rod("M-26-36L-34-2M26-36L34-2M0-34V2", "#A86A26", 7) +
  fire(-18, -70, 0.72) +
  fire(19, -70, 0.72) +
  fire(0, -70, 1) +
  path("M-42-66H42Q38-32 0-32T-42-66Z", bronze, inked) +
  rect(-48, -74, 96, 14, 7, bronze, inked) +
  shine(-30, -52);

const stoneLantern = (): string =>
  shadow(38) +
  glow(0, -74, 110, 100, "#FFC45A", 0.65) +
  rect(-30, -10, 60, 13, 4, deepStone, inked) +
  rect(-11, -50, 22, 42, 3, stone, inked) +
  path("M-34-62H34L26-48H-26Z", paleStone, inked) +
  rect(-24, -90, 48, 28, 4, stone, inked) +
  rect(-12, -86, 24, 20, 8, "#FFE08A", fine) +
  path("M-52-86Q-22-98-12-118H12Q22-98 52-86Q46-78 34-80H-34Q-46-78-52-86Z", paleStone, inked) +
  path("M-8-118Q-12-130 0-140Q12-130 8-118Z", gold, fine);

/**
 * The post bends over to the right, and everything that hangs is centred on x 20: cord, caps,
 * lantern, inner light, tassel and glow. Shift them as one.
 */
const lanternPost = (): string =>
  shadow(34) +
  glow(20, -124, 96, 96, "#FF9A4A", 0.7) +
  rod("M-22 0V-150Q-22-172 0-172H18", "#A9672F", 8) +
  rect(-34, -8, 24, 11, 4, deepStone, fine) +
  line("M20-172V-158", ink, 5) +
  rect(6, -162, 28, 10, 3, gold, fine) +
  ellipse(20, -126, 32, 28, vertical("#FFB84A", "#F0643A", "#C23420"), inked) +
  path("M20-152C4-142 4-110 20-100C36-110 36-142 20-152Z", "#FFE38A", { opacity: 0.75 }) +
  rect(6, -102, 28, 10, 3, gold, fine) +
  line("M20-90V-74", "#E24A32", 6);

/**
 * y is the height of the left and right corners of the top face. The whole block is painted first,
 * from y - 16 to y + 36, and the lighter top face is laid over it.
 */
const capital = (y: number): string =>
  path(`M-44 ${y}L0 ${y - 16}L44 ${y}V${y + 22}L0 ${y + 36}L-44 ${y + 22}Z`, "#3F7B90", inked) +
  path(`M-44 ${y}L0 ${y - 16}L44 ${y}L0 ${y + 14}Z`, "#5A9BAE", fine);

/**
 * Butt ends stop the gold bands exactly at the shaft's edges, -30 and 30; round ends would stick
 * out by 3, half the stroke. The capital comes last and hides the flat top of the shaft at -222.
 */
const pillar = (): string =>
  shadow(50) +
  path("M-44-14L0 0L44-14V6L0 20L-44 6Z", "#2B5A6D", inked) +
  rect(-30, -222, 60, 222, 0, lacquer, inked) +
  line("M-30-186H30M-30-174H30M-30-48H30", "#F0BC4E", 6, { "stroke-linecap": "butt" }) +
  capital(-236);

/**
 * The grooves end at -72 and -74, below the deepest notch of the break at -84, so none of them
 * runs out into the air.
 */
const brokenPillar = (): string =>
  shadow(62) +
  path("M-40-12L0 2L40-12V4L0 18L-40 4Z", "#2B5A6D", inked) +
  path("M-30-4V-96L-16-84L-6-104L8-88L18-112L30-92V-4Q0 8-30-4Z", stone, inked) +
  line("M-12-72V-8M8-74V-4", "#2B5A6D", 5, { opacity: 0.7 }) +
  path("M-30-44Q-18-56-6-40Q-2-22-16-20Q-18-8-30-10Z", "#5E9A4A", fine) +
  path("M40-10L48-30L78-26L84-4Q62 6 40-10Z", stone, inked);

/** A bronze dragon wound around a jade column, its head in front. */
const dragonPillar = (): string => {
  // Three separate arcs whose ends lie outside the shaft's edges at -28 and 28, which makes the
  // body seem to pass behind the column.
  const coil = "M-34-62Q0-34 36-62M-36-112Q0-84 34-112M-34-162Q0-134 36-162";
  // The coil is stroked three times along one path: 33 wide in ink, 21 in gold, then a dashed line
  // for scales. The difference leaves an ink outline of 6 on both sides. The horns are drawn the
  // same way before the head, which covers their roots, and the top slab hides their tips at -240.
  return (
    shadow(50) +
    rect(-44, -12, 88, 18, 4, deepStone, inked) +
    rect(-28, -230, 56, 220, 0, horizontal("#2A8270", "#8FE0C0", "#2A7A6C"), inked) +
    line(coil, ink, 33) +
    line(coil, "#E9A640", 21) +
    line(coil, "#B4600C", 5, { "stroke-dasharray": "1 11" }) +
    path("M-22-196C-40-214-30-232-44-240M22-196C40-214 30-232 44-240", "none", inked) +
    line("M-20-198C-36-214-28-230-42-240M20-198C36-214 28-230 42-240", "#FFE08A", 6) +
    path("M-34-196Q-30-222 0-222T34-196Q34-172 14-166H-14Q-34-172-34-196Z", gold, inked) +
    dots("-14 -198, 14 -198", 6, ink) +
    line("M-24-212L-8-206M24-212L8-206", ink, 5) +
    path("M-18-182H18Q14-168 0-168T-18-182Z", "#8A2F1E", fine) +
    path("M-12-182l4 8l4-8ZM4-182l4 8l4-8Z", "#fff") +
    rect(-40, -250, 80, 20, 4, paleStone, inked)
  );
};

/** Half lion, half dog: guards doors and likes to be greeted. */
const soldierStatue = (): string =>
  shadow(56) +
  plinth(100) +
  rect(-28, -44, 22, 28, 6, "#8A5238", inked) +
  rect(6, -44, 22, 28, 6, "#8A5238", inked) +
  path("M-34-104H34L44-38Q0-28-44-38Z", clay, inked) +
  line("M-38-80H38M-41-58H41M-14-102V-36M14-102V-36", "#7A4228", 4) +
  rod("M-36-92Q-54-80-44-62M36-92Q50-84 50-72", "#D09470", 14) +
  rod("M52-20V-168", "#8E4E24", 6) +
  path("M52-206L66-172H38Z", "#C9D6D8", fine) +
  circle(51, -74, 11, "#D9A27A", fine) +
  rect(-38, -168, 76, 66, 30, clay, inked) +
  circle(10, -182, 14, "#7A4228", inked) +
  path("M-40-136C-44-186 44-186 40-136Q30-156 8-154Q-24-156-40-136Z", "#7A4228", inked) +
  dots("-15 -130, 15 -130", 5.5, ink) +
  line("M-24-142L-8-140M24-142L8-140M-6-115H6", ink, 4.5);

/**
 * The legs reach up to -64, behind the body, whose underside is at -56, so no gap shows. The neck
 * follows the body, and the head covers the end of the neck.
 */
const craneStatue = (): string =>
  shadow(46) +
  plinth(84) +
  rod("M-8-22V-64M10-22V-64", "#A86A26", 5) +
  path("M-54-92C-36-112 4-116 26-92C30-70 12-56-8-56C-30-56-36-74-54-92Z", bronze, inked) +
  line("M-34-88Q-14-96 6-84M-26-76Q-10-82 4-74", "#6E3E14", 4) +
  rod("M18-92C34-112 4-128 22-152", "#E0A84E", 11) +
  circle(24, -158, 14, gold, inked) +
  path("M34-162L66-154L34-150Z", "#F0A024", fine) +
  path("M14-168Q22-182 34-170Z", cinnabar, fine) +
  circle(27, -160, 3, ink);

/**
 * The slab's foot at -34 overlaps the shell, whose top is at -40, so it stands firmly on the back.
 * The dashes imitate writing: 9 on and 13 off over a length of 82 gives four marks in each column.
 */
const stele = (): string =>
  shadow(70) +
  path("M-70-8Q-66-40 0-40T70-8Q70 2 54 2H-54Q-70 2-70-8Z", vertical("#6FA98E", "#2E6656"), inked) +
  path("M50-22C56-46 88-46 90-26C90-12 70-10 54-12Z", vertical("#8FC9A8", "#3F7F68"), inked) +
  circle(76, -32, 5, ink) +
  circle(78, -34, 2, "#fff") +
  line("M-44-22L-26-34L-8-22L10-34L28-22", "#235246", 4) +
  path("M-38-34V-154Q-38-186 0-186T38-154V-34Z", paleStone, inked) +
  path("M-24-46V-148Q-24-166 0-166T24-148V-46Z", "#4E8496", fine) +
  line("M-10-142V-60M10-142V-60", "#D5ECEE", 6, { "stroke-dasharray": "9 13" });

/**
 * Shared by both coffins. The closed one puts the lid on top of it; the open one paints it last,
 * so that it hides the lower edges of the dark inside and of the occupant at -46.
 */
const box =
  path("M-78-44H78L70 2H-70Z", deepStone, inked) +
  line("M-56-30V-12H-44M56-30V-12H44M-30-22H30", "#8FC0C4", 5, { opacity: 0.6 });

const coffin = (): string =>
  shadow(88) +
  box +
  path("M-88-44L-74-78H74L88-44Z", paleStone, inked) +
  path("M-66-52L-58-70H58L66-52Z", stone, fine) +
  path("M-16-66H16L13-52Q0-44-13-52Z", gold, fine) +
  line("M-8-59H-3M3-59H8", ink, 4);

/** Somebody in it is just as surprised. */
const coffinOpen = (): string =>
  shadow(96) +
  at(66, -2, path("M-16-92L8-96L34 4H6Z", paleStone, inked), { rotate: 8 }) +
  glow(-8, -58, 110, 74, "#9BF0B4", 0.85) +
  path("M-80-46L-68-66H68L80-46Z", "#0F3A34", inked) +
  path("M-32-46C-34-88-18-98-4-98S26-88 24-46Z", vertical("#BFEFD0", "#5FAF8C"), inked) +
  dots("-15 -74, 7 -74", 9, "#fff", fine) +
  dots("-13 -73, 5 -73", 4, ink) +
  line("M-9-58Q-4-63 1-58", ink, 4) +
  box;

/**
 * The opening, from -52 to 52 and up to -134, has the same measures as the panel in both doors.
 * The frame is painted after the leaves and covers their outer edges.
 */
const doorFrame =
  path("M-84 2V-166H84V2H52V-134H-52V2Z", stone, inked) +
  line("M-84-84H-52M52-84H84M-84-44H-52M52-44H84M-68-134V-84M68-134V-84", "#234C60", 4) +
  path("M-100-164Q-92-172-84-190H84Q92-172 100-164Z", paleStone, inked) +
  circle(0, -166, 18, gold, inked) +
  line("M-7-160V-172H7V-164H0", "#8A4A08", 4);

/**
 * The handles are rings without fill, stroked 11 wide in ink and then 5 in gold, which leaves a
 * dark border of 3 inside and outside.
 */
const stoneDoor = (): string =>
  shadow(96) +
  rect(-52, -134, 104, 136, 0, cinnabar, inked) +
  line("M0-134V2", ink, 6) +
  dots("-36 -108, -18 -108, 18 -108, 36 -108, -36 -80, -18 -80, 18 -80, 36 -80", 5, "#FFC53D", {
    stroke: ink,
    "stroke-width": 3,
  }) +
  dots("-14 -48, 14 -48", 9, "none", { stroke: ink, "stroke-width": 11 }) +
  dots("-14 -48, 14 -48", 9, "none", { stroke: "#FFC53D", "stroke-width": 5 }) +
  doorFrame;

/**
 * Each leaf keeps its hinge edge at 52 but has its free edge at 26 and 12 lower, so it seems to
 * swing towards the viewer. The light on the floor fades from 0.7 to nothing and ends at 30, the
 * reason for the larger room below.
 */
const stoneDoorOpen = (): string =>
  shadow(96) +
  rect(-52, -134, 104, 136, 0, vertical("#FFB54A", "#FFF0B8"), inked) +
  path("M-52-134L-26-122V14L-52 2ZM52-134L26-122V14L52 2Z", cinnabar, inked) +
  doorFrame +
  path("M-26 2H26L54 30H-54Z", vertical([0, "#FFE09A", 0.7], [1, "#FFE09A", 0]));

/**
 * The smaller disc leaves a gold ring between radius 60 and 80, and the jade beads sit in its
 * middle at about 70: 50 and 50 from the centre is 70.7.
 */
const portal = (): string =>
  shadow(70) +
  glow(0, -92, 130, 130, "#8FD8FF", 0.8) +
  rect(-52, -14, 104, 18, 5, deepStone, inked) +
  circle(0, -92, 80, gold, inked) +
  circle(0, -92, 60, vertical("#3A2C8A", "#2B73C4", "#7FF0E6"), inked) +
  line("M-40-92C-40-132 22-138 26-98C28-70-14-66-14-90C-14-104 4-104 4-92", "#BFF6FF", 8, {
    opacity: 0.85,
  }) +
  line("M40-86C36-52-22-42-38-66", "#EBDCFF", 6, { opacity: 0.7 }) +
  dots("0 -162, 70 -92, -70 -92, 50 -142, -50 -142", 7, jade, fine);

/**
 * The stick turns around 0 -24, and a positive turn leans it to the right. At 34 the knob ends up
 * near 36 -77. The base is painted afterwards to hide the pivot, and its small lamp repeats the
 * glow's colour.
 */
const lever = (turn: number, colour: string, light: string): string =>
  shadow(42) +
  at(
    0,
    -24,
    rod("M0 0V-58", "#C9D6D8", 8) +
      glow(0, -64, 46, 46, light, 0.7) +
      circle(0, -64, 14, colour, inked),
    { rotate: turn },
  ) +
  path("M-38 2L-30-30H30L38 2Z", stone, inked) +
  rect(-18, -24, 36, 11, 5, ink) +
  circle(0, -8, 4.5, light);

/**
 * Points on a tile of 100 by 100, written the way dots expects them. They are sorted so that x + y
 * never falls, which lets spikes paint from the back of the floor to the front.
 */
const holes = "25 25, 25 50, 50 25, 25 75, 50 50, 75 25, 50 75, 75 50, 75 75";
/**
 * detail is given in tile coordinates and gets flattened together with the plate.
 */
const trapPlate = (colour: string, detail: string): string =>
  lay(rect(7, 7, 86, 86, 5, colour, { stroke: ink, "stroke-width": 5 }) + detail);
/**
 * Turns each hole into a point on the floor, with the tile's centre 50 50 at 0 0; 75 25 becomes
 * 40.5 0. The factors have to agree with what lay does to the plate, or the spikes miss their
 * holes. lean gives the sideways shift of a tip by the hole's index.
 */
const spikes = (height: number, lean: (i: number) => number): string =>
  holes
    .split(", ")
    .map((hole) => hole.split(" ").map(Number))
    .map(([x, y], i) =>
      at(
        (x! - y!) * 0.81,
        (x! + y!) * 0.47 - 47,
        path(`M-8 0L${lean(i)} ${-height}L8 0Z`, vertical("#FFFFFF", "#8FA9B2"), outline(ink, 3)),
      ),
    )
    .join("");

export const tomb = {
  altar: { room: [166, 154, 24], draw: altar },
  torch: { room: [214, 132, 84], draw: torch },
  brazier: { room: [214, 182, 14], draw: brazier },
  stoneLantern: { room: [196, 164, 16], draw: stoneLantern },
  lanternPost: { room: [212, 210, 12], draw: lanternPost },
  pillar: { room: [102, 256, 24], draw: pillar },
  brokenPillar: { room: [176, 116, 22], draw: brokenPillar },
  dragonPillar: { room: [108, 254, 14], draw: dragonPillar },
  lionStatue: { room: [142, 170, 20], draw: lionStatue },
  soldierStatue: { room: [138, 210, 16], draw: soldierStatue },
  craneStatue: { room: [138, 180, 14], draw: craneStatue },
  stele: { room: [188, 190, 20], draw: stele },
  coffin: { room: [186, 82, 24], draw: coffin },
  coffinOpen: { room: [218, 126, 26], draw: coffinOpen },
  stoneDoor: { room: [210, 194, 26], draw: stoneDoor },
  stoneDoorOpen: { room: [210, 194, 30], draw: stoneDoorOpen },
  portal: { room: [236, 210, 26], draw: portal },
  leverOff: { room: [156, 120, 12], draw: () => lever(-34, "#E24A32", "#FF8B6B") },
  leverOn: { room: [156, 120, 12], draw: () => lever(34, "#4DB394", "#9BF0B4") },
  trapHidden: {
    room: [144, 42, 42],
    // Only a faint groove and a crack hint at the trap; no holes are drawn.
    draw: () =>
      trapPlate(
        "#4B5068",
        line("M20 84V20H84", "#7C8098", 3) + line("M60 88L70 74L84 78", "#22303A", 3),
      ),
  },
  trapArmed: {
    room: [144, 42, 42],
    draw: () =>
      glow(0, 0, 76, 44, "#FF6A3C", 0.5) +
      trapPlate("#5E4350", dots(holes, 7, ink) + dots(holes, 3, "#FF8B6B")),
  },
  trapSprung: {
    room: [144, 76, 42],
    // The spikes are added outside trapPlate, since lay would flatten them. The rearmost hole 25
    // 25 lies at -23.5, so its spike of 50 ends at -73.5, within the room of 76.
    draw: () => trapPlate("#5E4350", dots(holes, 8, ink)) + spikes(50, () => 0),
  },
  trapBroken: {
    room: [144, 50, 42],
    // The leans repeat every three holes: 12, -10, 14, then 12 again. The pole comes last and lies
    // across the stumps.
    draw: () =>
      trapPlate("#4B5068", dots(holes, 7, ink)) +
      spikes(24, (i) => [12, -10, 14][i % 3]!) +
      rod("M-40 2L34-14", "#B4763A", 13) +
      line("M-30-2L20-13", "#E9B27A", 3),
  },
} satisfies PropTable;
