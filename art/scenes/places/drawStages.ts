/** The places of the activities' draws, and what stands in them: cells and chests are laid on it. */
import { at, type Box, circle, ellipse, glow, ink, path, polygon, rect, vertical } from "../../svg";
import {
  cinnabar,
  deepStone,
  fine,
  gold,
  inked,
  jade,
  line,
  paleStone,
  paper,
  roofTiles,
  shine,
  stone,
  wood,
} from "../brush";
import { lands } from "../lands";
import { prop } from "../props";
import { pawPrint } from "../props/paw";
import { festival } from "./festivals";
import { fret, lantern, masonry, motes, roof, scatter, screen, type Spot } from "./scenery";

const LAMP = "#FFB25A";

/** The land of a festival down to the foot of the screen, darker where the play stands. */
export const festivalPlace = (name: string): string =>
  rect(...screen, 0, "#0E2230") +
  festival(name, screen) +
  rect(
    0,
    760,
    1080,
    1520,
    0,
    vertical([0, "#081722", 0], [0.16, "#081722", 0.5], [1, "#081722", 0.72]),
  );

const lanternPair = (x: number, y: number, scale = 1.3): string => {
  const spots: Spot[] = [
    [x, y, scale],
    [1000 - x, y, scale],
  ];
  return (
    spots.map(([left]) => glow(left, y, 150, 150, LAMP, 0.7)).join("") + scatter(lantern, spots)
  );
};

// The card board of the carnival.

export const boardBox: Box = [0, 0, 1000, 1080];
export const cardBox: Box = [0, 0, 204, 224];

export const cardBoard = (): string =>
  rect(34, 130, 932, 940, 26, ink, { opacity: 0.35 }) +
  rect(30, 110, 940, 940, 26, wood, inked) +
  rect(58, 140, 884, 884, 16, vertical("#3A1A2A", "#5A2230", "#2A1220"), inked) +
  rect(72, 154, 856, 856, 10, "none", { stroke: "#F0BC4E", "stroke-width": 5, opacity: 0.8 }) +
  glow(500, 580, 470, 430, "#FF9A5A", 0.3) +
  at(500, 104, roof(400, 78, vertical("#E8734E", "#8A2A22"), "#5E130C")) +
  lanternPair(44, 236);

/** A card of the board: red while it is closed, paper once it is open. */
export const card = (isOpen: boolean): string =>
  rect(6, 12, 192, 208, 20, ink, { opacity: 0.4 }) +
  rect(6, 5, 192, 208, 20, isOpen ? paper : cinnabar, fine) +
  rect(18, 17, 168, 184, 12, "none", {
    stroke: isOpen ? "#CDBB97" : "#FFD873",
    "stroke-width": 4,
  }) +
  (isOpen ? "" : shine(26, 28, 22, 5));

// The wishing wheel: a still track for the prizes, and a disc that turns inside it.

export const trackBox: Box = [-500, -500, 1000, 1000];
export const discBox: Box = [-260, -330, 520, 590];

const around = (count: number, radius: number): [number, number][] =>
  Array.from({ length: count }, (_, i) => {
    const turn = (i * 2 * Math.PI) / count;
    return [Math.sin(turn) * radius, -Math.cos(turn) * radius];
  });

export const wishTrack = (): string =>
  circle(0, 14, 492, ink, { opacity: 0.4 }) +
  circle(0, 0, 488, gold, inked) +
  circle(0, 0, 468, vertical("#2F6F8C", "#1B4A66", "#123246"), inked) +
  around(32, 478)
    .map(([x, y], i) => circle(x, y, 7, i % 2 ? "#FFF6C4" : "#E24A32", fine))
    .join("") +
  circle(0, 0, 318, "#0B1E2C", inked) +
  circle(0, 0, 306, "none", { stroke: "#F0BC4E", "stroke-width": 5, opacity: 0.7 }) +
  glow(0, 0, 300, 300, "#7CCBF6", 0.35);

const star = (r: number): string =>
  polygon(
    Array.from({ length: 10 }, (_, i): [number, number] => {
      const [turn, reach] = [(i * Math.PI) / 5, i % 2 ? r * 0.46 : r];
      return [Math.sin(turn) * reach, -Math.cos(turn) * reach];
    }),
  );

/** Its hand points up. */
export const wishDisc = (): string =>
  path("M-44-190L0-318L44-190Z", cinnabar, inked) +
  circle(0, 0, 236, vertical("#3C819D", "#1C4A62"), inked) +
  circle(0, 0, 214, "none", { stroke: "#FFE08A", "stroke-width": 6 }) +
  around(8, 176)
    .map(([x, y], i) => at(x, y, path(star(i % 2 ? 16 : 28), gold, fine)))
    .join("") +
  path(star(130), gold, inked) +
  circle(0, 0, 58, cinnabar, fine) +
  at(0, 4, pawPrint("#FFF6E0"), { scale: 0.95 });

// The tower of miracles: four floors, of one cell at the top and four on the ground.

export const towerBox: Box = [0, 0, 1000, 1240];
export const floorBox: Box = [0, 0, 1000, 240];
/** The upper edge of each floor's room, from the top one down. */
const FLOORS = [190, 450, 710, 970];
const halfOf = (floor: number): number => 130 + floor * 96;

