/** What lies on the guild map's ground: "dynamic/VQMapGridIcon/…", and the marks of a chosen cell. */
import { lay } from "../../../art/scenes/iso";
import { type Box, circle, glow, path, rect } from "../../../art/svg";
import type { Drawing, Movie } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { signPicture } from "./signs";

const PATCH: Box = [-162, -94, 324, 188];
const CELL: Box = [-81, -94, 162, 94];
/** The sea of mist around the country, as the scene's ground has it. */
const MIST = "#8DB8B4";
const PULSE_SECONDS = 1.2;

const EARTH = {
  camp: ["#8A7450", "#A88E62", "#C9AE7C"],
  campOwn: ["#3C7F66", "#5BA583", "#A6E6C8"],
};

const BANK: Box = [-700, -420, 1400, 840];

/** A bank of the mist in which the country ends. */
export function mistBank(): Drawing {
  const puffs = [
    [-330, 60, 340, 230],
    [320, 40, 350, 240],
    [0, -90, 380, 250],
    [10, 130, 420, 220],
  ];
  const draw = () =>
    puffs.map(([x, y, rx, ry]) => glow(x, y, rx * 1.25, ry * 1.25, MIST, 1)).join("") +
    puffs.map(([x, y, rx, ry]) => glow(x, y - 40, rx * 0.8, ry * 0.7, "#D5EBE4", 0.5)).join("");
  return { ...placed("guild map mist", BANK, draw), soft: true };
}

/** Trodden ground for a tent of two by two cells; the player's own is edged in jade. */
export function gridIcon({ name }: Address): Drawing {
  if (name === "mist") return mistBank();
  const [dark, ground, light] = EARTH[name === "campOwn" ? "campOwn" : "camp"];
  const stones = [
    [-84, 6],
    [-52, 62],
    [40, 84],
    [88, 30],
    [70, -52],
    [4, -88],
    [-66, -62],
  ];
  const plan =
    path(
      "M-92-30Q-96-92-30-92Q36-100 78-84Q102-40 92 24Q96 84 30 90Q-40 100-82 78Q-100 30-92-30Z",
      dark,
      {
        opacity: 0.55,
      },
    ) +
    path(
      "M-80-24Q-84-80-24-80Q34-86 68-72Q88-34 80 22Q82 72 26 78Q-34 86-70 66Q-86 26-80-24Z",
      ground,
      {
        opacity: 0.9,
      },
    ) +
    stones.map(([x, y]) => circle(x, y, 7, light, { opacity: 0.9 })).join("");
  // The plan counts a cell as 100 units from its far corner.
  return placed(`guild map ${name}`, PATCH, () => lay(plan).replace("0 -47)", "0 0)"));
}

/** Four corners that breathe around a cell; red where nobody can go. */
export function selection({ path: address }: Address): Movie {
  const isRed = address.includes("Red");
  const [face, glow] = isRed ? ["#FF8B6B", "#E24A32"] : ["#BFF1FF", "#4C9FC7"];
  const corner = "M4 30V4H30";
  const plan = [0, 1, 2, 3]
    .map((turn) =>
      path(corner, "none", {
        stroke: "#0C1A24",
        "stroke-width": 15,
        transform: `rotate(${turn * 90} 50 50)`,
      }),
    )
    .concat(
      [0, 1, 2, 3].map((turn) =>
        path(corner, "none", {
          stroke: face,
          "stroke-width": 8,
          transform: `rotate(${turn * 90} 50 50)`,
        }),
      ),
    )
    .join("");
  const picture = placed(`guild map selection ${isRed}`, [-90, -54, 180, 108], () =>
    lay(rect(4, 4, 92, 92, 0, glow, { opacity: 0.28 }) + plan),
  );
  const breath = [
    [0, 1],
    [PULSE_SECONDS / 2, 0.9, "inOut"],
    [PULSE_SECONDS, 1, "inOut"],
  ] as const;
  return {
    box: CELL,
    pieces: [{ name: "mark", picture, x: 0, y: -47, z: 0 }],
    motion: { seconds: PULSE_SECONDS, tracks: { mark: { scaleX: breath, scaleY: breath } } },
  };
}

/** The kinds of what a radar finds, by `unionSLGType`: "ui://VQGuildWorld/img_rader…". */
const finds: Partial<Record<number, string>> = {
  1: "bag",
  2: "puzzle",
  3: "attack",
  4: "stall",
  5: "shovel",
  6: "rally",
  7: "help",
  9: "mirage",
  10: "openChest",
};

export const radarSign = ({ name }: Address): Drawing =>
  signPicture(finds[numberIn(name)] ?? "target");
