import { at, type Box, circle, horizontal, ink, path, rect, vertical } from "../svg";
import { fine, gold, inked, line } from "./brush";
import { edgeDepth, hang, lay, mirrored, type Side, stand, wallHeight } from "./iso";
import { type Land, lands } from "./lands";
import { lit, mix } from "./light";
import { emblems, floors, type Light, roots, walls } from "./materials";
import { type Picture, picture } from "./picture";

export type TileKind =
  | "floor"
  | "path"
  | "water"
  | "pit"
  | "stairs"
  | "wall"
  | "window"
  | "door"
  | "gate"
  | "end"
  | "corner"
  | "edge"
  | "point";

export interface TileLook {
  /**
   * 0 dark to 1 lamplit. Two values light a wall from its far end to its near one: neighbours share
   * one.
   */
  light?: number | [far: number, near: number];
  side?: Side;
  /** Cracks, moss and drifts; any whole number. */
  variant?: number;
  /** The far sides on which water or a pit ends. */
  banks?: Side[];
}

interface Lit {
  land: Land;
  light: Light;
  variant: number;
  banks: Side[];
}

interface Kind {
  box: Box;
  draw: (piece: Lit) => string;
}

/**
 * One tile of a room. The middle of its floor is at 0, 0; whatever stands at its edges is drawn
 * from there too, so that all pieces of a place lie on the same point. Draw the far tiles first.
 */
export function tile(land: Land, kind: TileKind, look: TileLook = {}): Picture {
  const { light = 0, side = "right", variant = 0, banks = [] } = look;
  const { box, draw } = kinds[kind];
  const [left, top, width, height] = box;
  const [far, near] = typeof light === "number" ? [light, light] : light;
  // The left wall turns away from the lamp.
  const dim = side === "left" && height > 100 ? 0.86 : 1;
  const glow: Light = (x) => dim * (far + ((near - far) * x) / 100);
  return picture(mirrored(side, draw({ land, light: glow, variant, banks })), [
    side === "left" ? -left - width : left,
    top,
    width,
    height,
  ]);
}

const square = { "stroke-linecap": "butt" };

const ground: Box = [-83, -49, 166, 98];
const upright: Box = [-4, -304, 112, 310];

// Wider than the piece by a little, so that no crack opens between neighbours.
const bed = (colour: string): string => rect(-1, -1, 102, 102, 0, colour);

const floor = ({ land, light, variant }: Lit): string =>
  lay(bed(lit(lands[land].joint, light(50))) + floors[land](light(50), variant));

function inlaid(piece: Lit): string {
  const { land, light } = piece;
  const inlay = mix(lands[land].trim, lit(lands[land].stone, light(50)), 0.25);
  return (
    floor({ ...piece, variant: 2 }) +
    lay(
      circle(50, 50, 42, lit(lands[land].joint, light(50)), { opacity: 0.5 }) +
        circle(50, 50, 42, "none", { stroke: inlay, "stroke-width": 4 }) +
        at(50, 50, emblems[land](inlay), { scale: 0.72 }),
    )
  );
}

const waters: Partial<Record<Land, [deep: string, bright: string]>> = {
  volcano: ["#C73E1A", "#FFD25A"],
  snow: ["#4E93B8", "#D9F2FA"],
  forest: ["#1F6A62", "#8FD9B0"],
  sky: ["#4A9BCB", "#E4F6FC"],
};

/**
 * The far sides of a hollow, drawn on its plan: the right one first, the left one cut where they
 * meet.
 */
function shore({ land, light, banks: sides }: Lit, depth: number, bottom: string): string {
  const cut = sides.length > 1 ? depth : 0;
  const tone = (shift: number) => lit(lands[land].stone, light(50) * 0.6 + shift);
  const faces = {
    right: path(`M0 0H101V${depth}H0Z`, vertical(tone(0.12), bottom)) + line("M0 1H100", ink, 4),
    left:
      path(`M0 0L${depth} ${cut}V101H0Z`, horizontal(tone(0), bottom)) + line("M1 0V100", ink, 4),
  };
  return (["right", "left"] as const)
    .filter((side) => sides.includes(side))
    .map((side) => faces[side])
    .join("");
}

function water(piece: Lit): string {
  const [deep, bright] = waters[piece.land] ?? ["#1D6E8A", "#9FE0E6"];
  const glow = 0.2 + piece.light(50) * 0.5;
  const surface = mix(deep, bright, glow * 0.4);
  const ripples = [
    "M20 44q9-9 18 0t18 0M58 76q8-8 16 0t16 0",
    "M52 30q9-9 18 0t18 0M14 72q8-8 16 0",
    "M30 60q9-9 18 0t18 0",
  ][piece.variant % 3]!;
  return lay(
    bed(surface) +
      shore(piece, 15, mix(surface, ink, 0.35)) +
      line(ripples, bright, 4, { opacity: 0.35 + glow * 0.5 }),
  );
}

const pit = (piece: Lit): string => lay(bed("#050D14") + shore(piece, 62, "#050D14"));

