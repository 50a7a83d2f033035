/** The better and the humbler pieces of the dog's home, beside those of `home`. */
import { at, circle, ellipse, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  cream,
  darkWood,
  fine,
  flame,
  gold,
  inked,
  jade,
  line,
  rod,
  shadow,
  shine,
} from "../brush";
import type { Fire, PropTable } from "./prop";

/**
 * Only the sack itself takes this paint; its patch, the hollow and the scarf have colours of their
 * own, so they do not follow a change here.
 */
const burlap = vertical("#DDBB85", "#A37B49");
/**
 * Shared by the cloud bed's headboard, the square table's legs and top, and the grand chair's
 * frame. A new colour here changes all three pieces together, which keeps them looking like one
 * set.
 */
const redwood = vertical("#C2613C", "#7E2E1C", "#551A12");
/**
 * Covers the stove's body and the ledge across its top. The lid above and the pipe carry their own
 * colours and have to be matched by hand.
 */
const copper = vertical("#FFD2A0", "#DE8742", "#964618");
/**
 * Paints the seat of the bamboo chair and nothing else. The poles use the flat greens #A9C260 and
 * #C3D87C, so recolouring the chair means changing those as well.
 */
const bamboo = vertical("#D8E79A", "#8FAE4C");
/**
 * Used twice in the cloud bed, for the panel inside the headboard and for the hanging front, so
 * that both read as the same cloth.
 */
const brocade = vertical("#8E7BE0", "#5340A8");
/**
 * Serves both as the round stone picture in the grand chair's back and as the body of the jade
 * tub, so a change for one also shows in the other.
 */
const marble = vertical("#FFFFFF", "#DDF2E9", "#A3D2C2");

/** An old sack, and on it the scarf that he will not part with. */
const sackBed = (): string =>
  shadow(88) +
  path("M-84-14Q-92-44-58-48Q-30-62 0-50Q34-62 60-48Q92-44 84-12Q74 8 0 8T-84-14Z", burlap, inked) +
  path("M-62-34Q0-12 62-34Q50-50 0-46T-62-34Z", "#8A6236", fine) +
  path("M-50-40Q-20-60 8-46Q34-54 52-38Q20-22-4-28T-50-40Z", cinnabar, fine) +
  line("M-30-45l3 8M-14-50l5 16M8-44l3 13M26-46l2 11", "#FFE3A3", 4) +
  path("M-70-10h22v16h-22Z", "#7FA6A0", fine) +
  line("M-74-12l6 6M-74 2l6-6M-44-12l-6 6M42-4q14-6 28 0M30-14h10", "#6E4A26", 4);

/** A bed of cloud brocade in a carved frame, with a canopy's two posts. */
const cloudBed = (): string =>
  shadow(98) +
  path("M-92-30V-74Q-70-118 0-122Q70-118 92-74V-30Z", redwood, inked) +
  path("M-74-38V-70Q-56-100 0-104Q56-100 74-70V-38Z", brocade, fine) +
  line("M-44-66q10-16 22-4q12-14 22 0q14-14 24 2q10-6 14 6H-44", "#FFD978", 5) +
  circle(0, -122, 13, gold, fine) +
  ellipse(0, -34, 82, 22, "#FFE8F4", inked) +
  path("M-44-40Q-48-62-18-60Q8-64 10-42Q-14-30-44-40Z", "#F5A9C8", fine) +
  line("M-30-50q12-6 26 0", "#FFF3F8", 4) +
  path("M-96-34Q0 4 96-34V-6Q0 20-96-6Z", brocade, inked) +
  line(
    "M-70-8q10-12 20-2q10-10 18 2M-14 0q10-12 20-2q10-10 18 2M40-6q8-10 16-2q8-8 12 0",
    "#FFD978",
    4,
  ) +
  circle(-94, -42, 10, gold, fine) +
  circle(94, -42, 10, gold, fine);

/** The square table for eight, laid for supper. */
const squareTable = (): string =>
  shadow(96) +
  path("M-88-62H-70L-66 4H-82ZM88-62H70L66 4H82Z", redwood, inked) +
  path("M-72-62H72V-44Q48-50 40-34Q0-46-40-34Q-48-50-72-44Z", darkWood, inked) +
  circle(0, -50, 6, gold, fine) +
  path("M-80-86H80L102-66V-56H-102V-66Z", redwood, inked) +
  path("M-72-80H72L84-70H-84Z", "#D9784C") +
  path("M-38-80H38Q34-104 0-104T-38-80Z", cream, inked) +
  path("M-30-94Q-16-116 4-110Q24-116 30-94Q0-84-30-94Z", "#E9894A", fine) +
  line("M-8-120q-6-8 0-16M12-120q-6-8 0-16", "#E6F2F2", 5, { opacity: 0.6 }) +
  path("M-80-84H-56Q-58-70-68-70T-80-84ZM56-84H80Q78-70 68-70T56-84Z", "#7CCBF6", fine);

/** It creaks. */
const bambooChair = (): string =>
  shadow(62) +
  rod("M-44-44L-50 2M44-44L50 2M-36-46V-128M36-46V-128", "#A9C260", 9) +
  rod("M-46-18H46", "#A9C260", 7) +
  rod("M-42-128H42M-38-92H38", "#C3D87C", 9) +
  rod("M-18-88V-66M0-88V-66M18-88V-66", "#C3D87C", 5) +
  path("M-56-58H56L62-42H-62Z", bamboo, inked) +
  line("M-30-56L-33-44M-6-56V-44M18-56L20-44M40-56L44-44", "#5F7E2C", 4) +
  line("M-41-108h10M31-108h10M-52-24h8M44-24h8", "#5F7E2C", 4);

