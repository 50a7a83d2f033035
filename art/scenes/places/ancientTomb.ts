/** The old tomb: its hall, its floors seen from the side, the slabs of a layer, and what covers them. */
import { colours } from "../../parts/theme";
import { at, type Box, circle, ellipse, glow, inside, path, rect, vertical } from "../../svg";
import { cinnabar, darkWood, fine, gold, inked, lacquer, line, rod } from "../brush";
import { type Land, lands } from "../lands";
import { tomb } from "../props/tomb";
import { treasures } from "../props/treasures";
import { backdrop, clouds, column, fret, grains, masonry, motes, scatter } from "./scenery";

const { ink } = colours;

/**
 * Its height of 360 is the measure for tombFloor, which divides by the same number to get its
 * scale. Change both together.
 */
export const floorBox: Box = [0, 0, 1080, 360];
/** A floor on the way down, twice as high. */
export const hallBox: Box = [0, 0, 1080, 720];
/**
 * The frame of the door spans -104 to 104 and -230 to 4; the box leaves 6 at the sides and above
 * and 4 below for the outline.
 */
export const doorBox: Box = [-110, -236, 220, 244];
export const cloudBox: Box = [-80, -60, 1240, 480]; // stretched over a floor
/**
 * A slab is 176 wide and, with its lower edge, 190 high. The box adds 6 on three sides and 8
 * below, so the outline is not cut.
 */
export const slabBox: Box = [-6, -6, 188, 204];

/** Six layers lie in one kind of stone. */
const stones: Land[] = ["tomb", "bamboo", "river", "volcano"];

/** The great hall in which a layer's slabs lie. Its middle is quiet. */
export const tombHall = (): string =>
  backdrop("#06111A", "#142C3C", "#0B1D29") +
  masonry([-20, -120, 1120, 700], [164, 86], lands.tomb.stone, [
    { x: 130, y: 330, reach: 400 },
    { x: 950, y: 330, reach: 400 },
  ]) +
  fret(40, 236, 1000, 30, "#E9B64A") +
  path("M-20 560H1100V2290H-20Z", vertical("#2A3A4C", "#182837", "#0B1722")) +
  line("M-20 560H1100", ink, 10) +
  line(
    "M540 560V2290M300 560L60 2290M780 560L1020 2290M-20 700H1100M-20 900H1100M-20 1180H1100M-20 1540H1100",
    ink,
    5,
    { opacity: 0.3 },
  ) +
  column(40, -120, 640, lacquer, 92) +
  column(1040, -120, 640, lacquer, 92) +
  [170, 910]
    .map(
      (x) => glow(x, 330, 230, 230, "#FFB25A", 0.5) + at(x, 420, tomb.torch.draw(), { scale: 1.1 }),
    )
    .join("") +
  scatter(tomb.soldierStatue.draw(), [
    [250, 640, 1.1],
    [830, 640, [-1.1, 1.1]],
  ]) +
  rect(
    0,
    640,
    1080,
    1640,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.4], [1, "#06111A", 0.75]),
  ) +
  motes(7, [80, 420, 920, 1300]);

