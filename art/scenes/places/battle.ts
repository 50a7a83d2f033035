import { ink, outline, path, polygon, radial, rect, vertical } from "../../svg";
import { inked, line } from "../brush";
import { type Land, lands } from "../lands";
import { lit, mix } from "../light";
import { emblems } from "../materials";
import { fret, scatter, type Spot } from "./scenery";
import { vistas } from "./vistas";

/** The board widens towards the eye: x runs from -1 to 1 across it, depth from 0 far to 1 near. */
const onBoard = (x: number, depth: number): [x: number, y: number] => [
  540 + x * (452 + depth * 78),
  592 + depth * 880,
];

const columns = {
  own: [
    [-1, -0.56],
    [-0.55, -0.11],
  ],
  enemy: [
    [0.11, 0.55],
    [0.56, 1],
  ],
} as const;

type Camp = keyof typeof columns;

const rows = [0.02, 0.345, 0.67];

/** Where the six of a camp stand, far row first, and how large they are there. */
export const standing = (camp: Camp): { x: number; y: number; scale: number }[] =>
  rows.flatMap((row, i) =>
    columns[camp].map(([left, right]) => {
      const [x, y] = onBoard((left + right) / 2, row + 0.235);
      return { x, y, scale: 0.82 + i * 0.075 };
    }),
  );

const block = (left: number, right: number, far: number, near: number): string =>
  polygon([onBoard(left, far), onBoard(right, far), onBoard(right, near), onBoard(left, near)]);

const tiles = (camp: Camp, draw: (left: number, right: number, row: number) => string): string =>
  rows.flatMap((row) => columns[camp].map(([left, right]) => draw(left, right, row))).join("");

function field(camp: Camp, paint: string, edge: string): string {
  const faces = tiles(camp, (left, right, row) => block(left, right, row, row + 0.3));
  const rims = tiles(camp, (left, right, row) => {
    const [[x, y], [end]] = [onBoard(left, row), onBoard(right, row)];
    return `M${Math.round(x + 12)} ${Math.round(y + 9)}H${Math.round(end - 12)}`;
  });
  return (
    path(faces, ink, { opacity: 0.35, transform: "translate(0 7)" }) +
    path(faces, paint, outline(edge, 5)) +
    line(rims, "#fff", 4, { opacity: 0.28 })
  );
}

/** Steps that lead down from the board towards the player. */
const steps = (top: string, front: string): string =>
  [1546, 1640, 1760, 1920]
    .map((y, i) => {
      const height = 30 + i * 12;
      return (
        rect(-20, y, 1120, height, 0, mix(top, ink, i * 0.16), inked) +
        rect(-20, y + height, 1120, 400, 0, mix(front, ink, 0.2 + i * 0.16))
      );
    })
    .join("");

/** The board of a land, both camps empty. */
export function battle(land: Land): string {
  const { stone, trim } = lands[land];
  const tone = (light: number) => lit(stone, light);
  const [left, y] = onBoard(-1.04, 1);
  const [right] = onBoard(1.04, 1);
  const whole = block(-1.04, 1.04, -0.02, 1);
  const local = (colour: string) => mix(colour, tone(0.3), 0.14);
  return (
    rect(0, 560, 1080, 1000, 0, vertical(mix(tone(0.1), ink, 0.25), mix(tone(0), ink, 0.6))) +
    vistas[land]() +
    steps(tone(0.16), tone(0)) +
    path(
      polygon([
        [left, y],
        [right, y],
        [right - 20, y + 78],
        [left + 20, y + 78],
      ]),
      vertical(tone(0.3), mix(tone(0), ink, 0.5)),
      inked,
    ) +
    fret(left + 44, y + 24, right - left - 88, 32, trim) +
    path(whole, vertical(tone(0.2), tone(0.42)), inked) +
    path(block(-0.075, 0.075, 0.02, 0.97), mix(tone(0), ink, 0.35), outline(ink, 4)) +
    field("own", vertical(local("#2F8A80"), local("#5CC4A8")), "#174A50") +
    field("enemy", vertical(local("#9A4240"), local("#D66E48")), "#47191A") +
    scatter(
      emblems[land](trim),
      rows.map((row): Spot => [...onBoard(0, row + 0.15), 0.66]),
    ) +
    path(
      whole,
      radial(
        [0, "#FFC07A", 0.28],
        [0.4, "#B07A54", 0.1],
        [0.7, "#16303F", 0.14],
        [0.9, "#0B1F2C", 0.32],
        [1, "#081A25", 0.36],
      ),
    )
  );
}