/** Four steps that climb to the right back edge. */
function stairs({ land, light }: Lit): string {
  const { stone, joint } = lands[land];
  const tone = (shift: number) => lit(stone, light(50) + shift);
  const steps = [0, 1, 2, 3].map((i) => {
    const [front, height] = [100 - i * 25, 16 * (i + 1)];
    return (
      stand(rect(0, -height, 100, 16, 0, tone(-0.06), fine), front) +
      lay(rect(0, front - 25, 100, 25, 0, tone(0.1 + 0.04 * i), fine), height) +
      lay(line(`M5 ${front - 4}H95`, tone(0.4), 3), height)
    );
  });
  const flank = path("M0 0V-64H25V-48H50V-32H75V-16H100V0Z", tone(-0.24), inked);
  return lay(bed(lit(joint, light(50)))) + steps.join("") + hang(flank);
}

const cap = (land: Land): string =>
  lay(
    rect(-1, -28, 102, 28, 0, lands[land].cap) + line("M-1-28H101M-1 0H101", ink, 5, square),
    wallHeight,
  );

const wallOf = ({ land, light, variant }: Lit, opening = ""): string =>
  stand(walls[land](light, variant) + opening + line("M-1 0H101", ink, 5, square)) + cap(land);

/** A wall with something in it has no other ornament. */
const opened = (piece: Lit, opening: string): string => wallOf({ ...piece, variant: 0 }, opening);

const arch = "M12 0V-128Q14-184 50-194Q86-184 88-128V0";
const frame = line(arch, ink, 17, square) + line(arch, "#F0BC4E", 7, square);

/** An open door: light falls out of it over the piece. */
const door = (piece: Lit): string =>
  opened(piece, frame + path(`${arch}Z`, vertical("#8A4A1C", "#FFB54A", "#FFF0B8"))) +
  lay(path("M14 2H86L96 100H4Z", vertical([0, "#FFE09A", 0.7], [1, "#FFE09A", 0])));

const gate = (piece: Lit): string =>
  opened(
    piece,
    frame +
      path(`${arch}Z`, vertical("#D2543A", "#7E1A0F")) +
      line("M50-190V0", ink, 5) +
      [-46, -84, -122]
        .flatMap((y) => [24, 38, 62, 76].map((x) => circle(x, y, 4.5, "#FFC53D")))
        .join("") +
      circle(50, -66, 12, gold, { stroke: ink, "stroke-width": 4 }),
  );

const window = (piece: Lit): string =>
  opened(
    piece,
    circle(50, -124, 37, ink) +
      circle(50, -124, 33, "#F0BC4E") +
      circle(50, -124, 27, vertical("#16384F", "#3F8490")) +
      circle(58, -132, 9, "#FFF1CC") +
      line("M36-147V-101M64-147V-101M24-124H76", "#8E4E24", 4),
  );

/** The free end of a wall. */
const end = ({ land, light }: Lit): string =>
  hang(
    rect(-28, -wallHeight, 28, wallHeight, 0, lit(lands[land].stone, light(100) * 0.5 + 0.06), {
      stroke: ink,
      "stroke-width": 5,
      "stroke-linejoin": "round",
    }),
  );

/** The post in which two walls meet. */
function corner({ land, light }: Lit): string {
  const { stone, trim, cap: top } = lands[land];
  const face = (side: Side) => {
    const tone = lit(stone, light(0) + (side === "left" ? -0.1 : 0.04));
    const post = rect(0, -252, 16, 252, 0, tone, fine) + rect(0, -214, 16, 8, 0, trim);
    const rest = rect(-2, -264, 22, 14, 0, mix(top, ink, side === "left" ? 0.45 : 0.3), fine);
    return mirrored(side, stand(post + rect(0, -30, 16, 8, 0, trim), 16) + stand(rest, 20));
  };
  return face("left") + face("right") + lay(rect(-30, -30, 50, 50, 0, top, fine), 264);
}

/** The side of the ground, where it breaks off. */
function edge({ land, light }: Lit): string {
  const { stone, joint } = lands[land];
  const top = lit(stone, 0.1 + light(50) * 0.25);
  return hang(
    rect(-1, 0, 102, edgeDepth, 0, vertical(top, mix(lit(stone, 0), "#0B1F2D", 0.6))) +
      line(`M0 38H100M0 0V38M100 0V38M50 38V${edgeDepth}`, joint[0], 4, { opacity: 0.7 }) +
      roots[land] +
      line("M0 5H100", "#BFE3E0", 4, { opacity: 0.35, ...square }) +
      line(`M-1 0H101M-1 ${edgeDepth}H101`, ink, 5, square),
  );
}

/** The nearest corner of the ground. */
const point = (): string => line(`M0 47V${47 + edgeDepth}`, ink, 5);

const kinds: Record<TileKind, Kind> = {
  floor: { box: ground, draw: floor },
  path: { box: ground, draw: inlaid },
  water: { box: ground, draw: water },
  pit: { box: ground, draw: pit },
  stairs: { box: [-84, -114, 168, 168], draw: stairs },
  wall: { box: upright, draw: wallOf },
  window: { box: upright, draw: window },
  door: { box: [-72, -304, 180, 348], draw: door },
  gate: { box: upright, draw: gate },
  end: { box: [78, -262, 30, 268], draw: end },
  corner: { box: [-44, -344, 88, 318], draw: corner },
  edge: { box: [-4, -4, 90, 128], draw: edge },
  point: { box: [-4, 42, 8, 82], draw: point },
};

export const tileKinds = Object.keys(kinds) as TileKind[];