/** One floor cut open, between two slabs of earth; `stage` counts the kinds of stone from 0. */
export function tombFloor(stage: number, isLit: boolean, [, , , height]: Box = floorBox): string {
  // The kinds of stone repeat after the fourth: stage 4 is "tomb" again and 5 is "bamboo". stage
  // must be a whole number from 0 up, or no land is found.
  const land = stones[stage % stones.length];
  // The light grows with the room: at height 360 it reaches 558 when lit and 198 when not, at 720
  // twice as far.
  const reach = (isLit ? 1.55 : 0.55) * height;
  // foot is the line on which things stand, 38 above the lower edge. Height 360 gives foot 322 and
  // scale 1, height 720 gives 682 and 2.
  const [foot, grown] = [height - 38, height / 360];
  const lampY = foot - 130 * grown;
  // The wall gets these lights on a dark floor too, only with the shorter reach. The torches and
  // pillars below repeat 250 and 830, so the places have to be moved together.
  const lamps = [250, 830].map((x) => ({ x, y: lampY, reach }));
  // The shape that goes to inside with the masonry. It ends at foot - 2, behind the floor slab
  // that starts at foot - 10, so its lower edge does not show.
  const room = rect(60, 44, 960, foot - 46, 0, "none");
  // Each row is a drawing, its x and its scale. The scale is later multiplied by the square root
  // of grown, so in a room twice as high the coffin is 1.41 times as large, not twice.
  const things = [
    [tomb.coffin, 150, 1],
    [tomb.brokenPillar, 930, 0.9],
  ] as const;
  const besideDoor = [
    [treasures.clayJar, 385, 0.8],
    [tomb.craneStatue, 700, 0.9],
  ] as const;
  // The door of a higher floor stands before them.
  const seen = grown > 1 ? things : [...things, ...besideDoor];
  // Torches hang on the wall, 40 below lampY, while the pillars that replace them on a dark floor
  // stand on foot.
  const lights = isLit ? tomb.torch : tomb.pillar;
  // The order is from back to front: earth, wall, lights, things, then the floor slab over their
  // feet. The shade of an unlit floor comes last and is foot - 54 high, so it ends at foot - 10,
  // just where the slab begins: at height 360 it covers 44 to 312 and leaves the slab clear.
  return (
    rect(0, 0, 1080, height, 0, vertical("#101F2B", "#0A1620")) +
    grains(stage + 3, 26, [10, 10, 1060, 30], "#3A5567", 7, 0.5) +
    grains(stage + 5, 26, [10, height - 34, 1060, 26], "#3A5567", 7, 0.5) +
    rect(60, 44, 960, foot - 46, 0, ink) +
    inside(room, masonry([60, 44, 960, foot - 46], [138, 58], lands[land].stone, lamps)) +
    rect(60, 44, 960, foot - 46, 0, "none", inked) +
    fret(90, 58, 900, 24, lands[land].trim) +
    (isLit
      ? lamps.map(({ x, y }) => glow(x, y, 170 * grown, 150 * grown, "#FFB25A", 0.5)).join("")
      : "") +
    scatter(lights.draw(), [
      [250, isLit ? lampY + 40 : foot, 0.9 * grown],
      [830, isLit ? lampY + 40 : foot, 0.9 * grown],
    ]) +
    seen
      .map(([thing, x, scale]) => at(x, foot, thing.draw(), { scale: scale * Math.sqrt(grown) }))
      .join("") +
    rect(40, foot - 10, 1000, 30, 6, vertical("#5A7F8E", "#24485A"), inked) +
    (isLit ? "" : rect(60, 44, 960, foot - 54, 0, "#06111A", { opacity: 0.42 }))
  );
}

/** It stands on a floor, 0 is the middle of its sill. */
export function tombDoor(isOpen: boolean): string {
  // Both states fill this same opening, with light when open and with ink behind the leaves when
  // closed.
  const arch = "M-84 0V-150Q-84-206 0-206Q84-206 84-150V0Z";
  // Multiplying each x by side mirrors one half into the other: 1 draws the right leaf with its
  // ring at 20 and its studs at 56, -1 the left with -20 and -56.
  const leaf = (side: 1 | -1) =>
    path(`M0-204Q${side * 84}-204 ${side * 84}-150V0H0Z`, cinnabar, inked) +
    circle(side * 20, -84, 9, gold, fine) +
    [-150, -120, -48, -20].map((y) => circle(side * 56, y, 6, gold)).join("");
  // An open door shows its leaves as narrow strips at both edges. They follow the glow so that
  // they stand dark against it.
  return (
    path("M-104 4V-154Q-104-230 0-230Q104-230 104-154V4Z", vertical("#6FA0AE", "#2B566A"), inked) +
    path(arch, isOpen ? vertical("#FFF3C4", "#FFC95A", "#E58A1E") : ink, inked) +
    (isOpen
      ? glow(0, -90, 130, 150, "#FFE9A0", 0.6) +
        path("M-84 0V-150Q-84-180-70-190L-58-14ZM84 0V-150Q84-180 70-190L58-14Z", cinnabar, inked)
      : leaf(1) + leaf(-1))
  );
}