/** An armchair for a grand tutor: a carved back with a stone picture, and a cushion for him. */
const grandChair = (): string =>
  shadow(84) +
  path("M-66-44H-50L-52 4H-68ZM66-44H50L52 4H68Z", redwood, inked) +
  path("M-54-48V-140Q-34-144-26-160Q0-172 26-160Q34-144 54-140V-48Z", redwood, inked) +
  circle(0, -110, 32, marble, inked) +
  path("M-24-98Q-12-124 0-106Q10-126 24-98Q0-84-24-98Z", "#5F9C92") +
  path("M-70-88Q-84-92-82-76L-70-48H-56V-66ZM70-88Q84-92 82-76L70-48H56V-66Z", darkWood, inked) +
  path("M-74-54H74V-34H-74Z", redwood, inked) +
  path("M-54-66Q0-78 54-66Q62-54 50-48H-50Q-62-54-54-66Z", cinnabar, inked) +
  line("M-34-60Q0-66 34-60", "#FFD978", 5) +
  path("M-50-34Q-30-34-26-18H26Q30-34 50-34Z", darkWood, fine) +
  circle(0, -158, 8, gold, fine);

/** Polished until a waiting face shows in it. */
const copperStove = (fire: Fire = flame): string =>
  shadow(76) +
  path("M-58-6L-66 8H-46L-40-6ZM58-6L66 8H46L40-6Z", "#7A3A14", inked) +
  path("M-66-8Q-78-50-54-72H54Q78-50 66-8Q0 8-66-8Z", copper, inked) +
  path("M-26-4V-24Q-26-44 0-44T26-24V-4Q0 2-26-4Z", "#3A1410", inked) +
  fire(-8, -4, 0.54) +
  fire(9, -4, 0.48) +
  shine(-54, -56, 18, 6) +
  circle(48, -36, 7, gold, fine) +
  rect(-66, -84, 132, 16, 8, copper, inked) +
  path("M-44-86Q-48-122 0-124Q48-122 44-86Z", vertical("#FFE9A0", "#D98F25"), inked) +
  path("M-48-104H-64M48-104H64", "none", inked) +
  circle(0, -128, 8, cinnabar, fine) +
  rod("M56-84V-132Q56-146 72-146", "#DE8742", 11);

/**
 * Drawn around the origin, with the nose at x 24 and the tail at x -24, so that it can be placed
 * and mirrored freely. The tub sets one copy at x 34 as it is and one at x -34 flipped: the noses
 * point outwards to 58 and -58, and the tails end 20 units apart in the middle. Shifting the path
 * off the origin would break that symmetry.
 */
const carvedFish = path("M24 0Q4-18-12 0L-24-10V10L-12 0Q4 18 24 0Z", jade, fine);

/** White jade, with two carved fish and a towel. */
const jadeTub = (): string =>
  shadow(98) +
  path(
    "M-80-58Q-78-92-52-86Q-38-112-10-98Q10-118 30-96Q58-106 62-82Q84-80 80-58Z",
    vertical("#FFFFFF", "#C9E9F6"),
    inked,
  ) +
  circle(-60, -110, 9, "#E8F8FF", { ...fine, opacity: 0.85 }) +
  circle(44, -122, 7, "#E8F8FF", { ...fine, opacity: 0.85 }) +
  path("M-92-62Q0-40 92-62Q92-6 46 6H-46Q-92-6-92-62Z", marble, inked) +
  [-1, 1].map((side) => at(side * 34, -22, carvedFish, { scale: [side, 1] })).join("") +
  path("M-100-70Q0-46 100-70V-56Q0-32-100-56Z", gold, inked) +
  path("M58-66Q72-72 84-66L88-20Q72-12 60-20Z", cinnabar, fine) +
  line("M62-32Q74-26 87-32", "#FFE3A3", 5) +
  path("M-52 4Q-62 14-44 16H-28V6ZM52 4Q62 14 44 16H28V6Z", gold, fine);

/**
 * The three numbers of a room are the full width, the height above the ground line at y 0, and the
 * depth below it. The square table's top runs from -102 to 102, which is 204 wide, and its room of
 * 212 leaves 4 on either side for the outline. The cloud bed's side knobs reach 94 + 10 = 104,
 * hence 212 again. Whoever widens a drawing must widen its room too, as nothing here derives one
 * from the other. The satisfies clause checks the entries against PropTable and still keeps the
 * exact keys in the type of the constant.
 */
export const furniture = {
  sackBed: { room: [186, 66, 26], draw: sackBed },
  cloudBed: { room: [212, 140, 28], draw: cloudBed },
  squareTable: { room: [212, 142, 28], draw: squareTable },
  bambooChair: { room: [136, 138, 20], draw: bambooChair },
  grandChair: { room: [176, 172, 24], draw: grandChair },
  copperStove: { room: [172, 162, 24], draw: copperStove },
  jadeTub: { room: [210, 132, 30], draw: jadeTub },
} satisfies PropTable;
