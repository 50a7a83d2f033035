/*
 * Draws one tall picture of the people, the dog, their looks and their motions, photographs it and
 * writes it to sheet.png beside this module. The work is done on import, from top to bottom. Small
 * helpers turn a look or a figure into a named cell, and `row` adds a line of cells to the two
 * shared variables `drawing` and `bottom`, so the order of the calls is the order on the sheet.
 * The height is known only after the last row, which is why the background, the frame and the
 * photograph come at the end.
 */
import { writeFileSync } from "node:fs";
import { photographPage } from "../../tools/look/photographPage";
import type { Figure, Motion } from "../figure";
import { at, element, ellipse, ink, rect, svg } from "../svg";
import { withPalette } from "../things/palette";
import { dog, type DogState } from "./dog";
import { dogMotions } from "./dogMotions";
import type { Mood } from "./face";
import { cast, heroLook, outfit, personLook, type Look } from "./look";
import { motions } from "./motions";
import { person } from "./person";
import { bust, portrait } from "./portrait";
import { posed } from "./pose";

type Cell = [name: string, drawing: string];

const width = 2640;
let drawing = "";
let bottom = 0;

/** Sets drawings side by side on one ground line, their names below. */
function row(height: number, cells: Cell[]): void {
  // `bottom` grows before it is used: it is now the lower edge of this row, and the ground line
  // lies 64 above it. The first row is 340 high, so its figures stand at y 276 and its names at
  // 326.
  bottom += height;
  const step = width / cells.length;
  const style = { "font-size": 28, "text-anchor": "middle", fill: "#CFE3E4" };
  cells.forEach(([name, cell], i) => {
    drawing += at((i + 0.5) * step, bottom - 64, cell + element("text", { y: 50, ...style }, name));
  });
}

const shadow = ellipse(0, 0, 72, 19, ink, { opacity: 0.38 });

const standing = (figure: Figure): string => shadow + posed(figure);

const frontOf = (name: string, look: Look): Cell => [name, standing(person(look).front)];
const backOf = (name: string, look: Look): Cell => [name, standing(person(look).back)];

const turning = (name: string, { front, back } = dog()): Cell => [
  name,
  at(-94, 0, standing(front), { scale: 0.8 }) + at(94, 0, standing(back), { scale: 0.8 }),
];

const talking = (look: Look, mood: Mood): Cell => [
  mood,
  at(-160, -250, bust(look, mood), { scale: 0.42 }),
];

/** Six moments of a motion. */
function moments(name: string, figure: Figure, motion: Motion): Cell {
  const drawings = [0, 1, 2, 3, 4, 5].map((i) => {
    // Dividing by 5.5 and not by 5 keeps the sixth drawing short of the end: in a motion of 2.2
    // seconds they fall at 0, 0.4, 0.8 and so on to 2. A motion that ends as it began would
    // otherwise show one pose twice.
    const moment = posed(figure, motion, (i / 5.5) * motion.seconds);
    return at((i - 2.5) * 142, 0, shadow + moment, { scale: 0.5 });
  });
  return [name, drawings.join("")];
}

const hero = heroLook("male");
const heroine = heroLook("female");
const winged: [string, Look][] = [
  ["sword, feather", { ...hero, weapon: "sword", wings: "feather" }],
  ["crossbow, paper", { ...heroine, weapon: "crossbow", wings: "paper" }],
  ["claw, moth", { ...hero, weapon: "claw", wings: "moth" }],
];
const headgears = ["topknot", "hood", "lampHelmet", "headband", "furHat", "flowerPins"] as const;
const weapons = ["spade", "fan", "spear", "cane"] as const;
// oxfmt-ignore
const robes = ["explorer", "jacket", "gown", "brocade", "furVest", "cape", "armour", "apron", "hermit"] as const;
const names = ["阿福", "石敢", "柳青", "老秦", "小鱼", "铁心", "云娘", "木生", "阿九", "顾三"];
/**
 * `cast` is spread last, so a key it shared with the first two would replace their look.
 */
const people = Object.entries({ hero, heroine, ...cast });

row(
  340,
  people.map(([name, look]) => turning(name, person(look))),
);
row(
  380,
  winged.flatMap(([name, look]) => [frontOf(name, look), backOf("", look)]),
);
row(370, [
  ...headgears.map((headgear, i) => {
    const look = i % 2 ? hero : heroine;
    return frontOf(headgear, { ...look, weapon: undefined, hair: "chestnut", headgear });
  }),
  ...weapons.map((weapon) => frontOf(weapon, { ...hero, weapon })),
]);
row(
  350,
  robes.map((robe, i) => {
    const look = i % 2 ? heroine : hero;
    return frontOf(robe, { ...look, weapon: undefined, headgear: "topknot", robe });
  }),
);
row(
  380,
  ["青布褂", "蓑衣", "锦绣袍", "铜甲", "雪裘", "灯会绣袍"].map((name, i) =>
    turning(name, person(heroLook(i % 2 ? "female" : "male", outfit(name)))),
  ),
);
row(
  350,
  names.map((name) => frontOf(name, personLook(name))),
);
row(340, [
  talking(hero, "calm"),
  talking(hero, "glad"),
  talking(heroine, "startled"),
  talking(heroine, "stern"),
  talking(cast.guard, "calm"),
  talking(cast.master, "calm"),
]);
row(
  200,
  [...people.map(([, look]) => look), ...names.slice(0, 7).map((name) => personLook(name))].map(
    (look) => ["", at(-80, -110, portrait(look))],
  ),
);
row(
  230,
  (["normal", "dirty", "ill", "hungry"] satisfies DogState[]).map((state) =>
    turning(state, dog(state)),
  ),
);
const shown = [
  ...Object.entries(motions).map(([name, motion]) => moments(name, person(hero).front, motion)),
  ...(["run", "idle2", "idle4", "idle5"] as const).map((name) =>
    moments(`dog ${name}`, dog().front, dogMotions[name]),
  ),
];
// Three motions share a row, 880 wide each. One or two left over spread across the full width,
// since `row` divides by the cells it gets.
for (let i = 0; i < shown.length; i += 3) row(244, shown.slice(i, i + 3));

/**
 * The background stands first in the string because SVG paints later shapes over earlier ones.
 */
const sheet = svg(rect(0, 0, width, bottom, 0, "#1B4055") + drawing, [0, 0, width, bottom]);
const page = `<meta charset="utf-8"><body style="margin:0;font-family:sans-serif">${sheet}`;
const shot = await photographPage(page, width, bottom, 0.6);
writeFileSync(new URL("sheet.png", import.meta.url), withPalette(shot));