/** The mist of a floor on which nobody has been. */
export const tombCloud = (): string =>
  ellipse(540, 190, 560, 170, "#20465A", { opacity: 0.96 }) +
  clouds(
    [
      [90, 130, 1.9],
      [330, 110, 2.2],
      [620, 120, 2.3],
      [900, 120, 2.1],
      [1040, 210, 1.7],
    ],
    "#35667C",
    1,
  ) +
  clouds(
    [
      [60, 260, 2],
      [300, 250, 2.3],
      [560, 270, 2.5],
      [830, 260, 2.4],
      [1040, 290, 1.8],
    ],
    "#5790A4",
    1,
  ) +
  clouds(
    [
      [180, 350, 1.9],
      [470, 370, 2.1],
      [760, 360, 2.1],
      [1000, 380, 1.7],
    ],
    "#8FC0CC",
    1,
  );

/**
 * Each pair is the upper face and the edge below it.
 */
const faces = {
  dark: ["#28485A", "#12293A"],
  near: ["#6E8794", "#2B4B5E"],
  done: ["#E2AE70", "#7E5642"],
};

/** A slab of the floor, 176 square: unseen, within reach, or walked on. */
export function slab(state: string): string {
  // The state is a plain string, so it is tested before it is used as a key; a state other than
  // "near" and "done" takes the dark pair.
  const [face, side] = faces[state === "near" || state === "done" ? state : "dark"];
  // The edge is painted first and ends at 190, the face covers it down to 170, and the 20 between
  // them look like thickness. The golden frame of a near slab comes last; it is inset by 3 with a
  // stroke of 6, so it ends exactly at the rim of the face.
  return (
    rect(0, 18, 176, 172, 14, side, inked) +
    rect(0, 0, 176, 170, 14, state === "done" ? vertical("#FFDD9C", face) : face, inked) +
    (state === "done"
      ? line("M8 58H168M8 114H168M62 6V58M118 58V114M52 114V164", ink, 3, { opacity: 0.2 })
      : rect(20, 20, 136, 130, 10, "none", { stroke: ink, "stroke-width": 4, opacity: 0.35 }) +
        rod("M46 46H88V72H64M130 124H88V98H112", state === "near" ? "#A9C9D2" : "#3F687C", 6)) +
    line("M20 10H156", "#FFFFFF", 5, { opacity: state === "dark" ? 0.1 : 0.4 }) +
    (state === "near"
      ? rect(3, 3, 170, 164, 12, "none", { stroke: "#FFC95A", "stroke-width": 6 })
      : "")
  );
}

/** The treasure room: its shelves under one lamp. */
export const treasureRoom = (): string =>
  backdrop("#0B1D29", "#1B4055", "#122A38") +
  masonry([-20, -120, 1120, 1300], [156, 84], lands.tomb.stone, [{ x: 540, y: 420, reach: 700 }]) +
  glow(540, 420, 460, 420, "#FFB25A", 0.45) +
  [690, 1050]
    .map(
      (y) =>
        rect(110, y, 860, 34, 6, darkWood, inked) +
        rect(140, y + 34, 40, 60, 0, darkWood, fine) +
        rect(900, y + 34, 40, 60, 0, darkWood, fine),
    )
    .join("") +
  column(50, -120, 1230, lacquer, 90) +
  column(1030, -120, 1230, lacquer, 90) +
  path("M-20 1180H1100V2290H-20Z", vertical("#8E4E24", "#3A2418", "#1A1210"), inked) +
  line("M-20 1260H1100M-20 1380H1100M-20 1560H1100", ink, 5, { opacity: 0.35 }) +
  motes(5, [120, 200, 840, 900]);
