/*
 * Draws what a pet wears as strings of SVG markup, with colours and trimmings that follow a rank.
 * Each piece takes its plate, trim and gem from forgeOf and joins its parts with +, so a later
 * part is painted over the earlier ones. The pairs handed to worn tie a part to a number, and worn
 * chooses among them by the rank. equipPet is the way in: it draws the piece for a position and
 * adds a mark when the name holds a pattern word.
 */
import { at, ink } from "../svg";
import {
  bone,
  both,
  disc,
  glint,
  line,
  oval,
  rod,
  shade,
  shape,
  shine,
  star,
  tassel,
} from "./brush";
import { type Mark, marked } from "./marks";
import { forgeOf, stoneIn, worn, type Piece } from "./equipment";

/**
 * The ring is one path stroked twice, 25 wide in ink and then 15 wide in the plate's colour, which
 * leaves a rim of 5 on either side. It takes two half arcs because an arc that ends where it
 * starts draws nothing.
 */
const collar: Piece = ({ plate, trim, gem }, rank) =>
  line("M-36-12A36 22 0 1 1 36-12A36 22 0 1 1-36-12", ink, 25) +
  line("M-36-12A36 22 0 1 1 36-12A36 22 0 1 1-36-12", plate.main, 15) +
  line("M-32 0Q0 20 32 0", plate.light, 4) +
  worn(rank, [
    [2, both(disc(28, 4, 5, trim.light, 3.5))],
    [
      4,
      both(
        shape("M34-22L48-36L47-10Z", trim.fill, 4.5) + shape("M15 18L30 12L28 31Z", trim.fill, 4.5),
      ),
    ],
  ]) +
  disc(0, 24, 18, trim.fill) +
  line("M-16 26H16", ink, 4.5) +
  disc(0, 33, 3.5, ink, 0) +
  worn(rank, [
    [3, stoneIn(0, 12, 8, gem)],
    [6, shape("M-10 2L0-11L10 2Z", gem.fill, 4)],
    [7, glint(-30, -38, 10)],
  ]);

/**
 * Middles of the toes. Claws and toe caps both map over this list, so moving a point moves the two
 * together.
 */
const toes: [number, number][] = [
  [-29, 0],
  [0, 7],
  [29, 0],
];

/**
 * The claws come first so that the toes cover their roots: a claw runs from 8 to 38 below its
 * point and the disc of radius 14 hides the first stretch.
 */
const claws: Piece = ({ plate, trim, gem }, rank) =>
  toes
    .map(([x, y]) =>
      at(
        x,
        y,
        shape("M-8 8C-8 25-4 33 4 38C9 27 10 20 8 8Z", rank < 3 ? bone.fill : trim.fill, 4.5),
      ),
    )
    .join("") +
  worn(rank, [[5, both(shape("M30-24L46-42L45-10Z", trim.fill, 4.5))]]) +
  shape("M-40-2C-44-30-22-42 0-42S44-30 40-2Q20 14 0 14T-40-2Z", plate.fill) +
  shine("M-33-10C-32-25-20-34-6-35C-17-26-22-18-22-6Z") +
  toes
    .map(([x, y]) => disc(x, y, 14, trim.fill, 4.5) + disc(x - 4, y - 5, 4, trim.light, 0))
    .join("") +
  worn(rank, [
    [2, line("M-20-30Q0-37 20-30", trim.main, 5)],
    [3, shape("M0-30L10-20L0-9L-10-20Z", gem.fill, 4) + shine("M0-27L-7-20L-2-18Z", 0.8)],
    [7, glint(-36, -36, 9)],
  ]);

const cape: Piece = ({ plate, trim, gem }, rank) =>
  shape(
    "M-20-36Q0-26 20-36C30-8 44 8 46 34Q34 44 23 34Q12 46 0 36Q-12 46-23 34Q-34 44-46 34C-44 8-30-8-20-36Z",
    plate.fill,
  ) +
  shade("M6-28L18-32C27-8 41 8 43 33Q34 40 25 32C22 10 14-10 6-28Z", 0.14) +
  line("M-39 24Q-31 32-23 24Q-12 35 0 26Q12 35 23 24Q31 32 39 24", trim.main, 5) +
  worn(rank, [
    [2, line("M-12-10L-20 14M12-10L20 14", trim.dark, 4)],
    [4, both(shape("M16-34Q34-46 44-30Q40-14 22-18Z", trim.fill, 4.5))],
    [5, shape(star(0, 6, 13, 6, 4), gem.light, 3.5)],
  ]) +
  shape("M-24-42Q0-28 24-42V-28Q0-14-24-28Z", trim.fill) +
  (rank < 3 ? disc(0, -26, 6, plate.light, 4) : stoneIn(0, -26, 9, gem)) +
  worn(rank, [[7, glint(34, -2, 9) + glint(-30, 8, 8)]]);

/**
 * The side pieces and tassels precede the round body, whose disc of radius 27 hides their inner
 * ends.
 */
const charm: Piece = ({ plate, trim, gem }, rank) =>
  rod("M-18-38Q0-50 18-38L8-22H-8Z", trim.main, 4, 3.5) +
  worn(rank, [
    [4, both(shape("M22-6C34-18 46-14 47-2C42 0 40 8 30 12Z", trim.fill, 4.5))],
    [2, both(tassel(16, 20, gem.main))],
  ]) +
  disc(0, 4, 27, plate.fill) +
  both(oval(11, -8, 3.6, 5, trim.dark, 0) + oval(17, 4, 3.6, 5, trim.dark, 0)) +
  shape("M0 2C8 2 15 10 12 17C9 23 4 19 0 19S-9 23-12 17C-15 10-8 2 0 2Z", trim.dark, 0) +
  shine("M-21 2C-20-11-11-18 0-19C-9-13-13-8-13 5Z", 0.6) +
  shape("M-9-26H9L6-15H-6Z", trim.fill, 4.5) +
  worn(rank, [
    [3, disc(0, 36, 7, gem.fill, 4.5)],
    [6, shape("M-8-28L0-44L8-28Z", gem.fill, 4)],
    [7, glint(30, -30, 10)],
  ]);

/** The four positions of a pet, in their order. */
export const petEquipment = { collar, claws, cape, charm };

/**
 * Taken from the keys of the object, so a new piece makes the compiler ask for its entry in
 * petEquipmentNames too.
 */
export type PetPosition = keyof typeof petEquipment;

/** Made for one kind of pet: beasts, machines, spirits. */
const patterns: [string, Mark][] = [
  ["兽纹", "tail"],
  ["机纹", "gear"],
  ["灵纹", "flame"],
];

export function equipPet(position: PetPosition, rank: number, name = ""): string {
  const drawing = petEquipment[position](forgeOf(rank, name), rank);
  // The first pattern found in the list wins when a name holds two of the words. The default empty
  // name holds none, so the plain drawing is returned.
  const pattern = patterns.find(([word]) => name.includes(word));
  return pattern ? marked(drawing, pattern[1]) : drawing;
}

export const petEquipmentNames: Record<PetPosition, string> = {
  collar: "项圈 圈 环 链",
  claws: "爪 爪套 牙 刃",
  cape: "披风 甲 衣 袍 鞍",
  charm: "铃 符 坠 佩 珠",
};