export const lotteryTower = (): string =>
  ellipse(500, 1214, 480, 46, ink, { opacity: 0.45 }) +
  rect(40, 1186, 920, 44, 12, deepStone, inked) +
  FLOORS.map((top, floor) => {
    const half = halfOf(floor);
    return (
      rect(500 - half, top, 2 * half, 220, 0, vertical("#223F52", "#3A5C6E"), inked) +
      rect(500 - half + 16, top + 30, 2 * half - 32, 176, 8, "#0D2230", fine) +
      rect(500 - half - 18, top + 200, 2 * half + 36, 24, 6, wood, fine) +
      at(500, top + 4, roof(half + 10, 62, roofTiles))
    );
  })
    .reverse()
    .join("") +
  path("M486 130V56H514V130Z", gold, fine) +
  circle(500, 44, 30, gold, inked) +
  circle(500, 44, 12, "#FFF6C4");

/** The light of a floor, for over it: 1 is the top one. */
export function floorLight(floor: number): string {
  const half = halfOf(floor - 1);
  return (
    glow(500, 120, half + 90, 150, "#FFC75E", 0.75) +
    rect(500 - half + 16, 30, 2 * half - 32, 176, 8, vertical("#FFE9A0", "#F0A04A"), {
      opacity: 0.55,
    }) +
    rect(500 - half + 16, 30, 2 * half - 32, 176, 8, "none", {
      stroke: "#FFF0B0",
      "stroke-width": 5,
    })
  );
}

// The cellar of the chests.

/** A vault with two shelves of stone: chests stand at y 1120 and 1500. */
export const chestCellar = (): string =>
  rect(...screen, 0, "#081722") +
  masonry([-20, -120, 1120, 1840], [150, 76], lands.tomb.stone, [
    { x: 130, y: 700, reach: 560 },
    { x: 950, y: 700, reach: 560 },
    { x: 540, y: 1240, reach: 620 },
  ]) +
  rect(0, -120, 1080, 620, 0, vertical([0, "#050D14", 0.94], [1, "#050D14", 0])) +
  path(
    "M70 1720V760Q70 560 540 560Q1010 560 1010 760V1720Z",
    vertical("#0A1A26", "#1A2E3C"),
    inked,
  ) +
  line("M92 1700V764Q92 584 540 584Q988 584 988 764V1700", "#C98A3A", 6, { opacity: 0.7 }) +
  [1120, 1500].map((y) => glow(540, y - 120, 460, 220, LAMP, 0.32) + shelf(y)).join("") +
  [130, 950]
    .map(
      (x) => glow(x, 640, 260, 260, LAMP, 0.85) + at(x, 760, prop("torch").drawing, { scale: 1.7 }),
    )
    .join("") +
  rect(-20, 1700, 1120, 700, 0, vertical("#2B4A5C", "#0E2230"), inked) +
  fret(0, 1716, 1080, 22, "#8FC0C4") +
  motes(31, [80, 620, 920, 900]);

const shelf = (y: number): string =>
  rect(86, y + 26, 908, 40, 4, "#0A1620", { opacity: 0.6 }) +
  rect(78, y, 924, 40, 8, stone, inked) +
  line(`M100 ${y + 12}H980`, "#BFE0E6", 5, { opacity: 0.5 });

// The road of five days.

export const roadBox: Box = [0, 0, 1000, 400];
const way = "M110 270Q190 150 305 140Q410 150 500 262Q590 150 695 130Q810 130 890 240";

/** An old map with its way; the stops are laid on it. */
export const treasureRoad = (): string =>
  rect(14, 20, 972, 372, 30, ink, { opacity: 0.35 }) +
  rect(10, 6, 980, 378, 30, vertical("#FFF0C8", "#E8C98A"), inked) +
  rect(28, 24, 944, 342, 18, "none", { stroke: "#B98F52", "stroke-width": 4, opacity: 0.8 }) +
  path("M60 90Q120 40 190 84T330 62M560 330Q640 290 720 336T900 322", "none", {
    stroke: "#B98F52",
    "stroke-width": 6,
    opacity: 0.5,
  }) +
  at(420, 90, prop("cactus").drawing, { scale: 0.6 }) +
  at(800, 350, prop("palm").drawing, { scale: 0.55 }) +
  at(200, 356, prop("rock").drawing, { scale: 0.6 }) +
  line(way, "#8E5A30", 20, { opacity: 0.35 }) +
  line(way, "#8E4E24", 9, { "stroke-dasharray": "4 26" });

// The floor of the ruins: three rings of slabs, 6 x 6 in all.

export const relicBox: Box = [-500, -500, 1000, 1000];
export const SLAB = 160;

const gem = polygon([
  [0, -30],
  [30, 0],
  [0, 30],
  [-30, 0],
]);

export const relicFloor = (): string =>
  rect(-494, -478, 988, 984, 40, ink, { opacity: 0.4 }) +
  rect(-494, -494, 988, 984, 40, paleStone, inked) +
  [3, 2, 1]
    .map((ring, i) => {
      const half = ring * SLAB + 4;
      const face = ["#27566B", "#6A4A2A", "#7A2A3A"][i]!;
      return (
        rect(-half, -half, 2 * half, 2 * half, 18, face, inked) +
        rect(-half + 7, -half + 7, 2 * half - 14, 2 * half - 14, 14, "none", {
          stroke: ["#8FC0C4", "#FFD873", "#FFB0A0"][i]!,
          "stroke-width": 4,
          opacity: 0.7,
        })
      );
    })
    .join("") +
  [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ]
    .map(([x, y]) => at(x! * 490, y! * 490, path(gem, jade, inked)))
    .join("");
