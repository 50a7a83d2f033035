/** The grounds of the large festivals: a lit middle where the host stands, and a place for each thing to do. */
import { creature } from "../../creatures";
import { posed } from "../../people/pose";
import { at, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import { cinnabar, fine, gold, line } from "../brush";
import type { Land } from "../lands";
import { prop, type PropName } from "../props";
import { view } from "./chapters";
import { lantern, motes, scatter, type Spot } from "./scenery";

/**
 * One place to act, in the coordinates of the whole picture. festivalGround reads only x and y,
 * for a round of earth and the way that leads to it.
 */
interface Stand {
  x: number;
  /** Where its thing stands. */
  y: number;
  thing: PropName;
}

/**
 * Drawn in the order of the list, so a later thing stands in front of an earlier one.
 */
type Placed = [name: PropName, x: number, y: number, scale: number];

interface Ground {
  land: Land;
  /** The light over all: its colour and how much it covers above, in the middle and below. */
  light: readonly [colour: string, above: number, middle: number, below: number];
  /** By the index of their buttons. */
  stands: readonly (Stand | undefined)[];
  /**
   * The centre of the large round, and the point from which all ways start.
   */
  host: readonly [x: number, y: number];
  /**
   * These lie over the ways but under the rounds, so whatever reaches down to the host's round is
   * partly covered by it.
   */
  around: readonly Placed[];
  /** Pets that stand in the middle in place of a host. */
  pets?: readonly [name: string, x: number, y: number, scale: number][];
}

/**
 * Left and right are both 318 from the middle. A place's round with its shadow is 206 to each
 * side, so it spans 16 to 428 on the left and stays within the width of 1080.
 */
const [LEFT, RIGHT, MIDDLE] = [222, 858, 540];
const HOST = [MIDDLE, 1250] as const;
const stand = (x: number, y: number, thing: PropName): Stand => ({ x, y, thing });

/**
 * The const assertion makes this a read-only tuple, the shape that Ground's light asks for; a
 * plain array literal would be widened.
 */
const NIGHT = ["#0B1B2C", 0.55, 0.3, 0.62] as const;

/**
 * With satisfies each entry is checked against Ground while the keys stay literal, which
 * GroundName needs. An undefined stand holds the place of a button that has no spot: in
 * nanlingxuying it keeps foldingScreen at index 2, and removing it would shift the later ones.
 */
export const festivalGrounds = {
  kaifuqingdian: {
    land: "bamboo",
    light: NIGHT,
    stands: [
      stand(LEFT, 940, "drum"),
      stand(RIGHT, 940, "noticeBoard"),
      stand(LEFT, 1560, "curioShelf"),
      stand(RIGHT, 1560, "stall"),
    ],
    host: HOST,
    around: [["gate", MIDDLE, 860, 1.6]],
  },
  damofengqi: {
    land: "desert",
    light: ["#5A2A1A", 0.22, 0.06, 0.3],
    stands: [
      stand(LEFT, 920, "ownFlag"),
      stand(RIGHT, 920, "brazier"),
      stand(MIDDLE, 1690, "starVein"),
      stand(LEFT, 1440, "curioShelf"),
      stand(RIGHT, 1440, "roundTent"),
    ],
    host: HOST,
    around: [
      ["palm", 410, 860, 1.5],
      ["palm", 690, 850, 1.2],
      ["cactus", 400, 1500, 0.8],
    ],
  },
  nanlingxuying: {
    land: "river",
    light: ["#12283A", 0.5, 0.24, 0.55],
    stands: [
      stand(LEFT, 920, "noticeBoard"),
      undefined,
      stand(RIGHT, 920, "foldingScreen"),
      stand(LEFT, 1440, "teaTable"),
      stand(RIGHT, 1440, "curioShelf"),
      stand(MIDDLE, 1690, "bookcase"),
    ],
    host: HOST,
    around: [
      ["pavilion", MIDDLE, 880, 1.9],
      ["mist", 330, 1180, 1.6],
      ["mist", 760, 1200, 1.6],
    ],
  },
  zhenhunshilian: {
    land: "tomb",
    light: ["#0B1B2C", 0.4, 0.12, 0.5],
    stands: [
      stand(LEFT, 920, "stele"),
      stand(RIGHT, 920, "bookcase"),
      stand(MIDDLE, 1690, "altar"),
      stand(LEFT, 1440, "stoneLantern"),
      stand(RIGHT, 1440, "urn"),
    ],
    host: HOST,
    around: [
      ["stoneDoorOpen", MIDDLE, 880, 1.7],
      ["brazier", 400, 1130, 0.7],
      ["brazier", 680, 1130, 0.7],
    ],
  },
  wuyi: {
    land: "forest",
    light: ["#2A5F2A", 0.1, 0, 0.26],
    stands: [
      stand(LEFT, 900, "lanternTree"),
      stand(RIGHT, 900, "curioShelf"),
      stand(LEFT, 1310, "swing"),
      stand(RIGHT, 1310, "teaTable"),
      stand(LEFT, 1700, "stall"),
      stand(RIGHT, 1700, "noticeBoard"),
    ],
    host: [MIDDLE, 1330],
    around: [
      ["sofa", MIDDLE, 1130, 1.2],
      ["floorLamp", MIDDLE, 880, 1.2],
    ],
  },
  lingshoushilian: {
    land: "forest",
    light: ["#1B3A6A", 0.2, 0, 0.3],
    stands: [
      stand(LEFT, 920, "ownFlag"),
      stand(RIGHT, 920, "smallDrum"),
      stand(MIDDLE, 1690, "jadeVein"),
      stand(LEFT, 1440, "toyBox"),
      stand(RIGHT, 1440, "kennel"),
    ],
    host: HOST,
    around: [["gate", MIDDLE, 860, 1.4]],
    pets: [
      ["踏雪白狐", 420, 1210, 1.1],
      ["赤虎", 660, 1210, 1.1],
      ["玉兔", 540, 1270, 1.1],
    ],
  },
  xinchun: {
    land: "river",
    light: NIGHT,
    stands: [stand(LEFT, 1500, "lanternTree"), stand(RIGHT, 1500, "stall")],
    host: HOST,
    around: [
      ["bridge", MIDDLE, 900, 2],
      ["boat", 200, 1080, 1.3],
      ["lotus", 880, 1100, 1.3],
    ],
  },
} satisfies Record<string, Ground>;

/**
 * Follows the keys above, so a new ground can be asked for by name without another edit.
 */
export type GroundName = keyof typeof festivalGrounds;

/** A round of trodden earth with a lamp's light on it. */
const round = (x: number, y: number, width: number): string =>
  ellipse(x, y + 26, width + 10, width * 0.38, ink, { opacity: 0.35 }) +
  ellipse(x, y + 12, width, width * 0.36, vertical("#8A6A4A", "#5A3E28"), {
    stroke: ink,
    "stroke-width": 7,
  }) +
  ellipse(x, y + 4, width * 0.88, width * 0.29, vertical("#E9C58A", "#B98850")) +
  glow(x, y - 40, width * 1.1, width * 0.8, "#FFB25A", 0.5);

/**
 * T mirrors the control point: 270 590 about 540 500 becomes 810 410, so the upper cord sags on
 * the left and rises on the right. Lamps and pennants have points set by hand along these curves
 * and must be moved with them.
 */
const cords = ["M-20 430Q270 590 540 500T1100 420", "M-20 560Q300 690 620 610T1100 560"];
const lamps: Spot[] = [
  [120, 520, 1.2],
  [330, 582, 1.05],
  [540, 545, 1.25],
  [760, 480, 1.05],
  [960, 482, 1.2],
];
/** They hang from the lower cord. */
const pennants = [
  [230, 619],
  [440, 627],
  [650, 592],
  [860, 552],
]
  .map(([x, y], i) => path(`M${x - 26} ${y}h52l-26 60Z`, i % 2 ? gold : cinnabar, fine))
  .join("");

/**
 * The veil spans -120 to 2280, with its middle stop at 0.45. festivalGround lays it straight over
 * the land, so ways, rounds and lanterns drawn later are not dimmed. A middle of 0 leaves the land
 * in its own colours there.
 */
const lit = ([colour, above, middle, below]: Ground["light"]): string =>
  rect(
    0,
    -120,
    1080,
    2400,
    0,
    vertical([0, colour, above], [0.45, colour, middle], [1, colour, below]),
  );

/**
 * Each cord is stroked at 9 in ink and at 4 in brown, which leaves a dark edge of 2.5. The halos
 * come from the same list as the lanterns and go beneath them.
 */
const hung = (): string =>
  cords.map((cord) => line(cord, ink, 9) + line(cord, "#8C4F12", 4)).join("") +
  pennants +
  lamps.map(([x, y]) => glow(x, y + 6, 120, 120, "#FFB25A", 0.75)).join("") +
  scatter(lantern, lamps);

const things = (list: readonly Placed[]): string =>
  list.map(([name, x, y, scale]) => at(x, y, prop(name).drawing, { scale })).join("");

/** The things to do are not in the picture: they stir. */
export function festivalGround(name: GroundName): string {
  // The annotation widens the chosen entry to Ground. Without it pets could not be read, since
  // most entries have none; a missing list becomes an empty one.
  const { land, light, stands, host, around, pets = [] }: Ground = festivalGrounds[name];
  const [x, y] = host;
  // Gaps matter to the buttons' numbering only, so they are dropped before anything is drawn.
  const places = stands.filter((one) => one !== undefined);
  // One path holds all the ways. For kaifuqingdian it begins M540 1250L222 940.
  const ways = places.map((one) => `M${x} ${y}L${one.x} ${one.y}`).join("");
  // Three strokes of 66, 50 and 30 give the ways a border of 8 and a paler middle. The rounds must
  // come after them to cover their ends, and the pets after the rounds to stand on them. The motes
  // take the length of the name, so a ground keeps the same number on every call.
  return (
    view(land) +
    lit(light) +
    hung() +
    line(ways, ink, 66, { opacity: 0.4 }) +
    line(ways, "#C99C62", 50) +
    line(ways, "#E9C58A", 30, { opacity: 0.6 }) +
    things(around) +
    round(x, y, 250) +
    places.map((one) => round(one.x, one.y, 196)).join("") +
    pets
      .map(([pet, left, top, scale]) => at(left, top, posed(creature(pet).front), { scale }))
      .join("") +
    motes(name.length, [80, 700, 920, 1100])
  );
}

/** The street behind the celebration's cards. */
export const festivalStreet = (): string =>
  view("bamboo") +
  lit(["#0B1B2C", 0.5, 0.62, 0.72]) +
  hung() +
  glow(540, 1050, 700, 620, "#FFB25A", 0.6) +
  ellipse(540, 1700, 640, 190, ink, { opacity: 0.3 }) +
  motes(5, [60, 640, 960, 1100]);
